// Hits during a skill's animation. Targets and damage are already known; each hit shows its share.
public partial class STM_BaseAttack
{
    /// <summary>
    /// Shares are in ten-thousandths, so a floodPercent of 2500 shows a quarter of the damage.
    /// ReportPushedActors splits its list wherever it exceeds 255 positions.
    /// </summary>
    const int FullShare = 10000, MaxPositionsPerRecord = byte.MaxValue;
    const byte NpcObjType = 2;
    /// <summary>
    /// The common attack of monsters, which has a sound for bosses, and the skill with which the boss of the prologue calls small monsters.
    /// </summary>
    const int MonsterAttackSkill = 10016, PrologueSummonSkill = 10026;

    /// <summary>
    /// ApplyHit fills this, and each sweep clears it first, so a report holds only the targets that
    /// one hit has pushed.
    /// </summary>
    readonly List<NPCPos> m_NpcPosList = [];
    /// <summary>Shares of hits that were shown before the server had reported any damage.</summary>
    protected readonly List<int> m_DelayHurtBlood = [];
    /// <summary>
    /// OnSkillEvent sets this before it starts the hit. ApplyHit uses it to pass on a death with
    /// the last hit only, and FlyObjectProcess hands it to the projectile.
    /// </summary>
    bool m_IsLastHitFrame;

    /// <summary>
    /// Set by ProcessDelayLogic once it has a skill to work on, and cleared by Reset for the next
    /// use.
    /// </summary>
    public bool hasHandleDelayLogic { get; set; }

    /// <summary>
    /// Runs only through ProcessFrameEvent, which has just read the event from the skill's list, so
    /// neither the skill nor its soFile is null here. The param holds both the kind of the attack
    /// and the id of its hit.
    /// </summary>
    void OnSkillEvent(int param)
    {
        // m_ProcessIndex already points behind the current event, so the search covers only later
        // ones. It ends at the first later hit with a share other than 0. With the events hit
        // 3000, sound, hit 7000, the first hit finds the 7000 and isn't the last; the second finds
        // nothing and is. Hits that can't be loaded or have a share of 0 don't count.
        m_IsLastHitFrame = true;
        var events = m_CacheSkill!.skillInfo.soFile!.animationEventList;
        for (int i = m_ProcessIndex; i < events.Length && m_IsLastHitFrame; i++)
            m_IsLastHitFrame = events[i].frameEventType != E_FrameEventType.OnSkillEvent
                || SoSkill.LoadHit(events[i].intParam) is not { floodPercent: not 0 };
        switch ((SoSkill.E_AttackType)SoSkill.GetAttactType(param))
        {
            case SoSkill.E_AttackType.Sweep: SweepProcess(SoSkill.GetFrameEventId(param)); break;
            case SoSkill.E_AttackType.FlyObject: FlyObjectProcess(SoSkill.GetFrameEventId(param)); break;
        }
    }

    /// <summary>
    /// Calculates a share of the damage in ten-thousandths. It uses whole numbers, so that high damage isn't rounded. If the share is rounded up,
    /// even a weak hit shows at least 1.
    /// </summary>
    internal static int CalculateShare(uint hurt, int share, bool roundsUp = false) =>
        (int)Math.Min(int.MaxValue, ((long)hurt * share + (roundsUp ? FullShare - 1 : 0)) / FullShare);

    /// <summary>
    /// Shows one hit on the targets in the skill's three lists. The damage was stored in these
    /// lists beforehand; here each target only gets the share that the hit's floodPercent gives.
    /// </summary>
    public virtual void SweepProcess(int id)
    {
        if (owner is not GActorFight caster || m_CacheSkill is not { } skill) return;
        if (ScriptableObjectLoader.LoadSoSweepHit(id) is not { } hit)
        {
            DebugEx.LogErrorFormat("技能{0}的Sweep配置出错, 找不到给定的Id: {1}", skill.id, id);
            return;
        }
        if (skill.id == PrologueSummonSkill && !PreFightMission.Instance.IsFinished()) PreFightMission.Instance.Create8SmallBoss(caster.Pos);
        ShakeCamera(caster, hit);
        if (skill.id == MonsterAttackSkill && caster is GA_NpcFightBoss or GA_NpcClientFightBoss
            && caster is GActorNpcFight { NpcConfig.Sounds: [var voice, ..] })
            caster.PlaySkillAudio(voice);
        DesiceFightMove(caster, hit);
        // Must happen before the calls of ApplyHit, which only add to the list. Otherwise targets
        // of the previous hit would be reported again.
        m_NpcPosList.Clear();
        // The lists differ in rounding. For damage of 3 and a share of 2500, rounding down gives
        // 7500 / 10000 = 0, and rounding up gives 17499 / 10000 = 1. Targets of the third list are
        // never added to the report of pushed actors.
        ApplyHit(skill.hurtServerList, caster, id, hit, roundsHurtUp: false, roundsRealUp: false, reportsPushes: true);
        ApplyHit(skill.hurtClientList, caster, id, hit, roundsHurtUp: true, roundsRealUp: true, reportsPushes: true);
        ApplyHit(skill.hurtClntFightNpcList, caster, id, hit, roundsHurtUp: false, roundsRealUp: true, reportsPushes: false);
        // With no server damage yet, the share is kept for ProcessDelayLogic. If two hits of 3000
        // and 2000 came too early, it later applies 5000, half of the damage.
        if (skill.hurtServerList.Count == 0) m_DelayHurtBlood.Add(hit.floodPercent);
        ReportPushedActors();
    }

    void ApplyHit(List<AttackHandler.HurtObjs> hurts, GActorFight caster, int id, SoSweepHit hit, bool roundsHurtUp, bool roundsRealUp,
        bool reportsPushes)
    {
        // The index and the fresh Count keep the loop from throwing if handling a hit changes the
        // list, as a foreach would.
        for (int i = 0; i < hurts.Count; i++)
        {
            var hurt = hurts[i];
            // Targets that are no longer found by their client id, or aren't fighters, are
            // skipped.
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight target) continue;
            // This compares references, so it is true only for the call that handles the server's
            // list.
            if (target is GA_Pet && hurts == m_CacheSkill!.hurtServerList)
                LogBook.Info("收到服务端封包, 释放者: {0}, 使用技能: {1} 的伤害宠物类型....SID: {2}, CID: {3}", caster.ServerInstID, cacheSkillID, hurt.ObjID,
                    hurt.clientInstID);
            // The last argument is true only if the target is reported dead and no later hit
            // follows, so earlier hits of the combo don't pass the death on.
            AttackHandler.HandlerAttackTarget(caster, target, CalculateShare(hurt.HurtHP, hit.floodPercent, roundsHurtUp),
                CalculateShare(hurt.RealHurtHP, hit.floodPercent, roundsRealUp),
                hurt.AttackType, cacheSkillID, id, hit, target.ActorInfo.serverDie && m_IsLastHitFrame);
            // Neither a dying target nor one that was missed is pushed back.
            if (reportsPushes && !target.ActorInfo.serverDie && (HurtAttackType)hurt.AttackType != HurtAttackType.Miss)
                AddToNpcPosList(caster, target, hit.bodyControlId, MathUtility.ForwardXZ(target.Pos, caster.Pos), m_NpcPosList);
        }
    }

    void ReportPushedActors()
    {
        // In these modes nothing is sent to the server.
        if (ClientDungeonStageUtility.isClientDungeon || ClientSceneManager.Instance.IsClientFightMode || AdventureStage.IsInAdventureStage) return;
        // 300 positions give two records, with 255 and 45 entries. An empty list sends none.
        for (int from = 0; from < m_NpcPosList.Count; from += MaxPositionsPerRecord)
        {
            var part = m_NpcPosList.GetRange(from, Math.Min(MaxPositionsPerRecord, m_NpcPosList.Count - from));
            GameNetSystem.Instance.SendToHeroServer(new CB402_tagCMNPCBeatBack
            {
                ObjType = NpcObjType, NPCPosList = [.. part.Select(one => new CB402_tagCMNPCBeatBack.tagCMNPCPos
                    { ObjID = (uint)one.objId, PosX = (ushort)one.posX, PosY = (ushort)one.posY })],
            });
        }
    }

    static void ShakeCamera(GActorFight caster, SoConfigBase hit)
    {
        // Only hits of the player's own hero shake the camera. A cameraSfxId of 0 means that the
        // hit has no shake.
        if (caster is not GA_Hero || hit.cameraSfxId == 0 || CameraController.Instance.IfAlive() is not { } camera
            || ScriptableObjectLoader.LoadSoCameraSFX(hit.cameraSfxId) is not { } shake)
            return;
        camera.DoShake(shake.direction, shake.power, shake.interval, shake.duration);
        camera.StartZoom(shake.zoomScale, shake.zoomTime);
    }

    /// <summary>
    /// Shows no damage itself. The projectile gets the skill, its target and the flag for the last
    /// hit, and ProcessDelayLogic later offers it the skill's damage through TransferHurts.
    /// </summary>
    public virtual void FlyObjectProcess(int id)
    {
        if (owner is not GActorFight caster || ScriptableObjectLoader.LoadSoFlyObject(id) is not { } shot) return;
        ShakeCamera(caster, shot);
        DesiceFightMove(caster, shot);
        // If there is no such node in the body, the shot starts at the caster's position.
        var node = shot.shootNode == "" ? null : caster.Body?.FindDeep(shot.shootNode);
        FlyObjectManager.Instance.Create(new()
        {
            casterServerObjID = caster.ServerInstID, configId = id, isLastShoot = m_IsLastHitFrame, skillId = cacheSkillID,
            mainTargetClientInstID = caster.SelectTarget?.ClientInstID ?? 0, position = node?.At.Position ?? caster.Pos, forward = caster.Forward,
        });
    }

    /// <summary>Decides whether the caster moves with this hit. Targets that can't be pushed aside block the way.</summary>
    protected void DesiceFightMove(GActorFight fightActor, SoConfigBase? config)
    {
        // A hit moves the caster only if it has both a duration and a curve with points, the
        // caster's status allows moving, and the target doesn't block the way.
        m_NeedMove = config is { moveDuration: > 0, curve.Count: > 0 } && StatusMgr.Instance.CanMove(fightActor.ServerInstID)
            && CanMoveThrough(fightActor, config);
        if (m_NeedMove)
        {
            (m_MoveDuration, m_MoveEscape, m_MoveCurve) = (config!.moveDuration, 0, config.curve);
            // Without a target position the goal is the caster's own place, so the curve moves it
            // nowhere.
            m_EndPosition = m_CacheSkill?.targetPosition ?? fightActor.Pos;
            m_ServerKnowsMove = m_CacheSkill?.skillInfo.config is { AtkType: 9 or 10 or 34 };
        }
        else if (m_MoveEscape < m_Duration) m_NeedMove = true;
        else m_MoveCurve = null;
    }

    bool CanMoveThrough(GActorFight caster, SoConfigBase hit)
    {
        // Rolling, having no target or having a dead one never blocks the movement.
        if (m_CacheSkill?.skillInfo.config is null or { Skillactmark: GAStaticDefine.Act_Roll }
            || caster.SelectTarget is not { ActorInfo.serverDie: false } target) return true;
        if (target.ActorType != GameObjType.gotNPC) return hit.moveThrougthEnable;
        // && binds before ||. An NPC without a config never blocks. One with a weight of 0 blocks
        // even if moveThrougthEnable is set, and only forceMoveThrougthEnable gets past it.
        return target is not GActorNpcFight { NpcConfig: { } npc } || hit.moveThrougthEnable && npc.weight != 0 || hit.forceMoveThrougthEnable;
    }

    /// <summary>
    /// Applies the damage that no hit has shown, once for each use. This is needed if the server answered late, and for skills whose animation
    /// has no hits. Projectiles in flight apply their share themselves.
    /// </summary>
    protected void ProcessDelayLogic()
    {
        // The flag is set only after these checks, so a call without a skill doesn't use up the
        // single run.
        if (hasHandleDelayLogic || m_CacheSkill is not { } skill || owner is not GActorFight caster) return;
        hasHandleDelayLogic = true;
        // A skill with hits has shown its shares already, so only the stored ones are added to 0.
        // A skill without hits starts at 10000, the full damage.
        int share = skill.skillInfo.HasHitEvent ? 0 : FullShare;
        foreach (int one in m_DelayHurtBlood) share += one;
        m_DelayHurtBlood.Clear();
        // If this returns true, neither health nor deaths are handled here.
        if (FlyObjectManager.Instance.TransferHurts(skill)) return;
        // Needed even if the share is 0, because it also sets the health and lets dead targets
        // die.
        ApplyReportedHealth(caster, skill.hurtServerList, share);
        KillDeadTargets(caster, skill.hurtClientList);
        KillDeadTargets(caster, skill.hurtClntFightNpcList);
    }

    /// <summary>Shows a share of the damage and sets each target's health to the value that the server has reported.</summary>
    internal static void ApplyReportedHealth(GActorFight? caster, List<AttackHandler.HurtObjs> hurts, int share)
    {
        for (int i = 0; i < hurts.Count; i++)
        {
            var hurt = hurts[i];
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight target) continue;
            // A share that comes to 0 shows no number, but the health below is set all the same.
            if (CalculateShare(hurt.HurtHP, share) is not 0 and int shown) GAStaticDefine.PopHp(caster, target, hurt.AttackType, shown);
            var info = target.ActorInfo;
            if (info.serverDie) target.Die(caster?.ServerInstID ?? 0, -1, hurt.AttackType);
            // The hero's health goes through PlayerDatas, that of other targets straight into
            // their ActorInfo.
            if (target is GA_Hero) PlayerDatas.Instance.ShowHeroHp((uint)info.SyncServerHp);
            else info.ResetHp((int)info.SyncServerHp, (short)info.SyncServerHpEx, -1, -1);
        }
    }

    /// <summary>
    /// Shows no damage and leaves the health alone. It only makes sure that targets reported dead
    /// do die, even if no last hit has reached them.
    /// </summary>
    static void KillDeadTargets(GActorFight caster, List<AttackHandler.HurtObjs> hurts)
    {
        for (int i = 0; i < hurts.Count; i++)
            if (GAMgr.Instance.GetByCID(hurts[i].clientInstID) is GActorFight { ActorInfo.serverDie: true } target)
                target.Die(caster.ServerInstID, -1, hurts[i].AttackType);
    }
}
