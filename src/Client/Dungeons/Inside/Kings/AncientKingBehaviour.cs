namespace Vexal.UI;

/// <summary>The player with the highest score on the old battlefield. The button shows his reward.</summary>
public class AncientKingBehaviour : Component
{
    TreeObject m_ContainerBottom;
    Label m_KingName, m_KingScore;
    PressButton m_FuncBtn;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnCreated() => m_FuncBtn.AddListener(static () => DungeonFightWin.Toggle("DungeonAncientKingWin"));

    public void Init()
    {
        Model.updateMissionEvent += Draw;
        Draw();
    }

    public void UnInit() => Model.updateMissionEvent -= Draw;

    void Draw()
    {
        var mission = Model.mission;
        m_ContainerBottom.Active = !string.IsNullOrEmpty(mission.topName);
        (m_KingName.Text, m_KingScore.Text) = (mission.topName ?? "", UIHelper.ReplaceLargeNum(mission.topScore));
    }
}
