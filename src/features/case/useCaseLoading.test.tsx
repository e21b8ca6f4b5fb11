/*
 * Starts two loads of the same unsolved case and ends them by hand, in the order in which they
 * began. Both fail, but just the second may raise the alert and stop the refresh sign. The store's
 * reducer ignores actions, so no load ends before the test ends it.
 */
import { NavigationContext } from '@react-navigation/native';
import { legacy_createStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClassId } from '@/base/enums';
import { solveActions } from '@/domain/solving/actions';
import { createItemIsrl } from '@/models/itemIsrl';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { useCaseLoading } from './useCaseLoading';

test('a load that was overtaken leads nobody out of the case when it fails', () => {
  const alert = vi.spyOn(CvnAlertModal, 'alert').mockImplementation(() => {});
  const store = legacy_createStore(() => ({}));
  const dispatch = vi.spyOn(store, 'dispatch');
  const navigation = { isFocused: () => true, addListener: () => () => {} };
  const itemIsrl = createItemIsrl(ClassId.ITEM, 'one');
  const { result } = renderHook(() => useCaseLoading({ itemIsrl }, false), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <NavigationContext value={navigation as never}>{children}</NavigationContext>
      </Provider>
    ),
  });
  // Rendering in focus has already started the first load. This one overtakes it.
  act(() => result.current.refresh());
  // The progress bar's actions go through the same spy, so the loads are picked out by their type,
  // in order of dispatch.
  const [first, second] = dispatch.mock.calls.flatMap(([action]) =>
    solveActions.enterSolveCase.match(action) ? action.payload : [],
  );
  // Ends a load as a failure does, with no error details, so the alert must do with its default
  // texts.
  const end = (load: typeof first) =>
    act(() => {
      load?.failureCallback?.([]);
      load?.alwaysCallback?.();
    });
  end(first);
  expect(alert).not.toHaveBeenCalled();
  expect(result.current.refreshing).toBe(true);
  end(second);
  expect(alert).toHaveBeenCalledOnce();
  expect(result.current.refreshing).toBe(false);
});
