using System.Collections;

namespace Vexal.UI;

/// <summary>Lists all runes in the pack. The player selects those to resolve into essence.</summary>
public class RuneResolveWin : Window
{
    const int RunesPerRow = 4, MaxPerRequest = 50, BreakEffect = 1007, EffectQueue = 2500, QualityCount = 4;

    ScrollerController m_Items;
    PressButton[] m_Checks;
    TreeObject[] m_CheckSigns;
    Label m_MagicEssence, m_RuneEssence, m_GetMagicEssence, m_GetRuneEssence, m_Capacity;
    PressButton m_Resolve, m_GotoTower, m_FindRunes;
    TreeObject m_Empty;
    UIEffect m_Flutter, m_Absorb;

    const float AnswerTimeout = 2;

    bool doResolveItem;
    float waitForAnswerUntil;
    Routine? refreshRoutine;

    static RuneResolveModel Model => RuneResolveModel.Instance;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    protected override void AddListeners()
    {
        m_Resolve.SetListener(OnResolve);
        for (int i = 0; i < m_Checks.Length; i++)
        {
            int quality = i + 1;
            m_Checks[i].SetListener(() => OnCheck(quality, !Model.IsQualitySign(quality)));
        }
        foreach (var button in (PressButton[])[m_GotoTower, m_FindRunes])
            button.SetListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RuneTower));
        m_Items.OnRefreshCell += static (_, cell) => ((RuneResolveCell)cell).Display(cell.index);
        m_Flutter.OnComplete += m_Absorb.Play;
        ListenWhileOpen(Packs, nameof(VirtualPackModel.virtualPackRefresh), (PackType pack) => { if (pack == PackType.RunePack) DisplayRuneItems(); });
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type is PlayerDataType.MagicEssence or PlayerDataType.RuneSplinters) RefreshResolveGetItems(); });
        ListenWhileOpen(Model, nameof(RuneResolveModel.onResolveSelect), (int _) => OnSelectionChanged());
    }

    protected override void OnPreOpen()
    {
        doResolveItem = false;
        Model.ForgetChosenSigns();
        DisplayRuneItems();
    }

    protected override void OnAfterOpen()
    {
        if (AchievementGoto.achievementType == AchievementGoto.RuneResolve) AchievementGuideEffectPool.Require(1, m_Resolve);
    }

    protected override void OnPreClose()
    {
        doResolveItem = false;
        StopWaiting();
    }

    void StopWaiting()
    {
        if (refreshRoutine is not null) StopRoutine(refreshRoutine);
        refreshRoutine = null;
    }

    /// <summary>After a resolve request, plays the break effect on the selected runes first and refreshes the list afterwards.</summary>
    void DisplayRuneItems()
    {
        StopWaiting();
        bool isAnswer = doResolveItem;
        doResolveItem = false;
        // The selected runes can all be outside of the visible part of the list.
        if (!isAnswer || Model.resolveObjs.Count == 0) { DisplayResolveItems(); return; }
        float effectSeconds = 0;
        foreach (var runeObject in Model.resolveObjs.Where(static one => !one.IsDestroyed))
        {
            runeObject.Active = false;
            var effect = EffectMgr.Instance.PlayUIEffect(BreakEffect, EffectQueue, runeObject.At.Parent, runeObject.At.LocalPosition,
                Vector3.Zero, false);
            effectSeconds = effect?.duration ?? 0;
        }
        refreshRoutine = StartRoutine(RefreshAfterEffect(effectSeconds));
    }

    IEnumerator RefreshAfterEffect(float seconds)
    {
        yield return Waits.Seconds(seconds);
        refreshRoutine = null;
        DisplayResolveItems();
        m_Flutter.Play();
    }

    void DisplayResolveItems()
    {
        Model.resolveObjs.Clear();
        Model.SortItems();
        Model.ResetSigns();
        m_Items.Refresh();
        for (int row = 0; row * RunesPerRow < Model.itemIndexs.Count; row++) m_Items.AddCell(ScrollerDataType.Normal, row);
        m_Items.Restart();
        m_Empty.Active = Model.itemIndexs.Count == 0;
        m_Capacity.Text = Language.Get("Rune_Bag", Packs.GetPackItemCount(PackType.RunePack), Packs.GetPackCapacity(PackType.RunePack));
        RefreshChecks();
        RefreshResolveGetItems();
    }

    void OnCheck(int quality, bool check)
    {
        Model.SelectQuality(quality, check);
        RefreshChecks();
        OnSelectionChanged();
    }

    void RefreshChecks() { for (int i = 0; i < Math.Min(QualityCount, m_CheckSigns.Length); i++) m_CheckSigns[i].Active = Model.IsQualitySign(i + 1); }

    void OnSelectionChanged()
    {
        m_Items.m_Scorller.RefreshVisible();
        RefreshResolveGetItems();
    }

    void RefreshResolveGetItems()
    {
        var (essence, magic) = (0f, 0);
        foreach (var item in Model.SelectedItems)
        {
            essence += Model.GetRuneResolveGetSplinters(item.id, item.level, false);
            magic += RuneModel.Instance.Rules.GetReturnedMagicEssence(RuneComposeConfig.Get(item.id), item.sourceType);
        }
        var hero = PlayerDatas.Instance.extersion;
        m_RuneEssence.Text = UIHelper.ReplaceLargeNum(hero.runeEssence);
        m_MagicEssence.Text = UIHelper.ReplaceLargeNum(hero.magicEssence);
        ShowGain(m_GetRuneEssence, (long)essence);
        ShowGain(m_GetMagicEssence, magic);
    }

    static void ShowGain(Label line, long gain)
    {
        line.SetActive(gain != 0);
        line.Text = "+" + UIHelper.ReplaceLargeNum(gain);
    }

    void OnResolve()
    {
        // A second request before the answer would contain runes that are already resolved.
        if (doResolveItem && Clocks.Real < waitForAnswerUntil) return;
        ushort[] packIndexes = [.. Model.SelectedItems.Select(static item => (ushort)item.index)];
        if (packIndexes.Length == 0) { ServerTipDetails.DisplayNormalTip(Language.Get("L1059")); return; }
        (doResolveItem, waitForAnswerUntil) = (true, Clocks.Real + AnswerTimeout);
        foreach (var batch in packIndexes.Chunk(MaxPerRequest))
            GameNetSystem.Instance.SendInfo(new CA566_tagCMRuneDecompose { PlaceIndexList = batch });
    }
}

/// <summary>One row of runes.</summary>
public class RuneResolveCell : CellView
{
    RuneResolveItem[] m_Items;

    public void Display(int line) { for (int i = 0; i < m_Items.Length; i++) m_Items[i].Display(line, line * m_Items.Length + i); }
}

/// <summary>One rune, and whether it is selected.</summary>
public class RuneResolveItem : Component
{
    TreeObject m_Container, m_Sign;
    ImageEx m_Icon;
    Label m_Name, m_Property;
    PressButton m_Select;

    static RuneResolveModel Model => RuneResolveModel.Instance;

    public void Display(int line, int position)
    {
        bool marked = Model.resolveSigns.GetValueOrDefault(position);
        Model.resolveObjs.Remove(m_Container);
        m_Container.Active = false;
        if (Model.GetItemAt(position) is not { } item || ItemConfig.Get(item.id) is not { } row) return;
        m_Container.Active = true;
        if (marked) Model.resolveObjs.Add(m_Container);
        m_Sign.Active = marked;
        m_Select.SetListener(() =>
        {
            Model.Toggle(position);
            Model.RefreshResolveSelect(line);
        });
        bool isRune = item.itemType == RuneModel.RUNE_TYPE;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Text = isRune ? $"{row.ItemName} {Language.Get("Z1024", item.level)}" : row.ItemName;
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        m_Property.Text = isRune ? RuneModel.Instance.GetRunePropertyDescription(item.id, item.level) : Language.Get("L1079", row.EffectValueA1);
    }
}
