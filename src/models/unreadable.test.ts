/*
 * Imports the models of this folder and the search results, and checks that one malformed record
 * in a list does not cost the records beside it.
 */
import { readdirSync } from 'node:fs';
import { toSnakeKeys } from '@/base/keyCase';
import * as searchResults from '@/domain/search/results';

interface Model {
  fromJS(data: object): object;
  fromApiDataList(list: unknown[]): object[];
}

/**
 * `\w` matches no dot, so `user.ts` gives `user`, while `unreadable.test.ts` gives nothing and the
 * test does not import itself.
 */
const names = readdirSync(__dirname).flatMap((file) => /^(\w+)\.ts$/.exec(file)?.[1] ?? []);
const modules: object[] = await Promise.all(names.map((name) => import(`../models/${name}.ts`)));
const models = [...modules, searchResults].flatMap((module) =>
  Object.entries(module).filter((entry): entry is [string, Model] => Boolean(entry[1]?.fromApiDataList)),
);

const MISFITS = ['?', 7, true, {}, { isrl: '?' }, [null, 7, '?'], [{ isrl: '?' }]];

/** Each field in turn, also under the name by which some services send the text of an identifier. */
const misfitsFor = (model: Model) =>
  Object.keys(model.fromJS({})).flatMap((name) =>
    MISFITS.flatMap((misfit) => [{ [name]: misfit }, { [`${name}String`]: misfit }]),
  );

test.each(models)('whatever one %s holds, those beside it are read', (_name, model) => {
  for (const misfit of [...MISFITS, ...misfitsFor(model).map((data) => toSnakeKeys(data))]) {
    const list = model.fromApiDataList([{}, misfit, {}]);
    // Two is the count of the empty records around the misfit, which itself may be kept or
    // dropped.
    expect(list.length, JSON.stringify(misfit)).toBeGreaterThanOrEqual(2);
  }
});
