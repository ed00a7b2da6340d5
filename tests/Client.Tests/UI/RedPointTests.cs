using System.Xml.Linq;
using Client.Tests.Items;
using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.UI;

public class RedPointTests
{
    const uint Ben = 8, Cy = 9;
    const int AchievementId = 7005, RootTreasurePoint = 10400305;
    static ItemCompoundConfig TicketRecipe => Of<ComposeWinModel>().GetRecipes(ComposeWinModel.Tickets, 1, 0)[0];

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static bool IsOn(int id) => RedpointCenter.Instance.GetRedpointState(id) != RedPointState.None;

    /// <summary>A case: the red point, what turns it on, what turns it off, and a later event that must not turn it on again.</summary>
    sealed record PointCase(string What, Func<bool> Shines, Action Comes, Action Answered, Action? Later = null);

    static HA9A1_tagGCQueryCompensationResult Letter() =>
        new() { PackList = [new() { GUID = "one", CreateTime = "2026-12-24 1:2:3", Text = "Mei<$_$>Hi<$_$>Ho", Gold = 5 }] };
    static HB902_tagGCTeamMemberInfo Team(uint captain) => new()
    {
        TeamID = 3, MemberList =
        [.. new[] { TestClient.Ann, Ben }.Select(id => new HB902_tagGCTeamMemberInfo.tagMember { PlayerID = id, Name = "N", MemberLV = (byte)(id == captain ? 2 : 1) })],
    };
    static HA333_tagMCDailyActivityInfoList Day(uint points, uint taken = 0) => new() { CurValue = points, AwardRecord = taken };
    static void SetLevel(ushort level)
    {
        PlayerDatas.Instance.baseData.LV = level;
        Of<DailyQuestModel>().UpdateRedpoints();
    }
    static void ReceiveBrewing(DateTime since) => TestClient.Receive(new HA3BF_tagMCPlayerStoveMsg
    {
        StoveLV = 1, InfoList = [new() { AlchemyID = 8101, AlchemyTimes = 1, StartTime = (uint)(since - TimeUtility.OriginalTime).TotalSeconds }],
    });

    static void UnlockFriends(bool isUnlocked) => TestClient.Receive(new HA302_tagMCFuncOpenStateList
        { FuncStateList = [new() { FuncID = FuncIds.Friends, State = (byte)(isUnlocked ? 1 : 0) }] });

    /// <summary>The rewards of the first treasure that wants to see equipment, as bits.</summary>
    static void ReceiveTreasureRewards(uint claimed) =>
        TestClient.Receive(new HA348_tagMCXBXZAwardRecordList { RecordList = [new() { RecordIndex = 1, Record = claimed }] });

    static void Reconnect(EventTabModel model, Action? receiveData = null)
    {
        model.OnBeforePlayerDataInitialize();
        receiveData?.Invoke();
        model.OnPlayerLoginOk();
    }

    static readonly uint offerStart = (uint)(TimeUtility.ServerNow - TimeUtility.OriginalTime).TotalSeconds;

    static void ReceiveOffer() => TestClient.Receive(new HA806_tagMCMysticalShopTimeInfo
    {
        ShopTimeList = [.. StoreConfig.GetValues().Where(static good => good.ShopType == (int)StoreFunc.Bargains).Take(1)
            .Select(static good => new HA806_tagMCMysticalShopTimeInfo.tagMCMysticalShopTime { GoodsID = (uint)good.ID, StartTime = offerStart })],
    });

    static readonly PointCase[] cases =
    [
        new("somebody asks for friendship", static () => MainRedDot.Instance.redpointFriendQuest.state != RedPointState.None,
            static () => TestClient.Receive(new HB303_tagGCFriendAskIfJoin { AskID = Cy, Name = "Cy" }),
            static () => Of<FriendsModel>().DeleteFriendQuest(Cy)),
        new("somebody has asked for friendship before friends were unlocked",
            static () => MainRedDot.Instance.redpointFriendQuest.state != RedPointState.None,
            static () =>
            {
                UnlockFriends(false);
                TestClient.Receive(new HB303_tagGCFriendAskIfJoin { AskID = Cy, Name = "Cy" });
                UnlockFriends(true);
            },
            static () => Of<FriendsModel>().DeleteFriendQuest(Cy)),
        new("somebody asks for friendship, and the player asks him, too",
            static () => MainRedDot.Instance.redpointFriendQuest.state != RedPointState.None,
            static () => TestClient.Receive(new HB303_tagGCFriendAskIfJoin { AskID = Cy, Name = "Cy" }),
            static () => TestClient.Receive(new HB301_tagGCAddSocialPlayer { GroupType = (byte)GroupType.Friend, PlayerID = Cy })),
        new("a friend has written", static () => IsOn(Of<FriendsModel>().GetFriendRedPointId(GroupType.RecentContact, (int)Ben)),
            static () =>
            {
                TestClient.Receive(new H0206_tagTalkMi { PlayerID = Ben, SrcName = "Ben", ToPlayerID = TestClient.Ann, ToName = "Ann",
                    Content = "psst", Extras = "" });
                TestClient.Receive(new HB301_tagGCAddSocialPlayer { GroupType = (byte)GroupType.RecentContact, PlayerID = Ben });
            },
            static () => Of<FriendsModel>().RemoveFriendRed(GroupType.RecentContact, (int)Ben),
            static () => TestClient.Receive(new HB301_tagGCAddSocialPlayer { GroupType = (byte)GroupType.RecentContact, PlayerID = Cy })),
        new("somebody knocks at his team, and then another leads it", static () => Of<TeamModel>().applicationRedpoint.state != RedPointState.None,
            static () => { TestClient.Receive(Team(TestClient.Ann)); TestClient.Receive(new HB907_tagGCRequestJoinTeam { PlayerID = Cy, Name = "Cy" }); }, static () => TestClient.Receive(Team(Ben))),
        new("a letter lies there, and is thrown away", static () => MainRedDot.Instance.redpointMailFunc.state != RedPointState.None,
            static () => TestClient.Receive(Letter()),
            static () => TestClient.Receive(new HA9AA_tagGCDelCompensationResult { GUID = "one", Result = 1 })),
        new("the guild has a gift", static () => MainRedDot.Instance.fairyLivenRedPoint.state != RedPointState.None,
            static () =>
            {
                TestClient.Receive(new H0F03_tagRoleFamilyInfo { FamilyID = 5, FamilyName = "Larks", FamilyLV = 1,
                    Member = [new() { PlayerID = TestClient.Ann }] });
                TestClient.Receive(new HA316_tagMCFamilyActivityInfo { InfoList =
                    [.. UnionLivenConfig.GetValues().Select(static row => new HA316_tagMCFamilyActivityInfo.tagInfo { ActionID = (byte)row.ID, FinishCnt = 100 })] });
            },
            static () => TestClient.Receive(new HA316_tagMCFamilyActivityInfo { AwardRecord = 31 })),
        new("a guest of honour can buy his gift", static () => Of<VipModel>().IsVipGiftRedpoint() != 0,
            static () => { (TestClient.Data.baseData.VIPLv, TestClient.Data.baseData.diamond) = (1, 500); TestClient.Receive(new HA605_tagMCVIPAwardMsg()); },
            static () => TestClient.Receive(new HA605_tagMCVIPAwardMsg { AwardMsg = 1 << 1 })),
        new("all that he has bought brings something", static () => IsOn(333),
            static () => { TestClient.Data.baseData.coinPointTotal = 600; TestClient.Receive(new HA328_tagMCHistoryReChargeAwardRecord()); },
            static () => TestClient.Receive(new HA328_tagMCHistoryReChargeAwardRecord { AwardGetRecord = 1 })),
        new("a deed is done", static () => Of<AchievementModel>().TryGetAchievement(AchievementId, out var deed)
            && deed is { IsReached: true, completed: false },
            static () => TestClient.Receive(
                new HA340_tagMCSuccessInfoList { SuccessInfoList = [new() { SuccType = 1, Condition = "[0]", CntValue = 50 }] }),
            static () => TestClient.Receive(
                new HA342_tagMCSuccessFinishAwardRecordList { RecordList =
                    [new() { RecordIndex = AchievementId / 31, Record = 1u << AchievementId % 31 }] })),
        new("he can make a ticket", static () => IsOn(Of<ComposeWinModel>().GetRedpointId(ComposeWinModel.Tickets, 1)),
            static () => { foreach (var (place, item) in TicketRecipe.itemID.Index()) Bag.PutItem(30 + place, item, TicketRecipe.itemCount[place]); },
            static () => { for (int i = 0; i < TicketRecipe.itemID.Length; i++) TestClient.Receive(new H0709_tagClearItem { PackType = (byte)PackType.Item, ItemIndex = (byte)(30 + i) }); }),
        new("the stove is done", static () => IsOn(Of<AlchemyModel>().GetAlchemyRedpointId(8101)),
            static () => ReceiveBrewing(TimeUtility.ServerNow.AddHours(-1)), static () => ReceiveBrewing(TimeUtility.ServerNow)),
        new("a beginner has not hunted today",
            static () => Of<DailyQuestModel>().TryGetDailyQuest(DailyQuestType.KillMonster, out var hunt) && hunt.redpoint!.IsOn,
            static () => SetLevel(30),
            static () => TestClient.Receive(new HA315_tagMCDailyActionCnt
            {
                ActionInfo = [new() { ActionID = DailyQuestType.KillMonster, DayFinishCnt = 50 }],
            }),
            static () => SetLevel(120)),
        new("another gift of the day is near, until midnight", static () => Of<DailyQuestModel>().LivenessRewardRedPoint.state != RedPointState.None,
            static () => TestClient.Receive(Day(30)), static () => TestClient.Receive(Day(0))),
        new("a gift for a floor of the tower waits, and he has opened the tower", static () => IsOn(SkyTowerModel.REDPOINTID_01),
            static () =>
            {
                TestClient.Receive(new HA003_tagUniversalGameRecInfo
                {
                    Type = 10, UniversalGameRec = [new() { Value1 = 5, StrValue1 = "Cy", StrValue2 = "", StrValue3 = "" }],
                });
                Of<SkyTowerModel>().ConfirmRedpoint01();
            },
            static () => TestClient.Receive(new HB213_tagMCSkyTowerInfo { ServerRewardRecord = 1 })),
        new("he could climb on, and has seen it", static () => Of<SkyTowerModel>().redpoint02.state != RedPointState.None,
            static () => { TestClient.Data.baseData.FightPoint = 9_000_000; Of<SkyTowerModel>().UpateRedpoint(); },
            static () => Of<SkyTowerModel>().ConfirmRedpoint02(), static () => TestClient.Receive(new HB213_tagMCSkyTowerInfo { Floor = 1 })),
        new("a treasure has seen his blade", static () => IsOn(RootTreasurePoint),
            static () =>
            {
                Bag.PutItem(EquipPlaceMapConfig.TryGetServerPlace(3, 1, out int place) ? place : 0, 11301, pack: PackType.Equip);
                TestClient.Receive(new HA302_tagMCFuncOpenStateList { FuncStateList = [new() { FuncID = FuncIds.EquipmentTreasures, State = 1 }] });
            },
            static () => ReceiveTreasureRewards(0b1)),
        new("a treasure stays with him after its last reward", static () => IsOn(RootTreasurePoint),
            static () => ReceiveTreasureRewards(0b111),
            static () => TestClient.Receive(new HA352_tagMCMagicWeaponLVInfo { InfoList = [new() { MWID = 305, LV = 1 }] })),
        new("his pool is full, and he has seen it", static () => IsOn(11402),
            static () => { TestClient.Data.baseData.realmLevel = 5; TestClient.Receive(new HA327_tagMCRealmExpInfo { BeginTime = 1 }); },
            static () => Of<RealmModel>().DismissPoolReminder(), static () => Of<RealmModel>().OnMapInitOk()),
        new("a morning is not signed yet", static () => Of<SignInModel>().redpoint.state != RedPointState.None,
            static () => TestClient.Receive(new HA30D_tagMCDaySignInfo()),
            static () => TestClient.Receive(new HA30D_tagMCDaySignInfo { IsSign = 1 })),
        new("his guild has the cup, and something for him each day", static () => IsOn(1070501),
            static () =>
            {
                TestClient.Data.baseData.FamilyId = 5;
                TestClient.Receive(new HA003_tagUniversalGameRecInfo
                {
                    Type = KingFairyModel.KING_FAIRY_INFO,
                    UniversalGameRec = [new() { Value1 = 5, StrValue1 = "Larks", StrValue2 = "", StrValue3 = "" }],
                });
            },
            static () => TestClient.Receive(new HA535_tagMCChampionFamilyDailyReward { GetState = 1 })),
        new("he has a new title, and has read it", static () => Of<TitleModel>().titleRedpoint.state != RedPointState.None,
            static () => TestClient.Receive(new H0336_tagPlayerGetDienstgrad { GradID = 8001, CreateTime = "2026-12-24 1:2:3" }),
            static () => Of<TitleModel>().SetTitlesGet()),
        new("a rush runs, and he has been there", static () => IsOn(Of<FlashRushToBuyModel>().RedPointKey),
            static () => TestClient.Receive(new HAA17_tagMCFlashSaleInfo
            {
                StartDate = $"{TimeUtility.ServerNow:yyyy-MM-dd}", EndtDate = $"{TimeUtility.ServerNow:yyyy-MM-dd}", IsDayReset = 1,
                ActivityTime = [new() { StartTime = "00:00", EndtTime = "23:59" }], ShopInfo = [new() { GiftbagInfo = [] }],
            }),
            static () => Of<FlashRushToBuyModel>().SetDayRemind(), static () => Reconnect(Of<FlashRushToBuyModel>())),
        new("the pedlar has an offer, and he has seen it", static () => IsOn(Of<MysticalPurchaseModel>().RedPointKey),
            static () => Reconnect(Of<MysticalPurchaseModel>(), ReceiveOffer), static () => Of<MysticalPurchaseModel>().CloseRedPoint(),
            static () => Reconnect(Of<MysticalPurchaseModel>(), ReceiveOffer)),
    ];

    /// <summary>A dot on a button never shows if no model has created a red point with its number.</summary>
    [Fact]
    public void Every_dot_of_the_main_interface_can_show() => Fresh.Run(static () =>
    {
        Bag.Begin(120);
        ModelCenter.Instance.Init();
        MainRedDot.Instance.Register();
        _ = CrossServerUtility.crossServerRedpoint;
        var dots = from file in AssetFolder.FindFiles("ui/main", ".xml")
                   from dot in AssetFolder.ReadXml(file).Descendants().Attributes("red")
                   where int.TryParse(dot.Value, out int id) && !RedpointCenter.Instance.Has(id)
                   select $"{dot.Value} in {file}";
        Assert.Empty(dots);
    });

    /// <summary>A red point is on exactly as long as the player can do something about it.</summary>
    [Fact]
    public void Every_red_point_goes_off_when_its_reason_is_gone() => Fresh.Run(static () =>
    {
        Bag.Begin(120);
        ModelCenter.Instance.Init();
        TestClient.Receive(new HA302_tagMCFuncOpenStateList
        {
            FuncStateList = [.. FuncOpenLVConfig.GetValues()
                .Select(static row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState { FuncID = (byte)row.FuncId, State = 1 })],
        });
        TestClient.Receive(new HA30D_tagMCDaySignInfo { IsSign = 1 });
        foreach (var model in (IPlayerLoginOk[])[Of<VipModel>(), Of<AlchemyModel>(), Of<ComposeWinModel>(), Of<TitleModel>()])
            model.OnPlayerLoginOk();
        Of<FriendsModel>().OnAfterPlayerDataInitialize();
        string RunCase(PointCase call)
        {
            bool before = call.Shines();
            call.Comes();
            bool comes = call.Shines();
            call.Answered();
            bool goes = !call.Shines();
            call.Later?.Invoke();
            return $"{before} {comes} {goes} {call.Shines()}";
        }
        // For each case: whether the red point was on before, came on, went off, and is on in the end.
        var faults = string.Join('\n',
            cases.Select(call => $"{call.What}: {RunCase(call)}").Where(static one => !one.EndsWith(": False True True False")));
        Assert.True(faults == "", faults);
    });
}
