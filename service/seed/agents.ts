/*
 * Turns two short tables into the groups and machines that the service starts with. seedGroups and
 * seedMachines each map over their table and take ids from the place of a row, so the order of the
 * rows is part of the data. The texts come from the tables; isrl, uuid and picture address are
 * derived from the id. Each call builds new records.
 */
import { isrlText } from '../isrl';
import { HERE } from '../origin';
import { fixedUuid } from './ids';

interface GroupMember {
  id: number;
  group_id: number;
  class_id: number;
  /**
   * Holds a user id, since class_id is USER_CLASS in the members built here.
   */
  object_id: number;
  role: string;
  status: string;
}

export interface Group {
  id: number;
  class_id: number;
  isrl: string;
  uuid: string;
  hash: string;
  name: string;
  full_name: string;
  description: string;
  photo_original: string;
  updated_at: string;
  members: GroupMember[];
}

export interface Machine {
  id: number;
  class_id: number;
  isrl: string;
  name: string;
  full_name: string;
  description: string;
  media_url: string;
}

const USER_CLASS = 0;
const GROUP_CLASS = 47;
const MACHINE_CLASS = 212;

const picture = (name: string) => `${HERE}/media/img/${name}_original.jpg`;

// The first member of each manages it.
const GROUPS: [name: string, description: string, members: number[]][] = [
  [
    'Corvana community',
    'Everybody who solves cases here.',
    [9, 7, 10, 12, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54],
  ],
  ['Heart team', 'Rhythm, pump and pipes: cardiology across three hospitals.', [7, 41, 44, 52]],
  ['Northlake morning report', 'One case every weekday at eight.', [7, 43, 45, 10]],
  ['Rare diseases', 'When the common things have been ruled out.', [42, 40, 53, 51, 43]],
];

const MACHINES: [name: string, description: string][] = [
  ['Corvana AI', 'Answers questions together with the experts.'],
  ['Chart reader', 'Summarises long notes.'],
  ['Literature scout', 'Finds the study that you half remember.'],
  ['Dose checker', 'Looks for what does not go together.'],
  ['Second thought', 'Asks what else it could be.'],
];

export const seedGroups = (): Group[] =>
  GROUPS.map(([name, description, members], index) => {
    // Moving a row changes its id, isrl, uuid, hash and picture together. The second row, Heart
    // team, gets id 2 and hash g00002, and its four members get the ids 2000 to 2003.
    const id = index + 1;
    return {
      id,
      class_id: GROUP_CLASS,
      isrl: isrlText('group', id),
      uuid: fixedUuid(`group ${id}`),
      hash: `g0000${id}`,
      name,
      full_name: name,
      description,
      photo_original: picture(`group-${id}`),
      updated_at: '2024-05-06T10:20:00+00:00',
      members: members.map((userId, place) => ({
        id: id * 1000 + place,
        group_id: id,
        class_id: USER_CLASS,
        object_id: userId,
        role: place === 0 ? 'A' : 'M',
        status: 'A',
      })),
    };
  });

/**
 * The remainder makes the pictures go round: index 3 gives 3 % 3 + 1 = 1, so the fourth machine
 * shares the picture of the first.
 */
export const seedMachines = (): Machine[] =>
  MACHINES.map(([name, description], index) => ({
    id: index + 1,
    class_id: MACHINE_CLASS,
    isrl: isrlText('machine', index + 1),
    name,
    full_name: name,
    description,
    // There are three pictures.
    media_url: picture(`machine-${(index % 3) + 1}`),
  }));
