#pragma once

namespace korvadia {

class ComplaintList;
class Stage;

// Complains of texts and buttons that are in view but can't be read or tapped. See Flaw.
void checkPicture(Stage& stage, ComplaintList& complaints);

}  // namespace korvadia
