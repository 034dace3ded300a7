#include "game/windows/look/Switch.h"

#include "engine/interface/LayoutElement.h"
#include "game/windows/look/Controls.h"

namespace game::look {

namespace {

constexpr float Height = 52;

}  // namespace

SwitchController& AddSwitch(engine::Node& parent, std::string name, std::initializer_list<std::string_view> keys) {
  engine::Node& row = AddRow(parent, std::move(name), 4);
  SetSize(row, -1, Height);
  auto& control = row.Add<SwitchController>();
  control.OnOffSwitch = false;
  for (const std::string_view key : keys) {
    auto& button = AddButton(row, std::string(key), key);
    SetSize(button.GetNode(), 0, Height);
    button.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 6, .Right = 6, .Top = 2, .Bottom = 6});
    Stretch(button.GetNode(), engine::Horizontal);
    auto& item = button.GetNode().Add<SwitchItem>();
    item.Button = button;
    control.SwitchItems.emplace_back(item);
  }
  return control;
}

}  // namespace game::look
