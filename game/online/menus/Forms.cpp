#include "game/online/menus/Forms.h"

#include "engine/interface/FlowGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Gap = 14;

}  // namespace

engine::Node& AddHalves(engine::Node& page) {
  engine::Node& halves = look::AddLayer(page, "Halves");
  halves.Add<engine::FlowGroup>().SetSpacing({48, Gap});
  halves.Add<engine::SameTextSize>();
  return halves;
}

engine::Node& AddHalf(engine::Node& halves, std::string name, float width) {
  engine::Node& half = look::AddColumn(halves, std::move(name), Gap);
  look::SetSize(half, width, -1);
  look::Stretch(half, engine::Horizontal);
  return half;
}

CustomInputField_core& AddField(engine::Node& column, std::string name, std::string_view key,
                                engine::TextField::Content content) {
  auto& field = look::AddTextField(column, std::move(name), key);
  field.SetContentType(content);
  look::SetSize(field.GetNode(), -1, look::ControlHeight);
  return dynamic_cast<CustomInputField_core&>(field);
}

}  // namespace game
