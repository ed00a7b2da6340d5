using PracticeWorld.Dungeons;
using Vexal.UI;

namespace PracticeWorld.Features;

// The house with floors to choose: whoever has won one with the best grade, and is strong enough, goes up to the next without a new visit.
sealed partial class Dungeons
{
    const byte GoesUp = 1, CountsNextFloor = 6;
    const int BestGrade = 5, DoorOfRoom = 3;
    const double BasketWaits = 10, Percent = 100;

    bool MayClimb(Hero hero, DungeonPlan plan) => plan.Room is null || plan.Line == 0
        || Of(hero).Grades.GetValueOrDefault(plan.Map * 10 + plan.Line - 1) == BestGrade
        && Rules<DungeonHelpBattleConfig>.All.FirstOrDefault(row => row.DataMapID == plan.Map && row.LineID == plan.Line) is { } asks
        && World.Get<Life>().StrengthOf(hero).Power >= asks.RobotFightPower;

    DungeonPlan? NextFloor(Run run) => run is { Won: true, Plan.Room: not null }
        ? Array.Find(DungeonPlan.All, plan => plan.Map == run.Plan.Map && plan.Line == run.Plan.Line + 1 && MayClimb(run.Hero, plan)) : null;

    void GoUp(Run run, uint line)
    {
        if (NextFloor(run) is not { } next || next.Line != line || Row(next.Map, next.Line) is not { } row) return;
        Begin(run.Hero, next, row);
        runs[run.Hero.ID].Found = run.Found;
        // The scene stays: this is how his client knows that he stands on another floor.
        run.Hero.Refresh(PlayerDataType.ExAttr3, line);
    }

    /// <summary>In the hall of treasures the next lodger comes to the same room.</summary>
    void KnockNextDoor(Run run)
    {
        if (!run.Won || Treasures.LodgerOf(run.Hero, run.Plan.Line) is not (> 0 and var lodger) || Row(run.Plan.Map, run.Plan.Line) is not { } row) return;
        Begin(run.Hero, run.Plan with { Waves = [run.Plan.Waves[0] with { Who = [(lodger, 1)] }] }, row);
    }

    static IEnumerable<KeyValuePair<int, int>> FloorGives(DungeonPlan plan, int grade)
    {
        if (Rules<WHYJRewardConfig>.Get(plan.Line + 1) is not { } row) return [];
        var rates = Rules<DungeonOpenTimeConfig>.Get(plan.Map)?.RewardRate ?? [];
        double rate = Math.Round(rates.ElementAtOrDefault(BestGrade - grade) / Percent, 1);
        return row.Reward.Zip(row.Quantity, (item, count) => KeyValuePair.Create(item, (int)Math.Round(count * rate)));
    }

    /// <summary>Windows on the way up leave it out, so the last one tells all of it.</summary>
    static Dictionary<string, int>[] SoFar(Run run, Dictionary<string, int>[] gifts) =>
        run.Found = Things(run.Found.Concat(gifts).Select(static gift => KeyValuePair.Create(gift["ItemID"], gift["Count"])));

    void GiveForTheFirstTime(Run run, Dictionary<string, object> told)
    {
        if (run.Plan.Gift == 0 || Of(run.Hero).Grades.GetValueOrDefault(run.Plan.Map * 10 + run.Plan.Line) > 0) return;
        told["firstPassItem"] = Things([new(run.Plan.Gift, 1)]);
        World.Get<Post>().Hand(run.Hero, run.Plan.Gift);
    }
}
