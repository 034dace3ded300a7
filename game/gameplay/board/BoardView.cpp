#include "game/gameplay/board/BoardView.h"

#include <algorithm>
#include <utility>

#include "engine/interface/Pointers.h"
#include "game/cartography/Landscape.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/map/Outlines.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/StandIn.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// Maps for which the camera can go farther away than for others.
constexpr MapName LargeMaps[] = {MapName::Aegyptus, MapName::Germania};
/// The ratio between the clear area of the screen and the area of the starting cities at the beginning of a game.
constexpr float RoomAroundCities = 1.25f;

}  // namespace

void BoardView::Setup() {
  const auto& model = GameOf(*this);
  const auto* board = GetScene().Find<BoardTag>();
  if (!board) return;
  const BoardFile file = ReadBoard(model.MapName());
  Camera->SetBoard(file.Size, std::ranges::count(LargeMaps, file.Map) > 0);
  Map->Show(model.MapName());
  Table->SetMapSize(MapSizeOf(file.Size));
  Canvas->Setup(*board);
  bonusCoins = file.BonusCoins ? std::optional(glm::vec3(*file.BonusCoins, 0)) : std::nullopt;
  addProvinces(*board, file);
  Life->Setup(file);
  Listen(Tokens->Clicked, [this](Entity province) { Canvas->OnProvinceClick(province); });
  Listen(Ground->Clicked, &BoardView::onGroundClicked);
  showStartingCities();
}

void BoardView::addProvinces(const BoardTag& board, const BoardFile& file) {
  for (engine::Node* child : Lights->Children()) child->DestroyNow();
  provinces.clear();
  const auto tags = board.ProvincesTags();
  for (size_t i = 0; i < tags.size(); ++i) {
    provinces.emplace_back(AddProvinceView(*Lights, *Map, i, file.Provinces.at(i), tags[i]->Entity));
  }
  Tokens->Setup(board, file);
}

IProvinceView& BoardView::GetProvinceViewByEntity(Entity province) {
  const auto found = std::ranges::find_if(provinces, [&](const auto& view) { return view->Province == province; });
  return found == provinces.end() ? StandInFor<IProvinceView>() : **found;
}

const ProvinceView* BoardView::viewAt(const glm::vec2& point) const {
  const auto found = std::ranges::find_if(provinces, [&](const auto& view) { return Contains(view->Area, point); });
  return found == provinces.end() ? nullptr : found->Get();
}

void BoardView::onGroundClicked(const glm::vec2& point) {
  const ProvinceView* view = viewAt(point);
  if (view) {
    OnProvinceCliceked(view->Province);
  } else {
    OnMapClicked();
  }
}

/// The province under the mouse or under the gamepad's cursor; null for none.
Entity BoardView::findPointed() const {
  const auto& gamepad = PadlinkDozezInputManager::Instance().GamepadMapCursorController;
  const bool isGamepad = gamepad && gamepad->IsCursorActive();
  const auto* mouse = GetScene().Service<engine::Pointers>().Find(engine::Pointer::LeftButton);
  if (!isGamepad && !mouse) return {};
  const engine::Hit hit =
      isGamepad ? GetScene().Service<engine::Canvases>().HitAt(gamepad->GetCursorScreenPosition()) : mouse->Hit;
  if (!hit.InWorld || hit.Target != Ground->Surface) return {};
  const ProvinceView* view = viewAt(*hit.InWorld);
  return view && !(isGamepad && view->IgnoresHover()) ? view->Province : Entity();
}

void BoardView::OnUpdate() {
  const Entity now = findPointed();
  if (now == hovered) return;
  const Entity before = std::exchange(hovered, now);
  if (before) OnProvinceExit(before);
  if (now) OnProvinceEnter(now);
}

void BoardView::ShowDarkBackground(bool visible) {
  if (visible) {
    Darkness->Show();
  } else {
    Darkness->Hide();
  }
}

/// Moves the camera to the starting cities. On maps without any, moves it to the starting places at sea.
void BoardView::showStartingCities() {
  const auto& model = GameOf(*this);
  auto places = model.GetSystem<CitiesSystem>().GetStartingCities();
  if (places.empty()) places = model.GetSystem<StartingPlaceSystem>().GetAllSeaStartingPlaces();
  std::vector<glm::vec3> positions;
  for (const Entity place : places) positions.push_back(PositionOf(place));
  Camera->MoveClearViewToTransformList(positions, RoomAroundCities);
}

glm::vec3 BoardView::PositionOf(Entity place) const {
  const auto* board = GetScene().Find<BoardTag>();
  if (!board) return {};
  for (const PlaceTag* tag : board->GetNode().FindAllBelow<PlaceTag>()) {
    if (tag->Entity == place) return tag->GetTransform().Position();
  }
  for (const LineTag* tag : board->LinesTags()) {
    if (tag->Entity == place) return {tag->Stand, 0};
  }
  const auto* sign = Tokens->Find(place);
  return sign ? glm::vec3(sign->GetRectangle().AnchoredPosition() / UnitsPerBoardUnit, 0) : glm::vec3(0);
}

}  // namespace game
