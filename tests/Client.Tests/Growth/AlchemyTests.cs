using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

public class AlchemyTests
{
    const int ElixirId = 8101, RecipeId = 8301, LimitItemId = 8021;

    static CA576_tagCMPlayerRefine Wish(AlchemyModel.StoveRequest what, int batches = 1) =>
        new() { AlchemyID = ElixirId, AlchemyTimes = (ushort)batches, DoType = (byte)what };

    [Fact]
    public void An_elixir_is_learned_brewed_and_used() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(100);
        var hero = world.Hero;
        void Give(int item, int count) => world.Do(() => world.Get<Store>().TryAdd(hero, item, count));
        HA3BF_tagMCPlayerStoveMsg? Told() => world.Last<HA3BF_tagMCPlayerStoveMsg>();

        world.Ask(Wish(AlchemyModel.StoveRequest.Learn));
        Assert.Null(Told());
        Give(RecipeId, 1);
        world.Ask(Wish(AlchemyModel.StoveRequest.Learn));
        Assert.Equal((ElixirId, 0u), ((int)Told()!.InfoList[0].AlchemyID, Told()!.InfoList[0].StartTime));

        world.Ask(Wish(AlchemyModel.StoveRequest.Start));
        Assert.Null(Told());
        foreach (var pair in ServerTables<AlchemyConfig>.Get(ElixirId)!.Material.Split('|'))
            Give(int.Parse(pair.Split('_')[0]), 8 * int.Parse(pair.Split('_')[1]));
        world.Ask(Wish(AlchemyModel.StoveRequest.Start, 9));
        Assert.Null(Told());
        world.Ask(Wish(AlchemyModel.StoveRequest.Start, 8));
        Assert.Equal(8, Told()!.InfoList[0].AlchemyTimes);
        world.Ask(Wish(AlchemyModel.StoveRequest.Take));
        Assert.Null(Told());
        world.Clock.Move(8 * 300);
        world.Ask(Wish(AlchemyModel.StoveRequest.Take));
        Assert.InRange(Told()!.ItemCnt, 8, 24);
        Assert.Equal(((byte)2, 16u), (Told()!.StoveLV, Wallet.GetAmount(hero, Money.AlchemyMarks)));

        // The realm limits how many can be used, and one kind of item raises that limit by one.
        int grid = Store.GetPack(hero, PackType.Item).First(static one => one.Value.Item == ElixirId).Key, held = Store.Count(hero, ElixirId);
        world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)grid, UseCnt = (ushort)held });
        int eaten = world.Last<HA339_tagMCAttrFruitEatCntList>()!.EatCntList[0].EatCnt;
        Assert.Equal((true, held - eaten), (eaten is > 0 and < 8, Store.Count(hero, ElixirId)));
        Give(LimitItemId, 1);
        world.Ask(new CA317_tagCMAddFruitUseLimit { ItemID = ElixirId });
        Assert.Equal((1u, 1u), (world.Last<HA339_tagMCAttrFruitEatCntList>()!.EatCntList[0].ItemAddCnt,
            world.Last<HA339_tagMCAttrFruitEatCntList>()!.EatCntList[0].ItemBreakCnt));
    });

    [Fact]
    public void The_list_shows_a_finished_brew_even_if_another_recipe_is_selected() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(100);
        player.World.RunAndWait(() =>
        {
            var (hero, bag) = (player.World.Heroes.First(), player.World.Get<Store>());
            bag.TryAdd(hero, RecipeId);
            foreach (var (item, count) in ServerTables<AlchemyConfig>.Get(ElixirId)!.Materials) bag.TryAdd(hero, item, count);
            player.World.Handle(hero, Wish(AlchemyModel.StoveRequest.Learn));
            player.World.Handle(hero, Wish(AlchemyModel.StoveRequest.Start));
        });
        WindowCenter.Instance.Open<AlchemyBasicDrugWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find(Language.Get("Alchemy_Busy")) is not null, 5));
        AlchemyModel.Instance.selectAlchemy = AlchemyConfig.GetAlchemies((int)AlchemyType.Normal)!.Find(static recipe => recipe != ElixirId);
        player.Play.Host.Clock.Start += TimeSpan.FromHours(1);
        Assert.True(player.Sees(static () => UITestDriver.Find(Language.Get("Alchemy_Done")) is not null, 5));
    });

    /// <summary>The kettle treasure has five conditions, each of them a quest, and levels up once for each.</summary>
    [Fact]
    public void The_kettle_treasure_levels_up_with_its_quests()
    {
        const int kettle = 301;
        using var world = new TestWorld(60);
        world.Do(() => world.Get<Treasures>().AddByLevelAndVip(world.Hero));
        int Level()
        {
            world.Ask(new CA515_tagCMMagicWeaponUp { MWID = kettle });
            return world.Last<HA352_tagMCMagicWeaponLVInfo>()?.InfoList[0].LV ?? 1;
        }
        foreach (var deed in ServerTables<SuccessConfig>.All.Where(static row => row.MagicWeaponID == kettle))
        {
            Assert.Equal(1, Level());
            world.Do(() => PracticeWorld.Features.Quests.GetQuests(world.Hero).Done.Add(deed.Condition[0]));
            world.Wait(3);
            world.Ask(new CA542_tagMCGetSuccessAward { SuccID = (uint)deed.ID });
        }
        Assert.Equal(2, Level());
    }

    /// <summary>An elixir can be recycled in the stove only when the hero can't use any more of it.</summary>
    [Fact]
    public void Only_elixirs_beyond_the_limit_can_be_recycled()
    {
        using var world = new TestWorld(160);
        var hero = world.Hero;
        int Grid() => Store.GetPack(hero, PackType.Item).First(static one => one.Value.Item == ElixirId).Key;
        void Feed() => world.Ask(new CA32A_tagCMRecycleAttrFruit { IndexCount = 1, IndexList = [(byte)Grid()], RecycleCountList = [3] });
        world.Do(() =>
        {
            world.Get<Realms>().SetRealm(hero, ServerTables<RealmConfig>.All.Max(static realm => realm.Lv));
            world.Get<Store>().TryAdd(hero, ElixirId, 30);
            world.Get<Store>().TryAdd(hero, LimitItemId, 30);
        });
        for (int raise = 0; raise < 6; raise++)
        {
            Feed();
            Assert.Null(world.Last<HA3BF_tagMCPlayerStoveMsg>());
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Grid(), UseCnt = 10 });
            world.Ask(new CA317_tagCMAddFruitUseLimit { ItemID = ElixirId });
        }
        int held = Store.Count(hero, ElixirId);
        Feed();
        Assert.Equal((15u, held - 3), (world.Last<HA3BF_tagMCPlayerStoveMsg>()!.StoveExp, Store.Count(hero, ElixirId)));
    }

    [Fact]
    public void A_recipe_that_the_hero_has_not_learned_shows_the_material_for_one_batch() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(100, prepare: static _ => ModelCenter.Instance.Init());
        var material = AlchemyModel.Instance.GetMaterials(ElixirId)[0];
        player.World.RunAndWait(() =>
        {
            foreach (var one in AlchemyModel.Instance.GetMaterials(ElixirId))
                player.World.Get<Store>().TryAdd(player.World.Heroes.First(), one.id, 5 * one.count);
        });
        Assert.True(player.Sees(static () => AlchemyModel.Instance.GetCanAlchemyCount(ElixirId) == 5, 3));
        WindowCenter.Instance.Open<AlchemyBaseWin>();
        Assert.True(player.Sees(() => UITestDriver.Find($"{5 * material.count} / {material.count}") is not null, 3));
    });

    /// <summary>Hints lead a new player through alchemy, one step at a time.</summary>
    [Fact]
    public void Hints_lead_to_the_first_elixir() => Fresh.Run(static () =>
    {
        const int drink = 132, eat = 133, learn = 134, gather = 135, brew = 136;
        using var player = Quests.StoryTests.Begin(61);
        void Shows(int hint) =>
            Assert.True(player.Sees(() => FunctionalGuideCenter.Instance.GetUnderwayGuides().Contains(hint), 10), $"hint {hint} does not come");
        void Give(int item) => player.World.RunAndWait(() => player.World.Get<Store>().TryAdd(player.World.Heroes.First(), item, 2));
        WindowCenter.Instance.Open<AlchemyBaseWin>();
        Shows(learn);
        player.Play.Wait(0.5).Click("Learn");
        Shows(gather);
        foreach (var material in AlchemyModel.Instance.GetMaterials(ElixirId)) Give(material.id);
        Shows(brew);
        Give(ElixirId);
        Shows(drink);
        player.Play.Wait(0.5).Click("Elixirs");
        Shows(eat);

        // A player who can brew only one batch sees at which level he can brew more.
        var model = AlchemyModel.Instance;
        Assert.False(model.CanBrewSeveral(AlchemyType.Fairy, out var refusal));
        SysNotifyMgr.Instance.ShowTip(refusal.Key, refusal.From);
        Assert.True(player.Sees(() => UITestDriver.Find($"You need VIP {refusal.From} to brew several at once.") is not null, 3));
        Assert.InRange(refusal.From, 1, 15);
    });
}

/// <summary>The hero knows two recipes, and one elixir is being brewed.</summary>
abstract class AlchemyShow : WindowShow
{
    protected static AlchemyModel Model => AlchemyModel.Instance;

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            foreach (int item in (int[])[8301, 8302, 8303, 8201, 8202, 8203, 8207, 3020, 8101, 8102])
                Player.World.Get<Store>().TryAdd(Player.World.Heroes.First(), item, 12);
        });
        Player.Sees(static () => false, 0.3);
        foreach (int recipe in (int[])[8101, 8102]) AlchemyModel.SendRequest(recipe, AlchemyModel.StoveRequest.Learn);
        Player.Sees(static () => Model.IsGraspRecipe(8102), 3);
        base.Open(window);
    }
}

sealed class AlchemyBasicDrugWinShow : AlchemyShow;

sealed class AlchemyNormalUseDrugWinShow : AlchemyShow
{
    /// <summary>The hero has reached the limit of one elixir and has used some of another.</summary>
    public override void Ready()
    {
        foreach (var (item, count) in (ReadOnlySpan<(int, int)>)[(8101, 6), (8102, 4)])
        {
            var stack = PackModel.Instance.GetSinglePack(PackType.Item)!.GetItemsById(item, true)![0];
            GameNetSystem.Instance.SendInfo(new CA323_tagCMUseItems { ItemIndex = (byte)stack.gridIndex, UseCnt = (ushort)count });
        }
        Player.Sees(static () => Model.GetUsedElixirCount() == 10, 3);
    }
}

sealed class AlchemyDrugBatchUseWinShow : AlchemyShow
{
    public override void Open(string window)
    {
        AlchemyDrugBatchUseWin.itemId = 8101;
        base.Open(window);
    }
}

sealed class AlchemyFairyDrugWinShow : AlchemyShow;

sealed class AlchemyResultWinShow : WindowShow
{
    public override void Open(string window)
    {
        (AlchemyResultWin.displayItem, AlchemyResultWin.lastLevel) = (new(8101, 3), 1);
        base.Open(window);
    }

    public override void Ready() => Player.Sees(static () => false, 2.2);
}
