/*
 * Holds four emergency cases as plain data, each with findings, one question, sample answers and
 * teaching points. all.ts spreads the list into WRITTEN_CASES after the daily cases, and position
 * there decides the hashes. Adding, removing or moving a case here therefore shifts the cases
 * behind it, including the community cases, discussions and studies that follow. The entries run
 * from newest to oldest by `daysAgo`: 0, 6, 15 and 24.
 */
import type { WrittenCase } from '../writtenCase';

/**
 * Spread first into each case, so a case can override a value by naming the key after it, and a
 * new pack title here reaches all four at once. `as const` keeps 'TC' and 'PUB' as literal types
 * instead of widening them to string. Entries in `accepted` are spelled exactly like the terms in
 * the answers; where a question has `options`, as in the last case, both are also taken word for
 * word from that list. `findingsSeen` stays within the number of findings, such as 4 of 5 in the
 * second case, so shortening a findings list means checking its answers too.
 */
const PACK = { type: 'TC', status: 'PUB', pack: 'The first hour' } as const;

/** Training cases in which the first hour decides. */
export const ACUTE_CASES: WrittenCase[] = [
  {
    ...PACK,
    title: 'Short of breath on the stairs',
    // The newest of all: a newcomer begins with it.
    daysAgo: 0,
    creatorId: 52,
    givesCme: true,
    specialties: ['Emergency medicine', 'Pulmonology'],
    findings: [
      {
        text: 'A 42-year-old architect has been short of breath since this morning, with a stitch on the right when she breathes in.',
      },
      { text: 'Her ankle was pinned twelve days ago. She takes a combined contraceptive pill.' },
      {
        text: 'She looks anxious, and her lungs sound clear.',
        details: ['Pulse 118, blood pressure 124/78', 'Saturation 91 % on room air', 'Temperature 37.6 °C'],
      },
      { text: 'The calf above the splint is swollen and tender.' },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Pulmonary embolism'],
        answers: [
          {
            by: 48,
            terms: ['Pulmonary embolism', 'Pneumothorax'],
            reason: 'Surgery, a splint and estrogen: three reasons to clot.',
            findingsSeen: 2,
          },
          {
            by: 44,
            terms: ['Pulmonary embolism', 'Community-acquired pneumonia'],
            reason: 'Low oxygen with clear lungs is an embolism until proven otherwise.',
            findingsSeen: 3,
          },
          { by: 12, terms: ['Pulmonary embolism', 'Pericarditis', 'Panic attack'] },
          {
            by: 45,
            terms: ['Pneumothorax', 'Pulmonary embolism'],
            reason: 'Sudden and pleuritic.',
            findingsSeen: 1,
          },
        ],
        teachingPoints: [
          {
            text: 'When the probability is high, skip the D-dimer and order a CT pulmonary angiogram: a negative value would not rule it out.',
          },
          { text: 'If the scan has to wait and the risk of bleeding is low, anticoagulate meanwhile.' },
        ],
      },
    ],
    talk: [
      {
        by: 44,
        text: 'We had almost this patient last month. She had been sent home twice with "anxiety".',
        reactions: [
          [52, '👍'],
          [48, '😮'],
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'The worst moment came first',
    daysAgo: 6,
    creatorId: 9,
    givesCme: true,
    specialties: ['Emergency medicine', 'Cardiology'],
    findings: [
      {
        text: 'A 63-year-old roofer was seized by chest pain while lifting. It was at its worst from the first second.',
      },
      {
        text: 'The pain has moved between the shoulder blades. He stopped his blood pressure tablets a year ago.',
      },
      { text: 'Blood pressure is 188/96 on the right arm and 152/84 on the left.' },
      { text: 'There is a soft early diastolic murmur that nobody has noted before.' },
      { text: 'The ECG shows left ventricular hypertrophy without ST elevation.' },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Aortic dissection'],
        answers: [
          {
            by: 7,
            terms: ['Aortic dissection', 'Myocardial infarction'],
            reason: 'Pain that begins at its peak and then wanders.',
            findingsSeen: 2,
          },
          {
            by: 41,
            terms: ['Aortic dissection', 'Pulmonary embolism'],
            reason: 'The murmur says that the root is involved.',
            findingsSeen: 4,
          },
          {
            by: 46,
            terms: ['Myocardial infarction', 'Aortic dissection', 'Esophageal rupture'],
            findingsSeen: 1,
          },
        ],
        teachingPoints: [
          {
            text: 'Lower the pulse before the pressure: a beta blocker first, a vasodilator second. Call the surgeon while the CT runs.',
          },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'A stomach bug with deep breaths',
    daysAgo: 15,
    creatorId: 49,
    specialties: ['Pediatrics', 'Endocrinology'],
    findings: [
      {
        text: 'A 9-year-old girl has vomited since yesterday and says that her belly hurts. No diarrhea, no fever.',
      },
      { text: 'She has begun to wet the bed again, and her clothes have become loose.' },
      { text: 'She is drowsy and dry, and breathes deeply 32 times a minute. Her lungs are clear.' },
      {
        text: 'Glucose 27 mmol/L (486 mg/dL).',
        details: ['pH 7.12, bicarbonate 8 mmol/L', 'Potassium 4.9 mmol/L'],
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Diabetic ketoacidosis'],
        answers: [
          {
            by: 51,
            terms: ['Diabetic ketoacidosis', 'Urinary tract infection'],
            reason: 'A dry child who still passes plenty of urine.',
            findingsSeen: 2,
          },
          {
            by: 12,
            terms: ['Diabetic ketoacidosis', 'Appendicitis'],
            reason: 'Vomiting without diarrhea is not gastroenteritis until I have seen a glucose.',
            findingsSeen: 3,
          },
          { by: 45, terms: ['Appendicitis', 'Gastroenteritis'], findingsSeen: 1 },
        ],
        teachingPoints: [
          { text: 'Fluids come first. Insulin follows after an hour, without a bolus.' },
          { text: 'The body is short of potassium even when the serum value is normal.' },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'Fever in the student hall',
    daysAgo: 24,
    creatorId: 40,
    specialties: ['Infectious disease', 'Emergency medicine'],
    findings: [
      { text: 'A 19-year-old student has had fever and a headache since last night.' },
      { text: 'Her roommate found her confused this morning. Light hurts her eyes.' },
      {
        text: 'Her neck is stiff, and purple spots on her shins do not fade under a glass.',
        details: ['Temperature 39.4 °C, pulse 124', 'Blood pressure 92/54'],
      },
    ],
    questions: [
      {
        title: 'What comes first?',
        options: ['Blood cultures and ceftriaxone', 'Lumbar puncture', 'Head CT', 'Acyclovir'],
        askForRationale: true,
        accepted: ['Blood cultures and ceftriaxone'],
        answers: [
          { by: 48, terms: ['Blood cultures and ceftriaxone'], reason: 'No test is worth the delay.' },
          { by: 44, terms: ['Blood cultures and ceftriaxone'], reason: 'With fluids in the other arm.' },
          { by: 10, terms: ['Lumbar puncture'], findingsSeen: 2 },
        ],
        teachingPoints: [
          {
            text: 'Treat suspected meningococcal disease at once. Shock and spreading purpura are reasons to put off the lumbar puncture; close contacts need prophylaxis.',
          },
        ],
      },
    ],
  },
];
