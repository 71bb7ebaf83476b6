#pragma once

#include <string_view>
#include <vector>

namespace korvadia {

// Which form of a text a count takes, by the expression in a catalogue's header: "nplurals=2; plural=(n != 1);".
class PluralForms {
public:
    // An expression that can't be read gives the rule of English.
    explicit PluralForms(std::string_view header);

    int indexFor(int count) const;
    bool isDefault() const { return _root < 0; }

private:
    struct Node {
        enum Kind : char {
            Count,
            Number,
            Not,
            Or,
            And,
            Equal,
            Unequal,
            Less,
            Greater,
            AtMost,
            AtLeast,
            Add,
            Subtract,
            Multiply,
            Divide,
            Remainder,
            Choice
        };
        Kind kind;
        int parts[3] = {-1, -1, -1};
        unsigned long number = 0;
    };
    class Reader;
    unsigned long evaluate(int node, unsigned long count) const;

    std::vector<Node> _nodes;
    int _root = -1;
};

}  // namespace korvadia
