/*
 * Offers a case's menu two actions, copying its link and sharing it. Both first get the link from
 * the service and go on only once it has arrived, so a failed request copies and shares nothing.
 */
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { copyAndTell } from './offer';
import { shareItem } from './shareItem';
import { useGetItemShareUrl } from './useGetItemShareUrl';

/** The two rows of a menu that pass a case on, each with a link from the service. */
export const useItemSharing = (itemIsrl: ISRL | undefined, source: string) => {
  const { INTERNAL_SHARE } = useFeatureFlags({ itemIsrl });
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const { getItemShareUrl } = useGetItemShareUrl({ itemIsrl, itemHash });
  return {
    copyLink: () =>
      getItemShareUrl({ successCallback: ({ url }) => copyAndTell(url, t('case_link_copied_to_clipboard')) }),
    share: (itemTitle: string) =>
      getItemShareUrl({
        // The fetched link is used as it is, so the title does not go into it but into the words.
        // The readable flag still counts on iOS, where it makes the system's sheet get a url
        // instead of a message.
        successCallback: ({ url }) =>
          shareItem({
            ...{ itemHash, itemIsrl, itemTitle, source },
            itemUrl: url,
            useHumanReadableUrl: !INTERNAL_SHARE,
            useInternalShare: INTERNAL_SHARE,
          }),
      }),
  };
};
