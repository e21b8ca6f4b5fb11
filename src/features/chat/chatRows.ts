import { isThread } from '@/domain/chats/threads';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { type ChatTree, inOrder, ownDate, type TreeNode } from './chatTree';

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

/** An archive that is still to come waits for the answers below it. */
const archiveTime = ({ item, latestChild }: TreeNode, build: Build): ChatItem['archivedAt'] => {
  const own = item.archivedAt;
  if (!own || !latestChild || !build.flags.CHAT_ITEM_AUTO_ARCHIVE || own.valueOf() <= build.now) return own;
  const below = archiveTime(latestChild, build);
  if (!below) return latestChild.item.id ? null : own;
  return below.valueOf() > own.valueOf() ? below : own;
};

const isArchived = (node: TreeNode, build: Build) =>
  Number(archiveTime(node, build) ?? Infinity) <= build.now;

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

const markSiblings = ({ item, children }: TreeNode, build: Build) => {
  const isLive = (child: TreeNode) => !child.item.deletedAt && !isArchived(child, build);
  const first = isThread(item) ? children.find(isLive) : undefined;
  const last = first && children.findLast(isLive);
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
  const awaitsArchive = Number(item.archivedAt ?? 0) > build.now;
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

/** Adds the rows of a conversation from its end to its beginning. */
const collectRows = (node: TreeNode, rows: ChatRow[], build: Build) => {
  const hasRow = !node.hidden && !isThread(node.item);
  const invites = build.flags.CHAT_ITEM_RESPONSE_PLACEHOLDERS && build.allowedToComment;
  if (hasRow && invites && node.isLastThreadSibling) rows.push(placeholderFor(node, build));
  for (let place = node.children.length - 1; place >= 0; place -= 1) {
    collectRows(node.children[place] as TreeNode, rows, build);
  }
  node.index = hasRow ? rows.push(node.data) - 1 : -1;
};

/** The tree as one list, the newest row first. A parent stands after its answers, which is above them on screen. */
export const buildRows = (tree: ChatTree, options: RowOptions): ChatRow[] => {
  const build = { ...options, now: Date.now() };
  const roots: TreeNode[] = [];
  for (const node of tree.nodes()) {
    if (node.parent) continue;
    roots.push(node);
    if (node.settledWith === build.flags) continue;
    node.isFirstThreadSibling = true;
    node.isLastThreadSibling = true;
    sortSubtree(node, build);
    settleSubtree(node, 0, false, build);
  }
  const rows: ChatRow[] = [];
  for (const root of roots.sort((a, b) => inOrder(b, a))) collectRows(root, rows, build);
  return rows;
};
