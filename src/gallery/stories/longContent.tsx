/*
 * Puts oversized text into buttons, a card, a text with a truncation toggle, photos and pills, to
 * show where the layout wraps, cuts or scrolls. The same long title and text are reused in the
 * stories, so differences come from the components. Nothing here listens for presses.
 */
import { View } from 'react-native';
import { AgentPhoto, SIZE_LARGE } from '@/features/agents/AgentPhoto';
import { User } from '@/models/user';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CardView } from '@/ui/card/CardView';
import { CardViewNotch } from '@/ui/card/CardViewNotch';
import { PrimaryCTA, PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { Text } from '@/ui/text/Text';
import { TextWithTruncationToggle } from '@/ui/text/TextWithTruncationToggle';
import { TextClass } from '@/ui/text/textClasses';
import { ContentPill } from '@/ui/widgets/ContentPill';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TEXT, LONG_TITLE } from './longTexts';

/**
 * A double-barrelled name, long for a person, with no picture given.
 */
const colleague = User.fromJS({ id: 77, fullName: 'Ann Marie Fox-Featherstonehaugh' });

/**
 * The card gets twelve copies of the long text and the truncated text three. The space inside each
 * template string keeps the copies apart, so lines can break between them.
 */
export const longContent: StoryGroup = {
  kind: 'Long content',
  decorators: [CenterView],
  stories: {
    // Enum members can share a value, and the filter keeps only the first of each: values a, b, a
    // would leave a, b. Without it, equal values would give duplicate React keys. The row at the
    // end adds a single long word, which has no space to break at.
    Buttons: () => (
      <View>
        {Object.values(ButtonClass)
          .filter((type, index, all) => all.indexOf(type) === index)
          .map((type) => (
            <Button key={type} type={type} title={LONG_TITLE} />
          ))}
        <PrimarySecondaryCTARow
          style={{ flexGrow: 0 }}
          primaryProps={{ title: LONG_TITLE }}
          secondaryProps={{ title: 'Incomprehensibilities' }}
        />
      </View>
    ),
    'Draggable card': () => (
      <CardView notch={() => <CardViewNotch withDefaultNotch />}>
        <Text type={TextClass.p2} isBold>
          {LONG_TITLE}
        </Text>
        <Text type={TextClass.p3}>{`${LONG_TEXT} `.repeat(12)}</Text>
        <PrimaryCTA />
      </CardView>
    ),
    'Cut text': () => (
      <TextWithTruncationToggle type={TextClass.p3} style={{ alignSelf: 'stretch' }}>
        {`${LONG_TEXT} `.repeat(3)}
      </TextWithTruncationToggle>
    ),
    'Photos and pills': () => (
      <View>
        <AgentPhoto agent={colleague} />
        <AgentPhoto agent={colleague} size={SIZE_LARGE} border />
        <ContentPill text={LONG_TITLE} />
      </View>
    ),
  },
};
