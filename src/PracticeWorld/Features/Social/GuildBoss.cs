namespace PracticeWorld.Features;

/// <summary>The guild boss. Members start the fight together and defeat it in the guild's own room.</summary>
sealed class GuildBoss : GuildDungeon
{
    const int Landlord = 8001, Deposit = 8005, Level = 60;
    const float Sight = 40, Share = 0.35f;
    const double Stays = 30, Soon = 12;
    /// <summary>Where the boss stands. There are no obstacles around it.</summary>
    static readonly (float X, float Y) lawn = (34, 22);

    protected override int Map => 8001;
    protected override int FirstInstanceId => 1_000_000;
    protected override Place GetGuestPosition(int guest) => new(8001, lawn.X - 8 + guest * 4, lawn.Y - 6);

    protected override string? Closed(GuildData house) => house is { DinnerCalled: not null, DinnerOver: null } ? null : "Guild_NoDinner";

    /// <summary>Gives the members some time to come. If only one member is online, the fight begins sooner.</summary>
    protected override void OnInstanceCreated(Instance meeting)
    {
        var house = HouseOf(meeting)!;
        double called = Clocks.ExactReal - (Clocks.Device - house.DinnerCalled!.Value).TotalSeconds;
        bool alone = World.Get<Guilds>().Here(house).Count() < 2;
        meeting.Begins = Math.Max(Clocks.ExactReal + Soon, alone ? 0 : called + Durations.Before);
        meeting.Ends = called + Durations.Before + Durations.Lasts;
    }

    protected override void OnStarted(Instance meeting)
    {
        int level = HeroesIn(meeting).Select(static hero => (int)hero.Level).DefaultIfEmpty(Level).Max();
        World.Get<Monsters>().Spawn(MonsterScaling.ScaleTo(level, ServerTables<NPCConfig>.Get(Landlord)!, 1 + 0.7 * (Math.Max(1, HeroesIn(meeting).Count()) - 1)),
            new((ushort)Map, lawn.X, lawn.Y) { InstanceId = meeting.InstanceId });
        SendMission(meeting);
    }

    protected override void OnInstanceUpdate(Instance meeting, double now)
    {
        foreach (var hero in HeroesIn(meeting).ToArray())
        {
            World.Get<Monsters>().Wake(hero, Sight);
            foreach (var guest in meeting.Guests)
            {
                if (now >= guest.Acts && World.Get<Monsters>().AttackTarget(hero, guest.Object, Share)) guest.Acts = now + Chance.Float(1.2f, 2);
            }
        }
    }

    public override void OnNpcKilled(Hero hero, int npc) { if (npc == Landlord && InstanceOf(hero) is { Over: false } meeting) Finish(meeting, won: true); }

    protected override void OnTimeOver(Instance meeting) => Finish(meeting, won: false);

    /// <summary>Ends the fight. Everybody who was in the room gets a reward, also if he is dead. Members who have left get it by mail.</summary>
    void Finish(Instance meeting, bool won)
    {
        if (HouseOf(meeting) is { } house)
        {
            World.Get<Guilds>().DinnerEnds(house);
            if (won) World.Get<RedPackets>().ForGuild(house, RedPackets.Dined);
        }
        World.Get<Monsters>().Clear(meeting.InstanceId);
        foreach (var hero in World.Accounts.Heroes.Where(one => meeting.Visitors.Contains(one.ID)).ToArray())
        {
            bool there = hero.IsInWorld && hero.InstanceId == meeting.InstanceId;
            if (won && there) World.Get<Mail>().GiveOrMail(hero, Deposit);
            else if (won) World.Get<Mail>().Send(hero, "Family_Boss", [new(Deposit)], $"{Guilds.Dishes}");
            if (won) World.ReportActivity(hero, HeroActivity.DinedWithLandlord);
            if (there) TellOutcome(hero, won);
        }
        EndInstance(meeting, Stays);
    }

    void TellOutcome(Hero hero, bool won) => hero.SendResult(new()
    {
        ["dataMapID"] = Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0, ["itemInfo"] = ToClientItems(won ? [new(Deposit)] : []),
    });

    protected override Dictionary<string, object> GetMissionData(Instance meeting, Hero hero) =>
        new() { ["lineID"] = 0, ["step"] = 1, ["npcTotal"] = meeting.Over ? 1 : 0 };
}
