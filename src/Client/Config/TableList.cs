/// <summary>
/// All tables by name, in the order in which they are loaded. Table "Icon" has the class <c>IconConfig</c> and the file "config/Icon.txt"; that
/// is all it takes to add a table.
/// </summary>
public static class TableList
{
    /// <summary>Tables of the launch window. They are loaded synchronously, as soon as the first assets are available.</summary>
    public static readonly string[] StartUp = SplitNames("""
        ApkUpdateUrl PriorBundle PriorLanguage Contact HelpInfo InitialFunction
        """);

    /// <summary>Tables for login and character creation.</summary>
    public static readonly string[] Prior = SplitNames("""
        FuncConfig LoginSeverList SysInfo Icon Language Audio Item DirtyWord CreateRole EquipControl JobSetup ModelRes GodWeapon GodWeaponEffect
        TASKINFO mapnpc Skill
        """);

    public static readonly string[] Normal = SplitNames("""
        SuperUpRecharge Treasure UniquenessArrive AllPeopleParty AllPeoplePartyAward Dungeon Effect AppointItem InSevenDays Invest ItemCompound
        ItemPlus ItemPlusMax ItemPlusSumAttr SablecrestBoss SablecrestStoneAttr SkyTower SkyTowerServerChallenge JobName KickOutReason KingTreasure
        KingTreasureItem LoadingBackGround LoadingFunction LoadingTip LoginAd LoginReward LVAawrd Mail Map mapArea mapborn MapEventPoint
        MapResources maptransport MapUiControl MonsterNameColor MonsterRefreshPoint NewAllPeopleParty NewAllPeoplePartyAward NewUniquenessArrive NPC
        NPCDialogue NPCDropItem OccupationName OnlineAward OrderInfo OSCBillRankAward OSCBillTagAward OSRedAchieve PersonalBoss PetClassCost
        PetEatEquip PetInfo PlayerLV PlayerProperty PyTask QuestionBank RandomName RankList Realm RealmPractice RedPack RefineStove ResourcesBack
        RichTextMsgReplace RoleEquipStars RoleResource RoleStronger Rule Rune RuneCompose RuneTower RuneTowerFloor SceneReplace SceneShadow SignIn
        SkillFrameAnimation Store StoryMissions Success SuitEffect Talent TaskList TaskPower TeamTarget TreasureDungeon TreasureFindHost
        TreasurePrivilege TreasureSkill TreasureUp TrialRewards UnionLiven ViewRoleFunc VIPAward VIPKillNPC VipPrivilege Weather WeekParty
        WeekPartyPoint WHYJReward WindowSearch WingRefineAttr WingRefineExp WorldBoss XBGetItem Alchemy AlchemySpec AncientRobotName AreaCamera
        AttrFruit BossHome BossInfo BossReborn bossSkillTips ChatBubbleBox Chests ChestsAward ContinueSignIn CrossServerArena CrossServerBoss CTG
        DailyLivenessReward DailyQuest DailyQuestOpenTime DailyQuestSpecialOpenTime DamageNum ActorShow DemonJar DemonRecommondProperty Dialog
        Dienstgrad DirtyName Dogz DogzEquipPlus DungeonHelpBattle DungeonHint DungeonInspire DungeonOpenTime DungeonScreen DungeonSpecialStateTime
        DungeonStateTime ElderGodArea EquipDeCompose EquipGSParam EquipSuitAttr EquipWash Face Family FamilyTech FashionDress FashionDressCabinet
        FestivalRedpackTask FightPowerParam FreeGoods FuncOpenLV FuncSwitch FunctionForecast GatherSoul GatherSoulCompose GatherSoulProperty
        GetItemWays GmCmd Guard Guide HolidayHoming HolidayHomingPoint Horse HorseUp IceLodeStarAward XMZZAchievement CrossRealmPKOrderAward
        DungeonMixServerStateTime DailyQuestMixServerStateTime CrossRealmPKDanAward CrossServerOneVsOneRobot Auction AuctionItem AuctionIndex
        EquipPlaceMap EquipSuit EquipStar WashLevelMax EquipPlusEvolve LegendPropertyValue LegendProperty EquipSuitName ReikiRoot HazyRegion
        AdventureDialogue DungeonUseBuff AlchemyCount CollectNpc TreasureChapter TaskFeedback TaskFeedbackFunc VipPrivilegeInfo FairyLeagueRankAward
        SpiritWeapon NewDropItemGroup OpenServerActivity RidingPetBossReward ReikiRootEffect ItemExchange AddUpRecharge BOSSFirstKill EquipShenAttr
        EquipShenEvolve ItemPlusMaster AssistThanksGift HorseLVUp HorseSkinPlus FirstGold Duellist
        """);

    /// <summary>Tables that another table loads, because they add to its data.</summary>
    public static readonly string[] LoadedByOtherTables = SplitNames("GemItem SkillClassifing");

    public static IEnumerable<string> All => [.. StartUp, .. Prior, .. Normal, .. LoadedByOtherTables];

    static string[] SplitNames(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
