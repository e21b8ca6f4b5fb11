import { Contact, ContactField, getPermissionsAsync, requestPermissionsAsync } from 'expo-contacts';

export const isContactsPermitted = async (mayAsk = true) => {
  const { granted, canAskAgain } = await getPermissionsAsync();
  return granted || (mayAsk && canAskAgain && (await requestPermissionsAsync()).granted);
};

const { GIVEN_NAME, MIDDLE_NAME, FAMILY_NAME, EMAILS, PHONES, THUMBNAIL } = ContactField;

export const readAddressBook = async (): Promise<object[]> => {
  const entries = await Contact.getAllDetails([
    GIVEN_NAME,
    MIDDLE_NAME,
    FAMILY_NAME,
    EMAILS,
    PHONES,
    THUMBNAIL,
  ]);
  return entries.map(({ id, givenName, middleName, familyName, emails, phones, thumbnail }) => ({
    recordId: id,
    givenName,
    middleName,
    familyName,
    emails: emails?.map(({ address }) => ({ email: address })),
    phoneNumbers: phones,
    hasThumbnail: Boolean(thumbnail),
    thumbnailPath: thumbnail ?? undefined,
  }));
};
