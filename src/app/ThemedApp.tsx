import { useSelector } from 'react-redux';
import { rehydrated } from '@/runtime/appInfo/selectors';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { useThemeOption } from '@/ui/theme/useThemeOption';
import { App } from './App';
import type { LaunchProperties } from './launchProperties';

export const ThemedApp = ({ LAUNCH_DATA, ENVIRONMENT, CODEPUSH_KEY }: LaunchProperties) => {
  const option = useThemeOption();
  // Before the kept state is back, a signed-in user would look like a new one.
  if (!useSelector(rehydrated)) return null;
  return (
    <ThemeProvider theme={THEMES[option]}>
      <App launchData={LAUNCH_DATA} environment={ENVIRONMENT} codePushDeploymentKey={CODEPUSH_KEY} />
    </ThemeProvider>
  );
};
