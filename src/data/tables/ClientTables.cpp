/*
 * Instantiates the table wrapper for the client's own tables, such as texts, windows and preloaded
 * bundles.
 */
#include "data/tables/ClientTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<LanguageData>;
template class TableWrapper<UIFormData>;
template class TableWrapper<ABData>;
template class TableWrapper<LoadingTipsData>;
template class TableWrapper<RandomNameData>;
template class TableWrapper<TestData>;
