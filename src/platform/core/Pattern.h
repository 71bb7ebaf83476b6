#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace korvadia {

// A regular expression: `Pattern("\\[town\\](\\d+)\\[/town\\]")`. Outside text can't make it run for long.
class Pattern {
public:
    // The matched text and that of each group, as parts of the text that was searched.
    using Match = std::vector<std::string_view>;

    explicit Pattern(std::string_view expression, bool ignoreCase = false);
    ~Pattern();

    bool isIn(std::string_view text) const { return !matches(text, 1).empty(); }
    std::vector<Match> matches(std::string_view text, std::size_t most = -1) const;
    // "$0" stands for the matched text, "$1" to "$9" for its groups.
    std::string replace(std::string_view text, std::string_view replacement, std::size_t most = -1) const;

private:
    struct Compiled;
    std::unique_ptr<Compiled> _compiled;
};

}  // namespace korvadia
