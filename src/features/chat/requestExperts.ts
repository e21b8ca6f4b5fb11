import { ITEM_TYPE_ENUM } from '@/base/enums';
import { captureException } from '@/base/reports';
import { replaceMultiSpacesWithChar, stripNewlines, truncate, truncateToWord } from '@/base/text';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { isStored } from '@/domain/chats/threads';
import { insightSelectors } from '@/domain/insights/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { TITLE_MAX_LENGTH, TITLE_MIN_LENGTH } from '@/features/ordering/itemOrderProps';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { type ChatItem, ChatItemContentType_Client, isUnderWay } from '@/models/chatItem';
import { stripXml } from '@/models/markup/parse';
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

/** The case's own, unless that is too short to be posted and the question is not. */
const proposeTitle = (session: ChatSession, question?: ChatItem) => {
  const own = titleOfCase(session);
  const asked = textOfQuestion(session, question);
  return own && own.length < TITLE_MIN_LENGTH && asked.length >= TITLE_MIN_LENGTH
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
  const row = state.get().rows.find(isQuestion);
  const node = row && tree.find(row);
  return {
    question: node?.item,
    synthesis: row && threadSiblingsOf(node).find(ofSameQuestion(SYNTHESIS, row))?.item,
    ...proposeTitle(session, node?.item),
    createNewItem: false,
  };
};

/** A draft is posted as a whole, with the questions before the one that led here. Those that never went out stay. */
const postedQuestions = ({ tree, store, ofCase }: ChatSession, question?: ChatItem) =>
  itemSettingSelectors.isDraft(store.getState(), ofCase())
    ? [...tree.nodes()]
        .map(({ item }) => item)
        .filter((item) => isQuestion(item) && !item.deletedAt && (isStored(item) || isUnderWay(item)))
    : [question];

/** Opens the workspace's order form: for the question that the item belongs to, or else for the whole case. */
export const requestExperts = (session: ChatSession, chatItem?: ChatItem) => {
  const { question, synthesis, ...order } = chatItem ? aboutItem(session, chatItem) : aboutCase(session);
  const { processedInstMsgData: asked } = question ?? {};
  const media = postedQuestions(session, question).flatMap((posted) => Object.values(posted?.media ?? {}));
  session.surroundings.current.workspace.setPrompt(CasePrompt.ITEM_ORDER, {
    ...order,
    ...session.ofCase(),
    createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE,
    // The experts read the questions themselves; their pictures they see nowhere else.
    initialFindings: media.length > 0 ? [{ media }] : [],
    priorOrderIsrl: synthesis?.processedInstMsgData?.synthesisInstMsg?.data?.orderIsrl,
    collaboratorIsrls: itemSettingSelectors.itemMemberIsrls(session.store.getState(), session.ofCase()),
    questionIsrl: asked?.questionIsrl,
    noteIsrl: asked?.questionInstMsg?.data?.noteIsrl,
    chatItems: [question, synthesis].filter(Boolean),
  });
};
