#pragma once

#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/SavedGames.h"

namespace game {

/// A game in a scene with the real controller, but without any views. Tests add the parts that they need before the
/// first frame.
struct RunningGame {
  struct Panel : engine::Component, ICurrentPlayerPanelController::StandIn {
    void SetConfirmButtonStateIcon(ConfirmButtonType type) override { ConfirmIcon = type; }
    void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, const StorehouseColonists&, int32_t,
                           TransactionType) override {
      Storehouse = goods;
    }
    void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, int32_t, TransactionType) override {
      Storehouse = goods;
    }
    ConfirmButtonType ConfirmIcon{};
    /// The goods that the last preview of the storehouse showed.
    std::vector<StorehouseGoodStatus> Storehouse;
  };

  const FreshSettings settings;
  engine::Scene scene;
  std::unique_ptr<GameModel> model;
  engine::Node* root = nullptr;
  GameplayController* controller = nullptr;
  /// The player's panel. Tests raise its events to press Confirm, Back and Skip.
  Panel* panel = nullptr;

  RunningGame() {
    OpenSavedGames();
    SavedGamesManager::Instance().SetCurrendOpenedId(0);
  }
  ~RunningGame() {
    Close();
    SavedGamesManager::SetInstance(nullptr);
  }

  /// Opens a game. `AI` is the component that makes the moves of AI players.
  template <typename AI>
  void Open(std::unique_ptr<GameModel> game, const engine::Builder& addParts = {}) {
    Close();
    model = std::move(game);
    if (model) model->SetThisInstanceAsCurrent();
    root = &scene.AddRoot("Game", [&](engine::Node& node) {
      panel = &node.Add<Panel>();
      GiveOpenGame(node.Add<ViewControllersManager>());
      node.Add<AI>();
      controller = &node.Add<GameplayController>();
      if (addParts) addParts(node);
    });
    scene.RunFrame(0.01);
  }
  void Close() {
    scene.Clear();
    model.reset();
  }
  /// Loads the last automatically saved game.
  static std::unique_ptr<GameModel> Saved() {
    auto saved = SavedGamesManager::Instance().GetLocalSavedGameModel(0);
    return std::unique_ptr<GameModel>(static_cast<GameModel*>(saved.release()));
  }
};

}  // namespace game
