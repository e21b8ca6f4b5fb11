/*
 * Shows a web page inside the app, with a button in the header that opens the same address in the
 * browser. The route brings the address and the title; an address that does not begin with http or
 * https is neither loaded nor opened.
 */
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { openURL } from '@/base/platform';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnNavOption } from '@/navigation/options';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Page } from './Page';

interface PageParams {
  title?: string;
  url: string;
}

/**
 * Adds both routes to the app's route types, with the same parameters for each.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    WebviewScreen: PageParams;
    WebviewScreenModal: PageParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<{ page: PageParams }>;
}

/** The address may come from a message: only pages are loaded, never scripts or files. */
const isPage = (url: string) => /^https?:\/\//i.test(url);

export const WebViewScreen = ({ navigation, route }: Props) => {
  const { title, url } = route.params;

  // A layout effect sets the header before the screen is painted, and again when the title or
  // address changes.
  useLayoutEffect(() => {
    navigation.setOptions({
      [CvnNavOption.TITLE]: title,
      [CvnNavOption.HEADER_RIGHT]: () => (
        <CvnPressableOpacity
          aria-label={t('open_in_browser')}
          hitSlop={EXTRA_LARGE_HIT_SLOP}
          onPress={() => {
            // The button is there for a refused address too, so the check is repeated here.
            if (isPage(url)) openURL(url);
          }}
          style={{ marginRight: spacingScale.tiny }}
        >
          <Icon type={IS_PLATFORM_IOS ? IconType.SAFARI : IconType.CHROME} />
        </CvnPressableOpacity>
      ),
    });
  }, [navigation, title, url]);

  // A refused address leaves the screen empty under its header.
  return <View style={{ flex: 1 }}>{isPage(url) && <Page url={url} title={title} />}</View>;
};
