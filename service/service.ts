import { randomBytes } from 'node:crypto';
import { areas } from './areas';
import { sendCode } from './areas/signIn';
import type { User } from './areas/users';
import { createFaults } from './faults';
import { userWithPhone } from './identifiers';
import { createLog } from './log';
import type { SocketControl } from './socket';
import type { State } from './state';

export interface SignInOffer {
  phoneNumber: string;
  code: string;
}

/** One running service: its state, and what stands around it. */
export function createService(offers: SignInOffer[] = [], say: (line: string) => void = () => {}) {
  const log = createLog();
  const faults = createFaults();
  const freshState = () => {
    const state = {} as State;
    for (const area of areas) area.seed?.(state);
    return state;
  };

  const service = {
    state: freshState(),
    log,
    faults,
    /** Each number keeps its code, so that what was printed at the start works again and again. */
    offers,
    say,
    sockets: null as SocketControl | null,

    sendOfferedCodes() {
      for (const { phoneNumber } of offers) {
        const user = userWithPhone(service.state, phoneNumber);
        if (user) sendCode(service, user.id, phoneNumber);
      }
    },
    reset() {
      service.state = freshState();
      service.sendOfferedCodes();
      faults.clear();
      log.clear();
      service.sockets?.drop();
    },
    userForToken(token: string | string[] | undefined): User | null {
      const id = typeof token === 'string' ? service.state.tokens.get(token) : undefined;
      return id === undefined ? null : (service.state.users.get(id) ?? null);
    },
    signIn(userId: number): string {
      const token = randomBytes(20).toString('hex');
      service.state.tokens.set(token, userId);
      return token;
    },
  };
  return service;
}

export type Service = ReturnType<typeof createService>;
