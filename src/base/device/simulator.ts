import { type DeviceEvents, emitDeviceEvent, onDeviceEvent, type PushArrival } from './events';
import type { PermissionAnswer, SimulatedPermission } from './permissionTypes';

/** A list that fills itself with what the app hands to the device. */
const record = <Name extends keyof DeviceEvents>(name: Name) => {
  const list: DeviceEvents[Name][] = [];
  onDeviceEvent(name, (value) => {
    list.push(value);
  });
  return list;
};

// Failures are reported instead of thrown; who develops wants to see them all the same.
onDeviceEvent('report', (report) => console.warn('Reported:', report));

const createSimulator = () => ({
  push: (message: PushArrival['message'], how: PushArrival['how'] = 'foreground') =>
    emitDeviceEvent('push', { message, how }),
  openLink: (url: string) => emitDeviceEvent('link', url),
  share: (items: unknown[]) => emitDeviceEvent('share', items),
  setPermission: (name: SimulatedPermission, answer: PermissionAnswer) =>
    emitDeviceEvent('permission', { name, answer }),
  setAppState: (state: 'active' | 'background') => emitDeviceEvent('appState', state),
  sms: (text: string) => emitDeviceEvent('sms', text),
  /** Holds over the flags' own values, until it is called again. */
  setFlags: (flags: Record<string, boolean>) => emitDeviceEvent('flags', flags),
  navigate: (route: string, params?: object) => emitDeviceEvent('navigate', { route, params }),
  setContacts: (contacts: object[]) => emitDeviceEvent('contacts', contacts),
  analytics: record('analytics'),
  reports: record('report'),
  clipboard: record('clipboard'),
  opened: record('opened'),
});

declare global {
  /** Plays what a phone would do; missing in production builds. */
  var device: ReturnType<typeof createSimulator> | undefined;
}

/** Lets tests and developers do by hand what only the system can do on a real device. */
export const installSimulator = () => {
  globalThis.device ??= createSimulator();
};
