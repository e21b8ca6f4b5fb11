/*
 * Holds the user accounts and answers the calls that read, change, reset and delete them. Reads
 * pass through `userFor`, which first drops what the reader may not see and then picks the fields
 * asked for. Changes and deletion by id pass through `ownUser`, which settles whose record the
 * caller may touch. New accounts draw their ids from `lastUserId` by way of `nextUserId`.
 */
import { found, NO_RIGHT, Refusal } from '../refusal';
import { type Area, type Call, del, FIELDS, get, post, put, TopLevel, V2, V3 } from '../router';
import type { Association } from '../seed/institutions';
import type { Specialty } from '../seed/specialties';
import { emptyUser, seedUsers } from '../seed/users';
import type { State } from '../state';
import { applyUserChanges } from '../userChanges';
import type { PreferenceItem } from './preferences';

interface Affiliation {
  association: Partial<Association>;
  role: string | null;
  freeform_role?: string;
}

export interface ProfilePhoto {
  id: number;
  url: string;
  thumb_url: string;
  small_url: string;
  medium_url: string;
  large_url: string;
  original_url: string;
  original_width: number;
  original_height: number;
  uploaded_at: string;
}

/** A user as the calls send it. */
export interface User {
  id: number;
  isrl: string;
  hash: string;
  full_name: string;
  first_name: string;
  last_name: string;
  professional_name: string;
  about: string;
  community: 'PM' | 'HP' | 'O' | 'U' | null;
  accepted_tos: boolean;
  cvn_pilot_status: 'N' | 'CJ' | 'R' | 'J' | 'P';
  waitlist_pos: number | null;
  is_staff: boolean;
  is_licensed: boolean;
  is_eligible_for_cme: boolean;
  permissions: string[];
  available_now: boolean;
  timezone: string;
  date_joined: string | null;
  updated_at: string;
  date_of_birth: string | null;
  sex: string;
  phone_numbers: { phone_number: string; primary: boolean; status: 'V' | 'NV' | 'D' }[];
  emails: { email: string; primary: boolean; verified: boolean }[];
  current_affiliation: Affiliation | null;
  affiliations: Affiliation[];
  specialties: Specialty[];
  specialty: string;
  profile_photo: ProfilePhoto | null;
  preferences: Record<string, PreferenceItem[]>;
  tutorials_completed: Record<string, (0 | 1)[]>;
}

declare module '../state' {
  interface State {
    users: Map<number, User>;
    /**
     * The highest id handed out so far; deleting an account doesn't lower it.
     */
    lastUserId: number;
  }
}

// What only the person (and the staff) may read.
const PRIVATE_FIELDS = [
  'phone_numbers',
  'emails',
  'date_of_birth',
  'preferences',
  'permissions',
  'tutorials_completed',
  'timezone',
  'waitlist_pos',
];

/**
 * Without a list the record itself comes back, not a copy; an empty list gives an empty object.
 * Names that the record lacks are passed over.
 */
export function pickFields(record: object, fields: string[] | undefined): object {
  if (!fields) return record;
  return Object.fromEntries(Object.entries(record).filter(([name]) => fields.includes(name)));
}

/** A user as `reader` may see them, with the fields asked for. */
export function userFor(reader: User, user: User, fields?: string[]): object {
  const mayReadAll = reader.id === user.id || reader.is_staff;
  // Private fields go before the choice of fields is made, so asking for `emails` of somebody else
  // yields no such field.
  const visible = Object.entries(user).filter(([name]) => mayReadAll || !PRIVATE_FIELDS.includes(name));
  return pickFields(Object.fromEntries(visible), fields);
}

/** No id comes twice: whoever got that of a deleted account would find its cases and its Impact. */
export const nextUserId = (state: State): number => ++state.lastUserId;

/** The caller's own record, addressed by its id or by -1; staff may change everybody's. */
export function ownUser({ me, state, params }: Pick<Call<'{id}'>, 'me' | 'state' | 'params'>): User {
  // The path gives text, while the keys of `state.users` are numbers; unconverted, no lookup would
  // hit.
  const id = Number(params.id);
  if (id === -1 || id === me.id) return me;
  if (!me.is_staff) throw new Refusal('Not your account', 'You may only change your own profile.', NO_RIGHT);
  return found(state.users.get(id), 'User');
}

export const users: Area = {
  seed(state) {
    state.users = seedUsers();
    // `nextUserId` counts up before it returns, so the first new account gets 101. A seeded user
    // with a higher id could be overwritten by a later newcomer.
    state.lastUserId = 100;
  },
  routes: [
    get(`${V2}/users/{id}`, { query: FIELDS }, ({ state, params, query, me }) => {
      const id = Number(params.id);
      // Unlike `ownUser`, this lets a caller name anybody, since `userFor` takes the private
      // fields out of the answer.
      const user = id === -1 ? me : found(state.users.get(id), 'User');
      return new TopLevel({ user: userFor(me, user, query.include_fields) });
    }),
    put(`${V2}/users/{id}`, { body: { user: 'record' } }, (call) => {
      const user = ownUser(call);
      applyUserChanges(call.state, user, call.body.user);
      // The record goes out whole, without `userFor`: only its owner or the staff get past
      // `ownUser`, and both may read everything.
      return new TopLevel({ user });
    }),
    get(
      '/apps/user/api/v1/users-for-ids',
      { query: { ...FIELDS, user_ids: 'texts' } },
      ({ state, query, me }) => {
        // Ids that nobody has are left out, so the answer may hold fewer users than were asked
        // for. It is keyed by id, so one asked for twice appears once.
        const known = query.user_ids.flatMap((id) => state.users.get(Number(id)) ?? []);
        return Object.fromEntries(known.map((user) => [user.id, userFor(me, user, query.include_fields)]));
      },
    ),
    post('/apps/user/api/v1/feedback', { body: { message: 'text' } }, () => true),
    // Back to what a newcomer has; the identifiers stay, or nobody could sign in again.
    del(`${V2}/profile/`, {}, ({ me }) => {
      // Whatever isn't named here falls back to the value from `emptyUser`. A new field that has
      // to survive the reset must be added both here and below.
      const { phone_numbers, emails, date_joined, is_staff, permissions } = me;
      // Written into the existing object, so whatever else holds this record sees the reset too.
      // The kept fields come last and thereby win over the empty ones.
      Object.assign(me, emptyUser(me.id), { phone_numbers, emails, date_joined, is_staff, permissions });
      return true;
    }),
    del(`${V3}/users/{id}`, {}, (call) => {
      const user = ownUser(call);
      call.state.users.delete(user.id);
      // A token left behind would still name the deleted account. Removing entries from a Map
      // while walking through it is allowed and skips none of the others.
      for (const [token, id] of call.state.tokens) if (id === user.id) call.state.tokens.delete(token);
      return true;
    }),
  ],
};
