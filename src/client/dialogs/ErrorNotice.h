#pragma once

#include "core/Ref.h"
#include "server/ErrorManager.h"

namespace korvadia {

class Container;
class ErrorNotificationRespondSignal;
struct TextFormat;

// A plain panel that says what is wrong. Its shade keeps the player from the game below.
class ErrorNotice : public ErrorDisplay, public Listener {
public:
    // `layer`: above everything else, and its own.
    ErrorNotice(Container& layer, ErrorNotificationRespondSignal& respond) : _layer(layer), _respond(respond) {}

    void show(const AError& error) override;
    void close() override;

private:
    void onButtonTriggered(Ref<Counted>, Event& event);

    Container& _layer;
    ErrorNotificationRespondSignal& _respond;
};

}  // namespace korvadia
