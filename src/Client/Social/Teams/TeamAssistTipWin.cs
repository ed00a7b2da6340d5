namespace Vexal.UI;

/// <summary>Shows the assistance points for the team's target. Only scripts open it, for servers whose team dungeons give such points.</summary>
public class TeamAssistTipWin : Window
{
    const int PointsPerRun = 100, MaxTeamPointsPerDay = 800, MaxPointsPerDay = 1000;

    Label m_Target, m_AssistPointOnce, m_AssistPointAccumulative;
    PressButton m_AssistShop;

    protected override void AddListeners() => m_AssistShop.AddListener(GotoShop);

    protected override void OnPreOpen()
    {
        var target = TeamModel.Instance.myTeam.mission;
        int dungeon = DungeonModel.Instance.GetDungeonId(target.mapId, target.mapEx);
        m_Target.Text = DungeonConfig.Get(dungeon) is { } row ? Language.Get("TeamAssist_Aim", UIHelper.GetNameInSentence(row.FBName)) : "";
        m_AssistPointOnce.Text = Language.Get("TeamAssist_Once", PointsPerRun);
        m_AssistPointAccumulative.Text = Language.Get("TeamAssist_Most", MaxTeamPointsPerDay, MaxPointsPerDay);
    }

    /// <summary>Opens the store that sells products for assistance points.</summary>
    static void GotoShop() => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.XianYuanCoinsStore);
}

/// <summary>An empty window that scripts can fill.</summary>
public class TeammateInteractionWin : Window;
