// The hero as the map server knows him.

public class HA124_tagMCPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte IsAdult;
    /// <summary>"2026-01-05 12:00:00"</summary>
    [Chars(19)] public string CreateRoleTime;
}

/// <summary>Everything about the hero as the map server knows him, whenever it takes him in.</summary>
public class HA112_tagMCDBPlayer : HeroRecord
{
    [WORD] public ushort PKValue;
    [BYTE] public byte BackpackLV, WarehouseLV;
    [DWORD] public uint TeamID;
    [BYTE] public byte UseGoldType, UseSilverType, AttackMode;
    [DWORD] public uint LastWeekOnlineTime;
    [BYTE] public byte FBID, FamilyLV;
    [DWORD] public uint FriendFavor, Energy, EquipShowSwitch, LuckValue, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5;
    [BYTE] public byte Faction;
    [DWORD] public uint InfamyValue;
    [BYTE] public byte OfficialRank;
    [DWORD] public uint ChangeCoinPointTotal;
    [BYTE] public byte VIPLv, VIPLvForPhone;
    [DWORD] public uint ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ModelMark, ExAttr11, ExAttr12, ExAttr13, ExAttr14, OperateInfo;
    [Chars(15)] public string Operate;
    [DWORD] public uint ServerID, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
}

/// <summary>Asks for the clock of the world; it comes as a refresh of the hero.</summary>
[Wrapped(0x03FE)] public class CA102_tagCMWorldTick : GameNetPackBasic;

/// <summary>The player has proved who he is; 1 for an adult.</summary>
[Wrapped(0x03FE)]
public class CA103_tagCMAdult : GameNetPackBasic
{
    [BYTE] public byte Adult;
}

/// <summary>A payment has arrived; in cents.</summary>
public class HA106_tagMCCoinToGoldReport : GameNetPackBasic
{
    [BYTE] public byte OrderLen;
    [Chars(nameof(OrderLen))] public string OrderID;
    [DWORD] public uint Coin;
}

/// <summary>Asks the main server for the hero's full record again.</summary>
[Wrapped(0x03FE)] public class CA108_tagCMRefreshMainServerRole : GameNetPackBasic;
