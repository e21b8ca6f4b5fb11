/*
 * Groups seeded cases into packs and describes them to a reader. Planting builds the packs case by
 * case in state.packs; the routes then work out a fresh record for each request, from the cases
 * this reader may see and the solves stored at that moment. Two readers can therefore get
 * different counts, credits and solvers for the same pack.
 */
import { isrlText, readIsrlOf } from '../isrl';
import { found } from '../refusal';
import { type Area, get } from '../router';
import { fixedUuid } from '../seed/ids';
import { FEATURED, PACK_FACTS, PARTNER_SURVEY, type PackFacts } from '../seed/packs';
import { TAG_VLM } from '../seed/tagIds';
import type { State } from '../state';
import { isHiddenFrom, memberWithIsrl } from './cases/members';
import { addTag, type Case } from './cases/records';
import { caseOfUuid, maySee } from './cases/rights';
import { MARKET_CASES, sumOfCredits } from './cme';
import { insightStatusOf, type Solve, solvesOfCase } from './insights/records';
import { page } from './pages';
import { plainId } from './tags';
import type { User } from './users';

interface Pack extends PackFacts {
  id: string;
  title: string;
  creatorId: number;
  /** In the order in which to solve them. */
  cases: Case[];
}

declare module '../state' {
  interface State {
    packs: Map<string, Pack>;
  }
}

export const PACK = `${MARKET_CASES}/pack/{isrl}`;
const RECENT = 5;
/**
 * For titles that PACK_FACTS does not know. Without an id of its own, such a pack gets one from
 * its title.
 */
const CUSTOM: PackFacts = { type: 'C', desc: '', categories: [FEATURED] };

/**
 * The map has text keys, so the id that was read is turned into text first.
 */
export const packOfIsrl = (state: State, isrl: string) =>
  found(state.packs.get(`${readIsrlOf('pack', isrl)}`), 'Pack');
export const casesOfPack = ({ cases }: Pack, reader: User) => cases.filter((item) => maySee(item, reader));

/**
 * Gives undefined where no user is found, which packRecord uses to drop such solvers from its
 * list.
 */
function summaryOf(state: State, id?: number) {
  const user = state.users.get(id ?? 0);
  return (
    user && {
      id: user.id,
      name: user.full_name,
      media_url: user.profile_photo?.url,
      role: user.current_affiliation?.role,
      association: user.current_affiliation?.association?.name,
      specialty: user.specialty,
      has_joined_pilot: user.cvn_pilot_status === 'J',
    }
  );
}

function packRecord(state: State, reader: User, pack: Pack) {
  const cases = casesOfPack(pack, reader);
  const solved = cases.filter(({ uuid }) => insightStatusOf(state, uuid, reader.id) === 'F');
  const created = cases.filter(({ creator_id }) => creator_id === reader.id);
  // Newest first, since the dates are compared as text. flatMap has made a new list, so sorting
  // does not disturb the stored ones; the template strings let a missing date be compared without
  // an error.
  const solves = cases
    .flatMap(({ uuid }) => solvesOfCase(state, uuid))
    .sort((a, b) => `${b.finalized_at}`.localeCompare(`${a.finalized_at}`));
  // Solvers who are no members of the case, or are hidden from this reader, still count in
  // num_solvers but are not shown by name.
  const isNamed = ({ item, agent_isrl }: Solve) => {
    const member = memberWithIsrl(item, agent_isrl);
    return member && !isHiddenFrom(member, reader);
  };
  // A set keeps the first place of each id, so somebody who solved three cases counts once and
  // stands where their latest solve does.
  const solversOf = (some: Solve[]) => [...new Set(some.map(({ user_id }) => user_id))];
  return {
    id: pack.id,
    isrl: isrlText('pack', pack.id),
    context_isrl: pack.tagId ? isrlText('tag', plainId(pack.tagId)) : null,
    creator: summaryOf(state, pack.creatorId),
    title: pack.title,
    desc: pack.desc,
    media_url: pack.media_url,
    post_solve_url: pack.post_solve_url,
    status: 'A',
    type: pack.type,
    num_items: cases.length,
    agent_num_solved: solved.length,
    agent_num_created: created.length,
    agent_num_interacted: solved.length + created.length,
    num_solvers: solversOf(solves).length,
    recent_solvers: solversOf(solves.filter(isNamed))
      .slice(0, RECENT)
      .flatMap((id) => summaryOf(state, id) ?? []),
    num_cme_credits: sumOfCredits(cases),
    agent_num_cme_credits_potential: sumOfCredits(cases) - sumOfCredits([...solved, ...created]),
  };
}

// Pairs of name and value under their positions. The whole list is the answer to all of them.
const POSITIONAL = { 0: 'texts?', 1: 'texts?', 2: 'texts?', '0[][context_isrls][]': 'text?' } as const;

export const packs: Area = {
  seed(state) {
    state.packs = new Map();
  },
  plant(state, { pack: title, isDaily, creatorId }, caseUuid) {
    const item = caseOfUuid(state, caseUuid);
    // Comes before the check of the title, because a daily case need not belong to a pack.
    if (isDaily) addTag(item, TAG_VLM);
    if (!title) return;
    const facts = PACK_FACTS[title] ?? CUSTOM;
    // The same title always leads to the same id, which is how later cases find the pack that the
    // first one created.
    const id = facts.id ?? fixedUuid(`pack ${title}`);
    // The first case planted decides the creator of the pack; later ones only join it.
    const pack = state.packs.get(id) ?? { ...facts, id, title, creatorId, cases: [] };
    state.packs.set(id, pack);
    // The order of planting becomes the order of solving.
    pack.cases.push(item);
    if (pack.tagId) addTag(item, pack.tagId);
  },
  routes: [
    get(`${MARKET_CASES}/pack`, { query: POSITIONAL }, ({ state, me }) => {
      const all = [...state.packs.values()];
      // Categories appear in the order in which the packs first name them. A pack with two
      // categories is listed under both, and one without visible cases stays in the list with 0
      // items.
      return [...new Set(all.flatMap(({ categories }) => categories))].map((name) => {
        const own = all
          .filter(({ categories }) => categories.includes(name))
          .map((pack) => packRecord(state, me, pack));
        return { name, packs: own, cme_available: own.reduce((sum, pack) => sum + pack.num_cme_credits, 0) };
      });
    }),
    get(PACK, {}, ({ state, me, params }) => packRecord(state, me, packOfIsrl(state, params.isrl))),
    get(
      PARTNER_SURVEY,
      {
        open: true,
        query: {
          caseID: 'text?',
          userID: 'text?',
          diaN: 'count?',
          ...Object.fromEntries(Array.from({ length: 20 }, (_, at) => [`dia${at + 1}`, 'text?' as const])),
        },
      },
      ({ query }) =>
        page('Zenlo survey', `Here the research partner would ask about your ${query.diaN ?? 0} answer(s).`),
    ),
  ],
};
