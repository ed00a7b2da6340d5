using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The ice vein. Its stars count for one day. The first run through each gallery is free, and so is the first sweep.
sealed partial class Dungeons
{
    const int GalleryCount = 3, MaxStars = 3;
    const byte StarRewardType = 19;
    static uint ExtraRunPrice => (uint)ServerTables.Number("IceLodeCfg");
    static uint ExtraSweepPrice => (uint)ServerTables.Number("IceLodeCfg", 3);

    /// <summary>The hero's level at the start of the day, the star rewards that he has claimed (as bits), and whether he has swept today.</summary>
    sealed class IceVeinProgress
    {
        public DateTime Day;
        public ushort Level;
        public uint Taken;
        public bool Swept;
    }

    static int GetGalleryKey(int line) => MapIds.IceVein * 10 + line;

    IceVeinProgress GetIceVein(Hero hero)
    {
        var vein = hero.Saved<IceVeinProgress>();
        if (!ClockChanges.IsNewDay(vein.Day, Clocks.Now.Date)) return vein;
        Gift[] left = [.. GetUnclaimed(hero, vein).SelectMany(GetGifts)];
        (vein.Day, vein.Level, vein.Taken) = (Clocks.Now.Date, hero.Level, 0);
        vein.Swept = false;
        for (int line = 0; line <= GalleryCount; line++) GetVisits(hero).Grades.Remove(GetGalleryKey(line));
        World.Get<Mail>().MailLeftItems(hero, left);
        return vein;
    }

    void SendIceVein(Hero hero)
    {
        var vein = GetIceVein(hero);
        hero.Send(new HB204_tagMCIceLodeInfo { LineList = [1, 2, 3], AwardRecord = vein.Taken, HasSweep = (byte)(vein.Swept ? 1 : 0),
            DayLV = vein.Level });
    }

    static int CountStars(Hero hero) => Enumerable.Range(1, GalleryCount).Sum(line => GetVisits(hero).Grades.GetValueOrDefault(GetGalleryKey(line)));

    /// <summary>Star rewards that the hero has earned but not claimed.</summary>
    static IEnumerable<IceLodeStarAwardConfig> GetUnclaimed(Hero hero, IceVeinProgress vein)
    {
        int stars = CountStars(hero);
        return ServerTables<IceLodeStarAwardConfig>.All.Where(row => row.Star <= stars && (vein.Taken >> row.index & 1) == 0);
    }

    static IEnumerable<Gift> GetGifts(IceLodeStarAwardConfig award) => Gift.FromItems(award.Items.Take(1));

    /// <summary>The first run of the day through a gallery is free; another one costs diamonds.</summary>
    bool TryPayGallery(Hero hero, int line) => IsGalleryFree(hero, line) || World.Get<Wallet>().Pay(hero, Money.Diamonds, ExtraRunPrice);

    /// <summary>True until the hero clears the gallery.</summary>
    static bool IsGalleryFree(Hero hero, int line) => GetVisits(hero).Grades.GetValueOrDefault(GetGalleryKey(line)) == 0;

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        var vein = GetIceVein(hero);
        if (request.RewardType != StarRewardType
            || GetUnclaimed(hero, vein).FirstOrDefault(row => row.index == request.DataEx) is not { } award)
            return;
        vein.Taken |= 1u << (int)request.DataEx;
        World.Get<Mail>().GiveOrMail(hero, GetGifts(award));
        SendIceVein(hero);
    }

    /// <summary>
    /// Gives the rewards of each gallery that the hero had not cleared today, or of one if he had cleared them all. Each newly cleared gallery counts
    /// as a visit, because going there later costs diamonds.
    /// </summary>
    void SweepVein(Hero hero, DungeonPlan plan)
    {
        var vein = GetIceVein(hero);
        if (vein.Swept && !World.Get<Wallet>().Pay(hero, Money.Diamonds, ExtraSweepPrice)) return;
        vein.Swept = true;
        int newlyCleared = Enumerable.Range(1, GalleryCount).Count(line => IsGalleryFree(hero, line));
        for (int line = 1; line <= GalleryCount; line++) GetVisits(hero).Grades[GetGalleryKey(line)] = MaxStars;
        for (int visit = Math.Min(newlyCleared, GetVisitsLeft(hero, plan.Map)); visit > 0; visit--) CountVisit(hero, plan.Map);
        SendVisits(hero);
        SendIceVein(hero);
        Reward(hero, plan, MaxStars, new() { ["isPass"] = 1, ["isSweep"] = 1 }, times: Math.Max(1, newlyCleared));
    }
}
