import { Component, type ReactNode } from 'react';
import { captureException } from '@/base/reports';
import { StartAgain } from './StartAgain';

/** Reports what a component failed with, and lets the user start again instead of facing an empty screen. */
export class CrashBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: { componentStack?: string | null }) {
    captureException(error, { level: 'fatal', componentStack });
  }

  override render() {
    return this.state.hasFailed ? <StartAgain /> : this.props.children;
  }
}
