using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Treasury = PracticeWorld.Features.Treasures;

namespace Client.Tests.Growth;

/// <summary>Windows show how much fighting power an upgrade adds. The server must add just as much to the hero's power.</summary>
public class AnnouncedPowerTests
{
    const int Wick = 84004, Shed = 7, Oar = 1, Cape = 101, DemonTreasure = 201, DemonLine = 10, Abacus = 303, CrestOfReed = 18000, VipRank = 5;

    /// <summary>One kind of upgrade.</summary>
    /// <param name="Make">Upgrades the hero on the server.</param>
    /// <param name="GetShown">The power that the client shows for it afterwards.</param>
    sealed record Upgrade(string Name, Action<PracticeServer, Hero> Make, Func<int> GetShown);

    static Upgrade GetTreasure(int id) => new($"treasure {id}", (world, hero) => world.Get<Treasury>().AddTreasure(hero, id),
        () => TreasureModel.Instance.GetTreasureFightPower(id, true));

    static Upgrade RaiseTool(int from, int to) => new($"tool from level {from} to {to}", (world, hero) =>
    {
        while (GodWeapons.GetLevels(hero).FirstOrDefault(static tool => tool.Key == Oar).Value < to)
            world.Handle(hero, new CA555_tagCMGodWeaponPlus { WeaponType = Oar, ItemCount = 1, IsAutoBuy = 1 });
    }, () => ReadWindow(() => ActivateShow.GodWeaponActivate(Oar, to, from)));

    static int ReadWindow(Action open)
    {
        open();
        return ActivateShow.fightPower;
    }

    static void Use(PracticeServer world, Hero hero, int item, int count, GameNetPackBasic request)
    {
        world.Get<PracticeWorld.Features.Packs>().TryAdd(hero, item, count);
        world.Handle(hero, request);
    }

    [Fact]
    public void Upgrades_add_the_power_that_windows_show() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(130);
        var (world, hero) = (player.World, player.World.Accounts.GetOrCreate("Ann").Hero!);
        world.RunAndWait(() => world.Get<Wallet>().Add(hero, Money.Diamonds, 10_000_000));
        int realm = Realms.GetRealm(hero) + 1, title = VipModel.Instance.GetVipTitle(VipRank)!.ID;
        int mountPower = MountModel.Instance.GetHorseFightPower();
        // The VIP window previews this treasure. Afterwards its power grows with each monster.
        int abacusPower = TreasureEffectModel.Instance.GetFightPower(Abacus, 1, 1);
        Upgrade[] upgrades =
        [
            new("realm", (server, one) => server.Get<Realms>().SetRealm(one, realm), () => ReadWindow(() => ActivateShow.RealmActivate(realm))),
            new("pet", static (server, one) => Use(server, one, 6006, 1, new CA702_tagCMActivatePet { PetNPCID = Wick }),
                static () => PetAttributeMethods.GetFightPower(Wick, 1)),
            new("class and skill of a pet", static (server, one) => Use(server, one, 4151, 30, new CA704_tagCMPetClassUP { UseItemCnt = 30 }),
                static () => PetAttributeMethods.GetFightPower(Wick, 2) - PetAttributeMethods.GetFightPower(Wick, 1)),
            new("level of mounts", static (server, one) => server.Handle(one, new CA527_tagCMHorseUp { UseItemCnt = 100, IsAutoBuy = 1 }),
                () => MountModel.Instance.GetHorseFightPower() - mountPower),
            new("mount", static (server, one) => Use(server, one, 6003, 1, new CA501_tagPlayerActivateHorse { HorseID = Shed }),
                static () => MountModel.Instance.GetMountSkinFightPower(Shed)),
            RaiseTool(0, 1), RaiseTool(1, 15), RaiseTool(15, 30),
            .. new[] { 101, 102, 302, 305, 306, 307, 308 }.Select(GetTreasure),
            GetTreasure(Abacus) with { GetShown = () => abacusPower },
            GetTreasure(DemonTreasure) with
            {
                Make = static (server, one) =>
                {
                    while (!Treasury.Has(one, DemonTreasure)) server.Get<Treasury>().CountDefeatedBoss(one, DemonLine);
                },
            },
            new("fashion", static (server, one) => Use(server, one, 6321, 1, new CA50B_tagCMCoatUp { CoatIndex = Cape }),
                static () => FashionDressModel.Instance.TryGetFashionDressProperty(Cape, 1, out var gain) ? UIHelper.GetFightPower(gain) : 0),
            new("crest", static (server, one) => server.Handle(one, new C0304_tagCAddSkillPoint { SkillID = CrestOfReed }),
                static () => ReadWindow(static () => ActivateShow.SablecrestSkillUnlock(CrestOfReed))),
            new("VIP title", (server, one) => server.Get<PracticeWorld.Features.Titles>().GiveTitle(one, title),
                static () => VipModel.Instance.GetTitlePower(VipRank)),
        ];
        var wrong = new List<string>();
        foreach (var upgrade in upgrades)
        {
            long gained = 0;
            world.RunAndWait(() =>
            {
                gained = -GetPower();
                upgrade.Make(world, hero);
                gained += GetPower();
            });
            player.Play.Run(3);
            int shown = upgrade.GetShown();
            // Five points of health are one of power, so the sum can be rounded differently.
            if (shown == 0 || Math.Abs(shown - gained) > 1) wrong.Add($"{upgrade.Name}: {shown} shown, {gained} gained");
        }
        Assert.Empty(wrong);

        long GetPower() => world.Get<HeroHealth>().GetAttributes(hero).Power;
    });
}
