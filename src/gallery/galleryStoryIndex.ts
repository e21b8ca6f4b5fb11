import type { StoryGroup } from './kit/story';
import { agentMention } from './stories/agentMention';
import { agentPhoto } from './stories/agentPhoto';
import { button } from './stories/button';
import { cardView } from './stories/cardView';
import { chrome } from './stories/chrome';
import { contentPill } from './stories/contentPill';
import { contentPillInput } from './stories/contentPillInput';
import { defaultUserIcon } from './stories/defaultUserIcon';
import { countUp, ticker } from './stories/demoStories';
import { dialogs } from './stories/dialogs';
import { errorDialog } from './stories/errorDialog';
import { gradientIcon } from './stories/gradientIcon';
import { icon } from './stories/icon';
import { longContent } from './stories/longContent';
import { numbers } from './stories/numbers';
import { pressables } from './stories/pressables';
import { progress } from './stories/progress';
import { promptCtas } from './stories/promptCtas';
import { promptInputs } from './stories/promptInputs';
import { score } from './stories/score';
import { shimmer } from './stories/shimmer';
import { signInInputs } from './stories/signInInputs';
import { switches } from './stories/switches';
import { tagStories } from './stories/tags';
import { text } from './stories/text';
import { textEntryInput } from './stories/textEntryInput';
import { textInput } from './stories/textInput';
import { toast } from './stories/toast';
import { tooltip } from './stories/tooltip';
import { userImpactButton } from './stories/userImpactButton';

/** All groups of the gallery, in the order of its list. */
export const galleryStoryIndex: readonly StoryGroup[] = [
  agentMention,
  contentPillInput,
  icon,
  textEntryInput,
  promptCtas,
  promptInputs,
  userImpactButton,
  defaultUserIcon,
  text,
  button,
  pressables,
  cardView,
  score,
  shimmer,
  ticker,
  errorDialog,
  agentPhoto,
  gradientIcon,
  countUp,
  textInput,
  contentPill,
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
