#pragma once

#include <string>
#include <string_view>

#include "core/Complaint.h"

namespace korvadia {

// The words of a style name, from which a control's look is put together. A word that no look reads is a complaint.
class StyleTokens {
public:
    explicit StyleTokens(const std::string& list) : _list(' ' + list + ' ') {}

    bool has(std::string_view token) const {
        markRead(token);
        return _list.find(' ' + std::string(token) + ' ') != _list.npos;
    }
    // The first token that begins with `beginning`, but not with `exception`.
    std::string startingWith(const std::string& beginning, std::string_view exception = "-") const {
        for (auto at = _list.find(' ' + beginning); at != _list.npos; at = _list.find(' ' + beginning, at + 1)) {
            const std::string token = _list.substr(at + 1, _list.find(' ', at + 1) - at - 1);
            if (token.starts_with(exception)) continue;
            markRead(token);
            return token;
        }
        return {};
    }
    // Keeps tokens from being complained of: those that change nothing on purpose, or are read in another way.
    static void markRead(std::string_view tokens) {
        if (Critic::current) Critic::current->styleWasRead(tokens);
    }

private:
    std::string _list;
};

}  // namespace korvadia
