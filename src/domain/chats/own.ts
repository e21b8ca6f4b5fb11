import { serviceTime } from '@/base/clock';
import { DateTime } from '@/base/dateTime';
import { ChatItem, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import { ChatItemReaction } from '@/models/reaction';
import { isSame, rebase } from '@/runtime/steps/rebase';
import type { Step, StepsState } from '@/runtime/steps/slice';
import { isStored, isThread } from './threads';

/** What its author can change of an item, in the form in which a device keeps it. */
export type Content = Pick<ChatItem, 'message' | 'media' | 'instructionMessages' | 'parentId'>;

export const MARKS = ['archivedAt', 'deletedAt'] as const;
export type Mark = (typeof MARKS)[number];

type Deed = Mark | 'content' | 'reaction' | 'noReaction';

/** Items are known by the client's own id, which they have before the service knows them, and keep for life. */
export const stepFor = (chatUuid: string, item: ChatItem | undefined, deed: Deed, reaction = '') => ({
  of: `chat ${chatUuid}`,
  key: [item?.clientGeneratedId, deed, reaction].join('/'),
});

/** Only the fields that are named in `like`: an edit leaves the others to whoever changes them. */
export const contentOf = (item: Content, like: Content = item): Content => {
  const stored = ChatItem.toJS(item as ChatItem, false) as Content;
  return Object.fromEntries(Object.keys(like).map((name) => [name, stored[name as keyof Content]]));
};

const withContent = (item: ChatItem, { from, to, isUnderWay = true, reason }: Step<Content>): ChatItem => {
  const now = contentOf(item, to);
  const content = rebase(from ?? {}, to, now);
  if (isSame(content, now)) return item;
  const status = isUnderWay ? ChatItemStatus.SENDING : ChatItemStatus.FAILED;
  return { ...ChatItem.fromJS({ ...item, ...content }), status, failure: isUnderWay ? null : reason };
};

const withReaction = (item: ChatItem, { to }: Step<ChatItemReaction>): ChatItem => {
  const reactions = item.reactions ?? [];
  const isTold = reactions.some(({ clientGeneratedId }) => clientGeneratedId === to.clientGeneratedId);
  return isTold ? item : { ...item, reactions: [...reactions, ChatItemReaction.fromJS(to)] };
};

const withStep = (item: ChatItem, step: Step): ChatItem => {
  const [, deed = '', reactionId] = step.key.split('/');
  if (deed === 'content') return withContent(item, step as Step<Content>);
  if (deed === 'reaction') return withReaction(item, step as Step<ChatItemReaction>);
  if (deed === 'noReaction')
    return { ...item, reactions: item.reactions?.filter((one) => one.clientGeneratedId !== reactionId) };
  return { ...item, [deed]: DateTime.fromAny(step.to) };
};

const laidItems = new WeakMap<ChatItem, { steps: readonly Step[]; laid: ChatItem }>();

const withSteps = (item: ChatItem, steps: readonly Step[]) => {
  const known = laidItems.get(item);
  if (
    known &&
    known.steps.length === steps.length &&
    known.steps.every((step, place) => step === steps[place])
  )
    return known.laid;
  const laid = steps.reduce(withStep, item);
  laidItems.set(item, { steps, laid });
  return laid;
};

const laidTimes = new WeakMap<ChatItem, ChatItem>();

/** Confirmed, an item gets the service's time. What was written after it, and is still unsent, stays behind it. */
const inWrittenOrder = (items: ChatItem[]) => {
  if (items.every(isStored)) return items;
  let latest = 0;
  return items.map((item) => {
    const time = Number(item.createdAt ?? 0);
    const isBehind = isStored(item) || time > latest;
    latest = isBehind ? Math.max(latest, time) : latest + 1;
    if (isBehind) return item;
    const known = laidTimes.get(item);
    const laid =
      Number(known?.createdAt) === latest && known ? known : { ...item, createdAt: new DateTime(latest) };
    laidTimes.set(item, laid);
    return laid;
  });
};

/**
 * An unsent answer that opens a thread has the negated id of the item that it follows as its parent. Until the service
 * has made the thread, one stands there that only this device knows.
 */
const threads = new WeakMap<ChatItem, { thread: ChatItem; moved: ChatItem }>();
const inThreads = (items: ChatItem[]) => {
  const openers = items.filter(({ id, parentId, deletedAt }) => !id && Number(parentId) < 0 && !deletedAt);
  if (openers.length === 0) return items;
  const byId = new Map(items.map((item) => [item.id, item]));
  const opened = new Map<number, ChatItem>();
  const joined = new Map<ChatItem, ChatItem>();
  for (const opener of openers) {
    const first = byId.get(-Number(opener.parentId));
    if (!first?.id) continue;
    // Somebody else may have opened one there.
    if (isThread(byId.get(first.parentId ?? 0))) joined.set(opener, { ...opener, parentId: first.parentId });
    else opened.set(first.id, first);
  }
  const made = [...opened].map(([id, first]) => {
    const { chatUuid, parentId, depth, createdAt } = first;
    const known = threads.get(first) ?? {
      thread: ChatItem.fromJS({
        ...{ id: -id, clientGeneratedId: `thread ${id}`, chatUuid, parentId, depth, createdAt },
        chatItemType: ChatItemType.THREAD,
      }),
      moved: { ...first, parentId: -id },
    };
    threads.set(first, known);
    joined.set(first, known.moved);
    return known.thread;
  });
  return [...made, ...items.map((item) => joined.get(item) ?? item)];
};

const freed = new WeakMap<ChatItem, ChatItem>();

/** An archive takes the answers along, but not those that only their author has: they would never hear of them again. */
const outOfArchive = (items: ChatItem[]) => {
  const failed = items.filter(
    ({ id, parentId, status }) => !id && parentId && status === ChatItemStatus.FAILED,
  );
  if (failed.length === 0) return items;
  const now = serviceTime();
  const archived = new Set(
    items.flatMap(({ id, archivedAt }) => (archivedAt && Number(archivedAt) <= now ? id : [])),
  );
  return items.map((item) => {
    if (!failed.includes(item) || !archived.has(item.parentId ?? undefined)) return item;
    const free = freed.get(item) ?? { ...item, parentId: null, depth: 0 };
    freed.set(item, free);
    return free;
  });
};

const laidLists = new WeakMap<ChatItem[], { steps: StepsState[string] | undefined; list: ChatItem[] }>();

/** The items of a chat, with what was done here and the service has yet to tell. */
export const withOwn = (items: ChatItem[], steps: StepsState[string] | undefined): ChatItem[] => {
  const known = laidLists.get(items);
  if (known && known.steps === steps) return known.list;
  let list = items;
  if (steps) {
    const byItem = new Map<string | undefined, Step[]>();
    for (const step of Object.values(steps)) {
      const [id] = step.key.split('/');
      byItem.set(id, [...(byItem.get(id) ?? []), step]);
    }
    list = items.map((item) => {
      const own = byItem.get(item.clientGeneratedId);
      return own ? withSteps(item, own) : item;
    });
  }
  list = outOfArchive(inThreads(inWrittenOrder(list)));
  laidLists.set(items, { steps, list });
  return list;
};
