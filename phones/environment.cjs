const PhoneEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');
const { require: requireTyped } = require('tsx/cjs/api');

const { startService } = requireTyped('../service/main.ts', __filename);

/** A phone with a local service of its own. */
module.exports = class extends PhoneEnvironment {
  async setup() {
    await super.setup();
    this.service = await startService({ port: 0, host: '127.0.0.1' });
    const { env } = this.global.process;
    env.EXPO_PUBLIC_ROOT_URL = this.service.url;
    // With a key, cards are entered in the payment provider's own field.
    env.EXPO_PUBLIC_STRIPE_API_KEY = 'pk_test';
    // A test that closes the app loads its own tools anew, too late for them to add steps after each test.
    env.RNTL_SKIP_AUTO_CLEANUP = 'true';
    // The toolkit replaces `fetch` by one that needs a device.
    this.global.fetchFromHere = fetch;
    this.keepTimers();
  }

  /** The app never ends by itself: what it still waits for must not wake it once the phone is gone. */
  keepTimers() {
    this.timers = new Set();
    for (const name of ['setTimeout', 'setInterval', 'setImmediate']) {
      const begin = this.global[name];
      this.global[name] = (...args) => {
        const timer = begin(...args);
        this.timers?.add(timer);
        return timer;
      };
    }
    let endTurns = this.giveTurns();
    this.global.endTimers = () => {
      for (const timer of this.timers) {
        clearTimeout(timer);
        clearImmediate(timer);
      }
      endTurns();
      endTurns = this.giveTurns();
    };
  }

  /** React holds on to the `setImmediate` of its start, and draws by it. Gives how to stop that beside the next start's. */
  giveTurns() {
    const { setImmediate } = this.global;
    let isOver = false;
    this.global.setImmediate = (...args) => (isOver ? undefined : setImmediate(...args));
    return () => {
      isOver = true;
      this.global.setImmediate = setImmediate;
    };
  }

  async teardown() {
    this.global.endTimers();
    for (const name of ['setTimeout', 'setInterval', 'setImmediate']) this.global[name] = () => undefined;
    await this.service.close();
    await super.teardown();
  }
};
