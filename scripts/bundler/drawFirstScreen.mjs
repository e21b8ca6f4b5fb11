// Puts the welcome screen into the built page as the app itself draws it, so that people see it before any code
// has come. The app takes its place as soon as it has drawn the same.
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { JSDOM } from 'jsdom';

const PLACE = '<!-- first screen -->';
const PATIENCE = 20_000;

/** The screen has a form for each of these windows. Two widths of one form tell what grows with the window. */
const FORMS = [
  { media: 'not all and (min-width: 556px) and (min-height: 601px)', widths: [360, 400], height: 800 },
  {
    media: '(min-width: 556px) and (min-height: 601px) and (max-height: 1000px)',
    widths: [800, 1200],
    height: 800,
  },
  { media: '(min-width: 556px) and (min-height: 1001px)', widths: [800, 1200], height: 1200 },
];

/** Runs the built app in a window of this size until it has drawn its first screen. */
const draw = async (page, scripts, width, height) => {
  const rules = [];
  const { window } = new JSDOM(page, {
    url: 'http://localhost/',
    runScripts: 'outside-only',
    beforeParse(view) {
      view.visualViewport = { width, height, scale: 1, addEventListener: () => undefined };
      view.matchMedia = () => ({
        matches: false,
        addListener: () => undefined,
        addEventListener: () => undefined,
      });
      // What the app does after the first drawing waits for a frame that never comes.
      view.requestAnimationFrame = () => 0;
      view.cancelAnimationFrame = () => undefined;
      const { insertRule } = view.CSSStyleSheet.prototype;
      view.CSSStyleSheet.prototype.insertRule = function (rule, index) {
        rules.splice(index ?? 0, 0, rule);
        return insertRule.call(this, rule, index);
      };
    },
  });
  const { document } = window;
  try {
    for (const script of scripts) window.eval(script);
    const root = document.getElementById('root');
    const end = Date.now() + PATIENCE;
    let html = '';
    // Its pictures come with the second drawing.
    while (document.getElementById('splash') || html !== root.innerHTML) {
      if (Date.now() > end) throw new Error('The app has not drawn its first screen.');
      html = root.innerHTML;
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    const isUsed = (rule) => {
      const classes = rule.match(/(?<=\.)[a-z][\w-]*/g) ?? [];
      return classes.some((name) => document.getElementsByClassName(name).length > 0);
    };
    return { html, rules: rules.filter(isUsed) };
  } finally {
    window.close();
  }
};

const LENGTH = /(-?[\d.]+)px/;
const round = (value) => Number(value.toFixed(3));

/** One drawing for all widths: a length that differs between the two is a part of the window's width. */
const joinWidths = ([narrow, wide], [narrowWidth, wideWidth]) => {
  const others = wide.split(LENGTH);
  return narrow
    .split(LENGTH)
    .map((part, index) => {
      if (index % 2 === 0) return part;
      const share = (others[index] - part) / (wideWidth - narrowWidth);
      return share === 0
        ? `${part}px`
        : `calc(${round(share * 100)}vw + ${round(part - share * narrowWidth)}px)`;
    })
    .join('');
};

export const drawFirstScreen = async (folder) => {
  const file = join(folder, 'index.html');
  const page = readFileSync(file, 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path]) =>
    readFileSync(join(folder, path), 'utf8'),
  );
  const styles = new Set();
  const forms = [];
  for (const { media, widths, height } of FORMS) {
    const drawings = [];
    for (const width of widths) drawings.push(await draw(page, scripts, width, height));
    for (const { rules } of drawings) for (const rule of rules) styles.add(rule);
    const html = joinWidths(
      drawings.map((drawing) => drawing.html),
      widths,
    );
    forms.push(`<template data-media="${media}">${html}</template>`);
  }
  const style = `<template id="welcome-style"><style>${[...styles].join('\n')}</style></template>`;
  writeFileSync(
    file,
    page.replace(PLACE, () => [...forms, style].join('\n')),
  );
};
