import { preferences } from './areas/preferences';
import { signIn } from './areas/signIn';
import { users } from './areas/users';
import { versions } from './areas/versions';
import type { Area } from './router';

/** Each area of the service is one file; a later one may build on the state that an earlier one has seeded. */
export const areas: Area[] = [users, signIn, preferences, versions];
