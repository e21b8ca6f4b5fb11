/*
 * Turns stored chats, items and reactions into what one particular reader may see. For an item,
 * `shownTo` decides whether the AIs' answers must be held back, blanks them or fills them in,
 * adapts the mentions, and last puts the author as shown over the true one. Items and reactions
 * are copied on the way, since the stored ones serve other readers too.
 */
import { isrlUtils } from '@/models/isrl';
import { found } from '../../refusal';
import { recordOf } from '../../shape';
import type { State } from '../../state';
import { creatorShownAs, shownAs, withMentionsFor } from '../cases/members';
import type { Case } from '../cases/records';
import { isLive } from '../insights/records';
import { mayReadAnswers } from '../insights/rights';
import { insightRecord } from '../insights/wire';
import type { User } from '../users';
import { type ChatItem, parentOf, type Reaction, shows, talkOf } from './records';

export const caseOfChat = (state: State, chatUuid: string) => found(state.casesByChat.get(chatUuid), 'Chat');

function authorShownTo(state: State, { chat_uuid, created_by_isrl }: ChatItem | Reaction, reader: User) {
  const { isrl, name, image_url, is_anonymous } = shownAs(
    state,
    caseOfChat(state, chat_uuid),
    reader,
    created_by_isrl,
  );
  // The names match the stored fields, so that spreading this over a record replaces its true
  // author.
  return { created_by_isrl: isrl, created_by_name: name, created_by_image_url: image_url, is_anonymous };
}

/**
 * The author must be spread last. The other way round, the true `created_by_isrl` would reach the
 * reader.
 */
export const reactionShownTo = (state: State, reaction: Reaction, reader: User) => ({
  ...reaction,
  ...authorShownTo(state, reaction, reader),
});

/** Without what the AIs have answered, and without the synthesis. */
const withoutAnswers = (item: ChatItem): ChatItem => ({
  ...item,
  message: shows(item, 'SHOW_SYNTHESIS') ? '' : item.message,
  instruction_messages: item.instruction_messages.map((instruction) => {
    // Only the answer and its reasons are dropped. Other data stays, such as `insight_isrl`, so
    // the instruction can still be recognised.
    const { insight, rationale, ...data } = recordOf(instruction.data);
    return { ...instruction, data };
  }),
});

/** An answer is told as it stands now: its author may have thought better of it since. */
const withAnswers = (state: State, item: ChatItem): ChatItem => ({
  ...item,
  instruction_messages: item.instruction_messages.map((instruction) => {
    const data = recordOf(instruction.data);
    if (!data.insight_isrl || data.insight) return instruction;
    // Members may write anything here.
    const insight = state.insights.get(isrlUtils.fromAny(data.insight_isrl)?.objectId ?? 0);
    // The number alone doesn't prove a match. Unless the whole text equals the `isrl` of the
    // insight found, the instruction stays as it was written.
    if (insight?.isrl !== data.insight_isrl) return instruction;
    const reasons = insight.answer.rationales.filter(isLive).map(({ text }) => text);
    // Live reasons become one text, a line break between them. With none left it is null, not an
    // empty text.
    const rationale = reasons.length > 0 ? { text: reasons.join('\n') } : null;
    return { ...instruction, data: { ...data, insight: insightRecord(insight), rationale } };
  }),
});

export function shownTo(state: State, item: ChatItem, reader: User) {
  const itsCase = caseOfChat(state, item.chat_uuid);
  // Both conditions are needed: a plain message goes through `withAnswers` even for a reader who
  // may not read answers yet, as it has none to hide.
  const spoils =
    (shows(item, 'SHOW_INSIGHT') || shows(item, 'SHOW_SYNTHESIS')) && !mayReadAnswers(state, itsCase, reader);
  // The name is taken out here because it is sent only under the condition below.
  const { created_by_name, ...author } = authorShownTo(state, item, reader);
  // The author comes after the item to cover its true `created_by_isrl`. The reactions replace the
  // stored ones for the same reason: those name their true authors as well.
  return {
    ...withMentionsFor(itsCase, reader, spoils ? withoutAnswers(item) : withAnswers(state, item)),
    ...author,
    // A name here overrules the app, which calls those it can look up by their first names or their titles.
    ...(author.created_by_isrl !== item.created_by_isrl && { created_by_name }),
    reactions: item.reactions.map((reaction) => reactionShownTo(state, reaction, reader)),
  };
}

/** An item that was threaded with another is told of together with that one and their thread. */
export function shownWithThread(state: State, item: ChatItem, sibling: ChatItem | undefined, reader: User) {
  // Without a sibling there is no thread to tell of, even if the item has a parent. With one, the
  // item's parent is taken to be their common thread, so the item must have been placed in it
  // before.
  const thread = sibling && parentOf(state, item);
  return {
    ...shownTo(state, item, reader),
    ...(thread && { parent: shownTo(state, thread, reader), sibling: shownTo(state, sibling, reader) }),
  };
}

/**
 * The title goes through `withMentionsFor` like any message. A chat that has never needed a
 * refresh gives the time its case was created.
 */
export const chatShownTo = (state: State, item: Case, reader: User) => {
  const creator = creatorShownAs(state, item, reader);
  return {
    id: item.chat_uuid,
    hash: `chat${item.hash}`,
    context_isrl: item.isrl,
    name: withMentionsFor(item, reader, item.note.title),
    audience: item.audience,
    primary: true,
    created_by_isrl: creator.isrl,
    is_anonymous: creator.is_anonymous,
    created_at: item.created_at,
    updated_at: item.updated_at,
    latest_refresh_needed: talkOf(state, item.chat_uuid).refreshNeededAt ?? item.created_at,
  };
};
