import { Text } from 'react-native';

export const App = () => <Text>Corvana</Text>;
