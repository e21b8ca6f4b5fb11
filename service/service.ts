import { randomBytes } from 'node:crypto';
import { sendCode } from './areas/signIn';
import type { User } from './areas/users';
import { createFaults } from './faults';
import type { Happenings } from './happenings';
import { userWithPhone } from './identifiers';
import { createLog } from './log';
import { createStage } from './players/stage';
import type { Area } from './router';
import { fixedUuid } from './seed/ids';
import { WRITTEN_CASES } from './seed/written/all';
import type { WrittenCase } from './seed/writtenCase';
import type { SocketControl } from './socket';
import type { State } from './state';

export interface SignInOffer {
  phoneNumber: string;
  code: string;
}

/** One running service: its state, and what stands around it. */
export function createService(
  areas: readonly Area[],
  offers: SignInOffer[] = [],
  say: (line: string) => void = () => {},
) {
  const plant = (state: State, written: WrittenCase, uuid: string) => {
    for (const area of areas) area.plant?.(state, written, uuid);
  };
  const freshState = () => {
    const state = {} as State;
    for (const area of areas) area.seed?.(state);
    for (const written of WRITTEN_CASES) plant(state, written, fixedUuid(`case ${written.title}`));
    return state;
  };
  const log = createLog();
  const faults = createFaults();
  const players = createStage();

  const service = {
    state: freshState(),
    log,
    faults,
    players,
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
      players.clear();
      log.clear();
      service.sockets?.drop();
    },
    /** Adds a case with all that belongs to it, in every area. */
    plant(written: WrittenCase, uuid: string): void {
      plant(service.state, written, uuid);
    },
    /** Lets every area that listens do its part, in the order of the areas. */
    tell<Name extends keyof Happenings>(name: Name, facts: Happenings[Name]): void {
      for (const area of areas) area.on?.[name]?.(service, facts);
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
