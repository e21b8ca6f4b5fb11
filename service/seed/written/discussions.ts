/*
 * Holds the seed's discussions as plain data: a title, an age, the people and what they said. Each
 * entry spreads one shared constant for its type and status, then adds the rest. A talk runs from
 * the oldest message to the newest, and answers to a message nest in its `replies`.
 */
import type { WrittenCase } from '../writtenCase';

/**
 * `as const` keeps `type` the literal 'D'. Widened to string it would no longer fit the union in
 * `WrittenCase`, and the spreads below would not compile.
 */
const DISCUSSION = { type: 'D', status: 'O' } as const;

/**
 * An open discussion belongs to its members alone, so everyone who writes or reacts in a talk must
 * be its creator or stand in `members`; the creator is not listed again there. Ages are fractions
 * of a day: 0.1 is 2.4 hours ago, and 4.5 is 108 hours.
 */
export const DISCUSSIONS: WrittenCase[] = [
  {
    ...DISCUSSION,
    title: 'Heart team, this week',
    daysAgo: 0.2,
    creatorId: 7,
    members: [
      [41, 'COL'],
      [44, 'COL'],
      [52, 'COL'],
    ],
    talk: [
      {
        by: 7,
        text: 'Good morning. Three patients for Thursday; the valve in bed 12 comes first.',
        reactions: [
          [41, '👍'],
          [44, '👍'],
        ],
      },
      {
        by: 44,
        text: 'Bed 4 had this run at three in the night. She slept through it.',
        files: ['ecg_original.jpg'],
        replies: [
          { by: 7, text: 'Thank you. What were her potassium and magnesium?' },
          {
            by: 44,
            text: 'Potassium 3.3, magnesium 0.62. Both replaced, and quiet since.',
            reactions: [[7, '🙏']],
          },
          { by: 52, text: 'She is on a lot of furosemide. Worth adding spironolactone?' },
        ],
      },
      {
        by: 41,
        text: 'The CT of bed 12 is read: the femoral arteries are wide enough on both sides.',
        reactions: [
          [7, '🎉'],
          [52, '🎉'],
        ],
      },
      { by: 52, text: 'I will be ten minutes late on Thursday. Please start without me.' },
    ],
  },
  {
    ...DISCUSSION,
    title: 'A question from the practice',
    daysAgo: 0.1,
    creatorId: 12,
    members: [[7, 'COL']],
    talk: [
      {
        by: 12,
        text: 'Do you have a minute? My patient with heart failure is back from your ward, and his creatinine is up by a fifth.',
      },
      { by: 7, text: 'That is expected after the new tablets. How is his potassium?' },
      { by: 12, text: '4.8, and he feels better than he has in months.', reactions: [[7, '❤️']] },
      { by: 7, text: 'Then change nothing, and check again in two weeks.' },
      { by: 12, text: 'Will do. I will send you the values.' },
    ],
  },
  {
    ...DISCUSSION,
    title: 'Northlake morning report',
    daysAgo: 4.5,
    creatorId: 43,
    members: [
      [7, 'M'],
      [45, 'COM'],
      [10, 'COM'],
    ],
    talk: [
      {
        by: 43,
        text: 'Who presents on Monday?',
        replies: [
          {
            by: 45,
            text: 'I can. A young man whose legs gave way after a big bowl of pasta.',
            reactions: [[43, '😮']],
          },
          {
            by: 10,
            text: 'Do not tell them his TSH until the end.',
            reactions: [
              [45, '😂'],
              [7, '😂'],
            ],
          },
        ],
      },
      { by: 7, text: 'Lovely. Bring the ECG.' },
    ],
  },
];
