/*
 * Declares the TypeScript types of protobufjs message classes; being ambient, it emits no code of
 * its own. A message has a class plus a namespace of the same name, whose $Properties type is the
 * loose input form and whose $Shape type is the stricter one. Plain data enters through create or
 * fromObject, becomes bytes through encode, comes back through decode, and leaves as plain data
 * through toObject or toJSON. Search responses sit at the top and reach down through results and
 * content to users, groups and ontology entities, which share small messages such as ISRL and
 * Timestamp.
 */
import * as $protobuf from "protobufjs";
import Long = require("long");

export namespace cvn {

    namespace base {

        // An empty extension, so it is structurally the same as ISRL.$Properties and the two can
        // be swapped freely. A field added to $Properties shows up here without further work; the
        // other "I" interfaces follow the same pattern.
        interface IISRL extends cvn.base.ISRL.$Properties {
        }

        // An identifier made of three numbers plus one object id that may take one of three forms.
        // Groups, users, memberships and search content all embed it, so a change to its fields
        // touches each of those messages too.
        class ISRL {
            /**
             * In protobufjs a constructor takes over the given properties that are not null or
             * undefined. Nested objects and arrays are assigned, not cloned, so a later change to
             * the argument's inner objects is seen through the message.
             */
            constructor(properties?: cvn.base.ISRL.$Properties);
            /**
             * Raw chunks of fields that the schema does not describe. The class, $Properties and
             * $Shape all declare it, so a decoded message can be handed on whole; code that
             * rebuilds an object from the named fields alone leaves these bytes behind.
             */
            $unknowns?: Uint8Array[];
            /**
             * Not optional on the class although $Properties lets it be missing: reading an unset
             * scalar yields the field's default, here 0. A reader therefore can't tell an absent
             * version from one sent as 0.
             */
            version: number;
            serviceId: number;
            classId: number;
            /**
             * Unlike the three numbers above, an id member may be null or undefined, which is how
             * absence shows. Test against null rather than for truthiness, because an objectId of
             * 0 is a set value.
             */
            objectId?: (number|null);
            objectUuid?: (string|null);
            objectStrId?: (string|null);
            /**
             * Names the id member that is set and is undefined when none is. On a class instance
             * protobufjs derives it from the members; assigning a name clears the other two ids
             * but does not fill in the named one. It has no place of its own in the encoded bytes.
             */
            idType?: ("objectId"|"objectUuid"|"objectStrId");
            /**
             * Overload tried first. If the argument fits $Shape, the result keeps that knowledge:
             * create({ objectId: 7 }) returns a type on which objectId is known to be a number,
             * not number or null.
             */
            static create(properties: cvn.base.ISRL.$Shape): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            /**
             * Fallback for no argument or for looser input. An object with both objectId and
             * objectUuid fails $Shape yet still compiles through this overload, so the only hint
             * of the double id is the plainer return type.
             */
            static create(properties?: cvn.base.ISRL.$Properties): cvn.base.ISRL;
            /**
             * Returns the writer, not bytes, so that calls can be chained; finish() on it yields
             * the Uint8Array. The message is not checked first, so run verify beforehand on data
             * whose types the compiler has not seen. Plain objects are accepted, no class instance
             * is needed.
             */
            static encode(message: cvn.base.ISRL.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            /**
             * Puts the byte length, as a varint, in front of the message. Protobuf messages carry
             * no end mark, so this prefix is what lets several of them follow one another in a
             * stream. Read the result back with decodeDelimited, not decode.
             */
            static encodeDelimited(message: cvn.base.ISRL.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            /**
             * Without a length it reads to the end of the buffer; with one it reads that many
             * bytes from the reader's position. For instance, at position 10 with length 5 it
             * stops at 15. Truncated input makes it throw instead of returning a partial message.
             */
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            /**
             * Reads the varint length first and then that many bytes, leaving a passed Reader just
             * after the message, ready for the next one. Given plain message bytes without the
             * prefix, it would take the first bytes of content for a length.
             */
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            /**
             * The result reads the opposite way from a boolean check: null means valid, a string
             * describes the first problem found. It neither throws nor converts, so an enum given
             * by name fails here although fromObject accepts it. Two ids set together are reported
             * as multiple values for idType.
             */
            static verify(message: { [k: string]: any }): (string|null);
            /**
             * Converts loosely typed input, such as parsed JSON, into a message, coercing numbers
             * and strings to the field types. An argument that is already an ISRL instance is
             * handed back as it is, so the result may be the same object and not a copy.
             */
            static fromObject(object: { [k: string]: any }): cvn.base.ISRL;
            /**
             * Needs a class instance, as the parameter type shows, while encode takes plain
             * properties. Unset fields are left out unless options ask for defaults; the options
             * also choose how longs, enums and bytes are represented, and whether names such as
             * idType are included.
             */
            static toObject(message: cvn.base.ISRL, options?: $protobuf.IConversionOptions): { [k: string]: any };
            /**
             * JSON.stringify calls this by itself. It is toObject with protobufjs's JSON options:
             * enums become their names, 64-bit integers become strings and bytes become base64
             * text. The output can be fed to fromObject again.
             */
            toJSON(): { [k: string]: any };
        }

        // Merges with the class of the same name, which is why ISRL.$Properties and ISRL.$Shape
        // are reached through the class name. The members are types only, so at run time there is
        // nothing extra to find on the class.
        namespace ISRL {
            // The permissive input form: fields may be missing or null, and nothing stops a caller
            // from setting two ids at once. Constructors and encoders take this type, so
            // exclusivity of the ids is not enforced by the compiler there.
            interface $Properties {
                version?: (number|null);
                serviceId?: (number|null);
                classId?: (number|null);
                objectId?: (number|null);
                objectUuid?: (string|null);
                objectStrId?: (string|null);
                /**
                 * On a plain object this is an ordinary property without the derived behaviour it
                 * has on an instance. Encoding goes by which id members are present, so writing
                 * idType here without the matching id selects nothing.
                 */
                idType?: ("objectId"|"objectUuid"|"objectStrId");
                $unknowns?: Uint8Array[];
            }
            // The strict form: common fields joined with a union of four cases, namely no id or
            // exactly one of the three. { objectUuid: "u" } matches the third case; adding
            // objectId: 7 matches none. After a test such as idType === "objectUuid" the compiler
            // knows objectUuid is a string. Finding idType undefined proves less, because each
            // case leaves it optional.
            type $Shape = {
              version?: number|null;
              serviceId?: number|null;
              classId?: number|null;
              objectId?: number|null;
              objectUuid?: string|null;
              objectStrId?: string|null;
              $unknowns?: Uint8Array[];
            } & (
              ({ idType?: undefined; objectId?: null; objectUuid?: null; objectStrId?: null }|{ idType?: "objectId"; objectId: number; objectUuid?: null; objectStrId?: null }|{ idType?: "objectUuid"; objectId?: null; objectUuid: string; objectStrId?: null }|{ idType?: "objectStrId"; objectId?: null; objectUuid?: null; objectStrId: string })
            );
        }

        interface IObjectViewHash extends cvn.base.ObjectViewHash.$Properties {
        }

        // A short code together with a number and two enums. Groups and users carry lists of these
        // under ovhs, whereas a search result has a member called ovh that is a plain string, so
        // the two can't be assigned to each other.
        class ObjectViewHash {
            constructor(properties?: cvn.base.ObjectViewHash.$Properties);
            $unknowns?: Uint8Array[];
            shortCode: string;
            cpVersion: number;
            /**
             * Typed as the enum but sent as its number. An unset value reads as UNKNOWN, the zero
             * member, so UNKNOWN covers both "never filled in" and "explicitly unknown".
             */
            app: cvn.base.AppTypeEnum;
            /**
             * Reads as DEFAULT when unset. This is an enum, unlike the member also called state in
             * Association, which is free text.
             */
            state: cvn.base.ViewStateTypeEnum;
            static create(properties: cvn.base.ObjectViewHash.$Shape): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static create(properties?: cvn.base.ObjectViewHash.$Properties): cvn.base.ObjectViewHash;
            static encode(message: cvn.base.ObjectViewHash.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: cvn.base.ObjectViewHash.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static verify(message: { [k: string]: any }): (string|null);
            /**
             * Both names and numbers are accepted for app and state: "CHAT" and 1 give the same
             * message. That makes toJSON output, which holds names, usable as input.
             */
            static fromObject(object: { [k: string]: any }): cvn.base.ObjectViewHash;
            static toObject(message: cvn.base.ObjectViewHash, options?: $protobuf.IConversionOptions): { [k: string]: any };
            toJSON(): { [k: string]: any };
        }

        namespace ObjectViewHash {
            interface $Properties {
                shortCode?: (string|null);
                cpVersion?: (number|null);
                app?: (cvn.base.AppTypeEnum|null);
                state?: (cvn.base.ViewStateTypeEnum|null);
                $unknowns?: Uint8Array[];
            }
            // A plain alias, since this message has no one-of group, no required field and no
            // nested message that has one. Messages like this gain nothing from the stricter
            // create overload apart from the fuller return type; giving one a one-of group would
            // turn its $Shape, and that of its containers, into a separate type.
            type $Shape = cvn.base.ObjectViewHash.$Properties;
        }

        // The numbers are what goes into encoded data, so renumbering a member changes the meaning
        // of bytes already written. Renaming one leaves the bytes alone but changes the JSON form,
        // where names are used. The zero member doubles as the default.
        enum AppTypeEnum {
            UNKNOWN = 0,
            CHAT = 1,
            ZUROR = 2
        }

        // Here the zero member is a meaningful state and not an UNKNOWN, so a message without the
        // field is read as DEFAULT and no caller can see the difference.
        enum ViewStateTypeEnum {
            DEFAULT = 0,
            PREFERENCES = 1,
            PREVIEW = 2,
            DETAIL = 3
        }
    }

    namespace identity {

        namespace contact {

            interface IEmailAddress extends cvn.identity.contact.EmailAddress.$Properties {
            }

            // A message around one string. Wrapping it lets User hold a list of objects, so
            // further fields can be added per address without changing the type of the list.
            class EmailAddress {
                constructor(properties?: cvn.identity.contact.EmailAddress.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Nothing in the types checks that the text has the form of an address; verify
                 * looks at it only as a string.
                 */
                address: string;
                static create(properties: cvn.identity.contact.EmailAddress.$Shape): cvn.identity.contact.EmailAddress & cvn.identity.contact.EmailAddress.$Shape;
                static create(properties?: cvn.identity.contact.EmailAddress.$Properties): cvn.identity.contact.EmailAddress;
                static encode(message: cvn.identity.contact.EmailAddress.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.contact.EmailAddress.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.contact.EmailAddress & cvn.identity.contact.EmailAddress.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.contact.EmailAddress & cvn.identity.contact.EmailAddress.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.contact.EmailAddress;
                static toObject(message: cvn.identity.contact.EmailAddress, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace EmailAddress {
                interface $Properties {
                    address?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.contact.EmailAddress.$Properties;
            }

            interface IPhoneNumber extends cvn.identity.contact.PhoneNumber.$Properties {
            }

            // Same layout as EmailAddress but with a different field name. An object literal meant
            // for the other list is rejected by the compiler, because address and number are not
            // interchangeable keys.
            class PhoneNumber {
                constructor(properties?: cvn.identity.contact.PhoneNumber.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Text despite its name, so a leading zero or plus sign survives. Passing a real
                 * number fails verify, while fromObject turns it into a string.
                 */
                number: string;
                static create(properties: cvn.identity.contact.PhoneNumber.$Shape): cvn.identity.contact.PhoneNumber & cvn.identity.contact.PhoneNumber.$Shape;
                static create(properties?: cvn.identity.contact.PhoneNumber.$Properties): cvn.identity.contact.PhoneNumber;
                static encode(message: cvn.identity.contact.PhoneNumber.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.contact.PhoneNumber.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.contact.PhoneNumber & cvn.identity.contact.PhoneNumber.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.contact.PhoneNumber & cvn.identity.contact.PhoneNumber.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.contact.PhoneNumber;
                static toObject(message: cvn.identity.contact.PhoneNumber, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace PhoneNumber {
                interface $Properties {
                    number?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.contact.PhoneNumber.$Properties;
            }
        }

        namespace details {

            interface IAffiliation extends cvn.identity.details.Affiliation.$Properties {
            }

            // Ties an association, a role and two dates together. The four parts are nested
            // messages and may each be absent, so readers must check for null before going deeper,
            // for example before reading association.name.
            class Affiliation {
                constructor(properties?: cvn.identity.details.Affiliation.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Typed as $Properties, not as the Association class. Nested values can thus be
                 * plain objects, and methods such as toJSON can't be called on them without first
                 * creating an instance.
                 */
                association?: (cvn.identity.details.Association.$Properties|null);
                role?: (cvn.identity.details.Role.$Properties|null);
                /**
                 * The types set no order between this date and endDate, and either may be missing
                 * without the other. Comparing them means comparing seconds first and nanos when
                 * the seconds are equal.
                 */
                startDate?: (google.protobuf.Timestamp.$Properties|null);
                endDate?: (google.protobuf.Timestamp.$Properties|null);
                static create(properties: cvn.identity.details.Affiliation.$Shape): cvn.identity.details.Affiliation & cvn.identity.details.Affiliation.$Shape;
                static create(properties?: cvn.identity.details.Affiliation.$Properties): cvn.identity.details.Affiliation;
                static encode(message: cvn.identity.details.Affiliation.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.details.Affiliation.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.details.Affiliation & cvn.identity.details.Affiliation.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.details.Affiliation & cvn.identity.details.Affiliation.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.details.Affiliation;
                static toObject(message: cvn.identity.details.Affiliation, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Affiliation {
                interface $Properties {
                    association?: (cvn.identity.details.Association.$Properties|null);
                    role?: (cvn.identity.details.Role.$Properties|null);
                    startDate?: (google.protobuf.Timestamp.$Properties|null);
                    endDate?: (google.protobuf.Timestamp.$Properties|null);
                    $unknowns?: Uint8Array[];
                }
                // Still an alias although it nests other messages, because Association, Role and
                // Timestamp have aliased shapes themselves. Strictness spreads upwards only from a
                // message that has a one-of group or required fields.
                type $Shape = cvn.identity.details.Affiliation.$Properties;
            }

            interface IAssociation extends cvn.identity.details.Association.$Properties {
            }

            // Five independent strings without any cross-check, so a city can be present while the
            // country is not. Unset members read as empty text and not as null or undefined on the
            // class.
            class Association {
                constructor(properties?: cvn.identity.details.Association.$Properties);
                $unknowns?: Uint8Array[];
                name: string;
                abbreviation: string;
                city: string;
                state: string;
                country: string;
                static create(properties: cvn.identity.details.Association.$Shape): cvn.identity.details.Association & cvn.identity.details.Association.$Shape;
                static create(properties?: cvn.identity.details.Association.$Properties): cvn.identity.details.Association;
                static encode(message: cvn.identity.details.Association.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.details.Association.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.details.Association & cvn.identity.details.Association.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.details.Association & cvn.identity.details.Association.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.details.Association;
                static toObject(message: cvn.identity.details.Association, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Association {
                interface $Properties {
                    name?: (string|null);
                    abbreviation?: (string|null);
                    city?: (string|null);
                    state?: (string|null);
                    country?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.details.Association.$Properties;
            }

            interface IRole extends cvn.identity.details.Role.$Properties {
            }

            // Holds a single name. The field is called roleName and not name, so it can't be read
            // with the same key as Association.
            class Role {
                constructor(properties?: cvn.identity.details.Role.$Properties);
                $unknowns?: Uint8Array[];
                roleName: string;
                static create(properties: cvn.identity.details.Role.$Shape): cvn.identity.details.Role & cvn.identity.details.Role.$Shape;
                static create(properties?: cvn.identity.details.Role.$Properties): cvn.identity.details.Role;
                static encode(message: cvn.identity.details.Role.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.details.Role.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.details.Role & cvn.identity.details.Role.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.details.Role & cvn.identity.details.Role.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.details.Role;
                static toObject(message: cvn.identity.details.Role, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Role {
                interface $Properties {
                    roleName?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.details.Role.$Properties;
            }

            interface ISpecialty extends cvn.identity.details.Specialty.$Properties {
            }

            // Separate from Role in spite of having the same one-string layout; the key
            // specialtyName keeps literals of the two apart at compile time. User keeps
            // specialties in a list of its own, outside the affiliations.
            class Specialty {
                constructor(properties?: cvn.identity.details.Specialty.$Properties);
                $unknowns?: Uint8Array[];
                specialtyName: string;
                static create(properties: cvn.identity.details.Specialty.$Shape): cvn.identity.details.Specialty & cvn.identity.details.Specialty.$Shape;
                static create(properties?: cvn.identity.details.Specialty.$Properties): cvn.identity.details.Specialty;
                static encode(message: cvn.identity.details.Specialty.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.details.Specialty.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.details.Specialty & cvn.identity.details.Specialty.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.details.Specialty & cvn.identity.details.Specialty.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.details.Specialty;
                static toObject(message: cvn.identity.details.Specialty, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Specialty {
                interface $Properties {
                    specialtyName?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.details.Specialty.$Properties;
            }

            interface IPhoto extends cvn.identity.details.Photo.$Properties {
            }

            // Links to one picture in several versions. The strings are independent of each other,
            // and a missing link reads as empty text, so a reader that wants a fallback has to
            // test each candidate in turn.
            class Photo {
                constructor(properties?: cvn.identity.details.Photo.$Properties);
                $unknowns?: Uint8Array[];
                url: string;
                originalUrl: string;
                /**
                 * Height and width exist for the original alone; the large, medium, small and
                 * thumb links come without dimensions. A value of 0 may simply mean that the size
                 * was not given, so check before dividing to get an aspect ratio.
                 */
                originalHeight: number;
                originalWidth: number;
                largeUrl: string;
                mediumUrl: string;
                smallUrl: string;
                thumbUrl: string;
                static create(properties: cvn.identity.details.Photo.$Shape): cvn.identity.details.Photo & cvn.identity.details.Photo.$Shape;
                static create(properties?: cvn.identity.details.Photo.$Properties): cvn.identity.details.Photo;
                static encode(message: cvn.identity.details.Photo.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.details.Photo.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.details.Photo & cvn.identity.details.Photo.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.details.Photo & cvn.identity.details.Photo.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.details.Photo;
                /**
                 * With default options, unset links and sizes are missing from the returned
                 * object. Pass defaults: true where the consumer expects the full set of keys.
                 */
                static toObject(message: cvn.identity.details.Photo, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Photo {
                interface $Properties {
                    url?: (string|null);
                    originalUrl?: (string|null);
                    originalHeight?: (number|null);
                    originalWidth?: (number|null);
                    largeUrl?: (string|null);
                    mediumUrl?: (string|null);
                    smallUrl?: (string|null);
                    thumbUrl?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.identity.details.Photo.$Properties;
            }
        }

        namespace enums {

            // UNKNOWN is both the zero member and what an unset field reads as, and it is distinct
            // from OTHER, which has to be sent on purpose. Use the enum names in code, since the
            // numbers are what is stored.
            enum Sex {
                UNKNOWN = 0,
                MALE = 1,
                FEMALE = 2,
                OTHER = 3
            }
        }

        namespace group {

            interface IGroup extends cvn.identity.group.Group.$Properties {
            }

            // A named set with a photo and a list of memberships. The members are ItemMembership
            // records that refer to people or items by ISRL, so user data such as names has to be
            // obtained elsewhere.
            class Group {
                constructor(properties?: cvn.identity.group.Group.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * May be missing or null, and even when present it may hold none of the three
                 * object ids. Code that uses the group's identity needs both checks.
                 */
                isrl?: (cvn.base.ISRL.$Properties|null);
                updatedAt?: (google.protobuf.Timestamp.$Properties|null);
                name: string;
                description: string;
                photo?: (cvn.identity.details.Photo.$Properties|null);
                /**
                 * An array on the class even when nothing was supplied, so it can be looped over
                 * without a null check; in $Properties the same field may be null. Order and
                 * duplicates are kept, as for repeated protobuf fields in general.
                 */
                members: cvn.item.membership.ItemMembership.$Properties[];
                /**
                 * A list, so one group may have several codes, for instance for different app or
                 * state values. The types don't promise one entry per combination; a lookup has to
                 * decide which match to take.
                 */
                ovhs: cvn.base.ObjectViewHash.$Properties[];
                static create(properties: cvn.identity.group.Group.$Shape): cvn.identity.group.Group & cvn.identity.group.Group.$Shape;
                static create(properties?: cvn.identity.group.Group.$Properties): cvn.identity.group.Group;
                static encode(message: cvn.identity.group.Group.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.group.Group.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.group.Group & cvn.identity.group.Group.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.group.Group & cvn.identity.group.Group.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                /**
                 * Works through the nested objects as well: isrl, photo and the list entries are
                 * converted with their own message's rules. A members value that is not an array
                 * makes it throw a TypeError.
                 */
                static fromObject(object: { [k: string]: any }): cvn.identity.group.Group;
                static toObject(message: cvn.identity.group.Group, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace Group {
                // The lists may be null here, unlike on the class. Code that takes this type
                // directly, without going through create, must treat null and undefined lists as
                // empty.
                interface $Properties {
                    isrl?: (cvn.base.ISRL.$Properties|null);
                    updatedAt?: (google.protobuf.Timestamp.$Properties|null);
                    name?: (string|null);
                    description?: (string|null);
                    photo?: (cvn.identity.details.Photo.$Properties|null);
                    members?: (cvn.item.membership.ItemMembership.$Properties[]|null);
                    ovhs?: (cvn.base.ObjectViewHash.$Properties[]|null);
                    $unknowns?: Uint8Array[];
                }
                // Written out in full because isrl, and the ISRLs within members, have exclusive
                // ids. Nested fields therefore use $Shape instead of $Properties, which carries
                // the one-id rule down into the group.
                type $Shape = {
                  isrl?: cvn.base.ISRL.$Shape|null;
                  updatedAt?: google.protobuf.Timestamp.$Shape|null;
                  name?: string|null;
                  description?: string|null;
                  photo?: cvn.identity.details.Photo.$Shape|null;
                  /**
                   * Entries must satisfy ItemMembership's strict form. One entry whose isrl has
                   * two ids stops the whole object from matching, and create then falls back to
                   * the overload that takes $Properties.
                   */
                  members?: cvn.item.membership.ItemMembership.$Shape[]|null;
                  ovhs?: cvn.base.ObjectViewHash.$Shape[]|null;
                  $unknowns?: Uint8Array[];
                };
            }
        }

        namespace user {

            interface IUser extends cvn.identity.user.User.$Properties {
            }

            // The largest of the identity messages: names, affiliations, contact data, a photo and
            // impact figures. BaseSearchContent embeds it whole as userContent, so adding a field
            // here also enlarges the search results that carry users.
            class User {
                constructor(properties?: cvn.identity.user.User.$Properties);
                $unknowns?: Uint8Array[];
                isrl?: (cvn.base.ISRL.$Properties|null);
                updatedAt?: (google.protobuf.Timestamp.$Properties|null);
                firstName: string;
                lastName: string;
                /**
                 * Stored next to firstName and lastName, not computed from them. Changing one of
                 * the parts leaves this string as it was, so a writer has to set the names
                 * together to keep them in agreement.
                 */
                fullName: string;
                professionalName: string;
                /**
                 * The field is called gender while its type is the Sex enum in another namespace;
                 * imports and lookups must use the latter name. An unset value reads as UNKNOWN.
                 */
                gender: cvn.identity.enums.Sex;
                /**
                 * Independent of the affiliations list. The types neither require the current one
                 * to appear in the list nor link them by an id, so readers must not look for it
                 * there by object identity.
                 */
                currentAffiliation?: (cvn.identity.details.Affiliation.$Properties|null);
                /**
                 * Repeated, with order preserved through encoding. An empty list and a missing one
                 * look alike after decoding: both are an empty array.
                 */
                affiliations: cvn.identity.details.Affiliation.$Properties[];
                specialties: cvn.identity.details.Specialty.$Properties[];
                emails: cvn.identity.contact.EmailAddress.$Properties[];
                phoneNumbers: cvn.identity.contact.PhoneNumber.$Properties[];
                photo?: (cvn.identity.details.Photo.$Properties|null);
                ovhs: cvn.base.ObjectViewHash.$Properties[];
                /**
                 * Three separate values describe impact, and nothing here derives one from
                 * another. The numbers read as 0 when unset, so 0 is no proof that a level or
                 * total was ever computed.
                 */
                impactLevel: number;
                totalImpact: number;
                impactTitle: string;
                static create(properties: cvn.identity.user.User.$Shape): cvn.identity.user.User & cvn.identity.user.User.$Shape;
                static create(properties?: cvn.identity.user.User.$Properties): cvn.identity.user.User;
                static encode(message: cvn.identity.user.User.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.identity.user.User.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.identity.user.User & cvn.identity.user.User.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.identity.user.User & cvn.identity.user.User.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.identity.user.User;
                static toObject(message: cvn.identity.user.User, options?: $protobuf.IConversionOptions): { [k: string]: any };
                /**
                 * The JSON output includes contact data such as emails and phoneNumbers when they
                 * are set, so logging a user with JSON.stringify writes those out as well. Pick
                 * the needed fields first where that matters.
                 */
                toJSON(): { [k: string]: any };
            }

            namespace User {
                // Has the same keys as the class but lets each be absent. A partial user made from
                // this type can't be told from a full one afterwards, because the class fills the
                // gaps with defaults.
                interface $Properties {
                    isrl?: (cvn.base.ISRL.$Properties|null);
                    updatedAt?: (google.protobuf.Timestamp.$Properties|null);
                    firstName?: (string|null);
                    lastName?: (string|null);
                    fullName?: (string|null);
                    professionalName?: (string|null);
                    gender?: (cvn.identity.enums.Sex|null);
                    currentAffiliation?: (cvn.identity.details.Affiliation.$Properties|null);
                    affiliations?: (cvn.identity.details.Affiliation.$Properties[]|null);
                    specialties?: (cvn.identity.details.Specialty.$Properties[]|null);
                    emails?: (cvn.identity.contact.EmailAddress.$Properties[]|null);
                    phoneNumbers?: (cvn.identity.contact.PhoneNumber.$Properties[]|null);
                    photo?: (cvn.identity.details.Photo.$Properties|null);
                    ovhs?: (cvn.base.ObjectViewHash.$Properties[]|null);
                    impactLevel?: (number|null);
                    totalImpact?: (number|null);
                    impactTitle?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                // Differs from $Properties in the nested $Shape types. Only isrl brings a real
                // extra constraint, the single id; affiliations, specialties, contact data and
                // photo have shapes that equal their $Properties.
                type $Shape = {
                  isrl?: cvn.base.ISRL.$Shape|null;
                  updatedAt?: google.protobuf.Timestamp.$Shape|null;
                  firstName?: string|null;
                  lastName?: string|null;
                  fullName?: string|null;
                  professionalName?: string|null;
                  gender?: cvn.identity.enums.Sex|null;
                  currentAffiliation?: cvn.identity.details.Affiliation.$Shape|null;
                  affiliations?: cvn.identity.details.Affiliation.$Shape[]|null;
                  specialties?: cvn.identity.details.Specialty.$Shape[]|null;
                  emails?: cvn.identity.contact.EmailAddress.$Shape[]|null;
                  phoneNumbers?: cvn.identity.contact.PhoneNumber.$Shape[]|null;
                  photo?: cvn.identity.details.Photo.$Shape|null;
                  ovhs?: cvn.base.ObjectViewHash.$Shape[]|null;
                  impactLevel?: number|null;
                  totalImpact?: number|null;
                  impactTitle?: string|null;
                  $unknowns?: Uint8Array[];
                };
            }
        }
    }

    namespace item {

        namespace membership {

            interface IItemMembership extends cvn.item.membership.ItemMembership.$Properties {
            }

            // A link record with three references of the same type: its own isrl, the item's and
            // the member's. Swapping two of them compiles without complaint, so assign them by
            // name and with care.
            class ItemMembership {
                constructor(properties?: cvn.item.membership.ItemMembership.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Identifies the membership itself, separate from the two ends of the link. A
                 * lookup by item or by member has to use the other fields.
                 */
                isrl?: (cvn.base.ISRL.$Properties|null);
                itemIsrl?: (cvn.base.ISRL.$Properties|null);
                memberIsrl?: (cvn.base.ISRL.$Properties|null);
                static create(properties: cvn.item.membership.ItemMembership.$Shape): cvn.item.membership.ItemMembership & cvn.item.membership.ItemMembership.$Shape;
                static create(properties?: cvn.item.membership.ItemMembership.$Properties): cvn.item.membership.ItemMembership;
                static encode(message: cvn.item.membership.ItemMembership.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                /**
                 * Useful when memberships are written one after another; inside a Group no such
                 * call is needed, because encoding the group adds the length of each nested member
                 * itself.
                 */
                static encodeDelimited(message: cvn.item.membership.ItemMembership.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.item.membership.ItemMembership & cvn.item.membership.ItemMembership.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.item.membership.ItemMembership & cvn.item.membership.ItemMembership.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.item.membership.ItemMembership;
                static toObject(message: cvn.item.membership.ItemMembership, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace ItemMembership {
                interface $Properties {
                    isrl?: (cvn.base.ISRL.$Properties|null);
                    itemIsrl?: (cvn.base.ISRL.$Properties|null);
                    memberIsrl?: (cvn.base.ISRL.$Properties|null);
                    $unknowns?: Uint8Array[];
                }
                // Applies the one-id rule three times, once per reference, and independently:
                // itemIsrl may use objectId while memberIsrl uses objectUuid.
                type $Shape = {
                  isrl?: cvn.base.ISRL.$Shape|null;
                  itemIsrl?: cvn.base.ISRL.$Shape|null;
                  memberIsrl?: cvn.base.ISRL.$Shape|null;
                  $unknowns?: Uint8Array[];
                };
            }
        }

        namespace note {

            namespace template {

                interface ITemplateContainerBatch extends cvn.item.note.template.TemplateContainerBatch.$Properties {
                }

                // Wraps a list of templates with three version numbers. The numbers belong to the
                // batch and not to a container, so a container taken out of its batch loses the
                // information about its format.
                class TemplateContainerBatch {
                    constructor(properties?: cvn.item.note.template.TemplateContainerBatch.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * Distinct from dataFormatVersion and dataFormatSubversion below. As plain
                     * numbers the three can be mixed up without a type error, and an unset one
                     * reads as 0.
                     */
                    version: number;
                    dataFormatVersion: number;
                    dataFormatSubversion: number;
                    /**
                     * Containers are held as plain property objects. An empty batch is valid and,
                     * after decoding, gives an empty array and not null.
                     */
                    batch: cvn.item.note.template.TemplateContainer.$Properties[];
                    static create(properties: cvn.item.note.template.TemplateContainerBatch.$Shape): cvn.item.note.template.TemplateContainerBatch & cvn.item.note.template.TemplateContainerBatch.$Shape;
                    static create(properties?: cvn.item.note.template.TemplateContainerBatch.$Properties): cvn.item.note.template.TemplateContainerBatch;
                    static encode(message: cvn.item.note.template.TemplateContainerBatch.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.item.note.template.TemplateContainerBatch.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.item.note.template.TemplateContainerBatch & cvn.item.note.template.TemplateContainerBatch.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.item.note.template.TemplateContainerBatch & cvn.item.note.template.TemplateContainerBatch.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.item.note.template.TemplateContainerBatch;
                    static toObject(message: cvn.item.note.template.TemplateContainerBatch, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace TemplateContainerBatch {
                    interface $Properties {
                        version?: (number|null);
                        dataFormatVersion?: (number|null);
                        dataFormatSubversion?: (number|null);
                        batch?: (cvn.item.note.template.TemplateContainer.$Properties[]|null);
                        $unknowns?: Uint8Array[];
                    }
                    // Expanded although the batch has no one-of group of its own: the tree nodes
                    // inside the containers have one, and the stricter type has to be passed down
                    // through this level to reach them.
                    type $Shape = {
                      version?: number|null;
                      dataFormatVersion?: number|null;
                      dataFormatSubversion?: number|null;
                      batch?: cvn.item.note.template.TemplateContainer.$Shape[]|null;
                      $unknowns?: Uint8Array[];
                    };
                }

                interface ITemplateContainer extends cvn.item.note.template.TemplateContainer.$Properties {
                }

                // One template: a tree of nodes, cursor positions kept beside the tree, and
                // descriptive data. Positions are not stored in the nodes, so an edit that changes
                // the tree's structure may leave the positions out of step with it.
                class TemplateContainer {
                    constructor(properties?: cvn.item.note.template.TemplateContainer.$Properties);
                    $unknowns?: Uint8Array[];
                    name: string;
                    /**
                     * A single root node, possibly absent. More nodes hang below it through
                     * children, so walking the template starts with a null check here and recurses
                     * from there.
                     */
                    tree?: (cvn.item.note.template.TemplateTreeNode.$Properties|null);
                    /**
                     * Kept in order, and duplicates are possible. The types put no bound on a
                     * position in relation to the tree, so a reader should check that a position
                     * exists before using it.
                     */
                    cursorPositions: cvn.item.note.template.CursorPosition.$Properties[];
                    /**
                     * Free strings without a declared vocabulary; repeated values are not removed
                     * by encoding or decoding.
                     */
                    tags: string[];
                    description: string;
                    /**
                     * Raw bytes, with an empty array as the value when unset, so test its length
                     * and not its truthiness. The types say nothing about the image format.
                     */
                    thumbnail: Uint8Array;
                    static create(properties: cvn.item.note.template.TemplateContainer.$Shape): cvn.item.note.template.TemplateContainer & cvn.item.note.template.TemplateContainer.$Shape;
                    static create(properties?: cvn.item.note.template.TemplateContainer.$Properties): cvn.item.note.template.TemplateContainer;
                    static encode(message: cvn.item.note.template.TemplateContainer.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.item.note.template.TemplateContainer.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.item.note.template.TemplateContainer & cvn.item.note.template.TemplateContainer.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.item.note.template.TemplateContainer & cvn.item.note.template.TemplateContainer.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    /**
                     * For thumbnail it accepts a base64 string as well as bytes, which is the form
                     * that toJSON produces.
                     */
                    static fromObject(object: { [k: string]: any }): cvn.item.note.template.TemplateContainer;
                    static toObject(message: cvn.item.note.template.TemplateContainer, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    /**
                     * Turns thumbnail into standard base64 text, which is about a third longer
                     * than the bytes: 300 bytes become 400 characters. Use encode where size
                     * matters.
                     */
                    toJSON(): { [k: string]: any };
                }

                namespace TemplateContainer {
                    interface $Properties {
                        name?: (string|null);
                        tree?: (cvn.item.note.template.TemplateTreeNode.$Properties|null);
                        cursorPositions?: (cvn.item.note.template.CursorPosition.$Properties[]|null);
                        tags?: (string[]|null);
                        description?: (string|null);
                        thumbnail?: (Uint8Array|null);
                        $unknowns?: Uint8Array[];
                    }
                    // Passes the strict form on to tree, where it matters. The other fields,
                    // including cursorPositions, have the same constraints as in $Properties.
                    type $Shape = {
                      name?: string|null;
                      tree?: cvn.item.note.template.TemplateTreeNode.$Shape|null;
                      cursorPositions?: cvn.item.note.template.CursorPosition.$Shape[]|null;
                      tags?: string[]|null;
                      description?: string|null;
                      thumbnail?: Uint8Array|null;
                      $unknowns?: Uint8Array[];
                    };
                }

                interface ITemplateTreeNode extends cvn.item.note.template.TemplateTreeNode.$Properties {
                }

                // Recursive: a node contains nodes of its own type, so one message can hold a
                // whole tree. Code that walks it needs recursion or a stack, and a node without
                // children has an empty list, which ends the descent.
                class TemplateTreeNode {
                    constructor(properties?: cvn.item.note.template.TemplateTreeNode.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * Sibling order is preserved, so a child can be addressed by its index.
                     * Inserting or removing a child shifts the indexes of the siblings after it.
                     */
                    children: cvn.item.note.template.TemplateTreeNode.$Properties[];
                    /**
                     * A string map: numbers and booleans have to be written as text and parsed
                     * again by the reader. Keys are unique, and their order should not be relied
                     * on, as protobuf maps do not define one.
                     */
                    data: { [k: string]: string };
                    /**
                     * Set separately from the text and not derived from it. A node may say TEXT
                     * and have no text, or have text under another type, so check both. Not to be
                     * confused with content below.
                     */
                    contentType: cvn.item.note.template.ContentType;
                    /**
                     * Nullable because it belongs to a one-of group, which makes absence visible:
                     * a node without text differs from a node whose text is present but empty. A
                     * plain string field could not show that.
                     */
                    text?: (string|null);
                    /**
                     * Holds the name of the set member and not the content itself, so it is either
                     * "text" or undefined. Read text for the actual string.
                     */
                    content?: "text";
                    static create(properties: cvn.item.note.template.TemplateTreeNode.$Shape): cvn.item.note.template.TemplateTreeNode & cvn.item.note.template.TemplateTreeNode.$Shape;
                    static create(properties?: cvn.item.note.template.TemplateTreeNode.$Properties): cvn.item.note.template.TemplateTreeNode;
                    static encode(message: cvn.item.note.template.TemplateTreeNode.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.item.note.template.TemplateTreeNode.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.item.note.template.TemplateTreeNode & cvn.item.note.template.TemplateTreeNode.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.item.note.template.TemplateTreeNode & cvn.item.note.template.TemplateTreeNode.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    /**
                     * Descends through children, converting each nested plain object into a node.
                     * A contentType may be given as a number or by its name.
                     */
                    static fromObject(object: { [k: string]: any }): cvn.item.note.template.TemplateTreeNode;
                    static toObject(message: cvn.item.note.template.TemplateTreeNode, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace TemplateTreeNode {
                    interface $Properties {
                        /**
                         * Allows a null list, so recursive code written against this type has to
                         * guard each level; on decoded nodes the list is an array.
                         */
                        children?: (cvn.item.note.template.TemplateTreeNode.$Properties[]|null);
                        data?: ({ [k: string]: string }|null);
                        contentType?: (cvn.item.note.template.ContentType|null);
                        text?: (string|null);
                        content?: "text";
                        $unknowns?: Uint8Array[];
                    }
                    // Two cases: no text, or a text string. The nested children use $Shape again,
                    // so the rule holds at each depth of the tree and not just at the root.
                    type $Shape = {
                      children?: cvn.item.note.template.TemplateTreeNode.$Shape[]|null;
                      data?: { [k: string]: string }|null;
                      contentType?: cvn.item.note.template.ContentType|null;
                      text?: string|null;
                      $unknowns?: Uint8Array[];
                    } & (
                      ({ content?: undefined; text?: null }|{ content?: "text"; text: string })
                    );
                }

                // The values have gaps, so they can't serve as array indexes or loop bounds. Both
                // placeholder members lie 100 above the plain member of the same kind: 2 and 102,
                // 50 and 150. FOREST has no such partner, so adding 100 is not a general
                // conversion.
                enum ContentType {
                    UNKNOWN_NODE_CONTENT_TYPE = 0,
                    TEXT = 2,
                    TITLE = 50,
                    FOREST = 51,
                    PLACEHOLDER_TEXT = 102,
                    PLACEHOLDER_TITLE = 150
                }

                interface ICursorPosition extends cvn.item.note.template.CursorPosition.$Properties {
                }

                // Locates a place by a list of numbers plus one index. It holds no reference to a
                // node or container, so it means something only together with the template it was
                // stored with.
                class CursorPosition {
                    constructor(properties?: cvn.item.note.template.CursorPosition.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * Order is significant and kept through encoding. An empty path is a legal
                     * value and also what an unset one looks like, so the two can't be told apart.
                     */
                    path: number[];
                    /**
                     * Reads as 0 when unset, which is equally a usable index. Where the difference
                     * matters, it has to be tested on the input before the message is created.
                     */
                    contentIndex: number;
                    static create(properties: cvn.item.note.template.CursorPosition.$Shape): cvn.item.note.template.CursorPosition & cvn.item.note.template.CursorPosition.$Shape;
                    static create(properties?: cvn.item.note.template.CursorPosition.$Properties): cvn.item.note.template.CursorPosition;
                    static encode(message: cvn.item.note.template.CursorPosition.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.item.note.template.CursorPosition.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.item.note.template.CursorPosition & cvn.item.note.template.CursorPosition.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.item.note.template.CursorPosition & cvn.item.note.template.CursorPosition.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.item.note.template.CursorPosition;
                    static toObject(message: cvn.item.note.template.CursorPosition, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace CursorPosition {
                    interface $Properties {
                        path?: (number[]|null);
                        contentIndex?: (number|null);
                        $unknowns?: Uint8Array[];
                    }
                    // An alias: no one-of group and no nested messages. That is why the strict
                    // form of TemplateContainer has nothing to tighten in its list of positions.
                    type $Shape = cvn.item.note.template.CursorPosition.$Properties;
                }
            }
        }
    }

    namespace ml {

        namespace text_prediction {

            interface IDadeZivizToken extends cvn.ml.text_prediction.DadeZivizToken.$Properties {
            }

            // A prediction with a display name, a path and a weight. The path is a list of strings
            // here, unlike the number list in CursorPosition, so the two kinds of path can't be
            // exchanged.
            class DadeZivizToken {
                constructor(properties?: cvn.ml.text_prediction.DadeZivizToken.$Properties);
                $unknowns?: Uint8Array[];
                displayName: string;
                /**
                 * Kept as separate segments, so a segment may contain whatever character a joined
                 * form would use as its separator. Joining the list for display can lose that
                 * distinction.
                 */
                nodePath: string[];
                prediction: string;
                /**
                 * The types set no range and no need for the weights in a batch to add up to a
                 * fixed total. An unset weight reads as 0 and so looks the same as a real zero.
                 */
                weight: number;
                static create(properties: cvn.ml.text_prediction.DadeZivizToken.$Shape): cvn.ml.text_prediction.DadeZivizToken & cvn.ml.text_prediction.DadeZivizToken.$Shape;
                static create(properties?: cvn.ml.text_prediction.DadeZivizToken.$Properties): cvn.ml.text_prediction.DadeZivizToken;
                static encode(message: cvn.ml.text_prediction.DadeZivizToken.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.ml.text_prediction.DadeZivizToken.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ml.text_prediction.DadeZivizToken & cvn.ml.text_prediction.DadeZivizToken.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ml.text_prediction.DadeZivizToken & cvn.ml.text_prediction.DadeZivizToken.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.ml.text_prediction.DadeZivizToken;
                static toObject(message: cvn.ml.text_prediction.DadeZivizToken, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace DadeZivizToken {
                interface $Properties {
                    displayName?: (string|null);
                    nodePath?: (string[]|null);
                    prediction?: (string|null);
                    weight?: (number|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.ml.text_prediction.DadeZivizToken.$Properties;
            }

            interface IDadeZivizTokenBatch extends cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties {
            }

            // Only a list wrapper. Protobuf has no top-level arrays, so a message is needed to
            // send several tokens in one piece.
            class DadeZivizTokenBatch {
                constructor(properties?: cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Order is kept, but nothing states that it follows the weights; sort explicitly
                 * if ranking is needed.
                 */
                batch: cvn.ml.text_prediction.DadeZivizToken.$Properties[];
                static create(properties: cvn.ml.text_prediction.DadeZivizTokenBatch.$Shape): cvn.ml.text_prediction.DadeZivizTokenBatch & cvn.ml.text_prediction.DadeZivizTokenBatch.$Shape;
                static create(properties?: cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties): cvn.ml.text_prediction.DadeZivizTokenBatch;
                static encode(message: cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ml.text_prediction.DadeZivizTokenBatch & cvn.ml.text_prediction.DadeZivizTokenBatch.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ml.text_prediction.DadeZivizTokenBatch & cvn.ml.text_prediction.DadeZivizTokenBatch.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.ml.text_prediction.DadeZivizTokenBatch;
                static toObject(message: cvn.ml.text_prediction.DadeZivizTokenBatch, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace DadeZivizTokenBatch {
                interface $Properties {
                    batch?: (cvn.ml.text_prediction.DadeZivizToken.$Properties[]|null);
                    $unknowns?: Uint8Array[];
                }
                // An alias even with a nested message, because the token's own shape is one too.
                // The types thus accept a partly filled token inside a batch.
                type $Shape = cvn.ml.text_prediction.DadeZivizTokenBatch.$Properties;
            }
        }
    }

    namespace ontology {

        namespace entity {

            namespace metadata {

                interface ICcsMapping extends cvn.ontology.entity.metadata.CcsMapping.$Properties {
                }

                // Three lists of strings, each optional. No link between entries at the same index
                // is declared, and the lists may differ in length, so don't read them in parallel
                // without checking.
                class CcsMapping {
                    constructor(properties?: cvn.ontology.entity.metadata.CcsMapping.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * The underscore before the digits is part of the property name. Plain input
                     * must use the same spelling: fromObject skips keys it doesn't know, so
                     * singleCategoryIcd10 would be lost without an error.
                     */
                    singleCategoryIcd_10: string[];
                    multiLevel_1Icd_10: string[];
                    multiLevel_2Icd_10: string[];
                    static create(properties: cvn.ontology.entity.metadata.CcsMapping.$Shape): cvn.ontology.entity.metadata.CcsMapping & cvn.ontology.entity.metadata.CcsMapping.$Shape;
                    static create(properties?: cvn.ontology.entity.metadata.CcsMapping.$Properties): cvn.ontology.entity.metadata.CcsMapping;
                    static encode(message: cvn.ontology.entity.metadata.CcsMapping.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.metadata.CcsMapping.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.metadata.CcsMapping & cvn.ontology.entity.metadata.CcsMapping.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.metadata.CcsMapping & cvn.ontology.entity.metadata.CcsMapping.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.metadata.CcsMapping;
                    static toObject(message: cvn.ontology.entity.metadata.CcsMapping, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace CcsMapping {
                    interface $Properties {
                        singleCategoryIcd_10?: (string[]|null);
                        multiLevel_1Icd_10?: (string[]|null);
                        multiLevel_2Icd_10?: (string[]|null);
                        $unknowns?: Uint8Array[];
                    }
                    type $Shape = cvn.ontology.entity.metadata.CcsMapping.$Properties;
                }

                interface IEntityMapping extends cvn.ontology.entity.metadata.EntityMapping.$Properties {
                }

                // Gathers the codes of one entity in several coding systems. Most members are
                // lists, since one entity may map to several codes, but icpc and oldRefId are
                // single strings. Code that loops over the members has to treat those two
                // differently, or it would iterate over characters.
                class EntityMapping {
                    constructor(properties?: cvn.ontology.entity.metadata.EntityMapping.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * The only nested message here, and it may be null; the other members are
                     * strings or lists that read as empty when unset. Test it before reaching the
                     * lists inside.
                     */
                    ccs?: (cvn.ontology.entity.metadata.CcsMapping.$Properties|null);
                    icd_9Cm: string[];
                    /**
                     * Distinct from the CcsMapping lists whose names also contain Icd_10, which
                     * sit one level deeper under ccs.
                     */
                    icd_10Cm: string[];
                    icd_10Pcs: string[];
                    icf: string[];
                    /**
                     * One string and not a list like its neighbours. Giving it an array fails
                     * verify, so a change to several codes would need a change to the message.
                     */
                    icpc: string;
                    loinc: string[];
                    mdc: string[];
                    mesh: string[];
                    /**
                     * A single reference kept as text. Nothing here resolves it or ties it to the
                     * refId of an entity.
                     */
                    oldRefId: string;
                    radlex: string[];
                    rxAui: string[];
                    rxCui: string[];
                    snomedCt: string[];
                    /**
                     * Kept apart from snomedCt, with no declared pairing between a code and its
                     * parent. With two codes and three parents, the message alone does not tell
                     * which belongs to which.
                     */
                    snomedCtParent: string[];
                    static create(properties: cvn.ontology.entity.metadata.EntityMapping.$Shape): cvn.ontology.entity.metadata.EntityMapping & cvn.ontology.entity.metadata.EntityMapping.$Shape;
                    static create(properties?: cvn.ontology.entity.metadata.EntityMapping.$Properties): cvn.ontology.entity.metadata.EntityMapping;
                    static encode(message: cvn.ontology.entity.metadata.EntityMapping.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.metadata.EntityMapping.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.metadata.EntityMapping & cvn.ontology.entity.metadata.EntityMapping.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.metadata.EntityMapping & cvn.ontology.entity.metadata.EntityMapping.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.metadata.EntityMapping;
                    static toObject(message: cvn.ontology.entity.metadata.EntityMapping, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace EntityMapping {
                    // Nulls are allowed for the lists, so code that merges mappings from plain
                    // input should replace null with an empty list first.
                    interface $Properties {
                        ccs?: (cvn.ontology.entity.metadata.CcsMapping.$Properties|null);
                        icd_9Cm?: (string[]|null);
                        icd_10Cm?: (string[]|null);
                        icd_10Pcs?: (string[]|null);
                        icf?: (string[]|null);
                        icpc?: (string|null);
                        loinc?: (string[]|null);
                        mdc?: (string[]|null);
                        mesh?: (string[]|null);
                        oldRefId?: (string|null);
                        radlex?: (string[]|null);
                        rxAui?: (string[]|null);
                        rxCui?: (string[]|null);
                        snomedCt?: (string[]|null);
                        snomedCtParent?: (string[]|null);
                        $unknowns?: Uint8Array[];
                    }
                    // An alias, since the nested CcsMapping adds no constraint. A mapping with no
                    // codes at all is valid.
                    type $Shape = cvn.ontology.entity.metadata.EntityMapping.$Properties;
                }

                interface IEntityMetadata extends cvn.ontology.entity.metadata.EntityMetadata.$Properties {
                }

                // A wrapper around the mappings, shared by the v1 and v2 entities. Codes are
                // therefore reached through two nullable steps, metadata and then mappings, and
                // both have to be checked.
                class EntityMetadata {
                    constructor(properties?: cvn.ontology.entity.metadata.EntityMetadata.$Properties);
                    $unknowns?: Uint8Array[];
                    mappings?: (cvn.ontology.entity.metadata.EntityMapping.$Properties|null);
                    static create(properties: cvn.ontology.entity.metadata.EntityMetadata.$Shape): cvn.ontology.entity.metadata.EntityMetadata & cvn.ontology.entity.metadata.EntityMetadata.$Shape;
                    static create(properties?: cvn.ontology.entity.metadata.EntityMetadata.$Properties): cvn.ontology.entity.metadata.EntityMetadata;
                    static encode(message: cvn.ontology.entity.metadata.EntityMetadata.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.metadata.EntityMetadata.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.metadata.EntityMetadata & cvn.ontology.entity.metadata.EntityMetadata.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.metadata.EntityMetadata & cvn.ontology.entity.metadata.EntityMetadata.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.metadata.EntityMetadata;
                    static toObject(message: cvn.ontology.entity.metadata.EntityMetadata, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace EntityMetadata {
                    interface $Properties {
                        mappings?: (cvn.ontology.entity.metadata.EntityMapping.$Properties|null);
                        $unknowns?: Uint8Array[];
                    }
                    type $Shape = cvn.ontology.entity.metadata.EntityMetadata.$Properties;
                }
            }

            namespace v1 {

                interface IEntity extends cvn.ontology.entity.v1.Entity.$Properties {
                }

                // An ontology entity whose related entities are nested as attributes. It differs
                // from the v2 form in just that field name, v2 having categories instead, so the
                // two types are easy to confuse.
                class Entity {
                    constructor(properties?: cvn.ontology.entity.v1.Entity.$Properties);
                    $unknowns?: Uint8Array[];
                    refId: string;
                    name: string;
                    abbreviations: string[];
                    description: string;
                    /**
                     * Nested entities are embedded in full and not referred to by refId. An entity
                     * used in two places is stored twice, and an object that contains itself could
                     * not be encoded, since the recursion would not end.
                     */
                    attributes: cvn.ontology.entity.v1.Entity.$Properties[];
                    /**
                     * Free text, not an enum, so the compiler won't catch a misspelt type name.
                     */
                    type: string;
                    metadata?: (cvn.ontology.entity.metadata.EntityMetadata.$Properties|null);
                    static create(properties: cvn.ontology.entity.v1.Entity.$Shape): cvn.ontology.entity.v1.Entity & cvn.ontology.entity.v1.Entity.$Shape;
                    static create(properties?: cvn.ontology.entity.v1.Entity.$Properties): cvn.ontology.entity.v1.Entity;
                    static encode(message: cvn.ontology.entity.v1.Entity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.v1.Entity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.v1.Entity & cvn.ontology.entity.v1.Entity.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.v1.Entity & cvn.ontology.entity.v1.Entity.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    /**
                     * Keys outside this version are dropped without an error: input with
                     * categories gives an entity with neither categories nor attributes. Choose
                     * the version before converting.
                     */
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.v1.Entity;
                    static toObject(message: cvn.ontology.entity.v1.Entity, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace Entity {
                    interface $Properties {
                        refId?: (string|null);
                        name?: (string|null);
                        abbreviations?: (string[]|null);
                        description?: (string|null);
                        attributes?: (cvn.ontology.entity.v1.Entity.$Properties[]|null);
                        type?: (string|null);
                        metadata?: (cvn.ontology.entity.metadata.EntityMetadata.$Properties|null);
                        $unknowns?: Uint8Array[];
                    }
                    // An alias, so the nesting adds no strictness. Because its fields are
                    // optional, a variable of this type also passes where the v2 form is expected;
                    // the compiler objects to the extra attributes key in fresh object literals
                    // only.
                    type $Shape = cvn.ontology.entity.v1.Entity.$Properties;
                }
            }

            namespace v2 {

                interface IEntity extends cvn.ontology.entity.v2.Entity.$Properties {
                }

                // Same fields as v1 apart from categories in place of attributes. Encoding an
                // entity with the other version's class would not write the differing list, so
                // keep class and data of the same version together.
                class Entity {
                    constructor(properties?: cvn.ontology.entity.v2.Entity.$Properties);
                    $unknowns?: Uint8Array[];
                    refId: string;
                    name: string;
                    abbreviations: string[];
                    description: string;
                    /**
                     * Nests v2 entities, so the whole tree below is of one version. To convert a
                     * v1 entity, the rename from attributes to categories has to be repeated at
                     * each depth.
                     */
                    categories: cvn.ontology.entity.v2.Entity.$Properties[];
                    type: string;
                    metadata?: (cvn.ontology.entity.metadata.EntityMetadata.$Properties|null);
                    static create(properties: cvn.ontology.entity.v2.Entity.$Shape): cvn.ontology.entity.v2.Entity & cvn.ontology.entity.v2.Entity.$Shape;
                    static create(properties?: cvn.ontology.entity.v2.Entity.$Properties): cvn.ontology.entity.v2.Entity;
                    static encode(message: cvn.ontology.entity.v2.Entity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.v2.Entity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.v2.Entity & cvn.ontology.entity.v2.Entity.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.v2.Entity & cvn.ontology.entity.v2.Entity.$Shape;
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.v2.Entity;
                    static toObject(message: cvn.ontology.entity.v2.Entity, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace Entity {
                    interface $Properties {
                        refId?: (string|null);
                        name?: (string|null);
                        abbreviations?: (string[]|null);
                        description?: (string|null);
                        categories?: (cvn.ontology.entity.v2.Entity.$Properties[]|null);
                        type?: (string|null);
                        metadata?: (cvn.ontology.entity.metadata.EntityMetadata.$Properties|null);
                        $unknowns?: Uint8Array[];
                    }
                    // Refers to the v2 $Properties through the full name. Two classes called
                    // Entity exist in sibling namespaces, so the full path is what keeps them
                    // apart.
                    type $Shape = cvn.ontology.entity.v2.Entity.$Properties;
                }
            }

            namespace versioned {

                interface IVersionedEntity extends cvn.ontology.entity.versioned.VersionedEntity.$Properties {
                }

                // Holds an entity in one of three versions. Consumers switch on version and then
                // read the member of that name; BaseSearchContent uses this message so that its
                // own layout need not differ per entity version.
                class VersionedEntity {
                    constructor(properties?: cvn.ontology.entity.versioned.VersionedEntity.$Properties);
                    $unknowns?: Uint8Array[];
                    v1?: (cvn.ontology.entity.v1.Entity.$Properties|null);
                    v2?: (cvn.ontology.entity.v2.Entity.$Properties|null);
                    /**
                     * The third version is a Concept from the ridad namespace and not an Entity.
                     * It has no name, description or refId, so code shared by v1 and v2 can't be
                     * extended to it by adding a case label alone.
                     */
                    v3?: (cvn.ontology.ridad.v1.Concept.$Properties|null);
                    /**
                     * A string naming the set member, not a number. Undefined means that no entity
                     * is present, a case a switch should handle as well.
                     */
                    version?: ("v1"|"v2"|"v3");
                    static create(properties: cvn.ontology.entity.versioned.VersionedEntity.$Shape): cvn.ontology.entity.versioned.VersionedEntity & cvn.ontology.entity.versioned.VersionedEntity.$Shape;
                    /**
                     * With no argument it gives a wrapper without an entity, which is a valid
                     * message. A v3 value passed here must still have the two strings that
                     * Concept.$Properties requires.
                     */
                    static create(properties?: cvn.ontology.entity.versioned.VersionedEntity.$Properties): cvn.ontology.entity.versioned.VersionedEntity;
                    static encode(message: cvn.ontology.entity.versioned.VersionedEntity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.entity.versioned.VersionedEntity.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.entity.versioned.VersionedEntity & cvn.ontology.entity.versioned.VersionedEntity.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.entity.versioned.VersionedEntity & cvn.ontology.entity.versioned.VersionedEntity.$Shape;
                    /**
                     * Reports multiple values for version if more than one entity is set, which
                     * the loose $Properties type lets through. It also looks into the nested
                     * entity, so a bad field deep inside makes the whole message invalid.
                     */
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.entity.versioned.VersionedEntity;
                    static toObject(message: cvn.ontology.entity.versioned.VersionedEntity, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace VersionedEntity {
                    interface $Properties {
                        v1?: (cvn.ontology.entity.v1.Entity.$Properties|null);
                        v2?: (cvn.ontology.entity.v2.Entity.$Properties|null);
                        v3?: (cvn.ontology.ridad.v1.Concept.$Properties|null);
                        version?: ("v1"|"v2"|"v3");
                        $unknowns?: Uint8Array[];
                    }
                    // Four cases: empty, v1, v2 or v3. { v2: {...} } matches the third even
                    // without version, because the name is optional in each case. Once version ===
                    // "v2" has been tested, v2 needs no further null check.
                    type $Shape = {
                      v1?: cvn.ontology.entity.v1.Entity.$Shape|null;
                      v2?: cvn.ontology.entity.v2.Entity.$Shape|null;
                      v3?: cvn.ontology.ridad.v1.Concept.$Shape|null;
                      $unknowns?: Uint8Array[];
                    } & (
                      ({ version?: undefined; v1?: null; v2?: null; v3?: null }|{ version?: "v1"; v1: cvn.ontology.entity.v1.Entity.$Shape; v2?: null; v3?: null }|{ version?: "v2"; v1?: null; v2: cvn.ontology.entity.v2.Entity.$Shape; v3?: null }|{ version?: "v3"; v1?: null; v2?: null; v3: cvn.ontology.ridad.v1.Concept.$Shape })
                    );
                }
            }
        }

        namespace ridad {

            namespace v1 {

                interface IConcept extends cvn.ontology.ridad.v1.Concept.$Properties {
                }

                // Carries several UUIDs, two required strings and a list of semantics. It serves
                // as version 3 of an entity, but its field names have nothing in common with those
                // of the earlier versions.
                class Concept {
                    constructor(properties?: cvn.ontology.ridad.v1.Concept.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * A list, so a concept may have more than one identifier and comparing two
                     * concepts means looking for a common entry. No member is marked as the
                     * primary one.
                     */
                    uuids: string[];
                    manifoldCoordinateUuid: string;
                    fqn: string;
                    /**
                     * Semantics are embedded and may contain further semantics, so reading a
                     * concept in full requires a recursive walk. Each entry has its own data kind.
                     */
                    semantics: cvn.ontology.ridad.v1.Semantic.$Properties[];
                    static create(properties: cvn.ontology.ridad.v1.Concept.$Shape): cvn.ontology.ridad.v1.Concept & cvn.ontology.ridad.v1.Concept.$Shape;
                    static create(properties?: cvn.ontology.ridad.v1.Concept.$Properties): cvn.ontology.ridad.v1.Concept;
                    static encode(message: cvn.ontology.ridad.v1.Concept.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.ridad.v1.Concept.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    /**
                     * Throws a ProtocolError if manifoldCoordinateUuid or fqn is missing from the
                     * bytes, since both are required. The same happens when the concept is nested,
                     * so one incomplete concept makes decoding of the surrounding search response
                     * fail too.
                     */
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.Concept & cvn.ontology.ridad.v1.Concept.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.Concept & cvn.ontology.ridad.v1.Concept.$Shape;
                    /**
                     * Checks the required strings, which fromObject does not do. For data from
                     * outside, run it before converting or encoding.
                     */
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.Concept;
                    static toObject(message: cvn.ontology.ridad.v1.Concept, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace Concept {
                    // The two strings without a question mark are required, so create({ fqn: "x"
                    // }) fails to compile under both overloads. Calling create() without an
                    // argument still compiles and gives an instance on which they were not set.
                    interface $Properties {
                        uuids?: (string[]|null);
                        manifoldCoordinateUuid: string;
                        fqn: string;
                        semantics?: (cvn.ontology.ridad.v1.Semantic.$Properties[]|null);
                        $unknowns?: Uint8Array[];
                    }
                    // Keeps the two required strings and tightens the semantics list to its strict
                    // form, whose entries choose their identifier and data separately.
                    type $Shape = {
                      uuids?: string[]|null;
                      manifoldCoordinateUuid: string;
                      fqn: string;
                      semantics?: cvn.ontology.ridad.v1.Semantic.$Shape[]|null;
                      $unknowns?: Uint8Array[];
                    };
                }

                interface ISemantic extends cvn.ontology.ridad.v1.Semantic.$Properties {
                }

                // A statement about a component, with its identifier, its data and possibly nested
                // semantics. Identifier and data are separate one-of groups with discriminators of
                // their own, so knowing one says nothing about the other.
                class Semantic {
                    constructor(properties?: cvn.ontology.ridad.v1.Semantic.$Properties);
                    $unknowns?: Uint8Array[];
                    /**
                     * Refers to the nested Semantic.Assemblage message, not to the lower-case
                     * assemblage namespace, which holds the data payload types. When present it
                     * must have both uuid and fqn.
                     */
                    assemblage?: (cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties|null);
                    /**
                     * Gives the referenced component by UUID only. It may be unset, since the
                     * field is not required here, and nothing in the types confirms that the
                     * component exists.
                     */
                    referencedComponentUuid: string;
                    /**
                     * Optional in a Semantic but required in a Concept. Code that handles both
                     * must not assume it is filled in here.
                     */
                    manifoldCoordinateUuid: string;
                    /**
                     * Recursive like the children of a template node. Nested entries are complete
                     * semantics with their own identifier and data, so a walker can use one
                     * function for each level.
                     */
                    semantics: cvn.ontology.ridad.v1.Semantic.$Properties[];
                    /**
                     * Set only when the semantic is identified by a UUID; with the inferred
                     * alternative it is absent. Code that uses it as a map key has to handle
                     * semantics that have none.
                     */
                    uuid?: (string|null);
                    /**
                     * An empty marker message whose presence is the information. Set it with
                     * inferred: {}, and test it against null or through identifier, as there is no
                     * field inside to look at.
                     */
                    inferred?: (cvn.ontology.ridad.v1.Semantic.Inferred.$Properties|null);
                    membershipData?: (cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties|null);
                    stringData?: (cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties|null);
                    descriptionData?: (cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties|null);
                    conceptData?: (cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties|null);
                    /**
                     * Separate from data below: "inferred" can occur together with a description,
                     * a string or no data at all.
                     */
                    identifier?: ("uuid"|"inferred");
                    /**
                     * Selects among four payloads and is undefined if there is none. Handle the
                     * undefined case as well, because a semantic without data is a valid message.
                     */
                    data?: ("membershipData"|"stringData"|"descriptionData"|"conceptData");
                    static create(properties: cvn.ontology.ridad.v1.Semantic.$Shape): cvn.ontology.ridad.v1.Semantic & cvn.ontology.ridad.v1.Semantic.$Shape;
                    static create(properties?: cvn.ontology.ridad.v1.Semantic.$Properties): cvn.ontology.ridad.v1.Semantic;
                    static encode(message: cvn.ontology.ridad.v1.Semantic.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static encodeDelimited(message: cvn.ontology.ridad.v1.Semantic.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                    static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.Semantic & cvn.ontology.ridad.v1.Semantic.$Shape;
                    static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.Semantic & cvn.ontology.ridad.v1.Semantic.$Shape;
                    /**
                     * Tests both groups: two identifiers or two payloads give a "multiple values"
                     * message that names the group. Required strings inside assemblage and the
                     * payloads are checked too.
                     */
                    static verify(message: { [k: string]: any }): (string|null);
                    static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.Semantic;
                    static toObject(message: cvn.ontology.ridad.v1.Semantic, options?: $protobuf.IConversionOptions): { [k: string]: any };
                    toJSON(): { [k: string]: any };
                }

                namespace Semantic {
                    // Permits several payloads at once, which the strict form forbids. The nested
                    // payloads keep their required fields even here, so descriptionData: {} does
                    // not compile.
                    interface $Properties {
                        assemblage?: (cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties|null);
                        referencedComponentUuid?: (string|null);
                        manifoldCoordinateUuid?: (string|null);
                        semantics?: (cvn.ontology.ridad.v1.Semantic.$Properties[]|null);
                        uuid?: (string|null);
                        inferred?: (cvn.ontology.ridad.v1.Semantic.Inferred.$Properties|null);
                        membershipData?: (cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties|null);
                        stringData?: (cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties|null);
                        descriptionData?: (cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties|null);
                        conceptData?: (cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties|null);
                        identifier?: ("uuid"|"inferred");
                        data?: ("membershipData"|"stringData"|"descriptionData"|"conceptData");
                        $unknowns?: Uint8Array[];
                    }
                    // Two unions joined together: three identifier cases times five data cases, so
                    // 15 valid combinations. { uuid: "u", stringData: { string: "s" } } is one of
                    // them; adding conceptData breaks the second union while the first still
                    // holds. Each discriminator narrows its own group only.
                    type $Shape = {
                      assemblage?: cvn.ontology.ridad.v1.Semantic.Assemblage.$Shape|null;
                      referencedComponentUuid?: string|null;
                      manifoldCoordinateUuid?: string|null;
                      semantics?: cvn.ontology.ridad.v1.Semantic.$Shape[]|null;
                      uuid?: string|null;
                      inferred?: cvn.ontology.ridad.v1.Semantic.Inferred.$Shape|null;
                      membershipData?: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape|null;
                      stringData?: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape|null;
                      descriptionData?: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape|null;
                      conceptData?: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape|null;
                      $unknowns?: Uint8Array[];
                    } & (
                      ({ identifier?: undefined; uuid?: null; inferred?: null }|{ identifier?: "uuid"; uuid: string; inferred?: null }|{ identifier?: "inferred"; uuid?: null; inferred: cvn.ontology.ridad.v1.Semantic.Inferred.$Shape })
                    ) & (
                      ({ data?: undefined; membershipData?: null; stringData?: null; descriptionData?: null; conceptData?: null }|{ data?: "membershipData"; membershipData: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape; stringData?: null; descriptionData?: null; conceptData?: null }|{ data?: "stringData"; membershipData?: null; stringData: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape; descriptionData?: null; conceptData?: null }|{ data?: "descriptionData"; membershipData?: null; stringData?: null; descriptionData: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape; conceptData?: null }|{ data?: "conceptData"; membershipData?: null; stringData?: null; descriptionData?: null; conceptData: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape })
                    );

                    interface IAssemblage extends cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties {
                    }

                    // A reference by uuid and fqn, both required. It is declared inside the
                    // Semantic namespace, so its full name is Semantic.Assemblage and it merges
                    // with the types of the outer message.
                    class Assemblage {
                        constructor(properties?: cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties);
                        $unknowns?: Uint8Array[];
                        uuid: string;
                        fqn: string;
                        static create(properties: cvn.ontology.ridad.v1.Semantic.Assemblage.$Shape): cvn.ontology.ridad.v1.Semantic.Assemblage & cvn.ontology.ridad.v1.Semantic.Assemblage.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties): cvn.ontology.ridad.v1.Semantic.Assemblage;
                        static encode(message: cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.Semantic.Assemblage & cvn.ontology.ridad.v1.Semantic.Assemblage.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.Semantic.Assemblage & cvn.ontology.ridad.v1.Semantic.Assemblage.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.Semantic.Assemblage;
                        static toObject(message: cvn.ontology.ridad.v1.Semantic.Assemblage, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace Assemblage {
                        // Neither string may be left out or null, so an assemblage known by one of
                        // them can't be expressed. Leave the assemblage field of the semantic
                        // unset in that case.
                        interface $Properties {
                            uuid: string;
                            fqn: string;
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.Semantic.Assemblage.$Properties;
                    }

                    interface IInferred extends cvn.ontology.ridad.v1.Semantic.Inferred.$Properties {
                    }

                    // Has no fields of its own; only unknown bytes can be attached. Nested in a
                    // semantic it still takes a tag and a zero length in the encoded data, which
                    // is how its presence survives the round trip.
                    class Inferred {
                        constructor(properties?: cvn.ontology.ridad.v1.Semantic.Inferred.$Properties);
                        $unknowns?: Uint8Array[];
                        static create(properties: cvn.ontology.ridad.v1.Semantic.Inferred.$Shape): cvn.ontology.ridad.v1.Semantic.Inferred & cvn.ontology.ridad.v1.Semantic.Inferred.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.Semantic.Inferred.$Properties): cvn.ontology.ridad.v1.Semantic.Inferred;
                        static encode(message: cvn.ontology.ridad.v1.Semantic.Inferred.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.Semantic.Inferred.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.Semantic.Inferred & cvn.ontology.ridad.v1.Semantic.Inferred.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.Semantic.Inferred & cvn.ontology.ridad.v1.Semantic.Inferred.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.Semantic.Inferred;
                        static toObject(message: cvn.ontology.ridad.v1.Semantic.Inferred, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace Inferred {
                        // With no named fields, {} is the normal value. An instance and a plain
                        // empty object serve equally well as the marker.
                        interface $Properties {
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.Semantic.Inferred.$Properties;
                    }
                }

                namespace assemblage {

                    interface IStringAssemblageData extends cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties {
                    }

                    // The payload for stringData. Its one field is called string, like the type,
                    // so a value is reached as semantic.stringData.string after the null check.
                    class StringAssemblageData {
                        constructor(properties?: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties);
                        $unknowns?: Uint8Array[];
                        string: string;
                        static create(properties: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape): cvn.ontology.ridad.v1.assemblage.StringAssemblageData & cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties): cvn.ontology.ridad.v1.assemblage.StringAssemblageData;
                        static encode(message: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.assemblage.StringAssemblageData & cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.assemblage.StringAssemblageData & cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.assemblage.StringAssemblageData;
                        static toObject(message: cvn.ontology.ridad.v1.assemblage.StringAssemblageData, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace StringAssemblageData {
                        // The field is required once the message exists. A semantic without a
                        // string should leave stringData unset instead of passing an empty object,
                        // which the compiler refuses.
                        interface $Properties {
                            string: string;
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.assemblage.StringAssemblageData.$Properties;
                    }

                    interface IDescriptionAssemblageData extends cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties {
                    }

                    // Differs from StringAssemblageData in the field name, text instead of string,
                    // so the two payloads are not interchangeable even though both carry one
                    // required string.
                    class DescriptionAssemblageData {
                        constructor(properties?: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties);
                        $unknowns?: Uint8Array[];
                        text: string;
                        static create(properties: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape): cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData & cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties): cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData;
                        static encode(message: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        /**
                         * Throws if text is missing from the bytes. The error passes up through
                         * the semantic that contains it, so a caller gets no message at all and
                         * not one with a gap.
                         */
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData & cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData & cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData;
                        static toObject(message: cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace DescriptionAssemblageData {
                        interface $Properties {
                            text: string;
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.$Properties;
                    }

                    interface IConceptAssemblageData extends cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties {
                    }

                    // Points to a concept by UUID and does not embed it. To get the concept's fqn
                    // or semantics, the reader has to find it by that id, which this message does
                    // not help with.
                    class ConceptAssemblageData {
                        constructor(properties?: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties);
                        $unknowns?: Uint8Array[];
                        uuid: string;
                        static create(properties: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape): cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData & cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties): cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData;
                        static encode(message: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData & cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData & cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData;
                        static toObject(message: cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace ConceptAssemblageData {
                        // The sole field is required, so an empty object is no valid reference
                        // here, in contrast to the membership payload below.
                        interface $Properties {
                            uuid: string;
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.$Properties;
                    }

                    interface IMembershipAssemblageData extends cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties {
                    }

                    // An empty payload: that it is present is its whole content. Selecting it
                    // makes data read "membershipData", which sets a membership apart from a
                    // semantic without data.
                    class MembershipAssemblageData {
                        constructor(properties?: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties);
                        $unknowns?: Uint8Array[];
                        static create(properties: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape): cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData & cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape;
                        static create(properties?: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties): cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData;
                        static encode(message: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static encodeDelimited(message: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                        static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData & cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape;
                        static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData & cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Shape;
                        static verify(message: { [k: string]: any }): (string|null);
                        static fromObject(object: { [k: string]: any }): cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData;
                        static toObject(message: cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData, options?: $protobuf.IConversionOptions): { [k: string]: any };
                        toJSON(): { [k: string]: any };
                    }

                    namespace MembershipAssemblageData {
                        // Pass {} to select membership. Null or undefined counts as not set and
                        // leaves data undefined.
                        interface $Properties {
                            $unknowns?: Uint8Array[];
                        }
                        type $Shape = cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.$Properties;
                    }
                }
            }
        }
    }

    namespace search {

        namespace log {

            interface ISearchQuery extends cvn.search.log.SearchQuery.$Properties {
            }

            // The text of a search with its filters and two ids. SearchResult has sessionUuid and
            // queryUuid as well, so a result can be matched to its query by comparing those
            // strings.
            class SearchQuery {
                constructor(properties?: cvn.search.log.SearchQuery.$Properties);
                $unknowns?: Uint8Array[];
                sessionUuid: string;
                /**
                 * A plain string without format checks; unset it reads as empty text. Exclude
                 * empty ids when joining on this field, or unrelated records would match each
                 * other.
                 */
                queryUuid: string;
                queryString: string;
                /**
                 * Filters are kept as opaque strings in their given order. Two queries with the
                 * same filters in another order are unequal under a simple element-by-element
                 * comparison.
                 */
                filters: string[];
                static create(properties: cvn.search.log.SearchQuery.$Shape): cvn.search.log.SearchQuery & cvn.search.log.SearchQuery.$Shape;
                static create(properties?: cvn.search.log.SearchQuery.$Properties): cvn.search.log.SearchQuery;
                static encode(message: cvn.search.log.SearchQuery.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.log.SearchQuery.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.log.SearchQuery & cvn.search.log.SearchQuery.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.log.SearchQuery & cvn.search.log.SearchQuery.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.log.SearchQuery;
                static toObject(message: cvn.search.log.SearchQuery, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace SearchQuery {
                interface $Properties {
                    sessionUuid?: (string|null);
                    queryUuid?: (string|null);
                    queryString?: (string|null);
                    filters?: (string[]|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.search.log.SearchQuery.$Properties;
            }

            interface ISearchQueryLoggable extends cvn.search.log.SearchQueryLoggable.$Properties {
            }

            // Adds a time and a vertical to a query for logging. The query itself has neither, so
            // they are lost if only the inner message is kept.
            class SearchQueryLoggable {
                constructor(properties?: cvn.search.log.SearchQueryLoggable.$Properties);
                $unknowns?: Uint8Array[];
                timestamp?: (google.protobuf.Timestamp.$Properties|null);
                /**
                 * Comes from the parent search namespace and not from log. An unset vertical reads
                 * as UNKNOWN.
                 */
                vertical: cvn.search.Vertical;
                /**
                 * May be null, so a log entry can exist without the query it belongs to. Check it
                 * before reading queryUuid.
                 */
                query?: (cvn.search.log.SearchQuery.$Properties|null);
                static create(properties: cvn.search.log.SearchQueryLoggable.$Shape): cvn.search.log.SearchQueryLoggable & cvn.search.log.SearchQueryLoggable.$Shape;
                static create(properties?: cvn.search.log.SearchQueryLoggable.$Properties): cvn.search.log.SearchQueryLoggable;
                static encode(message: cvn.search.log.SearchQueryLoggable.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.log.SearchQueryLoggable.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.log.SearchQueryLoggable & cvn.search.log.SearchQueryLoggable.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.log.SearchQueryLoggable & cvn.search.log.SearchQueryLoggable.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.log.SearchQueryLoggable;
                static toObject(message: cvn.search.log.SearchQueryLoggable, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace SearchQueryLoggable {
                interface $Properties {
                    timestamp?: (google.protobuf.Timestamp.$Properties|null);
                    vertical?: (cvn.search.Vertical|null);
                    query?: (cvn.search.log.SearchQuery.$Properties|null);
                    $unknowns?: Uint8Array[];
                }
                // An alias, as neither Timestamp nor SearchQuery adds a constraint. The result
                // counterpart below needs a written-out type because its content has one-of
                // groups.
                type $Shape = cvn.search.log.SearchQueryLoggable.$Properties;
            }

            interface ISearchResultLoggable extends cvn.search.log.SearchResultLoggable.$Properties {
            }

            // Logs one result per message, so a response with ten results needs ten of these.
            // There is no query member: the link to the search is the queryUuid within result.
            class SearchResultLoggable {
                constructor(properties?: cvn.search.log.SearchResultLoggable.$Properties);
                $unknowns?: Uint8Array[];
                timestamp?: (google.protobuf.Timestamp.$Properties|null);
                vertical: cvn.search.Vertical;
                /**
                 * The whole result is embedded, including preview and content. When just ids and
                 * rank are of interest, a smaller object with those fields alone is enough, as the
                 * rest are optional.
                 */
                result?: (cvn.search.result.SearchResult.$Properties|null);
                static create(properties: cvn.search.log.SearchResultLoggable.$Shape): cvn.search.log.SearchResultLoggable & cvn.search.log.SearchResultLoggable.$Shape;
                static create(properties?: cvn.search.log.SearchResultLoggable.$Properties): cvn.search.log.SearchResultLoggable;
                static encode(message: cvn.search.log.SearchResultLoggable.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.log.SearchResultLoggable.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.log.SearchResultLoggable & cvn.search.log.SearchResultLoggable.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.log.SearchResultLoggable & cvn.search.log.SearchResultLoggable.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.log.SearchResultLoggable;
                static toObject(message: cvn.search.log.SearchResultLoggable, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace SearchResultLoggable {
                interface $Properties {
                    timestamp?: (google.protobuf.Timestamp.$Properties|null);
                    vertical?: (cvn.search.Vertical|null);
                    result?: (cvn.search.result.SearchResult.$Properties|null);
                    $unknowns?: Uint8Array[];
                }
                // Tightens result only. Timestamp's shape equals its $Properties, and vertical is
                // a bare enum value.
                type $Shape = {
                  timestamp?: google.protobuf.Timestamp.$Shape|null;
                  vertical?: cvn.search.Vertical|null;
                  result?: cvn.search.result.SearchResult.$Shape|null;
                  $unknowns?: Uint8Array[];
                };
            }
        }

        namespace result {

            interface ISearchResult extends cvn.search.result.SearchResult.$Properties {
            }

            // One hit, with its ids, score, rank and optional display data. Preview and content
            // are separate nested messages, so a result may have the short form, the full form,
            // both or neither.
            class SearchResult {
                constructor(properties?: cvn.search.result.SearchResult.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Not tied to rank by the types. Sort by the field the caller really needs and
                 * don't assume that a higher score goes with a lower rank. Unset values read as 0.
                 */
                score: number;
                sessionUuid: string;
                queryUuid: string;
                /**
                 * Identifies this hit, while sessionUuid and queryUuid are shared strings that can
                 * recur across hits. Use this one for deduplication, after checking that it was
                 * set.
                 */
                resultUuid: string;
                preview?: (cvn.search.result.BaseResultPreview.$Properties|null);
                content?: (cvn.search.result.BaseSearchContent.$Properties|null);
                rank: number;
                /**
                 * A string in a one-of group with a single member. The grouping makes absence
                 * visible as null or undefined, where an ordinary string field would just read as
                 * empty.
                 */
                ovh?: (string|null);
                /**
                 * Belongs to a group of its own, so it may be set with or without ovh. Code should
                 * test it before calling the link, as it is often legitimately absent under this
                 * type.
                 */
                loggingUrl?: (string|null);
                /**
                 * Either "ovh" or undefined. It is the name of the set field, not a target to go
                 * to; the value is in ovh.
                 */
                navigation?: "ovh";
                feedback?: "loggingUrl";
                static create(properties: cvn.search.result.SearchResult.$Shape): cvn.search.result.SearchResult & cvn.search.result.SearchResult.$Shape;
                static create(properties?: cvn.search.result.SearchResult.$Properties): cvn.search.result.SearchResult;
                static encode(message: cvn.search.result.SearchResult.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.result.SearchResult.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.result.SearchResult & cvn.search.result.SearchResult.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.result.SearchResult & cvn.search.result.SearchResult.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.result.SearchResult;
                /**
                 * Pass oneofs: true to have navigation and feedback in the output. By default the
                 * plain object holds ovh and loggingUrl only where they are set.
                 */
                static toObject(message: cvn.search.result.SearchResult, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace SearchResult {
                interface $Properties {
                    score?: (number|null);
                    sessionUuid?: (string|null);
                    queryUuid?: (string|null);
                    resultUuid?: (string|null);
                    preview?: (cvn.search.result.BaseResultPreview.$Properties|null);
                    content?: (cvn.search.result.BaseSearchContent.$Properties|null);
                    rank?: (number|null);
                    ovh?: (string|null);
                    loggingUrl?: (string|null);
                    navigation?: "ovh";
                    feedback?: "loggingUrl";
                    $unknowns?: Uint8Array[];
                }
                // Two optional one-member groups joined together, which gives four combinations. {
                // ovh: "a" } without a loggingUrl fits, and navigation === "ovh" then narrows ovh
                // to a string.
                type $Shape = {
                  score?: number|null;
                  sessionUuid?: string|null;
                  queryUuid?: string|null;
                  resultUuid?: string|null;
                  preview?: cvn.search.result.BaseResultPreview.$Shape|null;
                  content?: cvn.search.result.BaseSearchContent.$Shape|null;
                  rank?: number|null;
                  ovh?: string|null;
                  loggingUrl?: string|null;
                  $unknowns?: Uint8Array[];
                } & (
                  ({ navigation?: undefined; ovh?: null }|{ navigation?: "ovh"; ovh: string })
                ) & (
                  ({ feedback?: undefined; loggingUrl?: null }|{ feedback?: "loggingUrl"; loggingUrl: string })
                );
            }

            interface IBaseSearchContent extends cvn.search.result.BaseSearchContent.$Properties {
            }

            // The full content of a hit: an ISRL next to one of five payloads. The isrl stands
            // outside the group, so it can be present without a payload, which is enough to
            // identify the object and fetch it by other means.
            class BaseSearchContent {
                constructor(properties?: cvn.search.result.BaseSearchContent.$Properties);
                $unknowns?: Uint8Array[];
                isrl?: (cvn.base.ISRL.$Properties|null);
                /**
                 * The open-ended choice, a Struct that can hold arbitrary JSON-like data. Its
                 * values are wrapped in Value messages, so they can't be read as ordinary object
                 * properties.
                 */
                jsonContent?: (google.protobuf.Struct.$Properties|null);
                userContent?: (cvn.identity.user.User.$Properties|null);
                groupContent?: (cvn.identity.group.Group.$Properties|null);
                /**
                 * Wraps the entity once more: after details says "entityContent", version inside
                 * has to be tested before a field of the entity can be read.
                 */
                entityContent?: (cvn.ontology.entity.versioned.VersionedEntity.$Properties|null);
                /**
                 * A Semantic on its own, without the concept around it. Concepts arrive by the
                 * other route, as v3 within entityContent.
                 */
                semanticContent?: (cvn.ontology.ridad.v1.Semantic.$Properties|null);
                /**
                 * The discriminator to switch on. The types don't connect it with Vertical, so a
                 * payload must be chosen by this value and not by the vertical that was searched.
                 */
                details?: ("jsonContent"|"userContent"|"groupContent"|"entityContent"|"semanticContent");
                static create(properties: cvn.search.result.BaseSearchContent.$Shape): cvn.search.result.BaseSearchContent & cvn.search.result.BaseSearchContent.$Shape;
                static create(properties?: cvn.search.result.BaseSearchContent.$Properties): cvn.search.result.BaseSearchContent;
                static encode(message: cvn.search.result.BaseSearchContent.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.result.BaseSearchContent.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                /**
                 * Decodes the chosen payload with its own message class, so a required string
                 * missing far down, such as fqn in a concept, makes this call throw.
                 */
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.result.BaseSearchContent & cvn.search.result.BaseSearchContent.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.result.BaseSearchContent & cvn.search.result.BaseSearchContent.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.result.BaseSearchContent;
                static toObject(message: cvn.search.result.BaseSearchContent, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace BaseSearchContent {
                interface $Properties {
                    isrl?: (cvn.base.ISRL.$Properties|null);
                    jsonContent?: (google.protobuf.Struct.$Properties|null);
                    userContent?: (cvn.identity.user.User.$Properties|null);
                    groupContent?: (cvn.identity.group.Group.$Properties|null);
                    entityContent?: (cvn.ontology.entity.versioned.VersionedEntity.$Properties|null);
                    semanticContent?: (cvn.ontology.ridad.v1.Semantic.$Properties|null);
                    details?: ("jsonContent"|"userContent"|"groupContent"|"entityContent"|"semanticContent");
                    $unknowns?: Uint8Array[];
                }
                // Six cases: no payload or exactly one of five. Checking details ===
                // "groupContent" narrows groupContent to a present value and the other four to
                // null or undefined. A new payload type needs a new case and a null entry in each
                // of the existing ones.
                type $Shape = {
                  isrl?: cvn.base.ISRL.$Shape|null;
                  jsonContent?: google.protobuf.Struct.$Shape|null;
                  userContent?: cvn.identity.user.User.$Shape|null;
                  groupContent?: cvn.identity.group.Group.$Shape|null;
                  entityContent?: cvn.ontology.entity.versioned.VersionedEntity.$Shape|null;
                  semanticContent?: cvn.ontology.ridad.v1.Semantic.$Shape|null;
                  $unknowns?: Uint8Array[];
                } & (
                  ({ details?: undefined; jsonContent?: null; userContent?: null; groupContent?: null; entityContent?: null; semanticContent?: null }|{ details?: "jsonContent"; jsonContent: google.protobuf.Struct.$Shape; userContent?: null; groupContent?: null; entityContent?: null; semanticContent?: null }|{ details?: "userContent"; jsonContent?: null; userContent: cvn.identity.user.User.$Shape; groupContent?: null; entityContent?: null; semanticContent?: null }|{ details?: "groupContent"; jsonContent?: null; userContent?: null; groupContent: cvn.identity.group.Group.$Shape; entityContent?: null; semanticContent?: null }|{ details?: "entityContent"; jsonContent?: null; userContent?: null; groupContent?: null; entityContent: cvn.ontology.entity.versioned.VersionedEntity.$Shape; semanticContent?: null }|{ details?: "semanticContent"; jsonContent?: null; userContent?: null; groupContent?: null; entityContent?: null; semanticContent: cvn.ontology.ridad.v1.Semantic.$Shape })
                );
            }

            interface IBaseResultPreview extends cvn.search.result.BaseResultPreview.$Properties {
            }

            // The short form of a hit with a name only. It is independent of content, so a list
            // can be shown without decoding or even receiving the larger payload.
            class BaseResultPreview {
                constructor(properties?: cvn.search.result.BaseResultPreview.$Properties);
                $unknowns?: Uint8Array[];
                name: string;
                static create(properties: cvn.search.result.BaseResultPreview.$Shape): cvn.search.result.BaseResultPreview & cvn.search.result.BaseResultPreview.$Shape;
                static create(properties?: cvn.search.result.BaseResultPreview.$Properties): cvn.search.result.BaseResultPreview;
                static encode(message: cvn.search.result.BaseResultPreview.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.result.BaseResultPreview.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.result.BaseResultPreview & cvn.search.result.BaseResultPreview.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.result.BaseResultPreview & cvn.search.result.BaseResultPreview.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.result.BaseResultPreview;
                static toObject(message: cvn.search.result.BaseResultPreview, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace BaseResultPreview {
                interface $Properties {
                    name?: (string|null);
                    $unknowns?: Uint8Array[];
                }
                type $Shape = cvn.search.result.BaseResultPreview.$Properties;
            }
        }

        // Says which kind of search a log entry belongs to. The numbers are stored in the encoded
        // entries, so new members should get new numbers and existing ones keep theirs, or old
        // logs change their meaning.
        enum Vertical {
            UNKNOWN = 0,
            AGENT = 1,
            USER = 2,
            GROUP = 3,
            ONTOLOGY = 4,
            RIDAD_SEMANTIC = 5
        }

        namespace response {

            interface ISearchResponse extends cvn.search.response.SearchResponse.$Properties {
            }

            // The outermost message of a search. Errors and results are separate lists that can
            // both be filled, so a non-empty errors list does not mean there are no results, and
            // an empty result list does not by itself mean failure.
            class SearchResponse {
                constructor(properties?: cvn.search.response.SearchResponse.$Properties);
                $unknowns?: Uint8Array[];
                /**
                 * Structs, so an error has no fixed fields at compile time. A reader must look up
                 * keys in fields and test the kind of each value before showing it.
                 */
                errors: google.protobuf.Struct.$Properties[];
                /**
                 * A list in spite of the singular name. Position in the list and the rank member
                 * are separate pieces of information and need not agree.
                 */
                result: cvn.search.result.SearchResult.$Properties[];
                static create(properties: cvn.search.response.SearchResponse.$Shape): cvn.search.response.SearchResponse & cvn.search.response.SearchResponse.$Shape;
                static create(properties?: cvn.search.response.SearchResponse.$Properties): cvn.search.response.SearchResponse;
                static encode(message: cvn.search.response.SearchResponse.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                static encodeDelimited(message: cvn.search.response.SearchResponse.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
                /**
                 * Decodes the full tree in one go. A failure inside a single result makes the
                 * whole call throw, so there is no partial response to fall back on.
                 */
                static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.search.response.SearchResponse & cvn.search.response.SearchResponse.$Shape;
                static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.search.response.SearchResponse & cvn.search.response.SearchResponse.$Shape;
                static verify(message: { [k: string]: any }): (string|null);
                static fromObject(object: { [k: string]: any }): cvn.search.response.SearchResponse;
                static toObject(message: cvn.search.response.SearchResponse, options?: $protobuf.IConversionOptions): { [k: string]: any };
                toJSON(): { [k: string]: any };
            }

            namespace SearchResponse {
                interface $Properties {
                    errors?: (google.protobuf.Struct.$Properties[]|null);
                    result?: (cvn.search.result.SearchResult.$Properties[]|null);
                    $unknowns?: Uint8Array[];
                }
                // Both lists use the strict forms, so the one-of rules reach from here down to
                // ids, payloads and error values. Decode returns this type together with the
                // class.
                type $Shape = {
                  errors?: google.protobuf.Struct.$Shape[]|null;
                  result?: cvn.search.result.SearchResult.$Shape[]|null;
                  $unknowns?: Uint8Array[];
                };
            }
        }
    }
}

export namespace google {

    namespace protobuf {

        interface ITimestamp extends google.protobuf.Timestamp.$Properties {
        }

        // A point in time as seconds since 1970 UTC plus a nanosecond part. A Date at 1500 ms
        // becomes seconds 1 and nanos 500000000; in reverse, multiply seconds by 1000 and add
        // nanos divided by 1000000.
        class Timestamp {
            constructor(properties?: google.protobuf.Timestamp.$Properties);
            $unknowns?: Uint8Array[];
            /**
             * A 64-bit field: protobufjs gives a Long if that library is available and a number if
             * not. The union forces callers to distinguish them before doing arithmetic; Long has
             * toNumber() for this, which is exact up to 2^53.
             */
            seconds: (number|Long);
            /**
             * Counts forward from the seconds, also before 1970, so it stays between 0 and
             * 999999999. Half a second before the epoch is seconds -1 with nanos 500000000, not
             * seconds 0 with a negative part.
             */
            nanos: number;
            static create(properties: google.protobuf.Timestamp.$Shape): google.protobuf.Timestamp & google.protobuf.Timestamp.$Shape;
            static create(properties?: google.protobuf.Timestamp.$Properties): google.protobuf.Timestamp;
            static encode(message: google.protobuf.Timestamp.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: google.protobuf.Timestamp.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): google.protobuf.Timestamp & google.protobuf.Timestamp.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): google.protobuf.Timestamp & google.protobuf.Timestamp.$Shape;
            static verify(message: { [k: string]: any }): (string|null);
            /**
             * Expects an object with seconds and nanos. It does not read the fields of a
             * JavaScript Date, so convert such a value first.
             */
            static fromObject(object: { [k: string]: any }): google.protobuf.Timestamp;
            static toObject(message: google.protobuf.Timestamp, options?: $protobuf.IConversionOptions): { [k: string]: any };
            /**
             * Writes seconds as a string, like other 64-bit integers, and nanos as a number.
             * Consumers of the JSON must parse seconds before calculating with it.
             */
            toJSON(): { [k: string]: any };
        }

        namespace Timestamp {
            interface $Properties {
                seconds?: (number|Long|null);
                nanos?: (number|null);
                $unknowns?: Uint8Array[];
            }
            type $Shape = google.protobuf.Timestamp.$Properties;
        }

        interface IStruct extends google.protobuf.Struct.$Properties {
        }

        // A JSON-like object as a message. { a: 1 } is held as fields: { a: { numberValue: 1 } },
        // so both directions need a conversion of each value, recursively for nested objects and
        // lists.
        class Struct {
            constructor(properties?: google.protobuf.Struct.$Properties);
            $unknowns?: Uint8Array[];
            /**
             * A map from key to wrapped value. A missing key gives undefined, while a JSON null is
             * a present entry with nullValue set, so the two remain distinguishable.
             */
            fields: { [k: string]: google.protobuf.Value.$Properties };
            static create(properties: google.protobuf.Struct.$Shape): google.protobuf.Struct & google.protobuf.Struct.$Shape;
            static create(properties?: google.protobuf.Struct.$Properties): google.protobuf.Struct;
            static encode(message: google.protobuf.Struct.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: google.protobuf.Struct.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): google.protobuf.Struct & google.protobuf.Struct.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): google.protobuf.Struct & google.protobuf.Struct.$Shape;
            static verify(message: { [k: string]: any }): (string|null);
            static fromObject(object: { [k: string]: any }): google.protobuf.Struct;
            static toObject(message: google.protobuf.Struct, options?: $protobuf.IConversionOptions): { [k: string]: any };
            toJSON(): { [k: string]: any };
        }

        namespace Struct {
            interface $Properties {
                fields?: ({ [k: string]: google.protobuf.Value.$Properties }|null);
                $unknowns?: Uint8Array[];
            }
            // Written out because Value has a one-of group; the strict rule then applies to each
            // entry of the map.
            type $Shape = {
              fields?: { [k: string]: google.protobuf.Value.$Shape }|null;
              $unknowns?: Uint8Array[];
            };
        }

        interface IValue extends google.protobuf.Value.$Properties {
        }

        // One JSON-like value of six possible kinds. It forms a cycle with Struct and ListValue,
        // through which nested data of arbitrary depth can be expressed; a converter needs a
        // branch per kind and recursion for those two.
        class Value {
            constructor(properties?: google.protobuf.Value.$Properties);
            $unknowns?: Uint8Array[];
            /**
             * The only legal value is 0, which is falsy. Compare with null or use kind, because a
             * truthiness test would miss a JSON null that is really there.
             */
            nullValue?: (google.protobuf.NullValue|null);
            /**
             * A JavaScript number, so whole numbers are exact up to 2^53 only. Send larger ids as
             * stringValue. A value of 0 is set even though it is falsy.
             */
            numberValue?: (number|null);
            stringValue?: (string|null);
            /**
             * False is a set value. Testing if (value.boolValue) mixes up false with "not a
             * boolean"; kind === "boolValue" separates them.
             */
            boolValue?: (boolean|null);
            structValue?: (google.protobuf.Struct.$Properties|null);
            listValue?: (google.protobuf.ListValue.$Properties|null);
            /**
             * The dependable way to tell the kinds apart, since 0, false and empty text are all
             * legal contents. Undefined means that no member was set, which differs from a JSON
             * null, where it reads "nullValue".
             */
            kind?: ("nullValue"|"numberValue"|"stringValue"|"boolValue"|"structValue"|"listValue");
            static create(properties: google.protobuf.Value.$Shape): google.protobuf.Value & google.protobuf.Value.$Shape;
            static create(properties?: google.protobuf.Value.$Properties): google.protobuf.Value;
            static encode(message: google.protobuf.Value.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: google.protobuf.Value.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): google.protobuf.Value & google.protobuf.Value.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): google.protobuf.Value & google.protobuf.Value.$Shape;
            /**
             * Returns a "multiple values" message for kind when, say, numberValue and stringValue
             * are both set. An empty object passes, as having no kind is not an error for verify.
             */
            static verify(message: { [k: string]: any }): (string|null);
            static fromObject(object: { [k: string]: any }): google.protobuf.Value;
            static toObject(message: google.protobuf.Value, options?: $protobuf.IConversionOptions): { [k: string]: any };
            toJSON(): { [k: string]: any };
        }

        namespace Value {
            interface $Properties {
                nullValue?: (google.protobuf.NullValue|null);
                numberValue?: (number|null);
                stringValue?: (string|null);
                boolValue?: (boolean|null);
                structValue?: (google.protobuf.Struct.$Properties|null);
                listValue?: (google.protobuf.ListValue.$Properties|null);
                kind?: ("nullValue"|"numberValue"|"stringValue"|"boolValue"|"structValue"|"listValue");
                $unknowns?: Uint8Array[];
            }
            // Seven cases: none, or one of the six kinds with the others null or missing. {
            // boolValue: false } fits the boolean case because the type asks for a boolean and not
            // for a true one. Nested structValue and listValue continue with the strict form.
            type $Shape = {
              nullValue?: google.protobuf.NullValue|null;
              numberValue?: number|null;
              stringValue?: string|null;
              boolValue?: boolean|null;
              structValue?: google.protobuf.Struct.$Shape|null;
              listValue?: google.protobuf.ListValue.$Shape|null;
              $unknowns?: Uint8Array[];
            } & (
              ({ kind?: undefined; nullValue?: null; numberValue?: null; stringValue?: null; boolValue?: null; structValue?: null; listValue?: null }|{ kind?: "nullValue"; nullValue: google.protobuf.NullValue; numberValue?: null; stringValue?: null; boolValue?: null; structValue?: null; listValue?: null }|{ kind?: "numberValue"; nullValue?: null; numberValue: number; stringValue?: null; boolValue?: null; structValue?: null; listValue?: null }|{ kind?: "stringValue"; nullValue?: null; numberValue?: null; stringValue: string; boolValue?: null; structValue?: null; listValue?: null }|{ kind?: "boolValue"; nullValue?: null; numberValue?: null; stringValue?: null; boolValue: boolean; structValue?: null; listValue?: null }|{ kind?: "structValue"; nullValue?: null; numberValue?: null; stringValue?: null; boolValue?: null; structValue: google.protobuf.Struct.$Shape; listValue?: null }|{ kind?: "listValue"; nullValue?: null; numberValue?: null; stringValue?: null; boolValue?: null; structValue?: null; listValue: google.protobuf.ListValue.$Shape })
            );
        }

        // A single-member enum that exists so that a JSON null can occupy a field of its own in
        // Value. Having just one legal value, it carries no information beyond being set.
        enum NullValue {
            NULL_VALUE = 0
        }

        interface IListValue extends google.protobuf.ListValue.$Properties {
        }

        // A JSON-like array. It is a message and not a bare list because protobuf does not allow a
        // repeated field inside a one-of group, which is where Value needs it.
        class ListValue {
            constructor(properties?: google.protobuf.ListValue.$Properties);
            $unknowns?: Uint8Array[];
            /**
             * Entries can be of different kinds: [1, "x"] becomes [{ numberValue: 1 }, {
             * stringValue: "x" }]. Order is kept, and an array hole has to be given as an explicit
             * nullValue to hold its position.
             */
            values: google.protobuf.Value.$Properties[];
            static create(properties: google.protobuf.ListValue.$Shape): google.protobuf.ListValue & google.protobuf.ListValue.$Shape;
            static create(properties?: google.protobuf.ListValue.$Properties): google.protobuf.ListValue;
            static encode(message: google.protobuf.ListValue.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: google.protobuf.ListValue.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): google.protobuf.ListValue & google.protobuf.ListValue.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): google.protobuf.ListValue & google.protobuf.ListValue.$Shape;
            static verify(message: { [k: string]: any }): (string|null);
            static fromObject(object: { [k: string]: any }): google.protobuf.ListValue;
            static toObject(message: google.protobuf.ListValue, options?: $protobuf.IConversionOptions): { [k: string]: any };
            toJSON(): { [k: string]: any };
        }

        namespace ListValue {
            interface $Properties {
                values?: (google.protobuf.Value.$Properties[]|null);
                $unknowns?: Uint8Array[];
            }
            // Closes the cycle of strict types: a list entry is a Value.$Shape, which may itself
            // hold a list. The single-kind rule is thereby checked at each level of a nested
            // literal.
            type $Shape = {
              values?: google.protobuf.Value.$Shape[]|null;
              $unknowns?: Uint8Array[];
            };
        }
    }
}
