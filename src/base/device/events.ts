import type { PermissionAnswer, SimulatedPermission } from './permissionTypes';

export interface PushArrival {
  message: Record<string, unknown>;
  /** Whether it started the app, was opened from the tray, came while in use, or was pressed in the app. */
  how: 'initial' | 'opened' | 'foreground' | 'pressed';
}

/** What the device tells the app, and what the app hands to the device. */
export interface DeviceEvents {
  appState: 'active' | 'background';
  link: string;
  push: PushArrival;
  share: unknown[];
  sms: string;
  permission: { name: SimulatedPermission; answer: PermissionAnswer };
  /** Only the simulator tells these three. */
  flags: Record<string, boolean>;
  navigate: { route: string; params?: object };
  contacts: object[];
  clipboard: string;
  opened: string;
  analytics: { name: string; properties: Record<string, unknown> };
  report: Record<string, unknown>;
}

type Name = keyof DeviceEvents;
type Listener = (value: never) => void;

// These may come before anyone is there to hear them: they are what the app was started for.
const HELD: readonly Name[] = ['link', 'push', 'share', 'flags', 'navigate', 'contacts'];

const listeners = new Map<Name, Set<Listener>>();
const waiting = new Map<Name, unknown[]>();

export const emitDeviceEvent = <N extends Name>(name: N, value: DeviceEvents[N]) => {
  const present = listeners.get(name);
  if (present?.size) for (const listener of present) listener(value as never);
  else if (HELD.includes(name)) waiting.set(name, [...(waiting.get(name) ?? []), value]);
};

/** Returns the function that ends the listening. */
export const onDeviceEvent = <N extends Name>(name: N, listener: (value: DeviceEvents[N]) => void) => {
  const present = listeners.get(name) ?? new Set();
  listeners.set(name, present.add(listener as Listener));
  const missed = (waiting.get(name) ?? []) as DeviceEvents[N][];
  waiting.delete(name);
  for (const value of missed) listener(value);
  return () => {
    present.delete(listener as Listener);
  };
};
