import { fixedUuid } from './ids';

export interface Term {
  id: string;
  name: string;
  kind: 'diagnosis' | 'test' | 'treatment';
  /** Abbreviations and other names under which it is found too. */
  aliases: string[];
}

// Terms are parted by semicolons; other names of one follow it after "=".
const DIAGNOSES = `
  Abdominal aortic aneurysm=AAA; Acromegaly; Acute angle-closure glaucoma; Acute coronary syndrome=ACS;
  Acute kidney injury=AKI=acute renal failure; Acute lymphoblastic leukemia=ALL; Acute myeloid leukemia=AML;
  Acute respiratory distress syndrome=ARDS; Addison disease; Adenovirus infection; Adrenal insufficiency;
  Alcohol withdrawal=delirium tremens; Alzheimer disease; Amyloidosis; Amyotrophic lateral sclerosis=ALS;
  Anaphylaxis; Anemia=anaemia; Angioedema; Ankylosing spondylitis; Antiphospholipid syndrome=APS;
  Aortic dissection; Aortic regurgitation=AR; Aortic stenosis=AS; Appendicitis; Aspiration pneumonia; Asthma;
  Atopic dermatitis=eczema; Atrial fibrillation=AF=AFib; Atrial flutter; Atrioventricular block=AV block;
  Autoimmune gastritis=pernicious anemia; Autoimmune hepatitis; Bacterial meningitis; Basal cell carcinoma=BCC;
  Bell palsy; Benign paroxysmal positional vertigo=BPPV; Benign prostatic hyperplasia=BPH; Bipolar disorder;
  Botulism; Bowel obstruction=SBO=ileus; Breast cancer; Bronchiectasis; Bronchiolitis=RSV;
  Carbon monoxide poisoning; Cardiac tamponade; Carpal tunnel syndrome; Cataract; Cauda equina syndrome;
  Celiac disease=coeliac disease; Cellulitis; Cholangitis; Cholecystitis; Chronic kidney disease=CKD;
  Chronic lymphocytic leukemia=CLL=chronic lymphocytic leukaemia; Chronic myeloid leukemia=CML;
  Chronic obstructive pulmonary disease=COPD=emphysema; Cirrhosis; Clostridioides difficile infection=C diff;
  Cluster headache; Colorectal cancer=CRC; Community-acquired pneumonia=CAP; Compartment syndrome;
  Contact dermatitis; Costochondritis; COVID-19; Crohn disease=IBD; Croup; Cushing syndrome; Cystic fibrosis=CF;
  Deep vein thrombosis=DVT; Delirium; Depression=MDD; Dermatitis herpetiformis; Dermatomyositis;
  Diabetic ketoacidosis=DKA; Diabetic macular edema=DME=macular oedema; Diabetic retinopathy;
  Disseminated intravascular coagulation=DIC; Diverticulitis; Drug eruption; Drug-induced liver injury=DILI;
  Ectopic pregnancy; Encephalitis; Endometriosis; Epiglottitis; Epilepsy=seizure; Esophageal rupture=Boerhaave;
  Fibromyalgia; Gallstones=cholelithiasis; Gastritis; Gastroenteritis; Gastroesophageal reflux disease=GERD;
  Generalized anxiety disorder=GAD; Giant cell arteritis=GCA=temporal arteritis; Glaucoma; Glomerulonephritis; Gout;
  Granulomatosis with polyangiitis=GPA; Graves disease; Guillain-Barré syndrome=GBS; Heart failure=CHF=HFrEF=HFpEF;
  Helicobacter pylori infection=H pylori; Hemochromatosis; Hemolytic anemia; Hepatic encephalopathy;
  Hepatitis B=HBV; Hepatitis C=HCV; Herpes zoster=shingles; HIV infection; Hodgkin lymphoma; Hypercalcemia;
  Hyperkalemia=hyperkalaemia; Hyperparathyroidism; Hypertension=HTN; Hyperthyroidism=thyrotoxicosis;
  Hypertrophic cardiomyopathy=HCM; Hypoglycemia; Hypokalemia; Hyponatremia=hyponatraemia; Hypothyroidism;
  Iliotibial band syndrome=ITBS; Immune thrombocytopenia=ITP; Infectious mononucleosis=EBV=glandular fever;
  Infective endocarditis=IE; Influenza=flu; Interstitial lung disease=ILD=pulmonary fibrosis; Intussusception;
  Iron deficiency=IDA; Irritable bowel syndrome=IBS; Kawasaki disease; Kidney stone=nephrolithiasis=renal colic;
  Lambert-Eaton syndrome=LEMS; Long QT syndrome=LQTS; Lumbar disc herniation=sciatica; Lung cancer; Lyme disease;
  Malaria; Mantle cell lymphoma; Measles; Melanoma; Meniscal tear; Meningococcal disease; Mesenteric ischemia;
  Migraine; Mitral regurgitation=MR; Multiple myeloma; Multiple sclerosis=MS; Myasthenia gravis=MG;
  Myocardial infarction=MI=STEMI=NSTEMI=heart attack; Myocarditis; Necrotizing fasciitis; Nephrotic syndrome;
  Non-Hodgkin lymphoma=NHL; Obstructive sleep apnea=OSA; Opioid overdose; Optic neuritis; Osteoarthritis=OA;
  Osteomyelitis; Osteoporosis; Otitis media; Ovarian torsion; Pancreatic cancer; Pancreatitis; Panic attack;
  Paraganglioma; Parkinson disease; Paroxysmal hemicrania; Patellofemoral pain syndrome;
  Pelvic inflammatory disease=PID; Peptic ulcer=PUD; Pericarditis; Peripheral artery disease=PAD;
  Peripheral neuropathy; Pertussis=whooping cough; Pheochromocytoma=phaeochromocytoma; Pleural effusion;
  Pneumothorax=PTX; Polycystic ovary syndrome=PCOS; Polycythemia vera; Polymyalgia rheumatica=PMR; Preeclampsia;
  Primary aldosteronism=Conn syndrome; Prostate cancer; Pseudogout=CPPD; Psoriasis; Psoriatic arthritis;
  Pulmonary embolism=PE; Pulmonary hypertension; Pyelonephritis; Refractive error; Renal artery stenosis;
  Retinal detachment; Retinal vein occlusion; Rhabdomyolysis; Rheumatoid arthritis=RA; Sarcoidosis; Scabies;
  Scarlet fever; Schizophrenia; Sepsis=septic shock; Septic arthritis; Serotonin syndrome; Sickle cell disease;
  Sinusitis; Sjögren syndrome; Stevens-Johnson syndrome=SJS=TEN; Streptococcal pharyngitis=strep throat;
  Stress fracture; Stroke=CVA; Subarachnoid hemorrhage=SAH; Subdural hematoma=SDH;
  Supraventricular tachycardia=SVT; Syndrome of inappropriate antidiuresis=SIADH; Syphilis;
  Systemic lupus erythematosus=SLE; Systemic sclerosis=scleroderma; Tension-type headache; Testicular torsion;
  Thrombotic thrombocytopenic purpura=TTP; Thyroid storm; Transient ischemic attack=TIA; Trigeminal neuralgia;
  Tuberculosis=TB; Type 1 diabetes=T1DM; Type 2 diabetes=T2DM; Ulcerative colitis=UC=IBD;
  Urinary tract infection=UTI=cystitis; Urticaria=hives; Vasculitis; Vasovagal syncope;
  Ventricular tachycardia=VT; Vestibular neuritis; Viral meningitis; Vitamin B12 deficiency;
  Wernicke encephalopathy; Wilson disease`;

const TESTS = `
  Abdominal ultrasound; ACTH stimulation test=Synacthen=cosyntropin; Antinuclear antibodies=ANA;
  Arterial blood gas=ABG; Blood cultures; Blood smear; Bone marrow biopsy; Bronchoscopy; C-reactive protein=CRP;
  Chest radiograph=CXR=chest x-ray; Colonoscopy; Complete blood count=CBC=FBC; Compression ultrasound;
  Computed tomography=CT; Coronary angiography=cath; CT pulmonary angiography=CTPA; D-dimer;
  Echocardiography=TTE=TEE; Electrocardiogram=ECG=EKG; Electroencephalogram=EEG; Electromyography=EMG;
  Erythrocyte sedimentation rate=ESR; Ferritin; Flow cytometry; Head CT; Hemoglobin A1c=HbA1c; Holter monitor;
  Joint aspiration=arthrocentesis; Lactate; Lipase; Liver function tests=LFT; Lumbar puncture=LP;
  Lymph node biopsy; Magnetic resonance imaging=MRI; Morning cortisol; Natriuretic peptide=BNP; PET-CT;
  Plasma ACTH; Plasma metanephrines; Pregnancy test=hCG; Skin biopsy; Spirometry=PFT; Sputum culture;
  Thyroid-stimulating hormone=TSH; Troponin; Upper endoscopy=EGD=gastroscopy; Urinalysis=UA; Urine culture`;

const TREATMENTS = `
  ACE inhibitor=ACEi; Acetaminophen=paracetamol; Acyclovir; Adenosine; Allopurinol; Amiodarone; Amoxicillin;
  Anticoagulation=DOAC; Apixaban; Aspirin=ASA; Beta blocker; Blood transfusion; Cardioversion=DCCV;
  Catheter ablation; Ceftriaxone; Colchicine; Dialysis; Doxycycline; Epinephrine=adrenaline; Fluid restriction;
  Furosemide; Heparin=LMWH; Hydrocortisone; Insulin; Intravenous fluids=IVF; Intravenous immunoglobulin=IVIG;
  Levothyroxine; Metformin; Naloxone; Nonsteroidal anti-inflammatory drug=NSAID; Oxygen therapy;
  Percutaneous coronary intervention=PCI; Physical therapy=physiotherapy; Prednisone=steroids;
  Proton pump inhibitor=PPI; SGLT2 inhibitor; Spironolactone; Statin; Sumatriptan; Thrombolysis=tPA; Vancomycin;
  Verapamil; Warfarin; Watchful waiting`;

const read = (kind: Term['kind'], list: string): Term[] =>
  list.split(';').map((entry) => {
    const [name = '', ...aliases] = entry.trim().split('=');
    return { id: fixedUuid(`term ${name}`), name, kind, aliases };
  });

/** What the answer fields of questions suggest. */
export const TERMS: Term[] = [
  ...read('diagnosis', DIAGNOSES),
  ...read('test', TESTS),
  ...read('treatment', TREATMENTS),
];
