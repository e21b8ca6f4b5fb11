import { ClassId, InstructionType, ITEM_TYPE_ENUM, ServiceId } from '@/base/enums';
import type { InstructionMessage } from '@/models/instructionMessage';
import { isrlUtils } from '@/models/isrl';
import { openAlone, openCase, openOnTop, openScreens } from '@/navigation/openCase';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { dialogsHoldText } from '@/navigation/sight';
import { holdsTypedText } from '@/navigation/typedText';
import { KvoParam, type ProcessInstructionMessage } from '@/runtime/links/actions';

const NO_ITEM = '-1';
const HOME = DEFAULT_LOGGED_IN_ROUTE_NAME;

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

type Open = (payload: ProcessInstructionMessage, isAlone: boolean) => Promise<unknown>;

const openItsCase: Open = (payload, isAlone) => openCase(caseParams(payload), { isAlone });

/** It belongs to the main screens, which always have the tabs at the bottom. */
const openItsPack: Open = async ({ instructionMessage }, isAlone) => {
  const objectUuid = instructionMessage?.itemIsrl?.objectUuid;
  const fields = { version: 1, serviceId: ServiceId.MARKET, classId: ClassId.PACK, objectUuid };
  const name = NAVIGATOR_ROUTE_NAMES.PACK_SCREEN;
  const params = { packIsrlStr: isrlUtils.toString(isrlUtils.create(fields)) };
  // Going there would close the dialog. It opens below, and is seen when that is done.
  if (dialogsHoldText()) return MainNavigationService.push(name, params);
  if (isAlone) return openAlone(MainNavigationService, HOME, { name, params });
  return openOnTop(MainNavigationService, { name, params });
};

/** They are not worth what is being typed over them, or in them. */
const openTabs: Open = async (_, isAlone) => {
  if (dialogsHoldText() || openScreens(MainNavigationService, [HOME]).some(holdsTypedText)) return;
  await (isAlone ? MainNavigationService.resetToRouteNames([HOME]) : MainNavigationService.navigate(HOME));
};

const openPreferences: Open = async (payload, isAlone) => {
  if (isAlone) await openTabs(payload, isAlone);
  await MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.NOTIFICATION_PREFERENCES_MODAL);
};

const ways: Partial<Record<InstructionType, Open>> = {
  [InstructionType.SHOW_CASE_CREATE_PAGE]: openItsCase,
  [InstructionType.SHOW_CASE_DEFAULT_PAGE]: openItsCase,
  [InstructionType.SHOW_PACK]: openItsPack,
  [InstructionType.SHOW_USER_PREFERENCES]: openPreferences,
};

/** Opens what an instruction leads to, in place of the present screens where it names others to lie below. */
export const openTarget = (payload: ProcessInstructionMessage) => {
  const { instructionType } = payload.instructionMessage ?? {};
  const open = (instructionType && ways[instructionType]) || openTabs;
  return open(payload, Boolean(payload.resetWithRouteNames?.length));
};
