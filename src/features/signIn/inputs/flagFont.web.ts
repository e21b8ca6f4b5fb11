const NAME = 'Country Flags';

// Windows and some Linux systems have no flags. The browser fetches the file only when it meets a flag that
// no font named before it can draw.
if (typeof FontFace !== 'undefined') {
  (document.fonts as unknown as Set<FontFace>).add(
    new FontFace(NAME, 'url(/fonts/country-flags.woff2)', { unicodeRange: 'U+1F1E6-1F1FF', display: 'swap' }),
  );
}

export const flagFont: string | undefined = `"Apple Color Emoji", "Noto Color Emoji", "${NAME}"`;
