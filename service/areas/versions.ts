/*
 * Answers with the newest app version of a platform, or with the deployment keys of a deployment,
 * from one table filled at seeding.
 */
import { type Area, get, TopLevel, V2 } from '../router';
import type { JsonRecord } from '../shape';

declare module '../state' {
  interface State {
    /** Platform name → the newest version of the app. */
    versions: JsonRecord;
  }
}

const DEPLOYMENTS = ['prod', 'beta', 'staging', 'dev', 'temp'];

export const versions: Area = {
  seed(state) {
    const current = { version: '9.3.1', change_log: [], url: 'https://corvana.example/app' };
    const deployments = DEPLOYMENTS.flatMap((name) => [
      [`${name}Android`, { deployment_key: `${name}-android` }],
      [`${name}Ios`, { deployment_key: `${name}-ios` }],
    ]);
    state.versions = { ios: current, android: current, ...Object.fromEntries(deployments) };
  },
  routes: [
    get(`${V2}/versions/`, { open: true, query: { name: 'text' } }, ({ state, query }) => {
      // After seeding, `prod` finds `prodAndroid` and `prodIos`, while `ios` finds just the entry
      // of that name. An unknown name gives an empty object, not an error.
      const asked = [query.name, `${query.name}Android`, `${query.name}Ios`];
      return new TopLevel(
        Object.fromEntries(Object.entries(state.versions).filter(([name]) => asked.includes(name))),
      );
    }),
  ],
};
