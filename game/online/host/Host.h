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

/// The server on this machine: its sockets, its clock, its chance, and the threads that do what takes time.
///
/// One thread decides about everything. Whatever the others have for it, they leave in a list.
class Host : public Surroundings {
public:
  struct Settings {
    /// 0 takes any that is free. Who listens at the usual one is also found at the former.
    uint16_t Port = engine::ServerAddress::UsualPort;
    /// All that the server keeps. Its mail.json says through whom mails go: see MailServer. The first line of its
    /// privacy-policy.txt is the address of a page that players accept before they sign in.
    std::filesystem::path Folder;
    /// The PostgreSQL for accounts and games, which several servers may share; empty for a file in the folder.
    std::string Database = {};
    /// What it answers besides the game's own requests. There, all players send whole games.
    std::vector<MakePart> More = {};
  };

  /// Throws std::runtime_error, which says in plain words why the server can't start.
  explicit Host(const Settings& settings);
  /// Everybody is told. What was promised to anybody is on the disk.
  ~Host() override;

  static std::filesystem::path DatabaseIn(const std::filesystem::path& folder) { return folder / "server.sqlite"; }
  /// Throws DatabaseError.
  static std::unique_ptr<Database> OpenDatabase(const Settings& settings);

  uint16_t Port() const { return sockets->Port(); }
  /// That of its certificate.
  const std::string& Mark() const { return mark; }
  /// The name under which players find it, by its certificate; empty where they need its mark.
  const std::string& Name() const { return name; }

private:
  int64_t Now() override;
  int64_t SteadyNow() override;
  std::string RandomBytes(size_t count) override;
  void HashPassword(std::string password, std::function<void(std::string hash)> handler) override;
  void CheckPassword(std::string password, std::string hash, std::function<void(bool right)> handler) override;
  void Judge(std::function<bool()> question, std::function<void(bool answer)> handler) override;
  std::string PrivacyPolicy() override { return privacyPolicy; }
  bool SendsMail() override { return mailer != nullptr; }
  void SendMail(Mail mail) override { mailer->Send(std::move(mail)); }
  void Admit(ConnectionId connection, bool sendsGames) override {
    sockets->Admit(connection, sendsGames || takesGames);
  }
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) override;
  void Close(ConnectionId connection) override { sockets->Close(connection); }

  /// The handler runs on the server's thread. Where nothing comes of the question, it is only forgotten there.
  template <typename Answer>
  void ask(Workers& workers, std::function<Answer()> question, std::function<void(Answer)> handler);
  /// Any thread may leave something for the server's one.
  void leave(std::function<void()> job);
  void decide();
  void store();

  std::mutex mutex;
  std::condition_variable left;
  std::vector<std::function<void()>> jobs;
  std::condition_variable asked;
  bool isStorageAsked = false;
  bool isStopping = false;
  bool isStorageStopping = false;

  std::string mark;
  std::string name;
  std::optional<FolderLock> lock;
  std::string privacyPolicy;
  const bool takesGames;
  std::unique_ptr<Storage> storage;
  std::unique_ptr<Server> server;
  std::unique_ptr<Listener> listener;
  std::unique_ptr<engine::WebSocketServer> sockets;
  std::unique_ptr<Workers> hashers;
  std::unique_ptr<Workers> judges;
  std::unique_ptr<Mailer> mailer;
  std::thread storing;
  std::thread deciding;
};

}  // namespace game::online
