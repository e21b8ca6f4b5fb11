/*
 * Joins the general autocomplete input to the tag search, so that the tag input can use it like a
 * plain input.
 */
import { useDispatch } from 'react-redux';
import { tagActions } from '@/domain/tags/actions';
import {
  ContentInputWithAutocomplete,
  type ContentInputWithAutocompleteProps,
} from '@/ui/input/ContentInputWithAutocomplete';

type Props = Omit<ContentInputWithAutocompleteProps, 'fetchAutocompleteContents'>;

/** Suggests the tags that the service knows. */
export const TagInputWithAutocomplete = (props: Props) => {
  const dispatch = useDispatch();
  return (
    <ContentInputWithAutocomplete
      fetchAutocompleteContents={({ contentToAutocomplete, successCallback }) => {
        // The input's own callback travels with the action, and the result goes straight back to
        // the input that asked.
        dispatch(tagActions.getSearchTags({ query: contentToAutocomplete.text, successCallback }));
      }}
      {...props}
    />
  );
};
