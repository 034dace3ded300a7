#include "game/shell/newgame/MapBand.h"

#include <algorithm>

#include "engine/graphics/Pictures.h"
#include "engine/interface/ElementGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/NewGameData.h"
#include "game/shell/newgame/ActiveModulesView.h"
#include "game/shell/newgame/GameSetup.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float LeastHeight = 90;
constexpr float SheetAlpha = 0.07f;
constexpr float Margin = 12;
constexpr float TextGap = 24;
constexpr float NameSize = 34;
constexpr float NameHeight = 42;
constexpr float PlayersHeight = 34;
constexpr float ModuleHeight = 46;
constexpr float ModulePadding = 14;
constexpr float BandGap = 10;
/// The least scale of the texts, which a game with many modules needs.
constexpr float SmallestScale = 0.5f;

class ChosenMap : public engine::Component {
protected:
  void OnEnabled() override {
    const auto& data = NewGameData::Instance();
    GetNode().Find<MapBand>()->Show(data.MapName, data.RulesDataContainer.value_or(RulesDataContainer{}));
  }
};

/// Adds the picture of the map at the left end. The function fit() sets its size.
engine::PictureView& addImage(engine::Node& band) {
  auto& image = look::AddPicture(band, "Image", "White");
  image.SetTakesHits(false);
  image.GetRectangle().SetAnchors({0, 0.5f}, {0, 0.5f});
  image.GetRectangle().SetPivot({0, 0.5f});
  image.GetRectangle().SetAnchoredPosition({Margin, 0});
  return image;
}

/// Adds a line of text that is as wide as its parent. `top` is the distance to the upper edge of the parent.
engine::Label& addLine(engine::Node& texts, std::string name, float size, float top, float height) {
  auto& text = look::AddText(texts, std::move(name), "", size);
  look::FitText(text);
  text.GetRectangle().SetAnchors({0, 1}, {1, 1});
  text.GetRectangle().SetPivot({0.5f, 1});
  text.GetRectangle().SetAnchoredPosition({0, -top});
  text.GetRectangle().SetSizeDelta({0, height});
  return text;
}

void buildModule(engine::Node& node) {
  engine::Rectangle::Of(node);
  auto& frame = node.Add<engine::PictureView>();
  frame.SetPicture("button_flat");
  frame.SetTakesHits(false);
  auto& text = look::AddText(node, "Text");
  look::FitText(text);
  text.GetRectangle().Stretch({ModulePadding, 2, ModulePadding, 2});
}

engine::Label& textIn(const engine::PictureView& module) {
  return *module.GetNode().FindBelow<engine::Label>(engine::Search::All);
}

/// Makes an image as large as the given room allows. Returns its width.
float fit(engine::PictureView& image, const glm::vec2& room) {
  const auto* picture = image.GetPicture();
  if (!picture || picture->Size.x <= 0) return 0;
  const glm::vec2 scales = room / glm::vec2(picture->Size);
  const glm::vec2 size = glm::vec2(picture->Size) * std::min(scales.x, scales.y);
  image.GetRectangle().SetSizeDelta(size);
  return size.x;
}

}  // namespace

void MapBand::Show(MapName map, const RulesDataContainer& rules) {
  isShown = map != MapName::Invalid;
  if (!isShown) return;
  Image->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(map));
  Name->SetText(LocalizationHelper::GetLocalizedMapName(map));
  Players->SetText(GameSetup::RecommendedPlayers(map));
  Modules.Show(ActiveModulesView::NamesOf(rules),
               [](engine::PictureView& frame, const std::string& name) { textIn(frame).SetText(name); });
  OnRectangleChanged();
}

bool MapBand::hasRoom() const {
  return GetRectangle().Size().y >= LeastHeight;
}

/// Shows the nodes in Substitutes while the band is hidden, and hides them while it is visible. OnRectangleChanged()
/// can't do that, because the layout is being computed then.
void MapBand::OnUpdate() {
  for (const auto& substitute : Substitutes) substitute->SetActive(!hasRoom());
}

void MapBand::OnRectangleChanged() {
  if (!isShown) return;
  GetNode().Find<engine::ElementGroup>()->SetAlpha(hasRoom() ? 1 : 0);
  const glm::vec2 room = glm::max(GetRectangle().Size() - glm::vec2(2 * Margin), glm::vec2(0));
  placeTexts(Margin + fit(*Image, room) + TextGap);
}

/// Places the texts beside the image, vertically centred and as large as they fit.
void MapBand::placeTexts(float left) {
  const glm::vec2 room = glm::max(GetRectangle().Size() - glm::vec2(left + Margin, 2 * Margin), glm::vec2(1));
  float scale = 1;
  float height = breakIntoRows(room.x);
  while (height * scale > room.y && scale > SmallestScale) {
    scale -= 0.05f;
    height = breakIntoRows(room.x / scale);
  }
  auto& texts = engine::Rectangle::Of(*Texts);
  texts.SetAnchoredPosition({left, 0});
  texts.SetSizeDelta({room.x / scale, height});
  texts.SetLocalScale(glm::vec3(scale));
}

/// Arranges the names of the modules in rows of the given width. Returns the height of all texts.
float MapBand::breakIntoRows(float width) {
  glm::vec2 next(0, NameHeight + PlayersHeight + BandGap);
  for (const auto& module : Modules.Shown()) {
    const float textWidth = textIn(*module).Measure(engine::Horizontal).Preferred;
    const float length = std::min(textWidth + 2 * ModulePadding + 1, width);
    if (next.x > 0 && next.x + length > width) next = {0, next.y + ModuleHeight + BandGap};
    auto& frame = module->GetRectangle();
    frame.Place(engine::Horizontal, next.x, length);
    frame.Place(engine::Vertical, next.y, ModuleHeight);
    next.x += length + BandGap;
  }
  return next.y + ModuleHeight;
}

MapBand& AddWholeMap(engine::Node& column) {
  engine::Node& node = look::AddLayer(column, "MapBand");
  look::SetSize(node, -1, 0);
  look::Stretch(node, engine::Vertical);
  auto& band = node.Add<MapBand>();
  node.Add<engine::ElementGroup>().SetAlpha(0);
  look::AddSurface(node, "Sheet", ColorExtender::ModifyAlpha(look::Ink, SheetAlpha)).SetTakesHits(false);
  band.Image = addImage(node);
  auto& texts = look::AddBox(node, "Texts");
  texts.SetAnchors({0, 0.5f}, {0, 0.5f});
  texts.SetPivot({0, 0.5f});
  band.Texts = texts.GetNode();
  band.Name = addLine(*band.Texts, "Name", NameSize, 0, NameHeight);
  band.Name->Restyle([](engine::TextStyle& style) { style.Bold = true; });
  band.Players = addLine(*band.Texts, "Players", look::TextSize, NameHeight, PlayersHeight);
  band.Modules = engine::ItemList<engine::PictureView>(*band.Texts, buildModule);
  return band;
}

MapBand& AddChosenGame(engine::Node& column) {
  auto& band = AddWholeMap(column);
  band.GetNode().Add<ChosenMap>();
  return band;
}

}  // namespace game
