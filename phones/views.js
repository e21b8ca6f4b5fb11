// The toolkit's stand-ins for its views never tell of their place: here they do, as on a device, though only roughly.
const placeOf = ({ props }, name) => {
  // Only numbers count as a size: a width of "50%" becomes NaN, and so the window's width. A
  // height without a number is 40, or the window's for a `ScrollView`.
  const { Dimensions, StyleSheet } = require('react-native');
  const window = Dimensions.get('window');
  const { width, height } = StyleSheet.flatten(props.style) ?? {};
  return {
    x: 0,
    y: 0,
    width: Number(width) || window.width,
    height: Number(height) || (name === 'ScrollView' ? window.height : 40),
  };
};

for (const path of ['View/View', 'ScrollView/ScrollView', 'TextInput/TextInput']) {
  const name = path.split('/')[1];
  // Unlike `jest.mock`, `doMock` is not moved to the top of the file, so the factory can use the
  // loop's `path` and `name`.
  jest.doMock(`react-native/Libraries/Components/${path}`, () => {
    const module = jest.requireActual(`@react-native/jest-preset/jest/mocks/${name}`);
    Object.assign(module.default.prototype, {
      componentDidMount() {
        if (!this.props.onLayout) return;
        const event = { nativeEvent: { layout: placeOf(this, name) }, persist: () => undefined };
        // Told in a later turn, when the mounting is over; the handler is looked up again then, as
        // the props may have changed.
        setTimeout(() => this.props.onLayout?.(event));
      },
      measure(tell) {
        const { x, y, width, height } = placeOf(this, name);
        setTimeout(() => tell(x, y, width, height, x, y));
      },
      measureInWindow(tell) {
        const { x, y, width, height } = placeOf(this, name);
        setTimeout(() => tell(x, y, width, height));
      },
      /** Only fields are asked for this. */
      setSelection(start, end) {
        const event = { nativeEvent: { selection: { start, end } } };
        setTimeout(() => this.props.onSelectionChange?.(event));
      },
    });
    return module;
  });
}
