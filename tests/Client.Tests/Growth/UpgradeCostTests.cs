using PracticeWorld;
using PracticeWorld.Features;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>Upgrades take only the materials that they need.</summary>
public class UpgradeCostTests
{
    const int Down = 3808, FlintId = 6061, OarWeaponType = 1, RubyId = 3201, BetterRubyId = 3202, HerbId = 3020;

    static byte GridOf(Hero hero, int item) => (byte)Store.GetPack(hero, PackType.Item).First(one => one.Value.Item == item).Key;

    static void FillBag(TestWorld world) => world.Do(() =>
    {
        while (world.Get<Store>().TryAdd(world.Hero, HerbId, ServerTables<ItemConfig>.Get(HerbId)!.PackCount)) { }
    });

    [Fact]
    public void Wings_take_only_the_feathers_they_need() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(120);
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, Down, 90));
        world.Ask(new CA32E_tagCMWingUp { Count = 1, WingIndexList = [GridOf(world.Hero, Down)] });
        int left = Store.Count(world.Hero, Down);
        Assert.InRange(left, 1, 89);
        world.Ask(new CA32E_tagCMWingUp { Count = 1, WingIndexList = [GridOf(world.Hero, Down)] });
        Assert.Equal(left, Store.Count(world.Hero, Down));
    });

    [Fact]
    public void A_god_weapon_at_its_last_level_takes_no_material() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(120);
        int Strike()
        {
            world.Do(() => world.Get<Store>().TryAdd(world.Hero, FlintId, byte.MaxValue - Store.Count(world.Hero, FlintId)));
            world.Ask(new CA555_tagCMGodWeaponPlus { WeaponType = OarWeaponType, ItemID = FlintId, ItemCount = byte.MaxValue });
            return byte.MaxValue - Store.Count(world.Hero, FlintId);
        }
        int taken = byte.MaxValue;
        while (taken == byte.MaxValue) taken = Strike();
        Assert.InRange(taken, 1, byte.MaxValue - 1);
        Assert.Equal(0, Strike());
    });

    /// <summary>Each step costs something, so each must add something.</summary>
    [Fact]
    public void Every_step_of_strengthening_stars_and_old_tools_adds_an_attribute()
    {
        var steps = ServerTables<ItemPlusConfig>.All
            .Select(static row => (Series: $"strengthening {row.type}", Step: row.level, Sum: row.attValue.Sum()))
            .Concat(ServerTables<EquipStarConfig>.All.Select(static row =>
                (Series: $"stars {row.Level} {row.EquipPlace}", Step: row.Star, Sum: row.BaseAttrInfo.Sum(static gain => gain.y))))
            .Concat(ServerTables<GodWeaponConfig>.All.Select(static row => (Series: row.Name, Step: row.Lv, Sum: row.AttrNum.Sum())));
        foreach (var series in steps.GroupBy(static one => one.Series))
        {
            var sums = series.OrderBy(static one => one.Step).ToArray();
            for (int i = 1; i < sums.Length; i++) Assert.True(sums[i].Sum > sums[i - 1].Sum, $"{series.Key}: step {sums[i].Step} adds nothing");
        }
    }

    [Fact]
    public void A_gem_is_not_removed_into_a_full_bag() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(120);
        byte staff = (byte)ServerTables<EquipPlaceMapConfig>.All.First(static row => row is { LV: 3, EquipPlace: 1 }).PackIndex;
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, RubyId));
        world.Ask(new CA304_tagCMEquipEnchase { EquipIndex = staff, StoneIndex = GridOf(world.Hero, RubyId) });
        FillBag(world);
        world.Ask(new CA305_tagCMEquipStonePick { EquipIndex = staff });
        Assert.Equal("BagFull", world.Last<H0212_tagNotifyCode>()?.Msg);
        Assert.Null(world.Last<HA3BC_tagMCStoneInfo>());
        // Replacing a gem needs no free place in the bag.
        world.Do(() => { Store.TakeFromSlot(world.Hero, PackType.Item, 0, Store.GetPack(world.Hero, PackType.Item)[0].Count); world.Get<Store>()
            .TryAdd(world.Hero, BetterRubyId); });
        world.Ask(new CA304_tagCMEquipEnchase { EquipIndex = staff, StoneIndex = GridOf(world.Hero, BetterRubyId) });
        Assert.Equal(1, Store.Count(world.Hero, RubyId));
    });

    // Reiki roots and wings give percentage bonuses. They must count in fights and appear on the hero's page.
    [Fact]
    public void Percentage_bonuses_count_in_fights_and_are_shown() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(120);
        world.Do(() => world.Get<HeroHealth>().SendAttributes(world.Hero));
        var refreshTypes = world.Sent.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static some => some.RefreshType);
        int wings = (int)refreshTypes.Last(static one => one.RefreshType == (byte)PlayerDataType.SkillAtkRate).Value;
        Assert.Equal(world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.SkillDamage], wings);
        Assert.True(wings > 0);
        var strength = new HeroAttributes();
        strength.Add(HeroAttributes.Attack, 1000);
        strength.Add(HeroAttributes.AttackShare, 250);
        strength.ApplyShares();
        Assert.Equal(1025, strength[HeroAttributes.Attack]);
    });
}
