// Tells the built page which files a start goes on to load, so that it can ask for them along with its first ones.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const PLACE = '<!-- code ahead -->';
const SCRIPTS = '_expo/static/js/web';

/** By the id of its list in the page, the lumps of each start. */
const STARTS = {
  'signed-in': ['form', 'app', 'libraries', 'tabs'],
  'logging-in': ['form'],
  'signing-up': ['form', 'app', 'libraries', 'wayIn', 'phoneRules'],
};

export const nameCodeAhead = (folder) => {
  const file = join(folder, 'index.html');
  const names = readdirSync(join(folder, SCRIPTS));
  const lists = Object.entries(STARTS).map(([id, lumps]) => {
    const links = lumps.map((lump) => {
      const name = names.find((each) => each.startsWith(`__${lump}-`));
      if (!name) throw new Error(`The build has no file for the lump "${lump}": starts would be slow.`);
      return `<link rel="preload" as="script" href="/${SCRIPTS}/${name}" />`;
    });
    return `<template id="${id}">${links.join('')}</template>`;
  });
  writeFileSync(file, readFileSync(file, 'utf8').replace(PLACE, lists.join('\n')));
};
