// Stand-ins for the libraries' native halves: just what the app asks of them, with a device's usual answers.
const { randomUUID } = require('node:crypto');

const isGranted = async () => ({
  granted: true,
  canAskAgain: true,
  status: 'granted',
  accessPrivileges: 'all',
});
const nothing = () => undefined;
const subscribe = () => ({ remove: nothing });

jest.doMock('react-native/Libraries/Utilities/NativeDeviceInfo', () => {
  const screen = { width: 390, height: 844, scale: 3, fontScale: 1 };
  const constants = { Dimensions: { window: screen, screen }, isEdgeToEdge: true };
  return { __esModule: true, default: { getConstants: () => constants } };
});

jest.doMock('react-native-mmkv', () => {
  const stores = new Map();
  return {
    createMMKV: ({ id }) => {
      const entries = stores.get(id) ?? new Map();
      stores.set(id, entries);
      return {
        getString: (key) => entries.get(key),
        set: (key, text) => entries.set(key, text),
        remove: (key) => entries.delete(key),
        clearAll: () => entries.clear(),
        encrypt: nothing,
      };
    },
    deleteMMKV: (id) => stores.delete(id),
  };
});
jest.doMock('expo-secure-store', () => {
  const entries = new Map();
  return {
    getItemAsync: async (key) => entries.get(key) ?? null,
    setItemAsync: async (key, text) => void entries.set(key, text),
    deleteItemAsync: async (key) => void entries.delete(key),
  };
});

jest.doMock('expo-notifications', () => ({
  addNotificationReceivedListener: subscribe,
  addNotificationResponseReceivedListener: subscribe,
  clearLastNotificationResponse: nothing,
  getBadgeCountAsync: async () => 0,
  getDevicePushTokenAsync: async () => ({ data: 'push-token' }),
  getLastNotificationResponse: () => globalThis.openedBy ?? null,
  getPermissionsAsync: isGranted,
  registerTaskAsync: async () => null,
  requestPermissionsAsync: isGranted,
  setBadgeCountAsync: async () => true,
  setNotificationHandler: nothing,
  unregisterForNotificationsAsync: async () => undefined,
}));
jest.doMock('expo-contacts', () => ({
  Contact: { getAllDetails: async () => [] },
  ContactField: {},
  getPermissionsAsync: isGranted,
  requestPermissionsAsync: isGranted,
}));
jest.doMock('expo-image-picker', () => ({
  launchImageLibraryAsync: async () => ({ canceled: true, assets: null }),
  requestMediaLibraryPermissionsAsync: isGranted,
}));
jest.doMock('expo-sharing', () => ({
  clearSharedPayloads: nothing,
  getResolvedSharedPayloadsAsync: async () => [],
  getSharedPayloads: () => [],
}));
jest.doMock('expo-splash-screen', () => ({
  hideAsync: async () => {
    globalThis.isInSight = true;
  },
  preventAutoHideAsync: async () => true,
  setOptions: nothing,
}));
jest.doMock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({ addListener: subscribe, play: nothing, pause: nothing }),
}));
jest.doMock('expo-clipboard', () => ({ setStringAsync: async () => true, getStringAsync: async () => '' }));
jest.doMock('expo-media-library', () => ({ Asset: { create: async () => ({}) } }));
jest.doMock('expo-navigation-bar', () => ({ NavigationBar: { setStyle: nothing } }));
jest.doMock('expo-task-manager', () => ({ defineTask: nothing }));
jest.doMock('expo-updates', () => ({ isEnabled: false, isEmbeddedLaunch: true, updateId: null }));

jest.doMock('@likashefqet/react-native-image-zoom', () => ({ ImageZoom: 'ImageZoom' }));
jest.doMock('@react-native-community/datetimepicker', () => 'DateTimePicker');
jest.doMock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock.js'),
);
jest.doMock('@stripe/stripe-react-native', () => ({
  CardField: 'CardField',
  createToken: async () => ({ token: { id: 'tok_phone' } }),
  initStripe: async () => undefined,
}));
jest.doMock('react-native-compressor', () => ({
  getRealPath: async (path) => path,
  Image: { compress: async (path) => path },
  Video: { compress: async (path) => path },
}));
jest.doMock('react-native-pdf-renderer', () => 'PdfRendererView');
jest.doMock('react-native-reanimated', () => require('react-native-reanimated/mock'));
jest.doMock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.doMock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.doMock('react-native-worklets', () => require('react-native-worklets/src/mock'));
require('react-native-gesture-handler/jestSetup');

// Movements that the native side would carry out.
jest.doMock('@/ui/motion/driver', () => ({
  ...jest.requireActual('@/ui/motion/driver'),
  NATIVE_DRIVER: false,
}));

jest.doMock('expo-constants', () => {
  const { default: constants } = jest.requireActual('expo-constants');
  return {
    __esModule: true,
    default: { ...constants, getWebViewUserAgentAsync: async () => 'Phone' },
  };
});

globalThis.expo.uuidv4 = randomUUID;
jest.doMock('expo', () => ({
  ...jest.requireActual('expo'),
  registerRootComponent: (App) => {
    globalThis.App = App;
  },
}));

// Reports of what is kept, and the toolkit's own about its older parts.
console.debug = nothing;
console.warn = nothing;

// Answers have to be made of the objects of this side, or no record would be known as one.
Object.defineProperty(globalThis, 'fetch', {
  writable: true,
  value: async (url, options) => {
    const response = await globalThis.fetchFromHere(url, options);
    response.json = async () => JSON.parse(await response.text());
    return response;
  },
});

// The phones' script engine has only some of these.
for (const name of Object.getOwnPropertyNames(Intl)) {
  if (!['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'].includes(name))
    delete Intl[name];
}
