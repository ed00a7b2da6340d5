using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The ice vein. Its stars count for one day. The first run through each gallery is free, and so is the first sweep.
sealed partial class Dungeons
{
    const int Galleries = 3, MostStars = 3, Again = 20, SweepAgain = 30;
    const byte ForStars = 19;

    /// <summary>The hero's level at the start of the day, the star rewards that he has claimed (as bits), and whether he has swept today.</summary>
    sealed class IceVeinProgress
    {
        public DateTime Day;
        public ushort Level;
        public uint Taken;
        public bool Swept;
    }

    static int GalleryOf(int line) => MapIds.IceVein * 10 + line;

    IceVeinProgress VeinOf(Hero hero)
    {
        var vein = hero.Saved<IceVeinProgress>();
        if (!ClockChanges.IsNewDay(vein.Day, Clocks.Device.Date)) return vein;
        (vein.Day, vein.Level, vein.Taken) = (Clocks.Device.Date, hero.Level, 0);
        vein.Swept = false;
        for (int line = 0; line <= Galleries; line++) Of(hero).Grades.Remove(GalleryOf(line));
        return vein;
    }

    void TellVein(Hero hero)
    {
        var vein = VeinOf(hero);
        hero.Send(new HB204_tagMCIceLodeInfo { LineList = [1, 2, 3], AwardRecord = vein.Taken, HasSweep = (byte)(vein.Swept ? 1 : 0),
            DayLV = vein.Level });
    }

    static int Stars(Hero hero) => Enumerable.Range(1, Galleries).Sum(line => Of(hero).Grades.GetValueOrDefault(GalleryOf(line)));

    /// <summary>The first run of the day through a gallery is free; another one costs diamonds.</summary>
    bool PayGallery(Hero hero, int line) =>
        Of(hero).Grades.GetValueOrDefault(GalleryOf(line)) == 0 || World.Get<Wallet>().Pay(hero, Money.Diamonds, Again);

    void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        var vein = VeinOf(hero);
        if (ask.RewardType != ForStars || ask.DataEx > 31 || (vein.Taken >> (int)ask.DataEx & 1) == 1) return;
        if (ServerTables<IceLodeStarAwardConfig>.All.FirstOrDefault(row => row.index == ask.DataEx && row.Star <= Stars(hero)) is not { } award) return;
        vein.Taken |= 1u << (int)ask.DataEx;
        World.Get<Mail>().GiveOrMail(hero, Gift.Of(award.Items.Take(1)));
        TellVein(hero);
    }

    void SweepVein(Hero hero, DungeonPlan plan)
    {
        var vein = VeinOf(hero);
        if (vein.Swept && !World.Get<Wallet>().Pay(hero, Money.Diamonds, SweepAgain)) return;
        vein.Swept = true;
        for (int line = 1; line <= Galleries; line++) Of(hero).Grades[GalleryOf(line)] = MostStars;
        TellVisits(hero);
        TellVein(hero);
        Reward(hero, plan, MostStars, new() { ["isPass"] = 1, ["isSweep"] = 1 });
    }
}
