#pragma once
#include "platform/base/Fields.h"

struct JsonData;

enum class PayType { Recharge, SmallCard, BigCard, Activity, SupreCard, InvestPlan, NewCard = 8 };

// A product that is sold for real money.
struct PayGoodItemData {
    FIELDS(PayGoodItemData, void, mDataId, mIcon, mPayType, mGoodPrice, mBaseDiamond, mVal1, mVal2, mVipExp, mChannelId,
           mGoodCode, mName)
    int mDataId = 0;
    std::string mIcon;
    int mPayType = 0;  // PayType
    float mGoodPrice = 0;
    int mBaseDiamond = 0;
    int mVal1 = 0;  // bonus of the first purchase in percent; for cards: number of days
    int mVal2 = 0;  // bonus of later purchases in percent; for cards: diamonds per day
    int mVipExp = 0, mChannelId = 0;
    std::string mGoodCode;  // product code
    int mName = 0;
};

// The receipt of a purchase that the launch server has not confirmed yet.
struct payinfo {
    FIELDS(payinfo, void, orderid, receipt)
    std::string orderid, receipt;
};

// All receipts that are stored on the device.
struct paylist {
    FIELDS(paylist, void, plist)
    std::vector<payinfo> plist;
};

// An item and its amount.
struct AwardItemData {
    FIELDS(AwardItemData, void, ItemID, ItemNum)
    int ItemID = 0, ItemNum = 0;
};

// A step of the daily recharge.
struct DailyPayData {
    FIELDS(DailyPayData, void, Name, PayNumIcon, PayNum, Drop, Valid)
    std::string Name, PayNumIcon;
    int PayNum = 0;
    std::vector<AwardItemData> Drop;
    bool Valid = false;
};

// The daily recharge: rewards for the purchases of a day, and an award for purchases on several days.
struct DailyRechargeInfo {
    FIELDS(DailyRechargeInfo, void, mCurDay, mLastDay, mCurBigDays, mCurBigTabId, mCurTabDay, mCurRealDay, mCurPayNum,
           mRemainTime, mGetState, mBigName, mBigDay, mBigItemId, mBigItemNum, mRedPoints, mRedPoint, mTabs, mCanGetBigAward)
    int mCurDay = 0, mLastDay = 0, mCurTabDay = 0, mCurRealDay = 0;
    std::int64_t mRemainTime = 0;

    // The rewards of the day.
    std::vector<DailyPayData> mTabs;  // sorted by the amount needed
    int mCurPayNum = 0;  // amount paid today
    std::vector<int> mGetState;  // by reward; 1: claimed
    std::vector<bool> mRedPoints;  // by reward; whether it can be claimed

    // The award for purchases on several days.
    int mBigDay = 0;  // number of days needed; 0: there is no award
    int mCurBigDays = 0;  // days with a purchase so far
    int mCurBigTabId = 0;
    std::string mBigName;
    int mBigItemId = 0, mBigItemNum = 0;
    bool mCanGetBigAward = false;

    bool mRedPoint = false;  // a reward or the award can be claimed

    bool Init(const JsonData& result);  // reads all members that are present; returns false if any is missing
    void RefreshData();  // updates which rewards can be claimed
};

// A reward for the total amount of purchases.
struct UnlimitChargeData {
    FIELDS(UnlimitChargeData, void, ChargeTabId, DescribeId, NeedChargeNum, CurChargeNum, AwardItemId, AwardItemNum, Status)
    int ChargeTabId = 0, DescribeId = 0, NeedChargeNum = 0, CurChargeNum = 0, AwardItemId = 0, AwardItemNum = 0;
    int Status = 0;  // 0: open, 1: reward available, 2: claimed
};

// All rewards for the total amount of purchases.
struct UnlimitChargeDatas {
    FIELDS(UnlimitChargeDatas, void, RefreshTime, ChargeList)
    std::int64_t RefreshTime = 0;
    std::vector<Shared<UnlimitChargeData>> ChargeList;

    Shared<UnlimitChargeData> UpdateData(int id, int status);  // returns the updated goal; empty if there is none with this id
    bool CheckNeedShowRedPoint() const;  // whether a reward can be claimed
};
