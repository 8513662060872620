#pragma once
#include "platform/base/Fields.h"

// Base of all table rows. Rows are found by their _id; if a row also has an ID, both are equal. Names and descriptions are ids of
// language texts, pictures and models are asset paths.
struct Tid {
    FIELDS(Tid, void, _id)
    int _id = 0;
};
