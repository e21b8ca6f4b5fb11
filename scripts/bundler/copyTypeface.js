// The page names the typeface itself, so that it comes before any code. What a page names has to lie in `public/`.
const { cpSync } = require('node:fs');
const { dirname, join } = require('node:path');

const FACES = /-latin(-ext)?-wght-/;

const copyTypeface = (root) => {
  const files = join(dirname(require.resolve('@fontsource-variable/nunito-sans/package.json')), 'files');
  cpSync(files, join(root, 'public', 'fonts', 'nunito-sans'), {
    recursive: true,
    // Another build may be reading them.
    force: false,
    filter: (path) => path === files || FACES.test(path),
  });
};

module.exports = { copyTypeface };
