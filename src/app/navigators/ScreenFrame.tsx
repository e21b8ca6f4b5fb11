import { type ReactNode, Suspense, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useTheme } from '@/ui/theme/useTheme';
import { Entrance } from './Entrance';
import { ScreenBoundary, type WayBack } from './ScreenBoundary';

/** A wait shorter than this is better not shown at all. */
const PATIENCE = 300;

const Loading = () => {
  const [isLong, setIsLong] = useState(false);
  const { blue } = useTheme().colors;
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.loading} role="status" aria-label={t('loading')}>
      {isLong && <ActivityIndicator color={blue} />}
    </View>
  );
};

interface Props {
  children: ReactNode;
  wayBack: WayBack;
  isStill?: boolean;
}

/** Around every screen: how it comes in, and what stands there while its code is fetched, or when it fails. */
export const ScreenFrame = ({ children, wayBack, isStill }: Props) => (
  <Entrance isStill={isStill}>
    <ScreenBoundary wayBack={wayBack}>
      <Suspense fallback={<Loading />}>{children}</Suspense>
    </ScreenBoundary>
  </Entrance>
);

const styles = StyleSheet.create({ loading: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
