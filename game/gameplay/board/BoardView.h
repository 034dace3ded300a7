#pragma once

#include "game/gameplay/board/camera/BoardGround.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/board/life/BoardAnimationManager.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/board/map/Table.h"
#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"
#include "game/gameplay/board/provinces/ProvinceView.h"
#include "game/gameplay/controller/board/IBoardView.h"

namespace game {

/// The board on the table: the painted map with its provinces. BoardCanvas shows the cities, lines and colonists on it.
class BoardView : public engine::Component, public IBoardView {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<PaintedBoard> Map;
  engine::Ref<game::Table> Table;
  engine::Ref<BoardGround> Ground;
  engine::Ref<GraphicFader> Darkness;
  /// The parent of the provinces' highlights.
  engine::Ref<engine::Node> Lights;
  engine::Ref<BoardAnimationManager> Life;
  engine::Ref<ProvinceTokenViewController> Tokens;
  engine::Ref<BoardCanvas> Canvas;

  void Setup() override;
  IProvinceView& GetProvinceViewByEntity(Entity province) override;
  glm::vec3 PositionOf(Entity place) const override;
  std::optional<glm::vec3> BonusCoinsHeaderMarker() const override { return bonusCoins; }
  void ShowDarkBackground(bool visible) override;

protected:
  void OnUpdate() override;

private:
  void addProvinces(const BoardTag& board, const BoardFile& file);
  void showStartingCities();
  /// The province at a point of the board, in board units; null at sea.
  const ProvinceView* viewAt(const glm::vec2& point) const;
  Entity findPointed() const;
  void onGroundClicked(const glm::vec2& point);

  std::vector<engine::Ref<ProvinceView>> provinces;
  std::optional<glm::vec3> bonusCoins;
  Entity hovered;
};

}  // namespace game
