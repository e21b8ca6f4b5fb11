/*
 * Builds a made-up chat for the gallery: items with reactions and pictures, and the store state in
 * which components find them. The items come from one row builder, and their times are offsets
 * from a single moment. The finished state joins the conversation with the signed-in user, the
 * known users and one insight. That insight is stored under the same identifier that the
 * instruction messages carry, so the two have to change together.
 */
import { DateTime } from '@/base/dateTime';
import { ChatReaction, InstructionType } from '@/base/enums';
import { INITIAL_PROFILE_STATE } from '@/domain/profile/slice';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { ChatData } from '@/models/chat';
import { ChatItem, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import type { Incoming } from '@/models/incoming';
import { Insight, InsightElement } from '@/models/insight';
import { InsightData } from '@/models/insightData';
import { isrlUtils } from '@/models/isrl';
import { MEDIA_TYPE_ENUM } from '@/models/media';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { contextIsrl, insightIsrl, questionIsrl, userIsrlOf } from './identifiers';
import { IMAGE_A, IMAGE_B } from './media';
import { knowing, PRODUCT_NAME, signedInAs, testUser } from './people';

/**
 * Key of the chat in the store as well as its hash and its uuid, so a story must ask for exactly
 * this value to find the conversation.
 */
export const CHAT_UUID = '1234';
/**
 * The id that `chatState` signs in, which makes every row created by it the user's own.
 */
const ME = 152;

/**
 * Read once when the module loads, so the gaps between items are exact: rows 3 and 7 lie 20
 * minutes apart.
 */
const loadTime = Date.now();
/**
 * Creation and update share one `DateTime`, so the two never differ; 30 minutes add 1,800,000 ms.
 */
const minutesLater = (minutes: number) => {
  const time = new DateTime(loadTime + minutes * 60_000);
  return { createdAt: time, updatedAt: time };
};

const isrlTextOf = (userId: number) => isrlUtils.toString(userIsrlOf(userId));

export const reactionOf = (userId: number, reaction: string) => ({
  createdByIsrl: isrlTextOf(userId),
  reaction,
});

/**
 * The item's identifier in string form is also the key under `INSIGHT` in `chatState`.
 */
const instructionMessages = [
  {
    instruction_type: InstructionType.SHOW_INSIGHT,
    data: {
      itemIsrlString: isrlUtils.toString(contextIsrl),
      insightIsrlString: isrlUtils.toString(insightIsrl),
      questionIsrlString: isrlUtils.toString(questionIsrl),
    },
  },
];

/**
 * The running number keeps the keys apart when a picture is repeated: `IMAGE_B` given three times
 * still makes three entries, while one key for all would leave just the last.
 */
const mediaOf = (...pictures: string[]) =>
  Object.fromEntries(
    pictures.map((original, index) => [
      `ph://5B1D7C0E-3A42-4F6B-9C18-7E2A90D4B6F3/L0/00${index + 1}`,
      { name: '', isLoading: false, mediaType: MEDIA_TYPE_ENUM.IMAGE, original },
    ]),
  );

const LONG_SENTENCE = 'This is supposed to be a really really long message.';

/** The signed-in user's own, with four pictures. */
export const longItemWith = (reactions: ReturnType<typeof reactionOf>[]) =>
  ChatItem.fromJS({
    ...minutesLater(0),
    chatItemType: ChatItemType.NORMAL,
    clientGeneratedId: '123',
    id: 1,
    createdByIsrl: userIsrlOf(ME),
    sentToAgentIsrl: isrlTextOf(ME),
    deletedAt: null,
    editedAt: null,
    parentId: null,
    permission: '',
    isAnonymous: false,
    status: ChatItemStatus.SENT,
    message: Array(3).fill(LONG_SENTENCE).join('  '),
    media: mediaOf(IMAGE_A, IMAGE_B, IMAGE_B, IMAGE_B),
    instructionMessages,
    reactions,
  });

/**
 * The numeric id is parsed from the text, so '3a' and '3' both become 3, while `clientGeneratedId`
 * still tells the rows apart. The extras come after the defaults and may replace the times or the
 * type.
 */
const row = (clientGeneratedId: string, creator: number, message: string, extras?: Incoming): ChatRow => ({
  ...ChatItem.fromJS({
    ...minutesLater(0),
    chatItemType: ChatItemType.NORMAL,
    id: Number.parseInt(clientGeneratedId, 10),
    createdByIsrl: isrlTextOf(creator),
    message,
    ...extras,
  }),
  clientGeneratedId,
  depth: 0,
  isFirstThreadSibling: true,
  isLastThreadSibling: true,
});

const bot = { chatItemType: ChatItemType.BOT };
/**
 * User 1 gives the like, and `chatState` knows that user under `PRODUCT_NAME`.
 */
const anonymousAndLiked = { isAnonymous: true, reactions: [reactionOf(1, ChatReaction.LIKE)] };

/** The newest first. Two items share an id, and the store does not know user 153. */
export const conversation = [
  row('1', 8, 'Hello, how are you doing?'),
  row('2', ME, "I'm alright, how are you?"),
  row('3a', 8, "I'm okay - 1."),
  row('3', 8, "I'm okay - 2.", { ...minutesLater(30), instructionMessages }),
  row('4', 8, 'I was wondering if you could help me'),
  row('5', ME, "Sure what's your problem"),
  row('6', ME, 'Anonymous message from me', {
    ...anonymousAndLiked,
    instructionMessages,
    media: mediaOf(IMAGE_A),
  }),
  row('7', ME, '10 minutes later...', { ...minutesLater(10), edited: true }),
  row('8', 8, 'Anonymous message from another user', anonymousAndLiked),
  row('9', 1, 'You will earn <impact>152</impact>', { ...bot, sentToAgentIsrl: isrlTextOf(ME) }),
  row('10', ME, 'Short', minutesLater(10)),
  row('12', 153, 'Placeholder', minutesLater(10)),
  row('13', 1, 'BOT message sent to everyone', bot),
].reverse();

/**
 * Ids count from 1 but positions from 0, so answer 2 stands at position 1.
 */
const answer = (id: number) =>
  InsightElement.fromJS({
    id,
    clientGeneratedUuid: '1',
    insightId: 1,
    insightUuid: '1',
    title: `Test answer ${id}`,
    position: id - 1,
  });

/**
 * The slices are spread side by side under keys of their own, so none overwrites another.
 */
export const chatState: AppState = {
  ...signedInAs(testUser(ME)),
  ...knowing(testUser(8), testUser(ME), User.fromJS({ id: 1, fullName: PRODUCT_NAME })),
  PROFILE: INITIAL_PROFILE_STATE,
  CHATS: {
    [CHAT_UUID]: { ...ChatData.fromJS({ chatHash: CHAT_UUID, chatUuid: CHAT_UUID }), items: conversation },
  },
  INSIGHT: {
    [isrlUtils.toString(contextIsrl)]: {
      ...InsightData.fromJS({}),
      insightsLocal: { 1: Insight.fromJS({ id: 1, clientGeneratedUuid: '1', finalAnswer: true }) },
      insightElementsLocal: { 1: answer(1), 2: answer(2) },
    },
  },
};
