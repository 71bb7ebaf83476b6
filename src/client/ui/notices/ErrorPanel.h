#pragma once

#include "server/errors/ErrorManager.h"

namespace korvadia {

class Container;

// Shows errors above everything else, which can't be touched meanwhile.
class ErrorPanel : public ErrorDisplay {
public:
    explicit ErrorPanel(Container& layer) : _layer(layer) {}
    void show(const AError& error) override;
    void close() override;

private:
    Container& _layer;
};

}  // namespace korvadia
