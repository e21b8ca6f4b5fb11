import { View, type ViewProps } from 'react-native';

/** Many buttons that are one stop for the Tab key of a browser. */
export const OneTabStop = (props: ViewProps) => <View {...props} />;
