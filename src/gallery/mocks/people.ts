/*
 * Makes the users and the group that the stories show, and the pieces of store state that hold
 * users. Detailed members all pass through one builder, which gives them the same photo, role and
 * joining date. The state pieces have separate keys, so they can be spread into one state.
 */
import { INITIAL_STATE as INITIAL_MY_USER_STATE } from '@/domain/myUser/slice';
import { Group } from '@/models/group';
import { User } from '@/models/user';
import { pictureUrl } from './media';

export const PRODUCT_NAME = 'Corvana';

export const mockUser = User.fromJS({
  clientGeneratedUuid: 'storeuser',
  id: 1,
  firstName: 'Store',
  lastName: 'User',
  fullName: 'Store User',
});

export const testUser = (id: number) => User.fromJS({ id, fullName: `Test user ${id}` });

/**
 * Keyed by id, so of two users with the same id the later one stays.
 */
export const knowing = (...users: User[]) => ({
  USERS: Object.fromEntries(users.map((user) => [user.id, user])),
});

/**
 * The rest of the slice keeps its initial values.
 */
export const signedInAs = (USER: User) => ({ MY_USER: { ...INITIAL_MY_USER_STATE, USER } });

const PORTRAIT = 'person-40';

const profilePhoto = {
  id: 2546,
  isrl: 'CAEQABgEIPIT',
  url: pictureUrl(PORTRAIT),
  originalUrl: pictureUrl(PORTRAIT),
  largeUrl: pictureUrl(PORTRAIT, 'large'),
  mediumUrl: '',
  smallUrl: pictureUrl(PORTRAIT, 'small'),
  thumbUrl: pictureUrl(PORTRAIT, 'thumbnail'),
  originalWidth: 2048,
  originalHeight: 1536,
  uploadedAt: '2021-06-02 19:48:37.522539+00:00',
};

const ABOUT = 'This Community Member was mocked up for the ProfileScreen story';

interface Member {
  id: number;
  fullName: string;
  specialty: string;
  institution: string;
  about?: string;
}

/**
 * Only the first two words of the name are used for its parts: 'Test user 152' gives 'Test' and
 * 'user', while `fullName` keeps all three. The institution is taken out of the fields because it
 * belongs in the affiliation.
 */
const member = ({ institution, about = ABOUT, ...fields }: Member) => {
  const [firstName, lastName] = fields.fullName.split(' ');
  return User.fromJS({
    ...fields,
    firstName,
    lastName,
    about,
    profilePhoto,
    professionalName: `Dr ${fields.fullName}`,
    dateJoined: '2014-05-23T01:04:10+00:00',
    currentAffiliation: {
      id: 14899,
      role: 'CC',
      modelName: 'Affiliation',
      association: { name: institution },
    },
  });
};

const ada = {
  fullName: 'Ada Lindqvist',
  specialty: 'Cardiology, Internal Medicine',
  institution: 'Northfield Institute for Medical Research',
};
const tomas = {
  fullName: 'Tomas Okafor',
  specialty: 'Neurology, Pediatrics',
  institution: 'Eastbrook University Hospital',
  about: `${ABOUT} as well`,
};

/** The first of each pair is the one who is signed in. */
export const profileOwners = [member({ ...ada, id: 152 }), member({ ...tomas, id: 1 })] as const;
/**
 * The overrides follow the spread, or the original names would win. Ids and names agree with those
 * in the chat's state.
 */
export const reactors = [
  member({ ...ada, id: 152, fullName: 'Test user 152' }),
  member({ ...tomas, id: 1, fullName: PRODUCT_NAME }),
] as const;

export const firstMember = member({ ...ada, id: 15972 });
export const secondMember = member({ ...tomas, id: 16778 });
export const thirdMember = member({ ...ada, id: 175350, specialty: 'Cardiology', institution: 'Hospital' });

export const mockGroup = Group.fromJS({
  id: 17535,
  name: 'Community',
  firstName: PRODUCT_NAME,
  description: `A made-up group of ${PRODUCT_NAME}`,
  photoOriginal: profilePhoto.thumbUrl,
});
