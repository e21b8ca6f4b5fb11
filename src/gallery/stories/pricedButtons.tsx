/*
 * Shows the ask and submit buttons in their price variants. The two groups differ in where the
 * price comes from: ask buttons rely on the store supplied by the decorator, while submit buttons
 * are handed an initial and a final price. Both helpers turn a list of names into a column of
 * buttons whose presses are logged under those names.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { AgentPhoto, SIZE_XXLARGE } from '@/features/agents/AgentPhoto';
import { AskQuestionButton } from '../demos/AskQuestionButton';
import { SubmitButton } from '../demos/SubmitButton';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

/**
 * Each name is both the React key and the logged action, so the names within one call must differ.
 * They do not affect the button: 'Cost onSubmit' and 'Free onSubmit' pass the same props apart
 * from the handler.
 */
const askButtons =
  (...names: string[]) =>
  () => (
    <View style={styles.column}>
      {names.map((name) => (
        <AskQuestionButton key={name} onSubmit={action(name)} />
      ))}
    </View>
  );

/** The button takes its price from the store, and this one holds none: all of them wait. */
export const askButton: StoryGroup = {
  kind: 'AskQuestionButton',
  decorators: [storeAndCentring()],
  stories: {
    'XXL AgentPhoto without pilot badge': () => (
      <View>
        <AgentPhoto agent={null} size={SIZE_XXLARGE} />
      </View>
    ),
    'All variations': askButtons('Cost onSubmit', 'Earn onSubmit', 'Free onSubmit', 'onSubmit'),
    'Ask question': askButtons('Cost onSubmit', 'Earn onSubmit'),
    Free: askButtons('Free onSubmit'),
    'No valid price': () => <AskQuestionButton onSubmit={action('onSubmit')} />,
  },
};

/** By the name under which each logs its press. */
const submitButtons =
  (buttons: Record<string, Omit<ComponentProps<typeof SubmitButton>, 'onSubmit'>>) => () => (
    <View style={[styles.column, styles.padded]}>
      {Object.entries(buttons).map(([name, props]) => (
        <SubmitButton key={name} {...props} onSubmit={action(name)} />
      ))}
    </View>
  );

/**
 * The pairs cover the sign and the change of price: 125 to 75 is a cost made smaller, -50 to -125
 * an earning made larger, and anything to 0 is free. Null stands for no price and is kept apart
 * from 0, which is a valid one. No store is needed, as the prices arrive as props.
 */
export const submitButton: StoryGroup = {
  kind: 'SubmitButton',
  decorators: [CenterView],
  stories: {
    Disabled: submitButtons({
      'Disabled onSubmit same price': { initialPrice: 100, finalPrice: 100, disabled: true },
      'Disabled onSubmit different price': { initialPrice: 125, finalPrice: 0, disabled: true },
    }),
    Free: submitButtons({
      'Free onSubmit initialPrice positive': { initialPrice: 125, finalPrice: 0 },
      'Free onSubmit initialPrice large negative': { initialPrice: -125, finalPrice: 0 },
      'Free onSubmit initialPrice small negative': { initialPrice: -25, finalPrice: 0 },
      'Free onSubmit initialPrice zero': { initialPrice: 0, finalPrice: 0 },
    }),
    'Submit question': submitButtons({
      'Cost onSubmit': { initialPrice: 125, finalPrice: 125 },
      'Earn onSubmit': { initialPrice: -125, finalPrice: -125 },
      'Earn onSubmit discounted': { initialPrice: -50, finalPrice: -125 },
      'Cost onSubmit discounted': { initialPrice: 125, finalPrice: 75 },
    }),
    'No valid price': submitButtons({
      'onSubmit no valid price not disabled': { initialPrice: null, finalPrice: null },
      'onSubmit no valid price disabled': { initialPrice: null, finalPrice: null, disabled: true },
    }),
  },
};

/**
 * Both helpers share the column; only the submit buttons add the side padding.
 */
const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', justifyContent: 'center', gap: spacingScale.standard },
  padded: { paddingHorizontal: spacingScale.standard },
});
