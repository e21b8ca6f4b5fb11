/*
 * Declares the types of two protobuf messages, a reference that carries one of three kinds of
 * object id and a small view descriptor, plus the two enums the descriptor uses. Each message is a
 * class with static codec methods, merged with a namespace of the same name that holds its loose
 * input type, $Properties, and its stricter one, $Shape. Plain data enters through create or
 * fromObject, turns into bytes in encode, comes back as an instance from decode, and leaves as
 * plain data through toObject or toJSON. Nothing here runs, so the declarations have to agree with
 * the classes in base.js.
 */
import * as $protobuf from "protobufjs";
import Long = require("long");

export namespace cvn {

    namespace base {

        interface IISRL extends cvn.base.ISRL.$Properties {
        }

        class ISRL {
            constructor(properties?: cvn.base.ISRL.$Properties);
            /**
             * Raw bytes of fields that decode did not recognise, one entry per field with its tag
             * included, so that encode can write them back unchanged.
             */
            $unknowns?: Uint8Array[];
            /**
             * Not optional, unlike in $Properties, because an unset field still reads as 0 from
             * the prototype.
             */
            version: number;
            serviceId: number;
            classId: number;
            objectId?: (number|null);
            objectUuid?: (string|null);
            objectStrId?: (string|null);
            idType?: ("objectId"|"objectUuid"|"objectStrId");
            /**
             * Overload order matters: an argument that fits $Shape keeps its precise type, and
             * anything looser, such as two ids at once, falls through to the $Properties overload
             * below.
             */
            static create(properties: cvn.base.ISRL.$Shape): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            static create(properties?: cvn.base.ISRL.$Properties): cvn.base.ISRL;
            static encode(message: cvn.base.ISRL.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: cvn.base.ISRL.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.base.ISRL & cvn.base.ISRL.$Shape;
            /**
             * Reports the first problem as a string and returns null when there is none; it does
             * not throw for a bad field.
             */
            static verify(message: { [k: string]: any }): (string|null);
            static fromObject(object: { [k: string]: any }): cvn.base.ISRL;
            static toObject(message: cvn.base.ISRL, options?: $protobuf.IConversionOptions): { [k: string]: any };
            toJSON(): { [k: string]: any };
        }

        namespace ISRL {
            interface $Properties {
                version?: (number|null);
                serviceId?: (number|null);
                classId?: (number|null);
                objectId?: (number|null);
                objectUuid?: (string|null);
                objectStrId?: (string|null);
                idType?: ("objectId"|"objectUuid"|"objectStrId");
                $unknowns?: Uint8Array[];
            }
            // Intersects the plain fields with a union that allows at most one id. { objectId: 5 }
            // fits the second branch, while { objectId: 5, objectUuid: "a" } fits none.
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

        class ObjectViewHash {
            constructor(properties?: cvn.base.ObjectViewHash.$Properties);
            $unknowns?: Uint8Array[];
            shortCode: string;
            cpVersion: number;
            app: cvn.base.AppTypeEnum;
            state: cvn.base.ViewStateTypeEnum;
            static create(properties: cvn.base.ObjectViewHash.$Shape): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static create(properties?: cvn.base.ObjectViewHash.$Properties): cvn.base.ObjectViewHash;
            static encode(message: cvn.base.ObjectViewHash.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static encodeDelimited(message: cvn.base.ObjectViewHash.$Properties, writer?: $protobuf.Writer): $protobuf.Writer;
            static decode(reader: ($protobuf.Reader|Uint8Array), length?: number): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static decodeDelimited(reader: ($protobuf.Reader|Uint8Array)): cvn.base.ObjectViewHash & cvn.base.ObjectViewHash.$Shape;
            static verify(message: { [k: string]: any }): (string|null);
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
            // A plain alias suffices because this message has no group of mutually exclusive
            // fields.
            type $Shape = cvn.base.ObjectViewHash.$Properties;
        }

        // The numbers are what goes on the wire, and 0 is also what an unset field reads as.
        enum AppTypeEnum {
            UNKNOWN = 0,
            CHAT = 1,
            ZUROR = 2
        }

        enum ViewStateTypeEnum {
            DEFAULT = 0,
            PREFERENCES = 1,
            PREVIEW = 2,
            DETAIL = 3
        }
    }
}
