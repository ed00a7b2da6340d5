using Vexal.UI;

/// <summary>A monster prepares a strong skill. If this client simulates the monster, the skill follows at the end of the animation.</summary>
public partial class Warn_300 : SMB_Base
{
    const int LaneLengthEffect = 2100;
    const float Half = 0.5f, DefaultLength = 7.5f, LaneWidth = 4;
    const int FirstCircleWarning = 100_000_000, FirstLaneWarning = 201_000_000, LastCircleWarning = 199_999_999;

    /// <summary>Id of the skill that follows; -1 for none.</summary>
    public int nextSkillID = -1;

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) => actor.SetAnimatorSpeed(1);

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GA_NpcClientFightNorm npc || state.Time <= 1 || nextSkillID == -1 || npc.SkillMgr.Get(nextSkillID) is not { } skill) return;
        float length = DefaultLength;
        if (skill.skillInfo.effectValue.TryGetValue(LaneLengthEffect, out var laneLength))
        {
            length = laneLength.value1 * Half;
            var goal = npc.Pos + npc.Forward * length;
            CollisionUtility.NM_RayCast(npc.Pos, goal, ref goal);
            skill.targetPosition = goal with { Y = npc.Pos.Y };
        }
        if (skill.skillInfo.config is { Skillactmark: not 0 } row) UseSkill(npc, skill, row, length);
        skill.SkillPreparing = false;
    }

    static void UseSkill(GA_NpcClientFightNorm npc, Skill skill, SkillConfig row, float length)
    {
        npc.SetAnimatorSpeed(1);
        npc.NextAction = row.Skillactmark;
        npc.SkillMgr.CastSkill(npc.ServerInstID, skill.id, true);
        if (PlayerDatas.Instance.hero is not { } hero || !IsHeroHit(npc, hero, row, length)) return;
        uint value = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(npc, hero, skill, 0, ref value, ref kind);
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = value, CurHP = hero.ActorInfo.Hp,
        });
    }

    /// <summary>By rolling the hero avoids skills in a lane, but not those in a circle.</summary>
    static bool IsHeroHit(GActor npc, GA_Hero hero, SkillConfig row, float length) => row.WarnInfo switch
    {
        >= FirstLaneWarning => hero.State != E_ActorState.Roll
            && CollisionUtility.IsPointInRectangle(npc.Pos, npc.Forward, LaneWidth, length, hero.Pos),
        >= FirstCircleWarning and <= LastCircleWarning => MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) < (float)row.AtkDist * row.AtkDist,
        _ => false,
    };
}
