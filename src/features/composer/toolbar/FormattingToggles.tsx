/*
 * Renders one toggle for each kind of formatting that the feature flags allow. It keeps no state:
 * a press reports the tag, and the look changes when the host passes other active tags.
 */
import { type StringKey, t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { MessageXmlTag } from '@/models/markup/tags';
import { ToolButton } from '@/ui/button/ToolButton';
import { IconType } from '@/ui/icons/Icon';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';

/**
 * Gathers what differs between the buttons; look is spread onto ToolButton as it is. Only bold
 * departs from the default stroke width of 2.
 */
const button = (tag: MessageXmlTag, icon: IconType, label: StringKey, iconSize: number, strokeWidth = 2) => ({
  tag,
  label,
  look: { icon, iconSize, strokeWidth },
});

/**
 * The order here is the order on screen.
 */
const RICH_TEXT_FORMATTING_BUTTONS = [
  button(MessageXmlTag.B, IconType.BOLD, 'format_bold', 16, 3),
  button(MessageXmlTag.I, IconType.ITALIC, 'format_italic', 16),
  button(MessageXmlTag.U, IconType.UNDERLINE, 'format_underline', 17),
  button(MessageXmlTag.S, IconType.STRIKETHROUGH, 'format_strikethrough', 17),
  button(MessageXmlTag.LIU, IconType.LIST_BULLET, 'format_list', 16),
];

interface Props {
  activeTags: readonly string[];
  disabled: boolean;
  onPress?(args: { tag: string }): void;
}

export const FormattingToggles = ({ activeTags, disabled, onPress }: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { CHAT_INPUT_RICH_TEXT_FORMATTING, CHAT_ITEM_RICH_TEXT_LISTS } = useFeatureFlags();
  // Comes after the hooks, which must run in the same order at each render even if the flag
  // changes. The second flag takes away the list button alone.
  if (!CHAT_INPUT_RICH_TEXT_FORMATTING) return null;
  const active = { backgroundColor: isDark ? theme.colors.blueDarker : theme.colors.blueLightest };
  return RICH_TEXT_FORMATTING_BUTTONS.filter(
    ({ tag }) => tag !== MessageXmlTag.LIU || CHAT_ITEM_RICH_TEXT_LISTS,
  ).map(({ tag, label, look }) => (
    <ToolButton
      key={tag}
      {...look}
      aria-label={t(label)}
      aria-pressed={activeTags.includes(tag)}
      disabled={disabled}
      onPress={() => onPress?.({ tag })}
      style={activeTags.includes(tag) && active}
    />
  ));
};
