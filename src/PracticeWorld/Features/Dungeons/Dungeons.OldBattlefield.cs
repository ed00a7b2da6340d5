using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Where heroes contend, everybody who is laid to rest counts. Whoever has the highest score is king, and has the king's gifts in the end.
sealed partial class Dungeons
{
    /// <summary>Once a second, for the other one does not rest.</summary>
    void Contend(Run run, double now)
    {
        if (now < run.Counts) return;
        run.Counts = now + 1;
        run.Rival = (int)((now - run.Begins) * OldBattlefieldPlan.RivalPace);
        Tell(run);
    }

    /// <summary>Who comes first to a score keeps his title until somebody has more.</summary>
    static void Crown(Run run) => run.IsKing = run.Score > run.Rival || run.IsKing && run.Score == run.Rival;

    static void TellField(Run run, Dictionary<string, object> told)
    {
        Crown(run);
        told["score"] = run.Score;
        // All who stand there look like what they are.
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
