/*
 * Counts the submitted answers to a question into a ranked list and turns that into the record one
 * reader gets. Merge votes first decide which terms count as one, then opinionsOn adds up the
 * votes, and collectiveRecord adds names, ranks and reasons. Nothing is kept between calls, so a
 * changed answer, vote or solution shows the next time it is asked for. Whether the reader may
 * know the answers is not checked here; the caller must do that first.
 */
import { isrlText } from '../../isrl';
import { isRecord } from '../../shape';
import type { State } from '../../state';
import { shownAs, withMentionsFor } from '../cases/members';
import type { User } from '../users';
import { type Answer, finalInsightOf, isCreators, isLive, type Question, termKey, termsOf } from './records';
import { rationaleRecord } from './wire';

/** One answer of the collective: a term, with all that were merged into it. */
interface Opinion {
  /**
   * The spelling that came first, or the title that the merge votes kept.
   */
  label: string;
  /** 1 when everybody put it first. */
  score: number;
  /**
   * Names with different keys only. Another spelling with the same key is not listed apart.
   */
  labels: Set<string>;
  /**
   * Holds every term counted here, also a second one by the same solver that brought no vote.
   */
  termIds: number[];
  /** Where each who named it put it, from 1 on. */
  ranks: Map<Answer, number>;
}

/** The answers that count, in the order in which they were begun. */
export const finalAnswersTo = (question: Question): Answer[] =>
  [...question.answers.values()].filter(
    (answer) => answer.status === 'F' && finalInsightOf(answer) && !isCreators(answer.solve),
  );

/**
 * The options have no fixed shape, so anything that is no list counts as empty, and entries
 * without a name are left out.
 */
export const optionsOf = ({ answer_type: { options } }: Question): string[] =>
  (Array.isArray(options) ? options : [])
    .filter(isRecord)
    .flatMap(({ name }) => (typeof name === 'string' && name ? name : []));

export const acceptedOf = ({ solutions }: Question) => solutions.filter(({ status }) => status === 'A');

/** Gives for each term the one under which it is counted. */
function mergerOf({ merge_votes }: Question) {
  // From the key of a merged term to the title it went into. That title may itself have been
  // merged later, so the links can form a chain.
  const mergedInto = new Map<string, string>();
  // Walks the chain to its end. It does end, because the loop below links only two ends whose keys
  // differ.
  const follow = (title: string): string => {
    const next = mergedInto.get(termKey(title));
    return next === undefined ? title : follow(next);
  };
  for (const { term_1, term_2 } of merge_votes) {
    // Both sides are followed first. After Gout and Podagra, Podagra leads to Gout; a later vote
    // for Podagra and Gout then gives Gout on both sides and adds no link. Without this the two
    // would point at each other and follow would never return.
    const [kept, merged] = [follow(term_1), follow(term_2)];
    if (termKey(kept) !== termKey(merged)) mergedInto.set(termKey(merged), kept);
  }
  return follow;
}

/** The best first. Each solver gives a whole vote to their first term, half of one to the second, and so on. */
export function opinionsOn(question: Question): Opinion[] {
  const merged = mergerOf(question);
  const opinions = new Map<string, Opinion>();
  // Finds the opinion under which a title counts, or starts one with no votes. Calling it for its
  // effect alone is enough to get a title listed.
  const opinionOf = (title: string) => {
    const label = merged(title);
    const opinion: Opinion = opinions.get(termKey(label)) ?? {
      label,
      score: 0,
      labels: new Set([label]),
      termIds: [],
      ranks: new Map(),
    };
    if (termKey(title) !== termKey(label)) opinion.labels.add(title);
    opinions.set(termKey(label), opinion);
    return opinion;
  };

  // The choices and the intended answer are listed even if nobody took them.
  const intended = acceptedOf(question).filter(({ is_creator_solution }) => is_creator_solution);
  // Done before the answers are counted. The map keeps this order and the sort is stable, so at
  // equal scores these stand above terms that only solvers named.
  for (const title of [...optionsOf(question), ...intended.map(({ term }) => term)]) opinionOf(title);

  const answers = finalAnswersTo(question);
  for (const answer of answers) {
    for (const [index, { id, title }] of termsOf(finalInsightOf(answer)).entries()) {
      const opinion = opinionOf(title);
      opinion.termIds.push(id);
      // After a merge one solver may have named the same opinion twice. Terms come in order, so
      // the better rank is already set and the second brings no further vote.
      if (opinion.ranks.has(answer)) continue;
      opinion.ranks.set(answer, index + 1);
      // Dividing by the number of answers keeps the score within 1. With four answers, a term in
      // second place adds 1 / 2 / 4 = 0.125.
      opinion.score += 1 / (index + 1) / answers.length;
    }
  }
  return [...opinions.values()].sort((a, b) => b.score - a.score);
}

/**
 * What is shown of a solver depends on the reader, so this record must not be reused for another
 * one.
 */
function respondentRecord(state: State, reader: User, { solve }: Answer) {
  const { id, name, image_url, is_anonymous } = shownAs(state, solve.item, reader, solve.agent_isrl);
  // Even a specialty would give an anonymous solver away.
  if (is_anonymous) return { id, is_anonymous };
  // A solve without a user falls back to 0. Where no user is found, the role, association and
  // specialty simply stay undefined.
  const user = state.users.get(solve.user_id ?? 0);
  // The alternative text is made of initials: 'Ada Lovelace' becomes 'AL'.
  return {
    id,
    full_name: name,
    image_url,
    image_alt_text: name.replace(/(\S)\S*\s*/g, '$1'),
    role: user?.current_affiliation?.role,
    association: user?.current_affiliation?.association.name,
    specialty: user?.specialty,
    has_joined_pilot: user?.cvn_pilot_status === 'J',
    is_anonymous,
  };
}

export function collectiveRecord(state: State, reader: User, question: Question) {
  // Built once per answer, so the ids used as keys further down are the same as those in the list
  // of collaborators.
  const respondents = new Map(
    finalAnswersTo(question).map((answer) => [answer, respondentRecord(state, reader, answer)]),
  );
  const opinions = opinionsOn(question);
  const accepted = acceptedOf(question).map(({ term }) => termKey(term));
  // An own answer that is unfinished, or the creator's, has no rank in the opinions, so
  // user_ranking becomes null for it.
  const own = question.answers.get(reader.isrl);

  const idOf = (answer: Answer) => respondents.get(answer)?.id;
  const byRespondent = <Value>({ ranks }: Opinion, valueFor: (answer: Answer, rank: number) => Value) =>
    Object.fromEntries([...ranks].map(([answer, rank]) => [idOf(answer), valueFor(answer, rank)]));
  const reasonsOf = ({ rationales }: Answer) =>
    rationales.filter((one) => isLive(one) && (one.text || one.entity));
  // Counts from 1 in the order of the accepted solutions. A term that is not among them gives -1 +
  // 1 = 0, which becomes null. Merged names count too, so an opinion is right if one of its labels
  // is.
  const solutionRankOf = ({ labels }: Opinion) => {
    const keys = [...labels].map(termKey);
    return accepted.findIndex((key) => keys.includes(key)) + 1 || null;
  };

  // Elements and garnishes belong together by their index, so both must be made from the same
  // sorted opinions. list_ranking counts from 0, the other two rankings from 1.
  return {
    metadata: {
      question_id: question.id,
      question_title: withMentionsFor(question.item, reader, question.title),
      context_isrl: question.item.isrl,
    },
    data: {
      collaborators: [...respondents.values()],
      elements: opinions.map((opinion) => ({
        label: opinion.label,
        score: Math.round(opinion.score * 100) / 100,
        max_score: 1,
        collaborator_ids: [...opinion.ranks.keys()].map(idOf),
        insight_elements: opinion.termIds.map((id) => isrlText('insightElement', id)),
        subelements: [...opinion.labels].map((label) => ({ label })),
        id_to_ranks: byRespondent(opinion, (_, rank) => [rank]),
        id_to_num_answers: byRespondent(opinion, (answer) => termsOf(finalInsightOf(answer)).length),
      })),
    },
    garnishes: opinions.map((opinion, index) => ({
      list_ranking: index,
      solution_ranking: solutionRankOf(opinion),
      user_ranking: (own && opinion.ranks.get(own)) ?? null,
      user_id_to_rationales: byRespondent(opinion, (answer) =>
        reasonsOf(answer).map((one) => rationaleRecord(state, reader, one)),
      ),
    })),
  };
}
