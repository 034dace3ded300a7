#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

namespace game::online {

/// What people ask for, a line for each network. These take turns, so that nobody waits behind a thousand questions of
/// somebody else. What one connection asks keeps its order.
class FairLines {
public:
  using Job = std::function<void()>;

  void Add(const std::string& address, Job job);
  bool IsEmpty() const { return lines.empty(); }
  /// The next job of the network whose turn it is. There must be one.
  Job Take();

private:
  std::map<std::string, std::deque<Job>> lines;
  std::string lastServed;
};

}  // namespace game::online
