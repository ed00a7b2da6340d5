using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>Base of the classes that prepare soul windows: the hero has some souls equipped and others in the pack.</summary>
abstract class SoulShow : WindowShow
{
    protected const int Stove = 9313, Table = 9314, Book = 9364, Coat = 9335, Axe = 9323, LastWord = 9325, Bell = 9368,
        TeaSet = 9400, Workshop = 9403, Forge = 9422;

    protected static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected void AddSouls(params int[] souls)
    {
        int before = VirtualPackModel.Instance.GetPackItemCount(PackType.GatherSoul);
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            foreach (int soul in souls) Player.World.Get<Bags>().TryAdd(hero, soul);
            foreach (var (money, most) in ((Money, uint)[])[(Money.SoulDust, 12400), (Money.SoulSplinters, 320), (Money.SoulCores, 12)])
                if (Wallet.GetAmount(hero, money) < most) Player.World.Get<Wallet>().Add(hero, money, most - Wallet.GetAmount(hero, money));
        });
        Player.Sees(() => VirtualPackModel.Instance.GetPackItemCount(PackType.GatherSoul) >= before + souls.Length, 3);
    }

    /// <summary>Equips these souls, and opens a hole if all are in use.</summary>
    protected void EquipSouls(params int[] souls)
    {
        foreach (int soul in souls)
        {
            if (Model.IsEquipped(soul)) continue;
            AddSouls(soul);
            if (Model.TryGetHighestLevelItem(soul, out var item)) Model.ExecuteEquipSoul(item);
            Player.Sees(() => Model.IsEquipped(soul), 3);
        }
    }

    public override void Open(string window)
    {
        // Two of them have the longest names.
        EquipSouls(Book, Coat, Bell, Forge);
        AddSouls(Stove, 9344, 9313, 9352, 9332, 9378, 9391, 9392, Workshop, 9322);
        base.Open(window);
    }
}

sealed class GatherSoulWinShow : SoulShow { public override void Ready() => Player.Sees(static () => false, 0.3); }

/// <summary>Opens beside the soul window.</summary>
sealed class GatherSoulTotalPropertyWinShow : SoulShow
{
    public override void Open(string window)
    {
        base.Open(nameof(GatherSoulWin));
        Player.Sees(static () => WindowCenter.Instance.IsOpen<GatherSoulWin>(), 3);
        WindowCenter.Instance.Open(window);
    }
}

sealed class GatherSoulResolveWinShow : SoulShow { public override void Ready() => Player.Play.Wait(0.3).Click("m_QualityBtn").Wait(0.3); }

sealed class GatherSoulLevelUpWinShow : SoulShow
{
    public override void Open(string window)
    {
        GatherSoulLevelUpWin.selectHole = Model.coreHole;
        base.Open(window);
    }
}

sealed class GatherSoulEquipListWinShow : SoulShow
{
    public override void Open(string window)
    {
        GatherSoulEquipListWin.selectHole = 0;
        base.Open(window);
    }
}

sealed class GatherSoulTipWinShow : SoulShow
{
    public override void Open(string window)
    {
        EquipSouls(Table);
        AddSouls(TeaSet);
        ItemTipUtility.ShowGatherSoul(PackType.InterimPack, 0);
    }

    public override void Ready() => Player.Sees(static () => false, 0.3);
}

/// <summary>The hero has opened the window from a soul, to see what can be made of it.</summary>
sealed class GatherSoulComposeWinShow : SoulShow
{
    public override void Open(string window)
    {
        AddSouls(Stove, 9333);
        Model.TryGetHighestLevelItem(Stove, out var stove);
        GatherSoulComposeModel.Instance.jumpGatherSoulItem = stove!.DisplayItem;
        base.Open(window);
    }
}

/// <summary>The explanation belongs to a currency that the player has clicked.</summary>
sealed class SystemMoneyRemindWinShow : WindowShow
{
    public override void Open(string window)
    {
        (SystemMoneyRemindWin.moneyType, SystemMoneyRemindWin.position) = ((int)Money.SoulDust, new(0, 0));
        base.Open(window);
    }
}
