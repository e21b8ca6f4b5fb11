/*
 * Holds the daily cases as plain data, each combining the shared DAILY and DIAGNOSIS values with
 * its own four findings and three sample answers. `daysAgo` places them relative to the present,
 * with the offsets 0, 1, 2, 3 and 5, so the series moves along with the clock and day 4 has no
 * entry. In all.ts the list comes before the acute cases, so an extra case here also moves the
 * position, and with it the hash, of everything after it.
 */
import type { WrittenCase } from '../writtenCase';

/**
 * Spread at the top of each case, so a key written later in that case wins. The shared `creatorId`
 * 9 is the id that SPECIAL in users.ts marks as staff, and it does not appear among the people who
 * answer, which is worth keeping when answers are added. `as const` keeps 'TC' and 'PUB' as
 * literal types; without it they would widen to string and no longer fit a narrower field.
 */
const DAILY = { type: 'TC', status: 'PUB', isDaily: true, creatorId: 9 } as const;
/**
 * Each question copies these two values and adds its own `accepted`, `answers` and
 * `teachingPoints`, so rewording the title changes all five cases. `accepted` may hold more than
 * one term: the case with the attacks of high pressure takes either of two diagnoses. The terms
 * are spelled as in the answers, and a right answer need not come first, as with 'Cellulitis'
 * before 'Gout'. The order of findings matters as well: an answer with `findingsSeen` 2 argues
 * from the first two, such as the thiazide and the feast in the gout case, so moving findings
 * around can leave a reason citing something not yet seen.
 */
const DIAGNOSIS = { title: 'What is the most likely diagnosis?', askForRationale: true };

/** The daily training programme, from today backwards. */
export const DAILY_CASES: WrittenCase[] = [
  {
    ...DAILY,
    title: 'A toe that cannot bear the sheet',
    daysAgo: 0,
    specialties: ['Rheumatology', 'Family medicine'],
    findings: [
      { text: 'A 54-year-old chef woke at four with a burning pain in his right foot.' },
      { text: 'He started hydrochlorothiazide last month, and was at a wedding on Saturday.' },
      { text: 'The base of the big toe is red, hot and swollen. No fever, no wound.' },
      {
        text: 'The joint fluid holds needle-shaped crystals with negative birefringence. The Gram stain shows no organisms.',
      },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Gout'],
        answers: [
          {
            by: 42,
            terms: ['Gout', 'Septic arthritis'],
            reason: 'A thiazide, a feast, and an attack at night.',
            findingsSeen: 2,
          },
          {
            by: 50,
            terms: ['Gout', 'Pseudogout', 'Stress fracture'],
            reason: 'The first metatarsophalangeal joint is its favorite.',
            findingsSeen: 3,
          },
          { by: 47, terms: ['Cellulitis', 'Gout'], findingsSeen: 3 },
        ],
        teachingPoints: [
          {
            text: 'Serum urate can be normal during an attack: measure it again two weeks later. Crystals do not rule out an infection beside them.',
          },
        ],
      },
    ],
  },
  {
    ...DAILY,
    title: 'Better when he leans forward',
    daysAgo: 1,
    specialties: ['Cardiology'],
    findings: [
      { text: 'A 24-year-old cyclist has had a sharp chest pain for two days, a week after a cold.' },
      { text: 'It is worse when he lies down or breathes in, and eases when he leans forward.' },
      { text: 'A scratching sound can be heard at the left edge of the sternum.' },
      { text: 'The ECG shows concave ST elevation in most leads, with PR depression. Troponin is normal.' },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Pericarditis'],
        answers: [
          {
            by: 52,
            terms: ['Pericarditis', 'Myocarditis'],
            reason: 'Pleuritic, positional, and after a virus.',
            findingsSeen: 2,
          },
          {
            by: 48,
            terms: ['Pericarditis', 'Pneumothorax', 'Costochondritis'],
            reason: 'A rub settles it.',
            findingsSeen: 3,
          },
          { by: 45, terms: ['Myocarditis', 'Pericarditis'] },
        ],
        teachingPoints: [
          {
            text: 'Colchicine for three months beside the anti-inflammatory drug about halves recurrences. He stays off the bicycle until symptoms and CRP have settled.',
          },
        ],
      },
    ],
  },
  {
    ...DAILY,
    title: 'Iron that will not rise',
    daysAgo: 2,
    specialties: ['Gastroenterology', 'Hematology'],
    findings: [
      { text: 'A 31-year-old nurse is still anemic after six months of iron tablets, which she does take.' },
      { text: 'Her periods are light. She is often bloated, and has type 1 diabetes.' },
      { text: 'Small, fiercely itching blisters come and go on her elbows and knees.' },
      { text: 'Ferritin is 6 µg/L; folate and vitamin D are low too.' },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Celiac disease'],
        answers: [
          {
            by: 46,
            terms: ['Celiac disease', 'Autoimmune gastritis'],
            reason: 'She does not absorb it, and has one autoimmune disease already.',
            findingsSeen: 2,
          },
          {
            by: 47,
            terms: ['Celiac disease', 'Dermatitis herpetiformis'],
            reason: 'The elbows give it away.',
            findingsSeen: 3,
          },
          {
            by: 53,
            terms: ['Helicobacter pylori infection', 'Celiac disease', 'Crohn disease'],
            findingsSeen: 1,
          },
        ],
        teachingPoints: [
          { text: 'Measure transglutaminase IgA together with total IgA, while she still eats gluten.' },
        ],
      },
    ],
  },
  {
    ...DAILY,
    title: 'Storms in a quiet man',
    daysAgo: 3,
    specialties: ['Endocrinology', 'Internal medicine'],
    findings: [
      { text: 'A 39-year-old librarian has had "panic attacks" twice a week for a year.' },
      {
        text: 'Each brings a pounding headache, sweat and palpitations for twenty minutes. His wife says that he turns white.',
      },
      { text: 'During one, his blood pressure was 218/122. A beta blocker made them worse.' },
      { text: 'His mother had an operation for medullary thyroid cancer.' },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Pheochromocytoma', 'Paraganglioma'],
        answers: [
          {
            by: 51,
            terms: ['Pheochromocytoma', 'Hyperthyroidism'],
            reason: 'Headache, sweat and palpitations, with pallor instead of a flush.',
            findingsSeen: 2,
          },
          {
            by: 54,
            terms: ['Pheochromocytoma', 'Panic attack'],
            reason: 'Panic does not raise the pressure that far.',
            findingsSeen: 3,
          },
          { by: 11, terms: ['Renal artery stenosis', 'Pheochromocytoma'], findingsSeen: 3 },
        ],
        teachingPoints: [
          {
            text: 'Measure plasma metanephrines before imaging, and block alpha receptors before beta receptors. The family history calls for a test of the RET gene.',
          },
        ],
      },
    ],
  },
  {
    ...DAILY,
    title: 'Six days of fever and red eyes',
    daysAgo: 5,
    specialties: ['Pediatrics'],
    findings: [
      {
        text: 'A 3-year-old boy has had a high fever for six days, and cannot be comforted. He has had all his vaccinations.',
      },
      { text: 'Both eyes are red without discharge. His lips are cracked, and his tongue is bright red.' },
      { text: 'His hands and feet are swollen, and a blotchy rash covers the trunk.' },
      { text: 'One node in the neck measures 2 cm. CRP is 112 mg/L, and a throat swab is negative.' },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Kawasaki disease'],
        answers: [
          {
            by: 49,
            terms: ['Kawasaki disease', 'Adenovirus infection'],
            reason: 'Dry conjunctivitis after five days of fever.',
            findingsSeen: 2,
          },
          {
            by: 40,
            terms: ['Kawasaki disease', 'Scarlet fever', 'Measles'],
            reason: 'Scarlet fever spares the eyes.',
            findingsSeen: 3,
          },
          { by: 7, terms: ['Kawasaki disease', 'Scarlet fever'], reason: 'He needs an echo today.' },
        ],
        teachingPoints: [
          {
            text: 'Immunoglobulin within ten days lowers the risk of coronary aneurysms from about one in four to about one in twenty-five.',
          },
        ],
      },
    ],
  },
];
