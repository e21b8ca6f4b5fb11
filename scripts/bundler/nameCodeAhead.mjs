// Tells the built page which files a start goes on to load, so that it can ask for them along with its first ones.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const PLACE = '<!-- code ahead -->';
const SCRIPTS = '_expo/static/js/web';

/** By the id of its list in the page, the lumps of each start. */
const STARTS = {
  'signed-in': /^__(form|app|libraries|tabs)-/,
  'logging-in': /^__form-/,
  'signing-up': /^__(form|app|libraries|wayIn|phoneRules)-/,
};

export const nameCodeAhead = (folder) => {
  const file = join(folder, 'index.html');
  const names = readdirSync(join(folder, SCRIPTS));
  const lists = Object.entries(STARTS).map(([id, lumps]) => {
    const links = names
      .filter((name) => lumps.test(name))
      .map((name) => `<link rel="preload" as="script" href="/${SCRIPTS}/${name}" />`);
    return `<template id="${id}">${links.join('')}</template>`;
  });
  writeFileSync(file, readFileSync(file, 'utf8').replace(PLACE, lists.join('\n')));
};
