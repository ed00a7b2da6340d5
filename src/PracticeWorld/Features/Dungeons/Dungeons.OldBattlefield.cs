using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Dungeons with a rival. Each killed monster counts. The one with the higher score is king, and the hero gets extra rewards if he is king at the
// end.
sealed partial class Dungeons
{
    const byte RivalJob = 1;
    const ushort RivalMillisecondsPerCell = 100;
    /// <summary>In cells.</summary>
    const float RivalArrivalDistance = 12, RivalAttackDistance = 4;
    /// <summary>A banner shows each fifth kill in a row. A row ends when the hero kills nothing for some seconds.</summary>
    const int KillsPerBanner = 5;
    const double SecondsBetweenKills = 15;

    /// <summary>Updates the rival once a second.</summary>
    void UpdateRival(Run run, double now)
    {
        if (now < run.NextUpdateAt) return;
        run.NextUpdateAt = now + 1;
        run.RivalScore = (int)((now - run.BeginsAt) * OldBattlefieldPlan.RivalPace);
        SendMission(run);
        if (run.RivalPosition is not null || run.IsKing) MoveRival(run);
    }

    /// <summary>The rival comes when the hero takes the lead. He strikes the same soldiers, but his hits do nearly no damage.</summary>
    void MoveRival(Run run)
    {
        var (hero, monsters) = (run.Hero, World.Get<Monsters>());
        if (run.RivalPosition is not { } position)
        {
            run.RivalPosition = position = Place.Of(hero).RandomNear(RivalArrivalDistance);
            var rival = PlayerDirectory.Describe(OldBattlefieldPlan.RivalId, OldBattlefieldPlan.RivalName, RivalJob, hero.Level, isOnline: true);
            hero.Send(NearbyPlayers.CreatePlayerRecord(rival.ID, rival.Name, rival.Job, rival.Level, rival.Power, RivalMillisecondsPerCell, position,
                GroupDungeon.DefaultEquipment(RivalJob)));
            Notices.Send(hero, "AncientBattlefield_8", OldBattlefieldPlan.RivalName);
            return;
        }
        var fight = monsters.GetTargetPosition(hero) ?? Place.Of(hero);
        if (position.DistanceTo(fight) <= RivalAttackDistance)
        {
            monsters.AttackTarget(hero, OldBattlefieldPlan.RivalId, share: 0, RivalJob);
            return;
        }
        run.RivalPosition = fight.RandomNear(RivalAttackDistance / 2);
        hero.Send(NearbyPlayers.CreateMoveRecord(OldBattlefieldPlan.RivalId, RivalMillisecondsPerCell, position, run.RivalPosition.Value));
    }

    static void CountKillInRow(Run run)
    {
        double now = Clocks.ExactReal;
        run.KillsInRow = now - run.LastKillAt <= SecondsBetweenKills ? run.KillsInRow + 1 : 1;
        run.LastKillAt = now;
        if (run.KillsInRow % KillsPerBanner == 0) Notices.Send(run.Hero, "Battlefield_KillsInRow", $"{run.KillsInRow}");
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
        dictionary["enemyID"] = run.IsKing ? OldBattlefieldPlan.RivalId : 0;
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
