public partial class DungeonAssistModel
{
    /// <summary>How many have thanked the hero and wait to be read.</summary>
    [StandIn("help in dungeons")] public int ThanksGiftCount => 0;
    [StandIn("help in dungeons")] public void GetAssistThanksGift(int type) { }
    [StandIn("dungeons")] public void UpdateAssistInfoByPack(HB001_tagGCAssistInfoList record) { }
    [StandIn("dungeons")] public void DelAssistInfoByPack(HB002_tagGCClearAssist record) { }
    [StandIn("dungeons")] public void OnAssisting(HB003_tagGCAssistingInfo record) { }
    [StandIn("dungeons")] public void OnUseAssistThanksGiftPreview(HB004_tagGCUseAssistThanksGiftPreview record) { }
    [StandIn("dungeons")] public void OnGetAssistThanksGiftPreview(HB005_tagGCGetAssistThanksGiftPreview record) { }
    [StandIn("dungeons")] public void OnGetAssistThanksGiftCount(HB006_tagGCCanGetAssistThanksGiftCount record) { }
    [StandIn("dungeons")] public void OnTodayAssistMoneyInfo(HB007_tagMCTodayAssistMoneyInfo record) { }
    [StandIn("dungeons")] public void OnAssistOver(HB008_tagGCAssistOver record) { }
    [StandIn("dungeons")] public void UpdateAssistCheckInResult(HB205_tagMCHelpBattleCheckInResult record) { }
    [StandIn("dungeons")] public void UpdateAssistList(HB207_tagMCHelpBattleList record) { }
    [StandIn("dungeons")] public void UpdateAssistResultNotify(HB208_tagMCAddXianyuanCoinMsg record) { }
    [StandIn("dungeons")] public void UpdateAssistResultNotify(HB211_tagMCHelpBattleRecordList record) { }
    [StandIn("dungeons")] public void UpdataAssistPlayer(HB206_tagMCHelpBattleCallResult record) { }
}
