import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { TabView } from '@/features/chrome/TabView';
import { FeedTabHeader } from '@/features/feeds/FeedTabHeader';
import { useTabPage } from '@/features/feeds/useTabPage';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { Inbox } from './Inbox';

export const TabInboxScreen = () => {
  const dispatch = useDispatch();
  const page = useTabPage();
  const feedFilters = useSelector(inboxSelectors.currentFeedFilters);
  const isProfessional = !useFeatureFlags().APP_CONSUMER;
  return (
    <TabView>
      <Inbox
        {...page}
        headerComp={
          <FeedTabHeader
            title={t('tab_inbox_title')}
            feedFilters={feedFilters}
            categories={{
              ITEM_TYPE: isProfessional,
              INTERACTION_STATUS: isProfessional,
              ROLE: isProfessional,
            }}
            onUpdate={(chosen) => dispatch(inboxActions.setCurrentInboxFeedFilters(chosen))}
            analyticsLocation="TabInboxScreen"
          />
        }
      />
    </TabView>
  );
};
