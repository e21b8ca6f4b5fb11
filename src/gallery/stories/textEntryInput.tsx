import { TextEntryInput } from '@/features/profileEditor/view/TextEntryInput';
import { CardView } from '@/ui/card/CardView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const textEntryInput: StoryGroup = {
  kind: 'Prompt - Inputs - TextEntryInput',
  decorators: [storeAndCentring(), inOwnStack('TextEntryInput Story')],
  stories: {
    'With placeholder': () => (
      <CardView isGalleryPreview>
        <TextEntryInput placeholder="placeholder text" />
      </CardView>
    ),
    'With value': () => (
      <CardView isGalleryPreview>
        <TextEntryInput aria-label="Value" value="test value" />
      </CardView>
    ),
  },
};
