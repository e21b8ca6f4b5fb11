import { Text } from 'react-native';
import { flagFont } from './flagFont';
import { flagOf, type Region } from './regions';

/** The flag of a region; those who cannot see it are told the region's name beside it. */
export const Flag = ({ region, size }: { region: Region; size: number }) => (
  <Text aria-hidden style={{ fontSize: size, lineHeight: size * 1.2, fontFamily: flagFont }}>
    {flagOf(region)}
  </Text>
);
