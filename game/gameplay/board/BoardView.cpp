#include "game/gameplay/board/BoardView.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/interface/Pointers.h"
#include "game/cartography/Landscape.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/map/Outlines.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/StandIn.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// Maps for which the camera can go farther away than for others.
constexpr MapName LargeMaps[] = {MapName::Aegyptus, MapName::Germania};
// The next three sizes, in board units, are the distances from a place that have to be visible at the beginning of a
// game. This area contains the houses of the place, its name and the upper part of its price.
constexpr float BesidePlace = 1.9f;
constexpr float AbovePlace = 2.3f;
constexpr float BelowPlace = 2.4f;
// The next two sizes, in board units, replace the ones above at places where the player has colonists. Land colonists
// stand above the place, ships below its name.
constexpr float AboveOwnPlace = 3.1f;
constexpr float BelowOwnPlace = 4;
/// Half the size of a colonist who stands on a line, in board units.
constexpr glm::vec2 Colonist(0.95f, 1.2f);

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
  showAll(*board);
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

/// Whether the local player has colonists at the place.
bool BoardView::hasOwnColonist(Entity place) const {
  const auto& helper = HelperOf(*this);
  const auto& holders = helper.Game().GetSystem<ColonistHolderSystem>();
  return std::ranges::any_of(std::array{ColonistType::LandColonist, ColonistType::SeaColonist}, [&](ColonistType type) {
    return holders.GetColonistsCount(place, type, helper.GetLastLocalAndHuman()) > 0;
  });
}

void BoardView::showAll(const BoardTag& board) {
  std::vector<CameraControllerBase_core::Piece> pieces;
  const auto add = [&](const glm::vec2& place, const glm::vec2& least, const glm::vec2& most, bool isOwn = false) {
    pieces.push_back({glm::vec3(place, 0), {least, most - least}, isOwn});
  };
  for (const auto* view : Canvas->GetNode().FindAllBelow<PlaceView>()) {
    const auto* city = dynamic_cast<const CityView*>(view);
    const float name = city ? city->Name->Measure(engine::Horizontal).Preferred / UnitsPerBoardUnit : 0;
    const float half = std::max(name * 0.5f, BesidePlace);
    const bool isOwn = hasOwnColonist(view->Place);
    add(view->GetRectangle().AnchoredPosition() / UnitsPerBoardUnit, {-half, isOwn ? -BelowOwnPlace : -BelowPlace},
        {half, isOwn ? AboveOwnPlace : AbovePlace}, isOwn);
  }
  for (const auto* sign : Tokens->GetNode().FindAllBelow<ProvinceBonusToken>()) {
    const glm::vec2 half = sign->GetRectangle().Size() * 0.5f / UnitsPerBoardUnit;
    add(sign->GetRectangle().AnchoredPosition() / UnitsPerBoardUnit, -half, half);
  }
  for (const auto* tag : board.LinesTags()) {
    if (hasOwnColonist(tag->Entity)) add(tag->Stand, -Colonist, Colonist, true);
  }
  Camera->Begin(std::move(pieces));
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
