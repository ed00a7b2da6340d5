// The old exchange: still told by servers, shown nowhere.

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

/// <summary>What the hero offers.</summary>
public class H1B01_tagPlayerBourseItemResult : GameNetPackBasic
{
    [BYTE] public byte ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}

/// <summary>What is on sale.</summary>
public class H1B02_tagBourseItemOnSaleResult : GameNetPackBasic
{
    [DWORD] public uint QueryType;
    [WORD] public ushort FirstIndex, Count, TypeItemCount, ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}
