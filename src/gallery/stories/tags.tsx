/*
 * Shows the tag input and the tag list over the same five tags. Updates and presses are only
 * logged, and nothing feeds them back into the tags, so the props stay as they were built at load.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { TagInputWidget } from '@/features/tags/TagInputWidget';
import { TagList } from '@/features/tags/TagList';
import { Tag } from '@/models/tag';
import { IconType } from '@/ui/icons/Icon';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TITLE } from './longTexts';

/**
 * One tag per case: plain, spotlighted, with an icon, with an overlong name and hidden by default.
 * The ids and the client ids are distinct, so that no two tags can be confused.
 */
const tags = [
  Tag.fromJS({ id: 1, clientGeneratedUuid: 'plain', name: 'Cardiology' }),
  Tag.fromJS({ id: 2, clientGeneratedUuid: 'chosen', name: 'Emergency', spotlight: true }),
  Tag.fromJS({ id: 3, clientGeneratedUuid: 'icon', name: 'Globe', icon: IconType.GLOBE }),
  Tag.fromJS({ id: 4, clientGeneratedUuid: 'long', name: LONG_TITLE }),
  Tag.fromJS({ id: 5, clientGeneratedUuid: 'hidden', name: 'Hidden', hideByDefault: true }),
];

export const tagStories: StoryGroup = {
  kind: 'Tags',
  decorators: [CenterView],
  stories: {
    TagInputWidget: () => (
      <View style={styles.wide}>
        <TagInputWidget tags={tags} onUpdate={action('onUpdate')} />
      </View>
    ),
    TagList: () => (
      <View style={styles.wide}>
        <TagList tags={tags} onPressTag={action('onPressTag')} />
      </View>
    ),
  },
};

const styles = StyleSheet.create({ wide: { alignSelf: 'stretch', padding: spacingScale.standard } });
