/// <summary>
/// Boss that the client simulates. Like the server's bosses, it announces its skills: the ground is marked, and after the casting time everybody
/// in the marked area is hit. In between it uses normal attacks.
/// </summary>
public partial class AI_ClientBoss : AI_Npc_200
{
    sealed record Move(SkillConfig Row, float Lands, Vector3[] Places);

    const int Damage = 1010, Lane = 2, UnderFoe = 4, Shape = 1_000_000, Whole = 10_000, Tries = 40;
    /// <summary>Seconds until the first skill of a fight, between the first uses of two skills, and after each skill.</summary>
    const float FirstRest = 5, NextRest = 5.5f, AfterAnother = 1;
    /// <summary>Share of the hero's full health that a skill of normal strength costs.</summary>
    const float OfHealth = 0.025f;
    const float Cells = 0.5f, Tenth = 0.1f, Around = 4;

    readonly Dictionary<SkillConfig, float> rests = [];
    Move? coming;
    float stands;

    public AI_ClientBoss(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos)
    {
        float rest = Clocks.Game + FirstRest;
        foreach (int skill in m_SkillList)
        {
            if (SkillConfig.Get(skill) is not { CastTime: > 0, Effect1: Damage, WarnInfo: >= Shape } row) continue;
            rests[row] = rest;
            rest += NextRest;
        }
    }

    public override void Update()
    {
        if (m_Owner.isTalking || m_Owner.isStopAI || Hero is not { ActorInfo.serverDie: false } hero) { base.Update(); return; }
        if (coming is { } move) { if (Clocks.Game >= move.Lands) Land(move, hero); }
        else if (Clocks.Game < stands) return;
        else if (!IsStriking() && Ready(hero) is { } next) Prepare(next, hero);
        else base.Update();
    }

    SkillConfig? Ready(GA_Hero hero)
    {
        float far = MathF.Sqrt(MathUtility.DistanceSqrtXZ(hero.Pos, m_Owner.Pos)) - Row.ModelRadius;
        var info = m_Owner.ActorInfo;
        return rests.Keys.FirstOrDefault(row => Clocks.Game >= rests[row] && far <= row.AtkDist * Cells
            && (row.XP == 0 || info.RealHp * 100 <= info.RealMaxHp * (ulong)row.XP));
    }

    static (int Kind, float Size, float Width) AreaOf(SkillConfig row)
    {
        int code = row.WarnInfo / Shape;
        return (code / 100, code % 100 * Tenth, code % 10);
    }

    void Prepare(SkillConfig row, GA_Hero hero)
    {
        var places = PlacesOf(row, hero);
        coming = new(row, Clocks.Game + row.CastTime * Milliseconds, places);
        new DTCB404_tagMCNPCSkillWarn().Done(new()
        {
            ObjID = m_Owner.ServerInstID, NPCID = (uint)Row.NPCID, SkillID = (uint)row.SkillID,
            WarnTime = (ushort)row.CastTime, RemainTime = (ushort)row.CastTime, WarnPosList = Array.ConvertAll(places, Warned),
        });
    }

    static HB404_tagMCNPCSkillWarn.tagMCNPCSkillWarnPos Warned(Vector3 place)
    {
        var (x, y) = UserInputHandler.ToServerCell(place);
        return new() { PosX = x, PosY = y };
    }

    Vector3[] PlacesOf(SkillConfig row, GA_Hero hero)
    {
        var (kind, size, _) = AreaOf(row);
        var way = MathUtility.ForwardXZ(hero.Pos, m_Owner.Pos);
        if (kind == Lane) return [m_Owner.Pos + (way == default ? m_Owner.Forward : way) * size];
        if (kind != UnderFoe) return [m_Owner.Pos];
        // The other areas are placed around the hero without overlapping.
        var places = new List<Vector3> { hero.Pos };
        for (int tries = 0; tries < Tries && places.Count < row.UseItemCount; tries++)
        {
            var next = hero.Pos + AnyWay() * Chance.Float(size, Around + size);
            if (places.TrueForAll(one => MathUtility.DistanceSqrtXZ(one, next) >= size * size * 4)) places.Add(next);
        }
        return [.. places];
    }

    bool Catches(Move move, GA_Hero hero)
    {
        var (kind, size, width) = AreaOf(move.Row);
        if (kind != Lane) return Array.Exists(move.Places, place => MathUtility.DistanceSqrtXZ(place, hero.Pos) <= size * size);
        var way = MathUtility.ForwardXZ(move.Places[0], m_Owner.Pos);
        return hero.State != E_ActorState.Roll && CollisionUtility.IsPointInRectangle(m_Owner.Pos, way, width, size, hero.Pos);
    }

    void Land(Move move, GA_Hero hero)
    {
        coming = null;
        stands = Clocks.Game + move.Row.StiffTime * Milliseconds;
        foreach (var other in rests.Keys.ToArray()) rests[other] = MathF.Max(rests[other], stands + AfterAnother);
        rests[move.Row] = Clocks.Game + move.Row.CoolDownTime * Milliseconds;
        bool hits = Catches(move, hero);
        var (x, y) = UserInputHandler.ToServerCell(move.Places[0]);
        new DTC0614_tagUseSkillPos().Done(new()
        {
            ObjID = m_Owner.ServerInstID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)move.Row.SkillID, PosX = x, PosY = y,
            HurtList = hits ? [Hurt(move.Row, hero)] : [],
        });
        if (hits) m_Owner.AttackObj(hero.ServerInstID, move.Row.SkillID);
    }

    /// <summary>Reports the damage to the server. It always leaves the hero some health.</summary>
    static H0614_tagUseSkillPos.tagSkillPosHurtObj Hurt(SkillConfig row, GA_Hero hero)
    {
        ulong left = hero.ActorInfo.RealHp;
        uint cost = (uint)Math.Min(PlayerDatas.Instance.extersion.MaxHP * OfHealth * row.EffectValue11 / Whole, left > 0 ? left - 1 : 0);
        if (cost > 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = cost });
        return new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = hero.ServerInstID, AttackType = (byte)HurtAttackType.Normal, HurtHP = cost,
            CurHP = (uint)((left - cost) % GActorInfo.FullHp), CurHPEx = (uint)((left - cost) / GActorInfo.FullHp),
        };
    }
}
