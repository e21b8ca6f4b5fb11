/*
 * Searches for the term that its parent holds and lists the hits. A changed term waits for a pause
 * in typing, then goes either to the ontology or to the address in the props, and the answer lands
 * in the state that the list draws. Other props are read only when the pause ends, so changing
 * them starts no search. A pressed hit is handed to the parent, which decides what becomes of it.
 */
import { useEffect, useState } from 'react';
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { DIAGNOSIS_FILTER } from '@/domain/search/ontology';
import { ontologySearchApi } from '@/domain/search/service';
import type { Incoming } from '@/models/incoming';
import { useSyncedRef } from '@/ui/hooks/refs';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { debounce } from './debounce';
import { RowLine } from './RowLine';
import { type Answer, nameOf } from './selectionRules';

const DEFAULT_DELAY = 300;
const SESSION_ID = '123';

export interface AnswerSearchListProps {
  searchTerm: string;
  /** Asked in place of the ontology, if `searchResultConstructor` can read its answer. */
  searchUrl?: string;
  body?: { filters?: readonly string[] };
  searchResultConstructor?(sent: Incoming[]): Answer[];
  getSearchResultsOnEmptyInput?: boolean;
  /** In ms; only the first value counts. */
  searchDebounceTime?: number;
  onSelectResult?(result: Answer): void;
  style?: StyleProp<ViewStyle>;
}

const search = async (props: AnswerSearchListProps): Promise<Answer[]> => {
  const { searchTerm, searchUrl, searchResultConstructor, body } = props;
  // An empty term gives an empty list without a request, which also clears earlier hits.
  if (!searchTerm && !props.getSearchResultsOnEmptyInput) return [];
  if (!searchUrl || !searchResultConstructor)
    return ontologySearchApi.ontologySearch(searchTerm, body?.filters ?? [DIAGNOSIS_FILTER], SESSION_ID);
  const reply = await ontologySearchApi.generalSearch(searchTerm, searchUrl, searchResultConstructor);
  // A reply without a result counts as no hits.
  return reply?.result ?? [];
};

const useResults = (props: AnswerSearchListProps) => {
  const { searchTerm, searchDebounceTime } = props;
  // Lets the delayed search read current props without depending on them; otherwise a new callback
  // or style from the parent would start another search.
  const latest = useSyncedRef(props);
  const [results, setResults] = useState<Answer[]>([]);
  // One debounced function has to last as long as the component, since one made in each render
  // would have its own timer and no call would hold back another. A delay of 0 also falls back to
  // 300.
  const [afterPause] = useState(() =>
    debounce((act: () => void) => act(), { delayMillis: searchDebounceTime || DEFAULT_DELAY }),
  );
  useEffect(() => {
    // Belongs to one run of the effect, so a newer term marks only the older searches as unwanted.
    let isWanted = true;
    afterPause(async () => {
      // Without a network the last results stay.
      const found = isWanted && (await search({ ...latest.current, searchTerm }).catch(() => undefined));
      // Asked again because the term may have changed during the request. An empty array is truthy
      // and empties the list, whereas a failure gives undefined and leaves it alone.
      if (found && isWanted) setResults(found);
    });
    // Cancels nothing: a delayed call that still comes finds false and sends no request, and a
    // late answer is dropped.
    return () => {
      isWanted = false;
    };
  }, [searchTerm, afterPause, latest]);
  return results;
};

/** What is found for a term, once the typing pauses. */
export const AnswerSearchList = (props: AnswerSearchListProps) => {
  const results = useResults(props);
  return (
    <FlatList
      data={results}
      keyExtractor={(result, index) => `${nameOf(result)}:${index}`}
      keyboardShouldPersistTaps="always"
      ItemSeparatorComponent={RowLine}
      ListFooterComponent={results.length > 0 ? RowLine : null}
      style={props.style}
      renderItem={({ item, index }) => (
        <CvnPressableOpacity
          testID={`ListItem-${index}`}
          onPress={() => props.onSelectResult?.(item)}
          style={styles.row}
        >
          <Text type={TextClass.p3} numberOfLines={3}>
            {item.previewString || item.title}
          </Text>
        </CvnPressableOpacity>
      )}
    />
  );
};

const styles = StyleSheet.create({ row: { paddingVertical: spacingScale[3] } });
