namespace Vexal.UI;

/// <summary>Main window of the guild with its tabs. A hero without a guild only sees the list of guilds and the tabs of the guild league.</summary>
public class UnionPanel : OneLevelWin
{
    internal const int Home = 1, Members = 2, Guilds = 3;
    /// <summary>Window of each tab. The tabs of the guild league are added by the guild war feature.</summary>
    static readonly (int Order, string Window)[] pages =
        [(Home, nameof(FairyBasicFunctionWin)), (Members, nameof(FairyMemberWin)), (Guilds, nameof(FairyApplyWin)), (4, "FairyLeagueWin"),
            (5, "KingTempleWin")];

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;

    protected override void BindController()
    {
        base.BindController();
        windowInfo.tween = null;
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        foreach (var (order, window) in pages) SetFunctionListener(order, () => ShowPage(order, window));
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine += OnRefreshFairyMine;
        InitFairyFunc();
    }

    protected override void OnActived()
    {
        if (functionOrder == 0 || functionOrder < Guilds && !Guild.HasFairy) functionOrder = FairyModel.Instance.FirstTab();
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine -= OnRefreshFairyMine;
    }

    TreeObject? TabOf(int order) => Owner.FindDeep("Function_" + order);

    void InitFairyFunc()
    {
        foreach (int order in (int[])[Home, Members])
        {
            if (TabOf(order) is not { } tab) continue;
            tab.Active = Guild.HasFairy;
            if (tab.Get<FunctionButton>() is { } button) button.state = Guild.HasFairy ? TitleBtnState.Normal : TitleBtnState.Locked;
        }
    }

    void OnRefreshFairyMine()
    {
        if (Guild.HasFairy) return;
        InitFairyFunc();
        m_Group.Live()?.TriggerByOrder(Guilds);
    }

    /// <summary>After the hero has joined a guild, the window shows its members.</summary>
    void OnRefreshFairyInfo()
    {
        if (!Guild.HasFairy || TabOf(Members) is not { Active: false }) return;
        InitFairyFunc();
        m_Group.Live()?.TriggerByOrder(Members);
    }
}
