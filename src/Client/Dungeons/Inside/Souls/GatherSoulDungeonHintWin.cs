namespace Vexal.UI;

/// <summary>Replaces the quest list: first the number of defenders, then, during the fight, the goals.</summary>
public class GatherSoulDungeonHintWin : Window
{
    Label m_Title, m_HelpRemind, m_AttackDefendCount, m_IceDefendCount;
    Picture m_HeadIcon;
    TreeObject m_ContainerReady, m_ContainerTarget, m_ContainerHint;
    DungeonTargetBehaviour m_TargetBehaviour;

    static GatherSoulDungeonModel Model => GatherSoulDungeonBehaviour.Model;

    protected override void OnPreOpen()
    {
        Model.missionHelpUpdate += Draw;
        Draw();
        m_TargetBehaviour.Init(MapIds.SoulsDungeon, 0);
    }

    protected override void OnPreClose() => Model.missionHelpUpdate -= Draw;

    void Draw()
    {
        var mission = Model.mission;
        bool isFighting = mission.step > 1;
        m_HelpRemind.Text = UIHelper.ReplaceNewLine(Language.Get(isFighting ? "GatherSoulHelpRemind_1" : "GatherSoulHelpRemind_0"));
        m_HeadIcon.SetSprite(isFighting ? "XT_JH_10" : "XT_JH_11");
        int dungeon = DungeonModel.Instance.GetDungeonId(MapIds.SoulsDungeon, mission.lineID);
        if (DungeonConfig.Get(dungeon) is { } row) m_Title.Text = row.FBName;
        (m_ContainerReady.Active, m_ContainerTarget.Active, m_ContainerHint.Active) = (!isFighting, isFighting, isFighting);
        m_AttackDefendCount.Text = $"{Model.GetDefendNpcCount(Model.attckDefendNpcId)}/{Model.attackDefendCountLimit}";
        m_IceDefendCount.Text = $"{Model.GetDefendNpcCount(Model.iceDefendNpcId)}/{Model.iceDefendCountLimit}";
    }
}
