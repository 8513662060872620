#pragma once
#include "platform/base/Fields.h"

// A row of a table. Names and descriptions in rows are ids of language texts; pictures and models are paths of assets.
// Rows are found by _id; where a row has an ID too, both are equal.
struct Tid {
    FIELDS(Tid, void, _id)
    int _id = 0;
};
