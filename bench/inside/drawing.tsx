/*
 * Measures in the browser what the app's text and user directory cost to draw. One measurement
 * times 200 rows of marked-up messages against the same words as plain text, in turns. The other
 * changes a single user in the store and counts which rows draw again. Both draw through the same
 * providers and share one store, filled once when the module loads.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { Profiler, type ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import * as profiling from 'react-dom/profiling';
import { Text as PlainText, View } from 'react-native';
import { Provider } from 'react-redux';
import { registerInlineElements } from '@/app/inlineElements';
import { ThemeOption } from '@/base/enums';
import { userActions } from '@/domain/agents/actions';
import { usersReducer } from '@/domain/agents/usersSlice';
import { AgentMention } from '@/features/agents/AgentMention';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { createAgentXmlTag } from '@/models/markup/write';
import { User } from '@/models/user';
import { Text } from '@/ui/text/Text';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { inTurns, milliseconds } from '../timing';

const USERS = 512;
const ROWS = 200;
const ROUNDS = 31;

registerInlineElements();

const createUser = (id: number, name = `Ada Example ${id}`) =>
  User.fromApiData({ id, first_name: name, last_name: 'Example', user_name: `user${id}` });

/**
 * The ids run from 10 to 521, so users[3] has id 13.
 */
const createDirectory = () => {
  const store = configureStore({ reducer: combineReducers({ USERS: usersReducer }) });
  const users = Array.from({ length: USERS }, (_, index) => createUser(index + 10));
  store.dispatch(userActions.updateUsers(users));
  return { store, users };
};

const { store, users } = createDirectory();

const Surroundings = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <ThemeProvider theme={THEMES[ThemeOption.LIGHT]}>{children}</ThemeProvider>
  </Provider>
);

const rows = (draw: (row: number) => ReactNode) => (
  <Surroundings>
    <View>{Array.from({ length: ROWS }, (_, row) => draw(row))}</View>
  </Surroundings>
);

/** Until the browser knows where everything stands. */
const timeToDraw = (element: ReactNode) => {
  // The place must be in the document, or there would be no layout to measure.
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  // flushSync makes React finish inside the timed function, and reading the rectangle forces the
  // browser's layout. Unmounting stays outside the time.
  const time = milliseconds(() => {
    flushSync(() => root.render(element));
    place.getBoundingClientRect();
  });
  flushSync(() => root.unmount());
  place.remove();
  return time;
};

/**
 * The round is part of the words, so different rounds draw different texts. Every third row, 67 of
 * 200, also mentions a user: row 3 of round 2 takes users[5].
 */
const message = (round: number, row: number) => {
  const user = users[(round + row) % USERS];
  const mention = createAgentXmlTag({ text: '@Ada', isrl: user?.isrl ?? '', ovh: '' });
  const start = `Message ${round}-${row}: potassium is <b>5.9</b>, repeat the <i>sample</i> before the next dose.`;
  return row % 3 === 0 ? `${start} ${mention}` : start;
};

/** The same words in the same letters. */
const plainStyle = textClassStyles(THEMES[ThemeOption.LIGHT], TextClass.p3);

/** In milliseconds. */
export const measureMessages = () =>
  inTurns(ROUNDS, {
    messages: (round) =>
      timeToDraw(
        rows((row) => (
          <Text key={row} type={TextClass.p3} enableParsingData>
            {message(round, row)}
          </Text>
        )),
      ),
    // Only the tags go: <b>5.9</b> becomes 5.9.
    plainTexts: (round) =>
      timeToDraw(
        rows((row) => (
          <PlainText key={row} style={plainStyle}>
            {message(round, row).replace(/<[^>]*>/g, '')}
          </PlainText>
        )),
      ),
  });

/** Counts the rows that draw again when one user of the directory changes, and those that show this user. */
export const measureDirectory = () => {
  const drawn = new Set<string>();
  // Users repeat every 50 rows, so rows 3, 53, 103 and 153 show users[3].
  const shown = (row: number) => users[row % (ROWS / 4)];
  const place = document.body.appendChild(document.createElement('div'));
  // React's ordinary production build never calls onRender; the profiling build does.
  const root = profiling.createRoot(place);
  profiling.flushSync(() =>
    root.render(
      rows((row) => (
        <Profiler key={row} id={`${row}`} onRender={(id) => drawn.add(id)}>
          <AgentPhoto agentIsrl={shown(row)?.isrl} />
          <AgentMention agentIsrl={shown(row)?.isrl} />
        </Profiler>
      )),
    ),
  );
  const drawnAtFirst = drawn.size;
  // Forgets the first drawing, so that only rows drawn after the change are counted.
  drawn.clear();
  const changed = users[3];
  profiling.flushSync(() => store.dispatch(userActions.updateUser(createUser(changed?.id ?? 0, 'Grace'))));
  // The array still holds the old user objects, so comparing by identity finds the four rows.
  const ofUser = Array.from({ length: ROWS }, (_, row) => row).filter((row) => shown(row) === changed);
  // Read before unmounting empties the place.
  const text = place.textContent ?? '';
  root.unmount();
  place.remove();
  // isExact tells only that the user's own rows drew again; needless drawing shows as drawnAgain
  // above ofUser.
  return {
    rows: ROWS,
    drawnAtFirst,
    drawnAgain: drawn.size,
    ofUser: ofUser.length,
    isShown: text.split('Grace').length - 1 === ofUser.length,
    isExact: ofUser.every((row) => drawn.has(`${row}`)),
  };
};
