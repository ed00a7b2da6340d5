namespace Vexal.UI;

/// <summary>All pets, locked and unlocked, with the details of the selected one.</summary>
public class PetAttributeWin : Window
{
    const int VisibleRows = 5, PetClassAchievement = 58;

    ScrollerController m_ScrollerController;
    PetAttributeMethods? _PetAttributeMethods;
    List<PetInfoConfig> sortlist = [];
    int TypePetID, PetLv;

    static PetModel Model => PetModel.Instance;
    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners() { if (m_ScrollerController.IfAlive() is { } list) list.OnRefreshCell += OnRefreshGridCell; }

    protected override void OnPreOpen()
    {
        Model.Wait = true;
        PetModel.Event_H0704Add += AddPet;
        PetModel.Event_H0704Update += PetUpdate;
        PetModel.Event_SpiritPetPlay += OnSpiritPetPlay;
        sortlist = [.. Model.Sortpet.OrderByDescending(NoFullLv).ThenByDescending(static pet => Model.IsPetMaxLevel(pet.ID))
            .ThenBy(static pet => pet.Sort)];
        TypePetID = OptionIsSelected();
        HandleAchievement();
        FillList();
        ClickSelectPetBtn(TypePetID);
    }

    protected override void OnPreClose()
    {
        PetModel.Event_H0704Add -= AddPet;
        PetModel.Event_H0704Update -= PetUpdate;
        PetModel.Event_SpiritPetPlay -= OnSpiritPetPlay;
        AchievementGoto.achievementType = 0;
        ItemOperateUtility.Instance.useItemModel = null;
        UI3DModelExhibition.Instance.StopShow();
    }

    /// <summary>
    /// Sort value: pets with an unlock item in the pack come first, then the active pet, then unlocked pets below their highest class.
    /// </summary>
    static int NoFullLv(PetInfoConfig pet) => !Model.IsPetUnlock(pet.ID) && Packs.GetItemCountByID(PackType.Item, pet.UnLockNeedItemID) > 0 ? 3
        : Model.PetNow == pet.ID ? 2 : Model.IsPetUnlock(pet.ID) && !Model.IsPetMaxLevel(pet.ID) ? 1 : 0;

    int OptionIsSelected()
    {
        int used = (int)(ItemOperateUtility.Instance.useItemModel?.itemId ?? 0);
        if (used == Model.petUpgradeToolId && used != 0 && Model.GetMinPetExp() is > 0 and var petToFeed) return petToFeed;
        if (PetInfoConfig.GetItemUnLockPet(used) is > 0 and var unlockedPet) return unlockedPet;
        return FindRedPoint(Model.DeblockingRedPoint) ?? FindRedPoint(Model.CultivateRedPoint)
            ?? (Model.PetNow != 0 ? Model.PetNow : sortlist.FirstOrDefault()?.ID ?? 0);

        static int? FindRedPoint(Dictionary<int, Redpoint> points) =>
            points.Where(static one => one.Value.state == RedPointState.Simple).Select(static one => (int?)one.Key).FirstOrDefault();
    }

    /// <summary>If the player comes from an achievement about a pet's class, selects that pet and highlights the feed button.</summary>
    void HandleAchievement()
    {
        if (AchievementGoto.achievementType != PetClassAchievement) return;
        AchievementGoto.achievementType = 0;
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Condition: [var pet, ..] } || !PetInfoConfig.Has(pet)) return;
        TypePetID = pet;
        if (!Model.IsPetUnlock(pet)) SysNotifyMgr.Instance.ShowTip("PetShowTipAchievement1");
        else if (Packs.GetItemCountByID(PackType.Item, Model.petUpgradeToolId) == 0) SysNotifyMgr.Instance.ShowTip("PetShowTipAchievement2");
        else _PetAttributeMethods.IfAlive()?.HighlightFeedButton();
    }

    void FillList()
    {
        if (m_ScrollerController.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (var pet in sortlist) list.AddCell(ScrollerDataType.Header, pet.ID);
        list.Restart();
        int selectedIndex = sortlist.FindIndex(pet => pet.ID == TypePetID);
        list.JumpIndex(selectedIndex < VisibleRows ? 0 : selectedIndex);
    }

    void ClickSelectPetBtn(int pet)
    {
        TypePetID = pet;
        PetLv = Model._DicPetBack.GetValueOrDefault(pet)?.PetClass ?? 0;
        _PetAttributeMethods.IfAlive()?.ModelShow(pet);
        Redraw();
    }

    void Redraw() => m_ScrollerController.IfAlive()?.m_Scorller.RefreshVisible();

    void OnRefreshGridCell(ScrollerDataType type, CellView cell)
    {
        if (PetInfoConfig.Get(cell.index) is not { } pet) return;
        bool isUnlocked = Model._DicPetBack.TryGetValue(pet.ID, out var backpack);
        var state = isUnlocked ? Language.Get(Model.IsPetMaxLevel(pet.ID) ? "Z1020" : "Companion_Rank", backpack!.PetClass)
            : Language.Get("Companion_Needs", ItemConfig.Get(pet.UnLockNeedItemID)?.ItemName);
        (cell as CompanionRow)?.Display(pet.Name, pet.IconKey, pet.Quality, state, backpack?.PetStatus == 1 ? Language.Get("Petwin5")
            : "", isUnlocked, pet.ID == TypePetID,
            Model.PetRedpoint[pet.ID].id, () => { if (TypePetID != pet.ID) ClickSelectPetBtn(pet.ID); });
    }

    void AddPet()
    {
        Redraw();
        // The pet added last is the one that was just unlocked.
        if (Model._DicPetBack.Count > 0)
            RidingAndPetActivationModel.Instance.RidingAndPetActivationSet(RidingAndPetActivation.PetActivation, Model._DicPetBack.Keys.Last(), 0, 1);
    }

    void PetUpdate(int key)
    {
        if (key == TypePetID && Model._DicPetBack.TryGetValue(key, out var pet) && PetInfoConfig.Get(key) is { } row)
        {
            int learned = Array.FindLastIndex(row.SkillUnLock, rank => rank > PetLv && rank <= pet.PetClass);
            if (learned >= 0 && PetLv > 0)
                RidingAndPetActivationModel.Instance
                    .RidingAndPetActivationSet(RidingAndPetActivation.PetSkillActivates, key, row.SkillID[learned], row.SkillUnLock[learned]);
            PetLv = pet.PetClass;
        }
        Redraw();
    }

    void OnSpiritPetPlay(int status)
    {
        Redraw();
        _PetAttributeMethods.IfAlive()?.PetPanelAssignment(isNews: false);
    }
}
