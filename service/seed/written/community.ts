import type { WrittenCase } from '../writtenCase';

/** Questions to the community at every stage of their life. */
export const COMMUNITY_CASES: WrittenCase[] = [
  {
    title: 'Knee pain in a marathon runner',
    type: 'CC',
    status: 'APPR',
    daysAgo: 0.3,
    creatorId: 50,
    panelSize: 5,
    specialties: ['Orthopedic surgery', 'Sports medicine'],
    findings: [
      {
        text: 'A 33-year-old runner has pain on the outer side of the knee from kilometer five on. A day of rest ends it.',
      },
      { text: 'She doubled her weekly distance last month. The race is in six weeks.' },
      {
        text: 'The lateral femoral epicondyle is tender. No effusion, no locking, and the ligaments are stable.',
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        answers: [
          {
            by: 12,
            terms: ['Iliotibial band syndrome', 'Meniscal tear'],
            reason: 'It starts at the same distance every time.',
          },
          { by: 48, terms: ['Iliotibial band syndrome', 'Patellofemoral pain syndrome', 'Stress fracture'] },
        ],
      },
    ],
  },
  {
    title: 'Sodium of 124 after a new tablet',
    type: 'CC',
    status: 'PUB',
    daysAgo: 4,
    creatorId: 54,
    isAnonymous: true,
    panelSize: 3,
    specialties: ['Psychiatry', 'Nephrology'],
    findings: [
      {
        text: 'An 81-year-old widow has become unsteady three weeks after starting sertraline. She takes no diuretic.',
      },
      {
        text: 'She is neither dry nor swollen. Sodium is 124 mmol/L, and was 138 in spring.',
        details: [
          'Serum osmolality 259, urine osmolality 480 mOsm/kg',
          'Urine sodium 58 mmol/L',
          'TSH and morning cortisol are normal',
        ],
      },
    ],
    questions: [
      {
        title: 'What is the most likely cause?',
        askForRationale: true,
        answers: [
          {
            by: 51,
            terms: ['Syndrome of inappropriate antidiuresis'],
            reason: 'Stop the drug, restrict fluids, and correct slowly. Mirtazapine does this less often.',
          },
          {
            by: 52,
            terms: ['Syndrome of inappropriate antidiuresis', 'Lung cancer'],
            reason: 'If it outlasts the drug, image the chest.',
          },
          { by: 'AI 1', terms: ['Syndrome of inappropriate antidiuresis', 'Adrenal insufficiency'] },
        ],
        synthesis:
          'All answers see inappropriate antidiuresis caused by sertraline. They stop it, restrict fluids, and look further only if the sodium does not recover.',
      },
    ],
  },
  {
    title: 'Fainting at the gym',
    type: 'CC',
    status: 'DR',
    daysAgo: 0.6,
    creatorId: 7,
    specialties: ['Cardiology'],
    findings: [
      { text: 'A 22-year-old student fainted on a treadmill, without warning.' },
      { text: 'A systolic murmur grows louder when he stands up. An uncle died suddenly at 35.' },
    ],
    questions: [
      {
        title: 'Which tests would you order first?',
        askForRationale: true,
        answers: [
          {
            by: 'AI 1',
            terms: ['Electrocardiogram', 'Echocardiography'],
            reason: 'A murmur that grows on standing points to an obstructed outflow tract.',
          },
          { by: 'AI 2', terms: ['Echocardiography', 'Electrocardiogram', 'Holter monitor'] },
        ],
        synthesis:
          'An ECG and an echocardiogram now, to look for hypertrophic cardiomyopathy. No sport until they are read.',
      },
    ],
  },
  {
    title: 'Swollen ankles on three tablets',
    type: 'CC',
    status: 'O',
    daysAgo: 1.5,
    creatorId: 12,
    members: [[7, 'COL']],
    specialties: ['Family medicine'],
    findings: [
      { text: 'A 70-year-old farmer has had swollen ankles since amlodipine was raised to 10 mg.' },
      { text: 'No breathlessness, flat neck veins, and no protein in the urine.' },
    ],
    questions: [{ title: 'What would you change?' }],
    talk: [
      { by: 12, text: 'Maya, he asks for a water pill. I would rather halve the amlodipine. Your view?' },
    ],
  },
  {
    title: 'Jaundice after a herbal cure',
    type: 'CC',
    status: 'SUB',
    daysAgo: 2.5,
    creatorId: 46,
    members: [[7, 'V']],
    specialties: ['Hepatology'],
    findings: [
      { text: 'A 48-year-old woman turned yellow after eight weeks of green tea extract.' },
      { text: 'ALT 1,140 U/L, bilirubin 96 µmol/L, INR 1.2. Viral serology is negative.' },
    ],
    questions: [{ title: 'Would you take a biopsy now?', options: ['Yes', 'Only if it does not improve'] }],
  },
  {
    title: 'A nodule found by chance',
    type: 'CC',
    status: 'IR',
    daysAgo: 8,
    creatorId: 41,
    members: [[7, 'R']],
    specialties: ['Radiology', 'Pulmonology'],
    findings: [
      {
        text: 'A CT after a fall shows a solid 7 mm nodule in the lung of a 52-year-old who never smoked. There are no earlier scans.',
      },
    ],
    questions: [
      { title: 'When would you scan again?', options: ['In 3 months', 'In 6 to 12 months', 'Never'] },
    ],
  },
  {
    title: 'Antibiotics for a positive urine culture?',
    type: 'CC',
    status: 'DISP',
    daysAgo: 12,
    creatorId: 45,
    members: [
      [7, 'COM'],
      [40, 'R'],
    ],
    specialties: ['Geriatric medicine'],
    findings: [
      {
        text: 'An 86-year-old resident has E. coli in a routine urine culture. She has no symptoms, and is her usual self.',
      },
    ],
    questions: [{ title: 'Which antibiotic would you choose?' }],
    talk: [
      {
        by: 40,
        text: 'The question takes for granted that she needs one. Could you ask whether to treat at all?',
      },
    ],
  },
  {
    title: 'For the tumor board only',
    type: 'CC',
    status: 'DR',
    daysAgo: 3.5,
    creatorId: 53,
    members: [[41, 'COL']],
    specialties: ['Medical oncology'],
    findings: [{ text: 'A 59-year-old man has a single liver lesion two years after a colectomy.' }],
    questions: [{ title: 'Resection first, or chemotherapy first?' }],
  },
  {
    title: 'Posted twice by mistake',
    type: 'CC',
    status: 'DEL',
    daysAgo: 10,
    creatorId: 45,
    findings: [{ text: 'An 86-year-old resident has E. coli in a routine urine culture.' }],
  },
];

/** Its solvers reply to the synthesis in their own words. */
export const FREE_TEXT_CASE: WrittenCase = {
  title: 'Eleven tablets and two falls',
  type: 'CC',
  status: 'APPR',
  daysAgo: 6.5,
  creatorId: 12,
  panelSize: 3,
  specialties: ['Geriatric medicine', 'Family medicine'],
  findings: [
    { text: 'An 84-year-old widower has fallen twice this month, both times on getting up at night.' },
    {
      text: 'He takes eleven tablets, among them zolpidem, tamsulosin and three for his blood pressure.',
      details: ['Blood pressure 124/70 lying, 98/60 standing', 'ECG, sodium and hemoglobin are normal'],
    },
  ],
  questions: [
    {
      title: 'How would you go about stopping some of them?',
      isFreeText: true,
      answers: [
        {
          by: 44,
          terms: [
            'Taper the zolpidem over some weeks, drop one blood pressure tablet now, and put a light by his bed.',
          ],
        },
      ],
      synthesis:
        'Change one thing at a time: ease the blood pressure treatment, taper the zolpidem, and ask whether he still needs tamsulosin. Measure the standing pressure after each step.',
    },
  ],
};
