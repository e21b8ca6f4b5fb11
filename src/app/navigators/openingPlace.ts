import type { RouteName } from '@/navigation/routes';

/** Leads, once, from the tabs to the place that the page's address named. Phones are opened by links alone. */
export const goToOpeningPlace = async () => {};

/** The tab on which the launch will end, where that is known ahead: the one in the address, or else the usual. */
export const getOpeningTab = (_usual: RouteName): RouteName | undefined => undefined;

/** Takes the launch screen away at once if what lies behind it is that place already. */
export const revealOpeningPlace = () => {};

/** The screen that the page's address names, for as long as nothing has led there. */
export const getOpeningPlace = (): RouteName | undefined => undefined;

/** Whether that screen lies above the tabs, which then needn't be drawn before it. */
export const leadsAboveTabs = () => false;
