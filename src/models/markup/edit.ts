import { BULLET_UNICODE } from '@/base/text';
import { buildPositionsFromDiff, type DiffRun, type TextSelection } from '@/base/textDiff';
import { between, isRoot, isUnsplittable, normalize, switchTag } from './selection';
import {
  type CvnMarkup,
  endOf,
  LIST_XML_TAG_SET,
  METADATA_SORT_FUNCTION,
  type TagAttributes,
  UNSPLITTABLE_XML_TAG_SET,
} from './tags';

/** A run whose position counts in the text as the changes before it left it. */
type TextChange = DiffRun;

const LIST_PREFIX = `${BULLET_UNICODE} `;

/** Where a position lands once the units from `start` to `end` are gone. */
const afterRemoval = (position: number, start: number, end: number) =>
  position >= end ? position - (end - start) : Math.min(position, start);

const removeFrom = (markups: CvnMarkup[], { position, count }: TextChange): CvnMarkup[] => {
  const end = position + count;
  return markups
    .filter((markup) => !isUnsplittable(markup) || endOf(markup) <= position || markup.startPos >= end)
    .map((markup) =>
      between(
        markup,
        afterRemoval(markup.startPos, position, end),
        afterRemoval(endOf(markup), position, end),
      ),
    );
};

interface Insertion {
  markups: CvnMarkup[];
  /** List elements that a line break ended; the next line takes them up. */
  continued: CvnMarkup[];
}

const insertInto = (markups: CvnMarkup[], change: TextChange, typedTags: string[]): Insertion => {
  const { position, count, value } = change;
  const pending = new Set(typedTags);
  const kept: CvnMarkup[] = [];
  const ended: CvnMarkup[] = [];
  for (const markup of markups) {
    const end = endOf(markup);
    if (markup.startPos >= position) {
      kept.push(between(markup, markup.startPos + count, end + count));
    } else if (end > position) {
      if (isUnsplittable(markup)) continue;
      pending.delete(markup.tag);
      kept.push(between(markup, markup.startPos, end + count));
    } else if (end === position && typedTags.includes(markup.tag)) {
      pending.delete(markup.tag);
      if (value === '\n') ended.push(markup);
      else kept.push(between(markup, markup.startPos, end + count));
    } else {
      kept.push(markup);
    }
  }
  const started = [...pending].map((tag) => ({ startPos: position, length: count, tag }));
  return {
    markups: [...kept, ...ended, ...started],
    continued: ended.filter(({ tag }) => LIST_XML_TAG_SET.has(tag)),
  };
};

/** Keeps every element on its characters while the text under it changes. */
export const getUpdatedMarkupMetadataForDiff = (args: {
  newPlaintext: string;
  diff: TextChange[];
  markupMetadata: CvnMarkup[];
  activeTags: string[];
}): { updatedPlaintext: string; updatedMarkups: CvnMarkup[] } => {
  const typedTags = args.activeTags.filter((tag) => !UNSPLITTABLE_XML_TAG_SET.has(tag));
  const root = args.markupMetadata.findLast(isRoot);
  let markups = args.markupMetadata.filter((markup) => !isRoot(markup));
  const continuations: { markup: CvnMarkup; at: number }[] = [];
  for (const change of args.diff) {
    if (change.removed) {
      markups = removeFrom(markups, change);
    } else if (change.added) {
      const insertion = insertInto(markups, change, typedTags);
      markups = insertion.markups;
      const at = change.position + change.count;
      continuations.push(...insertion.continued.map((markup) => ({ markup, at })));
    }
  }
  markups = markups.filter(({ length }) => length > 0);

  let plaintext = args.newPlaintext;
  for (const { markup, at } of continuations) {
    const next = getUpdatedPlaintextAndMarkupsForSelectionAndTag({
      plaintext,
      markupMetadata: markups,
      selection: { start: at, end: at },
      tag: markup.tag,
      tagAttributes: markup.attributes,
      activeTags: [],
    });
    plaintext = next.updatedPlaintext;
    markups = next.updatedMarkupMetadata;
  }
  markups.sort(METADATA_SORT_FUNCTION);
  return {
    updatedPlaintext: plaintext,
    updatedMarkups: root ? [between(root, 0, plaintext.length), ...markups] : markups,
  };
};

/**
 * The diff counts removed text in the positions behind it; the changes are applied one after another, so
 * that text is gone by then. Where a run repeats what stands before it, the diff may also have moved it
 * back to the cursor, which is where a removal ends.
 */
const toChanges = (runs: DiffRun[]): TextChange[] => {
  let count = 0;
  let removed = 0;
  return runs.flatMap((run) => {
    const isMoved = run.position < count;
    const start = isMoved ? run.position - (run.removed ? run.count : 0) : count;
    const position = Math.max(0, start - removed);
    count += run.count;
    if (run.removed) removed += run.count;
    return run.added || run.removed ? [{ ...run, position }] : [];
  });
};

/**
 * What was typed or deleted right before the cursor, if nothing else changed. Beside an equal letter only the
 * cursor tells which of the two it was: an "@" typed before "@Ann" must not end that mention.
 */
const changeAtCursor = (
  oldText: string,
  newText: string,
  selection?: TextSelection,
): TextChange[] | undefined => {
  if (!selection || selection.start !== selection.end) return undefined;
  const cursor = selection.end;
  const end = newText.length - (oldText.length - cursor);
  const position = Math.min(cursor, end);
  const isElsewhere =
    position < 0 ||
    !newText.startsWith(oldText.slice(0, position)) ||
    !newText.endsWith(oldText.slice(cursor));
  if (isElsewhere) return undefined;
  const value = end > cursor ? newText.slice(cursor, end) : oldText.slice(end, cursor);
  const change = { value, count: value.length, position };
  return value ? [end > cursor ? { ...change, added: true } : { ...change, removed: true }] : [];
};

/** What took the place of a selected range, if nothing else changed. A diff may blame equal words beside it. */
const changeOfRange = (
  oldText: string,
  newText: string,
  selection?: TextSelection,
): TextChange[] | undefined => {
  if (!selection || selection.start >= selection.end || selection.end > oldText.length) return undefined;
  const { start: position, end } = selection;
  const newEnd = newText.length - (oldText.length - end);
  const isElsewhere =
    newEnd < position ||
    !newText.startsWith(oldText.slice(0, position)) ||
    !newText.endsWith(oldText.slice(end));
  if (isElsewhere) return undefined;
  const run = (value: string) => ({ value, count: value.length, position });
  const changes: TextChange[] = [
    { ...run(oldText.slice(position, end)), removed: true },
    { ...run(newText.slice(position, newEnd)), added: true },
  ];
  return changes.filter(({ count }) => count > 0);
};

/** What the text field's change does to the elements, and to the text where it continues a list. */
export const calcDiffAndUpdateMarkupMetadata = (args: {
  oldPlaintext: string;
  newPlaintext: string;
  markupMetadata: CvnMarkup[];
  activeTags: string[];
  selection?: TextSelection;
}) => {
  const texts = [args.oldPlaintext, args.newPlaintext, args.selection] as const;
  const diff =
    changeAtCursor(...texts) ?? changeOfRange(...texts) ?? toChanges(buildPositionsFromDiff(...texts).diff);
  return getUpdatedMarkupMetadataForDiff({ ...args, diff });
};

/** Puts a bullet before every line that the selection touches, or takes it away. */
const switchBullets = (plaintext: string, markups: CvnMarkup[], selection: TextSelection, isOn: boolean) => {
  const start = plaintext.slice(0, selection.start).lastIndexOf('\n') + 1;
  const lineEnd = plaintext.indexOf('\n', selection.end);
  const end = lineEnd < 0 ? plaintext.length : lineEnd;

  const diff: TextChange[] = [];
  const selections: TextSelection[] = [];
  let position = start;
  const lines = plaintext
    .slice(start, end)
    .split('\n')
    .map((line) => {
      const hasBullet = line.startsWith(LIST_PREFIX);
      if (hasBullet !== isOn) {
        const change = { value: LIST_PREFIX, count: LIST_PREFIX.length, position };
        diff.push(isOn ? { ...change, added: true } : { ...change, removed: true });
      }
      const bare = hasBullet ? line.slice(LIST_PREFIX.length) : line;
      const changed = isOn ? LIST_PREFIX + bare : bare;
      selections.push({ start: position, end: position + changed.length });
      position += changed.length + 1;
      return changed;
    });
  const newPlaintext = plaintext.slice(0, start) + lines.join('\n') + plaintext.slice(end);
  return {
    ...getUpdatedMarkupMetadataForDiff({ newPlaintext, diff, markupMetadata: markups, activeTags: [] }),
    selections,
  };
};

/** Switches a tag over the selection: off when it is among the active tags, on otherwise. */
export const getUpdatedPlaintextAndMarkupsForSelectionAndTag = (args: {
  plaintext: string;
  markupMetadata: CvnMarkup[];
  selection?: TextSelection;
  tag: string;
  tagAttributes?: TagAttributes;
  activeTags: string[];
}): { updatedPlaintext: string; updatedMarkupMetadata: CvnMarkup[] } => {
  const { plaintext, markupMetadata, selection, tag, tagAttributes } = args;
  const isOn = !args.activeTags.includes(tag);
  const unchanged = { updatedPlaintext: plaintext, updatedMarkups: markupMetadata };
  const { updatedPlaintext, updatedMarkups, selections } =
    selection && LIST_XML_TAG_SET.has(tag)
      ? switchBullets(plaintext, markupMetadata, selection, isOn)
      : { ...unchanged, selections: selection ? [selection] : [] };
  const switched = selections.reduce(
    (markups, selected) => switchTag(markups, selected, { tag, tagAttributes, isOn }),
    updatedMarkups,
  );
  return { updatedPlaintext, updatedMarkupMetadata: normalize(switched) };
};
