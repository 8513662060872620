#include "battle/actor/Equipment.h"

template struct Registered<Equipment>;  // templates use this class by its name
