/*
 * Shows the pill input filled with three tags. Creating and deleting go to ignore, so the list
 * passed in stays the same whatever is pressed.
 */
import { Tag } from '@/models/tag';
import { ContentPillInputWidget } from '@/ui/input/ContentPillInputWidget';
import { ignore } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { StoryRow } from '../kit/StoryRow';
import type { StoryGroup } from '../kit/story';

/**
 * B has index 1, so it gets id 2 and a conceptId ending in 2. A tenth letter would make that last
 * group 13 digits long instead of 12.
 */
const tags = ['A', 'B', 'C'].map((letter, index) =>
  Tag.fromJS({
    id: index + 1,
    clientGeneratedUuid: `string ${letter}`,
    type: 'a',
    name: `Tag ${letter}`,
    semanticString: `Tag ${letter}`,
    conceptId: `00000000-0000-4000-8000-00000000000${index + 1}`,
  }),
);

export const contentPillInput: StoryGroup = {
  kind: 'ContentPillInputWidget',
  decorators: [CenterView],
  stories: {
    'ContentPillInputWidget in development': () => (
      <StoryRow>
        <ContentPillInputWidget
          contents={tags}
          onCreateContent={ignore}
          onDeleteContent={ignore}
          style={{ flexShrink: 1 }}
        />
      </StoryRow>
    ),
  },
};
