#include "tools/room-tester/RoomTesterScene.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "tools/room-tester/RoomTesterPlayfabPhoton.h"
#include "tools/room-tester/RoomsTester_core.h"

namespace game {

namespace {

/// The window that starts the tests and shows their progress.
class RoomTesterWindow : public engine::Component {
public:
  engine::Ref<TextWithIcon_Core> StateText;
  engine::Ref<TextWithIcon_Core> MessageText;
  engine::Ref<engine::TextField> RoomId;
  engine::Ref<engine::TextField> PlayerId;
  engine::Ref<engine::Button> StartNewSearchButton;
  engine::Ref<engine::Button> ContinueSearchButton;
  engine::Ref<engine::Button> TestSpecificRoomButton;

protected:
  void OnCreated() override {
    Listen(StartNewSearchButton->Clicked, [this] { tester().StartNewSearch(); });
    Listen(ContinueSearchButton->Clicked, [this] { tester().ContinueSearch(); });
    Listen(TestSpecificRoomButton->Clicked, [this] { tester().TestSpecificRoom(RoomId->Text(), PlayerId->Text()); });
  }

  void OnUpdate() override {
    auto& shown = tester();
    StateText->SetText(NameOf(shown.CurrentState()));
    MessageText->SetText(shown.Message());
    StartNewSearchButton->SetInteractable(!shown.IsBusy());
    ContinueSearchButton->SetInteractable(shown.CanContinue());
    TestSpecificRoomButton->SetInteractable(!shown.IsBusy() && !RoomId->Text().empty() && !PlayerId->Text().empty());
  }

private:
  RoomTester_core& tester() const { return *GetScene().Find<RoomTester_core>(); }
};

engine::Button& addButton(engine::Node& row, const char* caption) {
  auto& button = look::AddButton(row, caption, "");
  look::AddCaption(button.GetNode()).SetText(caption);
  look::SetSize(button.GetNode(), 480, look::ControlHeight);
  return button;
}

engine::TextField& addField(engine::Node& column, const char* name) {
  look::AddText(column, name).SetText(name);
  auto& field = look::AddTextField(column, "Field", "");
  look::SetSize(field.GetNode(), 860, look::ControlHeight);
  return field;
}

void build(engine::Node& root) {
  root.Add<engine::Canvas>();
  root.Add<engine::CanvasScaler>().SetMatch(1);
  look::AddSurface(root, "Sea", look::Sea);
  auto& sheet = look::AddPanel(root, "Sheet", {1100, 680}).GetNode();
  look::MakeColumn(sheet, 18, {.Left = 60, .Right = 60, .Top = 40, .Bottom = 40});
  auto& window = root.Add<RoomTesterWindow>();
  look::AddTitle(sheet, "Title").SetText("Do the saved games still load?");
  window.StateText = look::AddText(sheet, "State");
  window.MessageText = look::AddText(sheet, "Message", "", look::SmallTextSize);
  auto& search = look::AddRow(sheet, "Search", 20);
  window.StartNewSearchButton = addButton(search, "New search");
  window.ContinueSearchButton = addButton(search, "Continue");
  window.RoomId = addField(sheet, "Room");
  window.PlayerId = addField(sheet, "Player in it");
  window.TestSpecificRoomButton = addButton(sheet, "Open this room");
}

void addTester(engine::Node& node, RoomLayer layer, const RoomTesterSettings& settings) {
  auto& loader = SceneLoader_core::Instance();
  if (layer == RoomLayer::Live) {
    loader.OnlineService = node.Add<OnlineGame>();
    node.Add<RoomTesterPlayfabPhoton>().Settings = settings;
  } else {
    auto& tester = node.Add<RoomsTester_core>();
    tester.Settings = settings;
    loader.OnlineService = tester;
  }
}

}  // namespace

void AddRoomTesterScene(engine::Templates& templates, const RoomTesterSettings& settings, RoomLayer layer) {
  const auto name = "Scenes/" + std::string(PlatformSceneManager_core::DefaultRoomTesterSceneName);
  templates.Add(name, [settings, layer](engine::Node& root) {
    if (!root.GetScene().Find<RoomTester_core>()) {
      root.GetScene()
          .AddRoot("Room tester", [&](engine::Node& node) { addTester(node, layer, settings); })
          .SurvivesClearing = true;
    }
    build(root);
  });
}

}  // namespace game
