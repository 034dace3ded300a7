/*
 * Keeps one shared reference to the panel created last, so that the static AddLog can be called
 * without a panel at hand. Lines are also added while the content is hidden.
 */
#include "kit/controls/log/DebuggerTest.h"

#include "engine/interface/Label.h"

namespace game {

namespace {

engine::Ref<DebuggerTest> instance;

}  // namespace

DebuggerTest* DebuggerTest::Instance() {
  return instance.Get();
}

void DebuggerTest::AddLog(std::string_view text) {
  if (!instance) return;
  engine::Node& line = instance->DebugLogsContent->AddChild("Line", instance->BuildDebugLog);
  line.FindBelow<engine::Label>()->SetText(text);
}

void DebuggerTest::OnCreated() {
  instance = *this;
  Listen(Button->Clicked, [this] { Content->SetActive(!Content->IsSwitchedOn()); });
}

}  // namespace game
