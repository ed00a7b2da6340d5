using Vexal.UI;

/// <summary>Starts and stops the hero's attacks: the combo of common attacks, attacks on a chosen target, and auto-fight.</summary>
public partial class HeroBehaviour(GA_Hero hero)
{
    const float TenThousandth = 0.0001f;

    /// <summary>Raised when auto-fight starts and when it stops.</summary>
    public static event Action? OnStartHandupAI, OnStopHandupAI;
    /// <summary>Raised when a skill was used, and when the player has requested one. The argument is the skill's id.</summary>
    public static event Action<int>? onCastSkill, OnUserClickSkill;

    /// <summary>True if this client calculates the damage of normal monsters.</summary>
    readonly bool m_ClientFightEnable = FuncConfigConfig.Get("ClientFightEnable")?.Numerical1 == "1";
    int curComAtkIndex;
    /// <summary>In real time.</summary>
    float m_LastCommonAtkTime;

    E_HeroAIType Mode { get => hero.aiHandler.currentType; set => hero.aiHandler.currentType = value; }
    int[] ComAtks => hero.JobSetup?.ComAtkIdList ?? [];
    bool IsInPeacefulArea => MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas);

    /// <summary>Restarts the time after which the combo begins again with its first attack.</summary>
    public void ResetComAtkConnectTime() => m_LastCommonAtkTime = Clocks.Real;
    public bool IsComAtk(int skillID) => Array.IndexOf(ComAtks, skillID) >= 0;

    /// <summary>Starts the next attack of the combo when the previous one has hit.</summary>
    /// <returns>Id of the new attack or of the one still in progress; -1 if the hero can't attack.</returns>
    public int DoCommonAttack()
    {
        if (Clocks.Real - m_LastCommonAtkTime > GeneralDefine.ResetComAtkTime) hero.nextComAtkIndex = 0;
        if (hero.State == E_ActorState.DaZuo || GA_Hero.s_MapSwitching || IsInPeacefulArea || ComAtks is not { Length: > 0 } chain) return -1;
        curComAtkIndex = hero.nextComAtkIndex >= 0 && hero.nextComAtkIndex < chain.Length ? hero.nextComAtkIndex : 0;
        if (GetComboAttack(curComAtkIndex) is not { skillInfo.config: { } row } attack || !attack.IsValid()
            || !StatusMgr.Instance.CanAttack(hero.ServerInstID, row))
            return -1;
        int previousIndex = curComAtkIndex == 0 ? chain.Length - 1 : curComAtkIndex - 1;
        if (GetComboAttack(previousIndex) is not { SkillCompelete: true }) return hero.GetCommonSkillID(previousIndex);
        // DoAttack can change nextComAtkIndex, so the next index is calculated first.
        // If a hit interrupts the last attack, its animation doesn't start the combo again.
        int next = (curComAtkIndex + 1) % chain.Length;
        DoAttack(attack);
        hero.nextComAtkIndex = next;
        return attack.id;
    }

    Skill? GetComboAttack(int index) => hero.GetCommonSkillID(index) is > 0 and int id ? hero.SkillMgr.Get(id) : null;

    bool IsLoginFinished()
    {
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin) return true;
        DebugEx.LogWarning("登陆流程尚未完成");
        return false;
    }

    bool RefuseInPeacefulArea()
    {
        if (!IsInPeacefulArea) return false;
        SysNotifyMgr.Instance.ShowTip("NoFighting");
        return true;
    }

    /// <summary>Attacks the player's target until it is dead.</summary>
    /// <param name="skillID">The first skill; -1 for the next common attack.</param>
    public void StartKillUntilDieAI(int skillID)
    {
        if (!IsLoginFinished()) return;
        // A dodge only interrupts a trip. Other skills end it.
        if (skillID != Roll) MapTransferUtility.Instance.Clear();
        if (RefuseInPeacefulArea() || hero.IsPolyMorph || Mode == E_HeroAIType.KillUntilDie && IsComAtk(skillID)) return;
        if (skillID < 0) skillID = ComAtks is { Length: > 0 } chain ? chain[Math.Clamp(hero.nextComAtkIndex, 0, chain.Length - 1)] : 0;
        if (skillID <= 0 || hero.SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill || !skill.IsValid() || !IsAllowedByStatus(row))
            return;
        if (row.CastTime >= 1) skill.CSkillPrepareEnd = false;
        // The player's order replaces the defence. Otherwise the hero would forget it when his attackers are gone.
        if (skillID != Roll && HeroControl.Instance.IsDefending) StopHandupAI(true);
        if (skillID != Roll) HeroControl.Instance.LeaveFightToPlayer(hero);
        // A player who rolls away from danger doesn't want the hero to walk back to his target.
        bool isRollingAway = skillID == Roll && Mode == E_HeroAIType.None;
        var target = isRollingAway ? null : ChooseTarget();
        if (target == hero.BossNearby) hero.BossNearby = null;
        if (Mode is E_HeroAIType.KillUntilDie or E_HeroAIType.None)
        {
            var data = hero.aiHandler.KillData;
            // Without an enemy nearby he uses the skill where he stands. He doesn't run back to an earlier one.
            data.targetServerInstID = target?.ServerInstID ?? 0;
            (data.defaultSkillID, Mode) = (skillID, E_HeroAIType.KillUntilDie);
        }
        PlayerDatas.Instance.skill.OnUsedByPlayer(row.SkillTypeID);
        Signals.RaiseEach(OnUserClickSkill, skillID);
    }

    /// <summary>True if no status, such as a stun, forbids the skill. Some expert skills ignore these statuses.</summary>
    internal bool IsAllowedByStatus(SkillConfig row) =>
        SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(row.SkillID, HeroAI_Base.UnstoppableEffect, out _)
        || !hero.IsStun() && StatusMgr.Instance.CanAttack(hero.ServerInstID, row);

    /// <summary>
    /// In the open country the hero doesn't run farther than this to a monster that the player hasn't selected. The player may only have pressed a
    /// skill too late, or want to see it.
    /// </summary>
    const float NearbyRange = 8;
    /// <summary>In the open country an attack hits a boss whom the player hasn't selected only if the hero stands beside him.</summary>
    const float UnchosenBossRange = 4;

    /// <summary>Monsters within this distance bite the hero, so he doesn't run past them to one that the player hasn't selected.</summary>
    const float BesideRange = 4;

    /// <summary>In a dungeon the hero runs so far to the next monster.</summary>
    const float DungeonRange = 40;

    float SearchRange => (hero.JobSetup?.SearchEnemyDist ?? 0) * TenThousandth;

    /// <summary>The monsters to which a quest has led the hero. He also goes some steps to the next one, but not right after a fight.</summary>
    static int QuestPrey => PlayerActivity.IsFightJustOver ? 0 : HeroControl.Instance.PreyLeftToPlayer;

    /// <summary>True if the hero would attack an enemy now, and not only the air.</summary>
    internal bool HasTarget => ChooseTarget() is not null;

    GActorFight? ChooseTarget()
    {
        if (AsAttackable(hero.LockTarget) is { } locked)
        {
            hero.SelectTarget = locked;
            return locked;
        }
        if (AsAttackable(hero.SelectTarget) is { } chosen && IsMeant(chosen)) return chosen;
        var enemy = GAMgr.Instance.FindAtkTarget(hero.Pos, hero.IsDungeon() ? SearchRange : NearbyRange, 360, -1);
        if (enemy is null && !hero.IsDungeon() && QuestPrey is > 0 and var prey)
            enemy = GAMgr.Instance.FindAtkTarget(hero.Pos, SearchRange, 360, prey);
        // In a dungeon all monsters are the player's task, and often there is a time limit.
        if (enemy is null && !HeroControl.IsBossPlayersChoice(hero) && PreFightMission.Instance.IsFinished())
            enemy = GAMgr.Instance.FindMonster(hero.Pos, DungeonRange);
        // The player may not want to fight this boss at all. The hero attacks him only if he is near, and if nothing else is nearer.
        if (enemy is GA_NpcFightBoss boss && HeroControl.IsBossPlayersChoice(hero)
            && Vector3.Distance(hero.Pos, boss.Pos) is var distance)
            enemy = GAMgr.Instance.FindCommonTarget(hero.Pos, distance, int.MaxValue) ?? (distance < UnchosenBossRange ? boss : null);
        hero.SelectTarget = enemy;
        return enemy;
    }

    /// <summary>
    /// False if the enemy has the ring on the ground only because no other was nearer. The player's press isn't meant for him then if he is far away,
    /// or if others have come nearer meanwhile.
    /// </summary>
    bool IsMeant(GActorFight enemy)
    {
        if (enemy == hero.BossNearby && HeroControl.IsBossPlayersChoice(hero)) return false;
        if (hero.IsDungeon() || enemy is not GA_NpcFightNorm { NpcConfig: { } row }) return true;
        float distanceSquared = MathUtility.DistanceSqrtXZ(hero.Pos, enemy.Pos);
        bool isNear = distanceSquared <= NearbyRange * NearbyRange, isBehindWall = isNear && GAMgr.IsBehindWall(enemy, hero.Pos);
        bool isWanted = row.NPCID == QuestPrey || enemy == HeroControl.GetOpponent(hero)
            || Mode == E_HeroAIType.KillUntilDie && hero.aiHandler.KillData.targetServerInstID == enemy.ServerInstID;
        if (isWanted && isNear && !isBehindWall) return true;
        if ((isBehindWall || distanceSquared > BesideRange * BesideRange)
            && GAMgr.Instance.FindCommonTarget(hero.Pos, BesideRange, int.MaxValue) is { } other && other != enemy) return false;
        return isWanted || isNear;
    }

    static GActorFight? AsAttackable(GActor? actor) => actor is GActorFight rival && rival.CanAtked() ? rival : null;

    /// <summary>Ends the attack on the player's target at once, also if the hero is still on his way to it.</summary>
    public void StopKillUntilDieAI() => hero.aiHandler.StopAttack();

    /// <summary>Called when the player steers. If he has just pressed a skill and the target is in range, the hero still uses it once.</summary>
    internal void StopKillUntilDieAfterSkill() { if (Mode == E_HeroAIType.KillUntilDie) Mode = E_HeroAIType.None; }

    /// <summary>Starts auto-fight in the mode that belongs to the map.</summary>
    /// <param name="prey">NPC id of the monsters to hunt; 0 for all.</param>
    public void StartHandupAI(int prey = 0)
    {
        if (!IsLoginFinished()) return;
        MapTransferUtility.Instance.Clear();
        if (RefuseInPeacefulArea() || !PreFightMission.Instance.IsFinished()) return;
        (Mode, hero.aiHandler.HuntedNpcID) = (GetModeOfMap(), prey);
        Signals.RaiseEach(OnStartHandupAI);
    }

    /// <summary>Starts auto-fight again after an interruption, with the same monsters to hunt.</summary>
    public void ResumeHandupAI() => StartHandupAI(hero.aiHandler.HuntedNpcID);

    static E_HeroAIType GetModeOfMap()
    {
        var dungeons = DungeonModel.Instance;
        int map = dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        // In a dungeon that this client simulates, the server sends no mission data.
        int line = ClientDungeonStageUtility.isClientDungeon ? PlayerDatas.Instance.baseData.dungeonLineId : dungeons.mission.lineID;
        return map != 0 && DungeonConfig.Get(map * 10 + line) is { AutomaticATK: >= 2 and var mode } ? (E_HeroAIType)mode : E_HeroAIType.NormalAuto;
    }

    /// <param name="force">True also stops auto-fight in dungeons, where it normally continues.</param>
    public void StopHandupAI(bool force = false)
    {
        if (!force && StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && DungeonStage.CurrentMapType != MapType.OpenCountry) return;
        if (!PreFightMission.Instance.IsFinished()) return;
        if (hero.aiHandler.IsAuto()) hero.aiHandler.Stop();
        Signals.RaiseEach(OnStopHandupAI);
    }

    /// <summary>Called when the player releases the button of a charged skill.</summary>
    public void DoPrepareCast(int skillID)
    {
        if (skillID > 0 && hero.SkillMgr.Get(skillID) is { SkillPreparing: true, skillInfo.config.CastTime: not 0 } skill)
            skill.CSkillPrepareEnd = true;
    }
}
