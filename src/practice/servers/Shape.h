#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "practice/Record.h"

namespace korvadia::practice {

// The shape of a value, written as "name:text, levels{}:int, orders[].id:int, open:bool, god:text|null, speed?:number,
// kind:text=ground|naval, title:prose". "prose" is a text by the servers, which is translated; in "prose|object" that
// holds for all texts inside. "{}" stands for any key, "[]" for each element, and "?" marks a key that may be missing.
// "cost(wood:int, stone:int)" is short for "cost.wood:int, cost.stone:int". "none" is an empty list, which may also
// replace an object: "units:none, units{}:int".
class Shape {
public:
    explicit Shape(std::string_view description);
    Shape(Shape&&) noexcept;
    ~Shape();

    // One line for each value that is missing, surplus or of another type.
    std::vector<std::string> complaints(const json::value& value) const;

    void eachProse(json::value& value, const std::function<void(json::string&)>& work) const;

    // Makes a value of this shape, with all optional members. `make` gives the value for a name, also for the keys of
    // "{}".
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
