/** For browsers: a screen that takes the place of an equal one has the same controls under the same names. */
export const nameOfControl = (control: Element | null | undefined) =>
  control?.getAttribute('aria-label') ?? control?.textContent;

export const findControl = (name: string | null | undefined) =>
  name
    ? Array.from(document.querySelectorAll<HTMLElement>('[tabindex="0"]')).find(
        (control) => nameOfControl(control) === name,
      )
    : undefined;
