// Login, the hero's full record, role creation and signs of life.

public class H0101_tagServerPrepared : GameNetPackBasic
{
    [DWORD] public uint Version;
}

/// <summary>How every full record of the hero begins.</summary>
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

/// <summary>Everything about the hero, at each login.</summary>
public class H0102_tagCDBPlayer : HeroRecord
{
    [Chars(100)] public string Setting;
    [WORD] public ushort PKValue, ActiveValue;
    [BYTE] public byte BackpackLV, WarehouseLV;
    [DWORD] public uint TeamID;
    [BYTE] public byte UseGoldType, UseSilverType, AttackMode;
    [DWORD] public uint LastWeekOnlineTime;
    [BYTE] public byte FBID, FamilyLV;
    [DWORD] public uint FriendFavor, Energy, EquipShowSwitch, LuckValue;
    [DWORD] public uint ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5;
    [BYTE] public byte Faction;
    [DWORD] public uint InfamyValue;
    [BYTE] public byte OfficialRank;
    [DWORD] public uint ChangeCoinPointTotal;
    [BYTE] public byte VIPLv, VIPLvForPhone;
    [DWORD] public uint ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ModelMark, ExAttr11, ExAttr12, ExAttr13, ExAttr14, OperateInfo;
    [Chars(15)] public string Operate;
    [DWORD] public uint ServerID, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
}

public class H0103_tagNeedCreateRole : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>The server ends the connection and says why.</summary>
public class H0104_tagServerDisconnect : GameNetPackBasic
{
    [BYTE] public byte Reason;
}

public class H0105_tagCreateRoleFail : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>1: the account has no role yet; 2: it has one.</summary>
public class H0107_tagShowLoginFrm : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The server has the hero's map ready.</summary>
public class H0109_tagServerPrepareOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0111_tagOnlineReply : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0113_tagServerHeart : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0115_tagAskClientVersion : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0132_tagCreateRoleSucess : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
}

public class C0101_tagCPlayerLogin : GameNetPackBasic
{
    [BYTE] public byte IDType;
    [Chars(65)] public string AccID;
    [Chars(33)] public string Password;
    [DWORD] public uint Version;
    [BYTE] public byte LineNO;
    [Chars(18)] public string MAC;
    [Chars(20)] public string AppID;
    [DWORD] public uint AccountID;
    [Chars(20)] public string TokenExpire;
    [BYTE] public byte Phone;
    [DWORD] public uint ServerID;
    [BYTE] public byte Adult;
    [WORD] public ushort ExtraLen;
    [Chars(nameof(ExtraLen))] public string Extra;
}

public class C0103_tagCPlayerLogOut : GameNetPackBasic
{
    [BYTE] public short Type;
}

/// <summary>A sign of life; the server answers with <see cref="H0111_tagOnlineReply"/>.</summary>
public class C0104_tagCOnlineReturn : GameNetPackBasic
{
    [BYTE] public short Type;
}

public class C0105_tagCCreateRole : GameNetPackBasic
{
    [Chars(23)] public string Name;
    [BYTE] public byte Sex;
    [DWORD] public uint Hair, HairColor, Face, FacePic;
    [BYTE] public byte PlayerType, Job;
}

/// <summary>The client has loaded the hero's map.</summary>
public class C0107_tagCInitMapOK : GameNetPackBasic
{
    [BYTE] public byte Type;
    [WORD] public ushort MapID;
}

/// <summary>1 to create a role, 2 to enter the world with the one there is.</summary>
public class C0108_tagCRoleLoginAsk : GameNetPackBasic
{
    [BYTE] public byte Type;
    [Chars(33)] public string ClientID;
}

public class C010B_tagCChangeLine : GameNetPackBasic
{
    [BYTE] public short Line;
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
