namespace PracticeWorld.Features;

// A hero who loses his connection is sent home by the cross-server. If he is soon in the world again, he is brought back.
sealed partial class CrossServerBosses
{
    const double SecondsToReturn = 1, MaxAbsenceSeconds = 60;

    /// <summary>When heroes lost their connection here, by hero id.</summary>
    readonly Dictionary<uint, double> disconnected = [];

    // Must run before the cross-server sends the hero home.
    protected override int Order => -201;

    public override void OnDisconnected(Hero hero) { if (IsIn(hero) && hero.IsInWorld) disconnected[hero.ID] = Clocks.ExactReal; }
    public override void OnCrossServerDisconnected(Hero hero) => OnDisconnected(hero);

    public override void OnMapEntered(Hero hero)
    {
        if (!IsIn(hero))
        {
            if (disconnected.ContainsKey(hero.ID)) World.RunAfter(SecondsToReturn, () => ReturnAfterDisconnect(hero));
            return;
        }
        Npcs.Show(hero);
        // Sent after the arrival, because the loading screen hides notices.
        if (disconnected.Remove(hero.ID)) Notices.Send(hero, "TwoRivers_BoatBack");
    }

    void ReturnAfterDisconnect(Hero hero)
    {
        if (!hero.IsInWorld || !disconnected.TryGetValue(hero.ID, out double since)) return;
        if (hero.InstanceId == 0 && !World.Get<HeroHealth>().IsDead(hero) && Clocks.ExactReal - since <= MaxAbsenceSeconds) SendHero(hero);
        else disconnected.Remove(hero.ID);
    }
}
