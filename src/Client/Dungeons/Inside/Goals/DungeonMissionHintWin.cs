namespace Vexal.UI;

/// <summary>Shows a hint about the dungeon for a few seconds.</summary>
public class DungeonMissionHintWin : Window
{
    TreeObject m_ContainerHint;
    RichText m_Hint;
    float m_Duration = 3;
    /// <summary>Seconds before the hint, because the name of the dungeon appears a little later than this window.</summary>
    const float Delay = 0.5f;
    float timer;

    /// <summary>These windows use the same place.</summary>
    static bool IsPlaceTaken => WindowCenter.Instance.IsOpen<MapNameHintWin>() || WindowCenter.Instance.IsOpen<UpgradeWin>();

    protected override void OnPreOpen()
    {
        timer = -Delay;
        int line = DungeonModel.Instance.mission.lineID;
        string mark = DungeonGoal.GetHint(PlayerDatas.Instance.baseData.MapID, line)?.mark ?? "";
        m_ContainerHint.Active = false;
        m_Hint.Text = mark;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsPlaceTaken) timer += Clocks.Step;
        m_ContainerHint.Active = !IsPlaceTaken && m_Hint.Text != "" && timer >= 0 && timer < m_Duration;
    }
}
