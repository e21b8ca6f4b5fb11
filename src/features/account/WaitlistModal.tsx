import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { formatFloat } from '@/base/text';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { authActions } from '@/runtime/auth/actions';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { DialogText } from '@/ui/dialog/DialogText';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useCountUp } from '@/ui/motion/useCountUp';
import { showFailure } from '@/ui/overlay/failures';
import { AnimatedDots } from '@/ui/progress/AnimatedDots';
import { Text } from '@/ui/text/Text';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { Paragraphs } from './Paragraphs';

/** So that a quick answer can be seen to be one. */
const DOTS_AFTER_REFRESH = 1000;

const NO_POSITION = 'N/A';

/** Holds people back who are waiting for their place. Nothing but a logout leads out of it. */
export const WaitlistModal = () => {
  const dispatch = useDispatch();
  const theme = useTheme();
  const position = useSelector(myUserSelectors.waitlistPos) ?? 0;
  const [isRefreshing, setIsRefreshing] = useState(false);
  const isAsking = useRef(false);
  const count = useCountUp(Math.max(position, 0), { isPaused: isRefreshing });

  const refresh = () => {
    // The workflow drops a second request without an answer.
    if (isAsking.current) return;
    isAsking.current = true;
    setIsRefreshing(true);
    dispatch(
      myUserActions.getUser({
        failureCallback: ({ errors }) => showFailure(errors),
        alwaysCallback: () => {
          isAsking.current = false;
          setTimeout(() => setIsRefreshing(isAsking.current), DOTS_AFTER_REFRESH);
        },
      }),
    );
  };

  return (
    <CvnModal aria-label={t('waitlist_title')} closeOnBackgroundPress={false} popupStyle={styles.card}>
      <DialogText>
        <Text type={TextClass.h6} isBold role="heading">
          {t('waitlist_title')}
        </Text>
        <Paragraphs texts={['waitlist_body_1', 'waitlist_body_2', 'waitlist_body_3']} />
      </DialogText>
      <View
        role="status"
        style={[styles.position, { height: textClassStyles(theme, TextClass.h2).fontSize * 1.3 }]}
      >
        {isRefreshing ? (
          <AnimatedDots dotsCount={3} color={theme.colors.primaryText} />
        ) : (
          <Text type={TextClass.h2} numberOfLines={1} adjustsFontSizeToFit>
            {position > 0 ? formatFloat(Math.round(count)) : NO_POSITION}
          </Text>
        )}
      </View>
      <PrimarySecondaryCTARow
        widths="fitted"
        style={styles.buttons}
        primaryProps={{ title: t('refresh'), onPress: refresh }}
        secondaryProps={{ title: t('side_menu_log_out'), onPress: () => dispatch(authActions.logout()) }}
      />
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  card: { flexGrow: 1, maxWidth: 400 },
  position: { alignItems: 'center', justifyContent: 'center', marginVertical: spacingScale[2] },
  buttons: { flexGrow: 0 },
});
