using Vexal.UI;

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
    public override void Done(HB001_tagGCAssistInfoList record) => DungeonAssistModel.Instance.UpdateAssistInfoByPack(record);
}

/// <summary>A call for help was withdrawn or has ended.</summary>
public class HB002_tagGCClearAssist : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

public class DTCB002_tagGCClearAssist : DtcBasic<HB002_tagGCClearAssist>
{
    public override void Done(HB002_tagGCClearAssist record) => DungeonAssistModel.Instance.DelAssistInfoByPack(record);
}

/// <summary>The assist call the hero is now taking part in.</summary>
public class HB003_tagGCAssistingInfo : GameNetPackBasic
{
    [Chars(40)] public string AssistGUID;
}

public class DTCB003_tagGCAssistingInfo : DtcBasic<HB003_tagGCAssistingInfo>
{
    public override void Done(HB003_tagGCAssistingInfo record) => DungeonAssistModel.Instance.OnAssisting(record);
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
    public override void Done(HB004_tagGCUseAssistThanksGiftPreview record) => DungeonAssistModel.Instance.OnUseAssistThanksGiftPreview(record);
}

/// <summary>Preview of a thanks gift that the hero can collect.</summary>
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
    public override void Done(HB005_tagGCGetAssistThanksGiftPreview record) => DungeonAssistModel.Instance.OnGetAssistThanksGiftPreview(record);
}

/// <summary>Number of thanks gifts the hero can collect.</summary>
public class HB006_tagGCCanGetAssistThanksGiftCount : GameNetPackBasic
{
    [BYTE] public byte CanGetCount;
}

public class DTCB006_tagGCCanGetAssistThanksGiftCount : DtcBasic<HB006_tagGCCanGetAssistThanksGiftCount>
{
    public override void Done(HB006_tagGCCanGetAssistThanksGiftCount record) => DungeonAssistModel.Instance.OnGetAssistThanksGiftCount(record);
}

/// <summary>Assist coins earned today and the social-money amount.</summary>
public class HB007_tagMCTodayAssistMoneyInfo : GameNetPackBasic
{
    [WORD] public ushort TodayAssistMoney, SocialMoney;
}

public class DTCB007_tagMCTodayAssistMoneyInfo : DtcBasic<HB007_tagMCTodayAssistMoneyInfo>
{
    public override void Done(HB007_tagMCTodayAssistMoneyInfo record) => DungeonAssistModel.Instance.OnTodayAssistMoneyInfo(record);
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
    public override void Done(HB008_tagGCAssistOver record) => DungeonAssistModel.Instance.OnAssistOver(record);
}

public class HB205_tagMCHelpBattleCheckInResult : GameNetPackBasic
{
    [BYTE] public byte IsOK, IsLogin;
}

public class DTCB205_tagMCHelpBattleCheckInResult : DtcBasic<HB205_tagMCHelpBattleCheckInResult>
{
    public override void Done(HB205_tagMCHelpBattleCheckInResult record) => DungeonAssistModel.Instance.UpdateAssistCheckInResult(record);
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
    public override void Done(HB207_tagMCHelpBattleList record) => DungeonAssistModel.Instance.UpdateAssistList(record);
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
    public override void Done(HB208_tagMCAddXianyuanCoinMsg record) => DungeonAssistModel.Instance.UpdateAssistResultNotify(record);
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
    public override void Done(HB211_tagMCHelpBattleRecordList record) => DungeonAssistModel.Instance.UpdateAssistResultNotify(record);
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

/// <summary>
/// A helper whom the hero called has appeared in the dungeon. The helper looks like the player <c>PlayerID</c> and has that player's job.
/// </summary>
public class HB206_tagMCHelpBattleCallResult : GameNetPackBasic
{
    [DWORD] public uint ObjID, PlayerID;
    [BYTE] public byte Job;
}

/// <summary>Stores on the device which player each helper looks like, so that the helper looks the same after a reconnect.</summary>
public class DTCB206_tagMCHelpBattleCallResult : DtcBasic<HB206_tagMCHelpBattleCallResult>
{
    const string HelperKeyPrefix = "GA_NpcFightZZPlayer_", HelperListKey = "GA_NpcFightZZPlayers";
    /// <summary>Players with an id up to this one are robots of the server.</summary>
    const uint MaxRobotId = 100;

    /// <summary>Loaded from the device, because the game may have been closed in the middle of a dungeon.</summary>
    public static readonly List<uint> s_CacheObjIdList = [.. (LocalSave.GetIntArray(HelperListKey) ?? []).Select(static id => (uint)id)];

    public override void Done(HB206_tagMCHelpBattleCallResult record)
    {
        DungeonAssistModel.Instance.UpdataAssistPlayer(record);
        LocalSave.SetString(HelperKeyPrefix + record.ObjID, $"{record.PlayerID}|{Math.Max((byte)1, record.Job)}");
        if (!s_CacheObjIdList.Contains(record.ObjID))
        {
            s_CacheObjIdList.Add(record.ObjID);
            Store();
        }
        // The helper appeared before this record came, so the looks are added now.
        if (GA_NpcFightZZPlayer.s_UnCreateObjIDList.Remove(record.ObjID))
            (GAMgr.Instance.GetBySID(record.ObjID) as GA_NpcFightZZPlayer)?.SyncHelpBattle(record.PlayerID);
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin && record.PlayerID > MaxRobotId) ChatCtrl.Inst.SendThank2AssistPlayer(record.PlayerID);
    }

    /// <summary>Deletes the stored looks of all helpers. It is called on open maps, where the hero has no helpers.</summary>
    public static void ClearHelpers()
    {
        GA_NpcFightZZPlayer.s_UnCreateObjIDList.Clear();
        if (s_CacheObjIdList.Count == 0) return;
        foreach (uint id in s_CacheObjIdList) LocalSave.DeleteKey(HelperKeyPrefix + id);
        s_CacheObjIdList.Clear();
        Store();
    }

    static void Store() => LocalSave.SetIntArray(HelperListKey, [.. s_CacheObjIdList.Select(static id => (int)id)]);
}
