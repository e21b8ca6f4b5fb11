/*
 * Catches errors thrown while its children are drawn and puts a panel with a retry button in their
 * place. An error sets hasError first and is reported after that; the button clears the flag,
 * which mounts the children afresh, without their former state. As with React's error boundaries
 * in general, errors from event handlers or asynchronous code don't get here.
 */
import { Component, type ErrorInfo } from 'react';
import { View, type ViewProps } from 'react-native';
import { captureException } from '@/base/reports';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ImageAlert } from '@/ui/background/pictures';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/**
 * A component of its own, since useStyles is a hook and SafeView, being a class, can't call one.
 */
const FailurePanel = ({ onRetry }: { onRetry(): void }) => {
  const styles = useStyles(createStyles);
  return (
    <View role="alert" style={styles.panel}>
      <ImageAlert style={styles.picture} />
      <Text type={TextClass.p3} style={styles.text}>
        {t('safeview_error_text')}
      </Text>
      <Button type={ButtonClass.tertiary} textClass={TextClass.p5} title={t('retry')} onPress={onRetry} />
    </View>
  );
};

interface Props extends ViewProps {
  retryFunction?(): void;
}

/** Keeps a section that fails to draw from taking its screen down with it. */
export class SafeView extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  /**
   * React calls this while rendering, so it just returns state; the side effect waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError = () => ({ hasError: true });

  override componentDidCatch(error: Error, errorInfo: ErrorInfo) {
    captureException(error, { errorInfo });
  }

  /**
   * An arrow function keeps its `this` when the button calls it. retryFunction runs as setState's
   * callback, so after the update and not before it.
   */
  retry = () => this.setState({ hasError: false }, () => this.props.retryFunction?.());

  override render() {
    // Takes retryFunction out of what is passed on to the View.
    const { retryFunction: _, children, ...rest } = this.props;
    return <View {...rest}>{this.state.hasError ? <FailurePanel onRetry={this.retry} /> : children}</View>;
  }
}

const createStyles = ({ colors }: Theme) =>
  ({
    panel: {
      alignItems: 'center',
      gap: spacingScale[2],
      paddingTop: spacingScale.standard,
      paddingHorizontal: spacingScale.standard,
      backgroundColor: colors.primaryBackground,
    },
    picture: { width: 40, height: 40 },
    text: { textAlign: 'center' },
  }) as const;
