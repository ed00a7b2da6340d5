namespace Vexal.UI;

/// <summary>Proposes souls that the hero probably doesn't need and resolves them into soul dust. The player removes those to keep.</summary>
public class GatherSoulResolveWin : Window
{
    const int ResolveEffect = 3080, EffectQueue = 3100, DefaultQuality = 2;
    const float UnfoldedAngle = 0, FoldedAngle = 180;

    int m_LineCount = 6, selectQuality = DefaultQuality;
    ScrollerController m_Souls;
    TickBox m_AutoResolve;
    PressButton m_QualityBtn, m_Resolve;
    Label m_QualityText, m_SoulDust;
    TreeObject m_Arrow, m_Nothing;
    SortTable m_QualitySort;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;
    /// <summary>Proposed souls that the player hasn't removed and that are still in the pack.</summary>
    static IEnumerable<GatherSoulItem> SoulsToResolve => Model.resolveItems.OfType<GatherSoulItem>().Where(Model.CheckExist);

    protected override void AddListeners()
    {
        m_Souls.OnRefreshCell += static (_, cell) => ((GatherSoulResolveCell)cell).Display();
        m_QualityBtn.SetListener(() => m_QualitySort.SetActive(true));
        m_Resolve.SetListener(Resolve);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.oneKeyResolveRefresh), Redraw);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulPackRefresh), RemoveMissingSouls);
        ListenWhileOpen(m_QualitySort, nameof(SortTable.onSelectSortEvent), OnSelectQuality);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.CDBPlayerRefresh_SoulDust) DisplayDust(); });
        ListenWhileOpen(typeof(DTC0721_tagMakeItemAnswer), nameof(DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent), OnMakeItemAnswer);
    }

    protected override void OnPreOpen()
    {
        m_AutoResolve.IsOn = Model.autoResolve;
        m_QualitySort.SetActive(false);
        selectQuality = DefaultQuality;
        m_QualitySort.SetDefault(0);
        m_QualityText.Text = Language.Get($"GatherSoulResolve_{selectQuality}");
        if (m_Souls.GetNumberOfCells() == 0)
            m_Souls.Fill((VirtualPackModel.Instance.GetPackCapacity(PackType.GatherSoul) + m_LineCount - 1) / m_LineCount);
        Display();
        m_Souls.JumpIndex(0);
    }

    protected override void OnPreClose()
    {
        Model.autoResolve = m_AutoResolve.IsOn;
        Model.resolveItems.Clear();
    }

    /// <summary>Updates the arrow each frame, because the quality list can close by itself.</summary>
    protected override void LateUpdate() => m_Arrow.At.LocalAngles = new(0, 0, m_QualitySort.Owner.Active ? UnfoldedAngle : FoldedAngle);

    void Display()
    {
        Model.GetResolveSouls(selectQuality, Model.resolveItems);
        Model.resolveItems.Sort((a, b) => Model.CommonSort2(a!, b!));
        Redraw();
    }

    void Redraw()
    {
        m_Souls.m_Scorller.RefreshVisible();
        m_Nothing.Active = !Model.resolveItems.Exists(static soul => soul is not null);
        DisplayDust();
    }

    void DisplayDust()
    {
        long gain = Model.resolveItems.Sum(static soul => soul is null ? 0L : Model.GetResolveReturnCost(soul.id, soul.level, false));
        string more = UIHelper.AppendColor(TextColType.Green, "+" + UIHelper.ReplaceLargeNum(gain), true);
        m_SoulDust.Text = $"{UIHelper.ReplaceLargeNum(UIHelper.GetMoneyCnt(Money.SoulDust))} {more}";
    }

    void RemoveMissingSouls()
    {
        for (int i = 0; i < Model.resolveItems.Count; i++)
            if (Model.resolveItems[i] is { } soul && !Model.CheckExist(soul)) Model.resolveItems[i] = null;
        Redraw();
    }

    void OnSelectQuality(SortType type, int quality)
    {
        if (type != SortType.EquipQuality) return;
        selectQuality = quality;
        Display();
    }

    void Resolve()
    {
        var souls = SoulsToResolve.Where(static soul => soul.itemType != SoulRules.Essence).ToArray();
        var question = souls.Any(static soul => soul.itemColor >= GatheringSoulModel.RARA_GATHERSOUL_QUALITY) ? "RareGatherSoulResolveConfirm"
            : souls.Any(static soul => Model.IsSamePropertyCompareHoles(-1, soul) < 0) ? "GatherSoulResolveConfirm" : null;
        if (question is null) TryResolve();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get(question), static yes => { if (yes) TryResolve(); });
    }

    static void TryResolve() => Model.ResolveSouls(SoulsToResolve, isAuto: false);

    void OnMakeItemAnswer(H0721_tagMakeItemAnswer answer)
    {
        if (answer.MakeType == (byte)MakeType.GatherSoulDecompose) EffectMgr.Instance.PlayUIEffect(ResolveEffect, EffectQueue, At, false);
    }
}

/// <summary>One row of proposed souls. Clicking a soul removes it from the selection.</summary>
public class GatherSoulResolveCell : CellView
{
    GatherSoulResolveItem[] m_Items;

    public void Display() { for (int i = 0; i < m_Items.Length; i++) m_Items[i].Display(index * m_Items.Length + i); }
}

public class GatherSoulResolveItem : Component
{
    TreeObject m_ContainerItem;
    ImageEx m_BackGround, m_Icon;
    Label m_Level;
    PressButton m_Button;
    int index = -1;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void OnCreated() =>
        m_Button.SetListener(() => { if (Model.resolveItems.ElementAtOrDefault(index) is not null) Model.RemoveOneKeyResolve(index); });

    public void Display(int index)
    {
        this.index = index;
        var soul = Model.resolveItems.ElementAtOrDefault(index);
        m_ContainerItem.Active = soul is not null;
        if (ItemConfig.Get(soul?.id ?? 0) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        UIHelper.SetItemBackGround(m_BackGround, row.ItemColor);
        m_Level.Text = row.Type == SoulRules.Essence ? "" : $"{soul!.level}";
    }
}
