/*
 * Lays out the training tab as one scrolling list, with a card for the adventure over its lower
 * end. useTrainingData supplies the day's cases and the pack categories, while this component
 * holds the chosen category and two measured sizes. The daily part is the list's header, the packs
 * of the chosen category are its single section, and placeholders fill the footer until categories
 * exist. Scrolling feeds both the tab page and the card, and the card's height flows back into the
 * list's padding.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { SectionList, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TRAINING, TRAINING_PULL_DOWN_REFRESH } from '@/base/analyticsEvents';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { TabView } from '@/features/chrome/TabView';
import { useToggleCardViewOnScroll } from '@/features/chrome/useToggleCardViewOnScroll';
import { LIST_CARD_OPTIONS } from '@/features/feeds/SelectionCard';
import { useFoldedTips, useTabPage } from '@/features/feeds/useTabPage';
import { useAppConsumerGate } from '@/features/flags/pilotGate';
import type { Pack } from '@/models/pack';
import { CardView } from '@/ui/card/CardView';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { RowBoundary } from '@/ui/list/RowBoundary';
import { coveredAtBottom } from '@/ui/motion/webStyles';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { AdventureCard } from './AdventureCard';
import { CategoryChips } from './CategoryChips';
import { DailyCases, DaySelector } from './DailyCases';
import { TrainingPack, TrainingPackShimmer } from './TrainingPack';
import { DailyHeading, PacksHeading } from './trainingHeadings';
import { useTrainingData } from './useTrainingData';

const SOURCE = 'Training';
/**
 * Ten fixed indexes, used as keys for the shimmer rows that stand in while the categories are
 * undefined.
 */
const PLACEHOLDERS = Array.from({ length: 10 }, (_, index) => index);

/**
 * Each row has its own boundary, which is given the pack as its record. The function stands
 * outside the component, so the list gets the same one on each render.
 */
const renderPack = ({ item }: { item: Pack }) => (
  <RowBoundary record={item}>
    <TrainingPack pack={item} />
  </RowBoundary>
);

/** Three ways to train: the cases of the day, the packs, and a case that the system chooses. */
export const TabTrainingScreen = () => {
  const { ref, onScroll } = useTabPage<SectionList<Pack>>();
  // Undefined categories mean that there are none yet, which differs from an empty list: the first
  // shows busy placeholders, the second a section without rows.
  const { day, setDay, cases, hasFailed, categories, lacksPacks, isPulled, pull } = useTrainingData();
  // One handle shared by the card and the scroll hook, through which scrolling can reach the card
  // without a render of this screen.
  const card = useRef<CardViewHandle>(null);
  const cardToggle = useToggleCardViewOnScroll({ cardViewRef: card });
  // Reported by the card when its height has finished changing. It is added to the bottom padding
  // so that the last pack can be scrolled clear of the card.
  const [cardHeight, setCardHeight] = useState(0);
  // Zero until the header has been laid out. The chips and the daily cases both get this one
  // measurement.
  const [width, setWidth] = useState(0);
  // An index into categories, not an id, so it stands for whatever category is at that place after
  // a reload.
  const [selected, setSelected] = useState(0);
  useAppConsumerGate();
  useFoldedTips(true);
  useFocusEffect(
    useStableCallback(() => track(TRAINING, ANALYTICS_ACTION_EVENTS.VIEWED, { source: SOURCE })),
  );

  // Without chips nobody could leave a category that is gone.
  const hasChips = categories !== undefined && categories.length > 1;
  // The stored index counts only while there are chips. If category 2 was chosen and a reload
  // leaves a single category, index 0 is used and its packs appear. With several categories, an
  // index past the end gives an empty list.
  const packs = categories?.[hasChips ? selected : 0]?.packs ?? [];

  // Wraps pull() to track the gesture. The retry button of the load failure calls pull directly,
  // so it is not counted as a pull down.
  const refresh = () => {
    pull();
    track(TRAINING_PULL_DOWN_REFRESH, ANALYTICS_ACTION_EVENTS.TRIGGERED, { source: SOURCE });
  };

  // The packs form a section just so that the chips can be its header and stick to the top while
  // the daily part scrolls away. Without categories there is no section, and hence no chips.
  return (
    <TabView>
      <SectionList
        ref={ref}
        sections={categories ? [{ data: packs }] : []}
        keyExtractor={({ id }) => `${id}`}
        renderItem={renderPack}
        stickySectionHeadersEnabled
        renderSectionHeader={() =>
          hasChips ? (
            <CategoryChips categories={categories} selected={selected} width={width} onSelect={setSelected} />
          ) : null
        }
        ListHeaderComponent={
          // A hidden tab has no width, and keeps the one that it had.
          <View onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(layout.width)}>
            <DailyHeading source={SOURCE} />
            <DaySelector day={day} onChange={setDay} />
            <DailyCases cases={cases} hasFailed={hasFailed} width={width} />
            <PacksHeading />
            {lacksPacks && <LoadFailure onRetry={pull} />}
          </View>
        }
        ListFooterComponent={
          categories ? null : (
            <View aria-busy>
              {PLACEHOLDERS.map((index) => (
                <TrainingPackShimmer key={index} />
              ))}
            </View>
          )
        }
        refreshControl={<PullToRefresh refreshing={isPulled} onRefresh={refresh} />}
        scrollEventThrottle={16}
        onScroll={(event) => {
          // The list takes a single scroll handler, so both consumers are called from here: the
          // tab page's and the one that moves the card. Dropping either would leave its part
          // unaware of scrolling.
          onScroll(event);
          cardToggle.onScroll(event);
        }}
        style={coveredAtBottom(cardHeight)}
        contentContainerStyle={{
          paddingTop: DEFAULT_SCREEN_PADDING_VERTICAL,
          paddingBottom: DEFAULT_SCREEN_PADDING_VERTICAL + cardHeight,
        }}
      />
      <CardView ref={card} {...LIST_CARD_OPTIONS} onHeightFinishedChanging={setCardHeight}>
        <AdventureCard source={SOURCE} />
      </CardView>
    </TabView>
  );
};
