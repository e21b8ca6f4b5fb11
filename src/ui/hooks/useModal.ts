import { useRef } from 'react';
import type { View } from 'react-native';
import type { LayerOptions } from './layers';
import { useLayer } from './useLayer';

/**
 * For a view that lies over what was used before: the focus goes into it, stays there, and in the end returns, and screen
 * readers pass over what lies beside it. Gives the view's properties.
 */
export const useModal = ({ isActive = true, ...options }: Omit<LayerOptions, 'container'>) => {
  const ref = useRef<View>(null);
  useLayer({ ...options, isActive, container: ref });
  return { ref, role: 'dialog', 'aria-modal': isActive, tabIndex: -1 } as const;
};
