// The chat's list library with rows of plain text: what a chat costs at the least.
import { LegendList } from '@legendapp/list/react-native';
import { createRoot, type Root } from 'react-dom/client';
import { Text, View } from 'react-native';

let root: Root | undefined;
let texts: readonly string[] = [];

const keyOf = (text: string) => text;

const renderRow = ({ item }: { item: string }) => (
  <View testID="ChatRow" style={{ padding: 16 }}>
    <Text style={{ fontSize: 16, lineHeight: 22 }}>{item}</Text>
  </View>
);

/** Below those that are there. No two may be the same. */
export const addToBareList = (more: readonly string[]) => {
  texts = [...texts, ...more];
  root ??= createRoot(document.getElementById('root') as HTMLElement);
  root.render(
    <LegendList
      data={texts}
      keyExtractor={keyOf}
      renderItem={renderRow}
      estimatedItemSize={100}
      recycleItems={false}
      initialScrollAtEnd
      alignItemsAtEnd
      maintainScrollAtEnd
      maintainVisibleContentPosition
      style={{ flex: 1 }}
    />,
  );
};
