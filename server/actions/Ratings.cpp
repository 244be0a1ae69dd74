/*
 * Shows the boards and pays their prizes: a `topid` above zero picks one board, anything else
 * brings the general answer.
 */
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/rules/WeekBoards.h"

namespace quenbrook::server {

void showBoard(Call& call)
{
    if (const int board = call.number("topid"); board > 0)
        tellBoard(call, board);
    else
        tellBoards(call);
}

void claimPlace(Call& call)
{
    payPlace(call, call.number("topid"));
}

void claimLegend(Call& call)
{
    payLegend(call);
}

}
