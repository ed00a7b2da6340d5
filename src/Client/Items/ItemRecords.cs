using Vexal.UI;

// Things on the ground, in the packs and on the hero.

public class DTC0701_tagItemDrop : DtcBasic<H0701_tagItemDrop>
{
    public override void Done(H0701_tagItemDrop drop) => DropItemManager.Request(drop);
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

public class DTC0703_tagRolePickupItem : DtcBasic<H0703_tagRolePickupItem>
{
    const int PickUpSound = 31;

    /// <summary>What others pick up only vanishes.</summary>
    public override void Done(H0703_tagRolePickupItem taken)
    {
        if (taken.PlayerID != PlayerDatas.Instance.PlayerId) return;
        Signals.RaiseEach(DropItemManager.pickUpCallBack, (int)taken.MapItemID);
        SoundPlayer.Instance.PlayUIAudio(PickUpSound);
        DropItemManager.Release((int)taken.MapItemID);
    }
}

/// <summary>Handlers of the hero's packs; what he wears he also shows.</summary>
public abstract class PackRecord<T> : DtcBasic<T> where T : GameNetPackBasic
{
    protected const byte Worn = (byte)PackType.Equip;

    protected static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();
    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected static void TellMount(GA_Hero hero, string userData)
    {
        if (EquipPlaces.AwakeningOf(userData) is >= 0 and int shape) hero.horseAwakeId = shape;
    }
}

public class DTC0704_tagRolePackRefresh : PackRecord<H0704_tagRolePackRefresh>
{
    const byte MountPlace = 5;

    public override void Done(H0704_tagRolePackRefresh one)
    {
        Packs.UpdateItem(one);
        if (one.PackType != Worn || Hero is not { } hero) return;
        hero.PutonEquip(one.ItemID);
        if (one.ItemPlace == MountPlace) TellMount(hero, one.UserData);
    }
}

public class DTC0725_tagRolePackRefreshEx : PackRecord<H0725_tagRolePackRefreshEx>
{
    public override void Done(H0725_tagRolePackRefreshEx all)
    {
        Packs.UpdatePack(all);
        if (all.PackType != Worn || Hero is not { } hero) return;
        foreach (var one in all.ItemInfo ?? [])
        {
            hero.PutonEquip(one.ItemID);
            TellMount(hero, one.UserData);
        }
    }
}

public class DTC0709_tagClearItem : PackRecord<H0709_tagClearItem>
{
    public override void Done(H0709_tagClearItem gone)
    {
        Packs.RemoveItem(gone);
        if (gone.PackType == Worn) Hero?.TakeoffEquip(gone.ItemIndex);
    }
}

public class DTC0706_tagUseItemSuccess : PackRecord<H0706_tagUseItemSuccess>
{
    public override void Done(H0706_tagUseItemSuccess used) => Packs.UseItemSuccess(used);
}

public class DTC0707_tagItemCountRefresh : PackRecord<H0707_tagItemCountRefresh>
{
    public override void Done(H0707_tagItemCountRefresh change)
    {
        DebugEx.Log("707刷新数量");
        Packs.RefreshItemCount(change);
    }
}

public class DTC0711_tagClearItemPack : PackRecord<H0711_tagClearItemPack>
{
    public override void Done(H0711_tagClearItemPack gone) => Packs.ClearPack(gone);
}

public class DTC0724_tagRolePackCanUseCount : PackRecord<H0724_tagRolePackCanUseCount>
{
    public override void Done(H0724_tagRolePackCanUseCount open) => Packs.UpdateUnlockedGridCount(open);
}

/// <summary>Something has been made of something, or not.</summary>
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
