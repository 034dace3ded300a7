#pragma once

#include <cstdint>
#include <future>
#include <memory>

#include "engine/interface/TiledView.h"
#include "game/shell/loading/LoadingPart.h"

namespace game {

enum class MapName : int32_t;
struct Survey;

/// The painted map under a board, in the look that the player has chosen. It appears when the land is surveyed, and is
/// painted as one looks at it.
class PaintedBoard : public engine::Element, public LoadingPart {
public:
  engine::Ref<engine::TiledView> Picture;

  void Show(MapName map);
  /// Waits for it: for pictures of the screen.
  void Finish();
  bool IsLoading() const override { return surveyed.valid() || !Picture->IsCovering(); }
  /// What is known of its land. None before it is surveyed.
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
