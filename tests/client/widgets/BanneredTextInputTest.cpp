/*
 * Checks that a required text field with a banner shows its error mark while an error text is set,
 * and loses it once a name is typed and the text emptied.
 */
#include "support/GameTest.h"
#include "ui/forms/FormStageText.h"
#include "widgets/boxes/BanneredTextInputUi.h"

namespace korvadia {

namespace {

using BanneredTextInput = GameTest;

TEST_F(BanneredTextInput, TakesANameAndMarksAWrongOne) {
    enter();
    auto* const box = show<LayoutGroup>(column({.across = Align::stretch}))->add<BanneredTextInputUi>();
    box->get_textInput().required = true;
    box->set_errorText("Too short.");
    see("Too short.");
    const auto isMarked = [&] { return box->get_textInput().get_errorSkin()->get_parent() != nullptr; };
    EXPECT_TRUE(isMarked() && !box->get_isValid());
    // Measured while the error shows, so the last check proves that clearing it does not shrink
    // the box.
    const double height = box->get_height();

    tap(&box->get_textInput());
    type("Sparta");
    box->set_errorText("");
    rest();
    EXPECT_EQ(box->get_textInputValue(), "Sparta");
    EXPECT_TRUE(!isMarked() && box->get_isValid());
    EXPECT_EQ(box->get_height(), height);
}

}  // namespace

}  // namespace korvadia
