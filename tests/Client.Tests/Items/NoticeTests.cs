using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Items;

public class NoticeTests
{
    const int Crate = 3301, Draught = 901, BladeForLevel60 = 11701, Guard = 1801, Sweets = 79001, Scroll = 3012, OtherScroll = 3130;

    /// <summary>Gives the hero an item and returns its guid.</summary>
    static string Give(Player player, int item)
    {
        var packs = PackModel.Instance;
        int before = packs.GetItemCountByID(PackType.Item, item, true);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), item));
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, item, true) > before));
        return packs.GetItemsById(PackType.Item, item, true)![0].guid;
    }

    /// <summary>A hero who fights automatically finds something every few seconds.</summary>
    [Fact]
    public void A_notice_about_an_item_closes_in_time_although_the_bag_changes() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        var notices = ModelCenter.Instance.GetModel<PreciousItemGetModel>();
        notices.OnGetPreciousItem(PackType.Item, Give(player, Crate));
        Assert.NotNull(notices.currentShowItem.guid);
        for (int i = 0; i < 150; i++)
        {
            Give(player, Draught);
            player.Sees(static () => false, 1);
        }
        Assert.Null(notices.currentShowItem.guid);
    });

    /// <summary>The player presses "Use" twice. The second press must not use the item that is offered next.</summary>
    [Fact]
    public void One_press_too_many_does_not_use_the_next_item() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 60);
        var packs = PackModel.Instance;
        foreach (int item in new[] { Scroll, OtherScroll }) Give(player, item);
        string CountScrolls() => $"{packs.GetItemCountByID(PackType.Item, Scroll, true)} {packs.GetItemCountByID(PackType.Item, OtherScroll, true)}";
        var card = UITestDriver.Find(nameof(PreciousItemGetBehaviour))!;
        var button = card.FindAllBelow<PressButton>().Find(static one => one.Name == "m_Use")!.Owner;
        // Another card comes first.
        Assert.True(player.Sees(() => card.At.Scale.X > 0, 45));
        player.Play.Wait(1);
        var at = UITestDriver.GetClickPoint(button, "m_Use");
        var home = PlayerDatas.Instance.hero!.Pos;
        for (int i = 0; i < 2; i++) player.Play.Click(at).Wait(0.4);
        Assert.Equal("1 0", CountScrolls());
        player.Play.Wait(0.5).Click(at).Wait(1);
        Assert.Equal("0 0", CountScrolls());
        Assert.Equal(home, PlayerDatas.Instance.hero!.Pos);
    });

    [Fact]
    public void A_press_on_the_picture_of_an_offered_item_shows_its_details() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 60);
        Give(player, Scroll);
        var card = UITestDriver.Find(nameof(PreciousItemGetBehaviour))!;
        Assert.True(player.Sees(() => card.At.Scale.X > 0, 45));
        player.Play.Wait(1).Click("PreciousItemGetBehaviour/m_PreciousItem/m_ItemBehaviour");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ItemTipWin>(), 2));
    });

    [Fact]
    public void A_chest_is_offered_if_the_hero_has_its_key() => Fresh.Run(static () =>
    {
        const int trunk = 3303, key = 3321;
        using var player = Player.AtHome(level: 60);
        Give(player, trunk);
        Assert.Null(PreciousItemGetModel.Instance.currentShowItem.guid);
        Give(player, key);
        Assert.Equal(Give(player, trunk), PreciousItemGetModel.Instance.currentShowItem.guid);
    });

    /// <summary>
    /// Simple equipment is put on automatically if the player leaves its card unused, several pieces at once, but not while he looks at his bag.
    /// </summary>
    [Fact]
    public void Only_what_the_player_has_not_taken_off_is_put_on_automatically() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 20);
        player.Play.Wait(2);
        var packs = PackModel.Instance;
        ItemModel GetWorn(int place) =>
            packs.GetSinglePack(PackType.Equip)!.GetAllItems().Values.First(one => one.config is { ItemColor: < 3 } row && row.EquipPlace == place);
        var (worn, other) = (GetWorn(5), GetWorn(4));
        var (guid, item) = (worn.guid, (int)worn.itemId);
        bool IsWorn(string piece) => packs.GetItemByGuid(piece)?.packType == PackType.Equip;
        ItemOperateUtility.Instance.PutOffEquip(guid);
        Assert.False(player.Sees(() => packs.GetItemByGuid(guid)?.packType == PackType.Item && IsWorn(guid), 40));

        ItemOperateUtility.Instance.PutOffEquip(other.guid);
        player.Play.Wait(1);
        player.World.RunAndWait(() =>
        {
            foreach (int piece in new[] { item, (int)other.itemId })
                player.World.Get<PracticeWorld.Features.Packs>().TryTake(player.World.Heroes.First(), piece, 1);
        });
        player.Play.Wait(1);
        var (found, alsoFound) = (Give(player, item), Give(player, (int)other.itemId));
        WindowCenter.Instance.Open<KnapSackWin>();
        Assert.False(player.Sees(() => IsWorn(found) || IsWorn(alsoFound), 40));
        WindowCenter.Instance.Close<KnapSackWin>();
        // The player goes on with something else.
        for (int i = 0; i < 12 && !IsWorn(found) && !IsWorn(alsoFound); i++) player.Play.Key(Key.Tab).Wait(5);
        Assert.True(IsWorn(found) && IsWorn(alsoFound));
    });

    /// <summary>The hero gains a level during the countdown. At the new one, equipment is no longer put on automatically.</summary>
    [Fact]
    public void The_countdown_of_a_piece_ends_although_the_hero_gains_a_level() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 20);
        player.Play.Wait(2);
        var worn = PackModel.Instance.GetSinglePack(PackType.Equip)!.GetAllItems().Values.First(static one => one.config is { ItemColor: < 3 });
        ItemOperateUtility.Instance.PutOffEquip(worn.guid);
        player.Play.Wait(1);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryTake(player.World.Heroes.First(), (int)worn.itemId, 1));
        player.Play.Wait(1);
        var found = Give(player, (int)worn.itemId);
        Assert.Equal(found, BetterEquipGetModel.Instance.currentEquipGuid);
        player.Play.Wait(10);
        PlayerDatas.Instance.baseData.LV = 51;
        Assert.True(player.Sees(() => PackModel.Instance.GetItemByGuid(found)?.packType == PackType.Equip, 60));
    });

    /// <summary>After a reconnect the packs arrive one after the other, the bag not first.</summary>
    [Fact]
    public void Better_equipment_is_still_offered_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        var guard = Give(player, Guard);
        Assert.Equal(guard, BetterEquipGetModel.Instance.currentEquipGuid);
        NetworkFaults.Drop(player.World);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(1);
        Assert.Equal(guard, BetterEquipGetModel.Instance.currentEquipGuid);
    });

    /// <summary>The request names a slot of the bag. The bag was sorted after the window had opened.</summary>
    [Fact]
    public void An_expired_guard_is_renewed_wherever_it_is_in_the_bag() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 60);
        var (world, packs) = (player.World, PackModel.Instance);
        var draught = Give(player, Draught);
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.First();
            world.Get<PracticeWorld.Features.Wallet>().Add(hero, Money.BoundDiamonds, 500);
            world.Get<PracticeWorld.Features.Packs>().TryAdd(hero, Guard, template: new() { Item = Guard, Ends = Clocks.Now.AddSeconds(1) });
        });
        player.Play.Wait(3);
        var guard = packs.GetItemByID(PackType.Item, Guard)!;
        GuardOverdueWin.guid = guard.guid;
        WindowCenter.Instance.Open<GuardOverdueWin>();
        player.Play.Wait(1);
        ItemOperateUtility.Instance.SendSellQuest(draught);
        player.Play.Wait(1);
        ItemLogicUtility.Instance.ResetPack(PackType.Item);
        player.Play.Wait(1).Click("bindGoldRenewalBtn").Wait(1).Click("popConfirmBtn").Wait(1);
        Assert.False(ItemLogicUtility.Instance.IsOverdue(guard.guid));
    });

    [Fact]
    public void The_player_is_told_why_an_item_does_nothing_yet() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 34);
        var (blade, sweets, seen) = (Give(player, BladeForLevel60), Give(player, Sweets), new Notes());
        SysNotifyMgr.Instance.sysNotifyEvent += (key, _) => seen.Add(key);
        ItemOperateUtility.Instance.PutOnItem(blade);
        player.Sees(static () => false, 1);
        ItemOperateUtility.Instance.GotoUseItem(sweets);
        player.Sees(static () => false, 1);
        Assert.Equal("Wear_Later Thanks_Nobody", seen.Read());
    });
}
