#include "game/gameplay/panels/menu/PopupGameplayWindow.h"

#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 WindowSize{700, 310};
constexpr float ButtonWidth = 300;

}  // namespace

void PopupGameplayWindow::OnCreated() {
  IPopupGameplayWindow::OnCreated();
  Listen(Confirm->Clicked, [this] { OnConfirmButtonClicked(); });
  Listen(Cancel->Clicked, [this] { OnCancelButtonClicked(); });
}

void PopupGameplayWindow::SetupTexts(const std::string& header, const std::string& message) {
  Header->SetText(header);
  Description->SetText(message);
}

void PopupGameplayWindow::SetupButtonsInteractability(bool confirm, bool cancel) {
  Confirm->SetCustomInteractable(confirm);
  Cancel->SetCustomInteractable(cancel);
}

void AddPopupGameplayWindow(engine::Node& screen) {
  GameWindow window(screen, "PopupGameplayWindow", "", WindowSize);
  auto& popup = window.View.GetNode().Add<PopupGameplayWindow>();
  popup.ViewSpecificRuleLocalizationKey = "LKey_Fishmarket Category";
  popup.Header = *window.Title;
  engine::Node& column = look::AddColumn(*window.Content, "Column", 20);
  auto& text = look::AddText(column, "Description");
  look::Stretch(text.GetNode(), engine::Vertical);
  popup.Description = text;
  engine::Node& row = look::AddRow(column, "Buttons", 20);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  popup.Cancel = look::AddSizedButton(row, "Cancel", "LKey_No", ButtonWidth);
  popup.Confirm = look::AddMainButton(row, "Confirm", "LKey_Yes", ButtonWidth);
  popup.DefaultSelectable = popup.Confirm->GetNode().Find<SelectableComponentUI>();
}

}  // namespace game
