// Made from src/schema/cvn by scripts/schema.mjs: change it there.
import $protobuf from "protobufjs/minimal.js";

const $Reader = $protobuf.Reader, $Writer = $protobuf.Writer, $util = $protobuf.util;
const $Object = $util.global.Object, $undefined = $util.global.undefined, $Error = $util.global.Error, $RangeError = $util.global.RangeError, $TypeError = $util.global.TypeError, $String = $util.global.String;

/**
 * protobufjs keeps named roots in one shared table, so any other generated module using "default"
 * gets this same object; it is created only when absent.
 */
const $root = $protobuf.roots["default"] || ($protobuf.roots["default"] = {});

/**
 * Besides being exported, the namespace is stored on $root, because decode, fromObject and the
 * enum lookups in toObject reach their types through $root.cvn when called. That assignment
 * happens only once this function returns, so none of them can be called while it is still
 * running.
 */
export const cvn = $root.cvn = (() => {

 const cvn = {};

 cvn.base = (function() {

  const base = {};

  base.ISRL = (function() {

   // Copies non-null own keys, so a field passed as null stays unset. Skipping "__proto__" keeps
   // an input key from replacing the instance's prototype. Keys are not checked against the
   // schema, and idType goes through its setter: { objectId: 5, objectUuid: "a", idType:
   // "objectId" } ends with objectId alone.
   const ISRL = function (properties) {
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   // Defaults live on the prototype, so an unset field reads as 0 or "" without being an own
   // property. The hasOwnProperty tests further down rely on this to tell an unset version from
   // one explicitly set to 0.
   ISRL.prototype.version = 0;
   ISRL.prototype.serviceId = 0;
   ISRL.prototype.classId = 0;
   // An unset id also reads as 0 or "", so the value alone can't show which id is present; idType
   // can.
   ISRL.prototype.objectId = 0;
   ISRL.prototype.objectUuid = "";
   ISRL.prototype.objectStrId = "";

   let $oneOfFields;

   // idType stores nothing itself. The getter returns the name of the id that is set, and the
   // setter deletes the ids other than the one named. The array is assigned while the getter is
   // being built, so get has to stay ahead of set.
   $Object.defineProperty(ISRL.prototype, "idType", {
    get: $util.oneOfGetter($oneOfFields = ["objectId", "objectUuid", "objectStrId"]),
    set: $util.oneOfSetter($oneOfFields)
   });

   ISRL.create = function(properties) {
    return new ISRL(properties);
   };

   // Writes only own, non-null fields: an explicit 0 takes up bytes, an inherited default does
   // not. A passed writer is appended to and returned, so calls can be chained; finish() on it
   // yields the bytes.
   ISRL.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    // The first number is the tag, field number << 3 | wire type: 8 is field 1 as a varint (1 << 3
    // | 0). It has to match the case number and wire type test in decode.
    if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
     writer.uint32(8).int32(message.version);
    if (message.serviceId != null && $Object.hasOwnProperty.call(message, "serviceId"))
     writer.uint32(16).int32(message.serviceId);
    if (message.classId != null && $Object.hasOwnProperty.call(message, "classId"))
     writer.uint32(24).int32(message.classId);
    // The ids are tested independently, so a message holding two of them writes both, and decode
    // then keeps the later one.
    if (message.objectId != null && $Object.hasOwnProperty.call(message, "objectId"))
     writer.uint32(32).int32(message.objectId);
    // 42 is 5 << 3 | 2, where wire type 2 means length-prefixed data.
    if (message.objectUuid != null && $Object.hasOwnProperty.call(message, "objectUuid"))
     writer.uint32(42).string(message.objectUuid);
    if (message.objectStrId != null && $Object.hasOwnProperty.call(message, "objectStrId"))
     writer.uint32(50).string(message.objectStrId);
    // Unrecognised fields go out verbatim after the known ones, so data from a newer schema
    // survives a decode and encode round trip.
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   // fork() starts a nested buffer and ldelim() closes it, putting its byte length in front. A
   // message with only version 1 encodes as 8, 1 and comes out here as 2, 8, 1. Being called
   // through this, it must stay a method call on the class.
   ISRL.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   // Reads fields until the end of the reader, or for length bytes when given. _end is the tag
   // that closes a group, and _target, if passed, is filled in place of a new instance, with
   // fields read later overwriting its values.
   ISRL.decode = function (reader, length, _end, _depth, _target) {
    if (!(reader instanceof $Reader))
     reader = $Reader.create(reader);
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $Reader.recursionLimit)
     throw $Error("max depth exceeded");
    let end, message;
    if (length === $undefined)
     end = reader.len;
    else {
     end = reader.pos + length;
     if (end > reader.len)
      throw $RangeError("index out of range");
     // From here length holds the reader's former limit, not the message size. Narrowing
     // reader.len stops a field from reading into whatever follows this message.
     length = reader.len;
     reader.len = end;
    }
    message = _target || new $root.cvn.base.ISRL();
    while (reader.pos < end) {
     let start = reader.pos;
     let tag = reader.tag();
     // Clearing _end records that the closing tag was seen; the check after the loop throws if it
     // is still set.
     if (tag === _end) {
      _end = $undefined;
      break;
     }
     let wireType = tag & 7;
     // Leaves the field number in tag. A break inside a case exits only the switch, so a field
     // with an unexpected wire type reaches skipType below and is treated like an unknown one,
     // while continue moves on to the next field. Tag 34, for instance, is field 4 with wire type
     // 2 and is not read as objectId.
     switch (tag >>>= 3) {
     case 1: {
       if (wireType !== 0)
        break;
       message.version = reader.int32();
       continue;
      }
     case 2: {
       if (wireType !== 0)
        break;
       message.serviceId = reader.int32();
       continue;
      }
     case 3: {
       if (wireType !== 0)
        break;
       message.classId = reader.int32();
       continue;
      }
     case 4: {
       if (wireType !== 0)
        break;
       message.objectId = reader.int32();
       // Runs the setter, which drops an id read earlier, so the last one on the wire wins.
       message.idType = "objectId";
       continue;
      }
     case 5: {
       if (wireType !== 2)
        break;
       message.objectUuid = reader.string();
       message.idType = "objectUuid";
       continue;
      }
     case 6: {
       if (wireType !== 2)
        break;
       message.objectStrId = reader.string();
       message.idType = "objectStrId";
       continue;
      }
     }
     reader.skipType(wireType, _depth, tag);
     // start was taken before the tag was read, so the saved slice holds tag and value together,
     // which is the form encode needs to replay it.
     if (!reader.discardUnknown) {
      $util.makeProp(message, "$unknowns", false);
      (message.$unknowns || (message.$unknowns = [])).push(reader.raw(start, reader.pos));
     }
    }
    if (length !== $undefined) {
     // The fields must end exactly at the declared length. Restoring the old limit afterwards lets
     // the caller read on, for example to the next delimited message in the same buffer.
     if (reader.pos !== end)
      throw $RangeError("index out of range");
     reader.len = length;
    }
    if (_end !== $undefined)
     throw $Error("missing end group");
    return message;
   };

   ISRL.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    // The length prefix is read while the arguments are evaluated, so decode starts at the first
    // byte after it.
    return this.decode(reader, reader.size());
   };

   // Checks types without changing or converting anything, and stops at the first failure. Unset
   // and null fields pass, and integers are not tested for 32-bit range.
   ISRL.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    let properties = {};
    if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
     if (!$util.isInteger(message.version))
      return "version: integer expected";
    if (message.serviceId != null && $Object.hasOwnProperty.call(message, "serviceId"))
     if (!$util.isInteger(message.serviceId))
      return "serviceId: integer expected";
    if (message.classId != null && $Object.hasOwnProperty.call(message, "classId"))
     if (!$util.isInteger(message.classId))
      return "classId: integer expected";
    if (message.objectId != null && $Object.hasOwnProperty.call(message, "objectId")) {
     // Marks that an id has been seen. { objectId: 5, objectUuid: "a" } sets the mark here and
     // then returns "idType: multiple values" at the next id.
     properties.idType = 1;
     if (!$util.isInteger(message.objectId))
      return "objectId: integer expected";
    }
    if (message.objectUuid != null && $Object.hasOwnProperty.call(message, "objectUuid")) {
     if (properties.idType === 1)
      return "idType: multiple values";
     properties.idType = 1;
     if (!$util.isString(message.objectUuid))
      return "objectUuid: string expected";
    }
    if (message.objectStrId != null && $Object.hasOwnProperty.call(message, "objectStrId")) {
     if (properties.idType === 1)
      return "idType: multiple values";
     properties.idType = 1;
     if (!$util.isString(message.objectStrId))
      return "objectStrId: string expected";
    }
    return null;
   };

   // Converts loose plain data to an instance. An existing instance is returned as is, not copied,
   // so later changes to the result also affect the argument.
   ISRL.fromObject = function (object, _depth) {
    if (object instanceof $root.cvn.base.ISRL)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".cvn.base.ISRL: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.cvn.base.ISRL();
    // | 0 forces a signed 32-bit integer: "12" becomes 12, 1.9 becomes 1, and 2147483648 wraps to
    // -2147483648.
    if (object.version != null)
     message.version = object.version | 0;
    if (object.serviceId != null)
     message.serviceId = object.serviceId | 0;
    if (object.classId != null)
     message.classId = object.classId | 0;
    // An idType key in the input is not read; the getter derives it from whichever id gets set
    // here.
    if (object.objectId != null)
     message.objectId = object.objectId | 0;
    if (object.objectUuid != null)
     message.objectUuid = $String(object.objectUuid);
    if (object.objectStrId != null)
     message.objectStrId = $String(object.objectStrId);
    return message;
   };

   // Builds a plain object from own fields only. $unknowns is not copied, so unrecognised data is
   // lost on this route.
   ISRL.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    // Fills in the three plain fields first so that real values overwrite them. The ids get no
    // default, since a key with 0 or "" would look like a chosen id.
    if (options.defaults) {
     object.version = 0;
     object.serviceId = 0;
     object.classId = 0;
    }
    if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
     object.version = message.version;
    if (message.serviceId != null && $Object.hasOwnProperty.call(message, "serviceId"))
     object.serviceId = message.serviceId;
    if (message.classId != null && $Object.hasOwnProperty.call(message, "classId"))
     object.classId = message.classId;
    if (message.objectId != null && $Object.hasOwnProperty.call(message, "objectId")) {
     object.objectId = message.objectId;
     // Adds the chosen id's name as an ordinary key, on request only.
     if (options.oneofs)
      object.idType = "objectId";
    }
    if (message.objectUuid != null && $Object.hasOwnProperty.call(message, "objectUuid")) {
     object.objectUuid = message.objectUuid;
     if (options.oneofs)
      object.idType = "objectUuid";
    }
    if (message.objectStrId != null && $Object.hasOwnProperty.call(message, "objectStrId")) {
     object.objectStrId = message.objectStrId;
     if (options.oneofs)
      object.idType = "objectStrId";
    }
    return object;
   };

   // JSON.stringify calls this by itself. The options set no defaults, so unset fields are left
   // out of the JSON.
   ISRL.prototype.toJSON = function() {
    return ISRL.toObject(this, $protobuf.util.toJSONOptions);
   };

   return ISRL;
  })();

  // Follows the same codec pattern as ISRL, but without mutually exclusive fields and with two
  // enum fields that travel as plain integers.
  base.ObjectViewHash = (function() {

   const ObjectViewHash = function (properties) {
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   ObjectViewHash.prototype.shortCode = "";
   ObjectViewHash.prototype.cpVersion = 0;
   ObjectViewHash.prototype.app = 0;
   ObjectViewHash.prototype.state = 0;

   ObjectViewHash.create = function(properties) {
    return new ObjectViewHash(properties);
   };

   ObjectViewHash.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    if (message.shortCode != null && $Object.hasOwnProperty.call(message, "shortCode"))
     writer.uint32(10).string(message.shortCode);
    // Unsigned, unlike the integers in ISRL; decode has to read it with uint32 too, or values from
    // 2147483648 up would turn negative.
    if (message.cpVersion != null && $Object.hasOwnProperty.call(message, "cpVersion"))
     writer.uint32(16).uint32(message.cpVersion);
    if (message.app != null && $Object.hasOwnProperty.call(message, "app"))
     writer.uint32(24).int32(message.app);
    if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
     writer.uint32(32).int32(message.state);
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   ObjectViewHash.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   ObjectViewHash.decode = function (reader, length, _end, _depth, _target) {
    if (!(reader instanceof $Reader))
     reader = $Reader.create(reader);
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $Reader.recursionLimit)
     throw $Error("max depth exceeded");
    let end, message, value;
    if (length === $undefined)
     end = reader.len;
    else {
     end = reader.pos + length;
     if (end > reader.len)
      throw $RangeError("index out of range");
     length = reader.len;
     reader.len = end;
    }
    message = _target || new $root.cvn.base.ObjectViewHash();
    while (reader.pos < end) {
     let start = reader.pos;
     let tag = reader.tag();
     if (tag === _end) {
      _end = $undefined;
      break;
     }
     let wireType = tag & 7;
     switch (tag >>>= 3) {
     case 1: {
       if (wireType !== 2)
        break;
       message.shortCode = reader.string();
       continue;
      }
     case 2: {
       if (wireType !== 0)
        break;
       message.cpVersion = reader.uint32();
       continue;
      }
     case 3: {
       if (wireType !== 0)
        break;
       // Stored without checking it against the enum, so a 7 from a newer schema stays 7 and is
       // written back as 7; verify is what reports it.
       message.app = reader.int32();
       continue;
      }
     case 4: {
       if (wireType !== 0)
        break;
       message.state = reader.int32();
       continue;
      }
     }
     reader.skipType(wireType, _depth, tag);
     if (!reader.discardUnknown) {
      $util.makeProp(message, "$unknowns", false);
      (message.$unknowns || (message.$unknowns = [])).push(reader.raw(start, reader.pos));
     }
    }
    if (length !== $undefined) {
     if (reader.pos !== end)
      throw $RangeError("index out of range");
     reader.len = length;
    }
    if (_end !== $undefined)
     throw $Error("missing end group");
    return message;
   };

   ObjectViewHash.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    return this.decode(reader, reader.size());
   };

   ObjectViewHash.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    if (message.shortCode != null && $Object.hasOwnProperty.call(message, "shortCode"))
     if (!$util.isString(message.shortCode))
      return "shortCode: string expected";
    if (message.cpVersion != null && $Object.hasOwnProperty.call(message, "cpVersion"))
     if (!$util.isInteger(message.cpVersion))
      return "cpVersion: integer expected";
    // Only the listed numbers pass, and default applies when no case matches even though it comes
    // first. Cases compare strictly, so the name "CHAT" is rejected here although fromObject
    // accepts it. A new enum value needs a case here, in fromObject and in the enum table.
    if (message.app != null && $Object.hasOwnProperty.call(message, "app"))
     switch (message.app) {
     default:
      return "app: enum value expected";
     case 0:
     case 1:
     case 2:
      break;
     }
    if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
     switch (message.state) {
     default:
      return "state: enum value expected";
     case 0:
     case 1:
     case 2:
     case 3:
      break;
     }
    return null;
   };

   ObjectViewHash.fromObject = function (object, _depth) {
    if (object instanceof $root.cvn.base.ObjectViewHash)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".cvn.base.ObjectViewHash: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.cvn.base.ObjectViewHash();
    if (object.shortCode != null)
     message.shortCode = $String(object.shortCode);
    // >>> 0 forces an unsigned 32-bit integer, so -1 becomes 4294967295.
    if (object.cpVersion != null)
     message.cpVersion = object.cpVersion >>> 0;
    // Takes either the name or the number. Anything else, such as 7 or the string "1", is dropped
    // silently and app keeps reading as 0.
    switch (object.app) {
    case "UNKNOWN":
    case 0:
     message.app = 0;
     break;
    case "CHAT":
    case 1:
     message.app = 1;
     break;
    case "ZUROR":
    case 2:
     message.app = 2;
     break;
    default:
    }
    switch (object.state) {
    case "DEFAULT":
    case 0:
     message.state = 0;
     break;
    case "PREFERENCES":
    case 1:
     message.state = 1;
     break;
    case "PREVIEW":
    case 2:
     message.state = 2;
     break;
    case "DETAIL":
    case 3:
     message.state = 3;
     break;
    default:
    }
    return message;
   };

   ObjectViewHash.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    if (options.defaults) {
     object.shortCode = "";
     object.cpVersion = 0;
     // Passing the String constructor as options.enums selects names over numbers, for the
     // defaults here and for the real values below.
     object.app = options.enums === $String ? "UNKNOWN" : 0;
     object.state = options.enums === $String ? "DEFAULT" : 0;
    }
    if (message.shortCode != null && $Object.hasOwnProperty.call(message, "shortCode"))
     object.shortCode = message.shortCode;
    if (message.cpVersion != null && $Object.hasOwnProperty.call(message, "cpVersion"))
     object.cpVersion = message.cpVersion;
    // Indexing the enum with a number gives its name, so 1 comes out as "CHAT".
    if (message.app != null && $Object.hasOwnProperty.call(message, "app"))
     object.app = options.enums === $String ? $root.cvn.base.AppTypeEnum[message.app] : message.app;
    if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
     object.state = options.enums === $String ? $root.cvn.base.ViewStateTypeEnum[message.state] : message.state;
    return object;
   };

   // toJSONOptions asks for enum names, so app 1 appears in JSON as "CHAT", which fromObject can
   // read back.
   ObjectViewHash.prototype.toJSON = function() {
    return ObjectViewHash.toObject(this, $protobuf.util.toJSONOptions);
   };

   return ObjectViewHash;
  })();

  // Works in both directions: names are own keys and numbers sit on the prototype, so values.CHAT
  // is 1, values[1] is "CHAT", and Object.keys lists the names alone. The inner assignment returns
  // the name, which then serves as the key of the outer one.
  base.AppTypeEnum = (function() {
   const valuesById = $Object.create(null), values = $Object.create(valuesById);
   values[valuesById[0] = "UNKNOWN"] = 0;
   values[valuesById[1] = "CHAT"] = 1;
   values[valuesById[2] = "ZUROR"] = 2;
   return values;
  })();

  // Built the same way as AppTypeEnum. Its numbers have to agree with the cases in verify and
  // fromObject and with the declared enum.
  base.ViewStateTypeEnum = (function() {
   const valuesById = $Object.create(null), values = $Object.create(valuesById);
   values[valuesById[0] = "DEFAULT"] = 0;
   values[valuesById[1] = "PREFERENCES"] = 1;
   values[valuesById[2] = "PREVIEW"] = 2;
   values[valuesById[3] = "DETAIL"] = 3;
   return values;
  })();

  return base;
 })();

 return cvn;
})();
