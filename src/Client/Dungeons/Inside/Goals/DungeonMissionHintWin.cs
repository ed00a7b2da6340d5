namespace Vexal.UI;

/// <summary>Shows a hint about the dungeon for a few seconds.</summary>
public class DungeonMissionHintWin : Window
{
    TreeObject m_ContainerHint;
    RichText m_Hint;
    float m_Duration = 3;
    float timer;

    protected override void OnPreOpen()
    {
        timer = 0;
        int line = DungeonModel.Instance.mission.lineID;
        string mark = DungeonGoal.GetHint(PlayerDatas.Instance.baseData.MapID, line)?.mark ?? "";
        m_ContainerHint.Active = mark.Length > 0;
        m_Hint.Text = mark;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (m_ContainerHint.Active && (timer += Clocks.Step) > m_Duration) m_ContainerHint.Active = false;
    }
}
