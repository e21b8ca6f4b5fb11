import { type NavigationProp, type ParamListBase, useScrollToTop } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { profileActions } from '@/domain/profile/actions';
import { AgentPhoto, SIZE_XXLARGE } from '@/features/agents/AgentPhoto';
import { TabScrollView } from '@/features/chrome/TabView';
import { useToggleNavOnScroll } from '@/features/chrome/useToggleNavOnScroll';
import { User } from '@/models/user';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Always the signed-in user's own, whoever is named in the route's parameters. */
export const TabProfileScreen = ({ navigation }: { navigation: NavigationProp<ParamListBase> }) => {
  const dispatch = useDispatch();
  const user = useSelector(myUserSelectors.getUser);
  const { onScroll } = useToggleNavOnScroll({ navigation });
  const scroll = useRef<ScrollView>(null);
  useScrollToTop(scroll);

  // Once for each time that the page is made, not for each visit.
  const userId = useRef(user.id);
  useEffect(() => {
    dispatch(profileActions.getInfoForProfile({ userId: userId.current }));
    return () => {
      dispatch(profileActions.cancelProfileLoad());
    };
  }, [dispatch]);

  return (
    <TabScrollView ref={scroll} onScroll={onScroll}>
      <View style={styles.person}>
        <AgentPhoto agent={user} size={SIZE_XXLARGE} isPressDisabledOverride />
        <Text type={TextClass.h5} isBold role="heading" aria-level={2} style={styles.name}>
          {User.getPreferredName({ user })}
        </Text>
      </View>
    </TabScrollView>
  );
};

const styles = StyleSheet.create({
  person: { alignItems: 'center', gap: spacingScale.small, paddingHorizontal: spacingScale.standard },
  name: { textAlign: 'center' },
});
