using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Dungeons with a rival. Each killed monster counts. The one with the higher score is king, and the hero gets extra rewards if he is king at the
// end.
sealed partial class Dungeons
{
    /// <summary>Updates the rival's score once a second.</summary>
    void UpdateRival(Run run, double now)
    {
        if (now < run.NextUpdateAt) return;
        run.NextUpdateAt = now + 1;
        run.RivalScore = (int)((now - run.BeginsAt) * OldBattlefieldPlan.RivalPace);
        SendMission(run);
    }

    /// <summary>With equal scores the one who was king stays king.</summary>
    static void UpdateKing(Run run) => run.IsKing = run.Score > run.RivalScore || run.IsKing && run.Score == run.RivalScore;

    static void FillScores(Run run, Dictionary<string, object> dictionary)
    {
        UpdateKing(run);
        dictionary["score"] = run.Score;
        // Empty, because no NPC has to look like a player here.
        dictionary["robotJob"] = new Dictionary<string, int>();
        if (run.Score + run.RivalScore == 0) return;
        (dictionary["topName"], dictionary["topScore"]) = run.IsKing ? (run.Hero.Name, run.Score) : (OldBattlefieldPlan.RivalName, run.RivalScore);
        dictionary["topPlayerID"] = run.IsKing ? (int)run.Hero.ID : OldBattlefieldPlan.RivalId;
    }

    void RewardKing(Run run, Dictionary<string, object> dictionary)
    {
        if (!run.IsKing || ServerTables<FuncConfigConfig>.Get("ElderBattlefieldTopAward") is not { } row) return;
        var gifts = RecordReading.ReadStrict<int[][]>(row.Numerical1);
        dictionary["succItemInfo"] =
            Array.ConvertAll(gifts, static gift => new Dictionary<string, int> { ["ItemID"] = gift[0], ["Count"] = gift[1] });
        World.Get<Mail>().GiveOrMail(run.Hero, Gift.FromItems(gifts));
    }
}
