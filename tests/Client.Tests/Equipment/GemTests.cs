using Vexal.UI;

namespace Client.Tests.Equipment;

public class GemTests
{
    static readonly Int2 place = new(3, 1);

    static void Give(Player player, params (int Item, int Count)[] things)
    {
        foreach (var (item, count) in things) player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>()
            .TryAdd(player.World.Heroes.First(), item, count));
        var packs = PackModel.Instance;
        Assert.True(player.Sees(() => things.All(thing => packs.GetItemCountByID(PackType.Item, thing.Item, true) >= thing.Count)));
    }

    [Fact]
    public void A_gem_is_set_upgraded_and_removed() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var gems = EquipGemModel.Instance;
        player.EnterWorld("ann@40");
        Assert.Equal((true, false, 8),
            (gems.IsEquipGemHoleOpen(3, 1, 0), gems.IsEquipGemHoleOpen(3, 1, 1), gems.TryGetGemType(1, out var kind) ? kind.maxLevel : 0));
        Give(player, (3201, 3), (3211, 1));
        Assert.Equal(["3201"], gems.GetSatisfyEquipGemGuids(1)!.Select(static guid => $"{PackModel.Instance.GetItemByGuid(guid)!.itemId}"));
        Assert.True(player.Sees(() => gems.redpoint.state == RedPointState.Simple, 2));
        int grid = PackModel.Instance.GetItemByID(PackType.Item, 3201, true)!.gridIndex, worn = EquipPlaceMapConfig.GetServerPlace(3, 1);
        GameNetSystem.Instance.SendInfo(new CA304_tagCMEquipEnchase { EquipIndex = (byte)worn, StoneIndex = (byte)grid });
        Assert.True(player.Sees(() => gems.TryGetEquipGem(3, 1, 0, out int gem) && gem == 3201));
        // The second press must not pay for a price that the player has not seen.
        for (int press = 0; press < 2; press++) gems.SendGemLevelUp(3, 1, 0, 0);
        Assert.True(player.Sees(() => gems.TryGetEquipGem(3, 1, 0, out int gem) && gem == 3202));
        // The second press of a double click mustn't pay either, if the server has answered the first one already.
        gems.SendGemLevelUp(3, 1, 0, 0);
        Assert.False(player.Sees(() => gems.TryGetEquipGem(3, 1, 0, out int gem) && gem != 3202, 1));
        GameNetSystem.Instance.SendInfo(new CA305_tagCMEquipStonePick { EquipIndex = (byte)worn });
        Assert.True(player.Sees(() => !gems.TryGetEquipGem(3, 1, 0, out _) && PackModel.Instance.GetItemCountByID(PackType.Item, 3202, true) == 1));
    });

    [Fact]
    public void Missing_gems_are_paid_with_diamonds() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var gems = EquipGemModel.Instance;
        player.EnterWorld("ann@40");
        Give(player, (3201, 1));
        player.Play.Wait(1);
        EquipGemSelectWin.Show(3, 1, 0);
        Assert.True(player.Play.WaitUntil(() => UITestDriver.Find("Attack +4") is not null));
        player.Play.Wait(0.5).Click("Attack +4");
        Assert.True(player.Sees(() => gems.TryGetEquipGem(3, 1, 0, out int gem) && gem == 3201));
        uint had = PlayerDatas.Instance.baseData.diamond;
        EquipGemSelectWin.Show(3, 1, 0);
        Assert.True(player.Play.WaitUntil(() => UITestDriver.Find("Attack +4 → Attack +9") is not null));
        player.Play.Wait(0.5).Click("Attack +4 → Attack +9");
        Assert.True(player.Play.WaitUntil(WindowCenter.Instance.IsOpen<EquipGemLevelUpWin>));
        Assert.True(player.Play.WaitUntil(() => UITestDriver.Find("m_LevelUp") is not null));
        player.Play.Wait(0.5).Click("m_LevelUp");
        Assert.True(player.Sees(() => gems.TryGetEquipGem(3, 1, 0, out int gem) && gem == 3202));
        // Two small gems were missing.
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.diamond == had - 20));
    });

    [Fact]
    public void Training_continues_until_all_three_values_are_full() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var training = EquipTrainModel.Instance;
        player.EnterWorld("ann@40");
        Give(player, (5303, 200), (5412, 99));
        Assert.Equal((EquipTrainModel.TrainState.Allowable, EquipTrainModel.TrainOperateType.Train),
            (training.GetEquipPlaceTrainState(place), training.GetOperateType(place)));
        training.SelectLevel(3);
        training.SelectPlace(place);
        int count = 0;
        for (; count < 60 && training.GetOperateType(place) != EquipTrainModel.TrainOperateType.LevelUp; count++)
        {
            var bars = training.propertyBars.Fetch();
            foreach (var bar in bars) bar.inevitable = !bar.IsFull;
            bool[] isGuaranteed = [.. bars.Select(static bar => bar.inevitable)];
            // A result that isn't saved yet must not be replaced: neither before the answer nor after it.
            for (int press = 0; press < 2; press++) training.Train(place, isGuaranteed);
            Assert.True(player.Sees(() => training.GetUnSavedProperties(place) != default), $"training {count} brought nothing");
            training.Train(place, isGuaranteed);
            training.Save(place);
            Assert.True(player.Sees(() => training.GetUnSavedProperties(place) == default));
        }
        Assert.Equal((15, 200 - count), (training.GetTrainedProperties(place).x, PackModel.Instance.GetItemCountByID(PackType.Item, 5303, true)));
        training.UpdateLevel(place);
        Assert.True(player.Sees(() => training.GetTrainLevel(place) == 1));
    });

    /// <summary>The server answers one training after the other. The player may select another slot before the first answer.</summary>
    [Fact]
    public void A_training_waits_for_that_of_another_slot() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var (training, otherPlace) = (EquipTrainModel.Instance, new Int2(3, 2));
        player.EnterWorld("ann@40");
        Give(player, (5303, 200));
        WindowCenter.Instance.Open("EquipFrameWin", false, 2);
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<EquipTrainWin>));
        training.SelectLevel(3);
        foreach (var slot in (Int2[])[place, otherPlace])
        {
            training.SelectPlace(slot);
            training.Train(slot, new bool[3]);
        }
        Assert.True(player.Sees(() => training.GetTrainedProperties(otherPlace) != default));
    });

    [Fact]
    public void Windows_count_material_that_the_hero_finds_while_they_are_open() => Fresh.Run(static () =>
    {
        const int Stone = 3021, SmallGem = 3201;
        using var player = Player.AtHome(40, prepare: static _ => ModelCenter.Instance.Init());
        byte slot = (byte)EquipPlaceMapConfig.GetServerPlace(place.x, place.y);
        PackageRegedit.Distribute(new HA3B3_tagMCEquipPartPlusInfo { InfoList = [new() { PackType = 1, EquipIndex = slot, EquipPartStarLV = 4 }] });
        PackageRegedit.Distribute(new HA3BC_tagMCStoneInfo { InfoList = [new() { EquipPlace = slot, MaxStoneCount = 1, StoneInfo = [SmallGem] }] });
        EquipStrengthModel.Instance.jumpEquipPosition = EquipGemModel.Instance.jumpEquipPosition = place;
        foreach (var (page, item, need) in ((int, int, int)[])[(0, Stone, 1), (3, SmallGem, 2)])
        {
            WindowCenter.Instance.Open<EquipFrameWin>(functionOrder: page);
            Assert.True(player.Sees(() => UITestDriver.Find($"0 / {need}") is not null, 5), $"page {page} doesn't show the material");
            Give(player, (item, need));
            Assert.True(player.Sees(() => UITestDriver.Find($"{need} / {need}") is not null, 2), $"page {page} doesn't follow the bag");
            WindowCenter.Instance.Close<EquipFrameWin>();
            player.Play.Wait(0.5);
        }
    });

    /// <summary>The most expensive upgrade takes eight kinds of material. The list has just shown a single one.</summary>
    [Fact]
    public void The_player_sees_all_material_of_an_upgrade() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        Give(player, [.. Enumerable.Range(3202, 6).Select(static gem => (gem, 1))]);
        EquipGemModel.Instance.jumpEquipPosition = place;
        WindowCenter.Instance.Open<EquipFrameWin>(functionOrder: 3);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipGemWin>()));
        foreach (var (gem, kinds) in ((uint, int)[])[(3201, 1), (3207, 8)])
        {
            PackageRegedit.Distribute(new HA3BC_tagMCStoneInfo { InfoList = [
                new() { EquipPlace = (byte)EquipPlaceMapConfig.GetServerPlace(place.x, place.y), MaxStoneCount = 1, StoneInfo = [gem] }] });
            player.Play.Wait(0.5);
            Assert.Equal(kinds, WindowCenter.Instance.Get<EquipGemWin>()!.Owner.FindAllBelow<EquipGemCostCell>().Count);
        }
    });

    [Fact]
    public void The_glow_of_a_new_gem_ends_when_the_player_selects_another_set() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        EquipGemModel.Instance.jumpEquipPosition = place;
        WindowCenter.Instance.Open<EquipFrameWin>(functionOrder: 3);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipGemWin>()));
        player.Play.Wait(0.5);
        PackageRegedit.Distribute(new HA3BC_tagMCStoneInfo { InfoList = [
            new() { EquipPlace = (byte)EquipPlaceMapConfig.GetServerPlace(place.x, place.y), MaxStoneCount = 1, StoneInfo = [3208] }] });
        var glow = WindowCenter.Instance.Get<EquipGemWin>()!.Owner.FindBelow<EquipGemHoleBehaviour>(true)!.Owner.FindBelow<UIEffect>(true)!;
        Assert.True(glow.IsPlaying);
        EquipModel.Instance.SelectFuncSet(place.x + 1);
        Assert.Equal((new Int2(place.x + 1, place.y), false),
            (new Int2(EquipGemModel.Instance.selectLevel, EquipGemModel.Instance.selectEquipPlace), glow.IsPlaying));
    });
}
