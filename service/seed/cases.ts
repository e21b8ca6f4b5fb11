/*
 * Builds the cases of the seed from a table of rows and hands them out as a map by uuid. seedCases
 * passes each row with its index to makeCase, which derives ids from the title, numbers and dates
 * from the index, and tags through specialtyNamed. Since uuids rest on titles, they stay the same
 * between starts, while the dates are counted back from the moment of the call.
 */
import { type MediaRecord, mediaRecord } from '../areas/media';
import { isrlText } from '../isrl';
import { fixedUuid } from './ids';
import { specialtyNamed } from './specialties';
import { TAG_INSIGHT, TAG_TRAINING } from './tagIds';

export interface CaseMember {
  id: number;
  member_isrl: string;
  role: string;
  status: string;
}

export interface Case {
  uuid: string;
  isrl: string;
  hash: string;
  chat_uuid: string;
  /** Insight cases ask the community; training cases teach it. */
  item_type: 'CC' | 'TC';
  status: string;
  title: string;
  body: string;
  question: string;
  synthesis: string;
  creator_id: number;
  tag_ids: string[];
  media: MediaRecord[];
  members: CaseMember[];
  /**
   * Zero as long as the synthesis is empty; otherwise the number of members without the creator.
   */
  num_solves: number;
  num_solves_requested: number;
  created_at: string;
  updated_at: string;
}

/**
 * The order must match the destructuring in makeCase. Title, body, question and synthesis are all
 * strings, so the compiler does not notice when two of them are swapped.
 */
type Row = [
  title: string,
  type: Case['item_type'],
  creatorId: number,
  memberIds: number[],
  specialties: string[],
  files: string[],
  body: string,
  question: string,
  synthesis: string,
];

/**
 * Titles have to differ, because the uuid is made from the title alone and a second case of the
 * same title would replace the first in the map. Specialties must be spelled as in specialties.ts.
 * An empty synthesis is allowed and marks a case without counted solves.
 */
const ROWS: Row[] = [
  [
    'Palpitations after a long flight',
    'CC',
    7,
    [41, 52, 44],
    ['Cardiology'],
    ['ecg_original.jpg'],
    'A 58-year-old pilot has had an irregular pulse since landing two days ago. No chest pain, no fainting. Blood pressure 142/88.',
    'Would you start anticoagulation today?',
    'Most answers start an anticoagulant today and plan cardioversion after three weeks.',
  ],
  [
    'Tired, tanned and craving salt',
    'CC',
    51,
    [7, 42, 53],
    ['Endocrinology'],
    ['lab-report.pdf'],
    'A 46-year-old teacher has lost 6 kg in four months. K 5.9 mmol/L, Na 129 mmol/L, and darker skin in the folds of her palms.',
    'What is the next test?',
    'A short ACTH stimulation test, and hydrocortisone without waiting for its result if she gets worse.',
  ],
  [
    'Cough that outlived the winter',
    'CC',
    52,
    [7, 41, 40],
    ['Pulmonology', 'Infectious disease'],
    ['chest_original.jpg'],
    'A 34-year-old baker has coughed for nine weeks, with night sweats and a shadow in the right lower lung.',
    'What do you rule out first?',
    '',
  ],
  [
    'Rash three days after an antibiotic',
    'CC',
    47,
    [7, 8, 49],
    ['Dermatology', 'Allergy and immunology'],
    ['rash_original.jpg'],
    'Itching red patches on the trunk and arms, no blisters, no fever. Amoxicillin was stopped yesterday.',
    'Is it safe to wait at home?',
    'Yes, with clear warning signs: blisters, fever, sore eyes or mouth.',
  ],
  [
    'Blurred vision in a new diabetic',
    'TC',
    9,
    [7, 12],
    ['Ophthalmology', 'Endocrinology'],
    ['fundus_original.jpg'],
    'Type 2 diabetes was found last month. HbA1c was 11 % and fell fast with treatment. Now the left eye is blurred.',
    'What does the picture show?',
    'Dots of bleeding and hard exudates near the macula: diabetic retinopathy with possible macular oedema.',
  ],
  [
    'A blood count that does not fit',
    'TC',
    53,
    [7, 43],
    ['Hematology'],
    ['smear_original.jpg'],
    'A healthy-looking man of 61 gives blood every year. This time his white cells are 38,000 per microlitre.',
    'Name the most likely diagnosis.',
    'Chronic lymphocytic leukaemia; flow cytometry confirms it.',
  ],
  [
    'Knee pain in a marathon runner',
    'CC',
    50,
    [12, 48],
    ['Orthopedic surgery', 'Sports medicine'],
    [],
    'Pain on the outer side of the knee from kilometre five on, gone after a day of rest. The race is in six weeks.',
    'Can she still run it?',
    '',
  ],
  [
    'Headache that starts at the same hour',
    'TC',
    43,
    [10, 45],
    ['Neurology'],
    [],
    'Every night at two, a stabbing pain behind the right eye for forty minutes, with tears on that side only.',
    'How do you stop an attack?',
    'High-flow oxygen or a triptan under the skin; verapamil prevents the next ones.',
  ],
];

/**
 * A day in milliseconds, the unit of Date.now().
 */
const DAY = 24 * 60 * 60 * 1000;

/**
 * Throws if specialtyNamed does not know one of the names, and then seedCases returns nothing at
 * all.
 */
function makeCase(row: Row, index: number): Case {
  const [title, item_type, creatorId, memberIds, specialties, files, body, question, synthesis] = row;
  const uuid = fixedUuid(`case ${title}`);
  // The creator is put first so that place 0 gets the role CR and the others get S. The third case
  // has index 2 and four people, so its member ids run from 300 to 303. They stay apart from those
  // of the next case up to a hundred members.
  const members = [creatorId, ...memberIds].map((userId, place) => ({
    id: (index + 1) * 100 + place,
    member_isrl: isrlText('user', userId),
    role: place === 0 ? 'CR' : 'S',
    status: 'A',
  }));
  // Takes fractions of a day too: 0.2 is 4.8 hours. The first case is created 1 day ago and
  // updated 4.8 hours ago, the eighth 15 days and 7.2 days ago. As index * 2 + 1 is greater than
  // index + 0.2 from index 0 on, no case is updated before it is created.
  const time = (daysAgo: number) => new Date(Date.now() - daysAgo * DAY).toISOString();
  return {
    uuid,
    isrl: isrlText('case', uuid),
    hash: `case${index + 1}`,
    chat_uuid: fixedUuid(`chat ${title}`),
    item_type,
    status: 'PUB',
    title,
    body,
    question,
    synthesis,
    creator_id: creatorId,
    tag_ids: [
      item_type === 'TC' ? TAG_TRAINING : TAG_INSIGHT,
      ...specialties.map((name) => specialtyNamed(name).id),
    ],
    media: files.map((file) => mediaRecord(file)),
    members,
    num_solves: synthesis ? memberIds.length : 0,
    num_solves_requested: memberIds.length + 2,
    created_at: time(index * 2 + 1),
    updated_at: time(index + 0.2),
  };
}

/**
 * The map keeps the order of the rows, so going through it yields the latest created case first.
 */
export const seedCases = (): Map<string, Case> =>
  new Map(ROWS.map(makeCase).map((item) => [item.uuid, item]));
