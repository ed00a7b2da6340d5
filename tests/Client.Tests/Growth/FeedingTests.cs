using PracticeWorld;
using PracticeWorld.Features;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>Upgrades take only the materials that they need.</summary>
public class FeedingTests
{
    const int Down = 3808, Flint = 6061, Oar = 1, Ruby = 3201, Better = 3202, Herb = 3020;

    static byte PlaceOf(Hero hero, int item) => (byte)Store.Of(hero, PackType.Item).First(one => one.Value.Item == item).Key;

    static void Fill(Counter world) => world.Do(() =>
    {
        while (world.Get<Store>().Give(world.Hero, Herb, ServerTables<ItemConfig>.Get(Herb)!.PackCount)) { }
    });

    [Fact]
    public void WingsLeaveWhatTheyDoNotNeed() => Fresh.Run(static () =>
    {
        using var world = new Counter(120);
        world.Do(() => world.Get<Store>().Give(world.Hero, Down, 90));
        world.Ask(new CA32E_tagCMWingUp { Count = 1, WingIndexList = [PlaceOf(world.Hero, Down)] });
        int left = Store.Count(world.Hero, Down);
        Assert.InRange(left, 1, 89);
        world.Ask(new CA32E_tagCMWingUp { Count = 1, WingIndexList = [PlaceOf(world.Hero, Down)] });
        Assert.Equal(left, Store.Count(world.Hero, Down));
    });

    [Fact]
    public void AToolTakesNoBlowAfterItsLastLevel() => Fresh.Run(static () =>
    {
        using var world = new Counter(120);
        int Strike()
        {
            world.Do(() => world.Get<Store>().Give(world.Hero, Flint, byte.MaxValue - Store.Count(world.Hero, Flint)));
            world.Ask(new CA555_tagCMGodWeaponPlus { WeaponType = Oar, ItemID = Flint, ItemCount = byte.MaxValue });
            return byte.MaxValue - Store.Count(world.Hero, Flint);
        }
        int taken = byte.MaxValue;
        while (taken == byte.MaxValue) taken = Strike();
        Assert.InRange(taken, 1, byte.MaxValue - 1);
        Assert.Equal(0, Strike());
    });

    [Fact]
    public void AFullBagLosesNoGem() => Fresh.Run(static () =>
    {
        using var world = new Counter(120);
        byte staff = (byte)ServerTables<EquipPlaceMapConfig>.All.First(static row => row is { LV: 3, EquipPlace: 1 }).PackIndex;
        world.Do(() => world.Get<Store>().Give(world.Hero, Ruby));
        world.Ask(new CA304_tagCMEquipEnchase { EquipIndex = staff, StoneIndex = PlaceOf(world.Hero, Ruby) });
        Fill(world);
        world.Ask(new CA305_tagCMEquipStonePick { EquipIndex = staff });
        Assert.Equal("BagFull", world.Last<H0212_tagNotifyCode>()?.Msg);
        Assert.Null(world.Last<HA3BC_tagMCStoneInfo>());
        // Replacing a gem needs no free place in the bag.
        world.Do(() => { Store.TakeFrom(world.Hero, PackType.Item, 0, Store.Of(world.Hero, PackType.Item)[0].Count); world.Get<Store>().Give(world.Hero, Better); });
        world.Ask(new CA304_tagCMEquipEnchase { EquipIndex = staff, StoneIndex = PlaceOf(world.Hero, Better) });
        Assert.Equal(1, Store.Count(world.Hero, Ruby));
    });

    // Reiki roots and wings give percentage bonuses. They must count in fights and appear on the hero's page.
    [Fact]
    public void SharesCount() => Fresh.Run(static () =>
    {
        using var world = new Counter(120);
        world.Do(() => world.Get<HeroHealth>().SendAttributes(world.Hero));
        var told = world.Heard.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static some => some.RefreshType);
        int wings = (int)told.Last(static one => one.RefreshType == (byte)PlayerDataType.SkillAtkRate).Value;
        Assert.Equal(world.Get<HeroHealth>().AttributesOf(world.Hero)[HeroAttributes.SkillDamage], wings);
        Assert.True(wings > 0);
        var strength = new HeroAttributes { [HeroAttributes.Attack] = 1000, [HeroAttributes.AttackShare] = 250 };
        strength.ApplyShares();
        Assert.Equal(1025, strength[HeroAttributes.Attack]);
    });
}
