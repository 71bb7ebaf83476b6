/*
 * Declares two commands that take a URL, and their common base, whose ask() takes the URL together
 * with a headline and a text and which holds the signal for showing a dialog.
 */
#pragma once

#include <string>

#include "core/Command.h"
#include "core/Inject.h"
#include "messages/ExternalLinkSignals.h"

namespace korvadia {

class ShowDialogSignal;

class OpenLinkCommand : public Command {
protected:
    void ask(const std::string& url, const std::string& headline, const std::string& text);

private:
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
