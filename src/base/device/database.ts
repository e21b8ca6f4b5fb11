/** Values of any kind under one name each, kept by the browser. */
export interface Database {
  get<Value>(name: string): Promise<Value | undefined>;
  put(name: string, value: unknown): Promise<void>;
  remove(name: string): Promise<void>;
  clear(): Promise<void>;
}

const SHELF = 'entries';

const outcome = <Value>(request: IDBRequest<Value>) =>
  new Promise<Value>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

export const openDatabase = async (name: string): Promise<Database> => {
  const opening = indexedDB.open(name, 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore(SHELF);
  const database = await outcome(opening);

  const change = (act: (shelf: IDBObjectStore) => void) =>
    new Promise<void>((resolve, reject) => {
      const transaction = database.transaction(SHELF, 'readwrite');
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
      act(transaction.objectStore(SHELF));
      transaction.commit();
    });

  return {
    get: (entry) => outcome(database.transaction(SHELF).objectStore(SHELF).get(entry)),
    put: (entry, value) => change((shelf) => shelf.put(value, entry)),
    remove: (entry) => change((shelf) => shelf.delete(entry)),
    clear: () => change((shelf) => shelf.clear()),
  };
};
