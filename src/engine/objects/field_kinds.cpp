/*
 * Checks JSON values and turns them into numbers, texts, vectors, boxes, colours and operations.
 * The templates of readField lead here once the type is settled, so the checks and their messages
 * exist only once. A value of the wrong form ends in a FieldError that tells just what is wrong;
 * the callers further out put the name or index of the place in front of it.
 */
#include "engine/objects/field_kinds.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <charconv>

namespace engine {

namespace detail {

double readNumber(const JsonValue& value) {
    // JSON integers are held as a type of their own, so 2 must be accepted here beside 2.0. The
    // reverse doesn't hold: readInteger refuses a value that is held as a double.
    if (const auto* integer = value.as<std::int64_t>()) {
        return static_cast<double>(*integer);
    }
    if (const auto* number = value.as<double>()) {
        return *number;
    }
    throw FieldError("must be a number");
}

std::int64_t readInteger(const JsonValue& value, std::int64_t least, std::int64_t most) {
    const auto* integer = value.as<std::int64_t>();
    if (!integer) {
        throw FieldError("must be a whole number");
    }
    if (*integer < least || *integer > most) {
        throw FieldError(fmt::format("must be from {} to {}", least, most));
    }
    return *integer;
}

bool readFlag(const JsonValue& value) {
    const bool* flag = value.as<bool>();
    return flag ? *flag : throw FieldError("must be true or false");
}

const std::string& readText(const JsonValue& value) {
    const auto* text = value.as<std::string>();
    return text ? *text : throw FieldError("must be a text");
}

const JsonList& readList(const JsonValue& value) {
    const auto* list = value.as<JsonValue::List>();
    // as() gives a pointer to the handle that holds the list, hence the two stars. The result
    // refers into the value and lives no longer than it.
    return list ? **list : throw FieldError("must be a list");
}

const JsonMap& readMap(const JsonValue& value) {
    const auto* map = value.as<JsonValue::Map>();
    return map ? **map : throw FieldError("must be a map");
}

void readRecord(const FieldList& fields, void* record, const JsonValue& value,
                FieldReader& reader) {
    // An exception carries one fault, so only the first is passed on. Missing fields are looked
    // for after the given ones were read without fault, and by then the record has already been
    // written to.
    if (std::vector<std::string> faults = fields.read(record, value, reader); !faults.empty()) {
        throw FieldError(faults.front());
    }
    if (std::vector<std::string> missing = fields.missingIn(value); !missing.empty()) {
        throw FieldError(missing.front(), "must be given");
    }
}

void failNoMember(std::string_view name, const std::vector<std::string_view>& members) {
    throw FieldError(fmt::format("\"{}\" is none of {}", name, fmt::join(members, ", ")));
}

void failNoComponent(std::string_view type, std::string_view path) {
    throw FieldError(fmt::format("the object \"{}\" has no {}", path, type));
}

// Takes a single text or a list of them, and gives the operations in the order of the list. Only
// the receiver is looked up here; whether it has an operation of that name is left to the caller,
// who knows the arguments.
std::vector<NamedOperation> readOperations(const JsonValue& value, FieldReader& reader) {
    std::vector<NamedOperation> operations;
    auto add = [&](const JsonValue& one) {
        const std::string& text = readText(one);
        // The last dot divides the text, so the path may have dots itself: "menu.close.onClick"
        // gives the object "menu.close" and the operation "onClick".
        std::size_t dot = text.rfind('.');
        if (dot == std::string::npos) {
            throw FieldError(fmt::format("\"{}\" must have the form object.operation", text));
        }
        operations.push_back(
            {reader.findObject(std::string_view(text).substr(0, dot)), text.substr(dot + 1)});
    };
    if (value.as<JsonValue::List>()) {
        for (const JsonValue& one : readList(value)) {
            add(one);
        }
    } else {
        add(value);
    }
    return operations;
}

void failNoOperation(const NamedOperation& wanted) {
    throw FieldError(fmt::format("the object \"{}\" has no fitting operation \"{}\"",
                                 wanted.receiver.name(), wanted.name));
}

} // namespace detail

Vec3 FieldKind<Vec3>::read(const JsonValue& value, FieldReader&) {
    const JsonList& list = detail::readList(value);
    if (list.size() < 2 || list.size() > 3) {
        throw FieldError("must be [x, y] or [x, y, z]");
    }
    auto number = [&](std::size_t i) { return static_cast<float>(detail::readNumber(list[i])); };
    // Without a third number, z is 0.
    return {number(0), number(1), list.size() == 3 ? number(2) : 0};
}

Vec2 FieldKind<Vec2>::read(const JsonValue& value, FieldReader& reader) {
    if (detail::readList(value).size() != 2) {
        throw FieldError("must be [x, y]");
    }
    // The size is checked first because the reader of Vec3 would accept a third number, which xy()
    // would then drop.
    return FieldKind<Vec3>::read(value, reader).xy();
}

Box FieldKind<Box>::read(const JsonValue& value, FieldReader&) {
    const JsonList& list = detail::readList(value);
    if (list.size() != 4) {
        throw FieldError("must be [left, bottom, right, top]");
    }
    auto number = [&](std::size_t i) { return static_cast<float>(detail::readNumber(list[i])); };
    return {number(0), number(1), number(2), number(3)};
}

Colour FieldKind<Colour>::read(const JsonValue& value, FieldReader&) {
    const std::string& text = detail::readText(value);
    unsigned digits = 0;
    const char* end = text.data() + text.size();
    // from_chars stops at the first character that isn't a hexadecimal digit, so "ff80zz" leaves
    // its end pointer short of the text's end. The limit of 8 digits also keeps the number within
    // 32 bits.
    if ((text.size() != 6 && text.size() != 8) ||
        std::from_chars(text.data(), end, digits, 16).ptr != end) {
        throw FieldError("must be a colour like \"ff8000\" or, with alpha, \"ff800080\"");
    }
    // Six digits are moved up to make room for a full alpha: "ff8000" becomes 0xff8000ff, and the
    // bytes are 255, 128, 0 and 255.
    digits = text.size() == 6 ? digits << 8 | 0xff : digits;
    auto byte = [&](int shift) { return static_cast<int>(digits >> shift & 0xff); };
    return Colour::fromBytes(byte(24), byte(16), byte(8), byte(0));
}

} // namespace engine
