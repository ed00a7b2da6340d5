using Vexal.UI;

// Network records about items on the ground, in packs and on the hero.

/// <summary>An item has appeared on the ground.</summary>
public class H0701_tagItemDrop : GameNetPackBasic
{
    [BYTE] public byte IsFirstSeen;
    [WORD] public ushort DropID;
    [DWORD] public uint ItemTypeID;
    [WORD] public ushort PosX, PosY;
    /// <summary>Who can pick it up: 1 a player, 2 a team, 5 a faction, 6 the players listed in the user data.</summary>
    [BYTE] public byte OwnerType;
    [DWORD] public uint OwnerID, RemainTime, ByObjID, DropTick;
    [WORD] public ushort UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
}

public class DTC0701_tagItemDrop : DtcBasic<H0701_tagItemDrop>
{
    public override void Done(H0701_tagItemDrop drop) => DropItemManager.Request(drop);
}

public class H0702_tagDropItemDisappear : GameNetPackBasic
{
    [WORD] public ushort ItemCount;
    [WORD(nameof(ItemCount))] public ushort[] DropID;
}

public class DTC0702_tagDropItemDisappear : DtcBasic<H0702_tagDropItemDisappear>
{
    public static event Action? OnDropItemDisapperEvent;

    public override void Done(H0702_tagDropItemDisappear gone)
    {
        foreach (ushort id in gone.DropID ?? []) DropItemManager.Release(id);
        Signals.RaiseEach(OnDropItemDisapperEvent);
    }
}

public class H0703_tagRolePickupItem : GameNetPackBasic
{
    [DWORD] public uint PlayerID, MapItemID;
}

public class DTC0703_tagRolePickupItem : DtcBasic<H0703_tagRolePickupItem>
{
    const int PickUpSound = 31;

    /// <summary>Nothing happens for other players' pickups; another record removes the item.</summary>
    public override void Done(H0703_tagRolePickupItem taken)
    {
        if (taken.PlayerID != PlayerDatas.Instance.PlayerId) return;
        Signals.RaiseEach(DropItemManager.pickUpCallBack, (int)taken.MapItemID);
        SoundPlayer.Instance.PlayUIAudio(PickUpSound);
        DropItemManager.Release((int)taken.MapItemID);
    }
}

/// <summary>Base of the pack record handlers. Changes in the equipment pack also update the hero's model.</summary>
public abstract class PackRecord<T> : DtcBasic<T> where T : GameNetPackBasic
{
    protected const byte EquipPack = (byte)PackType.Equip;

    protected static PackModel Packs => PackModel.Instance;
    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected static void UpdateMount(GA_Hero hero, string userData)
    {
        if (EquipSlots.ReadAwakening(userData) is >= 0 and int shape) hero.horseAwakeId = shape;
    }
}

/// <summary>One slot of a pack.</summary>
public class H0704_tagRolePackRefresh : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemPlace;
    [DWORD] public uint ItemID;
    [BYTE] public byte IsLocked;
    [WORD] public ushort ItemCount;
    [BYTE] public byte IsBind;
    [DWORD] public uint GearScore, RemainHour;
    [BYTE] public byte IsSuite;
    [DWORD] public uint UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
    [Chars(40)] public string ItemGUID;
}

public class DTC0704_tagRolePackRefresh : PackRecord<H0704_tagRolePackRefresh>
{
    const byte MountPlace = 5;

    public override void Done(H0704_tagRolePackRefresh record)
    {
        Packs.UpdateItem(record);
        if (record.PackType != EquipPack || Hero is not { } hero) return;
        hero.PutonEquip(record.ItemID);
        if (record.ItemPlace == MountPlace) UpdateMount(hero, record.UserData);
    }
}

/// <summary>All items of a pack.</summary>
public class H0725_tagRolePackRefreshEx : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort ItemCount;
    [Many(nameof(ItemCount))] public tagRoleItemRefresh[] ItemInfo;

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
        [Chars(nameof(UserDataLen))] public string UserData;
        [Chars(40)] public string ItemGUID;
    }
}

public class DTC0725_tagRolePackRefreshEx : PackRecord<H0725_tagRolePackRefreshEx>
{
    public override void Done(H0725_tagRolePackRefreshEx all)
    {
        Packs.UpdatePack(all);
        if (all.PackType != EquipPack || Hero is not { } hero) return;
        foreach (var refresh in all.ItemInfo ?? [])
        {
            hero.PutonEquip(refresh.ItemID);
            UpdateMount(hero, refresh.UserData);
        }
    }
}

public class H0709_tagClearItem : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex, ClearType;
}

public class DTC0709_tagClearItem : PackRecord<H0709_tagClearItem>
{
    public override void Done(H0709_tagClearItem gone)
    {
        Packs.RemoveItem(gone);
        if (gone.PackType == EquipPack) Hero?.TakeoffEquip(gone.ItemIndex);
    }
}

public class H0706_tagUseItemSuccess : GameNetPackBasic
{
    [DWORD] public uint PlayerID, ItemID;
    [BYTE] public byte ItemIndex;
}

public class DTC0706_tagUseItemSuccess : PackRecord<H0706_tagUseItemSuccess>
{
    public override void Done(H0706_tagUseItemSuccess used) => Packs.UseItemSuccess(used);
}

public class H0707_tagItemCountRefresh : GameNetPackBasic
{
    [BYTE] public byte PackType, ItemIndex;
    [WORD] public ushort ItemCount;
}

public class DTC0707_tagItemCountRefresh : PackRecord<H0707_tagItemCountRefresh>
{
    public override void Done(H0707_tagItemCountRefresh change)
    {
        DebugEx.Log("707刷新数量");
        Packs.RefreshItemCount(change);
    }
}

public class H0711_tagClearItemPack : GameNetPackBasic
{
    [BYTE] public byte PackIndex;
    [WORD] public ushort ItemBeginIndex, ItemEndIndex;
}

public class DTC0711_tagClearItemPack : PackRecord<H0711_tagClearItemPack>
{
    public override void Done(H0711_tagClearItemPack gone) => Packs.ClearPack(gone);
}

/// <summary>Number of unlocked slots in a pack.</summary>
public class H0724_tagRolePackCanUseCount : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort CanUseCount;
}

public class DTC0724_tagRolePackCanUseCount : PackRecord<H0724_tagRolePackCanUseCount>
{
    public override void Done(H0724_tagRolePackCanUseCount open) => Packs.UpdateUnlockedGridCount(open);
}

public class H0721_tagMakeItemAnswer : GameNetPackBasic
{
    [BYTE] public byte MakeType, Result;
}

/// <summary>Result of an operation such as crafting or selling.</summary>
public class DTC0721_tagMakeItemAnswer : DtcBasic<H0721_tagMakeItemAnswer>
{
    const byte Succeeded = 1;

    public static event Action<H0721_tagMakeItemAnswer>? MakeItemAnswerEvent;

    public override void Done(H0721_tagMakeItemAnswer answer)
    {
        if (answer.Result == Succeeded) PlayerDatas.Instance.hero?.SyncSuitEffect(true);
        Signals.RaiseEach(MakeItemAnswerEvent, answer);
    }
}
