public static partial class PackageRegedit
{
    /// <summary>Every record from the server that the game handles. Its class, and the handler named after it, are found by these names.</summary>
    internal static readonly string[] Names = """
        H0101_tagServerPrepared H0102_tagCDBPlayer H0103_tagNeedCreateRole H0104_tagServerDisconnect H0105_tagCreateRoleFail
        H0107_tagShowLoginFrm H0109_tagServerPrepareOK H0111_tagOnlineReply H0113_tagServerHeart H0115_tagAskClientVersion
        H0132_tagCreateRoleSucess
        H0201_tagTalkGong H0203_tagTalkBang H0205_tagTalkDui H0206_tagTalkMi H0207_tagTalkArea H0208_tagTalkCountry H0212_tagNotifyCode
        H0304_tagPlayerGetExpView H0309_tagPlayerLoginInfo H0310_tagRoleSkillChange H0311_tagDeleteSkill H0316_tagPackResetOK
        H0319_tagFBHelp H0320_tagFBEnd H0330_tagCurExpRate H0335_tagPlayerDienstgradPack H0336_tagPlayerGetDienstgrad
        H0337_tagPlayerDelDienstgrad H03F0_tagPyFakePack
        H0401_tagPlayerMapInit H0403_tagPlayerLoginLoadOK H0405_tagPlayerDisappear H0406_tagNPCAppear H0407_tagNPCDisappear
        H0408_tagPlayerSummonNPCAppear H0411_tagPlayerSit H0413_tagPlayerChangeEquip H0415_tagPlayerUnEquipItem H0418_tagObjInfoRefresh
        H0419_tagPlayerReborn H0423_tagObjPropertyRefreshView H0428_tagPlayerRideHorse H0429_tagObjResetPos
        H0430_tagPlayerInFamilyInfoRefresh H0431_tagTimeTick H0433_tagDownHorse H0434_tagAreaPlayerAppearEx H0435_tagPetAppear
        H0436_tagPlayerFamilyNameRefresh H0439_tagPlayerChangeDienstgrad H0440_tagObjInfoRefreshEx
        H0501_tagObjMove H0502_tagObjStopMove H0503_tagPlayerMoveStart H0504_tagPlayerMoveStop H0505_tagRoleMoveFail
        H0602_tagObjBaseAttack H0603_tagPlayerUseSkill H0605_tagObjAddBuff H0606_tagObjDelBuff H0608_tagNPCDie H0609_tagPlayerDie
        H0610_tagNPCUseSkill H0612_tagClearObjBuff H0614_tagUseSkillPos H0617_tagObjAddBuffPack
        H0701_tagItemDrop H0702_tagDropItemDisappear H0703_tagRolePickupItem H0704_tagRolePackRefresh H0706_tagUseItemSuccess
        H0707_tagItemCountRefresh H0709_tagClearItem H0711_tagClearItemPack H0721_tagMakeItemAnswer H0724_tagRolePackCanUseCount
        H0725_tagRolePackRefreshEx
        H0801_tagEventTalk H0802_tagShopItem H0812_tagBeginPrepare H0813_tagPrepareEnd H0820_tagMissionDict H0823_tagDelMission
        H0826_tagClearMissionDict H0827_tagMissionDesc
        H0905_tagTeamClear H0906_tagPlayerLeaveTeamMsg H0907_tagPlayerAskJoinTeam H0912_tagTeamMemberLoginInfo H0913_tagTeamMemberChangeMap
        H0F03_tagRoleFamilyInfo H0F04_tagFamilyAskIfJoin H0F05_tagFamilyChange H0F07_tagFamilyRenameResult
        H1001_tagBillboard
        H1801_tagGameServerGeneralPack
        H1B01_tagPlayerBourseItemResult H1B02_tagBourseItemOnSaleResult
        H3201_tagGMCmdAnswer H3202_tagServerResponse
        HA001_tagBroadCastInfo HA003_tagUniversalGameRecInfo HA004_tagServerDateTime HA005_tagOpenServerDay HA006_tagGCPyServerMapState
        HA007_tagGCFBLinePlayerCnt
        HA104_tagMCPlayerExpRate HA106_tagMCCoinToGoldReport HA110_tagMCCoinToGoldCountInfo HA112_tagMCDBPlayer HA124_tagMCPlayerInfo
        HA125_tagMCChangeMapFail HA126_tagMCPrepareChangeMap HA127_tagMCStartChangeMap
        HA202_tagMCAttackMode HA204_tagMCVPackRefresh HA205_tagMCVPackClear
        HA301_tagTrainHorseData HA302_tagMCFuncOpenStateList HA306_tagMCFairyDomainInfo HA307_tagMCFairyAdventuresInfo
        HA308_tagMCOnlinePrize HA309_tagMCSkillElementInfo HA30A_tagMCFBEncourageInfo HA30B_tagMCPlayerLVAwardGetRecord
        HA30D_tagMCDaySignInfo HA311_tagMCSyncRealmInfo HA315_tagMCDailyActionCnt HA316_tagMCFamilyActivityInfo
        HA317_tagMCAllEquipAttrActiveInfo HA318_tagMCFreeGoodsInfo HA319_tagMCPackDownloadRecord HA31A_tagMCGiveCompensationResult
        HA31C_tagMCEquipDecomposeInfo HA31D_tagMCGodWeaponLVList HA31E_tagMCGatherSoulHoleInfo HA31F_tagMCRuneInfo
        HA320_tagMCPlayerFBInfoData HA321_tagMCPrayElixirResult HA324_tagMCBindJadeWheelResult HA325_tagMCNPCAttackCountInfo
        HA326_tagMCNPCIDCollectionCntInfo HA327_tagMCRealmExpInfo HA328_tagMCHistoryReChargeAwardRecord HA330_tagMCBuySomething
        HA331_tagMCNotifyPlayerDictData HA333_tagMCDailyActivityInfoList HA335_tagPyMCWorldAverageLv HA337_tagMCGoldInvestInfo
        HA339_tagMCAttrFruitEatCntList HA340_tagMCSuccessInfoList HA341_tagMCSuccessFinish HA342_tagMCSuccessFinishAwardRecordList
        HA348_tagMCXBXZAwardRecordList HA349_tagMCRecoverNum HA350_tagMCTreasureResult HA351_tagMCTreasureInfo HA352_tagMCMagicWeaponLVInfo
        HA353_tagMCMWPrivilegeDataInfo HA3A1_tagMCModuleFightPowerInfo HA3A6_tagMCUpdateFamilyContribution HA3B1_tagMCEquipPartStarInfo
        HA3B2_tagMCEquipPartSuiteActivateInfo HA3B3_tagMCEquipPartPlusInfo HA3B7_tagMCBOSSAttactCnt HA3BA_tagMCTrialTowerInfo
        HA3BB_tagMCEquipPartXLAttrInfo HA3BC_tagMCStoneInfo HA3BD_tagMCBuyEnterInfo HA3BE_tagMCMagicWeaponMsg HA3BF_tagMCPlayerStoveMsg
        HA3C0_tagMCDogzInfo HA3C1_tagMCDogzHelpbattleState HA3C2_tagMCMasterPlusLVInfo
        HA401_tagGCViewFamilyRequestInfo HA402_tagGCFamilyBossFBInfo HA403_tagGCFamilyActionInfo HA404_tagGCFamilyRedPacketInfo
        HA405_tagGCFamilyRedPacketGrabInfo HA408_tagGCPyAllFamilyView HA409_tagGCFamilySWRHInfo HA40A_tagGCFakeFamilyInfo
        HA40B_tagGCPlayerJoinFamilyWarInfo HA40C_tagGCAllFamilyBossInfo HA40D_tagGCServerCreatFamilyTimes
        HA501_tagMCNotifyRequestJoinFamilyInfo HA502_tagMCFamilyActivityExchangeResult HA504_tagMCPlayerTechInfo
        HA505_tagMCFamilyRedPacketGoldLimit HA506_tagMCFamilyDayAward HA535_tagMCChampionFamilyDailyReward
        HA601_tagMCNotifyVipTime HA604_tagMCVIPInfo HA605_tagMCVIPAwardMsg HA606_tagMCVIPKillNPCLVInfo
        HA703_tagMCFBEnterTickList HA705_tagSCQueryPlayerCacheResult HA708_tagMCRunTaskAwardInfo HA709_tagObjInfoListRefresh
        HA710_tagMCGuideState HA712_tagMCNPCShow HA713_tagMCDynamicBarrierState HA714_tagMCNPCCntList HA715_tagMCFamilyBossHurtList
        HA717_tagMCChatBubbleBoxState HA718_tagMCCollectAwardItemInfo HA719_tagSCPlayerEquipCacheResult
        HA802_tagMCShopItemDayBuyCntInfo HA806_tagMCMysticalShopTimeInfo HA809_tagMCItemDayUseCntInfo HA810_tagMCNotifyUseItemGetItem
        HA811_tagMCShoppingResult HA812_tagMCGuradPickupItemSucc HA813_tagMCVirtualItemDrop HA814_tagMCMakeItemAnswer
        HA816_tagMCMysticalShopInfo
        HA901_tagGCBossShuntLineStateInfo HA902_tagGCGameWorldBossInfo HA904_tagGCDogzNPCRefreshTime HA905_tagGCNotifyEquipDetailInfo
        HA906_tagGCStoreServerBuyCntInfo HA908_tagGCRealmFBHelpInfo HA909_tagGCBossAttentionInfo HA921_tagUpdatePlayerNameResult
        HA9A1_tagGCQueryCompensationResult HA9A3_tagGCPYSpeakerContent HA9A8_tagGCRecommendFriendsInfo HA9AA_tagGCDelCompensationResult
        HA9AB_tagGCBourseRecordInfo HA9AC_tagGCBourseItemPrice
        HAA01_tagMCTotalLoginDayCntInfo HAA02_tagMCFirstGoldInfo HAA08_tagMCFirstGoldTime HAA09_tagMCCostRebateInfo HAA0A_tagMCWeekPartyInfo
        HAA0B_tagMCWeekPartyPlayerInfo HAA0C_tagMCActLoginAwardInfo HAA0D_tagMCActLoginAwardPlayerInfo HAA10_tagMCCostRebatePlayerInfo
        HAA11_tagMCSpringSaleInfo HAA12_tagMCFlashGiftbagInfo HAA13_tagMCFlashGiftbagPlayerInfo HAA14_tagMCXJSDRecharge
        HAA15_tagMCAllPeoplePartyInfo HAA16_tagMCSuperGiftInfo HAA17_tagMCFlashSaleInfo HAA18_tagMCFlashSaleAppointmentInfo
        HAA19_tagMCActWishingWellInfo HAA1A_tagMCActWishingWellPlayerInfo HAA1B_tagMCActWishingDragResult HAA1C_tagMCTotalRechargePlayerInfo
        HAA1D_tagMCActTotalRechargeInfo HAA1E_tagMCLuckyTreasureResultInfo HAA1F_tagMCLuckyTreasureInfo HAA20_tagMCFeastWeekPartyInfo
        HAA21_tagMCFeastWeekPartyPlayerInfo HAA22_tagMCNewXJSDRecharge HAA23_tagMCNewAllPeoplePartyInfo HAA25_tagMCDailyGiftbagInfo
        HAA26_tagMCDailyGiftbagPlayerInfo HAA27_tagMCActRechargePrizeInfo HAA28_tagMCRechargePrizePlayerInfo HAA31_tagMCActGrowupBuyInfo
        HAB01_tagMCBossFirstKillStateInfo HAB03_tagMCBossRebornPlayerInfo HAB04_tagMCBossRebornInfo HAB17_tagMCOpenServerCampaignAwardList
        HAB22_tagMCDiceExResult HAB23_tagMCDiceAward HAB24_tagMCOpenServerRedPacketInfo HAB25_tagMCFeastRedPackInfo
        HAC01_tagGCFamilyWarInfo HAC02_tagGCXMZZInfo HAC03_tagGCXMZZSelfInfo HAC04_tagGCXMZZFightInfo HAC05_tagGCRedPacketDel
        HAC06_tagGCMultiExpRateInfo HAC07_tagGCHorsePetBossInfo HAC08_tagGCBossRebornPoint HAC09_tagGCFairyCeremonyInfo
        HAC0A_tagGCMultiRealmPointInfo HAC0B_tagGCNewFairyCeremonyInfo HAC10_tagGCAllFamilyBossHurtInfoList HAC11_tagGCFeastRedPacketInfo
        HB001_tagGCAssistInfoList HB002_tagGCClearAssist HB003_tagGCAssistingInfo HB004_tagGCUseAssistThanksGiftPreview
        HB005_tagGCGetAssistThanksGiftPreview HB006_tagGCCanGetAssistThanksGiftCount HB007_tagMCTodayAssistMoneyInfo HB008_tagGCAssistOver
        HB027_tagMCActivityPlaceInfo
        HB102_tagMCClothesCoatSkinState HB103_tagMCPlayerDeadTime HB104_tagMCStoryMissionStateInfo HB105_tagMCPlayerWallow
        HB106_tagMCNotifyPlayerMove HB107_tagMCRolePointInfo HB108_tagMCYinjiStartTime
        HB201_tagMCFMTDoubleState HB202_tagMCPushNotificationsSetting HB204_tagMCIceLodeInfo HB205_tagMCHelpBattleCheckInResult
        HB206_tagMCHelpBattleCallResult HB207_tagMCHelpBattleList HB208_tagMCAddXianyuanCoinMsg HB209_tagMCFBCntRegainRemainTime
        HB210_tagMCFamilyWarBillboard HB211_tagMCHelpBattleRecordList HB212_tagMCMorvaneBossCnt HB213_tagMCSkyTowerInfo
        HB214_tagMCCuntomFBPrizeInfo HB215_tagMCFBBuyBuffInfo HB216_tagMCStartCustomSceneResult
        HB301_tagGCAddSocialPlayer HB302_tagGCDelSocialPlayer HB303_tagGCFriendAskIfJoin HB304_tagGCSocialPlayers HB305_tagGCSocialName
        HB306_tagGCSocialOnline HB307_tagGCSocialRefreshType HB308_tagGCGroupPlayers HB309_tagGCAnswerPlayerShortInfo HB310_tagGCVoiceChat
        HB311_tagGCTalkCache
        HB401_tagMCSkillHurtList HB402_tagMCRush HB403_tagMCAttackFail HB404_tagMCNPCSkillWarn HB405_tagMCAddExp HB406_tagMCPassiveSet
        HB407_tagMCPassivePage HB408_tagMCPassiveSetAnswer HB409_tagMCTJGInfo HB40A_tagMCPYPlayerMove HB410_tagMCTJGDeadPay
        HB411_tagMCAddMaliciousAtkPlayer HB412_tagMCDelMaliciousAtkPlayer HB413_tagMCPlayerSkills HB414_tagMCMoveByType
        HB415_tagMCBossHurtValueRankInfo
        HB501_tagGCAuctionItemInfo HB502_tagGCPlayerAuctionItemInfo HB503_tagGCPlayerAuctionRecordInfo HB504_tagGCAddAuctionItemInfo
        HB505_tagGCFamilyAuctionItemInfo HB506_tagGCAttentionAuctionItemInfo HB507_tagGCAttentionAuctionItemID
        HB508_tagGCRefreshAuctionItemInfo HB509_tagGCClearAuctionItemInfo HB510_tagGCBiddingItemInfo HB511_tagGCEquipStarAutoBuyCostInfo
        HB701_tagMCPetLV
        HB901_tagGCInviteJoinTeamInfo HB902_tagGCTeamMemberInfo HB903_tagGCTeamInfoChange HB904_tagGCSceneTeamRefresh
        HB905_tagGCTeamMemberRefreshProperty HB907_tagGCRequestJoinTeam HB908_tagGCRecommendNearbyPlayerList HB909_tagGCTagMapTeamList
        HB910_tagGCTeamMatchState HB911_tagGCTeamEnterFBPrepare HB912_tagGCTeamMemFuncDataList HB913_tagGCEnterTeamFBFailReason
        HC001_tagGCCrossRealmPKMatchOK HC002_tagGCCrossRealmPKStartMatch HC003_tagGCCrossRealmPKOverInfo HC004_tagGCCrossRealmPKSeasonInfo
        HC005_tagGCCrossRealmPKBillboardInfo HC006_tagGCCrossRealmPKSeasonState
        HC101_tagMCCrossRealmPKPlayerInfo HC102_tagMCCrossRealmPKAwardState HC103_tagMCCrossRealmPKPlayerHisSeasonInfo
        HC104_tagMCPrepareEnterCrossServer HC105_tagMCStartEnterCrossServer HC106_tagMCEnterCrossServerError
        """.Split((char[])[' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
}
