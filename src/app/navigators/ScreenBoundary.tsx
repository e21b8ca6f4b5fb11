import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { captureException } from '@/base/reports';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { RestartButton } from '../RestartButton';
import { LoadError } from './lazyScreen';

export interface WayBack {
  canGoBack(): boolean;
  goBack(): void;
}

interface FailureProps {
  isMissing: boolean;
  wasRetried: boolean;
  onRetry(): void;
  wayBack: WayBack;
}

const Failure = ({ isMissing, wasRetried, onRetry, wayBack }: FailureProps) => (
  <View role="alert" style={[styles.page, { backgroundColor: useTheme().colors.primaryBackground }]}>
    <Text type={TextClass.h5} style={styles.text}>
      {t(isMissing ? 'screen_not_loaded_title' : 'generic_error_title')}
    </Text>
    <Text type={TextClass.p3} style={styles.text}>
      {t(isMissing ? 'error_unable_to_load_subtitle' : 'generic_error_desc')}
    </Text>
    <Button title={t('case_try_again')} onPress={onRetry} />
    {/* After a newer deployment the code that this page asks for never comes. */}
    {wasRetried && <RestartButton />}
    {wayBack.canGoBack() && (
      <Button type={ButtonClass.tertiary} title={t('go_back')} onPress={() => wayBack.goBack()} />
    )}
  </View>
);

interface Props {
  children: ReactNode;
  wayBack: WayBack;
}

interface State {
  failure?: 'missing' | 'broken';
  wasRetried: boolean;
}

/** A screen that fails, or whose code doesn't come, leaves all others standing. */
export class ScreenBoundary extends Component<Props, State> {
  override state: State = { wasRetried: false };

  static getDerivedStateFromError(error: unknown) {
    return { failure: error instanceof LoadError ? 'missing' : 'broken' };
  }

  override componentDidCatch(error: unknown, { componentStack }: { componentStack?: string | null }) {
    captureException(error, { componentStack });
  }

  retry = () => this.setState({ failure: undefined, wasRetried: true });

  override render() {
    const { failure, wasRetried } = this.state;
    const { children, wayBack } = this.props;
    if (!failure) return children;
    return (
      <Failure
        isMissing={failure === 'missing'}
        wasRetried={wasRetried}
        onRetry={this.retry}
        wayBack={wayBack}
      />
    );
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacingScale.standard,
    padding: spacingScale.large,
  },
  text: { textAlign: 'center' },
});
