import { serviceTime } from '@/base/clock';
import { isThread } from '@/domain/chats/threads';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { type Arrangement, type ChatTree, inOrder, ownDate, type TreeNode } from './chatTree';

export interface RowOptions {
  flags: Pick<
    FeatureFlags,
    | 'CHAT_SORT_BY_EDITED_AT'
    | 'CHAT_SORT_BY_SUBTREE_SORT_DATE'
    | 'CHAT_ITEM_AUTO_ARCHIVE'
    | 'CHAT_ITEM_RESPONSE_PLACEHOLDERS'
  >;
  allowedToComment: boolean;
  userIsrl?: ISRL | null;
}

type Build = RowOptions & { now: number };

const NO_ROWS: ChatRow[] = [];

/** A conversation moves to the time of its latest item, but the items of a thread keep their own order. */
const sortSubtree = (node: TreeNode, build: Build) => {
  const { flags } = build;
  const isInThread = isThread(node.parent?.item);
  node.sortDate = ownDate(node, flags.CHAT_SORT_BY_EDITED_AT && !isInThread);
  node.maxSubtreeSortDate = node.sortDate;
  node.latestLeaf = node;
  node.latestChild = undefined;
  if (node.children.length === 0) return;

  let latest: TreeNode | undefined;
  for (const child of node.children) {
    sortSubtree(child, build);
    if (!latest || inOrder(child.latestLeaf ?? child, latest.latestLeaf ?? latest) > 0) latest = child;
  }
  node.children.sort(inOrder);
  node.latestChild = latest;
  node.latestLeaf = latest?.latestLeaf;

  if (!flags.CHAT_SORT_BY_SUBTREE_SORT_DATE) {
    if (isThread(node.item)) node.sortDate = node.children[0]?.sortDate ?? node.sortDate;
  } else if (latest && latest.maxSubtreeSortDate > node.sortDate) {
    node.maxSubtreeSortDate = latest.maxSubtreeSortDate;
    if (!isInThread) node.sortDate = latest.maxSubtreeSortDate;
  }
};

/** The time of an item's latest change has come by any clock, and with it an archive at that time. */
const timeAt = ({ item }: TreeNode, { now }: Build) => Math.max(now, Number(item.updatedAt ?? 0));

/** An archive that is still to come waits for the answers below it. */
const archiveTime = (node: TreeNode, build: Build): ChatItem['archivedAt'] => {
  const { item, latestChild } = node;
  const own = item.archivedAt;
  if (!own || !latestChild || !build.flags.CHAT_ITEM_AUTO_ARCHIVE || own.valueOf() <= timeAt(node, build))
    return own;
  const below = archiveTime(latestChild, build);
  if (!below) return latestChild.item.id ? null : own;
  return below.valueOf() > own.valueOf() ? below : own;
};

const isArchived = (node: TreeNode, build: Build) =>
  Number(archiveTime(node, build) ?? Infinity) <= timeAt(node, build);

/** Gives the node the record of its row: the same one as before, unless the row looks different. */
const renewRecord = (node: TreeNode, depth: number, build: Build) => {
  const { data, item, parent, children, drawnFrom, isFirstThreadSibling, isLastThreadSibling } = node;
  const archivedAt = archiveTime(node, build);
  let numChildrenHidden = 0;
  for (const child of children) if (child.hidden) numChildrenHidden += 1;
  const isSame =
    drawnFrom?.item === item &&
    drawnFrom.parent === parent?.item &&
    data.depth === depth &&
    data.archivedAt === archivedAt &&
    data.isFirstThreadSibling === isFirstThreadSibling &&
    data.isLastThreadSibling === isLastThreadSibling &&
    data.numChildren === children.length &&
    data.numChildrenHidden === numChildrenHidden;
  if (!isSame) {
    node.drawnFrom = { item, parent: parent?.item };
    node.data = {
      ...(item as ChatRow),
      depth,
      archivedAt,
      isFirstThreadSibling,
      isLastThreadSibling,
      numChildren: children.length,
      numChildrenHidden,
      parent: undefined,
    };
  }
  // These lead from record to record, and are no reason to draw one anew.
  const record = node.data;
  record.sortDate = node.sortDate;
  record.children = children.length > 0 ? children.map((child) => child.data) : NO_ROWS;
  if (!parent) record.parent = undefined;
  for (const child of children) child.data.parent = record;
};

/** What is deleted keeps its row, and its place in a thread, for as long as an answer shows below it. */
const hasContent = (node: TreeNode, build: Build): boolean => {
  const { item, children } = node;
  if (isArchived(node, build)) return false;
  if (!item.deletedAt && !isThread(item)) return true;
  return !item.hideChildren && children.some((child) => hasContent(child, build));
};

const markSiblings = ({ item, children }: TreeNode, build: Build) => {
  const first = isThread(item) ? children.find((child) => hasContent(child, build)) : undefined;
  const last = first && children.findLast((child) => hasContent(child, build));
  for (const child of children) {
    child.isFirstThreadSibling = !first || child === first;
    child.isLastThreadSibling = !last || child === last;
  }
};

/** What is archived or collapsed hides all below it. What is deleted stays for as long as its answers do. */
const settleSubtree = (node: TreeNode, depthHere: number, isBelowHidden: boolean, build: Build) => {
  const { item, children } = node;
  const depth = item.depth ?? depthHere;
  node.hidden = isBelowHidden || isArchived(node, build);
  if (children.length > 0) {
    markSiblings(node, build);
    const hidesChildren = node.hidden || Boolean(item.hideChildren);
    for (const child of children)
      settleSubtree(child, depth + (isThread(item) ? 0 : 1), hidesChildren, build);
  }
  if (item.deletedAt && children.every((child) => child.hidden)) node.hidden = true;
  renewRecord(node, depth, build);
  const awaitsArchive = Number(item.archivedAt ?? 0) > timeAt(node, build);
  node.settledWith = !awaitsArchive && children.every((child) => child.settledWith) ? build.flags : undefined;
};

const placeholderFor = (node: TreeNode, { userIsrl }: Build) => {
  const { data, parent } = node;
  const blank =
    node.placeholder ??
    ChatItem.fromJS({ createdByIsrl: userIsrl, message: '', isResponsePlaceholder: true });
  if (blank.responseTo !== data) {
    const place = { parentId: data.parentId, depth: data.depth, isLastThreadSibling: true };
    node.placeholder = { ...(blank as ChatRow), ...place, responseTo: data };
  }
  return Object.assign(node.placeholder ?? (blank as ChatRow), { parent: parent?.data });
};

/** Adds the rows of a conversation from its beginning to its end, where so many rows are older. */
const collectRows = (node: TreeNode, rows: ChatRow[], numOlder: number, build: Build) => {
  const hasRow = !node.hidden && !isThread(node.item);
  node.place = hasRow ? numOlder + rows.push(node.data) - 1 : -1;
  for (const child of node.children) collectRows(child, rows, numOlder, build);
  const invites = build.flags.CHAT_ITEM_RESPONSE_PLACEHOLDERS && build.allowedToComment;
  if (hasRow && invites && node.isLastThreadSibling) rows.push(placeholderFor(node, build));
};

/** It still has a parent where items answer each other in a circle. Those have no rows. */
const topOf = (node: TreeNode) => {
  const passed = new Set<TreeNode>();
  let top = node;
  while (top.parent && !passed.has(top)) {
    passed.add(top);
    top = top.parent;
  }
  return top;
};

/** More changes than these are followed no faster than the chat is built anew. */
const FEW = 50;

/**
 * The tree as one list, the newest row first. A parent stands after its answers, which is above them on screen.
 * What is older than every change is taken over as it is, so that a new message costs the same in any chat.
 */
export const buildRows = (tree: ChatTree, options: RowOptions): ChatRow[] => {
  const build = { ...options, now: serviceTime() };
  const { changed, arrangement } = tree;
  const given = [options.flags, options.allowedToComment, options.userIsrl];
  const isFollowed = changed.size <= FEW && given.every((one, place) => one === arrangement.options[place]);
  const before: Pick<Arrangement, 'roots' | 'rows'> = isFollowed ? arrangement : { roots: [], rows: [] };
  const touched = new Set(isFollowed ? [...changed].flatMap((node) => [node, topOf(node)]) : tree.nodes());
  const roots = new Set([...touched].filter((node) => !node.parent && tree.has(node)));
  changed.clear();

  /** So many of the newest conversations may have to change their places. */
  let end = 0;
  for (const node of touched) end = Math.max(end, before.roots.indexOf(node) + 1);
  for (const root of roots) {
    if (root.settledWith !== build.flags) {
      root.isFirstThreadSibling = true;
      root.isLastThreadSibling = true;
      sortSubtree(root, build);
      settleSubtree(root, 0, false, build);
    }
    // An archive is still to come.
    if (!root.settledWith) changed.add(root);
    for (let next = before.roots[end]; next && inOrder(next, root) >= 0; next = before.roots[end]) end += 1;
  }

  const stay = before.roots.slice(0, end).filter((root) => !touched.has(root) || roots.has(root));
  const newer = [...new Set([...stay, ...roots])].sort((a, b) => inOrder(b, a));
  const older = before.roots.slice(end);
  const numOlder = older[0]?.reach ?? 0;
  const renewed: ChatRow[] = [];
  for (const root of [...newer].reverse()) {
    collectRows(root, renewed, numOlder, build);
    root.reach = numOlder + renewed.length;
  }
  const rows = renewed.reverse().concat(before.rows.slice(before.rows.length - numOlder));
  Object.assign(arrangement, {
    roots: newer.concat(older),
    rows,
    numRenewed: renewed.length,
    options: given,
  });
  return rows;
};
