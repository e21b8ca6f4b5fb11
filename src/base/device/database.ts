/** Values of any kind under one name each, kept by the browser. */
export interface Database {
  get<Value>(name: string): Promise<Value | undefined>;
  /** All of them or none; one without a value is removed. */
  put(values: Readonly<Record<string, unknown>>): Promise<void>;
  /** Deletes the database itself: entries that are merely removed stay in its files. */
  clear(): Promise<void>;
}

const SHELF = 'entries';

const outcome = <Value>(request: IDBRequest<Value>) =>
  new Promise<Value>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

export const openDatabase = async (name: string): Promise<Database> => {
  let isUntouched = false;

  const connect = async () => {
    const opening = indexedDB.open(name, 1);
    opening.onupgradeneeded = () => {
      opening.result.createObjectStore(SHELF);
      isUntouched = true;
    };
    const database = await outcome(opening);
    // Any connection that stays open, in whichever tab, holds a deletion up.
    database.onversionchange = () => database.close();
    database.onclose = () => {
      connection = undefined;
    };
    return database;
  };

  let connection: Promise<IDBDatabase> | undefined;

  /** Some browsers drop the connections of a page in the background, and what is written later has to be kept, too. */
  const connected = () => {
    connection ??= connect().catch((error) => {
      connection = undefined;
      throw error;
    });
    return connection;
  };
  await connected();

  /** A start asks for hundreds of entries in one go, and they share a transaction. */
  let reading: IDBObjectStore | undefined;

  const get = async <Value>(entry: string) => {
    const database = await connected();
    if (reading?.transaction.db !== database) {
      reading = database.transaction(SHELF).objectStore(SHELF);
      queueMicrotask(() => {
        reading = undefined;
      });
    }
    return outcome<Value | undefined>(reading.get(entry));
  };

  const change = async (act: (shelf: IDBObjectStore) => void) => {
    const transaction = (await connected()).transaction(SHELF, 'readwrite');
    isUntouched = false;
    reading = undefined;
    await new Promise<void>((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
      act(transaction.objectStore(SHELF));
      transaction.commit();
    });
  };

  const renew = async (database: IDBDatabase) => {
    if (isUntouched) return database;
    database.close();
    await outcome(indexedDB.deleteDatabase(name));
    return connect();
  };

  return {
    get,
    put: (values) =>
      change((shelf) => {
        for (const [entry, value] of Object.entries(values))
          if (value === undefined) shelf.delete(entry);
          else shelf.put(value, entry);
      }),
    clear: async () => {
      connection = connected().catch(connect).then(renew);
      await connection;
    },
  };
};
