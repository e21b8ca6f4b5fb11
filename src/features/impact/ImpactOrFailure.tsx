import type { ReactNode } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { impactSummaryActions } from '@/domain/economy/actions';
import { hasImpactFailed } from '@/domain/economy/selectors';
import { useOnAnyReturn } from '@/ui/hooks/useOnReturn';
import { LoadFailure } from '@/ui/section/LoadFailure';

/** Figures that never came are told of, as their placeholders would shimmer for good. */
export const ImpactOrFailure = ({ children }: { children: ReactNode }) => {
  const dispatch = useDispatch();
  const hasFailed = useSelector(hasImpactFailed);
  const load = () => dispatch(impactSummaryActions.getImpactSummaryData());
  // Others give to the user meanwhile, and the first fetch may hang.
  useOnAnyReturn(load);
  return hasFailed ? <LoadFailure onRetry={load} /> : children;
};
