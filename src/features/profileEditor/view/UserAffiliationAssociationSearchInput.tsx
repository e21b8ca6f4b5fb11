/*
 * Feeds the institution field of the profile editor: each change of the text dispatches a search
 * to the store, and the results come back through a selector and are shaped as titled entries for
 * SearchInput.
 */
import { useMemo, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import type { Association } from '@/models/affiliation';
import { profileActions } from '@/runtime/profile/actions';
import { profileSelectors } from '@/runtime/profile/selectors';
import { SearchInput, type SearchInputProps } from './SearchInput';

/** Where the user works or studies. */
export const UserAffiliationAssociationSearchInput = ({
  onInputChange,
  ...props
}: SearchInputProps<Association>) => {
  const dispatch = useDispatch();
  const associations = useSelector(profileSelectors.getAssociationSearchResults);
  // The store may still hold results when this field mounts, so until the first input here the
  // list stays undefined and they do not show.
  const [hasSearched, setHasSearched] = useState(false);
  const entries = useMemo(
    () => associations.map((association) => ({ title: association.name, data: association })),
    [associations],
  );

  return (
    <SearchInput
      searchTermList={hasSearched ? entries : undefined}
      placeholder={t('edit_profile_institution_hint')}
      initialShowSearchResults={!props.initialValue}
      {...props}
      onInputChange={(text) => {
        dispatch(profileActions.searchAssociationsRequest(text));
        setHasSearched(true);
        onInputChange?.(text);
      }}
    />
  );
};
