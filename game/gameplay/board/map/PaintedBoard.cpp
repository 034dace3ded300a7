#include "game/gameplay/board/map/PaintedBoard.h"

#include <fmt/format.h>

#include <chrono>

#include "game/cartography/MapPainter.h"
#include "game/cartography/Survey.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

struct PaintedBoard::Painting {
  Painting(MapName map, MapPainter::Look look) : Land(ReadBoard(map)), Look(Land, look) {}

  Survey Land;
  MapPainter Look;
};

void PaintedBoard::Show(MapName newMap) {
  map = newMap;
  survey();
}

void PaintedBoard::OnEnabled() {
  ListenWhileEnabled(GlobalPrefsExtensions::Instance().MapBackgroundViewType.OnChanged, [this](auto) {
    if (map != MapName::Invalid) survey();
  });
}

void PaintedBoard::survey() {
  using enum MapPainter::Look;
  const auto look = GlobalPrefsExtensions::Instance().IsStrategicMapOn() ? Strategic : Antique;
  surveyed = std::async(std::launch::async, [map = map, look]() -> std::shared_ptr<const Painting> {
    try {
      return std::make_shared<Painting>(map, look);
    } catch (const std::exception& error) {
      DebugLogger_core::LogError(fmt::format("The map of {} cannot be painted: {}", NameOf(map), error.what()));
      return nullptr;
    }
  });
}

void PaintedBoard::Finish() {
  if (surveyed.valid()) lay(surveyed.get());
  Picture->Finish();
}

void PaintedBoard::OnUpdate() {
  if (surveyed.valid() && surveyed.wait_for(std::chrono::seconds(0)) == std::future_status::ready) lay(surveyed.get());
}

void PaintedBoard::lay(std::shared_ptr<const Painting> painting) {
  if (!painting) return;
  land = {painting, &painting->Land};
  const MapPainter& look = painting->Look;
  auto& place = Picture->GetRectangle();
  place.SetSizeDelta(look.Extent() * UnitsPerBoardUnit);
  place.SetAnchoredPosition((look.UpperLeft() + look.Extent() * glm::vec2(0.5f, -0.5f)) * UnitsPerBoardUnit);
  Picture->SetSource({std::move(painting), &look});
}

}  // namespace game
