import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ClassId } from '@/base/enums';
import { Agent } from '@/models/agent';
import { useTheme } from '@/ui/theme/useTheme';
import { AgentPhoto } from './AgentPhoto';

export const DEFAULT_MAX_AGENT_IMAGES = 5;
export const DEFAULT_AGENT_PHOTO_SIZE = 20;
export const DEFAULT_AGENT_BORDER_WIDTH = 2;

interface Props {
  agents?: readonly Agent[] | null;
  /** How many there are in all, where `agents` holds only some. */
  agentsLength?: number | null;
  /** The circle with the number of the others counts too. */
  maxImageCount?: number;
  /** Made up with empty slots. */
  minImageCount?: number;
  flexDirection?: 'row' | 'column';
  imageSize?: number;
  imageBorderWidth?: number;
  /** For photos inside a control, which can hold no others. */
  isPressDisabled?: true;
  analyticsLocation?: string;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ViewStyle>;
}

/** Somebody, an empty slot, or the number of those who aren't pictured. */
type Circle = Agent | undefined | number;

const circlesOf = (agents: readonly Agent[], total: number, min: number, max: number): Circle[] => {
  const pictured = agents.slice(0, max);
  const circles: Circle[] = Array.from({ length: Math.max(pictured.length, min) }, (_, at) => pictured[at]);
  if (total > max) circles.splice(max - 1, 1, total - max + 1);
  return circles;
};

const photoProps = (circle: Circle) => {
  if (typeof circle === 'number') return { altText: `+${circle}` };
  const isUser = circle?.isrl?.classId === ClassId.USER;
  return {
    agent: circle,
    showEmpty: !circle?.id && !circle?.fullName,
    showAnonymous: isUser && Boolean(circle?.isAnonymous),
    border: isUser && Agent.hasJoinedPilot(circle),
  };
};

/** Photos that overlap like a hand of cards. */
export const AgentImageList = ({
  agents,
  agentsLength,
  maxImageCount = DEFAULT_MAX_AGENT_IMAGES,
  minImageCount = DEFAULT_MAX_AGENT_IMAGES,
  flexDirection = 'row',
  imageSize = DEFAULT_AGENT_PHOTO_SIZE,
  imageBorderWidth = DEFAULT_AGENT_BORDER_WIDTH,
  isPressDisabled,
  analyticsLocation = '',
  style,
  imageStyle,
}: Props) => {
  const { primaryBackground } = useTheme().colors;
  const circles = circlesOf(agents ?? [], agentsLength || agents?.length || 0, minImageCount, maxImageCount);
  const isRow = flexDirection === 'row';
  const frame = {
    borderWidth: imageBorderWidth,
    borderColor: primaryBackground,
    backgroundColor: primaryBackground,
    borderRadius: imageSize / 2 + imageBorderWidth,
    [isRow ? 'left' : 'top']: -imageBorderWidth,
  };
  const overlap = { [isRow ? 'marginRight' : 'marginBottom']: -imageSize / 2 };

  return (
    <View style={[{ flexDirection, alignItems: 'center' }, style]}>
      {circles.map((circle, at) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: empty slots and anonymous people have no id of their own
          key={`${at}-${typeof circle === 'object' ? circle.id : ''}`}
          style={[frame, at < circles.length - 1 && overlap, imageStyle]}
        >
          <AgentPhoto
            {...photoProps(circle)}
            size={imageSize}
            isPressDisabledOverride={isPressDisabled}
            analyticsLocation={analyticsLocation}
          />
        </View>
      ))}
    </View>
  );
};
