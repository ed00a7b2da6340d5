using Vexal.UI;

/// <summary>How the hero fights: his chain of common blows, and what he does by himself when he is told to.</summary>
public partial class HeroBehaviour(GA_Hero hero)
{
    const float TenThousandth = 0.0001f;

    /// <summary>The hero begins or ends to fight by himself.</summary>
    public static event Action? OnStartHandupAI, OnStopHandupAI;
    /// <summary>A skill was used, and a skill that the player has asked for.</summary>
    public static event Action<int>? onCastSkill, OnUserClickSkill;

    /// <summary>This client reckons the damage of plain monsters.</summary>
    readonly bool m_ClientFightEnable = FuncConfigConfig.Get("ClientFightEnable")?.Numerical1 == "1";
    int curComAtkIndex;
    /// <summary>Real time.</summary>
    float m_LastCommonAtkTime;

    E_HeroAIType Mode { get => hero.aiHandler.currentType; set => hero.aiHandler.currentType = value; }
    int[] ComAtks => hero.JobSetup?.ComAtkIdList ?? [];
    bool IsInPeace => MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.Peaceful);

    /// <summary>The pause after which the chain begins anew counts from now.</summary>
    public void ResetComAtkConnectTime() => m_LastCommonAtkTime = Clocks.Real;
    public bool IsComAtk(int skillID) => Array.IndexOf(ComAtks, skillID) >= 0;

    /// <summary>The next of his common blows, once the one before has landed.</summary>
    /// <returns>The blow that he gives or is still giving; -1 when he may not.</returns>
    public int DoCommonAttack()
    {
        if (Clocks.Real - m_LastCommonAtkTime > GeneralDefine.ResetComAtkTime) hero.nextComAtkIndex = 0;
        if (hero.State == E_ActorState.DaZuo || GA_Hero.s_MapSwitching || IsInPeace || ComAtks is not { Length: > 0 } chain) return -1;
        curComAtkIndex = hero.nextComAtkIndex >= 0 && hero.nextComAtkIndex < chain.Length ? hero.nextComAtkIndex : 0;
        if (Blow(curComAtkIndex) is not { skillInfo.config: { } row } blow || !blow.IsValid() || !StatusMgr.Instance.CanAttack(hero.ServerInstID, row))
            return -1;
        int before = curComAtkIndex == 0 ? chain.Length - 1 : curComAtkIndex - 1;
        if (Blow(before) is not { SkillCompelete: true }) return hero.GetCommonSkillID(before);
        // Playing the blow may move the chain on by itself.
        int next = curComAtkIndex + 1;
        DoAttack(blow);
        hero.nextComAtkIndex = next;
        return blow.id;
    }

    Skill? Blow(int index) => hero.GetCommonSkillID(index) is > 0 and int id ? hero.SkillMgr.Get(id) : null;

    bool MayBegin()
    {
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin) return true;
        DebugEx.LogWarning("登陆流程尚未完成");
        return false;
    }

    bool RefusesInPeace()
    {
        if (!IsInPeace) return false;
        SysNotifyMgr.Instance.ShowTip("NoFighting");
        return true;
    }

    /// <summary>He goes for whom his player has chosen, and strikes until that one lies.</summary>
    /// <param name="skillID">The one to begin with; -1 for the common blows.</param>
    public void StartKillUntilDieAI(int skillID)
    {
        if (!MayBegin()) return;
        MapTransferUtility.Instance.Clear();
        if (RefusesInPeace() || hero.IsPolyMorph || Mode == E_HeroAIType.KillUntilDie && IsComAtk(skillID)) return;
        if (skillID < 0) skillID = ComAtks is { Length: > 0 } chain ? chain[Math.Clamp(hero.nextComAtkIndex, 0, chain.Length - 1)] : 0;
        if (skillID <= 0 || hero.SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill || !skill.IsValid() || !IsFreeFor(row)) return;
        if (row.CastTime >= 1) skill.CSkillPrepareEnd = false;
        // Who rolls away from a danger does not go back into it by himself.
        bool flees = skillID == Roll && Mode == E_HeroAIType.None;
        var target = flees ? null : ChooseTarget();
        if (Mode is E_HeroAIType.KillUntilDie or E_HeroAIType.None)
        {
            var data = hero.aiHandler.KillData;
            if (target is not null || flees) data.targetServerInstID = target?.ServerInstID ?? 0;
            (data.defaultSkillID, Mode) = (skillID, E_HeroAIType.KillUntilDie);
        }
        Signals.RaiseEach(OnUserClickSkill, skillID);
    }

    /// <summary>The form that an expert gives a skill may break any hold.</summary>
    internal bool IsFreeFor(SkillConfig row) => SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(row.SkillID, HeroAI_Base.Unstoppable, out _)
        || !hero.IsStun() && StatusMgr.Instance.CanAttack(hero.ServerInstID, row);

    GActorFight? ChooseTarget()
    {
        if (Usable(hero.LockTarget) is { } locked)
        {
            hero.SelectTarget = locked;
            return locked;
        }
        if (Usable(hero.SelectTarget) is { } chosen) return chosen;
        hero.SelectTarget = GAMgr.Instance.FindAtkTarget(hero.Pos, (hero.JobSetup?.SearchEnemyDist ?? 0) * TenThousandth, 360, -1);
        return hero.SelectTarget as GActorFight;
    }

    static GActorFight? Usable(GActor? one) => one is GActorFight rival && rival.CanAtked() ? rival : null;

    public void StopKillUntilDieAI() { if (Mode == E_HeroAIType.KillUntilDie) Mode = E_HeroAIType.None; }

    /// <summary>He fights by himself from now on, in the way that suits the map.</summary>
    /// <param name="prey">The kind that he was sent to hunt; 0 for all.</param>
    public void StartHandupAI(int prey = 0)
    {
        if (!MayBegin()) return;
        MapTransferUtility.Instance.Clear();
        if (RefusesInPeace() || !PreFightMission.Instance.IsFinished()) return;
        (Mode, hero.aiHandler.Prey) = (WayOfMap(), prey);
        Signals.RaiseEach(OnStartHandupAI);
    }

    /// <summary>After something that has interrupted him.</summary>
    public void ResumeHandupAI() => StartHandupAI(hero.aiHandler.Prey);

    static E_HeroAIType WayOfMap()
    {
        var dungeons = DungeonModel.Instance;
        int map = dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        // Nobody has told anything yet of a place that his client plays.
        int line = ClientDungeonStageUtility.isClientDungeon ? PlayerDatas.Instance.baseData.dungeonLineId : dungeons.mission.lineID;
        return map != 0 && DungeonConfig.Get(map * 10 + line) is { AutomaticATK: >= 2 and var way } ? (E_HeroAIType)way : E_HeroAIType.NormalAuto;
    }

    /// <param name="force">Also in dungeons, where he does not stop for small things.</param>
    public void StopHandupAI(bool force = false)
    {
        if (!force && StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && DungeonStage.CurrentMapType != MapType.OpenCountry) return;
        if (!PreFightMission.Instance.IsFinished()) return;
        if (hero.aiHandler.IsAuto()) hero.aiHandler.Stop();
        Signals.RaiseEach(OnStopHandupAI);
    }

    /// <summary>The player lets go of a skill that he has charged.</summary>
    public void DoPrepareCast(int skillID)
    {
        if (skillID > 0 && hero.SkillMgr.Get(skillID) is { SkillPreparing: true, skillInfo.config.CastTime: not 0 } skill) skill.CSkillPrepareEnd = true;
    }
}
