import { useEffect, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { TAG_UUID_MEDICINE } from '@/base/constants';
import { stripDashes } from '@/base/text';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import { recommendationActions } from '@/domain/recommendations/actions';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import { TAG_UUID_MEDICINE_WITHOUT_DASHES } from '@/domain/tags/cleanTags';
import { Specialty, type Tag } from '@/models/tag';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { showFailure } from '@/ui/overlay/failures';

// The services write identifiers of tags with and without dashes.
const keyOf = (id?: string | null) => stripDashes(id ?? '');

const medicine = Specialty.fromJS({ id: TAG_UUID_MEDICINE });

/** The specialties from which cases may be recommended, and which of them are ticked. */
export const useSpecialtyFilter = () => {
  const dispatch = useDispatch();
  const found = useSelector(profileSelectors.getSpecialtySearchResults);
  const filterPreference = useSelector(recommendationSelectors.filterPreference);
  // Until then the store may hold what another screen searched for.
  const [searchState, setSearchState] = useState<'running' | 'answered' | 'failed'>('running');
  /** What the user has ticked or unticked. All others show the preference, whenever it arrives. */
  const form = useKeptForm<{ choices: Record<string, boolean> }>('specialties');
  const { choices = {} } = form.held;

  useEffect(() => {
    const callbacks = {
      successCallback: () => setSearchState('answered'),
      failureCallback: ({ errors }: { errors: ServiceError[] }) => {
        setSearchState('failed');
        showFailure(errors);
      },
    };
    dispatch(profileActions.searchSpecialtiesRequest('', [medicine], undefined, undefined, callbacks));
    dispatch(recommendationActions.getOrCreateActiveFilterPreference());
  }, [dispatch]);

  const tags =
    searchState === 'answered'
      ? found.filter(({ parentId }) => keyOf(parentId) === TAG_UUID_MEDICINE_WITHOUT_DASHES)
      : [];
  const listed = tags.map(({ id }) => keyOf(id));
  const preferred = filterPreference?.tagUuids ?? [];
  const isPreferred = (key: string) => preferred.some((id) => keyOf(id) === key);
  const ticked = listed.filter((key) => choices[key] ?? isPreferred(key));
  const chooseAll = (isTicked: boolean) =>
    form.hold({ choices: Object.fromEntries(listed.map((key) => [key, isTicked])) });

  const save = () => {
    const others = (isTicked: boolean) =>
      tags.flatMap(({ id }) => (id && choices[keyOf(id)] === isTicked && !isPreferred(keyOf(id)) ? id : []));
    // What was unticked before the preference had come may stand in it.
    const before = [...preferred, ...others(false)];
    const after = [...before.filter((id) => choices[keyOf(id)] !== false), ...others(true)];
    dispatch(
      recommendationActions.sendFilterPreferenceUpdates({
        filterPreference: { tagUuids: before },
        tags: after.map((id) => ({ id })),
        failureCallback: (errors) => showFailure(errors),
      }),
    );
    // Without the list, what was ticked before the app ended has yet to go out.
    if (tags.length > 0) form.end();
  };

  return {
    tags,
    isLoading: searchState === 'running',
    count: ticked.length,
    isTicked: ({ id }: Tag) => ticked.includes(keyOf(id)),
    toggle: useStableCallback(({ id }: Tag) =>
      form.hold({ choices: { ...choices, [keyOf(id)]: !ticked.includes(keyOf(id)) } }),
    ),
    tickAll: () => chooseAll(true),
    tickNone: () => chooseAll(false),
    save,
  };
};
