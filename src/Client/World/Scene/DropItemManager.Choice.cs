using Wish = HangUpSetModel.HangUpAutoBoolType;

// What the hero picks up, as his player has set it.
public static partial class DropItemManager
{
    const int Coins = 43, Experience = 1, Gem = 25, Task = 7;

    /// <summary>The nearest that the hero may have and his player wants.</summary>
    public static bool HandupTryGetHeroItem(out DropObject drop)
    {
        drop = null!;
        if (PlayerDatas.Instance.hero is not { } hero) return false;
        float nearest = float.MaxValue;
        foreach (var one in m_MapItemDict.Values)
        {
            float far = MathUtility.DistanceSqrtXZ(one.dropItem.At.Position, hero.Pos);
            if (far < nearest && CheckCanPickUp(one)) (drop, nearest) = (one, far);
        }
        return drop is not null;
    }

    /// <summary>It is his, there is room for it, and the settings want it.</summary>
    public static bool CheckCanPickUp(DropObject drop)
    {
        if (!IsOwner(drop.ownerType, drop.ownerID, drop.userData) || ItemConfig.Get(drop.itemID) is not { } item) return false;
        var bag = Vexal.UI.ModelCenter.Instance.GetModel<PackModel>().GetSinglePack(PackType.Item);
        if (item.Type is not (Coins or Experience) && (bag is null || bag.GetEmptyGridCount() < 1)) return false;
        return (PlayerDatas.Instance.hero?.aiHandler.IsAuto() != true || Wants(Wish.isAutoDrop)) && IsWanted(item);
    }

    static bool Wants(Wish what) => HangUpSetModel.Instance.GetBool(what);

    internal static bool IsWanted(ItemConfig item)
    {
        if (item.Type is >= 101 and <= 107) return item.ItemColor is 1 or 2 && Wants(Wish.whiteEquip) || item.ItemColor >= 3 && Wants(Wish.purpleEquip);
        if (item.Type is >= 109 and <= 112 && Wants(Wish.necklaces) || item.Type == Gem && Wants(Wish.gem) || item.Type == Coins && Wants(Wish.coins)) return true;
        bool potion = GeneralDefine.ImportantItemType.Contains(item.Type) && GeneralDefine.ImportantItemID.Contains(item.ID);
        return potion && Wants(Wish.drug) || item.Type is not (Task or Gem or Coins) && Wants(Wish.other);
    }
}
