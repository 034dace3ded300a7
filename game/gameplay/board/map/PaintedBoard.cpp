#include "game/gameplay/board/map/PaintedBoard.h"

#include <fmt/format.h>

#include "engine/graphics/Pictures.h"
#include "engine/storage/Log.h"
#include "game/cartography/MapPainter.h"
#include "game/cartography/Survey.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

namespace {

/// Enough for the whole board on one screen.
constexpr float PixelsPerUnit = 32;

}  // namespace

struct PaintedBoard::Painting {
  explicit Painting(MapName map) : Map(map) {}

  MapName Map;
  glm::vec2 UpperLeft{0};
  glm::vec2 Extent{0};
  engine::Image Image;
  std::atomic<bool> IsReady = false;
};

void PaintedBoard::Show(MapName map) {
  painting = std::make_shared<Painting>(map);
  painter = std::jthread([painting = painting] {
    try {
      const Survey survey(ReadBoard(painting->Map));
      const MapPainter look(survey, MapPainter::Look::Antique);
      painting->UpperLeft = look.UpperLeft();
      painting->Extent = look.Extent();
      painting->Image = look.PaintPart(look.UpperLeft(), PixelsPerUnit, glm::ivec2(look.Extent() * PixelsPerUnit));
      painting->IsReady = true;
    } catch (const std::exception& error) {
      engine::LogError("The map of {} cannot be painted: {}", NameOf(painting->Map), error.what());
    }
  });
}

void PaintedBoard::Finish() {
  if (painter.joinable()) painter.join();
  OnUpdate();
}

void PaintedBoard::OnUpdate() {
  if (!painting || !painting->IsReady) return;
  const auto done = std::exchange(painting, nullptr);
  auto& pictures = GetScene().Service<engine::Pictures>();
  Picture->SetPicture(&pictures.Add(fmt::format("painted_{}", NameOf(done->Map)), std::move(done->Image)));
  auto& place = Picture->GetRectangle();
  place.SetSizeDelta(done->Extent * UnitsPerBoardUnit);
  place.SetAnchoredPosition((done->UpperLeft + done->Extent * glm::vec2(0.5f, -0.5f)) * UnitsPerBoardUnit);
  Picture->SetAlpha(1);
}

}  // namespace game
