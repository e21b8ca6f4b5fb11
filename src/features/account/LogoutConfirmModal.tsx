/*
 * Asks whether to log out, and warns when something unsent would be lost. Callbacks can come as
 * props or as route parameters, and both kinds are handed to the closing function together with
 * the tracking and, on consent, the logout action.
 */
import { useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { LOGOUT_MODAL_CANCEL, LOGOUT_MODAL_CONFIRM } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { chatSelectors } from '@/domain/chats/selectors';
import { authActions } from '@/runtime/auth/actions';
import type { AppState } from '@/runtime/store/state';
import { QuestionDialog } from '@/ui/dialog/QuestionDialog';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';

interface Answers {
  onCancel?(): void;
  onConfirm?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    LogoutModal: Answers | null;
  }
}

export const LogoutConfirmModal = ({
  navigation,
  route,
  onCancel,
  onConfirm,
}: DialogRoute<Answers> & Answers) => {
  const dispatch = useDispatch();
  const { getState } = useStore<AppState>();
  // Worked out once, on opening, from a direct read of the store without a subscription, so the
  // warning cannot come or go while the user reads it. A missing OWN_STEPS counts as empty: no
  // keys give 0 > 0, which is false, while one key is enough for the warning.
  const [losesText] = useState(
    () => chatSelectors.holdsUnsent(getState()) || Object.keys(getState().OWN_STEPS ?? {}).length > 0,
  );
  const close = useClosing(navigation);
  const { CLICKED } = ANALYTICS_ACTION_EVENTS;

  const cancel = () => close(onCancel, route?.params?.onCancel, () => track(LOGOUT_MODAL_CANCEL, CLICKED));
  // The callers' callbacks are listed ahead of the logout action. Either may be undefined.
  const logOut = () =>
    close(
      onConfirm,
      route?.params?.onConfirm,
      () => dispatch(authActions.logout()),
      () => track(LOGOUT_MODAL_CONFIRM, CLICKED),
    );

  return (
    <QuestionDialog
      title={t('side_menu_logout_question')}
      paragraphs={[t('side_menu_logout_confirm'), ...(losesText ? [t('logout_unsent')] : [])]}
      accept={{ title: t('side_menu_log_out'), onPress: logOut }}
      decline={{ title: t('cancel'), onPress: cancel }}
    />
  );
};
