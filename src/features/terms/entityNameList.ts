/*
 * Computes the next list from the current one and a gesture, without changing its input. The order
 * lives in an array and the flags in a map by content key, so a step that adds or removes a name
 * has to update both. Reordering and the removal of the last row end in `withLastRow`, which puts
 * back the empty row at the end; the other steps leave the end as they make it.
 */
import { isNonEmptyString, isNonEmptyStringAfterTrim } from '@/base/text';
import { EntityName } from '@/models/entityName';
import {
  type ContentClientIdToMetadataMap,
  type EditableListContentMetadata,
  keyOfContent,
} from '@/ui/list/editableListTypes';

/** Terms in the order shown, and the flags of each. */
export interface EntityNameList {
  entityNames: readonly EntityName[];
  entityNameClientIdToMetadataMap: ContentClientIdToMetadataMap;
}

/**
 * Flags passed in win over the defaults, since they are spread last.
 */
export const generateNewEmptyEntityNameAndMetadata = (flags?: EditableListContentMetadata) => ({
  name: EntityName.fromJS({}),
  metadata: { editable: true, isSelected: false, draggable: false, ...flags },
});

export const withFlags = (
  list: EntityNameList,
  name: EntityName,
  flags: EditableListContentMetadata,
): EntityNameList => {
  // Merges into the entry of that name: setting `isSelected` leaves `editable` as it was, and a
  // name without an entry gets one.
  const all = list.entityNameClientIdToMetadataMap;
  const key = keyOfContent(name);
  return { ...list, entityNameClientIdToMetadataMap: { ...all, [key]: { ...all[key], ...flags } } };
};

const withEmptyRow = (list: EntityNameList, idx: number) => {
  const { entityNames } = list;
  // Uses the length before the insertion: in a list of two, a row put at 1 can be dragged, and one
  // added at 2 cannot.
  const { name, metadata } = generateNewEmptyEntityNameAndMetadata({ draggable: idx < entityNames.length });
  const longer = [...entityNames.slice(0, idx), name, ...entityNames.slice(idx)];
  return withFlags({ ...list, entityNames: longer }, name, metadata);
};

/** With a row at the end to add the next term in. */
export const withLastRow = (list: EntityNameList) => {
  const last = list.entityNames.at(-1);
  return !last || isNonEmptyString(last.text) ? withEmptyRow(list, list.entityNames.length) : list;
};

const withReplaced = (list: EntityNameList, idx: number, name: EntityName, isSelected: boolean) => {
  const entityNames = list.entityNames.map((one, at) => (at === idx ? name : one));
  // The last row can be dragged only once it is ticked; rows above it can be at any time.
  const draggable = isSelected || idx < entityNames.length - 1;
  return withFlags({ ...list, entityNames }, name, { isSelected, draggable });
};

/** None where an empty row stands next to that place already. */
export const afterInsertion = (list: EntityNameList, idx: number) => {
  // Looks at both neighbours of the new place; beyond either end there is none, which counts as
  // not free. For ['a', ''] and place 1 the second row is free, so nothing is inserted. A locked
  // empty row does not count, as nobody can type into it.
  const isFree = (name?: EntityName) =>
    name &&
    !isNonEmptyString(name.text) &&
    list.entityNameClientIdToMetadataMap[keyOfContent(name)]?.editable;
  return isFree(list.entityNames[idx - 1]) || isFree(list.entityNames[idx])
    ? undefined
    : withEmptyRow(list, idx);
};

/**
 * Trims before it decides on the tick, so blanks alone do not select a term.
 */
export const afterTyping = (list: EntityNameList, idx: number, name: EntityName) =>
  withReplaced(list, idx, name, isNonEmptyStringAfterTrim(name.text));

export const afterPicking = (list: EntityNameList, idx: number, name: EntityName, addNew: boolean) => {
  const picked = withReplaced(list, idx, name, isNonEmptyString(name.text));
  return addNew ? withEmptyRow(picked, idx + 1) : picked;
};

export const afterDeletion = (list: EntityNameList, idx: number): EntityNameList => {
  // Leaves the entry of the removed name out of the copied map, so no flags stay behind for it.
  const { [keyOfContent(list.entityNames[idx])]: _, ...flags } = list.entityNameClientIdToMetadataMap;
  const entityNames = list.entityNames.filter((_name, at) => at !== idx);
  const shorter = { entityNames, entityNameClientIdToMetadataMap: flags };
  // The length is that of the shortened list, so this holds just for the last row: of three rows,
  // index 2 equals the new length 2. Removing the only row thus leaves a new empty one.
  return idx === entityNames.length ? withLastRow(shorter) : shorter;
};

/**
 * Sets `draggable` anew for each name, since a move can take the empty row away from the end. The
 * last row is added after that, because it depends on which name is now last.
 */
export const afterReordering = (list: EntityNameList, entityNames: readonly EntityName[]) =>
  withLastRow(
    entityNames.reduce<EntityNameList>(
      (result, name, idx) =>
        withFlags(result, name, { draggable: idx < entityNames.length - 1 || isNonEmptyString(name.text) }),
      { ...list, entityNames },
    ),
  );
