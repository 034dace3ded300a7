#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>

#include "game/online/server/Payer.h"

namespace game::online {

/// A fair queue of jobs. The next job is that of the person who has used least of the server's time so far. So nobody
/// waits behind a thousand requests of somebody else, or behind a few expensive ones. The jobs of one person are taken
/// in order. A person or network with many unfinished jobs or unsent bytes has to wait.
///
/// Each job has a payer: the person and the network to whom the job's time is charged. To use the queue, get the payer
/// from PayerOf, pass the job and the payer to Add, and call Take or Serve again and again.
class FairQueue {
public:
  /// The function that does a job, called with the payer of the job. The job counts as unfinished as long as a copy of
  /// this payer lives.
  using Job = std::function<void(const Payer& payer)>;

  /// Returns the payer for a person's jobs in this queue. `who` is the id of the person. Clients that aren't signed in
  /// share one payer for each network: for them, `who` is the network, too.
  Payer PayerOf(const std::string& who, const std::string& network);
  /// Whether the unanswered requests and unsent messages of a user or his network take so much memory that the
  /// connection has to be closed if it sends another request.
  static bool HasTooMuch(const Payer& payer);

  /// Adds a job behind the person's other jobs. `payer` must come from PayerOf of this queue.
  void Add(const Payer& payer, Job job) { add(&Line::New, payer, std::move(job)); }
  /// Adds the next part of a job that has already begun. This part comes before those jobs of the same person that
  /// haven't begun, and no limit holds it up.
  void Continue(const Payer& payer, Job job) { add(&Line::Begun, payer, std::move(job)); }
  /// Removes the next job from the queue and returns it with its payer. Returns nothing if no job waits, or if all
  /// persons with waiting jobs have too many unfinished jobs or unsent bytes.
  std::optional<std::pair<Job, Payer>> Take();
  /// Takes jobs from the queue and runs them, until `mostUnderWay` jobs are unfinished or no further one may begin.
  /// Returns whether any job was run.
  bool Serve(int mostUnderWay);

private:
  struct Line {
    using Jobs = std::deque<std::pair<Job, Payer>>;
    /// The waiting jobs of one person: New has those that haven't begun, and Begun the next parts of those that have.
    Jobs New;
    Jobs Begun;
    std::shared_ptr<Usage> Person = std::make_shared<Usage>();
  };

  void add(Line::Jobs Line::*part, const Payer& payer, Job job);
  void takePlace(Payer& payer);
  void forgetIdle();

  std::shared_ptr<int> underWay = std::make_shared<int>(0);
  std::map<std::string, Line> lines;
  std::map<std::string, std::shared_ptr<Usage>> networks;
  /// The persons with waiting jobs, sorted by their costs. Each element is the cost that the person had when the
  /// element was added, in microseconds, and the person's id.
  std::set<std::pair<int64_t, std::string>> order;
  /// The highest cost, in microseconds, of any person whose job was taken. A person who comes back after a pause starts
  /// with at least this cost, so that nobody saves up time by waiting.
  int64_t usual = 0;
  size_t mostLines = 1000;
};

}  // namespace game::online
