import { CommonActions, type NavigationState } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { DetailNavigationService, MainNavigationService } from '@/navigation/service';
import { navigatorWithRoutes } from '@/navigation/stateTree';
import { dismissAll, PanelEnum } from '@/runtime/progress/actions';
import { useChangeEffect } from '@/ui/hooks/refs';
import { layoutRoutes } from './mainScreens';

export type OpenScreens = NavigationState['routes'];

const stackOf = (hasPanes: boolean) =>
  navigatorWithRoutes(
    (hasPanes ? DetailNavigationService : MainNavigationService).getRootState(),
    layoutRoutes.map(({ name }) => name),
  ) as NavigationState | undefined;

const screensToMove = (hadPanes: boolean): OpenScreens =>
  stackOf(hadPanes)?.routes.filter((route) => layoutRoutes.some(({ name }) => name === route.name)) ?? [];

/**
 * What is open in the right pane, or would be there, moves along when the window is turned, widened or narrowed. Gives
 * what has moved last, for the right pane to begin with; in the main stack it is laid on top of the rest.
 */
export const useMovedScreens = (isInside: boolean, hasPanes: boolean) => {
  const [layout, setLayout] = useState({ isInside, hasPanes, moved: [] as OpenScreens });
  if (layout.isInside !== isInside || layout.hasPanes !== hasPanes) {
    // What one user has open is not for the next.
    const moved = layout.isInside && isInside ? screensToMove(layout.hasPanes) : [];
    setLayout({ isInside, hasPanes, moved });
  }
  const dispatch = useDispatch();
  // What holds a pane's bar lets go of it later, and of another one by then.
  useChangeEffect(hasPanes, () => {
    for (const panel of Object.values(PanelEnum)) dispatch(dismissAll(panel));
  });
  const { moved } = layout;
  useEffect(() => {
    const stack = hasPanes || moved.length === 0 ? undefined : stackOf(false);
    if (!stack) return;
    const routes = [...stack.routes, ...moved];
    const state = { ...stack, routes, index: routes.length - 1 };
    void MainNavigationService.dispatch({ ...CommonActions.reset(state), target: stack.key });
  }, [moved, hasPanes]);
  return moved;
};
