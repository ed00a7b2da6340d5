namespace PracticeWorld.Features;

/// <summary>An hourglass lets a hero fight on while his player is away. When he comes back, he has learned something, and tells how much.</summary>
sealed class Away : Feature
{
    /// <summary>Seconds: shorter absences are none, and more than two days nobody fights on.</summary>
    const int Least = 600, Most = 172800;
    /// <summary>Half of what a scroll teaches in a minute.</summary>
    const int Lessons = 3;

    sealed class Time
    {
        /// <summary>A hero begins with some hours.</summary>
        public int Left = 28800;
        public DateTime? Gone;
    }

    protected override int Order => 20;

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.HappyPoint = (uint)hero.Keep<Time>().Left;
    static void Tell(Hero hero) => hero.Refresh(PlayerDataType.HappyPoint, (uint)hero.Keep<Time>().Left);

    internal bool Add(Hero hero, int seconds)
    {
        if (hero.Keep<Time>().Left >= Most) return false;
        hero.Keep<Time>().Left = Math.Min(Most, hero.Keep<Time>().Left + seconds);
        Tell(hero);
        return true;
    }

    public override void Leaves(Hero hero) => hero.Keep<Time>().Gone = Clocks.Device;

    public override void Arrives(Hero hero)
    {
        var time = hero.Keep<Time>();
        if (time.Gone is not { } gone) return;
        time.Gone = null;
        int fought = (int)Math.Min((Clocks.Device - gone).TotalSeconds, time.Left);
        if (fought < Least) return;
        time.Left -= fought;
        Tell(hero);
        uint before = hero.Level, exp = (uint)((Rules<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0) * Lessons * (long)(fought / 60));
        World.Get<Learning>().Learn(hero, exp);
        hero.Send(new HB409_tagMCTJGInfo { Exp1 = exp % 100_000_000, Exp2 = exp / 100_000_000, Times = (uint)fought, BeforeLV = (ushort)before,
            Items = [] });
    }
}
