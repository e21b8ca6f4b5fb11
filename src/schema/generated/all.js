// Made from src/schema/cvn by scripts/schema.mjs: change it there.
import $protobuf from "protobufjs/minimal.js";
import { cvn as $first } from './base.js';

const $Reader = $protobuf.Reader, $Writer = $protobuf.Writer, $util = $protobuf.util;
const $Object = $util.global.Object, $undefined = $util.global.undefined, $Error = $util.global.Error, $RangeError = $util.global.RangeError, $TypeError = $util.global.TypeError, $String = $util.global.String, $Array = $util.global.Array, $Number = $util.global.Number, $isFinite = $util.global.isFinite, $parseInt = $util.global.parseInt, $BigInt = $util.global.BigInt, $Boolean = $util.global.Boolean;

const $root = $protobuf.roots["default"] || ($protobuf.roots["default"] = {});

export const cvn = $root.cvn = (() => {

 const cvn = $first;

 cvn.identity = (function() {

  const identity = {};

  identity.contact = (function() {

   const contact = {};

   contact.EmailAddress = (function() {

    const EmailAddress = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    EmailAddress.prototype.address = "";

    EmailAddress.create = function(properties) {
     return new EmailAddress(properties);
    };

    EmailAddress.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.address != null && $Object.hasOwnProperty.call(message, "address"))
      writer.uint32(10).string(message.address);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    EmailAddress.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    EmailAddress.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.contact.EmailAddress();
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
        message.address = reader.string();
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

    EmailAddress.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    EmailAddress.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.address != null && $Object.hasOwnProperty.call(message, "address"))
      if (!$util.isString(message.address))
       return "address: string expected";
     return null;
    };

    EmailAddress.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.contact.EmailAddress)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.contact.EmailAddress: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.contact.EmailAddress();
     if (object.address != null)
      message.address = $String(object.address);
     return message;
    };

    EmailAddress.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.address = "";
     if (message.address != null && $Object.hasOwnProperty.call(message, "address"))
      object.address = message.address;
     return object;
    };

    EmailAddress.prototype.toJSON = function() {
     return EmailAddress.toObject(this, $protobuf.util.toJSONOptions);
    };

    return EmailAddress;
   })();

   contact.PhoneNumber = (function() {

    const PhoneNumber = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    PhoneNumber.prototype.number = "";

    PhoneNumber.create = function(properties) {
     return new PhoneNumber(properties);
    };

    PhoneNumber.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.number != null && $Object.hasOwnProperty.call(message, "number"))
      writer.uint32(10).string(message.number);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    PhoneNumber.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    PhoneNumber.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.contact.PhoneNumber();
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
        message.number = reader.string();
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

    PhoneNumber.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    PhoneNumber.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.number != null && $Object.hasOwnProperty.call(message, "number"))
      if (!$util.isString(message.number))
       return "number: string expected";
     return null;
    };

    PhoneNumber.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.contact.PhoneNumber)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.contact.PhoneNumber: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.contact.PhoneNumber();
     if (object.number != null)
      message.number = $String(object.number);
     return message;
    };

    PhoneNumber.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.number = "";
     if (message.number != null && $Object.hasOwnProperty.call(message, "number"))
      object.number = message.number;
     return object;
    };

    PhoneNumber.prototype.toJSON = function() {
     return PhoneNumber.toObject(this, $protobuf.util.toJSONOptions);
    };

    return PhoneNumber;
   })();

   return contact;
  })();

  identity.details = (function() {

   const details = {};

   details.Affiliation = (function() {

    const Affiliation = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Affiliation.prototype.association = null;
    Affiliation.prototype.role = null;
    Affiliation.prototype.startDate = null;
    Affiliation.prototype.endDate = null;

    Affiliation.create = function(properties) {
     return new Affiliation(properties);
    };

    Affiliation.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.association != null && $Object.hasOwnProperty.call(message, "association"))
      $root.cvn.identity.details.Association.encode(message.association, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.role != null && $Object.hasOwnProperty.call(message, "role"))
      $root.cvn.identity.details.Role.encode(message.role, writer.uint32(18).fork(), _depth + 1).ldelim();
     if (message.startDate != null && $Object.hasOwnProperty.call(message, "startDate"))
      $root.google.protobuf.Timestamp.encode(message.startDate, writer.uint32(26).fork(), _depth + 1).ldelim();
     if (message.endDate != null && $Object.hasOwnProperty.call(message, "endDate"))
      $root.google.protobuf.Timestamp.encode(message.endDate, writer.uint32(34).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Affiliation.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Affiliation.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.details.Affiliation();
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
        message.association = $root.cvn.identity.details.Association.decode(reader, reader.size(), $undefined, _depth + 1, message.association);
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.role = $root.cvn.identity.details.Role.decode(reader, reader.size(), $undefined, _depth + 1, message.role);
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.startDate = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.startDate);
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        message.endDate = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.endDate);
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

    Affiliation.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Affiliation.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.association != null && $Object.hasOwnProperty.call(message, "association")) {
      let error = $root.cvn.identity.details.Association.verify(message.association, _depth + 1);
      if (error)
       return "association." + error;
     }
     if (message.role != null && $Object.hasOwnProperty.call(message, "role")) {
      let error = $root.cvn.identity.details.Role.verify(message.role, _depth + 1);
      if (error)
       return "role." + error;
     }
     if (message.startDate != null && $Object.hasOwnProperty.call(message, "startDate")) {
      let error = $root.google.protobuf.Timestamp.verify(message.startDate, _depth + 1);
      if (error)
       return "startDate." + error;
     }
     if (message.endDate != null && $Object.hasOwnProperty.call(message, "endDate")) {
      let error = $root.google.protobuf.Timestamp.verify(message.endDate, _depth + 1);
      if (error)
       return "endDate." + error;
     }
     return null;
    };

    Affiliation.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.details.Affiliation)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.details.Affiliation: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.details.Affiliation();
     if (object.association != null) {
      if (!$util.isObject(object.association))
       throw $TypeError(".cvn.identity.details.Affiliation.association: object expected");
      message.association = $root.cvn.identity.details.Association.fromObject(object.association, _depth + 1);
     }
     if (object.role != null) {
      if (!$util.isObject(object.role))
       throw $TypeError(".cvn.identity.details.Affiliation.role: object expected");
      message.role = $root.cvn.identity.details.Role.fromObject(object.role, _depth + 1);
     }
     if (object.startDate != null) {
      if (!$util.isObject(object.startDate))
       throw $TypeError(".cvn.identity.details.Affiliation.startDate: object expected");
      message.startDate = $root.google.protobuf.Timestamp.fromObject(object.startDate, _depth + 1);
     }
     if (object.endDate != null) {
      if (!$util.isObject(object.endDate))
       throw $TypeError(".cvn.identity.details.Affiliation.endDate: object expected");
      message.endDate = $root.google.protobuf.Timestamp.fromObject(object.endDate, _depth + 1);
     }
     return message;
    };

    Affiliation.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.association = null;
      object.role = null;
      object.startDate = null;
      object.endDate = null;
     }
     if (message.association != null && $Object.hasOwnProperty.call(message, "association"))
      object.association = $root.cvn.identity.details.Association.toObject(message.association, options, _depth + 1);
     if (message.role != null && $Object.hasOwnProperty.call(message, "role"))
      object.role = $root.cvn.identity.details.Role.toObject(message.role, options, _depth + 1);
     if (message.startDate != null && $Object.hasOwnProperty.call(message, "startDate"))
      object.startDate = $root.google.protobuf.Timestamp.toObject(message.startDate, options, _depth + 1);
     if (message.endDate != null && $Object.hasOwnProperty.call(message, "endDate"))
      object.endDate = $root.google.protobuf.Timestamp.toObject(message.endDate, options, _depth + 1);
     return object;
    };

    Affiliation.prototype.toJSON = function() {
     return Affiliation.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Affiliation;
   })();

   details.Association = (function() {

    const Association = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Association.prototype.name = "";
    Association.prototype.abbreviation = "";
    Association.prototype.city = "";
    Association.prototype.state = "";
    Association.prototype.country = "";

    Association.create = function(properties) {
     return new Association(properties);
    };

    Association.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      writer.uint32(10).string(message.name);
     if (message.abbreviation != null && $Object.hasOwnProperty.call(message, "abbreviation"))
      writer.uint32(18).string(message.abbreviation);
     if (message.city != null && $Object.hasOwnProperty.call(message, "city"))
      writer.uint32(26).string(message.city);
     if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
      writer.uint32(34).string(message.state);
     if (message.country != null && $Object.hasOwnProperty.call(message, "country"))
      writer.uint32(42).string(message.country);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Association.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Association.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.details.Association();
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
        message.name = reader.string();
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.abbreviation = reader.string();
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.city = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        message.state = reader.string();
        continue;
       }
      case 5: {
        if (wireType !== 2)
         break;
        message.country = reader.string();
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

    Association.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Association.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      if (!$util.isString(message.name))
       return "name: string expected";
     if (message.abbreviation != null && $Object.hasOwnProperty.call(message, "abbreviation"))
      if (!$util.isString(message.abbreviation))
       return "abbreviation: string expected";
     if (message.city != null && $Object.hasOwnProperty.call(message, "city"))
      if (!$util.isString(message.city))
       return "city: string expected";
     if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
      if (!$util.isString(message.state))
       return "state: string expected";
     if (message.country != null && $Object.hasOwnProperty.call(message, "country"))
      if (!$util.isString(message.country))
       return "country: string expected";
     return null;
    };

    Association.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.details.Association)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.details.Association: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.details.Association();
     if (object.name != null)
      message.name = $String(object.name);
     if (object.abbreviation != null)
      message.abbreviation = $String(object.abbreviation);
     if (object.city != null)
      message.city = $String(object.city);
     if (object.state != null)
      message.state = $String(object.state);
     if (object.country != null)
      message.country = $String(object.country);
     return message;
    };

    Association.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.name = "";
      object.abbreviation = "";
      object.city = "";
      object.state = "";
      object.country = "";
     }
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      object.name = message.name;
     if (message.abbreviation != null && $Object.hasOwnProperty.call(message, "abbreviation"))
      object.abbreviation = message.abbreviation;
     if (message.city != null && $Object.hasOwnProperty.call(message, "city"))
      object.city = message.city;
     if (message.state != null && $Object.hasOwnProperty.call(message, "state"))
      object.state = message.state;
     if (message.country != null && $Object.hasOwnProperty.call(message, "country"))
      object.country = message.country;
     return object;
    };

    Association.prototype.toJSON = function() {
     return Association.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Association;
   })();

   details.Role = (function() {

    const Role = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Role.prototype.roleName = "";

    Role.create = function(properties) {
     return new Role(properties);
    };

    Role.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.roleName != null && $Object.hasOwnProperty.call(message, "roleName"))
      writer.uint32(10).string(message.roleName);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Role.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Role.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.details.Role();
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
        message.roleName = reader.string();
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

    Role.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Role.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.roleName != null && $Object.hasOwnProperty.call(message, "roleName"))
      if (!$util.isString(message.roleName))
       return "roleName: string expected";
     return null;
    };

    Role.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.details.Role)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.details.Role: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.details.Role();
     if (object.roleName != null)
      message.roleName = $String(object.roleName);
     return message;
    };

    Role.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.roleName = "";
     if (message.roleName != null && $Object.hasOwnProperty.call(message, "roleName"))
      object.roleName = message.roleName;
     return object;
    };

    Role.prototype.toJSON = function() {
     return Role.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Role;
   })();

   details.Specialty = (function() {

    const Specialty = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Specialty.prototype.specialtyName = "";

    Specialty.create = function(properties) {
     return new Specialty(properties);
    };

    Specialty.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.specialtyName != null && $Object.hasOwnProperty.call(message, "specialtyName"))
      writer.uint32(10).string(message.specialtyName);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Specialty.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Specialty.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.details.Specialty();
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
        message.specialtyName = reader.string();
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

    Specialty.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Specialty.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.specialtyName != null && $Object.hasOwnProperty.call(message, "specialtyName"))
      if (!$util.isString(message.specialtyName))
       return "specialtyName: string expected";
     return null;
    };

    Specialty.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.details.Specialty)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.details.Specialty: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.details.Specialty();
     if (object.specialtyName != null)
      message.specialtyName = $String(object.specialtyName);
     return message;
    };

    Specialty.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.specialtyName = "";
     if (message.specialtyName != null && $Object.hasOwnProperty.call(message, "specialtyName"))
      object.specialtyName = message.specialtyName;
     return object;
    };

    Specialty.prototype.toJSON = function() {
     return Specialty.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Specialty;
   })();

   details.Photo = (function() {

    const Photo = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Photo.prototype.url = "";
    Photo.prototype.originalUrl = "";
    Photo.prototype.originalHeight = 0;
    Photo.prototype.originalWidth = 0;
    Photo.prototype.largeUrl = "";
    Photo.prototype.mediumUrl = "";
    Photo.prototype.smallUrl = "";
    Photo.prototype.thumbUrl = "";

    Photo.create = function(properties) {
     return new Photo(properties);
    };

    Photo.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.url != null && $Object.hasOwnProperty.call(message, "url"))
      writer.uint32(18).string(message.url);
     if (message.originalUrl != null && $Object.hasOwnProperty.call(message, "originalUrl"))
      writer.uint32(26).string(message.originalUrl);
     if (message.originalHeight != null && $Object.hasOwnProperty.call(message, "originalHeight"))
      writer.uint32(32).int32(message.originalHeight);
     if (message.originalWidth != null && $Object.hasOwnProperty.call(message, "originalWidth"))
      writer.uint32(40).int32(message.originalWidth);
     if (message.largeUrl != null && $Object.hasOwnProperty.call(message, "largeUrl"))
      writer.uint32(50).string(message.largeUrl);
     if (message.mediumUrl != null && $Object.hasOwnProperty.call(message, "mediumUrl"))
      writer.uint32(58).string(message.mediumUrl);
     if (message.smallUrl != null && $Object.hasOwnProperty.call(message, "smallUrl"))
      writer.uint32(66).string(message.smallUrl);
     if (message.thumbUrl != null && $Object.hasOwnProperty.call(message, "thumbUrl"))
      writer.uint32(74).string(message.thumbUrl);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Photo.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Photo.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.details.Photo();
     while (reader.pos < end) {
      let start = reader.pos;
      let tag = reader.tag();
      if (tag === _end) {
       _end = $undefined;
       break;
      }
      let wireType = tag & 7;
      switch (tag >>>= 3) {
      case 2: {
        if (wireType !== 2)
         break;
        message.url = reader.string();
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.originalUrl = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 0)
         break;
        message.originalHeight = reader.int32();
        continue;
       }
      case 5: {
        if (wireType !== 0)
         break;
        message.originalWidth = reader.int32();
        continue;
       }
      case 6: {
        if (wireType !== 2)
         break;
        message.largeUrl = reader.string();
        continue;
       }
      case 7: {
        if (wireType !== 2)
         break;
        message.mediumUrl = reader.string();
        continue;
       }
      case 8: {
        if (wireType !== 2)
         break;
        message.smallUrl = reader.string();
        continue;
       }
      case 9: {
        if (wireType !== 2)
         break;
        message.thumbUrl = reader.string();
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

    Photo.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Photo.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.url != null && $Object.hasOwnProperty.call(message, "url"))
      if (!$util.isString(message.url))
       return "url: string expected";
     if (message.originalUrl != null && $Object.hasOwnProperty.call(message, "originalUrl"))
      if (!$util.isString(message.originalUrl))
       return "originalUrl: string expected";
     if (message.originalHeight != null && $Object.hasOwnProperty.call(message, "originalHeight"))
      if (!$util.isInteger(message.originalHeight))
       return "originalHeight: integer expected";
     if (message.originalWidth != null && $Object.hasOwnProperty.call(message, "originalWidth"))
      if (!$util.isInteger(message.originalWidth))
       return "originalWidth: integer expected";
     if (message.largeUrl != null && $Object.hasOwnProperty.call(message, "largeUrl"))
      if (!$util.isString(message.largeUrl))
       return "largeUrl: string expected";
     if (message.mediumUrl != null && $Object.hasOwnProperty.call(message, "mediumUrl"))
      if (!$util.isString(message.mediumUrl))
       return "mediumUrl: string expected";
     if (message.smallUrl != null && $Object.hasOwnProperty.call(message, "smallUrl"))
      if (!$util.isString(message.smallUrl))
       return "smallUrl: string expected";
     if (message.thumbUrl != null && $Object.hasOwnProperty.call(message, "thumbUrl"))
      if (!$util.isString(message.thumbUrl))
       return "thumbUrl: string expected";
     return null;
    };

    Photo.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.details.Photo)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.details.Photo: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.details.Photo();
     if (object.url != null)
      message.url = $String(object.url);
     if (object.originalUrl != null)
      message.originalUrl = $String(object.originalUrl);
     if (object.originalHeight != null)
      message.originalHeight = object.originalHeight | 0;
     if (object.originalWidth != null)
      message.originalWidth = object.originalWidth | 0;
     if (object.largeUrl != null)
      message.largeUrl = $String(object.largeUrl);
     if (object.mediumUrl != null)
      message.mediumUrl = $String(object.mediumUrl);
     if (object.smallUrl != null)
      message.smallUrl = $String(object.smallUrl);
     if (object.thumbUrl != null)
      message.thumbUrl = $String(object.thumbUrl);
     return message;
    };

    Photo.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.url = "";
      object.originalUrl = "";
      object.originalHeight = 0;
      object.originalWidth = 0;
      object.largeUrl = "";
      object.mediumUrl = "";
      object.smallUrl = "";
      object.thumbUrl = "";
     }
     if (message.url != null && $Object.hasOwnProperty.call(message, "url"))
      object.url = message.url;
     if (message.originalUrl != null && $Object.hasOwnProperty.call(message, "originalUrl"))
      object.originalUrl = message.originalUrl;
     if (message.originalHeight != null && $Object.hasOwnProperty.call(message, "originalHeight"))
      object.originalHeight = message.originalHeight;
     if (message.originalWidth != null && $Object.hasOwnProperty.call(message, "originalWidth"))
      object.originalWidth = message.originalWidth;
     if (message.largeUrl != null && $Object.hasOwnProperty.call(message, "largeUrl"))
      object.largeUrl = message.largeUrl;
     if (message.mediumUrl != null && $Object.hasOwnProperty.call(message, "mediumUrl"))
      object.mediumUrl = message.mediumUrl;
     if (message.smallUrl != null && $Object.hasOwnProperty.call(message, "smallUrl"))
      object.smallUrl = message.smallUrl;
     if (message.thumbUrl != null && $Object.hasOwnProperty.call(message, "thumbUrl"))
      object.thumbUrl = message.thumbUrl;
     return object;
    };

    Photo.prototype.toJSON = function() {
     return Photo.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Photo;
   })();

   return details;
  })();

  identity.enums = (function() {

   const enums = {};

   enums.Sex = (function() {
    const valuesById = $Object.create(null), values = $Object.create(valuesById);
    values[valuesById[0] = "UNKNOWN"] = 0;
    values[valuesById[1] = "MALE"] = 1;
    values[valuesById[2] = "FEMALE"] = 2;
    values[valuesById[3] = "OTHER"] = 3;
    return values;
   })();

   return enums;
  })();

  identity.group = (function() {

   const group = {};

   group.Group = (function() {

    const Group = function (properties) {
     this.members = [];
     this.ovhs = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    Group.prototype.isrl = null;
    Group.prototype.updatedAt = null;
    Group.prototype.name = "";
    Group.prototype.description = "";
    Group.prototype.photo = null;
    Group.prototype.members = $util.emptyArray;
    Group.prototype.ovhs = $util.emptyArray;

    Group.create = function(properties) {
     return new Group(properties);
    };

    Group.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      $root.cvn.base.ISRL.encode(message.isrl, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt"))
      $root.google.protobuf.Timestamp.encode(message.updatedAt, writer.uint32(18).fork(), _depth + 1).ldelim();
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      writer.uint32(26).string(message.name);
     if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
      writer.uint32(34).string(message.description);
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo"))
      $root.cvn.identity.details.Photo.encode(message.photo, writer.uint32(42).fork(), _depth + 1).ldelim();
     if (message.members != null && message.members.length)
      for (let i = 0; i < message.members.length; ++i)
       $root.cvn.item.membership.ItemMembership.encode(message.members[i], writer.uint32(50).fork(), _depth + 1).ldelim();
     if (message.ovhs != null && message.ovhs.length)
      for (let i = 0; i < message.ovhs.length; ++i)
       $root.cvn.base.ObjectViewHash.encode(message.ovhs[i], writer.uint32(58).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    Group.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    Group.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.identity.group.Group();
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
        message.isrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.isrl);
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.updatedAt = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.updatedAt);
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.name = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        message.description = reader.string();
        continue;
       }
      case 5: {
        if (wireType !== 2)
         break;
        message.photo = $root.cvn.identity.details.Photo.decode(reader, reader.size(), $undefined, _depth + 1, message.photo);
        continue;
       }
      case 6: {
        if (wireType !== 2)
         break;
        if (!(message.members && message.members.length))
         message.members = [];
        message.members.push($root.cvn.item.membership.ItemMembership.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 7: {
        if (wireType !== 2)
         break;
        if (!(message.ovhs && message.ovhs.length))
         message.ovhs = [];
        message.ovhs.push($root.cvn.base.ObjectViewHash.decode(reader, reader.size(), $undefined, _depth + 1));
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

    Group.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    Group.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl")) {
      let error = $root.cvn.base.ISRL.verify(message.isrl, _depth + 1);
      if (error)
       return "isrl." + error;
     }
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt")) {
      let error = $root.google.protobuf.Timestamp.verify(message.updatedAt, _depth + 1);
      if (error)
       return "updatedAt." + error;
     }
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      if (!$util.isString(message.name))
       return "name: string expected";
     if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
      if (!$util.isString(message.description))
       return "description: string expected";
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo")) {
      let error = $root.cvn.identity.details.Photo.verify(message.photo, _depth + 1);
      if (error)
       return "photo." + error;
     }
     if (message.members != null && $Object.hasOwnProperty.call(message, "members")) {
      if (!$Array.isArray(message.members))
       return "members: array expected";
      for (let i = 0; i < message.members.length; ++i) {
       let error = $root.cvn.item.membership.ItemMembership.verify(message.members[i], _depth + 1);
       if (error)
        return "members." + error;
      }
     }
     if (message.ovhs != null && $Object.hasOwnProperty.call(message, "ovhs")) {
      if (!$Array.isArray(message.ovhs))
       return "ovhs: array expected";
      for (let i = 0; i < message.ovhs.length; ++i) {
       let error = $root.cvn.base.ObjectViewHash.verify(message.ovhs[i], _depth + 1);
       if (error)
        return "ovhs." + error;
      }
     }
     return null;
    };

    Group.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.group.Group)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.group.Group: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.group.Group();
     if (object.isrl != null) {
      if (!$util.isObject(object.isrl))
       throw $TypeError(".cvn.identity.group.Group.isrl: object expected");
      message.isrl = $root.cvn.base.ISRL.fromObject(object.isrl, _depth + 1);
     }
     if (object.updatedAt != null) {
      if (!$util.isObject(object.updatedAt))
       throw $TypeError(".cvn.identity.group.Group.updatedAt: object expected");
      message.updatedAt = $root.google.protobuf.Timestamp.fromObject(object.updatedAt, _depth + 1);
     }
     if (object.name != null)
      message.name = $String(object.name);
     if (object.description != null)
      message.description = $String(object.description);
     if (object.photo != null) {
      if (!$util.isObject(object.photo))
       throw $TypeError(".cvn.identity.group.Group.photo: object expected");
      message.photo = $root.cvn.identity.details.Photo.fromObject(object.photo, _depth + 1);
     }
     if (object.members) {
      if (!$Array.isArray(object.members))
       throw $TypeError(".cvn.identity.group.Group.members: array expected");
      message.members = $Array(object.members.length);
      for (let i = 0; i < object.members.length; ++i) {
       if (!$util.isObject(object.members[i]))
        throw $TypeError(".cvn.identity.group.Group.members: object expected");
       message.members[i] = $root.cvn.item.membership.ItemMembership.fromObject(object.members[i], _depth + 1);
      }
     }
     if (object.ovhs) {
      if (!$Array.isArray(object.ovhs))
       throw $TypeError(".cvn.identity.group.Group.ovhs: array expected");
      message.ovhs = $Array(object.ovhs.length);
      for (let i = 0; i < object.ovhs.length; ++i) {
       if (!$util.isObject(object.ovhs[i]))
        throw $TypeError(".cvn.identity.group.Group.ovhs: object expected");
       message.ovhs[i] = $root.cvn.base.ObjectViewHash.fromObject(object.ovhs[i], _depth + 1);
      }
     }
     return message;
    };

    Group.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults) {
      object.members = [];
      object.ovhs = [];
     }
     if (options.defaults) {
      object.isrl = null;
      object.updatedAt = null;
      object.name = "";
      object.description = "";
      object.photo = null;
     }
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      object.isrl = $root.cvn.base.ISRL.toObject(message.isrl, options, _depth + 1);
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt"))
      object.updatedAt = $root.google.protobuf.Timestamp.toObject(message.updatedAt, options, _depth + 1);
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      object.name = message.name;
     if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
      object.description = message.description;
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo"))
      object.photo = $root.cvn.identity.details.Photo.toObject(message.photo, options, _depth + 1);
     if (message.members && message.members.length) {
      object.members = $Array(message.members.length);
      for (let j = 0; j < message.members.length; ++j)
       object.members[j] = $root.cvn.item.membership.ItemMembership.toObject(message.members[j], options, _depth + 1);
     }
     if (message.ovhs && message.ovhs.length) {
      object.ovhs = $Array(message.ovhs.length);
      for (let j = 0; j < message.ovhs.length; ++j)
       object.ovhs[j] = $root.cvn.base.ObjectViewHash.toObject(message.ovhs[j], options, _depth + 1);
     }
     return object;
    };

    Group.prototype.toJSON = function() {
     return Group.toObject(this, $protobuf.util.toJSONOptions);
    };

    return Group;
   })();

   return group;
  })();

  identity.user = (function() {

   const user = {};

   user.User = (function() {

    const User = function (properties) {
     this.affiliations = [];
     this.specialties = [];
     this.emails = [];
     this.phoneNumbers = [];
     this.ovhs = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    User.prototype.isrl = null;
    User.prototype.updatedAt = null;
    User.prototype.firstName = "";
    User.prototype.lastName = "";
    User.prototype.fullName = "";
    User.prototype.professionalName = "";
    User.prototype.gender = 0;
    User.prototype.currentAffiliation = null;
    User.prototype.affiliations = $util.emptyArray;
    User.prototype.specialties = $util.emptyArray;
    User.prototype.emails = $util.emptyArray;
    User.prototype.phoneNumbers = $util.emptyArray;
    User.prototype.photo = null;
    User.prototype.ovhs = $util.emptyArray;
    User.prototype.impactLevel = 0;
    User.prototype.totalImpact = 0;
    User.prototype.impactTitle = "";

    User.create = function(properties) {
     return new User(properties);
    };

    User.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      $root.cvn.base.ISRL.encode(message.isrl, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt"))
      $root.google.protobuf.Timestamp.encode(message.updatedAt, writer.uint32(18).fork(), _depth + 1).ldelim();
     if (message.firstName != null && $Object.hasOwnProperty.call(message, "firstName"))
      writer.uint32(26).string(message.firstName);
     if (message.lastName != null && $Object.hasOwnProperty.call(message, "lastName"))
      writer.uint32(34).string(message.lastName);
     if (message.fullName != null && $Object.hasOwnProperty.call(message, "fullName"))
      writer.uint32(42).string(message.fullName);
     if (message.professionalName != null && $Object.hasOwnProperty.call(message, "professionalName"))
      writer.uint32(50).string(message.professionalName);
     if (message.gender != null && $Object.hasOwnProperty.call(message, "gender"))
      writer.uint32(56).int32(message.gender);
     if (message.currentAffiliation != null && $Object.hasOwnProperty.call(message, "currentAffiliation"))
      $root.cvn.identity.details.Affiliation.encode(message.currentAffiliation, writer.uint32(66).fork(), _depth + 1).ldelim();
     if (message.affiliations != null && message.affiliations.length)
      for (let i = 0; i < message.affiliations.length; ++i)
       $root.cvn.identity.details.Affiliation.encode(message.affiliations[i], writer.uint32(74).fork(), _depth + 1).ldelim();
     if (message.specialties != null && message.specialties.length)
      for (let i = 0; i < message.specialties.length; ++i)
       $root.cvn.identity.details.Specialty.encode(message.specialties[i], writer.uint32(82).fork(), _depth + 1).ldelim();
     if (message.emails != null && message.emails.length)
      for (let i = 0; i < message.emails.length; ++i)
       $root.cvn.identity.contact.EmailAddress.encode(message.emails[i], writer.uint32(90).fork(), _depth + 1).ldelim();
     if (message.phoneNumbers != null && message.phoneNumbers.length)
      for (let i = 0; i < message.phoneNumbers.length; ++i)
       $root.cvn.identity.contact.PhoneNumber.encode(message.phoneNumbers[i], writer.uint32(98).fork(), _depth + 1).ldelim();
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo"))
      $root.cvn.identity.details.Photo.encode(message.photo, writer.uint32(106).fork(), _depth + 1).ldelim();
     if (message.ovhs != null && message.ovhs.length)
      for (let i = 0; i < message.ovhs.length; ++i)
       $root.cvn.base.ObjectViewHash.encode(message.ovhs[i], writer.uint32(114).fork(), _depth + 1).ldelim();
     if (message.impactLevel != null && $Object.hasOwnProperty.call(message, "impactLevel"))
      writer.uint32(125).float(message.impactLevel);
     if (message.totalImpact != null && $Object.hasOwnProperty.call(message, "totalImpact"))
      writer.uint32(133).float(message.totalImpact);
     if (message.impactTitle != null && $Object.hasOwnProperty.call(message, "impactTitle"))
      writer.uint32(138).string(message.impactTitle);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    User.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    User.decode = function (reader, length, _end, _depth, _target) {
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
     message = _target || new $root.cvn.identity.user.User();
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
        message.isrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.isrl);
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.updatedAt = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.updatedAt);
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.firstName = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        message.lastName = reader.string();
        continue;
       }
      case 5: {
        if (wireType !== 2)
         break;
        message.fullName = reader.string();
        continue;
       }
      case 6: {
        if (wireType !== 2)
         break;
        message.professionalName = reader.string();
        continue;
       }
      case 7: {
        if (wireType !== 0)
         break;
        message.gender = reader.int32();
        continue;
       }
      case 8: {
        if (wireType !== 2)
         break;
        message.currentAffiliation = $root.cvn.identity.details.Affiliation.decode(reader, reader.size(), $undefined, _depth + 1, message.currentAffiliation);
        continue;
       }
      case 9: {
        if (wireType !== 2)
         break;
        if (!(message.affiliations && message.affiliations.length))
         message.affiliations = [];
        message.affiliations.push($root.cvn.identity.details.Affiliation.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 10: {
        if (wireType !== 2)
         break;
        if (!(message.specialties && message.specialties.length))
         message.specialties = [];
        message.specialties.push($root.cvn.identity.details.Specialty.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 11: {
        if (wireType !== 2)
         break;
        if (!(message.emails && message.emails.length))
         message.emails = [];
        message.emails.push($root.cvn.identity.contact.EmailAddress.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 12: {
        if (wireType !== 2)
         break;
        if (!(message.phoneNumbers && message.phoneNumbers.length))
         message.phoneNumbers = [];
        message.phoneNumbers.push($root.cvn.identity.contact.PhoneNumber.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 13: {
        if (wireType !== 2)
         break;
        message.photo = $root.cvn.identity.details.Photo.decode(reader, reader.size(), $undefined, _depth + 1, message.photo);
        continue;
       }
      case 14: {
        if (wireType !== 2)
         break;
        if (!(message.ovhs && message.ovhs.length))
         message.ovhs = [];
        message.ovhs.push($root.cvn.base.ObjectViewHash.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 15: {
        if (wireType !== 5)
         break;
        message.impactLevel = reader.float();
        continue;
       }
      case 16: {
        if (wireType !== 5)
         break;
        message.totalImpact = reader.float();
        continue;
       }
      case 17: {
        if (wireType !== 2)
         break;
        message.impactTitle = reader.string();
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

    User.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    User.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl")) {
      let error = $root.cvn.base.ISRL.verify(message.isrl, _depth + 1);
      if (error)
       return "isrl." + error;
     }
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt")) {
      let error = $root.google.protobuf.Timestamp.verify(message.updatedAt, _depth + 1);
      if (error)
       return "updatedAt." + error;
     }
     if (message.firstName != null && $Object.hasOwnProperty.call(message, "firstName"))
      if (!$util.isString(message.firstName))
       return "firstName: string expected";
     if (message.lastName != null && $Object.hasOwnProperty.call(message, "lastName"))
      if (!$util.isString(message.lastName))
       return "lastName: string expected";
     if (message.fullName != null && $Object.hasOwnProperty.call(message, "fullName"))
      if (!$util.isString(message.fullName))
       return "fullName: string expected";
     if (message.professionalName != null && $Object.hasOwnProperty.call(message, "professionalName"))
      if (!$util.isString(message.professionalName))
       return "professionalName: string expected";
     if (message.gender != null && $Object.hasOwnProperty.call(message, "gender"))
      switch (message.gender) {
      default:
       return "gender: enum value expected";
      case 0:
      case 1:
      case 2:
      case 3:
       break;
      }
     if (message.currentAffiliation != null && $Object.hasOwnProperty.call(message, "currentAffiliation")) {
      let error = $root.cvn.identity.details.Affiliation.verify(message.currentAffiliation, _depth + 1);
      if (error)
       return "currentAffiliation." + error;
     }
     if (message.affiliations != null && $Object.hasOwnProperty.call(message, "affiliations")) {
      if (!$Array.isArray(message.affiliations))
       return "affiliations: array expected";
      for (let i = 0; i < message.affiliations.length; ++i) {
       let error = $root.cvn.identity.details.Affiliation.verify(message.affiliations[i], _depth + 1);
       if (error)
        return "affiliations." + error;
      }
     }
     if (message.specialties != null && $Object.hasOwnProperty.call(message, "specialties")) {
      if (!$Array.isArray(message.specialties))
       return "specialties: array expected";
      for (let i = 0; i < message.specialties.length; ++i) {
       let error = $root.cvn.identity.details.Specialty.verify(message.specialties[i], _depth + 1);
       if (error)
        return "specialties." + error;
      }
     }
     if (message.emails != null && $Object.hasOwnProperty.call(message, "emails")) {
      if (!$Array.isArray(message.emails))
       return "emails: array expected";
      for (let i = 0; i < message.emails.length; ++i) {
       let error = $root.cvn.identity.contact.EmailAddress.verify(message.emails[i], _depth + 1);
       if (error)
        return "emails." + error;
      }
     }
     if (message.phoneNumbers != null && $Object.hasOwnProperty.call(message, "phoneNumbers")) {
      if (!$Array.isArray(message.phoneNumbers))
       return "phoneNumbers: array expected";
      for (let i = 0; i < message.phoneNumbers.length; ++i) {
       let error = $root.cvn.identity.contact.PhoneNumber.verify(message.phoneNumbers[i], _depth + 1);
       if (error)
        return "phoneNumbers." + error;
      }
     }
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo")) {
      let error = $root.cvn.identity.details.Photo.verify(message.photo, _depth + 1);
      if (error)
       return "photo." + error;
     }
     if (message.ovhs != null && $Object.hasOwnProperty.call(message, "ovhs")) {
      if (!$Array.isArray(message.ovhs))
       return "ovhs: array expected";
      for (let i = 0; i < message.ovhs.length; ++i) {
       let error = $root.cvn.base.ObjectViewHash.verify(message.ovhs[i], _depth + 1);
       if (error)
        return "ovhs." + error;
      }
     }
     if (message.impactLevel != null && $Object.hasOwnProperty.call(message, "impactLevel"))
      if (typeof message.impactLevel !== "number")
       return "impactLevel: number expected";
     if (message.totalImpact != null && $Object.hasOwnProperty.call(message, "totalImpact"))
      if (typeof message.totalImpact !== "number")
       return "totalImpact: number expected";
     if (message.impactTitle != null && $Object.hasOwnProperty.call(message, "impactTitle"))
      if (!$util.isString(message.impactTitle))
       return "impactTitle: string expected";
     return null;
    };

    User.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.identity.user.User)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.identity.user.User: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.identity.user.User();
     if (object.isrl != null) {
      if (!$util.isObject(object.isrl))
       throw $TypeError(".cvn.identity.user.User.isrl: object expected");
      message.isrl = $root.cvn.base.ISRL.fromObject(object.isrl, _depth + 1);
     }
     if (object.updatedAt != null) {
      if (!$util.isObject(object.updatedAt))
       throw $TypeError(".cvn.identity.user.User.updatedAt: object expected");
      message.updatedAt = $root.google.protobuf.Timestamp.fromObject(object.updatedAt, _depth + 1);
     }
     if (object.firstName != null)
      message.firstName = $String(object.firstName);
     if (object.lastName != null)
      message.lastName = $String(object.lastName);
     if (object.fullName != null)
      message.fullName = $String(object.fullName);
     if (object.professionalName != null)
      message.professionalName = $String(object.professionalName);
     switch (object.gender) {
     case "UNKNOWN":
     case 0:
      message.gender = 0;
      break;
     case "MALE":
     case 1:
      message.gender = 1;
      break;
     case "FEMALE":
     case 2:
      message.gender = 2;
      break;
     case "OTHER":
     case 3:
      message.gender = 3;
      break;
     default:
     }
     if (object.currentAffiliation != null) {
      if (!$util.isObject(object.currentAffiliation))
       throw $TypeError(".cvn.identity.user.User.currentAffiliation: object expected");
      message.currentAffiliation = $root.cvn.identity.details.Affiliation.fromObject(object.currentAffiliation, _depth + 1);
     }
     if (object.affiliations) {
      if (!$Array.isArray(object.affiliations))
       throw $TypeError(".cvn.identity.user.User.affiliations: array expected");
      message.affiliations = $Array(object.affiliations.length);
      for (let i = 0; i < object.affiliations.length; ++i) {
       if (!$util.isObject(object.affiliations[i]))
        throw $TypeError(".cvn.identity.user.User.affiliations: object expected");
       message.affiliations[i] = $root.cvn.identity.details.Affiliation.fromObject(object.affiliations[i], _depth + 1);
      }
     }
     if (object.specialties) {
      if (!$Array.isArray(object.specialties))
       throw $TypeError(".cvn.identity.user.User.specialties: array expected");
      message.specialties = $Array(object.specialties.length);
      for (let i = 0; i < object.specialties.length; ++i) {
       if (!$util.isObject(object.specialties[i]))
        throw $TypeError(".cvn.identity.user.User.specialties: object expected");
       message.specialties[i] = $root.cvn.identity.details.Specialty.fromObject(object.specialties[i], _depth + 1);
      }
     }
     if (object.emails) {
      if (!$Array.isArray(object.emails))
       throw $TypeError(".cvn.identity.user.User.emails: array expected");
      message.emails = $Array(object.emails.length);
      for (let i = 0; i < object.emails.length; ++i) {
       if (!$util.isObject(object.emails[i]))
        throw $TypeError(".cvn.identity.user.User.emails: object expected");
       message.emails[i] = $root.cvn.identity.contact.EmailAddress.fromObject(object.emails[i], _depth + 1);
      }
     }
     if (object.phoneNumbers) {
      if (!$Array.isArray(object.phoneNumbers))
       throw $TypeError(".cvn.identity.user.User.phoneNumbers: array expected");
      message.phoneNumbers = $Array(object.phoneNumbers.length);
      for (let i = 0; i < object.phoneNumbers.length; ++i) {
       if (!$util.isObject(object.phoneNumbers[i]))
        throw $TypeError(".cvn.identity.user.User.phoneNumbers: object expected");
       message.phoneNumbers[i] = $root.cvn.identity.contact.PhoneNumber.fromObject(object.phoneNumbers[i], _depth + 1);
      }
     }
     if (object.photo != null) {
      if (!$util.isObject(object.photo))
       throw $TypeError(".cvn.identity.user.User.photo: object expected");
      message.photo = $root.cvn.identity.details.Photo.fromObject(object.photo, _depth + 1);
     }
     if (object.ovhs) {
      if (!$Array.isArray(object.ovhs))
       throw $TypeError(".cvn.identity.user.User.ovhs: array expected");
      message.ovhs = $Array(object.ovhs.length);
      for (let i = 0; i < object.ovhs.length; ++i) {
       if (!$util.isObject(object.ovhs[i]))
        throw $TypeError(".cvn.identity.user.User.ovhs: object expected");
       message.ovhs[i] = $root.cvn.base.ObjectViewHash.fromObject(object.ovhs[i], _depth + 1);
      }
     }
     if (object.impactLevel != null)
      message.impactLevel = $Number(object.impactLevel);
     if (object.totalImpact != null)
      message.totalImpact = $Number(object.totalImpact);
     if (object.impactTitle != null)
      message.impactTitle = $String(object.impactTitle);
     return message;
    };

    User.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults) {
      object.affiliations = [];
      object.specialties = [];
      object.emails = [];
      object.phoneNumbers = [];
      object.ovhs = [];
     }
     if (options.defaults) {
      object.isrl = null;
      object.updatedAt = null;
      object.firstName = "";
      object.lastName = "";
      object.fullName = "";
      object.professionalName = "";
      object.gender = options.enums === $String ? "UNKNOWN" : 0;
      object.currentAffiliation = null;
      object.photo = null;
      object.impactLevel = 0;
      object.totalImpact = 0;
      object.impactTitle = "";
     }
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      object.isrl = $root.cvn.base.ISRL.toObject(message.isrl, options, _depth + 1);
     if (message.updatedAt != null && $Object.hasOwnProperty.call(message, "updatedAt"))
      object.updatedAt = $root.google.protobuf.Timestamp.toObject(message.updatedAt, options, _depth + 1);
     if (message.firstName != null && $Object.hasOwnProperty.call(message, "firstName"))
      object.firstName = message.firstName;
     if (message.lastName != null && $Object.hasOwnProperty.call(message, "lastName"))
      object.lastName = message.lastName;
     if (message.fullName != null && $Object.hasOwnProperty.call(message, "fullName"))
      object.fullName = message.fullName;
     if (message.professionalName != null && $Object.hasOwnProperty.call(message, "professionalName"))
      object.professionalName = message.professionalName;
     if (message.gender != null && $Object.hasOwnProperty.call(message, "gender"))
      object.gender = options.enums === $String ? $root.cvn.identity.enums.Sex[message.gender] : message.gender;
     if (message.currentAffiliation != null && $Object.hasOwnProperty.call(message, "currentAffiliation"))
      object.currentAffiliation = $root.cvn.identity.details.Affiliation.toObject(message.currentAffiliation, options, _depth + 1);
     if (message.affiliations && message.affiliations.length) {
      object.affiliations = $Array(message.affiliations.length);
      for (let j = 0; j < message.affiliations.length; ++j)
       object.affiliations[j] = $root.cvn.identity.details.Affiliation.toObject(message.affiliations[j], options, _depth + 1);
     }
     if (message.specialties && message.specialties.length) {
      object.specialties = $Array(message.specialties.length);
      for (let j = 0; j < message.specialties.length; ++j)
       object.specialties[j] = $root.cvn.identity.details.Specialty.toObject(message.specialties[j], options, _depth + 1);
     }
     if (message.emails && message.emails.length) {
      object.emails = $Array(message.emails.length);
      for (let j = 0; j < message.emails.length; ++j)
       object.emails[j] = $root.cvn.identity.contact.EmailAddress.toObject(message.emails[j], options, _depth + 1);
     }
     if (message.phoneNumbers && message.phoneNumbers.length) {
      object.phoneNumbers = $Array(message.phoneNumbers.length);
      for (let j = 0; j < message.phoneNumbers.length; ++j)
       object.phoneNumbers[j] = $root.cvn.identity.contact.PhoneNumber.toObject(message.phoneNumbers[j], options, _depth + 1);
     }
     if (message.photo != null && $Object.hasOwnProperty.call(message, "photo"))
      object.photo = $root.cvn.identity.details.Photo.toObject(message.photo, options, _depth + 1);
     if (message.ovhs && message.ovhs.length) {
      object.ovhs = $Array(message.ovhs.length);
      for (let j = 0; j < message.ovhs.length; ++j)
       object.ovhs[j] = $root.cvn.base.ObjectViewHash.toObject(message.ovhs[j], options, _depth + 1);
     }
     if (message.impactLevel != null && $Object.hasOwnProperty.call(message, "impactLevel"))
      object.impactLevel = options.json && !$isFinite(message.impactLevel) ? $String(message.impactLevel) : message.impactLevel;
     if (message.totalImpact != null && $Object.hasOwnProperty.call(message, "totalImpact"))
      object.totalImpact = options.json && !$isFinite(message.totalImpact) ? $String(message.totalImpact) : message.totalImpact;
     if (message.impactTitle != null && $Object.hasOwnProperty.call(message, "impactTitle"))
      object.impactTitle = message.impactTitle;
     return object;
    };

    User.prototype.toJSON = function() {
     return User.toObject(this, $protobuf.util.toJSONOptions);
    };

    return User;
   })();

   return user;
  })();

  return identity;
 })();

 cvn.item = (function() {

  const item = {};

  item.membership = (function() {

   const membership = {};

   membership.ItemMembership = (function() {

    const ItemMembership = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    ItemMembership.prototype.isrl = null;
    ItemMembership.prototype.itemIsrl = null;
    ItemMembership.prototype.memberIsrl = null;

    ItemMembership.create = function(properties) {
     return new ItemMembership(properties);
    };

    ItemMembership.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      $root.cvn.base.ISRL.encode(message.isrl, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.itemIsrl != null && $Object.hasOwnProperty.call(message, "itemIsrl"))
      $root.cvn.base.ISRL.encode(message.itemIsrl, writer.uint32(18).fork(), _depth + 1).ldelim();
     if (message.memberIsrl != null && $Object.hasOwnProperty.call(message, "memberIsrl"))
      $root.cvn.base.ISRL.encode(message.memberIsrl, writer.uint32(26).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    ItemMembership.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    ItemMembership.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.item.membership.ItemMembership();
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
        message.isrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.isrl);
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.itemIsrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.itemIsrl);
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.memberIsrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.memberIsrl);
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

    ItemMembership.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    ItemMembership.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl")) {
      let error = $root.cvn.base.ISRL.verify(message.isrl, _depth + 1);
      if (error)
       return "isrl." + error;
     }
     if (message.itemIsrl != null && $Object.hasOwnProperty.call(message, "itemIsrl")) {
      let error = $root.cvn.base.ISRL.verify(message.itemIsrl, _depth + 1);
      if (error)
       return "itemIsrl." + error;
     }
     if (message.memberIsrl != null && $Object.hasOwnProperty.call(message, "memberIsrl")) {
      let error = $root.cvn.base.ISRL.verify(message.memberIsrl, _depth + 1);
      if (error)
       return "memberIsrl." + error;
     }
     return null;
    };

    ItemMembership.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.item.membership.ItemMembership)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.item.membership.ItemMembership: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.item.membership.ItemMembership();
     if (object.isrl != null) {
      if (!$util.isObject(object.isrl))
       throw $TypeError(".cvn.item.membership.ItemMembership.isrl: object expected");
      message.isrl = $root.cvn.base.ISRL.fromObject(object.isrl, _depth + 1);
     }
     if (object.itemIsrl != null) {
      if (!$util.isObject(object.itemIsrl))
       throw $TypeError(".cvn.item.membership.ItemMembership.itemIsrl: object expected");
      message.itemIsrl = $root.cvn.base.ISRL.fromObject(object.itemIsrl, _depth + 1);
     }
     if (object.memberIsrl != null) {
      if (!$util.isObject(object.memberIsrl))
       throw $TypeError(".cvn.item.membership.ItemMembership.memberIsrl: object expected");
      message.memberIsrl = $root.cvn.base.ISRL.fromObject(object.memberIsrl, _depth + 1);
     }
     return message;
    };

    ItemMembership.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.isrl = null;
      object.itemIsrl = null;
      object.memberIsrl = null;
     }
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      object.isrl = $root.cvn.base.ISRL.toObject(message.isrl, options, _depth + 1);
     if (message.itemIsrl != null && $Object.hasOwnProperty.call(message, "itemIsrl"))
      object.itemIsrl = $root.cvn.base.ISRL.toObject(message.itemIsrl, options, _depth + 1);
     if (message.memberIsrl != null && $Object.hasOwnProperty.call(message, "memberIsrl"))
      object.memberIsrl = $root.cvn.base.ISRL.toObject(message.memberIsrl, options, _depth + 1);
     return object;
    };

    ItemMembership.prototype.toJSON = function() {
     return ItemMembership.toObject(this, $protobuf.util.toJSONOptions);
    };

    return ItemMembership;
   })();

   return membership;
  })();

  item.note = (function() {

   const note = {};

   note.template = (function() {

    const template = {};

    template.TemplateContainerBatch = (function() {

     const TemplateContainerBatch = function (properties) {
      this.batch = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     TemplateContainerBatch.prototype.version = 0;
     TemplateContainerBatch.prototype.dataFormatVersion = 0;
     TemplateContainerBatch.prototype.dataFormatSubversion = 0;
     TemplateContainerBatch.prototype.batch = $util.emptyArray;

     TemplateContainerBatch.create = function(properties) {
      return new TemplateContainerBatch(properties);
     };

     TemplateContainerBatch.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
       writer.uint32(8).uint32(message.version);
      if (message.dataFormatVersion != null && $Object.hasOwnProperty.call(message, "dataFormatVersion"))
       writer.uint32(16).uint32(message.dataFormatVersion);
      if (message.dataFormatSubversion != null && $Object.hasOwnProperty.call(message, "dataFormatSubversion"))
       writer.uint32(24).uint32(message.dataFormatSubversion);
      if (message.batch != null && message.batch.length)
       for (let i = 0; i < message.batch.length; ++i)
        $root.cvn.item.note.template.TemplateContainer.encode(message.batch[i], writer.uint32(34).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     TemplateContainerBatch.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     TemplateContainerBatch.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.item.note.template.TemplateContainerBatch();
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
         if (wireType !== 0)
          break;
         message.version = reader.uint32();
         continue;
        }
       case 2: {
         if (wireType !== 0)
          break;
         message.dataFormatVersion = reader.uint32();
         continue;
        }
       case 3: {
         if (wireType !== 0)
          break;
         message.dataFormatSubversion = reader.uint32();
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         if (!(message.batch && message.batch.length))
          message.batch = [];
         message.batch.push($root.cvn.item.note.template.TemplateContainer.decode(reader, reader.size(), $undefined, _depth + 1));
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

     TemplateContainerBatch.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     TemplateContainerBatch.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
       if (!$util.isInteger(message.version))
        return "version: integer expected";
      if (message.dataFormatVersion != null && $Object.hasOwnProperty.call(message, "dataFormatVersion"))
       if (!$util.isInteger(message.dataFormatVersion))
        return "dataFormatVersion: integer expected";
      if (message.dataFormatSubversion != null && $Object.hasOwnProperty.call(message, "dataFormatSubversion"))
       if (!$util.isInteger(message.dataFormatSubversion))
        return "dataFormatSubversion: integer expected";
      if (message.batch != null && $Object.hasOwnProperty.call(message, "batch")) {
       if (!$Array.isArray(message.batch))
        return "batch: array expected";
       for (let i = 0; i < message.batch.length; ++i) {
        let error = $root.cvn.item.note.template.TemplateContainer.verify(message.batch[i], _depth + 1);
        if (error)
         return "batch." + error;
       }
      }
      return null;
     };

     TemplateContainerBatch.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.item.note.template.TemplateContainerBatch)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.item.note.template.TemplateContainerBatch: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.item.note.template.TemplateContainerBatch();
      if (object.version != null)
       message.version = object.version >>> 0;
      if (object.dataFormatVersion != null)
       message.dataFormatVersion = object.dataFormatVersion >>> 0;
      if (object.dataFormatSubversion != null)
       message.dataFormatSubversion = object.dataFormatSubversion >>> 0;
      if (object.batch) {
       if (!$Array.isArray(object.batch))
        throw $TypeError(".cvn.item.note.template.TemplateContainerBatch.batch: array expected");
       message.batch = $Array(object.batch.length);
       for (let i = 0; i < object.batch.length; ++i) {
        if (!$util.isObject(object.batch[i]))
         throw $TypeError(".cvn.item.note.template.TemplateContainerBatch.batch: object expected");
        message.batch[i] = $root.cvn.item.note.template.TemplateContainer.fromObject(object.batch[i], _depth + 1);
       }
      }
      return message;
     };

     TemplateContainerBatch.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults)
       object.batch = [];
      if (options.defaults) {
       object.version = 0;
       object.dataFormatVersion = 0;
       object.dataFormatSubversion = 0;
      }
      if (message.version != null && $Object.hasOwnProperty.call(message, "version"))
       object.version = message.version;
      if (message.dataFormatVersion != null && $Object.hasOwnProperty.call(message, "dataFormatVersion"))
       object.dataFormatVersion = message.dataFormatVersion;
      if (message.dataFormatSubversion != null && $Object.hasOwnProperty.call(message, "dataFormatSubversion"))
       object.dataFormatSubversion = message.dataFormatSubversion;
      if (message.batch && message.batch.length) {
       object.batch = $Array(message.batch.length);
       for (let j = 0; j < message.batch.length; ++j)
        object.batch[j] = $root.cvn.item.note.template.TemplateContainer.toObject(message.batch[j], options, _depth + 1);
      }
      return object;
     };

     TemplateContainerBatch.prototype.toJSON = function() {
      return TemplateContainerBatch.toObject(this, $protobuf.util.toJSONOptions);
     };

     return TemplateContainerBatch;
    })();

    template.TemplateContainer = (function() {

     const TemplateContainer = function (properties) {
      this.cursorPositions = [];
      this.tags = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     TemplateContainer.prototype.name = "";
     TemplateContainer.prototype.tree = null;
     TemplateContainer.prototype.cursorPositions = $util.emptyArray;
     TemplateContainer.prototype.tags = $util.emptyArray;
     TemplateContainer.prototype.description = "";
     TemplateContainer.prototype.thumbnail = $util.newBuffer([]);

     TemplateContainer.create = function(properties) {
      return new TemplateContainer(properties);
     };

     TemplateContainer.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       writer.uint32(10).string(message.name);
      if (message.tree != null && $Object.hasOwnProperty.call(message, "tree"))
       $root.cvn.item.note.template.TemplateTreeNode.encode(message.tree, writer.uint32(18).fork(), _depth + 1).ldelim();
      if (message.cursorPositions != null && message.cursorPositions.length)
       for (let i = 0; i < message.cursorPositions.length; ++i)
        $root.cvn.item.note.template.CursorPosition.encode(message.cursorPositions[i], writer.uint32(802).fork(), _depth + 1).ldelim();
      if (message.tags != null && message.tags.length)
       for (let i = 0; i < message.tags.length; ++i)
        writer.uint32(810).string(message.tags[i]);
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       writer.uint32(818).string(message.description);
      if (message.thumbnail != null && $Object.hasOwnProperty.call(message, "thumbnail"))
       writer.uint32(826).bytes(message.thumbnail);
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     TemplateContainer.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     TemplateContainer.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.item.note.template.TemplateContainer();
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
         message.name = reader.string();
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.tree = $root.cvn.item.note.template.TemplateTreeNode.decode(reader, reader.size(), $undefined, _depth + 1, message.tree);
         continue;
        }
       case 100: {
         if (wireType !== 2)
          break;
         if (!(message.cursorPositions && message.cursorPositions.length))
          message.cursorPositions = [];
         message.cursorPositions.push($root.cvn.item.note.template.CursorPosition.decode(reader, reader.size(), $undefined, _depth + 1));
         continue;
        }
       case 101: {
         if (wireType !== 2)
          break;
         if (!(message.tags && message.tags.length))
          message.tags = [];
         message.tags.push(reader.string());
         continue;
        }
       case 102: {
         if (wireType !== 2)
          break;
         message.description = reader.string();
         continue;
        }
       case 103: {
         if (wireType !== 2)
          break;
         message.thumbnail = reader.bytes();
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

     TemplateContainer.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     TemplateContainer.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       if (!$util.isString(message.name))
        return "name: string expected";
      if (message.tree != null && $Object.hasOwnProperty.call(message, "tree")) {
       let error = $root.cvn.item.note.template.TemplateTreeNode.verify(message.tree, _depth + 1);
       if (error)
        return "tree." + error;
      }
      if (message.cursorPositions != null && $Object.hasOwnProperty.call(message, "cursorPositions")) {
       if (!$Array.isArray(message.cursorPositions))
        return "cursorPositions: array expected";
       for (let i = 0; i < message.cursorPositions.length; ++i) {
        let error = $root.cvn.item.note.template.CursorPosition.verify(message.cursorPositions[i], _depth + 1);
        if (error)
         return "cursorPositions." + error;
       }
      }
      if (message.tags != null && $Object.hasOwnProperty.call(message, "tags")) {
       if (!$Array.isArray(message.tags))
        return "tags: array expected";
       for (let i = 0; i < message.tags.length; ++i)
        if (!$util.isString(message.tags[i]))
         return "tags: string[] expected";
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       if (!$util.isString(message.description))
        return "description: string expected";
      if (message.thumbnail != null && $Object.hasOwnProperty.call(message, "thumbnail"))
       if (!(message.thumbnail && typeof message.thumbnail.length === "number" || $util.isString(message.thumbnail)))
        return "thumbnail: buffer expected";
      return null;
     };

     TemplateContainer.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.item.note.template.TemplateContainer)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.item.note.template.TemplateContainer: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.item.note.template.TemplateContainer();
      if (object.name != null)
       message.name = $String(object.name);
      if (object.tree != null) {
       if (!$util.isObject(object.tree))
        throw $TypeError(".cvn.item.note.template.TemplateContainer.tree: object expected");
       message.tree = $root.cvn.item.note.template.TemplateTreeNode.fromObject(object.tree, _depth + 1);
      }
      if (object.cursorPositions) {
       if (!$Array.isArray(object.cursorPositions))
        throw $TypeError(".cvn.item.note.template.TemplateContainer.cursorPositions: array expected");
       message.cursorPositions = $Array(object.cursorPositions.length);
       for (let i = 0; i < object.cursorPositions.length; ++i) {
        if (!$util.isObject(object.cursorPositions[i]))
         throw $TypeError(".cvn.item.note.template.TemplateContainer.cursorPositions: object expected");
        message.cursorPositions[i] = $root.cvn.item.note.template.CursorPosition.fromObject(object.cursorPositions[i], _depth + 1);
       }
      }
      if (object.tags) {
       if (!$Array.isArray(object.tags))
        throw $TypeError(".cvn.item.note.template.TemplateContainer.tags: array expected");
       message.tags = $Array(object.tags.length);
       for (let i = 0; i < object.tags.length; ++i)
        message.tags[i] = $String(object.tags[i]);
      }
      if (object.description != null)
       message.description = $String(object.description);
      if (object.thumbnail != null)
       if (typeof object.thumbnail === "string")
        $util.base64.decode(object.thumbnail.replace(/[-_]|=(?!=*$)/g, " "), message.thumbnail = $util.newBuffer($util.base64.length(object.thumbnail)), 0);
       else if (object.thumbnail.length > 0)
        message.thumbnail = object.thumbnail;
      return message;
     };

     TemplateContainer.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.cursorPositions = [];
       object.tags = [];
      }
      if (options.defaults) {
       object.name = "";
       object.tree = null;
       object.description = "";
       if (options.bytes === $String)
        object.thumbnail = "";
       else {
        object.thumbnail = [];
        if (options.bytes !== $Array)
         object.thumbnail = $util.newBuffer(object.thumbnail);
       }
      }
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       object.name = message.name;
      if (message.tree != null && $Object.hasOwnProperty.call(message, "tree"))
       object.tree = $root.cvn.item.note.template.TemplateTreeNode.toObject(message.tree, options, _depth + 1);
      if (message.cursorPositions && message.cursorPositions.length) {
       object.cursorPositions = $Array(message.cursorPositions.length);
       for (let j = 0; j < message.cursorPositions.length; ++j)
        object.cursorPositions[j] = $root.cvn.item.note.template.CursorPosition.toObject(message.cursorPositions[j], options, _depth + 1);
      }
      if (message.tags && message.tags.length) {
       object.tags = $Array(message.tags.length);
       for (let j = 0; j < message.tags.length; ++j)
        object.tags[j] = message.tags[j];
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       object.description = message.description;
      if (message.thumbnail != null && $Object.hasOwnProperty.call(message, "thumbnail"))
       object.thumbnail = options.bytes === $String ? $util.base64.encode(message.thumbnail, 0, message.thumbnail.length) : options.bytes === $Array ? $Array.prototype.slice.call(message.thumbnail) : message.thumbnail;
      return object;
     };

     TemplateContainer.prototype.toJSON = function() {
      return TemplateContainer.toObject(this, $protobuf.util.toJSONOptions);
     };

     return TemplateContainer;
    })();

    template.TemplateTreeNode = (function() {

     const TemplateTreeNode = function (properties) {
      this.children = [];
      this.data = {};
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     TemplateTreeNode.prototype.children = $util.emptyArray;
     TemplateTreeNode.prototype.data = $util.emptyObject;
     TemplateTreeNode.prototype.contentType = 0;
     TemplateTreeNode.prototype.text = "";

     let $oneOfFields;

     $Object.defineProperty(TemplateTreeNode.prototype, "content", {
      get: $util.oneOfGetter($oneOfFields = ["text"]),
      set: $util.oneOfSetter($oneOfFields)
     });

     TemplateTreeNode.create = function(properties) {
      return new TemplateTreeNode(properties);
     };

     TemplateTreeNode.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.children != null && message.children.length)
       for (let i = 0; i < message.children.length; ++i)
        $root.cvn.item.note.template.TemplateTreeNode.encode(message.children[i], writer.uint32(10).fork(), _depth + 1).ldelim();
      if (message.data != null && $Object.hasOwnProperty.call(message, "data"))
       for (let keys = $Object.keys(message.data), i = 0; i < keys.length; ++i)
        writer.uint32(18).fork().uint32(10).string(keys[i]).uint32(18).string(message.data[keys[i]]).ldelim();
      if (message.contentType != null && $Object.hasOwnProperty.call(message, "contentType"))
       writer.uint32(24).int32(message.contentType);
      if (message.text != null && $Object.hasOwnProperty.call(message, "text"))
       writer.uint32(34).string(message.text);
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     TemplateTreeNode.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     TemplateTreeNode.decode = function (reader, length, _end, _depth, _target) {
      if (!(reader instanceof $Reader))
       reader = $Reader.create(reader);
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $Reader.recursionLimit)
       throw $Error("max depth exceeded");
      let end, message, key, value;
      if (length === $undefined)
       end = reader.len;
      else {
       end = reader.pos + length;
       if (end > reader.len)
        throw $RangeError("index out of range");
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.item.note.template.TemplateTreeNode();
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
         if (!(message.children && message.children.length))
          message.children = [];
         message.children.push($root.cvn.item.note.template.TemplateTreeNode.decode(reader, reader.size(), $undefined, _depth + 1));
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         if (message.data === $util.emptyObject)
          message.data = {};
         let end2 = reader.size() + reader.pos;
         if (end2 > reader.len)
          throw $RangeError("index out of range");
         reader.len = end2;
         key = "";
         value = "";
         while (reader.pos < end2) {
          let tag2 = reader.tag();
          wireType = tag2 & 7;
          switch (tag2 >>>= 3) {
          case 1:
           if (wireType !== 2)
            break;
           key = reader.string();
           continue;
          case 2:
           if (wireType !== 2)
            break;
           value = reader.string();
           continue;
          }
          reader.skipType(wireType, _depth, tag2);
         }
         if (reader.pos !== end2)
          throw $RangeError("index out of range");
         reader.len = end;
         if (key === "__proto__")
          $util.makeProp(message.data, key);
         message.data[key] = value;
         continue;
        }
       case 3: {
         if (wireType !== 0)
          break;
         message.contentType = reader.int32();
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         message.text = reader.string();
         message.content = "text";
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

     TemplateTreeNode.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     TemplateTreeNode.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      let properties = {};
      if (message.children != null && $Object.hasOwnProperty.call(message, "children")) {
       if (!$Array.isArray(message.children))
        return "children: array expected";
       for (let i = 0; i < message.children.length; ++i) {
        let error = $root.cvn.item.note.template.TemplateTreeNode.verify(message.children[i], _depth + 1);
        if (error)
         return "children." + error;
       }
      }
      if (message.data != null && $Object.hasOwnProperty.call(message, "data")) {
       if (!$util.isObject(message.data))
        return "data: object expected";
       let key = $Object.keys(message.data);
       for (let i = 0; i < key.length; ++i)
        if (!$util.isString(message.data[key[i]]))
         return "data: string{k:string} expected";
      }
      if (message.contentType != null && $Object.hasOwnProperty.call(message, "contentType"))
       switch (message.contentType) {
       default:
        return "contentType: enum value expected";
       case 0:
       case 2:
       case 50:
       case 51:
       case 102:
       case 150:
        break;
       }
      if (message.text != null && $Object.hasOwnProperty.call(message, "text")) {
       properties.content = 1;
       if (!$util.isString(message.text))
        return "text: string expected";
      }
      return null;
     };

     TemplateTreeNode.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.item.note.template.TemplateTreeNode)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.item.note.template.TemplateTreeNode: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.item.note.template.TemplateTreeNode();
      if (object.children) {
       if (!$Array.isArray(object.children))
        throw $TypeError(".cvn.item.note.template.TemplateTreeNode.children: array expected");
       message.children = $Array(object.children.length);
       for (let i = 0; i < object.children.length; ++i) {
        if (!$util.isObject(object.children[i]))
         throw $TypeError(".cvn.item.note.template.TemplateTreeNode.children: object expected");
        message.children[i] = $root.cvn.item.note.template.TemplateTreeNode.fromObject(object.children[i], _depth + 1);
       }
      }
      if (object.data) {
       if (!$util.isObject(object.data))
        throw $TypeError(".cvn.item.note.template.TemplateTreeNode.data: object expected");
       message.data = {};
       for (let keys = $Object.keys(object.data), i = 0; i < keys.length; ++i) {
        if (keys[i] === "__proto__")
         $util.makeProp(message.data, keys[i]);
        message.data[keys[i]] = $String(object.data[keys[i]]);
       }
      }
      switch (object.contentType) {
      case "UNKNOWN_NODE_CONTENT_TYPE":
      case 0:
       message.contentType = 0;
       break;
      case "TEXT":
      case 2:
       message.contentType = 2;
       break;
      case "TITLE":
      case 50:
       message.contentType = 50;
       break;
      case "FOREST":
      case 51:
       message.contentType = 51;
       break;
      case "PLACEHOLDER_TEXT":
      case 102:
       message.contentType = 102;
       break;
      case "PLACEHOLDER_TITLE":
      case 150:
       message.contentType = 150;
       break;
      default:
      }
      if (object.text != null)
       message.text = $String(object.text);
      return message;
     };

     TemplateTreeNode.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults)
       object.children = [];
      if (options.objects || options.defaults)
       object.data = {};
      if (options.defaults)
       object.contentType = options.enums === $String ? "UNKNOWN_NODE_CONTENT_TYPE" : 0;
      if (message.children && message.children.length) {
       object.children = $Array(message.children.length);
       for (let j = 0; j < message.children.length; ++j)
        object.children[j] = $root.cvn.item.note.template.TemplateTreeNode.toObject(message.children[j], options, _depth + 1);
      }
      let keys2;
      if (message.data && (keys2 = $Object.keys(message.data)).length) {
       object.data = {};
       for (let j = 0; j < keys2.length; ++j) {
        if (keys2[j] === "__proto__")
         $util.makeProp(object.data, keys2[j]);
        object.data[keys2[j]] = message.data[keys2[j]];
       }
      }
      if (message.contentType != null && $Object.hasOwnProperty.call(message, "contentType"))
       object.contentType = options.enums === $String ? $root.cvn.item.note.template.ContentType[message.contentType] : message.contentType;
      if (message.text != null && $Object.hasOwnProperty.call(message, "text")) {
       object.text = message.text;
       if (options.oneofs)
        object.content = "text";
      }
      return object;
     };

     TemplateTreeNode.prototype.toJSON = function() {
      return TemplateTreeNode.toObject(this, $protobuf.util.toJSONOptions);
     };

     return TemplateTreeNode;
    })();

    template.ContentType = (function() {
     const valuesById = $Object.create(null), values = $Object.create(valuesById);
     values[valuesById[0] = "UNKNOWN_NODE_CONTENT_TYPE"] = 0;
     values[valuesById[2] = "TEXT"] = 2;
     values[valuesById[50] = "TITLE"] = 50;
     values[valuesById[51] = "FOREST"] = 51;
     values[valuesById[102] = "PLACEHOLDER_TEXT"] = 102;
     values[valuesById[150] = "PLACEHOLDER_TITLE"] = 150;
     return values;
    })();

    template.CursorPosition = (function() {

     const CursorPosition = function (properties) {
      this.path = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     CursorPosition.prototype.path = $util.emptyArray;
     CursorPosition.prototype.contentIndex = 0;

     CursorPosition.create = function(properties) {
      return new CursorPosition(properties);
     };

     CursorPosition.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.path != null && message.path.length)
       writer.uint32(10).uint32s(message.path);
      if (message.contentIndex != null && $Object.hasOwnProperty.call(message, "contentIndex"))
       writer.uint32(16).uint32(message.contentIndex);
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     CursorPosition.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     CursorPosition.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.item.note.template.CursorPosition();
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
         if (wireType === 2) {
          if (!(message.path && message.path.length))
           message.path = [];
          reader.uint32s(message.path);
          continue;
         }
         if (wireType !== 0)
          break;
         if (!(message.path && message.path.length))
          message.path = [];
         message.path.push(reader.uint32());
         continue;
        }
       case 2: {
         if (wireType !== 0)
          break;
         message.contentIndex = reader.uint32();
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

     CursorPosition.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     CursorPosition.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.path != null && $Object.hasOwnProperty.call(message, "path")) {
       if (!$Array.isArray(message.path))
        return "path: array expected";
       for (let i = 0; i < message.path.length; ++i)
        if (!$util.isInteger(message.path[i]))
         return "path: integer[] expected";
      }
      if (message.contentIndex != null && $Object.hasOwnProperty.call(message, "contentIndex"))
       if (!$util.isInteger(message.contentIndex))
        return "contentIndex: integer expected";
      return null;
     };

     CursorPosition.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.item.note.template.CursorPosition)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.item.note.template.CursorPosition: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.item.note.template.CursorPosition();
      if (object.path) {
       if (!$Array.isArray(object.path))
        throw $TypeError(".cvn.item.note.template.CursorPosition.path: array expected");
       message.path = $Array(object.path.length);
       for (let i = 0; i < object.path.length; ++i)
        message.path[i] = object.path[i] >>> 0;
      }
      if (object.contentIndex != null)
       message.contentIndex = object.contentIndex >>> 0;
      return message;
     };

     CursorPosition.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults)
       object.path = [];
      if (options.defaults)
       object.contentIndex = 0;
      if (message.path && message.path.length) {
       object.path = $Array(message.path.length);
       for (let j = 0; j < message.path.length; ++j)
        object.path[j] = message.path[j];
      }
      if (message.contentIndex != null && $Object.hasOwnProperty.call(message, "contentIndex"))
       object.contentIndex = message.contentIndex;
      return object;
     };

     CursorPosition.prototype.toJSON = function() {
      return CursorPosition.toObject(this, $protobuf.util.toJSONOptions);
     };

     return CursorPosition;
    })();

    return template;
   })();

   return note;
  })();

  return item;
 })();

 cvn.ml = (function() {

  const ml = {};

  ml.text_prediction = (function() {

   const text_prediction = {};

   text_prediction.DadeZivizToken = (function() {

    const DadeZivizToken = function (properties) {
     this.nodePath = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    DadeZivizToken.prototype.displayName = "";
    DadeZivizToken.prototype.nodePath = $util.emptyArray;
    DadeZivizToken.prototype.prediction = "";
    DadeZivizToken.prototype.weight = 0;

    DadeZivizToken.create = function(properties) {
     return new DadeZivizToken(properties);
    };

    DadeZivizToken.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.displayName != null && $Object.hasOwnProperty.call(message, "displayName"))
      writer.uint32(10).string(message.displayName);
     if (message.nodePath != null && message.nodePath.length)
      for (let i = 0; i < message.nodePath.length; ++i)
       writer.uint32(18).string(message.nodePath[i]);
     if (message.prediction != null && $Object.hasOwnProperty.call(message, "prediction"))
      writer.uint32(26).string(message.prediction);
     if (message.weight != null && $Object.hasOwnProperty.call(message, "weight"))
      writer.uint32(37).float(message.weight);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    DadeZivizToken.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    DadeZivizToken.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.ml.text_prediction.DadeZivizToken();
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
        message.displayName = reader.string();
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        if (!(message.nodePath && message.nodePath.length))
         message.nodePath = [];
        message.nodePath.push(reader.string());
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.prediction = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 5)
         break;
        message.weight = reader.float();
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

    DadeZivizToken.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    DadeZivizToken.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.displayName != null && $Object.hasOwnProperty.call(message, "displayName"))
      if (!$util.isString(message.displayName))
       return "displayName: string expected";
     if (message.nodePath != null && $Object.hasOwnProperty.call(message, "nodePath")) {
      if (!$Array.isArray(message.nodePath))
       return "nodePath: array expected";
      for (let i = 0; i < message.nodePath.length; ++i)
       if (!$util.isString(message.nodePath[i]))
        return "nodePath: string[] expected";
     }
     if (message.prediction != null && $Object.hasOwnProperty.call(message, "prediction"))
      if (!$util.isString(message.prediction))
       return "prediction: string expected";
     if (message.weight != null && $Object.hasOwnProperty.call(message, "weight"))
      if (typeof message.weight !== "number")
       return "weight: number expected";
     return null;
    };

    DadeZivizToken.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.ml.text_prediction.DadeZivizToken)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.ml.text_prediction.DadeZivizToken: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.ml.text_prediction.DadeZivizToken();
     if (object.displayName != null)
      message.displayName = $String(object.displayName);
     if (object.nodePath) {
      if (!$Array.isArray(object.nodePath))
       throw $TypeError(".cvn.ml.text_prediction.DadeZivizToken.nodePath: array expected");
      message.nodePath = $Array(object.nodePath.length);
      for (let i = 0; i < object.nodePath.length; ++i)
       message.nodePath[i] = $String(object.nodePath[i]);
     }
     if (object.prediction != null)
      message.prediction = $String(object.prediction);
     if (object.weight != null)
      message.weight = $Number(object.weight);
     return message;
    };

    DadeZivizToken.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults)
      object.nodePath = [];
     if (options.defaults) {
      object.displayName = "";
      object.prediction = "";
      object.weight = 0;
     }
     if (message.displayName != null && $Object.hasOwnProperty.call(message, "displayName"))
      object.displayName = message.displayName;
     if (message.nodePath && message.nodePath.length) {
      object.nodePath = $Array(message.nodePath.length);
      for (let j = 0; j < message.nodePath.length; ++j)
       object.nodePath[j] = message.nodePath[j];
     }
     if (message.prediction != null && $Object.hasOwnProperty.call(message, "prediction"))
      object.prediction = message.prediction;
     if (message.weight != null && $Object.hasOwnProperty.call(message, "weight"))
      object.weight = options.json && !$isFinite(message.weight) ? $String(message.weight) : message.weight;
     return object;
    };

    DadeZivizToken.prototype.toJSON = function() {
     return DadeZivizToken.toObject(this, $protobuf.util.toJSONOptions);
    };

    return DadeZivizToken;
   })();

   text_prediction.DadeZivizTokenBatch = (function() {

    const DadeZivizTokenBatch = function (properties) {
     this.batch = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    DadeZivizTokenBatch.prototype.batch = $util.emptyArray;

    DadeZivizTokenBatch.create = function(properties) {
     return new DadeZivizTokenBatch(properties);
    };

    DadeZivizTokenBatch.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.batch != null && message.batch.length)
      for (let i = 0; i < message.batch.length; ++i)
       $root.cvn.ml.text_prediction.DadeZivizToken.encode(message.batch[i], writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    DadeZivizTokenBatch.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    DadeZivizTokenBatch.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.ml.text_prediction.DadeZivizTokenBatch();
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
        if (!(message.batch && message.batch.length))
         message.batch = [];
        message.batch.push($root.cvn.ml.text_prediction.DadeZivizToken.decode(reader, reader.size(), $undefined, _depth + 1));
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

    DadeZivizTokenBatch.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    DadeZivizTokenBatch.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.batch != null && $Object.hasOwnProperty.call(message, "batch")) {
      if (!$Array.isArray(message.batch))
       return "batch: array expected";
      for (let i = 0; i < message.batch.length; ++i) {
       let error = $root.cvn.ml.text_prediction.DadeZivizToken.verify(message.batch[i], _depth + 1);
       if (error)
        return "batch." + error;
      }
     }
     return null;
    };

    DadeZivizTokenBatch.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.ml.text_prediction.DadeZivizTokenBatch)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.ml.text_prediction.DadeZivizTokenBatch: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.ml.text_prediction.DadeZivizTokenBatch();
     if (object.batch) {
      if (!$Array.isArray(object.batch))
       throw $TypeError(".cvn.ml.text_prediction.DadeZivizTokenBatch.batch: array expected");
      message.batch = $Array(object.batch.length);
      for (let i = 0; i < object.batch.length; ++i) {
       if (!$util.isObject(object.batch[i]))
        throw $TypeError(".cvn.ml.text_prediction.DadeZivizTokenBatch.batch: object expected");
       message.batch[i] = $root.cvn.ml.text_prediction.DadeZivizToken.fromObject(object.batch[i], _depth + 1);
      }
     }
     return message;
    };

    DadeZivizTokenBatch.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults)
      object.batch = [];
     if (message.batch && message.batch.length) {
      object.batch = $Array(message.batch.length);
      for (let j = 0; j < message.batch.length; ++j)
       object.batch[j] = $root.cvn.ml.text_prediction.DadeZivizToken.toObject(message.batch[j], options, _depth + 1);
     }
     return object;
    };

    DadeZivizTokenBatch.prototype.toJSON = function() {
     return DadeZivizTokenBatch.toObject(this, $protobuf.util.toJSONOptions);
    };

    return DadeZivizTokenBatch;
   })();

   return text_prediction;
  })();

  return ml;
 })();

 cvn.ontology = (function() {

  const ontology = {};

  ontology.entity = (function() {

   const entity = {};

   entity.metadata = (function() {

    const metadata = {};

    metadata.CcsMapping = (function() {

     const CcsMapping = function (properties) {
      this.singleCategoryIcd_10 = [];
      this.multiLevel_1Icd_10 = [];
      this.multiLevel_2Icd_10 = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     CcsMapping.prototype.singleCategoryIcd_10 = $util.emptyArray;
     CcsMapping.prototype.multiLevel_1Icd_10 = $util.emptyArray;
     CcsMapping.prototype.multiLevel_2Icd_10 = $util.emptyArray;

     CcsMapping.create = function(properties) {
      return new CcsMapping(properties);
     };

     CcsMapping.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.singleCategoryIcd_10 != null && message.singleCategoryIcd_10.length)
       for (let i = 0; i < message.singleCategoryIcd_10.length; ++i)
        writer.uint32(10).string(message.singleCategoryIcd_10[i]);
      if (message.multiLevel_1Icd_10 != null && message.multiLevel_1Icd_10.length)
       for (let i = 0; i < message.multiLevel_1Icd_10.length; ++i)
        writer.uint32(18).string(message.multiLevel_1Icd_10[i]);
      if (message.multiLevel_2Icd_10 != null && message.multiLevel_2Icd_10.length)
       for (let i = 0; i < message.multiLevel_2Icd_10.length; ++i)
        writer.uint32(26).string(message.multiLevel_2Icd_10[i]);
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     CcsMapping.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     CcsMapping.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.metadata.CcsMapping();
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
         if (!(message.singleCategoryIcd_10 && message.singleCategoryIcd_10.length))
          message.singleCategoryIcd_10 = [];
         message.singleCategoryIcd_10.push(reader.string());
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         if (!(message.multiLevel_1Icd_10 && message.multiLevel_1Icd_10.length))
          message.multiLevel_1Icd_10 = [];
         message.multiLevel_1Icd_10.push(reader.string());
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         if (!(message.multiLevel_2Icd_10 && message.multiLevel_2Icd_10.length))
          message.multiLevel_2Icd_10 = [];
         message.multiLevel_2Icd_10.push(reader.string());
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

     CcsMapping.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     CcsMapping.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.singleCategoryIcd_10 != null && $Object.hasOwnProperty.call(message, "singleCategoryIcd_10")) {
       if (!$Array.isArray(message.singleCategoryIcd_10))
        return "singleCategoryIcd_10: array expected";
       for (let i = 0; i < message.singleCategoryIcd_10.length; ++i)
        if (!$util.isString(message.singleCategoryIcd_10[i]))
         return "singleCategoryIcd_10: string[] expected";
      }
      if (message.multiLevel_1Icd_10 != null && $Object.hasOwnProperty.call(message, "multiLevel_1Icd_10")) {
       if (!$Array.isArray(message.multiLevel_1Icd_10))
        return "multiLevel_1Icd_10: array expected";
       for (let i = 0; i < message.multiLevel_1Icd_10.length; ++i)
        if (!$util.isString(message.multiLevel_1Icd_10[i]))
         return "multiLevel_1Icd_10: string[] expected";
      }
      if (message.multiLevel_2Icd_10 != null && $Object.hasOwnProperty.call(message, "multiLevel_2Icd_10")) {
       if (!$Array.isArray(message.multiLevel_2Icd_10))
        return "multiLevel_2Icd_10: array expected";
       for (let i = 0; i < message.multiLevel_2Icd_10.length; ++i)
        if (!$util.isString(message.multiLevel_2Icd_10[i]))
         return "multiLevel_2Icd_10: string[] expected";
      }
      return null;
     };

     CcsMapping.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.metadata.CcsMapping)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.metadata.CcsMapping: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.metadata.CcsMapping();
      if (object.singleCategoryIcd_10) {
       if (!$Array.isArray(object.singleCategoryIcd_10))
        throw $TypeError(".cvn.ontology.entity.metadata.CcsMapping.singleCategoryIcd_10: array expected");
       message.singleCategoryIcd_10 = $Array(object.singleCategoryIcd_10.length);
       for (let i = 0; i < object.singleCategoryIcd_10.length; ++i)
        message.singleCategoryIcd_10[i] = $String(object.singleCategoryIcd_10[i]);
      }
      if (object.multiLevel_1Icd_10) {
       if (!$Array.isArray(object.multiLevel_1Icd_10))
        throw $TypeError(".cvn.ontology.entity.metadata.CcsMapping.multiLevel_1Icd_10: array expected");
       message.multiLevel_1Icd_10 = $Array(object.multiLevel_1Icd_10.length);
       for (let i = 0; i < object.multiLevel_1Icd_10.length; ++i)
        message.multiLevel_1Icd_10[i] = $String(object.multiLevel_1Icd_10[i]);
      }
      if (object.multiLevel_2Icd_10) {
       if (!$Array.isArray(object.multiLevel_2Icd_10))
        throw $TypeError(".cvn.ontology.entity.metadata.CcsMapping.multiLevel_2Icd_10: array expected");
       message.multiLevel_2Icd_10 = $Array(object.multiLevel_2Icd_10.length);
       for (let i = 0; i < object.multiLevel_2Icd_10.length; ++i)
        message.multiLevel_2Icd_10[i] = $String(object.multiLevel_2Icd_10[i]);
      }
      return message;
     };

     CcsMapping.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.singleCategoryIcd_10 = [];
       object.multiLevel_1Icd_10 = [];
       object.multiLevel_2Icd_10 = [];
      }
      if (message.singleCategoryIcd_10 && message.singleCategoryIcd_10.length) {
       object.singleCategoryIcd_10 = $Array(message.singleCategoryIcd_10.length);
       for (let j = 0; j < message.singleCategoryIcd_10.length; ++j)
        object.singleCategoryIcd_10[j] = message.singleCategoryIcd_10[j];
      }
      if (message.multiLevel_1Icd_10 && message.multiLevel_1Icd_10.length) {
       object.multiLevel_1Icd_10 = $Array(message.multiLevel_1Icd_10.length);
       for (let j = 0; j < message.multiLevel_1Icd_10.length; ++j)
        object.multiLevel_1Icd_10[j] = message.multiLevel_1Icd_10[j];
      }
      if (message.multiLevel_2Icd_10 && message.multiLevel_2Icd_10.length) {
       object.multiLevel_2Icd_10 = $Array(message.multiLevel_2Icd_10.length);
       for (let j = 0; j < message.multiLevel_2Icd_10.length; ++j)
        object.multiLevel_2Icd_10[j] = message.multiLevel_2Icd_10[j];
      }
      return object;
     };

     CcsMapping.prototype.toJSON = function() {
      return CcsMapping.toObject(this, $protobuf.util.toJSONOptions);
     };

     return CcsMapping;
    })();

    metadata.EntityMapping = (function() {

     const EntityMapping = function (properties) {
      this.icd_9Cm = [];
      this.icd_10Cm = [];
      this.icd_10Pcs = [];
      this.icf = [];
      this.loinc = [];
      this.mdc = [];
      this.mesh = [];
      this.radlex = [];
      this.rxAui = [];
      this.rxCui = [];
      this.snomedCt = [];
      this.snomedCtParent = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     EntityMapping.prototype.ccs = null;
     EntityMapping.prototype.icd_9Cm = $util.emptyArray;
     EntityMapping.prototype.icd_10Cm = $util.emptyArray;
     EntityMapping.prototype.icd_10Pcs = $util.emptyArray;
     EntityMapping.prototype.icf = $util.emptyArray;
     EntityMapping.prototype.icpc = "";
     EntityMapping.prototype.loinc = $util.emptyArray;
     EntityMapping.prototype.mdc = $util.emptyArray;
     EntityMapping.prototype.mesh = $util.emptyArray;
     EntityMapping.prototype.oldRefId = "";
     EntityMapping.prototype.radlex = $util.emptyArray;
     EntityMapping.prototype.rxAui = $util.emptyArray;
     EntityMapping.prototype.rxCui = $util.emptyArray;
     EntityMapping.prototype.snomedCt = $util.emptyArray;
     EntityMapping.prototype.snomedCtParent = $util.emptyArray;

     EntityMapping.create = function(properties) {
      return new EntityMapping(properties);
     };

     EntityMapping.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.ccs != null && $Object.hasOwnProperty.call(message, "ccs"))
       $root.cvn.ontology.entity.metadata.CcsMapping.encode(message.ccs, writer.uint32(10).fork(), _depth + 1).ldelim();
      if (message.icd_9Cm != null && message.icd_9Cm.length)
       for (let i = 0; i < message.icd_9Cm.length; ++i)
        writer.uint32(18).string(message.icd_9Cm[i]);
      if (message.icd_10Cm != null && message.icd_10Cm.length)
       for (let i = 0; i < message.icd_10Cm.length; ++i)
        writer.uint32(26).string(message.icd_10Cm[i]);
      if (message.icd_10Pcs != null && message.icd_10Pcs.length)
       for (let i = 0; i < message.icd_10Pcs.length; ++i)
        writer.uint32(34).string(message.icd_10Pcs[i]);
      if (message.icf != null && message.icf.length)
       for (let i = 0; i < message.icf.length; ++i)
        writer.uint32(42).string(message.icf[i]);
      if (message.icpc != null && $Object.hasOwnProperty.call(message, "icpc"))
       writer.uint32(50).string(message.icpc);
      if (message.loinc != null && message.loinc.length)
       for (let i = 0; i < message.loinc.length; ++i)
        writer.uint32(58).string(message.loinc[i]);
      if (message.mdc != null && message.mdc.length)
       for (let i = 0; i < message.mdc.length; ++i)
        writer.uint32(66).string(message.mdc[i]);
      if (message.mesh != null && message.mesh.length)
       for (let i = 0; i < message.mesh.length; ++i)
        writer.uint32(74).string(message.mesh[i]);
      if (message.oldRefId != null && $Object.hasOwnProperty.call(message, "oldRefId"))
       writer.uint32(82).string(message.oldRefId);
      if (message.radlex != null && message.radlex.length)
       for (let i = 0; i < message.radlex.length; ++i)
        writer.uint32(90).string(message.radlex[i]);
      if (message.rxAui != null && message.rxAui.length)
       for (let i = 0; i < message.rxAui.length; ++i)
        writer.uint32(98).string(message.rxAui[i]);
      if (message.rxCui != null && message.rxCui.length)
       for (let i = 0; i < message.rxCui.length; ++i)
        writer.uint32(106).string(message.rxCui[i]);
      if (message.snomedCt != null && message.snomedCt.length)
       for (let i = 0; i < message.snomedCt.length; ++i)
        writer.uint32(114).string(message.snomedCt[i]);
      if (message.snomedCtParent != null && message.snomedCtParent.length)
       for (let i = 0; i < message.snomedCtParent.length; ++i)
        writer.uint32(122).string(message.snomedCtParent[i]);
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     EntityMapping.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     EntityMapping.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.metadata.EntityMapping();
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
         message.ccs = $root.cvn.ontology.entity.metadata.CcsMapping.decode(reader, reader.size(), $undefined, _depth + 1, message.ccs);
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         if (!(message.icd_9Cm && message.icd_9Cm.length))
          message.icd_9Cm = [];
         message.icd_9Cm.push(reader.string());
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         if (!(message.icd_10Cm && message.icd_10Cm.length))
          message.icd_10Cm = [];
         message.icd_10Cm.push(reader.string());
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         if (!(message.icd_10Pcs && message.icd_10Pcs.length))
          message.icd_10Pcs = [];
         message.icd_10Pcs.push(reader.string());
         continue;
        }
       case 5: {
         if (wireType !== 2)
          break;
         if (!(message.icf && message.icf.length))
          message.icf = [];
         message.icf.push(reader.string());
         continue;
        }
       case 6: {
         if (wireType !== 2)
          break;
         message.icpc = reader.string();
         continue;
        }
       case 7: {
         if (wireType !== 2)
          break;
         if (!(message.loinc && message.loinc.length))
          message.loinc = [];
         message.loinc.push(reader.string());
         continue;
        }
       case 8: {
         if (wireType !== 2)
          break;
         if (!(message.mdc && message.mdc.length))
          message.mdc = [];
         message.mdc.push(reader.string());
         continue;
        }
       case 9: {
         if (wireType !== 2)
          break;
         if (!(message.mesh && message.mesh.length))
          message.mesh = [];
         message.mesh.push(reader.string());
         continue;
        }
       case 10: {
         if (wireType !== 2)
          break;
         message.oldRefId = reader.string();
         continue;
        }
       case 11: {
         if (wireType !== 2)
          break;
         if (!(message.radlex && message.radlex.length))
          message.radlex = [];
         message.radlex.push(reader.string());
         continue;
        }
       case 12: {
         if (wireType !== 2)
          break;
         if (!(message.rxAui && message.rxAui.length))
          message.rxAui = [];
         message.rxAui.push(reader.string());
         continue;
        }
       case 13: {
         if (wireType !== 2)
          break;
         if (!(message.rxCui && message.rxCui.length))
          message.rxCui = [];
         message.rxCui.push(reader.string());
         continue;
        }
       case 14: {
         if (wireType !== 2)
          break;
         if (!(message.snomedCt && message.snomedCt.length))
          message.snomedCt = [];
         message.snomedCt.push(reader.string());
         continue;
        }
       case 15: {
         if (wireType !== 2)
          break;
         if (!(message.snomedCtParent && message.snomedCtParent.length))
          message.snomedCtParent = [];
         message.snomedCtParent.push(reader.string());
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

     EntityMapping.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     EntityMapping.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.ccs != null && $Object.hasOwnProperty.call(message, "ccs")) {
       let error = $root.cvn.ontology.entity.metadata.CcsMapping.verify(message.ccs, _depth + 1);
       if (error)
        return "ccs." + error;
      }
      if (message.icd_9Cm != null && $Object.hasOwnProperty.call(message, "icd_9Cm")) {
       if (!$Array.isArray(message.icd_9Cm))
        return "icd_9Cm: array expected";
       for (let i = 0; i < message.icd_9Cm.length; ++i)
        if (!$util.isString(message.icd_9Cm[i]))
         return "icd_9Cm: string[] expected";
      }
      if (message.icd_10Cm != null && $Object.hasOwnProperty.call(message, "icd_10Cm")) {
       if (!$Array.isArray(message.icd_10Cm))
        return "icd_10Cm: array expected";
       for (let i = 0; i < message.icd_10Cm.length; ++i)
        if (!$util.isString(message.icd_10Cm[i]))
         return "icd_10Cm: string[] expected";
      }
      if (message.icd_10Pcs != null && $Object.hasOwnProperty.call(message, "icd_10Pcs")) {
       if (!$Array.isArray(message.icd_10Pcs))
        return "icd_10Pcs: array expected";
       for (let i = 0; i < message.icd_10Pcs.length; ++i)
        if (!$util.isString(message.icd_10Pcs[i]))
         return "icd_10Pcs: string[] expected";
      }
      if (message.icf != null && $Object.hasOwnProperty.call(message, "icf")) {
       if (!$Array.isArray(message.icf))
        return "icf: array expected";
       for (let i = 0; i < message.icf.length; ++i)
        if (!$util.isString(message.icf[i]))
         return "icf: string[] expected";
      }
      if (message.icpc != null && $Object.hasOwnProperty.call(message, "icpc"))
       if (!$util.isString(message.icpc))
        return "icpc: string expected";
      if (message.loinc != null && $Object.hasOwnProperty.call(message, "loinc")) {
       if (!$Array.isArray(message.loinc))
        return "loinc: array expected";
       for (let i = 0; i < message.loinc.length; ++i)
        if (!$util.isString(message.loinc[i]))
         return "loinc: string[] expected";
      }
      if (message.mdc != null && $Object.hasOwnProperty.call(message, "mdc")) {
       if (!$Array.isArray(message.mdc))
        return "mdc: array expected";
       for (let i = 0; i < message.mdc.length; ++i)
        if (!$util.isString(message.mdc[i]))
         return "mdc: string[] expected";
      }
      if (message.mesh != null && $Object.hasOwnProperty.call(message, "mesh")) {
       if (!$Array.isArray(message.mesh))
        return "mesh: array expected";
       for (let i = 0; i < message.mesh.length; ++i)
        if (!$util.isString(message.mesh[i]))
         return "mesh: string[] expected";
      }
      if (message.oldRefId != null && $Object.hasOwnProperty.call(message, "oldRefId"))
       if (!$util.isString(message.oldRefId))
        return "oldRefId: string expected";
      if (message.radlex != null && $Object.hasOwnProperty.call(message, "radlex")) {
       if (!$Array.isArray(message.radlex))
        return "radlex: array expected";
       for (let i = 0; i < message.radlex.length; ++i)
        if (!$util.isString(message.radlex[i]))
         return "radlex: string[] expected";
      }
      if (message.rxAui != null && $Object.hasOwnProperty.call(message, "rxAui")) {
       if (!$Array.isArray(message.rxAui))
        return "rxAui: array expected";
       for (let i = 0; i < message.rxAui.length; ++i)
        if (!$util.isString(message.rxAui[i]))
         return "rxAui: string[] expected";
      }
      if (message.rxCui != null && $Object.hasOwnProperty.call(message, "rxCui")) {
       if (!$Array.isArray(message.rxCui))
        return "rxCui: array expected";
       for (let i = 0; i < message.rxCui.length; ++i)
        if (!$util.isString(message.rxCui[i]))
         return "rxCui: string[] expected";
      }
      if (message.snomedCt != null && $Object.hasOwnProperty.call(message, "snomedCt")) {
       if (!$Array.isArray(message.snomedCt))
        return "snomedCt: array expected";
       for (let i = 0; i < message.snomedCt.length; ++i)
        if (!$util.isString(message.snomedCt[i]))
         return "snomedCt: string[] expected";
      }
      if (message.snomedCtParent != null && $Object.hasOwnProperty.call(message, "snomedCtParent")) {
       if (!$Array.isArray(message.snomedCtParent))
        return "snomedCtParent: array expected";
       for (let i = 0; i < message.snomedCtParent.length; ++i)
        if (!$util.isString(message.snomedCtParent[i]))
         return "snomedCtParent: string[] expected";
      }
      return null;
     };

     EntityMapping.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.metadata.EntityMapping)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.metadata.EntityMapping();
      if (object.ccs != null) {
       if (!$util.isObject(object.ccs))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.ccs: object expected");
       message.ccs = $root.cvn.ontology.entity.metadata.CcsMapping.fromObject(object.ccs, _depth + 1);
      }
      if (object.icd_9Cm) {
       if (!$Array.isArray(object.icd_9Cm))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.icd_9Cm: array expected");
       message.icd_9Cm = $Array(object.icd_9Cm.length);
       for (let i = 0; i < object.icd_9Cm.length; ++i)
        message.icd_9Cm[i] = $String(object.icd_9Cm[i]);
      }
      if (object.icd_10Cm) {
       if (!$Array.isArray(object.icd_10Cm))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.icd_10Cm: array expected");
       message.icd_10Cm = $Array(object.icd_10Cm.length);
       for (let i = 0; i < object.icd_10Cm.length; ++i)
        message.icd_10Cm[i] = $String(object.icd_10Cm[i]);
      }
      if (object.icd_10Pcs) {
       if (!$Array.isArray(object.icd_10Pcs))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.icd_10Pcs: array expected");
       message.icd_10Pcs = $Array(object.icd_10Pcs.length);
       for (let i = 0; i < object.icd_10Pcs.length; ++i)
        message.icd_10Pcs[i] = $String(object.icd_10Pcs[i]);
      }
      if (object.icf) {
       if (!$Array.isArray(object.icf))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.icf: array expected");
       message.icf = $Array(object.icf.length);
       for (let i = 0; i < object.icf.length; ++i)
        message.icf[i] = $String(object.icf[i]);
      }
      if (object.icpc != null)
       message.icpc = $String(object.icpc);
      if (object.loinc) {
       if (!$Array.isArray(object.loinc))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.loinc: array expected");
       message.loinc = $Array(object.loinc.length);
       for (let i = 0; i < object.loinc.length; ++i)
        message.loinc[i] = $String(object.loinc[i]);
      }
      if (object.mdc) {
       if (!$Array.isArray(object.mdc))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.mdc: array expected");
       message.mdc = $Array(object.mdc.length);
       for (let i = 0; i < object.mdc.length; ++i)
        message.mdc[i] = $String(object.mdc[i]);
      }
      if (object.mesh) {
       if (!$Array.isArray(object.mesh))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.mesh: array expected");
       message.mesh = $Array(object.mesh.length);
       for (let i = 0; i < object.mesh.length; ++i)
        message.mesh[i] = $String(object.mesh[i]);
      }
      if (object.oldRefId != null)
       message.oldRefId = $String(object.oldRefId);
      if (object.radlex) {
       if (!$Array.isArray(object.radlex))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.radlex: array expected");
       message.radlex = $Array(object.radlex.length);
       for (let i = 0; i < object.radlex.length; ++i)
        message.radlex[i] = $String(object.radlex[i]);
      }
      if (object.rxAui) {
       if (!$Array.isArray(object.rxAui))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.rxAui: array expected");
       message.rxAui = $Array(object.rxAui.length);
       for (let i = 0; i < object.rxAui.length; ++i)
        message.rxAui[i] = $String(object.rxAui[i]);
      }
      if (object.rxCui) {
       if (!$Array.isArray(object.rxCui))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.rxCui: array expected");
       message.rxCui = $Array(object.rxCui.length);
       for (let i = 0; i < object.rxCui.length; ++i)
        message.rxCui[i] = $String(object.rxCui[i]);
      }
      if (object.snomedCt) {
       if (!$Array.isArray(object.snomedCt))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.snomedCt: array expected");
       message.snomedCt = $Array(object.snomedCt.length);
       for (let i = 0; i < object.snomedCt.length; ++i)
        message.snomedCt[i] = $String(object.snomedCt[i]);
      }
      if (object.snomedCtParent) {
       if (!$Array.isArray(object.snomedCtParent))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMapping.snomedCtParent: array expected");
       message.snomedCtParent = $Array(object.snomedCtParent.length);
       for (let i = 0; i < object.snomedCtParent.length; ++i)
        message.snomedCtParent[i] = $String(object.snomedCtParent[i]);
      }
      return message;
     };

     EntityMapping.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.icd_9Cm = [];
       object.icd_10Cm = [];
       object.icd_10Pcs = [];
       object.icf = [];
       object.loinc = [];
       object.mdc = [];
       object.mesh = [];
       object.radlex = [];
       object.rxAui = [];
       object.rxCui = [];
       object.snomedCt = [];
       object.snomedCtParent = [];
      }
      if (options.defaults) {
       object.ccs = null;
       object.icpc = "";
       object.oldRefId = "";
      }
      if (message.ccs != null && $Object.hasOwnProperty.call(message, "ccs"))
       object.ccs = $root.cvn.ontology.entity.metadata.CcsMapping.toObject(message.ccs, options, _depth + 1);
      if (message.icd_9Cm && message.icd_9Cm.length) {
       object.icd_9Cm = $Array(message.icd_9Cm.length);
       for (let j = 0; j < message.icd_9Cm.length; ++j)
        object.icd_9Cm[j] = message.icd_9Cm[j];
      }
      if (message.icd_10Cm && message.icd_10Cm.length) {
       object.icd_10Cm = $Array(message.icd_10Cm.length);
       for (let j = 0; j < message.icd_10Cm.length; ++j)
        object.icd_10Cm[j] = message.icd_10Cm[j];
      }
      if (message.icd_10Pcs && message.icd_10Pcs.length) {
       object.icd_10Pcs = $Array(message.icd_10Pcs.length);
       for (let j = 0; j < message.icd_10Pcs.length; ++j)
        object.icd_10Pcs[j] = message.icd_10Pcs[j];
      }
      if (message.icf && message.icf.length) {
       object.icf = $Array(message.icf.length);
       for (let j = 0; j < message.icf.length; ++j)
        object.icf[j] = message.icf[j];
      }
      if (message.icpc != null && $Object.hasOwnProperty.call(message, "icpc"))
       object.icpc = message.icpc;
      if (message.loinc && message.loinc.length) {
       object.loinc = $Array(message.loinc.length);
       for (let j = 0; j < message.loinc.length; ++j)
        object.loinc[j] = message.loinc[j];
      }
      if (message.mdc && message.mdc.length) {
       object.mdc = $Array(message.mdc.length);
       for (let j = 0; j < message.mdc.length; ++j)
        object.mdc[j] = message.mdc[j];
      }
      if (message.mesh && message.mesh.length) {
       object.mesh = $Array(message.mesh.length);
       for (let j = 0; j < message.mesh.length; ++j)
        object.mesh[j] = message.mesh[j];
      }
      if (message.oldRefId != null && $Object.hasOwnProperty.call(message, "oldRefId"))
       object.oldRefId = message.oldRefId;
      if (message.radlex && message.radlex.length) {
       object.radlex = $Array(message.radlex.length);
       for (let j = 0; j < message.radlex.length; ++j)
        object.radlex[j] = message.radlex[j];
      }
      if (message.rxAui && message.rxAui.length) {
       object.rxAui = $Array(message.rxAui.length);
       for (let j = 0; j < message.rxAui.length; ++j)
        object.rxAui[j] = message.rxAui[j];
      }
      if (message.rxCui && message.rxCui.length) {
       object.rxCui = $Array(message.rxCui.length);
       for (let j = 0; j < message.rxCui.length; ++j)
        object.rxCui[j] = message.rxCui[j];
      }
      if (message.snomedCt && message.snomedCt.length) {
       object.snomedCt = $Array(message.snomedCt.length);
       for (let j = 0; j < message.snomedCt.length; ++j)
        object.snomedCt[j] = message.snomedCt[j];
      }
      if (message.snomedCtParent && message.snomedCtParent.length) {
       object.snomedCtParent = $Array(message.snomedCtParent.length);
       for (let j = 0; j < message.snomedCtParent.length; ++j)
        object.snomedCtParent[j] = message.snomedCtParent[j];
      }
      return object;
     };

     EntityMapping.prototype.toJSON = function() {
      return EntityMapping.toObject(this, $protobuf.util.toJSONOptions);
     };

     return EntityMapping;
    })();

    metadata.EntityMetadata = (function() {

     const EntityMetadata = function (properties) {
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     EntityMetadata.prototype.mappings = null;

     EntityMetadata.create = function(properties) {
      return new EntityMetadata(properties);
     };

     EntityMetadata.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.mappings != null && $Object.hasOwnProperty.call(message, "mappings"))
       $root.cvn.ontology.entity.metadata.EntityMapping.encode(message.mappings, writer.uint32(10).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     EntityMetadata.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     EntityMetadata.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.metadata.EntityMetadata();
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
         message.mappings = $root.cvn.ontology.entity.metadata.EntityMapping.decode(reader, reader.size(), $undefined, _depth + 1, message.mappings);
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

     EntityMetadata.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     EntityMetadata.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.mappings != null && $Object.hasOwnProperty.call(message, "mappings")) {
       let error = $root.cvn.ontology.entity.metadata.EntityMapping.verify(message.mappings, _depth + 1);
       if (error)
        return "mappings." + error;
      }
      return null;
     };

     EntityMetadata.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.metadata.EntityMetadata)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.metadata.EntityMetadata: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.metadata.EntityMetadata();
      if (object.mappings != null) {
       if (!$util.isObject(object.mappings))
        throw $TypeError(".cvn.ontology.entity.metadata.EntityMetadata.mappings: object expected");
       message.mappings = $root.cvn.ontology.entity.metadata.EntityMapping.fromObject(object.mappings, _depth + 1);
      }
      return message;
     };

     EntityMetadata.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.defaults)
       object.mappings = null;
      if (message.mappings != null && $Object.hasOwnProperty.call(message, "mappings"))
       object.mappings = $root.cvn.ontology.entity.metadata.EntityMapping.toObject(message.mappings, options, _depth + 1);
      return object;
     };

     EntityMetadata.prototype.toJSON = function() {
      return EntityMetadata.toObject(this, $protobuf.util.toJSONOptions);
     };

     return EntityMetadata;
    })();

    return metadata;
   })();

   entity.v1 = (function() {

    const v1 = {};

    v1.Entity = (function() {

     const Entity = function (properties) {
      this.abbreviations = [];
      this.attributes = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     Entity.prototype.refId = "";
     Entity.prototype.name = "";
     Entity.prototype.abbreviations = $util.emptyArray;
     Entity.prototype.description = "";
     Entity.prototype.attributes = $util.emptyArray;
     Entity.prototype.type = "";
     Entity.prototype.metadata = null;

     Entity.create = function(properties) {
      return new Entity(properties);
     };

     Entity.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       writer.uint32(10).string(message.refId);
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       writer.uint32(18).string(message.name);
      if (message.abbreviations != null && message.abbreviations.length)
       for (let i = 0; i < message.abbreviations.length; ++i)
        writer.uint32(26).string(message.abbreviations[i]);
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       writer.uint32(34).string(message.description);
      if (message.attributes != null && message.attributes.length)
       for (let i = 0; i < message.attributes.length; ++i)
        $root.cvn.ontology.entity.v1.Entity.encode(message.attributes[i], writer.uint32(42).fork(), _depth + 1).ldelim();
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       writer.uint32(50).string(message.type);
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata"))
       $root.cvn.ontology.entity.metadata.EntityMetadata.encode(message.metadata, writer.uint32(58).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     Entity.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     Entity.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.v1.Entity();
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
         message.refId = reader.string();
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.name = reader.string();
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         if (!(message.abbreviations && message.abbreviations.length))
          message.abbreviations = [];
         message.abbreviations.push(reader.string());
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         message.description = reader.string();
         continue;
        }
       case 5: {
         if (wireType !== 2)
          break;
         if (!(message.attributes && message.attributes.length))
          message.attributes = [];
         message.attributes.push($root.cvn.ontology.entity.v1.Entity.decode(reader, reader.size(), $undefined, _depth + 1));
         continue;
        }
       case 6: {
         if (wireType !== 2)
          break;
         message.type = reader.string();
         continue;
        }
       case 7: {
         if (wireType !== 2)
          break;
         message.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.decode(reader, reader.size(), $undefined, _depth + 1, message.metadata);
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

     Entity.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     Entity.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       if (!$util.isString(message.refId))
        return "refId: string expected";
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       if (!$util.isString(message.name))
        return "name: string expected";
      if (message.abbreviations != null && $Object.hasOwnProperty.call(message, "abbreviations")) {
       if (!$Array.isArray(message.abbreviations))
        return "abbreviations: array expected";
       for (let i = 0; i < message.abbreviations.length; ++i)
        if (!$util.isString(message.abbreviations[i]))
         return "abbreviations: string[] expected";
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       if (!$util.isString(message.description))
        return "description: string expected";
      if (message.attributes != null && $Object.hasOwnProperty.call(message, "attributes")) {
       if (!$Array.isArray(message.attributes))
        return "attributes: array expected";
       for (let i = 0; i < message.attributes.length; ++i) {
        let error = $root.cvn.ontology.entity.v1.Entity.verify(message.attributes[i], _depth + 1);
        if (error)
         return "attributes." + error;
       }
      }
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       if (!$util.isString(message.type))
        return "type: string expected";
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata")) {
       let error = $root.cvn.ontology.entity.metadata.EntityMetadata.verify(message.metadata, _depth + 1);
       if (error)
        return "metadata." + error;
      }
      return null;
     };

     Entity.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.v1.Entity)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.v1.Entity: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.v1.Entity();
      if (object.refId != null)
       message.refId = $String(object.refId);
      if (object.name != null)
       message.name = $String(object.name);
      if (object.abbreviations) {
       if (!$Array.isArray(object.abbreviations))
        throw $TypeError(".cvn.ontology.entity.v1.Entity.abbreviations: array expected");
       message.abbreviations = $Array(object.abbreviations.length);
       for (let i = 0; i < object.abbreviations.length; ++i)
        message.abbreviations[i] = $String(object.abbreviations[i]);
      }
      if (object.description != null)
       message.description = $String(object.description);
      if (object.attributes) {
       if (!$Array.isArray(object.attributes))
        throw $TypeError(".cvn.ontology.entity.v1.Entity.attributes: array expected");
       message.attributes = $Array(object.attributes.length);
       for (let i = 0; i < object.attributes.length; ++i) {
        if (!$util.isObject(object.attributes[i]))
         throw $TypeError(".cvn.ontology.entity.v1.Entity.attributes: object expected");
        message.attributes[i] = $root.cvn.ontology.entity.v1.Entity.fromObject(object.attributes[i], _depth + 1);
       }
      }
      if (object.type != null)
       message.type = $String(object.type);
      if (object.metadata != null) {
       if (!$util.isObject(object.metadata))
        throw $TypeError(".cvn.ontology.entity.v1.Entity.metadata: object expected");
       message.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.fromObject(object.metadata, _depth + 1);
      }
      return message;
     };

     Entity.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.abbreviations = [];
       object.attributes = [];
      }
      if (options.defaults) {
       object.refId = "";
       object.name = "";
       object.description = "";
       object.type = "";
       object.metadata = null;
      }
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       object.refId = message.refId;
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       object.name = message.name;
      if (message.abbreviations && message.abbreviations.length) {
       object.abbreviations = $Array(message.abbreviations.length);
       for (let j = 0; j < message.abbreviations.length; ++j)
        object.abbreviations[j] = message.abbreviations[j];
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       object.description = message.description;
      if (message.attributes && message.attributes.length) {
       object.attributes = $Array(message.attributes.length);
       for (let j = 0; j < message.attributes.length; ++j)
        object.attributes[j] = $root.cvn.ontology.entity.v1.Entity.toObject(message.attributes[j], options, _depth + 1);
      }
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       object.type = message.type;
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata"))
       object.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.toObject(message.metadata, options, _depth + 1);
      return object;
     };

     Entity.prototype.toJSON = function() {
      return Entity.toObject(this, $protobuf.util.toJSONOptions);
     };

     return Entity;
    })();

    return v1;
   })();

   entity.v2 = (function() {

    const v2 = {};

    v2.Entity = (function() {

     const Entity = function (properties) {
      this.abbreviations = [];
      this.categories = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     Entity.prototype.refId = "";
     Entity.prototype.name = "";
     Entity.prototype.abbreviations = $util.emptyArray;
     Entity.prototype.description = "";
     Entity.prototype.categories = $util.emptyArray;
     Entity.prototype.type = "";
     Entity.prototype.metadata = null;

     Entity.create = function(properties) {
      return new Entity(properties);
     };

     Entity.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       writer.uint32(10).string(message.refId);
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       writer.uint32(18).string(message.name);
      if (message.abbreviations != null && message.abbreviations.length)
       for (let i = 0; i < message.abbreviations.length; ++i)
        writer.uint32(26).string(message.abbreviations[i]);
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       writer.uint32(34).string(message.description);
      if (message.categories != null && message.categories.length)
       for (let i = 0; i < message.categories.length; ++i)
        $root.cvn.ontology.entity.v2.Entity.encode(message.categories[i], writer.uint32(42).fork(), _depth + 1).ldelim();
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       writer.uint32(50).string(message.type);
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata"))
       $root.cvn.ontology.entity.metadata.EntityMetadata.encode(message.metadata, writer.uint32(58).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     Entity.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     Entity.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.v2.Entity();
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
         message.refId = reader.string();
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.name = reader.string();
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         if (!(message.abbreviations && message.abbreviations.length))
          message.abbreviations = [];
         message.abbreviations.push(reader.string());
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         message.description = reader.string();
         continue;
        }
       case 5: {
         if (wireType !== 2)
          break;
         if (!(message.categories && message.categories.length))
          message.categories = [];
         message.categories.push($root.cvn.ontology.entity.v2.Entity.decode(reader, reader.size(), $undefined, _depth + 1));
         continue;
        }
       case 6: {
         if (wireType !== 2)
          break;
         message.type = reader.string();
         continue;
        }
       case 7: {
         if (wireType !== 2)
          break;
         message.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.decode(reader, reader.size(), $undefined, _depth + 1, message.metadata);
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

     Entity.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     Entity.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       if (!$util.isString(message.refId))
        return "refId: string expected";
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       if (!$util.isString(message.name))
        return "name: string expected";
      if (message.abbreviations != null && $Object.hasOwnProperty.call(message, "abbreviations")) {
       if (!$Array.isArray(message.abbreviations))
        return "abbreviations: array expected";
       for (let i = 0; i < message.abbreviations.length; ++i)
        if (!$util.isString(message.abbreviations[i]))
         return "abbreviations: string[] expected";
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       if (!$util.isString(message.description))
        return "description: string expected";
      if (message.categories != null && $Object.hasOwnProperty.call(message, "categories")) {
       if (!$Array.isArray(message.categories))
        return "categories: array expected";
       for (let i = 0; i < message.categories.length; ++i) {
        let error = $root.cvn.ontology.entity.v2.Entity.verify(message.categories[i], _depth + 1);
        if (error)
         return "categories." + error;
       }
      }
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       if (!$util.isString(message.type))
        return "type: string expected";
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata")) {
       let error = $root.cvn.ontology.entity.metadata.EntityMetadata.verify(message.metadata, _depth + 1);
       if (error)
        return "metadata." + error;
      }
      return null;
     };

     Entity.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.v2.Entity)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.v2.Entity: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.v2.Entity();
      if (object.refId != null)
       message.refId = $String(object.refId);
      if (object.name != null)
       message.name = $String(object.name);
      if (object.abbreviations) {
       if (!$Array.isArray(object.abbreviations))
        throw $TypeError(".cvn.ontology.entity.v2.Entity.abbreviations: array expected");
       message.abbreviations = $Array(object.abbreviations.length);
       for (let i = 0; i < object.abbreviations.length; ++i)
        message.abbreviations[i] = $String(object.abbreviations[i]);
      }
      if (object.description != null)
       message.description = $String(object.description);
      if (object.categories) {
       if (!$Array.isArray(object.categories))
        throw $TypeError(".cvn.ontology.entity.v2.Entity.categories: array expected");
       message.categories = $Array(object.categories.length);
       for (let i = 0; i < object.categories.length; ++i) {
        if (!$util.isObject(object.categories[i]))
         throw $TypeError(".cvn.ontology.entity.v2.Entity.categories: object expected");
        message.categories[i] = $root.cvn.ontology.entity.v2.Entity.fromObject(object.categories[i], _depth + 1);
       }
      }
      if (object.type != null)
       message.type = $String(object.type);
      if (object.metadata != null) {
       if (!$util.isObject(object.metadata))
        throw $TypeError(".cvn.ontology.entity.v2.Entity.metadata: object expected");
       message.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.fromObject(object.metadata, _depth + 1);
      }
      return message;
     };

     Entity.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.abbreviations = [];
       object.categories = [];
      }
      if (options.defaults) {
       object.refId = "";
       object.name = "";
       object.description = "";
       object.type = "";
       object.metadata = null;
      }
      if (message.refId != null && $Object.hasOwnProperty.call(message, "refId"))
       object.refId = message.refId;
      if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
       object.name = message.name;
      if (message.abbreviations && message.abbreviations.length) {
       object.abbreviations = $Array(message.abbreviations.length);
       for (let j = 0; j < message.abbreviations.length; ++j)
        object.abbreviations[j] = message.abbreviations[j];
      }
      if (message.description != null && $Object.hasOwnProperty.call(message, "description"))
       object.description = message.description;
      if (message.categories && message.categories.length) {
       object.categories = $Array(message.categories.length);
       for (let j = 0; j < message.categories.length; ++j)
        object.categories[j] = $root.cvn.ontology.entity.v2.Entity.toObject(message.categories[j], options, _depth + 1);
      }
      if (message.type != null && $Object.hasOwnProperty.call(message, "type"))
       object.type = message.type;
      if (message.metadata != null && $Object.hasOwnProperty.call(message, "metadata"))
       object.metadata = $root.cvn.ontology.entity.metadata.EntityMetadata.toObject(message.metadata, options, _depth + 1);
      return object;
     };

     Entity.prototype.toJSON = function() {
      return Entity.toObject(this, $protobuf.util.toJSONOptions);
     };

     return Entity;
    })();

    return v2;
   })();

   entity.versioned = (function() {

    const versioned = {};

    versioned.VersionedEntity = (function() {

     const VersionedEntity = function (properties) {
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     VersionedEntity.prototype.v1 = null;
     VersionedEntity.prototype.v2 = null;
     VersionedEntity.prototype.v3 = null;

     let $oneOfFields;

     $Object.defineProperty(VersionedEntity.prototype, "version", {
      get: $util.oneOfGetter($oneOfFields = ["v1", "v2", "v3"]),
      set: $util.oneOfSetter($oneOfFields)
     });

     VersionedEntity.create = function(properties) {
      return new VersionedEntity(properties);
     };

     VersionedEntity.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.v1 != null && $Object.hasOwnProperty.call(message, "v1"))
       $root.cvn.ontology.entity.v1.Entity.encode(message.v1, writer.uint32(10).fork(), _depth + 1).ldelim();
      if (message.v2 != null && $Object.hasOwnProperty.call(message, "v2"))
       $root.cvn.ontology.entity.v2.Entity.encode(message.v2, writer.uint32(18).fork(), _depth + 1).ldelim();
      if (message.v3 != null && $Object.hasOwnProperty.call(message, "v3"))
       $root.cvn.ontology.ridad.v1.Concept.encode(message.v3, writer.uint32(26).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     VersionedEntity.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     VersionedEntity.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.entity.versioned.VersionedEntity();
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
         message.v1 = $root.cvn.ontology.entity.v1.Entity.decode(reader, reader.size(), $undefined, _depth + 1, message.v1);
         message.version = "v1";
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.v2 = $root.cvn.ontology.entity.v2.Entity.decode(reader, reader.size(), $undefined, _depth + 1, message.v2);
         message.version = "v2";
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         message.v3 = $root.cvn.ontology.ridad.v1.Concept.decode(reader, reader.size(), $undefined, _depth + 1, message.v3);
         message.version = "v3";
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

     VersionedEntity.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     VersionedEntity.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      let properties = {};
      if (message.v1 != null && $Object.hasOwnProperty.call(message, "v1")) {
       properties.version = 1;
       {
        let error = $root.cvn.ontology.entity.v1.Entity.verify(message.v1, _depth + 1);
        if (error)
         return "v1." + error;
       }
      }
      if (message.v2 != null && $Object.hasOwnProperty.call(message, "v2")) {
       if (properties.version === 1)
        return "version: multiple values";
       properties.version = 1;
       {
        let error = $root.cvn.ontology.entity.v2.Entity.verify(message.v2, _depth + 1);
        if (error)
         return "v2." + error;
       }
      }
      if (message.v3 != null && $Object.hasOwnProperty.call(message, "v3")) {
       if (properties.version === 1)
        return "version: multiple values";
       properties.version = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.Concept.verify(message.v3, _depth + 1);
        if (error)
         return "v3." + error;
       }
      }
      return null;
     };

     VersionedEntity.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.entity.versioned.VersionedEntity)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.entity.versioned.VersionedEntity: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.entity.versioned.VersionedEntity();
      if (object.v1 != null) {
       if (!$util.isObject(object.v1))
        throw $TypeError(".cvn.ontology.entity.versioned.VersionedEntity.v1: object expected");
       message.v1 = $root.cvn.ontology.entity.v1.Entity.fromObject(object.v1, _depth + 1);
      }
      if (object.v2 != null) {
       if (!$util.isObject(object.v2))
        throw $TypeError(".cvn.ontology.entity.versioned.VersionedEntity.v2: object expected");
       message.v2 = $root.cvn.ontology.entity.v2.Entity.fromObject(object.v2, _depth + 1);
      }
      if (object.v3 != null) {
       if (!$util.isObject(object.v3))
        throw $TypeError(".cvn.ontology.entity.versioned.VersionedEntity.v3: object expected");
       message.v3 = $root.cvn.ontology.ridad.v1.Concept.fromObject(object.v3, _depth + 1);
      }
      return message;
     };

     VersionedEntity.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (message.v1 != null && $Object.hasOwnProperty.call(message, "v1")) {
       object.v1 = $root.cvn.ontology.entity.v1.Entity.toObject(message.v1, options, _depth + 1);
       if (options.oneofs)
        object.version = "v1";
      }
      if (message.v2 != null && $Object.hasOwnProperty.call(message, "v2")) {
       object.v2 = $root.cvn.ontology.entity.v2.Entity.toObject(message.v2, options, _depth + 1);
       if (options.oneofs)
        object.version = "v2";
      }
      if (message.v3 != null && $Object.hasOwnProperty.call(message, "v3")) {
       object.v3 = $root.cvn.ontology.ridad.v1.Concept.toObject(message.v3, options, _depth + 1);
       if (options.oneofs)
        object.version = "v3";
      }
      return object;
     };

     VersionedEntity.prototype.toJSON = function() {
      return VersionedEntity.toObject(this, $protobuf.util.toJSONOptions);
     };

     return VersionedEntity;
    })();

    return versioned;
   })();

   return entity;
  })();

  ontology.ridad = (function() {

   const ridad = {};

   ridad.v1 = (function() {

    const v1 = {};

    v1.Concept = (function() {

     const Concept = function (properties) {
      this.uuids = [];
      this.semantics = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     Concept.prototype.uuids = $util.emptyArray;
     Concept.prototype.manifoldCoordinateUuid = "";
     Concept.prototype.fqn = "";
     Concept.prototype.semantics = $util.emptyArray;

     Concept.create = function(properties) {
      return new Concept(properties);
     };

     Concept.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.uuids != null && message.uuids.length)
       for (let i = 0; i < message.uuids.length; ++i)
        writer.uint32(10).string(message.uuids[i]);
      writer.uint32(18).string(message.manifoldCoordinateUuid);
      writer.uint32(26).string(message.fqn);
      if (message.semantics != null && message.semantics.length)
       for (let i = 0; i < message.semantics.length; ++i)
        $root.cvn.ontology.ridad.v1.Semantic.encode(message.semantics[i], writer.uint32(34).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     Concept.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     Concept.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.ridad.v1.Concept();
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
         if (!(message.uuids && message.uuids.length))
          message.uuids = [];
         message.uuids.push(reader.string());
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.manifoldCoordinateUuid = reader.string();
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         message.fqn = reader.string();
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         if (!(message.semantics && message.semantics.length))
          message.semantics = [];
         message.semantics.push($root.cvn.ontology.ridad.v1.Semantic.decode(reader, reader.size(), $undefined, _depth + 1));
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
      if (!$Object.hasOwnProperty.call(message, "manifoldCoordinateUuid"))
       throw $util.ProtocolError("missing required 'manifoldCoordinateUuid'", { instance: message });
      if (!$Object.hasOwnProperty.call(message, "fqn"))
       throw $util.ProtocolError("missing required 'fqn'", { instance: message });
      return message;
     };

     Concept.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     Concept.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      if (message.uuids != null && $Object.hasOwnProperty.call(message, "uuids")) {
       if (!$Array.isArray(message.uuids))
        return "uuids: array expected";
       for (let i = 0; i < message.uuids.length; ++i)
        if (!$util.isString(message.uuids[i]))
         return "uuids: string[] expected";
      }
      if (!$util.isString(message.manifoldCoordinateUuid))
       return "manifoldCoordinateUuid: string expected";
      if (!$util.isString(message.fqn))
       return "fqn: string expected";
      if (message.semantics != null && $Object.hasOwnProperty.call(message, "semantics")) {
       if (!$Array.isArray(message.semantics))
        return "semantics: array expected";
       for (let i = 0; i < message.semantics.length; ++i) {
        let error = $root.cvn.ontology.ridad.v1.Semantic.verify(message.semantics[i], _depth + 1);
        if (error)
         return "semantics." + error;
       }
      }
      return null;
     };

     Concept.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.ridad.v1.Concept)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.ridad.v1.Concept: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.ridad.v1.Concept();
      if (object.uuids) {
       if (!$Array.isArray(object.uuids))
        throw $TypeError(".cvn.ontology.ridad.v1.Concept.uuids: array expected");
       message.uuids = $Array(object.uuids.length);
       for (let i = 0; i < object.uuids.length; ++i)
        message.uuids[i] = $String(object.uuids[i]);
      }
      if (object.manifoldCoordinateUuid != null)
       message.manifoldCoordinateUuid = $String(object.manifoldCoordinateUuid);
      if (object.fqn != null)
       message.fqn = $String(object.fqn);
      if (object.semantics) {
       if (!$Array.isArray(object.semantics))
        throw $TypeError(".cvn.ontology.ridad.v1.Concept.semantics: array expected");
       message.semantics = $Array(object.semantics.length);
       for (let i = 0; i < object.semantics.length; ++i) {
        if (!$util.isObject(object.semantics[i]))
         throw $TypeError(".cvn.ontology.ridad.v1.Concept.semantics: object expected");
        message.semantics[i] = $root.cvn.ontology.ridad.v1.Semantic.fromObject(object.semantics[i], _depth + 1);
       }
      }
      return message;
     };

     Concept.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults) {
       object.uuids = [];
       object.semantics = [];
      }
      if (options.defaults) {
       object.manifoldCoordinateUuid = "";
       object.fqn = "";
      }
      if (message.uuids && message.uuids.length) {
       object.uuids = $Array(message.uuids.length);
       for (let j = 0; j < message.uuids.length; ++j)
        object.uuids[j] = message.uuids[j];
      }
      if (message.manifoldCoordinateUuid != null && $Object.hasOwnProperty.call(message, "manifoldCoordinateUuid"))
       object.manifoldCoordinateUuid = message.manifoldCoordinateUuid;
      if (message.fqn != null && $Object.hasOwnProperty.call(message, "fqn"))
       object.fqn = message.fqn;
      if (message.semantics && message.semantics.length) {
       object.semantics = $Array(message.semantics.length);
       for (let j = 0; j < message.semantics.length; ++j)
        object.semantics[j] = $root.cvn.ontology.ridad.v1.Semantic.toObject(message.semantics[j], options, _depth + 1);
      }
      return object;
     };

     Concept.prototype.toJSON = function() {
      return Concept.toObject(this, $protobuf.util.toJSONOptions);
     };

     return Concept;
    })();

    v1.Semantic = (function() {

     const Semantic = function (properties) {
      this.semantics = [];
      if (properties)
       for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
        if (properties[keys[i]] != null && keys[i] !== "__proto__")
         this[keys[i]] = properties[keys[i]];
     };

     Semantic.prototype.assemblage = null;
     Semantic.prototype.referencedComponentUuid = "";
     Semantic.prototype.manifoldCoordinateUuid = "";
     Semantic.prototype.semantics = $util.emptyArray;
     Semantic.prototype.uuid = "";
     Semantic.prototype.inferred = null;
     Semantic.prototype.membershipData = null;
     Semantic.prototype.stringData = null;
     Semantic.prototype.descriptionData = null;
     Semantic.prototype.conceptData = null;

     let $oneOfFields;

     $Object.defineProperty(Semantic.prototype, "identifier", {
      get: $util.oneOfGetter($oneOfFields = ["uuid", "inferred"]),
      set: $util.oneOfSetter($oneOfFields)
     });

     $Object.defineProperty(Semantic.prototype, "data", {
      get: $util.oneOfGetter($oneOfFields = ["membershipData", "stringData", "descriptionData", "conceptData"]),
      set: $util.oneOfSetter($oneOfFields)
     });

     Semantic.create = function(properties) {
      return new Semantic(properties);
     };

     Semantic.encode = function (message, writer, _depth) {
      if (!writer)
       writer = $Writer.create();
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      if (message.assemblage != null && $Object.hasOwnProperty.call(message, "assemblage"))
       $root.cvn.ontology.ridad.v1.Semantic.Assemblage.encode(message.assemblage, writer.uint32(10).fork(), _depth + 1).ldelim();
      if (message.referencedComponentUuid != null && $Object.hasOwnProperty.call(message, "referencedComponentUuid"))
       writer.uint32(18).string(message.referencedComponentUuid);
      if (message.manifoldCoordinateUuid != null && $Object.hasOwnProperty.call(message, "manifoldCoordinateUuid"))
       writer.uint32(26).string(message.manifoldCoordinateUuid);
      if (message.semantics != null && message.semantics.length)
       for (let i = 0; i < message.semantics.length; ++i)
        $root.cvn.ontology.ridad.v1.Semantic.encode(message.semantics[i], writer.uint32(34).fork(), _depth + 1).ldelim();
      if (message.uuid != null && $Object.hasOwnProperty.call(message, "uuid"))
       writer.uint32(82).string(message.uuid);
      if (message.inferred != null && $Object.hasOwnProperty.call(message, "inferred"))
       $root.cvn.ontology.ridad.v1.Semantic.Inferred.encode(message.inferred, writer.uint32(90).fork(), _depth + 1).ldelim();
      if (message.membershipData != null && $Object.hasOwnProperty.call(message, "membershipData"))
       $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.encode(message.membershipData, writer.uint32(162).fork(), _depth + 1).ldelim();
      if (message.stringData != null && $Object.hasOwnProperty.call(message, "stringData"))
       $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData.encode(message.stringData, writer.uint32(170).fork(), _depth + 1).ldelim();
      if (message.descriptionData != null && $Object.hasOwnProperty.call(message, "descriptionData"))
       $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.encode(message.descriptionData, writer.uint32(178).fork(), _depth + 1).ldelim();
      if (message.conceptData != null && $Object.hasOwnProperty.call(message, "conceptData"))
       $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.encode(message.conceptData, writer.uint32(186).fork(), _depth + 1).ldelim();
      if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
       for (let i = 0; i < message.$unknowns.length; ++i)
        writer.raw(message.$unknowns[i]);
      return writer;
     };

     Semantic.encodeDelimited = function(message, writer) {
      return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
     };

     Semantic.decode = function (reader, length, _end, _depth, _target) {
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
       length = reader.len;
       reader.len = end;
      }
      message = _target || new $root.cvn.ontology.ridad.v1.Semantic();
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
         message.assemblage = $root.cvn.ontology.ridad.v1.Semantic.Assemblage.decode(reader, reader.size(), $undefined, _depth + 1, message.assemblage);
         continue;
        }
       case 2: {
         if (wireType !== 2)
          break;
         message.referencedComponentUuid = reader.string();
         continue;
        }
       case 3: {
         if (wireType !== 2)
          break;
         message.manifoldCoordinateUuid = reader.string();
         continue;
        }
       case 4: {
         if (wireType !== 2)
          break;
         if (!(message.semantics && message.semantics.length))
          message.semantics = [];
         message.semantics.push($root.cvn.ontology.ridad.v1.Semantic.decode(reader, reader.size(), $undefined, _depth + 1));
         continue;
        }
       case 10: {
         if (wireType !== 2)
          break;
         message.uuid = reader.string();
         message.identifier = "uuid";
         continue;
        }
       case 11: {
         if (wireType !== 2)
          break;
         message.inferred = $root.cvn.ontology.ridad.v1.Semantic.Inferred.decode(reader, reader.size(), $undefined, _depth + 1, message.inferred);
         message.identifier = "inferred";
         continue;
        }
       case 20: {
         if (wireType !== 2)
          break;
         message.membershipData = $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.decode(reader, reader.size(), $undefined, _depth + 1, message.membershipData);
         message.data = "membershipData";
         continue;
        }
       case 21: {
         if (wireType !== 2)
          break;
         message.stringData = $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData.decode(reader, reader.size(), $undefined, _depth + 1, message.stringData);
         message.data = "stringData";
         continue;
        }
       case 22: {
         if (wireType !== 2)
          break;
         message.descriptionData = $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.decode(reader, reader.size(), $undefined, _depth + 1, message.descriptionData);
         message.data = "descriptionData";
         continue;
        }
       case 23: {
         if (wireType !== 2)
          break;
         message.conceptData = $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.decode(reader, reader.size(), $undefined, _depth + 1, message.conceptData);
         message.data = "conceptData";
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

     Semantic.decodeDelimited = function(reader) {
      if (!(reader instanceof $Reader))
       reader = new $Reader(reader);
      return this.decode(reader, reader.size());
     };

     Semantic.verify = function (message, _depth) {
      if (typeof message !== "object" || message === null)
       return "object expected";
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       return "max depth exceeded";
      let properties = {};
      if (message.assemblage != null && $Object.hasOwnProperty.call(message, "assemblage")) {
       let error = $root.cvn.ontology.ridad.v1.Semantic.Assemblage.verify(message.assemblage, _depth + 1);
       if (error)
        return "assemblage." + error;
      }
      if (message.referencedComponentUuid != null && $Object.hasOwnProperty.call(message, "referencedComponentUuid"))
       if (!$util.isString(message.referencedComponentUuid))
        return "referencedComponentUuid: string expected";
      if (message.manifoldCoordinateUuid != null && $Object.hasOwnProperty.call(message, "manifoldCoordinateUuid"))
       if (!$util.isString(message.manifoldCoordinateUuid))
        return "manifoldCoordinateUuid: string expected";
      if (message.semantics != null && $Object.hasOwnProperty.call(message, "semantics")) {
       if (!$Array.isArray(message.semantics))
        return "semantics: array expected";
       for (let i = 0; i < message.semantics.length; ++i) {
        let error = $root.cvn.ontology.ridad.v1.Semantic.verify(message.semantics[i], _depth + 1);
        if (error)
         return "semantics." + error;
       }
      }
      if (message.uuid != null && $Object.hasOwnProperty.call(message, "uuid")) {
       properties.identifier = 1;
       if (!$util.isString(message.uuid))
        return "uuid: string expected";
      }
      if (message.inferred != null && $Object.hasOwnProperty.call(message, "inferred")) {
       if (properties.identifier === 1)
        return "identifier: multiple values";
       properties.identifier = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.Semantic.Inferred.verify(message.inferred, _depth + 1);
        if (error)
         return "inferred." + error;
       }
      }
      if (message.membershipData != null && $Object.hasOwnProperty.call(message, "membershipData")) {
       properties.data = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.verify(message.membershipData, _depth + 1);
        if (error)
         return "membershipData." + error;
       }
      }
      if (message.stringData != null && $Object.hasOwnProperty.call(message, "stringData")) {
       if (properties.data === 1)
        return "data: multiple values";
       properties.data = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData.verify(message.stringData, _depth + 1);
        if (error)
         return "stringData." + error;
       }
      }
      if (message.descriptionData != null && $Object.hasOwnProperty.call(message, "descriptionData")) {
       if (properties.data === 1)
        return "data: multiple values";
       properties.data = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.verify(message.descriptionData, _depth + 1);
        if (error)
         return "descriptionData." + error;
       }
      }
      if (message.conceptData != null && $Object.hasOwnProperty.call(message, "conceptData")) {
       if (properties.data === 1)
        return "data: multiple values";
       properties.data = 1;
       {
        let error = $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.verify(message.conceptData, _depth + 1);
        if (error)
         return "conceptData." + error;
       }
      }
      return null;
     };

     Semantic.fromObject = function (object, _depth) {
      if (object instanceof $root.cvn.ontology.ridad.v1.Semantic)
       return object;
      if (!$util.isObject(object))
       throw $TypeError(".cvn.ontology.ridad.v1.Semantic: object expected");
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let message = new $root.cvn.ontology.ridad.v1.Semantic();
      if (object.assemblage != null) {
       if (!$util.isObject(object.assemblage))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.assemblage: object expected");
       message.assemblage = $root.cvn.ontology.ridad.v1.Semantic.Assemblage.fromObject(object.assemblage, _depth + 1);
      }
      if (object.referencedComponentUuid != null)
       message.referencedComponentUuid = $String(object.referencedComponentUuid);
      if (object.manifoldCoordinateUuid != null)
       message.manifoldCoordinateUuid = $String(object.manifoldCoordinateUuid);
      if (object.semantics) {
       if (!$Array.isArray(object.semantics))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.semantics: array expected");
       message.semantics = $Array(object.semantics.length);
       for (let i = 0; i < object.semantics.length; ++i) {
        if (!$util.isObject(object.semantics[i]))
         throw $TypeError(".cvn.ontology.ridad.v1.Semantic.semantics: object expected");
        message.semantics[i] = $root.cvn.ontology.ridad.v1.Semantic.fromObject(object.semantics[i], _depth + 1);
       }
      }
      if (object.uuid != null)
       message.uuid = $String(object.uuid);
      if (object.inferred != null) {
       if (!$util.isObject(object.inferred))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.inferred: object expected");
       message.inferred = $root.cvn.ontology.ridad.v1.Semantic.Inferred.fromObject(object.inferred, _depth + 1);
      }
      if (object.membershipData != null) {
       if (!$util.isObject(object.membershipData))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.membershipData: object expected");
       message.membershipData = $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.fromObject(object.membershipData, _depth + 1);
      }
      if (object.stringData != null) {
       if (!$util.isObject(object.stringData))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.stringData: object expected");
       message.stringData = $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData.fromObject(object.stringData, _depth + 1);
      }
      if (object.descriptionData != null) {
       if (!$util.isObject(object.descriptionData))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.descriptionData: object expected");
       message.descriptionData = $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.fromObject(object.descriptionData, _depth + 1);
      }
      if (object.conceptData != null) {
       if (!$util.isObject(object.conceptData))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.conceptData: object expected");
       message.conceptData = $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.fromObject(object.conceptData, _depth + 1);
      }
      return message;
     };

     Semantic.toObject = function (message, options, _depth) {
      if (!options)
       options = {};
      if (_depth === $undefined)
       _depth = 0;
      if (_depth > $util.recursionLimit)
       throw $Error("max depth exceeded");
      let object = {};
      if (options.arrays || options.defaults)
       object.semantics = [];
      if (options.defaults) {
       object.assemblage = null;
       object.referencedComponentUuid = "";
       object.manifoldCoordinateUuid = "";
      }
      if (message.assemblage != null && $Object.hasOwnProperty.call(message, "assemblage"))
       object.assemblage = $root.cvn.ontology.ridad.v1.Semantic.Assemblage.toObject(message.assemblage, options, _depth + 1);
      if (message.referencedComponentUuid != null && $Object.hasOwnProperty.call(message, "referencedComponentUuid"))
       object.referencedComponentUuid = message.referencedComponentUuid;
      if (message.manifoldCoordinateUuid != null && $Object.hasOwnProperty.call(message, "manifoldCoordinateUuid"))
       object.manifoldCoordinateUuid = message.manifoldCoordinateUuid;
      if (message.semantics && message.semantics.length) {
       object.semantics = $Array(message.semantics.length);
       for (let j = 0; j < message.semantics.length; ++j)
        object.semantics[j] = $root.cvn.ontology.ridad.v1.Semantic.toObject(message.semantics[j], options, _depth + 1);
      }
      if (message.uuid != null && $Object.hasOwnProperty.call(message, "uuid")) {
       object.uuid = message.uuid;
       if (options.oneofs)
        object.identifier = "uuid";
      }
      if (message.inferred != null && $Object.hasOwnProperty.call(message, "inferred")) {
       object.inferred = $root.cvn.ontology.ridad.v1.Semantic.Inferred.toObject(message.inferred, options, _depth + 1);
       if (options.oneofs)
        object.identifier = "inferred";
      }
      if (message.membershipData != null && $Object.hasOwnProperty.call(message, "membershipData")) {
       object.membershipData = $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData.toObject(message.membershipData, options, _depth + 1);
       if (options.oneofs)
        object.data = "membershipData";
      }
      if (message.stringData != null && $Object.hasOwnProperty.call(message, "stringData")) {
       object.stringData = $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData.toObject(message.stringData, options, _depth + 1);
       if (options.oneofs)
        object.data = "stringData";
      }
      if (message.descriptionData != null && $Object.hasOwnProperty.call(message, "descriptionData")) {
       object.descriptionData = $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData.toObject(message.descriptionData, options, _depth + 1);
       if (options.oneofs)
        object.data = "descriptionData";
      }
      if (message.conceptData != null && $Object.hasOwnProperty.call(message, "conceptData")) {
       object.conceptData = $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData.toObject(message.conceptData, options, _depth + 1);
       if (options.oneofs)
        object.data = "conceptData";
      }
      return object;
     };

     Semantic.prototype.toJSON = function() {
      return Semantic.toObject(this, $protobuf.util.toJSONOptions);
     };

     Semantic.Assemblage = (function() {

      const Assemblage = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      Assemblage.prototype.uuid = "";
      Assemblage.prototype.fqn = "";

      Assemblage.create = function(properties) {
       return new Assemblage(properties);
      };

      Assemblage.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       writer.uint32(10).string(message.uuid);
       writer.uint32(18).string(message.fqn);
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      Assemblage.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      Assemblage.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.Semantic.Assemblage();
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
          message.uuid = reader.string();
          continue;
         }
        case 2: {
          if (wireType !== 2)
           break;
          message.fqn = reader.string();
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
       if (!$Object.hasOwnProperty.call(message, "uuid"))
        throw $util.ProtocolError("missing required 'uuid'", { instance: message });
       if (!$Object.hasOwnProperty.call(message, "fqn"))
        throw $util.ProtocolError("missing required 'fqn'", { instance: message });
       return message;
      };

      Assemblage.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      Assemblage.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       if (!$util.isString(message.uuid))
        return "uuid: string expected";
       if (!$util.isString(message.fqn))
        return "fqn: string expected";
       return null;
      };

      Assemblage.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.Semantic.Assemblage)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.Assemblage: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let message = new $root.cvn.ontology.ridad.v1.Semantic.Assemblage();
       if (object.uuid != null)
        message.uuid = $String(object.uuid);
       if (object.fqn != null)
        message.fqn = $String(object.fqn);
       return message;
      };

      Assemblage.toObject = function (message, options, _depth) {
       if (!options)
        options = {};
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let object = {};
       if (options.defaults) {
        object.uuid = "";
        object.fqn = "";
       }
       if (message.uuid != null && $Object.hasOwnProperty.call(message, "uuid"))
        object.uuid = message.uuid;
       if (message.fqn != null && $Object.hasOwnProperty.call(message, "fqn"))
        object.fqn = message.fqn;
       return object;
      };

      Assemblage.prototype.toJSON = function() {
       return Assemblage.toObject(this, $protobuf.util.toJSONOptions);
      };

      return Assemblage;
     })();

     Semantic.Inferred = (function() {

      const Inferred = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      Inferred.create = function(properties) {
       return new Inferred(properties);
      };

      Inferred.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      Inferred.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      Inferred.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.Semantic.Inferred();
       while (reader.pos < end) {
        let start = reader.pos;
        let tag = reader.tag();
        if (tag === _end) {
         _end = $undefined;
         break;
        }
        reader.skipType(tag & 7, _depth, tag);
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

      Inferred.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      Inferred.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       return null;
      };

      Inferred.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.Semantic.Inferred)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.Semantic.Inferred: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       return new $root.cvn.ontology.ridad.v1.Semantic.Inferred();
      };

      Inferred.toObject = function () {
       return {};
      };

      Inferred.prototype.toJSON = function() {
       return Inferred.toObject(this, $protobuf.util.toJSONOptions);
      };

      return Inferred;
     })();

     return Semantic;
    })();

    v1.assemblage = (function() {

     const assemblage = {};

     assemblage.StringAssemblageData = (function() {

      const StringAssemblageData = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      StringAssemblageData.prototype.string = "";

      StringAssemblageData.create = function(properties) {
       return new StringAssemblageData(properties);
      };

      StringAssemblageData.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       writer.uint32(10).string(message.string);
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      StringAssemblageData.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      StringAssemblageData.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData();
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
          message.string = reader.string();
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
       if (!$Object.hasOwnProperty.call(message, "string"))
        throw $util.ProtocolError("missing required 'string'", { instance: message });
       return message;
      };

      StringAssemblageData.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      StringAssemblageData.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       if (!$util.isString(message.string))
        return "string: string expected";
       return null;
      };

      StringAssemblageData.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.assemblage.StringAssemblageData: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let message = new $root.cvn.ontology.ridad.v1.assemblage.StringAssemblageData();
       if (object.string != null)
        message.string = $String(object.string);
       return message;
      };

      StringAssemblageData.toObject = function (message, options, _depth) {
       if (!options)
        options = {};
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let object = {};
       if (options.defaults)
        object.string = "";
       if (message.string != null && $Object.hasOwnProperty.call(message, "string"))
        object.string = message.string;
       return object;
      };

      StringAssemblageData.prototype.toJSON = function() {
       return StringAssemblageData.toObject(this, $protobuf.util.toJSONOptions);
      };

      return StringAssemblageData;
     })();

     assemblage.DescriptionAssemblageData = (function() {

      const DescriptionAssemblageData = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      DescriptionAssemblageData.prototype.text = "";

      DescriptionAssemblageData.create = function(properties) {
       return new DescriptionAssemblageData(properties);
      };

      DescriptionAssemblageData.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       writer.uint32(10).string(message.text);
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      DescriptionAssemblageData.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      DescriptionAssemblageData.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData();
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
          message.text = reader.string();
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
       if (!$Object.hasOwnProperty.call(message, "text"))
        throw $util.ProtocolError("missing required 'text'", { instance: message });
       return message;
      };

      DescriptionAssemblageData.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      DescriptionAssemblageData.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       if (!$util.isString(message.text))
        return "text: string expected";
       return null;
      };

      DescriptionAssemblageData.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let message = new $root.cvn.ontology.ridad.v1.assemblage.DescriptionAssemblageData();
       if (object.text != null)
        message.text = $String(object.text);
       return message;
      };

      DescriptionAssemblageData.toObject = function (message, options, _depth) {
       if (!options)
        options = {};
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let object = {};
       if (options.defaults)
        object.text = "";
       if (message.text != null && $Object.hasOwnProperty.call(message, "text"))
        object.text = message.text;
       return object;
      };

      DescriptionAssemblageData.prototype.toJSON = function() {
       return DescriptionAssemblageData.toObject(this, $protobuf.util.toJSONOptions);
      };

      return DescriptionAssemblageData;
     })();

     assemblage.ConceptAssemblageData = (function() {

      const ConceptAssemblageData = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      ConceptAssemblageData.prototype.uuid = "";

      ConceptAssemblageData.create = function(properties) {
       return new ConceptAssemblageData(properties);
      };

      ConceptAssemblageData.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       writer.uint32(10).string(message.uuid);
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      ConceptAssemblageData.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      ConceptAssemblageData.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData();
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
          message.uuid = reader.string();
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
       if (!$Object.hasOwnProperty.call(message, "uuid"))
        throw $util.ProtocolError("missing required 'uuid'", { instance: message });
       return message;
      };

      ConceptAssemblageData.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      ConceptAssemblageData.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       if (!$util.isString(message.uuid))
        return "uuid: string expected";
       return null;
      };

      ConceptAssemblageData.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let message = new $root.cvn.ontology.ridad.v1.assemblage.ConceptAssemblageData();
       if (object.uuid != null)
        message.uuid = $String(object.uuid);
       return message;
      };

      ConceptAssemblageData.toObject = function (message, options, _depth) {
       if (!options)
        options = {};
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       let object = {};
       if (options.defaults)
        object.uuid = "";
       if (message.uuid != null && $Object.hasOwnProperty.call(message, "uuid"))
        object.uuid = message.uuid;
       return object;
      };

      ConceptAssemblageData.prototype.toJSON = function() {
       return ConceptAssemblageData.toObject(this, $protobuf.util.toJSONOptions);
      };

      return ConceptAssemblageData;
     })();

     assemblage.MembershipAssemblageData = (function() {

      const MembershipAssemblageData = function (properties) {
       if (properties)
        for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
         if (properties[keys[i]] != null && keys[i] !== "__proto__")
          this[keys[i]] = properties[keys[i]];
      };

      MembershipAssemblageData.create = function(properties) {
       return new MembershipAssemblageData(properties);
      };

      MembershipAssemblageData.encode = function (message, writer, _depth) {
       if (!writer)
        writer = $Writer.create();
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
        for (let i = 0; i < message.$unknowns.length; ++i)
         writer.raw(message.$unknowns[i]);
       return writer;
      };

      MembershipAssemblageData.encodeDelimited = function(message, writer) {
       return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
      };

      MembershipAssemblageData.decode = function (reader, length, _end, _depth, _target) {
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
        length = reader.len;
        reader.len = end;
       }
       message = _target || new $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData();
       while (reader.pos < end) {
        let start = reader.pos;
        let tag = reader.tag();
        if (tag === _end) {
         _end = $undefined;
         break;
        }
        reader.skipType(tag & 7, _depth, tag);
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

      MembershipAssemblageData.decodeDelimited = function(reader) {
       if (!(reader instanceof $Reader))
        reader = new $Reader(reader);
       return this.decode(reader, reader.size());
      };

      MembershipAssemblageData.verify = function (message, _depth) {
       if (typeof message !== "object" || message === null)
        return "object expected";
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        return "max depth exceeded";
       return null;
      };

      MembershipAssemblageData.fromObject = function (object, _depth) {
       if (object instanceof $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData)
        return object;
       if (!$util.isObject(object))
        throw $TypeError(".cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData: object expected");
       if (_depth === $undefined)
        _depth = 0;
       if (_depth > $util.recursionLimit)
        throw $Error("max depth exceeded");
       return new $root.cvn.ontology.ridad.v1.assemblage.MembershipAssemblageData();
      };

      MembershipAssemblageData.toObject = function () {
       return {};
      };

      MembershipAssemblageData.prototype.toJSON = function() {
       return MembershipAssemblageData.toObject(this, $protobuf.util.toJSONOptions);
      };

      return MembershipAssemblageData;
     })();

     return assemblage;
    })();

    return v1;
   })();

   return ridad;
  })();

  return ontology;
 })();

 cvn.search = (function() {

  const search = {};

  search.log = (function() {

   const log = {};

   log.SearchQuery = (function() {

    const SearchQuery = function (properties) {
     this.filters = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    SearchQuery.prototype.sessionUuid = "";
    SearchQuery.prototype.queryUuid = "";
    SearchQuery.prototype.queryString = "";
    SearchQuery.prototype.filters = $util.emptyArray;

    SearchQuery.create = function(properties) {
     return new SearchQuery(properties);
    };

    SearchQuery.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      writer.uint32(10).string(message.sessionUuid);
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      writer.uint32(18).string(message.queryUuid);
     if (message.queryString != null && $Object.hasOwnProperty.call(message, "queryString"))
      writer.uint32(26).string(message.queryString);
     if (message.filters != null && message.filters.length)
      for (let i = 0; i < message.filters.length; ++i)
       writer.uint32(34).string(message.filters[i]);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    SearchQuery.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    SearchQuery.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.search.log.SearchQuery();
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
        message.sessionUuid = reader.string();
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.queryUuid = reader.string();
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.queryString = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        if (!(message.filters && message.filters.length))
         message.filters = [];
        message.filters.push(reader.string());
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

    SearchQuery.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    SearchQuery.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      if (!$util.isString(message.sessionUuid))
       return "sessionUuid: string expected";
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      if (!$util.isString(message.queryUuid))
       return "queryUuid: string expected";
     if (message.queryString != null && $Object.hasOwnProperty.call(message, "queryString"))
      if (!$util.isString(message.queryString))
       return "queryString: string expected";
     if (message.filters != null && $Object.hasOwnProperty.call(message, "filters")) {
      if (!$Array.isArray(message.filters))
       return "filters: array expected";
      for (let i = 0; i < message.filters.length; ++i)
       if (!$util.isString(message.filters[i]))
        return "filters: string[] expected";
     }
     return null;
    };

    SearchQuery.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.log.SearchQuery)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.log.SearchQuery: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.log.SearchQuery();
     if (object.sessionUuid != null)
      message.sessionUuid = $String(object.sessionUuid);
     if (object.queryUuid != null)
      message.queryUuid = $String(object.queryUuid);
     if (object.queryString != null)
      message.queryString = $String(object.queryString);
     if (object.filters) {
      if (!$Array.isArray(object.filters))
       throw $TypeError(".cvn.search.log.SearchQuery.filters: array expected");
      message.filters = $Array(object.filters.length);
      for (let i = 0; i < object.filters.length; ++i)
       message.filters[i] = $String(object.filters[i]);
     }
     return message;
    };

    SearchQuery.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults)
      object.filters = [];
     if (options.defaults) {
      object.sessionUuid = "";
      object.queryUuid = "";
      object.queryString = "";
     }
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      object.sessionUuid = message.sessionUuid;
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      object.queryUuid = message.queryUuid;
     if (message.queryString != null && $Object.hasOwnProperty.call(message, "queryString"))
      object.queryString = message.queryString;
     if (message.filters && message.filters.length) {
      object.filters = $Array(message.filters.length);
      for (let j = 0; j < message.filters.length; ++j)
       object.filters[j] = message.filters[j];
     }
     return object;
    };

    SearchQuery.prototype.toJSON = function() {
     return SearchQuery.toObject(this, $protobuf.util.toJSONOptions);
    };

    return SearchQuery;
   })();

   log.SearchQueryLoggable = (function() {

    const SearchQueryLoggable = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    SearchQueryLoggable.prototype.timestamp = null;
    SearchQueryLoggable.prototype.vertical = 0;
    SearchQueryLoggable.prototype.query = null;

    SearchQueryLoggable.create = function(properties) {
     return new SearchQueryLoggable(properties);
    };

    SearchQueryLoggable.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp"))
      $root.google.protobuf.Timestamp.encode(message.timestamp, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      writer.uint32(16).int32(message.vertical);
     if (message.query != null && $Object.hasOwnProperty.call(message, "query"))
      $root.cvn.search.log.SearchQuery.encode(message.query, writer.uint32(122).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    SearchQueryLoggable.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    SearchQueryLoggable.decode = function (reader, length, _end, _depth, _target) {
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
     message = _target || new $root.cvn.search.log.SearchQueryLoggable();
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
        message.timestamp = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.timestamp);
        continue;
       }
      case 2: {
        if (wireType !== 0)
         break;
        message.vertical = reader.int32();
        continue;
       }
      case 15: {
        if (wireType !== 2)
         break;
        message.query = $root.cvn.search.log.SearchQuery.decode(reader, reader.size(), $undefined, _depth + 1, message.query);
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

    SearchQueryLoggable.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    SearchQueryLoggable.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp")) {
      let error = $root.google.protobuf.Timestamp.verify(message.timestamp, _depth + 1);
      if (error)
       return "timestamp." + error;
     }
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      switch (message.vertical) {
      default:
       return "vertical: enum value expected";
      case 0:
      case 1:
      case 2:
      case 3:
      case 4:
      case 5:
       break;
      }
     if (message.query != null && $Object.hasOwnProperty.call(message, "query")) {
      let error = $root.cvn.search.log.SearchQuery.verify(message.query, _depth + 1);
      if (error)
       return "query." + error;
     }
     return null;
    };

    SearchQueryLoggable.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.log.SearchQueryLoggable)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.log.SearchQueryLoggable: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.log.SearchQueryLoggable();
     if (object.timestamp != null) {
      if (!$util.isObject(object.timestamp))
       throw $TypeError(".cvn.search.log.SearchQueryLoggable.timestamp: object expected");
      message.timestamp = $root.google.protobuf.Timestamp.fromObject(object.timestamp, _depth + 1);
     }
     switch (object.vertical) {
     case "UNKNOWN":
     case 0:
      message.vertical = 0;
      break;
     case "AGENT":
     case 1:
      message.vertical = 1;
      break;
     case "USER":
     case 2:
      message.vertical = 2;
      break;
     case "GROUP":
     case 3:
      message.vertical = 3;
      break;
     case "ONTOLOGY":
     case 4:
      message.vertical = 4;
      break;
     case "RIDAD_SEMANTIC":
     case 5:
      message.vertical = 5;
      break;
     default:
     }
     if (object.query != null) {
      if (!$util.isObject(object.query))
       throw $TypeError(".cvn.search.log.SearchQueryLoggable.query: object expected");
      message.query = $root.cvn.search.log.SearchQuery.fromObject(object.query, _depth + 1);
     }
     return message;
    };

    SearchQueryLoggable.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.timestamp = null;
      object.vertical = options.enums === $String ? "UNKNOWN" : 0;
      object.query = null;
     }
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp"))
      object.timestamp = $root.google.protobuf.Timestamp.toObject(message.timestamp, options, _depth + 1);
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      object.vertical = options.enums === $String ? $root.cvn.search.Vertical[message.vertical] : message.vertical;
     if (message.query != null && $Object.hasOwnProperty.call(message, "query"))
      object.query = $root.cvn.search.log.SearchQuery.toObject(message.query, options, _depth + 1);
     return object;
    };

    SearchQueryLoggable.prototype.toJSON = function() {
     return SearchQueryLoggable.toObject(this, $protobuf.util.toJSONOptions);
    };

    return SearchQueryLoggable;
   })();

   log.SearchResultLoggable = (function() {

    const SearchResultLoggable = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    SearchResultLoggable.prototype.timestamp = null;
    SearchResultLoggable.prototype.vertical = 0;
    SearchResultLoggable.prototype.result = null;

    SearchResultLoggable.create = function(properties) {
     return new SearchResultLoggable(properties);
    };

    SearchResultLoggable.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp"))
      $root.google.protobuf.Timestamp.encode(message.timestamp, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      writer.uint32(16).int32(message.vertical);
     if (message.result != null && $Object.hasOwnProperty.call(message, "result"))
      $root.cvn.search.result.SearchResult.encode(message.result, writer.uint32(122).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    SearchResultLoggable.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    SearchResultLoggable.decode = function (reader, length, _end, _depth, _target) {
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
     message = _target || new $root.cvn.search.log.SearchResultLoggable();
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
        message.timestamp = $root.google.protobuf.Timestamp.decode(reader, reader.size(), $undefined, _depth + 1, message.timestamp);
        continue;
       }
      case 2: {
        if (wireType !== 0)
         break;
        message.vertical = reader.int32();
        continue;
       }
      case 15: {
        if (wireType !== 2)
         break;
        message.result = $root.cvn.search.result.SearchResult.decode(reader, reader.size(), $undefined, _depth + 1, message.result);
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

    SearchResultLoggable.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    SearchResultLoggable.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp")) {
      let error = $root.google.protobuf.Timestamp.verify(message.timestamp, _depth + 1);
      if (error)
       return "timestamp." + error;
     }
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      switch (message.vertical) {
      default:
       return "vertical: enum value expected";
      case 0:
      case 1:
      case 2:
      case 3:
      case 4:
      case 5:
       break;
      }
     if (message.result != null && $Object.hasOwnProperty.call(message, "result")) {
      let error = $root.cvn.search.result.SearchResult.verify(message.result, _depth + 1);
      if (error)
       return "result." + error;
     }
     return null;
    };

    SearchResultLoggable.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.log.SearchResultLoggable)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.log.SearchResultLoggable: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.log.SearchResultLoggable();
     if (object.timestamp != null) {
      if (!$util.isObject(object.timestamp))
       throw $TypeError(".cvn.search.log.SearchResultLoggable.timestamp: object expected");
      message.timestamp = $root.google.protobuf.Timestamp.fromObject(object.timestamp, _depth + 1);
     }
     switch (object.vertical) {
     case "UNKNOWN":
     case 0:
      message.vertical = 0;
      break;
     case "AGENT":
     case 1:
      message.vertical = 1;
      break;
     case "USER":
     case 2:
      message.vertical = 2;
      break;
     case "GROUP":
     case 3:
      message.vertical = 3;
      break;
     case "ONTOLOGY":
     case 4:
      message.vertical = 4;
      break;
     case "RIDAD_SEMANTIC":
     case 5:
      message.vertical = 5;
      break;
     default:
     }
     if (object.result != null) {
      if (!$util.isObject(object.result))
       throw $TypeError(".cvn.search.log.SearchResultLoggable.result: object expected");
      message.result = $root.cvn.search.result.SearchResult.fromObject(object.result, _depth + 1);
     }
     return message;
    };

    SearchResultLoggable.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.timestamp = null;
      object.vertical = options.enums === $String ? "UNKNOWN" : 0;
      object.result = null;
     }
     if (message.timestamp != null && $Object.hasOwnProperty.call(message, "timestamp"))
      object.timestamp = $root.google.protobuf.Timestamp.toObject(message.timestamp, options, _depth + 1);
     if (message.vertical != null && $Object.hasOwnProperty.call(message, "vertical"))
      object.vertical = options.enums === $String ? $root.cvn.search.Vertical[message.vertical] : message.vertical;
     if (message.result != null && $Object.hasOwnProperty.call(message, "result"))
      object.result = $root.cvn.search.result.SearchResult.toObject(message.result, options, _depth + 1);
     return object;
    };

    SearchResultLoggable.prototype.toJSON = function() {
     return SearchResultLoggable.toObject(this, $protobuf.util.toJSONOptions);
    };

    return SearchResultLoggable;
   })();

   return log;
  })();

  search.result = (function() {

   const result = {};

   result.SearchResult = (function() {

    const SearchResult = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    SearchResult.prototype.score = 0;
    SearchResult.prototype.sessionUuid = "";
    SearchResult.prototype.queryUuid = "";
    SearchResult.prototype.resultUuid = "";
    SearchResult.prototype.preview = null;
    SearchResult.prototype.content = null;
    SearchResult.prototype.rank = 0;
    SearchResult.prototype.ovh = "";
    SearchResult.prototype.loggingUrl = "";

    let $oneOfFields;

    $Object.defineProperty(SearchResult.prototype, "navigation", {
     get: $util.oneOfGetter($oneOfFields = ["ovh"]),
     set: $util.oneOfSetter($oneOfFields)
    });

    $Object.defineProperty(SearchResult.prototype, "feedback", {
     get: $util.oneOfGetter($oneOfFields = ["loggingUrl"]),
     set: $util.oneOfSetter($oneOfFields)
    });

    SearchResult.create = function(properties) {
     return new SearchResult(properties);
    };

    SearchResult.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.score != null && $Object.hasOwnProperty.call(message, "score"))
      writer.uint32(13).float(message.score);
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      writer.uint32(18).string(message.sessionUuid);
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      writer.uint32(26).string(message.queryUuid);
     if (message.resultUuid != null && $Object.hasOwnProperty.call(message, "resultUuid"))
      writer.uint32(34).string(message.resultUuid);
     if (message.preview != null && $Object.hasOwnProperty.call(message, "preview"))
      $root.cvn.search.result.BaseResultPreview.encode(message.preview, writer.uint32(42).fork(), _depth + 1).ldelim();
     if (message.content != null && $Object.hasOwnProperty.call(message, "content"))
      $root.cvn.search.result.BaseSearchContent.encode(message.content, writer.uint32(50).fork(), _depth + 1).ldelim();
     if (message.rank != null && $Object.hasOwnProperty.call(message, "rank"))
      writer.uint32(56).int32(message.rank);
     if (message.ovh != null && $Object.hasOwnProperty.call(message, "ovh"))
      writer.uint32(802).string(message.ovh);
     if (message.loggingUrl != null && $Object.hasOwnProperty.call(message, "loggingUrl"))
      writer.uint32(1602).string(message.loggingUrl);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    SearchResult.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    SearchResult.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.search.result.SearchResult();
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
        if (wireType !== 5)
         break;
        message.score = reader.float();
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        message.sessionUuid = reader.string();
        continue;
       }
      case 3: {
        if (wireType !== 2)
         break;
        message.queryUuid = reader.string();
        continue;
       }
      case 4: {
        if (wireType !== 2)
         break;
        message.resultUuid = reader.string();
        continue;
       }
      case 5: {
        if (wireType !== 2)
         break;
        message.preview = $root.cvn.search.result.BaseResultPreview.decode(reader, reader.size(), $undefined, _depth + 1, message.preview);
        continue;
       }
      case 6: {
        if (wireType !== 2)
         break;
        message.content = $root.cvn.search.result.BaseSearchContent.decode(reader, reader.size(), $undefined, _depth + 1, message.content);
        continue;
       }
      case 7: {
        if (wireType !== 0)
         break;
        message.rank = reader.int32();
        continue;
       }
      case 100: {
        if (wireType !== 2)
         break;
        message.ovh = reader.string();
        message.navigation = "ovh";
        continue;
       }
      case 200: {
        if (wireType !== 2)
         break;
        message.loggingUrl = reader.string();
        message.feedback = "loggingUrl";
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

    SearchResult.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    SearchResult.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     let properties = {};
     if (message.score != null && $Object.hasOwnProperty.call(message, "score"))
      if (typeof message.score !== "number")
       return "score: number expected";
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      if (!$util.isString(message.sessionUuid))
       return "sessionUuid: string expected";
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      if (!$util.isString(message.queryUuid))
       return "queryUuid: string expected";
     if (message.resultUuid != null && $Object.hasOwnProperty.call(message, "resultUuid"))
      if (!$util.isString(message.resultUuid))
       return "resultUuid: string expected";
     if (message.preview != null && $Object.hasOwnProperty.call(message, "preview")) {
      let error = $root.cvn.search.result.BaseResultPreview.verify(message.preview, _depth + 1);
      if (error)
       return "preview." + error;
     }
     if (message.content != null && $Object.hasOwnProperty.call(message, "content")) {
      let error = $root.cvn.search.result.BaseSearchContent.verify(message.content, _depth + 1);
      if (error)
       return "content." + error;
     }
     if (message.rank != null && $Object.hasOwnProperty.call(message, "rank"))
      if (!$util.isInteger(message.rank))
       return "rank: integer expected";
     if (message.ovh != null && $Object.hasOwnProperty.call(message, "ovh")) {
      properties.navigation = 1;
      if (!$util.isString(message.ovh))
       return "ovh: string expected";
     }
     if (message.loggingUrl != null && $Object.hasOwnProperty.call(message, "loggingUrl")) {
      properties.feedback = 1;
      if (!$util.isString(message.loggingUrl))
       return "loggingUrl: string expected";
     }
     return null;
    };

    SearchResult.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.result.SearchResult)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.result.SearchResult: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.result.SearchResult();
     if (object.score != null)
      message.score = $Number(object.score);
     if (object.sessionUuid != null)
      message.sessionUuid = $String(object.sessionUuid);
     if (object.queryUuid != null)
      message.queryUuid = $String(object.queryUuid);
     if (object.resultUuid != null)
      message.resultUuid = $String(object.resultUuid);
     if (object.preview != null) {
      if (!$util.isObject(object.preview))
       throw $TypeError(".cvn.search.result.SearchResult.preview: object expected");
      message.preview = $root.cvn.search.result.BaseResultPreview.fromObject(object.preview, _depth + 1);
     }
     if (object.content != null) {
      if (!$util.isObject(object.content))
       throw $TypeError(".cvn.search.result.SearchResult.content: object expected");
      message.content = $root.cvn.search.result.BaseSearchContent.fromObject(object.content, _depth + 1);
     }
     if (object.rank != null)
      message.rank = object.rank | 0;
     if (object.ovh != null)
      message.ovh = $String(object.ovh);
     if (object.loggingUrl != null)
      message.loggingUrl = $String(object.loggingUrl);
     return message;
    };

    SearchResult.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults) {
      object.score = 0;
      object.sessionUuid = "";
      object.queryUuid = "";
      object.resultUuid = "";
      object.preview = null;
      object.content = null;
      object.rank = 0;
     }
     if (message.score != null && $Object.hasOwnProperty.call(message, "score"))
      object.score = options.json && !$isFinite(message.score) ? $String(message.score) : message.score;
     if (message.sessionUuid != null && $Object.hasOwnProperty.call(message, "sessionUuid"))
      object.sessionUuid = message.sessionUuid;
     if (message.queryUuid != null && $Object.hasOwnProperty.call(message, "queryUuid"))
      object.queryUuid = message.queryUuid;
     if (message.resultUuid != null && $Object.hasOwnProperty.call(message, "resultUuid"))
      object.resultUuid = message.resultUuid;
     if (message.preview != null && $Object.hasOwnProperty.call(message, "preview"))
      object.preview = $root.cvn.search.result.BaseResultPreview.toObject(message.preview, options, _depth + 1);
     if (message.content != null && $Object.hasOwnProperty.call(message, "content"))
      object.content = $root.cvn.search.result.BaseSearchContent.toObject(message.content, options, _depth + 1);
     if (message.rank != null && $Object.hasOwnProperty.call(message, "rank"))
      object.rank = message.rank;
     if (message.ovh != null && $Object.hasOwnProperty.call(message, "ovh")) {
      object.ovh = message.ovh;
      if (options.oneofs)
       object.navigation = "ovh";
     }
     if (message.loggingUrl != null && $Object.hasOwnProperty.call(message, "loggingUrl")) {
      object.loggingUrl = message.loggingUrl;
      if (options.oneofs)
       object.feedback = "loggingUrl";
     }
     return object;
    };

    SearchResult.prototype.toJSON = function() {
     return SearchResult.toObject(this, $protobuf.util.toJSONOptions);
    };

    return SearchResult;
   })();

   result.BaseSearchContent = (function() {

    const BaseSearchContent = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    BaseSearchContent.prototype.isrl = null;
    BaseSearchContent.prototype.jsonContent = null;
    BaseSearchContent.prototype.userContent = null;
    BaseSearchContent.prototype.groupContent = null;
    BaseSearchContent.prototype.entityContent = null;
    BaseSearchContent.prototype.semanticContent = null;

    let $oneOfFields;

    $Object.defineProperty(BaseSearchContent.prototype, "details", {
     get: $util.oneOfGetter($oneOfFields = ["jsonContent", "userContent", "groupContent", "entityContent", "semanticContent"]),
     set: $util.oneOfSetter($oneOfFields)
    });

    BaseSearchContent.create = function(properties) {
     return new BaseSearchContent(properties);
    };

    BaseSearchContent.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      $root.cvn.base.ISRL.encode(message.isrl, writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.jsonContent != null && $Object.hasOwnProperty.call(message, "jsonContent"))
      $root.google.protobuf.Struct.encode(message.jsonContent, writer.uint32(802).fork(), _depth + 1).ldelim();
     if (message.userContent != null && $Object.hasOwnProperty.call(message, "userContent"))
      $root.cvn.identity.user.User.encode(message.userContent, writer.uint32(810).fork(), _depth + 1).ldelim();
     if (message.groupContent != null && $Object.hasOwnProperty.call(message, "groupContent"))
      $root.cvn.identity.group.Group.encode(message.groupContent, writer.uint32(818).fork(), _depth + 1).ldelim();
     if (message.entityContent != null && $Object.hasOwnProperty.call(message, "entityContent"))
      $root.cvn.ontology.entity.versioned.VersionedEntity.encode(message.entityContent, writer.uint32(826).fork(), _depth + 1).ldelim();
     if (message.semanticContent != null && $Object.hasOwnProperty.call(message, "semanticContent"))
      $root.cvn.ontology.ridad.v1.Semantic.encode(message.semanticContent, writer.uint32(834).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    BaseSearchContent.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    BaseSearchContent.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.search.result.BaseSearchContent();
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
        message.isrl = $root.cvn.base.ISRL.decode(reader, reader.size(), $undefined, _depth + 1, message.isrl);
        continue;
       }
      case 100: {
        if (wireType !== 2)
         break;
        message.jsonContent = $root.google.protobuf.Struct.decode(reader, reader.size(), $undefined, _depth + 1, message.jsonContent);
        message.details = "jsonContent";
        continue;
       }
      case 101: {
        if (wireType !== 2)
         break;
        message.userContent = $root.cvn.identity.user.User.decode(reader, reader.size(), $undefined, _depth + 1, message.userContent);
        message.details = "userContent";
        continue;
       }
      case 102: {
        if (wireType !== 2)
         break;
        message.groupContent = $root.cvn.identity.group.Group.decode(reader, reader.size(), $undefined, _depth + 1, message.groupContent);
        message.details = "groupContent";
        continue;
       }
      case 103: {
        if (wireType !== 2)
         break;
        message.entityContent = $root.cvn.ontology.entity.versioned.VersionedEntity.decode(reader, reader.size(), $undefined, _depth + 1, message.entityContent);
        message.details = "entityContent";
        continue;
       }
      case 104: {
        if (wireType !== 2)
         break;
        message.semanticContent = $root.cvn.ontology.ridad.v1.Semantic.decode(reader, reader.size(), $undefined, _depth + 1, message.semanticContent);
        message.details = "semanticContent";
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

    BaseSearchContent.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    BaseSearchContent.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     let properties = {};
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl")) {
      let error = $root.cvn.base.ISRL.verify(message.isrl, _depth + 1);
      if (error)
       return "isrl." + error;
     }
     if (message.jsonContent != null && $Object.hasOwnProperty.call(message, "jsonContent")) {
      properties.details = 1;
      {
       let error = $root.google.protobuf.Struct.verify(message.jsonContent, _depth + 1);
       if (error)
        return "jsonContent." + error;
      }
     }
     if (message.userContent != null && $Object.hasOwnProperty.call(message, "userContent")) {
      if (properties.details === 1)
       return "details: multiple values";
      properties.details = 1;
      {
       let error = $root.cvn.identity.user.User.verify(message.userContent, _depth + 1);
       if (error)
        return "userContent." + error;
      }
     }
     if (message.groupContent != null && $Object.hasOwnProperty.call(message, "groupContent")) {
      if (properties.details === 1)
       return "details: multiple values";
      properties.details = 1;
      {
       let error = $root.cvn.identity.group.Group.verify(message.groupContent, _depth + 1);
       if (error)
        return "groupContent." + error;
      }
     }
     if (message.entityContent != null && $Object.hasOwnProperty.call(message, "entityContent")) {
      if (properties.details === 1)
       return "details: multiple values";
      properties.details = 1;
      {
       let error = $root.cvn.ontology.entity.versioned.VersionedEntity.verify(message.entityContent, _depth + 1);
       if (error)
        return "entityContent." + error;
      }
     }
     if (message.semanticContent != null && $Object.hasOwnProperty.call(message, "semanticContent")) {
      if (properties.details === 1)
       return "details: multiple values";
      properties.details = 1;
      {
       let error = $root.cvn.ontology.ridad.v1.Semantic.verify(message.semanticContent, _depth + 1);
       if (error)
        return "semanticContent." + error;
      }
     }
     return null;
    };

    BaseSearchContent.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.result.BaseSearchContent)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.result.BaseSearchContent: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.result.BaseSearchContent();
     if (object.isrl != null) {
      if (!$util.isObject(object.isrl))
       throw $TypeError(".cvn.search.result.BaseSearchContent.isrl: object expected");
      message.isrl = $root.cvn.base.ISRL.fromObject(object.isrl, _depth + 1);
     }
     if (object.jsonContent != null) {
      if (!$util.isObject(object.jsonContent))
       throw $TypeError(".cvn.search.result.BaseSearchContent.jsonContent: object expected");
      message.jsonContent = $root.google.protobuf.Struct.fromObject(object.jsonContent, _depth + 1);
     }
     if (object.userContent != null) {
      if (!$util.isObject(object.userContent))
       throw $TypeError(".cvn.search.result.BaseSearchContent.userContent: object expected");
      message.userContent = $root.cvn.identity.user.User.fromObject(object.userContent, _depth + 1);
     }
     if (object.groupContent != null) {
      if (!$util.isObject(object.groupContent))
       throw $TypeError(".cvn.search.result.BaseSearchContent.groupContent: object expected");
      message.groupContent = $root.cvn.identity.group.Group.fromObject(object.groupContent, _depth + 1);
     }
     if (object.entityContent != null) {
      if (!$util.isObject(object.entityContent))
       throw $TypeError(".cvn.search.result.BaseSearchContent.entityContent: object expected");
      message.entityContent = $root.cvn.ontology.entity.versioned.VersionedEntity.fromObject(object.entityContent, _depth + 1);
     }
     if (object.semanticContent != null) {
      if (!$util.isObject(object.semanticContent))
       throw $TypeError(".cvn.search.result.BaseSearchContent.semanticContent: object expected");
      message.semanticContent = $root.cvn.ontology.ridad.v1.Semantic.fromObject(object.semanticContent, _depth + 1);
     }
     return message;
    };

    BaseSearchContent.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.isrl = null;
     if (message.isrl != null && $Object.hasOwnProperty.call(message, "isrl"))
      object.isrl = $root.cvn.base.ISRL.toObject(message.isrl, options, _depth + 1);
     if (message.jsonContent != null && $Object.hasOwnProperty.call(message, "jsonContent")) {
      object.jsonContent = $root.google.protobuf.Struct.toObject(message.jsonContent, options, _depth + 1);
      if (options.oneofs)
       object.details = "jsonContent";
     }
     if (message.userContent != null && $Object.hasOwnProperty.call(message, "userContent")) {
      object.userContent = $root.cvn.identity.user.User.toObject(message.userContent, options, _depth + 1);
      if (options.oneofs)
       object.details = "userContent";
     }
     if (message.groupContent != null && $Object.hasOwnProperty.call(message, "groupContent")) {
      object.groupContent = $root.cvn.identity.group.Group.toObject(message.groupContent, options, _depth + 1);
      if (options.oneofs)
       object.details = "groupContent";
     }
     if (message.entityContent != null && $Object.hasOwnProperty.call(message, "entityContent")) {
      object.entityContent = $root.cvn.ontology.entity.versioned.VersionedEntity.toObject(message.entityContent, options, _depth + 1);
      if (options.oneofs)
       object.details = "entityContent";
     }
     if (message.semanticContent != null && $Object.hasOwnProperty.call(message, "semanticContent")) {
      object.semanticContent = $root.cvn.ontology.ridad.v1.Semantic.toObject(message.semanticContent, options, _depth + 1);
      if (options.oneofs)
       object.details = "semanticContent";
     }
     return object;
    };

    BaseSearchContent.prototype.toJSON = function() {
     return BaseSearchContent.toObject(this, $protobuf.util.toJSONOptions);
    };

    return BaseSearchContent;
   })();

   result.BaseResultPreview = (function() {

    const BaseResultPreview = function (properties) {
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    BaseResultPreview.prototype.name = "";

    BaseResultPreview.create = function(properties) {
     return new BaseResultPreview(properties);
    };

    BaseResultPreview.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      writer.uint32(10).string(message.name);
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    BaseResultPreview.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    BaseResultPreview.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.search.result.BaseResultPreview();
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
        message.name = reader.string();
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

    BaseResultPreview.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    BaseResultPreview.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      if (!$util.isString(message.name))
       return "name: string expected";
     return null;
    };

    BaseResultPreview.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.result.BaseResultPreview)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.result.BaseResultPreview: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.result.BaseResultPreview();
     if (object.name != null)
      message.name = $String(object.name);
     return message;
    };

    BaseResultPreview.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.defaults)
      object.name = "";
     if (message.name != null && $Object.hasOwnProperty.call(message, "name"))
      object.name = message.name;
     return object;
    };

    BaseResultPreview.prototype.toJSON = function() {
     return BaseResultPreview.toObject(this, $protobuf.util.toJSONOptions);
    };

    return BaseResultPreview;
   })();

   return result;
  })();

  search.Vertical = (function() {
   const valuesById = $Object.create(null), values = $Object.create(valuesById);
   values[valuesById[0] = "UNKNOWN"] = 0;
   values[valuesById[1] = "AGENT"] = 1;
   values[valuesById[2] = "USER"] = 2;
   values[valuesById[3] = "GROUP"] = 3;
   values[valuesById[4] = "ONTOLOGY"] = 4;
   values[valuesById[5] = "RIDAD_SEMANTIC"] = 5;
   return values;
  })();

  search.response = (function() {

   const response = {};

   response.SearchResponse = (function() {

    const SearchResponse = function (properties) {
     this.errors = [];
     this.result = [];
     if (properties)
      for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
       if (properties[keys[i]] != null && keys[i] !== "__proto__")
        this[keys[i]] = properties[keys[i]];
    };

    SearchResponse.prototype.errors = $util.emptyArray;
    SearchResponse.prototype.result = $util.emptyArray;

    SearchResponse.create = function(properties) {
     return new SearchResponse(properties);
    };

    SearchResponse.encode = function (message, writer, _depth) {
     if (!writer)
      writer = $Writer.create();
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     if (message.errors != null && message.errors.length)
      for (let i = 0; i < message.errors.length; ++i)
       $root.google.protobuf.Struct.encode(message.errors[i], writer.uint32(10).fork(), _depth + 1).ldelim();
     if (message.result != null && message.result.length)
      for (let i = 0; i < message.result.length; ++i)
       $root.cvn.search.result.SearchResult.encode(message.result[i], writer.uint32(18).fork(), _depth + 1).ldelim();
     if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
      for (let i = 0; i < message.$unknowns.length; ++i)
       writer.raw(message.$unknowns[i]);
     return writer;
    };

    SearchResponse.encodeDelimited = function(message, writer) {
     return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
    };

    SearchResponse.decode = function (reader, length, _end, _depth, _target) {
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
      length = reader.len;
      reader.len = end;
     }
     message = _target || new $root.cvn.search.response.SearchResponse();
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
        if (!(message.errors && message.errors.length))
         message.errors = [];
        message.errors.push($root.google.protobuf.Struct.decode(reader, reader.size(), $undefined, _depth + 1));
        continue;
       }
      case 2: {
        if (wireType !== 2)
         break;
        if (!(message.result && message.result.length))
         message.result = [];
        message.result.push($root.cvn.search.result.SearchResult.decode(reader, reader.size(), $undefined, _depth + 1));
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

    SearchResponse.decodeDelimited = function(reader) {
     if (!(reader instanceof $Reader))
      reader = new $Reader(reader);
     return this.decode(reader, reader.size());
    };

    SearchResponse.verify = function (message, _depth) {
     if (typeof message !== "object" || message === null)
      return "object expected";
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      return "max depth exceeded";
     if (message.errors != null && $Object.hasOwnProperty.call(message, "errors")) {
      if (!$Array.isArray(message.errors))
       return "errors: array expected";
      for (let i = 0; i < message.errors.length; ++i) {
       let error = $root.google.protobuf.Struct.verify(message.errors[i], _depth + 1);
       if (error)
        return "errors." + error;
      }
     }
     if (message.result != null && $Object.hasOwnProperty.call(message, "result")) {
      if (!$Array.isArray(message.result))
       return "result: array expected";
      for (let i = 0; i < message.result.length; ++i) {
       let error = $root.cvn.search.result.SearchResult.verify(message.result[i], _depth + 1);
       if (error)
        return "result." + error;
      }
     }
     return null;
    };

    SearchResponse.fromObject = function (object, _depth) {
     if (object instanceof $root.cvn.search.response.SearchResponse)
      return object;
     if (!$util.isObject(object))
      throw $TypeError(".cvn.search.response.SearchResponse: object expected");
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let message = new $root.cvn.search.response.SearchResponse();
     if (object.errors) {
      if (!$Array.isArray(object.errors))
       throw $TypeError(".cvn.search.response.SearchResponse.errors: array expected");
      message.errors = $Array(object.errors.length);
      for (let i = 0; i < object.errors.length; ++i) {
       if (!$util.isObject(object.errors[i]))
        throw $TypeError(".cvn.search.response.SearchResponse.errors: object expected");
       message.errors[i] = $root.google.protobuf.Struct.fromObject(object.errors[i], _depth + 1);
      }
     }
     if (object.result) {
      if (!$Array.isArray(object.result))
       throw $TypeError(".cvn.search.response.SearchResponse.result: array expected");
      message.result = $Array(object.result.length);
      for (let i = 0; i < object.result.length; ++i) {
       if (!$util.isObject(object.result[i]))
        throw $TypeError(".cvn.search.response.SearchResponse.result: object expected");
       message.result[i] = $root.cvn.search.result.SearchResult.fromObject(object.result[i], _depth + 1);
      }
     }
     return message;
    };

    SearchResponse.toObject = function (message, options, _depth) {
     if (!options)
      options = {};
     if (_depth === $undefined)
      _depth = 0;
     if (_depth > $util.recursionLimit)
      throw $Error("max depth exceeded");
     let object = {};
     if (options.arrays || options.defaults) {
      object.errors = [];
      object.result = [];
     }
     if (message.errors && message.errors.length) {
      object.errors = $Array(message.errors.length);
      for (let j = 0; j < message.errors.length; ++j)
       object.errors[j] = $root.google.protobuf.Struct.toObject(message.errors[j], options, _depth + 1);
     }
     if (message.result && message.result.length) {
      object.result = $Array(message.result.length);
      for (let j = 0; j < message.result.length; ++j)
       object.result[j] = $root.cvn.search.result.SearchResult.toObject(message.result[j], options, _depth + 1);
     }
     return object;
    };

    SearchResponse.prototype.toJSON = function() {
     return SearchResponse.toObject(this, $protobuf.util.toJSONOptions);
    };

    return SearchResponse;
   })();

   return response;
  })();

  return search;
 })();

 return cvn;
})();

export const google = $root.google = (() => {

 const google = {};

 google.protobuf = (function() {

  const protobuf = {};

  protobuf.Timestamp = (function() {

   const Timestamp = function (properties) {
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   Timestamp.prototype.seconds = $util.Long ? $util.Long.fromBits(0,0,false) : 0;
   Timestamp.prototype.nanos = 0;

   Timestamp.create = function(properties) {
    return new Timestamp(properties);
   };

   Timestamp.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    if (message.seconds != null && $Object.hasOwnProperty.call(message, "seconds") && (typeof message.seconds === "object" ? message.seconds.low || message.seconds.high : message.seconds !== 0))
     writer.uint32(8).int64(message.seconds);
    if (message.nanos != null && $Object.hasOwnProperty.call(message, "nanos") && message.nanos !== 0)
     writer.uint32(16).int32(message.nanos);
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   Timestamp.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   Timestamp.decode = function (reader, length, _end, _depth, _target) {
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
    message = _target || new $root.google.protobuf.Timestamp();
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
       if (wireType !== 0)
        break;
       if (typeof (value = reader.int64()) === "object" ? value.low || value.high : value !== 0)
        message.seconds = value;
       else
        delete message.seconds;
       continue;
      }
     case 2: {
       if (wireType !== 0)
        break;
       if (value = reader.int32())
        message.nanos = value;
       else
        delete message.nanos;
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

   Timestamp.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    return this.decode(reader, reader.size());
   };

   Timestamp.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    if (message.seconds != null && $Object.hasOwnProperty.call(message, "seconds"))
     if (!$util.isInteger(message.seconds) && !(message.seconds && $util.isInteger(message.seconds.low) && $util.isInteger(message.seconds.high)))
      return "seconds: integer|Long expected";
    if (message.nanos != null && $Object.hasOwnProperty.call(message, "nanos"))
     if (!$util.isInteger(message.nanos))
      return "nanos: integer expected";
    return null;
   };

   Timestamp.fromObject = function (object, _depth) {
    if (object instanceof $root.google.protobuf.Timestamp)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".google.protobuf.Timestamp: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.google.protobuf.Timestamp();
    if (object.seconds != null)
     if (typeof object.seconds === "object" ? object.seconds.low || object.seconds.high : $Number(object.seconds) !== 0)
      if ($util.Long)
       message.seconds = $util.Long.fromValue(object.seconds, false);
      else if (typeof object.seconds === "string")
       message.seconds = $parseInt(object.seconds, 10);
      else if (typeof object.seconds === "number")
       message.seconds = object.seconds;
      else if (typeof object.seconds === "object")
       message.seconds = new $util.LongBits(object.seconds.low >>> 0, object.seconds.high >>> 0).toNumber();
    if (object.nanos != null)
     if ($Number(object.nanos) !== 0)
      message.nanos = object.nanos | 0;
    return message;
   };

   Timestamp.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    if (options.defaults) {
     if ($util.Long) {
      let long = new $util.Long(0, 0, false);
      object.seconds = options.longs === $String ? long.toString() : options.longs === $Number ? long.toNumber() : typeof $BigInt !== "undefined" && options.longs === $BigInt ? long.toBigInt() : long;
     } else
      object.seconds = options.longs === $String ? "0" : typeof $BigInt !== "undefined" && options.longs === $BigInt ? $BigInt("0") : 0;
     object.nanos = 0;
    }
    if (message.seconds != null && $Object.hasOwnProperty.call(message, "seconds"))
     if (typeof $BigInt !== "undefined" && options.longs === $BigInt)
      object.seconds = typeof message.seconds === "number" ? $BigInt(message.seconds) : $util.Long.fromBits(message.seconds.low >>> 0, message.seconds.high >>> 0, false).toBigInt();
     else if (typeof message.seconds === "number")
      object.seconds = options.longs === $String ? $String(message.seconds) : message.seconds;
     else
      object.seconds = options.longs === $String ? $util.Long.prototype.toString.call(message.seconds) : options.longs === $Number ? new $util.LongBits(message.seconds.low >>> 0, message.seconds.high >>> 0).toNumber() : message.seconds;
    if (message.nanos != null && $Object.hasOwnProperty.call(message, "nanos"))
     object.nanos = message.nanos;
    return object;
   };

   Timestamp.prototype.toJSON = function() {
    return Timestamp.toObject(this, $protobuf.util.toJSONOptions);
   };

   return Timestamp;
  })();

  protobuf.Struct = (function() {

   const Struct = function (properties) {
    this.fields = {};
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   Struct.prototype.fields = $util.emptyObject;

   Struct.create = function(properties) {
    return new Struct(properties);
   };

   Struct.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    if (message.fields != null && $Object.hasOwnProperty.call(message, "fields"))
     for (let keys = $Object.keys(message.fields), i = 0; i < keys.length; ++i) {
      writer.uint32(10).fork().uint32(10).string(keys[i]);
      $root.google.protobuf.Value.encode(message.fields[keys[i]], writer.uint32(18).fork(), _depth + 1).ldelim().ldelim();
     }
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   Struct.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   Struct.decode = function (reader, length, _end, _depth, _target) {
    if (!(reader instanceof $Reader))
     reader = $Reader.create(reader);
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $Reader.recursionLimit)
     throw $Error("max depth exceeded");
    let end, message, key, value;
    if (length === $undefined)
     end = reader.len;
    else {
     end = reader.pos + length;
     if (end > reader.len)
      throw $RangeError("index out of range");
     length = reader.len;
     reader.len = end;
    }
    message = _target || new $root.google.protobuf.Struct();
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
       if (message.fields === $util.emptyObject)
        message.fields = {};
       let end2 = reader.size() + reader.pos;
       if (end2 > reader.len)
        throw $RangeError("index out of range");
       reader.len = end2;
       key = "";
       value = null;
       while (reader.pos < end2) {
        let tag2 = reader.tag();
        wireType = tag2 & 7;
        switch (tag2 >>>= 3) {
        case 1:
         if (wireType !== 2)
          break;
         key = reader.stringVerify();
         continue;
        case 2:
         if (wireType !== 2)
          break;
         value = $root.google.protobuf.Value.decode(reader, reader.size(), $undefined, _depth + 1, value);
         continue;
        }
        reader.skipType(wireType, _depth, tag2);
       }
       if (reader.pos !== end2)
        throw $RangeError("index out of range");
       reader.len = end;
       if (key === "__proto__")
        $util.makeProp(message.fields, key);
       message.fields[key] = value || new $root.google.protobuf.Value();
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

   Struct.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    return this.decode(reader, reader.size());
   };

   Struct.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    if (message.fields != null && $Object.hasOwnProperty.call(message, "fields")) {
     if (!$util.isObject(message.fields))
      return "fields: object expected";
     let key = $Object.keys(message.fields);
     for (let i = 0; i < key.length; ++i) {
      let error = $root.google.protobuf.Value.verify(message.fields[key[i]], _depth + 1);
      if (error)
       return "fields." + error;
     }
    }
    return null;
   };

   Struct.fromObject = function (object, _depth) {
    if (object instanceof $root.google.protobuf.Struct)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".google.protobuf.Struct: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.google.protobuf.Struct();
    if (object.fields) {
     if (!$util.isObject(object.fields))
      throw $TypeError(".google.protobuf.Struct.fields: object expected");
     message.fields = {};
     for (let keys = $Object.keys(object.fields), i = 0; i < keys.length; ++i) {
      if (keys[i] === "__proto__")
       $util.makeProp(message.fields, keys[i]);
      if (!$util.isObject(object.fields[keys[i]]))
       throw $TypeError(".google.protobuf.Struct.fields: object expected");
      message.fields[keys[i]] = $root.google.protobuf.Value.fromObject(object.fields[keys[i]], _depth + 1);
     }
    }
    return message;
   };

   Struct.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    if (options.objects || options.defaults)
     object.fields = {};
    let keys2;
    if (message.fields && (keys2 = $Object.keys(message.fields)).length) {
     object.fields = {};
     for (let j = 0; j < keys2.length; ++j) {
      if (keys2[j] === "__proto__")
       $util.makeProp(object.fields, keys2[j]);
      object.fields[keys2[j]] = $root.google.protobuf.Value.toObject(message.fields[keys2[j]], options, _depth + 1);
     }
    }
    return object;
   };

   Struct.prototype.toJSON = function() {
    return Struct.toObject(this, $protobuf.util.toJSONOptions);
   };

   return Struct;
  })();

  protobuf.Value = (function() {

   const Value = function (properties) {
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   Value.prototype.nullValue = null;
   Value.prototype.numberValue = 0;
   Value.prototype.stringValue = "";
   Value.prototype.boolValue = false;
   Value.prototype.structValue = null;
   Value.prototype.listValue = null;

   let $oneOfFields;

   $Object.defineProperty(Value.prototype, "kind", {
    get: $util.oneOfGetter($oneOfFields = ["nullValue", "numberValue", "stringValue", "boolValue", "structValue", "listValue"]),
    set: $util.oneOfSetter($oneOfFields)
   });

   Value.create = function(properties) {
    return new Value(properties);
   };

   Value.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    if (message.nullValue != null && $Object.hasOwnProperty.call(message, "nullValue"))
     writer.uint32(8).int32(message.nullValue);
    if (message.numberValue != null && $Object.hasOwnProperty.call(message, "numberValue"))
     writer.uint32(17).double(message.numberValue);
    if (message.stringValue != null && $Object.hasOwnProperty.call(message, "stringValue"))
     writer.uint32(26).string(message.stringValue);
    if (message.boolValue != null && $Object.hasOwnProperty.call(message, "boolValue"))
     writer.uint32(32).bool(message.boolValue);
    if (message.structValue != null && $Object.hasOwnProperty.call(message, "structValue"))
     $root.google.protobuf.Struct.encode(message.structValue, writer.uint32(42).fork(), _depth + 1).ldelim();
    if (message.listValue != null && $Object.hasOwnProperty.call(message, "listValue"))
     $root.google.protobuf.ListValue.encode(message.listValue, writer.uint32(50).fork(), _depth + 1).ldelim();
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   Value.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   Value.decode = function (reader, length, _end, _depth, _target) {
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
    message = _target || new $root.google.protobuf.Value();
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
       if (wireType !== 0)
        break;
       message.nullValue = reader.int32();
       message.kind = "nullValue";
       continue;
      }
     case 2: {
       if (wireType !== 1)
        break;
       message.numberValue = reader.double();
       message.kind = "numberValue";
       continue;
      }
     case 3: {
       if (wireType !== 2)
        break;
       message.stringValue = reader.stringVerify();
       message.kind = "stringValue";
       continue;
      }
     case 4: {
       if (wireType !== 0)
        break;
       message.boolValue = reader.bool();
       message.kind = "boolValue";
       continue;
      }
     case 5: {
       if (wireType !== 2)
        break;
       message.structValue = $root.google.protobuf.Struct.decode(reader, reader.size(), $undefined, _depth + 1, message.structValue);
       message.kind = "structValue";
       continue;
      }
     case 6: {
       if (wireType !== 2)
        break;
       message.listValue = $root.google.protobuf.ListValue.decode(reader, reader.size(), $undefined, _depth + 1, message.listValue);
       message.kind = "listValue";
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

   Value.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    return this.decode(reader, reader.size());
   };

   Value.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    let properties = {};
    if (message.nullValue != null && $Object.hasOwnProperty.call(message, "nullValue")) {
     properties.kind = 1;
     if (typeof message.nullValue !== "number" || (message.nullValue | 0) !== message.nullValue)
      return "nullValue: enum value expected";
    }
    if (message.numberValue != null && $Object.hasOwnProperty.call(message, "numberValue")) {
     if (properties.kind === 1)
      return "kind: multiple values";
     properties.kind = 1;
     if (typeof message.numberValue !== "number")
      return "numberValue: number expected";
    }
    if (message.stringValue != null && $Object.hasOwnProperty.call(message, "stringValue")) {
     if (properties.kind === 1)
      return "kind: multiple values";
     properties.kind = 1;
     if (!$util.isString(message.stringValue))
      return "stringValue: string expected";
    }
    if (message.boolValue != null && $Object.hasOwnProperty.call(message, "boolValue")) {
     if (properties.kind === 1)
      return "kind: multiple values";
     properties.kind = 1;
     if (typeof message.boolValue !== "boolean")
      return "boolValue: boolean expected";
    }
    if (message.structValue != null && $Object.hasOwnProperty.call(message, "structValue")) {
     if (properties.kind === 1)
      return "kind: multiple values";
     properties.kind = 1;
     {
      let error = $root.google.protobuf.Struct.verify(message.structValue, _depth + 1);
      if (error)
       return "structValue." + error;
     }
    }
    if (message.listValue != null && $Object.hasOwnProperty.call(message, "listValue")) {
     if (properties.kind === 1)
      return "kind: multiple values";
     properties.kind = 1;
     {
      let error = $root.google.protobuf.ListValue.verify(message.listValue, _depth + 1);
      if (error)
       return "listValue." + error;
     }
    }
    return null;
   };

   Value.fromObject = function (object, _depth) {
    if (object instanceof $root.google.protobuf.Value)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".google.protobuf.Value: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.google.protobuf.Value();
    switch (object.nullValue) {
    case "NULL_VALUE":
    case 0:
     message.nullValue = 0;
     break;
    default:
     if (typeof object.nullValue === "number" && (object.nullValue | 0) === object.nullValue)
      message.nullValue = object.nullValue;
    }
    if (object.numberValue != null)
     message.numberValue = $Number(object.numberValue);
    if (object.stringValue != null)
     message.stringValue = $String(object.stringValue);
    if (object.boolValue != null)
     message.boolValue = $Boolean(object.boolValue);
    if (object.structValue != null) {
     if (!$util.isObject(object.structValue))
      throw $TypeError(".google.protobuf.Value.structValue: object expected");
     message.structValue = $root.google.protobuf.Struct.fromObject(object.structValue, _depth + 1);
    }
    if (object.listValue != null) {
     if (!$util.isObject(object.listValue))
      throw $TypeError(".google.protobuf.Value.listValue: object expected");
     message.listValue = $root.google.protobuf.ListValue.fromObject(object.listValue, _depth + 1);
    }
    return message;
   };

   Value.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    if (message.nullValue != null && $Object.hasOwnProperty.call(message, "nullValue")) {
     object.nullValue = options.enums === $String ? $root.google.protobuf.NullValue[message.nullValue] : message.nullValue;
     if (options.oneofs)
      object.kind = "nullValue";
    }
    if (message.numberValue != null && $Object.hasOwnProperty.call(message, "numberValue")) {
     object.numberValue = options.json && !$isFinite(message.numberValue) ? $String(message.numberValue) : message.numberValue;
     if (options.oneofs)
      object.kind = "numberValue";
    }
    if (message.stringValue != null && $Object.hasOwnProperty.call(message, "stringValue")) {
     object.stringValue = message.stringValue;
     if (options.oneofs)
      object.kind = "stringValue";
    }
    if (message.boolValue != null && $Object.hasOwnProperty.call(message, "boolValue")) {
     object.boolValue = message.boolValue;
     if (options.oneofs)
      object.kind = "boolValue";
    }
    if (message.structValue != null && $Object.hasOwnProperty.call(message, "structValue")) {
     object.structValue = $root.google.protobuf.Struct.toObject(message.structValue, options, _depth + 1);
     if (options.oneofs)
      object.kind = "structValue";
    }
    if (message.listValue != null && $Object.hasOwnProperty.call(message, "listValue")) {
     object.listValue = $root.google.protobuf.ListValue.toObject(message.listValue, options, _depth + 1);
     if (options.oneofs)
      object.kind = "listValue";
    }
    return object;
   };

   Value.prototype.toJSON = function() {
    return Value.toObject(this, $protobuf.util.toJSONOptions);
   };

   return Value;
  })();

  protobuf.NullValue = (function() {
   const valuesById = $Object.create(null), values = $Object.create(valuesById);
   values[valuesById[0] = "NULL_VALUE"] = 0;
   return values;
  })();

  protobuf.ListValue = (function() {

   const ListValue = function (properties) {
    this.values = [];
    if (properties)
     for (let keys = $Object.keys(properties), i = 0; i < keys.length; ++i)
      if (properties[keys[i]] != null && keys[i] !== "__proto__")
       this[keys[i]] = properties[keys[i]];
   };

   ListValue.prototype.values = $util.emptyArray;

   ListValue.create = function(properties) {
    return new ListValue(properties);
   };

   ListValue.encode = function (message, writer, _depth) {
    if (!writer)
     writer = $Writer.create();
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    if (message.values != null && message.values.length)
     for (let i = 0; i < message.values.length; ++i)
      $root.google.protobuf.Value.encode(message.values[i], writer.uint32(10).fork(), _depth + 1).ldelim();
    if (message.$unknowns != null && $Object.hasOwnProperty.call(message, "$unknowns"))
     for (let i = 0; i < message.$unknowns.length; ++i)
      writer.raw(message.$unknowns[i]);
    return writer;
   };

   ListValue.encodeDelimited = function(message, writer) {
    return this.encode(message, (writer || $Writer.create()).fork()).ldelim();
   };

   ListValue.decode = function (reader, length, _end, _depth, _target) {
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
     length = reader.len;
     reader.len = end;
    }
    message = _target || new $root.google.protobuf.ListValue();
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
       if (!(message.values && message.values.length))
        message.values = [];
       message.values.push($root.google.protobuf.Value.decode(reader, reader.size(), $undefined, _depth + 1));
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

   ListValue.decodeDelimited = function(reader) {
    if (!(reader instanceof $Reader))
     reader = new $Reader(reader);
    return this.decode(reader, reader.size());
   };

   ListValue.verify = function (message, _depth) {
    if (typeof message !== "object" || message === null)
     return "object expected";
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     return "max depth exceeded";
    if (message.values != null && $Object.hasOwnProperty.call(message, "values")) {
     if (!$Array.isArray(message.values))
      return "values: array expected";
     for (let i = 0; i < message.values.length; ++i) {
      let error = $root.google.protobuf.Value.verify(message.values[i], _depth + 1);
      if (error)
       return "values." + error;
     }
    }
    return null;
   };

   ListValue.fromObject = function (object, _depth) {
    if (object instanceof $root.google.protobuf.ListValue)
     return object;
    if (!$util.isObject(object))
     throw $TypeError(".google.protobuf.ListValue: object expected");
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let message = new $root.google.protobuf.ListValue();
    if (object.values) {
     if (!$Array.isArray(object.values))
      throw $TypeError(".google.protobuf.ListValue.values: array expected");
     message.values = $Array(object.values.length);
     for (let i = 0; i < object.values.length; ++i) {
      if (!$util.isObject(object.values[i]))
       throw $TypeError(".google.protobuf.ListValue.values: object expected");
      message.values[i] = $root.google.protobuf.Value.fromObject(object.values[i], _depth + 1);
     }
    }
    return message;
   };

   ListValue.toObject = function (message, options, _depth) {
    if (!options)
     options = {};
    if (_depth === $undefined)
     _depth = 0;
    if (_depth > $util.recursionLimit)
     throw $Error("max depth exceeded");
    let object = {};
    if (options.arrays || options.defaults)
     object.values = [];
    if (message.values && message.values.length) {
     object.values = $Array(message.values.length);
     for (let j = 0; j < message.values.length; ++j)
      object.values[j] = $root.google.protobuf.Value.toObject(message.values[j], options, _depth + 1);
    }
    return object;
   };

   ListValue.prototype.toJSON = function() {
    return ListValue.toObject(this, $protobuf.util.toJSONOptions);
   };

   return ListValue;
  })();

  return protobuf;
 })();

 return google;
})();
