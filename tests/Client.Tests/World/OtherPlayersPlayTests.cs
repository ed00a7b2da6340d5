using Vexal.UI;

namespace Client.Tests.World;

public class OtherPlayersPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int SabreId = 11721, GuardId = 1801;

    // Two players of one world. Each sees how the other changes his equipment, rides, fights, dies, revives and leaves.
    [Fact]
    public void Two_players_see_each_other() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = Ann, Name = "Ann", Job = 2, Level = 30, StartLevel = 30, MapID = 10020, X = 196, Y = 70 };
            player.World.Accounts.GetOrCreate("Ben").Hero =
                new() { ID = Ben, Name = "Ben", Job = 1, Level = 65, StartLevel = 65, MapID = 10020, X = 200, Y = 70 };
        });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && PlayerDatas.Instance.IsTickVaild()));

        var guest = new SecondClient(player, "Ben");
        bool Sees(string looks) => player.Sees(() => SecondClient.Describe(GAMgr.Instance.GetBySID(Ben)).Contains(looks), 15);
        string Now() => SecondClient.Describe(GAMgr.Instance.GetBySID(Ben));
        // The other client learns of a change some frames later.
        string WaitForOtherClient(string looks)
        {
            var text = "";
            for (int i = 0; i < 20 && !text.Contains(looks); i++) text = guest.Run(player, $"see {Ann}");
            return text;
        }
        Assert.True(Sees("alive"), Now());
        Assert.StartsWith("Ann wears", guest.Run(player, $"see {Ann}"));

        // The other player stays where he has stopped. With few frames a second each step is longer than the distance to that place.
        var figure = GAMgr.Instance.GetBySID(Ben)!;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero!.Send(new HB40A_tagMCPYPlayerMove
        {
            ObjID = Ben, ClientPosX = (ushort)(figure.Pos.X * 100 + 400), ClientPosY = (ushort)(figure.Pos.Z * 100), Speed = 100,
        }));
        player.Play.Wait(3);
        Assert.Equal(GAStaticDefine.Act_Idle, figure.NextAction);

        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>()
            .TryAdd(player.World.Accounts.GetOrCreate("Ben").Hero!, SabreId));
        guest.Run(player, $"wear {SabreId}");
        Assert.True(Sees($" {SabreId},"), Now());
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>()
            .TryAdd(player.World.Accounts.GetOrCreate("Ben").Hero!, GuardId));
        guest.Run(player, $"wear {GuardId}");
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(Ben * 100 + 1) is GA_Guard { itemID: GuardId }));
        guest.Run(player, "ride 1");
        Assert.True(Sees("Ride"), Now());
        // A rider stays on his mount after a disconnect and when he comes back from another map.
        var ben = player.World.Accounts.GetOrCreate("Ben").Hero!;
        player.World.RunAndWait(() => ben.MainSession!.Close());
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(Ben) is null));
        Assert.True(Sees("Ride"), Now());
        foreach (int map in (int[])[MapIds.Village, MapIds.BambooPass])
        {
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>().Travel(ben, new((ushort)map, 200, 70)));
            Assert.True(player.Sees(() => ben.IsInWorld && ben.MapID == map, 30));
        }
        Assert.True(Sees("Ride"), Now());
        player.World.RunAndWait(() =>
        {
            player.World.Get<PracticeWorld.Features.Realms>().SetRealm(ben, 5);
            player.World.Handle(ben, new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 1, ReqMaxLV = 200 });
        });
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(Ben)!.ActorInfo is { realm: 5, teamID: > 0 }));
        // A player who arrives later must not see the stunned player on his mount either.
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Statuses>()
            .Add(Ben, GameObjType.gotPlayer, ben.MapID, PracticeWorld.Features.Statuses.StunnedBuff, 1));
        Assert.True(Sees("Normal"), Now());
        Assert.True(player.Sees(() => !player.World.Get<PracticeWorld.Features.Mounts>().IsRiding(ben), 3));
        player.Play.Wait(1);

        StatusMgr.Instance.Init();
        Assert.Equal("True", guest.Run(player, "angry"));
        Assert.Equal("True", guest.Run(player, $"strike {Ann}", 80));
        Assert.True(player.Sees(() => PlayerDatas.Instance.hero!.ActorInfo.serverDie));
        Assert.Contains("dead", WaitForOtherClient("dead"));
        // Ann hadn't attacked him, so everybody sees his name in red. A player who was hidden for a moment has a new name.
        Label BensName() => HUDCenter.hudRoot!.headUpNameCanvas!.Owner.FindAllBelow<Label>().Single(static text => text.Text == "Ben");
        Assert.True(player.Sees(() => BensName().Colour == UIHelper.GetUIColor(TextColType.Red)));
        foreach (bool isShown in (bool[])[false, true]) GAMgr.Instance.GetBySID(Ben)!.ShowOrHideModel(isShown);
        Assert.Equal(UIHelper.GetUIColor(TextColType.Red), BensName().Colour);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Revive(player.World.Accounts.GetOrCreate("Ann").Hero!));
        Assert.True(player.Sees(() => !PlayerDatas.Instance.hero!.ActorInfo.serverDie));
        Assert.Contains("alive", WaitForOtherClient("alive"));

        guest.Dispose();
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(Ben) is null));
    });

    // A guard follows his hero and collects drops, as long as he is equipped and the hero is alive.
    [Fact]
    public void A_guard_collects_drops() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = Ann, Name = "Ann", Job = 1, Level = 12, StartLevel = 12, MapID = 10010, X = 128, Y = 78 });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && PlayerDatas.Instance.IsTickVaild()));
        var hero = PlayerDatas.Instance.hero!;
        var bag = PackModel.Instance;
        GA_Guard? Guard() => GAMgr.Instance.GetBySID(Ann * 100 + 1) as GA_Guard;
        void Drop(int item, float away) => player.World.RunAndWait(() =>
        {
            var owner = player.World.Accounts.GetOrCreate("Ann").Hero!;
            player.World.Get<PracticeWorld.Features.GroundItems>().Drop(owner, item, 1, PracticeWorld.Place.Of(owner) with { X = owner.X + away });
        });

        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>()
            .TryAdd(player.World.Accounts.GetOrCreate("Ann").Hero!, GuardId));
        Assert.True(player.Sees(() => bag.GetItemsById(PackType.Item, GuardId) is [_, ..]));
        ItemOperateUtility.Instance.PutOnItem(bag.GetItemsById(PackType.Item, GuardId)![0].guid);
        Assert.True(player.Sees(() => Guard() is { Body: not null }));

        const int pelt = 3001;
        int had = bag.GetItemCountByID(PackType.Item, pelt);
        var stood = hero.Pos;
        Drop(pelt, 14);
        Assert.True(player.Sees(() => Guard()!.guardState == GA_Guard.GuardState.PickUp));
        Assert.True(player.Sees(() => bag.GetItemCountByID(PackType.Item, pelt) == had + 1));
        Assert.True(player.Sees(() => Guard() is { guardState: GA_Guard.GuardState.Idle } guard
            && MathUtility.DistanceSqrtXZ(guard.Pos, hero.Pos) < 4));
        Assert.Equal(stood, hero.Pos);

        // When the hero dies, the guard disappears, and he returns when the hero is revived.
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>()
            .Damage(player.World.Accounts.GetOrCreate("Ann").Hero!, uint.MaxValue, byNpc: 10101));
        Assert.True(player.Sees(() => Guard() is { IsStateActive: false }));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Revive(player.World.Accounts.GetOrCreate("Ann").Hero!));
        Assert.True(player.Sees(() => Guard() is { IsStateActive: true } guard && MathUtility.DistanceSqrtXZ(guard.Pos, hero.Pos) < 4));

        ItemOperateUtility.Instance.PutOffEquip(bag.GetItemByIndex(PackType.Equip, EquipSet.ClientPlaceToServerPlace(new(0, 14)))!.guid);
        Assert.True(player.Sees(() => Guard() is null));

        // If a guard would be useful, he is offered until he is equipped.
        var guards = Vexal.UI.GuardModel.Instance;
        Assert.True(player.Sees(() => bag.GetItemsById(PackType.Item, GuardId) is [_, ..]));
        guards.CheckFairyLandGuard();
        Assert.Equal((true, (uint)GuardId), (guards.fairyLandGuard, guards.fairyLandItemModel?.itemId));
        ItemOperateUtility.Instance.PutOnItem(guards.fairyLandItemModel!.guid);
        Assert.True(player.Sees(() => !guards.fairyLandGuard));
    });
}
