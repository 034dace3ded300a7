#pragma once

#include <cstdint>
#include <future>
#include <memory>

#include "engine/interface/TiledView.h"
#include "game/shell/loading/LoadingPart.h"

namespace game {

enum class MapName : int32_t;
struct Survey;

/// The painted map under a board, in the style that the player has chosen. The map appears after the survey of its land
/// (Survey) has been calculated. Only the visible parts are painted.
class PaintedBoard : public engine::Element, public LoadingPart {
public:
  engine::Ref<engine::TiledView> Picture;

  void Show(MapName map);
  /// Waits until the visible part is painted. Screenshots need this.
  void Finish();
  bool IsLoading() const override { return surveyed.valid() || !Picture->IsCovering(); }
  /// The survey of the map's land; null until it is finished.
  const std::shared_ptr<const Survey>& Land() const { return land; }

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  struct Painting;
  void survey();
  void lay(std::shared_ptr<const Painting> painting);

  MapName map{};
  std::future<std::shared_ptr<const Painting>> surveyed;
  std::shared_ptr<const Survey> land;
};

}  // namespace game
