/*
 * Shows the kind of item being written as an icon with a label, and opens a menu to switch to
 * another kind. The defaults and the overrides decide together which kinds are offered, and the
 * icon specs give their order, look and text. With one kind or none there is nothing to choose,
 * and the face is drawn without a menu. Otherwise the tooltip owns the opening and closing; its
 * callbacks set isOpen and inform the host, and a choice first closes the tooltip and is then
 * passed on.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableHighlight, type CvnPressableHighlightProps } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { TooltipAlignment } from '@/ui/tooltip/placement';
import {
  CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS,
  type ChatItemContentTypeIconSpec,
  type WritableType,
} from './contentTypeIcons';

/**
 * A missing kind is not the same as false: as an override it leaves the default in force.
 */
type Toggles = Partial<Record<WritableType, boolean>>;

const DEFAULT_TOGGLES: Toggles = {
  [ChatItemContentType_Client.MESSAGE]: true,
  [ChatItemContentType_Client.FINDING]: true,
  [ChatItemContentType_Client.QUESTION]: true,
};

interface Props {
  /**
   * Gives the host the tooltip itself, to open or close the menu from outside.
   */
  ref?: Ref<CvnTooltipHandle>;
  chatItemContentType?: ChatItemContentType_Client;
  /** Laid over what is offered by default: everything but the search. */
  chatItemContentTypeToggleOverrides?: Toggles;
  /**
   * Replaces the spec of a kind as a whole, so an override has to bring the icon, its size and the
   * text along.
   */
  chatItemContentTypeIconSpecsOverrides?: Partial<Record<WritableType, ChatItemContentTypeIconSpec>>;
  showIconLabel?: boolean;
  /**
   * Laid over the component's own props for the button, so it can also replace the aria-label.
   */
  pressableCompProps?: CvnPressableHighlightProps;
  /**
   * Also called when the kind that is already current is picked again.
   */
  onSetChatItemContentType?(type: WritableType): void;
  onToggle?(isOpen: boolean): void;
  iconColor?: string;
  style?: StyleProp<ViewStyle>;
  innerStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  arrowStyle?: StyleProp<ViewStyle>;
}

const TypeIcon = ({ spec, color }: { spec: ChatItemContentTypeIconSpec; color: string }) => (
  <Icon type={spec.type} iconSize={spec.iconSize} strokeWidth={spec.strokeWidth} color={color} />
);

/** Shows what is being written, and offers the other kinds there are. */
export const ChatInputContentTypeSelector = ({
  ref,
  chatItemContentType,
  chatItemContentTypeToggleOverrides,
  chatItemContentTypeIconSpecsOverrides,
  showIconLabel = true,
  pressableCompProps,
  onSetChatItemContentType,
  onToggle,
  iconColor,
  style,
  innerStyle,
  iconStyle,
  labelStyle,
  arrowStyle,
}: Props) => {
  const { primaryIcon } = useTheme().colors;
  const color = iconColor ?? primaryIcon;
  const [isOpen, setIsOpen] = useState(false);
  const tooltip = useRef<CvnTooltipHandle>(null);
  // Set anew after each drawing. While one kind or none is offered, no tooltip is drawn and the
  // ref holds null, whatever the cast says.
  useImperativeHandle(ref, () => tooltip.current as CvnTooltipHandle);

  // For example, { FINDING: false } leaves message and question, and { SEARCH: true } adds the
  // search to the three defaults.
  const toggles = { ...DEFAULT_TOGGLES, ...chatItemContentTypeToggleOverrides };
  const specs = { ...CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS, ...chatItemContentTypeIconSpecsOverrides };
  // The keys of the specs set the order of the menu; the toggles only take kinds out of it.
  const offered = (Object.keys(specs) as WritableType[]).filter((type) => toggles[type]);
  // Undefined when the current kind is not among those offered. The face then has neither icon nor
  // label, and the button is named by the general mode text.
  const current = offered.find((type) => type === chatItemContentType);
  const face = current && specs[current];
  // Serves to keep the face steady when the kind changes: with sizes of 16 and 20, the smaller
  // icon gets a margin of 2 on each side and takes up as much room as the larger one. With nothing
  // offered this is -Infinity, but then there is no face to use it.
  const largest = Math.max(...offered.map((type) => specs[type].iconSize));

  // Shared by both returns below. The arrow appears only if there is a menu to open.
  const content = (
    <View style={[styles.face, innerStyle]}>
      {face && (
        <View style={[{ margin: (largest - face.iconSize) / 2 }, iconStyle]}>
          <TypeIcon spec={{ ...face, iconSize: face.iconSize + 2 }} color={color} />
        </View>
      )}
      {face && showIconLabel && (
        <Text type={TextClass.p5} isBold style={labelStyle}>
          {face.text}
        </Text>
      )}
      {offered.length > 1 && (
        <View style={arrowStyle}>
          <Icon
            type={isOpen ? IconType.CHEVRON_UP : IconType.CHEVRON_DOWN}
            iconSize={10}
            strokeWidth={1.75}
            color={color}
          />
        </View>
      )}
    </View>
  );
  if (offered.length <= 1) return <View style={[styles.frame, style]}>{content}</View>;

  // Runs from the tooltip's own callbacks, so the arrow and the host also learn of a menu that was
  // closed without a choice.
  const toggle = (next: boolean) => {
    setIsOpen(next);
    onToggle?.(next);
  };
  // The tooltip is told not to close on taps in its content, so it has to be hidden here. Without
  // that the menu would stay open over the new choice.
  const choose = (type: WritableType) => {
    tooltip.current?.hide();
    onSetChatItemContentType?.(type);
  };
  return (
    <CvnTooltip
      ref={tooltip}
      PressableComp={CvnPressableHighlight}
      pressableCompProps={{
        'aria-label': face?.text ?? t('chat_input_mode'),
        'aria-expanded': isOpen,
        ...pressableCompProps,
      }}
      alignment={TooltipAlignment.START}
      showArrow={false}
      dismissOnContentTap={false}
      onShow={() => toggle(true)}
      onHide={() => toggle(false)}
      style={[styles.frame, style]}
      tooltipViewContentContainerStyle={styles.list}
      comp={
        <View role="menu">
          {offered.map((type) => (
            <CvnPressableHighlight
              key={type}
              role="menuitem"
              onPress={() => choose(type)}
              style={styles.option}
            >
              <TypeIcon spec={specs[type]} color={color} />
              <Text type={TextClass.p4}>{specs[type].text}</Text>
            </CvnPressableHighlight>
          ))}
        </View>
      }
    >
      {content}
    </CvnTooltip>
  );
};

const styles = StyleSheet.create({
  frame: { borderRadius: BORDER_RADIUS_MAX },
  face: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[1],
    paddingHorizontal: spacingScale.small,
  },
  list: { padding: 0 },
  option: {
    minHeight: 44,
    minWidth: 140,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[3],
    paddingHorizontal: spacingScale[4],
  },
});
