import type { Ref } from 'react';
import { sentryDist, sentryRelease } from '@/base/reports';
import {
  CVN_CASE_CREATE_URL,
  CVN_MEDIA_ROOT_URL,
  CVN_SOCKET_ROOT_URL,
  IS_PLATFORM_IOS,
  SENTRY_URL,
} from '@/base/settings';
import { parseUrl } from '@/base/urls';
import type { Message } from './protocol';

export interface Login {
  userId?: number | null;
  authToken?: string | null;
  userAgent: string;
  isDark: boolean;
}

export interface EditorFrameHandle {
  post(message: Message): void;
  reload(): void;
}

export interface EditorFrameProps {
  ref: Ref<EditorFrameHandle>;
  login: Login;
  height: number;
  disabled: boolean;
  onLoad(): void;
  /** Only of the editor's own page. */
  onMessage(data: unknown): void;
  /** The page wants to go to an address that is not its own. */
  onOpenUrl(url: string): void;
}

/** The one place that is told the login, and that is listened to. */
export const EDITOR_ORIGIN = parseUrl(CVN_CASE_CREATE_URL)?.origin ?? '';

/** A browser lets the app into a frame only where both have one origin. A web view always does. */
export const isEditorInReach = !globalThis.location || globalThis.location.origin === EDITOR_ORIGIN;

/** What the page is given before anything else, all as texts. */
export const pageParameters = ({ userId, authToken, userAgent, isDark }: Login): Record<string, string> => {
  const values = {
    USER_ID: userId,
    userAgent,
    AUTH_TOKEN: authToken,
    socketApiUrl: CVN_SOCKET_ROOT_URL,
    mediaApiUrl: CVN_MEDIA_ROOT_URL,
    IS_MOBILE_WEBVIEW_IOS: IS_PLATFORM_IOS,
    IS_MOBILE_WEBVIEW_ANDROID: !IS_PLATFORM_IOS,
    sentryUrl: SENTRY_URL || undefined,
    sentryRelease,
    sentryDist,
    USING_LOCAL_FINDING_PROMPT: false,
    IS_DARK: isDark,
  };
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, String(value ?? undefined)]),
  );
};
