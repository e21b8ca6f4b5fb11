import {
  type ComponentType,
  createRef,
  Fragment,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
} from 'react';
import { StyleSheet, View } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { type Size, useComponentSize } from '@/ui/hooks/sizes';
import { useInsets } from '@/ui/hooks/useInsets';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { KeyboardInfo } from '@/ui/keyboard/useKeyboardInfo';
import { commonStyles } from '@/ui/theme/commonStyles';
import { AboveWindows } from './AboveWindows';
import { CvnSuperimposedView } from './CvnSuperimposedView';
import { useSuperimposedViews } from './useSuperimposedViews';

type Operations = ReturnType<typeof useSuperimposedViews>['operations'];

/** What callers place their views by, and the operations on those views. */
export interface CvnSuperimposerHandle extends Operations {
  /** 0 by 0 until the host is laid out. */
  size: Size;
  safeAreaInsets: EdgeInsets;
  keyboardInfo: KeyboardInfo;
}

/** The host above every screen; empty while it is not mounted. */
export const CVN_SUPERIMPOSER_REF = createRef<CvnSuperimposerHandle>();

interface Props {
  ref?: Ref<CvnSuperimposerHandle>;
  /** What each view is put into. */
  Frame?: ComponentType<{ children: ReactNode }>;
}

/** Draws views above everything else in its area. Whoever adds a view also places it. */
export const CvnSuperimposer = ({ ref, Frame = Fragment }: Props) => {
  const [size, onLayout] = useComponentSize();
  const safeAreaInsets = useInsets();
  const keyboardInfo = useIsKeyboardShowing();
  const { views, order, viewsRef, operations } = useSuperimposedViews();

  useImperativeHandle(ref, () => ({ ...operations, size, safeAreaInsets, keyboardInfo }), [
    operations,
    size,
    safeAreaInsets,
    keyboardInfo,
  ]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the views read the size from the handle
  useEffect(() => {
    for (const { onHostResized } of viewsRef.current.values()) onHostResized?.();
  }, [size, viewsRef]);

  const onVisibilityChanged = (id: string, isVisible: boolean) => {
    const record = viewsRef.current.get(id);
    if (record?.removeOnHide && !isVisible) operations.remove({ id });
    record?.onAnimationCallback?.();
  };

  return (
    <>
      <View style={[commonStyles.fullAbsolute, styles.untouchable]} onLayout={onLayout} />
      {/* An id that was added twice stands twice in the order, and is drawn once. */}
      {[...new Set(order)].map((id) => {
        const record = views.get(id);
        if (!record) return null;
        const {
          view,
          drawingKey,
          removeOnHide,
          onAnimationCallback,
          onTriggeredHide,
          onHostResized,
          ...rest
        } = record;
        return (
          <Frame key={drawingKey}>
            <CvnSuperimposedView
              {...rest}
              onVisibilityChanged={({ isVisible }) => onVisibilityChanged(id, isVisible)}
              onTriggeredHide={onTriggeredHide ?? (() => operations.hide({ id }))}
            >
              {view}
            </CvnSuperimposedView>
          </Frame>
        );
      })}
    </>
  );
};

export const CvnSuperimposerProvider = ({ children }: { children?: ReactNode }) => (
  <>
    {children}
    <CvnSuperimposer ref={CVN_SUPERIMPOSER_REF} Frame={AboveWindows} />
  </>
);

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
