/** The toolkit's own alert shows nothing in a browser. */
export const showSystemAlert = (text: string) => window.alert(text);
