import { ITEM_TYPE_ENUM } from '@/base/enums';
import * as reports from '@/base/reports';
import { InstructionMessage } from '@/models/instructionMessage';
import { isrlUtils } from '@/models/isrl';
import { extractCaseHash, findCaseHash, followShortLink } from '@/runtime/links/links';

afterEach(() => vi.restoreAllMocks());

test.each([
  ['https://corvana.example/o/AbC_12?ciid=5', 'AbC_12'],
  ['https://elsewhere.example/en/o/AbC12#top', 'AbC12'],
  ['corvana://o/AbC12', 'AbC12'],
  ['https://corvana.example/demo/page', null],
  ['https://corvana.example/o/', null],
  ['{"item_hash": "AbC12"}', null],
])('%s leads to the case %s', (link, hash) => {
  expect(findCaseHash(link)).toBe(hash);
});

test('a link that ought to lead to a case is reported when it does not', () => {
  const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);
  expect(extractCaseHash('https://corvana.example/case/AbC12')).toBeNull();
  expect(extractCaseHash('no address')).toBeNull();
  expect(report.mock.calls.map(([error]) => (error as Error).message)).toEqual([
    'Could not find case hash in URL',
    'Received malformed URL to extract case hash from',
  ]);
});

test('only short links are followed, and are given up when that fails', async () => {
  const short = `${window.location.origin.replace('localhost', '127.0.0.1')}/s1a2b3c4`;
  const target = 'https://corvana.example/o/AbC12';
  const answer = (status: number) => async () => ({ status, url: target }) as Response;
  const fetch = vi.spyOn(globalThis, 'fetch');
  expect(await followShortLink(target)).toBe(target);
  expect(fetch).not.toHaveBeenCalled();
  fetch.mockImplementationOnce(answer(200));
  expect(await followShortLink(short)).toBe(target);
  fetch.mockImplementationOnce(answer(404));
  expect(await followShortLink(short)).toBe(short);
  fetch.mockRejectedValueOnce(new Error('offline'));
  expect(await followShortLink(short)).toBeNull();
});

describe('where an instruction leads', () => {
  const uuid = '7c9e6679-7425-40de-944b-e07fc1f90ae7';
  const caseIsrl = isrlUtils.toString(
    isrlUtils.create({ version: 1, serviceId: 3, classId: 128, objectUuid: uuid }),
  );
  const packIsrl = isrlUtils.create({ version: 1, serviceId: 9, classId: 204, objectUuid: uuid });
  const shown = { instruction_type: 'SHOW_CASE_DEFAULT_PAGE', top_level_item_id: uuid };
  const caseParams = { itemIsrlStr: caseIsrl, navigateToChatItemId: 12, expiringToken: 'join-me' };
  const newCase = {
    itemIsrlStr: undefined,
    createNewItem: true,
    createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE,
  };

  /** The moves of both containers, in order. */
  const follow = async (
    panes: '1' | '2',
    data: object,
    below: string[] = [],
    { isWriting, typedInto }: { isWriting?: boolean; typedInto?: { name: string; params: object } } = {},
  ) => {
    vi.resetModules();
    vi.stubEnv('EXPO_PUBLIC_PANES', panes);
    const { MainNavigationService, DetailNavigationService } = await import('@/navigation/service');
    const { openTarget } = await import('./targets');
    const moves: unknown[][] = [];
    const { noteTypedText } = await import('@/navigation/typedText');
    if (isWriting !== undefined) {
      if (isWriting) noteTypedText('message');
      const routes = [{ name: 'RootStack' }, { key: 'message', name: 'NewItemScreenModal' }];
      MainNavigationService.getRootState = () => ({ routes }) as never;
    }
    if (typedInto) {
      noteTypedText('open');
      MainNavigationService.hasRouteWithName = (name) => name === 'HomeTabNavScreen';
      const show = (service: typeof MainNavigationService, bottom: string) => {
        const routeNames = [bottom, 'CaseScreen', 'CaseScreenReplace', 'PackScreen'];
        const state = { routeNames, routes: [{ name: bottom }, { key: 'open', ...typedInto }] };
        service.getRootState = () => ({ routes: [{ name: 'AppDrawer', state }] }) as never;
      };
      show(MainNavigationService, 'HomeTabNavScreen');
      show(DetailNavigationService, 'SplashScreen');
    }
    for (const [pane, service] of Object.entries({
      detail: DetailNavigationService,
      main: MainNavigationService,
    })) {
      for (const move of ['navigate', 'push', 'reset', 'resetToRouteNames'] as const) {
        service[move] = async (...args: unknown[]) => void moves.push([pane, ...args]);
      }
    }
    const instructionMessage = InstructionMessage.fromApiData(data);
    await openTarget({
      instructionMessage,
      resetWithRouteNames: below,
      params: { ciid: '0012', et: 'join-me' },
    });
    return moves;
  };

  test.each<['1' | '2', string, object, string[], unknown[][]]>([
    ['1', 'a case', shown, [], [['main', 'CaseScreen', expect.objectContaining(caseParams)]]],
    [
      '1',
      'no case',
      { ...shown, top_level_item_id: '-1', item_isrl_str: caseIsrl },
      [],
      [['main', 'CaseScreen', expect.objectContaining(newCase)]],
    ],
    [
      '1',
      'a case over the tabs',
      shown,
      ['HomeTabNavScreen'],
      [['main', ['HomeTabNavScreen', 'CaseScreen'], [null, expect.objectContaining(caseParams)]]],
    ],
    [
      '2',
      'a case in the right pane',
      shown,
      ['SplashScreen'],
      [['detail', ['SplashScreen', 'CaseScreenReplace'], [null, expect.objectContaining(caseParams)]]],
    ],
    [
      '2',
      'a pack over the tabs',
      { instruction_type: 'SHOW_PACK', item_isrl: isrlUtils.toString(packIsrl) },
      ['SplashScreen'],
      [['main', ['HomeTabNavScreen', 'PackScreen'], [null, { packIsrlStr: isrlUtils.toString(packIsrl) }]]],
    ],
    [
      '1',
      'the settings over the tabs',
      { instruction_type: 'SHOW_USER_PREFERENCES' },
      ['HomeTabNavScreen'],
      [
        ['main', ['HomeTabNavScreen']],
        ['main', 'NotificationPreferencesModal'],
      ],
    ],
    [
      '2',
      'the tabs',
      { instruction_type: 'SHOW_HOME_PAGE' },
      ['SplashScreen'],
      [['main', ['HomeTabNavScreen']]],
    ],
  ])('with %s pane(s): %s', async (panes, _, data, below, moves) => {
    expect(await follow(panes, data, below)).toEqual(moves);
  });

  test.each([
    ['SHOW_HOME_PAGE', true, []],
    ['SHOW_HOME_PAGE', false, [['main', ['HomeTabNavScreen']]]],
    ['SHOW_CASE_DEFAULT_PAGE', true, [['main', 'CaseScreenModal', expect.anything()]]],
    ['SHOW_PACK', true, [['main', 'PackScreen', expect.anything()]]],
    ['SHOW_USER_PREFERENCES', true, [['main', 'NotificationPreferencesModal']]],
  ])('%s leaves a message that is being written where it is: %s', async (type, isWriting, moves) => {
    const data = { ...shown, instruction_type: type };
    expect(await follow('1', data, ['HomeTabNavScreen'], { isWriting })).toEqual(moves);
  });

  const asked = expect.objectContaining(caseParams);
  const inCase = (name: string) => ({ name, params: { itemIsrlStr: caseIsrl } });
  const inPack = (packIsrlStr = isrlUtils.toString(packIsrl)) => ({
    name: 'PackScreen',
    params: { packIsrlStr },
  });

  test.each<['1' | '2', string, object, string[], { name: string; params: object }, unknown[]]>([
    ['2', 'goes on', shown, [], inCase('CaseScreenReplace'), ['CaseScreenReplace', asked]],
    [
      '1',
      'goes on after it was ordered',
      shown,
      [],
      { name: 'CaseScreen', params: { itemIsrlStr: caseIsrl, forceRenavigationUuidKey: 'ordered' } },
      ['CaseScreen', expect.objectContaining({ ...caseParams, forceRenavigationUuidKey: 'ordered' })],
    ],
    [
      '2',
      'goes on in its pane',
      shown,
      ['SplashScreen'],
      inCase('CaseScreen'),
      [{ routes: [{ name: 'SplashScreen' }, { key: 'open', name: 'CaseScreen', params: asked }], index: 1 }],
    ],
    [
      '1',
      'goes on over the tabs',
      shown,
      ['HomeTabNavScreen'],
      inCase('CaseScreen'),
      [
        {
          routes: [{ name: 'HomeTabNavScreen' }, { key: 'open', name: 'CaseScreen', params: asked }],
          index: 1,
        },
      ],
    ],
    [
      '2',
      'stays below another one',
      { instruction_type: 'SHOW_PACK', item_isrl: isrlUtils.toString(packIsrl) },
      ['SplashScreen'],
      inPack('another'),
      [{ routes: [{ name: 'HomeTabNavScreen' }, { key: 'open', ...inPack('another') }, inPack()], index: 2 }],
    ],
  ])(
    'with %s pane(s), a screen in which somebody types %s',
    async (panes, _, data, below, typedInto, move) => {
      expect(await follow(panes, data, below, { typedInto })).toEqual([[expect.any(String), ...move]]);
    },
  );
});
