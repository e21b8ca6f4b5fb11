/** Data on its way to becoming a record: the fields may be missing, or stand under other names. */
// biome-ignore lint/suspicious/noExplicitAny: what the services send is only known field by field
export type Incoming<Fields = unknown> = Partial<Fields> & Record<string, any>;
