import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { LOGOUT_MODAL_CANCEL, LOGOUT_MODAL_CONFIRM } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { authActions } from '@/runtime/auth/actions';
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
  const close = useClosing(navigation);
  const { CLICKED } = ANALYTICS_ACTION_EVENTS;

  const cancel = () => close(onCancel, route?.params?.onCancel, () => track(LOGOUT_MODAL_CANCEL, CLICKED));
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
      paragraphs={[t('side_menu_logout_confirm')]}
      accept={{ title: t('side_menu_log_out'), onPress: logOut }}
      decline={{ title: t('cancel'), onPress: cancel }}
    />
  );
};
