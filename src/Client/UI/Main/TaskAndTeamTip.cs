namespace Vexal.UI;

/// <summary>The panel on the left with the hero's quests or team. The player can fold it away.</summary>
public partial class TaskAndTeamTip : Component, IMainInterfacePart
{
    const float Duration = 0.25f, SlideDistance = -300, HeaderHeight = 38;

    TreeObject m_Quests, m_Team, m_EmptyTeam, m_Away, m_Back;
    PressButton m_QuestTab, m_TeamTab, m_Fold;
    Label m_QuestTitle, m_TeamTitle;
    UIRect m_Panel, m_Ground;
    TaskListTip m_List;
    TeamRowBehaviour[] m_Members = [];
    bool showsTeam, folded;
    float foldProgress;

    static TeamModel Teams => TeamModel.Instance;

    protected override void OnCreated()
    {
        m_QuestTab.AddListener(() => SelectTab(false));
        m_TeamTab.AddListener(() => SelectTab(true));
        m_Fold.AddListener(() => Fold(!folded));
        DTC0102_tagCDBPlayer.switchAccountEvent += ForceShowTaskPanel;
    }

    protected override void OnDestroyed() => DTC0102_tagCDBPlayer.switchAccountEvent -= ForceShowTaskPanel;

    void IMainInterfacePart.Init()
    {
        Teams.myTeamRefreshEvent += ShowTeam;
        Teams.teammateOnOffLineEvent += OnMemberChanged;
        Teams.teammateLevelUpEvent += OnMemberChanged;
        SelectTab(showsTeam);
        ShowTeam();
    }

    void IMainInterfacePart.UnInit()
    {
        Teams.myTeamRefreshEvent -= ShowTeam;
        Teams.teammateOnOffLineEvent -= OnMemberChanged;
        Teams.teammateLevelUpEvent -= OnMemberChanged;
    }

    void OnMemberChanged(int player) => ShowTeam();

    void SelectTab(bool toTeam)
    {
        showsTeam = toTeam;
        (m_Quests.Active, m_Team.Active) = (!showsTeam, showsTeam);
        (m_QuestTitle.Colour, m_TeamTitle.Colour) = (Tint.Parse(showsTeam ? "#9fb4be" : "#d9b26a"), Tint.Parse(showsTeam ? "#d9b26a" : "#9fb4be"));
    }

    void ShowTeam()
    {
        int count = Teams.myTeam.memberCount;
        m_TeamTitle.Text = count > 0 ? Language.Get("MainInterface_TeamOf", count) : Language.Get("MainInterface_Team");
        m_EmptyTeam.Active = count == 0;
        for (int i = 0; i < m_Members.Length; i++) m_Members[i].Display(i < count ? i : -1);
    }

    void Fold(bool away) => (folded, m_Away.Active, m_Back.Active) = (away, !away, away);

    /// <summary>
    /// Shows the quests without animation: for a guide that points at one of them, and for another hero, whose player has not chosen the team or
    /// folded the panel.
    /// </summary>
    public void ForceShowTaskPanel()
    {
        if (!folded && foldProgress == 0 && !showsTeam) return;
        Fold(false);
        SelectTab(false);
        Move(0);
    }

    /// <summary>Hides the panel in duels and dungeons, and while a damage ranking is shown in this place.</summary>
    public void IsShowTaskPanel()
    {
        var windows = WindowCenter.Instance;
        Owner.Active = !windows.IsOpen("DemonJarDamageRankWin") && !windows.IsOpen("BossRebornHurtRankWin")
            && !CrossServerUtility.IsCrossServerOneVsOne()
            && MainInterfaceWin.IsOutside;
    }

    protected override void OnLateStep()
    {
        // The background is as high as the visible content.
        m_Ground.Height = HeaderHeight + (showsTeam ? TaskListTip.VisibleHeight : m_List.ShownHeight);
        float target = folded ? 1 : 0;
        if (foldProgress != target)
            Move(foldProgress < target ? MathF.Min(target, foldProgress + Clocks.Step / Duration)
                : MathF.Max(target, foldProgress - Clocks.Step / Duration));
    }

    void Move(float to)
    {
        foldProgress = to;
        m_Panel.Anchored = m_Panel.Anchored with { X = to * to * (3 - 2 * to) * SlideDistance };
    }
}

/// <summary>One member of the team.</summary>
public partial class TeamRowBehaviour : Component
{
    ImageEx m_Head;
    Label m_Name, m_Level;

    protected override void OnCreated() => Owner.Get<PressButton>()!.AddListener(static () => MainScreenButton.OpenWindow("TeamFrameWin"));

    /// <param name="index">Index in the team; negative for an empty row.</param>
    public void Display(int index)
    {
        if (index < 0 || !TeamModel.Instance.myTeam.TryGetMember(index, out var mate)) { Owner.Active = false; return; }
        Owner.Active = true;
        m_Head.SetSprite(GeneralDefine.GetJobHeadPortrait(mate.job, 0));
        m_Head.gray = !mate.online;
        (m_Name.Text, m_Level.Text) = (mate.mateName, mate.online ? Language.Get("Z1024", mate.level) : Language.Get("MainInterface_Away"));
    }
}
