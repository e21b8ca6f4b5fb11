/*
 * Keeps a working copy of the list, so that gestures show at once without the owner handing the
 * result back. Each gesture from the list input goes through a pure function of entityNameList,
 * and the outcome is both stored and reported. New props replace the copy and drop what was
 * changed in it.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { EntityName } from '@/models/entityName';
import type { ContentClientIdToMetadataMap, EditableListOptions } from '@/ui/list/editableListTypes';
import { EntityNameListInput } from './EntityNameListInput';
import {
  afterDeletion,
  afterInsertion,
  afterPicking,
  afterReordering,
  afterTyping,
  type EntityNameList,
  withFlags,
} from './entityNameList';

export interface UpdatedEntityNames {
  updatedEntityNames: readonly EntityName[];
  updatedEntityNameClientIdToMetadataMap: ContentClientIdToMetadataMap;
}

interface Props extends EditableListOptions, EntityNameList {
  /** Once at the start, and after each change made here. Lists that the owner hands in are not echoed. */
  onUpdateEntityNamesAndMetadata?(update: UpdatedEntityNames): void;
}

/** A list of terms that applies every gesture itself. Its owner hands in a list that ends with an empty row. */
export const EntityNameInputWidget = ({
  entityNames,
  entityNameClientIdToMetadataMap,
  onUpdateEntityNamesAndMetadata,
  ...rest
}: Props) => {
  const given = { entityNames, entityNameClientIdToMetadataMap };
  // `given` remembers the props that `list` started from, which tells a new list of the owner from
  // a change made here.
  const [held, setHeld] = useState({ given, list: given });
  // Compared by reference: an owner that builds a new array or map on each of its renders resets
  // the list every time.
  const isGivenAnew =
    held.given.entityNames !== entityNames ||
    held.given.entityNameClientIdToMetadataMap !== entityNameClientIdToMetadataMap;
  // Set while rendering and not in an effect, so React renders again before the old list is shown.
  // The second pass finds the props equal and goes on.
  if (isGivenAnew) setHeld({ given, list: given });
  const { list } = held;

  const report = (state: EntityNameList) =>
    onUpdateEntityNamesAndMetadata?.({
      updatedEntityNames: state.entityNames,
      updatedEntityNameClientIdToMetadataMap: state.entityNameClientIdToMetadataMap,
    });
  // Starts from the `list` of the current render, so two calls within one event would not add up:
  // the later one wins.
  const change = (next: EntityNameList) => {
    setHeld({ given, list: next });
    report(next);
  };

  // Lets the effect below run once, yet read the list and callback of the latest render.
  const reportStart = useEffectEvent(() => report(list));
  useEffect(() => {
    reportStart();
  }, []);

  return (
    <EntityNameListInput
      {...rest}
      {...list}
      onSelectEntityName={({ selectedEntityName, isSelected }) =>
        change(withFlags(list, selectedEntityName, { isSelected }))
      }
      onAddEntityName={({ idx }) => {
        // Undefined means that no row was added: nothing is stored or reported, and the list input
        // gets false.
        const longer = afterInsertion(list, idx);
        if (longer) change(longer);
        return Boolean(longer);
      }}
      onEditEntityName={({ editedEntityName, idx }) => change(afterTyping(list, idx, editedEntityName))}
      onAutocompleteEntityName={({ autocompletedEntityName, addNew, idx }) =>
        change(afterPicking(list, idx, autocompletedEntityName, addNew))
      }
      onDeleteEntityName={({ idx }) => change(afterDeletion(list, idx))}
      onReorderEntityNames={({ reorderedEntityNames }) => change(afterReordering(list, reorderedEntityNames))}
    />
  );
};
