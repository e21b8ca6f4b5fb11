import type { RouteName } from './routes';
import { MainNavigationService } from './service';

/** These ask what has to be answered: neither a way back nor what opens from outside closes them. */
export const HELD_DIALOGS: readonly RouteName[] = ['JoinPilotModal', 'TosModal', 'WaitlistModal'];

/** Waits while one of them is open. */
export const whenAnswered = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (HELD_DIALOGS.some(MainNavigationService.hasRouteWithName)) return;
      stop();
      resolve();
    };
    const stop = MainNavigationService.getNavigator().addListener('state', look);
    look();
  });
