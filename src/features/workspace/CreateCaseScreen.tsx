import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CREATE_CASE } from '@/base/analyticsEvents';
import { createUuid } from '@/base/device/uuid';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { showError } from '@/ui/overlay/failures';
import { CreateCase, type CreateCaseProps } from './CreateCase';

interface Entry {
  topLevelItemId?: string | null;
  createNewItem?: boolean;
  /** Of a case that is to be made. */
  itemType?: string;
}

/** Gives the case once it may be shown: an author sees the stored copy at once. */
const useEnteredCase = ({ topLevelItemId, createNewItem, itemType }: Entry) => {
  const dispatch = useDispatch();
  const [sagasUuid] = useState(createUuid);
  const [itemIsrl, setItemIsrl] = useState(() => Item.isrlFromTopLevelItemId(topLevelItemId));
  const isStored = useSelector((state: AppState) =>
    Boolean(
      itemSettingSelectors.itemSetting(state, { itemIsrl }) &&
        itemSettingSelectors.isCollaboratorOrHigher(state, { itemIsrl }),
    ),
  );
  const [isReady, setIsReady] = useState(isStored);

  const enter = useEffectEvent((alwaysCallback: () => void) =>
    dispatch(
      createCaseActions.enterCreateCase({
        sagasUuid,
        itemIsrl,
        createNewItem,
        itemType,
        initializeOrder: false,
        successCallback: ({ item, itemSetting }) => {
          const entered = Item.isrl(item);
          if (!isrlUtils.isEqual(entered, itemIsrl)) setItemIsrl(entered);
          setIsReady(true);
          track(CREATE_CASE, ANALYTICS_ACTION_EVENTS.VIEWED, {
            source: 'create_case_screen',
            context_isrl: isrlUtils.toString(entered) || null,
            item_is_new: createNewItem,
            item_status: itemSetting?.status,
            item_type: itemSetting?.itemType,
          });
        },
        failureCallback: ({ errors: [error] }) =>
          showError(
            error?.title || t('error_unable_to_create_case'),
            error?.desc || t('error_unable_to_create_case_subtitle'),
          ),
        alwaysCallback,
      }),
    ),
  );
  const exit = useEffectEvent(() => dispatch(createCaseActions.exitCreateCase({ sagasUuid, itemIsrl })));

  useEffect(() => {
    let isEntering = true;
    const lowerBar = () => {
      if (isEntering) dispatch(hideProgressBar(getDetailPanel()));
      isEntering = false;
    };
    dispatch(showProgressBar(getDetailPanel()));
    enter(lowerBar);
    return () => {
      exit();
      // An entry that is cancelled calls nobody back.
      lowerBar();
    };
  }, [dispatch]);

  return isReady ? itemIsrl : undefined;
};

type Props = Entry & Omit<CreateCaseProps, 'itemIsrl'>;

const EnteredWorkspace = ({ topLevelItemId, createNewItem, itemType, ...workspace }: Props) => {
  const navigation = useNavigation();
  const itemIsrl = useEnteredCase({ topLevelItemId, createNewItem, itemType });
  const isTraining = useSelector((state: AppState) =>
    itemSettingSelectors.isTrainingCase(state, { itemIsrl }),
  );

  useEffect(() => {
    if (!isTraining) return;
    const onPress = () => {
      CvnAlertModal.dismiss();
      navigation.goBack();
    };
    CvnAlertModal.alert(
      t('create_case_error_unsupported_item_type_title'),
      t('create_case_error_unsupported_item_type_desc'),
      [{ title: t('go_back'), type: ButtonClass.primary, onPress }],
    );
  }, [isTraining, navigation]);

  return itemIsrl && !isTraining ? (
    <CreateCase key={itemIsrl.objectUuid} itemIsrl={itemIsrl} {...workspace} />
  ) : null;
};

/** Enters a case and shows its workspace. Training cases cannot be edited in the app. */
export const CreateCaseScreen = (props: Props) => <EnteredWorkspace key={props.topLevelItemId} {...props} />;
