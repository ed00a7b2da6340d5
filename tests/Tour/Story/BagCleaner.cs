using Vexal.UI;

/// <summary>Makes room in a full bag, as a player does: sells what the game offers for sale, then uses and sells some of the rest.</summary>
sealed class BagCleaner(Controls controls, Diary diary, bool usesItems)
{
    /// <summary>The bag is cleaned when it has fewer free slots than this, and again until it has enough of them.</summary>
    const int FewSlots = 4, EnoughSlots = 10;
    const double SecondsBetween = 120;
    const int FewEquipment = 6;
    const int MaxQualityToSell = 2, FirstEquipType = 101, LastEquipType = 112;

    /// <summary>Types of food, draughts, eggs, pet food, reins, incense, feathers, chests and patterns.</summary>
    static readonly int[] usableTypes = [8, 9, 26, 28, 41, 44, 52, 81, 83];

    double nextTime;

    static WindowCenter Windows => WindowCenter.Instance;
    static int FreeSlots => PackModel.Instance.GetEmptyGridCount(PackType.Item);
    static IEnumerable<ItemModel> Items => PackModel.Instance.GetSinglePack(PackType.Item)!.GetAllItems().Values.OfType<ItemModel>();

    /// <summary>Returns false if the bag has room.</summary>
    public bool TryClean()
    {
        if (FreeSlots >= FewSlots || controls.Played < nextTime) return false;
        nextTime = controls.Played + SecondsBetween;
        int before = FreeSlots;
        SellOffered();
        if (FreeSlots < EnoughSlots) SellByHand();
        if (FreeSlots < EnoughSlots && usesItems) UseItems();
        diary.Write($"bag is full: {before} free slots, {FreeSlots} after cleaning");
        if (FreeSlots < EnoughSlots) WriteContents();
        return true;
    }

    /// <summary>Presses the button in the bag that sells everything the hero doesn't need.</summary>
    void SellOffered()
    {
        Windows.Open("KnapSackWin");
        controls.Wait(2);
        controls.TryClick("m_OneKeySell");
        controls.Wait(2);
        controls.TryClick("_sureSellBtn");
        controls.Wait(2);
        for (int i = 0; i < 4 && Windows.IsOpen("KnapSackWin"); i++) controls.Escape();
    }

    /// <summary>Sells weak equipment. If there isn't much of it, also sells what monsters leave and nobody needs.</summary>
    void SellByHand()
    {
        var items = Items.Where(IsWeakEquipment).ToList();
        if (items.Count < FewEquipment) items.AddRange(Items.Where(IsTrophy));
        if (items.Count == 0) return;
        GameNetSystem.Instance.SendInfo(new CA311_tagCMSellItem
        {
            PackType = (byte)PackType.Item, ItemIndex = [.. items.Select(static item => (byte)item.gridIndex)],
        });
        controls.Wait(2);
    }

    /// <summary>Equipment of low quality, except what the hero's next realm requires.</summary>
    static bool IsWeakEquipment(ItemModel item)
    {
        int realm = PlayerDatas.Instance.baseData.realmLevel;
        int required = RealmModel.Instance.TryGetRealmEquipCondition(realm, out var condition) ? condition.level : -1;
        return item.config is { Type: >= FirstEquipType and <= LastEquipType, ItemColor: <= MaxQualityToSell } row
            && row.LV != required && row.LV != required + 1;
    }

    static bool IsTrophy(ItemModel item) => item.config is { Type: 0, EquipPlace: 0, ItemColor: 1, SilverPrice: > 0 };

    void UseItems()
    {
        foreach (var item in Items.Where(static item => item.config is { } row && usableTypes.Contains(row.Type)
            && !ItemLogicUtility.Instance.IsThanksItem(row.ID)).ToArray())
        {
            // Of a whole stack, as many are used as the game allows in a day.
            int count = Math.Min(item.count, PackModel.Instance.GetUsesLeft(item.config!));
            if (item.config!.BatchUse != 0 && count > 1) ItemOperateUtility.Instance.UseItem(item.guid, count);
            else ItemOperateUtility.Instance.GotoUseItem(item.guid);
            controls.Wait(0.5);
            for (int i = 0; i < 4 && Windows.ExistAnyFullScreenOrMaskWin(); i++) controls.Escape();
        }
    }

    void WriteContents()
    {
        var kinds = Items.GroupBy(static item => item.config?.ItemName).OrderByDescending(static kind => kind.Count());
        diary.Write($"  it holds {string.Join(", ", kinds.Select(static kind => $"{kind.Count()}x {kind.Key}"))}");
    }
}
