using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>Whatever a request contains, items stay in packs where they belong, and none is duplicated.</summary>
public class PackRequestTests
{
    const int OreId = 3021, PetId = 1801;

    static void MoveItem(TestWorld world, PackType from, int place, PackType to, int goal) => world.Ask(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to, DestIndex = (ushort)goal,
    });

    static int[] In(TestWorld world, PackType pack) => [.. Bags.GetPack(world.Hero, pack).Values.Select(static one => one.Item)];

    [Fact]
    public void Items_stay_in_the_packs_where_they_belong() => Trial.RunAll(
        new("bag and depot change things", 30, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, OreId));
            int place = Bags.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == OreId).Key;
            MoveItem(world, PackType.Item, place, PackType.Warehouse, 3);
            return Bags.Count(world.Hero, OreId, PackType.Warehouse);
        }, 1),
        new("nothing gets among the pets that is none, and no pet into the bag", 40, static world =>
        {
            int before = In(world, PackType.PetPack).Length;
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, OreId));
            for (int place = 0; place < 12; place++)
            {
                MoveItem(world, PackType.Item, place, PackType.PetPack, 20 + place);
                MoveItem(world, PackType.PetPack, place, PackType.Item, 40 + place);
            }
            return In(world, PackType.PetPack).Length - before;
        }, 0),
        new("the mount stays below its hero", 40, static world =>
        {
            int mounts = Bags.GetPack(world.Hero, PackType.Equip).Count(static one => one.Value.Row.EquipPlace == (int)RoleEquipType.Mount);
            for (int place = 0; place < 200; place++) world.Ask(new C0704_tagCUnEquipItem { EquipIndex = (byte)place, PackIndex = 50 });
            return (mounts, Bags.GetPack(world.Hero, PackType.Equip).Count);
        }, (1, 1)),
        new("a guard is called back once", 60, static world =>
        {
            world.Do(() =>
            {
                world.Get<Bags>().TryAdd(world.Hero, PetId);
                world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.BoundDiamonds, 500);
            });
            var (place, fox) = Bags.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == PetId);
            fox.Ends = Clocks.Now.AddHours(-1);
            uint had = PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.BoundDiamonds);
            for (int press = 0; press < 3; press++)
                world.Ask(new CA307_tagCMItemRenew { ItemIndex = (byte)place, MoneyType = (byte)Money.BoundDiamonds });
            return had - PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.BoundDiamonds);
        }, 60u),
        new("a quest notices what comes out of the depot", 60, static world =>
        {
            const int quest = 2001, wanted = 3001;
            world.Do(() =>
            {
                PracticeWorld.Features.Quests.GetQuests(world.Hero).Running[quest] = new() { Step = 1 };
                world.Get<Bags>().TryAdd(world.Hero, wanted, 5, PackType.Warehouse);
            });
            world.Ask(new C0C02_tagCGetItemInWarehouse { Count = 5 });
            return PracticeWorld.Features.Quests.GetQuests(world.Hero).Running[quest].Step;
        }, 2));
}
