namespace Vexal.UI;

/// <summary>Base of the damage rankings for large boss fights: the boss's lost health, the best players or guilds, and the hero's own rank.</summary>
public abstract class GreatHuntHintWin : Window
{
    Label m_Progress, m_MyRank, m_MyHurt;
    HurtRankRow[] m_Ranks = [];

    protected static DungeonModel Model => DungeonModel.Instance;

    protected override void AddListeners() => ListenWhileOpen(Model, nameof(DungeonModel.updateMissionEvent), Display);
    protected override void OnPreOpen() => Display();

    protected virtual void Display()
    {
        var mission = Model.mission;
        m_Progress.Text = $"{100 - mission.remainHPPer}%";
        HurtRankRow.Show(m_Ranks, mission.hurtInfo);
        m_MyHurt.Text = UIHelper.ReplaceLargeNum(mission.myHurtTotal);
        m_MyRank.Text = mission.myRank == 0 ? "" : mission.myRank.ToString();
    }
}
