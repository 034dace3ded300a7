#include "game/services/web/LocalizationDownloader.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/GameplayToOnlineRoomTransitionController_core.h"
#include "game/shell/loading/IOnlineGameLoader.h"
#include "game/shell/loading/LoadingPart.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/menu/LoadSavesFromFeedbackWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/game/rules/Games.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;

namespace {

struct FakeOnlineService : engine::Component, IOnlineGameLoader {
  bool Connected = true;
  std::unique_ptr<GameModelBase_core> Game;
  std::vector<std::string> Calls;

  bool IsConnected() const override { return Connected; }
  bool IsConnectedAndInRoom() const override { return Connected; }
  void SetBackgroundService(bool on) override { Calls.push_back(on ? "on" : "off"); }
  std::unique_ptr<GameModelBase_core> LoadGameModelFromServer() override { return Game ? Game->GetCopy() : nullptr; }
  void RequestStartSystemLoops() override { Calls.push_back("menu"); }
  void RequestStopSystemLoops() override { Calls.push_back("game"); }
};

struct OnlineGame : FakeGameModel {
  OnlineGame(std::string name, int32_t round) : FakeGameModel(std::move(name), round) {
    gameNetworkMode = game::GameNetworkMode::Online;
  }
};

/// A part of the scene that is still loading when the scene opens.
struct SlowMap : engine::Component, LoadingPart {
  bool IsMade = false;
  bool IsLoading() const override { return !IsMade; }
};

/// A transition into an online room that returns to the menu at once.
struct HastyTransition : GameplayToOnlineRoomTransitionController_core {
  void ProceedJoinToRoom(const WindowParameters& parameters) override {
    EXPECT_EQ(std::get<std::string>(parameters.at("RoomToJoinID")), "room");
    EXPECT_EQ(SavedGamesManager::Instance().CurrentOpenedGameId(), 1) << "the game is still open";
    SceneLoader_core::Instance().LoadMainMenu(false, WindowToLoad::Credits);
  }
};

}  // namespace

/// The program with a fake gameplay scene, which only notes for which game it was built.
struct LoadingTest : MenuTest {
  SceneLoader_core& loader = SceneLoader_core::Instance();
  SavedGamesManager& games = SavedGamesManager::Instance();
  std::vector<std::string> played;

  LoadingTest() {
    scene.GetTemplates().Add("Scenes/Gameplay",
                             [this](engine::Node&) { played.push_back(GameModelBase_core::Instance()->GameName()); });
  }

  void save(const std::string& name, int slot) { games.SaveLocalGameModelOnSlot(FakeGameModel(name, 1), slot); }
  void damage(int slot) {
    auto& store = SaveDataHandler_core::Instance();
    store.SaveStringToFile("nothing", store.GetPathForFile(SavedGamesManager::GetLocalSavedGameFileName(slot)));
  }
  std::string nameOnSlot(int slot) {
    const auto& record = games.SavedLocalGamesData()[static_cast<size_t>(slot)];
    return record.IsEmpty() ? "" : record.SaveName;
  }
  /// Waits until loading has ended. Returns the open window and the message above it.
  std::string settled() {
    wait(4);
    EXPECT_FALSE(loader.IsLoadingScreenVisible());
    return (loader.IsInGameplayScene() ? "game " + GameModelBase_core::Instance()->GameName() : openWindow()) +
           (PopUpWindow::IsAnyPopupInstanceVisible() ? "with a message" : "");
  }
};

TEST_F(LoadingTest, ADamagedGameIsToldOnceAndTakesNoOtherGame) {
  const engine::LogCapture log;
  save("good", 0);
  save("damaged", 1);
  damage(1);
  engine::FakeHttpClient http;
  http.Answer({200, "17", ""});
  auto& sender = *loader.GetNode().Find<LogsSender_core>();
  sender.Http = &http;
  sender.ServerAddress = "https://example.org";
  loader.LoadSavedGame(1);
  EXPECT_EQ(settled(), "MainMenu with a message");
  ASSERT_EQ(http.Requests.size(), 1U);
  EXPECT_THAT(http.Requests[0].Form, testing::Contains(testing::Pair("title", "[AutoLog]")));
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(nameOnSlot(1), "");

  save("newer", 1);
  loader.LoadSavedGame(1);
  EXPECT_EQ(settled(), "game newer");
  loader.LoadMainMenu(true);
  EXPECT_EQ(settled(), "MainMenu ");
  EXPECT_EQ(nameOnSlot(0), "good");
  EXPECT_EQ(nameOnSlot(1), "newer");
}

TEST_F(LoadingTest, DevelopersOpenTheGameThatCameWithAMessage) {
  engine::FakeHttpClient http;
  http.Answer({200, SavedGamesManager::GetStringFromGameModel(FakeGameModel("sent", 3)), ""});
  menu->GetNode().AddChild("Form", [](engine::Node& node) {
    engine::Rectangle::Of(node).Stretch();
    AddFeedbackWindow(node, {.OpensGamesOfOthers = true});
  });
  engine::Node& window = *menu->GetNode().FindChild("Form/Feedback");
  menu->SwitchFromDefaultScreenToWindow(window.Find<MainMenuWindowTemplate_core>());
  wait();
  auto& panel = *window.FindBelow<LoadSavesFromFeedbackWindow>();
  panel.Downloader->Http = &http;
  panel.LoadLastSaveButton->Clicked();
  EXPECT_EQ(settled(), "Feedback ") << "nothing was fetched yet";
  panel.LoadSaveInputField->SetText("17");
  panel.LoadSaveButton->Clicked();
  EXPECT_EQ(settled(), "game sent");
  EXPECT_TRUE(http.Requests[0].Url.ends_with("/17"));
}

TEST_F(LoadingTest, ChangesOfSceneAskForNewerTexts) {
  engine::FakeHttpClient http;
  auto& texts = *scene.Find<LocalizationDownloader>();
  texts.Http = &http;
  texts.Address = "https://example.org/Localization.csv";
  save("good", 0);
  loader.LoadSavedGame(0);
  EXPECT_EQ(settled(), "game good");
  loader.LoadMainMenu(false);
  EXPECT_EQ(settled(), "MainMenu ");
  EXPECT_EQ(http.Requests.size(), 1U) << "not again so soon";
}

TEST_F(LoadingTest, OneSceneLoadsAtATime) {
  save("first", 0);
  save("second", 1);
  loader.LoadSavedGame(0);
  loader.LoadSavedGame(1);
  loader.LoadMainMenu(false);
  EXPECT_EQ(settled(), "game first") << "the user pressed buttons twice";

  loader.LoadMainMenu(true, WindowToLoad::Credits);
  loader.ReloadGameplayScene();
  EXPECT_EQ(settled(), "Credits ") << "the game that was to be read again is closed";
  EXPECT_EQ(GameModelBase_core::Instance(), nullptr);
  EXPECT_EQ(games.CurrentOpenedGameId(), -1);

  loader.LoadSavedGame(0);
  loader.ReloadGameplayScene();
  EXPECT_EQ(settled(), "game first");
  EXPECT_THAT(played, testing::ElementsAre("first", "first", "first"));

  loader.ReloadGameplayScene();
  loader.LoadMainMenu(false);
  EXPECT_EQ(settled(), "MainMenu ") << "the user has left the game while it appeared again";
}

TEST_F(LoadingTest, TheLoadingScreenStaysWhileAPartOfTheSceneIsMade) {
  scene.GetTemplates().Add("Scenes/Gameplay", [](engine::Node& root) { root.Add<SlowMap>(); });
  save("good", 0);
  loader.LoadSavedGame(0);
  wait(4);
  EXPECT_EQ(loader.LoadingScreen->Screen->Alpha(), 1);
  scene.Find<SlowMap>()->IsMade = true;
  EXPECT_EQ(settled(), "game good");
}

TEST_F(LoadingTest, ANewGameIsSavedWhenItIsLeftButNeverATutorial) {
  save("real", 0);
  games.ResetCurrentOpenedId();
  auto data = NewGame(2);
  for (const auto mode : {GameModeType::Tutorial, GameModeType::SingleGame}) {
    data.GameModeType = mode;
    bool isLoaded = false;
    loader.LoadNewGame(data, [&] { isLoaded = true; });
    EXPECT_EQ(settled(), "game Test");
    EXPECT_TRUE(isLoaded);
    GameDataManager_core::MakeAutoSave();
    loader.LoadMainMenu(true);
    EXPECT_EQ(settled(), "MainMenu ");
    EXPECT_EQ(nameOnSlot(0), "real");
    EXPECT_EQ(nameOnSlot(1), mode == GameModeType::Tutorial ? "" : "Test");
    EXPECT_EQ(nameOnSlot(2), "");
  }
}

TEST_F(LoadingTest, WhatCannotBeLoadedEndsInTheMenuWithAMessage) {
  const engine::LogCapture log;
  save("good", 0);
  auto& service = loader.GetNode().Add<FakeOnlineService>();
  const auto brokenScene = [](engine::Node&) { throw std::runtime_error("there is no board"); };
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"nothing to continue",
       [&] {
         games.DeleteLocalSavedGameAtSlot(0);
         loader.LoadAutosavedGame();
       }},
      {"a new game without seats", [&] { loader.LoadNewGame(NewGameData()); }},
      {"no game in the room",
       [&] {
         loader.OnlineService = service;
         loader.LoadMultiplayerGame();
       }},
      {"no way into another room", [&] { loader.LoadMultiplayerIntermediaryScene(false, {}); }},
      {"a scene that cannot be built",
       [&] {
         save("good", 0);
         scene.GetTemplates().Add("Scenes/Gameplay", brokenScene);
         loader.LoadSavedGame(0);
       }},
  };
  for (const auto& [name, load] : cases) {
    load();
    EXPECT_EQ(settled(), "MainMenu with a message") << name;
    press(SDL_SCANCODE_ESCAPE);
  }
  EXPECT_EQ(nameOnSlot(0), "good");
}

TEST_F(LoadingTest, AGameThatCannotBeSavedIsNotLeftInSilence) {
  const engine::LogCapture log;
  save("good", 0);
  loader.LoadSavedGame(0);
  EXPECT_EQ(settled(), "game good");
  const auto file = folder / SavedGamesManager::GetLocalSavedGameFileName(0);
  std::filesystem::remove(file);
  std::filesystem::create_directory(file);
  loader.LoadMainMenu(true);
  EXPECT_EQ(settled(), "MainMenu with a message");
}

TEST_F(LoadingTest, OnlineGamesComeFromTheServerAndHaveTheirOwnPlace) {
  auto& service = loader.GetNode().Add<FakeOnlineService>();
  service.Game = std::make_unique<OnlineGame>("online", 4);
  loader.LoadMultiplayerGame();
  EXPECT_FALSE(loader.IsSceneLoading()) << "nobody is connected";

  save("local", 1);
  loader.OnlineService = service;
  loader.LoadSavedGame(1);
  EXPECT_EQ(settled(), "game local");
  loader.LoadMultiplayerGame();
  EXPECT_EQ(settled(), "game online");
  service.Game = std::make_unique<OnlineGame>("online", 5);
  loader.ReloadGameplayScene();
  EXPECT_EQ(settled(), "game online");
  EXPECT_EQ(static_cast<FakeGameModel*>(GameModelBase_core::Instance())->Round(), 5);
  loader.LoadMainMenu(true);
  EXPECT_EQ(settled(), "MainMenu ");

  EXPECT_EQ(games.GetLastLocalOrMultiSavedGameData()->SaveName, "online");
  EXPECT_EQ(nameOnSlot(0) + nameOnSlot(1) + nameOnSlot(2), "local");
  EXPECT_THAT(service.Calls,
              testing::ElementsAre("on", "off", "game", "on", "off", "game", "on", "off", "game", "menu"));
}

TEST_F(LoadingTest, AnOpenGameGoesOnInANewScene) {
  save("local", 1);
  loader.LoadSavedGame(1);
  wait(4);
  const auto* const game = GameModelBase_core::Instance();
  loader.LoadNextGame();
  EXPECT_EQ(settled(), "game local");
  EXPECT_EQ(GameModelBase_core::Instance(), game);
  EXPECT_EQ(played.size(), 2);
}

TEST_F(LoadingTest, TheWayIntoAnotherRoomMayEndAtOnce) {
  loader.OnlineService = loader.GetNode().Add<FakeOnlineService>();
  scene.GetTemplates().Add("Scenes/MultiplayerIntermediary", [](engine::Node& root) { root.Add<HastyTransition>(); });
  save("local", 1);
  loader.LoadSavedGame(1);
  wait(4);
  loader.LoadMultiplayerIntermediaryScene(true, {{"RoomToJoinID", "room"}});
  EXPECT_EQ(settled(), "Credits ");
  EXPECT_EQ(nameOnSlot(0) + nameOnSlot(1) + nameOnSlot(2), "local");
}

TEST_F(LoadingTest, SavesInTheBackgroundStayWithTheirGame) {
  FakeGameModel game("game", 1, "2.0.0", std::string(2'000'000, 'w'));
  game.SetThisInstanceAsCurrent();
  GameDataManager_core::MakeAutoSaveAsync();
  GameDataManager_core::MakeAutoSaveAsync();
  EXPECT_EQ(SavedGamesManager::Instance().CurrentOpenedGameId(), 0);
  EXPECT_EQ(nameOnSlot(1), "") << "both found the same slot";

  save("other", 1);
  games.SetCurrendOpenedId(0);
  GameDataManager_core::MakeAutoSaveAsync();
  loader.LoadSavedGame(1);
  EXPECT_EQ(settled(), "game other");
  EXPECT_EQ(nameOnSlot(0) + " " + nameOnSlot(1), "game other");
}
