/*
 * Shows the panel slider in a dialog and hands the chosen size back through callbacks in the
 * route's parameters. The dialog keeps the slider's last report until the primary button is
 * pressed. The callbacks are handed to the closing helper and not called from the press handlers
 * directly; the cancel button and the dialog's own close handler share one path.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { scrollsWhenTooHigh } from '@/ui/motion/webStyles';
import { TickRow } from '@/ui/widgets/TickRow';
import { AgentPanelInput, type AgentPanelInputProps } from './AgentPanelInput';

interface Params extends Omit<AgentPanelInputProps, 'onUpdate' | 'style'> {
  onDone?(choice: { panelSize: number }): void;
  onCancel?(): void;
  /** After `onDone`, when the choice is to be remembered. */
  persistSelect?(choice: { updatedDefaultCount: number }): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    AgentPanelModal: Params;
  }
}

/** How many AIs or experts are to answer. */
export const AgentPanelModal = ({ navigation, route }: DialogRoute<Params>) => {
  // What remains after taking out the callbacks goes to the slider as its props. A route without
  // parameters gives an empty object, and the slider's defaults apply.
  const { onDone, onCancel, persistSelect, ...input } = route?.params ?? {};
  // Starts at 0 and is overwritten by the slider's first report, which comes from its mount effect
  // without a touch.
  const [panelSize, setPanelSize] = useState(0);
  const [shouldRemember, setShouldRemember] = useState(false);
  const close = useClosing(navigation);
  const cancel = () => close(onCancel);

  const finish = () =>
    close(() => {
      onDone?.({ panelSize });
      // The default is written only when the box is ticked; onDone gets the size either way.
      if (shouldRemember) persistSelect?.({ updatedDefaultCount: panelSize });
    });

  return (
    <CvnModal
      aria-label={input.titleText ?? t('panel_size')}
      closeHandler={cancel}
      popupContainerStyle={styles.container}
      popupStyle={[styles.popup, scrollsWhenTooHigh]}
    >
      <AgentPanelInput {...input} onUpdate={(choice) => setPanelSize(choice.panelSize)} />
      <PrimarySecondaryCTARow
        widths="even"
        secondaryProps={{ title: t('cancel') }}
        onSecondaryPress={cancel}
        onPrimaryPress={finish}
        secondaryButtonStyle={styles.cancel}
      />
      <TickRow
        isOn={shouldRemember}
        title={t('remember_my_choice_next_time')}
        onPress={() => setShouldRemember(!shouldRemember)}
      />
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  container: { flex: 1, maxWidth: 400 + 2 * spacingScale.standard },
  popup: { flexGrow: 1, gap: spacingScale[3], paddingBottom: spacingScale[3] },
  cancel: { marginRight: 0 },
});
