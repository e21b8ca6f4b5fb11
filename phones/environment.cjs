const PhoneEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');
const { require: requireTyped } = require('tsx/cjs/api');

const { startService } = requireTyped('../service/main.ts', __filename);

/** A phone with a local service of its own. */
module.exports = class extends PhoneEnvironment {
  async setup() {
    await super.setup();
    this.service = await startService({ port: 0, host: '127.0.0.1' });
    this.global.process.env.EXPO_PUBLIC_ROOT_URL = this.service.url;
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
  }

  async teardown() {
    for (const timer of this.timers) {
      clearTimeout(timer);
      clearImmediate(timer);
    }
    for (const name of ['setTimeout', 'setInterval', 'setImmediate']) this.global[name] = () => undefined;
    await this.service.close();
    await super.teardown();
  }
};
