namespace Vexal.UI;

/// <summary>All mounts, locked and unlocked. The player unlocks them here and chooses which one to ride.</summary>
public class MountSkinWin : Window
{
    const int SkinChoice = 2, VisibleRows = 5;

    ScrollerController m_ScrollerController;
    TexturePicture? m_Mount3D;
    Label? m_MountName, m_MountWords, m_FightPower, m_Title, m_SkillName, m_SkillText, m_MountItemCount, MountItemName;
    PropertyBehaviour?[] m_Properties = [];
    ItemCell? MountItem;
    UIRect m_Call;
    Picture m_Ridden;
    PressButton? m_DeblockingBtton, m_RideBtton, close;
    int signHorseID;

    static MountModel Model => MountModel.Instance;

    protected override void AddListeners()
    {
        close.AddListener(ReturnToMounts);
        m_DeblockingBtton.AddListener(TryUnlock);
        m_RideBtton.AddListener(() => Model.AppearanceSwitch(Model.mountSkin[signHorseID], SkinChoice));
        if (m_ScrollerController.IfAlive() is { } list) list.OnRefreshCell += Fill;
    }

    void ReturnToMounts()
    {
        CloseClick();
        PetWin.OpenMounts();
    }

    protected override void OnPreOpen()
    {
        Model.onMountSkinActive += OnMountUnlocked;
        MountModel.Event_MountAlteration += Refresh;
        var sorted = Model.MountSkinActive.OrderByDescending(static one => one.Value).Select(static one => HorseSkinPlusConfig.Get(one.Key))
            .OfType<HorseSkinPlusConfig>()
            .OrderByDescending(skin => Model.isMountSkinActiveByID(skin.ID)).ThenBy(static skin => skin.sortIndex).ToList();
        var first = sorted.Find(static skin => Model.DeblockingRedPoint[skin.ID].state != RedPointState.None)
            ?? sorted.Find(static skin => skin.HorseID == Model.HorseIDNow) ?? sorted.FirstOrDefault();
        signHorseID = first?.HorseID ?? 0;
        if (m_ScrollerController.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (var skin in sorted) list.AddCell(ScrollerDataType.Header, skin.HorseID);
            list.Restart();
            list.JumpIndex(first is null || sorted.IndexOf(first) < VisibleRows ? 0 : sorted.IndexOf(first));
        }
        RefreshMountSkinPanel();
    }

    protected override void OnPreClose()
    {
        Model.onMountSkinActive -= OnMountUnlocked;
        MountModel.Event_MountAlteration -= Refresh;
        UI3DModelExhibition.Instance.StopShow();
        signHorseID = 0;
    }

    void Refresh()
    {
        m_ScrollerController.IfAlive()?.m_Scorller.RefreshVisible();
        RefreshMountSkinPanel();
    }

    void SelectMount(int mount)
    {
        if (signHorseID == mount) return;
        signHorseID = mount;
        Refresh();
    }

    void Fill(ScrollerDataType type, CellView cell)
    {
        if (HorseConfig.Get(cell.index) is not { } mount) return;
        int skin = Model.mountSkin.GetValueOrDefault(mount.HorseID);
        bool isUnlocked = Model.isMountSkinActiveByID(skin);
        (cell as CompanionRow)?.Display(mount.Name, mount.IconKey, mount.Quality, isUnlocked ? CompanionTexts.Quality(mount.Quality)
            : Language.Get("Companion_Needs", ItemConfig.Get(mount.UnlockItemID)?.ItemName),
            Model.HorseIDNow == mount.HorseID ? Language.Get("Companion_Ridden")
                : "", isUnlocked, signHorseID == mount.HorseID, Model.DeblockingRedPoint[skin].id, () => SelectMount(mount.HorseID));
    }

    void RefreshMountSkinPanel()
    {
        if (HorseConfig.Get(signHorseID) is not { } mount || HorseSkinPlusConfig.Get(Model.mountSkin[signHorseID]) is not { } skin) return;
        bool isUnlocked = Model.isMountSkinActiveByID(skin.ID), isInUse = Model.HorseIDNow == signHorseID;
        m_MountName.Write(UIHelper.AppendColor(mount.Quality, mount.Name, true));
        m_MountWords.Write(ItemConfig.Get(mount.ItemID)?.Description ?? "");
        if (m_Mount3D.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowHourse(mount.Model, stage);
        UI3DModelExhibition.Instance.Dance();
        m_Title.Write(Language.Get(isUnlocked ? "Companion_Gives" : "Companion_WillGive"));
        m_FightPower.Write($"{Model.GetMountSkinFightPower(signHorseID)}");
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < skin.AttrType.Length);
            if (i < skin.AttrType.Length) m_Properties[i].IfAlive()?.DisplayUpper(skin.AttrType[i], skin.AttrValue[i]);
        }
        var skillRow = SkillConfig.Get(Model.GetMountSkillAndItem.Values.FirstOrDefault(one => one.HorseID == signHorseID)?.SkillID ?? 0);
        m_SkillName.Write(skillRow?.SkillName ?? "");
        m_SkillText.Write(skillRow is null ? "" : Language.Get("Companion_WhileRidden", skillRow.Description));
        m_Call.SetActive(!isUnlocked);
        m_DeblockingBtton.SetActive(!isUnlocked);
        m_RideBtton.SetActive(isUnlocked && !isInUse);
        m_Ridden.SetActive(isInUse);
        if (isUnlocked) return;
        CompanionTexts.ShowCost(MountItem, m_MountItemCount, mount.UnlockItemID, mount.UnlockItemCnt);
        if (m_DeblockingBtton.IfAlive() is { } unlock)
            unlock.LooksDisabled = PackModel.Instance.GetItemCountByID(PackType.Item, mount.UnlockItemID) < mount.UnlockItemCnt;
        if (ItemConfig.Get(mount.UnlockItemID) is { } item) MountItemName.Write(item.ItemName, UIHelper.GetUIColor(item.ItemColor, true));
    }

    void TryUnlock()
    {
        int skin = Model.mountSkin[signHorseID];
        if (MountModel.CanUnlock(skin)) Model.SendUnlock(skin); else ScrollTip.ShowTip(Language.Get("Z1063"));
    }

    void OnMountUnlocked()
    {
        Refresh();
        if (Model.newMounts is [.., var mount])
            RidingAndPetActivationModel.Instance.RidingAndPetActivationSet(RidingAndPetActivation.MountActivation, mount, 0, 1);
    }
}

/// <summary>Texts and costs shown in the same way by the windows of mounts and pets.</summary>
static class CompanionTexts
{
    internal static string Quality(int quality) => PetModel.Instance.petLvNameDict.GetValueOrDefault(quality, "");

    /// <summary>Shows a required item with the counts held and needed. Clicking it opens the item's tip, which lists its sources.</summary>
    internal static void ShowCost(ItemCell? cell, Label? count, int item, int neededCount)
    {
        int held = PackModel.Instance.GetItemCountByID(PackType.Item, item, true);
        cell.IfAlive()?.Init(new ItemCellModel(item));
        cell.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(item));
        count.Write($"{UIHelper.AppendColor(held < neededCount ? TextColType.Red : TextColType.Green, $"{held}", true)} / {neededCount}");
    }
}
