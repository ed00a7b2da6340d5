using To = JumpUIType;

/// <summary>
/// The target window of each jump, by class name. If no tab is given here, the row in the table WindowSearch decides it.
/// </summary>
static class JumpWindows
{
    static readonly (string? Window, int? Tab, JumpUIType[] Jumps)[] windows =
    [
        ("RolePanel", null, [
            To.RoleFunc1, To.RoleFunc2, To.RoleFunc3, To.RoleFunc4, To.MountSkill, To.MountAppearance, To.AttackMagicianType1,
            To.AttackMagicianType2, To.GatherSoul272, To.GatherSoul273, To.FashionDress280
        ]),
        ("RolePanel", 1, [To.RolePoint, To.RebornOpenAddPoint]),
        ("RolePanel", 5, [To.FaBaoSoul_Wings]),
        ("KnapSackWin", null, [
            To.KnapSackFunc1, To.KnapSackFunc2, To.KnapSackFunc3, To.KnapSackFunc4, To.RebornOpenBag, To.KnapSackFunc1Type2, To.KnapSackFunc5
        ]),
        ("KnapSackWin", 0, [To.RealmEquip1, To.RealmEquip, To.AutionEquipInPack]),
        ("SkillWin", null, [To.SkillFunc1, To.SkillFunc2, To.SkillFunc3, To.SkillFunc2Type2, To.TreasureSkill]),
        ("EquipFrameWin", null, [
            To.StrengthFunc1, To.StrengthFunc2, To.StrengthFunc3, To.StrengthFunc4, To.StrengthFunc5, To.RebornOpenStrength, To.StrengthFunc1Type2,
            To.EquipWashType2
        ]),
        ("ComposeWin", null, [
            To.ComposeFunc1, To.ComposeFunc2, To.ComposeFunc3, To.ComposeFunc4, To.ComposeFunc5, To.TicketCompose1, To.TicketCompose2,
            To.ComposeTicketFairy, To.ComposeTicketIce, To.ComposeTicketGod, To.EquipCompose1, To.EquipCompose2, To.EquipCompose3, To.EquipCompose4,
            To.EquipCompose265, To.EquipCompose266, To.EquipCompose267, To.EquipCompose268, To.EquipCompose269, To.EquipCompose270,
            To.GatherSoul271, To.EquipCompose291, To.EquipCompose293, To.EquipCompose294, To.EquipCompose295, To.EquipCompose296,
            To.EquipCompose297, To.EquipCompose298, To.ToolCompose305
        ]),
        ("RunePanel", null, [To.RuneFunc1, To.RuneFunc2, To.RuneFunc3, To.RuneFunc4]),
        ("UnionPanel", null, [To.UnionFunc1, To.UnionFunc2, To.UnionFunc3, To.UnionFunc4, To.UnionFunc5]),
        ("UnionStoreWin", null, [To.UnionStore, To.FairyStore1]),
        ("HallTipsWin", null, [To.UnionHall]),
        ("MethodToWin", null, [To.UnionMethod]),
        ("FairyAuTaskWin", null, [To.UnionTask, To.UnionTask2]),
        ("UnionTaskWin", null, [To.UnionActive1, To.UnionActive2]),
        ("FairyBoss", null, [To.UnionBoss]),
        ("PetWin", null, [To.PetFunc1, To.PetFunc2, To.RebornOpenHourse, To.RebornOpenPet, To.MountType2]),
        ("PetStoneTipsWin", null, [To.PetStone]),
        ("MountStoneTipsWin", null, [To.MountStone]),
        ("TreasureSelectWin", null, [To.Treasure]),
        ("TreasureSelectWin", 0, [To.TreasureFunc1, To.Type1TreasureFunc1, To.TreasureFunc3, To.Type1TreasureFunc3]),
        ("TreasureBaseWin", null, [
            To.XianBaguaIntr, To.DhszTs, To.HyqTs, To.GyzTs, To.LqhTs, To.PlyTs, To.XhqTs, To.DhzTs, To.ZjhlTs, To.YldTs, To.StfTs, To.XyjJs,
            To.BGLJS, To.LFZJS, To.YLJJS, To.SBXZJS, To.KLJJS, To.TJYJS, To.LLBT, To.Srsgs
        ]),
        ("TreasureFindHostWin", null, [
            To.TreasureFindHostFunc1, To.TreasureFindHostFunc1Type2, To.TreasureFindHostFunc2, To.TreasureFindHostFunc2Type2,
            To.TreasureFindHostFunc3, To.TreasureFindHostFunc3Type2, To.TreasureFindHost_LLBT_Type1, To.TreasureFindHost_LLBT_Type2
        ]),
        ("ChatWin", null, [To.WorldChat, To.PrivateChat, To.UnionChat1, To.UnionChat2, To.Chat_Trumpet]),
        ("AddFriendWin", null, [To.AddFriend1, To.AddFriend2]),
        ("TeamFrameWin", null, [To.MyTeamType1, To.TeamListType1, To.Team_TrialDungeon, To.Team_EmperorRelic]),
        ("TaskWin", null, [To.BountyInterface, To.PlotTaskFunc3]),
        ("RankFrameWin", null, [To.GameRank, To.SablecrestTowerRank289]),
        ("RoleTitle", null, [To.RoleTitle]),
        ("RealmWin", null, [To.RealmFunc1, To.RealmPractice1, To.RealmPractice2]),
        ("RoleStrongerFrameWin", null, [To.RolePromote]),
        ("MainInterfaceWin", null, [To.MainTask, To.FeastTask]),
        ("LocalMapWin", null, [To.BigMap]),
        ("WorldMapWin", null, [To.WorldMap]),
        ("IceCrystalVeinWin", null, [To.IceCrystal]),
        ("NormalDungeonEntranceWin", 0, [To.FairyLand, To.AncientBattle]),
        ("HeavenBattleWin", 0, [To.XMZZBattle]),
        ("TrialDungeonSelectWin", 0, [To.TrialDungeonSelect]),
        ("TrialDungeonEntranceWin", null, [To.TrialDungeonSelect1, To.TrialDungeonSelect2, To.TrialDungeonSelect3]),
        ("MultipleDifficultyDungeonWin", 0, [To.Kylin, To.Kylin1, To.Kylin2, To.Kylin3, To.Kylin4, To.Kylin5, To.Kylin6]),
        ("DungeonAssistWin", null, [To.DungeonAssitCheckIn]),
        ("TowerWin", null, [To.RuneTower, To.RuneTowerSpec, To.SablecrestTower288]),
        ("HazyRegionFrameWin", null, [To.HazyRegion]),
        ("FindPreciousFrameWin", null, [
            To.FindPreciousFrameFunc1, To.FindPreciousFrameFunc2, To.FindPreciousFrameFunc3, To.FindPreciousFrameFunc4, To.FindPreciousFrameFunc5,
            To.FindPreciousFrameFunc6, To.FindPreciousFrameFunc4Type2, To.FindPreciousFrameFunc2Type2, To.SablecrestBoss290
        ]),
        ("LootPreciousFrameWin", null, [To.LootPreciousFrameSpec, To.FairyGrabBoss, To.AllianceBoss1, To.AllianceBoss2]),
        ("WorldBossCountWin", 0, [To.WorldBossCountWin]),
        ("CrossServerWin", null, [
            To.CrossServerOneVsOne275, To.CrossServerOneVsOne276, To.CrossServerOneVsOne277, To.CrossServerOneVsOne278, To.CrossServerOneVsOne279,
            To.CrossServerBoss
        ]),
        ("DailyQuestWin", null, [
            To.DailyQuestFunc1, To.DailyQuestFunc2, To.DailyQuestFunc3, To.Daily_Kirin, To.Daily_BountyMission, To.Daily_IceCrystal, To.Daily_Trial,
            To.Daily_FairyLand, To.Daily_GuardSky, To.Daily_Demon, To.Daily_ElderGodArea, To.Daily_AncientBattleGround, To.Daily_EmperorRelic,
            To.Daily_FairyTask, To.Daily_GatherSoul274, To.Daily_FairyFeast, To.Daily_FairyMatches, To.DayQuest54, To.Daily_ActivityPlace
        ]),
        ("ActivityPlaceWin", null, [To.ActivityPlace]),
        ("LivenessRewardWin", null, [To.ActivityReward]),
        ("ExchangeActiveTokenWin", 0, [To.ExchangeActiveToken]),
        ("ExtendWin", null, [To.GridExtend]),
        ("AlchemyBaseWin", null, [
            To.BlastFurnaceFunc1, To.UseNormalDrug, To.Alchemyrescripte104, To.Alchemyrescripte105, To.Alchemy1, To.Alchemy2, To.Alchemy3,
            To.Alchemy4, To.Alchemy5, To.Alchemy6, To.AlchemyNormal, To.AlchemyFairy, To.UseFairyDrug, To.Alchemy7, To.Alchemy8, To.Alchemy9,
            To.Alchemy10, To.Alchemy11
        ]),
        ("DogzWin", null, [To.DogzFunc1Type1, To.DogzFunc1Type2, To.DogzFunc2Type1, To.DogzFunc2Type2]),
        ("StoreWin", null, [
            To.StoreFunc1, To.StoreFunc2, To.StoreFunc3, To.StoreFunc4, To.StoreFunc5, To.XianYuanCoinsStore, To.LSStore1, To.LSStore2, To.LSStore3,
            To.LSStore4, To.LSStore5
        ]),
        ("AuctionHouseWin", null, [To.MarketFunc1, To.FairyAuction, To.FullServerAuction]),
        ("VipRechargeWin", null, [
            To.VipRechargeFunc1, To.VipRechargeFunc2, To.VipRechargeFunc4, To.VipRechargeVip3, To.VipRechargeVip2, To.VipRechargeVip4,
            To.VipRechargeVip5, To.VipRechargeVip6, To.VipRechargeVip7, To.VipRechargeVip8, To.VipRechargeVip9, To.VipRechargeVip10,
            To.VipRechargeVip1, To.VIP11, To.VIP12, To.VIP13, To.VIP14, To.VIP15, To.VIP16, To.VIP17, To.VIP18, To.VIP19, To.VIP20, To.VIP21,
            To.VIP22, To.VIP23, To.VIP24
        ]),
        ("VipExperienceWin", null, [To.VipExperience]),
        ("FirstRechargeWin", null, [To.FirstRecharge]),
        ("RedBagTipsWin", null, [To.RedPacket]),
        ("WelfareWin", null, [
            To.VipRechargeFunc5, To.WelfareFunc1, To.WelfareFunc2, To.WelfareFunc3, To.WelfareFunc2Type2, To.MonthInvest, To.WeekInvest
        ]),
        ("HappyXBWin", null, [
            To.BestXB, To.RuneXB, To.XBStore, To.XBWarehouse, To.BestXBType2, To.RuneXBType2, To.XBStoreType2, To.XBWarehouseType2, To.XBStore_1,
            To.XBStore_2, To.XBStore_3, To.XBStore_4
        ]),
        ("OpenServerActivityWin", null, [
            To.VipRechargeFunc3, To.OpenServerActivityFunc2_1, To.OpenServerActivityFunc2_2, To.ConsumreRebate, To.OSTimeLimitGift,
            To.LimitedTimePackage, To.BossReborn, To.FlashSale, To.OpenServerGift1, To.OpenServerGift2, To.OpenServerGift3, To.OpenServerGift4,
            To.BindGoldWheel, To.FlashRushToBuy, To.OpenServer_AccumulateRecharge, To.FestivalRedBag303, To.LuckyTreasure306, To.LoginReward307,
            To.DayPackage, To.OpenServer_SuperUP, To.OpenServer_DaysAccumulateRecharge
        ]),
        ("OpenServerActivityRankWin", null, [To.OpenServerMountRank, To.OpenServerRank]),
        ("AchievementActivityWin", null, [
            To.SevenDaysTour281, To.SevenDaysTour282, To.SevenDaysTour283, To.SevenDaysTour284, To.SevenDaysTour285, To.SevenDaysTour286,
            To.SevenDaysTour287, To.NewYearTour299, To.NewYearTour300, To.NewYearTour301, To.NewYearTour302
        ]),
        ("FairylandCeremonyWin", null, [To.CeremonyRecharge, To.CeremonyFire, To.CeremonyPeopleToHi, To.CeremonyOutof]),
        ("SettingUpWin", null, [To.SystemSettingFunc1]),
        (null, null, [
            To.UnionWarehouse, To.OpenServerGift, To.TreasureSoul, To.FaBaoSoul_BenYuan, To.FaBaoSoul_FengMo, To.FaBaoSoul_Strength,
            To.FaBaoSoul_Rune, To.FaBaoSoul_Mount, To.FaBaoSoul_Pet, To.FaBaoSoul_Boss, To.FaBaoSoul_Suit, To.FaBaoSoul_Wash,
            To.TrialExchange, To.PrayforDrug, To.EquipLowSuit, To.EquipHighSuit, To.TrialExchange2
        ]),
    ];

    internal static readonly Dictionary<JumpUIType, (string? Window, int? Tab)> targets =
        windows.SelectMany(one => one.Jumps, (one, jump) => (jump, (one.Window, one.Tab))).ToDictionary();

    /// <summary>Returns null for an unknown jump. The window is null for a jump that opens none.</summary>
    internal static (string? Window, int? Tab)? Find(JumpUIType jump) => targets.TryGetValue(jump, out var target) ? target : null;
}
