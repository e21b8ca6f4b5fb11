import { useSelector } from 'react-redux';
import { env, IS_DEV } from '@/base/settings';
import { rehydrated } from '@/runtime/appInfo/selectors';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { useThemeOption } from '@/ui/theme/useThemeOption';
import { App } from './App';
import type { LaunchProperties } from './launchProperties';

/** Where the platform names none. A build for one's own machine is handed to nobody who could take it for another. */
const BUILD_ENVIRONMENT = IS_DEV ? undefined : env;

export const ThemedApp = ({
  LAUNCH_DATA,
  ENVIRONMENT = BUILD_ENVIRONMENT,
  CODEPUSH_KEY,
}: LaunchProperties) => {
  const option = useThemeOption();
  // Before the kept state is back, a signed-in user would look like a new one.
  if (!useSelector(rehydrated)) return null;
  return (
    <ThemeProvider theme={THEMES[option]}>
      <App launchData={LAUNCH_DATA} environment={ENVIRONMENT} codePushDeploymentKey={CODEPUSH_KEY} />
    </ThemeProvider>
  );
};
