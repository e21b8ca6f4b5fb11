/*
 * Ties the questions and answers into the service: the state they start with, their routes, and
 * what happens to them when a case or its members change. The listeners work on the maps that seed
 * sets up. A copied case gets fresh questions, while a moved question stays the same object and
 * takes its submitted answers along. A move comes in two steps, caseMoving before it and caseMoved
 * after it.
 */
import type { Listeners } from '../../happenings';
import type { Area } from '../../router';
import { enrol, shownAs } from '../cases/members';
import { isCommunity } from '../cases/records';
import { hasRole, rankOf } from '../cases/rights';
import { pushCollective } from './answering';
import { answerRoutes } from './answerRoutes';
import { finalAnswersTo } from './collective';
import { plantQuestions } from './plant';
import { draftQuestion, questionRoutes } from './questionRoutes';
import { rationaleRoutes } from './rationaleRoutes';
import { addQuestion, beginSolve, fileQuestion, isLive, questionsOf } from './records';
import { reportRoutes } from './reportRoutes';
import { passOn } from './rights';
import { solveRoutes } from './solveRoutes';
import { addSolution, addTeachingPoint } from './writing';

const on: Listeners = {
  caseCreated({ state }, { item, by, questions }) {
    for (const dict of questions) draftQuestion(state, item, by, dict);
  },
  // The questions and what the author says to them, but nobody's answers.
  caseCopied({ state }, { from, item, by }) {
    for (const original of questionsOf(state, from.uuid)) {
      const { title, answer_type, ask_for_rationale } = original;
      // The copy starts as a draft of the person who copies. It is put to solvers by
      // caseStatusChanged once its case leaves 'DR'.
      const copy = addQuestion(state, item, {
        title,
        answer_type,
        ask_for_rationale,
        status: 'D',
        creator_isrl: by.isrl,
      });
      // Solutions and teaching points give the answer away, so they are copied only for someone
      // with the role 'COL' in the original case.
      if (!hasRole(from, by, 'COL')) continue;
      for (const { term, status, is_creator_solution } of original.solutions.filter(
        (one) => one.status === 'A',
      ))
        addSolution(state, copy, { term, status, is_creator_solution, author_isrl: by.isrl });
      for (const { text, entity } of original.teaching_points.filter(isLive))
        addTeachingPoint(state, copy, by.isrl, { text, entity });
    }
  },
  caseMoving({ state }, moving) {
    // Unknown ids drop out, and the first known question decides. If it no longer lies in the
    // source case it has been moved already, and the case it lies in now is reported as the
    // target.
    const [question] = moving.questionIds.flatMap((id) => state.questions.get(id) ?? []);
    if (question && question.item !== moving.from) moving.movedTo = question.item;
  },
  caseMoved({ state }, { from, item, by, questionIds }) {
    // Ids of questions from other cases are ignored. The filter also makes a new array, so filing
    // a question elsewhere does not disturb the loop.
    for (const question of questionsOf(state, from.uuid).filter(({ id }) => questionIds.includes(id))) {
      // Only submitted answers of solvers come along. Unfinished ones and the creator's are
      // dropped when the map is rebuilt below.
      const counted = finalAnswersTo(question);
      // Must be read before the question is filed. With two questions in the target, at 0 and 1,
      // the length gives 2, the next free place.
      question.position = questionsOf(state, item.uuid).length;
      question.is_aside = false;
      fileQuestion(state, question, item);
      question.answers = new Map(counted.map((answer) => [answer.solve.agent_isrl, answer]));
      for (const answer of counted) {
        const { agent_isrl, status, finalized_at } = answer.solve;
        // Whoever answered anonymously stays so.
        enrol(state, item, agent_isrl, 'S', {
          is_anonymous: shownAs(state, from, by, agent_isrl).is_anonymous,
        });
        // The answer has to point at a solve in the new case, because its author's name and
        // anonymity are looked up through solve.item. The old status and time are carried over, so
        // a finished solve stays finished.
        answer.solve = Object.assign(beginSolve(state, item, agent_isrl), { status, finalized_at });
      }
    }
  },
  // A case that leaves its draft puts its questions to the solvers.
  caseStatusChanged({ state }, { item, before }) {
    if (before !== 'DR') return;
    // A question with a blank title keeps the status it had.
    for (const question of questionsOf(state, item.uuid)) if (question.title.trim()) question.status = 'F';
  },
  // Leaving and coming back as a solver must not pay for answers that one has read.
  memberRemoved({ state }, { item, member }) {
    if (member.kind === 'user' && isCommunity(item) && rankOf(member.role) > rankOf('S'))
      passOn(state, item, { id: member.agent_id });
  },
  // A respondent may have hidden their name, or shown it.
  memberChanged(service, { item, member }) {
    // Only where this member's submitted answer may show is the collective sent again.
    for (const question of questionsOf(service.state, item.uuid))
      if (question.answers.get(member.member_isrl)?.status === 'F') pushCollective(service, question);
  },
};

export const insights: Area = {
  // The rest of the area reads these maps without testing whether they exist, so a new store has
  // to be set up here as well.
  seed(state) {
    state.questions = new Map();
    state.questionsOfCase = new Map();
    state.solvesOfCase = new Map();
    state.solvesOfUser = new Map();
    state.answers = new Map();
    state.insights = new Map();
    state.passes = new Set();
    state.rationales = new Map();
    state.reports = [];
    state.lastInsightId = 0;
  },
  plant: plantQuestions,
  routes: [...solveRoutes, ...questionRoutes, ...answerRoutes, ...rationaleRoutes, ...reportRoutes],
  commands: { 'GET /control/reports': ({ state }) => state.reports },
  on,
};
