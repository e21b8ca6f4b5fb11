/*
 * Renders the error held in the Redux store as an alert above everything else, and nothing while
 * there is none. The model brings its own buttons with their handlers, and the layout depends on
 * their number: up to two share a row, more are stacked. A press on the background is ignored, so
 * some button must always exist; the row supplies one if the model has none.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { ErrorDialogButton, ErrorDialogModel } from '@/runtime/errorDialog/model';
import { errorSelectors } from '@/runtime/errorDialog/selectors';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { LayerLevel } from '@/ui/hooks/layers';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnModal } from './CvnModal';
import { DialogText } from './DialogText';
import { PrimarySecondaryCTARow } from './PrimarySecondaryCTARow';
import { WindowLayer } from './WindowLayer';

const ofType = (buttons: ErrorDialogButton[], type: ButtonClass) =>
  buttons.find((button) => button.type === type);

const ButtonRow = ({ buttons }: { buttons: ErrorDialogButton[] }) => {
  const destructive = ofType(buttons, ButtonClass.destructive);
  // The order is primary, destructive, then the first in the list. For "Cancel" and a destructive
  // "Delete", "Delete" becomes the main button and "Cancel" the lesser one. An empty list gets an
  // "Okay" that dismisses, as the dialog could not be left otherwise.
  const main = ofType(buttons, ButtonClass.primary) ??
    destructive ??
    buttons[0] ?? { title: t('okay'), onPress: CvnAlertModal.dismiss };
  // Compares the objects themselves, so two buttons with the same title stay distinct. With a
  // single button nothing is found, and `SecondaryButton` becomes null.
  const lesser = buttons.find((button) => button !== main);
  return (
    <PrimarySecondaryCTARow
      style={styles.row}
      primaryProps={{ title: main.title, ...(main === destructive && { type: ButtonClass.destructive }) }}
      onPrimaryPress={main.onPress}
      SecondaryButton={lesser ? undefined : null}
      secondaryProps={{ title: lesser?.title }}
      onSecondaryPress={lesser?.onPress}
    />
  );
};

/**
 * Keeps the order of the model and the type of each button, whereas the row picks a main one.
 */
const ButtonColumn = ({ buttons }: { buttons: ErrorDialogButton[] }) => (
  <View style={styles.column}>
    {buttons.map(({ title, type, onPress }, index) => (
      <Button
        // biome-ignore lint/suspicious/noArrayIndexKey: the list is fixed, and two may have one title
        key={index}
        title={title}
        type={type}
        onPress={onPress}
        containerStyle={styles.wide}
        outerStyle={
          type === ButtonClass.tertiary && [styles.close, index === buttons.length - 1 && styles.closeAtEnd]
        }
      />
    ))}
  </View>
);

/**
 * The buttons stay outside `DialogText`, so a long message scrolls without moving them out of
 * reach.
 */
export const renderMainModalContent = ({ title, message, buttons }: ErrorDialogModel) => (
  <>
    <DialogText>
      <Text type={TextClass.p2} isBold>
        {title}
      </Text>
      {message ? (
        <Text type={TextClass.p3} style={styles.message}>
          {message}
        </Text>
      ) : null}
    </DialogText>
    {buttons.length > 2 ? <ButtonColumn buttons={buttons} /> : <ButtonRow buttons={buttons} />}
  </>
);

/**
 * The one dialog in which every failure ends that the user must see. Only its buttons close it; a way back, and another
 * screen that covers the one which asks, press "Cancel" where there is one.
 */
export const ErrorDialogContainer = () => {
  const error = useSelector(errorSelectors.error);
  if (!error) return null;
  // "Cancel" is recognised by its translated title, so a button has to use that very string to be
  // found. If none does, Escape does nothing, because `CvnModal` has no background press to fall
  // back to.
  const cancel = error.buttons.find(({ title }) => title === t('cancel'))?.onPress;
  return (
    <WindowLayer level={LayerLevel.ALERT} onRequestClose={cancel}>
      <CvnModal
        aria-label={[error.title, error.message].filter(Boolean).join('. ')}
        closeOnBackgroundPress={false}
        closeHandler={CvnAlertModal.dismiss}
        onEscape={cancel}
        level={LayerLevel.ALERT}
        useSafeArea={false}
      >
        {renderMainModalContent(error)}
      </CvnModal>
    </WindowLayer>
  );
};

/**
 * The negative margins of tertiary buttons are measured by this gap: -GAP takes back the space to
 * a neighbour, and the last button reaches a further GAP down into the card's padding.
 */
const GAP = spacingScale[2];

const styles = StyleSheet.create({
  message: { marginTop: spacingScale[2] },
  row: { flexGrow: 0, marginTop: spacingScale.standard },
  column: { marginTop: spacingScale.standard, gap: GAP },
  wide: { width: '100%' },
  close: { marginVertical: -GAP },
  closeAtEnd: { marginBottom: -2 * GAP },
});
