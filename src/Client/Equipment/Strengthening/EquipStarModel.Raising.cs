namespace Vexal.UI;

/// <summary>One slot of the selected set.</summary>
public class EquipStarUpgradeCandidate(Int2 equipPosition)
{
    public readonly Int2 equipPosition = equipPosition;
    public readonly LogicBool selected = new();
    public readonly LogicInt starLevel = new();
}

// Upgrading a slot by one star. Pieces from the bag raise the success rate, and an additional material is always needed.
public partial class EquipStarModel
{
    const int StarMakeType = 8, FailureEffect = 7066, EffectQueue = 2500;
    public const int AutoBuyOff = -1, AutoBuyNotPossible = -2, AutoBuyPending = -3;
    const int NoPurchase = 0, BuyMissing = 1, QueryPrice = 2;
    const float Percent = 0.01f;
    const int MinRate = 50, RoundUpRate = 95, FullRate = EquipStarConfig.FullRate;

    /// <summary>One star of the row: whether it is reached, and whether it was reached just now.</summary>
    public record struct Star(bool actived, bool newGet);

    public readonly LogicInt selectedLevel = new(), selectedPlace = new(), equipStarLevel = new(), equipMaxStarLevel = new();
    /// <summary>Success rate in percent; -1 if the piece has reached its highest star.</summary>
    public readonly LogicInt starUpgradeProbability = new(-1);
    public readonly LogicList<EquipStarUpgradeCandidate> candidatePlaces = new();
    public readonly LogicList<Star> stars = new();
    /// <summary>Guids of the pieces selected as material.</summary>
    public readonly LogicList<string> normalMaterials = new();
    public readonly LogicInt specialMaterial = new(), starResultEffect = new();
    /// <summary>Price of the missing material. Negative values mean that buying is off, not possible, or that the price isn't known yet.</summary>
    public readonly LogicInt autoBuy = new(AutoBuyOff);

    /// <summary>The slot of the last upgrade that was requested. The player can select another one before the answer arrives.</summary>
    Int2 requested;
    /// <summary>Each star costs more than the last one, and missing material may be bought with diamonds.</summary>
    public readonly PriceChangeGuard upgradePrice = new();

    Int2 Selected => new(selectedLevel.value, selectedPlace.value);
    static EquipStarConfig? GetRow(Int2 position, int star) => EquipStarConfig.Get(position.x, position.y, star);
    EquipStarConfig? GetRow(Int2 position) => GetRow(position, GetEquipStarLevel(position) + 1);

    public void SelectLevel(int level)
    {
        selectedLevel.value = level;
        candidatePlaces.Clear();
        if (level < 1) { SelectPlace(default); return; }
        foreach (int place in EquipModel.realmEquipTypes)
        {
            var candidate = new EquipStarUpgradeCandidate(new(level, place));
            candidate.starLevel.value = GetEquipStarLevel(candidate.equipPosition);
            candidatePlaces.Add(candidate);
        }
        candidatePlaces.Sort(EquipStarUpgradeCandidateCompare);
        SelectPlace(candidatePlaces[0].equipPosition);
    }

    /// <summary>Slots with a piece come first.</summary>
    public int EquipStarUpgradeCandidateCompare(EquipStarUpgradeCandidate candidate, EquipStarUpgradeCandidate other) =>
        Rank(candidate).CompareTo(Rank(other));
    static (bool, int) Rank(EquipStarUpgradeCandidate candidate) => (Sets.GetEquip(candidate.equipPosition) == "", candidate.equipPosition.y);

    public void SelectPlace(Int2 position)
    {
        selectedPlace.value = position.y;
        selectedPlace.dirty = true;
        if (position.x <= 0 || !EquipModel.IsRealmEquip(position.y)) return;
        for (int i = 0; i < candidatePlaces.Count; i++) candidatePlaces[i].selected.value = candidatePlaces[i].equipPosition == position;
        int star = equipStarLevel.value = GetEquipStarLevel(position);
        equipMaxStarLevel.value = GetMaxStarLevel(position.x);
        UpdateSelelctedEquipStars(star, star, equipMaxStarLevel.value);
        AutoAddMaterials(position);
    }

    public void UpdateSelelctedEquipStars(int old, int now, int count)
    {
        stars.Clear();
        for (int i = 1; i <= count; i++) stars.Add(new(now >= i, now >= i && old < i));
    }

    void RefreshSelected(int before)
    {
        int now = equipStarLevel.value = GetEquipStarLevel(Selected);
        selectedPlace.dirty = true;
        UpdateSelelctedEquipStars(before, now, GetMaxStarLevel(selectedLevel.value));
        for (int i = 0; i < candidatePlaces.Count; i++) candidatePlaces[i].starLevel.value = GetEquipStarLevel(candidatePlaces[i].equipPosition);
    }

    /// <summary>True if the piece hasn't reached its highest star.</summary>
    public bool IsEquipPlaceUpgradable(string guid) =>
        Packs.GetItemByGuid(guid)?.config is { } row && GetEquipStarLevel(new(row.LV, row.EquipPlace)) < GetMaxStarLevel(row.ItemColor, row.LV);

    public void AutoAddMaterials(Int2 position)
    {
        normalMaterials.Clear();
        if (IsEquipPlaceUpgradable(Sets.GetEquip(position))) specialMaterial.value = Math.Max(0, GetRow(position)?.CostItemDict.x ?? 0);
        CalculateStarUpgradeProbability(Selected);
    }

    /// <summary>Guids of the pieces in the bag that can be used as material; null if the slot has no such star.</summary>
    public List<string>? GetMaterials(Int2 position, int star) => GetRow(position, star) is { } row && GetWornItem(position) is not null
        ? [.. FindMaterials(row).Select(static item => item.guid)] : null;

    static IEnumerable<ItemModel> FindMaterials(EquipStarConfig row, List<int>? levels = null) =>
        row.CostEquipPlace.Length == 0 ? [] : Packs.GetItems(PackType.Item, new()
    {
        levels = levels, qualitys = [.. row.CostEquipColor], equipTypes = [.. row.CostEquipPlace], jobs = row.IsJobLimit == 1
            ? [PlayerDatas.Instance.baseData.Job]
            : null,
    }) ?? [];

    public List<int>? GetMaterialGetWays(Int2 position, int star) => GetRow(position, star) is { } row
        ? [.. row.CostEquipPlace.SelectMany(place => EquipControlConfig.Get(position.x, place)?.getWays ?? []).Distinct()] : null;

    /// <summary>How much a piece adds to the success rate, from 0 to 1. Pieces of higher equipment levels add more.</summary>
    public float GetMaterialSuccessRate(Int2 position, string guid)
    {
        if (Packs.GetItemByGuid(guid)?.config is not { } item || GetRow(position) is not { } row) return 0;
        int levelDifference = item.LV - position.x;
        int factor = levelDifference >= 1 ? GeneralDefine.equipStarUpAmendFactor : GeneralDefine.equipStarDownAmendFactor;
        bool isSuit = item.SuiteiD >= 1;
        int rate = (int)MathF.Ceiling((factor * levelDifference * Percent + 1) * (isSuit ? row.SuitRate : row.UnSuitRate));
        return Percent * (isSuit ? Math.Clamp(rate, GeneralDefine.suitEquipStarUpgradeRateFloor, GeneralDefine.suitEquipStarUpgradeRateCeiling)
            : Math.Clamp(rate, GeneralDefine.normalEquipStarUpgradeRateFloor, GeneralDefine.normalEquipStarUpgradeRateCeiling));
    }

    public void CalculateStarUpgradeProbability(Int2 position)
    {
        starUpgradeProbability.value = IsEquipPlaceUpgradable(Sets.GetEquip(position)) ? GetProbability(position) : -1;
        starUpgradeProbability.dirty = true;
        // The price depends on the selection, so it must be queried again before anything is bought.
        if (autoBuy.value != AutoBuyOff) QueryAutoBuy();
    }

    int GetProbability(Int2 position)
    {
        var row = GetRow(position);
        float rate = row is not { CostEquipCnt: 0 }
            ? normalMaterials.Fetch().Sum(guid => GetMaterialSuccessRate(position, guid))
            : HasSpecialMaterial(row) && row.CostItemDict.x > 0 ? 1 : 0;
        normalMaterials.dirty = true;
        int percent = (int)MathF.Round(rate * FullRate);
        return percent is >= RoundUpRate and < FullRate ? FullRate : percent;
    }

    static bool HasSpecialMaterial(EquipStarConfig row) =>
        row.CostItemDict.x <= 0 || Packs.GetItemCountByID(PackType.Item, row.CostItemDict.x, true) >= row.CostItemDict.y;

    public void AddMaterial(string guid)
    {
        if (normalMaterials.Contains(guid)) return;
        normalMaterials.Add(guid);
        CalculateStarUpgradeProbability(Selected);
    }

    public void RemoveMaterial(string guid)
    {
        if (!normalMaterials.Contains(guid)) return;
        normalMaterials.Remove(guid);
        CalculateStarUpgradeProbability(Selected);
    }

    /// <summary>Updates the selection when the bag changes: selected pieces may be gone, and missing material may have arrived.</summary>
    public void OnBagChanged(int item)
    {
        int before = normalMaterials.Count;
        for (int i = before - 1; i >= 0; i--)
            if (Packs.GetItemByGuid(normalMaterials[i])?.packType != PackType.Item) normalMaterials.RemoveAt(i);
        if (normalMaterials.Count != before || item == specialMaterial.value) CalculateStarUpgradeProbability(Selected);
    }

    /// <summary>
    /// Gets the price of the missing material. If the success rate is 100 percent, the client can calculate it; otherwise the server is asked.
    /// </summary>
    public void QueryAutoBuy()
    {
        if (selectedPlace.value == 0 || starUpgradeProbability.value < 0) return;
        int next = GetEquipStarLevel(Selected) + 1;
        autoBuy.value = AutoBuyPending;
        if (starUpgradeProbability.value < FullRate) DoStarUpgrade(Selected, next, QueryPrice);
        else autoBuy.value = GetItemsMoney(Selected, next);
    }

    public int GetItemsMoney(Int2 position, int star) => GetItemsMoney(position, star, FullRate);

    /// <summary>Bound diamonds for what is missing to a star with the selected pieces. The player sees them before he decides to buy.</summary>
    public int GetMissingPrice()
    {
        int next = GetEquipStarLevel(Selected) + 1;
        return GetItemsMoney(Selected, next, GetRow(Selected, next) is { CostEquipCnt: 0 } ? FullRate : Math.Max(0, starUpgradeProbability.value));
    }

    int GetItemsMoney(Int2 position, int star, int rate)
    {
        if (GetRow(position, star) is not { } row) return 0;
        int item = row.CostItemDict.x;
        int price = item > 0 ? StoreConfig.GetValues().FirstOrDefault(good => good.SellsForBoundDiamonds(item))?.MoneyNumber ?? 0 : 0;
        return row.GetPrice(price, item > 0 ? Packs.GetItemCountByID(PackType.Item, item, true) : row.CostItemDict.y, rate);
    }

    /// <param name="mode">0: upgrade with the selected material. 1: buy what is missing. 2: only ask for the price.</param>
    /// <returns>True if the request was sent.</returns>
    public bool DoStarUpgrade(Int2 position, int star, int mode)
    {
        if (!equipStars.ContainsKey(position.x) || GetWornItem(position)?.config is not { } worn) return false;
        if (GetMaxStarLevel(worn.ItemColor, worn.LV) == 0) { SysNotifyMgr.Instance.ShowTip("StarLevelUp4"); return false; }
        if (star > GetMaxStarLevel(position.x)) { SysNotifyMgr.Instance.ShowTip("StarLevelUp1"); return false; }
        if (GetRow(position, star) is not { } row) return false;
        if (mode == NoPurchase && !HasSpecialMaterial(row)) { SysNotifyMgr.Instance.ShowTip("StarLevelUp2", row.CostItemDict.x); return false; }
        if (mode == NoPurchase && starUpgradeProbability.value < MinRate)
        {
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("EquipStarUpgradePossibility"));
            return false;
        }
        if (mode != QueryPrice) requested = position;
        var chosen = normalMaterials.Fetch().Select(Packs.GetItemByGuid).OfType<ItemModel>();
        ItemLogicUtility.Instance.RunWhenSorted(chosen, materials => GameNetSystem.Instance.SendInfo(new CA5C5_tagCMEquipPartStarUp
        {
            EquipPackIndex = (ushort)EquipSet.ClientPlaceToServerPlace(position), CostEquipCnt = (byte)materials.Length,
            CostEquipIndex = [.. materials.Select(static item => (ushort)item.gridIndex)],
            CostEquipID = [.. materials.Select(static item => item.itemId)],
            AutoBuy = (byte)mode,
        }));
        return true;
    }

    /// <summary>Upgrades the slot. Missing material is bought only if the player has enabled this and its price is shown.</summary>
    /// <returns>True if the request was sent.</returns>
    public bool DoStarUpgrade()
    {
        bool isAutoBuyOn = autoBuy.value != AutoBuyOff && starUpgradeProbability.value >= 0;
        return (!isAutoBuyOn || autoBuy.value >= 0)
            && DoStarUpgrade(Selected, GetEquipStarLevel(Selected) + 1, isAutoBuyOn && autoBuy.value > 0 ? BuyMissing : NoPurchase);
    }

    void OnMakeAnswer(H0721_tagMakeItemAnswer answer)
    {
        if (answer.MakeType != StarMakeType) return;
        upgradePrice.OnAnswer();
        AutoAddMaterials(Selected);
        starResultEffect.value = answer.Result == 1 ? 1 : -1;
        if (answer.Result == 1) EquipStarSuccessModel.Instance.Show(requested, GetStarLevel(requested));
        else
        {
            EffectMgr.Instance.PlayUIEffect(FailureEffect, EffectQueue, WindowCenter.Instance.uiRoot.tipsCanvas?.At, false);
            SysNotifyMgr.Instance.ShowTip("StarLevelUpFail");
        }
    }

    /// <summary>Resets the selection when the window closes. The option to buy missing material is kept.</summary>
    public void ResetOperateParams()
    {
        if (autoBuy.value is AutoBuyNotPossible or AutoBuyPending) autoBuy.value = AutoBuyOff;
        (selectedLevel.value, selectedPlace.value) = (0, 0);
        (equipStarLevel.value, equipMaxStarLevel.value) = (0, 0);
        (starUpgradeProbability.value, starResultEffect.value) = (-1, 0);
        normalMaterials.Clear();
        stars.Clear();
    }
}
