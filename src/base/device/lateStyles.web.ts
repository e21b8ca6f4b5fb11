import { StyleSheet } from 'react-native';

const { create } = StyleSheet;

/**
 * In a browser the toolkit makes rules of the page out of every style as soon as it is declared, which took a twentieth
 * of each start. Few of them are for the first screen, so each waits until something is drawn in it.
 */
const createLate = <Sheet extends StyleSheet.NamedStyles<Sheet>>(styles: Sheet) => {
  const sheet = {} as Sheet;
  for (const name of Object.keys(styles) as (keyof Sheet)[]) {
    Object.defineProperty(sheet, name, {
      enumerable: true,
      configurable: true,
      get() {
        const value = create({ [name]: styles[name] } as unknown as Sheet)[name];
        Object.defineProperty(sheet, name, { enumerable: true, value });
        return value;
      },
    });
  }
  return sheet;
};

StyleSheet.create = createLate as typeof create;
