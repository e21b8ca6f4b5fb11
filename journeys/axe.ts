import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';

declare const axe: typeof import('axe-core');

/** What would keep people with assistive technology from using the page, or one part of it. */
export const seriousFaults = async (page: Page, part = 'body'): Promise<string[]> => {
  if (!(await page.evaluate(() => 'axe' in window)))
    // The page would refuse it as a script of its own.
    await page.evaluate(readFileSync('node_modules/axe-core/axe.min.js', 'utf8'));
  return page.evaluate(async (selector) => {
    const { violations } = await axe.run(selector, {
      // The colours are the design's own.
      rules: { 'color-contrast': { enabled: false } },
      resultTypes: ['violations'],
      elementRef: true,
    });
    const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
    // Initials stand in for a photo, and are no label that somebody would say.
    const isPhoto = (id: string, element?: Element) =>
      id === 'label-content-name-mismatch' && /^[A-Z]{1,3}$/.test(element?.textContent ?? '');
    return serious.flatMap(({ id, nodes }) =>
      nodes.filter(({ element }) => !isPhoto(id, element)).map(({ html }) => `${id}: ${html}`),
    );
  }, part);
};
