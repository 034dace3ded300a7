#include "game/gameplay/panels/bars/TopLeftPanelController.h"

#include "engine/interface/Rectangle.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

namespace {

/// The height of the buttons above the pages.
constexpr float HeadHeight = 62;

}  // namespace

engine::Node& TopLeftPanelController::AddPage(LeftPage page) {
  engine::Node& content = GetNode().AddChild("Page");
  engine::Rectangle::Of(content).Stretch({0, 0, 0, HeadHeight});
  content.SetActive(page == current);
  at(page).Content = content;
  return content;
}

void TopLeftPanelController::OnCreated() {
  for (size_t i = 0; i < LeftPages; ++i) {
    Listen(Pages[i].Button->Changed, [this, i](bool on) {
      if (on) ShowPanelAndHideOld(static_cast<LeftPage>(i));
    });
  }
}

void TopLeftPanelController::OnStarted() {
  const auto& model = GameOf(*this);
  if (model.GameModeType() != GameModeType::Tutorial) return;
  for (const auto page : {LeftPage::Log, LeftPage::Map}) at(page).Button->GetNode().SetActive(false);
}

void TopLeftPanelController::ShowPanelAndHideOld(LeftPage page) {
  if (page == current) return;
  const auto old = std::exchange(current, page);
  isAutomatic = false;
  if (at(old).Content) at(old).Content->SetActive(false);
  if (at(page).Content) at(page).Content->SetActive(true);
  at(page).Button->SetOn(true);
}

void TopLeftPanelController::switchTo(LeftPage page) {
  lastActive = current;
  ShowPanelAndHideOld(page);
  isAutomatic = true;
}

void TopLeftPanelController::BackToLastViewIfNeeded() {
  if (isAutomatic) ShowPanelAndHideOld(lastActive);
  isAutomatic = false;
}

void TopLeftPanelController::turnPage(int step) {
  const auto count = static_cast<int>(LeftPages);
  ShowPanelAndHideOld(static_cast<LeftPage>((static_cast<int>(current) + step + count) % count));
  FxSingleton_core::Instance().PlayFx("SOUND_CLICK");
}

}  // namespace game
