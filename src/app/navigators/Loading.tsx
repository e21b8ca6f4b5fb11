import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useTheme } from '@/ui/theme/useTheme';

/** A wait shorter than this is better not shown at all. */
const PATIENCE = 300;

/** Stands in for a screen while its code is fetched. */
export const Loading = () => {
  const [isLong, setIsLong] = useState(false);
  const { blue } = useTheme().colors;
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.loading} role="status" aria-label={t('loading')}>
      {isLong && <ActivityIndicator aria-hidden color={blue} />}
    </View>
  );
};

const styles = StyleSheet.create({ loading: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
