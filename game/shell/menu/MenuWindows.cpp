#include "game/shell/menu/MenuWindows.h"

#include "engine/interface/DropDown.h"
#include "engine/interface/ElementGroup.h"
#include "engine/storage/Assets.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/menu/FeedbackWindow.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/PageButtons.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/scrolling/ScrollRectAutoScroll_core.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;
using engine::Vertical;

engine::ElementGroup& AddMenuOverlay(Node& menu) {
  Node& node = look::AddSurface(menu, "Overlay", look::Shade).GetNode();
  auto& group = node.Add<engine::ElementGroup>();
  group.SetAlpha(0);
  node.SetActive(false);
  return group;
}

void AddMenuWindows(Node& menu, MainMenuNavigator_core& navigator) {
  navigator.AddWindow(WindowToLoad::Settings, AddSettingsWindow(menu));
  navigator.AddWindow(WindowToLoad::Feedback, AddFeedbackWindow(menu));
  navigator.AddWindow(WindowToLoad::Credits, AddCreditsWindow(menu));
}

MainMenuWindowTemplate_core& AddFeedbackWindow(Node& menu) {
  MenuWindow frame(menu, "Feedback", "LKey_Core_FeedbackType_Feedback", 900, 840);
  auto& window = frame.Become<FeedbackWindow>();
  window.Kind = look::AddDropDown(frame.Body, "Kind");
  window.DefaultSelectableComponent = window.Kind->GetNode().Find<SelectableComponent>();
  auto& description = look::AddTextField(frame.Body, "Description", "LKey_Menu_YourMessage", true);
  look::SetLargestSize(description.GetNode(), -1, 300);
  look::Stretch(description.GetNode(), Vertical);
  window.Description = description;
  auto& email = look::AddTextField(frame.Body, "Email", "LKey_Core_Email");
  email.SetContentType(engine::TextField::Content::Email);
  look::SetSize(email.GetNode(), -1, look::ControlHeight);
  window.Email = email;
  window.SendLastSavedGame = look::AddToggle(frame.Body, "Save", "LKey_Menu_SendLastGame");

  auto& sender = frame.Root.Add<LogsSender_core>();
  window.LogsSender = sender;
  const bool canSend = sender.IsAvailable();
  Node& footer = look::AddRow(frame.Body, "Footer", 20);
  auto& notice = look::AddText(footer, "Notice", canSend ? "" : "LKey_Menu_NothingCanBeSent", look::SmallTextSize);
  look::FitText(notice);
  look::SetSize(notice.GetNode(), 0, look::ControlHeight);
  look::Stretch(notice.GetNode(), Horizontal);
  auto& send = look::AddButton<CustomInteractabilityButton_core>(footer, "Send", "LKey_Menu_Send");
  look::SetSize(send.GetNode(), 260, look::ControlHeight);
  look::Emphasise(send);
  send.SetInteractable(canSend);
  window.ConfirmButton = send;
  return window;
}

MainMenuWindowTemplate_core& AddCreditsWindow(Node& menu) {
  MenuWindow frame(menu, "Credits", "LKey_Menu_Credits", 900, 900);
  auto& window = frame.Become<MainMenuWindowTemplate_core>();
  Node& content = look::AddScrolledPage(frame.Body, "Text");
  Node& view = *content.Parent()->Parent();
  auto& text = look::AddText(content, "Credits");
  text.SetText(engine::ReadAsset("texts/Credits.txt").value_or(""));
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::UpperCenter; });
  auto& scrolling = view.Add<ScrollRectAutoScroll_core>();
  scrolling.ScrollRect = view.Find<engine::ScrollView>();
  scrolling.ScrollSpeed = 0.04f;
  scrolling.DefaultDelay = 3;
  AddPageButtons(frame.Body, {MakerPage::Home, MakerPage::Community, MakerPage::Account, MakerPage::Videos}, true);
  return window;
}

}  // namespace game
