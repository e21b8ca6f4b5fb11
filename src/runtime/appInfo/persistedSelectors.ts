/*
 * Reads the persisted settings out of the app state and decides when to ask for a rating. Every
 * read goes through `appInfoPersistedState`, whose slice may be absent, so the selectors fall back
 * to null, undefined or a default. The rating decision leads from the stored text over a memoized
 * date to a comparison with `serviceTime()`.
 */
import { createSelector } from '@reduxjs/toolkit';
import { serviceTime } from '@/base/clock';
import { DateTime } from '@/base/dateTime';
import type { AppState } from '@/runtime/store/state';
import { DEFAULT_DARK_MODE } from './actions';
import { type AppInfoPersistedState, INITIAL_STATE } from './persistedSlice';

export const RATE_FREQUENCY_VALUE = 4;
export const RATE_FREQUENCY_UNIT = 'months';

export const appInfoPersistedState = (state: AppState): AppInfoPersistedState | undefined =>
  state.APP_INFO_PERSISTED;
export const codePushVersion = (state: AppState) => appInfoPersistedState(state)?.codePushVersion ?? null;
export const codeEnvironment = (state: AppState) => codePushVersion(state)?.environment;
export const deviceId = (state: AppState) => appInfoPersistedState(state)?.deviceId ?? null;
export const darkMode = (state: AppState) => appInfoPersistedState(state)?.darkMode || DEFAULT_DARK_MODE;
export const lastRatingTime = (state: AppState) => appInfoPersistedState(state)?.lastRatingTime ?? null;
export const expertDefaultCount = (state: AppState) =>
  appInfoPersistedState(state)?.expertDefaultCount ?? INITIAL_STATE.expertDefaultCount;
export const machineDefaultCount = (state: AppState) =>
  appInfoPersistedState(state)?.machineDefaultCount ?? INITIAL_STATE.machineDefaultCount;

/**
 * Parsed again only when the stored text changes. An empty text counts as no time.
 */
export const lastRatingDateTime = createSelector(lastRatingTime, (time) =>
  time && typeof time === 'string' ? DateTime.fromString(time) : null,
);

/** Whether the rate-the-app prompt is due: never shown yet, or four calendar months ago. */
export const shouldShowRatingModal = (state: AppState) => {
  const due = lastRatingDateTime(state)?.t.add(RATE_FREQUENCY_VALUE, RATE_FREQUENCY_UNIT);
  // A missing time leaves `due` undefined and an unreadable one makes it invalid: both count as
  // due. At the exact due moment the answer is still false.
  return !due?.isValid() || due.valueOf() < serviceTime();
};

export const appInfoPersistedSelectors = {
  appInfoPersistedState,
  codePushVersion,
  deviceId,
  darkMode,
  lastRatingTime,
  lastRatingDateTime,
  shouldShowRatingModal,
  expertDefaultCount,
  machineDefaultCount,
};
