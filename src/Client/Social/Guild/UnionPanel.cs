namespace Vexal.UI;

/// <summary>Main window of the guild with its tabs. A hero without a guild only sees the list of guilds and the tabs of the guild league.</summary>
public class UnionPanel : OneLevelWin
{
    internal const int HomeTab = 1, MembersTab = 2, GuildsTab = 3;
    /// <summary>Window of each tab. The tabs of the guild league are added by the guild war feature.</summary>
    static readonly (int Order, string Window)[] pages =
        [(HomeTab, nameof(FairyBasicFunctionWin)), (MembersTab, nameof(FairyMemberWin)), (GuildsTab, nameof(FairyApplyWin)), (4, "FairyLeagueWin"),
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
        if (functionOrder == 0 || functionOrder < GuildsTab && !Guild.HasFairy) functionOrder = FairyModel.Instance.GetDefaultTab();
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine -= OnRefreshFairyMine;
    }

    TreeObject? FindTab(int order) => Owner.FindDeep("Function_" + order);

    void InitFairyFunc()
    {
        foreach (int order in (int[])[HomeTab, MembersTab])
        {
            if (FindTab(order) is not { } tab) continue;
            tab.Active = Guild.HasFairy;
            if (tab.Get<FunctionButton>() is { } button) button.state = Guild.HasFairy ? TitleBtnState.Normal : TitleBtnState.Locked;
        }
    }

    void OnRefreshFairyMine()
    {
        if (Guild.HasFairy) return;
        InitFairyFunc();
        m_Group.IfAlive()?.TriggerByOrder(GuildsTab);
    }

    /// <summary>After the hero has joined a guild, the window shows its members.</summary>
    void OnRefreshFairyInfo()
    {
        if (!Guild.HasFairy || FindTab(MembersTab) is not { Active: false }) return;
        InitFairyFunc();
        m_Group.IfAlive()?.TriggerByOrder(MembersTab);
    }
}
