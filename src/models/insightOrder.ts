/*
 * Orders insight elements by position, detects changes in them and renumbers them per insight,
 * each time leaving the arrays and records passed in as they are.
 */
import type { InsightElement } from './insight';

type Placed = { position?: number | null };

/** A record without a position ties with every other. */
export const sortByIEPosition = ({ position: a }: Placed, { position: b }: Placed): number =>
  a == null || b == null ? 0 : Math.sign(a - b);

export const byPosition = <Record extends Placed>(records: readonly Record[]): Record[] =>
  [...records].sort(sortByIEPosition);

/**
 * Only these three fields count; a change in any other goes unnoticed here.
 */
export const insightElementsDiffer = (a: InsightElement, b: InsightElement): boolean =>
  a.position !== b.position || a.title !== b.title || a.deleted !== b.deleted;

/** Numbers the live terms of each insight 0, 1, 2, …; its deleted ones follow them. */
export const ensureUniqueOrderingOfInsightElements = (
  elements: readonly InsightElement[],
): InsightElement[] =>
  [...new Set(elements.map(({ insightUuid }) => insightUuid))].flatMap((uuid) => {
    // Live positions 5, 2, 2 become 2, 0, 1, equal ones keeping their order. A deleted element
    // keeps its position, with -1 raised to 0.
    const own = elements.filter(({ insightUuid }) => insightUuid === uuid);
    return [
      ...byPosition(own.filter(({ deleted }) => !deleted)).map((live, position) => ({ ...live, position })),
      ...own
        .filter(({ deleted }) => deleted)
        .map((gone) => ({ ...gone, position: Math.max(gone.position, 0) })),
    ];
  });
