import type { StoryGroup } from './kit/story';
import { chrome } from './stories/chrome';
import { dialogs } from './stories/dialogs';
import { longContent } from './stories/longContent';
import { numbers } from './stories/numbers';
import { progress } from './stories/progress';
import { signInInputs } from './stories/signInInputs';
import { switches } from './stories/switches';
import { tagStories } from './stories/tags';
import { toast } from './stories/toast';
import { tooltip } from './stories/tooltip';

/** Listed on request: components with long texts, at the edges and over each other. */
export const hardCases: readonly StoryGroup[] = [
  toast,
  tooltip,
  dialogs,
  progress,
  switches,
  numbers,
  signInInputs,
  tagStories,
  chrome,
  longContent,
];
