/*
 * Works out how a selection meets the elements of a message: which tags are active there, and what
 * the elements become when a tag is switched on or off. `switchTag` cuts elements at the edges of
 * the selection and returns pieces that may be unsorted or touch each other; `normalize` puts such
 * a list in order and joins neighbours. Cuts and joins are made on copies, so the elements passed
 * in keep their values.
 */
import type { TextSelection } from '@/base/textDiff';
import {
  type CvnMarkup,
  endOf,
  liesWithin,
  METADATA_SORT_FUNCTION,
  type TagAttributes,
  UNSPLITTABLE_XML_TAG_SET,
  XML_PARSER_ROOT_TAG,
} from './tags';

export const isRoot = ({ tag }: CvnMarkup) => tag === XML_PARSER_ROOT_TAG;
export const isUnsplittable = ({ tag }: CvnMarkup) => UNSPLITTABLE_XML_TAG_SET.has(tag);

export const between = (markup: CvnMarkup, start: number, end: number): CvnMarkup => ({
  ...markup,
  startPos: start,
  length: end - start,
});

/** Joins neighbours of one tag, level by level; two mentions side by side stay two. */
const joinTouching = (sorted: CvnMarkup[]): CvnMarkup[] => {
  const joined: CvnMarkup[] = [];
  let last: CvnMarkup | undefined;
  let index = 0;
  for (let head = sorted[0]; head; head = sorted[index]) {
    let next = index + 1;
    // In sorted order the elements inside `head` follow it directly, so this run is its content
    // and `next` is the next element on the same level.
    for (let inner = sorted[next]; inner && liesWithin(inner, head); inner = sorted[next]) next += 1;
    if (last?.tag === head.tag && endOf(last) === head.startPos && !isUnsplittable(head)) {
      // `last` is a copy already in `joined`, so lengthening it is enough: `b` at 0 and at 2, each
      // 2 long, become one of length 4.
      last.length += head.length;
    } else {
      last = { ...head };
      joined.push(last);
    }
    joined.push(...joinTouching(sorted.slice(index + 1, next)));
    index = next;
  }
  return joined;
};

/**
 * Sorting works in place, hence the copy; joining relies on outer elements coming before inner
 * ones.
 */
export const normalize = (markups: CvnMarkup[]) => joinTouching([...markups].sort(METADATA_SORT_FUNCTION));

/** A mention that is selected in part is taken whole. */
const widenToElements = (markups: CvnMarkup[], selection: TextSelection): TextSelection =>
  markups
    .filter(isUnsplittable)
    .reduce(
      ({ start, end }, markup) =>
        markup.startPos < end && endOf(markup) > start
          ? { start: Math.min(start, markup.startPos), end: Math.max(end, endOf(markup)) }
          : { start, end },
      selection,
    );

interface TagSwitch {
  tag: string;
  tagAttributes?: TagAttributes;
  isOn: boolean;
}

export const switchTag = (
  markups: CvnMarkup[],
  selected: TextSelection,
  { tag, tagAttributes, isOn }: TagSwitch,
) => {
  const { start, end } = widenToElements(markups, selected);
  if (start === end) return markups;
  const pieces = markups.flatMap((markup) => {
    const markupEnd = endOf(markup);
    const isOutside = markupEnd <= start || markup.startPos >= end;
    // An element of another tag that lies inside the selection or encloses it nests with the new
    // one and needs no cut. Only one that crosses an edge is split.
    const isNested =
      liesWithin(markup, between(markup, start, end)) || (markup.startPos <= start && markupEnd >= end);
    if (isOutside || isRoot(markup) || (markup.tag !== tag && isNested)) return [markup];
    // A piece that does not exist gets a length of zero or less and is filtered out below.
    const before = between(markup, markup.startPos, Math.min(start, markupEnd));
    const inside = between(markup, Math.max(start, markup.startPos), Math.min(end, markupEnd));
    const after = between(markup, Math.max(end, markup.startPos), markupEnd);
    const parts = markup.tag === tag ? [before, after] : [before, inside, after];
    return parts.filter(({ length }) => length > 0);
  });
  const added = { startPos: start, length: end - start, tag, attributes: tagAttributes };
  return isOn ? [...pieces, added] : pieces;
};

/**
 * A cursor needs one element that starts before it. A range may be covered by several in a row:
 * `reached` moves on until a gap stops it, which works only on sorted elements.
 */
const coversSelection = (sorted: CvnMarkup[], { start, end }: TextSelection) =>
  start === end
    ? sorted.some((markup) => markup.startPos < start && endOf(markup) >= start)
    : sorted.reduce(
        (reached, markup) => (markup.startPos <= reached ? Math.max(reached, endOf(markup)) : reached),
        start,
      ) >= end;

/** The tags that typed text would take: a tag reaches up to its end, not before its start. */
export const getActiveTagsForSelection = (args: {
  markupMetadata: CvnMarkup[];
  selection: TextSelection;
}): string[] => {
  const sorted = args.markupMetadata.filter((markup) => !isRoot(markup)).sort(METADATA_SORT_FUNCTION);
  const tags = [...new Set(sorted.map(({ tag }) => tag))];
  return tags.filter((tag) =>
    coversSelection(
      sorted.filter((markup) => markup.tag === tag),
      args.selection,
    ),
  );
};
