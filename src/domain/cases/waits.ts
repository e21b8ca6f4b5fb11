import { contextInsightForContextIsrl } from '@/domain/insights/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import type { AnyIsrl } from '@/models/isrl';
import { waitTilStoresAreUpdatedForSelector } from '@/runtime/waits';

/** Waits for the user's answer record of a case, then for a note; for each only when it is named. */
export function* waitTilStoresAreUpdatedForContextAndNote(contextIsrl?: AnyIsrl, noteUuid?: string | null) {
  const wait = waitTilStoresAreUpdatedForSelector;
  return {
    contextInsight: contextIsrl
      ? yield* wait(contextInsightForContextIsrl, { selectorParams: [{ contextIsrl }] })
      : undefined,
    note: noteUuid ? yield* wait(noteSelectors.getNote, { selectorParams: [{ noteUuid }] }) : undefined,
  };
}
