// Servers still tell of the old exchange; the auction house has taken its place.

/// <summary>What the hero offers.</summary>
public class H1B01_tagPlayerBourseItemResult : GameNetPackBasic
{
    [BYTE] public byte ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}

public class DTC1B01_tagPlayerBourseItemResult : DtcBasic;
/// <summary>What is on sale.</summary>
public class H1B02_tagBourseItemOnSaleResult : GameNetPackBasic
{
    [DWORD] public uint QueryType;
    [WORD] public ushort FirstIndex, Count, TypeItemCount, ItemCount;
    [Many(nameof(ItemCount))] public tagBourseItem[] ItemList;
}

public class DTC1B02_tagBourseItemOnSaleResult : DtcBasic;
