/*
 * Passes a case on, either as a draft message inside the app or through the system's share sheet,
 * and records that in analytics. Both ways use the same link and content, made from the options.
 */
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SHARE } from '@/base/analyticsEvents';
import { NewItemMode } from '@/base/enums';
import { ChatItemContentType_Client } from '@/models/chatItemDigest';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import { offerToShare } from './offer';
import { getShareUrlAndContent, type ShareOptions } from './shareLinks';

interface Options extends ShareOptions {
  itemIsrl?: ISRL | null;
  /** Where in the app it was asked for, for analytics. */
  source?: string;
  /** As a message to people inside the app, instead of through the system's sheet. */
  useInternalShare?: boolean;
}

/**
 * What is not named here collects in "link" and goes to getShareUrlAndContent untouched, so a new
 * field of ShareOptions needs no change here.
 */
export const shareItem = ({
  itemIsrl,
  source = 'Share_Generic',
  useInternalShare = false,
  ...link
}: Options) => {
  const { shareUrl, shareContent } = getShareUrlAndContent(link);
  if (useInternalShare) {
    MainNavigationService.navigate('NewItemScreenModal', {
      mode: NewItemMode.SHARE,
      defaultInputText: shareUrl,
      chatInputDefaultChatItemContentType: ChatItemContentType_Client.MESSAGE,
      defaultShowSearchCreateToField: true,
      attachedItemLink: shareUrl,
      attachedShareContent: shareContent,
    });
  } else {
    // Not awaited: it handles its own failures, and the event below is tracked whether or not the
    // user completes the sheet.
    offerToShare(shareContent);
  }
  // The event carries the hash and params as they were passed in, also where a ready itemUrl was
  // shared in place of a link built from them.
  track(SHARE, ANALYTICS_ACTION_EVENTS.CLICKED, {
    item_hash: link.itemHash,
    context_isrl_string: isrlUtils.toString(itemIsrl) || '',
    source,
    params: link.params ?? {},
    use_internal_share: useInternalShare,
  });
};
