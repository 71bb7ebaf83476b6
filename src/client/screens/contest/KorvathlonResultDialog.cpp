/*
 * Shows the player what an attempt has brought: the score, his best result, his rank and the
 * laurels. The data object carries these figures and creates the dialog, which reads them back
 * while it builds its components.
 */
#include "screens/contest/KorvathlonResultDialog.h"

#include "ui/Kit.h"
#include "ui/boxes/FrameWithIconAndText.h"
#include "ui/dialogs/FlexibleDialog.h"
#include "ui/dialogs/FlexibleDialogMediator.h"
#include "widgets/boxes/BannerBox.h"

namespace korvadia {

// TextValue formats the number; std::to_string would turn 12.5 into "12.500000".
std::string pointsOf(double score) { return TextValue(score).text + " " + _gettext("points"); }

KorvathlonResultDialogData::KorvathlonResultDialogData(const KorvathlonResultData& resultData, double bestScore)
    : DialogData(_gettext("The judges have decided"), ""), resultData(resultData), bestScore(bestScore) {
    // The result stands already, so there is nothing to cancel.
    isCancelShown = false;
}

class KorvathlonResultDialog : public FlexibleDialog {
    void addComponents() override {
        FlexibleDialog::addComponents();
        // std::tie yields references, so both names refer to the members of the dialog's data and
        // nothing is copied.
        const auto& [result, best] =
            std::tie(data<KorvathlonResultDialogData>().resultData, data<KorvathlonResultDialogData>().bestScore);
        auto* const box = addAboveButtons(make<BannerBox>());
        const auto addFigure = [&](const std::string& title, const std::string& value) {
            box->add<Label>(title, Label::MULTILINE_BOLD_CENTERED_STYLE)->anchor().percentWidth(100);
            box->add<Label>(value, "ALIGN_CENTER");
        };
        box->set_title(_gettext("Your athlete has scored"));
        box->add<Label>(pointsOf(result.score), Label::BOLD_CENTERED_STYLE);
        addFigure(_gettext("Your best result"), pointsOf(best));
        // The dot makes the number an ordinal: rank 3 reads "3.".
        addFigure(_gettext("Your rank"), std::to_string(result.rank) + ".");
        auto* const laurels = box->add<FrameWithIconAndText>(0, 12);
        laurels->set_iconTextureName("laurel_bundle");
        laurels->set_text(std::to_string(result.currency));
    }
};

// Defined here because the dialog's class is known only in this source file.
Ref<LayoutableDialog> KorvathlonResultDialogData::createDialog() const { return make<KorvathlonResultDialog>(); }

void wireKorvathlonResultDialog(Wiring& wiring) {
    wiring.mediator<KorvathlonResultDialog, FlexibleDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
