using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

public class SortingTests
{
    const int Potion = 901, Elixir = 8102, Gem = 3203, Feather = 3807;
    const string WingsWindow = "WingRefiningWin";

    static PackModel Bag => PackModel.Instance;
    static EquipStarModel Stars => EquipStarModel.Instance;
    static string FindGuid(int item) => Bag.GetItemByID(PackType.Item, item, true)!.guid;

    static void Give(Player player, int item, int count = 1) =>
        player.World.RunAndWait(() => player.World.Get<Store>().TryAdd(player.World.Heroes.First(), item, count));

    /// <summary>An open window, the item in the bag that the player means there, and what he presses.</summary>
    static (string Window, Func<Player, string> FindItem, Action<Player> Press)[] Cases =>
    [
        ("", static _ => FindGuid(Potion), static _ => ItemOperateUtility.Instance.UseItem(FindGuid(Potion))),
        (nameof(AlchemyNormalUseDrugWin), static _ => FindGuid(Elixir), static _ => AlchemyUseDrugCell.UseElixir(Elixir, 1)),
        ("", static _ => FindGuid(ChatCenter.Instance.bugleItem), static _ =>
            ChatCtrl.Inst.SendChatInfo(ChatInfoType.Trumpet, "Hear!", new(Bag.GetItemByGuid(FindGuid(ChatCenter.Instance.bugleItem))!.gridIndex))),
        (nameof(EquipGemSelectWin), static _ => FindGuid(Gem), static player => player.Play.Click(ItemConfig.Get(Gem)!.ItemName)),
        (WingsWindow, static _ =>
        {
            // The player selects two stacks, and the second one is used after the first.
            var cells = WindowCenter.Instance.Get(WingsWindow)!.Owner.FindBelow<WingMaterialRow>()!.Owner.FindAllBelow<ItemCell>();
            foreach (var cell in cells.Take(2)) cell.button!.OnClick(new());
            return Bag.GetItems(PackType.Item, default)!.Where(static item => ItemLogicUtility.Instance.IsWing((int)item.itemId)).ElementAt(1).guid;
        }, static player => player.Play.Click("_KeyRefiningBtn").Wait(1)),
        (nameof(ExchangeActiveTokenWin), static _ => ExchangeActiveTokenModel.Instance.ChoseEquips.First().guid,
            static player => player.Play.Click("m_ConvertBtn")),
        (nameof(EquipStarMaterialSelectWin), static player =>
        {
            Int2 slot = new(Stars.selectedLevel.value, Stars.selectedPlace.value);
            var cost = EquipStarConfig.Get(slot.x, slot.y, 4)!.CostItemDict;
            Give(player, cost.x, cost.y);
            player.Play.Wait(0.5);
            foreach (var piece in Stars.GetMaterials(slot, 4)!) Stars.AddMaterial(piece);
            return Stars.normalMaterials[0];
        }, static _ => Stars.DoStarUpgrade()),
        (nameof(ComposeEquipWin), static player =>
        {
            var recipe = ComposeWinModel.Instance.CurComposeModel!;
            foreach (var (item, count) in recipe.itemID.Zip(recipe.itemCount)) Give(player, item, count);
            Give(player, recipe.unfixedItemID[0], recipe.unfixedItemCount);
            player.Play.Wait(0.5);
            SelectEquipModel.Instance.SelectAutomatically();
            return SelectEquipModel.Instance.GetHaveUnfixedSelectItem()[0].guid;
        }, static player => player.Play.Click("composeBtn").Wait(0.3).Click("popConfirmBtn")),
    ];

    /// <summary>Requests name a slot of the bag. The server has sorted it already, but the client still shows the old order.</summary>
    [Fact]
    public void Right_after_sorting_the_item_is_used_that_the_player_has_pressed() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var (player, world) = (stage.Player, stage.Player.World);
        int Count(string guid) => Store.GetPack(world.Heroes.First(), PackType.Item).Values.FirstOrDefault(stack => stack.Guid == guid)?.Count ?? 0;
        // The bag is in reverse order before, so that sorting moves the items.
        void MixUp()
        {
            foreach (int item in (int[])[Potion, ChatCenter.Instance.bugleItem, Elixir, Gem, Feather]) Give(player, item);
            world.RunAndWait(() =>
            {
                var (hero, bag) = (world.Heroes.First(), Store.GetPack(world.Heroes.First(), PackType.Item));
                ItemStack[] stacks = [.. bag.Values.OrderByDescending(static stack => stack.Row.Type).ThenBy(static stack => stack.Row.ItemColor)];
                bag.Clear();
                foreach (var (slot, stack) in stacks.Index()) bag[slot] = stack;
                hero.Send(new H0711_tagClearItemPack { PackIndex = (byte)PackType.Item });
                Store.Send(hero, PackType.Item);
            });
            player.Play.Wait(0.5);
        }
        var faults = "";
        foreach (var (window, findItem, press) in Cases)
        {
            MixUp();
            if (window != "") Assert.Null(stage.Show(window));
            var item = findItem(player);
            int before = Count(item);
            world.Faults.Delay = 0.8;
            ItemLogicUtility.Instance.ResetPack(PackType.Item);
            press(player);
            player.Play.Wait(2);
            world.Faults.Delay = 0;
            faults += Count(item) < before ? "" : $"[{window} {before} {Count(item)}]";
            if (window != "") stage.Close(window);
        }

        // After a reconnect the waiting request is sent, but not after a logout.
        foreach (bool isLogout in (bool[])[false, true])
        {
            MixUp();
            var item = FindGuid(Elixir);
            int before = Count(item);
            world.Faults.Delay = 0.8;
            ItemLogicUtility.Instance.ResetPack(PackType.Item);
            ItemOperateUtility.Instance.UseItem(item);
            player.Play.Wait(0.2);
            if (isLogout) Player.Net.LoginOut(); else NetworkFaults.Drop(world);
            world.Faults.Delay = 0;
            player.Until(isLogout ? GameNetSystem.NetState.NerverConnect : GameNetSystem.NetState.AccountLogin);
            if (isLogout)
            {
                player.Play.Wait(3);
                player.TypeAccount();
                Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
                // A press where a button of the login window has just vanished hits nothing.
                player.Play.Wait(1.5).Click("m_Begin");
            }
            player.Until(GameNetSystem.NetState.Connected, 30);
            player.Play.Wait(1);
            faults += before - Count(item) == (isLogout ? 0 : 1) ? "" : $"[logout {isLogout} {before} {Count(item)}]";
        }
        Assert.True(faults == "", faults);
    });

    /// <summary>The server ignores the request to sort, because the hero is just leaving the map. Later ones must not wait for the answer.</summary>
    [Fact]
    public void Sorting_at_a_gate_does_not_block_the_bag() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        var (world, hero) = (player.World, player.World.Heroes.First());
        Give(player, Potion);
        player.Play.Wait(0.5);
        int before = Store.Count(hero, Potion);
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Login>().Travel(hero, Place.SpawnPoint(MapIds.RedTerraces)));
        ItemLogicUtility.Instance.ResetPack(PackType.Item);
        Assert.True(player.Sees(() => hero.IsInWorld && !StageLoad.Instance.isLoading, 40));
        ItemOperateUtility.Instance.UseItem(FindGuid(Potion));
        Assert.True(player.Sees(() => Store.Count(hero, Potion) < before, 3));

        // On a slow connection, the player can sort the bag before the client hears that the hero has arrived. Until the answer comes, the client has
        // the old slots.
        world.Faults.Delay = 1;
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Login>().Travel(hero, Place.SpawnPoint(MapIds.Village)));
        Assert.True(player.Sees(static () => StageLoad.Instance.isLoading) && player.Sees(static () => !StageLoad.Instance.isLoading, 40));
        player.Play.Wait(0.5);
        ItemLogicUtility.Instance.ResetPack(PackType.Item);
        player.Play.Wait(0.75);
        Assert.False(ItemLogicUtility.Instance.isPackResetOk);
    });
}
