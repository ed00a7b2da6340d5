using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;
using Vexal.UI;

namespace Client.Tests.Items;

public class PackTests
{
    static PackModel Packs => PackModel.Instance;
    static int CountOf(int item) => Packs.GetItemCountByID(PackType.Item, item);
    static void Send(GameNetPackBasic wish) => GameNetSystem.Instance.SendInfo(wish);

    const int Draught = 3003, PeltId = 3001, Blade = 11201;

    [Fact]
    public void Items_are_worn_split_sorted_sold_and_used() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var hero = player.World.Accounts.Heroes.Single();
        player.World.RunAndWait(() =>
        {
            (hero.Job, hero.Level) = (1, 12);
            var packs = player.World.Get<Server>();
            packs.TryAdd(hero, PeltId, 5);
            packs.TryAdd(hero, Draught, 3);
            packs.TryAdd(hero, Blade);
        });
        Assert.True(player.Sees(() => CountOf(Blade) == 1, 5));
        uint attack = (uint)PlayerDatas.Instance.extersion.MAXATK;

        Send(new C0703_tagCEquipItem { ItemIndex = 2 });
        Assert.True(player.Sees(() => CountOf(Blade) == 0 && PlayerDatas.Instance.extersion.MAXATK > attack, 5));
        Send(new C0708_tagCDragItem { SrcIndex = 0, DestIndex = 9, ItemCount = 2 });
        Assert.True(player.Sees(() => Packs.GetItemByIndex(PackType.Item, 9)?.count == 2, 5));
        Send(new C070F_tagCItemPackReset { Type = (byte)PackType.Item });
        Assert.True(player.Sees(() => Packs.GetItemByIndex(PackType.Item, 9) is null && CountOf(PeltId) == 5, 5));

        ulong copper = UIHelper.GetMoneyCnt(3);
        int pelts = Enumerable.Range(0, 4).First(static place => Packs.GetItemByIndex(PackType.Item, place)?.itemId == PeltId);
        Send(new C0806_tagCPlayerSellItem { PackType = (byte)PackType.Item, ItemIndex = (byte)pelts });
        Assert.True(player.Sees(() => CountOf(PeltId) == 0 && UIHelper.GetMoneyCnt(3) > copper, 5));

        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(hero, 500));
        int draughts = Enumerable.Range(0, 4).First(static place => Packs.GetItemByIndex(PackType.Item, place)?.itemId == Draught);
        Send(new CA323_tagCMUseItems { ItemIndex = (byte)draughts, UseCnt = 1 });
        Assert.True(player.Sees(() => CountOf(Draught) == 2, 5));
        // All potions share one cooldown.
        Send(new CA323_tagCMUseItems { ItemIndex = (byte)draughts, UseCnt = 1 });
        Assert.False(player.Sees(() => CountOf(Draught) < 2, 1));
    });
}
