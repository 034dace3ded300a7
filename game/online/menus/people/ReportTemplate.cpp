#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/online/menus/Forms.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/online/menus/people/ReportWindow_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

using engine::Node;

namespace {

constexpr float Width = 1180;
constexpr float HalfWidth = 480;
constexpr float CauseHeight = 56;
/// The limit for the text of a report, in characters. The server takes 4,000 bytes, and a character has up to four.
constexpr int LongestMessage = 1000;
/// The height of the form. On lower screens it scrolls.
constexpr float MostHeight = 560;

struct CauseText {
  AbusiveBehaviour Behaviour;
  std::string_view Key;
};
constexpr CauseText Causes[] = {
    {AbusiveBehaviour::Harrasment, "LKey_Online_ReportHarassment"},
    {AbusiveBehaviour::HateSpeech, "LKey_Online_ReportHateSpeech"},
    {AbusiveBehaviour::OffensiveLanguage, "LKey_Online_ReportOffensiveLanguage"},
    {AbusiveBehaviour::OffensiveOrInappropriateName, "LKey_Online_ReportOffensiveName"},
    {AbusiveBehaviour::Other, "LKey_Online_ReportOther"},
};

engine::Toggle& addToggle(Node& column, std::string_view key, float height = CauseHeight) {
  auto& toggle = look::AddToggle(column, std::string(key), key);
  look::SetSize(toggle.GetNode(), -1, height);
  return toggle;
}

}  // namespace

void BuildReportWindow(Node& node) {
  auto& popUp = node.Add<ReportWindow_core>();
  FurnishPopUp(popUp, Width);
  AddPopUpTitle(popUp);

  Node& form = look::AddScrolledColumn(*popUp.MainWindow, "Form", MostHeight);
  Node& halves = AddHalves(form);
  Node& causes = AddHalf(halves, "Causes", HalfWidth);
  causes.Find<engine::VerticalGroup>()->SetSpacing(0);
  for (const auto& [behaviour, key] : Causes) popUp.Causes.push_back({behaviour, addToggle(causes, key)});
  Node& words = AddHalf(halves, "Words", HalfWidth);
  auto& message = look::AddTextField(words, "Message", "LKey_Menu_YourMessage", true);
  look::SetSize(message.GetNode(), -1, std::size(Causes) * CauseHeight);
  message.SetLimit(LongestMessage);
  popUp.UserMessageInputField = message;
  popUp.ReportsSender = node.Add<LogsSender_core>();
  popUp.PersonalDataProcessingToggle = addToggle(form, "LKey_Online_ReportDataConsent");
  popUp.GoodFaithToggle = addToggle(form, "LKey_Online_ReportGoodFaith");

  Node& buttons = look::AddRow(*popUp.MainWindow, "Buttons", 24);
  buttons.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  popUp.CancelButton = look::AddButton(buttons, "Cancel", "LKey_Core_Cancel");
  popUp.ConfirmButton = look::AddButton(buttons, "Report", "LKey_Online_Report");
  look::Emphasise(*popUp.ConfirmButton);

  // Connects two controls for keyboard and gamepad. Without this, the selection would jump from the causes to the
  // buttons, which are nearer than the centres of the long toggles between them.
  const auto connect = [](const engine::Control& above, const engine::Control& below) {
    above.GetNode().Find<SelectableComponent>()->Connect(NavigationDirection::DOWN,
                                                         *below.GetNode().Find<SelectableComponent>());
  };
  connect(message, *popUp.PersonalDataProcessingToggle);
  connect(*popUp.Causes.back().Toggle, *popUp.PersonalDataProcessingToggle);
  connect(*popUp.PersonalDataProcessingToggle, *popUp.GoodFaithToggle);
  connect(*popUp.GoodFaithToggle, *popUp.CancelButton);
}

}  // namespace game
