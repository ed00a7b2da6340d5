/// <summary>
/// Boss that the client simulates. Like the server's bosses, it announces its skills: the ground is marked, and after the casting time everybody
/// in the marked area is hit. In between it uses normal attacks.
/// </summary>
public partial class AI_ClientBoss : AI_Npc_200
{
    sealed record AnnouncedSkill(SkillConfig Row, float HitTime, Vector3[] Positions);

    const int DamageEffect = 1010, LineArea = 2, TargetArea = 4, AreaCodeFactor = 1_000_000, FullShare = 10_000, MaxPlaceTries = 40;
    /// <summary>Seconds until the first skill of a fight, between the first uses of two skills, and after each skill.</summary>
    const float FirstSkillDelay = 5, SkillInterval = 5.5f, PauseAfterSkill = 1;
    /// <summary>Share of the hero's full health that a skill of normal strength costs.</summary>
    const float DamageShare = 0.025f;
    const float UnitsPerCell = 0.5f, Tenth = 0.1f, PlaceSpread = 4;

    readonly Dictionary<SkillConfig, float> nextUseTimes = [];
    AnnouncedSkill? currentSkill;
    /// <summary>The skill that the boss announces as soon as he has recovered from the last one, or null.</summary>
    SkillConfig? followUpSkill;
    float stunnedUntil;

    public AI_ClientBoss(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos)
    {
        float nextUseTime = Clocks.Game + FirstSkillDelay;
        foreach (int skill in m_SkillList)
        {
            if (SkillConfig.Get(skill) is not { CastTime: > 0, Effect1: DamageEffect, WarnInfo: >= AreaCodeFactor } row) continue;
            nextUseTimes[row] = nextUseTime;
            nextUseTime += SkillInterval;
        }
    }

    public override void Update()
    {
        if (m_Owner.isTalking || m_Owner.isStopAI || Hero is not { ActorInfo.serverDie: false } hero) { base.Update(); return; }
        if (currentSkill is { } announced) { if (Clocks.Game >= announced.HitTime) ApplySkill(announced, hero); }
        else if (Clocks.Game < stunnedUntil) return;
        else if (!IsUsingSkill() && (followUpSkill ?? ChooseSkill(hero)) is { } next) Prepare(next, hero);
        else base.Update();
    }

    /// <summary>A skill that the boss has announced hits even if he is stunned meanwhile.</summary>
    internal override void UpdateStunned()
    {
        base.UpdateStunned();
        if (currentSkill is { } announced && Clocks.Game >= announced.HitTime && Hero is { ActorInfo.serverDie: false } hero)
            ApplySkill(announced, hero);
    }

    SkillConfig? ChooseSkill(GA_Hero hero)
    {
        float distance = MathF.Sqrt(MathUtility.DistanceSqrtXZ(hero.Pos, m_Owner.Pos)) - Row.ModelRadius;
        var info = m_Owner.ActorInfo;
        // A skill that the boss's script demands needs no cooldown.
        return nextUseTimes.Keys.FirstOrDefault(row => distance <= row.AtkDist * UnitsPerCell && (m_Owner.lockSkillID > 0
            ? row.SkillID == m_Owner.lockSkillID
            : Clocks.Game >= nextUseTimes[row] && (row.XP == 0 || info.RealHp * 100 <= info.RealMaxHp * (ulong)row.XP)));
    }

    static (int Kind, float Size, float Width) GetArea(SkillConfig row)
    {
        int code = row.WarnInfo / AreaCodeFactor;
        return (code / 100, code % 100 * Tenth, code % 10);
    }

    void Prepare(SkillConfig row, GA_Hero hero)
    {
        followUpSkill = null;
        var places = ChoosePlaces(row, hero);
        currentSkill = new(row, Clocks.Game + row.CastTime * Milliseconds, places);
        new DTCB404_tagMCNPCSkillWarn().Done(new()
        {
            ObjID = m_Owner.ServerInstID, NPCID = (uint)Row.NPCID, SkillID = (uint)row.SkillID,
            WarnTime = (ushort)row.CastTime, RemainTime = (ushort)row.CastTime, WarnPosList = Array.ConvertAll(places, ToWarningPosition),
        });
    }

    static HB404_tagMCNPCSkillWarn.tagMCNPCSkillWarnPos ToWarningPosition(Vector3 place)
    {
        var (x, y) = UserInputHandler.ToServerCell(place);
        return new() { PosX = x, PosY = y };
    }

    Vector3[] ChoosePlaces(SkillConfig row, GA_Hero hero)
    {
        var (kind, size, _) = GetArea(row);
        var direction = MathUtility.ForwardXZ(hero.Pos, m_Owner.Pos);
        if (kind == LineArea) return [m_Owner.Pos + (direction == default ? m_Owner.Forward : direction) * size];
        if (kind != TargetArea) return [m_Owner.Pos];
        // The other areas are placed around the hero without overlapping.
        var places = new List<Vector3> { hero.Pos };
        for (int tries = 0; tries < MaxPlaceTries && places.Count < row.UseItemCount; tries++)
        {
            var next = hero.Pos + GetRandomDirection() * Chance.Float(size, PlaceSpread + size);
            if (places.TrueForAll(one => MathUtility.DistanceSqrtXZ(one, next) >= size * size * 4)) places.Add(next);
        }
        return [.. places];
    }

    bool IsHit(AnnouncedSkill announced, GA_Hero hero)
    {
        var (kind, size, width) = GetArea(announced.Row);
        if (kind != LineArea) return Array.Exists(announced.Positions, place => MathUtility.DistanceSqrtXZ(place, hero.Pos) <= size * size);
        var direction = MathUtility.ForwardXZ(announced.Positions[0], m_Owner.Pos);
        return hero.State != E_ActorState.Roll && CollisionUtility.IsPointInRectangle(m_Owner.Pos, direction, width, size, hero.Pos);
    }

    void ApplySkill(AnnouncedSkill announced, GA_Hero hero)
    {
        currentSkill = null;
        stunnedUntil = Clocks.Game + announced.Row.StiffTime * Milliseconds;
        followUpSkill = announced.Row.ExAttr3 > 0 ? SkillConfig.Get(announced.Row.ExAttr3) : null;
        foreach (var other in nextUseTimes.Keys.ToArray()) nextUseTimes[other] = MathF.Max(nextUseTimes[other], stunnedUntil + PauseAfterSkill);
        nextUseTimes[announced.Row] = Clocks.Game + announced.Row.CoolDownTime * Milliseconds;
        bool isHit = IsHit(announced, hero);
        var (x, y) = UserInputHandler.ToServerCell(announced.Positions[0]);
        new DTC0614_tagUseSkillPos().Done(new()
        {
            ObjID = m_Owner.ServerInstID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)announced.Row.SkillID, PosX = x, PosY = y,
            HurtList = isHit ? [ReportDamage(announced.Row, hero)] : [],
        });
        if (isHit) m_Owner.AttackObj(hero.ServerInstID, announced.Row.SkillID);
    }

    /// <summary>Reports the damage to the server. It always leaves the hero some health.</summary>
    static H0614_tagUseSkillPos.tagSkillPosHurtObj ReportDamage(SkillConfig row, GA_Hero hero)
    {
        ulong hp = hero.ActorInfo.RealHp;
        float fullDamage = PlayerDatas.Instance.extersion.MaxHP * DamageShare * row.EffectValue11 / FullShare;
        uint damage = (uint)Math.Min(fullDamage * AttackHandler.GetShieldFactor(hero), hp > 0 ? hp - 1 : 0);
        if (damage > 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = damage });
        return new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = hero.ServerInstID, AttackType = (byte)HurtAttackType.Normal, HurtHP = damage,
            CurHP = (uint)((hp - damage) % GActorInfo.FullHp), CurHPEx = (uint)((hp - damage) / GActorInfo.FullHp),
        };
    }
}
