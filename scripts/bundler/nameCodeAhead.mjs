// Has the built page ask for its first files at once, and tells it which ones a start goes on to load.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const PLACE = '<!-- code ahead -->';
/** The exporter names the first files at the end, where a browser comes after all that the page itself shows. */
const FIRST_PLACE = '<!-- first code -->';
const FIRST_FILES = /<script src="[^"]+" defer><\/script>/g;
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
  const page = readFileSync(file, 'utf8');
  const first = page.match(FIRST_FILES)?.join('');
  if (!first)
    throw new Error('The exporter no longer names the first files as it did: starts would be slow.');
  writeFileSync(
    file,
    page.replace(FIRST_FILES, '').replace(FIRST_PLACE, first).replace(PLACE, lists.join('\n')),
  );
};
