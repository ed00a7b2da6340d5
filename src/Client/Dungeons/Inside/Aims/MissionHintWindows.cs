namespace Vexal.UI;

/// <summary>What one should know of a place, for a few seconds.</summary>
public class DungeonMissionHintWin : Window
{
    TreeObject m_ContainerHint;
    RichText m_Hint;
    float m_Duration = 3;
    float timer;

    protected override void OnPreOpen()
    {
        timer = 0;
        int line = ModelCenter.Instance.GetModel<DungeonModel>().mission.lineID;
        string mark = DungeonAim.HintOf(PlayerDatas.Instance.baseData.MapID, line)?.mark ?? "";
        m_ContainerHint.Active = mark.Length > 0;
        m_Hint.Text = mark;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (m_ContainerHint.Active && (timer += Clocks.Step) > m_Duration) m_ContainerHint.Active = false;
    }
}

/// <summary>A word about a boss. Whoever has one sets it and opens the window.</summary>
public class DungeonBossMissionHintWin : Window
{
    const double Stays = 3;

    public static string s_Content { get; set; } = "";

    Label m_TxtContent;
    double m_Time;

    protected override void OnPreOpen()
    {
        m_Time = Clocks.ExactReal;
        m_TxtContent.Text = s_Content;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown && Clocks.ExactReal - m_Time > Stays) CloseImmediately();
    }
}
