using Vexal.UI;

// The end of the prologue: the hero has finished it, the player skips it, or another hero logs in.
public partial class PreFightMission
{
    /// <summary>Models of the prologue that can be unloaded afterwards.</summary>
    static readonly int[] prologueNpcs = [1000, 1003, 1006, 1007, 1008, 1009];

    /// <summary>Loads effects in advance.</summary>
    public void PreLoad()
    {
        foreach (int show in (int[])[9, 12])
            if (ActorShowConfig.Get(show) is { effect: [var effect, ..] })
                Effects.Release(Effects.PlayBattleEffect(effect, Constants.Special_Hide_Position, Vector3.UnitZ, 1));
    }

    /// <summary>Ends the prologue. The server moves the hero to the first village.</summary>
    public void Step_4_TransferFinished()
    {
        if (IsFinished()) return;
        End();
        // The server doesn't know the damage of the prologue, so it doesn't send the health either.
        PlayerDatas.Instance.FightRefreshPlayerHp((uint)PlayerDatas.Instance.extersion.MaxHP);
        ReportEvent(PrologueOver);
        DebugEx.Log("前期结束...");
    }

    /// <summary>The player skips the prologue.</summary>
    public void Skip() => Step_4_TransferFinished();

    public void Destroy()
    {
        if (IsFinished()) return;
        Windows.Close<MainInterfaceWin>();
        End();
    }

    /// <summary>Called when the player logs out, when another account logs in, or when the server says that there is no prologue.</summary>
    void CancelPrologue()
    {
        if (IsFinished()) return;
        End();
        LockHero(false);
    }

    void End()
    {
        (mDestroy, SpecialGuideId, m_IsServerNewPlayerMissionFinished) = (true, -1, true);
        ClearScene();
        ClearMissions();
        ShowAllParts();
        RemoveAllNpcs(E_ActorClassType.NpcClientFightNorm);
        RemoveAllNpcs(E_ActorClassType.NpcClientFightBoss);
        RemoveAllNpcs(E_ActorClassType.NpcClientFunc);
        foreach (int npc in prologueNpcs) GameObjectPoolManager.Instance.UnLoadNPC(npc);
    }

    /// <summary>Removes all objects, effects and listeners of the prologue. The monsters are removed with their actors.</summary>
    void ClearScene()
    {
        HidePointer();
        HideMessage();
        StopPartEffects();
        RestoreAttack();
        UnblockWay();
        ReleaseEffect(ref m_MoveToEffect);
        ReleaseEffect(ref m_FabaoEffect);
        ReleaseEffect(ref m_PlayerFaBaoEffect);
        ReleaseEffect(ref m_KC_Yun);
        m_SimpleTransfer.IfAlive()?.Owner.Destroy();
        m_QuestSign.IfAlive()?.Recycle();
        if (m_FuncNpc is { ActorInfo.serverDie: false } npc && Actors.GetBySID(npc.ServerInstID) == npc) RemoveNpc(npc);
        (m_SimpleTransfer, m_QuestSign, m_FuncNpc) = (null, null, null);
        (m_Boss, showCallback, OnFinishedBossSkillShow) = (null, null, null);
        m_CamAnimOver = m_StartScaleBoss = m_StartCheckFabaoEffect1 = isFarewell = false;
        faBaoSkillShow = IsSkillShown = updateAI = needCreate1002 = isFightPaused = false;
        IsHeroCanCastSkill = true;
        RemoveListeners();
    }

    void RemoveListeners()
    {
        Skill.OnSkillCast -= OnCastSkill;
        BossShowModel.Instance.bossShowCompletedEvent -= AfterShow;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= FabaoEnd;
        Windows.windowAfterCloseEvent -= OnWindowClose;
        Skill.OnSkillCast -= OnSkillUsed;
    }
}
