/*
 * Builds the common layout of tab pages: a light background, side insets and, where wanted, a
 * scrolling body with a heading. TabScrollView puts its ScrollView inside TabView, so insets are
 * applied once, outside the scrolled content. The title is part of that content and scrolls away
 * with it.
 */
import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View, type ViewProps } from 'react-native';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { BackgroundType } from '@/ui/background/BackgroundPicture';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { useInsets } from '@/ui/hooks/useInsets';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** The frame of a tab's page. */
export const TabView = ({ style, children, ...rest }: ViewProps) => {
  // Only the sides are kept free here; top and bottom are left to others. The caller's style comes
  // last and can override this padding.
  const { left, right } = useInsets();
  return (
    <BackgroundScreen type={BackgroundType.LIGHT}>
      <View {...rest} style={[styles.fill, { paddingLeft: left, paddingRight: right }, style]}>
        <View style={styles.fill}>{children}</View>
      </View>
    </BackgroundScreen>
  );
};

export const TabViewTitle = ({ text, style }: { text: string; style?: ViewProps['style'] }) => (
  <View style={[styles.title, style]}>
    <Text type={TextClass.h5} isBold role="heading" aria-level={2}>
      {text}
    </Text>
  </View>
);

interface TabScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  title?: string;
  children?: ReactNode;
}

/**
 * A caller may replace the throttle of 16, as rest follows it, but contentContainerStyle is taken
 * out and merged so that the vertical padding survives. An empty title draws no heading.
 */
export const TabScrollView = ({
  ref,
  title,
  children,
  contentContainerStyle,
  ...rest
}: TabScrollViewProps) => (
  <TabView>
    <ScrollView
      ref={ref}
      scrollEventThrottle={16}
      {...rest}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    >
      {title ? <TabViewTitle text={title} /> : null}
      {children}
    </ScrollView>
  </TabView>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  title: { paddingHorizontal: spacingScale.standard },
  content: { paddingVertical: DEFAULT_SCREEN_PADDING_VERTICAL },
});
