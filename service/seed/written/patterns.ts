/*
 * Holds a pack of training cases as plain data, the most recent first. A case reveals its findings
 * one after another, then asks questions whose `accepted` terms count as right, and brings answers
 * already given by other users. An answer ranks its terms from the likeliest down, so a right term
 * may stand second, as where "Refractive error" comes before "Diabetic retinopathy".
 * `findingsSeen` tells how early somebody stopped: 2 in a case of four findings means that two
 * stayed hidden, and leaving it out means that all were seen. It must not exceed the number of
 * findings in its case.
 */
import type { WrittenCase } from '../writtenCase';

/**
 * Spread first into each case, so that a field written after it would win. The pack is known by
 * its title, and keeping that title in one place keeps the cases together: a second spelling would
 * name a second pack. `as const` holds `type` to the literal 'TC', which the union in
 * `WrittenCase` demands. The creator is not part of it, since the cases come from different users.
 * Terms in `accepted` and in the answers are plain strings that the compiler does not compare, so
 * spell them alike; where a question has `options`, take both from that list.
 */
const PACK = { type: 'TC', status: 'PUB', pack: 'Patterns worth knowing' } as const;

/** Training cases whose picture, once seen, is known for life. */
export const PATTERN_CASES: WrittenCase[] = [
  {
    ...PACK,
    title: 'Blurred vision in a new diabetic',
    daysAgo: 9,
    creatorId: 9,
    givesCme: true,
    specialties: ['Ophthalmology', 'Endocrinology'],
    findings: [
      { text: 'A 57-year-old bus driver says that his right eye has been blurred for three weeks.' },
      {
        text: 'Type 2 diabetes was found four months ago. His HbA1c has since fallen from 11.4 % to 6.8 % on insulin.',
      },
      {
        text: 'Acuity is 20/60 on the right and 20/20 on the left, and a pinhole does not improve it. No pain, no redness.',
      },
      {
        text: 'The fundus shows dot hemorrhages, and hard exudates close to the fovea.',
        files: ['fundus_original.jpg'],
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Diabetic macular edema', 'Diabetic retinopathy'],
        answers: [
          {
            by: 7,
            terms: ['Diabetic retinopathy', 'Cataract'],
            reason: 'Years of unknown diabetes, then a fast correction.',
          },
          {
            by: 12,
            terms: ['Diabetic macular edema', 'Retinal vein occlusion'],
            reason: 'A pinhole would have helped if it were only the lens.',
            findingsSeen: 3,
          },
          {
            by: 51,
            terms: ['Diabetic macular edema', 'Diabetic retinopathy'],
            reason: 'Exudates near the fovea mean that it leaks.',
          },
          { by: 45, terms: ['Refractive error', 'Diabetic retinopathy'], findingsSeen: 2 },
        ],
        teachingPoints: [
          {
            text: 'A fast fall in HbA1c can worsen retinopathy for some months. Look at the fundus before treatment is intensified.',
            files: ['fundus_original.jpg'],
          },
          {
            text: 'Blur that a pinhole corrects is optical. Blur that it does not correct needs a look at the retina.',
          },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'A blood count that does not fit',
    daysAgo: 11,
    creatorId: 53,
    givesCme: true,
    specialties: ['Hematology'],
    findings: [
      { text: 'A 61-year-old man feels well. A routine count shows 38,000 white cells per microliter.' },
      {
        text: 'Lymphocytes make up 84 %.',
        details: ['Hemoglobin 14.6 g/dL', 'Platelets 231,000 per microliter'],
      },
      { text: 'Small, soft nodes can be felt in the neck. No fever, sweats or loss of weight.' },
      {
        text: 'The smear shows small mature lymphocytes and many smudge cells.',
        files: ['smear_original.jpg'],
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Chronic lymphocytic leukemia'],
        answers: [
          {
            by: 43,
            terms: ['Chronic lymphocytic leukemia', 'Mantle cell lymphoma'],
            reason: 'A well man of this age with so many lymphocytes.',
            findingsSeen: 2,
          },
          {
            by: 40,
            terms: ['Chronic lymphocytic leukemia', 'Infectious mononucleosis'],
            reason: 'Reactive lymphocytes would be large and varied.',
          },
          { by: 45, terms: ['Chronic myeloid leukemia', 'Chronic lymphocytic leukemia'], findingsSeen: 1 },
        ],
        teachingPoints: [
          {
            text: 'Smudge cells are fragile lymphocytes crushed on the slide. They suggest the diagnosis but do not prove it.',
            files: ['smear_original.jpg'],
          },
        ],
      },
      {
        title: 'Which test confirms it?',
        options: ['Flow cytometry', 'Bone marrow biopsy', 'Lymph node biopsy', 'PET-CT'],
        accepted: ['Flow cytometry'],
        answers: [
          { by: 43, terms: ['Flow cytometry'] },
          { by: 40, terms: ['Flow cytometry'] },
          { by: 45, terms: ['Bone marrow biopsy'] },
        ],
        teachingPoints: [
          {
            text: 'Clonal B cells with CD5 and CD23 in the blood are enough. Early disease without symptoms is watched, not treated.',
          },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'Headache that starts at the same hour',
    daysAgo: 13,
    creatorId: 43,
    specialties: ['Neurology'],
    findings: [
      { text: 'A 36-year-old carpenter has been woken by a headache at two every night for three weeks.' },
      {
        text: 'The pain bores behind the right eye for about forty minutes. He paces the room until it ends.',
      },
      {
        text: 'During an attack that eye waters, its lid droops, and the nostril runs. He had the same last spring.',
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Cluster headache'],
        answers: [
          {
            by: 10,
            terms: ['Cluster headache', 'Paroxysmal hemicrania'],
            reason: 'People with migraine lie still. He cannot.',
            findingsSeen: 2,
          },
          {
            by: 45,
            terms: ['Cluster headache', 'Migraine', 'Trigeminal neuralgia'],
            reason: 'One side, tears, and by the clock.',
          },
          { by: 48, terms: ['Cluster headache', 'Acute angle-closure glaucoma'] },
        ],
        teachingPoints: [
          { text: 'High-flow oxygen or sumatriptan under the skin ends an attack; tablets are too slow.' },
          { text: 'Verapamil prevents further attacks. Take an ECG before each rise in dose.' },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'Too tired to comb her hair',
    daysAgo: 16,
    creatorId: 42,
    givesCme: true,
    specialties: ['Rheumatology', 'Geriatric medicine'],
    findings: [
      { text: 'A 74-year-old woman has had stiff shoulders and hips every morning for two months.' },
      { text: 'For a week her right temple has ached, and combing her hair hurts.' },
      { text: 'Her jaw tires halfway through a meal.' },
      { text: 'Yesterday the right eye went dark for two minutes.' },
      { text: 'ESR 96 mm/h, CRP 84 mg/L, platelets 512,000 per microliter.' },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Giant cell arteritis'],
        answers: [
          {
            by: 43,
            terms: ['Giant cell arteritis', 'Polymyalgia rheumatica'],
            reason: 'A new headache on top of girdle stiffness, at her age.',
            findingsSeen: 2,
          },
          {
            by: 12,
            terms: ['Giant cell arteritis', 'Transient ischemic attack'],
            reason: 'The tired jaw is the most telling symptom.',
            findingsSeen: 4,
          },
          { by: 50, terms: ['Polymyalgia rheumatica', 'Rheumatoid arthritis'], findingsSeen: 1 },
        ],
        teachingPoints: [
          {
            text: 'Give high-dose glucocorticoids on suspicion. A biopsy stays positive for a week or two, but lost sight does not return.',
          },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'Double vision by dinner time',
    daysAgo: 20,
    creatorId: 43,
    specialties: ['Neurology', 'Ophthalmology'],
    findings: [
      { text: 'A 28-year-old translator sees double in the evenings. In the morning all is well.' },
      { text: 'Her voice turns nasal during long calls, and chewing meat has become work.' },
      {
        text: 'Both lids sink after a minute of looking up.',
        details: ['Pupils, reflexes and sensation are normal', 'Two minutes of ice on the lid lift it again'],
      },
    ],
    questions: [
      {
        title: 'What is the most likely diagnosis?',
        askForRationale: true,
        accepted: ['Myasthenia gravis'],
        answers: [
          {
            by: 10,
            terms: ['Myasthenia gravis', 'Multiple sclerosis'],
            reason: 'Weakness that comes with use and goes with rest.',
            findingsSeen: 1,
          },
          {
            by: 49,
            terms: ['Myasthenia gravis', 'Lambert-Eaton syndrome', 'Botulism'],
            reason: 'The pupils are spared.',
          },
          { by: 54, terms: ['Multiple sclerosis', 'Myasthenia gravis'], findingsSeen: 2 },
        ],
        teachingPoints: [
          {
            text: 'Test for acetylcholine receptor antibodies, and image the chest for a thymoma. With bulbar symptoms, measure the vital capacity today.',
          },
        ],
      },
    ],
  },
];
