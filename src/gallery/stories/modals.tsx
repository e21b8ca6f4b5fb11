/*
 * Draws four modals inside the page through AsDialog, which hands each one the navigation object
 * it expects. The decorators supply a store and a stack with a named screen, since the modals are
 * not reached by navigating to them. Confirm and skip are reported only for the first modal; the
 * others get no callbacks from here.
 */
import { NotificationPermissionsModal } from '@/features/account/NotificationPermissionsModal';
import { ToSModal } from '@/features/account/ToSModal';
import { VlmNotificationModal } from '@/features/account/VlmNotificationModal';
import { PostSolveZenloInfoModal } from '@/features/answering/dialogs/PostSolveZenloInfoModal';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { INITIAL_PROGRESS_STATE } from '@/runtime/progress/slice';
import { AsDialog } from '../kit/AsDialog';
import { action } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

/**
 * The only modal here whose outcome is passed in as callbacks, so both ways out can be seen in the
 * action log.
 */
export const vlmNotification: StoryGroup = {
  kind: 'VlmNotification',
  decorators: [storeAndCentring(), inOwnStack('VlmNotification Story')],
  stories: {
    'Main Content': () => (
      <AsDialog
        draw={(navigation) => (
          <VlmNotificationModal
            navigation={navigation}
            onConfirm={action('onConfirm')}
            onSkip={action('onSkip')}
          />
        )}
      />
    ),
  },
};

/**
 * Runs under the real route name with the header hidden, and with the initial progress state in
 * the store. The route is written by hand because AsDialog passes on only the navigation object,
 * and its source parameter names the gallery.
 */
export const permissions: StoryGroup = {
  kind: 'Permissions',
  decorators: [
    storeAndCentring({ PROGRESS: INITIAL_PROGRESS_STATE }),
    inOwnStack(NAVIGATOR_ROUTE_NAMES.PERMISSIONS, { headerShown: false }),
  ],
  stories: {
    'Main Content': () => (
      <AsDialog
        draw={(navigation) => (
          <NotificationPermissionsModal
            navigation={navigation}
            route={{ params: { source: 'component_gallery' } }}
          />
        )}
      />
    ),
  },
};

export const termsOfService: StoryGroup = {
  kind: 'ToSModal',
  decorators: [storeAndCentring(), inOwnStack('ToSModal Story')],
  stories: { 'Main Content': () => <AsDialog draw={(navigation) => <ToSModal navigation={navigation} />} /> },
};

/**
 * Serves as both the group's kind and the name of its stack screen, so a change here alters both.
 */
const PARTNER_INFO = 'Post Solve ZENLO Info Modal';

export const partnerInfo: StoryGroup = {
  kind: PARTNER_INFO,
  decorators: [storeAndCentring(), inOwnStack(PARTNER_INFO)],
  stories: {
    Main: () => <AsDialog draw={(navigation) => <PostSolveZenloInfoModal navigation={navigation} />} />,
  },
};
