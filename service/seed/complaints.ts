/** What the made-up AIs and experts answer when a question is about this. */
export interface Complaint {
  /**
   * The part of the heading before the colon, with its article where it has one, as in "a cough"
   * or "a swollen leg". It is kept apart from the cues, so a word of the name counts as a cue just
   * when it is written among them as well.
   */
  name: string;
  /** Words that speak for it, in small letters. */
  cues: string[];
  /** Terms, the likeliest first. The treatments are those of the first diagnosis. */
  diagnoses: string[];
  /**
   * These belong to the complaint as a whole and are not paired with the diagnoses by position.
   * Wheezing, for example, has three diagnoses but two tests, so an index into one list means
   * nothing in the other.
   */
  tests: string[];
  /**
   * Because they follow the first diagnosis, a change of the likeliest one calls for a change here
   * too. For "a cough" they are Amoxicillin and Doxycycline, which go with the pneumonia at the
   * front and not with the asthma at the end.
   */
  treatments: string[];
}

// Name and cues; diagnoses; tests; treatments. Of two that fit equally well, the earlier one is taken.
const WRITTEN = `
  a fever after travel: after a trip, after travel, travel, tropic, abroad, malaria, safari
  Malaria; Dengue fever; Typhoid fever
  Blood smear; Blood cultures; Complete blood count
  Antimalarials; Hospital admission

  fainting on exertion: treadmill, at the gym, during exercise, on exertion, died suddenly, hypertrophic, hcm
  Hypertrophic cardiomyopathy; Long QT syndrome; Aortic stenosis
  Electrocardiogram; Echocardiography; Holter monitor
  Beta blocker; Specialist consultation

  chest pain: chest pain, chest pressure, chest tight, angina, heart attack, myocardial, acs, mi, stemi, nstemi, troponin
  Acute coronary syndrome; Pulmonary embolism; Aortic dissection
  Electrocardiogram; Troponin; Chest radiograph
  Aspirin; Heparin; Percutaneous coronary intervention

  sudden breathlessness: pulmonary embol, pe, pleuritic, hemoptysis, sudden dyspnea
  Pulmonary embolism; Pneumothorax; Community-acquired pneumonia
  CT pulmonary angiography; D-dimer; Electrocardiogram
  Anticoagulation; Oxygen therapy

  wheezing: wheez, asthma, inhaler
  Asthma; Chronic obstructive pulmonary disease; Heart failure
  Spirometry; Chest radiograph
  Inhaled corticosteroid; Albuterol

  breathlessness or swollen ankles: short of breath, shortness of breath, breathless, dyspnea, sob, heart failure, chf, edema, swollen ankle
  Heart failure; Chronic obstructive pulmonary disease; Anemia
  Natriuretic peptide; Echocardiography; Chest radiograph
  Furosemide; SGLT2 inhibitor; ACE inhibitor

  palpitations: palpitation, irregular, atrial fib, afib, af, racing heart, tachycardia
  Atrial fibrillation; Supraventricular tachycardia; Hyperthyroidism
  Electrocardiogram; Holter monitor; Thyroid-stimulating hormone
  Anticoagulation; Beta blocker; Cardioversion

  fainting: faint, syncope, passed out, collapse, blackout
  Vasovagal syncope; Orthostatic hypotension; Atrioventricular block
  Electrocardiogram; Holter monitor; Echocardiography
  Lifestyle changes; Watchful waiting

  high blood pressure: hypertens, htn, high blood pressure
  Hypertension; Primary aldosteronism; Obstructive sleep apnea
  Basic metabolic panel; Urinalysis; Electrocardiogram
  Lifestyle changes; ACE inhibitor; Calcium channel blocker

  a cough: cough, pneumonia, sputum
  Community-acquired pneumonia; Acute bronchitis; Asthma
  Chest radiograph; C-reactive protein; Complete blood count
  Amoxicillin; Doxycycline

  a sore throat: sore throat, pharyngitis, tonsil, a cold, runny nose
  Upper respiratory infection; Streptococcal pharyngitis; Infectious mononucleosis
  Rapid strep test; Complete blood count
  Acetaminophen; Watchful waiting

  a sudden deficit: stroke, slurred, facial droop, hemipar, aphasia, tia
  Stroke; Transient ischemic attack; Hypoglycemia
  Head CT; Blood glucose; Magnetic resonance imaging
  Thrombolysis; Hospital admission

  a fever with a stiff neck: stiff neck, neck stiffness, meningitis, fever and headache, headache and fever
  Bacterial meningitis; Viral meningitis; Subarachnoid hemorrhage
  Blood cultures; Lumbar puncture; Head CT
  Ceftriaxone; Hospital admission

  a thunderclap headache: thunderclap, worst headache, subarachnoid
  Subarachnoid hemorrhage; Bacterial meningitis; Migraine
  Head CT; Lumbar puncture
  Hospital admission; Specialist consultation

  a headache: headache, migraine
  Migraine; Tension-type headache; Cluster headache
  History and examination; Magnetic resonance imaging
  Nonsteroidal anti-inflammatory drug; Sumatriptan

  dizziness: dizzy, dizziness, vertigo, lightheaded
  Benign paroxysmal positional vertigo; Vestibular neuritis; Orthostatic hypotension
  History and examination; Electrocardiogram
  Epley maneuver; Watchful waiting

  confusion: confus, delirium, altered mental, disorient
  Delirium; Hypoglycemia; Hyponatremia
  Blood glucose; Basic metabolic panel; Head CT
  Medication review; Hospital admission

  heartburn: heartburn, reflux, gerd, indigestion
  Gastroesophageal reflux disease; Peptic ulcer; Gastritis
  History and examination; Upper endoscopy
  Proton pump inhibitor; Lifestyle changes

  abdominal pain: abdominal pain, belly, stomach ache, stomach pain, appendic, lower quadrant, rlq
  Appendicitis; Cholecystitis; Diverticulitis
  Abdominal ultrasound; Complete blood count; Lipase
  Surgery; Antibiotics

  diarrhea or vomiting: diarrh, vomit, nausea, gastroenteritis
  Gastroenteritis; Clostridioides difficile infection; Irritable bowel syndrome
  Basic metabolic panel; Stool culture
  Oral rehydration; Ondansetron

  jaundice: jaundice, yellow, bilirubin, liver enzymes
  Gallstones; Drug-induced liver injury; Hepatitis B
  Liver function tests; Abdominal ultrasound
  Specialist consultation; Surgery

  painful urination: dysuria, uti, urinary, urinat, cystitis
  Urinary tract infection; Pyelonephritis; Kidney stone
  Urinalysis; Urine culture
  Nitrofurantoin; Watchful waiting

  back pain: back pain, backache, sciatica, lumbar
  Mechanical back pain; Lumbar disc herniation; Kidney stone
  History and examination; Magnetic resonance imaging
  Physical therapy; Nonsteroidal anti-inflammatory drug

  a hot joint: gout, big toe, swollen joint, hot joint, swollen knee
  Gout; Septic arthritis; Pseudogout
  Joint aspiration; Uric acid; C-reactive protein
  Nonsteroidal anti-inflammatory drug; Colchicine; Prednisone

  joint pain: joint, knee, hip, shoulder, osteoarthritis
  Osteoarthritis; Tendinopathy; Rheumatoid arthritis
  History and examination; Plain radiograph
  Physical therapy; Nonsteroidal anti-inflammatory drug

  a swollen leg: swollen leg, leg swelling, swollen calf, calf pain, dvt, thrombosis
  Deep vein thrombosis; Cellulitis; Heart failure
  Compression ultrasound; D-dimer
  Anticoagulation; Apixaban

  a rash: rash, rashes, itch, itchy, itching, eczema, dermatitis, skin
  Contact dermatitis; Drug eruption; Urticaria
  History and examination; Skin biopsy
  Topical corticosteroid; Antihistamine

  high blood sugar: diabet, thirst, polyuria, blood sugar, a1c, hba1c
  Type 2 diabetes; Type 1 diabetes; Diabetic ketoacidosis
  Hemoglobin A1c; Blood glucose; Urinalysis
  Lifestyle changes; Metformin; SGLT2 inhibitor

  a low sodium: hyponatr, low sodium, siadh
  Syndrome of inappropriate antidiuresis; Adrenal insufficiency; Heart failure
  Urine osmolality; Morning cortisol; Thyroid-stimulating hormone
  Fluid restriction; Medication review

  low mood or poor sleep: depress, low mood, anxiety, anxious, insomnia, sleep
  Depression; Generalized anxiety disorder; Obstructive sleep apnea
  History and examination; Thyroid-stimulating hormone
  Psychotherapy; Selective serotonin reuptake inhibitor

  tiredness: tired, fatigue, exhaust, anemi, iron
  Iron deficiency; Hypothyroidism; Depression
  Complete blood count; Ferritin; Thyroid-stimulating hormone
  Iron replacement; Specialist consultation

  a fever with low blood pressure: sepsis, septic, hypotens, lactate
  Sepsis; Dehydration; Adrenal insufficiency
  Blood cultures; Lactate; Complete blood count
  Antibiotics; Intravenous fluids; Norepinephrine

  a fever: fever, febrile, chills, flu, influenza
  Influenza; Community-acquired pneumonia; Urinary tract infection
  Complete blood count; Urinalysis; Chest radiograph
  Acetaminophen; Oseltamivir`;

/**
 * Parsed once, when the module is loaded, and then shared by all importers. The array keeps the
 * order of the blocks, which is what settles a tie, so moving a block can change an answer. Blocks
 * are parted by a line that is entirely empty. If that line held spaces, two blocks would run
 * together, and the second would vanish without an error, because just the first four lines of a
 * block are read.
 */
export const COMPLAINTS: Complaint[] = WRITTEN.split('\n\n').map((block) => {
  // The order of the four lines gives them their meaning; they carry no labels. The block is
  // trimmed first because the text opens with a line break, which would otherwise count as the
  // heading of the first complaint and push its other lines one place down. Each line is trimmed
  // again to drop the indentation. The heading goes through the same split at "; " and just its
  // first part is kept, so cues must be parted by commas. A missing line becomes an empty list
  // instead of an error.
  const [[heading = ''] = [], diagnoses = [], tests = [], treatments = []] = block
    .trim()
    .split('\n')
    .map((line) => line.trim().split('; '));
  // The first ": " ends the name. A second one in the same heading would cut off the cues behind
  // it, as just two parts are taken. The space belongs to the separator, so a colon without it
  // does not split. With no separator the whole heading becomes the name and the cues are empty
  // text.
  const [name = '', cues = ''] = heading.split(': ');
  // The block on wheezing gives the name "wheezing", the cues "wheez", "asthma" and "inhaler",
  // three diagnoses from Asthma on, two tests and two treatments. Cues are split at a comma with a
  // space; without the space, two of them would stay one cue. Empty text splits into a list with
  // one empty string, not into an empty list.
  return { name, cues: cues.split(', '), diagnoses, tests, treatments };
});
