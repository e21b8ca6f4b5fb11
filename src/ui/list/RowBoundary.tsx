import { Component, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { captureException } from '@/base/reports';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';

interface Props {
  /** What the row is drawn from: another one gets another try. */
  record: unknown;
  children: ReactNode;
}

interface State {
  record?: unknown;
  hasFailed: boolean;
}

/** A row that cannot be drawn is reported and says so, and the list around it stays. */
export class RowBoundary extends Component<Props, State> {
  override state: State = { hasFailed: false };

  static getDerivedStateFromProps({ record }: Props, state: State): State | null {
    return record === state.record ? null : { record, hasFailed: false };
  }

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: { componentStack?: string | null }) {
    captureException(error, { componentStack });
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <PlainText type={TextClass.p4} style={styles.notice}>
        {t('row_not_shown')}
      </PlainText>
    );
  }
}

const styles = StyleSheet.create({ notice: { padding: spacingScale.small, fontStyle: 'italic' } });
