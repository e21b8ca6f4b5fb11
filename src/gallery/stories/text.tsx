/*
 * Shows the text component in three uses: superscript beside basic text, a long sentence that has
 * to wrap, and markup that is parsed into a mention.
 */
import { StyleSheet, View } from 'react-native';
import { isrlUtils } from '@/models/isrl';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { knowing, mockUser } from '../mocks/people';

/**
 * Built from the same mock user that the decorator hands to the store through `knowing`, so keep
 * both on one user.
 */
const mention = `<agent isrl="${isrlUtils.toString(mockUser.isrl)}" ovh="test_ovh">@name</agent>`;

export const text: StoryGroup = {
  kind: 'Text',
  decorators: [storeAndCentring(knowing(mockUser))],
  stories: {
    'Superscript Text': () => (
      <View style={styles.row}>
        <Text type={TextClass.p1}>Basic Text</Text>
        <Text type={TextClass.p1} superscript useGradient>
          Superscript
        </Text>
      </View>
    ),
    'Long Text': () => (
      <View>
        <Text type={TextClass.p1}>
          This is a really long long sentence that keeps going on and on and on and on. I wonder when it'll
          end? Do you know? I don't.
        </Text>
      </View>
    ),
    'Parsed XML Text': () => (
      <View>
        <Text enableParsingData>{mention}</Text>
      </View>
    ),
  },
};

/**
 * May stand below the stories, because they read it only when they render.
 */
const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'flex-start' } });
