#include "server/store/AccountTable.h"

#include "server/store/Secrets.h"

namespace quenbrook::server {

namespace {

std::optional<int64_t> onlyNumber(Rows found)
{
    return found.next() ? std::optional(found.number(0)) : std::nullopt;
}

std::string hashOfUsed(std::string_view typed, int64_t guest)
{
    return hashOfSecret(asTypedSecret(typed) + " of " + std::to_string(guest));
}

}

AccountTable::AccountTable(Database& database)
    : selectPlayer(database.prepare("SELECT player FROM moved_guests WHERE guest = ?")),
      insertMoved(database.prepare("INSERT OR REPLACE INTO moved_guests VALUES (?, ?)")),
      selectOwner(database.prepare("SELECT player FROM outside_accounts WHERE network = ? AND uid = ?")),
      insertAccount(database.prepare("INSERT OR REPLACE INTO outside_accounts VALUES (?, ?, ?)")),
      insertCode(database.prepare("INSERT OR REPLACE INTO device_codes VALUES (?, ?, ?)")),
      selectCode(database.prepare("SELECT player FROM device_codes WHERE code IN (?, ?) AND end > ?")),
      updateCode(database.prepare("UPDATE device_codes SET code = ? WHERE player = ?"))
{
}

int64_t AccountTable::playerOf(int64_t guest)
{
    return onlyNumber(selectPlayer.run(guest)).value_or(guest);
}

void AccountTable::moveGuest(int64_t guest, int64_t player)
{
    insertMoved.execute(guest, player);
}

std::optional<int64_t> AccountTable::ownerOf(std::string_view network, std::string_view uid)
{
    return onlyNumber(selectOwner.run(network, uid));
}

void AccountTable::link(std::string_view network, std::string_view uid, int64_t player)
{
    insertAccount.execute(network, uid, player);
}

std::string AccountTable::newCode(int64_t player, int64_t end)
{
    const std::string code = newTypedSecret();
    insertCode.execute(player, hashOfSecret(code), end);
    return code;
}

std::optional<int64_t> AccountTable::playerOfCode(std::string_view typed, int64_t guest, int64_t now)
{
    return onlyNumber(selectCode.run(hashOfSecret(asTypedSecret(typed)), hashOfUsed(typed, guest), now));
}

void AccountTable::useCode(int64_t player, std::string_view typed, int64_t guest)
{
    updateCode.execute(hashOfUsed(typed, guest), player);
}

}
