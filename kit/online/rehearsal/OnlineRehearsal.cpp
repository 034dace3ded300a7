#include "kit/online/rehearsal/OnlineRehearsal.h"

#include "engine/scene/Scene.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/online/menus/people/ReportWindow_core.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"
#include "game/online/server/storage/SqliteDatabase.h"
#include "kit/online/records/Json.h"
#include "kit/online/server/SecondLayer.h"
#include "kit/online/server/ranking/Seasons.h"

namespace game {

using namespace online::systems;

namespace {

/// Accepts all reports to the makers without sending them.
struct Letterbox : engine::HttpClient {
  std::future<engine::HttpResponse> Send(engine::HttpRequest) override {
    std::promise<engine::HttpResponse> answer;
    answer.set_value({200, "17", ""});
    return answer.get_future();
  }
};

}  // namespace

OnlineRehearsal::Person::Person(online::ServerInProcess& server, const std::string& name)
    : Name(name),
      // No texts have to be masked here.
      Systems([&server] { return server.Dial(); }, [&server] { return server.Now(); }, {}),
      Desk(Systems, [&server] { return server.Now(); }) {}

OnlineRehearsal::OnlineRehearsal()
    : server(std::make_unique<online::SqliteDatabase>(":memory:"), GlobalConsts_core::NowTimeInMilliseconds(),
             {SecondLayer::Make}) {
  people.push_back(std::make_unique<Person>(server, "Aurelia"));
}

OnlineRehearsal& OnlineRehearsal::Begin(engine::Node& menu, const OnlineKind& kind) {
  auto& scene = menu.GetScene();
  auto& rehearsal = scene.AddRoot("Online").Add<OnlineRehearsal>();
  scene.Service<OnlineDesk>() = rehearsal.User().Desk.All(kind);
  // Switches the chat off and on, so that it subscribes to the new OnlineDesk.
  if (auto* chat = menu.FindBelow<ChatAndNotificationsController>()) {
    chat->SwitchOn(false);
    chat->SwitchOn(true);
  }
  auto& reports = *ReportWindow_core::Instance().ReportsSender;
  reports.ServerAddress = "https://example.org";
  reports.Http = &scene.Service<Letterbox>();
  return rehearsal;
}

OnlineRehearsal::Person& OnlineRehearsal::Add(const std::string& name) {
  auto& person = *people.emplace_back(std::make_unique<Person>(server, name));
  SignUp(person);
  return person;
}

/// Makes an account for the person. Automatic sign-in is off meanwhile, because it would store the credentials in the
/// settings.
void OnlineRehearsal::SignUp(Person& person) {
  auto& remembers = GlobalPrefs_core::Instance().AutoLogin;
  const bool before = remembers.Get();
  remembers.Set(false);
  person.Desk.Account.SignUp({person.Name, person.Name + "@example.com", "caduceus", person.Name, false});
  Settle();
  remembers.Set(before);
}

void OnlineRehearsal::Rank(const Person& person, int32_t points, const SeasonPlayerStatistics& games) {
  server.Write({"INSERT INTO rankings (board, account, score, updates, details) VALUES ($1, $2, $3, 1, $4)",
                {SeasonAt(server.Now()).seasonId, person.Systems.Authorization.UserID(), int64_t{points},
                 ToJson(LeaderboardRecordCustomData_core{.seasonPlayerStatistics = games})}});
}

bool OnlineRehearsal::serve() {
  const bool any = server.Serve();
  for (const auto& person : people) person->Systems.Service();
  return any;
}

/// Serves until several frames in a row have brought no message, because some steps need a frame or two before they
/// send anything.
void OnlineRehearsal::Settle(int seconds) {
  constexpr int QuietFrames = 6;
  server.Wait(seconds * 1'000);
  for (int quiet = 0; quiet < QuietFrames;) quiet = serve() ? 0 : quiet + 1;
}

void OnlineRehearsal::OnUpdate() {
  server.Wait(static_cast<int64_t>(GetScene().GetClock().Delta() * 1'000));
  serve();
}

}  // namespace game
