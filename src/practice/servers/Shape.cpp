/*
 * Turns a description into a tree of nodes, then walks that tree beside a JSON value. The
 * constructor lets `read` split the description into entries, `at` find or create the node for
 * each path, and `setType` fill it. Afterwards the tree stays unchanged, while `check` compares a
 * value with it, `seekProse` finds the texts to translate, and `fill` makes a sample value. A node
 * may have types, an element, fields and a rest at once, so the order in which these walks ask for
 * them matters.
 */
#include "practice/servers/Shape.h"

#include <algorithm>
#include <stdexcept>

namespace korvadia::practice {
namespace {

std::string_view trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Gives trimmed views into the text, which must outlive them. An empty text has no pieces, and a
// separator at the end adds none: "a|" gives one piece, "a||b" three with an empty one in the
// middle.
std::vector<std::string_view> pieces(std::string_view text, char separator) {
    std::vector<std::string_view> all;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(separator), text.size());
        all.push_back(trimmed(text.substr(0, end)));
        // At the last piece `end` is the size already, and stepping over a separator that isn't
        // there would leave the view's bounds.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return all;
}

// An "int" also fits "number", but 2.0 is parsed as a double and doesn't fit "int". A type name
// that isn't known here fits no value.
bool isOfType(const json::value& value, std::string_view type) {
    if (type == "any") return true;
    if (type == "int") return value.is_int64() || value.is_uint64();
    if (type == "number") return value.is_number();
    if (type == "text" || type == "prose") return value.is_string();
    if (type == "bool") return value.is_bool();
    if (type == "object") return value.is_object();
    if (type == "none") return value.is_array() && value.get_array().empty();
    return type == "null" && value.is_null();
}

// Texts come without quotes, so that they compare with the choices as written; other values
// compare by their JSON, so the number 2 matches the choice "2".
std::string asText(const json::value& value) {
    return value.is_string() ? std::string(value.get_string()) : json::serialize(value);
}

// Gives only the type, as the value may be a password.
std::string typeOf(const json::value& value) {
    // "int" has to come before "number", which fits whole numbers too. What fits none of these can
    // only be a list.
    for (const char* type : {"int", "number", "text", "bool", "null", "object"})
        if (isOfType(value, type)) return type;
    return "a list";
}

}  // namespace

struct Shape::Node {
    struct Field {
        std::string name;
        bool optional = false;
        // Never null, so `inside` returns null only for a key that is neither a field nor covered
        // by `rest`.
        std::unique_ptr<Node> node = std::make_unique<Node>();
    };

    Node& field(std::string_view name, bool optional) {
        auto found = std::ranges::find(fields, name, &Field::name);
        // Only the first mention of a name decides whether it is optional; later entries with the
        // same name reuse its node and leave the mark as it is.
        if (found == fields.end()) found = fields.insert(fields.end(), Field{std::string(name), optional});
        return *found->node;
    }
    const Node* inside(std::string_view key) const {
        const auto found = std::ranges::find(fields, key, &Field::name);
        return found == fields.end() ? rest.get() : found->node.get();
    }
    static Node& made(std::unique_ptr<Node>& node) {
        if (!node) node = std::make_unique<Node>();
        return *node;
    }

    // "text=ground|naval" gives the type "text" and the choices "ground" and "naval". Types add up
    // when a path is described twice.
    void setType(std::string_view type) {
        const std::size_t equals = std::min(type.find('='), type.size());
        for (const std::string_view one : pieces(type.substr(0, equals), '|')) types.emplace_back(one);
        if (equals == type.size()) return;
        for (const std::string_view one : pieces(type.substr(equals + 1), '|')) choices.emplace_back(one);
        // Nothing after the "=" permits only the empty text. With no choice at all, any value
        // would pass.
        if (choices.empty()) choices.emplace_back();
    }

    std::vector<std::string> types;    // for a plain value
    std::vector<std::string> choices;  // empty: any value
    std::vector<Field> fields;
    std::unique_ptr<Node> rest;     // for every key that isn't among the fields
    std::unique_ptr<Node> element;  // for the elements of a list
};

Shape::Shape(std::string_view description) : _root(std::make_unique<Node>()) { read(*_root, description); }

Shape::Shape(Shape&&) noexcept = default;
Shape::~Shape() = default;

// Reads entries up to the end or the closing bracket. An entry is a path with its type, or a path with further entries
// in brackets.
void Shape::read(Node& node, std::string_view& rest) {
    // The closing bracket is left for the caller, which skips it after reading the group.
    while (!rest.empty() && !rest.starts_with(')')) {
        const std::size_t end = rest.find_first_of(":(");
        if (end == rest.npos) throw std::invalid_argument("no type for " + std::string(rest));
        Node& entry = at(node, rest.substr(0, end));
        const bool isGroup = rest[end] == '(';
        rest.remove_prefix(end + 1);
        if (isGroup) {
            // For "cost(wood:int, stone:int)" the entry is the node of "cost", and the inner call
            // adds "wood" and "stone" to it.
            read(entry, rest);
            rest.remove_prefix(1);
        } else {
            // A type ends at the next comma or bracket, so choices can't contain these characters.
            const std::size_t last = std::min(rest.find_first_of(",)"), rest.size());
            entry.setType(rest.substr(0, last));
            rest.remove_prefix(last);
        }
        while (rest.starts_with(',') || rest.starts_with(' ')) rest.remove_prefix(1);
    }
}

// Finds or creates the node for a path of names, "[]", "{}" and "?".
Shape::Node& Shape::at(Node& root, std::string_view path) {
    Node* node = &root;
    // For "orders[].id" the first step goes to the field "orders" and on to its element, the
    // second to the field "id" of that element. A step that starts with "[]" or "{}" names no
    // field and goes on from the current node, and "grid[][]" leads two lists deep.
    for (std::string_view step : pieces(path, '.')) {
        const std::size_t end = std::min(step.find_first_of("?[{"), step.size());
        const bool optional = step.substr(end).starts_with('?');
        if (end > 0) node = &node->field(step.substr(0, end), optional);
        for (step.remove_prefix(end + optional); step.size() >= 2; step.remove_prefix(2))
            node = &Node::made(step.starts_with("[]") ? node->element : node->rest);
    }
    return *node;
}

// The place of a value within the whole. It is only written out for a complaint.
struct Shape::Place {
    // Follows the parents up to the root, whose own place is empty: the third order's missing id
    // becomes "orders[2].id".
    std::string written() const {
        const std::string before = parent ? parent->written() : "";
        if (index >= 0) return before + "[" + std::to_string(index) + "]";
        return before.empty() ? std::string(key) : before + "." + std::string(key);
    }

    // Points to the caller's place on the stack, so a place must not be kept beyond the check that
    // made it.
    const Place* parent = nullptr;
    std::string_view key = {};
    int index = -1;
};

std::vector<std::string> Shape::complaints(const json::value& value) const {
    std::vector<std::string> all;
    check(*_root, value, {}, all);
    return all;
}

void Shape::check(const Node& node, const json::value& value, const Place& place, std::vector<std::string>& out) {
    const auto complain = [&](const std::string& what) { out.push_back(place.written() + what); };
    const auto fits = [&](const std::string& type) { return isOfType(value, type); };
    // One fitting type is enough, but the choices then hold for it too: with "god:text|null=zeus",
    // null is refused unless "null" is among the choices.
    if (std::ranges::any_of(node.types, fits)) {
        if (!node.choices.empty() && std::ranges::find(node.choices, asText(value)) == node.choices.end())
            complain(" must not be " + asText(value));
    } else if (node.element) {
        if (!value.is_array()) return complain(" must be a list");
        int index = 0;
        for (const json::value& element : value.get_array()) check(*node.element, element, {&place, {}, index++}, out);
    } else if (!node.types.empty() && !node.rest) {
        complain(" must be " + node.types.front() + ", is " + typeOf(value));
    } else if (!value.is_object()) {
        complain(" must be an object");
    } else {
        checkMembers(node, value.get_object(), place, out);
    }
}

void Shape::checkMembers(const Node& node, const Record& record, const Place& place, std::vector<std::string>& out) {
    std::size_t known = 0;
    for (const Node::Field& field : node.fields) {
        const Place inside{&place, field.name};
        if (const json::value* part = record.if_contains(field.name)) {
            check(*field.node, *part, inside, out);
            ++known;
        } else if (!field.optional) {
            out.push_back(inside.written() + " is missing");
        }
    }
    // Field names and keys are both unique, so equal counts mean that no other key is left to look
    // at.
    if (known == record.size()) return;
    for (const auto& [key, part] : record) {
        if (std::ranges::find(node.fields, std::string_view(key), &Node::Field::name) != node.fields.end()) continue;
        const Place inside{&place, key};
        if (node.rest)
            check(*node.rest, part, inside, out);
        else
            out.push_back(inside.written() + " is surplus");
    }
}

void Shape::eachProse(json::value& value, const std::function<void(json::string&)>& work) const {
    seekProse(*_root, value, work);
}

void Shape::seekProse(const Node& node, json::value& value, const std::function<void(json::string&)>& work) {
    // Below a prose node the same node is used for everything, so "prose|object" reaches texts at
    // any depth. Elsewhere the walk follows the shape and passes over members that it doesn't
    // know. Values of a wrong type are skipped without complaint.
    const bool isProse = std::ranges::count(node.types, "prose") > 0;
    if (json::string* text = value.if_string(); text && isProse) work(*text);
    if (json::array* items = value.if_array(); items && (isProse || node.element))
        for (json::value& item : *items) seekProse(isProse ? node : *node.element, item, work);
    if (Record* record = value.if_object())
        for (auto& member : *record)
            if (const Node* inside = isProse ? &node : node.inside(member.key()))
                seekProse(*inside, member.value(), work);
}

json::value Shape::filled(const Maker& make) const { return fill(*_root, {}, make); }

// The first type and the first choice win: "kind:text=ground|naval" asks for `make("kind", "text",
// "ground")`. Types go before the rest, so "units:none, units{}:int" asks for a "none".
json::value Shape::fill(const Node& node, std::string_view name, const Maker& make) {
    if (!node.types.empty()) return make(name, node.types.front(), node.choices.empty() ? "" : node.choices.front());
    // The elements of a list, like the values under "{}", are made with the name of what holds
    // them. For the key itself, `make` gets the type "key" and must give a text.
    if (node.element) return json::array{fill(*node.element, name, make), fill(*node.element, name, make)};
    Record record;
    for (const Node::Field& field : node.fields) record[field.name] = fill(*field.node, field.name, make);
    if (node.rest) record[make(name, "key", "").as_string()] = fill(*node.rest, name, make);
    return record;
}

}  // namespace korvadia::practice
