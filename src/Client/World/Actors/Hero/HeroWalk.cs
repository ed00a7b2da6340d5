/// <summary>Moves the hero the way his player steers, until his running does that by itself.</summary>
[StandIn("the movement of running")]
static class HeroWalk
{
    internal static void Step(GA_Hero hero)
    {
        if (hero.State == E_ActorState.Roll && hero.SkillMgr.CurCastSkill is null or { SkillCompelete: true }) hero.State = E_ActorState.Idle;
        if (hero.State != E_ActorState.CtrlRun || !UserInputHandler.IsMoveValid()) return;
        hero.Pos = GActor.OnGround(Slide(hero.Pos, hero.destForward * (hero.ActorInfo.moveSpeed * Clocks.Step)));
        hero.TurnTo(hero.destForward);
    }

    /// <summary>Along a wall instead of into it.</summary>
    static Vector3 Slide(Vector3 from, Vector3 way)
    {
        if (!WalkRay.Blocked(from, from + way, out _)) return from + way;
        if (!WalkRay.Blocked(from, from + way with { Z = 0 }, out _)) return from + way with { Z = 0 };
        return WalkRay.Blocked(from, from + way with { X = 0 }, out _) ? from : from + way with { X = 0 };
    }
}
