namespace Vexal.UI;

/// <summary>The bar of a skill for which the hero gathers his strength. The server closes it.</summary>
public partial class PrepareWin : Window
{
    SmoothSlider m_Process;
    Label m_Content;
    float m_ProcessTime, m_TotalTime;

    protected override void OnPreOpen()
    {
        var begun = PrepareHandler.Instance.clientPrepareH0812;
        if (begun.PrepareState == (byte)PrepareHandler.E_PrepareType.pstSkill) HandlerSkillPrepare(begun);
        (m_ProcessTime, m_TotalTime) = (0, begun.MaxTime);
        m_Process.ResetValue(0);
    }

    void HandlerSkillPrepare(PrepareHandler.ClientH0812 begun)
    {
        if (GAMgr.Instance.GetBySID(begun.PlayerID) is not GActorFight actor) DebugEx.Log("角色不存在");
        else if (begun.PrepareID == 0 || actor.SkillMgr.Get((int)begun.PrepareID)?.skillInfo.config is not { } row) DebugEx.Log("技能不存在");
        else m_Content.Text = Language.Get("SkillBuffer_Z", row.SkillName);
    }

    protected override void LateUpdate()
    {
        m_ProcessTime = MathF.Min(m_ProcessTime + Clocks.Step, m_TotalTime);
        m_Process.value = m_TotalTime > 0 ? m_ProcessTime / m_TotalTime : 1;
    }
}

/// <summary>The bar of something that the hero gathers.</summary>
public partial class NormalCollectWin : Window
{
    const float Milliseconds = 0.001f;

    /// <summary>What it shows; milliseconds.</summary>
    public static PrepareHandler.ClientH0812 s_CollectInfo;

    SmoothSlider m_Process;
    Label m_Content;
    float m_ProcessTime;

    protected override void OnPreOpen()
    {
        m_ProcessTime = 0;
        m_Process.ResetValue(0);
        m_Content.Text = Language.Get("NormalCollectWin_Work");
    }

    protected override void LateUpdate()
    {
        m_ProcessTime += Clocks.Step;
        m_Process.value = s_CollectInfo.MaxTime > 0 ? m_ProcessTime / (s_CollectInfo.MaxTime * Milliseconds) : 1;
    }
}
