#include "battle/actor/Equipment.h"

template struct Registered<Equipment>;  // templates name it
