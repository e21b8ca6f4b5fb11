/*
 * Wraps the anonymity choice in a dialog and keeps the current choice until the user confirms. The
 * widget reports its choice at the start and with each change, so confirming without a press hands
 * back the default.
 */
import { t } from '@/base/strings';
import { ChoiceDialog } from '@/ui/dialog/ChoiceDialog';
import type { DialogRoute } from '@/ui/dialog/useClosing';
import { useSyncedState } from '@/ui/hooks/state';
import { AnonymityWidget } from './AnonymityWidget';

interface Params {
  defaultAnonymous?: boolean;
  onDone(choice: { anonymous: boolean }): void;
  onCancel?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    AnonymityModal: Params;
  }
}

/** Asks whether to post under one's name, and hands the choice back. */
export const AnonymityModal = ({ navigation, route }: DialogRoute<Params>) => {
  // Route params may be missing altogether, hence the empty object here and the optional call of
  // onDone below.
  const { defaultAnonymous = false, onDone, onCancel } = route?.params ?? {};
  const [anonymous, setAnonymous] = useSyncedState(defaultAnonymous);
  return (
    <ChoiceDialog
      navigation={navigation}
      title={t('anonymity_modal_title')}
      onDone={() => onDone?.({ anonymous })}
      onCancel={onCancel}
    >
      <AnonymityWidget
        defaultAnonymous={defaultAnonymous}
        onUpdate={(choice) => setAnonymous(choice.anonymous)}
      />
    </ChoiceDialog>
  );
};
