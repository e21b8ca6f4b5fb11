/*
 * Draws tags as pills, plain or in a spotlight form for chosen ones, and keeps back those hidden
 * by default until a press reveals them. The list decides which tags appear and passes its
 * remaining props on to the pills, where a tag's spotlight flag selects colours, styles and
 * handlers. The pill and its right icon can be pressed separately. Whether hidden tags are
 * revealed is the one state kept here.
 */
import { type ComponentType, memo, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Tag } from '@/models/tag';
import { Icon, type IconProps, type IconType } from '@/ui/icons/Icon';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass, textClassStyles } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

type OnPressTag = (args: { tag: Tag }) => void;
type PressableComponent = ComponentType<CvnPressableProps>;

/**
 * Goes on to the pills nearly as it is. A style or function that the caller makes anew on each
 * render therefore makes the pills draw again.
 */
interface TagListProps {
  tags?: readonly Tag[];
  style?: StyleProp<ViewStyle>;
  innerContainerStyle?: StyleProp<ViewStyle>;
  textClass?: TextClass;
  textBoldness?: number;
  tagStyle?: StyleProp<ViewStyle>;
  tagTextStyle?: StyleProp<TextStyle>;
  tagIconStyle?: StyleProp<ViewStyle>;
  tagIconColor?: string;
  TagPressable?: PressableComponent;
  /**
   * Spread before the pill's own onPress and style, so those two win.
   */
  tagPressableProps?: CvnPressableProps;
  onPressTag?: OnPressTag;
  /** Plain tags have an icon on their right only with these. */
  tagRightIconProps?: IconProps;
  tagRightIconStyle?: StyleProp<ViewStyle>;
  TagRightIconPressable?: PressableComponent;
  tagRightIconPressableProps?: CvnPressableProps;
  onPressTagRightIcon?: OnPressTag;
  /** The spotlight forms hold for chosen tags: styles and properties over the plain ones. */
  tagSpotlightStyle?: StyleProp<ViewStyle>;
  tagSpotlightTextStyle?: StyleProp<TextStyle>;
  /**
   * Without it a chosen tag takes the theme's inverse colour, not tagIconColor.
   */
  tagIconSpotlightColor?: string;
  tagSpotlightPressableProps?: CvnPressableProps;
  /** Chosen tags have an icon on their right only with these. */
  tagSpotlightRightIconProps?: IconProps;
  tagSpotlightRightIconStyle?: StyleProp<ViewStyle>;
  TagSpotlightRightIconPressable?: PressableComponent;
  tagSpotlightRightIconPressableProps?: CvnPressableProps;
  onPressTagSpotlightRightIcon?: OnPressTag;
  /** Shows hidden tags from the start. */
  overrideDefaultHide?: boolean;
}

/**
 * A font size of 20 gives an icon of 17.
 */
const ICON_PART_OF_TEXT_SIZE = 0.85;

interface PillProps extends Omit<TagListProps, 'tags'> {
  tag: Tag;
}

const RightIcon = ({ tag, ...props }: PillProps) => {
  const styles = useStyles(_styles);
  const { spotlight } = tag;
  // Decides whether there is an icon at all. The plain properties do not stand in for missing
  // spotlight ones, though once a chosen tag has an icon, they fill in what its own leave out.
  const iconProps = spotlight ? props.tagSpotlightRightIconProps : props.tagRightIconProps;
  if (!iconProps) return null;
  // A chosen tag does not fall back on the plain handler either; without its own the icon is still
  // drawn, but disabled and without a label.
  const onPress = spotlight ? props.onPressTagSpotlightRightIcon : props.onPressTagRightIcon;
  const Pressable =
    (spotlight ? props.TagSpotlightRightIconPressable : props.TagRightIconPressable) ??
    CvnPressableWithoutFeedback;
  return (
    <Pressable
      disabled={!onPress}
      aria-label={onPress && tag.name}
      onPress={onPress && (() => onPress({ tag }))}
      {...(spotlight ? props.tagSpotlightRightIconPressableProps : props.tagRightIconPressableProps)}
      style={[styles.rightIcon, props.tagRightIconStyle, spotlight && props.tagSpotlightRightIconStyle]}
    >
      <Icon {...props.tagRightIconProps} {...iconProps} />
    </Pressable>
  );
};

/** Draws again only when its own tag or the looks change: lists can be long, and change with every key press. */
const Pill = memo((props: PillProps) => {
  // memo compares props by identity, so a tag has to be replaced, not changed in place, for its
  // pill to be redrawn.
  const { tag, textClass = TextClass.p6, textBoldness = TEXT_BOLDNESS.MEDIUM, onPressTag } = props;
  const { TagPressable = CvnPressableWithoutFeedback, tagPressableProps, tagSpotlightPressableProps } = props;
  const theme = useTheme();
  const styles = useStyles(_styles);
  const { spotlight } = tag;
  // The plain disabled holds for chosen tags too, and a spotlight disabled of false does not lift
  // it.
  const isDisabled =
    !onPressTag || tagPressableProps?.disabled || (spotlight && tagSpotlightPressableProps?.disabled);
  const iconColor = spotlight
    ? (props.tagIconSpotlightColor ?? theme.colors.primaryIconInverse)
    : (props.tagIconColor ?? theme.colors.primaryIcon);

  // Later entries win. As tagStyle follows the built-in spotlight look, a background set there
  // also covers chosen tags, unless tagSpotlightStyle sets another.
  const style = [
    styles.tag,
    spotlight && styles.tagSpotlight,
    props.tagStyle,
    spotlight && props.tagSpotlightStyle,
  ];
  // Built once for both outcomes below, the plain view and the pressable.
  const content = (
    <>
      {tag.icon && (
        <View style={[styles.icon, props.tagIconStyle]}>
          <Icon
            type={tag.icon as IconType}
            color={iconColor}
            iconSize={ICON_PART_OF_TEXT_SIZE * textClassStyles(theme, textClass).fontSize}
          />
        </View>
      )}
      <Text
        type={textClass}
        boldness={textBoldness}
        style={[
          styles.text,
          spotlight && styles.textSpotlight,
          props.tagTextStyle,
          spotlight && props.tagSpotlightTextStyle,
        ]}
      >
        {tag.name}
      </Text>
      <RightIcon {...props} />
    </>
  );
  // A disabled control would disable the icon in it as well, as far as screen readers know.
  if (isDisabled) return <View style={style}>{content}</View>;
  // Reached only with an onPressTag, since isDisabled covers its absence. Spotlight properties
  // follow the plain ones and override them for a chosen tag.
  return (
    <TagPressable
      {...tagPressableProps}
      {...(spotlight && tagSpotlightPressableProps)}
      onPress={() => onPressTag({ tag })}
      style={style}
    >
      {content}
    </TagPressable>
  );
});

/** Tags as small pills on as many lines as they need. */
export const TagList = ({ tags = [], overrideDefaultHide = false, ...props }: TagListProps) => {
  // Read here for the containers and the reveal button, but still part of props. The default for
  // textClass does not reach the pills, which set the same one themselves.
  const { style, innerContainerStyle, textClass = TextClass.p6, tagStyle } = props;
  const styles = useStyles(_styles);
  // The prop counts just for the first render; a later change of it has no effect.
  const [showsHidden, setShowsHidden] = useState(overrideDefaultHide);
  // Has to stay below the hooks, which must run in the same order when a list goes from empty to
  // filled.
  if (tags.length === 0) return null;

  // With one plain and one hidden tag, the first draw shows a pill and the button. A press makes
  // this true for both, so the second pill appears and the button goes, with no way back. Skipped
  // tags still count in the index, so the keys of the pills already shown do not shift.
  const isShown = ({ hideByDefault }: Tag) => showsHidden || !hideByDefault;
  return (
    <View style={style}>
      <View style={[styles.innerContainer, innerContainerStyle]}>
        {tags.map(
          (tag, index) =>
            // biome-ignore lint/suspicious/noArrayIndexKey: a list may hold the same tag twice
            isShown(tag) && <Pill key={`${index}-${tag.clientGeneratedUuid}`} {...props} tag={tag} />,
        )}
        {!tags.every(isShown) && (
          <CvnPressableWithoutFeedback onPress={() => setShowsHidden(true)} style={[styles.tag, tagStyle]}>
            <Text type={textClass} isBold style={[styles.text, styles.showHidden]}>
              {t('show_hidden_tags')}
            </Text>
          </CvnPressableWithoutFeedback>
        )}
      </View>
    </View>
  );
};

/** Also for other lists whose pills are to have the same measures. */
export const _styles = ({ colors }: Theme) => ({
  innerContainer: { flexDirection: 'row' as const, flexWrap: 'wrap' as const, gap: spacingScale[1] },
  tag: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    maxWidth: '100%' as const,
    paddingHorizontal: spacingScale[2],
    paddingVertical: spacingScale[1],
    borderRadius: BORDER_RADIUS_SMALL,
    backgroundColor: colors.primaryBackground,
  },
  tagSpotlight: {
    paddingHorizontal: 6,
    paddingVertical: 3,
    backgroundColor: colors.primaryBackgroundInverse,
  },
  icon: { marginRight: spacingScale[1] },
  rightIcon: { marginLeft: spacingScale[1] },
  text: { flexShrink: 1, textTransform: 'uppercase' as const, color: colors.primaryText },
  textSpotlight: { color: colors.primaryTextInverse },
  showHidden: { color: colors.blue },
});
