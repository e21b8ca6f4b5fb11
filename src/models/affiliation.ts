/*
 * Defines the records for institutions and for a user's tie to one, and the ways to name them.
 * Each record pairs an interface with a value of the same name, made by `BaseModel` from
 * converters, defaults and a model name. An affiliation converts its nested association through
 * that model, so `Association` has to be defined first.
 */
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** An institution where people work or study. */
export interface Association {
  modelName?: string;
  id?: number;
  name: string;
  abbreviation: string;
  urlName: string;
  emailDomain: string;
  isDeprecated?: boolean;
  isMedical?: boolean;
  isMeta?: boolean;
  isPilot?: boolean;
  approved?: boolean;
  city: string;
  state: string;
  country: string;
  isrl?: ISRL | null;
}

/** The short name, where there is one. */
export const getBestName = (association?: Partial<Association> | null): string =>
  association?.abbreviation || association?.name || '';

export const Association = {
  ...BaseModel<Association>(
    { isrl: isrlUtils.fromAny },
    {
      id: undefined,
      name: '',
      abbreviation: '',
      urlName: '',
      emailDomain: '',
      isDeprecated: undefined,
      isMedical: undefined,
      isMeta: undefined,
      isPilot: undefined,
      approved: undefined,
      city: '',
      state: '',
      country: '',
      isrl: undefined,
    },
    'Association',
  ),
  getBestName,
};

/** Where, and in which role, a user works or studies. */
export interface Affiliation {
  modelName?: string;
  id?: number;
  profileId?: number;
  association?: Association | null;
  /** A code of `ROLE`. */
  role?: string | null;
  freeformRole: string;
  startDate?: string | null;
  endDate?: string | null;
  createdAt?: string | null;
  isrl?: ISRL | null;
}

type MaybeAffiliation = Partial<Affiliation> | null | undefined;

/**
 * Prefers the abbreviation: 'GH' for an association named 'General Hospital' with that
 * abbreviation. A missing affiliation or association gives ''.
 */
export const getAssociationStringFromCurrentAffiliation = (affiliation: MaybeAffiliation): string =>
  getBestName(affiliation?.association);

/**
 * Ignores the abbreviation, so the same association gives 'General Hospital'.
 */
export const getAssociationNameFromCurrentAffiliation = (affiliation: MaybeAffiliation): string =>
  affiliation?.association?.name || '';

/**
 * Kept apart from the exported `Affiliation` so that `createEmptyCurrentAffiliation` can use it
 * before that object is put together.
 */
const AffiliationModel = BaseModel<Affiliation>(
  { association: Association.fromJS, isrl: isrlUtils.fromAny },
  {
    id: undefined,
    profileId: undefined,
    association: undefined,
    role: undefined,
    freeformRole: '',
    startDate: undefined,
    endDate: undefined,
    createdAt: undefined,
    isrl: undefined,
  },
  'Affiliation',
);

/**
 * Supplies an association with an empty name, where the model's default would leave the
 * association undefined.
 */
export const createEmptyCurrentAffiliation = (): Affiliation =>
  AffiliationModel.fromApiData({ association: { name: '' } });

export const Affiliation = {
  ...AffiliationModel,
  createEmptyCurrentAffiliation,
  getAssociationStringFromCurrentAffiliation,
  getAssociationNameFromCurrentAffiliation,
};
