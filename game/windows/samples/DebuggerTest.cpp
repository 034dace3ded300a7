/*
 * Shows log lines in a panel that a button opens and closes. AddDebuggerTest builds the layer and
 * hands its parts to the component. OnCreated publishes the component as the shared instance,
 * through which the static AddLog reaches the panel.
 */
#include "game/windows/samples/DebuggerTest.h"

#include "game/windows/look/Controls.h"

namespace game {

namespace {

engine::Ref<DebuggerTest> instance;

}  // namespace

DebuggerTest* DebuggerTest::Instance() {
  return instance.Get();
}

void DebuggerTest::AddLog(std::string_view text) {
  // Texts that arrive while there is no debugger are dropped, not kept for later.
  if (!instance) return;
  engine::Node& line = instance->DebugLogsContent->AddChild("Line", instance->BuildDebugLog);
  line.FindBelow<engine::Label>()->SetText(text);
}

void DebuggerTest::OnCreated() {
  instance = *this;
  // Button is dereferenced here already, Content only at a click, so Button has to be set before
  // this runs.
  Listen(Button->Clicked, [this] { Content->SetActive(!Content->IsSwitchedOn()); });
}

void AddDebuggerTest(engine::Node& screen) {
  constexpr glm::vec2 Size{700, 300};
  constexpr float Margin = 12;
  const auto toCorner = [](engine::Rectangle& rectangle, float height) {
    rectangle.SetAnchors({0, 0}, {0, 0});
    rectangle.SetPivot({0, 0});
    rectangle.SetAnchoredPosition({Margin, height});
  };
  auto& debugger = look::AddLayer(screen, "Debugger").Add<DebuggerTest>();
  auto& button = look::AddIconButton(debugger.GetNode(), "Toggle", "ic_info");
  button.GetRectangle().SetSizeDelta(glm::vec2(look::ControlHeight));
  toCorner(button.GetRectangle(), Margin);
  debugger.Button = button;

  engine::Rectangle& panel = look::AddPanel(debugger.GetNode(), "Content", Size);
  // Leaves one margin below the button and one above it: with controls 60 high, the panel starts
  // at 60 + 24 = 84.
  toCorner(panel, look::ControlHeight + 2 * Margin);
  debugger.Content = panel.GetNode();
  debugger.DebugLogsContent = look::AddScrolledPage(look::AddLayer(panel.GetNode(), "Lines", glm::vec4(24)), "Page");
  debugger.BuildDebugLog = [](engine::Node& line) {
    auto& text = line.Add<engine::Label>();
    text.SetStyle({.Font = "Reading", .Size = look::SmallTextSize, .Alignment = engine::TextAlignment::UpperLeft});
    text.SetColor(look::Ink);
  };
}

}  // namespace game
