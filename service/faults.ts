import type { Json } from './shape';

/** What the next calls whose method and path begin with `match` meet instead of their answer. */
export interface Fault {
  match: string;
  times: number;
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
  let faults: Fault[] = [];
  const held: (() => void)[] = [];
  const release = () => {
    faults = faults.filter(({ hold }) => !hold);
    for (const goOn of held.splice(0)) goOn();
  };
  return {
    release,
    untilReleased: () => new Promise<void>((goOn) => void held.push(goOn)),
    add(fault: Fault) {
      faults.push(fault);
    },
    take(call: string): Fault | undefined {
      const fault = faults.find(({ match }) => call.startsWith(match));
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
