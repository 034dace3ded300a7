#pragma once

#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/connection/ServerAddress.h"
#include "engine/connection/WebSocketServer.h"
#include "game/online/host/FolderLock.h"
#include "game/online/host/Listener.h"
#include "game/online/host/Mailer.h"
#include "game/online/host/Workers.h"
#include "game/online/server/Server.h"

namespace game::online {

/// Runs the server on this machine, with sockets, clocks, random bytes and threads. The Server object has a thread of
/// its own, and so has the database. All other threads pass messages and results to the server's thread by `post`,
/// which adds a task to a queue.
class Host : public Surroundings {
public:
  struct Settings {
    /// The port on which the server listens; 0 stands for any free port.
    uint16_t Port = engine::ServerAddress::UsualPort;
    /// The folder with the server's data. The file mail.json there names the mail server, see MailServer. The first
    /// line of the file privacy-policy.txt is the address of a page that players have to accept before they sign in.
    /// The file offensive-words.txt has the words that players don't see, see WordFilter. All three may be missing.
    std::filesystem::path Folder;
    /// The address of a PostgreSQL database for accounts and games, which several servers may share. If it is empty, a
    /// file in the folder is used.
    std::string Database = {};
    /// Additional parts of the server, for programs that answer more than the game's own requests. With such parts, all
    /// players may send messages that are as long as a whole saved game.
    std::vector<MakePart> AdditionalParts = {};
  };

  /// Starts the server. Throws std::runtime_error with a message for the operator if it can't start.
  explicit Host(const Settings& settings);
  /// Tells all clients that the server stops, and writes everything that has been confirmed to them.
  ~Host() override;

  static std::filesystem::path DatabaseIn(const std::filesystem::path& folder) { return folder / "server.sqlite"; }
  /// Opens the database that the settings name. Throws DatabaseError.
  static std::unique_ptr<Database> OpenDatabase(const Settings& settings);

  uint16_t Port() const { return sockets->Port(); }
  /// The fingerprint of the server's certificate, by which clients can recognise the server.
  const std::string& Mark() const { return mark; }
  /// The host name in the server's certificate. It is empty for a self-signed certificate: then players need the
  /// fingerprint.
  const std::string& Name() const { return name; }

private:
  int64_t Now() override;
  int64_t SteadyNow() override;
  std::string RandomBytes(size_t count) override;
  void HashPassword(std::string password, std::function<void(std::string hash)> handler) override;
  void CheckPassword(std::string password, std::string hash, std::function<void(bool right)> handler) override;
  void Compute(std::function<bool()> task, std::function<void(bool result)> handler) override;
  std::string PrivacyPolicy() override { return privacyPolicy; }
  std::string OffensiveWords() override { return offensiveWords; }
  bool SendsMail() override { return mailer != nullptr; }
  void SendMail(Mail mail) override { mailer->Send(std::move(mail)); }
  void Admit(ConnectionId connection, bool sendsGames) override {
    sockets->Admit(connection, sendsGames || allPlayersSendGames);
  }
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) override;
  void Close(ConnectionId connection) override { sockets->Close(connection); }

  /// Runs `task` on one of the workers, and then the handler with its result on the server's thread. If `task` throws,
  /// the handler is destroyed on the server's thread without being called.
  template <typename Result>
  void runOn(Workers& workers, std::function<Result()> task, std::function<void(Result)> handler);
  /// Adds a task for the server's thread. Any thread may call it.
  void post(std::function<void()> task);
  void runServer();
  void runStorage();

  /// Guards the members up to isStorageStopping.
  std::mutex mutex;
  std::condition_variable serverWakeUp;
  std::vector<std::function<void()>> tasks;
  std::condition_variable storageWakeUp;
  bool hasStorageWork = false;
  bool isServerStopping = false;
  bool isStorageStopping = false;

  std::string mark;
  std::string name;
  std::optional<FolderLock> lock;
  std::string privacyPolicy;
  std::string offensiveWords;
  const bool allPlayersSendGames;
  std::unique_ptr<Storage> storage;
  std::unique_ptr<Server> server;
  std::unique_ptr<Listener> listener;
  std::unique_ptr<engine::WebSocketServer> sockets;
  std::unique_ptr<Workers> passwordWorkers;
  std::unique_ptr<Workers> computeWorkers;
  std::unique_ptr<Mailer> mailer;
  std::thread storageThread;
  std::thread serverThread;
};

}  // namespace game::online
