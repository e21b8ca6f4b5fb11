/*
 * Exercises useSpecialtyFilter without a screen, with a real store against a served app. The first
 * test joins ticks with a preference that arrives later; the second carries a tick over to a newly
 * started store.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { recommendationActions } from '@/domain/recommendations/actions';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import { FilterPreference } from '@/models/recommendation';
import { Tag } from '@/models/tag';
import { serveApp, startAgain, startSignedIn } from '../../../service/testApp';
import { useSpecialtyFilter } from './useSpecialtyFilter';

const service = await serveApp();

test('specialties that are ticked before the earlier choice has arrived are added to it, and any can be unticked', async () => {
  const store = await startSignedIn(service);
  // With this call left hanging, the test itself decides when the preference arrives: it is
  // dispatched by hand, after the first tick.
  await service.control('POST', 'fault', { match: 'PUT /api/v1/filter-preference', hang: true });
  const { result } = renderHook(useSpecialtyFilter, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // Reads result.current at each call, since a render replaces it.
  const tagOf = (name: string) =>
    result.current.tags.find((tag) => tag.name === name) ?? Tag.fromJS({ name });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  act(() => result.current.toggle(tagOf('Neurology')));

  const filterPreference = FilterPreference.fromJS({ tagUuids: [tagOf('Cardiology').id] });
  act(() => void store.dispatch(recommendationActions.setFilterPreference(filterPreference)));
  act(() => result.current.save());
  // One is Cardiology from the preference, the other Neurology from the tick.
  expect(recommendationSelectors.filterPreference(store.getState())?.tagUuids).toHaveLength(2);

  // Cardiology was ticked by the preference and not by hand, so this stores an explicit false,
  // which has to outrank the preference.
  act(() => result.current.toggle(tagOf('Cardiology')));
  expect(result.current.isTicked(tagOf('Cardiology'))).toBe(false);
});

test('what was ticked is still ticked when the app ends before the dialog closes', async () => {
  const show = async (store: Awaited<ReturnType<typeof startAgain>>) => {
    const { result } = renderHook(useSpecialtyFilter, {
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    });
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    return result;
  };
  const first = await show(await startSignedIn(service));
  const tag = first.current.tags[0] as Tag;
  expect(first.current.isTicked(tag)).toBe(false);
  act(() => first.current.toggle(tag));
  // Nothing was saved in between, so the tick can only come from what the form kept.
  expect((await show(await startAgain())).current.isTicked(tag)).toBe(true);
});
