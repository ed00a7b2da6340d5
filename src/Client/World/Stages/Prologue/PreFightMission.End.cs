using Vexal.UI;

// How the prologue ends: the hero has come through, he skips the rest, or another hero comes.
public partial class PreFightMission
{
    /// <summary>Its figures are not needed again.</summary>
    static readonly int[] figures = [1000, 1003, 1006, 1007, 1008, 1009];

    /// <summary>What the next steps need, before the first one begins.</summary>
    public void PreLoad()
    {
        foreach (int show in (int[])[9, 12])
            if (ActorShowConfig.Get(show) is { effect: [var light, ..] }) Effects.Release(Effects.PlayBattleEffect(light, Constants.Special_Hide_Position, Vector3.UnitZ, 1));
    }

    /// <summary>The hero leaves the clouds; the server takes him to where the story begins.</summary>
    public void Step_4_TransferFinished()
    {
        if (IsFinished()) return;
        End();
        Count(Over);
        DebugEx.Log("前期结束...");
    }

    /// <summary>The player knows all this, or does not want to know.</summary>
    public void Skip() => Step_4_TransferFinished();

    public void Destroy()
    {
        if (IsFinished()) return;
        Windows.Close<MainInterfaceWin>();
        End();
    }

    /// <summary>Another hero has come, or the server knows of no prologue: nothing of it may hold him.</summary>
    void Abandon()
    {
        if (IsFinished()) return;
        End();
        Lock(false);
    }

    void End()
    {
        (mDestroy, SpecialGuideId, m_IsServerNewPlayerMissionFinished) = (true, -1, true);
        ForgetScene();
        ForgetMissions();
        Unmask();
        DismissAll(E_ActorClassType.NpcClientFightNorm);
        DismissAll(E_ActorClassType.NpcClientFightBoss);
        DismissAll(E_ActorClassType.NpcClientFunc);
        foreach (int npc in figures) GameObjectPoolManager.Instance.UnLoadNPC(npc);
    }

    /// <summary>Everything that stands, shines or waits. Whoever was called is gone with his actor.</summary>
    void ForgetScene()
    {
        StopPointing();
        StopSaying();
        StopShining();
        GiveStrengthBack();
        OpenWay();
        Free(ref m_MoveToEffect);
        Free(ref m_FabaoEffect);
        Free(ref m_PlayerFaBaoEffect);
        Free(ref m_KC_Yun);
        m_SimpleTransfer.Live()?.Owner.Destroy();
        m_QuestSign.Live()?.Recycle();
        if (m_FuncNpc is { ActorInfo.serverDie: false } npc && Actors.GetBySID(npc.ServerInstID) == npc) Dismiss(npc);
        (m_SimpleTransfer, m_QuestSign, m_FuncNpc) = (null, null, null);
        (m_Boss, afterShow, OnFinishedBossSkillShow) = (null, null, null);
        m_CamAnimOver = m_StartScaleBoss = m_StartCheckFabaoEffect1 = isFarewell = false;
        faBaoSkillShow = IsSkillShown = updateAI = needCreate1002 = false;
        IsHeroCanCastSkill = true;
        StopListening();
    }

    void StopListening()
    {
        Skill.OnSkillCast -= OnCastSkill;
        BossShowModel.Instance.bossShowCompletedEvent -= AfterShow;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= FabaoEnd;
        Windows.windowAfterOpenEvent -= OnWindowOpen;
        Windows.windowAfterCloseEvent -= OnWindowClose;
        Skill.OnSkillCast -= OnSkillUsed;
    }
}
