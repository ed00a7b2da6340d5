namespace Vexal.UI;

/// <summary>Progress bar of a skill that the hero charges. The server decides when it closes.</summary>
public partial class PrepareWin : Window
{
    SmoothSlider m_Process;
    Label m_Content;
    float m_ProcessTime, m_TotalTime;

    protected override void OnPreOpen()
    {
        var start = PrepareHandler.Instance.clientPrepareH0812;
        if (start.PrepareState == (byte)PrepareHandler.E_PrepareType.pstSkill) HandlerSkillPrepare(start);
        (m_ProcessTime, m_TotalTime) = (0, start.MaxTime);
        m_Process.ResetValue(0);
    }

    void HandlerSkillPrepare(PrepareHandler.ClientH0812 start)
    {
        if (GAMgr.Instance.GetBySID(start.PlayerID) is not GActorFight actor) DebugEx.Log("角色不存在");
        else if (start.PrepareID == 0 || actor.SkillMgr.Get((int)start.PrepareID)?.skillInfo.config is not { } row) DebugEx.Log("技能不存在");
        else m_Content.Text = Language.Get("SkillBuffer_Z", row.SkillName);
    }

    protected override void LateUpdate()
    {
        m_ProcessTime = MathF.Min(m_ProcessTime + Clocks.Step, m_TotalTime);
        m_Process.value = m_TotalTime > 0 ? m_ProcessTime / m_TotalTime : 1;
    }
}
