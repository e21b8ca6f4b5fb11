/*
 * Keeps the specialties somebody has chosen, searches for more as they type, and creates a tag
 * where no specialty has the typed name. Each change of the text or the choice starts a new
 * search, and its results, less the chosen ones, become the offer. Choosing an entry with an id
 * adds it at once, while one without an id is first posted as a new tag. Before saving, finish
 * takes in what is still typed and waits for the tags being created.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { comparable } from '@/base/comparable';
import { TAG_UUID_MEDICINE } from '@/base/constants';
import { stripDashes } from '@/base/text';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import { tagActions } from '@/domain/tags/actions';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { Specialty } from '@/models/tag';
import { onFailure } from '@/runtime/callbacks';
import { useStateAndRef } from '@/ui/hooks/state';
import { hideError, showFailure } from '@/ui/overlay/failures';
import { useSearchFailure } from './SearchFailure';

// The services write identifiers of tags with and without dashes.
const keyOf = ({ id }: Specialty) => stripDashes(id) || undefined;
const wordsOf = ({ text }: Specialty) => comparable(text).trim();

const medicine = Specialty.fromJS({ id: TAG_UUID_MEDICINE });

/** What of the found specialties is still to be chosen, and the typed text where nothing is called so. */
const getOffered = (
  found: readonly Specialty[],
  chosen: readonly Specialty[],
  query: string,
): Specialty[] => {
  // Compared by key rather than by id, so a specialty found with dashes is recognised as one
  // chosen without them.
  const chosenKeys = new Set(chosen.map(keyOf));
  const offered = found.filter((specialty) => !chosenKeys.has(keyOf(specialty)));
  const text = query.trim();
  // The chosen ones are searched too, so typing the name of one already chosen offers no second
  // one to create.
  const isKnown = [...offered, ...chosen].some((specialty) => wordsOf(specialty) === comparable(text));
  // With Neurology chosen, Neurosurgery found and "Neuro" typed, the offer is Neurosurgery and
  // then a "Neuro" without an id. The missing id is what makes choose create it.
  return text && !isKnown ? [...offered, Specialty.fromJS({ text })] : offered;
};

/** The specialties that are chosen, those to choose from, and the search among them. */
export const useSpecialtyChoice = (initial: readonly Specialty[]) => {
  const dispatch = useDispatch();
  const { APP_CONSUMER } = useFeatureFlags();
  const found = useSelector(profileSelectors.getSpecialtySearchResults);
  const [query, setQuery, queryRef] = useStateAndRef('');
  const [chosen, setChosen, chosenRef] = useStateAndRef(initial);
  // One Map for the whole life of the form, from typed text to the running creation. Changing it
  // causes no render.
  const [beingCreated] = useState(() => new Map<string, Promise<boolean>>());
  const failure = useSearchFailure();
  const { callbacks } = failure;

  const search = useCallback(() => {
    const isMedicineChosen = chosen.some((specialty) => keyOf(specialty) === keyOf(medicine));
    // Medicine is added only to what the search is told, not to the choice itself.
    const selected = APP_CONSUMER || isMedicineChosen ? chosen : [...chosen, medicine];
    dispatch(profileActions.searchSpecialtiesRequest(query, selected, undefined, undefined, callbacks));
  }, [dispatch, query, chosen, APP_CONSUMER, callbacks]);
  // search is a new function whenever something it depends on changes, and that is what starts the
  // next search. Callbacks that were new in each render would start one each time.
  useEffect(search, [search]);

  const offered = useMemo(() => getOffered(found, chosen, query), [found, chosen, query]);

  const add = (specialty: Specialty) => {
    // Reads the ref, since a creation may be answered several renders after this function was
    // made.
    const isChosen = chosenRef.current.some((other) => keyOf(other) === keyOf(specialty));
    if (!isChosen) setChosen([...chosenRef.current, specialty]);
  };

  const create = (specialty: Specialty) => {
    const text = specialty.text ?? '';
    // A second press on the same text while its tag is being created does nothing.
    if (beingCreated.has(text)) return;
    hideError();
    const creation = new Promise<boolean>((resolve) => {
      // Only the first call settles the promise, so an end(false) after end(true) doesn't change
      // the outcome.
      const end = (isCreated: boolean) => {
        beingCreated.delete(text);
        resolve(isCreated);
      };
      dispatch(
        tagActions.postTag(
          specialty,
          (created) => {
            // Comes before end(true), so the choice already holds the new specialty when finish
            // reads it.
            add(Specialty.fromJS(created));
            end(true);
          },
          onFailure((errors) => {
            showFailure(errors);
            // Back in its field for another try, unless something else stands there by now.
            if (!queryRef.current) setQuery(text);
          }),
          () => end(false),
        ),
      );
    });
    beingCreated.set(text, creation);
  };

  const choose = (specialty: Specialty) => {
    // Cleared before the creation starts. A failed one puts its text back only if the field is
    // still empty.
    setQuery('');
    if (specialty.id) add(specialty);
    else create(specialty);
  };

  const typed = offered.find((specialty) => wordsOf(specialty) === comparable(query).trim());

  /** What was typed and never picked counts, too, unless it is only a part of names to pick from. */
  const finish = () => {
    // With Neurology on offer, a typed "Neuro" without an id is a part of that name and isn't
    // created. An exact match with an id is chosen regardless.
    const isPart = (text: string) =>
      offered.some((other) => other !== typed && wordsOf(other).includes(text));
    if (typed && (typed.id || !isPart(wordsOf(typed)))) choose(typed);
    else if (beingCreated.size === 0) return undefined;
    // Three outcomes: plain undefined where nothing was left to take in, the full choice once
    // everything is added, and a promise of undefined where a creation failed. With no creation
    // running, the promise gives the choice straight away.
    return Promise.all(beingCreated.values()).then((ends) =>
      ends.every(Boolean) ? chosenRef.current : undefined,
    );
  };

  return {
    query,
    setQuery,
    search,
    failure,
    chosen,
    offered,
    typed,
    choose,
    finish,
    drop: (specialty: Specialty) =>
      setChosen(chosenRef.current.filter((other) => keyOf(other) !== keyOf(specialty))),
  };
};
