namespace PracticeWorld.Features;

/// <summary>Red packets of a festival: one from the village each evening, and one for each task that a player completes.</summary>
sealed class FestivalRedPackets() : Campaign(Operation.FestivalRedpack, FromLevel)
{
    const int FromLevel = 10;

    /// <summary>The date of the last packet from the village.</summary>
    sealed class LastPacket { public DateTime Last; }
    sealed class LastReset { public DateTime Feast; }

    static string[] KindsOf(CampaignDays span) => span.GetOption("letters")?.Split('|') ?? [];
    RedPackConfig? Tonights => CurrentRun is { IsOn: true } days && KindsOf(days).ElementAtOrDefault(days.Day) is { } id ? ServerTables<RedPackConfig>.Get(id) : null;

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAC11_tagGCFeastRedPacketInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV,
        RedPacketDayList = [.. KindsOf(span).Select(static id => new HAC11_tagGCFeastRedPacketInfo.tagGCFeastRedPacketDay { RedPacketIDList = [Numbers.ReadOr<ushort>(id)] })],
    };

    public override void OnLogin(Hero hero) => Renew(hero);
    public override void OnNewDay(Hero hero) => Renew(hero);

    /// <summary>Resets the tasks at the start of each festival.</summary>
    void Renew(Hero hero)
    {
        if (!IsOnFor(hero) || hero.Saved<LastReset>().Feast == CurrentRun.First) return;
        hero.Saved<LastReset>().Feast = CurrentRun.First!.Value;
        World.Get<Achievements>().Renew(hero, ServerTables<FestivalRedpackTaskConfig>.All.SelectMany(static row => row.achievements));
    }

    /// <summary>Festival tasks count only on their own day.</summary>
    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what) { if (IsOnFor(hero)) World.Get<Achievements>().CountsAt(hero, deed, times, CurrentRun.Day + 1); }

    public override void OnUpdate(double seconds)
    {
        if (World.Saved<LastPacket>() is var evenings && !ClockChanges.IsNewDay(evenings.Last, Clocks.Device.Date)) return;
        if (Tonights is not { } kind || Clocks.Device.TimeOfDay < kind.OpenTime.TimeOfDay) return;
        evenings.Last = Clocks.Device.Date;
        World.Get<RedPackets>().OfPlace(kind, kind.content);
    }
}
