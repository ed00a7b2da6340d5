// Objects in the world: they appear, change and go.

public class H0401_tagPlayerMapInit : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort PosX, PosY;
}

/// <summary>The hero stands on his map: the login, or the journey, is over.</summary>
public class H0403_tagPlayerLoginLoadOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>Another player comes into view, with all that is needed to draw him.</summary>
public class H0434_tagAreaPlayerAppearEx : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte IsAlive;
    [WORD] public ushort PosX, PosY, Speed, ReincarnationLv, LV;
    [BYTE] public byte Job, TeamLV;
    [DWORD] public uint TeamID, HP, MaxHP;
    /// <summary>1 seated in meditation, 2 riding.</summary>
    [BYTE] public byte PlayerState;
    [BYTE] public byte IsHideMask, Country;
    [DWORD] public uint FamilyID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte BuffCount;
    [Many(nameof(BuffCount))] public tagAreaPlayerBuff[] BuffList;
    [BYTE] public byte EquipCount;
    [Many(nameof(EquipCount))] public tagEquipInfo[] EquipInfo;
    [BYTE] public byte IsVisible;
    [DWORD] public uint EquipShowSwitch;
    [BYTE] public byte FamilyMemberLV, Faction, OfficialRank;
    [DWORD] public uint CurDienstgradID, ModelMark;
    [WORD] public ushort PKValue;
    [BYTE] public byte GMLevel;
    [DWORD] public uint AtkInterval, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5, ServerID;
    /// <summary>1: the player is off line and the server plays him.</summary>
    [BYTE] public byte State;
    [DWORD] public uint ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;

    public class tagAreaPlayerBuff
    {
        [BYTE] public byte BuffType;
        [WORD] public ushort SkillID;
        [DWORD] public uint RemainTime, OwnerID;
        [BYTE] public byte OwnerType;
    }

    public class tagEquipInfo
    {
        [DWORD] public uint ItemID;
    }
}

public class H0405_tagPlayerDisappear : GameNetPackBasic
{
    [BYTE] public byte PlayerCount;
    [DWORD(nameof(PlayerCount))] public uint[] Players;
}

/// <summary>Hit points come in two parts; the second counts hundreds of millions.</summary>
public class H0406_tagNPCAppear : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID, NPCHP, NPCHPEx, MaxHP, MaxHPEx;
    [WORD] public ushort CurLV, PosX, PosY, Speed;
}

public class H0407_tagNPCDisappear : GameNetPackBasic
{
    [WORD] public ushort Count;
    [DWORD(nameof(Count))] public uint[] NPCID;
}

/// <summary>Something that a player summoned.</summary>
public class H0408_tagPlayerSummonNPCAppear : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Country;
    [DWORD] public uint ObjID, NPCID;
    [WORD] public ushort PosX, PosY;
    [DWORD] public uint HP, HPEx, MaxHP, MaxHPEx;
    [WORD] public ushort Speed, LV;
    [BYTE] public byte OwnerNameLen;
    [Chars(nameof(OwnerNameLen))] public string OwnerName;
}

public class H0435_tagPetAppear : GameNetPackBasic
{
    [DWORD] public uint PetID, NPCID, PlayerID, PosX, PosY;
    [BYTE] public byte Rank;
}

/// <summary>0: sits down in meditation, 1: stands up.</summary>
public class H0411_tagPlayerSit : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class H0413_tagPlayerChangeEquip : GameNetPackBasic
{
    [DWORD] public uint PlayerID, EquipID;
    [BYTE] public byte EquipIndex, ItemStarLV, HoleCount, StoneCount;
    [DWORD] public uint UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
}

public class H0415_tagPlayerUnEquipItem : GameNetPackBasic
{
    [DWORD] public uint PlayerID, EquipID;
    [BYTE] public byte EquipIndex;
}

/// <summary>One value of one object, by its <see cref="PlayerDataType"/>.</summary>
public class H0418_tagObjInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, RefreshType;
    [DWORD] public uint Value;
}

/// <summary>A value beyond 32 bits: <see cref="ValueEx"/> counts hundreds of millions.</summary>
public class H0440_tagObjInfoRefreshEx : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, RefreshType;
    [DWORD] public uint Value, ValueEx;
}

/// <summary>A hit or a heal, the number to show with it, and the hit points that are left.</summary>
public class H0423_tagObjPropertyRefreshView : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [DWORD] public uint SkillID, DiffValue;
    [BYTE] public byte AttackType;
    [DWORD] public uint SrcObjID;
    [BYTE] public byte SrcObjType;
    [DWORD] public uint HP, HPEx;
}

public class H0419_tagPlayerReborn : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
    [WORD] public ushort PosX, PosY;
}

public class H0428_tagPlayerRideHorse : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Ride;
}

/// <summary>The server puts an object where it belongs; with reason 0 the object also stops what it was doing.</summary>
public class H0429_tagObjResetPos : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort PosX, PosY;
    [DWORD] public uint Reason;
}

public class H0430_tagPlayerInFamilyInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte FamilyMemberLV;
}

/// <summary>A countdown of a dungeon, in milliseconds.</summary>
public class H0431_tagTimeTick : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint ID, Tick;
    [BYTE] public byte IsContinue;
}

public class H0433_tagDownHorse : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [WORD] public ushort PosX, PosY;
}

public class H0436_tagPlayerFamilyNameRefresh : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
}

/// <summary>The title that a player wears.</summary>
public class H0439_tagPlayerChangeDienstgrad : GameNetPackBasic
{
    [DWORD] public uint PlayerID, GradID;
}
