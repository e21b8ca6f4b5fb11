// What a person of the seed is, in one row: id, name, community, role code, specialties, institution id, about.
type Row = [number, string, 'PM' | 'HP' | 'O', string, string[], number, string];

/**
 * The ids are written out and not counted, because cases and groups name their creators and
 * members by them; changing one here means changing it there. Gaps and the order of rows do no
 * harm. An institution id is the place of a line in institutions.ts, counted from 1: 13 is
 * Pinecrest Family Practice. The two rows of community O have 0 there, which matches no
 * institution, and an empty role code. Specialties may be medical fields or everyday topics such
 * as Sleep.
 */
export const PEOPLE: Row[] = [
  [
    7,
    'Maya Lindqvist',
    'HP',
    'A',
    ['Cardiology', 'Internal medicine'],
    1,
    'Heart failure, difficult rhythms, and residents who ask good questions.',
  ],
  [
    8,
    'Theo Barnes',
    'O',
    '',
    ['Heart health', 'Sleep'],
    0,
    'Father of two, living with atrial fibrillation.',
  ],
  [
    9,
    'Ines Okafor',
    'HP',
    'A',
    ['Emergency medicine'],
    2,
    'Looks after the cases and the people who solve them.',
  ],
  [10, 'Jonas Weiler', 'HP', 'R', ['Neurology'], 3, ''],
  [11, 'Priya Raman', 'HP', 'F', ['Nephrology'], 24, ''],
  [12, 'Samuel Ortega', 'HP', 'A', ['Family medicine'], 13, 'Small-town practice, large-town patients.'],
  [40, 'Hanna Sorel', 'HP', 'A', ['Infectious disease'], 29, 'Fevers of unknown origin.'],
  [41, 'Kofi Mensah', 'HP', 'A', ['Radiology'], 3, 'Reads films and reads them again.'],
  [42, 'Lucia Ferrante', 'HP', 'F', ['Rheumatology'], 6, ''],
  [43, 'Dmitri Halonen', 'HP', 'A', ['Neurology'], 1, 'Headache clinic on Tuesdays.'],
  [44, 'Amara Diallo', 'HP', 'APRN', ['Nursing', 'Critical care medicine'], 7, 'Night shifts since 2009.'],
  [45, 'Noah Castellan', 'PM', 'M', ['Internal medicine'], 9, 'Third year, still curious.'],
  [46, 'Yuki Tanabe', 'HP', 'A', ['Gastroenterology', 'Hepatology'], 26, ''],
  [47, 'Elif Aydin', 'HP', 'A', ['Dermatology'], 19, 'Send pictures, in daylight please.'],
  [48, 'Gareth Pryce', 'HP', 'R', ['Emergency medicine'], 18, ''],
  [49, 'Rosa Villanueva', 'HP', 'A', ['Pediatrics', 'Neonatology'], 4, 'Small patients, long notes.'],
  [50, 'Oskar Brandt', 'HP', 'A', ['Orthopedic surgery'], 15, ''],
  [51, 'Leila Farahani', 'HP', 'A', ['Endocrinology'], 30, 'Thyroids and other small organs with opinions.'],
  [52, 'Tomas Ribeiro', 'HP', 'A', ['Pulmonology', 'Critical care medicine'], 2, ''],
  [
    53,
    'Grace Whitlock',
    'HP',
    'A',
    ['Hematology', 'Medical oncology'],
    8,
    'Blood smears on the breakfast table.',
  ],
  [54, 'Arjun Mehta', 'HP', 'A', ['Psychiatry'], 22, ''],
  [55, 'Nora Eklund', 'O', '', ['Diabetes'], 0, ''],
];

/** Signs up, or signs in to an account that holds nothing yet. */
export const NEWCOMER_ID = 23;

/**
 * Pads the id to two digits so that numbers keep one length: 7 ends in 07 and 40 in 40. An id of
 * three digits is not cut but makes the number one digit longer.
 */
export const phoneNumberOf = (id: number): string => `+120155501${String(id).padStart(2, '0')}`;
