namespace PracticeWorld.Features;

/// <summary>Where two rivers meet: the place that heroes of all servers share.</summary>
sealed class TwoRivers : Feature
{
    const int Function = 162;
    /// <summary>Everybody who is there stands in the same one.</summary>
    internal const int Hall = 3_000_000;

    static Place Landing => Place.Born(MapIds.CrossServerBoss) with { Hall = Hall };

    void Answer(Hero hero, CC105_tagCMEnterCrossServer wish)
    {
        if (wish.DataMapID != MapIds.CrossServerBoss) return;
        if (!Functions.IsOpen(hero, Function) || World.Get<Life>().IsDead(hero) || hero.Hall != 0) { hero.Send(new HC106_tagMCEnterCrossServerError()); return; }
        World.Get<OtherServer>().Call(hero, Landing, MapIds.CrossServerBoss);
    }
}
