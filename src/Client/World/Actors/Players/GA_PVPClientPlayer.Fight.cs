// Actions of the simulated opponent in a duel: walking, rolling, charging skills, attacking, shielding and healing.
public partial class GA_PVPClientPlayer
{
    const int NeedsTarget = 1, Afflicts = 1113, Slowed = 10901, ShellSkill = 12200;
    /// <summary>Effect that shows on the ground where an opponent will attack.</summary>
    internal const int WarnsWith = 4091;
    /// <summary>
    /// The length of a roll, the share of a skill's range to which the opponent approaches, and how much farther or nearer than his preferred
    /// distance he may be.
    /// </summary>
    const float RollWay = 4, Nearer = 0.9f, Loose = 0.8f, TooNear = 1.5f;
    /// <summary>Radius of the warning on the ground.</summary>
    internal const float Zone = 2.5f;
    const float RollLasts = 0.6f, ThinksAgain = 0.25f, Milliseconds = 0.001f;

    DuellistMind mind = new(new(), 1, 0);
    DuellistConfig? row;
    SFXController? shell;
    Skill? gathered;
    Vector3 aim, middle, rollsTo;
    double rolls, gatherEnds, walks, heroStruck;
    int heroSkill;

    /// <summary>An NPC that fights for the opponent while he waits.</summary>
    internal GActorFight? Helper { get; set; }
    /// <summary>True while the opponent has a shield and can't be hurt.</summary>
    bool IsHidden => mind.Hides(Clocks.ExactReal);

    static double Now => Clocks.ExactReal;
    uint OnServer => PersonalEnemy.GetPersionEnemySID(ServerInstID) is > 0 and var there ? there : ServerInstID;

    void Begin()
    {
        (row, rolls, gatherEnds, walks, heroStruck, heroSkill, gathered) = (null, 0, 0, 0, 0, 0, null);
        mind = new(new(), 1, Now);
        Skill.OnSkillCast += OnHeroSkill;
    }

    void End()
    {
        Skill.OnSkillCast -= OnHeroSkill;
        SFXPlayUtility.Instance.Release(shell);
        (shell, Helper, gathered) = (null, null, null);
    }

    /// <summary>Starts a round.</summary>
    /// <param name="centre">Centre of the arena.</param>
    internal void Fight(DuellistConfig? style, int round, Vector3 centre, int[] learned) =>
        (row, middle, mind) = (style, centre, new(style ?? new(), round, Now, learned));

    void OnHeroSkill(uint who, int skill) { if (who == Data.PlayerId) (heroStruck, heroSkill) = (Now, skill); }

    DuelSight Watch(GActor hero) => new(Now, MathF.Sqrt(MathUtility.DistanceSqrtXZ(Pos, hero.Pos)), AttackHandler.HpPer(this), heroStruck, heroSkill,
        !StatusMgr.Instance.CanMove(OnServer), Helper is { ActorInfo.serverDie: false });

    void Fight()
    {
        SelectTarget = Hero;
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        if (Now < rolls) { Roll(); return; }
        var sight = Watch(hero);
        ShowShell();
        if (mind.Mends(sight) is > 0 and var share) PersonalEnemy.Mend(this, share);
        if (sight.Dazed) { gathered = null; Stand(); return; }
        if (gathered is not null) { if (Now >= gatherEnds) LetGo(hero); return; }
        if (mind.Stands(Now) || mind.Hides(Now)) { Stand(); return; }
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        ActorInfo.moveSpeed = StatusMgr.Instance.Get(OnServer, Slowed) is null ? Speed : Speed / 2;
        if (Choose(sight) is { skillInfo.config: { } skill } chosen) Approach(hero, chosen, skill, sight.Far); else Keep(hero, sight.Far);
    }

    /// <summary>An opponent without a fighting style uses the auto-fight skills of his job.</summary>
    Skill? Choose(in DuelSight sight)
    {
        if (row is null)
        {
            foreach (int id in JobSetup?.HangupSkillList ?? []) if (SkillMgr.Get(id) is { } own && own.IsValid()) return own;
            return NextCommonSkill();
        }
        int next = mind.Choose(sight, id => SkillMgr.Get(id) is { skillInfo.config: not null } one && one.IsValid());
        return next switch { DuellistMind.Nothing => null, DuellistMind.Blow => NextCommonSkill(), _ => SkillMgr.Get(next) };
    }

    void Stand() { if (State == E_ActorState.AutoRun) StopPathFind(); }

    void ShowShell()
    {
        if (IsHidden == shell is not null) return;
        if (shell is null) shell = SFXPlayUtility.Instance.PlayEffectAsync(SkillConfig.Get(ShellSkill)?.BuffEffectID ?? 0, this, 1);
        else
        {
            SFXPlayUtility.Instance.Release(shell);
            shell = null;
        }
    }

    void Approach(GActorFight hero, Skill skill, SkillConfig how, float far)
    {
        float reach = how.AtkDist == 0 ? float.MaxValue : how.AtkDist * 0.5f;
        if (far > reach) { if (mind.Circle == 0) Walk(hero.Pos, reach * Nearer); return; }
        Stand();
        if (MathUtility.ForwardXZ(hero.Pos, Pos) is var towards && towards != default) Forward = destForward = towards;
        aim = how.Tag % 10 == 0 ? AimAhead(how) : hero.Pos;
        double takes = IsBlow(how) ? 0 : Math.Max(mind.Gathers, how.CastTime * Milliseconds);
        if (takes > 0) Gather(skill, takes); else Strike(hero, skill, how, lands: true);
    }

    static bool IsBlow(SkillConfig how) => how.FuncType == 8;

    /// <summary>Starts to charge a skill, and shows on the ground where it will hit.</summary>
    void Gather(Skill skill, double seconds)
    {
        (gathered, gatherEnds, NextAction) = (skill, Now + seconds, GAStaticDefine.Act_Show);
        if (Hero is { } hero) aim = hero.Pos;
        WarnEffectController.Warn(WarnsWith, aim, Zone, (int)(seconds * 1000), skill.id);
    }

    void LetGo(GActorFight hero)
    {
        var skill = gathered!;
        gathered = null;
        Idle();
        Strike(hero, skill, skill.skillInfo.config!, MathUtility.DistanceSqrtXZ(hero.Pos, aim) <= Zone * Zone);
    }

    void Strike(GActorFight hero, Skill skill, SkillConfig how, bool lands)
    {
        lands &= hero.State != E_ActorState.Roll && how.Effect1 != Shields;
        skill.targetPosition = aim;
        if (how.Tag % 10 == NeedsTarget) skill.mainTarget = hero;
        SkillMgr.CastSkill(ServerInstID, skill.id, false);
        Act(how.Skillactmark);
        if (lands) Hurt((GA_Hero)hero, skill, how);
        mind.Used(Now, IsBlow(how) ? DuellistMind.Blow : skill.id, lands);
    }

    const int Shields = 1011;

    /// <summary>The duel runs on this client. A hit that takes the hero's last health isn't reported, so that he doesn't die on the server.</summary>
    void Hurt(GA_Hero hero, Skill skill, SkillConfig how)
    {
        uint damage = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, hero, skill, 0, ref damage, ref kind);
        if (row is not null) damage = (uint)MathF.Ceiling(damage * row.DuelAttack * mind.Harder(AttackHandler.HpPer(this)));
        damage = (uint)Math.Min(damage, hero.ActorInfo.Hp);
        ulong rest = hero.ActorInfo.Hp - damage;
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)hero.ActorType, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = damage, CurHP = rest, RealHurtHP = damage, CurHPEx = hero.ActorInfo.HpEx,
        });
        hero.ActorInfo.SyncServerHp = rest;
        if (rest != 0 && damage != 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = damage });
        if (damage != 0 && skill.skillInfo.effectValue.TryGetValue(Afflicts, out var left))
            StatusMgr.Instance.AddClientBuff(hero.ServerInstID, left.value1, ServerInstID, 0, left.value2);
    }

    /// <summary>Without a usable skill the opponent moves to his preferred distance.</summary>
    void Keep(GActorFight hero, float far)
    {
        float wants = mind.Keeps(Now);
        if (mind.Circle > 0) { if (MathUtility.DistanceSqrtXZ(Pos, middle) > Loose) Walk(middle, 0); else Stand(); }
        else if (far > wants + Loose) Walk(hero.Pos, wants);
        else if (far < wants - TooNear) Walk(Away(hero, wants), 0);
        else if (Now >= walks) Stand();
    }

    /// <summary>Position straight away from the hero. If that is outside the arena, it is towards the arena's centre, past the hero.</summary>
    Vector3 Away(GActorFight hero, float wants)
    {
        var way = MathUtility.ForwardXZ(Pos, hero.Pos);
        if (way == default) way = Vector3.UnitX;
        var goal = hero.Pos + way * wants;
        if (MathUtility.DistanceSqrtXZ(goal, middle) <= CourtRadius * CourtRadius) return goal;
        var inwards = MathUtility.ForwardXZ(middle, hero.Pos);
        return inwards == default ? goal : hero.Pos + inwards * wants;
    }

    const float CourtRadius = 11;

    void Walk(Vector3 goal, float keeps)
    {
        if (Now < walks) return;
        walks = Now + ThinksAgain;
        MoveToPosition(goal, keeps, true);
    }

    /// <summary>Called when the hero uses a skill. Returns true if the opponent rolls away, so that the skill doesn't hit him.</summary>
    internal bool StepsAside(SkillConfig how)
    {
        if (Now < rolls) return true;
        if (IsBlow(how) || !doAILogic || Hero is not { } hero || !mind.RollsFrom(Now)) return false;
        (rolls, gathered) = (Now + RollLasts, null);
        var aside = MathUtility.Rotate90_XZ_CW(MathUtility.ForwardXZ(Pos, hero.Pos)) * (Chance.Int(0, 2) * 2 - 1);
        if (MathUtility.DistanceSqrtXZ(Pos + aside * RollWay, middle) > CourtRadius * CourtRadius) aside = -aside;
        StopPathFind();
        Forward = destForward = aside;
        Act(GAStaticDefine.Act_Roll);
        rollsTo = WalkRay.Blocked(Pos with { Y = 0 }, (Pos + aside * RollWay) with { Y = 0 }, out var edge) ? edge : Pos + aside * RollWay;
        return true;
    }

    void Roll()
    {
        var way = (rollsTo - Pos) with { Y = 0 };
        float step = RollWay / RollLasts * Clocks.Step;
        if (way.Length() > step) Pos = OnGround(Pos + Vector3.Normalize(way) * step);
    }
}
