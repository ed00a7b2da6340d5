// People to talk to, shops, the bar that fills while the hero is busy, and quests.

/// <summary>What somebody says, and the answers that the hero may give.</summary>
public class H0801_tagEventTalk : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint MissionID;
    [One] public tagMsgStr Msg;
    [BYTE] public byte MsgParStrCount;
    [Many(nameof(MsgParStrCount))] public tagMsgParStr[] MsgParStr;
    [DWORD] public uint NPCID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [BYTE] public byte AnswerCount;
    /// <summary>Texts whose last part, after "_", is a quest.</summary>
    [Many(nameof(AnswerCount))] public tagMsgStr[] Answer;

    public class tagMsgStr
    {
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class tagMsgParStr
    {
        [DWORD] public uint MsgInt;
        [BYTE] public byte Len;
        [Chars(nameof(Len))] public string Msg;
    }
}

public class H0802_tagShopItem : GameNetPackBasic
{
    [WORD] public ushort ItemCount;
    [Many(nameof(ItemCount))] public tagSingleShopItem[] Item;

    public class tagSingleShopItem
    {
        [WORD] public ushort ItemID, Count;
        [BYTE] public byte KindIndex, MoneyType;
        [DWORD] public uint Money;
        [BYTE] public byte StarLV, IsLucky;
        [WORD] public ushort SkillBoostIndex;
        [DWORD] public uint SkillBoostValue;
        [BYTE] public byte AddAttrLV, AddAttrType;
        [WORD] public ushort AddAttrValue;
        [BYTE] public byte Hole, StoneInfoSize;
        [Chars(nameof(StoneInfoSize))] public string StoneInfo;
        [BYTE] public byte LimitFamilyLV;
        [DWORD] public uint LimitCountDaily;
        [BYTE] public byte LimitPlusType1;
        [WORD] public ushort LimitPlusValue1;
        [BYTE] public byte LimitPlusType2;
        [WORD] public ushort LimitPlusValue2;
        [BYTE] public byte LimitPlusType3;
        [WORD] public ushort LimitPlusValue3;
    }
}

/// <summary>Somebody starts to gather, mount or charge a skill.</summary>
public class H0812_tagBeginPrepare : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte PrepareState;
    /// <summary><see cref="MaxTime"/>: milliseconds.</summary>
    [DWORD] public uint MaxTime, PrepareID;
}

public class H0813_tagPrepareEnd : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

/// <summary>One value of a quest, for its texts and steps.</summary>
public class H0820_tagMissionDict : GameNetPackBasic
{
    [DWORD] public uint MissionID;
    [BYTE] public byte DictKeyLen;
    [Chars(nameof(DictKeyLen))] public string DictKey;
    [DWORD] public uint DictValue;
}

public class H0823_tagDelMission : GameNetPackBasic
{
    [DWORD] public uint MissionID;
}

public class H0826_tagClearMissionDict : GameNetPackBasic
{
    [DWORD] public uint MissionID;
}

/// <summary>Where a quest stands.</summary>
public class H0827_tagMissionDesc : GameNetPackBasic
{
    [DWORD] public uint MissionID;
    /// <summary>0 can be taken, 1 runs, 2 can be handed in, 3 done.</summary>
    [BYTE] public byte MissionState;
    [WORD] public ushort DiscriptionIndex;
}

public class C0801_tagCNPCTalk : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [WORD] public ushort PosX, PosY;
}

public class C0802_tagCNPCAnswer : GameNetPackBasic
{
    [BYTE] public byte AnswerLen;
    [Chars(nameof(AnswerLen))] public string Answer;
}

public class C0803_tagCBuyItemList : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [WORD] public ushort BuyItemIndex, BuyCount;
}

public class C0806_tagCPlayerSellItem : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex;
}

/// <summary>The hero steps into a transfer point.</summary>
public class C0807_tagCChangeMap : GameNetPackBasic
{
    [DWORD] public uint TransportID;
}

/// <summary>The hero breaks a talk off.</summary>
public class C080A_tagCCancelEvent : GameNetPackBasic
{
    [BYTE] public short Type;
}
