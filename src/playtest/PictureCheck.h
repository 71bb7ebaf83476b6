#pragma once

namespace korvadia {

class ComplaintList;
class Stage;

// Complains of what is wrong with the texts and buttons that are in view and not covered. See Flaw.
void checkPicture(Stage& stage, ComplaintList& complaints);

}  // namespace korvadia
