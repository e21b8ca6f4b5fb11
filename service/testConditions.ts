import { AsyncLocalStorage } from 'node:async_hooks';

/** In milliseconds. */
interface Conditions {
  /** How far its clock is ahead. */
  clockError: number;
  /** How long each of its calls takes. */
  callTime: number;
}

const here = new AsyncLocalStorage<Conditions>();
const RightDate = Date;
const send = fetch;

class DeviceDate extends RightDate {
  constructor(...given: [number]) {
    super(...(given.length > 0 ? given : ([DeviceDate.now()] as const)));
  }
  static now = () => RightDate.now() + (here.getStore()?.clockError ?? 0);
}

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** From now on, each device of a test can have a clock and a line of its own; the service's clock is right. */
export const startConditions = () => {
  vi.stubGlobal('Date', DeviceDate);
  vi.stubGlobal('fetch', async (...call: Parameters<typeof fetch>) => {
    const way = (here.getStore()?.callTime ?? 0) / 2;
    if (way > 0) await pause(way);
    const answer = await send(...call);
    if (way > 0) await pause(way);
    return answer;
  });
};

type Operations = Record<string, (...given: never[]) => unknown>;

/** The device that `start` makes. All that is asked of it, and whatever that sets off, happens under these conditions. */
export const under = async <Device extends Operations>(
  conditions: Conditions,
  start: () => Promise<Device>,
): Promise<Device> => {
  const device = await here.run(conditions, start);
  const operations = Object.entries(device).map(([name, operation]) => [
    name,
    (...given: never[]) => here.run(conditions, () => operation(...given)),
  ]);
  return Object.fromEntries(operations);
};
