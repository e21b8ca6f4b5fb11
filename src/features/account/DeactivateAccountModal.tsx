import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  DEACTIVATE_MODAL_CANCEL,
  DEACTIVATE_MODAL_CONFIRM,
  DEACTIVATE_MODAL_CONFIRM_SUCCESS,
} from '@/base/analyticsEvents';
import { comparable } from '@/base/comparable';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { authActions } from '@/runtime/auth/actions';
import { onFailure } from '@/runtime/callbacks';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { QuestionDialog } from '@/ui/dialog/QuestionDialog';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { useIsMounted } from '@/ui/hooks/refs';
import { TextEntryInput } from '@/ui/input/TextEntryInput';
import { AutoCapitalize } from '@/ui/input/TextInput';
import { alertFailure } from '@/ui/overlay/failures';
import { useTheme } from '@/ui/theme/useTheme';

interface Answers {
  onCancel?(): void;
  onConfirm?(): void;
}

declare module '@/navigation/params' {
  interface RouteParams {
    DeactivateModal: Answers | null;
  }
}

const tidy = (name?: string | null) => comparable(name).trim();
/** Several blanks are drawn as one, and nobody could copy them. */
const asDrawn = (name: string) => name.replace(/\s+/g, ' ');

/** Deletes the account of whoever types their own name. */
export const DeactivateAccountModal = ({
  navigation,
  route,
  onCancel,
  onConfirm,
}: DialogRoute<Answers> & Answers) => {
  const dispatch = useDispatch();
  const { white } = useTheme().colors;
  const fullName = useSelector(myUserSelectors.fullName) ?? '';
  const [typed, setTyped] = useState('');
  const [isDeleting, setIsDeleting] = useState(false);
  const isMounted = useIsMounted();
  const close = useClosing(navigation);
  const { CLICKED } = ANALYTICS_ACTION_EVENTS;
  const name = tidy(fullName);
  const isMatch = tidy(typed) !== '' && [name, asDrawn(name)].includes(tidy(typed));

  const cancel = () =>
    close(onCancel, route?.params?.onCancel, () => track(DEACTIVATE_MODAL_CANCEL, CLICKED));

  const leave = () => {
    close(onConfirm, route?.params?.onConfirm);
    // Also when "Cancel" came too late: the account is gone.
    dispatch(authActions.logout());
    track(DEACTIVATE_MODAL_CONFIRM_SUCCESS, CLICKED);
  };

  const deactivate = () => {
    setIsDeleting(true);
    dispatch(
      myUserActions.deactivateAccount(
        onFailure(
          (errors) =>
            isMounted.current && alertFailure(errors, t('generic_error_title'), t('generic_error_desc')),
        ),
        leave,
        () => setIsDeleting(false),
      ),
    );
  };

  const confirm = () => {
    if (!isDeleting) deactivate();
    track(DEACTIVATE_MODAL_CONFIRM, CLICKED);
  };

  return (
    <QuestionDialog
      title={t('deactivate_modal_title')}
      paragraphs={[t('deactivate_modal_body_1'), fill(t('deactivate_modal_body_2'), { '%s': fullName })]}
      accept={{
        title: t('confirm'),
        type: ButtonClass.destructive,
        isDisabled: !isMatch,
        icon: isDeleting
          ? () => <ActivityIndicator aria-hidden color={white} style={styles.spinner} />
          : undefined,
        onPress: confirm,
      }}
      decline={{ title: t('cancel'), onPress: cancel }}
    >
      <TextEntryInput
        aria-label={t('deactivate_modal_title')}
        autoCapitalize={AutoCapitalize.WORDS}
        value={typed}
        onChangeText={setTyped}
        minimumHeight={44}
        style={styles.field}
      />
    </QuestionDialog>
  );
};

const styles = StyleSheet.create({
  field: { marginTop: spacingScale[3] },
  spinner: { marginRight: spacingScale[2] },
});
