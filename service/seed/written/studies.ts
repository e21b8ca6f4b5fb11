/*
 * Holds the training cases of a study pack as plain data. Each case spreads one constant for what
 * the pack has in common, and its question spreads another for the wording, so a case adds only
 * its findings, accepted terms, answers and teaching points. Answers refer to the findings by
 * count: a `findingsSeen` of 2 means that the third was not yet revealed.
 */
import type { WrittenCase } from '../writtenCase';

/**
 * Here the creator is shared too, so a case that leaves out `creatorId` still satisfies
 * `WrittenCase`. `as const` is needed for `type`, which must stay the literal 'TC'.
 */
const PACK = { type: 'TC', status: 'PUB', pack: 'Zenlo study', creatorId: 9 } as const;
/**
 * Needs no `as const`, because `WrittenQuestion` takes any string and boolean here. It is spread
 * into a new object for each question, so `accepted` and `answers` never end up on the shared one.
 */
const DIAGNOSIS = { title: 'What is the most likely diagnosis?', askForRationale: true };

/** Training cases after which the research partner asks its questions. */
export const STUDY_CASES: WrittenCase[] = [
  {
    ...PACK,
    title: 'The room spins when she turns in bed',
    daysAgo: 27,
    specialties: ['Neurology', 'Otolaryngology'],
    findings: [
      { text: 'A 62-year-old florist has been dizzy several times a day for a week.' },
      { text: 'The room spins for half a minute when she turns over or looks up. Her hearing is as ever.' },
      {
        text: 'Gait and cranial nerves are normal. Lying back with the head to the right brings on a brief, upbeating and torsional nystagmus.',
      },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Benign paroxysmal positional vertigo'],
        answers: [
          {
            by: 43,
            terms: ['Benign paroxysmal positional vertigo', 'Migraine'],
            reason: 'Short spells, each set off by a movement of the head.',
            findingsSeen: 2,
          },
          { by: 45, terms: ['Vestibular neuritis', 'Benign paroxysmal positional vertigo'], findingsSeen: 1 },
        ],
        teachingPoints: [
          {
            text: 'The Epley maneuver ends it in most people within minutes. Sedatives and scans add nothing.',
          },
        ],
      },
    ],
  },
  {
    ...PACK,
    title: 'A red ring after the holidays',
    daysAgo: 29,
    specialties: ['Infectious disease', 'Dermatology'],
    findings: [
      { text: 'A 44-year-old accountant has felt tired and achy for five days.' },
      { text: 'Two weeks ago he camped in the woods of New England. He remembers no bite.' },
      {
        text: 'Behind one knee is a flat red patch of 12 cm that is paler in the middle. It grows every day, and hardly itches.',
      },
    ],
    questions: [
      {
        ...DIAGNOSIS,
        accepted: ['Lyme disease'],
        answers: [
          {
            by: 40,
            terms: ['Lyme disease', 'Influenza'],
            reason: 'A summer flu after the woods: look at all of the skin.',
            findingsSeen: 2,
          },
          { by: 47, terms: ['Lyme disease', 'Cellulitis'], reason: 'Cellulitis would hurt.' },
        ],
        teachingPoints: [
          {
            text: 'Erythema migrans is treated on sight, with ten days of doxycycline. Antibodies are often still negative.',
          },
        ],
      },
    ],
  },
];
