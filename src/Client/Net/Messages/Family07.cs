// Drops, packs and items.

/// <summary>Something lies on the ground.</summary>
public class H0701_tagItemDrop : GameNetPackBasic
{
    [BYTE] public byte IsFirstSeen;
    [WORD] public ushort DropID;
    [DWORD] public uint ItemTypeID;
    [WORD] public ushort PosX, PosY;
    /// <summary>1 a player, 2 a team, 5 a faction, 6 the players listed in the user data.</summary>
    [BYTE] public byte OwnerType;
    /// <summary>
    /// What OwnerID names depends on OwnerType: a player for 1, a team for 2, a faction for 5. For
    /// 6 the owners are listed in UserData, so look at the type before comparing IDs.
    /// </summary>
    [DWORD] public uint OwnerID, RemainTime, ByObjID, DropTick;
    [WORD] public ushort UserDataLen;
    /// <summary>
    /// The length is tied to the text by nameof, so a misspelt name does not compile, but the
    /// compiler says nothing if the length is moved behind the text.
    /// </summary>
    [Chars(nameof(UserDataLen))] public string UserData;
}

public class H0702_tagDropItemDisappear : GameNetPackBasic
{
    [WORD] public ushort ItemCount;
    /// <summary>
    /// Plain numbers need no entry class: the attribute that gives the width also names the count.
    /// With ItemCount 5 the array takes 10 bytes. The IDs are as wide as DropID in H0701.
    /// </summary>
    [WORD(nameof(ItemCount))] public ushort[] DropID;
}

public class H0703_tagRolePickupItem : GameNetPackBasic
{
    [DWORD] public uint PlayerID, MapItemID;
}

/// <summary>One grid of a pack.</summary>
public class H0704_tagRolePackRefresh : GameNetPackBasic
{
    /// <summary>
    /// ItemPlace is one byte, so it reaches grid 255 at most, while the indexes in H0711 and C0708
    /// have 16 bits.
    /// </summary>
    [BYTE] public byte PackType, ItemPlace;
    [DWORD] public uint ItemID;
    [BYTE] public byte IsLocked;
    [WORD] public ushort ItemCount;
    [BYTE] public byte IsBind;
    [DWORD] public uint GearScore, RemainHour;
    [BYTE] public byte IsSuite;
    /// <summary>
    /// This length has 32 bits, but the one for the user data of a drop in H0701 has 16.
    /// </summary>
    [DWORD] public uint UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
    [Chars(40)] public string ItemGUID;
}

/// <summary>A whole pack.</summary>
public class H0725_tagRolePackRefreshEx : GameNetPackBasic
{
    [BYTE] public byte PackType;
    /// <summary>
    /// Counts the entries that follow; the field of the same name inside an entry belongs to that
    /// one item.
    /// </summary>
    [WORD] public ushort ItemCount;
    [Many(nameof(ItemCount))] public tagRoleItemRefresh[] ItemInfo;

    /// <summary>
    /// The same fields in the same order as H0704, less PackType, which is given once for all
    /// entries. A change to the layout of one most likely concerns the other too.
    /// </summary>
    public class tagRoleItemRefresh
    {
        [BYTE] public byte ItemPlace;
        [DWORD] public uint ItemID;
        [BYTE] public byte IsLocked;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind;
        [DWORD] public uint GearScore, RemainHour;
        [BYTE] public byte IsSuite;
        [DWORD] public uint UserDataLen;
        /// <summary>
        /// Entries differ in length because of this text, so they can only be read one after
        /// another, not reached by multiplying an index.
        /// </summary>
        [Chars(nameof(UserDataLen))] public string UserData;
        [Chars(40)] public string ItemGUID;
    }
}

public class H0706_tagUseItemSuccess : GameNetPackBasic
{
    [DWORD] public uint PlayerID, ItemID;
    [BYTE] public byte ItemIndex;
}

public class H0707_tagItemCountRefresh : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex;
    [WORD] public ushort ItemCount;
}

public class H0709_tagClearItem : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex, ClearType;
}

public class H0711_tagClearItemPack : GameNetPackBasic
{
    [BYTE] public byte PackIndex;
    [WORD] public ushort ItemBeginIndex, ItemEndIndex;
}

public class H0721_tagMakeItemAnswer : GameNetPackBasic
{
    [BYTE] public byte MakeType, Result;
}

/// <summary>How many grids of a pack are open.</summary>
public class H0724_tagRolePackCanUseCount : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort CanUseCount;
}

public class C0701_tagPickUpItem : GameNetPackBasic
{
    [DWORD] public uint MapItemID;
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
    /// <summary>
    /// ItemCount is how much of the stack goes to DestIndex. No pack is named here, unlike C073D,
    /// which names one for either side.
    /// </summary>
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
    /// <summary>
    /// An index counts only together with its pack: SrcIndex belongs to SrcBackpack, DestIndex to
    /// DesBackPack.
    /// </summary>
    [WORD] public ushort SrcIndex, DestIndex;
}

public class C0741_tagCOpenPackCount : GameNetPackBasic
{
    /// <summary>
    /// One byte, so a single request asks for 255 at most, though CanUseCount in H0724 has 16 bits.
    /// </summary>
    [BYTE] public byte PackType, Count;
}
