/*
 * Writes the profile fields that a request names onto a user. applyUserChanges looks up the entry
 * for a field name in CHANGES; the entry checks the value and writes it to a clone of the user,
 * and the clone is copied back once all entries have passed. Entries refuse a value by throwing,
 * so the user itself stays untouched when any of them fails. The small readers and the two helpers
 * for email and affiliation serve these entries.
 */
import { publishUpload } from './areas/media';
import { plainId, tagOf } from './areas/tags';
import type { User } from './areas/users';
import { readEmail, userWithEmail } from './identifiers';
import { malformed, Refusal } from './refusal';
import { SPECIALTIES } from './seed/specialties';
import { photoAt } from './seed/users';
import { isRecord, type Json, type JsonRecord, oneOf } from './shape';
import type { State } from './state';

const text = (name: string, value: Json): string => {
  if (typeof value !== 'string') throw malformed('Field not understood', `"${name}" must be a text.`);
  return value;
};
/**
 * Nothing is converted: 'true' and 1 are refused, as is null.
 */
const flag = (name: string, value: Json): boolean => {
  if (typeof value !== 'boolean') throw malformed('Field not understood', `"${name}" must be true or false.`);
  return value;
};

/**
 * Example: with a as primary and b as a verified second address, choosing b gives b first, primary
 * and still verified, then a with primary set to false.
 */
function setPrimaryEmail(state: State, user: User, email: string) {
  const owner = userWithEmail(state, email, true);
  // A match with the user's own id is no conflict, so a user can send the present address again or
  // promote another of their own.
  if (owner && owner.id !== user.id)
    throw new Refusal('Email already in use', 'Another account has this email address.');
  const others = user.emails.filter((entry) => entry.email !== email);
  // Read before the list is replaced. An address that is new to this user starts unverified.
  const isVerified = user.emails.some((entry) => entry.email === email && entry.verified);
  user.emails = [
    { email, primary: true, verified: isVerified },
    ...others.map((entry) => ({ ...entry, primary: false })),
  ];
}

function changeAffiliation(user: User, change: Partial<NonNullable<User['current_affiliation']>>) {
  // The later spreads win: defaults first, then what the user has, then the change. A new role
  // therefore keeps the association, and the other way round. The list below holds this same
  // object as its one entry.
  user.current_affiliation = { association: {}, role: null, ...user.current_affiliation, ...change };
  user.affiliations = [user.current_affiliation];
}

/** Colleagues go by their first names, not by what stands before them. */
const TITLES = /^(?:(?:dr\.? ?med|dr|prof)(?:\.\s*|\s+))+/i;

// One entry per field that a profile editor may send. Each checks its value and writes it.
const CHANGES: Record<string, (user: User, value: Json, state: State) => void> = {
  full_name(user, value) {
    const name = text('full_name', value).trim();
    // "Dr. med. Ann Lee" loses "Dr. med. " and gives first_name "Ann" and last_name "Lee", while
    // full_name keeps the title. "Drew Hall" stays whole, because a title must be followed by a
    // dot or a space. A single word leaves last_name empty.
    const [first = '', ...rest] = name.replace(TITLES, '').split(/\s+/);
    Object.assign(user, { full_name: name, first_name: first, last_name: rest.join(' ') });
  },
  about: (user, value) => Object.assign(user, { about: text('about', value) }),
  association(user, value) {
    if (!isRecord(value)) throw malformed('Field not understood', '"association" must be a record.');
    changeAffiliation(user, { association: value as object });
  },
  // Null clears the role and must be caught before text, which would refuse it.
  role: (user, value) => changeAffiliation(user, { role: value === null ? null : text('role', value) }),
  community(user, value) {
    // What somebody sends who has never chosen one.
    if (value === '') return;
    user.community = oneOf(['PM', 'HP', 'O', 'U'], value, 'community');
  },
  specialties(user, value, state) {
    if (!Array.isArray(value)) throw malformed('Field not understood', '"specialties" must be a list.');
    user.specialties = value.map((entry) => {
      const id = isRecord(entry) ? plainId(`${entry.id}`) : '';
      // Members also name specialties of their own, which are tags.
      const tag = tagOf(state, id);
      // Both sides go through plainId, so that ids are compared in the same form. A known
      // specialty wins over a tag with the same id; a tag is reshaped to the same three fields.
      const specialty =
        SPECIALTIES.find((known) => plainId(known.id) === id) ??
        (tag && { id: tag.id, text: tag.name, parent_id: tag.parent_id });
      // One unknown entry refuses the whole list, since the throw leaves map before anything is
      // assigned.
      if (!specialty) throw new Refusal('Unknown specialty', `There is no specialty "${id}".`);
      return specialty;
    });
    // The single field follows the first of the list, so the order sent matters. An empty list
    // clears it.
    user.specialty = user.specialties[0]?.text ?? '';
  },
  email: (user, value, state) => setPrimaryEmail(state, user, readEmail(text('email', value).trim())),
  date_of_birth(user, value) {
    if (value !== null && Number.isNaN(Date.parse(text('date_of_birth', value))))
      throw new Refusal('Date not understood', 'Please choose your date of birth again.');
    // Kept as a plain day in UTC: "1980-05-01T10:00:00Z" becomes "1980-05-01". Null clears the
    // date.
    user.date_of_birth = value === null ? null : new Date(value as string).toISOString().slice(0, 10);
  },
  accepted_tos: (user, value) => Object.assign(user, { accepted_tos: flag('accepted_tos', value) }),
  available_now: (user, value) => Object.assign(user, { available_now: flag('available_now', value) }),
  cvn_pilot_status(user, value) {
    user.cvn_pilot_status = oneOf(['N', 'CJ', 'R', 'J', 'P'], value, 'status');
  },
  tutorials_completed(user, value) {
    if (!isRecord(value)) throw malformed('Field not understood', '"tutorials_completed" must be a record.');
    // Merges: tutorials that are not named in the value keep what they had.
    Object.assign(user.tutorials_completed, value);
  },
  updated_photo_url(user, value, state) {
    const photo = photoAt(text('updated_photo_url', value));
    // A picture on somebody else's server would tell them who looks at the profile.
    if (!photo.original_url.startsWith('/media/'))
      throw new Refusal('Photo not found', 'Please upload the photo first.');
    publishUpload(state, photo.original_url, user.id);
    user.profile_photo = photo;
  },
  timezone: (user, value) => Object.assign(user, { timezone: text('timezone', value) }),
  npi_number: (user, value) => Object.assign(user, { npi_number: text('npi_number', value) }),
};

/** Writes all changes or none. */
export function applyUserChanges(state: State, user: User, changes: JsonRecord): void {
  // With hasOwn, inherited names such as "toString" count as unknown too. All unknown names are
  // gathered for one message before any entry runs.
  const unknown = Object.keys(changes).filter((name) => !Object.hasOwn(CHANGES, name));
  if (unknown.length > 0)
    throw malformed('Unknown field', `A profile has no field that could be set as: ${unknown.join(', ')}.`);
  // The clone has to be deep, because entries such as tutorials_completed write into nested
  // objects that a shallow copy would share with the user.
  const draft = structuredClone(user);
  // Entries run in the order sent, on the same draft, so an association and a role sent together
  // both survive.
  for (const [name, value] of Object.entries(changes)) CHANGES[name]?.(draft, value, state);
  // Copies into the existing object, so whoever holds this user sees the new values.
  Object.assign(user, draft, { updated_at: new Date().toISOString() });
}
