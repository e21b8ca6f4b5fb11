/*
 * Shows the generic prompt demo with its optional title, centred and in a stack of its own.
 */
import { TextPrompt } from '../demos/TextPrompt';
import { CenterView } from '../kit/CenterView';
import { inOwnStack } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const textPrompt: StoryGroup = {
  kind: 'Prompt - Generic',
  decorators: [CenterView, inOwnStack('GenericPrompt Story')],
  stories: { TextPrompt: () => <TextPrompt promptTitle="With optional title" /> },
};
