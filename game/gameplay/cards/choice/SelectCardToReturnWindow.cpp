#include "game/gameplay/cards/choice/SelectCardToReturnWindow.h"

#include "game/gameplay/controller/GameWindow.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"

namespace game {

namespace {

constexpr glm::vec2 ReturnWindowSize{1240, 640};

}  // namespace

void SelectCardToReturnWindow::OnCreated() {
  ISelectCardToReturnWindow::OnCreated();
  Listen(Choice->SelectionChanged, [this] { OnSelectedCardChanged(Choice->Selected()); });
}

void SelectCardToReturnWindow::Setup(const std::vector<Entity>& cards) {
  Title->SetText(WithHeadline(Translate("LKey_Returnus"), Translate("LKey_Returnus_desc_0")));
  Choice->Show({{"", cards}});
  DefaultSelectable = Choice->FirstSelectable();
  SelectDefaultSelectable();
}

void AddSelectCardToReturn(engine::Node& screen) {
  GameWindow window(screen, "SelectCardToReturn", {}, ReturnWindowSize);
  auto& selection = window.View.GetNode().Add<SelectCardToReturnWindow>();
  selection.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Playing Subcategory";
  selection.Title = *window.Title;
  selection.Choice = AddCardChoice(*window.Content);
}

}  // namespace game
