import { type EntityNameList, withLastRow } from '@/features/terms/entityNameList';
import { EntityName } from '@/models/entityName';
import type { RidadSemantic } from '@/models/semantic';
import { keyOfContent } from '@/ui/list/editableListTypes';

type Options = readonly RidadSemantic[] | null | undefined;

export const firstOfEach = <Entry>(list: readonly Entry[], keyOf: (entry: Entry) => unknown) =>
  list.filter((entry, place) => list.findIndex((other) => keyOf(other) === keyOf(entry)) === place);

const FILLED_ROW = { editable: true, draggable: true, isSelected: true };

export const _generateInitialEntityNameListFromOptions = (options: Options): EntityNameList => {
  const entityNames = (options ?? []).flatMap((option) => EntityName.fromSemantic(option) ?? []);
  return withLastRow({
    entityNames,
    entityNameClientIdToMetadataMap: Object.fromEntries(
      entityNames.map((name) => [keyOfContent(name), FILLED_ROW]),
    ),
  });
};

/** Without blank rows and repetitions. Each choice is named just as it was typed. */
export const _generateAnswerOptionsFromEntityNames = (rows: readonly EntityName[]): RidadSemantic[] =>
  firstOfEach(
    rows.filter(({ text }) => text?.trim()),
    (row) => EntityName.identifier({ ...row, text: row.text?.trim() }),
  ).flatMap((row) => EntityName.toSemantic(row) ?? []);

// Picking the suggestion that reads like what was typed changes nothing but the concept.
const conceptOf = (option?: RidadSemantic) => EntityName.fromSemantic(option)?.id || undefined;

export const _areAnswerOptionsEquivalent = (a: Options, b: Options) =>
  (a?.length ?? 0) === (b?.length ?? 0) &&
  (a ?? []).every((option, place) => {
    const other = b?.[place];
    return (
      option.clientGeneratedUuid === other?.clientGeneratedUuid &&
      option.name === other?.name &&
      conceptOf(option) === conceptOf(other)
    );
  });

/** An editor tells all of its rows anew. Those that it left alone keep what it doesn't show, too. */
export const withUnchanged = (before: readonly RidadSemantic[], after: readonly RidadSemantic[]) =>
  after.map((option) => before.find((one) => _areAnswerOptionsEquivalent([one], [option])) ?? option);
