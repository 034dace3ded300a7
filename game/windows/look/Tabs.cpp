#include "game/windows/look/Tabs.h"

#include "engine/interface/LayoutElement.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Controls.h"

namespace game::look {

namespace {

constexpr float TabHeight = 52;

}  // namespace

engine::Toggle& AddTab(engine::Node& row, std::string_view key, engine::ToggleGroup& group) {
  engine::Node& node = AddRow(row, std::string(key), 0, {22, 22, 4, 8});
  SetSize(node, -1, TabHeight);
  auto& background = node.Add<engine::PictureView>();
  background.SetPicture("button");
  auto& caption = AddText(node, "Caption", key, SmallTextSize);
  caption.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Wraps = false;
  });
  auto& toggle = node.Add<engine::Toggle>();
  toggle.SetTarget(background);
  toggle.SetCheckMark(AddTabLine(node));
  toggle.SetGroup(group);
  node.Add<PlaySoundOnClick>();
  MakeSelectable(toggle);
  return toggle;
}

engine::PictureView& AddTabLine(engine::Node& tab) {
  auto& line = AddSurface(tab, "Selected", Terracotta);
  line.SetTakesHits(false);
  line.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  line.GetRectangle().SetAnchors({0, 0}, {1, 0});
  line.GetRectangle().SetSizeDelta({-24, 6});
  line.GetRectangle().SetAnchoredPosition({0, 10});
  return line;
}

}  // namespace game::look
