import type { StoryGroup } from './kit/story';
import { agentMention } from './stories/agentMention';
import { agentPhoto } from './stories/agentPhoto';
import { button } from './stories/button';
import { cardView } from './stories/cardView';
import { contentPill } from './stories/contentPill';
import { defaultUserIcon } from './stories/defaultUserIcon';
import { countUp, ticker } from './stories/demoStories';
import { errorDialog } from './stories/errorDialog';
import { gradientIcon } from './stories/gradientIcon';
import { icon } from './stories/icon';
import { pressables } from './stories/pressables';
import { promptCtas } from './stories/promptCtas';
import { promptInputs } from './stories/promptInputs';
import { score } from './stories/score';
import { shimmer } from './stories/shimmer';
import { text } from './stories/text';
import { textEntryInput } from './stories/textEntryInput';
import { textInput } from './stories/textInput';
import { userImpactButton } from './stories/userImpactButton';

/** All groups of the gallery, in the order of its list. */
export const galleryStoryIndex: readonly StoryGroup[] = [
  agentMention,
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
];
