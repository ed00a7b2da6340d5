using Vexal.UI;

/// <summary>Fields with which all full records of the hero begin.</summary>
public abstract class HeroRecord : GameNetPackBasic
{
    [Chars(65)] public string AccID;
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte AccState, GMLevel, Sex, Job;
    [WORD] public ushort ReincarnationLv, LV, LVEx, LV2;
    [DWORD] public uint ExpPoint, TotalExp, Family;
    [Chars(33)] public string FamilyName;
    [Int] public int TeamHornor, FamilyHornor, FamilyActiveValue, LastWeekFamilyActiveValue, CountryHornor, CountryLastWeekHornor;
    [DWORD] public uint Mate, Gold, GoldPaper, Silver, SilverPaper, FightPoint, HappyPoint;
    [BYTE] public byte LineID;
    [WORD] public ushort MapID, PosX, PosY, RebornMapID, RebornPosX, RebornPosY;
    [BYTE] public byte State;
    [DWORD] public uint HP, XP;
    [WORD] public ushort HPRestoreSetting, MPRestoreSetting;
    [DWORD] public uint FreePoint, FreeSkillPoint;
    [Int] public int BaseSTR, BasePNE, BasePHY, BaseCON, STR, PNE, PHY, CON;
}

public class H0111_tagOnlineReply : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0113_tagServerHeart : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0103_tagCPlayerLogOut : GameNetPackBasic
{
    [BYTE] public short Type;
}

/// <summary>Asks the server whether the connection is alive. It answers with <see cref="H0111_tagOnlineReply"/>.</summary>
public class C0104_tagCOnlineReturn : GameNetPackBasic
{
    [BYTE] public short Type;
    /// <summary>Isn't sent. Called when the reply has arrived.</summary>
    internal Action? OnReply;
}

/// <summary>Type is 1 to create a hero and 2 to enter the game with the existing one.</summary>
public class C0108_tagCRoleLoginAsk : GameNetPackBasic
{
    [BYTE] public byte Type;
    [Chars(33)] public string ClientID;
}

public class C010D_tagCClientVersion : GameNetPackBasic
{
    [Chars(StrWriteLen.BYTE)] public string Version;
}

/// <summary>The first record on every connection.</summary>
public class C0123_tagCClientPackVersion : GameNetPackBasic
{
    [DWORD] public uint Version;
}

/// <summary>A chat message from a player.</summary>
public abstract class TalkRecord : GameNetPackBasic
{
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [DWORD] public uint PlayerID;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
    [DWORD] public uint ExtraValue;
    /// <summary>
    /// Data about the speaker by character position: VIP level 2 digits, game master 1, job 1, chat bubble 2, server group 7, level 4.
    /// </summary>
    [Chars(256)] public string Extras;
}

/// <summary>A chat message that the hero sends.</summary>
public abstract class TalkRequest : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
}

/// <summary>Wraps a complete record of the map server.</summary>
public class H03F0_tagPyFakePack : GameNetPackBasic
{
    [WORD] public ushort MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
}

public class H1801_tagGameServerGeneralPack : GameNetPackBasic
{
    [WORD] public ushort DataLen;
    [Chars(nameof(DataLen))] public string Data;
}

public class tagBourseItem
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint PlayerID, ItemTypeID;
    [BYTE] public byte PriceType;
    [DWORD] public uint PriceCount;
    [WORD] public ushort Count;
    [DWORD] public uint UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
    [BYTE] public byte NeadPwd;
    [DWORD] public uint EquipGS;
}

/// <summary>Asks the main server for the hero's full record again.</summary>
[Wrapped(0x03FE)] public class CA108_tagCMRefreshMainServerRole : GameNetPackBasic;

/// <summary>Sends the hero back to his own server after the cross-server could not be reached.</summary>
[Wrapped(0x1801)] public class CC003_tagCGForceQuitCrossState : GameNetPackBasic;

public class HA331_tagMCNotifyPlayerDictData : GameNetPackBasic
{
    [WORD] public ushort Type;
    [BYTE] public byte DataLen;
    [Chars(nameof(DataLen))] public string Datas;
}

public class DTCA331_tagMCNotifyPlayerDictData : DtcBasic<HA331_tagMCNotifyPlayerDictData>
{
    const int AnnouncedType = 1;

    public static event Action<HA331_tagMCNotifyPlayerDictData>? Event_A331;

    public override void Done(HA331_tagMCNotifyPlayerDictData record) { if (record.Type == AnnouncedType) Signals.RaiseEach(Event_A331, record); }
}

/// <summary>Rewards that a player claims himself, by feature. The other two values of the request depend on the feature.</summary>
public enum GotServerRewardType
{
    Def_RewardType_Activity = 0, Def_RewardType_FamilyActivity = 1, Def_RewardType_ChampionFamilyDailyReward = 2, Def_RewardType_XMZZWinCnt = 3,
    Def_RewardType_FairyDayAward = 4, Def_RewardType_Level = 5, Def_RewardType_XBXZ = 6, Def_RewardType_DayRealmPoint = 7,
    Def_RewardType_GoldGiftFirst = 8,
    Def_RewardType_TreasureSoul = 9, Def_RewardType_ConsumeRebate = 11, Def_RewardType_BossReborn = 12, Def_RewardType_FCRecharge = 13,
    Def_RewardType_FCParty = 14, Def_RewardType_WishingWell = 16, Def_RewardType_OpenFunc = 17, Def_RewardType_TotalRecharge = 18,
    Def_RewardType_IceLodeStar = 19, Def_RewardType_WeekPartyAct = 20, Def_RewardType_WeekPartyPoint = 21, Def_RewardType_ActLoginAwardAct = 22,
    Def_RewardType_NewFairyCRecharge = 23, Def_RewardType_NewFairyCParty = 24, Def_RewardType_FeastWeekPartyAct = 25,
    Def_RewardType_FeastWeekPartyPoint = 26, Def_RewardType_FairyAdventuresAward = 27, Def_RewardType_HistoryChargeAward = 28,
    Def_RewardType_DayPackageFree = 29, Def_RewardType_ActivityPlace = 30,
    // 31 is taken, too: the sky tower uses it for its gift.
}

/// <summary>Claims a reward; the type is a <see cref="GotServerRewardType"/>.</summary>
[Wrapped(0x03FE)] public class CA504_tagCMPlayerGetReward : GameNetPackBasic
{
    [BYTE] public byte RewardType;
    [DWORD] public uint DataEx;
    [BYTE] public byte DataExStrLen;
    [Chars(nameof(DataExStrLen))] public string DataExStr = "";
}
