using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>How the client's models of mounts, pets, god weapons, fashion and treasures read the server's records.</summary>
public class CompanionModelTests
{
    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static void PutIntoBag(int item, int count) => TestClient.Receive(new H0704_tagRolePackRefresh
    {
        PackType = (byte)PackType.Item, ItemPlace = (byte)(item % 200), ItemID = (uint)item, ItemCount = (ushort)count, UserData = "",
        ItemGUID = $"thing{item}",
    });

    static void Open(params int[] functions) => TestClient.Receive(new HA302_tagMCFuncOpenStateList
    {
        FuncStateList = [.. functions.Select(static id => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState { FuncID = (byte)id, State = 1 })],
    });

    [Fact]
    public void Mounts_level_up_by_apples_and_are_unlocked_by_items() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var mounts = Of<MountModel>();
        var texts = new List<string>();
        mounts.onHorseLVUP += () => texts.Add("step");
        mounts.onMountSkinActive += () => texts.Add(string.Join(',', mounts.newMounts));
        Open(MountModel.RidingFuncId);
        TestClient.Receive(new HA301_tagTrainHorseData { LV = 1, EatItemCount = 11, SkinPlusState = 2 });
        Assert.Equal(1, mounts.GetTrainCount());
        Assert.Equal(RedPointState.None, mounts.RedPoint_Dan.state);
        PutIntoBag(3531, 1);
        Assert.Equal(RedPointState.Simple, mounts.RedPoint_Dan.state);
        // The last apple of a level also gives the level's own bonus: 5 health for the apple, 55 health and 3 attack for the level.
        Assert.Equal((60, 3), (mounts.GetNextTrainAttr()[6], mounts.GetNextTrainAttr()[7]));

        PutIntoBag(6001, 1);
        Assert.Equal(RedPointState.Simple, mounts.DeblockingRedPoint[5].state);
        TestClient.Receive(new HA301_tagTrainHorseData { LV = 2, EatItemCount = 0, SkinPlusState = 2 | 1 << 5 });
        Assert.Equal(["step", "5"], texts);
        Assert.Equal(RedPointState.None, mounts.DeblockingRedPoint[5].state);
        Assert.True(mounts.isMountSkinActive(5) && mounts.IsSkillUnlock(6005) && !mounts.IsSkillUnlock(6002));

        TestClient.Receive(new HA301_tagTrainHorseData { LV = 30, EatItemCount = 0, SkinPlusState = 2 });
        Assert.Equal((0, 0, RedPointState.None), (mounts.GetTrainCount(), mounts.GetNextTrainAttr().Count, mounts.RedPoint_Dan.state));
    });

    /// <summary>A mount takes only as many apples as the next level needs, however many the client offers.</summary>
    [Fact]
    public void Many_apples_raise_a_mount_by_one_level() => Fresh.Run(static () =>
    {
        const int apple = 3531;
        using var world = new TestWorld(100);
        int CountApples() => PracticeWorld.Features.Packs.Count(world.Hero, apple);
        HA301_tagTrainHorseData Feed(ushort count)
        {
            world.Ask(new CA527_tagCMHorseUp { UseItemCnt = count });
            return world.Last<HA301_tagTrainHorseData>()!;
        }
        world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, apple, 2000));
        int before = CountApples();
        var first = Feed(1);
        int lacks = PracticeWorld.ServerTables<HorseLVUpConfig>.Get(first.LV)!.NeedEatCount - (int)first.EatItemCount;
        var next = Feed(1900);
        Assert.Equal((first.LV + 1, 0u, before - 1 - lacks), (next.LV, next.EatItemCount, CountApples()));
    });

    static void Pet(int place, int kind, int rank, int exp, int outside = 0) => TestClient.Receive(new H0704_tagRolePackRefresh
    {
        PackType = (byte)PackType.PetPack, ItemPlace = (byte)place, ItemID = (uint)kind, ItemCount = 1, ItemGUID = $"pet{kind}",
        UserData = $"{{'200':[{kind}],'202':[{rank - 1}],'204':[{outside}],'208':[{exp}]}}",
    });

    [Fact]
    public void Only_one_pet_at_a_time_shows_a_training_hint() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var pets = Of<PetModel>();
        int came = 0;
        PetModel.Event_H0704Add += () => came++;
        Open(PetModel.PetFuncId);
        pets.OnPlayerLoginOk();
        Pet(0, 83101, 2, 0, 1);
        Pet(1, 84002, 4, 30);
        Assert.Equal((2, 83101), (came, pets.PetNow));
        // Skills that the hero's pets have learned are listed before the others.
        Assert.Equal([6101, 6121, 6102], pets.GetListedSkills().Take(3));
        int needs = pets.GetFoodToNextClass(84002, pets._DicPetBack[84002]);
        Assert.Equal((PetClassCostConfig.GetPetIdAndRank(84002, 4)!.UpNeedExp - 30 + 9) / 10, needs);
        PutIntoBag(4151, 500);
        // The pet that learns a skill at its next class comes before one that must reach that class first.
        Assert.Equal([84002], pets.CultivateRedPoint.Where(static one => one.Value.state == RedPointState.Simple).Select(static one => one.Key));
        Assert.Equal(84002, pets.GetMinPetExp());
        Assert.Equal(PetClassCostConfig.GetPetIdAndRank(83101, 2)!.AtkAdd + PetClassCostConfig.GetPetIdAndRank(84002, 4)!.AtkAdd, pets.MaxAtkNunber);
    });

    [Fact]
    public void God_weapons_unlock_by_level_or_by_another_weapon() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var tools = Of<MagicianModel>();
        bool CanUnlock(int level, int oar, int type)
        {
            TestClient.Data.baseData.LV = (ushort)level;
            TestClient.Receive(new HA31D_tagMCGodWeaponLVList { WeaponInfoList = [new() { WeaponType = 1, WeaponLV = (ushort)oar }] });
            return tools.SatisfyUnlockCondition(type);
        }

        Assert.True(CanUnlock(70, 0, 1) && CanUnlock(70, 10, 2) && CanUnlock(85, 0, 2));
        Assert.False(CanUnlock(84, 9, 2) || CanUnlock(99, 50, 3));
        Assert.Equal(1, tools.GetAutoHammerCount(1));
        PutIntoBag(6061, 3);
        Assert.Equal((1, 0), (tools.GetAutoHammerCount(1, 0), tools.GetAutoHammerCount(1, 1)));
    });

    [Fact]
    public void Fashion_patterns_are_spare_only_when_no_piece_needs_them() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var clothes = Of<FashionDressModel>();
        void SetStars(int piece, int stars) =>
            TestClient.Receive(new HB102_tagMCClothesCoatSkinState { CoatInfoList = [new() { CoatIndex = (uint)piece, CoatLV = (byte)stars }] });
        PutIntoBag(6321, 2);
        Assert.True(clothes.TryLevelUp(101, out _));
        SetStars(101, 2);
        Assert.False(clothes.TryLevelUp(101, out int error));
        Assert.Equal(1, error);
        List<int>? left = null;
        Assert.False(clothes.TryGetSatisfyResolves(ref left));
        SetStars(101, 5);
        Assert.True(clothes.TryGetSatisfyResolves(ref left));
        Assert.Equal([6321], left!);
    });

    /// <summary>The list of what the hero could improve now must contain each feature whose page has a red point.</summary>
    [Fact]
    public void Suggestions_follow_the_red_points_of_their_pages() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        (RolePromoteModel.PromoteDetailType, string, int)[] pages =
        [
            (RolePromoteModel.PromoteDetailType.AddPoint, "RolePanel", 1), (RolePromoteModel.PromoteDetailType.GodWeapon, "RolePanel", 3),
            (RolePromoteModel.PromoteDetailType.Mount, "PetWin", 0), (RolePromoteModel.PromoteDetailType.Pet, "PetWin", 1),
            (RolePromoteModel.PromoteDetailType.Wash, "EquipFrameWin", 2), (RolePromoteModel.PromoteDetailType.Gem, "EquipFrameWin", 3),
            (RolePromoteModel.PromoteDetailType.BlastFurnace, "AlchemyBaseWin", 1),
        ];
        foreach (var (feature, window, tab) in pages)
        {
            int page = WindowConfig.GetWindowFunctionInfos(window)!.Find(one => one.order == tab)!.redPointId;
            Assert.False(Of<RolePromoteModel>().GetPromoteDetailShow((int)feature), $"{feature} without a red point");
            _ = new Redpoint(page) { IsOn = true };
            Assert.True(Of<RolePromoteModel>().GetPromoteDetailShow((int)feature), $"{feature}");
        }
    });

    [Fact]
    public void Story_treasures_are_collected_one_after_another() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Data.baseData.LV = 60;
        var treasures = Of<TreasureModel>();
        treasures.OnPlayerLoginOk();
        TreasureState State(int id) => treasures.TryGetTreasure(id, out var treasure) ? treasure.state : default;
        Assert.Equal((101, TreasureState.Locked, TreasureState.Collecting, TreasureState.Locked),
            (treasures.collectingHuman, State(102), State(201), State(301)));
        TestClient.Receive(new HA352_tagMCMagicWeaponLVInfo { InfoList =
            [new() { MWID = 101, LV = 1 }, new() { MWID = 201, FBPassLV = 2 }, new() { MWID = 301, LV = 1 }] });
        Assert.Equal((102, TreasureState.Collected, TreasureState.Collecting, TreasureState.Collected),
            (treasures.collectingHuman, State(101), State(102), State(301)));
        Assert.True(treasures.HasReached(301, 1) && !treasures.HasReached(301, 2));
        Assert.Equal(TreasureDungeonConfig.Get(2013)!.fightPower, treasures.GetDemonRequirements(MapIds.TreasureHall, 10, 3)!.Value.fightPower);
        Assert.Equal(6301, treasures.TryGetTreasure(101, out var gourd) ? gourd.skillId : 0);
        Assert.Equal(UIHelper.AppendColor(TextColType.Red, $"Defence0/{TreasureDungeonConfig.Get(2013)!.defense}", false),
            RichTextMgr.Analysis("<Word mydefense=201 replacelabel1=Defence/>"));
    });

    /// <summary>Arena seasons repeat each year. A treasure from the last season must still be visible and removable in the first.</summary>
    [Fact]
    public void Season_treasures_stay_after_their_season() => Fresh.Run(static () =>
    {
        const int spoon = 401, towel = 402, bell = 403;
        TestClient.Begin();
        var kings = Of<KingTreasureModel>();
        Of<TreasureModel>().OnPlayerLoginOk();
        void SetSeason(int number, byte state) =>
            TestClient.Receive(new HC006_tagGCCrossRealmPKSeasonState { SeasonID = (ushort)number, SeasonState = state });
        string DescribeTreasures() =>
            $"{string.Concat(new[] { spoon, towel, bell }.Select(kings.GetSeasonState))}: {string.Join(' ', kings.GetDisplayList())}";
        SetSeason(1, 1);
        Assert.Equal("100: 401 402", DescribeTreasures());
        SetSeason(2, 2);
        Assert.Equal("220: 401 402 403", DescribeTreasures());
        SetSeason(1, 1);
        TestClient.Receive(new HA352_tagMCMagicWeaponLVInfo { InfoList = [new() { MWID = bell, LV = 1, IsWear = 1 }] });
        Assert.Equal(("102: 401 402 403", true, true), (DescribeTreasures(), kings.CheckCanView(bell), kings.IsWear(bell)));
    });
}
