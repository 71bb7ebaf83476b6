/*
 * Turns Action Message Format 3 into JSON values and back. Reading is a recursive descent in which
 * a marker byte picks how the next bytes are read. Texts, objects and classes are numbered as they
 * come, since later data refer to them by number. When objects are referred to again, the same
 * bytes are read twice, and both readings must number the objects alike. Writing walks the JSON
 * value once; it refers back to repeated texts and to its one class, but writes each object in
 * full.
 */
#include "core/Amf3.h"

#include <boost/json.hpp>
#include <cstring>
#include <map>
#include <set>

#include "core/Text.h"

namespace korvadia {

namespace {

namespace json = boost::json;

// The order is part of the format, as these values are the marker bytes themselves, from 0 for
// AMF_UNDEFINED to 17 for AMF_DICTIONARY.
enum Amf3Marker : unsigned char {
    AMF_UNDEFINED,
    AMF_NULL,
    AMF_FALSE,
    AMF_TRUE,
    AMF_INTEGER,
    AMF_DOUBLE,
    AMF_STRING,
    AMF_XML_DOCUMENT,
    AMF_DATE,
    AMF_ARRAY,
    AMF_OBJECT,
    AMF_XML,
    AMF_BYTES,
    AMF_INTS,
    AMF_UINTS,
    AMF_DOUBLES,
    AMF_OBJECTS,
    AMF_DICTIONARY
};

// The data may refer again to an object that was read before. A first reading finds out which objects are referred to
// again; the second keeps only these.
class Amf3Reader {
public:
    // Copies neither the bytes nor the set, so both must outlive the reader.
    Amf3Reader(std::string_view bytes, const std::set<std::size_t>& kept) : _left(bytes), _kept(kept) {}

    json::value read() {
        // Each nested value is a nested call, so this limit keeps deep data from using up the
        // stack. The outermost value has depth 1.
        if (++_depth > 200) throw Amf3Error("The AMF data are too deep");
        spend(sizeof(json::value));
        auto value = readMarked(static_cast<Amf3Marker>(byte()));
        --_depth;
        return value;
    }
    const std::set<std::size_t>& referred() const { return _referred; }

private:
    struct Traits {
        bool isDynamic;
        std::vector<std::string> names;
    };

    json::value readMarked(Amf3Marker marker) {
        switch (marker) {
            case AMF_UNDEFINED:
            case AMF_NULL:
                return nullptr;
            case AMF_FALSE:
                return false;
            case AMF_TRUE:
                return true;
            case AMF_INTEGER:
                // Carries the sign of the 29-bit number into the int: 0x1FFFFFFF shifted left by 3
                // is 0xFFFFFFF8, which is -8, and shifted back gives -1.
                return static_cast<int>(number() << 3) >> 3;
            case AMF_DOUBLE:
                return real();
            case AMF_STRING:
                return json::string(text());
            default:
                return readObject(marker);
        }
    }

    json::value readObject(Amf3Marker marker) {
        // The lowest bit tells a new object from a reference: 5 starts a new one of size 2, while
        // 4 refers to object 2. For a date the size means nothing, yet the header must still be
        // consumed.
        const unsigned header = number();
        const unsigned size = header >> 1;
        if (!(header & 1)) return objectAgain(size);
        // The number is taken before the content is read, so a container comes before the objects
        // inside it. Every new object takes one, dates included, or later references would hit the
        // wrong object.
        const std::size_t index = _objects++;
        json::value object = readNewObject(marker, size);
        if (_kept.count(index)) {
            spend(weight(object));
            _complete.emplace(index, object);
        }
        return object;
    }

    json::value readNewObject(Amf3Marker marker, unsigned size) {
        switch (marker) {
            case AMF_DATE:
                return real();
            case AMF_XML_DOCUMENT:
            case AMF_XML:
                return json::string(take(size));
            case AMF_BYTES:
                return json::string(toBase64(take(size)));
            case AMF_ARRAY:
                return array(size);
            case AMF_OBJECT:
                return object(size);
            case AMF_INTS:
                return vector(size, [this] { return json::value(static_cast<int>(bigEndian<std::uint32_t>())); });
            case AMF_UINTS:
                return vector(size, [this] { return json::value(bigEndian<std::uint32_t>()); });
            case AMF_DOUBLES:
                return vector(size, [this] { return json::value(real()); });
            case AMF_OBJECTS:
                return vector(size, [this] { return read(); }, true);
            case AMF_DICTIONARY:
                return dictionary(size);
            default:
                throw Amf3Error("The AMF data hold an unknown kind of value");
        }
    }

    json::value objectAgain(std::size_t index) {
        if (index >= _objects) throw Amf3Error("The AMF data refer to an object that does not exist");
        _referred.insert(index);
        // In the first reading null stands in for the object, as only the number is wanted. The
        // result is then thrown away.
        if (_kept.empty()) return nullptr;
        const auto found = _complete.find(index);
        // An object enters _complete only after its whole content has been read. One that is
        // referred to but not there yet must be still open, so the reference lies inside it, and
        // JSON cannot express that.
        if (found == _complete.end()) throw Amf3Error("The AMF data hold an object that contains itself");
        spend(weight(found->second));
        return found->second;
    }

    json::value array(unsigned size) {
        json::object named;
        for (auto name = text(); !name.empty(); name = text()) named[name] = read();
        json::array items;
        for (unsigned i = 0; i < size; ++i) items.push_back(read());
        // A JSON array has no room for named members, so a mixed array becomes an object: the
        // member a = 1 with the items 5 and 6 gives a = 1, "0" = 5 and "1" = 6.
        if (named.empty()) return items;
        for (std::size_t i = 0; i < items.size(); ++i) named[std::to_string(i)] = std::move(items[i]);
        return named;
    }

    json::value object(unsigned header) {
        const Traits traits = this->traits(header);
        json::object object;
        for (auto& name : traits.names) object[name] = read();
        if (traits.isDynamic)
            for (auto name = text(); !name.empty(); name = text()) object[name] = read();
        return object;
    }

    Traits traits(unsigned header) {
        // readObject has already shifted out the lowest bit of this header. The next bit plays the
        // same part for classes: 6 refers to class 3 of those read so far.
        if (!(header & 1)) {
            if (header >> 1 >= _traits.size()) throw Amf3Error("The AMF data refer to a class that does not exist");
            spend(weight(_traits[header >> 1]));
            return _traits[header >> 1];
        }
        // Only the class itself knows how long such content is, so it cannot even be skipped.
        if (header & 2) throw Amf3Error("The AMF data hold a class with a format of its own");
        Traits traits{(header & 4) != 0, {}};
        // The name is dropped but must go through text(), which moves past it and gives it its
        // number among the texts.
        text();  // the name of the class
        for (unsigned i = 0; i < header >> 3; ++i) traits.names.push_back(text());
        _traits.push_back(traits);
        return traits;
    }

    template <class ReadItem>
    json::value vector(unsigned size, ReadItem readItem, bool isTyped = false) {
        byte();  // whether the vector's length is fixed
        if (isTyped) text();
        json::array items;
        for (unsigned i = 0; i < size; ++i) {
            // Numbers in a vector don't pass through read(), so their memory is counted here.
            spend(sizeof(json::value));
            items.push_back(readItem());
        }
        return items;
    }

    json::value dictionary(unsigned size) {
        byte();  // whether the dictionary's keys are weak
        json::object entries;
        for (unsigned i = 0; i < size; ++i) {
            // The key needs a statement of its own: in an assignment the right side runs first, so
            // a key read on the left would get the value's bytes.
            const json::value key = read();
            entries[Json(key).text()] = read();
        }
        return entries;
    }

    std::string text() {
        const unsigned header = number();
        const unsigned size = header >> 1;
        if (!(header & 1)) {
            if (size >= _texts.size()) throw Amf3Error("The AMF data refer to a text that does not exist");
            spend(_texts[size].size());
            return _texts[size];
        }
        std::string text(take(size));
        // The empty text gets no number; the writer keeps to the same rule.
        if (size > 0) _texts.push_back(text);
        return text;
    }

    double real() {
        const auto bits = bigEndian<std::uint64_t>();
        double number;
        std::memcpy(&number, &bits, sizeof number);
        return number;
    }

    template <class T>
    T bigEndian() {
        T number = 0;
        for (const char c : take(sizeof number)) number = number << 8 | static_cast<unsigned char>(c);
        return number;
    }

    // 29 bits in one to four bytes.
    unsigned number() {
        // The first three bytes give 7 bits each, and a set top bit says that another byte
        // follows: 0x81 0x48 is 1 * 128 + 72 = 200. A fourth byte gives all its 8 bits, which
        // makes 3 * 7 + 8 = 29.
        unsigned number = 0;
        for (int i = 0; i < 3; ++i) {
            const unsigned next = byte();
            number = number << 7 | (next & 127);
            if (next < 128) return number;
        }
        return number << 8 | byte();
    }

    unsigned char byte() { return static_cast<unsigned char>(take(1)[0]); }

    std::string_view take(std::size_t size) {
        if (size > _left.size()) throw Amf3Error("The AMF data are cut off");
        const auto taken = _left.substr(0, size);
        _left.remove_prefix(size);
        return taken;
    }

    // Counts the memory: a second reference to an object takes few bytes of the data, but the object's memory once
    // more.
    void spend(std::size_t bytes) {
        _spent += bytes;
        if (_spent > std::size_t{256} << 20) throw Amf3Error("The AMF data are too large");
    }
    static std::size_t weight(const Traits& traits) {
        std::size_t bytes = 0;
        for (auto& name : traits.names) bytes += sizeof name + name.size();
        return bytes;
    }
    static std::size_t weight(const json::value& value) {
        std::size_t bytes = sizeof value;
        if (auto* text = value.if_string()) bytes += text->size();
        if (auto* array = value.if_array())
            for (auto& item : *array) bytes += weight(item);
        if (auto* object = value.if_object())
            for (auto& [key, item] : *object) bytes += key.size() + weight(item);
        return bytes;
    }

    std::string_view _left;
    std::vector<std::string> _texts;
    std::vector<Traits> _traits;
    const std::set<std::size_t>& _kept;
    std::set<std::size_t> _referred;
    std::map<std::size_t, json::value> _complete;
    std::size_t _objects = 0;
    std::size_t _spent = 0;
    int _depth = 0;
};

class Amf3Writer {
public:
    std::string write(const json::value& value) {
        put(value);
        // Moves the bytes out, so a writer serves for one value only.
        return std::move(_bytes);
    }

private:
    void put(const json::value& value) {
        switch (value.kind()) {
            case json::kind::null:
                return mark(AMF_NULL);
            case json::kind::bool_:
                return mark(value.get_bool() ? AMF_TRUE : AMF_FALSE);
            case json::kind::int64:
                return putInteger(value.get_int64());
            case json::kind::uint64:
                return putReal(static_cast<double>(value.get_uint64()));
            case json::kind::double_:
                return putReal(value.get_double());
            case json::kind::string:
                mark(AMF_STRING);
                return putText(value.get_string());
            case json::kind::array:
                return putArray(value.get_array());
            case json::kind::object:
                return putObject(value.get_object());
        }
    }
    void putInteger(std::int64_t number) {
        constexpr std::int64_t range = 1 << 28;
        // Integers have 29 bits with the sign, from -268435456 to 268435455. Others go out as
        // doubles, which are exact only up to 2^53.
        if (number < -range || number >= range) return putReal(static_cast<double>(number));
        mark(AMF_INTEGER);
        putNumber(static_cast<unsigned>(number) & 0x1FFFFFFF);
    }
    void putReal(double number) {
        mark(AMF_DOUBLE);
        std::uint64_t bits;
        std::memcpy(&bits, &number, sizeof bits);
        for (int shift = 56; shift >= 0; shift -= 8) _bytes += static_cast<char>(bits >> shift);
    }
    void putArray(const json::array& array) {
        mark(AMF_ARRAY);
        putNumber(static_cast<unsigned>(array.size()) << 1 | 1);
        putText("");
        for (auto& item : array) put(item);
    }
    void putObject(const json::object& object) {
        mark(AMF_OBJECT);
        if (std::exchange(_hasTraits, true)) {
            putNumber(1);  // the same class again
        } else {
            // In bits 1011: a new object, a new class, no format of its own, dynamic, and no fixed
            // names. The reader shifts out the first bit and finds 101. Later objects write 1,
            // which leaves 0 there and so means class 0.
            putNumber(0xB);  // a class without a name, whose members are all dynamic
            putText("");
        }
        for (auto& [key, item] : object) {
            // An empty name ends the list of members, so an empty key would cut the object short.
            if (key.empty()) throw Amf3Error("AMF data hold no empty key");
            putText(key);
            put(item);
        }
        putText("");
    }
    void putText(std::string_view text) {
        // A new text takes the count of earlier ones as its number. The third different text gets
        // 2, and when it comes again only 2 << 1 = 4 is written.
        const auto [known, isNew] = _texts.try_emplace(std::string(text), static_cast<unsigned>(_texts.size()));
        if (text.empty()) {
            // Takes the entry out again, or every later text would be numbered one too high for
            // the reader.
            _texts.erase(known);
            return putNumber(1);
        }
        if (!isNew) return putNumber(known->second << 1);
        putNumber(static_cast<unsigned>(text.size()) << 1 | 1);
        _bytes += text;
    }
    void putNumber(unsigned number) {
        if (number >= 1 << 21) {
            // The last byte holds 8 bits rather than 7, so the shifts are one larger than in the
            // shorter forms: 1 << 21 becomes 0x80 0xC0 0x80 0x00.
            for (const int shift : {22, 15, 8}) _bytes += static_cast<char>(number >> shift | 128);
            _bytes += static_cast<char>(number);
            return;
        }
        if (number >= 1 << 14) _bytes += static_cast<char>(number >> 14 | 128);
        if (number >= 1 << 7) _bytes += static_cast<char>((number >> 7 & 127) | 128);
        _bytes += static_cast<char>(number & 127);
    }
    void mark(Amf3Marker marker) { _bytes += static_cast<char>(marker); }

    std::string _bytes;
    std::map<std::string, unsigned> _texts;
    bool _hasTraits = false;
};

}  // namespace

JsonValue readAmf3(std::string_view bytes) {
    const std::set<std::size_t> none;
    Amf3Reader reader(bytes, none);
    const json::value value = reader.read();
    // Without references no null had to stand in for an object, so the first result is already
    // whole.
    if (reader.referred().empty()) return JsonValue(Json(value));
    const json::value complete = Amf3Reader(bytes, reader.referred()).read();
    return JsonValue(Json(complete));
}

std::string writeAmf3(Json value) {
    const json::value none;
    return Amf3Writer().write(value.raw() ? *value.raw() : none);
}

}  // namespace korvadia
