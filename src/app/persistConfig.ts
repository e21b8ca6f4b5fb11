import { AuthorizationTransform } from '@/runtime/access/transform';
import { GroupTransform, MachineTransform, UserTransform } from '@/runtime/agents/transforms';
import { MyUserTransform } from '@/runtime/myUser/transform';
import { NoteTransform } from '@/runtime/notes/transform';
import { InsightTransform, ItemTransform } from '@/runtime/persistence/caseTransforms';
import { ChatTransform } from '@/runtime/persistence/chatTransform';
import { FeedTransform } from '@/runtime/persistence/feedTransform';
import { migrate, PERSISTED_VERSION } from '@/runtime/persistence/migrations';
import { createWholeSliceTransform } from '@/runtime/persistence/transforms';
import type { PersistConfig } from '@/runtime/persistence/types';
import { AppStateFieldsIndex } from '@/runtime/sliceKeys';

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
    FeedTransform,
    createWholeSliceTransform(AppStateFieldsIndex.IMPACT),
    createWholeSliceTransform(AppStateFieldsIndex.MEMBERSHIP),
    ChatTransform,
    UserTransform,
    GroupTransform,
    MachineTransform,
    ItemTransform,
    InsightTransform,
    AuthorizationTransform,
    NoteTransform,
  ],
};
