// Fills a signed-in page's store through the app's own workflows, without drawing a screen for each record.
import type { Page } from 'playwright-core';
import { isrlUtils } from '../src/models/isrl';
import { control, type Service } from './browser';
import type { MadeCase } from './member';

const AT_A_TIME = 32;

const inGroups = <One>(all: One[]) =>
  Array.from({ length: Math.ceil(all.length / AT_A_TIME) }, (_, group) =>
    all.slice(group * AT_A_TIME, (group + 1) * AT_A_TIME),
  );

const ask = (page: Page, type: string, payload: object) =>
  page.evaluate(
    (request) =>
      new Promise<void>((resolve, reject) => {
        const failureCallback = () => reject(new Error(`${request.type} failed.`));
        const payload = { ...request.payload, successCallback: () => resolve(), failureCallback };
        probe.store().dispatch({ ...request, payload });
      }),
    { type, payload },
  );

export const holdUsers = async (page: Page, service: Service, count: number) => {
  const ids: number[] = [];
  while (ids.length < count)
    ids.push((await control(service, 'users', { first_name: 'Ada', last_name: `Example ${ids.length}` })).id);
  for (const some of inGroups(ids)) await ask(page, 'USER:GET_FOR_IDS__REQUEST', { ids: some });
};

/** Each case as a visit leaves it: its structure, members, note and answers, and if asked for, its whole chat. */
export const holdCases = async (page: Page, cases: MadeCase[], { withChats = false } = {}) => {
  const hold = async ({ isrl, chat_uuid: chatUuid }: MadeCase) => {
    await ask(page, 'CASE:ENTER', { sagasUuid: isrl, itemIsrl: { ...isrlUtils.fromString(isrl) } });
    if (withChats) await ask(page, 'CHAT:INITIALIZE__REQUEST', { chatUuid, options: { limit: -1 } });
  };
  for (const some of inGroups(cases)) await Promise.all(some.map(hold));
};
