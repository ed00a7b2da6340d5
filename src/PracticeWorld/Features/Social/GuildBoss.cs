namespace PracticeWorld.Features;

/// <summary>The guild boss. Members start the fight together and defeat it in the guild's own room.</summary>
sealed class GuildBoss : GuildDungeon
{
    const int BossNpcId = 8001, RewardItem = 8005, Level = 60;
    const float Sight = 40, NpcDamageFactor = 0.35f;
    const double SecondsAfterFight = 30, MinSecondsToStart = 12, MinSecondsToFight = 30, SecondsBetweenChecks = 5;
    /// <summary>Where the boss stands. There are no obstacles around it.</summary>
    static readonly (float X, float Y) bossPosition = (34, 22);

    /// <summary>When to look next for bosses to whom nobody has come.</summary>
    double nextCheck;

    protected override int Map => 8001;
    protected override int FirstInstanceId => 1_000_000;
    protected override Place GetGuestPosition(int guest) => new(8001, bossPosition.X - 8 + guest * 4, bossPosition.Y - 6);

    protected override string? GetGuildError(GuildData guild) => guild.IsBossCalled && CanEnter(guild) ? null : "Guild_NoDinner";

    /// <summary>Members can join a fight until its end, but only start it while there is enough time for one.</summary>
    bool CanEnter(GuildData guild) => instances.TryGetValue(guild.Id, out var instance) ? !instance.Over
        : Clocks.Now < guild.BossCalledAt!.Value.AddSeconds(Durations.Before + Durations.Duration - MinSecondsToFight);

    /// <summary>
    /// Called when the boss is called again. The room of the last fight stays open for some seconds, and nobody could enter the next one until then.
    /// </summary>
    internal void CloseLastFight(GuildData guild) { if (instances.GetValueOrDefault(guild.Id) is { Over: true } lastFight) CloseInstance(lastFight); }

    /// <summary>Gives the members some time to come. If only one member is online, the fight begins sooner.</summary>
    protected override void OnInstanceCreated(Instance instance)
    {
        var guild = GetGuild(instance)!;
        double calledAt = Clocks.ExactReal - (Clocks.Now - guild.BossCalledAt!.Value).TotalSeconds;
        bool alone = World.Get<Guilds>().GetOnlineMembers(guild).Count() < 2;
        instance.BeginsAt = Math.Max(Clocks.ExactReal + MinSecondsToStart, alone ? 0 : calledAt + Durations.Before);
        instance.EndsAt = calledAt + Durations.Before + Durations.Duration;
    }

    public override void OnUpdate(double seconds)
    {
        base.OnUpdate(seconds);
        if (Clocks.ExactReal < nextCheck) return;
        nextCheck = Clocks.ExactReal + SecondsBetweenChecks;
        foreach (var guild in World.Get<Guilds>().All)
            if (guild.IsBossCalled && !instances.ContainsKey(guild.Id) && !CanEnter(guild)) World.Get<Guilds>().CancelBoss(guild);
    }

    protected override void OnStarted(Instance instance)
    {
        int level = GetHeroes(instance).Select(static hero => (int)hero.Level).DefaultIfEmpty(Level).Max();
        World.Get<Monsters>().Spawn(
            MonsterScaling.ScaleTo(level, ServerTables<NPCConfig>.Get(BossNpcId)!, 1 + 0.7 * (Math.Max(1, GetHeroes(instance).Count()) - 1)),
            new((ushort)Map, bossPosition.X, bossPosition.Y) { InstanceId = instance.InstanceId });
        SendMission(instance);
    }

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        foreach (var hero in GetHeroes(instance).ToArray())
        {
            World.Get<Monsters>().AttackNearby(hero, Sight);
            foreach (var guest in instance.Guests)
            {
                if (now >= guest.NextActionAt && World.Get<Monsters>().AttackTarget(hero, guest.ObjectId, NpcDamageFactor, guest.Person.Job))
                    guest.NextActionAt = now + Chance.Float(1.2f, 2);
            }
        }
    }

    public override void OnNpcKilled(Hero hero,
        int npc) { if (npc == BossNpcId && GetInstance(hero) is { Over: false } instance) Finish(instance, won: true); }

    protected override void OnTimeOver(Instance instance) => Finish(instance, won: false);

    /// <summary>Ends the fight. Everybody who was in the room gets a reward, also if he is dead. Members who have left get it by mail.</summary>
    void Finish(Instance instance, bool won)
    {
        if (GetGuild(instance) is { } guild)
        {
            World.Get<Guilds>().OnBossFightEnded(guild);
            if (won) World.Get<RedPackets>().CreateForGuild(guild, RedPackets.GuildBossDefeated);
        }
        World.Get<Monsters>().Clear(instance.InstanceId);
        foreach (var hero in World.Accounts.Heroes.Where(one => instance.Visitors.Contains(one.ID)).ToArray())
        {
            bool isThere = hero.IsInWorld && hero.InstanceId == instance.InstanceId;
            if (won && isThere) World.Get<Mail>().GiveOrMail(hero, RewardItem);
            else if (won) World.Get<Mail>().Send(hero, "Family_Boss", [new(RewardItem)]);
            if (won) World.ReportActivity(hero, HeroActivity.DinedWithLandlord);
            if (isThere) SendOutcome(hero, won);
        }
        EndInstance(instance, SecondsAfterFight);
    }

    void SendOutcome(Hero hero, bool won) => hero.SendResult(new()
    {
        ["dataMapID"] = Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0, ["itemInfo"] = ToClientItems(won ? [new(RewardItem)] : []),
    });

    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero) =>
        new() { ["lineID"] = 0, ["step"] = 1, ["npcTotal"] = instance.Over ? 1 : 0 };
}
