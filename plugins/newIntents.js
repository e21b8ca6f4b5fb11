// Android tells a window what was pressed: a link, a pushed message, something to share. When it ends an app in the
// background, it keeps the window. At the next press it makes it anew, first with what had opened it long ago, and tells of
// the new press right after that, when the toolkit is still loading and lets it go. Here the old one is forgotten, and the
// new one kept.
const { AndroidConfig, CodeGenerator, withMainActivity } = require('expo/config-plugins');

const IMPORTS = ['android.content.Intent', 'expo.modules.ExpoModulesPackage'];

const PARTS = [
  {
    tag: 'forget-old-press',
    anchor: /super\.onCreate\(/,
    offset: 0,
    newSrc: `
    val isFromHistory = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) intent = Intent()`,
  },
  {
    tag: 'keep-new-press',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `
  override fun onNewIntent(intent: Intent) {
    // Code that runs, or is being read, hears of it by itself.
    val isHeard = reactDelegate?.currentReactContext?.hasActiveReactInstance() == true
    super.onNewIntent(intent)
    if (isHeard) return
    // Other code will look for a link here, and ask the libraries for the rest.
    setIntent(intent)
    ExpoModulesPackage.packageList
      .flatMap { it.createReactActivityLifecycleListeners(this) }
      .forEach { it.onNewIntent(intent) }
  }`,
  },
];

module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => {
    const start = AndroidConfig.CodeMod.addImports(modResults.contents, IMPORTS, false);
    const contents = PARTS.reduce(
      (src, { newSrc, ...part }) =>
        CodeGenerator.mergeContents({ src, newSrc: newSrc.slice(1), comment: '//', ...part }).contents,
      start,
    );
    return { ...rest, modResults: { ...modResults, contents } };
  });
