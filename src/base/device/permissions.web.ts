import { emitDeviceEvent, onDeviceEvent } from './events';
import type { PermissionAnswer, PermissionName, SimulatedPermission } from './permissionTypes';

const simulated: Partial<Record<SimulatedPermission, PermissionAnswer>> = {};
onDeviceEvent('permission', ({ name, answer }) => {
  simulated[name] = answer;
});

/** Nobody pushes to a page, so the browser isn't asked for notifications, and nobody is urged to allow them. */
export const checkNotificationPermission = async (): Promise<PermissionAnswer> =>
  simulated.notifications ?? 'granted';

/** Photos come through a file dialog, which is the question. */
export const requestPermission = async (name: PermissionName): Promise<PermissionAnswer> =>
  simulated[name] ?? 'granted';

/** A page can't open the browser's settings; only the simulated device notes the wish. */
export const openSystemSettings = async () => emitDeviceEvent('opened', 'app-settings:');
