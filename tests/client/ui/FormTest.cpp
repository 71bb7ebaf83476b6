/*
 * Checks the form fields of the theme: which entries a group refuses and marks, where inserted
 * text goes, and how check boxes get their icons. Fields made by field() are required and belong
 * to the group, so a single check() judges them together and puts the error skin on those that
 * fail.
 */
#include "assets/AssetLoadedImage.h"
#include "client/ui/ThemeFixture.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {
namespace {

class Form : public ThemeFixture {
protected:
    FormStageText& field(std::string_view type, const std::string& text) {
        auto* const field = stage.add<FormStageText>();
        field->set_type(type);
        field->set_text(text);
        field->required = true;
        group.add(field);
        return *field;
    }
    // A field may own its error skin without showing it, so the skin counts only while the field
    // is its parent.
    static bool isMarked(FormStageText& field) { return field.get_errorSkin()->get_parent() == &field; }
    FormGroup group;
};

TEST_F(Form, MarksEverythingThatIsNotAsItShouldBe) {
    auto& name = field(FormStageText::TYPE_TEXT, "");
    // An address without a dot after the @ is refused; the same one with an ending passes further
    // down.
    auto& mail = field(FormStageText::TYPE_EMAIL, "helena@sparta");
    auto& password = field(FormStageText::TYPE_PASSWORD, "secret");
    name.set_prompt("Name");
    auto* const terms = stage.add<FormCheck>("Terms", "");
    terms->required = true;
    group.add(terms);

    // The check does not stop at the first failure: the name and the mail are both marked after
    // one call.
    EXPECT_FALSE(group.check());
    EXPECT_TRUE(isMarked(name)) << "a prompt is no text";
    EXPECT_TRUE(isMarked(mail));
    EXPECT_FALSE(isMarked(password));

    name.set_text("Helena");
    mail.set_text("helena@sparta.example");
    EXPECT_FALSE(group.check()) << "the terms are not accepted";
    // No change event is sent, so the group has to read the box's state at the time of the check.
    terms->setSelectedWithoutChangeDispatchTo(true);
    EXPECT_TRUE(group.check());
    EXPECT_FALSE(isMarked(name) || isMarked(mail));

    mail.set_text("");
    // With the highlight off, checkSingleItem() accepts even an empty required field and leaves it
    // unmarked.
    group.enableErrorHighlight = false;
    EXPECT_TRUE(group.checkSingleItem(mail));
    EXPECT_FALSE(isMarked(mail));
}

TEST_F(Form, ALinkIsPutWhereTheCaretWasLast) {
    auto& text = field(FormStageText::TYPE_TEXT, "Greetings from");
    text.insertAtCursor(" Troy");
    EXPECT_EQ(text.get_text(), "Greetings from Troy") << "a field that never had the focus appends the text";
    EXPECT_EQ(text.get_lastFocusCursorPosition(), -1);
    text.assignFocus();
    text.selectRange(9, 9);
    text.clearFocus();
    EXPECT_EQ(text.get_lastFocusCursorPosition(), 9);
    // The remembered caret moves along with each insertion: the first link goes in at 9, after
    // "Greetings", and the second at 13. If it stayed at 9, the links would come out in reverse
    // order.
    for (const char* link : {" [1]", " [2]"}) text.insertAtCursor(link);
    EXPECT_EQ(text.get_text(), "Greetings [1] [2] from Troy");
}

TEST_F(Form, CheckBoxesLookByNameWhateverTheirSubclass) {
    struct OtherCheck : FormCheck {
        using FormCheck::FormCheck;
    };
    // The icon is read after the box has joined the stage, because that is when the theme dresses
    // it.
    const auto icon = [&](Ref<FormCheck> check) {
        stage.addChild(check);
        return dynamic_cast<AssetLoadedImage&>(*check->get_icon()).get_textureName();
    };
    EXPECT_EQ(icon(make<FormCheck>("")), "checkbox-unselected");
    EXPECT_EQ(icon(make<FormCheck>(KorvaFormTheme::FORM_CHECK_CALIBRI_SMALL)), "checkbox_01");
    EXPECT_EQ(icon(make<OtherCheck>(KorvaFormTheme::FORM_CHECK_CALIBRI_SMALL)), "checkbox_01");
}

}  // namespace
}  // namespace korvadia
