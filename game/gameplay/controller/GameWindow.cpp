#include "game/gameplay/controller/GameWindow.h"

#include "game/gameplay/controller/ScreenAreas.h"

namespace game {

namespace {

/// Between the left panel and the forum tiles of a narrow tablet.
constexpr float LeastWidth = 560;

/// Keeps a window as high as it wants to be, or as its area is.
class FitsIntoArea : public engine::Element {
public:
  engine::Ref<engine::Node> Window;
  float Height = 0;

protected:
  void OnEnabled() override { OnRectangleChanged(); }
  void OnRectangleChanged() override {
    engine::Rectangle::Of(*Window).SetHeight(std::min(Height, GetRectangle().Height()));
  }
};

/// Behind the panels, so that its shade covers only the board.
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
  height.Window = View.MainWindow;
  height.Height = size.y;
  View.GetNode().SetActive(false);
}

void GameWindow::LeaveBoardFree() {
  View.WindowBackground->GetNode().SetActive(false);
}

}  // namespace game
