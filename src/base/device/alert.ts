import { Alert } from 'react-native';

export const showSystemAlert = (text: string) => Alert.alert(text);
