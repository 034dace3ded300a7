#include "game/online/server/accounts/Mails.h"

#include <fmt/chrono.h>

#include <algorithm>
#include <ctime>
#include <iterator>

#include "game/foundation/EnumNames.h"
#include "game/online/protocol/RoomOptions.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Names.h"
#include "game/online/server/rooms/RoomTable.h"

namespace game::online {

namespace {

struct Text {
  std::string_view Language;
  const char* Subject;
  /// The text of the mail. {0} stands for the receiver's e-mail address, which he can use as a name at the sign-in, and
  /// {1} for the new password.
  const char* Body;
  const char* TurnSubject;
  const char* TurnBody;
  const char* Until;
};

constexpr Text Texts[] = {
    {"English", "Your new password",
     "You can sign in to Tolvarine with this new password:\n\n"
     "    Name: {0}\n    Password: {1}\n\n"
     "It works for one day. Once you have used it, it replaces your old password. Then choose another one in your "
     "account, so that nobody can sign in with this mail. "
     "If you did not ask for it, there is nothing you need to do.\n",
     "It’s your turn",
     "The others in one of your games of Tolvarine are waiting for your move.\n\nYou can turn these mails off in your "
     "account.\n",
     "until {0}"},
    {"Polish", "Twoje nowe hasło",
     "Możesz zalogować się do Tolvarine tym nowym hasłem:\n\n"
     "    Nazwa: {0}\n    Hasło: {1}\n\n"
     "Działa przez jeden dzień. Gdy go użyjesz, zastąpi stare hasło. Ustaw wtedy inne na swoim koncie, aby nikt nie "
     "mógł zalogować się za pomocą tej wiadomości. "
     "Jeśli ta prośba nie pochodzi od ciebie, nie musisz nic robić.\n",
     "Twój ruch",
     "Inni gracze w jednej z twoich rozgrywek Tolvarine czekają na twój ruch.\n\nTe wiadomości możesz wyłączyć na "
     "swoim koncie.\n",
     "do {0}"},
    {"French", "Votre nouveau mot de passe",
     "Vous pouvez vous connecter à Tolvarine avec ce nouveau mot de passe :\n\n"
     "    Nom : {0}\n    Mot de passe : {1}\n\n"
     "Il est valable un jour. Dès que vous l’utilisez, il remplace l’ancien. Choisissez-en alors un autre dans votre "
     "compte, pour que personne ne puisse se connecter avec cet e-mail. "
     "Si vous n’avez rien demandé, vous n’avez rien à faire.\n",
     "C’est à vous",
     "Dans l’une de vos parties de Tolvarine, les autres attendent votre coup.\n\nVous pouvez désactiver ces e-mails "
     "dans votre compte.\n",
     "avant {0}"},
    {"German", "Dein neues Passwort",
     "Du kannst dich mit diesem neuen Passwort bei Tolvarine anmelden:\n\n"
     "    Name: {0}\n    Passwort: {1}\n\n"
     "Es gilt einen Tag lang. Sobald du es benutzt, ersetzt es dein altes. Wähle dann in deinem Konto ein anderes, "
     "damit sich niemand mit dieser Mail anmelden kann. "
     "Wenn du keines angefordert hast, brauchst du nichts zu tun.\n",
     "Du bist am Zug",
     "In einem deiner Spiele von Tolvarine warten die anderen auf deinen Zug.\n\nDiese Mails kannst du in deinem Konto "
     "abschalten.\n",
     "bis {0}"},
    {"Dutch", "Je nieuwe wachtwoord",
     "Je kunt je bij Tolvarine aanmelden met dit nieuwe wachtwoord:\n\n"
     "    Naam: {0}\n    Wachtwoord: {1}\n\n"
     "Het werkt één dag. Zodra je het gebruikt, vervangt het je oude. Kies dan in je account een ander, zodat niemand "
     "zich met deze mail kan aanmelden. "
     "Als je er niet om hebt gevraagd, hoef je niets te doen.\n",
     "Jij bent aan de beurt",
     "In een van je spellen Tolvarine wachten de anderen op jouw zet.\n\nJe kunt deze mails uitzetten in je "
     "account.\n",
     "tot {0}"},
    {"Russian", "Ваш новый пароль",
     "Вы можете войти в Tolvarine с этим новым паролем:\n\n"
     "    Имя: {0}\n    Пароль: {1}\n\n"
     "Он действует один день. Как только вы его используете, он заменит старый. Затем задайте другой в своей учётной "
     "записи, чтобы никто не смог войти с помощью этого письма. "
     "Если вы его не запрашивали, ничего делать не нужно.\n",
     "Ваш ход",
     "В одной из ваших партий Tolvarine ждут вашего хода.\n\nЭти письма можно отключить в вашей учётной записи.\n",
     "до {0}"},
    {"Portuguese", "Sua nova senha",
     "Você pode entrar no Tolvarine com esta nova senha:\n\n"
     "    Nome: {0}\n    Senha: {1}\n\n"
     "Ela vale por um dia. Assim que você a usar, ela substitui a antiga. Escolha então outra na sua conta, para que "
     "ninguém possa entrar com este e-mail. "
     "Se você não a pediu, não precisa fazer nada.\n",
     "É a sua vez",
     "Em uma das suas partidas de Tolvarine, os outros esperam a sua jogada.\n\nVocê pode desativar estes e-mails na "
     "sua conta.\n",
     "até {0}"},
    {"Italian", "La tua nuova password",
     "Puoi accedere a Tolvarine con questa nuova password:\n\n"
     "    Nome: {0}\n    Password: {1}\n\n"
     "Vale per un giorno. Appena la usi, sostituisce quella vecchia. Scegline poi un’altra nel tuo account, così "
     "nessuno potrà accedere con questa e-mail. "
     "Se non l’hai chiesta, non devi fare nulla.\n",
     "Tocca a te",
     "In una delle tue partite di Tolvarine gli altri aspettano la tua mossa.\n\nPuoi disattivare queste e-mail nel "
     "tuo account.\n",
     "entro {0}"},
    {"Spanish", "Tu nueva contraseña",
     "Puedes iniciar sesión en Tolvarine con esta nueva contraseña:\n\n"
     "    Nombre: {0}\n    Contraseña: {1}\n\n"
     "Sirve durante un día. En cuanto la uses, sustituye a la antigua. Elige entonces otra en tu cuenta, para que "
     "nadie pueda iniciar sesión con este correo. "
     "Si no la has pedido, no tienes que hacer nada.\n",
     "Es tu turno",
     "En una de tus partidas de Tolvarine, los demás esperan tu jugada.\n\nPuedes desactivar estos correos en tu "
     "cuenta.\n",
     "hasta {0}"},
    {"Finnish", "Uusi salasanasi",
     "Voit kirjautua Tolvarineen tällä uudella salasanalla:\n\n"
     "    Nimi: {0}\n    Salasana: {1}\n\n"
     "Se toimii yhden päivän. Kun käytät sitä, se korvaa vanhan salasanasi. Valitse sitten tililläsi toinen, jotta "
     "kukaan ei voi kirjautua tämän viestin avulla. "
     "Jos et pyytänyt sitä, sinun ei tarvitse tehdä mitään.\n",
     "Sinun vuorosi",
     "Muut odottavat siirtoasi yhdessä Tolvarine-pelissäsi.\n\nVoit poistaa nämä viestit käytöstä tililläsi.\n",
     "{0} asti"},
    {"Japanese", "新しいパスワード",
     "次の新しいパスワードで Tolvarine にログインできます。\n\n"
     "    名前: {0}\n    パスワード: {1}\n\n"
     "有効期間は1日です。一度使うと、古いパスワードと置き換わります。"
     "その後、このメールを見た人がログインできないように、アカウントで別のパスワードを設定してください。"
     "心当たりがない場合は、何もする必要はありません。\n",
     "あなたの番です",
     "参加中の Tolvarine "
     "のゲームで、ほかのプレイヤーがあなたの手番を待っています。\n\nこのメールはアカウントの設定で停止できます。\n",
     "{0}まで"},
    {"Korean", "새 비밀번호",
     "다음 새 비밀번호로 Tolvarine에 로그인할 수 있습니다.\n\n"
     "    이름: {0}\n    비밀번호: {1}\n\n"
     "하루 동안 사용할 수 있습니다. 한 번 사용하면 이전 비밀번호를 대체합니다. "
     "그런 다음 이 메일로 다른 사람이 로그인하지 못하도록 계정에서 다른 비밀번호로 바꿔 주세요. "
     "요청한 적이 없다면 아무것도 하지 않으셔도 됩니다.\n",
     "내 차례입니다",
     "참여 중인 Tolvarine 게임에서 다른 플레이어들이 회원님의 차례를 기다리고 있습니다.\n\n이 메일은 계정 설정에서 끌 "
     "수 "
     "있습니다.\n",
     "{0}까지"},
    {"Chinese-Simplified", "您的新密码",
     "您可以用这个新密码登录 Tolvarine：\n\n"
     "    用户名：{0}\n    密码：{1}\n\n"
     "新密码一天内有效。使用后，它将取代旧密码。之后请在您的账号中另设一个密码，以免他人凭这封邮件登录。"
     "如果不是您本人申请的，无需进行任何操作。\n",
     "轮到您了", "在您的一局 Tolvarine 游戏中，其他玩家正在等您行动。\n\n您可以在账号设置中关闭这些邮件。\n",
     "{0}截止"},
    {"Chinese-Traditional", "您的新密碼",
     "您可以用這個新密碼登入 Tolvarine：\n\n"
     "    使用者名稱：{0}\n    密碼：{1}\n\n"
     "新密碼一天內有效。使用後，它將取代舊密碼。之後請在您的帳號中另設一個密碼，以免他人憑這封郵件登入。"
     "如果不是您本人申請的，無需進行任何操作。\n",
     "輪到您了", "在您的一局 Tolvarine 遊戲中，其他玩家正在等您行動。\n\n您可以在帳號設定中關閉這些郵件。\n",
     "{0}截止"},
};

/// Returns the board's name, which is the same in all languages.
std::string_view nameOfBoard(MapName map) {
  switch (map) {
    case MapName::DivoziduRevorav:
      return "Orbis Romanus";
    case MapName::Italy:
      return "Italia";
    case MapName::IoniumSmall:
      return "Ionium Minus";
    case MapName::Cyprvs:
      return "Cyprus";
    default:
      return NameOf(map);
  }
}

/// Describes a game by its board and time limit, as the player's list of games does.
std::string described(const RoomState& room, const Text& text) {
  std::string game(nameOfBoard(ReadRoomOptions(room.Properties).MapName));
  const auto until = Read<int64_t>(room.Properties, MultiplayerConsts_core::GameMoveUntilKey);
  if (until == 0) return game;
  const auto time = fmt::format("{:%Y-%m-%d %H:%M} UTC", fmt::gmtime(static_cast<std::time_t>(until / 1000)));
  return game + ", " + fmt::format(fmt::runtime(text.Until), time);
}

const Text& textIn(const std::string& language) {
  const auto* text = std::ranges::find(Texts, language, &Text::Language);
  return text == std::end(Texts) ? Texts[0] : *text;
}

constexpr int64_t Day = int64_t{24} * 60 * 60 * 1000;
constexpr const char* Count =
    "INSERT INTO mails (receiver, asked, time) SELECT $1, $2, $3 WHERE "
    "(SELECT count(*) FROM mails WHERE receiver = $1 AND asked = $2 AND time > $3 - $4 AND time <= $3) < 5 "
    "ON CONFLICT DO NOTHING";

/// Finds the receiver's address, the English name of the receiver's language, and the network of the last sign-in.
#define RECEIVER                                                                                                 \
  "SELECT email, coalesce((SELECT value FROM user_data WHERE account = id AND name = 'Language'), ''), network " \
  "FROM accounts WHERE "
constexpr const char* FindReceiver = RECEIVER "id = $1";
constexpr const char* FindCalled = RECEIVER
    "id = $1 AND email IS NOT NULL AND EXISTS "
    "(SELECT 1 FROM user_data WHERE account = id AND name = 'EmailNotification' AND value = 'True')";

/// Stores that a mail has called the user back to the room. When the user returns, this row is deleted together with
/// his row in `absences`. If the row is already there, nothing changes, and no further mail is sent.
constexpr const char* Call =
    "INSERT INTO calls (account, room) SELECT account, room FROM absences WHERE account = $1 AND room = $2 "
    "ON CONFLICT DO NOTHING";

}  // namespace

Statement CountMail(const std::string& email, bool isAskedFor, int64_t now) {
  return {Count, {MailboxKey(email), int64_t{isAskedFor}, now, Day}, true};
}

void SendRecoveryMail(Office office, const Account& account, const std::string& password) {
  office.Storage.Read({FindReceiver, {account.UserId}}, [=, email = account.Email](const Rows& rows) {
    if (rows.empty()) return;
    const auto& text = textIn(std::get<std::string>(rows[0][1]));
    office.Surroundings.SendMail({.To = email,
                                  .Subject = text.Subject,
                                  .Text = fmt::format(fmt::runtime(text.Body), email, password),
                                  .IsAskedFor = true});
  });
}

void CallToGame(Office office, const std::string& userId, const RoomState& room) {
  if (!office.Surroundings.SendsMail()) return;
  office.Storage.Read({FindCalled, {userId}}, [=, room = Summary(room)](const Rows& rows) {
    if (rows.empty()) return;
    const auto& text = textIn(std::get<std::string>(rows[0][1]));
    const Mail mail = {.To = std::get<std::string>(rows[0][0]),
                       .Subject = text.TurnSubject,
                       .Text = described(room, text) + "\n\n" + text.TurnBody};
    const auto network = std::get<int64_t>(rows[0][2]);
    office.Storage.Write({{Call, {userId, room.Name}, true}, CountMail(mail.To, false, office.Surroundings.Now())},
                         [=](WriteResult result) {
                           if (result != WriteResult::Written) return;
                           if (!office.Limits.Take(limits::CallsOfNetwork, std::to_string(network))) return;
                           office.Surroundings.SendMail(mail);
                         });
  });
}

}  // namespace game::online
