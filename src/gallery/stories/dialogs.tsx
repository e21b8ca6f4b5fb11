/*
 * Opens or draws the dialog kinds: a modal drawn in place, an overlay, an alert and an action
 * sheet. The modal is visible at once, while the others wait for a button press. Long texts are
 * used in each to show how they wrap. The overlay alone needs local state, which lives in a small
 * component above the stories.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { Button } from '@/ui/button/Button';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TEXT, LONG_TITLE } from './longTexts';

/**
 * Starts closed. The backdrop and both buttons of the row share one close function, so every way
 * out ends in the same state.
 */
const OverlayDemo = () => {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  return (
    <>
      <Button title="Open the window" onPress={() => setIsOpen(true)} />
      <CvnOverlay isVisible={isOpen} onBackdropPress={close} aria-label="Window">
        <Text type={TextClass.p3}>{LONG_TEXT}</Text>
        <PrimarySecondaryCTARow style={styles.row} onPrimaryPress={close} onSecondaryPress={close} />
      </CvnOverlay>
    </>
  );
};

/**
 * The two indices count from 0 into options: 2 is Delete and 3 is Cancel. Adding or moving an
 * option means changing them as well.
 */
const sheet = {
  options: ['Take a photo', LONG_TITLE, 'Delete', 'Cancel'],
  destructiveButtonIndex: 2,
  cancelButtonIndex: 3,
};

export const dialogs: StoryGroup = {
  kind: 'Dialogs',
  decorators: [CenterView],
  stories: {
    // No state hides this modal. Its close handler and primary button only report the call, so it
    // stays on view.
    CvnModal: () => (
      <CvnModal aria-label={LONG_TITLE} closeHandler={action('closeHandler')}>
        <Text type={TextClass.p2} isBold>
          {LONG_TITLE}
        </Text>
        <Text type={TextClass.p3}>{LONG_TEXT}</Text>
        <PrimarySecondaryCTARow style={styles.row} onPrimaryPress={action('onPrimaryPress')} />
      </CvnModal>
    ),
    // Rendered as an element rather than called, so that the useState hook belongs to OverlayDemo
    // and not to whoever calls the story.
    CvnOverlay: () => <OverlayDemo />,
    'Error dialog': () => (
      <View>
        <Button title="Fail" onPress={() => CvnAlertModal.alert(LONG_TITLE, LONG_TEXT)} />
      </View>
    ),
    'Action sheet': () => (
      <View>
        <Button title="Choose" onPress={() => showActionSheet(sheet, action('onChoose'))} />
      </View>
    ),
  },
};

/**
 * A flexGrow of 0 keeps the row from taking the free height of the dialog.
 */
const styles = StyleSheet.create({ row: { flexGrow: 0, marginTop: spacingScale.standard } });
