import { _request, post } from '@/base/http';
import { APP, apiUrlV2, apiUrlV3, env, IS_PLATFORM_ANDROID, IS_PLATFORM_IOS } from '@/base/settings';
import { isServiceUrl } from '@/base/urls';
import type { Incoming } from '@/models/incoming';

export interface IdentifyResult {
  user_id: number;
  new_user: boolean;
  has_verified_email: boolean;
  /** Only staff who sign in for somebody else are told the code. */
  email_code?: string;
}

export interface VerifyResult {
  logged_in: boolean;
  user?: Incoming | null;
  auth_token?: string;
}

const signInUrl = (isSignUp: boolean, kind: string) =>
  `${apiUrlV3}/${isSignUp ? 'signup' : 'login'}/${kind}.json/`;

const postGenuine = <Result>(url: string, body: object) => post<Result>(url, body, false, true);

/** The calls through which somebody signs in and out. Their keys are the service's own. */
export const authApi = {
  loginViaPhoneNumber: (
    phone_number: string,
    include_code: boolean,
    email_fallback: boolean | undefined,
    signUp: boolean,
  ) =>
    postGenuine<IdentifyResult>(signInUrl(signUp, 'phone-number'), {
      phone_number,
      login_only: 'true',
      include_code,
      email_fallback,
      ...(IS_PLATFORM_ANDROID && { build_flavor: env }),
    }),

  loginViaEmail: (email: string, include_code: boolean, signUp: boolean, phone_number?: string | null) =>
    postGenuine<IdentifyResult>(signInUrl(signUp, 'email'), { email, phone_number, include_code }),

  verify: (user_id: number, email_code: string, identifier?: string, device_id?: string) =>
    postGenuine<VerifyResult>(`${apiUrlV3}/verify.json/`, { user_id, email_code, identifier, device_id }),

  /** Brings its own token: the device may have forgotten it by now. */
  logout: (token: string) =>
    _request(`${apiUrlV2}/logout.json/`, null, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...(isServiceUrl(apiUrlV2) && { 'Auth-Token': token }) },
      body: JSON.stringify({ 'auth-token': token }),
    }),

  /** Tells where messages for the user can be pushed to. */
  updateDevice: async (deviceId: string, fcm_registration_id: string, user_logged_in: boolean) => {
    const reply = await post(`${apiUrlV2}/devices/${encodeURIComponent(deviceId)}/`, {
      app: APP,
      os_type: IS_PLATFORM_IOS ? 'I' : 'A',
      fcm_registration_id,
      user_logged_in,
    });
    const { success } = (reply ?? {}) as { success?: unknown };
    return { result: reply?.result ?? success, errors: reply?.errors };
  },
};
