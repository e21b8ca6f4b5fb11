/*
 * Asks whether the user works in medicine, as a group of two radio rows. The selection starts from
 * the user's record and is kept locally, so a press shows at once and is then reported to the
 * parent. Rows are compared by display name rather than by code, and their wording depends on
 * whether onboarding is under way.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { COMMUNITY } from '@/models/roles';
import type { User } from '@/models/user';
import { useSyncedState } from '@/ui/hooks/state';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_DEFAULT_THIN, BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

interface CommunityAnswer {
  /**
   * The wording of the row as shown, so it differs between onboarding and later edits; `data` is
   * the part that doesn't.
   */
  title: string;
  /** A code of `COMMUNITY`. */
  data: string;
}

interface UserCommunityInputProps {
  user?: User;
  /**
   * Gets a list of exactly one answer, after a press only and not for the initial selection.
   */
  onChangeAnswers?(answers: CommunityAnswer[]): void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The onboarding titles are looked up once, when the module loads; the other titles are looked up
 * on each render.
 */
const OPTIONS = [
  { data: COMMUNITY.PM, onboardingTitle: t('yes') },
  { data: COMMUNITY.OTHER, onboardingTitle: t('no') },
] as const;

/** Whether the user works in medicine. */
export const UserCommunityInput = ({ user, onChangeAnswers, disabled, style }: UserCommunityInputProps) => {
  const { blue, primaryIcon, inputBackground } = useTheme().colors;
  const isAskedAtStart = useSelector(isOnboarding);
  const [selected, setSelected] = useSyncedState(user?.community);
  // Two codes stand for people in medicine, under one name.
  const isChosen = ({ data }: Pick<CommunityAnswer, 'data'>) =>
    COMMUNITY.getDisplayValue(data) === COMMUNITY.getDisplayValue(selected);
  // Decides which row the Tab key reaches. With no choice the first row gets 0 and the second -1;
  // with the second chosen it is the other way round. Without this fallback, a group with nothing
  // chosen could not be reached by Tab.
  const hasChoice = OPTIONS.some(isChosen);

  const options = OPTIONS.map(({ data, onboardingTitle }) => ({
    data,
    title: isAskedAtStart ? onboardingTitle : (COMMUNITY.getDisplayValue(data) ?? ''),
  }));
  // Sets the local selection first, so the row is marked even when no listener is given.
  const choose = (option: CommunityAnswer) => {
    setSelected(option.data);
    onChangeAnswers?.([option]);
  };

  return (
    <View role="radiogroup" aria-label={t('community_screen_header')} style={[styles.rows, style]}>
      {options.map((option, index) => {
        // A record with the other medical code still marks the `COMMUNITY.PM` row, as both have
        // the same name.
        const isSelected = isChosen(option);
        return (
          <Tickable
            key={option.data}
            role="radio"
            isOn={isSelected}
            tabIndex={isSelected || (!hasChoice && index === 0) ? 0 : -1}
            disabled={disabled}
            onPress={() => choose(option)}
            style={[
              styles.row,
              { backgroundColor: inputBackground, borderColor: isSelected ? blue : inputBackground },
            ]}
          >
            <Icon
              type={isSelected ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
              color={isSelected ? blue : primaryIcon}
              iconSize={ICON_SIZE.MEDIUM}
            />
            <Text type={TextClass.p3} style={styles.title}>
              {option.title}
            </Text>
          </Tickable>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  rows: { gap: spacingScale[3] },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[3],
    padding: spacingScale.standard,
    borderWidth: BORDER_DEFAULT_THIN,
    borderRadius: BORDER_RADIUS_MEDIUM,
  },
  title: { flexShrink: 1 },
});
