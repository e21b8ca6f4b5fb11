// Turns the message schema (src/schema/cvn) into the code that reads and writes its messages.
// With --check it writes nothing, and fails when the committed code is not what the schema gives.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import protobuf from 'protobufjs';
import pbjs from 'protobufjs-cli/pbjs.js';
import pbts from 'protobufjs-cli/pbts.js';

const schema = join(dirname(dirname(fileURLToPath(import.meta.url))), 'src', 'schema');
const generated = join(schema, 'generated');

const messageFiles = readdirSync(join(schema, 'cvn'), { recursive: true })
  .filter((name) => name.endsWith('.proto'))
  .map((name) => join('cvn', name))
  .sort();

const compile = promisify(pbjs.main);
const describe = promisify(pbts.process);
const form = [
  '-t',
  'static-module',
  '-w',
  'es6',
  '--keep-case',
  '--no-service',
  '--no-typeurl',
  '-p',
  schema,
];

const membersWithDefaults = (files) => {
  const root = new protobuf.Root();
  root.resolvePath = (_, target) => (protobuf.common.get(target) ? target : join(schema, target));
  root.loadSync(files, { keepCase: true }).resolveAll();
  const members = [];
  const visit = (type) => {
    for (const oneof of type.oneofsArray ?? [])
      for (const field of oneof.fieldsArray) if (!field.resolvedType) members.push([type.name, field]);
    for (const nested of type.nestedArray ?? []) visit(nested);
  };
  visit(root);
  return members;
};

/** What the compiler does otherwise than this schema's messages are used. */
const adapt = (code, files) => {
  let text = code
    .replace(/^\/\*eslint.*\n/, '// Made from src/schema/cvn by scripts/schema.mjs: change it there.\n')
    .replace(/\nexport \{\s+\$root as default\s+\};\n/, '')
    // An empty list of bytes counts as not given; an empty text is how to give none.
    .replaceAll('.length >= 0)', '.length > 0)')
    // Services may be ahead of this schema: a number that has no name here yet is kept.
    .replace(
      /value = (reader\.int32\(\));\n.*\n *(message\.\w+ =) value;\n *else if \(!reader\.discardUnknown\) \{\n.*\n.*\n *\}/g,
      '$2 $1;',
    )
    .replace(/(\$root[\w.]+\[(message\.\w+)\]) === \$undefined \? \2 : \1/g, '$1')
    // The decoder would also take the URL-safe letters, and anything behind a "=". A blank makes it refuse them.
    .replace(/(base64\.decode\(object\.\w+)/g, '$1.replace(/[-_]|=(?!=*$)/g, " ")')
    .replace(/^( {4})+/gm, (indent) => ' '.repeat(indent.length / 4));
  // An unset member of a oneof reads as its default, like any other field that is not set.
  for (const [type, { name, typeDefault }] of membersWithDefaults(files))
    text = text.replaceAll(
      `${type}.prototype.${name} = null;`,
      `${type}.prototype.${name} = ${JSON.stringify(typeDefault)};`,
    );
  return text;
};

/** Identifiers are there from the start; all else joins their namespace, so that each message has one class. */
const joinBase = (code) =>
  code
    .replace(/\n\nconst \$Reader/, "\nimport { cvn as $first } from './base.js';$&")
    .replace('\n const cvn = {};\n', '\n const cvn = $first;\n')
    .replace(/\n cvn\.base = \(function\(\) \{\n[\s\S]*?\n \}\)\(\);\n/, '');

const build = async (files) => {
  const code = await compile([...form, '--no-comments', ...files]);
  const types = await describe(await compile([...form, ...files]), ['--no-comments']);
  return { code: adapt(code, files), types };
};

const [base, all] = [await build(['cvn/base.proto']), await build(messageFiles)];
const outputs = {
  'base.js': base.code,
  'base.d.ts': base.types,
  'all.js': joinBase(all.code),
  'all.d.ts': all.types,
};

if (process.argv.includes('--check')) {
  const isFresh = ([name, text]) => {
    const path = join(generated, name);
    return existsSync(path) && readFileSync(path, 'utf8') === text;
  };
  const stale = Object.entries(outputs).filter((output) => !isFresh(output));
  if (stale.length) {
    console.error(`Not made from the present schema: ${stale.map(([name]) => name).join(', ')}`);
    console.error('Run `node scripts/schema.mjs` and commit what it writes.');
    process.exit(1);
  }
} else {
  mkdirSync(generated, { recursive: true });
  for (const [name, text] of Object.entries(outputs)) writeFileSync(join(generated, name), text);
}
