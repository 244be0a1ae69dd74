/*
 * Each action passes the pet's id, and for training a type as well, from the call to the pet
 * rules, which do the work.
 */
#include "server/rules/Pets.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"

namespace quenbrook::server {

void buyPet(Call& call)
{
    sellPet(call, call.number("id"));
}

void trainPet(Call& call)
{
    startTraining(call, call.number("id"), call.number("type"));
}

void hurryPet(Call& call)
{
    endTraining(call, call.number("id"), call.number("type"));
}

void callPetBack(Call& call)
{
    breakOffTraining(call, call.number("id"), call.number("type"));
}

}
