import { PromiseExt, sleep } from './sleep';

const failAfter = (milliseconds: number) => sleep(milliseconds).then(() => Promise.reject(milliseconds));

test('the first promise to succeed wins; when all fail, their reasons come in the order of failing', async () => {
  expect(await PromiseExt.first([failAfter(0), sleep(5).then(() => 'well'), failAfter(1)])).toBe('well');
  await expect(PromiseExt.first([failAfter(9), failAfter(0)])).rejects.toEqual([0, 9]);
  await expect(PromiseExt.first([])).rejects.toEqual([]);
});
