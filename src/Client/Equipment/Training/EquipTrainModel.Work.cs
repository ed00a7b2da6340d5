namespace Vexal.UI;

// Training the selected slot.
public partial class EquipTrainModel
{
    const string SkipConfirmKey = "EquipTrain_CostDiamond";
    const byte SaveResult = 1, DiscardResult = 0, RaiseLevel = 2;

    public readonly LogicInt selectedLevel = new(), selectedPlace = new();
    public readonly LogicEnum<TrainOperateType> operateType = new(TrainOperateType.None);
    public readonly LogicList<EquipTrainCandidate> candidatePlaces = new();
    public readonly LogicList<EquipTrainPropertyBar> propertyBars = new();
    /// <summary>Effect to play: 1 after normal training, 2 after training with guaranteed gains.</summary>
    public readonly LogicInt trainEffect = new();
    /// <summary>True while training repeats automatically.</summary>
    public bool autoTrain { get; set; }
    readonly PriceChangeGuard pendingTraining = new();

    Int2 Selected => new(selectedLevel.value, selectedPlace.value);

    public void SelectLevel(int level)
    {
        selectedLevel.value = level;
        selectedLevel.dirty = true;
        candidatePlaces.Clear();
        if (level < 1) { SelectPlace(default); return; }
        candidatePlaces.AddRange(EquipModel.realmEquipTypes.Select(place => new EquipTrainCandidate(new(level, place)))
            .OrderByDescending(one => GetEquipPlaceTrainState(one.equipPosition))
            .ThenBy(one => GetTrainLevel(one.equipPosition)).ThenBy(static one => one.equipPosition.y));
        for (int i = 0; i < candidatePlaces.Count; i++) candidatePlaces[i].trainLevel.value = GetTrainLevel(candidatePlaces[i].equipPosition);
        SelectPlace(candidatePlaces[0].equipPosition);
    }

    public void SelectPlace(Int2 position)
    {
        selectedPlace.value = position.y;
        selectedPlace.dirty = true;
        autoTrain = false;
        if (position.x < 1 || !EquipModel.IsRealmEquip(position.y)) return;
        for (int i = 0; i < candidatePlaces.Count; i++) candidatePlaces[i].selected.value = candidatePlaces[i].equipPosition == position;
        RefreshSelected();
    }

    /// <summary>Updates the three values. The player's choice of guaranteed gains is kept when he selects another slot.</summary>
    void RefreshSelected()
    {
        var position = Selected;
        bool[] isInevitable = [.. Enumerable.Range(0, ValueCount).Select(i => i < propertyBars.Count && propertyBars[i].inevitable)];
        var (state, operation) = (GetEquipPlaceTrainState(position), GetOperateType(position));
        operateType.value = operation;
        propertyBars.Clear();
        if (GetCurrentRow(position) is not { } row) return;
        var (now, change) = (GetTrainedProperties(position), GetUnSavedProperties(position));
        Add(row.attType1, row.attMax1, row.attCostMoney1, now.x, change.x);
        Add(row.attType2, row.attMax2, row.attCostMoney2, now.y, change.y);
        Add(row.attType3, row.attMax3, row.attCostMoney3, now.z, change.z);

        void Add(int id, int limit, int gain, int value, int delta) => propertyBars.Add(new()
        {
            propertyId = id, upperLimit = limit, deltaMax = gain, trainState = state, operateType = operation,
            propertyValue = value, deltaValue = delta, inevitable = isInevitable[propertyBars.Count] && value < limit,
        });
    }

    /// <summary>Item id, owned count and needed count; all 0 if the slot can't be trained.</summary>
    public Int3 GetTrainMaterial(Int2 position) => GetEquipPlaceTrainState(position) == TrainState.Allowable && GetCurrentRow(position) is { } row
        ? new(row.costItem, Packs.GetItemCountByID(PackType.Item, row.costItem, true), row.costCount) : default;

    /// <summary>How many items the selected guaranteed gains cost.</summary>
    public int CalculateInevitableMaterialCount(Int2 position)
    {
        int chosen = 0;
        for (int i = 0; i < propertyBars.Count; i++) if (propertyBars[i].inevitable) chosen++;
        return GetInevitableMaterialCount(position, chosen);
    }

    public int GetInevitableMaterialCount(Int2 position, int attributes) =>
        attributes == 0 ? 0 : GetRow(position, GetTrainLevel(position))?.mustCosts?.ElementAtOrDefault(attributes - 1) ?? 0;

    public int GetInevitableMaterialPrice() => StoreConfig.GetStoreCfg(GeneralDefine.equipTrainMustItemId, 1, 0)?.MoneyNumber ?? 0;

    public void Train(Int2 position, bool[] inevitables)
    {
        if (GetMaxTrainLevel(position) < 0) { SysNotifyMgr.Instance.ShowTip("WashStarRequirement"); return; }
        var material = GetTrainMaterial(position);
        if (material.y < material.z) { autoTrain = false; SysNotifyMgr.Instance.ShowTip("WashStone1"); return; }
        int inevitableBits = 0;
        for (int i = 0; i < inevitables.Length; i++) if (inevitables[i]) inevitableBits |= 1 << i;
        int missingCount = CalculateInevitableMaterialCount(position)
            - Packs.GetItemCountByID(PackType.Item, GeneralDefine.equipTrainMustItemId, true);
        int cost = Math.Max(0, missingCount) * GetInevitableMaterialPrice();
        if (inevitableBits == 0 || missingCount <= 0) { Send(position, inevitableBits); return; }
        if (cost == 0 || !Diamonds.CanPay(cost))
        {
            autoTrain = false;
            if (cost == 0) SysNotifyMgr.Instance.ShowTip("WashStone2");
            return;
        }
        if (DayRemind.Instance.GetDayRemind(SkipConfirmKey)) { Send(position, inevitableBits); return; }
        autoTrain = false;
        int nextCost = CalculateInevitableMaterialCount(position) * GetInevitableMaterialPrice();
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("EquipWash103", missingCount, cost, nextCost),
            Language.Get("PayWithoutAskingToday", Language.Get("PayFor_Reforging")), (isYes, isOn) =>
        {
            if (!isYes) return;
            Send(position, inevitableBits);
            // The question can only be turned off together with a confirmation.
            if (isOn) DayRemind.Instance.SetDayRemind(SkipConfirmKey, 1);
            else autoTrain = false;
        });
    }

    /// <summary>Another training would replace a result that isn't saved yet, so it waits until then.</summary>
    void Send(Int2 position, int inevitableBits)
    {
        if (EquipSet.ClientPlaceToServerPlace(position) is not (> 0 and var place)) return;
        autoTrain = true;
        if (GetUnSavedProperties(position) != default || !pendingTraining.TryBeginWithoutPause()) return;
        trainEffect.value = inevitableBits == 0 ? 1 : 2;
        trainEffect.dirty = true;
        GameNetSystem.Instance.SendInfo(new CA325_tagCMEquipXLAttrChange { EquipPlace = (byte)place, CheckUseGoldAttr = (byte)inevitableBits });
    }

    public void Save(Int2 position) => SendResult(position, SaveResult);
    [PublicApi] public void GiveUp(Int2 position) => SendResult(position, DiscardResult);
    public void UpdateLevel(Int2 position) => SendResult(position, RaiseLevel);
    static void SendResult(Int2 position, byte action)
    {
        if (EquipSet.ClientPlaceToServerPlace(position) is > 0 and var place)
            GameNetSystem.Instance.SendInfo(new CA326_tagCMEquipXLAttrChangeOK { EquipPlace = (byte)place, IsSave = action });
    }

    public void SetInevitable(int index, bool inevitable)
    {
        var state = GetEquipPlaceTrainState(Selected);
        string? refusal = GetUnSavedProperties(Selected) != default ? "WashUnSavedTip" : state == TrainState.StarLimit ? "WashStarRequirement"
            : state == TrainState.Empty ? "Wash_NoEquip1"
            : inevitable && propertyBars[index].IsFull ? "WashOperateTip1" : null;
        if (refusal is not null) SysNotifyMgr.Instance.ShowTip(refusal);
        else propertyBars[index].inevitable = inevitable;
        propertyBars.dirty = true;
    }

    public void ResetOperateParams()
    {
        (selectedLevel.value, selectedPlace.value, trainEffect.value) = (0, 0, 0);
        operateType.value = TrainOperateType.None;
        candidatePlaces.Clear();
        propertyBars.Clear();
    }
}
