#pragma once

#include "game/program/OnlineGame.h"
#include "tools/room-tester/RoomTester_core.h"

namespace game {

/// Tests the rooms that the game's menus open. Needs an OnlineGame on the same node.
class RoomTesterPlayfabPhoton : public RoomTester_core {
protected:
  void OnCreated() override;

  const online::RoomCopyCalls& calls() const override { return online::LiveRoomCopies; }
  int32_t usualRooms() const override { return 3; }
  void signIn(const TesterAccount& account) override;
  bool canJoin(const std::string& room) override;
  void join(const std::string& room) override;
  void leave() override;

private:
  std::unique_ptr<OnlineService> service;
};

}  // namespace game
