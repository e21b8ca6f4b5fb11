/*
 * Wraps any input in a modal card with a heading and two buttons. Its ways out all pass through
 * `useClosing`, which receives the callback to run, so neither callback is called directly from
 * here. The dialog holds no value of its own: the parent keeps what was chosen and reads it in
 * `onDone`.
 */
import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnModal } from './CvnModal';
import { PrimarySecondaryCTARow } from './PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from './useClosing';

interface Props extends Pick<DialogRoute, 'navigation'> {
  title: string;
  /** Either is called once the route is gone. */
  onDone(): void;
  onCancel?(): void;
  /** Of the area in which the children scroll. */
  areaStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const MAX_WIDTH = 400;

/** A route that shows one input between a title and "Cancel" and "Done". */
export const ChoiceDialog = ({ navigation, title, onDone, onCancel, areaStyle, children }: Props) => {
  const close = useClosing(navigation);
  // Serves the button, a press on the background and Escape alike, since `CvnModal` falls back to
  // its `closeHandler` for Escape.
  const cancel = () => close(onCancel);
  return (
    <CvnModal
      aria-label={title}
      closeHandler={cancel}
      popupContainerStyle={styles.growing}
      popupStyle={styles.popup}
    >
      <Text type={TextClass.p3} isBold role="heading">
        {title}
      </Text>
      <ScrollView keyboardShouldPersistTaps="handled" style={areaStyle}>
        {children}
      </ScrollView>
      <PrimarySecondaryCTARow
        widths="even"
        secondaryProps={{ title: t('cancel'), type: ButtonClass.CLEAR }}
        onSecondaryPress={cancel}
        primaryProps={{ title: t('done') }}
        onPrimaryPress={() => close(onDone)}
      />
    </CvnModal>
  );
};

/**
 * `CvnModal` gives its card a standard margin on either side within this container, so both are
 * added for the card itself to reach `MAX_WIDTH`.
 */
const styles = StyleSheet.create({
  growing: { flexGrow: 1, maxWidth: MAX_WIDTH + 2 * spacingScale.standard },
  popup: { flexGrow: 1, gap: spacingScale.small },
});
