import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_FINALIZE_ORDER_REQUEST } from '@/base/analyticsEvents';
import { serviceTime } from '@/base/clock';
import { createUuid } from '@/base/device/uuid';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { chatSelectors } from '@/domain/chats/selectors';
import { itemActions } from '@/domain/items/actions';
import { ChatWidget } from '@/features/chat/ChatWidget';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import { openCase } from '@/navigation/openCase';
import { MainNavigationService } from '@/navigation/service';
import { letGoOfText } from '@/navigation/typedText';
import { onFailure } from '@/runtime/callbacks';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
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
import { type CaseTitle, useTitleText } from './useCaseTitle';
import type { Questions } from './useQuestions';

interface PanelProps {
  itemIsrl: ISRL;
  title: CaseTitle;
  questions: Questions;
}

const MINUTE = 60_000;
const SLIDE = { way: 240, duration: 250 };

/** A draft goes on to the order of experts; a case that is out already is only saved. */
const SubmitPanel = ({ itemIsrl, title, questions }: PanelProps) => {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const { key: editor } = useRoute();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { bottom } = useInsets();
  const trackEvent = useWorkspaceTrack(itemIsrl);
  const setting = useSelector((state: AppState) => itemSettingSelectors.itemSetting(state, { itemIsrl }));
  const draft = { title: useTitleText(title), questions: questions.questions };
  const isDisabled = !canSubmit(draft, ItemSetting.shouldHaveQuestions(setting));

  const save = () => {
    questions.saveAll();
    const all = setting?.tags ?? [];
    const tags = firstOfEach(all, ({ name }) => name);
    if (tags.length < all.length)
      dispatch(itemActions.putItemSettingsTags(itemIsrl, tags, undefined, onFailure(showFailure)));
  };
  const openOrdered = (ordered: ISRL) => {
    letGoOfText(editor);
    const params = { itemIsrlStr: isrlUtils.toString(ordered), refreshData: true };
    void openCase({ ...params, forceRenavigationUuidKey: createUuid() }, { isAlone: true });
  };
  const request = () => {
    const missing = whatIsMissing(draft);
    if (missing) return alertOkay("Can't publish incomplete case", missing);
    save();
    // The experts would be paid for a case without it.
    if (!questions.areMade)
      return alertOkay('A question is still being saved', 'Please try again in a moment.');
    trackEvent(CREATE_CASE_FINALIZE_ORDER_REQUEST, ANALYTICS_ACTION_EVENTS.CLICKED, {
      elapsed_time: (serviceTime() - Number(setting?.createdAt)) / MINUTE,
    });
    MainNavigationService.navigate('ItemOrderScreenModal', {
      title: draft.title,
      itemIsrlStr: isrlUtils.toString(itemIsrl),
      createNewItem: false,
      onOrderSuccess: ({ itemIsrl: ordered }) => openOrdered(ordered),
    });
  };
  const finish = () => {
    save();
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
