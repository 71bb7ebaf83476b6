/*
 * Translates links in players' texts between the typed form, the sent form and markup. The public
 * translations run through replaceCodes, which finds the codes, copies the text between them and
 * asks a callback for each replacement. An empty match[2], the part after "=", marks a typed code;
 * a filled one marks a sent code, whose match[3] is the id. The table codeKinds tells where the
 * records of a kind are and how they are found.
 */
#include "practice/Codes.h"

#include <algorithm>

#include "core/Pattern.h"
#include "practice/Player.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/olympus/Olympus.h"

namespace korvadia::practice {
namespace {

// Kinds without a named function are typed with ids instead of names. A new kind must also be
// added to the pattern in replaceCodes.
constexpr struct CodeKind {
    std::string_view name;
    const char *table, *action;
    Record* (*named)(World& world, std::string_view name) = nullptr;
} codeKinds[] = {{"player", "players", "de.dravenholt.korvadia.view.player_profile", playerNamed},
                 {"ally", "alliances", "de.dravenholt.korvadia.view.allianceProfile", allianceNamed},
                 {"town", "towns", "de.dravenholt.korvadia.view.citydetail"},
                 {"temple", "temples", "temple_screen"}};

// The name must be in the table, as there is no check for a failed search.
const CodeKind& kindCalled(std::string_view name) { return *std::ranges::find(codeKinds, name, &CodeKind::name); }

Id idIn(std::string_view text) {
    // At most 15 digits fit into 64 bits, so stoll cannot overflow. Other texts, such as "12a" or
    // an empty one, give 0.
    const bool isId = !text.empty() && text.size() < 16 && text.find_first_not_of("0123456789") == text.npos;
    return isId ? std::stoll(std::string(text)) : 0;
}

template <class Replace>
std::string replaceCodes(std::string_view text, Replace replace) {
    // The \1 demands the closing tag of the same kind. Names and ids contain no brackets or line
    // breaks, so a match cannot run across another code.
    thread_local const Pattern code(
        R"(\[(player|ally|town|temple)(?:=([^\[\]\n]{1,200}))?\]([^\[\]\n]{1,200})\[/\1\])");
    std::string replaced;
    // Points to the first character not yet copied. This works because matches are views into text
    // itself.
    const char* rest = text.data();
    for (const Pattern::Match& match : code.matches(text)) {
        replaced.append(rest, match[0].data());
        replaced += replace(kindCalled(match[1]), match);
        rest = match[0].data() + match[0].size();
    }
    return replaced.append(rest, text.data() + text.size());
}

std::string nameOf(const CodeKind& kind, const Record& record) {
    // A bracket in a name would break the code around it, so "A[b]" becomes "A(b)".
    return withoutCodes(kind.name == "temple" ? nameOfTemple(record) : text(record, "name"));
}

// The record that the code in a sent text means; null: it no longer exists.
const Record* meantBy(World& world, const CodeKind& kind, const Pattern::Match& match) {
    return match[2].empty() ? nullptr : world.find(kind.table, idIn(match[3]));
}

std::string typed(const CodeKind& kind, const Pattern::Match& match, const Record* meant) {
    if (match[2].empty()) return std::string(match[0]);
    // Without a record, the name kept in the sent text is used. If player 941 is now called Ajax,
    // "[player=Nestor]941[/player]" becomes "[player]Ajax[/player]", while a town keeps its id.
    const std::string name(kind.name), label = meant ? nameOf(kind, *meant) : std::string(match[2]);
    return "[" + name + "]" + (kind.named ? label : std::string(match[3])) + "[/" + name + "]";
}

std::string escaped(std::string_view text) {
    std::string markup;
    for (const char sign : text) switch (sign) {
            case '&':
                markup += "&amp;";
                break;
            case '<':
                markup += "&lt;";
                break;
            case '>':
                markup += "&gt;";
                break;
            case '"':
                markup += "&quot;";
                break;
            default:
                markup += sign;
        }
    return markup;
}

}  // namespace

std::string withIds(World& world, std::string_view typed) {
    return replaceCodes(typed, [&](const CodeKind& kind, const Pattern::Match& match) {
        if (!match[2].empty()) return std::string(match[0]);
        const Record* meant = kind.named ? kind.named(world, match[3]) : world.find(kind.table, idIn(match[3]));
        return meant ? linkTo(kind.name, *meant) : std::string(match[0]);
    });
}

std::string withPresentNames(World& world, std::string_view sent) {
    return replaceCodes(sent, [&](const CodeKind& kind, const Pattern::Match& match) {
        if (match[2].empty()) return std::string(match[0]);
        if (const Record* meant = world.find(kind.table, idIn(match[3]))) return linkTo(kind.name, *meant);
        // The record is gone: an alliance stays a code with its old name, other kinds shrink to
        // the bare name.
        return kind.name == "ally" ? linkTo("ally", {{"name", match[2]}}) : std::string(match[2]);
    });
}

std::string asTyped(World& world, std::string_view sent) {
    return replaceCodes(sent, [&](const CodeKind& kind, const Pattern::Match& match) {
        return typed(kind, match, meantBy(world, kind, match));
    });
}

std::string asMarkup(World& world, std::string_view sent) {
    // Escaping comes first, or it would spoil the anchors. It leaves brackets and "=" alone, so
    // codes are still found. The parts of a match are escaped already, while a name fresh from a
    // record is escaped in anchor.
    return replaceCodes(escaped(sent), [&](const CodeKind& kind, const Pattern::Match& match) {
        const Record* meant = meantBy(world, kind, match);
        return meant ? anchor(kind.action, match[3], nameOf(kind, *meant)) : typed(kind, match, nullptr);
    });
}

std::string withoutCodes(std::string text) {
    std::ranges::replace(text, '[', '(');
    std::ranges::replace(text, ']', ')');
    return text;
}

std::string linkTo(std::string_view kind, const Record& record) {
    const std::string tag(kind);
    return "[" + tag + "=" + nameOf(kindCalled(kind), record) + "]" + std::to_string(whole(record, "id")) + "[/" + tag +
           "]";
}

// Only name is escaped here, so action and argument must come fit for an attribute.
std::string anchor(std::string_view action, std::string_view argument, std::string_view name) {
    return "<a href=\"" + std::string(action) + "," + std::string(argument) + "\">" + escaped(name) + "</a>";
}

}  // namespace korvadia::practice
