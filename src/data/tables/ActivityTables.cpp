/*
 * Instantiates the table wrapper explicitly for the row types of the activity tables, so that the
 * template's member definitions are compiled here and other units can link to them.
 */
#include "data/tables/ActivityTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<SigninData>;
template class TableWrapper<TurntableData>;
template class TableWrapper<TimeTurntableData>;
template class TableWrapper<CampTurntableData>;
template class TableWrapper<GoldFingerData>;
template class TableWrapper<RandomShop>;
template class TableWrapper<VipData>;
template class TableWrapper<VIPIconData>;
template class TableWrapper<VIPIconRechargeData>;
template class TableWrapper<InvestPlanTab>;
template class TableWrapper<InvestPlanTaskTab>;
