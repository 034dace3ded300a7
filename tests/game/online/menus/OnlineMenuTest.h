#pragma once

#include "game/online/menus/OnlineStandIn.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/shell/loading/IOnlineGameLoader.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/shell/MenuTest.h"

namespace game {

/// Counts the requests for a room's game, and never returns one.
struct RequestedGames : engine::Component, IOnlineGameLoader {
  int Count = 0;

  bool IsConnected() const override { return true; }
  bool IsConnectedAndInRoom() const override { return true; }
  void SetBackgroundService(bool) override {}
  std::unique_ptr<GameModelBase_core> LoadGameModelFromServer() override {
    ++Count;
    return nullptr;
  }
  void RequestStartSystemLoops() override {}
  void RequestStopSystemLoops() override {}
};

/// The main menu with its online windows, and a stand-in for the server that answers in the next frame.
struct OnlineMenuTest : MenuTest {
  OnlineStandIn& server = scene.Service<OnlineStandIn>();
  RequestedGames* games = nullptr;

  OnlineMenuTest() : MenuTest(AddOnlineMenusWithStandIn) {
    engine::Node& root = scene.AddRoot("Games");
    root.SurvivesClearing = true;
    games = &root.Add<RequestedGames>();
    SceneLoader_core::Instance().OnlineService = games;
  }

  /// Cuts the connection, and reads what the user is told.
  void loseConnection() {
    server.Disconnect();
    wait();
    EXPECT_EQ(message(), "The connection to the server was lost.");
    PopUpWindow::GetFirstActivePopupInstance()->OnConfirmButtonClicked();
    wait(2);
    EXPECT_EQ(openWindow(), "MainMenu ");
  }

  static std::string message() {
    const auto* popUp = PopUpWindow::GetFirstActivePopupInstance();
    return popUp && popUp->MessageLabel ? popUp->MessageLabel->Text() : "";
  }
};

}  // namespace game
