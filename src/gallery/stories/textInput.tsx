/*
 * Shows how the text input styles a value by its markup metadata, for an agent mention and for
 * impact amounts with and without an attribute.
 */
import { View } from 'react-native';
import { type CvnMarkup, MessageXmlTag } from '@/models/markup/tags';
import { TextInput } from '@/ui/input/TextInput';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { mockUser } from '../mocks/people';

/**
 * One markup entry spans the whole value: '100.4828' gives start 0 and length 8.
 */
const field = (value: string, markup: Pick<CvnMarkup, 'tag' | 'attributes'>) => () => (
  <View>
    <TextInput
      aria-label="Styled text"
      value={value}
      markupMetadata={[{ startPos: 0, length: value.length, ...markup }]}
    />
  </View>
);

export const textInput: StoryGroup = {
  kind: 'TextInput',
  decorators: [CenterView],
  stories: {
    'Agent metadata': field(`@${mockUser.fullName}`, { tag: MessageXmlTag.AGENT }),
    'Impact metadata without attribute': field('100.4828', { tag: MessageXmlTag.IMPACT }),
    'Impact metadata with attribute': field('32.1842', {
      tag: MessageXmlTag.IMPACT,
      attributes: { amount: '500' },
    }),
  },
};
