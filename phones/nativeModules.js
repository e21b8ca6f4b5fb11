// Stand-ins for the libraries' native halves: just what the app asks of them, with a device's usual answers.
const { randomUUID } = require('node:crypto');
require('./views');

/** What tests may change, also before the app starts. What the system tells by itself, they emit as its events. */
const phone = {
  display: { width: 390, height: 844, scale: 3, fontScale: 1 },
  scheme: 'light',
  isConnected: true,
  badge: 0,
  lastPushToken: 0,
  /** What the system's stores hold, and keep over a restart of the app. */
  kept: { stores: new Map(), secrets: new Map() },
  /** What the app has handed to others. */
  opened: [],
  permission: { granted: true, canAskAgain: true, status: 'granted', accessPrivileges: 'all' },
  picked: { canceled: true, assets: null },
  shared: [],
};
globalThis.phone = phone;

const isGranted = async () => phone.permission;
const nothing = () => undefined;
const subscribe = () => ({ remove: nothing });
/**
 * Turns the name of an event into a subscribe function: `heard('network')(listener)` calls the
 * listener whenever a test emits `network`. `react-native` is required only then, so the
 * subscription goes to the emitter of the app loaded at that time.
 */
const heard = (event) => (listener) =>
  require('react-native').DeviceEventEmitter.addListener(event, listener);
/**
 * `__esModule` and `default` let the object pass as an ES module; the two listener methods are
 * there for event emitters built on it, and `module` may replace them.
 */
const native = (module) => ({
  __esModule: true,
  default: { addListener: nothing, removeListeners: nothing, ...module },
});

jest.doMock('react-native/Libraries/Utilities/NativeDeviceInfo', () => {
  // Taken when this module first loads, so a test has to put another `display` in place before
  // that.
  const { display } = phone;
  const constants = { Dimensions: { window: display, screen: display }, isEdgeToEdge: true };
  return native({ getConstants: () => constants });
});
jest.doMock('react-native/Libraries/Utilities/NativeAppearance', () =>
  native({ getColorScheme: () => phone.scheme }),
);
jest.doMock('react-native/Libraries/AppState/NativeAppState', () =>
  native({
    getConstants: () => ({ initialAppState: 'active' }),
    getCurrentAppState: (tell) => tell({ app_state: 'active' }),
  }),
);
jest.dontMock('react-native/Libraries/AppState/AppState');
for (const name of ['NativeIntentAndroid', 'NativeLinkingManager']) {
  jest.doMock(`react-native/Libraries/Linking/${name}`, () =>
    native({
      getInitialURL: async () => phone.openedWith ?? null,
      canOpenURL: async () => true,
      openURL: async (url) => void phone.opened.push(url),
      openSettings: async () => void phone.opened.push('settings'),
    }),
  );
}
jest.dontMock('react-native/Libraries/Linking/Linking');
jest.doMock('react-native/Libraries/NativeModules/specs/NativeDeviceEventManager', () =>
  native({ invokeDefaultBackPressHandler: () => void phone.opened.push('home screen') }),
);

// Runs again for each app that loads its modules anew. Both levels of maps are copied, so the new
// app begins with the old one's entries, while the old one goes on writing to maps that `kept` no
// longer holds.
jest.doMock('react-native-mmkv', () => {
  // What an app still writes after its end is lost.
  const stores = new Map([...phone.kept.stores].map(([id, entries]) => [id, new Map(entries)]));
  phone.kept.stores = stores;
  return {
    createMMKV: ({ id }) => {
      // Opening the same id twice gives the same entries, so two handles on a store agree.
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
  // As with the stores, each app gets a copy; one level is enough, since the values are texts.
  const entries = new Map(phone.kept.secrets);
  phone.kept.secrets = entries;
  return {
    getItemAsync: async (key) => entries.get(key) ?? null,
    setItemAsync: async (key, text) => void entries.set(key, text),
    deleteItemAsync: async (key) => void entries.delete(key),
  };
});

jest.doMock('expo-notifications', () => ({
  AndroidImportance: { HIGH: 'high' },
  addNotificationReceivedListener: heard('onDidReceiveNotification'),
  addNotificationResponseReceivedListener: heard('onDidReceiveNotificationResponse'),
  clearLastNotificationResponse: () => {
    phone.openedBy = undefined;
  },
  dismissAllNotificationsAsync: async () => undefined,
  getBadgeCountAsync: async () => phone.badge,
  // Unregistering once turns `push-token-0` into `push-token-1`, which is how a test can tell a
  // new address from the old.
  getDevicePushTokenAsync: async () => ({ data: `push-token-${phone.lastPushToken}` }),
  getLastNotificationResponse: () => phone.openedBy ?? null,
  getPermissionsAsync: isGranted,
  registerTaskAsync: async () => null,
  requestPermissionsAsync: isGranted,
  setBadgeCountAsync: async (count) => {
    phone.badge = count;
    return true;
  },
  setNotificationChannelAsync: async (id, channel) => {
    phone.channels = { ...phone.channels, [id]: channel };
  },
  setNotificationHandler: nothing,
  unregisterForNotificationsAsync: async () => {
    // Thrown before the number goes up, so offline the old address stays as it was.
    if (!phone.isConnected) throw new Error('The push service was not reached.');
    phone.lastPushToken += 1;
  },
}));
if (require('react-native').Platform.OS === 'android') {
  // Added to the `expo` global rather than mocked by path, and on Android alone; a test delivers a
  // text message by emitting the event that the app listens for.
  globalThis.expo.modules.TextMessages = { addListener: (event, listener) => heard(event)(listener) };
}
jest.doMock('expo-contacts', () => ({
  Contact: { getAllDetails: async () => [] },
  ContactField: {},
  getPermissionsAsync: isGranted,
  requestPermissionsAsync: isGranted,
}));
jest.doMock('expo-image-picker', () => ({
  launchImageLibraryAsync: async () => phone.picked,
  requestMediaLibraryPermissionsAsync: isGranted,
}));
jest.doMock('expo-sharing', () => ({
  clearSharedPayloads: () => {
    phone.shared = [];
  },
  getResolvedSharedPayloadsAsync: async () => phone.shared,
  getSharedPayloads: () => phone.shared,
  shareAsync: async (address) => void phone.opened.push(address),
}));
jest.doMock('expo-splash-screen', () => {
  // False again at each loading and true once the app takes its splash screen away, so it tells
  // whether this start has got as far as showing itself.
  phone.isInSight = false;
  return {
    hideAsync: async () => {
      phone.isInSight = true;
    },
    preventAutoHideAsync: async () => true,
    setOptions: nothing,
  };
});
jest.doMock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({ addListener: subscribe, play: nothing, pause: nothing }),
}));
jest.doMock('expo-clipboard', () => ({ setStringAsync: async () => true, getStringAsync: async () => '' }));
jest.doMock('expo-media-library', () => ({ Asset: { create: async () => ({}) } }));
jest.doMock('expo-navigation-bar', () => ({ NavigationBar: { setStyle: nothing } }));
jest.doMock('expo-task-manager', () => ({
  defineTask: (_name, run) => {
    // Keeps the app's own task so that a test can run it directly. The payload is wrapped twice:
    // called with `{ chat_item }`, the task gets `{ data: { data: { chat_item } } }`.
    phone.receiveInBackground = (data) => run({ data: { data } });
  },
}));
jest.doMock('expo-updates', () => ({ isEnabled: false, isEmbeddedLaunch: true, updateId: null }));

jest.doMock('@likashefqet/react-native-image-zoom', () => ({ ImageZoom: 'ImageZoom' }));
jest.doMock('@react-native-community/datetimepicker', () => 'DateTimePicker');
jest.doMock('@react-native-community/netinfo', () => ({
  fetch: async () => ({ isConnected: phone.isConnected }),
  addEventListener: (listener) => {
    // The listener hears the present state at once, and later ones through an emitted `network`
    // event; setting `isConnected` alone tells it nothing. What comes back is a function, not a
    // subscription object.
    listener({ isConnected: phone.isConnected });
    const subscription = heard('network')(listener);
    return () => subscription.remove();
  },
}));
jest.doMock('@stripe/stripe-react-native', () => ({
  CardField: 'CardField',
  createToken: async () => ({ token: { id: 'tok_phone' } }),
  initStripe: async () => undefined,
}));
jest.doMock('react-native-compressor', () => ({
  getImageMetaData: async () => ({ ImageWidth: 4032, ImageHeight: 3024 }),
  getRealPath: async (path) => path,
  Image: {
    // Copies the bytes unchanged under a random name ending in .jpg. From `shared.HEIC` comes a
    // uri with nothing of the old name in it, and the first file stays where it was.
    compress: async (path) => {
      const { File } = require('expo-file-system');
      const prepared = new File(`file:///mock/cache/${randomUUID()}.jpg`);
      prepared.create();
      prepared.write(new File(path).bytesSync());
      return prepared.uri;
    },
  },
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

const fetchFromPhone = async (url, options) => {
  // Read at each request, so a test can cut the connection while the app runs; the error is the
  // one that React Native's `fetch` gives.
  if (!phone.isConnected) throw new TypeError('Network request failed');
  const response = await globalThis.fetchFromHere(url, options);
  // Answers have to be made of the objects of this side, or no record would be known as one.
  response.json = async () => JSON.parse(await response.text());
  return response;
};
jest.doMock('expo', () => {
  // The toolkit has to load first: loading it puts its own `fetch` in place, which would otherwise
  // undo the replacement below.
  const toolkit = jest.requireActual('expo');
  // The toolkit has put its own there, which needs a device.
  Object.defineProperty(globalThis, 'fetch', { configurable: true, writable: true, value: fetchFromPhone });
  return {
    ...toolkit,
    // Keeps the root component instead of mounting it, so that a test can draw it when ready.
    registerRootComponent: (App) => {
      phone.App = App;
    },
  };
});

// Reports of what is kept, and the toolkit's own about its older parts.
console.debug = nothing;
// `console.error` is left as it is, so errors are still reported.
console.warn = nothing;

// The phones' script engine lacks what Node has of these.
const nameless = {
  TypedArray: Object.getPrototypeOf(Uint8Array),
  IteratorPrototype: Object.getPrototypeOf(Object.getPrototypeOf([].values())),
};
// Each path is walked from the globals to the owner, and the last name is deleted there.
// `TypedArray` and `IteratorPrototype` are no globals, so those steps fall back on `nameless`. An
// owner that is not found is passed over.
for (const path of require('./missingBuiltIns.json')) {
  const owners = path.split('.');
  const name = owners.pop();
  const owner = owners.reduce((object, key) => object?.[key] ?? nameless[key], globalThis);
  if (owner) delete owner[name];
}
