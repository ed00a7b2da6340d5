using System.Text.RegularExpressions;
using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Net;

public partial class ReconnectTests
{
    const int Potion = 901;

    static string[] TextsOf(string window) =>
    [
        .. WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>()
            .Where(static label => label.IsActiveAndEnabled && label.Owner.IsActiveInTree)
            .Select(static label => Numbers().Replace(label.Text, "")).Distinct().Order(StringComparer.Ordinal),
    ];

    [GeneratedRegex(@"[\d.,:]+")] private static partial Regex Numbers();

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    /// <summary>A simulated player has asked to join the team and waits for an answer.</summary>
    static bool HasTeamRequest() =>
        Of<TeamModel>().invitationRedpoint.state != RedPointState.None && Of<FriendsModel>().redpointSocial.state != RedPointState.None;

    // A reconnect clears all models and fills them again, while the window stays open.
    [Fact]
    public void Open_windows_show_the_same_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.True(stage.Player.Sees(HasTeamRequest, 120));
        foreach (var window in (string[])["AlchemyStoreWin", "RechargeWin", "ImpactRankWin", "DayQuestDetailsWin"])
        {
            Assert.Null(stage.Show(window));
            stage.Player.Sees(static () => false, 1);
            var before = TextsOf(window);
            Of<PackModel>().MakeUseItemSuccess(0, Potion);
            NetworkFaults.Drop(stage.Player.World);
            Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
            stage.Player.Until(GameNetSystem.NetState.Connected, 30);
            Assert.True(stage.Player.Sees(() => before.SequenceEqual(TextsOf(window)), 5),
                $"{window}: {string.Join(" | ", TextsOf(window).Except(before))} instead of {string.Join(" | ", before.Except(TextsOf(window)))}");
            Assert.True(HasTeamRequest(), "nobody waits any more");
            Assert.True(Of<PackModel>().GetCooldown(ItemConfig.Get(Potion)!) > 0, "the potions have no cooldown");
            stage.Close(window);
        }
    });

    // A piece of equipment that the player has deselected must not be given away.
    [Fact]
    public void The_selected_equipment_stays_selected() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show("ExchangeActiveTokenWin"));
        var model = Of<ExchangeActiveTokenModel>();
        var kept = model.ChoseEquips.First();
        model.EquipCellClick(kept, null);
        string[] Selected() => [.. model.ChoseEquips.Select(static item => item.guid)];
        var before = Selected();
        Assert.NotEmpty(before);
        NetworkFaults.Drop(stage.Player.World);
        Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        stage.Player.Until(GameNetSystem.NetState.Connected, 30);
        stage.Player.Sees(static () => false, 1);
        Assert.Equal(before, Selected());
        // One of the pieces is dismantled meanwhile, and a new one of the same kind takes its slot.
        var gone = model.ChoseEquips.First();
        var world = stage.Player.World;
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.First();
            PracticeWorld.Features.Packs.TakeFromSlot(hero, PackType.Item, gone.gridIndex, 1);
            PracticeWorld.Features.Packs.PutItem(hero, PackType.Item, new() { Item = (int)gone.itemId });
        });
        stage.Player.Sees(static () => false, 0.5);
        var bag = Of<PackModel>().GetSinglePack(PackType.Item)!;
        Assert.Equal(gone.itemId, bag.GetItemByIndex(gone.gridIndex)?.itemId);
        int had = bag.GetAllItems().Count;
        model.SendExchangeRequest();
        stage.Player.Sees(static () => false, 2);
        Assert.Equal(had - before.Length + 1, bag.GetAllItems().Count);
        // The next press must not give it away either.
        Assert.DoesNotContain(kept.guid, Selected());
    });

    // The windows select again what the hero doesn't need. What the player has selected or deselected himself stays so.
    [Fact]
    public void Equipment_and_runes_stay_as_the_player_has_selected_them() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var (packs, runes) = (Of<PackModel>(), Of<RuneResolveModel>());
        Assert.Null(stage.Show(nameof(EquipDevourWin)));
        var kept = packs.Selected[0];
        packs.RemoveSelectDevourModellist(kept);
        var better = packs.GetDevourModellist()!.Find(item => item != kept && !packs.Selected.Contains(item))!;
        packs.AddSelectDevourModellist(better);
        NetworkFaults.Drop(stage.Player.World);
        Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        stage.Player.Until(GameNetSystem.NetState.Connected, 30);
        stage.Player.Sees(static () => false, 1);
        Assert.NotEmpty(packs.Selected);
        Assert.DoesNotContain(packs.Selected, item => item.guid == kept.guid);
        Assert.Contains(packs.Selected, item => item.guid == better.guid);
        stage.Close(nameof(EquipDevourWin));

        // The window is shown with more runes, but only these are the hero's after the reconnect.
        var world = stage.Player.World;
        world.RunAndWait(() =>
        {
            foreach (int item in (int[])[7515, 7513]) world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Heroes.First(), item);
        });
        stage.Player.Sees(static () => false, 0.5);
        Assert.Null(stage.Show(nameof(RuneResolveWin)));
        var rune = runes.SelectedItems.First();
        var other = VirtualPackModel.Instance.GetItems<RuneItem>(PackType.RunePack).First(item => !runes.SelectedItems.Contains(item));
        var (place, kind) = (other.index, other.id);
        foreach (var toggled in (RuneItem[])[rune, other]) runes.Toggle(runes.itemIndexs.IndexOf(toggled.index));
        // The hero finds another rune.
        VirtualPackModel.Instance.OnReceiveServerPack(new HA204_tagMCVPackRefresh
        {
            PackType = (byte)PackType.RunePack,
            VPacklItemList = [new() { ItemPlace = 20, ItemData = RuneItem.CreateData(7511, 1, RuneRules.SourceFound) }],
        });
        Assert.Equal(20, runes.SelectedItems.Select(static one => one.index).Max());
        Assert.DoesNotContain(rune, runes.SelectedItems);
        Assert.Contains(other, runes.SelectedItems);
        NetworkFaults.Drop(world);
        Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        stage.Player.Until(GameNetSystem.NetState.Connected, 30);
        stage.Player.Sees(static () => false, 1);
        Assert.Equal([(place, kind)], runes.SelectedItems.Select(static one => (one.index, one.id)));
        // Another rune of the same kind in the same place isn't the one that the player has selected.
        VirtualPackModel.Instance.OnReceiveServerPack(new HA205_tagMCVPackClear
        {
            PackType = (byte)PackType.RunePack, ItemPlaceList = [(ushort)place],
        });
        VirtualPackModel.Instance.OnReceiveServerPack(new HA204_tagMCVPackRefresh
        {
            PackType = (byte)PackType.RunePack,
            VPacklItemList = [new() { ItemPlace = (ushort)place, ItemData = RuneItem.CreateData(kind, 1, RuneRules.SourceFound) }],
        });
        Assert.DoesNotContain(place, runes.SelectedItems.Select(static one => one.index));
    });

    [Fact]
    public void Selected_feathers_stay_selected() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(WingRefiningWin)));
        static string? GetGain() => UITestDriver.Find("PlusNum")?.Get<Label>()!.Text;
        Assert.Null(GetGain());
        stage.Player.Play.Click("m_Items");
        var gain = GetGain();
        Assert.NotNull(gain);
        NetworkFaults.Drop(stage.Player.World);
        Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        stage.Player.Until(GameNetSystem.NetState.Connected, 30);
        stage.Player.Sees(static () => false, 1);
        Assert.Equal(gain, GetGain());
    });

    /// <summary>The hero has all stars of a piece, and two kinds of patterns that he doesn't need any more.</summary>
    [Fact]
    public void Deselected_patterns_stay_deselected() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var world = stage.Player.World;
        var pieces = FashionDressConfig.GetValues().Take(2).ToArray();
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.First();
            foreach (var piece in pieces)
            {
                world.Get<PracticeWorld.Features.Packs>().TryAdd(hero, piece.UnlockItemID, piece.CostItemCnt.Sum() + 1);
                for (int star = 0; star < piece.MaxLV; star++) world.Handle(hero, new CA50B_tagCMCoatUp { CoatIndex = (uint)piece.CoatID });
            }
        });
        stage.Player.Sees(static () => false, 0.5);
        Assert.Null(stage.Show(nameof(FashiongDecomposeWin)));
        var model = FashionDecomposeModel.Instance;
        Assert.Equal(2, model.decomposeItemGuids.Count);
        int gain = model.GetSumDecomposeExp();
        model.UpdateDecomposeItem(model.decomposeItemGuids[0], false);
        NetworkFaults.Drop(world);
        Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        stage.Player.Until(GameNetSystem.NetState.Connected, 30);
        stage.Player.Sees(static () => false, 1);
        Assert.Equal((2, gain / 2), (model.decomposeItemGuids.Count, model.GetSumDecomposeExp()));
    });
}
