/*
 * Runs the pack reducer and reads its state back through the selectors, without a store or a
 * service. The tests share one starting state and derive new states from it, which works because
 * the reducer leaves its input unchanged.
 */
import { createAgentIsrl } from '@/models/agent';
import { Pack, PackCategory } from '@/models/pack';
import { packActions } from './actions';
import { packSelectors } from './selectors';
import { packReducer } from './slice';

/**
 * The identifier depends on `id` alone, so `pack(1, 'Solved')` replaces `pack(1)` instead of
 * standing beside it.
 */
const pack = (id: number, title = `Pack ${id}`) =>
  Pack.fromJS({ isrl: createAgentIsrl(300, id), contextIsrl: createAgentIsrl(301, id), title });
const category = (name: string, ...packs: Pack[]) => PackCategory.fromJS({ name, packs });

const titles = (PACK: ReturnType<typeof packReducer>) =>
  packSelectors
    .getPackCategories({ PACK })
    .map(({ name, packs }) => `${name}: ${packs.map(({ title }) => title).join()}`);

const packCategories = [category('Heart', pack(1), pack(2)), category('New', pack(2)), category('Soon')];
const all = packReducer(undefined, packActions.setPacks({ packCategories }));

test('categories show their packs, also one that was changed since', () => {
  expect(titles(all)).toEqual(['Heart: Pack 1,Pack 2', 'New: Pack 2', 'Soon: ']);
  const changed = packReducer(all, packActions.setPack({ pack: pack(1, 'Solved') }));
  expect(titles(changed)).toEqual(['Heart: Solved,Pack 2', 'New: Pack 2', 'Soon: ']);
  const [before, after] = [all, changed].map((PACK) => packSelectors.getPackCategories({ PACK }));
  // `toBe` asks for the very same object: 'New' holds just pack 2, which did not change, and a
  // mere copy would be drawn again.
  expect(after?.[1]).toBe(before?.[1]);
});

test('a search for some packs adds them, and leaves the categories alone', () => {
  const found = packActions.setPacks({
    packCategories: [category('Partner', pack(3))],
    filters: { context_isrls: ['x'] },
  });
  const PACK = packReducer(all, found);
  expect(titles(PACK)).toEqual(titles(all));
  // Built apart from the pack's own identifier object, so the match must go by value.
  const of = { contextIsrl: createAgentIsrl(301, 3) };
  expect(packSelectors.getPackByContextIsrl({ PACK }, of)?.title).toBe('Pack 3');
  expect(packSelectors.getPackByContextIsrl({ PACK: all }, of)).toBeNull();
});
