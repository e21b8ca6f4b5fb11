import { type ComponentType, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { afterPainting } from '@/base/afterPainting';
import { isCovered, onCoverChange, raiseCover } from '@/base/device/cover';
import { isLoginKept } from '@/base/device/keptLogin';
import { removeSplash } from '@/base/device/splash';
import { sleep } from '@/runtime/sleep';
import { Cover, formIsIn, knowPictures, loadForm } from './cover/Cover.web';
import type { LaunchProperties } from './launchProperties';

const RETRY_PAUSE = 2000;

/** There is no app to go on with before this succeeds. */
const loadApp = async (onFailure: () => void) => {
  await formIsIn();
  for (;;) {
    try {
      const app = await import('./AppWithStore');
      await formIsIn();
      return app;
    } catch {
      onFailure();
      await sleep(RETRY_PAUSE);
    }
  }
};

if (!isLoginKept()) {
  knowPictures();
  raiseCover();
}

/** Who isn't signed in sees the welcome screen first, and the rest of the app is fetched behind it. */
export const Start = (properties: LaunchProperties) => {
  // Not by Suspense, which would hold the app back for 300 ms however soon its code comes.
  const [app, setApp] = useState<{ AppWithStore: ComponentType<LaunchProperties> }>();
  const [hasFailed, setHasFailed] = useState(false);
  const isWelcoming = useSyncExternalStore(onCoverChange, isCovered);

  // Before the browser paints, or the launch screen would stay for one frame more.
  useLayoutEffect(() => {
    const begin = () => void loadApp(() => setHasFailed(true)).then(setApp);
    if (!isCovered()) return begin();
    removeSplash();
    loadForm();
    return afterPainting(begin);
  }, []);

  return (
    <View style={styles.fill}>
      {app && <app.AppWithStore {...properties} />}
      {isWelcoming && <Cover hasFailed={hasFailed} />}
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
