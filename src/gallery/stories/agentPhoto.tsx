/*
 * Draws the largest AgentPhoto with and without a badge, in both cases without an agent. The badge
 * is an element handed in from here, so its place on the photo is decided by the style below and
 * not by a prop.
 */
import { StyleSheet, View } from 'react-native';
import { AgentPhoto, SIZE_XXLARGE } from '@/features/agents/AgentPhoto';
import { GradientIcon } from '@/ui/widgets/GradientIcon';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const agentPhoto: StoryGroup = {
  kind: 'AgentPhoto',
  decorators: [storeAndCentring()],
  stories: {
    'XXL AgentPhoto without pilot badge': () => (
      <View>
        <AgentPhoto size={SIZE_XXLARGE} />
      </View>
    ),
    'XXL AgentPhoto with pilot badge': () => (
      <View>
        <AgentPhoto
          size={SIZE_XXLARGE}
          badgeElement={
            <View style={styles.badge}>
              <GradientIcon />
            </View>
          }
        />
      </View>
    ),
  },
};

/**
 * Taken out of the layout flow: 10 below the top and, being negative, 5 past the right edge.
 */
const styles = StyleSheet.create({ badge: { position: 'absolute', right: -5, top: 10 } });
