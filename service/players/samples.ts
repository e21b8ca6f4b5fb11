// What the made-up AIs, experts and colleagues have to say: prepared answers, chosen by the words of a question.

import { plainTextOf, textOf } from '../areas/cases/notes';
import type { Case } from '../areas/cases/records';
import { setSynthesis } from '../areas/insights/answering';
import { opinionsOn, optionsOf } from '../areas/insights/collective';
import type { Question } from '../areas/insights/records';
import type { WholeAnswer } from '../areas/insights/writing';
import { wordsOf } from '../areas/search';
import { isrlText } from '../isrl';
import { COMPLAINTS, type Complaint } from '../seed/complaints';
import type { Service } from '../service';

export const DISCLAIMER = 'This is a sample answer of the local service, and no medical opinion.';

const UNPREPARED = ['History and examination', 'Specialist consultation'];
export const WHY_UNPREPARED =
  'Answers are prepared only for common complaints, such as chest pain, a fever or a rash.';

const DENIED = /\b(no|not|without|denies)\b[^.,;?]*/gi;
const ASKS_FOR_TESTS = /\b(tests?|work-?\s?up|investigat|labs?\b|imaging|confirm)/i;
const ASKS_FOR_TREATMENT =
  /\b(treat|therap|manag|prescri|what (\w+ ){1,2}(do|give|start)\b|which (drug|antibiotic|medic))/i;

/** How many words of the text speak for the complaint. A longer cue is also found with an ending. */
function fitOf({ cues }: Complaint, text: string) {
  const words = ` ${wordsOf(text.replace(DENIED, '')).join(' ')} `;
  return cues
    .filter((cue) => words.includes(cue.length > 4 ? ` ${cue}` : ` ${cue} `))
    .reduce((sum, cue) => sum + cue.split(' ').length, 0);
}

/** What is asked counts most, but a follow-up leans on what its case is about. */
export function complaintIn(asked: string, { note }: Case, context = ''): Complaint | undefined {
  const [own, around] = [plainTextOf(asked), `${textOf(note)}. ${context}`];
  return COMPLAINTS.map((complaint) => ({
    complaint,
    fit: 5 * fitOf(complaint, own) + 2 * fitOf(complaint, note.title) + fitOf(complaint, around),
  }))
    .filter(({ fit }) => fit > 0)
    .sort((a, b) => b.fit - a.fit)[0]?.complaint;
}

function preparedFor({ title, item, note_isrl }: Question) {
  const attached = item.side_notes.filter(({ uuid }) => isrlText('note', uuid) === note_isrl);
  const complaint = complaintIn(title, item, attached.map((note) => textOf(note)).join(' '));
  if (!complaint) return { terms: UNPREPARED, why: WHY_UNPREPARED };
  const { name, diagnoses, tests, treatments } = complaint;
  if (ASKS_FOR_TESTS.test(title)) return { terms: tests, why: `The usual first tests for ${name}.` };
  if (ASKS_FOR_TREATMENT.test(title))
    return { terms: treatments, why: `The usual treatment if this is: ${diagnoses[0]}.` };
  return { terms: diagnoses, why: `The usual causes of ${name}.` };
}

/** Leans to what others have said, as colleagues do; `turn` makes each one's a little different. */
export function sampleAnswer(question: Question, turn: number): WholeAnswer {
  const named = opinionsOn(question).map(({ label }) => label);
  if (optionsOf(question).length > 0) return { terms: named.slice(0, 1), reason: DISCLAIMER };
  const { terms, why } = preparedFor(question);
  if (question.answer_type.type === 'FFT')
    return { terms: [`I would think of: ${terms.join(', ')}.`], reason: DISCLAIMER };

  const isLed = named.length > 0 && !terms.includes(named[0] ?? '');
  const [first = '', ...rest] = isLed ? named : terms;
  const second = rest.at(turn % Math.max(rest.length, 1)) ?? [];
  return {
    terms: (turn % 3 === 2 ? [second, first] : [first, second]).flat(),
    reason: isLed ? DISCLAIMER : `${why} ${DISCLAIMER}`,
  };
}

/** Sums the answers up, and gives the message that tells it. */
export const synthesize = (service: Service, question: Question) =>
  `${setSynthesis(service, question)}\n\n${DISCLAIMER}`;
