#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/network/HttpClient.h"
#include "engine/scene/Scene.h"
#include "game/services/platform/PlatformHelper_core.h"

namespace game {

/// Base of all clients of the maker's web server. Each sends one request at a time, and only if the platform allows its
/// user to go online.
class DozezServerConnectionManager_core : public engine::Component {
public:
  /// The client that sends the requests. It has to be set when the component is added.
  engine::HttpClient* Http = nullptr;

  bool InConnection() const { return connection.IsRunning(); }

protected:
  /// The component of this type in the present scene. If there is none, it is added on a new root node with this name,
  /// which survives changes of scene.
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

  /// Starts the routine WWWRequest, unless it is already running. Returns the handle of the running routine.
  engine::RoutineHandle SendRequestToServer(bool backgroundCall);

  /// A file on the server that is stored for runs without a network.
  struct Download {
    engine::HttpRequest From;
    std::filesystem::path To;
    /// The beginning of the log line after a failure.
    std::string Failure;
    /// Checks the downloaded contents, and throws if they are wrong. Public networks, for example, answer with a login
    /// page.
    std::function<void(const std::string& contents)> Check;
    std::function<void()> OnKept;
  };
  /// A routine for use in WWWRequest, which downloads a file and stores it. After a failure, the earlier file stays.
  engine::Routine fetch(Download download);

  virtual engine::Routine WWWRequest() = 0;
  virtual void OnConnectionNotAllowed(OnlineFeaturePermissionState state) = 0;

private:
  static engine::HttpClient& defaultHttpClient(engine::Scene& scene);
  engine::Routine connect(bool backgroundCall);

  engine::RoutineHandle connection;
};

}  // namespace game
