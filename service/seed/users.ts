/*
 * Produces the users the service starts with, as a map keyed by id. Each record starts from
 * emptyUser, which supplies a value for every field, and is then narrowed by spreading more
 * specific values over it. People from PEOPLE go through makeUser, which adds derived details and
 * finally the exceptions in SPECIAL; the service agents and the newcomer keep nearly all the
 * blanks. The null `date_joined` they keep is also what leaves them out of seedTransactions.
 */
import type { ProfilePhoto, User } from '../areas/users';
import { isrlText } from '../isrl';
import { HERE } from '../origin';
import { INSTITUTIONS } from './institutions';
import { NEWCOMER_ID, PEOPLE, phoneNumberOf } from './people';
import { PREFERENCE_ITEMS } from './preferences';
import { specialtyNamed } from './specialties';

/**
 * makeUser marks each of these with [1]. The newcomer keeps the empty object from emptyUser, so
 * none of them count as completed there.
 */
const TUTORIALS = [
  'has_shown_create_information_modal',
  'has_shown_impact_home_prompt',
  'has_shown_private_ask_tutorial_tooltip',
  'has_shown_set_goals_modal',
  'has_shown_vlm_notification_modal',
];

/**
 * The hash is the id in base 36, padded to five characters: 41 becomes "15" and then "u00015".
 * Arrays and objects are created anew on each call, so users do not share them.
 */
export function emptyUser(id: number): User {
  return {
    id,
    isrl: isrlText('user', id),
    hash: `u${id.toString(36).padStart(5, '0')}`,
    full_name: '',
    first_name: '',
    last_name: '',
    professional_name: '',
    about: '',
    community: null,
    accepted_tos: true,
    cvn_pilot_status: 'N',
    waitlist_pos: null,
    is_staff: false,
    is_licensed: false,
    is_eligible_for_cme: false,
    permissions: [],
    available_now: false,
    timezone: '',
    date_joined: null,
    updated_at: new Date().toISOString(),
    date_of_birth: null,
    sex: 'U',
    phone_numbers: [],
    emails: [],
    current_affiliation: null,
    affiliations: [],
    specialties: [],
    specialty: '',
    profile_photo: null,
    preferences: {},
    tutorials_completed: {},
  };
}

/** The photo record of a picture; only `url` and the original are whole addresses. */
export function photoAt(url: string): ProfilePhoto {
  // Strips this service's own origin, and a loopback origin only when /media/ follows, so that a
  // picture stored under another local port still becomes a plain path. Other hosts keep their
  // full address, and `url` below then leaves them without a prefix.
  const path = url.replace(HERE, '').replace(/^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?(?=\/media\/)/, '');
  // "person-7_original.jpg" becomes "person-7_thumbnail.jpg". A name without "_original." comes
  // back unchanged, so every size then points to the same picture.
  const sized = (size: string) => path.replace('_original.', `_${size}.`);
  return {
    id: 1,
    url: path.startsWith('/') ? `${HERE}${path}` : path,
    thumb_url: sized('thumbnail'),
    small_url: sized('small'),
    medium_url: sized('medium'),
    large_url: sized('large'),
    original_url: path,
    original_width: 256,
    original_height: 256,
    uploaded_at: new Date().toISOString(),
  };
}

// What sets single people apart: each is one way into the app that tests and developers need.
const SPECIAL: Record<number, Partial<User>> = {
  7: { permissions: ['add_media', 'case_review'], date_of_birth: '1979-03-14', cvn_pilot_status: 'J' },
  9: { is_staff: true, permissions: ['add_media', 'case_review'] },
  10: { accepted_tos: false },
  11: { waitlist_pos: 120 },
  41: { cvn_pilot_status: 'J' },
  12: { cvn_pilot_status: 'CJ' },
};

/**
 * The parameters are unpacked by position, so their order must match the tuples in PEOPLE. SPECIAL
 * is spread last and beats every derived value; for an id without an entry it spreads undefined,
 * which adds nothing.
 */
function makeUser([
  id,
  name,
  community,
  role,
  specialties,
  institutionId,
  about,
]: (typeof PEOPLE)[number]): User {
  // Only the first two words count: a third would be missing from `last`, and so from the email
  // address too.
  const [first = '', last = ''] = name.split(' ');
  // This is the very object in INSTITUTIONS, not a copy, so changing it through one user changes
  // it for everyone affiliated there. An unknown id gives a null affiliation and an empty list.
  const association = INSTITUTIONS.find((entry) => entry.id === institutionId);
  const affiliation = association ? { association, role } : null;
  const isProfessional = community !== 'O';
  // The joining date depends only on the id: 41 gives month index 5 and day 1 + 14, which is 15
  // June 2023. Days stay within 1 to 27, so they exist in every month.
  return {
    ...emptyUser(id),
    full_name: name,
    first_name: first,
    last_name: last,
    professional_name: role === 'A' ? `Dr. ${last}` : '',
    about,
    community,
    is_licensed: isProfessional,
    is_eligible_for_cme: isProfessional,
    available_now: id % 3 === 0,
    date_joined: new Date(Date.UTC(2023, id % 12, 1 + (id % 27))).toISOString(),
    phone_numbers: [{ phone_number: phoneNumberOf(id), primary: true, status: 'V' }],
    emails: [{ email: `${first}.${last}@corvana.example`.toLowerCase(), primary: true, verified: true }],
    current_affiliation: affiliation,
    affiliations: affiliation ? [affiliation] : [],
    specialties: specialties.map(specialtyNamed),
    specialty: specialties[0] ?? '',
    profile_photo: photoAt(`/media/img/person-${id}_original.jpg`),
    preferences: {
      notification: PREFERENCE_ITEMS.filter((item) => item.preference_type === 'notification'),
      notification_group: PREFERENCE_ITEMS.filter((item) => item.preference_type === 'notification_group'),
    },
    tutorials_completed: Object.fromEntries(TUTORIALS.map((name) => [name, [1]])),
    ...SPECIAL[id],
  };
}

/** The two agents that act for the service itself. */
const serviceUser = (id: number, full_name: string): User => ({
  ...emptyUser(id),
  full_name,
  first_name: full_name,
});

export function seedUsers(): Map<number, User> {
  // Has a phone number with status 'NV' where makeUser writes 'V', and otherwise only blanks: no
  // name, no email, no joining date.
  const newcomer: User = {
    ...emptyUser(NEWCOMER_ID),
    phone_numbers: [{ phone_number: phoneNumberOf(NEWCOMER_ID), primary: true, status: 'NV' }],
  };
  const all = [
    serviceUser(1, 'Corvana'),
    serviceUser(2, 'Corvana Institution'),
    ...PEOPLE.map(makeUser),
    newcomer,
  ];
  // If two entries shared an id, the later one would replace the earlier without an error, so ids
  // in PEOPLE must differ from 1, 2 and NEWCOMER_ID.
  return new Map(all.map((user) => [user.id, user]));
}
