import { ClassId, ITEM_TYPE_ENUM } from '@/base/enums';
import { captureException } from '@/base/reports';
import { replaceMultiSpacesWithChar, stripNewlines, truncate, truncateToWord } from '@/base/text';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { conversationIn } from '@/domain/chats/conversation';
import { insightSelectors } from '@/domain/insights/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { TITLE_MAX_LENGTH, TITLE_MIN_LENGTH } from '@/features/ordering/itemOrderProps';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { stripXml } from '@/models/markup/parse';
import { ItemMembership } from '@/models/membership';
import type { ChatSession } from './session';
import { ofSameQuestion, questionAndSynthesisOf, threadSiblingsOf } from './treeQueries';

const { QUESTION, SYNTHESIS } = ChatItemContentType_Client;
const QUESTION_TITLE_LENGTH = 80;

const isQuestion = ({ contentType }: ChatItem) => contentType === QUESTION;

const titleOfCase = ({ store, ofCase }: ChatSession) => {
  const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), ofCase());
  return truncate(noteSelectors.titleForNote(store.getState(), { noteUuid }), TITLE_MAX_LENGTH);
};

/** As it reads now: it may have been edited since it was asked. */
const textOfQuestion = ({ store, ofCase }: ChatSession, question?: ChatItem) => {
  const questionId = question?.processedInstMsgData?.questionIsrl?.objectId;
  const stored = insightSelectors
    .writtenQuestions(store.getState(), ofCase())
    .find(({ id }) => id && id === questionId);
  return truncateToWord(
    replaceMultiSpacesWithChar(
      stripNewlines(stored?.title || stripXml({ xmlString: question?.message ?? '' }), ' '),
    ),
    QUESTION_TITLE_LENGTH,
  );
};

/**
 * A talk that began with a question is called by its words, and still is once that was deleted. This device keeps them,
 * though not that it was a question.
 */
const quotesDeleted = (session: ChatSession, title: string) =>
  [...session.tree.nodes()].some(
    ({ item }) => item.deletedAt && textOfQuestion(session, item).startsWith(title.replace(/\.{3}$/, '')),
  );

/** The case's own, unless nobody is to read it any more, or it is too short to be posted and the question is not. */
const proposeTitle = (session: ChatSession, question?: ChatItem) => {
  const own = titleOfCase(session);
  const asked = textOfQuestion(session, question);
  const isTooShort = own.length < TITLE_MIN_LENGTH && asked.length >= TITLE_MIN_LENGTH;
  return own && (isTooShort || quotesDeleted(session, own))
    ? { title: asked, ownTitle: own, replacesTitle: true }
    : { title: own, ownTitle: own, replacesTitle: false };
};

const aboutItem = (session: ChatSession, chatItem: ChatItem) => {
  const { tree, state, store, surroundings, ofCase } = session;
  const { questionChatItemNode, synthesisChatItemNode } = questionAndSynthesisOf(tree, chatItem);
  if (!questionChatItemNode && !synthesisChatItemNode) {
    const { id, chatUuid, contentType } = chatItem;
    captureException(new Error('Request experts of non-synthesis/question chat item not handled'), {
      chatItem: { id, chatUuid, contentType },
    });
  }
  const question = questionChatItemNode?.item;
  const roots = [...tree.nodes()].filter(({ parent }) => !parent);
  const isWholeChat = roots.length === 1 && state.get().rows.filter(isQuestion).length === 1;
  const staysHere = itemSettingSelectors.isDraft(store.getState(), ofCase());
  const proposed = staysHere ? proposeTitle(session, question) : undefined;
  return {
    question,
    synthesis: synthesisChatItemNode?.item,
    ...proposed,
    title: proposed?.title || textOfQuestion(session, question),
    createNewItem: !surroundings.current.flags.ITEM_ORDER_VIA_CREATE_CHAT && !isWholeChat,
  };
};

const aboutCase = (session: ChatSession) => {
  const { tree, state } = session;
  // A deleted one keeps its words on this device, and its row for as long as it has answers.
  const row = state.get().rows.find((one) => isQuestion(one) && !one.deletedAt);
  const node = row && tree.find(row);
  return {
    question: node?.item,
    synthesis: row && threadSiblingsOf(node).find(ofSameQuestion(SYNTHESIS, row))?.item,
    ...proposeTitle(session, node?.item),
    createNewItem: false,
  };
};

/**
 * Pictures only: the words of a question are what experts answer, and what else of the chat they read first is up to the
 * services. A draft is posted as a whole, with the questions before this one.
 */
const findingsFor = ({ store, tree, ofCase }: ChatSession, question?: ChatItem) => {
  const questions = itemSettingSelectors.isDraft(store.getState(), ofCase())
    ? conversationIn([...tree.nodes()].map(({ item }) => item)).filter(isQuestion)
    : [question];
  const media = questions.flatMap((asked) => Object.values(asked?.media ?? {}));
  return media.length > 0 ? [{ media }] : [];
};

/** Whoever answered a question, or only looked at it, is no author of the next one, but may answer that, too. */
const goesAlong = (membership: ItemMembership) =>
  ItemMembership.isCollaborator(membership) || membership.classId === ClassId.MACHINE;

/** Opens the workspace's order form: for the question that the item belongs to, or else for the whole case. */
export const requestExperts = (session: ChatSession, chatItem?: ChatItem) => {
  const { question, synthesis, ...order } = chatItem ? aboutItem(session, chatItem) : aboutCase(session);
  const { processedInstMsgData: asked } = question ?? {};
  session.surroundings.current.workspace.setPrompt(CasePrompt.ITEM_ORDER, {
    ...order,
    ...session.ofCase(),
    createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE,
    initialFindings: findingsFor(session, question),
    priorOrderIsrl: synthesis?.processedInstMsgData?.synthesisInstMsg?.data?.orderIsrl,
    collaboratorIsrls: itemSettingSelectors.itemMemberIsrls(session.store.getState(), {
      ...session.ofCase(),
      customMemberFilter: goesAlong,
    }),
    questionIsrl: asked?.questionIsrl,
    noteIsrl: asked?.questionInstMsg?.data?.noteIsrl,
    chatItems: [question, synthesis].filter(Boolean),
  });
};
