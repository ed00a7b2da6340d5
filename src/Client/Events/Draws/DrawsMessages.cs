using Vexal.UI;

/// <summary>The wheel-of-fortune slot hit (0 for none) and the count.</summary>
public class HA324_tagMCBindJadeWheelResult : GameNetPackBasic
{
    [BYTE] public byte Index, Cnt;
}

public class DTCA324_tagMCBindJadeWheelResult : DtcBasic<HA324_tagMCBindJadeWheelResult>
{
    public override void Done(HA324_tagMCBindJadeWheelResult record) => WheelOfFortuneModel.Instance.BindJadeWheelResult(record);
}

/// <summary>A treasure-hunt draw result.</summary>
public class HA350_tagMCTreasureResult : GameNetPackBasic
{
    [WORD] public ushort AddTreasureScore, AddTreasureLuck, TreasureResultLen;
    [Chars(nameof(TreasureResultLen))] public string TreasureResult;
}

public class DTCA350_tagMCTreasureResult : DtcBasic<HA350_tagMCTreasureResult>
{
    public override void Done(HA350_tagMCTreasureResult record) => HappyXBModel.Instance.GetServerXBResult(record);
}

public class HA351_tagMCTreasureInfo : GameNetPackBasic
{
    [BYTE] public byte InfoCount;
    [Many(nameof(InfoCount))] public tagMCTreasureTypeInfo[] TreasuerInfoList;

    public class tagMCTreasureTypeInfo
    {
        [BYTE] public byte TreasureType;
        [WORD] public ushort LuckValue;
        [BYTE] public byte IndexCount;
        [DWORD(nameof(IndexCount))] public uint[] FreeCountTime;
    }
}

public class DTCA351_tagMCTreasureInfo : DtcBasic<HA351_tagMCTreasureInfo>
{
    public override void Done(HA351_tagMCTreasureInfo record) => HappyXBModel.Instance.GetServerXBInfo(record);
}

public class HAA1A_tagMCActWishingWellPlayerInfo : GameNetPackBasic
{
    [DWORD] public uint FreeStartTime, WishCnt;
    [BYTE] public byte WellItemCnt;
    [Many(nameof(WellItemCnt))] public tagMCPlayerWishingWellItem[] WellItemInfo;
    [BYTE] public byte CurAwardCnt;
    [Many(nameof(CurAwardCnt))] public tagMCPlayerWishingWellItem[] CurAwardItemInfo;
    [BYTE] public byte LastAwardCnt;
    [Many(nameof(LastAwardCnt))] public tagMCPlayerWishingWellItem[] LastAwardItemInfo;

    public class tagMCPlayerWishingWellItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind, IsSpecial;
    }
}

public class DTCAA1A_tagMCActWishingWellPlayerInfo : DtcBasic<HAA1A_tagMCActWishingWellPlayerInfo>
{
    public override void Done(HAA1A_tagMCActWishingWellPlayerInfo record) => WishingPoolModel.Instance.SetWishingWellPlayerInfo(record);
}

/// <summary>The slots changed by a move.</summary>
public class HAA1B_tagMCActWishingDragResult : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagMCPlayerWishingDragInfo[] InfoList;

    public class tagMCPlayerWishingDragInfo
    {
        [BYTE] public byte WellType, Index;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind, IsSpecial;
    }
}

public class DTCAA1B_tagMCActWishingDragResult : DtcBasic<HAA1B_tagMCActWishingDragResult>
{
    public override void Done(HAA1B_tagMCActWishingDragResult record) => WishingPoolModel.Instance.SetWishingResultInfo(record);
}

/// <summary>The player's luck value after a draw, the free-draw flag, and the item won.</summary>
public class HAA1E_tagMCLuckyTreasureResultInfo : GameNetPackBasic
{
    [WORD] public ushort LuckyPoint;
    [BYTE] public byte HasFree;
    [DWORD] public uint ItemID;
    [WORD] public ushort ItemCnt;
    [BYTE] public byte IsBind;
}

public class DTCAA1E_tagMCLuckyTreasureResultInfo : DtcBasic<HAA1E_tagMCLuckyTreasureResultInfo>
{
    public override void Done(HAA1E_tagMCLuckyTreasureResultInfo record) => LuckyTreasureModel.Instance.UpdateLuckyTreasureResult(record);
}

/// <summary>Moves an item between the well and the wish slots of the wishing pool.</summary>
[Wrapped(0x03FE)]
public class CAA06_tagCMActWishing : GameNetPackBasic
{
    [BYTE] public byte SrcWellType, SrcIndex, DesWellType, DesIndex;
}

/// <summary>1 asks for the free refresh and 0 for a paid refresh of the well.</summary>
[Wrapped(0x03FE)]
public class CAA07_tagCMActWishingRefresh : GameNetPackBasic
{
    [BYTE] public byte IsFree;
}

/// <summary>Asks for one lucky-treasure draw.</summary>
[Wrapped(0x03FE)] public class CAA08_tagCMStartLuckyTreasure : GameNetPackBasic;

[Wrapped(0x03FE)] public class CA517_tagCMStartBindJadeWheel : GameNetPackBasic;

[Wrapped(0x03FE)]
public class CA568_tagCMRequestTreasure : GameNetPackBasic
{
    [BYTE] public byte TreasureType, TreasureIndex, CostType;
}

/// <summary>The items the wishing well can hold.</summary>
public class HAA19_tagMCActWishingWellInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV, Count;
    [Many(nameof(Count))] public tagMCWishingWellItem[] WellItemInfo;

    public class tagMCWishingWellItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
        [DWORD] public uint Mark;
        [BYTE] public byte Rare;
    }
}

public class DTCAA19_tagMCActWishingWellInfo : DtcBasic<HAA19_tagMCActWishingWellInfo>
{
    public override void Done(HAA19_tagMCActWishingWellInfo record) => OperationTimeHepler.Instance.UpdateWishingWellInfo(record);
}

/// <summary>The luck total of the activity and its prize items.</summary>
public class HAA1F_tagMCLuckyTreasureInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ResetType;
    [WORD] public ushort LimitLV, LuckyPoint, Count;
    [Many(nameof(Count))] public tagMCLuckyTreasureItem[] ItemList;

    public class tagMCLuckyTreasureItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
    }
}

public class DTCAA1F_tagMCLuckyTreasureInfo : DtcBasic<HAA1F_tagMCLuckyTreasureInfo>
{
    public override void Done(HAA1F_tagMCLuckyTreasureInfo record) => OperationTimeHepler.Instance.UpdateLuckyTreasure(record);
}
