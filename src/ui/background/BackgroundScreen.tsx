/*
 * Lays out a full screen in layers: the backdrop, the progress bar of one pane, and the children.
 * The transparent type leaves out the first two, so such a screen shows no progress, whatever its
 * panel.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { PanelEnum } from '@/runtime/progress/actions';
import { LinearProgressBar } from '@/ui/progress/LinearProgressBar';
import { BackgroundPicture, BackgroundType } from './BackgroundPicture';

interface Props extends ViewProps {
  type?: BackgroundType;
  /**
   * False removes only the picture; the background colour and the progress bar stay.
   */
  showBackgroundImage?: boolean;
  /** Whose progress bar is drawn along the top. */
  panel?: PanelEnum;
  children?: ReactNode;
}

/** The backdrop of a full screen, with the pane's progress above everything on it. */
export const BackgroundScreen = ({
  type = BackgroundType.DEFAULT,
  showBackgroundImage = true,
  panel = PanelEnum.MAIN,
  style,
  children,
  ...rest
}: Props) => (
  <View {...rest} style={[styles.screen, style]}>
    {type !== BackgroundType.TRANSPARENT && (
      <>
        <BackgroundPicture type={type} hasPicture={showBackgroundImage} />
        <View style={styles.progress}>
          <LinearProgressBar panel={panel} />
        </View>
      </>
    )}
    {children}
  </View>
);

/**
 * The children are drawn after the bar, so it needs the high `zIndex` to stay above them, and
 * `pointerEvents` lets touches through to what it covers.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  progress: { position: 'absolute', top: 0, width: '100%', zIndex: 9999, pointerEvents: 'none' },
});
