declare module '*.png' {
  const source: import('react-native').ImageSourcePropType;
  // biome-ignore lint/style/noDefaultExport: that is how the bundler hands out files
  export default source;
}

declare module '*.jpg' {
  const source: import('react-native').ImageSourcePropType;
  // biome-ignore lint/style/noDefaultExport: that is how the bundler hands out files
  export default source;
}
