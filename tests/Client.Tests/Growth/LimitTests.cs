using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>Prices and limits that the client and the server calculate with the same code, each at its limit.</summary>
public class LimitTests
{
    static string GemsNeeded(int level, params int[] owned) =>
        string.Join(", ", GemItemConfig.GetUpgradeCosts(level, 3, static at => at, static at => at >= 3 ? new(100, at) : default,
        at => owned.ElementAtOrDefault(at - 1)).OrderBy(static one => one.Key).Select(static one => $"{one.Key}x{one.Value}"));

    static readonly AttrFruitConfig elixirRow = new() { MaxUseCnt = [new(0, 5), new(4, 8)], AddItemMaxCnt = "[[1,2,1],[3,4,2]]" };
    static readonly RealmConfig realm = new() { NeedLV = 40, BossID = 7 };
    static readonly AlchemyConfig recipeRow = new() { LearnNeedAlchemLV = 2, LearnNeedLuck = 30 };
    static readonly FamilyConfig guild = new() { eliteCnt = 4, deputyLeaderCnt = 1, needMoney = 100 };
    static readonly EquipStarConfig star = new() { CostItemDict = new(1, 3) };
    static readonly GemHoleCondition[] sockets = GemHoleCondition.GetAll([1, 3, 6], vipLevel: 4);
    static readonly EquipWashConfig training = new() { attMax1 = 15, attMax2 = 150, attMax3 = 6 };
    static readonly DungeonConfig dungeon = new() { TicketID = 9, TicketCostCnt = [1, 2] };

    /// <summary>
    /// A player without any material can buy a star. The price is quoted first, it covers everything, and the upgrade always succeeds.
    /// </summary>
    [Fact]
    public void A_star_is_bought_for_the_quoted_price()
    {
        using var world = new TestWorld(100);
        var (place, piece) = PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip).Where(static one => one.Value.Row.EquipPlace == 1)
            .MaxBy(static one => one.Value.Row.LV);
        piece.Item = PracticeWorld.ServerTables<ItemConfig>.All.First(row => row is { EquipPlace: 1, ItemColor: >= 3 } && row.LV == piece.Row.LV).ID;
        CA5C5_tagCMEquipPartStarUp Wish(byte mode) => new() { EquipPackIndex = (ushort)place, AutoBuy = mode };
        world.Do(() => world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.BoundDiamonds, 5000));
        uint GetBoundDiamonds() => PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.BoundDiamonds);
        for (int star = PracticeWorld.Features.EquipStars.GetStars(world.Hero, place, piece); star < 5; star++)
        {
            world.Ask(Wish(2));
            uint price = world.Last<HB511_tagGCEquipStarAutoBuyCostInfo>()!.AutoBuyCostMoney, had = GetBoundDiamonds();
            world.Ask(Wish(1));
            Assert.Equal((star + 1, price, true),
                (PracticeWorld.Features.EquipStars.GetStars(world.Hero, place, piece), had - GetBoundDiamonds(), price > 0));
        }
    }

    [Fact]
    public void Shared_rules_hold_at_their_limits()
    {
        (string Rule, object Is, object Says)[] cases =
        [
            ("two more rubies make the next", GemsNeeded(1, 2), "1x2"),
            ("greater gems go first, the smallest may lack", GemsNeeded(2, 0, 1), "1x3, 2x1, 100x3"),
            ("each gem made on the way takes what it takes", GemsNeeded(3), "1x18, 100x10"),
            ("stars: what lacks has its price", star.GetPrice(20, 1, 100), 40),
            ("stars: a tenth that has only begun costs a whole one", (star.GetPrice(20, 3, 91), star.GetPrice(20, 3, 100)), (10, 0)),
            ("elixirs help more often in the fourth realm", (elixirRow.GetLimitAtRealm(3), elixirRow.GetLimitAtRealm(4)), (5, 8)),
            ("elixirs: the third raise is the last",
                (elixirRow.GetNextIncrease(1)?.Cost, elixirRow.GetNextIncrease(2)?.Cost, elixirRow.GetNextIncrease(3)?.Cost),
                ((int?)2, (int?)4, (int?)null)),
            ("one rises at forty, not before", (CheckRealmLevelUp(39), CheckRealmLevelUp(40), CheckRealmLevelUp(40, won: false)),
                (RealmModel.LevelTooLow, 0, RealmModel.BossNotDefeated)),
            ("the kettle takes several from a level on", (CanBrewSeveral(AlchemyType.Normal, 59), CanBrewSeveral(AlchemyType.Normal, 60)),
                (false, true)),
            ("the moon kettle asks for honour", (CanBrewSeveral(AlchemyType.Fairy, 99), CanBrewSeveral(AlchemyType.Fairy, 1, 1)), (false, true)),
            ("a recipe asks for stove and roots", (recipeRow.CanBeLearned(2, 29), recipeRow.CanBeLearned(1, 30), recipeRow.CanBeLearned(2, 30)),
                (false, false, true)),
            ("a deputy makes deputies, no leaders",
                (FamilyConfig.CanAppoint(2, 0, 2), FamilyConfig.CanAppoint(2, 0, 3), FamilyConfig.CanAppoint(2, 2, 0)), (true, false, false)),
            ("an office without a list of rights has none", FamilyConfig.HasRight(null, PlayerFairyData.LimitFunc.CanCall, 3), false),
            ("a guild grows on its last coin", (guild.CanLevelUp(99), guild.CanLevelUp(100), guild.GetMaxMembers(2)), (false, true, 1)),
            ("a gem socket needs its stars", (sockets[1].IsMet(2, 9), sockets[1].IsMet(3, 0)), (false, true)),
            ("the last gem socket needs the stars of the first one, and a VIP level",
                (sockets[3].IsMet(0, 4), sockets[3].IsMet(1, 3), sockets[3].IsMet(1, 4)), (false, false, true)),
            ("a training is full when all three values are", (training.IsFull(15, 150, 5), training.IsFull(15, 150, 6)), (false, true)),
            ("the price of a dungeon rises until the end of its list",
                (dungeon.GetTicketCost(0).count, dungeon.GetTicketCost(1).count, dungeon.GetTicketCost(2).count), (1, 2, 2)),
            ("each bought entry raises the price of the next", DungeonOpenTimeConfig.GetEntryPrice("20+20*hasBuyCnt", 2), 60),
            ("the guild gives more for a suit, nothing for other items of that quality",
                (GetTokens(108), GetTokens(108, suit: 1), GetTokens(109), GetTokens(109, id: 8)), (10, 14, 0, 12)),
        ];
        Assert.Empty(cases.Where(static one => !one.Is.Equals(one.Says)).Select(static one => $"{one.Rule}: {one.Is} in place of {one.Says}"));

        static int GetTokens(int type, int suit = 0, int id = 1) => FamilyConfig.GetTokens(
            new() { ID = id, Type = type, ItemColor = 3, SuiteiD = suit }, count: 2, new() { [3] = [10, 14] }, new() { [8] = 6 });
        static int CheckRealmLevelUp(int level, bool won = true) => realm.CheckLevelUp(isLast: false, level, won, static () => true);
        static bool CanBrewSeveral(AlchemyType stove, int level, int privilege = 0) => AlchemyConfig.CanBrewSeveral(stove, level, 60, privilege);
    }
}
