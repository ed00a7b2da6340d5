namespace PracticeWorld.Features;

/// <summary>Red packets of a festival: one from the village each evening, and one for each task that a player completes.</summary>
sealed class FestivalRedPackets() : Campaign(Operation.FestivalRedpack, MinLevel)
{
    const int MinLevel = 10;

    /// <summary>The date of the last packet from the village.</summary>
    sealed class LastPacket { public DateTime Last; }
    sealed class LastReset { public DateTime Feast; }

    static string[] GetPacketIds(CampaignDays span) => span.GetOption("letters")?.Split('|') ?? [];
    RedPackConfig? TodaysPacket =>
        CurrentRun is { IsOn: true } days && GetPacketIds(days).ElementAtOrDefault(days.Day) is { } id ? ServerTables<RedPackConfig>.Get(id) : null;

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAC11_tagGCFeastRedPacketInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV,
        RedPacketDayList = [.. GetPacketIds(span)
            .Select(static id => new HAC11_tagGCFeastRedPacketInfo.tagGCFeastRedPacketDay { RedPacketIDList = [Numbers.ReadOr<ushort>(id)] })],
    };

    public override void OnLogin(Hero hero) => ResetTasks(hero);
    public override void OnNewDay(Hero hero) => ResetTasks(hero);

    /// <summary>Resets the tasks at the start of each festival.</summary>
    void ResetTasks(Hero hero)
    {
        if (!IsOnFor(hero) || hero.Saved<LastReset>().Feast == CurrentRun.First) return;
        hero.Saved<LastReset>().Feast = CurrentRun.First!.Value;
        World.Get<Achievements>().ResetAchievements(hero, ServerTables<FestivalRedpackTaskConfig>.All.SelectMany(static row => row.achievements));
    }

    /// <summary>Festival tasks count only on their own day.</summary>
    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (IsOnFor(hero)) World.Get<Achievements>().CountForFestivalDay(hero, activity, times, CurrentRun.Day + 1);
    }

    public override void OnUpdate(double seconds)
    {
        if (World.Saved<LastPacket>() is var lastPacket && !ClockChanges.IsNewDay(lastPacket.Last, Clocks.Now.Date)) return;
        if (TodaysPacket is not { } kind || Clocks.Now.TimeOfDay < kind.OpenTime.TimeOfDay) return;
        lastPacket.Last = Clocks.Now.Date;
        World.Get<RedPackets>().GiveFromVillage(kind, kind.content);
    }
}
