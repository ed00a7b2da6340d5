using Vexal.UI;

/// <summary>Text of an NPC, and the answers that the hero can choose.</summary>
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
    /// <summary>Each text ends with "_" and a quest id.</summary>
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

public class DTC0801_tagEventTalk : DtcBasic<H0801_tagEventTalk>
{
    public override void Done(H0801_tagEventTalk talk) => TaskModel.Instance.EventTalk(talk);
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

/// <summary>Not needed, because stores have tables of their own.</summary>
public class DTC0802_tagShopItem : DtcUnneeded<H0802_tagShopItem>;
