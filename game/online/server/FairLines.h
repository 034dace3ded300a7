#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <utility>

namespace game::online {

/// What people ask for, a line for each of them. Whoever has cost least comes next, so that nobody waits behind a
/// thousand questions of somebody else, or behind a few dear ones. What one connection asks keeps its order.
class FairLines {
public:
  using Job = std::function<void()>;
  /// What somebody has cost so far, in microseconds. Whatever is done for him adds to it, and holds it until it is
  /// done.
  using Cost = std::shared_ptr<int64_t>;

  /// Whoever isn't known by name has the line of his network.
  void Add(const std::string& who, const std::string& network, Job job);
  /// The next one, and on whose account it goes. Nothing where nobody waits, or where so much is under way for each of
  /// them that others would have to wait for it.
  std::optional<std::pair<Job, Cost>> Take();

private:
  struct Share {
    int64_t Cost = 0;
    int UnderWay = 0;
  };
  struct Line {
    std::deque<std::pair<Job, std::shared_ptr<Share>>> Jobs;
    std::shared_ptr<Share> Person = std::make_shared<Share>();
    int MostUnderWay = 0;
  };

  static Cost begin(const std::shared_ptr<Share>& person, const std::shared_ptr<Share>& network);
  void forgetIdle();

  std::map<std::string, Line> lines;
  std::map<std::string, std::shared_ptr<Share>> networks;
  /// Those in which somebody waits, by what he had cost when this was looked at last.
  std::set<std::pair<int64_t, std::string>> order;
  /// What everybody has cost by now: nobody saves up for later.
  int64_t usual = 0;
  size_t mostLines = 1000;
};

}  // namespace game::online
