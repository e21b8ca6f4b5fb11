/*
 * Searches institutions on the service as the user types and offers the matches found in the
 * store. Each change of the text dispatches a request, whose results come back through the
 * selector, while local state tells whether this input has searched yet and whether an answer is
 * still due.
 */
import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import type { Association } from '@/models/affiliation';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { SearchFailure, useSearchFailure } from './SearchFailure';
import { SearchInput, type SearchInputProps } from './SearchInput';

/** Where the user works or studies. */
export const UserAffiliationAssociationSearchInput = ({
  onInputChange,
  ...props
}: SearchInputProps<Association>) => {
  const dispatch = useDispatch();
  const associations = useSelector(profileSelectors.getAssociationSearchResults);
  // The store may hold results of an earlier search, so they stay hidden until this input has made
  // its own.
  const [hasSearched, setHasSearched] = useState(false);
  const [isSearching, setIsSearching] = useState(true);
  const failure = useSearchFailure();
  // Keeps the last text for the retry button, without a render of its own.
  const searched = useRef('');
  const entries = useMemo(
    () => associations.map((association) => ({ title: association.name, data: association })),
    [associations],
  );

  const search = (text: string) => {
    searched.current = text;
    setIsSearching(true);
    // Only a success ends the search, so "none found" is never shown for a request that failed.
    const successCallback = () => {
      failure.forget();
      setIsSearching(false);
    };
    // `successCallback` stands after the spread and so wins over one of the same name in it.
    dispatch(
      profileActions.searchAssociationsRequest(text, undefined, undefined, {
        ...failure.callbacks,
        successCallback,
      }),
    );
  };

  return (
    <View style={{ gap: spacingScale[3] }}>
      <SearchFailure failure={failure} onRetry={() => search(searched.current)} />
      {hasSearched && !isSearching && entries.length === 0 && (
        <Text type={TextClass.p3} role="status">
          {t('institution_none_found')}
        </Text>
      )}
      <SearchInput
        searchTermList={hasSearched ? entries : undefined}
        isSearching={isSearching}
        placeholder={t('edit_profile_institution_hint')}
        initialShowSearchResults={!props.initialValue}
        {...props}
        onInputChange={(text) => {
          search(text);
          setHasSearched(true);
          onInputChange?.(text);
        }}
      />
    </View>
  );
};
