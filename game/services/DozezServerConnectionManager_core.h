#pragma once

#include "engine/network/HttpClient.h"
#include "engine/scene/Component.h"
#include "game/services/PlatformHelper_core.h"

namespace game {

/// Base of all that asks the maker's web server: one request at a time, and only while the platform lets its user
/// online.
class DozezServerConnectionManager_core : public engine::Component {
public:
  /// Given by whoever builds the object.
  engine::HttpClient* Http = nullptr;

  bool InConnection() const { return connection.IsRunning(); }

protected:
  /// Runs WWWRequest, or nothing while an earlier request is under way. Whoever awaits the handle waits for the one
  /// that runs.
  engine::RoutineHandle SendRequestToServer(bool backgroundCall);

  virtual engine::Routine WWWRequest() = 0;
  virtual void OnConnectionNotAllowed(OnlineFeaturePermissionState state) = 0;

private:
  engine::Routine connect(bool backgroundCall);

  engine::RoutineHandle connection;
};

}  // namespace game
