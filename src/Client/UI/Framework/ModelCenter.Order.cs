namespace Vexal.UI;

public partial class ModelCenter
{
    // Models are started in this order, because later ones use earlier ones.
    internal static readonly string[] Order =
    [
        "UnionTaskModel", "FriendsModel", "RoleParticularModel", "WorldBossModel", "RolePromoteModel", "HowToPlayModel", "PrayerModel",
        "ComposeWinModel", "PKModel", "AchievementModel", "FairyBossModel", "MagicianModel", "DungeonModel", "SelectEquipModel", "RoleModel",
        "RuneTowerModel", "PersonalBossModel", "FairyModel", "SkillModel", "StoreModel", "CZBMModel", "TreasureModel", "DailyQuestModel",
        "FairyLeagueModel", "LoginModel", "HeavenBattleModel", "WingsRedDotModel", "TeamModel", "BossHomeModel", "RealmModel", "RankModel",
        "MapModel", "DungeonLiquidModel", "FindPreciousModel", "VipModel", "SignInModel", "TitleModel", "KingFairyModel", "DemonJarModel",
        "BuffModel", "PetModel", "MountModel", "TaiChiModel", "StrengthenModel", "OffLineOnHookModel", "RuneComposeModel", "ItemOverdueModel",
        "NewGuideModel", "GuideMessageModel", "StoryHintModel", "GuideDialogueModel", "ResourcesBackModel", "PackModel", "ItemTipsModel",
        "ActivityModel", "PlayerDeadModel", "BetterEquipGetModel", "RealmBetterEquipModel", "PreciousItemGetModel", "PlayerMainDate",
        "StoryMissionsModel", "BoxGetItemModel", "RedPacketModel", "GuardModel", "PlayerMethodData", "ItemUseModel", "ImpactRankModel",
        "InSevenDayModel", "LevelGiftModel", "CapacityDelayModel", "TreasureEffectModel", "VipInvestModel", "ChatCenter", "HappyXBModel",
        "FairyJadeInvestmentModel", "OSRedEnvelopeModel", "RedEnvelopeModel", "TreasureFindHostModel", "OSGiftModel", "SuperUPGiftModel",
        "DaysAccumulateRechargeModel", "OSTimeLimitGiftModel", "FirstTimeRechargeModel", "SetPrivateModel", "RidingAndPetActivationModel", "GMNotify",
        "LoginAdModel", "CoinTaskTipModel", "BossRebornModel", "NeedForWhiteModel", "MultipleExpModel", "ConsumeRebateModel",
        "LimitedTimePackageItemClassModel", "FlashSaleModel", "FairylandCeremonyModel", "TrialDungeonModel", "ActivitiesPushModel",
        "MultipleRealmPointModel", "DogzModel", "GodBeastModel", "FeatureNoticeModel", "AwardExchangeModel", "WheelOfFortuneModel",
        "FlashRushToBuyModel", "TalentModel", "OpenServerActivityNotifyModel", "FairyFeastModel", "WishingPoolModel", "SocialModel",
        "ChatBubbleModel", "AccumulateRechargeModel", "MultiRechargeModel", "FBHelpPointExchageModel", "IceCrystalVeinModel", "DungeonAssistModel",
        "MysticalPurchaseModel", "FuncSwitchModel", "CrossServerOneVsOneModel", "CrossServerOneVsOneRewardModel", "GatheringSoulModel",
        "VirtualPackModel", "GatherSoulComposeModel", "GatherSoulDungeonModel", "KingTreasureModel", "CrossServerBossModel",
        "OpenServiceAchievementModel", "FashionDressModel", "LoginRewardModel", "SkyTowerModel", "FestivalRedpackModel",
        "NewYearFairylandCeremonyModel", "LuckyTreasureModel", "EquipModel", "EquipStarModel", "TreasureSkillModel", "EquipGemModel", "AuctionModel",
        "AllianceBossModel", "AuctionHelpModel", "EquipTrainModel", "EquipStrengthModel", "RuneModel", "RuneResolveModel", "ReikiRootModel",
        "AuctionNewGetShowModel", "DungeonNuwaModel", "HazyRegionModel", "HazyDemonKingModel", "HazyGrassModel", "DungeonUseBuffModel",
        "AlchemyModel", "OtherPlayerEquipModel", "TaskFeedbackModel", "MonthWeekInvestModel", "NewDropItemModel", "ExchangeActiveTokenModel",
        "AddUpRechargeModel", "BossFirstBloodModel", "OffLineTimeLackModel", "SablecrestSkillModel",
    ];
}
