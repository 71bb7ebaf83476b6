#include "practice/German.h"

#include <algorithm>
#include <map>

#include "practice/Feature.h"
#include "practice/rules/Records.h"
#include "practice/servers/Complaints.h"

namespace korvadia::practice {
namespace {

bool isDigit(char sign) { return sign >= '0' && sign <= '9'; }
bool isLetter(char sign) { return (sign | 32) >= 'a' && (sign | 32) <= 'z'; }

// Replaces each number by "#", and puts the numbers into `figures`.
std::string withoutFigures(std::string_view text, std::vector<std::string>& figures) {
    std::string plain;
    bool isInside = false;
    for (const char sign : text) {
        if (isDigit(sign) && !isInside) {
            plain += '#';
            figures.emplace_back();
        }
        isInside = isDigit(sign);
        isInside ? figures.back() += sign : plain += sign;
    }
    return plain;
}

std::string withFigures(std::string_view text, const std::vector<std::string>& figures) {
    std::string whole;
    auto next = figures.begin();
    for (const char sign : text) sign == '#' && next != figures.end() ? whole += * next++ : whole += sign;
    return whole;
}

constexpr const char* placeholders = "*&";

// Whether the text matches the pattern. Finds what stands in the text for each placeholder.
bool match(std::string_view text, std::string_view pattern, std::vector<std::string>& found) {
    const std::size_t place = pattern.find_first_of(placeholders);
    if (place == pattern.npos) return text == pattern;
    if (text.substr(0, place) != pattern.substr(0, place)) return false;
    for (std::size_t end = place + 1; end <= text.size(); ++end) {
        const auto value = std::string(text.substr(place, end - place));
        const auto german = pattern[place] == '&' ? inGerman(value) : value;
        if (!german) continue;
        found.push_back(*german);
        if (match(text.substr(end), pattern.substr(place + 1), found)) return true;
        found.pop_back();
    }
    return false;
}

std::string withNames(std::string_view text, const std::vector<std::string>& names) {
    std::string whole;
    auto next = names.begin();
    for (const char sign : text) sign == '*' || sign == '&' ? whole += * next++ : whole += sign;
    return whole;
}

using Texts = std::map<std::string, std::string, std::less<>>;

Texts allTexts() {
    Texts all;
    for (const Feature* feature : features())
        for (const German& text : feature->german) all.emplace(text.english, text.german);
    return all;
}

// Tries the longest pattern first, as it fits best.
std::optional<std::string> inGermanWithNames(std::string_view english, const Texts& texts) {
    static const auto patterns = [&] {
        std::vector<std::pair<std::string, std::string>> some;
        std::ranges::copy_if(texts, std::back_inserter(some), [](const auto& text) {
            return text.first.find_first_of(placeholders) != text.first.npos;
        });
        std::ranges::stable_sort(some, std::greater(), [](const auto& text) { return text.first.size(); });
        return some;
    }();
    std::vector<std::string> names;
    for (const auto& [pattern, german] : patterns)
        if (match(english, pattern, names)) return withNames(german, names);
    return std::nullopt;
}

}  // namespace

std::optional<std::string> inGerman(std::string_view english) {
    static const Texts texts = allTexts();
    if (const auto known = texts.find(english); known != texts.end()) return known->second;
    std::vector<std::string> figures;
    const auto known = texts.find(withoutFigures(english, figures));
    if (known == texts.end()) return inGermanWithNames(english, texts);
    return withFigures(known->second, figures);
}

std::string putIntoGerman(const std::string& english, Complaints& complaints) {
    if (const auto german = inGerman(english)) return *german;
    if (std::ranges::none_of(english, isLetter)) return english;
    complaints.add("there is no German for \"" + english + "\"");
    return english;
}

void putIntoGerman(const Shape& shape, json::value& answer, Complaints& complaints) {
    shape.eachProse(answer, [&](json::string& text) { text = putIntoGerman(std::string(text), complaints); });
}

// Notices carry their contents as a text: the records of a change, or a message of the servers to everybody.
void putNoticeIntoGerman(Record& notice, Complaints& complaints) {
    static const Shape written("subject?:prose, text?:prose, title?:prose");
    const bool isToAll = text(notice, "type") == "mass_notification";
    const Shape* shape = isToAll ? &written : changeShape(text(notice, "subject"));
    json::error_code broken;
    json::value packed = json::parse(text(notice, "param_str"), broken);
    Record* payload = broken ? nullptr : packed.if_object();
    json::value* record = !payload ? nullptr : isToAll ? &packed : payload->if_contains(text(notice, "subject"));
    if (!record || !shape) return;
    putIntoGerman(*shape, *record, complaints);
    notice["param_str"] = json::serialize(packed);
}

}  // namespace korvadia::practice
