import { keepSplash, removeSplash } from './splash.web';

const CONTROLS = '<button tabindex="0" aria-label="Next page"></button><button tabindex="0">Log in</button>';

const showPage = (splashClass: string) => {
  document.body.innerHTML = `
    <div id="root">${CONTROLS}</div>
    <div id="splash" class="${splashClass}">${CONTROLS}</div>`;
  const [next, logIn] = Array.from(document.querySelectorAll<HTMLElement>('#splash button'));
  const pressed: (string | null)[] = [];
  document.getElementById('root')?.addEventListener('click', ({ target }) => {
    pressed.push((target as HTMLElement).textContent);
  });
  return { next, logIn, pressed };
};

const isCovered = () => document.getElementById('splash') !== null;

test('a plain launch screen goes at once', () => {
  showPage('');
  keepSplash();
  removeSplash();
  expect(isCovered()).toBe(false);
});

test('the app goes on with what was pressed and reached on the welcome screen that came with the page', async () => {
  const { next, logIn, pressed } = showPage('welcome');
  next?.focus();
  logIn?.setAttribute('data-pressed', '');
  removeSplash();
  removeSplash();
  expect(isCovered()).toBe(false);
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Next page');
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(pressed).toEqual(['Log in']);
});
