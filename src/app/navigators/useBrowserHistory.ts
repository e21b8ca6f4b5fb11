/** Only a browser has a history beside the navigators' own. */
export const useBrowserHistory = () => undefined;
