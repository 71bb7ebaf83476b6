/*
 * Gathers complaints as plain texts, without duplicates, and turns them into a report with source
 * lines. Uncaught errors come in through the loop's signal, other mistakes through complain().
 * Style tokens wait in _styles from styleIsDue() until entered(), and those that styleWasRead()
 * hasn't struck out by then become complaints. Texts of the game and cropped texts are only noted,
 * for the checks that ask about them later.
 */
#include "playtest/ComplaintList.h"

#include <unistd.h>

#include <algorithm>
#include <memory>
#include <sstream>

#include "core/ClassName.h"
#include "core/Event.h"
#include "core/Loop.h"
#include "core/StackTrace.h"

namespace korvadia {

namespace {

std::vector<std::string> wordsIn(std::string_view tokens) {
    std::vector<std::string> words;
    std::istringstream all{std::string(tokens)};
    for (std::string word; all >> word;) words.push_back(word);
    return words;
}

// Leaves out numbers and their placeholders, so that "Level 12" matches "Level %1s". A name in place of the placeholder
// doesn't match.
std::string withoutNumbers(std::string_view text) {
    // An "s" goes only if it ends a placeholder: "%1s" vanishes whole, while "5s" leaves "s".
    // Colons and dots go too, so "12:30" and "1.5" both leave an empty text.
    std::string rest;
    bool isPlaceholder = false;
    for (const char sign : text) {
        const bool isPart = sign == '%' || (sign >= '0' && sign <= '9') || (isPlaceholder && sign == 's');
        isPlaceholder = sign == '%' || (isPlaceholder && isPart && sign != 's');
        if (!isPart && sign != ':' && sign != '.') rest += sign;
    }
    return rest;
}

// Finds the source lines of these addresses in the program. Leaves out other projects, and code that only passes on a
// signal or an event:
//     TabScreen::showSelectedTab at src/client/ui/navigation/TabScreen.cpp:71
std::string linesAt(const std::string& addresses) {
    // The second sed script relies on the first, which cuts paths up to their last "/../", so that
    // they can be matched by how they begin.
    constexpr const char* shorten =
        R"( | c++filt -p | sed -E -e 's/korvadia:://g; s/ \(discriminator.*//; s| at /.*/\.\./| at |')"
        R"( -e '/ at \/usr\/| at src\/platform\/core\/|\?\?/d; s/^/    /')";
    // The pid has to be spelled out, as /proc/self would mean the process of addr2line.
    const std::string command = "addr2line -fpe /proc/" + std::to_string(getpid()) + "/exe" + addresses + shorten;
    // If popen() fails, the result stays empty and readable() falls back to the raw complaint.
    const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
    std::string lines;
    for (char line[2000]; output && std::fgets(line, sizeof line, output.get());) lines += line;
    return lines;
}

// Lines with "+0x" count as stack entries: "game(+0x1a2b)" yields the address 0x1a2b, and entries
// that start with "lib" are dropped. Other lines are kept, ahead of the calls. If no source line
// is found, the complaint stays as it was.
std::string readable(const std::string& complaint) {
    std::string text, addresses;
    std::istringstream lines(complaint);
    for (std::string line; std::getline(lines, line);) {
        const auto place = line.find("+0x");
        if (place == line.npos)
            text += line + "\n";
        else if (!line.starts_with("lib"))
            addresses +=
                " " + line.substr(place + 1, line.find_first_not_of("0123456789abcdefx", place + 1) - place - 1);
    }
    const std::string calls = addresses.empty() ? "" : linesAt(addresses);
    return calls.empty() ? complaint + "\n" : text + calls;
}

}  // namespace

std::string report(const std::vector<std::string>& complaints) {
    std::string all;
    for (auto& complaint : complaints) all += readable(complaint);
    return all;
}

ComplaintList::ComplaintList(Loop& loop) {
    current = this;
    loop.uncaughtError.add(this, &ComplaintList::onUncaughtError);
}

// A newer list may have become `current` in the meantime, and that one must stay.
ComplaintList::~ComplaintList() {
    if (current == this) current = nullptr;
}

void ComplaintList::complain(const std::string& complaint) {
    if (std::ranges::find(_all, complaint) == _all.end()) _all.push_back(complaint);
}

// Throws the error again, as an exception_ptr doesn't tell its type otherwise.
void ComplaintList::onUncaughtError(std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        complain("Uncaught error: " + std::string(known.what()) + "\n" + stackTraceOf(known));
    } catch (...) {
        complain("Uncaught error");
    }
}

// Styles

void ComplaintList::styleIsDue(EventSource& view, std::string_view tokens) {
    if (!tokens.empty()) _styles.push_back({&view, wordsIn(tokens)});
}

// A control may pass its style on to a part, so the token counts as read for all views that are entering.
void ComplaintList::styleWasRead(std::string_view tokens) {
    if (_styles.empty()) return;
    for (auto& token : wordsIn(tokens))
        for (auto& style : _styles) std::erase(style.unread, token);
}

void ComplaintList::entered(EventSource& view) {
    const auto style = std::ranges::find(_styles, &view, &Style::view);
    if (style == _styles.end()) return;
    for (auto& token : style->unread)
        complain("Unknown style or token: \"" + token + "\" of " + std::string(classNameOf(view)));
    _styles.erase(style, _styles.end());
}

// Texts

void ComplaintList::textIsOurs(std::string_view text) {
    if (!_ours.contains(text)) _ours.emplace(text);
}

void ComplaintList::textWasCropped(std::string_view whole, std::string_view left) {
    _cropped[std::string(left)] = whole;
}

// The pointer leads into _cropped, so a later crop that leaves the same rest changes the text
// behind it.
const std::string* ComplaintList::wholeOfOurs(const std::string& left) const {
    const auto cropped = _cropped.find(left);
    return cropped != _cropped.end() && isOurs(cropped->second) ? &cropped->second : nullptr;
}

bool ComplaintList::isOurs(const std::string& text) const {
    return std::ranges::find(_ours, withoutNumbers(text), withoutNumbers) != _ours.end();
}

bool ComplaintList::didPlayerWrite(const std::string& part) const {
    return std::ranges::any_of(_written, [&](auto& text) { return text.find(part) != std::string::npos; });
}

}  // namespace korvadia
