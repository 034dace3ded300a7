#include "game/online/server/FairLines.h"

#include <algorithm>

namespace game::online {

namespace {

/// Of any job, however small.
constexpr int64_t LeastCost = 50;
/// Enough for whoever plays, and for all who play at one address.
constexpr int MostOfPerson = 4;
constexpr int MostOfNetwork = 32;

}  // namespace

void FairLines::Add(const std::string& who, const std::string& network, Job job) {
  if (lines.size() >= mostLines) forgetIdle();
  auto& share = networks[network];
  if (!share) share = std::make_shared<Share>();
  auto& line = lines[who];
  if (line.Jobs.empty()) {
    line.Person->Cost = std::max(line.Person->Cost, usual);
    order.emplace(line.Person->Cost, who);
  }
  line.MostUnderWay = who == network ? MostOfNetwork : MostOfPerson;
  line.Jobs.emplace_back(std::move(job), share);
}

std::optional<std::pair<FairLines::Job, FairLines::Cost>> FairLines::Take() {
  for (auto next = order.begin(); next != order.end();) {
    const auto& [known, who] = *next;
    auto& [jobs, person, mostUnderWay] = lines.at(who);
    if (person->Cost > known) {
      order.emplace(person->Cost, who);
      next = order.erase(next);
      continue;
    }
    if (person->UnderWay >= mostUnderWay || jobs.front().second->UnderWay >= MostOfNetwork) {
      ++next;
      continue;
    }
    usual = std::max(usual, known);
    person->Cost += LeastCost;
    auto [job, network] = std::move(jobs.front());
    jobs.pop_front();
    if (!jobs.empty()) order.emplace(person->Cost, who);
    order.erase(next);
    return {{std::move(job), begin(person, network)}};
  }
  return {};
}

FairLines::Cost FairLines::begin(const std::shared_ptr<Share>& person, const std::shared_ptr<Share>& network) {
  ++person->UnderWay;
  ++network->UnderWay;
  return {&person->Cost, [person, network](int64_t*) {
            --person->UnderWay;
            --network->UnderWay;
          }};
}

void FairLines::forgetIdle() {
  std::erase_if(lines, [this](const auto& entry) {
    const auto& line = entry.second;
    return line.Jobs.empty() && line.Person->Cost <= usual && line.Person->UnderWay == 0;
  });
  std::erase_if(networks, [](const auto& entry) { return entry.second.use_count() == 1; });
  mostLines = 1000 + 2 * lines.size();
}

}  // namespace game::online
