using Vexal.UI;

// Updates the sets when the server reports changes.
public partial class EquipModel
{
    void OnItemPackRefresh(PackType type)
    {
        if (type == PackType.Item && selectedLevel.value > 0) RefreshCandidateEquips(selectedLevel.value);
        if (type != PackType.Equip) return;
        LoadWornItems();
        if (selectedLevel.value < 1) return;
        appearance.value = GetAppearance(selectedLevel.value);
        RefreshCandidateEquips(selectedLevel.value);
        UpdateSuit();
        UpdateSuitRedPoint(selectedLevel.value);
    }

    void LoadWornItems()
    {
        foreach (var set in equipSets.Values) foreach (int place in realmEquipTypes) set.UpdateEquipSlot(place, "");
        foreach (var item in packModel.GetItems(PackType.Equip, default) ?? [])
        {
            var position = EquipSet.ServerPlaceToClientPlace(item.gridIndex);
            GetEquipSet(position.x)?.UpdateEquipSlot(position.y, item.guid);
        }
    }

    void OnItemCountRefresh(PackType type, int index, int itemId)
    {
        if (type == PackType.Equip) OnWornRefresh(index);
        if (type != PackType.Item || !ItemLogicUtility.Instance.IsRealmEquip(itemId) || ItemConfig.Get(itemId) is not { LV: var level }) return;
        UpdateRedpoint(level);
        UpdateSuitRedPoint(level);
        if (selectedLevel.value > 0 && selectedLevel.value == level) RefreshCandidateEquips(level);
    }

    /// <summary>Selects the set in which a piece has changed.</summary>
    void OnWornRefresh(int index)
    {
        var position = EquipSet.ServerPlaceToClientPlace(index);
        if (GetEquipSet(position.x) is not { } set) return;
        bool isOther = selectedLevel.value != set.level;
        selectedLevel.value = set.level;
        set.UpdateEquipSlot(position.y, packModel.GetItemByIndex(PackType.Equip, index)?.guid ?? "");
        appearance.value = GetAppearance(set.level);
        if (isOther) MarkSelected();
        RefreshCandidateEquips(set.level);
        if (set.level == Hero.suitLevel) Signals.RaiseEach(appearanceChangeEvent);
        UpdateRedpoint(set.level);
        UpdateSuitRedPoint(set.level);
        UpdateSuit();
        fightPoint.value = GetFightPoint(set.level);
    }

    void UpdateSuit()
    {
        UpdateSuitPlaces(selectedLevel.value, selectedStarLevel.value);
        UpdateSuitProperty(selectedLevel.value, selectedStarLevel.value);
    }

    /// <summary>The last known set that other players see.</summary>
    int lastVisibleSet;

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.RealmLevel) UpdateRedpoints();
        if (type != PlayerDataType.EquipShowSwitch) return;
        UpdateAppearanceState(selectedLevel.value);
        // No notice when the first piece is put on.
        bool isNew = lastVisibleSet != 0 && lastVisibleSet != Hero.suitLevel;
        lastVisibleSet = Hero.suitLevel;
        if (isNew && Hero.suitLevel != 0 && Hero.suitLevel == selectedLevel.value && GetEquipSet(Hero.suitLevel) is { } set)
            SysNotifyMgr.Instance.ShowTip("WearRealmEquip1", UIHelper.GetNumberedRealm(set.realm));
    }

    /// <summary>Which suit bonuses the player has activated.</summary>
    public void UpdatePack(HA3B2_tagMCEquipPartSuiteActivateInfo record)
    {
        suitActiveState = record.SuiteActivateStateInfo;
        if (selectedLevel.value <= 0) return;
        UpdateSuitProperty(selectedLevel.value, selectedStarLevel.value);
        UpdateRedpoint(selectedLevel.value);
        UpdateSuitRedPoint(selectedLevel.value);
    }
}
