namespace Vexal.UI;

/// <summary>Shows the strengthening bonuses of a set (masters), with a button that activates the next one.</summary>
public class EquipEvolutionWin : Window
{
    const int SuitSlotCount = 8;

    PressButton? m_EvolutionBtn;
    Label m_BtnText;
    TreeObject m_equipList;
    ScrollerController m_MasterAttrCtrl;
    int activeMasterPlusLV;

    static EquipStrengthModel Model => EquipStrengthModel.Instance;

    protected override void AddListeners()
    {
        m_EvolutionBtn.AddListener(OnActivate);
        if (m_MasterAttrCtrl.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as EquipStrengthMasterCell)?.ShowMasterAttr(Model.SelectLevel, cell.info?.infoInt1 ?? 0);
    }

    protected override void OnPreOpen()
    {
        Model.StrengthMasterFresh += Show;
        Show();
    }

    protected override void OnPreClose() => Model.StrengthMasterFresh -= Show;

    void Show()
    {
        int level = Model.SelectLevel, requiredStrength = ItemPlusMasterConfig.TryGetNextMaster(level, Model.GetMasterLV(level))?.MasterPlusLV ?? 0;
        for (int place = 1; place <= SuitSlotCount; place++) ShowSlot(place, Model.GetStrengthLevelByColor(level, place), requiredStrength);
        activeMasterPlusLV = Model.GetReadyMaster(level)?.MasterPlusLV ?? 0;
        m_BtnText.Write(Language.Get(activeMasterPlusLV > 0 ? "Z2004" : "RuneTowerSweepText12"));
        if (m_MasterAttrCtrl.IfAlive() is not { } list) return;
        list.Refresh();
        int row = 0;
        foreach (int master in ItemPlusMasterConfig.GetMasters(level)?.Keys.ToArray() ?? [])
            list.AddCell(ScrollerDataType.Header, row++, new CellInfo(master, 0, ""));
        list.Restart();
    }

    void ShowSlot(int place, int strength, int requiredStrength)
    {
        if (m_equipList?.Find($"Img_Icon{place}") is not { } icon) return;
        icon.Find("Text")?.Get<Label>()
            .Write($"+{strength}", UIHelper.GetUIColor(strength < requiredStrength ? TextColType.Gray : TextColType.DarkGreen));
        if (icon.Find("Img_Icon") is { } reachedIcon) reachedIcon.Active = strength >= requiredStrength;
    }

    void OnActivate()
    {
        if (activeMasterPlusLV < 1) { CloseClick(); return; }
        GameNetSystem.Instance.SendInfo(
            new CA5C7_tagCMActivateMasterPlusLV { ClassLV = (byte)Model.SelectLevel, MasterPlusLV = (ushort)activeMasterPlusLV });
    }
}

/// <summary>One strengthening bonus with its attributes.</summary>
public class EquipStrengthMasterCell : CellView
{
    Label? PlusSum, MasterAttr1, MasterAttr2;

    public void ShowMasterAttr(int level, int master)
    {
        if (ItemPlusMasterConfig.TryGetMasterInfo(level, master) is not { } row) return;
        bool isActive = EquipStrengthModel.Instance.GetMasterLV(level) >= master;
        var colour = UIHelper.GetUIColor(isActive ? TextColType.Green : TextColType.Gray, true);
        PlusSum.Write(Language.Get("Z2003") + master, colour);
        Label?[] lines = [MasterAttr1, MasterAttr2];
        for (int i = 0; i < lines.Length; i++)
        {
            bool isUsed = i < row.MasterPlusAttrID.Length && i < row.MasterPlusAttrValue.Length;
            lines[i].SetActive(isUsed);
            if (isUsed) lines[i].Write(PlayerPropertyConfig.GetFullDescription(row.MasterPlusAttrID[i], row.MasterPlusAttrValue[i]), colour);
        }
    }
}
