/*
 * Adapts the general editable list to terms: the list and its flags go down under the general
 * names, and gestures come up under the names used for terms. It keeps no state, so a change shows
 * only when the owner passes a new list. Apart from renaming, it alters one thing: a typed term
 * loses its `conceptId` on the way up.
 */
import type { EntityName } from '@/models/entityName';
import { EditableListInput } from '@/ui/list/EditableListInput';
import type { EditableListOptions } from '@/ui/list/editableListTypes';
import { EntityNameInputWithAutocomplete } from './EntityNameInputWithAutocomplete';
import type { EntityNameList } from './entityNameList';

/**
 * The list and the handlers are optional; a gesture without a handler is dropped.
 */
interface Props extends EditableListOptions, Partial<EntityNameList> {
  onSelectEntityName?(args: { selectedEntityName: EntityName; isSelected: boolean; idx: number }): void;
  /**
   * Handed on as it is, so the answer whether a row was added gets back to the list.
   */
  onAddEntityName?(args: { idx: number }): boolean | undefined;
  /**
   * Comes without `conceptId`, since the new text need not fit the concept picked before.
   */
  onEditEntityName?(args: { editedEntityName: EntityName; idx: number }): void;
  onAutocompleteEntityName?(args: {
    /**
     * Keeps its `conceptId`, unlike a typed term.
     */
    autocompletedEntityName: EntityName;
    /**
     * Asks for an empty row behind the picked term as well; the owner has to insert it.
     */
    addNew: boolean;
    idx: number;
  }): void;
  onDeleteEntityName?(args: { deletedEntityName: EntityName; idx: number }): void;
  /**
   * The full list in its new order, not the move itself, so the owner can take it over as it
   * stands.
   */
  onReorderEntityNames?(args: { reorderedEntityNames: EntityName[] }): void;
}

/** A term that is typed into no longer names the concept it was picked as. */
const asTyped = ({ conceptId: _, ...name }: EntityName) => name;

/** An editable list of ontology terms, with suggestions in each row. */
export const EntityNameListInput = ({
  entityNames,
  entityNameClientIdToMetadataMap,
  onSelectEntityName,
  onAddEntityName,
  onEditEntityName,
  onAutocompleteEntityName,
  onDeleteEntityName,
  onReorderEntityNames,
  ...rest
}: Props) => (
  <EditableListInput
    InputType={EntityNameInputWithAutocomplete}
    {...rest}
    contents={entityNames}
    contentClientIdToMetadataMap={entityNameClientIdToMetadataMap}
    onSelectContent={({ selectedContent, ...at }) =>
      onSelectEntityName?.({ selectedEntityName: selectedContent, ...at })
    }
    onAddContent={onAddEntityName}
    onEditContent={({ editedContent, idx }) =>
      onEditEntityName?.({ editedEntityName: asTyped(editedContent), idx })
    }
    onAutocompleteContent={({ autocompletedContent, ...at }) =>
      onAutocompleteEntityName?.({ autocompletedEntityName: autocompletedContent, ...at })
    }
    onDeleteContent={({ deletedContent, idx }) =>
      onDeleteEntityName?.({ deletedEntityName: deletedContent, idx })
    }
    onReorderContents={({ reorderedContents }) =>
      onReorderEntityNames?.({ reorderedEntityNames: reorderedContents })
    }
  />
);
