using System.Collections;
using Vexal.UI;

// Second half of the prologue: the hero fights a huge guardian, a treasure shrinks the guardian, and a cloud carries the hero down.
public partial class PreFightMission
{
    const int GuardianNpc = 1007, GuardianSkillShow = 1008, SmallGuardian = 1006, FirstTreasure = 101, HumanTreasures = 1;
    const int FightMusic = 47, TreasureEffect = 1042, HeroTreasureEffect = 1043, SkillButtonEffect = 1050;
    const float TreasureDelay = 7.2f;
    const string TreasureWindow = "TreasureNewGotWin", SelectionWindow = "TreasureSelectWin";

    static readonly Vector3 m_SecondTransferStartPos = new(122.3f, 51.7f, 33.23f), m_SecondTransferEndPos = new(96.26f, 6.51f, 46.66f);
    static readonly Vector3 guardianPosition = new(130, 51.536263f, 33.4f);

    GA_NpcClientFightBoss? m_Boss;
    SFXController? m_FabaoEffect, m_PlayerFaBaoEffect;
    int cacheMinAttack, cacheMaxAttack;
    bool m_StartScaleBoss, m_StartCheckFabaoEffect1, isFarewell;
    /// <summary>The fight stands still while the player reads about his new treasure.</summary>
    bool isFightPaused;
    /// <summary>Id of the hero whose player has already read about the treasure. After a disconnect the fight begins again, but without that.</summary>
    uint heroWithTreasure;
    float m_EffectAppearTime, skillGrantedAt;
    /// <summary>Seconds without input after which the hero uses the treasure's skill without the player.</summary>
    const float QuietSeconds = 40;
    Action? showCallback;

    static PlayerExtersionData HeroAttributes => PlayerDatas.Instance.extersion;

    void StartBoss(bool isResumed)
    {
        DebugEx.Log("触发第三个对话内容...");
        HidePointer();
        ReleaseEffect(ref m_MoveToEffect);
        BlockWay(new(136.8f, 0, 34.12f), new(10, 1, 3), new(135.56f, 51.9f, 33.68f));
        DebugEx.Log("第三个对话结束...");
        SoundPlayer.Instance.PlayBackGroundMusic(FightMusic);
        if (!isResumed)
        {
            Show(Joystick, false);
            RemoveAllNpcs(E_ActorClassType.NpcClientFightNorm);
        }
        StopHero();
        LockHero(true);
        CallAfterSkill(E_AfterAttackType.None);
        PlayShowThen(GuardianNpc, OnAfterBossShow);
    }

    /// <summary>Plays a boss entrance and then calls <c>then</c>. If there is no such entrance, it is called at once.</summary>
    void PlayShowThen(int npcID, Action then)
    {
        showCallback = then;
        BossShowModel.Instance.SetMisstionShow(Guardian, false);
        BossShowModel.Instance.bossShowCompletedEvent -= AfterShow;
        BossShowModel.Instance.bossShowCompletedEvent += AfterShow;
        BossShowModel.Instance.OnNpcAppear(npcID);
        StartSteps(CheckShowStarted());
    }

    IEnumerator CheckShowStarted()
    {
        yield return Waits.RealSeconds(0.5f);
        if (!BossShowModel.BossShowing) AfterShow();
    }

    void AfterShow()
    {
        BossShowModel.Instance.bossShowCompletedEvent -= AfterShow;
        var then = showCallback;
        showCallback = null;
        if (!mDestroy) then?.Invoke();
    }

    void OnAfterBossShow()
    {
        if (m_FuncNpc is { } guide) RemoveNpc(guide);
        m_FuncNpc = null;
        m_Boss = CreateClntBoss(GuardianNpc, guardianPosition, new(0, 84, 0));
        if (m_Boss is { } boss)
        {
            // The guardian can't be killed.
            boss.LockHp(0.01f);
            PlayAppear(boss);
        }
        updateAI = true;
        Show(Joystick);
        ShowPointer("Operate8", AttackButton, buttonSize, click: true, press: true);
        LockHero(false);
    }

    /// <summary>How much health the guardian has lost, in percent. The Lua script of the prologue reads it.</summary>
    public int GuardianWounds => m_Boss is { ActorInfo: { RealMaxHp: > 0 } info } ? (int)(100 - info.RealHp * 100 / info.RealMaxHp) : 0;

    public void Step_Boss_SkillShow()
    {
        Hero?.Behaviour.StopKillUntilDieAI();
        PlayShowThen(GuardianSkillShow, () =>
        {
            var callback = OnFinishedBossSkillShow;
            OnFinishedBossSkillShow = null;
            callback?.Invoke();
        });
    }

    /// <summary>An effect for the treasure appears in front of the camera. After some seconds the hero gets the treasure.</summary>
    public void Step_FabaoEffect()
    {
        if (CameraController.Instance.IfAlive() is { } camera
            && (m_FabaoEffect = Effects.PlayBattleEffect(TreasureEffect, camera.At, 1)) is { } effect)
        {
            effect.duration = 0;
            effect.Owner.SetLayer(LayerUtility.Hero, true);
        }
        (m_StartCheckFabaoEffect1, m_EffectAppearTime) = (true, TreasureDelay);
        // From now on attacks may do no damage, because the guardian can't be killed.
        ShowMessage("Operate10");
    }

    void UpdateGuardian()
    {
        if (m_StartScaleBoss && m_Boss is { Root: { } body } boss && boss.IsIdle()) Shrink(body);
        if (isFightPaused && !TreasureModel.Instance.newGotShowing)
        {
            PauseFight(false);
            // The window can also be closed without the flight of its icon.
            if (!IsHeroCanCastSkill) FabaoEnd(FunctionUnlockType.Treasure);
        }
        if (!m_StartCheckFabaoEffect1 || (m_EffectAppearTime -= Clocks.Step) > 0) return;
        m_StartCheckFabaoEffect1 = false;
        if (Hero is { } hero && (m_PlayerFaBaoEffect = Effects.PlayBattleEffect(HeroTreasureEffect, hero, 1)) is { } effect) effect.duration = 0;
        ReleaseEffect(ref m_FabaoEffect);
        if (heroWithTreasure == PlayerDatas.Instance.PlayerId)
        {
            HideMessage();
            FabaoEnd(FunctionUnlockType.Treasure);
            return;
        }
        TreasureModel.Instance.newGotTreasureId = FirstTreasure;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent += FabaoEnd;
        // It would cover the title of the window.
        HideMessage();
        PauseFight(true);
        Windows.Open(TreasureWindow);
    }

    /// <summary>While the hero is locked, the monsters don't attack either.</summary>
    void PauseFight(bool isPaused)
    {
        isFightPaused = isPaused;
        LockHero(isPaused);
        if (!isPaused) return;
        Hero?.Behaviour.StopKillUntilDieAI();
        StopHero();
        foreach (var monster in Actors.GetAll().OfType<GA_NpcClientFightNorm>())
            if (monster.State == E_ActorState.AutoRun) monster.StopPathFind();
    }

    void Shrink(Transform body)
    {
        float size = body.Scale.X - Clocks.Step;
        if (size <= 1)
        {
            (size, m_StartScaleBoss) = (1, false);
            ReportEvent(GuardianShrunk);
            if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } resources)
                SoundPlayer.Instance.PlayBackGroundMusic(resources.Music);
        }
        body.Scale = new(size);
    }

    /// <summary>The treasure gives the hero high attack power for one skill.</summary>
    void FabaoEnd(FunctionUnlockType type)
    {
        if (type != FunctionUnlockType.Treasure) return;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= FabaoEnd;
        heroWithTreasure = PlayerDatas.Instance.PlayerId;
        (cacheMinAttack, cacheMaxAttack) = (HeroAttributes.MINATK, HeroAttributes.MAXATK);
        HeroAttributes.MINATK =
            HeroAttributes.MAXATK = int.TryParse(FuncConfigConfig.Get("PreFight_Fabao")?.Numerical1, out int boostedAttack) ? boostedAttack
            : HeroAttributes.MAXATK;
        IsHeroCanCastSkill = true;
        skillGrantedAt = Clocks.Game;
        Show(Skills);
        Show(Roll);
        Skill.OnSkillCast -= OnSkillUsed;
        Skill.OnSkillCast += OnSkillUsed;
        PlayPartEffect(SkillButtonEffect, FirstSkill);
        ShowPointer("Operate2", FirstSkill, new(79, 79), click: true, onClosed: CastTreasureSkill);
    }

    static int TreasureSkill => PlayerDatas.Instance.skill.GetQuickSkillByPos(0)?.id ?? 0;

    void CastTreasureSkill()
    {
        LockHero(false);
        StopPartEffects();
        if (IsSkillShown || Hero is not { } hero) return;
        if (TreasureSkill is > 0 and var skill) hero.CastSkill(skill); else StartSteps(KillSmallGuardians());
    }

    void OnSkillUsed(uint caster, int skill)
    {
        if (caster != PlayerDatas.Instance.PlayerId || skill != TreasureSkill) return;
        Skill.OnSkillCast -= OnSkillUsed;
        HidePointer();
        StopPartEffects();
        StartSteps(KillSmallGuardians());
    }

    /// <summary>Kills all small guardians when the skill hits.</summary>
    IEnumerator KillSmallGuardians()
    {
        yield return Waits.Seconds(0.6f);
        if (mDestroy || Hero is not { } hero) yield break;
        foreach (var guardian in Actors.GetAll().OfType<GActorNpcFight>().Where(static one => one.NpcConfig?.NPCID == SmallGuardian).ToArray())
        {
            if (guardian.State == E_ActorState.AutoRun) guardian.StopPathFind();
            guardian.ActorInfo.serverDie = true;
            guardian.ActorInfo.ResetHp(0, 0, -1, -1);
            Actors.ServerDie(guardian.ServerInstID);
            guardian.Die(hero.ServerInstID, 0, (byte)HurtAttackType.Normal);
            Actors.DoDelayDie(guardian);
        }
        IsSkillShown = true;
    }

    /// <summary>The treasure's skill has been used. The Lua script then lets the guardian shrink.</summary>
    public bool IsSkillShown { get; private set; }

    /// <summary>True if the hero has the treasure's skill, but nobody is there to use it. The Lua script then goes on without the player.</summary>
    public bool IsSkillForgotten => IsHeroCanCastSkill && MathF.Min(Clocks.Game - skillGrantedAt, PlayerActivity.SecondsSinceInput) > QuietSeconds;

    public void Step_StartScale()
    {
        // If nobody has used the skill, closing the hint lets the hero use it.
        HidePointer();
        HideMessage();
        m_StartScaleBoss = true;
        if (m_PlayerFaBaoEffect.IfAlive() is { } effect) effect.duration = 1;
        m_PlayerFaBaoEffect = null;
    }

    public void Step_4_BossKilled()
    {
        if (isFarewell) return;
        isFarewell = true;
        SpecialGuideId = -1;
        LockHero(true);
        Hero?.StopRush();
        Hero?.Behaviour.StopKillUntilDieAI();
        StopHero();
        updateAI = false;
        RestoreAttack();
        ReplaceBossByNpc();
        OpenDialogue(1003, ShowFirstTreasure);
    }

    /// <summary>Shows where the hero keeps his treasures. The farewell follows when the player closes the window.</summary>
    void ShowFirstTreasure()
    {
        TreasureModel.Instance.SetUnlockAnim(HumanTreasures, FirstTreasure);
        Windows.windowAfterCloseEvent -= OnWindowClose;
        Windows.windowAfterCloseEvent += OnWindowClose;
        Windows.Open(SelectionWindow);
    }

    void OnWindowClose(Window window)
    {
        if (window.Name != SelectionWindow) return;
        Windows.windowAfterCloseEvent -= OnWindowClose;
        OpenDialogue(1006, Step_4_TalkFinished);
    }

    void RestoreAttack()
    {
        if (cacheMinAttack != 0) HeroAttributes.MINATK = cacheMinAttack;
        if (cacheMaxAttack != 0) HeroAttributes.MAXATK = cacheMaxAttack;
        cacheMinAttack = cacheMaxAttack = 0;
    }

    /// <summary>Replaces the boss by a peaceful NPC.</summary>
    void ReplaceBossByNpc()
    {
        if (m_Boss is not { } boss) return;
        m_Boss = null;
        var (position, angles) = (MoveAwayFromHero(boss.Pos), boss.Root?.Angles ?? default);
        RemoveNpc(boss);
        if ((m_FuncNpc = CreateFuncNpc(SmallGuardian, position, angles)) is not { } friend) return;
        friend.Pos = position;
        friend.ActorInfo.PlayerName = NPCConfig.Get(GuardianNpc)?.charName ?? "";
        friend.RequestName();
        FaceEachOther(friend);
    }

    /// <summary>
    /// The hero may stand between the feet of the huge guardian. When the guardian has shrunk, the player would see neither of them. So the guardian
    /// stands beside the hero on the screen, where there is ground.
    /// </summary>
    static Vector3 MoveAwayFromHero(Vector3 position)
    {
        const float distance = 2.2f;
        if (Hero is not { } hero || MathUtility.DistanceSqrtXZ(position, hero.Pos) >= distance * distance) return position;
        var toHero = CameraController.Instance.IfAlive()?.CameraObject is { } camera
            ? MathUtility.ForwardXZ(hero.Pos, camera.At.Position) : Vector3.UnitZ;
        var side = new Vector3(toHero.Z, 0, -toHero.X) * distance;
        return GActor.SnapToGround(hero.Pos + (WalkMap.IsFree(hero.Pos + side) ? side : -side));
    }

    void Step_4_TalkFinished()
    {
        LockHero(false);
        Show(Tasks);
        var cloud = Transfer;
        (cloud.At.Position, cloud.At.Scale, cloud.curveType) = (m_SecondTransferStartPos, new(1.3f, 50, 1.3f), 2);
        cloud.Init(CloudSeatEffect, m_SecondTransferEndPos, true, () =>
        {
            HideMessage();
            ReleaseEffect(ref m_MoveToEffect);
            m_FuncNpc?.ReleaseName();
        }, Step_4_TransferFinished);
        UnblockWay();
        m_MoveToEffect = PlayTurned(ArrivalEffect, new(122.457f, 51.7f, 33.328f), new(90, 0, 0));
        m_FabaoEffect = PlayTurned(PathEffect, new(129.98f, 51.548f, 33.13f), new(0, -90.81f, 0));
        ShowMessage("Operate11");
        StartSteps(WalkWhenIdle(m_SecondTransferStartPos));
        DebugEx.Log("第四个对话结束...");
    }
}
