/*
 * Shows a list of options in the superimposer and answers its caller with one index. The sheet is
 * first added unseen; its layout report gives the size, from which its place is computed, and only
 * then is it shown. Presses on options, Escape, the host's request to hide and going out of sight
 * end in the same function, which closes the sheet and answers once. The module remembers how to
 * cancel the latest sheet, so that a new one can replace it.
 */
import { useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { createUuid } from '@/base/device/uuid';
import { spacingScale } from '@/base/spacing';
import { onceOutOfSight } from '@/navigation/sight';
import { type Size, useWindowSize } from '@/ui/hooks/sizes';
import { useLayer } from '@/ui/hooks/useLayer';
import { noOutline } from '@/ui/motion/webStyles';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CVN_SUPERIMPOSER_REF } from './CvnSuperimposer';
import { findOpenerPlace, type OpenerPlace } from './openerPlace';
import { useIsSettled } from './settled';
import { SuperimposedViewAnimation } from './vocabulary';

interface ActionSheetOptions {
  options: string[];
  /** Chosen also by a press beside the sheet, a swipe down and the escape key. */
  cancelButtonIndex?: number;
  /**
   * An index into options, which changes the colour of that text and nothing about the answer.
   */
  destructiveButtonIndex?: number;
}

interface ViewProps extends ActionSheetOptions {
  bottomInset: number;
  /**
   * Puts the atOpener style last in the list, so that its width of 320 and its bottom padding win
   * over those computed from the window and the inset.
   */
  isAtOpener: boolean;
  onChoose(index?: number): void;
  onLayout(event: LayoutChangeEvent): void;
}

const ActionSheetView = (props: ViewProps) => {
  const styles = useStyles(styleFactory);
  const container = useRef<View>(null);
  const { width, height } = useWindowSize();
  // The sheet is mounted before it is shown, so its layer waits until the view around it has
  // settled.
  useLayer({ container, isActive: useIsSettled() });
  return (
    <View
      ref={container}
      role="menu"
      tabIndex={-1}
      onLayout={props.onLayout}
      style={[
        styles.sheet,
        noOutline,
        { width: Math.min(width, MAX_WIDTH), maxHeight: height * 0.8, paddingBottom: props.bottomInset },
        props.isAtOpener && styles.atOpener,
      ]}
    >
      <ScrollView>
        {props.options.map((option, index) => (
          <CvnPressableHighlight
            // biome-ignore lint/suspicious/noArrayIndexKey: two options may read alike, and none moves
            key={index}
            role="menuitem"
            onPress={() => props.onChoose(index)}
            style={[styles.option, index === props.cancelButtonIndex && styles.cancel]}
          >
            <Text
              type={TextClass.p3}
              isBold={index === props.cancelButtonIndex}
              style={index === props.destructiveButtonIndex && styles.destructive}
            >
              {option}
            </Text>
          </CvnPressableHighlight>
        ))}
      </ScrollView>
    </View>
  );
};

/**
 * A sheet of 560 by 300 in a room of 1000 by 800 gets top 500 and left 220.
 */
const atBottom = (size: Size, room: Size) => ({
  top: room.height - size.height,
  left: (room.width - size.width) / 2,
});

/** Below the control, or above it where there is no room, and always inside the window. */
const besideOpener = ({ top, bottom, right }: OpenerPlace, { width, height }: Size, room: Size) => ({
  top: bottom + height <= room.height ? bottom : Math.max(top - height, 0),
  left: Math.min(Math.max(right - width, spacingScale[2]), room.width - width),
});

/**
 * Cancels the sheet that was asked for last. Once that one is closed the call does nothing,
 * because choose checks isOpen.
 */
let dismissLast = () => {};

/** A list of choices that rises from the bottom; answers with the index of the option taken. */
export const showActionSheet = (sheet: ActionSheetOptions, onChoose: (index?: number) => void): void => {
  // Without a mounted host nothing is shown, and onChoose is not called either.
  const host = CVN_SUPERIMPOSER_REF.current;
  if (!host) return;
  // A double press asks for two, and the first would wait below the second.
  dismissLast();
  const id = createUuid();
  let isOpen = true;
  const choose = (index?: number) => {
    if (!isOpen) return;
    // Cleared before the calls below, so that whatever leads back here meanwhile is ignored.
    // onChoose comes last and may itself open the next sheet.
    isOpen = false;
    stopWatching();
    CVN_SUPERIMPOSER_REF.current?.hide({ id });
    onChoose(index);
  };
  const cancel = () => choose(sheet.cancelButtonIndex);
  const stopWatching = onceOutOfSight(cancel);
  dismissLast = cancel;
  const opener = findOpenerPlace();
  let size: Size | undefined;
  // Reads the handle anew, because a resized host gets a new one and the captured one keeps the
  // old size. For an opener from 700 to 740, a sheet 200 high would end at 940 in a room of 844,
  // so it goes above, to top 500.
  const place = () => {
    const { size: room, setOffsetAndStyle } = CVN_SUPERIMPOSER_REF.current ?? host;
    if (size)
      setOffsetAndStyle({ id, offset: opener ? besideOpener(opener, size, room) : atBottom(size, room) });
  };
  const appear = ({ nativeEvent }: LayoutChangeEvent) => {
    size = nativeEvent.layout;
    place();
    // A layout may still be reported after the sheet was closed, and must not show it again.
    if (!isOpen) return;
    CVN_SUPERIMPOSER_REF.current?.show({
      id,
      useOverlay: true,
      overlayColor: '#1C1C1C80',
      animation: opener ? SuperimposedViewAnimation.FADE : SuperimposedViewAnimation.SLIDE_BOTTOM,
    });
  };
  // Adding does not show the view yet: it is laid out transparent, and its onLayout leads to
  // appear.
  host.add({
    id,
    removeOnHide: true,
    onTriggeredHide: cancel,
    onHostResized: place,
    view: (
      <ActionSheetView
        {...sheet}
        isAtOpener={opener !== undefined}
        bottomInset={host.safeAreaInsets.bottom + spacingScale[2]}
        onChoose={choose}
        onLayout={appear}
      />
    ),
  });
};

/**
 * Caps the sheet at the bottom on wide windows: 390 stays 390, 1000 becomes 560.
 */
const MAX_WIDTH = 560;

const styleFactory = ({ colors }: Theme) =>
  StyleSheet.create({
    sheet: {
      backgroundColor: colors.primaryBackground,
      borderTopLeftRadius: BORDER_RADIUS_LARGE,
      borderTopRightRadius: BORDER_RADIUS_LARGE,
      paddingTop: spacingScale[2],
    },
    atOpener: { width: 320, borderRadius: BORDER_RADIUS_LARGE, paddingBottom: spacingScale[2] },
    option: {
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 50,
      paddingHorizontal: spacingScale[4],
    },
    cancel: { borderTopWidth: 1, borderTopColor: colors.divider },
    destructive: { color: colors.red },
  });
