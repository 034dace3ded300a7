#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/network/HttpClient.h"
#include "engine/scene/Scene.h"
#include "game/services/platform/PlatformHelper_core.h"

namespace game {

/// Base of all that asks the maker's web server: one request at a time, and only while the platform lets its user
/// online.
class DozezServerConnectionManager_core : public engine::Component {
public:
  /// Given by whoever builds the object.
  engine::HttpClient* Http = nullptr;

  bool InConnection() const { return connection.IsRunning(); }

protected:
  /// The component of that kind. Where there is none, it gets a root of that name, which stays through all scenes.
  template <typename Manager>
  static Manager& InstanceInScene(std::string name) {
    auto& scene = engine::Scene::Current();
    if (auto* found = scene.Find<Manager>(engine::Search::All)) return *found;
    scene.AddRoot(std::move(name), [&](engine::Node& node) {
      node.SurvivesClearing = true;
      node.Add<Manager>().Http = &defaultHttpClient(scene);
    });
    return *scene.Find<Manager>(engine::Search::All);
  }

  /// Runs WWWRequest, or nothing while an earlier request is under way. Whoever awaits the handle waits for the one
  /// that runs.
  engine::RoutineHandle SendRequestToServer(bool backgroundCall);

  /// A file of the server that is kept for runs without a network.
  struct Download {
    engine::HttpRequest From;
    std::filesystem::path To;
    /// Begins the line of the log that says why it failed.
    std::string Failure;
    /// Throws where it is no such file: networks that want a login answer with a page of their own.
    std::function<void(const std::string& contents)> Check;
    std::function<void()> OnKept;
  };
  /// For WWWRequest. After a failure the earlier file stays.
  engine::Routine fetch(Download download);

  virtual engine::Routine WWWRequest() = 0;
  virtual void OnConnectionNotAllowed(OnlineFeaturePermissionState state) = 0;

private:
  static engine::HttpClient& defaultHttpClient(engine::Scene& scene);
  engine::Routine connect(bool backgroundCall);

  engine::RoutineHandle connection;
};

}  // namespace game
