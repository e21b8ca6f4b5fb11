import type { WrittenCase } from '../writtenCase';

/** Questions to the community in which the member whom `npm start` prints takes part. */
export const FIRST_COMMUNITY_CASES: WrittenCase[] = [
  {
    title: 'Palpitations after a long flight',
    type: 'CC',
    status: 'APPR',
    daysAgo: 1,
    creatorId: 7,
    panelSize: 3,
    members: [
      [12, 'COL'],
      [41, 'COM'],
    ],
    specialties: ['Cardiology'],
    findings: [
      {
        text: 'A 66-year-old pilot has had an irregular pulse since landing three days ago. No chest pain, no fainting.',
      },
      {
        text: 'He is treated for hypertension and type 2 diabetes, and has never bled.',
        details: [
          'Blood pressure 142/88, pulse 112 and irregular',
          'Creatinine, TSH, troponin and D-dimer are normal',
        ],
      },
      { text: 'The ECG of this morning.', files: ['ecg_original.jpg'] },
    ],
    questions: [
      {
        title: 'What would you do today?',
        askForRationale: true,
        answers: [
          {
            by: 52,
            terms: ['Anticoagulation', 'Beta blocker'],
            reason:
              'Three points for stroke risk, and he is past the window for an unprotected cardioversion.',
          },
          {
            by: 44,
            terms: ['Anticoagulation', 'Echocardiography'],
            reason: 'Start now; the echo can follow this week.',
          },
          {
            by: 48,
            terms: ['Beta blocker', 'Anticoagulation', 'Cardioversion'],
            reason: 'Slow him down first, and convert after three weeks of cover.',
          },
          { by: 'AI 1', terms: ['Anticoagulation', 'Beta blocker', 'Echocardiography'] },
        ],
        synthesis:
          'All answers start an anticoagulant today and most add a beta blocker. Cardioversion waits for three weeks of anticoagulation, or for a clear transesophageal echo.',
      },
    ],
    talk: [
      {
        by: 7,
        text: 'He wants to fly again as soon as he may. Rhythm control, or is rate control enough?',
        replies: [
          {
            by: 12,
            text: 'A first episode in an active man: I would aim for sinus rhythm.',
            reactions: [
              [7, '👍'],
              [41, '👍'],
            ],
          },
          { by: 41, text: 'I have an echo slot on Thursday morning, if that helps.' },
        ],
      },
      { by: 12, text: 'Did anyone ask about snoring? Sleep apnea would explain a lot.' },
    ],
  },
  {
    title: 'Tired, tanned and craving salt',
    type: 'CC',
    status: 'APPR',
    daysAgo: 3,
    creatorId: 51,
    panelSize: 5,
    members: [[7, 'S']],
    specialties: ['Endocrinology'],
    findings: [
      { text: 'A 46-year-old teacher has lost 6 kg in four months, and is dizzy when she stands up.' },
      { text: 'The creases of her palms and an old scar have darkened. She salts everything.' },
      {
        text: 'Sodium 129 mmol/L, potassium 5.9 mmol/L, fasting glucose 3.6 mmol/L.',
        files: ['lab-report.pdf'],
      },
    ],
    questions: [
      {
        title: 'What is the next test?',
        askForRationale: true,
        answers: [
          {
            by: 42,
            terms: ['ACTH stimulation test', 'Morning cortisol'],
            reason: 'Draw ACTH with the first sample, and do not wait for the result if she gets worse.',
          },
          {
            by: 53,
            terms: ['Morning cortisol', 'ACTH stimulation test'],
            reason: 'A very low morning value beside a high ACTH may settle it at once.',
          },
          { by: 'AI 1', terms: ['ACTH stimulation test', 'Plasma ACTH', 'Morning cortisol'] },
        ],
        synthesis:
          'A short ACTH stimulation test with a baseline ACTH, and hydrocortisone without waiting for the result if she gets worse.',
      },
    ],
    talk: [
      {
        by: 51,
        text: 'She comes back tomorrow at eight, and knows to go to the emergency room if she vomits.',
      },
    ],
  },
  {
    title: 'Cough that outlived the winter',
    type: 'CC',
    status: 'APPR',
    daysAgo: 5,
    creatorId: 52,
    panelSize: 3,
    members: [
      [7, 'COM'],
      [41, 'COM'],
      [40, 'COL'],
    ],
    specialties: ['Pulmonology', 'Infectious disease'],
    findings: [
      { text: 'A 34-year-old baker has coughed for nine weeks, with night sweats and 4 kg of weight lost.' },
      { text: 'Two courses of antibiotics changed nothing. She does not smoke.' },
      { text: 'The radiograph shows a shadow in the right lung.', files: ['chest_original.jpg'] },
    ],
    questions: [{ title: 'What do you rule out first?', askForRationale: true }],
    talk: [
      { by: 40, text: 'Please isolate her until three sputum samples are back.', reactions: [[52, '👍']] },
      { by: 41, text: 'If they are negative I would go straight to a CT.' },
    ],
  },
  {
    title: 'Rash three days after an antibiotic',
    type: 'CC',
    status: 'CL',
    daysAgo: 7,
    creatorId: 47,
    panelSize: 2,
    members: [[8, 'COM']],
    specialties: ['Dermatology', 'Allergy and immunology'],
    findings: [
      {
        text: 'A 29-year-old man has itching red patches on the trunk and arms. Amoxicillin was stopped yesterday.',
        files: ['rash_original.jpg'],
      },
      {
        text: 'No fever, no blisters, no swelling of the face. Mouth and eyes are clear; blood count and liver enzymes are normal.',
      },
    ],
    questions: [
      {
        title: 'Is it safe to wait at home?',
        options: ['Yes, with warning signs explained', 'No, admit for observation'],
        askForRationale: true,
        answers: [
          {
            by: 7,
            terms: ['Yes, with warning signs explained'],
            reason: 'Nothing points to a severe reaction. I would see him again in two days.',
          },
          {
            by: 49,
            terms: ['Yes, with warning signs explained'],
            reason: 'And refer him for allergy testing later, so that the label does not stick for life.',
          },
        ],
        synthesis: 'Yes, with clear warning signs: blisters, fever, a swollen face, sore eyes or mouth.',
      },
    ],
    talk: [
      {
        by: 47,
        text: 'It faded within a week. Thank you all.',
        reactions: [
          [7, '❤️'],
          [49, '🎉'],
        ],
      },
    ],
  },
];
