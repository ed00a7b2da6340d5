using Vexal.UI;

/// <summary>Starts and stops the hero's attacks: the combo of common attacks, attacks on a chosen target, and auto-fight.</summary>
public partial class HeroBehaviour(GA_Hero hero)
{
    const float TenThousandth = 0.0001f;

    /// <summary>Raised when auto-fight starts and when it stops.</summary>
    public static event Action? OnStartHandupAI, OnStopHandupAI;
    /// <summary>Raised when a skill was used, and when the player has requested one. The argument is the skill's id.</summary>
    public static event Action<int>? onCastSkill, OnUserClickSkill;

    /// <summary>For so many seconds after an enemy's death, an attack that the player presses only counts for enemies within this distance.</summary>
    const float LatePressSeconds = 1.5f, NextEnemyRange = 6;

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
        PrepareHandler.Instance.LeaveObject();
        // The player's order replaces the defence. Otherwise the hero would forget it when his attackers are gone.
        if (skillID != Roll && HeroControl.Instance.IsDefending) StopHandupAI(true);
        // A player who rolls away from danger doesn't want the hero to walk back to his target, also if he presses the dodge twice.
        bool isRollingAway = skillID == Roll && (Mode == E_HeroAIType.None
            || Mode == E_HeroAIType.KillUntilDie && hero.aiHandler.KillData.targetServerInstID == 0);
        var target = isRollingAway ? null : ChooseTarget();
        if (target is not null && IsComAtk(skillID) && IsLatePress(target))
        {
            // Another enemy can have come nearer than the selected one.
            target = GAMgr.Instance.FindAtkTarget(hero.Pos, NextEnemyRange, 360, -1);
            if (target is null) return;
            hero.SelectTarget = target;
        }
        if (Mode is E_HeroAIType.KillUntilDie or E_HeroAIType.None)
        {
            var data = hero.aiHandler.KillData;
            // Without an enemy nearby he uses the skill where he stands. He doesn't run back to an earlier one.
            data.targetServerInstID = target?.ServerInstID ?? 0;
            (data.defaultSkillID, Mode) = (skillID, E_HeroAIType.KillUntilDie);
        }
        Signals.RaiseEach(OnUserClickSkill, skillID);
    }

    /// <summary>True if no status, such as a stun, forbids the skill. Some expert skills ignore these statuses.</summary>
    internal bool IsAllowedByStatus(SkillConfig row) =>
        SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(row.SkillID, HeroAI_Base.UnstoppableEffect, out _)
        || !hero.IsStun() && StatusMgr.Instance.CanAttack(hero.ServerInstID, row);

    /// <summary>The enemy that the player has chosen, else the best one nearby.</summary>
    GActorFight? ChooseTarget()
    {
        float range = (hero.JobSetup?.SearchEnemyDist ?? 0) * TenThousandth;
        var target = AsAttackable(hero.LockTarget) ?? AsAttackable(hero.SelectTarget) ?? GAMgr.Instance.FindAtkTarget(hero.Pos, range, 360, -1);
        hero.SelectTarget = target;
        return target;
    }

    /// <summary>True just after the death of the enemy whom the player has attacked.</summary>
    internal bool HasJustWon => Mode == E_HeroAIType.None && !UserInputHandler.isTouched && !IsInPeacefulArea
        && Clocks.Real - hero.aiHandler.KillData.lastFightTime < LatePressSeconds
        && GAMgr.Instance.GetBySID(hero.aiHandler.KillData.targetServerInstID) is not { ActorInfo.serverDie: false };

    /// <summary>
    /// True if the player has pressed the attack more often than his enemy needed. Otherwise the hero would run to one far away, who can be a boss.
    /// In a dungeon the player wants to defeat all of them, and elsewhere those who attack him.
    /// </summary>
    bool IsLatePress(GActorFight next) => HasJustWon && !hero.IsDungeon() && next != hero.LockTarget
        && MathUtility.DistanceSqrtXZ(next.Pos, hero.Pos) >= NextEnemyRange * NextEnemyRange && !HeroControl.Instance.IsAttacking(next);

    static GActorFight? AsAttackable(GActor? actor) => actor is GActorFight rival && rival.CanAtked() ? rival : null;

    /// <summary>Ends the attack on the player's target at once, also if the hero is still on his way to it.</summary>
    public void StopKillUntilDieAI() => hero.aiHandler.StopAttack();

    /// <summary>Called when the player steers. If he has just pressed a skill and the target is in range, the hero still uses it once.</summary>
    internal void StopKillUntilDieAfterSkill() { if (Mode == E_HeroAIType.KillUntilDie) Mode = E_HeroAIType.None; }

    /// <summary>Starts auto-fight by the player's wish, so quests don't end it. Otherwise, call <see cref="HeroControl.BeginFight"/>.</summary>
    /// <param name="prey">NPC id of the monsters to hunt; 0 for all.</param>
    public void StartHandupAI(int prey = 0)
    {
        HeroControl.Instance.PauseQuests();
        Hunt(prey);
    }

    /// <summary>Orders the hero to fight automatically.</summary>
    /// <param name="prey">NPC id of the monsters to hunt; 0 for all.</param>
    internal void Hunt(int prey = 0)
    {
        if (!IsLoginFinished()) return;
        MapTransferUtility.Instance.Clear();
        // A trip for which the server is just moving the hero to another map goes on.
        if (MapTransferUtility.Instance.IsOnTrip || RefuseInPeacefulArea() || !PreFightMission.Instance.IsFinished()) return;
        HeroControl.Instance.GiveHunt(prey);
        StartFighting();
    }

    /// <summary>Lets auto-fight run in the mode that belongs to the map. The hero's order stays the same.</summary>
    internal void StartFighting()
    {
        if (!IsLoginFinished() || !PreFightMission.Instance.IsFinished()) return;
        Mode = GetModeOfMap();
        Signals.RaiseEach(OnStartHandupAI);
    }

    static E_HeroAIType GetModeOfMap()
    {
        var dungeons = DungeonModel.Instance;
        int map = dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        // In a dungeon that this client simulates, the server sends no mission data.
        int line = ClientDungeonStageUtility.isClientDungeon ? PlayerDatas.Instance.baseData.dungeonLineId : dungeons.mission.lineID;
        return map != 0 && DungeonConfig.Get(map * 10 + line) is { AutomaticATK: >= 2 and var mode } ? (E_HeroAIType)mode : E_HeroAIType.NormalAuto;
    }

    /// <summary>Ends auto-fight. It needn't be stopped for an interruption, see <see cref="Hindrance"/>.</summary>
    /// <param name="force">True also stops auto-fight in dungeons, where it normally continues.</param>
    public void StopHandupAI(bool force = false)
    {
        if (!force && StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && DungeonStage.CurrentMapType != MapType.OpenCountry) return;
        if (!PreFightMission.Instance.IsFinished()) return;
        HeroControl.Instance.OnFightStopped();
        StopFighting();
    }

    /// <summary>Lets auto-fight pause. The hero's order stays the same.</summary>
    internal void StopFighting()
    {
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
