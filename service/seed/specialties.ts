/*
 * Builds the tree of specialties and topics once at loading and looks entries up by name. Medicine
 * is the root of the medical fields, while the everyday topics have no parent. Other seed files
 * rely on the exact names: cases.ts turns them into tag ids through specialtyNamed, and tags.ts
 * makes a tag of each entry.
 */
import { fixedUuid } from './ids';
import { TAG_MEDICINE } from './tagIds';

export interface Specialty {
  id: string;
  text: string;
  /**
   * Null for Medicine itself and for the topics.
   */
  parent_id: string | null;
}

/**
 * The pieces end in a comma and a space because make splits there; without them, the names on both
 * sides of a join would melt into one.
 */
const UNDER_MEDICINE =
  'Addiction medicine, Allergy and immunology, Anesthesiology, Cardiology, Cardiothoracic surgery, ' +
  'Child and adolescent psychiatry, Clinical genetics, Clinical pharmacology, Colorectal surgery, ' +
  'Critical care medicine, Dentistry, Dermatology, Emergency medicine, Endocrinology, Family medicine, ' +
  'Gastroenterology, General surgery, Geriatric medicine, Gynecologic oncology, Hematology, Hepatology, ' +
  'Hospice and palliative medicine, Hospital medicine, Infectious disease, Internal medicine, ' +
  'Interventional cardiology, Interventional radiology, Maternal-fetal medicine, Medical education, ' +
  'Medical oncology, Neonatology, Nephrology, Neurology, Neurosurgery, Nuclear medicine, Nursing, Nutrition, ' +
  'Obstetrics and gynecology, Occupational medicine, Ophthalmology, Oral and maxillofacial surgery, ' +
  'Orthopedic surgery, Otolaryngology, Pain medicine, Pathology, Pediatric cardiology, Pediatrics, Pharmacy, ' +
  'Physical medicine and rehabilitation, Plastic surgery, Preventive medicine, Psychiatry, Psychology, ' +
  'Pulmonology, Radiation oncology, Radiology, Reproductive endocrinology, Rheumatology, Sleep medicine, ' +
  'Sports medicine, Toxicology, Transplant surgery, Trauma surgery, Urology, Vascular surgery';

const TOPICS =
  'Aging well, Allergies, Back pain, Cancer, Children’s health, Diabetes, Digestion, Fitness, Food and diet, ' +
  'Heart health, Infections, Mental health, Pregnancy, Skin, Sleep, Travel health, Vaccines, Women’s health';

/**
 * The id depends on the name alone, so reordering is harmless but renaming gives a new id.
 */
const make = (names: string, parent_id: string | null): Specialty[] =>
  names.split(', ').map((text) => ({ id: fixedUuid(`specialty ${text}`), text, parent_id }));

export const SPECIALTIES: Specialty[] = [
  { id: TAG_MEDICINE, text: 'Medicine', parent_id: null },
  ...make(UNDER_MEDICINE, TAG_MEDICINE),
  ...make(TOPICS, null),
];

export function specialtyNamed(text: string): Specialty {
  // Compares the whole text, including capitals: "Cardiology" is found, "cardiology" is not.
  const specialty = SPECIALTIES.find((entry) => entry.text === text);
  // A misspelled name stops the seeding here instead of leaving a case with an undefined tag.
  if (!specialty) throw new Error(`No specialty is called "${text}"`);
  return specialty;
}
