#include "game/gameplay/goods/payment/TradingPostWindow.h"

#include <algorithm>

#include "game/gameplay/goods/payment/PaymentParts.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/services/texts/FillText.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 TradingPostWindowSize{820, 364};
constexpr float ButtonWidth = 300;
/// The space between the text and the button.
constexpr float ButtonMargin = 12;

}  // namespace

void TradingPostWindow::Setup(const std::vector<TradingPostType>& posts, std::function<void()> confirmed) {
  const auto count = static_cast<int32_t>(posts.size());
  MainContent->SetText(Translate(count > 1 ? "LKey_YourColonistsInTradingPost" : "LKey_YourColonistInTradingPost"));
  Points->SetText(
      Translate("LKey_YouReceiveVictoryPoints", {std::to_string(count * TradingPostSystem::PointsForTradingPost)}));
  Frankincense->SetText(Translate("LKey_ProductionInFrankinceseProvince"));
  Frankincense->GetNode().SetActive(std::ranges::count(posts, TradingPostType::Francincense) > 0);
  confirmation = Confirm->Clicked.Subscribe(std::move(confirmed));
}

void AddTradingPostWindow(engine::Node& screen) {
  GameWindow frame(screen, "TradingPost", "LKey_TradingPost", TradingPostWindowSize);
  auto& window = frame.View.GetNode().Add<TradingPostWindow>();
  window.ViewSpecificRuleLocalizationKey = "LKey_TradingPost";
  engine::Node& column = AddContent(frame);
  window.MainContent = trade::AddLine(column, "MainContent");
  window.Points = trade::AddLine(column, "Points");
  window.Frankincense = trade::AddLine(column, "Frankincense");
  engine::Node& row = trade::AddMiddleRow(column, "Buttons", 0, look::ControlHeight + 2 * ButtonMargin);
  auto& confirm = look::AddMainButton(row, "Confirm", "LKey_Continue", ButtonWidth);
  window.Confirm = confirm;
  window.DefaultSelectable = *confirm.GetNode().Find<SelectableComponentUI>();
}

}  // namespace game
