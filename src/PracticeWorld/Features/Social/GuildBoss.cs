namespace PracticeWorld.Features;

/// <summary>The Landlord eats, counts the chairs, and wants to know whether the guild still holds its house.</summary>
sealed class GuildBoss : GuildDungeon
{
    const int Landlord = 8001, Deposit = 8005, Level = 60;
    const float Sight = 40, Share = 0.35f;
    const double Stays = 30, Soon = 12;
    /// <summary>The lawn, free for seven metres around.</summary>
    static readonly (float X, float Y) lawn = (34, 22);

    protected override int Map => 8001;
    protected override int FirstHall => 1_000_000;
    protected override Place PlaceOf(int guest) => new(8001, lawn.X - 8 + guest * 4, lawn.Y - 6);

    protected override string? Closed(GuildData house) => house is { DinnerCalled: not null, DinnerOver: null } ? null : "Guild_NoDinner";

    /// <summary>He gives them a minute to come; if nobody else is awake, they needn't wait.</summary>
    protected override void Prepare(Instance meeting)
    {
        var house = HouseOf(meeting)!;
        double called = Clocks.ExactReal - (Clocks.Device - house.DinnerCalled!.Value).TotalSeconds;
        bool alone = World.Get<Guilds>().Here(house).Count() < 2;
        meeting.Begins = Math.Max(Clocks.ExactReal + Soon, alone ? 0 : called + Times.Before);
        meeting.Ends = called + Times.Before + Times.Lasts;
    }

    protected override void Begin(Instance meeting)
    {
        int level = In(meeting).Select(static hero => (int)hero.Level).DefaultIfEmpty(Level).Max();
        World.Get<Monsters>().Put(MonsterScaling.To(level, ServerTables<NPCConfig>.Get(Landlord)!, 1 + 0.7 * (Math.Max(1, In(meeting).Count()) - 1)),
            new((ushort)Map, lawn.X, lawn.Y) { Hall = meeting.Hall });
        Tell(meeting);
    }

    protected override void Goes(Instance meeting, double now)
    {
        foreach (var hero in In(meeting).ToArray())
        {
            World.Get<Monsters>().Wake(hero, Sight);
            foreach (var guest in meeting.Guests)
            {
                if (now >= guest.Acts && World.Get<Monsters>().Help(hero, guest.Object, Share)) guest.Acts = now + Chance.Float(1.2f, 2);
            }
        }
    }

    public override void Felled(Hero hero, int npc) { if (npc == Landlord && Of(hero) is { Over: false } meeting) Finish(meeting, won: true); }

    protected override void RunsOut(Instance meeting) => Finish(meeting, won: false);

    /// <summary>Everybody who was in the room gets a share, standing or not; who has gone gets it by letter.</summary>
    void Finish(Instance meeting, bool won)
    {
        if (HouseOf(meeting) is { } house)
        {
            World.Get<Guilds>().DinnerEnds(house);
            if (won) World.Get<RedPackets>().ForGuild(house, RedPackets.Dined);
        }
        World.Get<Monsters>().Clear(meeting.Hall);
        foreach (var hero in World.Accounts.Heroes.Where(one => meeting.Came.Contains(one.ID)).ToArray())
        {
            bool there = hero.InWorld && hero.Hall == meeting.Hall;
            if (won && there) World.Get<Mail>().Hand(hero, Deposit);
            else if (won) World.Get<Mail>().Send(hero, "Family_Boss", [new(Deposit)], $"{Guilds.Dishes}");
            if (won) World.Did(hero, HeroActivity.DinedWithLandlord);
            if (there) TellOutcome(hero, won);
        }
        End(meeting, Stays);
    }

    void TellOutcome(Hero hero, bool won) => hero.TellEnd(new()
    {
        ["dataMapID"] = Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0, ["itemInfo"] = Things(won ? [new(Deposit)] : []),
    });

    protected override Dictionary<string, object> Told(Instance meeting, Hero hero) =>
        new() { ["lineID"] = 0, ["step"] = 1, ["npcTotal"] = meeting.Over ? 1 : 0 };
}
