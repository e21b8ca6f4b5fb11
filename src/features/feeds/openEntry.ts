import { hasTwoPanes } from '@/base/device/panes';
import type { ITEM_ENTER_METHOD } from '@/base/enums';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import type { FeedItem } from '@/models/feedItem';
import type { ISRL } from '@/models/isrl';
import { kvoActions } from '@/runtime/links/actions';
import { storeDispatch } from '@/runtime/store/handles';
import { alertOkay } from '@/ui/overlay/failures';

interface Way {
  enterMethod: ITEM_ENTER_METHOD;
  hash?: string;
  packIsrl?: ISRL | null;
}

/** In two panes the case takes the place of whatever the second one showed. */
export const followInstruction = ({ instMsg }: FeedItem, way: Way) =>
  storeDispatch(
    kvoActions.processInstructionMessage({
      hash: instMsg?.itemHash,
      ...way,
      instructionMessage: instMsg,
      resetWithRouteNames: hasTwoPanes() ? ['SplashScreen'] : undefined,
    }),
  );

const COMPLAINTS = {
  feedItem: ['kvo_error_opening_feed_item_title', 'kvo_error_opening_feed_item_subtitle'],
  feedItemSimple: ['kvo_error_opening_feed_item_simple_title', 'kvo_error_opening_feed_item_simple_subtitle'],
} as const;

/** Opens the entry's case, or says that it names none. */
export const openEntry = (entry: FeedItem, drawnAs: keyof typeof COMPLAINTS, way: Way) => {
  if (entry.instMsg?.instructionType && entry.instMsg.topLevelItemId) {
    followInstruction(entry, way);
    return;
  }
  captureException(new Error(`Cannot process instMsg for ${drawnAs} without an instructionType`), {
    feedItemId: entry.id,
  });
  const [title, message] = COMPLAINTS[drawnAs];
  alertOkay(t(title), t(message));
};

export const shareHashOf = ({ instMsg }: FeedItem) => instMsg?.itemShortHash || instMsg?.itemHash;
