/*
 * Builds the list of diagnoses, tests and treatments from three compact texts, once at loading.
 * Each text goes through read, which cuts it into entries, separates the name from its aliases and
 * adds the kind of the list. The results are joined in the order diagnoses, tests, treatments. Ids
 * are derived from names, so entries can be moved freely, but a renamed term becomes a different
 * one.
 */
import { fixedUuid } from './ids';

/**
 * One entry has one name and one kind, however many aliases it carries. The aliases have no ids of
 * their own.
 */
interface Term {
  /**
   * Made from the name with "term " in front, which keeps it apart from the ids of specialties,
   * cases and groups. The kind is not part of it, so a name that stood in two of the lists would
   * get the same id twice.
   */
  id: string;
  /**
   * The first part of an entry, before any "=". The complaints in complaints.ts use the same
   * wording, for instance Head CT or Lumbar puncture, but as plain text: no id ties the two
   * together, so a name changed here does not change there.
   */
  name: string;
  kind: 'diagnosis' | 'test' | 'treatment';
  /** Abbreviations and other names under which it is found too. */
  aliases: string[];
}

// Terms are parted by semicolons; other names of one follow it after "=".
const DIAGNOSES = `
  Abdominal aortic aneurysm=AAA; Acromegaly; Acute angle-closure glaucoma; Acute bronchitis;
  Acute coronary syndrome=ACS; Acute kidney injury=AKI=acute renal failure; Acute lymphoblastic leukemia=ALL;
  Acute myeloid leukemia=AML; Acute respiratory distress syndrome=ARDS; Addison disease; Adenovirus infection;
  Adrenal insufficiency; Alcohol use disorder=AUD; Alcohol withdrawal=delirium tremens;
  Allergic rhinitis=hay fever; Alzheimer disease; Amyloidosis; Amyotrophic lateral sclerosis=ALS; Anaphylaxis;
  Anemia; Angina pectoris; Angioedema; Ankylosing spondylitis; Antiphospholipid syndrome=APS;
  Aortic dissection; Aortic regurgitation=AR; Aortic stenosis=AS; Appendicitis=appy; Aspiration pneumonia; Asthma;
  Atopic dermatitis=eczema; Atrial fibrillation=AF=AFib; Atrial flutter; Atrioventricular block=AV block;
  Autoimmune gastritis=pernicious anemia; Autoimmune hepatitis; Bacterial meningitis; Basal cell carcinoma=BCC;
  Bell palsy; Benign paroxysmal positional vertigo=BPPV; Benign prostatic hyperplasia=BPH; Bipolar disorder;
  Botulism; Bowel obstruction=SBO=ileus=small bowel obstruction; Breast cancer; Bronchiectasis; Bronchiolitis=RSV;
  Carbon monoxide poisoning; Cardiac tamponade; Carpal tunnel syndrome; Cataract; Cauda equina syndrome;
  Celiac disease; Cellulitis; Cholangitis; Cholecystitis; Chronic kidney disease=CKD=ESRD;
  Chronic lymphocytic leukemia=CLL; Chronic myeloid leukemia=CML;
  Chronic obstructive pulmonary disease=COPD=emphysema=COPD exacerbation; Cirrhosis;
  Clostridioides difficile infection=C diff=CDI; Cluster headache; Colorectal cancer=CRC;
  Community-acquired pneumonia=pneumonia=CAP=PNA; Compartment syndrome; Concussion=TBI; Conjunctivitis=pink eye;
  Constipation; Contact dermatitis; Coronary artery disease=CAD; Costochondritis; COVID-19; Crohn disease=IBD;
  Croup; Cushing syndrome; Cystic fibrosis=CF; Deep vein thrombosis=DVT=VTE=blood clot; Dehydration=hypovolemia;
  Delirium; Dementia; Dengue fever; Depression=MDD; Dermatitis herpetiformis; Dermatomyositis;
  Diabetic ketoacidosis=DKA; Diabetic macular edema=DME; Diabetic retinopathy;
  Disseminated intravascular coagulation=DIC; Diverticulitis; Drug eruption; Drug-induced liver injury=DILI;
  Ectopic pregnancy; Encephalitis; Endometriosis; Epiglottitis; Epilepsy=seizure; Esophageal rupture=Boerhaave;
  Fibromyalgia; Fracture=fx; Gallstones=cholelithiasis; Gastritis; Gastroenteritis=diarrhea;
  Gastroesophageal reflux disease=GERD=GORD=heartburn; Gastrointestinal bleeding=GI bleed=GIB=UGIB;
  Generalized anxiety disorder=GAD=anxiety; Giant cell arteritis=GCA=temporal arteritis; Glaucoma;
  Glomerulonephritis; Gout; Granulomatosis with polyangiitis=GPA; Graves disease; Guillain-Barré syndrome=GBS;
  Heart failure=CHF=HFrEF=HFpEF=HF=congestive heart failure; Helicobacter pylori infection=H pylori;
  Hemochromatosis; Hemolytic anemia; Hepatic encephalopathy; Hepatitis B=HBV; Hepatitis C=HCV;
  Herpes zoster=shingles; HIV infection; Hodgkin lymphoma; Hypercalcemia; Hyperkalemia;
  Hyperlipidemia=HLD=high cholesterol; Hyperosmolar hyperglycemic state=HHS; Hyperparathyroidism;
  Hypertension=HTN=high blood pressure; Hyperthyroidism=thyrotoxicosis; Hypertrophic cardiomyopathy=HCM;
  Hypoglycemia; Hypokalemia; Hyponatremia; Hypothyroidism; Iliotibial band syndrome=ITBS;
  Immune thrombocytopenia=ITP; Infectious mononucleosis=EBV=glandular fever=mono; Infective endocarditis=IE;
  Influenza=flu; Interstitial lung disease=ILD=pulmonary fibrosis; Intracerebral hemorrhage=ICH=brain bleed;
  Intussusception; Iron deficiency=IDA=iron deficiency anemia; Irritable bowel syndrome=IBS; Kawasaki disease;
  Kidney stone=nephrolithiasis=renal colic; Lambert-Eaton syndrome=LEMS; Long QT syndrome=LQTS;
  Lumbar disc herniation=sciatica; Lung cancer; Lyme disease; Malaria; Mantle cell lymphoma; Measles;
  Mechanical back pain=low back pain=LBP; Melanoma; Meningococcal disease; Meniscal tear; Mesenteric ischemia;
  Migraine; Mitral regurgitation=MR; Multiple myeloma; Multiple sclerosis=MS; Myasthenia gravis=MG;
  Myocardial infarction=MI=STEMI=NSTEMI=heart attack; Myocarditis; Necrotizing fasciitis; Nephrotic syndrome;
  Non-Hodgkin lymphoma=NHL; Obstructive sleep apnea=OSA; Opioid overdose; Optic neuritis; Orthostatic hypotension;
  Osteoarthritis=OA; Osteomyelitis; Osteoporosis; Otitis media=AOM=ear infection; Ovarian torsion;
  Pancreatic cancer; Pancreatitis; Panic attack; Paraganglioma; Parkinson disease; Paroxysmal hemicrania;
  Patellofemoral pain syndrome; Pelvic inflammatory disease=PID; Peptic ulcer=PUD; Pericarditis;
  Peripheral artery disease=PAD; Peripheral neuropathy; Pertussis=whooping cough;
  Pheochromocytoma; Pleural effusion; Pneumothorax=PTX; Polycystic ovary syndrome=PCOS;
  Polycythemia vera; Polymyalgia rheumatica=PMR; Post-traumatic stress disorder=PTSD; Preeclampsia; Pregnancy;
  Primary aldosteronism=Conn syndrome; Prostate cancer; Pseudogout=CPPD; Psoriasis; Psoriatic arthritis;
  Pulmonary edema; Pulmonary embolism=PE=VTE=pulmonary embolus; Pulmonary hypertension; Pyelonephritis;
  Refractive error; Renal artery stenosis; Retinal detachment; Retinal vein occlusion; Rhabdomyolysis;
  Rheumatoid arthritis=RA; Sarcoidosis; Scabies; Scarlet fever; Schizophrenia; Sepsis=septic shock;
  Septic arthritis; Serotonin syndrome; Sickle cell disease; Sinusitis; Sjögren syndrome;
  Spontaneous bacterial peritonitis=SBP; Sprain; Steatotic liver disease=MASLD=NAFLD=NASH=fatty liver;
  Stevens-Johnson syndrome=SJS=TEN; Streptococcal pharyngitis=strep throat; Stress fracture; Stroke=CVA;
  Subarachnoid hemorrhage=SAH; Subdural hematoma=SDH; Supraventricular tachycardia=SVT;
  Syndrome of inappropriate antidiuresis=SIADH; Syphilis; Systemic lupus erythematosus=SLE=lupus;
  Systemic sclerosis=scleroderma; Takotsubo cardiomyopathy; Tendinopathy=tendinitis; Tension-type headache;
  Testicular torsion; Thrombotic thrombocytopenic purpura=TTP; Thyroid storm; Transient ischemic attack=TIA;
  Trigeminal neuralgia; Tuberculosis=TB; Type 1 diabetes=T1DM=DM1; Type 2 diabetes=T2DM=DM=DM2=diabetes mellitus;
  Typhoid fever; Ulcerative colitis=UC=IBD; Upper respiratory infection=URI=URTI=common cold;
  Urinary tract infection=UTI=cystitis; Urticaria=hives; Vasculitis; Vasovagal syncope;
  Ventricular fibrillation=VF=VFib; Ventricular tachycardia=VT=VTach; Vestibular neuritis; Viral meningitis;
  Vitamin B12 deficiency; Wernicke encephalopathy; Wilson disease; Wolff-Parkinson-White syndrome=WPW`;

/**
 * Line breaks may fall after any semicolon, since the space around an entry is trimmed away.
 * Inside an entry they may not, because trimming does not reach the middle and the break would
 * become part of the name. Commas, hyphens and spaces within names are fine; a semicolon or "=" is
 * not, as both are separators.
 */
const TESTS = `
  Abdominal CT=CT abdomen; Abdominal ultrasound=US; ACTH stimulation test=Synacthen=cosyntropin;
  Antinuclear antibodies=ANA; Arterial blood gas=ABG; Basic metabolic panel=BMP=CMP=electrolytes=creatinine;
  Blood cultures; Blood glucose; Blood smear; Bone marrow biopsy; Bronchoscopy; C-reactive protein=CRP; Chest CT;
  Chest radiograph=CXR=chest x-ray; Coagulation tests=INR=PT=PTT=coags; Colonoscopy; Complete blood count=CBC=FBC;
  Compression ultrasound; Computed tomography=CT=CT scan; Coronary angiography=cath=angiogram;
  Creatine kinase=CK=CPK; CT pulmonary angiography=CTPA=CTA; D-dimer; Echocardiography=TTE=TEE;
  Electrocardiogram=ECG=EKG=12 lead; Electroencephalogram=EEG; Electromyography=EMG;
  Erythrocyte sedimentation rate=ESR; Exercise stress test; Ferritin; Flow cytometry; Head CT=CT brain;
  Hemoglobin A1c=HbA1c=A1c; History and examination=physical exam; Holter monitor; Joint aspiration=arthrocentesis;
  Lactate; Lipase; Lipid panel; Liver function tests=LFT=LFTs; Lumbar puncture=LP; Lymph node biopsy;
  Magnetic resonance imaging=MRI=brain MRI; Morning cortisol; Natriuretic peptide=BNP; PET-CT;
  Plain radiograph=x-ray; Plasma ACTH; Plasma metanephrines; Pregnancy test=hCG; Procalcitonin;
  Rapid strep test; Skin biopsy; Spirometry=PFT=PFTs; Sputum culture; Stool culture;
  Thyroid-stimulating hormone=TSH=TFTs; Toxicology screen=tox screen; Troponin; Upper endoscopy=EGD=gastroscopy;
  Uric acid=urate; Urinalysis=UA; Urine culture; Urine osmolality; Venous blood gas=VBG`;

/**
 * The last entry has no semicolon behind it. With one, the split would yield one more, empty
 * piece, and the list would end in a term without a name. The same goes for the two lists above.
 */
const TREATMENTS = `
  ACE inhibitor=ACEi=lisinopril; Acetaminophen=paracetamol; Acyclovir; Adenosine; Albuterol=salbutamol=nebs;
  Allopurinol; Amiodarone; Amoxicillin; Angiotensin receptor blocker=ARB; Antibiotics=abx; Anticoagulation=DOAC;
  Antihistamine; Antimalarials; Apixaban; Aspirin=ASA; Azithromycin; Benzodiazepine; Beta blocker=metoprolol;
  Blood transfusion=PRBC; Calcium channel blocker=CCB=amlodipine; Cardiopulmonary resuscitation=CPR;
  Cardioversion=DCCV; Catheter ablation; Ceftriaxone; Colchicine; Dialysis=HD; Doxycycline; Epinephrine=adrenaline;
  Epley maneuver; Fluid restriction; Furosemide=diuretic; Heparin=LMWH; Hospital admission=admit; Hydrocortisone;
  Inhaled corticosteroid=ICS; Insulin; Intravenous fluids=IVF=IV fluids=saline; Intravenous immunoglobulin=IVIG;
  Intubation; Iron replacement; Levothyroxine; Lifestyle changes=diet=exercise; Medication review; Metformin;
  Morphine=opioid; Naloxone; Nitrofurantoin; Nitroglycerin=GTN=NTG; Noninvasive ventilation=NIV=BiPAP=CPAP;
  Nonsteroidal anti-inflammatory drug=NSAID=ibuprofen; Norepinephrine=noradrenaline=vasopressor=pressors;
  Ondansetron=antiemetic; Oral rehydration; Oseltamivir; Oxygen therapy=O2; Percutaneous coronary intervention=PCI;
  Physical therapy=physiotherapy; Piperacillin-tazobactam=pip-tazo; Prednisone=steroids; Proton pump inhibitor=PPI;
  Psychotherapy=CBT; Selective serotonin reuptake inhibitor=SSRI; SGLT2 inhibitor;
  Specialist consultation=referral; Spironolactone; Statin; Sumatriptan; Surgery=operation; Thrombolysis=tPA;
  Topical corticosteroid; Vancomycin; Verapamil; Warfarin; Watchful waiting`;

/**
 * Works the same for the three lists and keeps their order. It checks nothing: an entry written
 * twice yields two terms with the same id. "Aspirin=ASA" read as a treatment becomes a term named
 * Aspirin with the single alias ASA, and "Adenosine" becomes one with an empty alias list.
 */
const read = (kind: Term['kind'], list: string): Term[] =>
  list.split(';').map((entry) => {
    // The entry is trimmed before the split, so spaces next to an inner "=" would stay in the name
    // or alias. The first part is the name and the rest, however many, are aliases: "Coagulation
    // tests=INR=PT=PTT=coags" gives four. An alias need not be unique. VTE stands under both deep
    // vein thrombosis and pulmonary embolism, and IBD under both Crohn disease and ulcerative
    // colitis, so one abbreviation can lead to several terms.
    const [name = '', ...aliases] = entry.trim().split('=');
    // Aliases are left out of the id, so they can be added or removed without changing which term
    // it is. Correcting the spelling or the capitals of the name does change the id, because the
    // hash is taken of the exact text.
    return { id: fixedUuid(`term ${name}`), name, kind, aliases };
  });

/** What the answer fields of questions suggest. */
export const TERMS: Term[] = [
  ...read('diagnosis', DIAGNOSES),
  ...read('test', TESTS),
  ...read('treatment', TREATMENTS),
];
