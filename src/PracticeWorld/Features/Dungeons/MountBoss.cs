namespace PracticeWorld.Features;

/// <summary>The mount boss fight. Every day at 12:30 all players fight two bosses, which drop materials for mounts and pets.</summary>
sealed class MountBoss : GroupBossFight
{
    const int Function = FuncIds.MountBoss, MaxNpcGuests = 12, AuctionRanks = 3;
    const int BridleBell = 3533, WoolMouse = 3535;

    protected override int Map => MapIds.MountBoss;
    protected override int[] BossIds => field ??= ConfigParse.GetMultipleStr<int>(ServerTables.Text("QCBOSSID"))!;
    protected override Place BossPosition => new(MapIds.MountBoss, 120, 108);
    protected override bool CanTakePart(Hero hero) => Functions.IsOpen(hero, Function);

    /// <summary>Excludes the simulated players who stay on the village map.</summary>
    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => World.Get<PlayerDirectory>().GetAll(first)
        .Where(one => one is { IsSimulated: true, IsOnline: true }
        && !Array.Exists(World.Get<SimulatedPlayers>().People, villager => villager.Id == one.ID))
        .OrderBy(static _ => Chance.Int(0, 1000)).Take(MaxNpcGuests).ToArray();

    /// <summary>The reward depends on the damage rank and the world level. The first three ranks also get items that are auctioned.</summary>
    protected override (Gift[] Own, Gift[] Shared) GetRewards(Instance instance, Hero hero, int rank)
    {
        int level = World.Get<WorldLevel>().Level;
        var row = ServerTables<RidingPetBossRewardConfig>.All.FirstOrDefault(one => one.lineId == instance.Key && one.Read() is var reward
            && reward.SatisfyCondition(level) && rank >= reward.rankArea.x && rank <= reward.rankArea.y);
        Gift[] shared = rank <= AuctionRanks ? [new(instance.Key == 0 ? BridleBell : WoolMouse, AuctionRanks + 1 - rank)] : [];
        return ([.. Gift.FromItems(row?.Read().items)], shared);
    }

    /// <summary>One bit for each boss that was defeated today.</summary>
    protected override void SendState(Hero hero) =>
        hero.Send(new HAC07_tagGCHorsePetBossInfo { IsEnd = (uint)Enumerable.Range(0, BossIds.Length).Where(IsBossDead)
            .Sum(static line => 1 << line) });
}
