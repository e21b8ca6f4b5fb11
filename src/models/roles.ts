import { type StringKey, t } from '@/base/strings';

/** Adds to a code table the two lookups between codes and the texts that screens show for them. */
const withLookups = <Codes extends Record<string, string>>(
  codes: Codes,
  textOfCode: Record<string, string>,
  codeOfText: Record<string, string>,
) => ({
  ...codes,
  getDisplayValue: (code?: string | null): string | undefined => lookUp(textOfCode, code),
  getAPIValue: (text?: string | null): string | undefined => lookUp(codeOfText, text),
});

const lookUp = (table: Record<string, string>, key?: string | null) =>
  key != null && Object.hasOwn(table, key) ? table[key] : undefined;

const invert = (table: Record<string, string>): Record<string, string> =>
  Object.fromEntries(Object.entries(table).map(([code, text]) => [text, code]));

const COMMUNITY_CODES = { PM: 'PM', HP: 'HP', OTHER: 'O', UNKNOWN: 'U' } as const;

export const COMMUNITY_ENUM_TO_NAME: Record<string, string> = {
  [COMMUNITY_CODES.PM]: t('community_physician_or_medical_student'),
  [COMMUNITY_CODES.HP]: t('community_physician_or_medical_student'),
  [COMMUNITY_CODES.UNKNOWN]: t('community_unknown'),
  [COMMUNITY_CODES.OTHER]: t('community_other'),
};
/** "PM" and "HP" share one text; it reads back as "HP". */
export const COMMUNITY_NAME_TO_ENUM = invert(COMMUNITY_ENUM_TO_NAME);

/** Which audience a user belongs to. */
export const COMMUNITY = withLookups(COMMUNITY_CODES, COMMUNITY_ENUM_TO_NAME, COMMUNITY_NAME_TO_ENUM);

const ROLE_CODES = {
  INTERN: 'I',
  RESIDENT: 'R',
  FELLOW: 'F',
  ATTENDING: 'A',
  MED_STUDENT: 'M',
  ADVANCED_PRACTICE_REGISTERED_NURSE: 'APRN',
  CLINICAL_NURSE_SPECIALIST: 'CNS',
  LICENSED_PRACTICAL_NURSE: 'LPN',
  NURSING_ASSISTANT: 'NA',
  NURSE_ANESTHETIST: 'CRNA',
  NURSE_MIDWIFE: 'CNM',
  NURSE_PRACTITIONER: 'NP',
  NURSE_PRACTITIONER_STUDENT: 'NPS',
  REGISTERED_NURSE: 'RN',
  DENTAL_ASSISTANT: 'DA',
  DENTAL_HYGIENIST: 'DH',
  ENDODONTIST: 'END',
  GENERAL_PRACTICE_DENTIST: 'GPD',
  ORAL_MAXILLOFACIAL_SURGERY: 'OMS',
  ORTHODONTIST: 'ORTH',
  PEDODONTIST: 'PEDO',
  PERIODONTIST: 'PER',
  PROSTHODONTIST: 'PD',
  AUDIOLOGIST: 'AUDIO',
  CHIROPRACTOR: 'CRP',
  CLINICAL_PHARMACIST: 'CLPH',
  COUNSELOR: 'CSLR',
  DIETITIAN: 'DTN',
  EMT: 'EMT',
  INTERPRETER: 'INTR',
  LAB_PERSONNEL: 'LAB',
  MEDICAL_ASSISTANT: 'MA',
  MEDICAL_EDUCATOR: 'ME',
  MEDICAL_LIBRARIAN: 'ML',
  MIDWIFE: 'MW',
  OCCUPATIONAL_THERAPIST: 'OT',
  OPTOMETRIST: 'OPT',
  PARAMEDIC: 'PARA',
  PHARMACIST: 'PMT',
  PHLEBOTOMIST: 'PHLT',
  PHYSICIAN_ASSISTANT: 'PA',
  PHYSIOTHERAPIST: 'PHYTPT',
  PODIATRIST: 'POD',
  PSYCHOLOGIST: 'PSYCH',
  RESPIRATORY_THERAPIST: 'RT',
  SOCIAL_WORKER: 'SW',
  SPEECH_LANGUAGE_PATHOLOGIST: 'SLP',
  TECHNOLOGIST: 'TECH',
  VETERINARIAN: 'VET',
  AUDIOLOGY_STUDENT: 'AUDS',
  CHIROPRACTIC_STUDENT: 'CRPS',
  DENTAL_STUDENT: 'DS',
  DENTAL_ASSISTANT_STUDENT: 'DAS',
  DENTAL_HYGIENIST_STUDENT: 'DHS',
  DIETITIAN_STUDENT: 'DIETS',
  EMT_STUDENT: 'EMTS',
  MEDICAL_EDUCATOR_STUDENT: 'MES',
  MEDICAL_LIBRARIAN_STUDENT: 'MLS',
  MIDWIFERY_STUDENT: 'MWS',
  NURSING_STUDENT: 'NS',
  NURSING_ASSISTANT_STUDENT: 'NAS',
  PHYSICIAN_ASSISTANT_STUDENT: 'PAS',
  PHARMACIST_STUDENT: 'PMTS',
  PREMED_STUDENT: 'PMS',
  OCCUPATIONAL_THERAPIST_STUDENT: 'OTS',
  PARAMEDIC_STUDENT: 'PARAS',
  PHYSIOTHERAPIST_STUDENT: 'PTS',
  PSYCHOLOGY_STUDENT: 'PSYCHS',
  RESPIRATORY_THERAPIST_STUDENT: 'RTS',
  SOCIAL_WORKER_STUDENT: 'SWS',
  SPEECH_LANGUAGE_PATHOLOGIST_STUDENT: 'SLPS',
  VETERINARIAN_STUDENT: 'VETS',
  CARE_COORDINATOR: 'CC',
  CASE_COORDINATOR: 'CAC',
  CASE_MANAGER: 'CM',
  IT: 'IT',
  MANAGEMENT_AND_SUPPORT: 'MAS',
  OTHER: 'O',
  UNKNOWN: 'U',
} as const;

/** Where the text's key isn't simply "role_" and the constant. */
const ODD_ROLE_KEYS: Record<string, StringKey> = {
  MED_STUDENT: 'role_medical_student',
  LICENSED_PRACTICAL_NURSE: 'role_practical_nurse',
  NURSE_ANESTHETIST: 'role_certified_registered_nurse_anesthetist',
  ORAL_MAXILLOFACIAL_SURGERY: 'role_oral_and_maxillofacial_surgery',
  SPEECH_LANGUAGE_PATHOLOGIST: 'role_speechlanguage_pathologist',
  DENTAL_HYGIENIST_STUDENT: 'role_dental_hygiene_student',
  MIDWIFERY_STUDENT: 'role_midwife_student',
  OCCUPATIONAL_THERAPIST_STUDENT: 'role_occupational_therapy_student',
  RESPIRATORY_THERAPIST_STUDENT: 'role_respiratory_therapy_student',
  SPEECH_LANGUAGE_PATHOLOGIST_STUDENT: 'role_speech_language_pathology_student',
};

export const ALL_ROLES: string[] = Object.values(ROLE_CODES);

export const ROLE_ENUM_TO_NAME: Record<string, string> = Object.fromEntries(
  Object.entries(ROLE_CODES).map(([name, code]) => [
    code,
    t(ODD_ROLE_KEYS[name] ?? (`role_${name.toLowerCase()}` as StringKey)),
  ]),
);
export const ROLE_NAME_TO_ENUM = invert(ROLE_ENUM_TO_NAME);

/** A user's professional role within an affiliation. */
export const ROLE = withLookups(ROLE_CODES, ROLE_ENUM_TO_NAME, ROLE_NAME_TO_ENUM);
