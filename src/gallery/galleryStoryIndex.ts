import type { StoryGroup } from './kit/story';
import { agentMention } from './stories/agentMention';
import { agentPhoto } from './stories/agentPhoto';
import { answerPrompt } from './stories/answerPrompt';
import { button } from './stories/button';
import { cardView } from './stories/cardView';
import { impactWidget, rectangle } from './stories/charts';
import { chatItem } from './stories/chatItem';
import { cmePrompt, cmeSection } from './stories/cme';
import { contentPill } from './stories/contentPill';
import { contentPillInput } from './stories/contentPillInput';
import { defaultUserIcon } from './stories/defaultUserIcon';
import { countUp, ticker } from './stories/demoStories';
import { errorDialog } from './stories/errorDialog';
import { forceUpdate } from './stories/forceUpdate';
import { gradientIcon } from './stories/gradientIcon';
import { icon } from './stories/icon';
import { mediaContainer, mediaPreview } from './stories/media';
import { agentPill, memberList } from './stories/members';
import { partnerInfo, permissions, termsOfService, vlmNotification } from './stories/modals';
import { offerCard, offerNotch, offerRewardTracker } from './stories/offers';
import { packPrompt } from './stories/packPrompt';
import { cardPaymentPrompt, giftPrompt } from './stories/paymentPrompts';
import { pressables } from './stories/pressables';
import { askButton, submitButton } from './stories/pricedButtons';
import { editableTextField, profileBasicStats, profileScreen } from './stories/profile';
import { promptCtas } from './stories/promptCtas';
import { promptInputs } from './stories/promptInputs';
import { reactionsModal } from './stories/reactions';
import { reportPrompt } from './stories/reportPrompt';
import { score } from './stories/score';
import { selection } from './stories/selection';
import { selectionAllOrNone, selectionListTitle } from './stories/selectionList';
import { shimmer } from './stories/shimmer';
import { teachingPoints, teachingPointsMedia } from './stories/teachingPoints';
import { autocompleteTooltip, entityNameInput } from './stories/termInputs';
import { text } from './stories/text';
import { textEntryInput } from './stories/textEntryInput';
import { textInput } from './stories/textInput';
import { textPrompt } from './stories/textPrompt';
import { userImpactButton } from './stories/userImpactButton';
import { welcome } from './stories/welcome';

/** The groups of the gallery, in the order of its list. */
export const galleryStoryIndex: readonly StoryGroup[] = [
  agentMention,
  contentPillInput,
  autocompleteTooltip,
  entityNameInput,
  welcome,
  icon,
  giftPrompt,
  answerPrompt,
  selection,
  textEntryInput,
  textPrompt,
  promptCtas,
  promptInputs,
  offerCard,
  reportPrompt,
  cmePrompt,
  packPrompt,
  cardPaymentPrompt,
  selectionAllOrNone,
  selectionListTitle,
  userImpactButton,
  defaultUserIcon,
  text,
  editableTextField,
  button,
  pressables,
  offerRewardTracker,
  cardView,
  score,
  mediaPreview,
  shimmer,
  ticker,
  offerNotch,
  errorDialog,
  agentPhoto,
  gradientIcon,
  countUp,
  rectangle,
  impactWidget,
  textInput,
  contentPill,
  reactionsModal,
  vlmNotification,
  permissions,
  termsOfService,
  partnerInfo,
  forceUpdate,
  profileScreen,
  teachingPoints,
  teachingPointsMedia,
  profileBasicStats,
  askButton,
  submitButton,
  agentPill,
  memberList,
  cmeSection,
  chatItem,
  mediaContainer,
];
