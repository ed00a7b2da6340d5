namespace Vexal.UI;

/// <summary>
/// Lists all functions that unlock by level: open ones with their rewards, the next one, and later ones, some of which are still hidden.
/// </summary>
public class FeatureNotice2Win : Window
{
    ScrollerController m_ScrollerController;
    ScaleTween m_ScaleTween;
    /// <summary>Distance between the left edge and the selected card.</summary>
    int Offset;
    bool IsJump;

    static FeatureNoticeModel Model => FeatureNoticeModel.Instance;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += Fill;
        ListenWhileOpen(Model, nameof(FeatureNoticeModel.UpdateAwarfItem), RefreshCards);
    }

    protected override void OnPreOpen()
    {
        if (FunctionForecastConfig.All().Find(static row => !FuncOpen.Instance.IsFuncOpen(row.FuncId)) is { } next)
            Model.FunctionForecastIndex = next.OpenNumber;
        m_ScaleTween.SetStartState();
        IsJump = WindowJumpMgr.Instance.IsJumpState;
        m_ScrollerController.Refresh();
        foreach (var row in Model.FunctionList) m_ScrollerController.AddCell(ScrollerDataType.Header, row.FuncId);
        m_ScrollerController.Restart();
    }

    protected override void OnActived()
    {
        var list = Model.FunctionList;
        int selectedIndex = list.FindIndex(static row => Model.DicRedPoint[row.FuncId].state == RedPointState.Simple);
        if (selectedIndex < 0) selectedIndex = Math.Max(0, list.FindIndex(static row => row.OpenNumber == Model.FunctionForecastIndex));
        m_ScrollerController.JumpIndex(selectedIndex);
        var row = m_ScrollerController.m_Scorller;
        row.Position = Math.Clamp(row.Position - Offset, 0, MathF.Max(0, row.ScrollLength));
    }

    protected override void OnAfterOpen() { if (IsJump) m_ScaleTween.SetEndState(); else m_ScaleTween.Play(); }

    void RefreshCards() => m_ScrollerController.m_Scorller.RefreshVisible();

    static void Fill(ScrollerDataType type, CellView cell)
    {
        if (FunctionForecastConfig.Get(cell.index) is not { } row) return;
        bool next = row.OpenNumber == Model.FunctionForecastIndex;
        foreach (var (name, isShown) in new[] { ("FeaturesTypeOne", !next), ("FeaturesTypeTwo", next) })
        {
            if (cell.Owner.FindDeep(name)?.Get<FeaturesType3>() is not { } card) continue;
            card.Owner.Active = isShown;
            if (isShown) card.GetTheFeatureID(cell.index);
        }
    }

    public override void CloseClick()
    {
        if (WindowJumpMgr.Instance.IsJumpState) ReturnToMap(); else m_ScaleTween.Play(true, ReturnToMap);
    }

    void ReturnToMap()
    {
        CloseImmediately();
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }
}
