#pragma once

#include <exception>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/Complaint.h"
#include "core/Signal.h"
#include "core/ViewLife.h"

namespace korvadia {

class Loop;

// Collects the client's mistakes, each once. It also follows the life of all views, to find styles that no theme knows.
class ComplaintList : public Critic, public ViewLife, public Listener {
public:
    explicit ComplaintList(Loop& loop);
    ~ComplaintList() override;

    const std::vector<std::string>& all() const { return _all; }
    void clear() { _all.clear(); }
    void complain(const std::string& complaint) override;

    // The checks of a picture ask these functions about a text.
    bool isOurs(const std::string& text) const;  // whether it is a translated text of the game; numbers may differ
    // the text before it was cropped to `left`; null: the text isn't one of the game's, or wasn't cropped
    const std::string* wholeOfOurs(const std::string& left) const;
    void playerWrote(const std::string& text) { _written.insert(text); }
    bool didPlayerWrite(const std::string& part) const;

private:
    void styleIsDue(EventSource& view, std::string_view tokens) override;
    void styleWasRead(std::string_view tokens) override;
    void textIsOurs(std::string_view text) override;
    void textWasCropped(std::string_view whole, std::string_view left) override;
    void onUncaughtError(std::exception_ptr error);

    void entering(EventSource&) override {}
    void entered(EventSource& view) override;
    void disposing(EventSource&) override {}
    void left(EventSource&) override {}

    struct Style {
        EventSource* view;
        std::vector<std::string> unread;
    };
    std::vector<std::string> _all;
    std::vector<Style> _styles;  // the styles of views that are entering the stage
    std::set<std::string, std::less<>> _ours, _written;
    std::map<std::string, std::string> _cropped;  // the whole texts, by what is left of them
};

// Writes complaints for a developer, with functions and source lines in place of a stack's addresses.
std::string report(const std::vector<std::string>& complaints);

}  // namespace korvadia
