#include "game/gameplay/controller/GameWindow.h"

#include "engine/interface/SameTextSize.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The room between the left panel and the forum tiles on a narrow tablet.
constexpr float LeastWidth = 560;
constexpr float ContinueWidth = 300;

/// Keeps a window at its preferred height, or at that of its area if that is lower.
class FitsIntoArea : public engine::Element {
public:
  engine::Ref<BaseMinimizedView> View;
  std::function<float(const glm::vec2& area)> HeightIn;

protected:
  void OnEnabled() override {
    fit();
    // The contents may change while the window is open.
    ListenWhileEnabled(GetScene().During(engine::Phase::LateUpdates), &FitsIntoArea::fit);
  }

private:
  void fit() {
    const auto& area = GetRectangle();
    float width = area.Width();
    for (const auto& margin : {View->BoundsManager->LeftBound, View->BoundsManager->RightBound}) {
      width -= engine::Rectangle::Of(*margin).Width();
    }
    const glm::vec2 largest(std::min(width, View->MaxWindowWidth), area.Height());
    engine::Rectangle::Of(*View->MainWindow).SetHeight(std::min(HeightIn(largest), largest.y));
  }
};

/// Adds an area for the window behind the panels, so that its shade only covers the board.
engine::Node& addArea(engine::Node& screen, std::string name) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, std::move(name));
  area.SetFirst();
  return area.AddChild("View");
}

}  // namespace

GameWindow::GameWindow(engine::Node& screen, std::string name, std::string_view titleKey, const glm::vec2& size)
    : WindowFrame(addArea(screen, std::move(name)), titleKey, size.y) {
  View.MinWindowWidth = std::min(size.x, LeastWidth);
  View.MaxWindowWidth = size.x;
  auto& height = View.GetNode().Add<FitsIntoArea>();
  height.View = View;
  height.HeightIn = [wanted = size.y](const glm::vec2&) { return wanted; };
  // This lets keyboard and gamepad reach all controls of the window.
  View.GetNode().Add<SelectableComponentContainer>();
  Content->Add<engine::SameTextSize>();
  View.GetNode().SetActive(false);
}

void GameWindow::FitHeight(std::function<float(const glm::vec2& room)> contentsHeight) {
  // The size of the frame is added to that of the contents.
  const glm::vec2 frame = -engine::Rectangle::Of(*Content).SizeDelta();
  View.GetNode().Find<FitsIntoArea>()->HeightIn = [frame,
                                                   contentsHeight = std::move(contentsHeight)](const glm::vec2& area) {
    return contentsHeight(area - frame) + frame.y;
  };
}

void GameWindow::LeaveBoardFree() {
  View.WindowBackground->GetNode().SetActive(false);
}

engine::Button& AddContinueButton(engine::Node& row) {
  auto& button = look::AddMainButton(row, "Continue", "LKey_Continue", ContinueWidth);
  button.Listen(button.Clicked, [&button] {
    button.GetNode().FindAbove<ViewControllersManager>()->CurrentPlayerPanelController().ConfirmAction();
  });
  return button;
}

}  // namespace game
