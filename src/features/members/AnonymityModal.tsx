import { ScrollView, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { useSyncedState } from '@/ui/hooks/state';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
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

const WIDTH = 400;

/** Asks whether to post under one's name, and hands the choice back. */
export const AnonymityModal = ({ navigation, route }: DialogRoute<Params>) => {
  const close = useClosing(navigation);
  const { defaultAnonymous = false, onDone, onCancel } = route?.params ?? {};
  const [anonymous, setAnonymous] = useSyncedState(defaultAnonymous);
  const cancel = () => close(onCancel);

  return (
    <CvnModal
      aria-label={t('anonymity_modal_title')}
      closeHandler={cancel}
      popupContainerStyle={styles.growing}
      popupStyle={styles.popup}
    >
      <Text type={TextClass.p3} isBold role="heading">
        {t('anonymity_modal_title')}
      </Text>
      <ScrollView>
        <AnonymityWidget
          defaultAnonymous={defaultAnonymous}
          onUpdate={(choice) => setAnonymous(choice.anonymous)}
        />
      </ScrollView>
      <PrimarySecondaryCTARow
        widths="even"
        secondaryProps={{ title: t('cancel'), type: ButtonClass.CLEAR }}
        onSecondaryPress={cancel}
        primaryProps={{ title: t('done') }}
        onPrimaryPress={() => close(() => onDone?.({ anonymous }))}
      />
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  growing: { flexGrow: 1, maxWidth: WIDTH + 2 * spacingScale.standard },
  popup: { flexGrow: 1, maxWidth: WIDTH, gap: spacingScale.small },
});
