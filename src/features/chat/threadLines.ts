import { spacingScale } from '@/base/spacing';
import { isThread } from '@/domain/chats/threads';
import {
  CHAT_ITEM_AGENT_PHOTO_SIZE,
  CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE,
  MIN_CHAT_ITEM_WIDTH,
} from '@/features/chatItems/sizes';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';

export const SIDE_MARGIN = spacingScale.small;
const FIRST_INDENT = CHAT_ITEM_AGENT_PHOTO_SIZE + spacingScale[2];
const STEP_INDENT = FIRST_INDENT - (CHAT_ITEM_AGENT_PHOTO_SIZE - CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE) / 2;

/** Where a line of one point runs below the middle of a photo. */
const BELOW_LARGE_PHOTO = (CHAT_ITEM_AGENT_PHOTO_SIZE - 1) / 2;
const BELOW_SMALL_PHOTO = (CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE - 1) / 2;
export const BELOW_PARENT = BELOW_SMALL_PHOTO - STEP_INDENT;

/** Measured from where the row's content begins. Without a height it runs to the row's end. */
export interface Line {
  left: number;
  top: number;
  height?: number | '50%';
}

export const maxDepthFor = (width: number) =>
  Math.max(0, Math.floor((width - MIN_CHAT_ITEM_WIDTH - 2 * SIDE_MARGIN) / FIRST_INDENT));

export const startMarginAt = (shownDepth: number) =>
  SIDE_MARGIN + (shownDepth > 0 ? FIRST_INDENT + (shownDepth - 1) * STEP_INDENT : 0);

/** The item itself or, where it stands in a thread, that thread: whichever is a child of the item above. */
const branchOf = (item: ChatItem): ChatItem =>
  item.parent && isThread(item.parent) ? branchOf(item.parent) : item;

const ancestorOf = (item?: ChatItem) => (item && branchOf(item).parent) ?? undefined;

const hasLaterBranch = (item: ChatItem) => {
  const { parent, sortDate } = branchOf(item);
  return Boolean(sortDate && parent?.children?.some((child) => child.sortDate && child.sortDate > sortDate));
};

/** The first row below that is not of the same thread. */
const rowBelow = (rows: readonly ChatItem[], index: number, row: ChatItem) => {
  let place = index - 1;
  while (isThread(row.parent) && place >= 0 && rows[place]?.parentId === row.parentId) place -= 1;
  return rows[place];
};

/** The line below the row's own photo. */
const ownLine = (row: ChatItem, isAboveShallower: boolean, shownDepth: number): Line | undefined => {
  const { isFirstThreadSibling: isFirst, isLastThreadSibling: isLast, isResponsePlaceholder } = row;
  const hasShownChildren = (row.numChildren ?? 0) > (row.numChildrenHidden ?? 0);
  const isLastOfSeveral = isLast && !isFirst;
  if (isLast && !hasShownChildren && !isLastOfSeveral && !isResponsePlaceholder) return undefined;

  const left = shownDepth > 0 ? BELOW_SMALL_PHOTO : BELOW_LARGE_PHOTO;
  if (isResponsePlaceholder) return { left, top: 0, height: '50%' };
  const nestedTop = isAboveShallower ? 16 : isFirst ? 20 : 0;
  const top = shownDepth > 0 ? nestedTop : isFirst ? 36 : 0;
  const endsHere =
    (isLastOfSeveral && !hasShownChildren) || row.contentType === ChatItemContentType_Client.FINDING;
  return endsHere ? { left, top, height: 18 } : { left, top };
};

/** The upright lines that run through the row at `index`; the rows are counted from the newest. */
export const threadLinesOf = (rows: readonly ChatItem[], index: number, maxDepth: number): Line[] => {
  const row = rows[index];
  if (!row) return [];
  const { depth = 0, isResponsePlaceholder } = row;
  const shownDepth = Math.min(depth, maxDepth);
  const own = ownLine(row, index > 0 && (rows[index + 1]?.depth ?? depth) < depth, shownDepth);
  const lines = own ? [own] : [];

  let below = row;
  for (let level = 1; level <= shownDepth; level += 1) {
    const ancestor = ancestorOf(below) ?? below;
    const goesOn =
      !ancestor.isLastThreadSibling ||
      hasLaterBranch(below) ||
      (level === 1 ? ancestorOf(rowBelow(rows, index, row)) === ancestorOf(row) : isResponsePlaceholder);
    if (goesOn) lines.push({ left: BELOW_SMALL_PHOTO - STEP_INDENT * level, top: 0 });
    below = ancestor;
  }
  return lines;
};
