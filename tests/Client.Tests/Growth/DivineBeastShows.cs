using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>Prepares the windows of the divine beasts: one beast is deployed, another lacks one item, and there are materials for upgrades.</summary>
abstract class BeastShow : CompanionShow
{
    /// <summary>The second slot has an item with a long name and a level.</summary>
    const int FirstBeastItemId = 9212, LongNameSlot = 1, LongNameItemId = 9225;

    protected static DogzModel Beasts => Of<DogzModel>();

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            var things = Player.World.Get<Bags>();
            var worn = Bags.GetPack(hero, PackType.DogzEquip);
            if (worn.Count >= 8) return;
            for (int i = 0; i < 8; i++)
                worn[i] = new()
                {
                    Item = i == LongNameSlot ? LongNameItemId : FirstBeastItemId + i % 5 * 10 + i / 5,
                    Data = i < 3 ? $"{{'31':[{i + 1},{90 + 90 * i}]}}" : "",
                };
            foreach (var (gift, count) in (ReadOnlySpan<(int, int)>)[(9212, 1), (9223, 1), (9233, 1), (9243, 2), (9254, 1), (9261, 12),
                (9262, 3)]) things.TryAdd(hero, gift, count);
            things.TryAdd(hero, 9264);
            things.TryAdd(hero, 9214, template: new() { Item = 9214, Data = "{'31':[3,260]}" });
            Bags.Send(hero, PackType.DogzEquip);
            Player.World.Handle(hero, new CA5C2_tagCMDogzBattleStateChange { DogzID = 1, BatteState = 1 });
        });
        Player.Sees(static () => Beasts.TryGetAssistDogzState(1), 3);
        base.Open(window);
    }
}

sealed class DogzActiveWinShow : BeastShow;

sealed class DogzPackWinShow : BeastShow
{
    public override void Open(string window)
    {
        Beasts.presentSelectDogz = 2;
        base.Open(window);
    }
}

sealed class SelectDogzItemWinShow : BeastShow
{
    public override void Open(string window)
    {
        Beasts.GetDogzItemListByIndex(1, 3);
        base.Open(window);
    }
}

sealed class DogzStrengthenWinShow : BeastShow;

sealed class DogzDetailsWinShow : BeastShow
{
    public override void Open(string window)
    {
        base.Open(nameof(DogzStrengthenWin));
        Player.Sees(static () => Of<DogzPackModel>().dogzStrengthenEquips.Count > 0, 3);
        Beasts.presentSelectDogz = 1;
        DogzDetailsWin.Show(Of<DogzPackModel>().dogzStrengthenEquips[0]);
    }
}

sealed class GodBeastReinforcementWinShow : BeastShow
{
    public override void Ready()
    {
        Player.Sees(static () => false, 0.5);
        var (care, food) = (Of<GodBeastModel>(), GodBeastModel.GetGodBeastBag());
        care.SelectForConsumption(food[0].gridIndex, 2);
    }
}

sealed class CrystalSelectionWinShow : BeastShow
{
    public override void Open(string window)
    {
        (Of<GodBeastModel>().Crystal_ItemModel, Of<GodBeastModel>().ItemPos) = (GodBeastModel.GetGodBeastBag().Find(static one => one.count > 1), 2);
        base.Open(window);
    }
}
