/*
 * Builds a case's link and the content that a share sheet gets for it. A link that the caller has
 * already is used as it is; otherwise one is put together from the hash, title and params.
 */
import type { ShareContent } from '@/base/device/shareContent';
import { IS_PLATFORM_IOS, rootUrl } from '@/base/settings';
import { t } from '@/base/strings';
import { replaceMultiSpacesWithChar, stripEmojis, stripNonAlphaNumericSpace } from '@/base/text';
import { serializeUrlParams, type UrlParams } from '@/base/urls';
import { KvoParam } from '@/runtime/links/actions';

export const SHARE_PARAMS = { CHAT_ITEM_ID: KvoParam.CHAT_ITEM_ID } as const;

/** "Chest Pain: 45 y/o" reads "chest-pain-45-yo" in a link. */
export const shareableTitleUrl = (title: unknown): string =>
  typeof title === 'string'
    ? stripNonAlphaNumericSpace(replaceMultiSpacesWithChar(stripEmojis(title)).trim())
        .replaceAll(' ', '-')
        .toLowerCase()
    : '';

interface ShareUrlOptions {
  itemHash?: string | null;
  itemTitle?: string | null;
  /** Puts the title into the link. */
  useHumanReadableUrl?: boolean;
  params?: UrlParams;
}

/**
 * Hash "abc" with { ciid: 123 } ends in "/o/abc?ciid=123". The hash is written as it comes, so a
 * caller without an itemUrl has to have one.
 */
export const getShareUrl = ({
  itemHash,
  itemTitle,
  useHumanReadableUrl = false,
  params = {},
}: ShareUrlOptions): string => {
  // A title of nothing but emojis and punctuation gives an empty slug, and its slash is then left
  // out too.
  const slug = useHumanReadableUrl ? shareableTitleUrl(itemTitle) : '';
  const query = serializeUrlParams(params, { prependQueryString: false });
  return `${rootUrl}${slug && `/${slug}`}/o/${itemHash}${query && `?${query}`}`;
};

export interface ShareOptions extends ShareUrlOptions {
  /** A link that the caller has already, such as a short one. */
  itemUrl?: string | null;
  /** No words around the link. */
  onlyShareUrl?: boolean;
  shareMessage?: string;
}

export const getShareUrlAndContent = (
  options: ShareOptions,
): { shareUrl: string; shareContent: ShareContent } => {
  const {
    itemUrl,
    itemTitle,
    useHumanReadableUrl,
    onlyShareUrl,
    shareMessage = t('share_message'),
  } = options;
  // An empty itemUrl counts as none. With one given, the hash and params have no effect on the
  // link.
  const shareUrl = itemUrl || getShareUrl(options);
  const words = itemTitle ? `${shareMessage} ("${itemTitle}")` : shareMessage;
  const message = onlyShareUrl ? shareUrl : `${words}: ${shareUrl}`;
  if (!IS_PLATFORM_IOS) return { shareUrl, shareContent: { title: t('share'), message } };
  // On iOS a readable link goes alone as a url, without the message, so the title and the words
  // are dropped there.
  return { shareUrl, shareContent: useHumanReadableUrl ? { url: shareUrl } : { message } };
};
