using Vexal.UI;

public class HB415_tagMCBossHurtValueRankInfo : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte HurtCount;
    [Many(nameof(HurtCount))] public tagHurtValue[] HurtValueList;
    [BYTE] public byte AssistHurtCount;
    [Many(nameof(AssistHurtCount))] public tagAssistHurtValue[] AssistHurtValueList;

    public class tagHurtValue
    {
        [BYTE] public byte HurtType;
        [DWORD] public uint HurtID;
        [Chars(33)] public string HurtName;
        [DWORD] public uint HurtValue, HurtValueEx;
    }

    public class tagAssistHurtValue
    {
        [DWORD] public uint PlayerID;
        [Chars(33)] public string PlayerName;
        [DWORD] public uint HurtValue, HurtValueEx;
    }
}

public class DTCB415_tagMCBossHurtValueRankInfo : DtcBasic<HB415_tagMCBossHurtValueRankInfo>
{
    public override void Done(HB415_tagMCBossHurtValueRankInfo record) => ModelCenter.Instance.GetModel<DungeonModel>().UpdateBossHurtRank(record);
}

/// <summary>The last entry time of each dungeon map.</summary>
public class HA703_tagMCFBEnterTickList : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBEnterTick[] EnterTickList;

    public class tagMCFBEnterTick
    {
        [DWORD] public uint MapID, LastEnterTick;
    }
}

public class DTCA703_tagMCFBEnterTickList : DtcBasic<HA703_tagMCFBEnterTickList>
{
    public override void Done(HA703_tagMCFBEnterTickList record) { if (record.EnterTickList is { Length: > 0 } list) ModelCenter.Instance.GetModel<DungeonModel>().UpdateEnterCoolDown(list); }
}

/// <summary>The items a collect NPC gave.</summary>
public class HA718_tagMCCollectAwardItemInfo : GameNetPackBasic
{
    [DWORD] public uint CollectNPCID;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCCollectAwardItem[] AwardItemList;

    public class tagMCCollectAwardItem
    {
        [DWORD] public uint ItemID;
        [BYTE] public byte Count, IsAuctionItem;
    }
}

public class DTCA718_tagMCCollectAwardItemInfo : DtcBasic<HA718_tagMCCollectAwardItemInfo>
{
    public static event Action<HA718_tagMCCollectAwardItemInfo>? onCollectSucc;

    public override void Done(HA718_tagMCCollectAwardItemInfo record) => Signals.RaiseEach(onCollectSucc, record);
}

/// <summary>Clear the enter cool-down of a dungeon map.</summary>
[Wrapped(0x03FE)]
public class CA210_tagCMClearFBCD : GameNetPackBasic
{
    [DWORD] public uint MapID;
}

/// <summary>How many inspirations the hero has bought in the current dungeon, per currency type paid.</summary>
public class HA30A_tagMCFBEncourageInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBEncourageCnt[] InfoList;

    public class tagMCFBEncourageCnt
    {
        [BYTE] public byte MoneyType, EncourageCnt;
    }
}

public class DTCA30A_tagMCFBEncourageInfo : DtcBasic<HA30A_tagMCFBEncourageInfo>
{
    public override void Done(HA30A_tagMCFBEncourageInfo record)
    {
        foreach (var bought in record.InfoList ?? []) ModelCenter.Instance.GetModel<DungeonModel>().UpdateInspireLevel(bought.MoneyType, bought.EncourageCnt);
    }
}

public class HA320_tagMCPlayerFBInfoData : GameNetPackBasic
{
    [BYTE] public byte FBDataCnt;
    [Many(nameof(FBDataCnt))] public tagMCFBInfo[] FBDataList;

    public class tagMCFBInfo
    {
        [DWORD] public uint FBID;
        [WORD] public ushort EnterCnt, RecoverCnt, ItemAddCnt;
        [BYTE] public byte PassGradeCnt;
        [DWORD(nameof(PassGradeCnt))] public uint[] PassGrade;
    }
}

public class DTCA320_tagMCPlayerFBInfoData : DtcBasic<HA320_tagMCPlayerFBInfoData>
{
    public override void Done(HA320_tagMCPlayerFBInfoData record) => ModelCenter.Instance.GetModel<DungeonModel>().UpdateRecords(record.FBDataList ?? []);
}

/// <summary>Per NPC id, how many times the hero has attacked (fought) it.</summary>
public class HA325_tagMCNPCAttackCountInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagNPCAttackCount[] NPCAttackCountList;

    public class tagNPCAttackCount
    {
        [DWORD] public uint NPCID;
        [BYTE] public byte AttackCount;
    }
}

public class DTCA325_tagMCNPCAttackCountInfo : DtcBasic<HA325_tagMCNPCAttackCountInfo>
{
    public override void Done(HA325_tagMCNPCAttackCountInfo record) => ModelCenter.Instance.GetModel<DungeonModel>().UpdateDungeonAttackNpcInfo(record);
}

/// <summary>Per collectable NPC id, how many times the hero has collected it.</summary>
public class HA326_tagMCNPCIDCollectionCntInfo : GameNetPackBasic
{
    [BYTE] public byte CollNPCCnt;
    [Many(nameof(CollNPCCnt))] public tagNPCCollCnt[] NPCCollCntList;

    public class tagNPCCollCnt
    {
        [DWORD] public uint NPCID;
        [BYTE] public byte CollectionCnt;
    }
}

public class DTCA326_tagMCNPCIDCollectionCntInfo : DtcBasic<HA326_tagMCNPCIDCollectionCntInfo>
{
    public override void Done(HA326_tagMCNPCIDCollectionCntInfo record)
    {
        var boss = ModelCenter.Instance.GetModel<CrossServerBossModel>();
        var found = record.NPCCollCntList ?? [];
        int big = found.Where(one => one.NPCID == boss.bigBoxNpcId).Sum(static one => one.CollectionCnt);
        int small = found.Where(one => one.NPCID == boss.smallBoxNpcId).Sum(static one => one.CollectionCnt);
        ModelCenter.Instance.GetModel<DungeonModel>().UpdateDungeonCollectNpcInfo(record);
        boss.bigBoxCollectCount = big;
        boss.smallBoxCollectCount = small;
    }
}

/// <summary>Entries bought per dungeon data map id.</summary>
public class HA3BD_tagMCBuyEnterInfo : GameNetPackBasic
{
    [BYTE] public byte FBCount;
    [Many(nameof(FBCount))] public tagMCBuyInfo[] FBInfo;

    public class tagMCBuyInfo
    {
        [DWORD] public uint FBID;
        [BYTE] public byte BuyCount;
    }
}

public class DTCA3BD_tagMCBuyEnterInfo : DtcBasic<HA3BD_tagMCBuyEnterInfo>
{
    public override void Done(HA3BD_tagMCBuyEnterInfo record) { if (record.FBInfo is { Length: > 0 } bought) ModelCenter.Instance.GetModel<DungeonModel>().UpdateRecords(bought); }
}

[Wrapped(0x03FE)]
public class CA505_tagCMBeginFBWipeOut : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort LineID;
    [BYTE] public byte Cnt, IsFinish;
    [DWORD] public uint DataEx;
}

/// <summary>The dungeon's data map id.</summary>
[Wrapped(0x03FE)]
public class CA575_tagCMBuyEnterCount : GameNetPackBasic
{
    [DWORD] public uint FBID;
}

public class HB001_tagGCAssistInfoList : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagAssistInfo[] AssistInfoList;

    public class tagAssistInfo
    {
        [Chars(40)] public string AssistGUID;
        [DWORD] public uint PlayerID;
        [Chars(33)] public string PlayerName;
        [BYTE] public byte Job;
        [WORD] public ushort LV;
        [BYTE] public byte RealmLV;
        [DWORD] public uint MapID, LineID, NPCID;
        [WORD] public ushort ExDataLen;
        [Chars(nameof(ExDataLen))] public string ExData;
    }
}

public class DTCB001_tagGCAssistInfoList : DtcBasic<HB001_tagGCAssistInfoList>
{
    public override void Done(HB001_tagGCAssistInfoList record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdateAssistInfoByPack(record);
}

/// <summary>The assist call that is gone.</summary>
public class HB002_tagGCClearAssist : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

public class DTCB002_tagGCClearAssist : DtcBasic<HB002_tagGCClearAssist>
{
    public override void Done(HB002_tagGCClearAssist record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().DelAssistInfoByPack(record);
}

/// <summary>The assist call the hero is now taking part in.</summary>
public class HB003_tagGCAssistingInfo : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

public class DTCB003_tagGCAssistingInfo : DtcBasic<HB003_tagGCAssistingInfo>
{
    public override void Done(HB003_tagGCAssistingInfo record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnAssisting(record);
}

/// <summary>Preview of using a thanks-gift item.</summary>
public class HB004_tagGCUseAssistThanksGiftPreview : GameNetPackBasic
{
    [DWORD] public uint ItemID, MapID, LineID, NPCID;
    [WORD] public ushort ExDataLen;
    [Chars(nameof(ExDataLen))] public string ExData;
    [BYTE] public byte AssistPlayerCount;
    [Many(nameof(AssistPlayerCount))] public tagAssistPlayer[] AssistPlayerList;

    public class tagAssistPlayer
    {
        [DWORD] public uint PlayerID;
        [Chars(33)] public string PlayerName;
        [BYTE] public byte Job;
        [WORD] public ushort LV;
        [BYTE] public byte RealmLV;
    }
}

public class DTCB004_tagGCUseAssistThanksGiftPreview : DtcBasic<HB004_tagGCUseAssistThanksGiftPreview>
{
    public override void Done(HB004_tagGCUseAssistThanksGiftPreview record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnUseAssistThanksGiftPreview(record);
}

/// <summary>Preview of a thanks gift waiting for the hero.</summary>
public class HB005_tagGCGetAssistThanksGiftPreview : GameNetPackBasic
{
    [DWORD] public uint ItemID, PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte Job;
    [WORD] public ushort LV;
    [BYTE] public byte RealmLV;
    [DWORD] public uint MapID, LineID, NPCID;
    [WORD] public ushort ExDataLen;
    [Chars(nameof(ExDataLen))] public string ExData;
    [Chars(19)] public string TimeStr;
    [BYTE] public byte ExtraAward;
}

public class DTCB005_tagGCGetAssistThanksGiftPreview : DtcBasic<HB005_tagGCGetAssistThanksGiftPreview>
{
    public override void Done(HB005_tagGCGetAssistThanksGiftPreview record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnGetAssistThanksGiftPreview(record);
}

/// <summary>Number of thanks gifts the hero can collect.</summary>
public class HB006_tagGCCanGetAssistThanksGiftCount : GameNetPackBasic
{
    [BYTE] public byte CanGetCount;
}

public class DTCB006_tagGCCanGetAssistThanksGiftCount : DtcBasic<HB006_tagGCCanGetAssistThanksGiftCount>
{
    public override void Done(HB006_tagGCCanGetAssistThanksGiftCount record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnGetAssistThanksGiftCount(record);
}

/// <summary>Assist coins earned today and the social-money amount.</summary>
public class HB007_tagMCTodayAssistMoneyInfo : GameNetPackBasic
{
    [WORD] public ushort TodayAssistMoney, SocialMoney;
}

public class DTCB007_tagMCTodayAssistMoneyInfo : DtcBasic<HB007_tagMCTodayAssistMoneyInfo>
{
    public override void Done(HB007_tagMCTodayAssistMoneyInfo record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnTodayAssistMoneyInfo(record);
}

/// <summary>End of the hero's assist.</summary>
public class HB008_tagGCAssistOver : GameNetPackBasic
{
    [BYTE] public byte IsTagPlayerReason, ReasonLen;
    [Chars(nameof(ReasonLen))] public string Reason;
    [Chars(40)] public string AssistGUID;
}

public class DTCB008_tagGCAssistOver : DtcBasic<HB008_tagGCAssistOver>
{
    public override void Done(HB008_tagGCAssistOver record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().OnAssistOver(record);
}

public class HB205_tagMCHelpBattleCheckInResult : GameNetPackBasic
{
    [BYTE] public byte IsOK, IsLogin;
}

public class DTCB205_tagMCHelpBattleCheckInResult : DtcBasic<HB205_tagMCHelpBattleCheckInResult>
{
    public override void Done(HB205_tagMCHelpBattleCheckInResult record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdateAssistCheckInResult(record);
}

/// <summary>The candidates the hero may call, with the refreshes used.</summary>
public class HB207_tagMCHelpBattleList : GameNetPackBasic
{
    [BYTE] public byte RefreshCount, HelpCount;
    [Many(nameof(HelpCount))] public tagHelpPlayer[] HelpPlayerList;

    public class tagHelpPlayer
    {
        [DWORD] public uint ObjID, PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort LV;
        [BYTE] public byte Job;
        [WORD] public ushort RealmLV;
        [DWORD] public uint FightPower;
        [BYTE] public byte Relation, IsNeedGold;
    }
}

public class DTCB207_tagMCHelpBattleList : DtcBasic<HB207_tagMCHelpBattleList>
{
    public override void Done(HB207_tagMCHelpBattleList record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdateAssistList(record);
}

/// <summary>Result of one assist the hero gave.</summary>
public class HB208_tagMCAddXianyuanCoinMsg : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [BYTE] public byte FuncLineID, Relation, RelationCoinAdd;
    [WORD] public ushort XianyuanCoinAdd;
    [BYTE] public byte Reason;
    [DWORD] public uint CallPlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string CallPlayerName;
    [BYTE] public byte IsSweep;
}

public class DTCB208_tagMCAddXianyuanCoinMsg : DtcBasic<HB208_tagMCAddXianyuanCoinMsg>
{
    public override void Done(HB208_tagMCAddXianyuanCoinMsg record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdateAssistResultNotify(record);
}

public class HB211_tagMCHelpBattleRecordList : GameNetPackBasic
{
    [WORD] public ushort RecordCount;
    [Many(nameof(RecordCount))] public tagRecord[] RecordList;

    public class tagRecord
    {
        [DWORD] public uint CallPlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string CallPlayerName;
        [DWORD] public uint MapID;
        [BYTE] public byte FuncLineID;
        [WORD] public ushort XianyuanCoinAdd;
        [BYTE] public byte Relation, VIPLV;
        [Chars(19)] public string HelpTime;
    }
}

public class DTCB211_tagMCHelpBattleRecordList : DtcBasic<HB211_tagMCHelpBattleRecordList>
{
    public override void Done(HB211_tagMCHelpBattleRecordList record) => ModelCenter.Instance.GetModel<DungeonAssistModel>().UpdateAssistResultNotify(record);
}

/// <summary>Ask for assists against a boss.</summary>
[Wrapped(0x03FE)]
public class CB010_tagCMRequestAssistBoss : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
}

/// <summary>Ask for assists in a team dungeon.</summary>
[Wrapped(0x03FE)]
public class CB011_tagCMRequestAssistTeamFB : GameNetPackBasic
{
    [WORD] public ushort MapID, LineID;
}

/// <summary>Join an assist call.</summary>
[Wrapped(0x1801)]
public class CB012_tagCGStartAssistBoss : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

/// <summary>Leave the current assist.</summary>
[Wrapped(0x1801)]
public class CB013_tagCGCancelAssistBoss : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

/// <summary>Collect a thanks gift.</summary>
[Wrapped(0x1801)]
public class CB015_tagCGGetAssistThanksGift : GameNetPackBasic
{
    [BYTE] public byte IsPreview;
}

/// <summary>Register for help battle.</summary>
[Wrapped(0x03FE)] public class CB105_tagCMHelpBattleCheckIn : GameNetPackBasic;

/// <summary>Call one candidate, or all at once.</summary>
[Wrapped(0x03FE)]
public class CB106_tagCMHelpBattleCall : GameNetPackBasic
{
    [BYTE] public byte IsOneKeyCall;
    [DWORD] public uint PlayerID;
    [BYTE] public byte IsGoldCall;
}

/// <summary>Refresh the candidate list.</summary>
[Wrapped(0x03FE)] public class CB107_tagCMHelpBattleRefresh : GameNetPackBasic;

public class HB204_tagMCIceLodeInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] LineList;
    [DWORD] public uint AwardRecord;
    [BYTE] public byte HasSweep;
    [WORD] public ushort DayLV;
}

public class DTCB204_tagMCIceLodeInfo : DtcBasic<HB204_tagMCIceLodeInfo>
{
    public override void Done(HB204_tagMCIceLodeInfo record) => ModelCenter.Instance.GetModel<IceCrystalVeinModel>().IceLodeInfo(record);
}

/// <summary>Per dungeon (data map id).</summary>
public class HB209_tagMCFBCntRegainRemainTime : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [DWORD] public uint DataMapID, RemainTime;
        [BYTE] public byte RegainCnt;
    }
}

public class DTCB209_tagMCFBCntRegainRemainTime : DtcBasic<HB209_tagMCFBCntRegainRemainTime>
{
    public override void Done(HB209_tagMCFBCntRegainRemainTime record) => ModelCenter.Instance.GetModel<DungeonModel>().UpdateCountRemaintime(record);
}

public class HB215_tagMCFBBuyBuffInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCFBBuyBuffTime[] InfoList;

    public class tagMCFBBuyBuffTime
    {
        [DWORD] public uint MapID;
        [WORD] public ushort MoneyCnt;
        [DWORD] public uint BuyTime;
    }
}

public class DTCB215_tagMCFBBuyBuffInfo : DtcBasic<HB215_tagMCFBBuyBuffInfo>
{
    public override void Done(HB215_tagMCFBBuyBuffInfo record) => ModelCenter.Instance.GetModel<DungeonUseBuffModel>().ReceivePackage(record);
}

/// <summary>The hero leaves his dungeon.</summary>
public class C0310_tagCExitFB : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0321_tagCEnterFbGameEvent : GameNetPackBasic
{
    [WORD] public ushort MapID, LineID;
}

/// <summary>An action inside the current dungeon.</summary>
[Wrapped(0x03FE)]
public class CA508_tagCMDoFBAction : GameNetPackBasic
{
    [BYTE] public byte ActionType;
    [DWORD] public uint ActionInfo;
}

public class HA908_tagGCRealmFBHelpInfo : GameNetPackBasic
{
    [Chars(33)] public string PlayerName;
    [DWORD] public uint PlayerID;
    [BYTE] public byte RealmLV, Job, JobRank, AtkAdd;
}

public class DTCA908_tagGCRealmFBHelpInfo : DtcBasic;

public class HB214_tagMCCuntomFBPrizeInfo : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
    [BYTE] public byte PrizeItemCount;
    [DWORD(nameof(PrizeItemCount))] public uint[] PrizeItemIDList;
}

public class DTCB214_tagMCCuntomFBPrizeInfo : DtcBasic;

[Wrapped(0x03FE)]
public class CB101_tagCMClientEndFB : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort LineID;
    [DWORD] public uint Data1, Data2;
}

/// <summary>Buy the dungeon buff of that price in that dungeon.</summary>
[Wrapped(0x03FE)]
public class CB10A_tagCMFBBuyBuff : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort MoneyCnt;
}
