import { emitDeviceEvent, onDeviceEvent } from './events';
import type { PermissionAnswer, PermissionName, SimulatedPermission } from './permissionTypes';

const simulated: Partial<Record<SimulatedPermission, PermissionAnswer>> = {};
onDeviceEvent('permission', ({ name, answer }) => {
  simulated[name] = answer;
});

const answers: Record<NotificationPermission, PermissionAnswer> = {
  granted: 'granted',
  denied: 'blocked',
  default: 'denied',
};

/** The answer as it stands, without asking. */
export const checkNotificationPermission = async (): Promise<PermissionAnswer> => {
  if (simulated.notifications) return simulated.notifications;
  return 'Notification' in window ? answers[Notification.permission] : 'unavailable';
};

/** Asks the user, unless they have decided already. Photos come through a file dialog, which is the question. */
export const requestPermission = async (name: PermissionName): Promise<PermissionAnswer> => {
  if (name === 'photo') return simulated.photo ?? 'granted';
  if (!simulated.notifications && 'Notification' in window) await Notification.requestPermission();
  return checkNotificationPermission();
};

/** A page can't open the browser's settings; only the simulated device notes the wish. */
export const openSystemSettings = async () => emitDeviceEvent('opened', 'app-settings:');
