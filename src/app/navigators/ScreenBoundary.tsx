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
import { LoadError, OutdatedError } from './lazyScreen';

export interface WayBack {
  canGoBack(): boolean;
  goBack(): void;
}

type Kind = 'missing' | 'outdated' | 'broken';

const TEXTS = {
  missing: ['screen_not_loaded_title', 'error_unable_to_load_subtitle'],
  outdated: ['screen_not_loaded_title', 'update_restart_app_description'],
  broken: ['generic_error_title', 'generic_error_desc'],
} as const satisfies Record<Kind, unknown>;

interface FailureProps {
  kind: Kind;
  wasRetried: boolean;
  onRetry(): void;
  wayBack: WayBack;
}

const Failure = ({ kind, wasRetried, onRetry, wayBack }: FailureProps) => (
  <View role="alert" style={[styles.page, { backgroundColor: useTheme().colors.primaryBackground }]}>
    <Text type={TextClass.h5} style={styles.text}>
      {t(TEXTS[kind][0])}
    </Text>
    <Text type={TextClass.p3} style={styles.text}>
      {t(TEXTS[kind][1])}
    </Text>
    {kind !== 'outdated' && <Button title={t('case_try_again')} onPress={onRetry} />}
    {(wasRetried || kind === 'outdated') && <RestartButton />}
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
  failure?: Kind;
  wasRetried: boolean;
}

/** A screen that fails, or whose code doesn't come, leaves all others standing. */
export class ScreenBoundary extends Component<Props, State> {
  override state: State = { wasRetried: false };

  static getDerivedStateFromError(error: unknown) {
    if (error instanceof OutdatedError) return { failure: 'outdated' };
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
    return <Failure kind={failure} wasRetried={wasRetried} onRetry={this.retry} wayBack={wayBack} />;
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
