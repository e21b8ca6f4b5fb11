/*
 * Shows the text entry input inside a card in gallery preview mode, once empty with a placeholder
 * and once with a fixed value. No change handler is given, so the stories show appearance rather
 * than editing.
 */
import { CardView } from '@/ui/card/CardView';
import { TextEntryInput } from '@/ui/input/TextEntryInput';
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
