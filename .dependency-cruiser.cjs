// The floors of the house, lowest first. A file imports from its own floor and the floors below it.
const floors = [
  'schema',
  'base',
  'models',
  'runtime',
  'navigation',
  'ui',
  'domain',
  'features',
  'gallery',
  'app',
];

/**
 * Each floor but the top one gets a rule against importing from any floor above it. For 'ui', at
 * level 5, the forbidden path is ^src/(domain|features|gallery|app)/. The slice leaves out 'app',
 * which has nothing above it to forbid. Imports of types alone may climb.
 */
const noClimbing = floors.slice(0, -1).map((floor, level) => ({
  name: `${floor}-stays-below`,
  severity: 'error',
  from: { path: `^src/${floor}/` },
  to: { path: `^src/(${floors.slice(level + 1).join('|')})/`, dependencyTypesNot: ['type-only'] },
}));

// A cycle counts as an error only when no step in it is a type-only import. For this exemption to
// work, tsPreCompilationDeps must keep such imports in the graph. With the .web extensions first,
// a path that has a web variant resolves to that one.
module.exports = {
  forbidden: [
    ...noClimbing,
    {
      name: 'no-file-cycle',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    {
      name: 'state-never-draws',
      comment: 'What the app knows and does about a subject stays free of what it looks like.',
      severity: 'error',
      from: { path: '^src/domain/' },
      to: { path: '^src/ui/|/node_modules/react(-native|-dom)?/' },
    },
    {
      name: 'views-only-ask',
      comment: 'A view reads selectors and dispatches actions; calls and workflows are not its business.',
      severity: 'error',
      from: { path: '^src/(features|ui)/' },
      to: {
        path: '^src/(domain|runtime)/.*([sS]lice|[sS]ervice|[wW]orkflow)\\.ts$',
        dependencyTypesNot: ['type-only'],
      },
    },
    { name: 'resolves', severity: 'error', from: {}, to: { couldNotResolve: true } },
  ],
  options: {
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '\\.test\\.tsx?$' },
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['browser', 'import', 'require', 'default'],
      extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json'],
    },
  },
};
