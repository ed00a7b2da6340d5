// Records of the old exchange, which the auction house has replaced. Servers still send them; the client ignores them.

/// <summary>Items that the hero has on offer.</summary>
public class H1B01_tagPlayerBourseItemResult : GameNetPackBasic
{
    [BYTE] public byte ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}

public class DTC1B01_tagPlayerBourseItemResult : DtcBasic;
/// <summary>Items that are on sale.</summary>
public class H1B02_tagBourseItemOnSaleResult : GameNetPackBasic
{
    [DWORD] public uint QueryType;
    [WORD] public ushort FirstIndex, Count, TypeItemCount, ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}

public class DTC1B02_tagBourseItemOnSaleResult : DtcBasic;
