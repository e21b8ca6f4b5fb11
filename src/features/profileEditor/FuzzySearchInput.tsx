/*
 * Searches a complete list in memory while the user types. Titles and query both pass through
 * `comparable` before matching, so they are compared in the same form. The component keeps its own
 * copy of the text, filters the list with it and hands the result to `SearchInput`, which reports
 * each change back.
 */
import createSearcher from '@nozbe/microfuzz';
import { useMemo, useState } from 'react';
import { comparable } from '@/base/comparable';
import { SearchInput, type SearchInputProps } from './SearchInput';
import type { SearchEntry } from './SearchInputResultList';

interface Options<Entry> {
  searchTermList: readonly Entry[];
  fieldsToSearch?: readonly (keyof Entry & string)[];
}

/** Reads the list once; each search gives the entries that fit, best first. */
export const createFuzzySearch = <Entry extends SearchEntry>({
  searchTermList,
  fieldsToSearch = ['title'],
}: Options<Entry>) => {
  // The index is built from a copy of the list, so a later change inside the caller's array isn't
  // noticed.
  const search = createSearcher([...searchTermList], {
    getText: (entry: Entry) => fieldsToSearch.map((field) => comparable(String(entry[field] ?? ''))),
  });
  return (query: string): Entry[] => search(comparable(query)).map(({ item }) => item);
};

interface Props<Data> extends SearchInputProps<Data> {
  searchTermList: readonly SearchEntry<Data>[];
}

/** Searches a list that is known as a whole. */
export const FuzzySearchInput = <Data,>({ searchTermList, onInputChange, ...rest }: Props<Data>) => {
  const [query, setQuery] = useState(rest.initialValue ?? '');
  const search = useMemo(() => createFuzzySearch({ searchTermList }), [searchTermList]);
  // An empty query skips the search and offers the whole list in its own order.
  const found = useMemo(() => (query ? search(query) : searchTermList), [query, search, searchTermList]);
  return (
    <SearchInput
      {...rest}
      searchTermList={found}
      onInputChange={(text) => {
        setQuery(text);
        onInputChange?.(text);
      }}
    />
  );
};
