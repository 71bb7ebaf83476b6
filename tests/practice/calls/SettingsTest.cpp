#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfSettings) {
    ask("ApiPlayer.getSettingsForMobile");
    ask("ApiPlayerHints.read");
    ask("ApiPlayerHint.setHidden", {{"type", "extend_power"}, {"hidden", true}});
}

}  // namespace
}  // namespace korvadia::practice
