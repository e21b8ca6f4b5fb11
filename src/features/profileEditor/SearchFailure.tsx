/*
 * Remembers why a search failed and shows the reason with a button to try again. The hook keeps
 * the reason as state, which its callbacks set or clear. The component takes the hook's whole
 * result and draws nothing while there is no reason.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { SearchCallbacks } from '@/domain/profile/actions';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { keepFocus } from '@/ui/press/keepFocus';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/** Why the latest search found no answer, for as long as none has come. Hand its callbacks to each search. */
export const useSearchFailure = () => {
  const [reason, setReason] = useState<string>();
  // Created once by the state initializer, so the object keeps its identity between renders and
  // effects that depend on it don't run again.
  const [callbacks] = useState<SearchCallbacks>(() => ({
    successCallback: () => setReason(undefined),
    // Without an error, or with an empty title, a general text is used. An empty reason would hide
    // the failure, since the row is drawn only for a text that isn't empty.
    failureCallback: ({ errors }) => setReason(errors[0]?.title || t('profile_title_no_stats')),
  }));
  return { reason, callbacks, forget: () => setReason(undefined) };
};

interface Props {
  failure: ReturnType<typeof useSearchFailure>;
  onRetry(): void;
}

/** Stands where the entries would be. */
export const SearchFailure = ({ failure: { reason, forget }, onRetry }: Props) => {
  const { blue } = useTheme().colors;
  if (!reason) return null;
  return (
    <View {...keepFocus} role="alert" style={styles.row}>
      <Text type={TextClass.p3} style={styles.reason}>
        {reason}
      </Text>
      <CvnPressableOpacity
        hitSlop={LARGE_HIT_SLOP}
        onPress={() => {
          // Cleared before the retry, so a reason that the new search reports at once isn't wiped
          // out again.
          forget();
          onRetry();
        }}
      >
        <Text type={TextClass.p3} isBold style={{ color: blue }}>
          {t('retry')}
        </Text>
      </CvnPressableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.standard },
  reason: { flex: 1 },
});
