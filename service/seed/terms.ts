import { fixedUuid } from './ids';

export interface Term {
  id: string;
  name: string;
}

/** What the answer fields of questions suggest. */
export const TERMS: Term[] = (
  'Acute coronary syndrome, Addison disease, Adrenal insufficiency, Amiodarone, Anaemia, Anaphylaxis, Aortic dissection, ' +
  'Aortic stenosis, Appendicitis, Asthma, Atrial fibrillation, Atrial flutter, Bacterial meningitis, Bell palsy, ' +
  'Bronchiectasis, Cardioversion, Cellulitis, Chest radiograph, Chronic kidney disease, Chronic lymphocytic leukaemia, ' +
  'Cluster headache, Coeliac disease, Community-acquired pneumonia, Computed tomography, COPD, Crohn disease, ' +
  'Cushing syndrome, Deep vein thrombosis, Diabetic ketoacidosis, Diabetic retinopathy, Diverticulitis, Drug eruption, ' +
  'Echocardiography, Epilepsy, Flow cytometry, Gallstones, Gastritis, Giant cell arteritis, Glaucoma, Gout, Heart failure, ' +
  'Hepatitis B, Hydrocortisone, Hyperkalaemia, Hypertension, Hyperthyroidism, Hyponatraemia, Hypothyroidism, ' +
  'Iliotibial band syndrome, Infectious mononucleosis, Iron deficiency, Kawasaki disease, Lumbar puncture, Lung cancer, ' +
  'Lyme disease, Macular oedema, Malaria, Migraine, Multiple sclerosis, Myasthenia gravis, Myocardial infarction, ' +
  'Nephrotic syndrome, Osteoarthritis, Oxygen therapy, Pancreatitis, Pericarditis, Pheochromocytoma, Pneumothorax, ' +
  'Polymyalgia rheumatica, Psoriasis, Pulmonary embolism, Rheumatoid arthritis, Sarcoidosis, Sepsis, Sinusitis, ' +
  'Stevens-Johnson syndrome, Stroke, Sumatriptan, Systemic lupus erythematosus, Thyroid storm, Tuberculosis, ' +
  'Ulcerative colitis, Urinary tract infection, Urticaria, Vasculitis, Verapamil, Warfarin'
)
  .split(', ')
  .map((name) => ({ id: fixedUuid(`term ${name}`), name }));
