using Vexal.UI;

/// <summary>Places of a virtual pack with their item data.</summary>
public class HA204_tagMCVPackRefresh : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagMCVPackItem[] VPacklItemList;

    public class tagMCVPackItem
    {
        [WORD] public ushort ItemPlace;
        [DWORD] public uint ItemData;
    }
}

public class DTCA204_tagMCVPackRefresh : DtcBasic<HA204_tagMCVPackRefresh>
{
    public override void Done(HA204_tagMCVPackRefresh record) => VirtualPackModel.Instance.OnReceiveServerPack(record);
}

/// <summary>Places of a virtual pack to empty.</summary>
public class HA205_tagMCVPackClear : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort Count;
    [WORD(nameof(Count))] public ushort[] ItemPlaceList;
}

public class DTCA205_tagMCVPackClear : DtcBasic<HA205_tagMCVPackClear>
{
    public override void Done(HA205_tagMCVPackClear record) => VirtualPackModel.Instance.OnReceiveServerPack(record);
}

/// <summary>Ask for the warehouse contents.</summary>
[Wrapped(0x03FE)] public class CA204_tagCMOpenLongWarehouse : GameNetPackBasic;

/// <summary>Renews a time-limited item.</summary>
[Wrapped(0x03FE)]
public class CA307_tagCMItemRenew : GameNetPackBasic
{
    [WORD] public ushort ItemIndex;
    [BYTE] public byte MoneyType;
}

/// <summary>Reports that an item's time has run out.</summary>
[Wrapped(0x03FE)]
public class CA308_tagCMItemTimeout : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex, IsAll;
}

[Wrapped(0x03FE)]
public class CA309_tagCMDropItemToOtherPack : GameNetPackBasic
{
    [BYTE] public byte SrcBackpack, DesBackPack;
    [WORD] public ushort SrcIndex;
    [BYTE] public byte IsAll;
}

/// <summary>Sells the items at the listed grid indexes of the pack.</summary>
[Wrapped(0x03FE)]
public class CA311_tagCMSellItem : GameNetPackBasic
{
    [BYTE] public byte PackType, Count;
    [BYTE(nameof(Count))] public byte[] ItemIndex;
}

/// <summary>Decomposes equipment.</summary>
[Wrapped(0x03FE)]
public class CA32C_tagCMEquipDecompose : GameNetPackBasic
{
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] IndexList;
    [DWORD(nameof(Count))] public uint[] ItemIDList;
    [BYTE] public byte IsAuto;
}

[Wrapped(0x03FE)]
public class CA32D_tagCMDecomposeSeting : GameNetPackBasic
{
    [DWORD] public uint Seting;
}

/// <summary>The decomposition state.</summary>
public class HA31C_tagMCEquipDecomposeInfo : GameNetPackBasic
{
    [WORD] public ushort LV;
    [DWORD] public uint Exp, Seting;
    [BYTE] public byte DecomposeCnt;
    [WORD] public ushort GetItemLen;
    [Chars(nameof(GetItemLen))] public string GetItemData;
}

public class DTCA31C_tagMCEquipDecomposeInfo : DtcBasic<HA31C_tagMCEquipDecomposeInfo>
{
    public override void Done(HA31C_tagMCEquipDecomposeInfo record) => PackModel.Instance.GetServerDecomposeSet(record);
}

public class HA809_tagMCItemDayUseCntInfo : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagItemUseCnt[] ItemUseCntList;

    public class tagItemUseCnt
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort UseCnt;
    }
}

public class DTCA809_tagMCItemDayUseCntInfo : DtcBasic<HA809_tagMCItemDayUseCntInfo>
{
    public override void Done(HA809_tagMCItemDayUseCntInfo record) => PackModel.Instance.UpdateItemUseCnt(record);
}

public class HA810_tagMCNotifyUseItemGetItem : GameNetPackBasic
{
    [DWORD] public uint UseItemID;
    [WORD] public ushort UseCount, GetItemLen;
    [Chars(nameof(GetItemLen))] public string GetItemData;
    [BYTE] public byte MoneyType;
    [DWORD] public uint MoneyCount;
}

public class DTCA810_tagMCNotifyUseItemGetItem : DtcBasic<HA810_tagMCNotifyUseItemGetItem>
{
    public override void Done(HA810_tagMCNotifyUseItemGetItem record) => BoxGetItemModel.Instance.SetGetBoxItemInfo(record);
}

/// <summary>Use a thanks-gift item.</summary>
[Wrapped(0x1801)]
public class CB014_tagCGUseAssistThanksGift : GameNetPackBasic
{
    [DWORD] public uint ItemID;
    [BYTE] public byte IsPreview;
}

[Wrapped(0x03FE)]
public class CC107_tagCMCrossUseItem : GameNetPackBasic
{
    [DWORD] public uint ItemID;
}

public class C0703_tagCEquipItem : GameNetPackBasic
{
    [BYTE] public byte RoleEquipType, ItemIndex;
}

public class C0704_tagCUnEquipItem : GameNetPackBasic
{
    [BYTE] public byte EquipIndex, PackIndex;
}

/// <summary>Splits a stack.</summary>
public class C0708_tagCDragItem : GameNetPackBasic
{
    [WORD] public ushort SrcIndex, DestIndex, ItemCount;
}

/// <summary>Sorts a pack.</summary>
public class C070F_tagCItemPackReset : GameNetPackBasic
{
    [BYTE] public byte Type;
    [WORD] public ushort ItemBeginIndex, ItemEndIndex;
}

public class C073D_tagCPackItemExchange : GameNetPackBasic
{
    [BYTE] public byte SrcBackpack, DesBackPack;
    [WORD] public ushort SrcIndex, DestIndex;
}

public class C0741_tagCOpenPackCount : GameNetPackBasic
{
    [BYTE] public byte PackType, Count;
}

public class C0806_tagCPlayerSellItem : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex;
}

public class C0C01_tagCPutItemInWarehouse : GameNetPackBasic
{
    [WORD] public ushort ItemIndex, WarehouseIndex, Count;
}

public class C0C02_tagCGetItemInWarehouse : GameNetPackBasic
{
    [WORD] public ushort WarehouseIndex, ItemIndex, Count;
}

/// <summary>Operations whose result the server reports.</summary>
public enum MakeType
{
    OneKeySell = 3, EquipStarUpgrade = 8, ItemCompound = 13, DrugRefine = 18, DrugRecycle = 20, DogzEquipPlus, RuneCompound, GatherSoulCompound,
    GatherSoulDecompose,
}

public class HA814_tagMCMakeItemAnswer : GameNetPackBasic
{
    [BYTE] public byte MakeType, Result;
    [DWORD] public uint MakeItemID;
}

public class DTCA814_tagMCMakeItemAnswer : DtcBasic<HA814_tagMCMakeItemAnswer>
{
    public static event Action<HA814_tagMCMakeItemAnswer>? MakeItemAnswerEvent;

    public override void Done(HA814_tagMCMakeItemAnswer record) => Signals.RaiseEach(MakeItemAnswerEvent, record);
}

[Wrapped(0x03FE)]
public class CA323_tagCMUseItems : GameNetPackBasic
{
    [BYTE] public byte ItemIndex;
    [WORD] public ushort UseCnt;
    [DWORD] public uint ExData;
}
