using Vexal.UI;

// Replacing an equipped piece with another one.
public partial class ItemOperateUtility
{
    const int StrengthFunction = FuncIds.Strengthening;

    /// <summary>Id of the piece that is being replaced; 0 for none.</summary>
    int m_RecordSwitchEquipItemId;

    /// <summary>Asks for confirmation if the replacement breaks up a suit.</summary>
    public void EquipSuitShift(ItemModel? oldItem, ItemModel? newItem, Action<bool>? callback)
    {
        if (oldItem?.config is { SuiteiD: > 0 } oldRow && newItem?.config is { SuiteiD: 0 })
            Confirm(Language.Get("EquipShiftRemind_1", EquipSuitConfig.GetEquipSuitName(oldRow.SuiteiD)), answer => callback?.Invoke(answer));
        else callback?.Invoke(true);
    }

    /// <summary>Asks for confirmation if the new piece has a lower quality.</summary>
    public void EquipDevelopShift(ItemModel? oldItem, ItemModel? newItem, Action<bool>? callback)
    {
        if (newItem?.config?.ItemColor < oldItem?.config?.ItemColor) Confirm(Language.Get("EquipShiftRemind_2"), answer => callback?.Invoke(answer));
        else callback?.Invoke(true);
    }

    /// <summary>Shows a notice if the slot has gems.</summary>
    public void EquipAttrShift(int equipPlace, ItemModel oldItem)
    {
        if (Packs.GetItemByIndex(PackType.Equip, equipPlace) is null || !GetModel<EquipGemModel>().TryGetEquipGems(equipPlace, out var gems)) return;
        if (gems!.Any(static gem => gem != 0) && GetModel<EquipGemModel>().IsEquipGemHoleOpen(equipPlace, 0)) Tip("SwitchEquip_Gem");
    }

    /// <summary>After the new piece is on, tells the player that stars, strengthening, gems and training of the slot are kept.</summary>
    public void ShowPutOnNewEquipRemind(int newItemId)
    {
        if (ItemConfig.Get(m_RecordSwitchEquipItemId) is not { } oldRow || ItemConfig.Get(newItemId) is not { } newRow) return;
        // When the hero puts on several pieces at once, only the last one is recorded.
        if ((oldRow.LV, oldRow.EquipPlace) != (newRow.LV, newRow.EquipPlace)) return;
        m_RecordSwitchEquipItemId = 0;
        if (!DTC0403_tagPlayerLoginLoadOK.finishedLogin) return;
        var kept = string.Join(Language.Get("ListComma"), GetKeptUpgrades(oldRow.LV, oldRow.EquipPlace).Select(static key => Language.Get(key)));
        if (kept == "") return;
        var title = Language.Get("Mail101");
        if (newRow.ItemColor < oldRow.ItemColor)
        {
            ConfirmCancel.ShowPopConfirm(title, Language.Get("EquipShiftRemind_4", FormatName(oldRow), FormatName(newRow), kept));
            return;
        }
        if (DayRemind.Instance.GetDayRemind(DayRemind.SHIFTEQUIPREMIND1)) return;
        ConfirmCancel.ToggleConfirmCancel(title, Language.Get("EquipShiftRemind_3", FormatName(oldRow), FormatName(newRow), kept),
            Language.Get("TodayNoNotify"),
            static isOn => DayRemind.Instance.SetDayRemind(DayRemind.SHIFTEQUIPREMIND1, isOn ? 1 : 0));
    }

    static string FormatName(ItemConfig row) =>
        $"{UIHelper.GetEquipSuitName(row.ID, true)} {UIHelper.AppendColor(row.ItemColor, row.ItemName, true)}".TrimStart();

    static IEnumerable<string> GetKeptUpgrades(int level, int place)
    {
        if (GetModel<EquipStarModel>().GetStarLevel(new(level, place)) > 0) yield return "EquipShiftRemind_Star";
        if (FuncOpen.Instance.IsFuncOpen(StrengthFunction) && GetModel<EquipStrengthModel>().GetStrengthLevel(level, place) > 0)
            yield return "EquipShiftRemind_Strength";
        if (GetModel<EquipGemModel>().TryGetEquipGems(level, place, out var gems) && gems!.Any(static gem => gem > 0))
            yield return "EquipShiftRemind_Gem";
        if (GetModel<EquipTrainModel>().GetTrainLevel(new(level, place)) > 0) yield return "EquipShiftRemind_Train";
    }
}
