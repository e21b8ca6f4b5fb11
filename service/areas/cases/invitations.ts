import { randomUUID } from 'node:crypto';
import type { State } from '../../state';
import type { User } from '../users';
import type { Case } from './records';
import { guestRole, hasRole, membershipOf, openRole } from './rights';

interface JoinToken {
  case_uuid: string;
  /** The highest that it gives. */
  role: string;
  ends_at: number;
}

declare module '../../state' {
  interface State {
    /** Tokens in links that let somebody join a case who is no member. */
    joinTokens: Map<string, JoinToken>;
  }
}

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** A link gives no more than its maker has; nothing when the maker is only looking on. */
export function makeJoinToken(state: State, item: Case, maker: User): string | undefined {
  const ownRole = membershipOf(item, maker)?.role ?? openRole(item);
  if (!ownRole) return undefined;
  const most = item.status === 'DR' ? 'COL' : guestRole(item);
  const token = randomUUID();
  state.joinTokens.set(token, {
    case_uuid: item.uuid,
    role: hasRole(item, maker, most) ? most : ownRole,
    ends_at: Date.now() + WEEK,
  });
  return token;
}

export function roleOfToken(state: State, item: Case, token = ''): string | undefined {
  const known = state.joinTokens.get(token);
  return known?.case_uuid === item.uuid && known.ends_at > Date.now() ? known.role : undefined;
}
