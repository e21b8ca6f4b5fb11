/*
 * Connects the shared autocomplete field to the store: the text typed becomes a search action, and
 * the suggestions return through that action's callback, not through a selector.
 */
import { useDispatch } from 'react-redux';
import { searchActions } from '@/domain/search/actions';
import { AlgoliaEntityResult } from '@/domain/search/results';
import { ContentInputWithAutocomplete } from '@/ui/input/ContentInputWithAutocomplete';
import type { RowInputProps } from '@/ui/list/editableListTypes';

/** A field that suggests terms of the ontology for what is typed into it. */
export const EntityNameInputWithAutocomplete = (props: RowInputProps) => {
  const dispatch = useDispatch();
  return (
    <ContentInputWithAutocomplete
      {...props}
      fetchAutocompleteContents={({ contentToAutocomplete, successCallback }) =>
        dispatch(
          searchActions.search({
            query: contentToAutocomplete.text ?? '',
            ResultModel: AlgoliaEntityResult,
            // The hits come grouped in sets and are joined in their order: [a, b] and [c] give a,
            // b, c.
            successCallback: ({ result }) => successCallback({ result: result.flatMap((set) => set.hits) }),
          }),
        )
      }
    />
  );
};
