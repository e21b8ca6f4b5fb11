/*
 * Shows the tooltip around a pressable text in the middle, with its show and hide events logged,
 * and then twice in one row with long texts and a close icon, to exercise placement near the
 * screen edges.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TEXT, LONG_TITLE } from './longTexts';

export const tooltip: StoryGroup = {
  kind: 'CvnTooltip',
  decorators: [CenterView],
  stories: {
    'In the middle': () => (
      <CvnTooltip
        title="Test title"
        body="Test description"
        onShow={action('onShow')}
        onHide={action('onHide')}
      >
        <Text>Press me</Text>
      </CvnTooltip>
    ),
    'At the edges, with long texts': () => (
      <View style={styles.corners}>
        <CvnTooltip title={LONG_TITLE} body={LONG_TEXT} showCloseIcon>
          <Text>Left</Text>
        </CvnTooltip>
        <CvnTooltip title={LONG_TITLE} body={LONG_TEXT} showCloseIcon>
          <Text>Right</Text>
        </CvnTooltip>
      </View>
    ),
  },
};

/**
 * Full width with space-between pushes the two tooltips to opposite edges; without the width the
 * row could shrink around them.
 */
const styles = StyleSheet.create({
  corners: { flexDirection: 'row', justifyContent: 'space-between', width: '100%' },
});
