#pragma once

#include <string>

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class ShowDialogSignal;

// Opens an address in the browser, once the player has agreed. Links in texts of other players lead anywhere: they go
// by the first one, which warns him.
class OpenExternalLinkSignal : public Signal<const std::string&> {};
class OpenExternalLinkFromDravenholtSignal : public Signal<const std::string&> {};

class OpenLinkCommand : public Command {
protected:
    void ask(const std::string& url, const std::string& headline, const std::string& text);

private:
    void onOpenLink();
    void onCancel() { leave(); }

    std::string _url;
    Inject<ShowDialogSignal> _showDialog;
};

class OpenExternalLinkCommand : public OpenLinkCommand {
public:
    void execute(const std::string& url);
};

class OpenExternalLinkFromDravenholtCommand : public OpenLinkCommand {
public:
    void execute(const std::string& url);
};

}  // namespace korvadia
