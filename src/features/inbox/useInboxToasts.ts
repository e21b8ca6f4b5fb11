import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useContext, useRef } from 'react';
import type { ServiceError } from '@/base/apiErrors';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { NavContext } from '@/navigation/NavContext';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';

/** Toasts that belong to the inbox: they stand above the tab bar, and go when the inbox leaves the screen. */
export const useInboxToasts = () => {
  const navigation = useNavigation();
  const barHeight = useContext(NavContext)?.tabBarDetails.height ?? 0;
  const shown = useRef<CvnToast>(undefined);

  // All stand in the same place, where a second one would only cover the first.
  const showToast = useStableCallback((toast: CvnToast) => {
    shown.current?.hide();
    shown.current = toast;
    toast.show();
  });
  const getToastLift = useStableCallback(() => Math.max(barHeight - spacingScale[4], 0));

  const showErrors = ([error]: ServiceError[]) => {
    if (!navigation.isFocused()) return;
    const { title = t('generic_error_title'), desc } = error ?? {};
    showToast(new CvnToast({ type: ToastType.ERROR, title, desc, offset: { top: -getToastLift() } }));
  };

  useFocusEffect(useStableCallback(() => () => shown.current?.hide()));
  return { showToast, getToastLift, showErrors };
};
