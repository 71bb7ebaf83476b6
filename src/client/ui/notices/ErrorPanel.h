#pragma once

#include "server/errors/ErrorManager.h"
#include "ui/notices/KeyBarrier.h"

namespace korvadia {

class Container;
class ErrorNotificationRespondSignal;

// Shows errors above everything else, which gets neither touches nor keys meanwhile.
class ErrorPanel : public ErrorDisplay, public Listener {
public:
    ErrorPanel(Container& layer, ErrorNotificationRespondSignal& respond) : _layer(layer), _respond(respond) {}

    void show(const AError& error) override;
    void close() override;

private:
    void showFramed(const AError& error);
    void showPlain(const AError& error);  // for want of pictures

    Container& _layer;
    ErrorNotificationRespondSignal& _respond;
    KeyBarrier _keys;
};

}  // namespace korvadia
