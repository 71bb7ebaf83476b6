/*
 * Turns JSON text into values that are counted and shared, and changes such values by path. A
 * parser hands its events to a builder, which piles up the parts on a stack in the result's
 * memory; a text that fails is mended and parsed once more. Changes first copy what they are
 * given, then walk down from the root and edit in place, so whoever shares the value sees them.
 */
#include "core/JsonValue.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <boost/json.hpp>
#include <boost/json/basic_parser_impl.hpp>
#include <charconv>

#include "core/ParsedMemory.h"

namespace korvadia {

namespace {

struct KeptJson : Counted {
    explicit KeptJson(boost::json::value value) : value(std::move(value)) {}
    boost::json::value value;
};
// The memory is the first base, so it exists before the value that allocates from it and goes
// after it.
struct ParsedJson : ParsedMemory, KeptJson {
    ParsedJson() : KeptJson(boost::json::value(static_cast<ParsedMemory*>(this))) {}
};

// Builds the value that a text describes. The library's own builder is an ulp off with one in ten long fractions and
// with large exponents.
struct JsonBuilder {
    using Error = boost::json::error_code;
    using Text = boost::json::string_view;
    static constexpr std::size_t max_object_size = -1, max_array_size = -1, max_key_size = -1, max_string_size = -1;

    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_object_begin(Error&) { return true; }
    bool on_object_end(std::size_t size, Error&) { return stack.push_object(size), true; }
    bool on_array_begin(Error&) { return true; }
    bool on_array_end(std::size_t size, Error&) { return stack.push_array(size), true; }
    bool on_key_part(Text text, std::size_t, Error&) { return stack.push_chars(text), true; }
    bool on_key(Text text, std::size_t, Error&) { return stack.push_key(text), true; }
    bool on_string_part(Text text, std::size_t, Error&) { return stack.push_chars(text), true; }
    bool on_string(Text text, std::size_t, Error&) { return stack.push_string(text), true; }
    bool on_number_part(Text, Error&) { return true; }
    bool on_int64(std::int64_t number, Text, Error&) { return stack.push_int64(number), true; }
    bool on_uint64(std::uint64_t number, Text, Error&) { return stack.push_uint64(number), true; }
    // 16 characters with a point hold at most 15 digits, which a double represents exactly:
    // "0.125" keeps the parser's number, "1e23" is read again. If from_chars finds a number out of
    // range, it leaves `number` as it was.
    bool on_double(double number, Text text, Error&) {
        const bool isExact = text.size() <= 16 && text.find_first_of("eE") == text.npos;
        if (!isExact) std::from_chars(text.data(), text.data() + text.size(), number);
        return stack.push_double(number), true;
    }
    bool on_bool(bool flag, Error&) { return stack.push_bool(flag), true; }
    bool on_null(Error&) { return stack.push_null(), true; }
    bool on_comment_part(Text, Error&) { return true; }
    bool on_comment(Text, Error&) { return true; }

    boost::json::value_stack stack;
};

// The code unit of the "\u12ab" that a text begins with, or 0.
unsigned escapedUnit(std::string_view text) {
    unsigned unit = 0;
    const bool isEscape = text.size() >= 6 && text.starts_with("\\u") &&
                          std::from_chars(&text[2], text.data() + 6, unit, 16).ptr == text.data() + 6;
    return isEscape ? unit : 0;
}

// Lone surrogates and bytes that are no UTF-8 become U+FFFD: one player's name must not spoil a whole answer.
std::string withWholeCharacters(std::string_view text) {
    std::string whole;
    whole.reserve(text.size());
    // `length` is what a round takes off the front. It must be 0 again before the next one, as
    // U8_NEXT uses it as its index.
    for (int length = 0; !text.empty(); text.remove_prefix(std::exchange(length, 0))) {
        int character = escapedUnit(text);
        if (U16_IS_SURROGATE(character)) {
            // A lead and a trail escape stay together as 12 characters. Either one alone gets the
            // mark that U8_NEXT gives to malformed bytes.
            length = U16_IS_LEAD(character) && U16_IS_TRAIL(escapedUnit(text.substr(6))) ? 12 : 6;
            if (length == 6) character = U_SENTINEL;
        } else if (text.starts_with("\\\\")) {
            length = 2;
        } else {
            U8_NEXT(text.data(), length, static_cast<int>(text.substr(0, 4).size()), character);
        }
        whole += character == U_SENTINEL ? "\uFFFD" : text.substr(0, length);
    }
    return whole;
}

boost::json::value& valueOf(const Ref<Counted>& kept) { return static_cast<KeptJson&>(*kept).value; }

// Null if there is no such member. Arrays go through Json, so "1" finds the second item.
boost::json::value* member(boost::json::value& parent, std::string_view key) {
    if (parent.is_object()) return parent.get_object().if_contains(key);
    return const_cast<boost::json::value*>(Json(parent)[key].raw());
}

}  // namespace

JsonValue::JsonValue() : JsonValue(new KeptJson(nullptr)) {}
JsonValue::JsonValue(Json original)
    : JsonValue(new KeptJson(original.raw() ? boost::json::value(*original.raw(), {}) : nullptr)) {}
JsonValue::JsonValue(double number) : JsonValue(new KeptJson(number)) {}
JsonValue::JsonValue(std::string_view text) : JsonValue(new KeptJson(boost::json::string(text))) {}
JsonValue JsonValue::ofFlag(bool flag) { return JsonValue(new KeptJson(flag)); }
JsonValue JsonValue::ofInteger(std::int64_t number) { return JsonValue(new KeptJson(number)); }
JsonValue JsonValue::object() { return JsonValue(new KeptJson(boost::json::object())); }
JsonValue JsonValue::array() { return JsonValue(new KeptJson(boost::json::array())); }

JsonValue JsonValue::parse(std::string_view text) {
    constexpr std::string_view BYTE_ORDER_MARK = "\uFEFF";
    if (!text.data()) throw JsonMissingError("There is no JSON text");
    if (text.starts_with(BYTE_ORDER_MARK)) text.remove_prefix(BYTE_ORDER_MARK.size());
    boost::json::parse_options options;
    options.max_depth = 200;
    boost::json::basic_parser<JsonBuilder> parser(options);
    auto& stack = parser.handler().stack;
    auto* const parsed = new ParsedJson;
    JsonValue result(parsed);
    // The stack builds in the result's memory, so the finished value can be moved there instead of
    // copied.
    stack.reset(parsed->value.storage());
    boost::json::error_code error;
    const auto read = parser.write_some(false, text.data(), text.size(), error);
    // The parser stops after the first value without an error, so what is left over must be
    // noticed here: of "1 2" it reads 2 of 3 characters.
    if (!error && read < text.size()) error = boost::json::error::extra_data;
    if (error) {
        // Mending a mended text changes nothing, so this recursion ends after one step.
        if (const std::string whole = withWholeCharacters(text); whole != text) return parse(whole);
        throw JsonSyntaxError("The text is not JSON: " + error.message());
    }
    parsed->value = stack.release();
    return result;
}

Json JsonValue::view() const { return Json(valueOf(_kept)); }

JsonValue& JsonValue::set(Path path, const JsonValue& value) {
    const boost::json::value copy(valueOf(value._kept), {});  // `value` may be a part of this one, or contain it
    auto* at = &valueOf(_kept);
    for (const auto key : path) {
        auto* next = member(*at, key);
        if (!next) {
            // A parent without the key that is no object becomes an empty one and loses what it
            // held: in {"a":5}, setting the path a, b to 1 gives {"a":{"b":1}}.
            if (!at->is_object()) at->emplace_object();
            next = &at->get_object()[key];
        }
        at = next;
    }
    *at = copy;
    return *this;
}

JsonValue& JsonValue::append(const JsonValue& item) {
    auto& list = valueOf(_kept);
    // Copied before the list is touched, as `item` may share this very value.
    const boost::json::value copy(valueOf(item._kept), {});
    if (!list.is_array()) list.emplace_array();
    list.get_array().push_back(copy);
    return *this;
}

JsonValue& JsonValue::remove(Path path) {
    auto* at = &valueOf(_kept);
    for (const auto* key = path.begin(); key != path.end() && at; ++key) {
        if (key + 1 != path.end()) {
            // A key that is missing on the way makes `at` null, which ends the walk with nothing
            // changed.
            at = member(*at, *key);
        } else if (at->is_object()) {
            auto& object = at->get_object();
            // A plain erase would move the last member into the gap; this keeps the order of the
            // others.
            if (const auto found = object.find(*key); found != object.end()) object.stable_erase(found);
        }
    }
    return *this;
}

}  // namespace korvadia
