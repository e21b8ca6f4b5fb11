/*
 * Shows toasts in two ways: as views rendered in place, for each alert type and for long texts,
 * and as real toasts raised by a button press. Hiding is reported to the action log where a
 * handler is passed.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { AlertHideTrigger, AlertPosition, AlertType } from '@/ui/overlay/alerts';
import { CvnToast } from '@/ui/overlay/CvnToast';
import { CvnToastView } from '@/ui/overlay/CvnToastView';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TEXT, LONG_TITLE } from './longTexts';

/**
 * Each call creates a fresh toast, so repeated presses do not share one instance.
 */
const show = (pos: AlertPosition) =>
  new CvnToast({ title: 'Test title', desc: 'Test description', pos, onHide: action('onHide') }).show();

export const toast: StoryGroup = {
  kind: 'CvnToast',
  decorators: [CenterView],
  stories: {
    'All types': () => (
      <View style={styles.column}>
        {Object.values(AlertType).map((type) => (
          <CvnToastView key={type} type={type} title={type} desc="Test description" />
        ))}
      </View>
    ),
    'Long texts': () => (
      <CvnToastView
        type={AlertType.ERROR}
        title={LONG_TITLE}
        desc={LONG_TEXT}
        hideTrigger={AlertHideTrigger.BUTTON}
        onHide={action('onHide')}
      />
    ),
    // Nothing appears until a button is pressed; the position is the only difference between the
    // two.
    Shown: () => (
      <View style={styles.column}>
        <Button title="Show at the top" onPress={() => show(AlertPosition.TOP)} />
        <Button title="Show at the bottom" onPress={() => show(AlertPosition.BOTTOM)} />
      </View>
    ),
  },
};

const styles = StyleSheet.create({ column: { gap: spacingScale.standard } });
