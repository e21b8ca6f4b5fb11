import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_FINALIZE_ORDER_REQUEST } from '@/base/analyticsEvents';
import { serviceTime } from '@/base/clock';
import { createUuid } from '@/base/device/uuid';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { ChatWidget } from '@/features/chat/ChatWidget';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import { withOptions } from '@/models/question';
import { openCase } from '@/navigation/openCase';
import { MainNavigationService } from '@/navigation/service';
import { letGoOfText } from '@/navigation/typedText';
import { onFailure } from '@/runtime/callbacks';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
import { useIsMounted } from '@/ui/hooks/refs';
import { useInsets } from '@/ui/hooks/useInsets';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { alertOkay, showFailure } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { useWorkspaceTrack } from './analytics';
import { firstOfEach } from './answerOptions';
import { canSubmit, whatIsMissing } from './questionRules';
import { titleOfCase } from './useCaseTitle';

interface PanelProps {
  itemIsrl: ISRL;
}

const MINUTE = 60_000;
const SLIDE = { way: 240, duration: 250 };

/** A draft goes on to the order of experts; a case that is out already is only saved. */
const SubmitPanel = ({ itemIsrl }: PanelProps) => {
  const { dispatch, getState } = useStore<AppState>();
  const navigation = useNavigation();
  const { key: editor } = useRoute();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { bottom } = useInsets();
  const trackEvent = useWorkspaceTrack(itemIsrl);
  const setting = useSelector((state: AppState) => itemSettingSelectors.itemSetting(state, { itemIsrl }));
  const draftIn = (state: AppState) => ({
    title: titleOfCase(state, itemIsrl),
    questions: insightSelectors.writtenQuestions(state, { itemIsrl }),
  });
  const isDisabled = useSelector(
    (state: AppState) => !canSubmit(draftIn(state), ItemSetting.shouldHaveQuestions(setting)),
  );
  const isSaving = useRef(false);
  const isMounted = useIsMounted();

  const removeRepetitions = () => {
    for (const question of draftIn(getState()).questions) {
      const { options = [] } = question.answerType ?? {};
      const named = firstOfEach(options, ({ name }) => name);
      const answerType = withOptions(question.answerType, named);
      if (named.length < options.length)
        dispatch(insightActions.writeQuestion(itemIsrl, question, {}, { answerType }));
    }
    const all = itemSettingSelectors.itemTags(getState(), { itemIsrl }) ?? [];
    const tags = firstOfEach(all, ({ name }) => name);
    if (tags.length < all.length)
      dispatch(itemActions.putItemSettingsTags(itemIsrl, tags, undefined, onFailure(showFailure)));
  };
  const openOrdered = (ordered: ISRL) => {
    letGoOfText(editor);
    const params = { itemIsrlStr: isrlUtils.toString(ordered), refreshData: true };
    void openCase({ ...params, forceRenavigationUuidKey: createUuid() }, { isAlone: true });
  };
  const openOrder = () => {
    if (!isMounted.current) return;
    trackEvent(CREATE_CASE_FINALIZE_ORDER_REQUEST, ANALYTICS_ACTION_EVENTS.CLICKED, {
      elapsed_time: (serviceTime() - Number(setting?.createdAt)) / MINUTE,
    });
    MainNavigationService.navigate('ItemOrderScreenModal', {
      title: titleOfCase(getState(), itemIsrl),
      itemIsrlStr: isrlUtils.toString(itemIsrl),
      createNewItem: false,
      onOrderSuccess: ({ itemIsrl: ordered }) => openOrdered(ordered),
    });
  };
  /** The experts answer what the service has of the case. */
  const request = () => {
    const missing = whatIsMissing(draftIn(getState()));
    if (missing) return alertOkay("Can't publish incomplete case", missing);
    if (isSaving.current) return;
    isSaving.current = true;
    const panel = getDetailPanel();
    dispatch(showProgressBar(panel));
    removeRepetitions();
    dispatch(
      createCaseActions.saveCase({
        itemIsrl,
        successCallback: openOrder,
        failureCallback: ({ errors }) => showFailure(errors),
        alwaysCallback: () => {
          isSaving.current = false;
          dispatch(hideProgressBar(panel));
        },
      }),
    );
  };
  const finish = () => {
    removeRepetitions();
    navigation.goBack();
  };

  return (
    <View style={[styles.panel, { paddingBottom: spacingScale.small + bottom }]}>
      {ItemSetting.isDraft(setting) ? (
        <>
          <View style={styles.heading}>
            <Icon type={IconType.GROUP} iconSize={ICON_SIZE.MEDIUM} />
            <Text type={TextClass.p3} isBold>
              {t('create_case_prompt_title_2')}
            </Text>
          </View>
          <Button
            title={t('request')}
            gradient={colors.primaryGradient}
            isDisabled={isDisabled}
            onPress={request}
            containerStyle={styles.wide}
          />
        </>
      ) : (
        <Button title={t('done')} isDisabled={isDisabled} onPress={finish} containerStyle={styles.wide} />
      )}
    </View>
  );
};

/** Floats over the end of the editor: the way back to the chat, and the panel that ends the editing. */
export const EditorBar = ({
  onClose,
  onHeight,
  ...panel
}: PanelProps & { onClose(): void; onHeight(height: number): void }) => {
  const { itemIsrl } = panel;
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const hasPanel = useFeatureFlags({ itemIsrl }).ITEM_ORDER_VIA_CREATE_EDIT;
  const newItemsCount = useSelector((state: AppState) =>
    chatSelectors.newChatItemsCount(state, {
      chatUuid: itemSelectors.chatUuidsForItem(state, { itemIsrl })[0],
    }),
  );
  const [translateY] = useState(() => new Animated.Value(SLIDE.way));
  useEffect(() => {
    Animated.timing(translateY, {
      toValue: 0,
      duration: motionDuration(SLIDE.duration),
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [translateY]);

  // It belongs to the screen's lower edge: it would otherwise ride on the keyboard, over what is typed.
  if (isKeyboardShowing) return null;
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.bar, { paddingBottom: hasPanel ? 0 : bottom, transform: [{ translateY }] }]}
    >
      <ChatWidget newItemsCount={newItemsCount} onPress={onClose} style={styles.chatButton} />
      {hasPanel && <SubmitPanel {...panel} />}
    </Animated.View>
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) =>
  ({
    bar: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
    chatButton: {
      alignSelf: 'flex-end',
      marginRight: spacingScale.standard,
      marginBottom: spacingScale.standard,
    },
    panel: {
      ...(isDark ? commonStyles.promptDropShadowDarkMode : commonStyles.promptDropShadow),
      gap: spacingScale[3],
      paddingTop: spacingScale.small,
      paddingHorizontal: spacingScale.standard,
      backgroundColor: colors.primaryBackground,
    },
    heading: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    wide: { width: '100%' },
  }) as const;
