using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Dungeons with a rival. Each killed monster counts, and whoever has the higher score is king and gets the king's rewards.
sealed partial class Dungeons
{
    /// <summary>Updates the rival's score once a second.</summary>
    void Contend(Run run, double now)
    {
        if (now < run.Counts) return;
        run.Counts = now + 1;
        run.Rival = (int)((now - run.Begins) * OldBattlefieldPlan.RivalPace);
        Tell(run);
    }

    /// <summary>With equal scores the one who was king stays king.</summary>
    static void Crown(Run run) => run.IsKing = run.Score > run.Rival || run.IsKing && run.Score == run.Rival;

    static void TellField(Run run, Dictionary<string, object> told)
    {
        Crown(run);
        told["score"] = run.Score;
        // Empty, because no NPC has to look like a player here.
        told["robotJob"] = new Dictionary<string, int>();
        if (run.Score + run.Rival == 0) return;
        (told["topName"], told["topScore"]) = run.IsKing ? (run.Hero.Name, run.Score) : (OldBattlefieldPlan.RivalName, run.Rival);
        told["topPlayerID"] = run.IsKing ? (int)run.Hero.ID : OldBattlefieldPlan.RivalId;
    }

    void RewardKing(Run run, Dictionary<string, object> told)
    {
        if (!run.IsKing || ServerTables<FuncConfigConfig>.Get("ElderBattlefieldTopAward") is not { } row) return;
        var gifts = RecordReading.ReadStrict<int[][]>(row.Numerical1);
        told["succItemInfo"] = Array.ConvertAll(gifts, static gift => new Dictionary<string, int> { ["ItemID"] = gift[0], ["Count"] = gift[1] });
        World.Get<Mail>().GiveOrMail(run.Hero, Gift.Of(gifts));
    }
}
