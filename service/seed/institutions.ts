/**
 * Provides the institutions to choose from, read once at loading from lines of name and
 * abbreviation, and a separate entry for those who find none that fits. The ids follow the order
 * of the lines, and people.ts refers to them by number, so new lines belong at the end.
 */
export interface Association {
  id: number;
  name: string;
  abbreviation: string;
}

const NAMES = `
Northlake University Hospital|NUH
Saint Orla Medical Center|SOMC
Riverbend Teaching Hospital|RTH
Marrow Bay Children's Hospital|MBCH
Institute of Heart Medicine Velden|IHMV
Aldermoor General Hospital|AGH
Kestrel Valley Regional Medical Center|KVRMC
Brightwater Cancer Center|BCC
Thornfield School of Medicine|TSM
Easterly College of Nursing|ECN
Lindenhof Clinic|LC
Harrow Point Veterans Hospital|HPVH
Pinecrest Family Practice|PFP
Sundale Community Health|SCH
Clearfork Orthopedic Institute|COI
Westmere University School of Dentistry|WUSD
Ashgrove Women's Hospital|AWH
Cobalt Ridge Emergency Services|CRES
Fallowfield Eye Institute|FEI
Grand Isle Medical College|GIMC
Halden Rehabilitation Center|HRC
Ironwood Psychiatric Hospital|IPH
Juniper Street Free Clinic|JSFC
Larkspur Kidney Center|LKC
Mapleton Hospice|MH
Orchard Hill Hospital|OHH
Quarry Lane Urgent Care|QLUC
Redfern Sleep Laboratory|RSL
Tidewater Infectious Disease Institute|TIDI
Upland University of Health Sciences|UUHS
`;

/**
 * Without the trim, the line breaks at both ends would become nameless entries and the first
 * hospital would get id 2.
 */
export const INSTITUTIONS: Association[] = NAMES.trim()
  .split('\n')
  .map((line, index) => {
    const [name = '', abbreviation = ''] = line.split('|');
    // The first line gets id 1, which leaves 0 free for people without an institution.
    return { id: index + 1, name, abbreviation };
  });

/** Offered whatever is searched for, so that nobody is stuck in signing up. */
export const NOT_LISTED: Association = { id: 999, name: 'Other / not listed', abbreviation: '' };
