import { type ReactNode, Suspense, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useTheme } from '@/ui/theme/useTheme';
import { Entrance } from './Entrance';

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

/** Around every screen of a stack: how it comes in, and what stands there while its code is fetched. */
export const ScreenFrame = ({ children, isStill }: { children: ReactNode; isStill?: boolean }) => (
  <Entrance isStill={isStill}>
    <Suspense fallback={<Loading />}>{children}</Suspense>
  </Entrance>
);

const styles = StyleSheet.create({ loading: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
