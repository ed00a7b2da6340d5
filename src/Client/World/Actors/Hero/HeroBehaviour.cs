/// <summary>How the hero fights: he walks up to his target and gives it his common blows, one after another, until it falls.</summary>
public partial class HeroBehaviour(GA_Hero hero)
{
    /// <summary>Distances of skills are told in halves of a unit of the world.</summary>
    const float Half = 0.5f;
    /// <summary>Seconds between two blows at the usual speed, and how far the hero looks for somebody to fight.</summary>
    const float Pause = 0.9f, Sight = 10;

    /// <summary>The hero begins or ends to fight by himself.</summary>
    public static event Action? OnStartHandupAI, OnStopHandupAI;
    /// <summary>A skill was used, and a skill that the player has asked for.</summary>
    public static event Action<int>? onCastSkill, OnUserClickSkill;

    float m_LastCommonAtkTime;
    int nextComAtkIndex;
    /// <summary>The skill that the player wants next; -1 for the common blows.</summary>
    int wanted = -1;
    /// <summary>He has pressed, and nothing came of it yet.</summary>
    bool asked;

    E_HeroAIType Mode { get => hero.aiHandler.currentType; set => hero.aiHandler.currentType = value; }

    /// <summary>He fights by himself from now on.</summary>
    public void StartHandupAI()
    {
        if (DTC0403_tagPlayerLoginLoadOK.neverLoginOk) return;
        Mode = E_HeroAIType.NormalAuto;
        Signals.RaiseEach(OnStartHandupAI);
    }

    public void StopHandupAI(bool force = false)
    {
        if (!hero.aiHandler.IsAuto()) return;
        Mode = E_HeroAIType.None;
        Signals.RaiseEach(OnStopHandupAI);
    }

    /// <summary>The next of his common blows; the skill that he uses, or -1 when he may not.</summary>
    [StandIn("the hero's chain of blows")]
    public int DoCommonAttack() => -1;
    /// <summary>The pause after which the chain begins anew counts from now.</summary>
    public void ResetComAtkConnectTime() => m_LastCommonAtkTime = Clocks.Real;
    public bool IsComAtk(int skillID) => hero.JobSetup?.ComAtkIdList.Contains(skillID) == true;

    /// <summary>The player lets go of a skill that he has charged.</summary>
    [StandIn("charged skills")]
    public void DoPrepareCast(int skillID) { }

    /// <param name="skillID">The one to begin with; -1 for the common blows.</param>
    public void StartKillUntilDieAI(int skillID)
    {
        (Mode, wanted, asked) = (E_HeroAIType.KillUntilDie, skillID, true);
        Signals.RaiseEach(OnUserClickSkill, skillID);
    }

    public void StopKillUntilDieAI() { if (Mode == E_HeroAIType.KillUntilDie) (Mode, wanted, asked) = (E_HeroAIType.None, -1, false); }

    internal void Update()
    {
        if (Mode == E_HeroAIType.None || hero.ActorInfo.serverDie || GA_Hero.s_MapSwitching || NextBlow() is not { skillInfo.config: { } row } skill) return;
        if (row.AtkDist == 0) { if (IsReady) DoAttack(skill); return; }
        if (FindTarget() is not { } target)
        {
            if (Mode != E_HeroAIType.KillUntilDie) return;
            if (asked && IsReady) Swing(row);
            StopKillUntilDieAI();
            return;
        }
        float reach = row.AtkDist * Half + RadiusOf(target);
        if (MathUtility.DistanceSqrtXZ(hero.Pos, target.Pos) > reach * reach) { hero.MoveToTarget(target, reach * 0.9f, false); return; }
        StopToStrike();
        if (IsReady) DoAttack(skill);
    }

    bool IsReady => Clocks.Game - m_LastCommonAtkTime >= Pause / hero.ActorInfo.atkSpeed;

    /// <summary>Whom he fights already, else the nearest when he looks for one.</summary>
    GActorFight? FindTarget()
    {
        if (hero.LockTarget is GActorFight known && known.CanAtked()) return known;
        if (Mode == E_HeroAIType.KillUntilDie && !asked || Nearest() is not { } next) return null;
        hero.LockTarget = hero.SelectTarget = next;
        return next;
    }

    /// <summary>The server hears where his way ended. These places count from the world's beginning, not from the map's.</summary>
    void StopToStrike()
    {
        if (hero.State != E_ActorState.AutoRun) return;
        hero.StopPathFind();
        GameNetSystem.Instance.SendToHeroServer(new C0502_tagCPlayerStopMove { PosX = (ushort)(int)(hero.Pos.X * 2), PosY = (ushort)(int)(hero.Pos.Z * 2) });
    }

    static float RadiusOf(GActor target) => (target as GActorNpcFight)?.NpcConfig?.ModelRadius ?? Half;

    GActorFight? Nearest() => GAMgr.Instance.GetAll().OfType<GActorNpcFight>()
        .Where(one => one.Group == E_ActorGroup.Enemy && one.CanAtked() && one.CanBeSelected()
            && MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos) < Sight * Sight)
        .MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos));

    Skill? NextBlow() => wanted > 0 ? hero.SkillMgr.Get(wanted)
        : hero.JobSetup is { ComAtkIdList: { Length: > 0 } blows } ? hero.SkillMgr.Get(blows[nextComAtkIndex % blows.Length]) : null;

    /// <summary>Nobody is there; only the air hears of it.</summary>
    void Swing(SkillConfig row)
    {
        hero.StopPathFind();
        hero.Act(row.Skillactmark);
        (m_LastCommonAtkTime, nextComAtkIndex) = (Clocks.Game, nextComAtkIndex + 1);
    }

    /// <summary>One use of a skill, at the locked target if there is one: the hero plays it, and the server says what it does.</summary>
    public void DoAttack(Skill skill)
    {
        if (!PlayerDatas.Instance.IsTickVaild() || skill.skillInfo.config is not { } row) return;
        var target = hero.LockTarget as GActorFight;
        if (target is not null) hero.Forward = hero.destForward = MathUtility.ForwardXZ(target.Pos, hero.Pos);
        skill.targetPosition = target?.Pos ?? hero.Pos;
        hero.SkillMgr.CastSkill(hero.ServerInstID, skill.id, false);
        hero.Act(row.Skillactmark);
        (m_LastCommonAtkTime, wanted, asked) = (Clocks.Game, -1, false);
        if (hero.JobSetup?.ComAtkIdList.Contains(skill.id) == true) nextComAtkIndex++;
        if (target is null) StopKillUntilDieAI();
        var (x, y) = UserInputHandler.ToServer(hero.Pos);
        var (goalX, goalY) = UserInputHandler.ToServer(skill.targetPosition);
        GameNetSystem.Instance.SendToHeroServer(new CB405_tagCMSuperAtk
        {
            SkillID = (ushort)SkillHelper.Instance.GetSkillID(row.SkillTypeID), PosX = x, PosY = y, TagPosX = goalX, TagPosY = goalY,
            WorldTick = PlayerDatas.Instance.GetWorldTick(),
            HurtList = target is null ? [] : [new() { ObjType = (byte)target.ActorType, ObjID = target.ServerInstID }],
        });
        Signals.RaiseEach(onCastSkill, skill.id);
    }
}
