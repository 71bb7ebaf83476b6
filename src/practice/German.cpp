#include "practice/German.h"

#include <algorithm>
#include <map>

#include "practice/Complaints.h"
#include "practice/Feature.h"
#include "practice/rules/Records.h"

namespace korvadia::practice {
namespace {

bool isDigit(char sign) { return sign >= '0' && sign <= '9'; }
bool isLetter(char sign) { return (sign | 32) >= 'a' && (sign | 32) <= 'z'; }

// Puts "#" for each run of digits, and keeps them.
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

}  // namespace

std::optional<std::string> inGerman(std::string_view english) {
    static const auto texts = [] {
        std::map<std::string, std::string, std::less<>> all;
        for (const Feature* feature : features())
            for (const German& text : feature->german) all.emplace(text.english, text.german);
        return all;
    }();
    if (const auto known = texts.find(english); known != texts.end()) return known->second;
    std::vector<std::string> figures;
    const auto known = texts.find(withoutFigures(english, figures));
    if (known == texts.end()) return std::nullopt;
    return withFigures(known->second, figures);
}

std::string putIntoGerman(const std::string& english, Complaints& complaints) {
    if (std::ranges::none_of(english, isLetter)) return english;
    if (const auto german = inGerman(english)) return *german;
    complaints.add("there is no German for \"" + english + "\"");
    return english;
}

void putIntoGerman(const Shape& shape, json::value& answer, Complaints& complaints) {
    shape.eachProse(answer, [&](json::string& text) { text = putIntoGerman(std::string(text), complaints); });
}

// The records of a change travel as a text.
void putNoticeIntoGerman(Record& notice, Complaints& complaints) {
    const Shape* shape = changeShape(text(notice, "subject"));
    json::error_code broken;
    json::value packed = json::parse(text(notice, "param_str"), broken);
    Record* payload = broken ? nullptr : packed.if_object();
    json::value* record = shape && payload ? payload->if_contains(text(notice, "subject")) : nullptr;
    if (!record) return;
    putIntoGerman(*shape, *record, complaints);
    notice["param_str"] = json::serialize(packed);
}

}  // namespace korvadia::practice
