namespace PracticeWorld.Features;

// The demon king on the cross-server. He can't be hurt while he sits in his chair. He follows heroes who move away, and returns to the chair
// after a while.
sealed partial class CrossServerHazyRegion : IBossFight
{
    const int King = 15234, Chair = 15237;
    const uint ChairId = 3_980_001;
    /// <summary>
    /// Distances in server cells: to the chair at which he counts as standing, to the chair at which he sits down, and half the width of the way
    /// back that a hero can block.
    /// </summary>
    const float IsUp = 10, Sits = 4, InHisWay = 6;
    const double Long = 600, Tired = 14, Walks = 3;

    static readonly Place chair = At(MapIds.KingsHallCrossServer, 60, 90);

    readonly Dictionary<uint, uint> hurts = [];
    double tired;

    Monsters Beasts => World.Get<Monsters>();
    Statuses Statuses => World.Get<Statuses>();
    Monsters.Monster? Sunday => Beasts.FindBoss(King, chair.InstanceId) is { Alive: true } king ? king : null;

    void MeetKing(Hero hero)
    {
        hero.Send(new H0406_tagNPCAppear { ObjID = ChairId, NPCID = Chair, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = chair.CellX, PosY = chair.CellY,
            Speed = 500 });
        if (Sunday is { } there) Statuses.Show(hero, there.ID);
        else if (ServerTables<NPCConfig>.Get(King) is { } row)
        {
            hurts.Clear();
            SitDown(Beasts.SpawnFor(MonsterScaling.ScaleTo(hero.Level, row, 1.5), chair with { Y = chair.Y - 2 }, this));
        }
        TellKing(hero);
    }

    void SitDown(Monsters.Monster king) => Statuses.Add(king.ID, GameObjType.gotNPC, (ushort)MapIds.KingsHallCrossServer, Statuses.NotYet, Long);

    void Reign(double now)
    {
        if (Sunday is not { } king) return;
        if (!In(MapIds.KingsHallCrossServer).Any()) { Beasts.Clear(chair.InstanceId); return; }
        var (sitting, away) = (Statuses.Has(king.ID, Statuses.NotYet), king.At.DistanceTo(chair));
        if (sitting && away > IsUp)
        {
            Statuses.Remove(king.ID, Statuses.NotYet);
            tired = now + Tired;
            TellAll("Mist_Now_15234");
        }
        else if (!sitting && away <= Sits)
        {
            SitDown(king);
            TellAll("Mist_Sits_15234");
        }
        else if (!sitting && now >= tired && king.PreparedSkill is null) GoBack(king, now);
    }

    /// <summary>Sends the king back to his chair. If a hero stands in the way, he tries again later.</summary>
    void GoBack(Monsters.Monster king, double now)
    {
        tired = now + Tired;
        if (In(MapIds.KingsHallCrossServer).Any(hero => king.At.IsInLane(chair, king.At.DistanceTo(chair), InHisWay, Place.Of(hero)))) return;
        king.Thinks = now + Walks;
        Beasts.Go(king, chair);
    }

    void TellAll(string notice)
    {
        foreach (var hero in In(MapIds.KingsHallCrossServer))
        {
            Notices.Send(hero, notice);
            TellKing(hero);
        }
    }

    void TellKing(Hero hero)
    {
        bool up = Sunday is { } king && !Statuses.Has(king.ID, Statuses.NotYet);
        var counted = new Dictionary<string, int> { ["NPCID"] = King, ["killCnt"] = 0 };
        hero.SendMission(new() { ["lineID"] = 0, ["step"] = up ? 2 : 1, ["npc"] = new[] { counted } });
    }

    public float GetDamageFactor(Hero hero) => 1;
    public void OnDamaged(uint who, uint damage) => hurts[who] = hurts.GetValueOrDefault(who) + damage;

    /// <summary>Everybody in the room gets the reward. The hero who did the most damage is shown as the winner.</summary>
    public void OnKilled(Hero last)
    {
        uint first = hurts.Count == 0 ? last.ID : hurts.MaxBy(static one => one.Value).Key;
        var owner = World.Heroes.FirstOrDefault(hero => hero.ID == first) ?? last;
        foreach (var hero in In(MapIds.KingsHallCrossServer).ToArray())
            if (IsIn(hero, out var stay) && !stay.Over) End(hero, stay, won: true, owner.Name);
    }
}
