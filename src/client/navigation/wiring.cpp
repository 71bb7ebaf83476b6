#include "core/Wiring.h"

#include "navigation/NavigationObject.h"

namespace korvadia {

void wireNavigation(Wiring& wiring) { wiring.signal<NavigationSignal>(); }

}  // namespace korvadia
