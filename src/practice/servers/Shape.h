#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "practice/Record.h"

namespace korvadia::practice {

// What a value has to look like, written as "name:text, levels{}:int, orders[].id:int, open:bool, god:text|null,
// speed?:number, kind:text=ground|naval, title:prose". "prose" is a text that the servers write, not a player, and that
// is translated; in "prose|object" all texts below are. "{}" stands for any key, "[]" for each element, "?" for a key
// that may be missing; "cost(wood:int, stone:int)" is short for "cost.wood:int, cost.stone:int". "none" is an empty
// list, also in place of an object: "units:none, units{}:int".
class Shape {
public:
    explicit Shape(std::string_view description);
    Shape(Shape&&) noexcept;
    ~Shape();

    // One line for everything that is missing, surplus or of another type.
    std::vector<std::string> complaints(const json::value& value) const;

    void eachProse(json::value& value, const std::function<void(json::string&)>& work) const;

    // A value of this shape, with all that may be missing. `make` gives what stands under a name; of "{}", also that.
    using Maker = std::function<json::value(std::string_view name, std::string_view type, std::string_view choice)>;
    json::value filled(const Maker& make) const;

private:
    struct Node;
    struct Place;

    static void read(Node& node, std::string_view& rest);
    static Node& at(Node& root, std::string_view path);
    static void check(const Node& node, const json::value& value, const Place& place, std::vector<std::string>& out);
    static void checkMembers(const Node& node, const Record& record, const Place& place, std::vector<std::string>& out);

    static json::value fill(const Node& node, std::string_view name, const Maker& make);
    static void seekProse(const Node& node, json::value& value, const std::function<void(json::string&)>& work);

    std::unique_ptr<Node> _root;
};

}  // namespace korvadia::practice
