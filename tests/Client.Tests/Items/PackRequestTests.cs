using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>Whatever a request contains, items stay in packs where they belong, and none is duplicated.</summary>
public class PackRequestTests
{
    const int Ore = 3021, Fox = 1801;

    static void Moves(Counter world, PackType from, int place, PackType to, int goal) => world.Ask(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to, DestIndex = (ushort)goal,
    });

    static int[] In(Counter world, PackType pack) => [.. Bags.Of(world.Hero, pack).Values.Select(static one => one.Item)];

    [Fact]
    public void ThingsStayWhereTheyBelong() => Trial.Hold(
        new("bag and depot change things", 30, static world =>
        {
            world.Do(() => world.Get<Bags>().Give(world.Hero, Ore));
            int place = Bags.Of(world.Hero, PackType.Item).First(static one => one.Value.Item == Ore).Key;
            Moves(world, PackType.Item, place, PackType.Warehouse, 3);
            return Bags.Count(world.Hero, Ore, PackType.Warehouse);
        }, 1),
        new("nothing gets among the pets that is none, and no pet into the bag", 40, static world =>
        {
            int before = In(world, PackType.PetPack).Length;
            world.Do(() => world.Get<Bags>().Give(world.Hero, Ore));
            for (int place = 0; place < 12; place++)
            {
                Moves(world, PackType.Item, place, PackType.PetPack, 20 + place);
                Moves(world, PackType.PetPack, place, PackType.Item, 40 + place);
            }
            return In(world, PackType.PetPack).Length - before;
        }, 0),
        new("the mount stays below its hero", 40, static world =>
        {
            int mounts = Bags.Of(world.Hero, PackType.Equip).Count(static one => one.Value.Row.EquipPlace == (int)RoleEquipType.Mount);
            for (int place = 0; place < 200; place++) world.Ask(new C0704_tagCUnEquipItem { EquipIndex = (byte)place, PackIndex = 50 });
            return (mounts, Bags.Of(world.Hero, PackType.Equip).Count);
        }, (1, 1)),
        new("a guard is called back once", 60, static world =>
        {
            world.Do(() =>
            {
                world.Get<Bags>().Give(world.Hero, Fox);
                world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.BoundDiamonds, 500);
            });
            var (place, fox) = Bags.Of(world.Hero, PackType.Item).First(static one => one.Value.Item == Fox);
            fox.Ends = Clocks.Device.AddHours(-1);
            uint had = PracticeWorld.Features.Wallet.Of(world.Hero, Money.BoundDiamonds);
            for (int press = 0; press < 3; press++) world.Ask(new CA307_tagCMItemRenew { ItemIndex = (byte)place, MoneyType = (byte)Money.BoundDiamonds });
            return had - PracticeWorld.Features.Wallet.Of(world.Hero, Money.BoundDiamonds);
        }, 60u));
}
