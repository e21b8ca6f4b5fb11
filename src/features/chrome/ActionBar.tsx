/*
 * Draws the bar that starts a question or, where flags allow it, a message or a finding. The type
 * held in state decides both the words shown and what a press on the bar runs, while picking a
 * type in the selector sets it and runs it at once. In compact form only the words are drawn and
 * nothing takes a press. With the reset flag, the type falls back to a question a moment after a
 * run.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { ChatInputContentTypeSelector } from '@/features/composer/ChatInputContentTypeSelector';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { darken } from '@/ui/colors';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { type ActionType, actionTexts, runTabBarAction } from './tabBarActions';

const { QUESTION, MESSAGE, FINDING, SEARCH } = ChatItemContentType_Client;

interface Props {
  tabName: string;
  /** Only tells what could be started: the bar around it takes the press. */
  isCompact: boolean;
}

/** The one wide button that starts something new, with a choice of what for those who have one. */
export const ActionBar = ({ tabName, isCompact }: Props) => {
  const flags = useFeatureFlags();
  const styles = useStyles(getStyles);
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const [type, setType] = useState<ActionType>(QUESTION);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Cancels a pending reset on unmount. The ref is read at that time, so the latest timer is the
  // one cleared.
  useEffect(() => () => clearTimeout(timer.current), []);

  const { title, body } = actionTexts(type);
  // A question can be started in any case, so one of these flags is enough to make a choice. With
  // neither, the selector is a mere icon that takes no touches.
  const hasChoice = flags.TAB_BAR_ACTION_CHAT || flags.TAB_BAR_ACTION_NOTE;

  // The chosen type is shown before any reset, so the bar names what was just started. Clearing
  // the former timer makes a second run restart the wait; otherwise the first run's timer would
  // cut short the time its type is shown.
  const run = (chosen: ActionType) => {
    setType(chosen);
    runTabBarAction(chosen, flags, tabName);
    if (!flags.TAB_BAR_RESET_TO_QUESTION_AFTER_ACTION) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setType(QUESTION), DEFAULT_TRANSITION_ANIMATION_DURATION);
  };

  const line = (
    <Text type={isCompact ? TextClass.p5 : TextClass.p3} numberOfLines={1} style={styles.line}>
      <Text type={isCompact ? TextClass.p5 : TextClass.p3} isBold>
        {title}
      </Text>
      {body && `: ${body}`}
    </Text>
  );
  // Comes after all hooks, so their order stays the same when isCompact changes, and the chosen
  // type is kept.
  if (isCompact) return <View style={styles.compact}>{line}</View>;

  // The selector lies over the left end of the button as its sibling, so picking a type doesn't
  // also trigger the button's own press. When it is untouchable, presses pass through to the
  // button beneath.
  return (
    <View>
      <CvnPressableOpacity
        onPress={() => run(type)}
        style={[styles.box, hasChoice ? styles.besideChoice : styles.besideIcon]}
      >
        {line}
        <Icon type={IconType.SEND} iconSize={20} color={theme.colors[isDark ? 'grayDarkest' : 'disabled']} />
      </CvnPressableOpacity>
      <View style={[styles.selector, !hasChoice && styles.untouchable]}>
        <ChatInputContentTypeSelector
          chatItemContentType={type}
          chatItemContentTypeToggleOverrides={{
            [MESSAGE]: flags.TAB_BAR_ACTION_CHAT,
            [FINDING]: flags.TAB_BAR_ACTION_NOTE,
            [QUESTION]: true,
            [SEARCH]: false,
          }}
          showIconLabel={false}
          iconColor={theme.colors.primaryIcon}
          style={hasChoice && styles.choice}
          pressableCompProps={{ underlayColor: darken(theme.colors.grayBackground, isDark ? 10 : 20) }}
          onSetChatItemContentType={(chosen) => run(chosen as ActionType)}
        />
      </View>
    </View>
  );
};

/**
 * The left padding of the box keeps the words clear of the selector laid over it: 44 beside a lone
 * icon, 76 where there is a choice. The selector is stretched between top and bottom, so it stays
 * centred if the box grows beyond its minHeight.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  box: {
    minHeight: 44,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale.small,
    paddingRight: spacingScale[4],
    borderRadius: BORDER_RADIUS_MAX,
    backgroundColor: isDark ? colors.secondaryBackground : colors.inputBackground,
  },
  besideIcon: { paddingLeft: 44 },
  besideChoice: { paddingLeft: 76 },
  line: { flex: 1 },
  selector: {
    position: 'absolute' as const,
    left: 4,
    top: 0,
    bottom: 0,
    justifyContent: 'center' as const,
  },
  untouchable: { pointerEvents: 'none' as const },
  choice: { backgroundColor: colors.grayBackground, borderRadius: BORDER_RADIUS_MAX },
  compact: { minHeight: 36, justifyContent: 'center' as const, alignItems: 'center' as const },
});
