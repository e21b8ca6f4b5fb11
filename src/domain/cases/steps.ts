// Small steps that the ways into a case share.
import { delay, put, select } from 'typed-redux-saga';
import { openLink } from '@/base/device/openLink';
import { EmailType, generateEmailUrl } from '@/base/mail';
import { t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { chatActions } from '@/domain/chats/actions';
import { goalActions } from '@/domain/economy/actions';
import { inboxActions } from '@/domain/inbox/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { recommendationActions } from '@/domain/recommendations/actions';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { closeCase } from '@/navigation/closeCase';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { storeDispatch } from '@/runtime/store/handles';

interface OfContext {
  contextIsrl?: ISRL | null;
}

export function* joinChats(of: OfContext) {
  for (const chatUuid of yield* select(itemSelectors.chatUuidsForItem, of))
    yield* put(chatActions.joinRoom(chatUuid));
}

export function* leaveChats(of: OfContext) {
  for (const chatUuid of yield* select(itemSelectors.chatUuidsForItem, of))
    yield* put(chatActions.leaveRoom(chatUuid));
}

export function* showNoPermissionAlert({ itemIsrl }: { itemIsrl: ISRL }) {
  const mail = generateEmailUrl({
    emailType: EmailType.REQUEST_CASE_ACCESS,
    userId: yield* select(myUserSelectors.id),
    fullName: yield* select(myUserSelectors.fullName),
    phoneNumber: yield* select(myUserSelectors.phoneNumber),
    contextIsrl: isrlUtils.toString(itemIsrl),
  });
  // Something else may have been opened over the case meanwhile, and stays.
  const leave = () => void closeCase(isrlUtils.toString(itemIsrl));
  yield* CvnAlertModal.errorFromSaga(t('case_no_permission_title'), t('case_no_permission_subtitle'), [
    {
      title: t('email_us'),
      type: ButtonClass.secondary,
      onPress: () => {
        leave();
        openLink(mail);
      },
    },
    {
      title: t('go_back'),
      type: ButtonClass.primary,
      onPress: () => {
        CvnAlertModal.dismiss();
        leave();
      },
    },
  ]);
}

/** The fetch comes first, so that the chat still learns up to where the case had been read. */
export function* getInteractionAndSetReadAtForItem({ itemIsrl }: { itemIsrl: ISRL }) {
  yield* put(
    inboxActions.getInboxItemInteraction({
      itemIsrl,
      expandFields: [],
      alwaysCallback: () =>
        storeDispatch(inboxActions.putInboxItemIsRead({ isRead: true, itemIsrls: [itemIsrl] })),
    }),
  );
}

export function* getGoalDefinitionsOnDelay({ delayAmount }: { delayAmount?: number }) {
  const isrl = yield* select(myUserSelectors.isrl);
  if (delayAmount) yield* delay(delayAmount);
  yield* put(goalActions.getGoalDefinitions(isrl));
}

export const getGoalDefinitions = () => getGoalDefinitionsOnDelay({});

export function* getNextRecommendations(
  itemIsrl: ISRL | null | undefined,
  recommendation?: { id?: number | null } | null,
  skip = false,
) {
  yield* put(recommendationActions.getNextRecommendations(itemIsrl, recommendation?.id, skip));
}
