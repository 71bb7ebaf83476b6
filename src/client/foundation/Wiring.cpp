/*
 * Enters the collected screens, theme setups and injector rows into a context's shared tables,
 * which are mapped on first use.
 */
#include "foundation/Wiring.h"

namespace korvadia {

namespace {

template <class T>
T& table(Injector& injector) {
    if (!injector.isMapped<T>()) injector.mapSingleton<T>();
    return injector.get<T>();
}

}  // namespace

void Wiring::apply(Context& context) {
    // Mapped ahead of the rows, because objects entered through worldly() fetch the ResetManager
    // once they are ready.
    table<ResetManager>(context.injector);
    auto& screens = table<ScreenTable>(context.injector);
    // Moves the rows out, so _screens is spent after one call.
    for (auto& row : _screens) screens.add(std::move(row));
    auto& setups = table<Looks>(context.injector).setups;
    setups.insert(setups.end(), _looks.setups.begin(), _looks.setups.end());
    BasicWiring::apply(context);
}

}  // namespace korvadia
