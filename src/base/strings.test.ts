/*
 * Compares whole sentences with what keys give, plain or with values filled in. Nothing here
 * registers a listener for missing texts itself; the reports module is imported for its effects
 * alone.
 */
import { onDeviceEvent } from './device/events';
import './reports';
import { SUPPORT_MAILBOX_ADDRESS } from './settings';
import { fill, t } from './strings';

// Values are not searched for placeholders again: the "%n" inside "A1B2 %n" stays, while the
// text's own one becomes 2.
test.each([
  [t('select_all'), 'all'],
  [t('sign_up_and'), ' and '],
  [t('generic_error_desc'), `Please try again or contact ${SUPPORT_MAILBOX_ADDRESS} if this continues.`],
  [fill(t('expert_panel_input_tooltip_text'), { '%s': 87 }), 'Outperforms 87% of all experts!'],
  [
    fill(t('cme_cert_modal_title'), { '%s': 'A1B2 %n', '%n': 2 }),
    'Your cert (#A1B2 %n) for 2 credit(s) was sent!',
  ],
  [
    fill(t('purchase_impact_subtitle'), { '%impactCost': '$&' }),
    'Your present balance of %impact is insufficient to cover the $& needed. Select an amount to purchase:',
  ],
])('%#: %s', (text, expected) => {
  expect(text).toBe(expected);
});

test('a key without a text gives one that can be shown, and is reported once', () => {
  const reports: unknown[] = [];
  onDeviceEvent('report', (report) => void reports.push(report.message));
  expect(t('edit_profile_odd_field_hint')).toBe('Odd field');
  // The key is already in the set of reported ones, so this second lookup adds no message.
  t('edit_profile_odd_field_hint');
  expect(reports).toEqual(['No text for "edit_profile_odd_field_hint"']);
});
