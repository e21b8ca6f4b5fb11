import { type NavigationProp, type ParamListBase, useScrollToTop } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import { useSelector } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { TabView } from '@/features/chrome/TabView';
import { useToggleNavOnScroll } from '@/features/chrome/useToggleNavOnScroll';
import { Profile } from './Profile';
import { useProfileLoad } from './useProfileLoad';

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: { params?: { prompt?: string } };
}

/** Always the signed-in user's own, whoever is named in the route's parameters. */
export const TabProfileScreen = ({ navigation, route }: Props) => {
  const user = useSelector(myUserSelectors.getUser);
  // A logout empties the record while the page is still there.
  const [userId] = useState(user.id);
  const basicStats = useProfileLoad(userId);
  const { onScroll } = useToggleNavOnScroll({ navigation });
  const scroll = useRef<ScrollView>(null);
  useScrollToTop(scroll);

  // The page outlives its visits, and a profile reads its card only once: each request begins a new one.
  const asked = route.params?.prompt;
  const [start, setStart] = useState<{ key: number; prompt?: string }>({ key: 0 });
  useEffect(() => {
    if (!asked) return;
    setStart(({ key }) => ({ key: key + 1, prompt: asked }));
    navigation.setParams({ prompt: undefined });
  }, [asked, navigation]);

  return (
    <TabView>
      <Profile
        key={start.key}
        ref={scroll}
        user={user}
        basicStats={basicStats}
        prompt={start.prompt}
        onScroll={onScroll}
      />
    </TabView>
  );
};
