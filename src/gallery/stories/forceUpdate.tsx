/*
 * Draws the force-update screen from a made-up server version. The screen takes no props here, so
 * the decorators must supply its data through the store and its place through the stack.
 */
import { rootUrl } from '@/base/settings';
import { ForceUpdateScreen } from '@/features/gates/ForceUpdateScreen';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { AppVersionName } from '@/runtime/appInfo/service';
import { INITIAL_STATE as INITIAL_APP_INFO_STATE } from '@/runtime/appInfo/slice';
import { INITIAL_PROGRESS_STATE } from '@/runtime/progress/slice';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';

/**
 * The change log mixes short entries with a long one, so wrapping can be seen between single
 * lines.
 */
const serverAppVersionData = {
  name: AppVersionName.IOS,
  url: rootUrl,
  updated: 'now',
  version: '1.0.0',
  changeLog: [
    'Change number 1',
    'Change with some very long description to see what happens with wrapped text',
    'Final change',
  ],
};

/**
 * The initial app info is spread first and the server data replaces its one field. The stack uses
 * the real route name and hides the header.
 */
export const forceUpdate: StoryGroup = {
  kind: 'ForceUpdateScreen',
  decorators: [
    storeAndCentring({
      PROGRESS: INITIAL_PROGRESS_STATE,
      APP_INFO: { ...INITIAL_APP_INFO_STATE, serverAppVersionData },
    }),
    inOwnStack(NAVIGATOR_ROUTE_NAMES.FORCE_UPDATE_SCREEN, { headerShown: false }),
  ],
  stories: {
    'Main Content': () => (
      <Fill>
        <ForceUpdateScreen />
      </Fill>
    ),
  },
};
