namespace PracticeWorld.Features;

/// <summary>Who is strongest and who has come farthest, neighbours included.</summary>
sealed class Rankings : Feature
{
    const byte ByPower = 1, ByLevel = 2;

    void Answer(Hero hero, C1001_tagCWatchBillboard ask)
    {
        if (ask.Type is not (ByPower or ByLevel)) return;
        var all = World.Accounts.Heroes.Select(static one => (one.ID, one.Name, one.Job, one.Level, Power: Life.Power(one.Level)))
            .Concat(World.Get<Neighbours>().People.Select(static one => (ID: one.Id, one.Name, one.Job, one.Level, one.Power)));
        var rows = all.OrderByDescending(one => ask.Type == ByLevel ? one.Level : one.Power).ThenBy(static one => one.ID).Take(100);
        hero.Send(new H1001_tagBillboard
        {
            Type = ask.Type,
            Billboard = [.. rows.Select(one => new H1001_tagBillboard.tagBillboardList { ID = one.ID, Name1 = one.Name, Type2 = one.Job, Value1 = one.Job, CmpValue = ask.Type == ByLevel ? one.Level : one.Power })],
        });
    }
}
