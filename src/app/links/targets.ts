import { CommonActions, type NavigationState, type PartialState } from '@react-navigation/native';
import { hasTwoPanes } from '@/base/device/panes';
import { ClassId, InstructionType, ITEM_TYPE_ENUM, ServiceId } from '@/base/enums';
import { chatSelectors } from '@/domain/chats/selectors';
import type { InstructionMessage } from '@/models/instructionMessage';
import { isrlUtils } from '@/models/isrl';
import { COMPOSERS, isComposer } from '@/navigation/composers';
import { coversHold, uncoverPanes } from '@/navigation/covers';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService, type NavigationService } from '@/navigation/service';
import { navigatorWithRoutes } from '@/navigation/stateTree';
import { subjectOf } from '@/navigation/subject';
import { holdsTypedText } from '@/navigation/typedText';
import { KvoParam, type ProcessInstructionMessage } from '@/runtime/links/actions';
import { StoreSingletons } from '@/runtime/store/handles';

const NO_ITEM = '-1';
const HOME = DEFAULT_LOGGED_IN_ROUTE_NAME;

/** Where an instruction leads, and what goes below it when the screens before it are left. */
export interface Target {
  route: RouteName;
  params?: Record<string, unknown>;
  open: (target: Target, below: readonly RouteName[]) => Promise<unknown>;
}

/** The case's id, unless the instruction is about none. */
export const topLevelItemIdOf = (message?: InstructionMessage | null): string | undefined => {
  const id = message?.topLevelItemId;
  return id && String(id) !== NO_ITEM ? id : undefined;
};

const itemIsrlStrOf = (message: InstructionMessage): string | undefined => {
  const objectUuid = topLevelItemIdOf(message);
  if (message.topLevelItemId && !objectUuid) return undefined;
  if (message.itemIsrlStr || !objectUuid) return message.itemIsrlStr || undefined;
  const { ITEM: serviceId } = ServiceId;
  return isrlUtils.toString(isrlUtils.create({ version: 1, serviceId, classId: ClassId.ITEM, objectUuid }));
};

const textParam = ({ params }: ProcessInstructionMessage, name: string): string | undefined => {
  const value = params?.[name];
  return typeof value === 'string' && value ? value : undefined;
};

const numberParam = (payload: ProcessInstructionMessage, name: string): number | undefined => {
  const value = Number.parseInt(textParam(payload, name) ?? '', 10);
  return Number.isNaN(value) ? undefined : value;
};

/** Without a case to show, the screen begins a new one. */
const caseParams = (payload: ProcessInstructionMessage) => {
  const itemIsrlStr = payload.instructionMessage ? itemIsrlStrOf(payload.instructionMessage) : undefined;
  const { packIsrl, enterMethod } = payload;
  return {
    itemIsrlStr,
    createNewItem: !itemIsrlStr,
    createNewItemType: itemIsrlStr ? undefined : ITEM_TYPE_ENUM.COMMUNITY_CASE,
    itemEnterMethod: enterMethod,
    packIsrlStr: packIsrl?.classId ? isrlUtils.toString(packIsrl) : undefined,
    navigateToChatItemId: numberParam(payload, KvoParam.CHAT_ITEM_ID),
    expiringToken: textParam(payload, KvoParam.EXPIRING_TOKEN),
  };
};

/** What is being written waits below whatever is opened, also below the case over which it is written. */
const isWriting = () => COMPOSERS.some(MainNavigationService.hasRouteWithName) || coversHold();
const holdsMessage = () => {
  const state = StoreSingletons.store?.getState();
  return coversHold() || (isWriting() && Boolean(state && chatSelectors.holdsNewMessage(state)));
};

type Route = PartialState<NavigationState>['routes'][number];

/** What is open in a pane. During the way in there is nothing to keep: its fields have done their work. */
const openScreens = (pane: NavigationService, names: RouteName[]) =>
  MainNavigationService.hasRouteWithName(HOME)
    ? ((navigatorWithRoutes(pane.getRootState(), names)?.routes ?? []) as Route[])
    : [];

/** The two routes of a case differ only in how it comes in. */
const kindOf = (route: string) => route.replace(/Replace$/, '');

const findSame = (screens: Route[], { route, params }: Target) =>
  screens.findLast(
    (one) => kindOf(one.name) === kindOf(route) && subjectOf(one.params) === subjectOf(params),
  );

/** In place of all that its pane shows, but for screens in which somebody has typed: these lie between the two. */
const openOver = (pane: NavigationService, below: readonly RouteName[], target: Target) => {
  const { route, params } = target;
  const held = openScreens(pane, [...below, route]).filter(holdsTypedText);
  if (held.length === 0)
    return pane.resetToRouteNames([...below, route], [...below.map(() => null), params ?? null]);
  const bottom = below.map((name) => held.find((one) => one.name === name) ?? { name });
  // It goes on with what was typed there.
  const same = findSame(held, target);
  const between = held.filter((one) => !bottom.includes(one) && one !== same);
  const all = [...bottom, ...between, { name: route, ...same, params }];
  return pane.reset({ routes: all, index: all.length - 1 });
};

/** Back to a screen that is open already, unless something is being written over it: then it comes on top of that. */
const goTo = (pane: NavigationService, target: Target) => {
  const screens = openScreens(pane, [target.route]);
  const same = findSame(screens, target);
  const name = (same?.name ?? target.route) as RouteName;
  // A case that has just been ordered is known by this as well.
  const { forceRenavigationUuidKey } = (same?.params ?? {}) as Record<string, unknown>;
  const params = { ...target.params, forceRenavigationUuidKey };
  const above = same ? screens.slice(screens.indexOf(same) + 1) : [];
  const isCovered = above.some((one) => holdsTypedText(one) || isComposer(one));
  // As a push would, but that leaves it below what lies over the whole pane.
  return isCovered ? pane.dispatch(CommonActions.navigate(name, params)) : pane.navigate(name, params);
};

/** Cases open beside the tabs where there is room. */
const openCase: Target['open'] = async (target, below) => {
  if (isWriting())
    return goTo(MainNavigationService, { ...target, route: NAVIGATOR_ROUTE_NAMES.CASE_SCREEN_MODAL });
  await uncoverPanes();
  const pane = activeNavigationService;
  return below.length > 0 ? openOver(pane, below, target) : goTo(pane, target);
};

/** Everything else belongs to the main screens, which always have the tabs at the bottom. */
const openOverTabs: Target['open'] = (target, below) => {
  const { route, params } = target;
  // Going there would close the message. It opens below, and is seen when that is done.
  if (holdsMessage()) return MainNavigationService.push(route, params);
  if (below.length === 0) return goTo(MainNavigationService, target);
  return openOver(MainNavigationService, [HOME], target);
};

/** They are not worth what is being written over them, or in them. */
const openTabs: Target['open'] = async (_, below) => {
  if (holdsMessage() || openScreens(MainNavigationService, [HOME]).some(holdsTypedText)) return;
  await (below.length === 0
    ? MainNavigationService.navigate(HOME)
    : MainNavigationService.resetToRouteNames([HOME]));
};

const HOME_TARGET: Target = { route: HOME, open: openTabs };

const openDialog: Target['open'] = async ({ route, params }, below) => {
  if (below.length > 0 && !isWriting()) await openTabs(HOME_TARGET, below);
  await MainNavigationService.navigate(route, params);
};

const caseTarget = (payload: ProcessInstructionMessage): Target => ({
  route:
    hasTwoPanes() && payload.resetWithRouteNames?.length
      ? NAVIGATOR_ROUTE_NAMES.CASE_SCREEN_REPLACE
      : NAVIGATOR_ROUTE_NAMES.CASE_SCREEN,
  params: caseParams(payload),
  open: openCase,
});

const packTarget = ({ instructionMessage }: ProcessInstructionMessage): Target => {
  const objectUuid = instructionMessage?.itemIsrl?.objectUuid;
  const fields = { version: 1, serviceId: ServiceId.MARKET, classId: ClassId.PACK, objectUuid };
  return {
    route: NAVIGATOR_ROUTE_NAMES.PACK_SCREEN,
    params: { packIsrlStr: isrlUtils.toString(isrlUtils.create(fields)) },
    open: openOverTabs,
  };
};

const targets: Partial<Record<InstructionType, (payload: ProcessInstructionMessage) => Target>> = {
  [InstructionType.SHOW_CASE_CREATE_PAGE]: caseTarget,
  [InstructionType.SHOW_CASE_DEFAULT_PAGE]: caseTarget,
  [InstructionType.SHOW_PACK]: packTarget,
  [InstructionType.SHOW_USER_PREFERENCES]: () => ({
    route: NAVIGATOR_ROUTE_NAMES.NOTIFICATION_PREFERENCES_MODAL,
    open: openDialog,
  }),
};

export const targetOf = (payload: ProcessInstructionMessage): Target =>
  targets[payload.instructionMessage?.instructionType ?? InstructionType.SHOW_HOME_PAGE]?.(payload) ??
  HOME_TARGET;
