using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The next fight after a victory: the next floor of a house or tower, or the next boss. It costs no new visit.
sealed partial class Dungeons
{
    const double SecondsBetweenFights = 3;

    DungeonPlan? GetNextPlan(Run run) => run.Plan.GetNextPlan(World, run.Hero, run.Won);

    /// <summary>True if the hero has won a floor and can go on to the next one. The player may take his time to decide.</summary>
    bool IsNextFloorOpen(Run run) => run.Won && (run.Plan is TowerFloor || run.Plan.RoomCentre is not null) && GetNextPlan(run) is not null;

    void StartNextFight(Run run, CA508_tagCMDoFBAction request)
    {
        if (GetNextPlan(run) is not { } next || !next.IsRequestedBy(request) || FindConfig(next.Map, next.Line) is not { } row) return;
        // The hero may have died together with the last boss.
        if (World.Get<HeroHealth>().IsDead(run.Hero)) World.Get<HeroHealth>().Revive(run.Hero);
        if (next.NextFightIsHere)
        {
            World.Get<Monsters>().Clear(run.InstanceId);
            var fight = runs[run.Hero.ID] = new(next, run.InstanceId, run.Hero);
            run.Hero.SendCountdown(DungeonCoolDownType.LeaveMap, 0);
            StartCountdown(run.Hero, SecondsBetweenFights);
            SendMission(fight);
            return;
        }
        // The hero has already got his reward for the visit, so it isn't refunded any more.
        Begin(run.Hero, next with { CostsVisit = false, RefundsVisit = false }, row);
        if (next.RoomCentre is null) return;
        runs[run.Hero.ID].FloorRewards = run.FloorRewards;
        // All floors are in one scene. This value tells the client on which one the hero is.
        run.Hero.SendValue(PlayerDataType.ExAttr3, (uint)next.Line);
    }
}
