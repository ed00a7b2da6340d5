using Client.Tests.World;
using Bags = PracticeWorld.Features.Packs;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>The hero has items for mounts, pets, fashion or wings in his bag.</summary>
abstract class CompanionShow : WindowShow
{
    protected static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    /// <summary>Makes sure that the hero has at least this many of the item.</summary>
    protected void Has(int item, int count)
    {
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            int lacks = count - Bags.Count(hero, item);
            if (lacks <= 0 || Player.World.Get<Bags>().TryAdd(hero, item, lacks)) return;
            // Windows that were shown before have filled the bag.
            var (slot, stack) = Bags.GetPack(hero, PackType.Item).Last();
            Bags.TakeFromSlot(hero, PackType.Item, slot, stack.Count);
            Player.World.Get<Bags>().TryAdd(hero, item, lacks);
        });
        Player.Sees(() => Of<PackModel>().GetItemCountByID(PackType.Item, item, true) >= count, 3);
    }
}

/// <summary>The hero has a pet, and food for it.</summary>
abstract class PetShow : CompanionShow
{
    protected void AddPet()
    {
        var (pets, spark) = (Of<PetModel>(), PetInfoConfig.Get(83101)!);
        if (!pets._DicPetBack.ContainsKey(spark.ID))
        {
            Has(spark.UnLockNeedItemID, spark.UnLockNeedItemCnt);
            GameNetSystem.Instance.SendInfo(new CA702_tagCMActivatePet { PetNPCID = (uint)spark.ID });
        }
        Player.Sees(() => pets._DicPetBack.ContainsKey(spark.ID), 3);
        // The new pet is presented when the hero has stood for a second.
        if (Player.Sees(static () => WindowCenter.Instance.IsOpen<RidingAndPetActivationWin>(), 4))
            WindowCenter.Instance.CloseImmediately(nameof(RidingAndPetActivationWin));
        Has(4151, 6);
    }
}

/// <summary>The hero has his first mount, as every hero of his level.</summary>
abstract class MountShow : CompanionShow
{
    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            hero.Saved<PracticeWorld.Features.Mounts.HeroData>().Has |= 1u << 1;
            Player.World.Get<PracticeWorld.Features.Mounts>().OnLogin(hero);
        });
        Player.Sees(static () => Of<MountModel>().SkinPlusState != 0, 3);
        base.Open(window);
    }
}

sealed class PetWinShow : MountShow;

sealed class MountWinShow : MountShow
{
    public override void Open(string window)
    {
        base.Open(window);
        // The tab of the pets opens instead if it has the more important red point.
        if (!Player.Sees(static () => WindowCenter.Instance.IsOpen<MountWin>(), 2)) Player.Play.Click("Function_0");
    }

    public override void Ready() => Has(3531, 12);
}

sealed class PetAttributeWinShow : PetShow
{
    public override void Ready() => AddPet();
}

sealed class PetSkillsWinShow : PetShow
{
    public override void Ready() => AddPet();
}

sealed class MountSkinWinShow : CompanionShow
{
    public override void Open(string window)
    {
        Has(6005, 1);
        base.Open(window);
    }
}

sealed class PetStoneTipsWinShow : CompanionShow
{
    public override void Open(string window)
    {
        Has(Of<PetModel>()._TagPetItem.Keys.First(), 3);
        base.Open(window);
    }
}

sealed class MountStoneTipsWinShow : CompanionShow
{
    public override void Open(string window)
    {
        Has(Of<MountModel>()._DicMountItem.Keys.First(), 3);
        base.Open(window);
    }
}

/// <summary>Shows the data of another player, as the server sends them.</summary>
abstract class OtherCompanionShow : CompanionShow
{
    const int OtherPlayerId = 4711;

    public override void Open(string window)
    {
        var particulars = Of<RoleParticularModel>();
        particulars.ViewKingFairyLeader(OtherPlayerId);
        TestClient.Receive(new HA705_tagSCQueryPlayerCacheResult
        {
            PlayerID = OtherPlayerId, PropData = "{'LV':140,'Job':1}",
            PlusData = "{'FightPowerDict':{'4':5210,'5':8800},'Horse':[{'id':1,'lv':1},{'id':2,'lv':1}],'Pet':{'AtkSpeed':10,'PetLV':[{'id':83101,'lv':4},{'id':84002,'lv':2}]},"
                + $"'Fruit':{{'{Of<PetModel>()._TagPetItem.Keys.First()}':4,'{Of<MountModel>()._DicMountItem.Keys.First()}':7}}}}",
        });
        particulars.viewPetStone = true;
        base.Open(window);
    }
}

sealed class ViewHorseDetailWinShow : OtherCompanionShow;
sealed class ViewPetDetailWinShow : OtherCompanionShow;
sealed class ViewPetHorseStoneWinShow : OtherCompanionShow;

sealed class RidingAndPetActivationWinShow : CompanionShow
{
    public override void Open(string window) =>
        Of<RidingAndPetActivationModel>().RidingAndPetActivationSet(RidingAndPetActivation.PetActivation, 84002, 0, 1);
}

sealed class TargetPetAttrWinShow : PetShow
{
    public override void Open(string window)
    {
        AddPet();
        var model = Of<RidingAndPetActivationModel>();
        (model.property, model.RidingId) = (PropertyTip.Pet, Of<PetModel>()._DicPetBack.Keys.First());
        base.Open(window);
    }
}

sealed class FashionDetailsWinShow : CompanionShow
{
    public override void Open(string window) => Of<FashionDressModel>().ViewFashionDressDetails(FashionDressConfig.GetValues()[0].CoatID);
}

sealed class WingsBouncedWinShow : CompanionShow
{
    public override void Open(string window)
    {
        foreach (var wings in ItemConfig.GetValues().Where(static row => row.Type == 113).Take(2)) Has(wings.ID, 1);
        base.Open(window);
    }
}

sealed class WingRefiningWinShow : CompanionShow
{
    public override void Ready()
    {
        Has(ItemConfig.GetValues().First(static row => row.Type == 113).ID, 1);
        if (WingsBouncedWin.GetWearableWings().FirstOrDefault() is { } wings) ItemOperateUtility.Instance.PutOnItem(wings.guid);
        Player.Sees(static () => StrengthenModel.WornWings is not null, 3);
        foreach (var food in ItemConfig.GetValues().Where(static row => row.Type is 39 or 52).Take(3)) Has(food.ID, 4);
    }
}
