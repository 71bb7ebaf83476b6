/*
 * Turns the plural expression of a catalogue's header into a small tree once, then evaluates it
 * for each count. The constructor cuts out the expression, and Reader parses it by recursive
 * descent into _nodes, where nodes refer to each other by index. _root stays -1 unless the whole
 * expression was read, and then the rule of English applies. For "(n != 1)" the nodes are the
 * count, the number 1 and the comparison of nodes 0 and 1, which is the root.
 */
#include "foundation/texts/PluralForms.h"

#include <cctype>
#include <charconv>
#include <stdexcept>

namespace korvadia {

// Reads a C expression with the one variable n.
class PluralForms::Reader {
public:
    Reader(std::string_view text, std::vector<Node>& nodes) : _text(text), _nodes(nodes) {}

    int all() {
        const int root = choice();
        skipBlanks();
        // Anything left over makes the whole expression invalid, rather than using the part that
        // was read.
        if (!_text.empty()) fail();
        return root;
    }

private:
    struct Operator {
        std::string_view sign;
        Node::Kind kind;
        // A higher rank binds tighter; the ranks must run from 0 to `strongest` without a gap, as
        // binary() steps through them.
        int rank;
    };
    // longer signs first
    static constexpr Operator operators[] = {
        {"||", Node::Or, 0},      {"&&", Node::And, 1},     {"==", Node::Equal, 2},   {"!=", Node::Unequal, 2},
        {"<=", Node::AtMost, 3},  {">=", Node::AtLeast, 3}, {"<", Node::Less, 3},     {">", Node::Greater, 3},
        {"+", Node::Add, 4},      {"-", Node::Subtract, 4}, {"*", Node::Multiply, 5}, {"/", Node::Divide, 5},
        {"%", Node::Remainder, 5}};
    static constexpr int strongest = 5;

    [[noreturn]] static void fail() { throw std::invalid_argument("no plural expression"); }

    int choice() {
        // Parentheses and "?:" both come back here, so this limits how deep the reading can
        // recurse. The count isn't restored on failure, as the reader is then given up.
        if (++_depth > 100) fail();
        int node = binary(0);
        if (take("?")) {
            const int yes = choice();
            if (!take(":")) fail();
            const int no = choice();
            node = add({Node::Choice, {node, yes, no}});
        }
        --_depth;
        return node;
    }

    // Reads operands of the next higher rank and joins them from left to right: 7 - 2 - 1 becomes
    // (7 - 2) - 1, which is 4.
    int binary(int rank) {
        if (rank > strongest) return unary();
        int left = binary(rank + 1);
        while (const auto* found = takeOperator(rank)) {
            const int right = binary(rank + 1);
            left = add({found->kind, {left, right}});
        }
        return left;
    }

    int unary() {
        // Counted in a loop, so a row of "!" adds no recursion here.
        int negations = 0;
        while (take("!")) ++negations;
        int node = operand();
        for (; negations > 0; --negations) node = add({Node::Not, {node}});
        return node;
    }

    int operand() {
        if (take("n")) return add({Node::Count});
        if (take("(")) {
            const int inner = choice();
            if (!take(")")) fail();
            return inner;
        }
        Node number{Node::Number};
        // take() has already skipped the blanks, which from_chars would not. A number too large
        // for unsigned long is an error too.
        const auto [end, error] = std::from_chars(_text.data(), _text.data() + _text.size(), number.number);
        if (error != std::errc()) fail();
        _text.remove_prefix(end - _text.data());
        return add(number);
    }

    const Operator* takeOperator(int rank) {
        skipBlanks();
        for (const auto& candidate : operators) {
            if (!_text.starts_with(candidate.sign)) continue;
            // The sign stays in the text for an outer call of binary(): in "n % 10 == 1" rank 5
            // takes "%", stops at "==", and rank 2 takes that.
            if (candidate.rank != rank) return nullptr;
            _text.remove_prefix(candidate.sign.size());
            return &candidate;
        }
        return nullptr;
    }

    bool take(std::string_view sign) {
        skipBlanks();
        if (!_text.starts_with(sign)) return false;
        _text.remove_prefix(sign.size());
        return true;
    }

    void skipBlanks() {
        while (!_text.empty() && std::isspace(static_cast<unsigned char>(_text.front()))) _text.remove_prefix(1);
    }

    // Gives an index rather than a pointer, since the vector may move its nodes as it grows.
    int add(const Node& node) {
        _nodes.push_back(node);
        return static_cast<int>(_nodes.size()) - 1;
    }

    std::string_view _text;
    std::vector<Node>& _nodes;
    int _depth = 0;
};

PluralForms::PluralForms(std::string_view header) {
    constexpr std::string_view name = "plural=";
    const auto begin = header.rfind(name);
    if (begin == header.npos) return;
    const auto expression = header.substr(begin + name.size());
    try {
        _root = Reader(expression.substr(0, expression.find_first_of(";\n")), _nodes).all();
    } catch (const std::invalid_argument&) {
        // _root was not assigned, as all() threw; the nodes read so far are of no use.
        _nodes.clear();
    }
}

int PluralForms::indexFor(int count) const {
    // The default gives 0 for a count of 1, otherwise 1. An expression works on unsigned numbers,
    // so a negative count becomes a very large one.
    return _root < 0 ? count != 1 : static_cast<int>(evaluate(_root, static_cast<unsigned long>(count)));
}

unsigned long PluralForms::evaluate(int at, unsigned long n) const {
    const Node& node = _nodes[at];
    // Parts are evaluated only when asked for, so "&&", "||" and "?:" skip what C would skip.
    const auto part = [&](int i) { return evaluate(node.parts[i], n); };
    switch (node.kind) {
        case Node::Count:
            return n;
        case Node::Number:
            return node.number;
        case Node::Not:
            return !part(0);
        case Node::Or:
            return part(0) || part(1);
        case Node::And:
            return part(0) && part(1);
        case Node::Equal:
            return part(0) == part(1);
        case Node::Unequal:
            return part(0) != part(1);
        case Node::Less:
            return part(0) < part(1);
        case Node::Greater:
            return part(0) > part(1);
        case Node::AtMost:
            return part(0) <= part(1);
        case Node::AtLeast:
            return part(0) >= part(1);
        case Node::Add:
            return part(0) + part(1);
        case Node::Subtract:
            return part(0) - part(1);
        case Node::Multiply:
            return part(0) * part(1);
        case Node::Choice:
            return part(0) ? part(1) : part(2);
        case Node::Divide:
        case Node::Remainder:
            break;
    }
    const auto divisor = part(1);
    // Division by zero is undefined in C++, so here it and the remainder give 0.
    if (divisor == 0) return 0;
    return node.kind == Node::Divide ? part(0) / divisor : part(0) % divisor;
}

}  // namespace korvadia
