import { DateTime } from '@/base/dateTime';
import type { ChatItemNode, ChatRow } from '@/features/chatItems/chatNode';
import type { ChatItem } from '@/models/chatItem';

export interface TreeNode extends ChatItemNode {
  /** The store's record, of which `data` is a copy. */
  item: ChatItem;
  parent?: TreeNode;
  children: TreeNode[];
  /** Of the leaves below it the latest, and the child that leads there. */
  latestLeaf?: TreeNode;
  latestChild?: TreeNode;
  /** What `data` was made from, so that it is made anew only when one of them has changed. */
  drawnFrom?: { item: ChatItem; parent?: ChatItem };
  /** The flags with which it and all below it were arranged, for as long as that arrangement holds. */
  settledWith?: object;
  /** The row that invites an answer to it. */
  placeholder?: ChatRow;
  /** How many rows are older than its own; -1 without a row. */
  place: number;
  /** Of a root: how many rows there are up to the end of its conversation, counted from the oldest. */
  reach: number;
}

export interface Arrangement {
  /** The newest first, as are the rows. */
  roots: readonly TreeNode[];
  rows: readonly ChatRow[];
  /** So many of the newest rows were not taken over from the arrangement before. */
  numRenewed: number;
  /** What else the rows depend on. */
  options: readonly unknown[];
}

const NO_DATE = new DateTime(0);

/** The earliest first. At the same instant the service's ids decide, and what has none yet comes last. */
export const inOrder = (a: TreeNode, b: TreeNode) =>
  a.sortDate.valueOf() - b.sortDate.valueOf() ||
  (a.item.id ?? Number.MAX_SAFE_INTEGER) - (b.item.id ?? Number.MAX_SAFE_INTEGER);

const createNode = (item: ChatItem): TreeNode => ({
  item,
  data: item as ChatRow,
  parent: undefined,
  children: [],
  sortDate: NO_DATE,
  maxSubtreeSortDate: NO_DATE,
  latestLeaf: undefined,
  latestChild: undefined,
  drawnFrom: undefined,
  settledWith: undefined,
  placeholder: undefined,
  hidden: false,
  isFirstThreadSibling: true,
  isLastThreadSibling: true,
  place: -1,
  reach: 0,
});

export const ownDate = ({ item }: TreeNode, countsEdits: boolean) =>
  (countsEdits && item.editedAt) || item.createdAt || NO_DATE;

/** The items of one chat, each below the one that it answers. A node lives as long as its item. */
export const createChatTree = () => {
  const byClientId = new Map<ChatItem['clientGeneratedId'] | null, TreeNode>();
  const byId = new Map<ChatItem['parentId'], TreeNode>();
  /** Roots for as long as their parent is not loaded. */
  const orphans = new Set<TreeNode>();
  /** Since the rows were built last. */
  const changed = new Set<TreeNode>();
  let arrivals: TreeNode[] = [];
  let lastItems: readonly ChatItem[] = [];
  let isWhole = false;
  const arrangement: Arrangement = { roots: [], rows: [], numRenewed: 0, options: [] };

  const find = ({ id, clientGeneratedId }: ChatItem) => byId.get(id) ?? byClientId.get(clientGeneratedId);

  /** A change of one item can rearrange its whole conversation. */
  const unsettle = (item?: TreeNode) => {
    if (item) changed.add(item);
    for (let node = item; node?.settledWith; node = node.parent) node.settledWith = undefined;
  };

  const moveBelow = (node: TreeNode, parent: TreeNode | undefined) => {
    if (node.parent === parent) return;
    for (const one of [node, node.parent, parent]) unsettle(one);
    if (node.parent) node.parent.children = node.parent.children.filter((child) => child !== node);
    node.parent = parent;
    parent?.children.push(node);
  };

  const upsert = (item: ChatItem) => {
    const known = find(item);
    if (known?.item === item) return undefined;
    const node = known ?? createNode(item);
    if (!known) arrivals.push(node);
    if (node.item.clientGeneratedId !== item.clientGeneratedId)
      byClientId.delete(node.item.clientGeneratedId);
    node.item = item;
    unsettle(node);
    unsettle(byClientId.get(item.clientGeneratedId));
    byClientId.set(item.clientGeneratedId, node);
    if (item.id) byId.set(item.id, node);
    return node;
  };

  const link = (node: TreeNode) => {
    const { parentId } = node.item;
    moveBelow(node, byId.get(parentId));
    if (parentId && !node.parent) orphans.add(node);
    else orphans.delete(node);
  };

  const remove = (node: TreeNode) => {
    byClientId.delete(node.item.clientGeneratedId);
    byId.delete(node.item.id);
    orphans.delete(node);
    unsettle(node);
    moveBelow(node, undefined);
    for (const child of node.children) link(child);
  };

  return {
    nodes: () => byClientId.values(),
    withClientId: (clientId?: string | null) => byClientId.get(clientId),
    withId: (id?: number | null) => byId.get(id),
    /** The node of an item, also of an older copy of it. */
    find,
    /** The node's place among the rows, counted from the newest; -1 without a row. */
    indexOf: (node?: TreeNode) => (node && node.place >= 0 ? arrangement.rows.length - 1 - node.place : -1),
    /** Whether the list that was taken up last held all that there is. */
    isWhole: () => isWhole,
    has: (node: TreeNode) => byClientId.get(node.item.clientGeneratedId) === node,
    changed,
    /** The nodes that have come since the last call. */
    takeArrivals() {
      const taken = arrivals;
      arrivals = [];
      return taken;
    },
    /** The latest one, which the next is built from. */
    arrangement,
    missingParentIds: () =>
      [...new Set([...orphans].map(({ item }) => item.parentId ?? 0))].filter((id) => id > 0),

    /**
     * Takes up the store's list, and gives whether anything has changed. A reload begins with one page, so what
     * the list lacks is removed only when it `isComplete`.
     */
    update(items: readonly ChatItem[], isComplete: boolean) {
      isWhole = isComplete;
      const renewed: TreeNode[] = [];
      items.forEach((item, place) => {
        const node = item !== lastItems[place] && upsert(item);
        if (node) renewed.push(node);
      });
      lastItems = items;
      for (const node of [...renewed, ...orphans]) link(node);

      if (!isComplete || items.length === 0 || byClientId.size <= items.length) return renewed.length > 0;
      const held = new Set(items.map(find));
      for (const node of byClientId.values()) if (!held.has(node)) remove(node);
      return true;
    },
  };
};

export type ChatTree = ReturnType<typeof createChatTree>;
