import type { Json } from './shape';

/** What the next calls whose method and path begin with `match` meet instead of their answer. */
export interface Fault {
  match: string;
  times: number;
  /** Only the calls of this user. */
  user_id?: number;
  /** It ends after this time, however many calls there were. */
  for_ms?: number;
  delay_ms?: number;
  /** The call waits until all held ones are released. */
  hold?: boolean;
  errors?: Json[];
  /** With `errors`, the service's own answer; without them, the page of a proxy that doesn't reach it. */
  status?: number;
  body?: Json;
  drop?: boolean;
  hang?: boolean;
  /** The call is carried out, and the connection closed instead of its answer. */
  lose_answer?: boolean;
}

export function createFaults() {
  let faults: (Fault & { end: number })[] = [];
  const held: (() => void)[] = [];
  const release = () => {
    faults = faults.filter(({ hold }) => !hold);
    for (const goOn of held.splice(0)) goOn();
  };
  return {
    release,
    untilReleased: () => new Promise<void>((goOn) => void held.push(goOn)),
    add(fault: Fault) {
      faults.push({ ...fault, end: Date.now() + (fault.for_ms ?? Infinity) });
    },
    take(call: string, callerId?: number): Fault | undefined {
      faults = faults.filter(({ end }) => end > Date.now());
      const fault = faults.find(
        ({ match, user_id = callerId }) => call.startsWith(match) && user_id === callerId,
      );
      if (fault) fault.times -= 1;
      faults = faults.filter(({ times }) => times > 0);
      return fault;
    },
    clear() {
      release();
      faults = [];
    },
  };
}
