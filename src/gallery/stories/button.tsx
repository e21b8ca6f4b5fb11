/*
 * Lists the button classes in pairs, one story for each pair or single class, and adds a story for
 * UserImpactButton. The helper turns a map of titles to classes into a story function, so a new
 * variant needs just one more entry. Every button made by the helper shares one press handler.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { UserImpactButton } from '../demos/UserImpactButton';
import { action } from '../kit/actionLog';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

const onPress = action('onPress');

/**
 * The title serves as caption and React key, which object keys keep unique. Without isDisabled the
 * prop is passed as undefined. The styles constant further down is read only when a story renders,
 * so its later place does no harm.
 */
const buttons = (titles: Record<string, ButtonClass>, isDisabled?: boolean) => () => (
  <View>
    {Object.entries(titles).map(([title, type]) => (
      <Button
        key={title}
        title={title}
        type={type}
        isDisabled={isDisabled}
        onPress={onPress}
        containerStyle={styles.button}
      />
    ))}
  </View>
);

export const button: StoryGroup = {
  kind: 'Button',
  decorators: [storeAndCentring()],
  stories: {
    Primary: buttons({ Primary: ButtonClass.primary, Blue: ButtonClass.BLUE }),
    'Primary (disabled)': buttons({ 'Primary disabled': ButtonClass.primary }, true),
    Secondary: buttons({ Secondary: ButtonClass.secondary, White: ButtonClass.WHITE }),
    Tertiary: buttons({ Tertiary: ButtonClass.tertiary, Clear: ButtonClass.CLEAR }),
    Destructive: buttons({ Destructive: ButtonClass.destructive, Red: ButtonClass.RED }),
    Bordered: buttons({ Bordered: ButtonClass.BORDERED }),
    // Takes null for the user, so the demo is drawn with no user data.
    UserImpactButton: () => (
      <View>
        <UserImpactButton user={null} />
      </View>
    ),
  },
};

const styles = StyleSheet.create({ button: { width: 150 } });
