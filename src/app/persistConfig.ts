import { AuthorizationTransform } from '@/domain/access/transform';
import { GroupTransform, MachineTransform, UserTransform } from '@/domain/agents/transforms';
import { InsightTransform, ItemTransform } from '@/domain/cases/transforms';
import { ChatTransform } from '@/domain/chats/transform';
import { FeedTransform } from '@/domain/feeds/transform';
import { MediaTransform } from '@/domain/media/transform';
import { MyUserTransform } from '@/domain/myUser/transform';
import { NoteTransform } from '@/domain/notes/transform';
import { createWholeSliceTransform } from '@/runtime/persistence/transforms';
import type { PersistConfig } from '@/runtime/persistence/types';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { migrate, PERSISTED_VERSION } from './migrations';

/** What survives a restart. Each line keeps one slice; every other slice begins anew. */
export const persistConfig: PersistConfig = {
  key: 'root',
  version: PERSISTED_VERSION,
  migrate,
  log: (step, facts) => console.debug('Kept state', step, facts),
  transforms: [
    createWholeSliceTransform(AppStateFieldsIndex.APP_INFO_PERSISTED),
    createWholeSliceTransform(AppStateFieldsIndex.MY_AUTH),
    MyUserTransform,
    createWholeSliceTransform(AppStateFieldsIndex.REMINDERS),
    createWholeSliceTransform(AppStateFieldsIndex.TUTORIAL),
    createWholeSliceTransform(AppStateFieldsIndex.IMPACT),
    createWholeSliceTransform(AppStateFieldsIndex.MEMBERSHIP),
    createWholeSliceTransform(AppStateFieldsIndex.FORMS),
    ChatTransform,
    MediaTransform,
    InsightTransform,
    NoteTransform,
    // A phone writes them one after the other. Where room is short, it goes to what people wrote and not to what follows.
    UserTransform,
    GroupTransform,
    MachineTransform,
    ItemTransform,
    AuthorizationTransform,
    FeedTransform,
  ],
};
