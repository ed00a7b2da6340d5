/// <summary>"Don't show again today" flags of the hero. They hold until the server's day ends and survive a restart.</summary>
public class DayRemind : Singleton<DayRemind>
{
    public const string DUNGEON_TRIAL_TIP = "DungeonTrialTip", DUNGEON_DEMON_TIP = "DungeonDemonTip", DUNGEON_RELIC_TIP = "DungeonRelic",
        OSGIFT_TIP = "OSGift", RECHARGE_GIFT_TIP = "RechargeGiftTip", LOGIN_AD_TIP = "LoginAdTip", PASS_SKILL_REDPOINT = "PassSkillRedpoint",
        VIP_GIFT_REDPOINT = "VipGiftRedpoint", POTENTIAL_NO_NOTIFY = "PotentialNoNotify", FLASHSALE_REDPOINT = "FlashSale_Redpoint",
        OSTIMEGIFT_REDPOINT = "OSTimeGift_Redpoint", TASK_SKILL_HOLE = "TaskSkillHole", RUNE_SPECIAL_HOLE = "RuneSpecialHole",
        LEAGUE_NOTICE_REDPOINT = "LeagueNoticeRedpoint", FAIRYGRABBOSS_NOTICE_REDPOINT = "FairyGrabBossRedpoint",
        TEAM_TICKET_FAIRYLAND = "TeamTicketFairyLand", FESTIVALREDPACKREMIND = "FestivalRedpackRemind",
        EQUIPTRAIN_COSTDIAMOND = "EquipTrain_CostDiamond", AUCTION_REDPOINT = "Auction_Redpoint", EQUIPSTRENGTH_REDPOINT = "EquipStrength_Redpoint",
        SHIFTEQUIPREMIND1 = "ShiftEquipRemind1", SHIFTEQUIPREMIND2 = "ShiftEquipRemind2", DAILYREALMREDPOINT = "DailyRealmRedpoint",
        EQUIPGEMUSEGOLD = "EquipGem_UseGold", SUPERUPGIFTS = "SuperUPGifts";

    /// <summary>Month, day and flag by reminder key, as read for the present hero.</summary>
    readonly Dictionary<string, int[]?> dayRemindDic = [];

    public DayRemind() => DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += AfterPlayerDataInitializeEvent;

    /// <summary>Another hero may have logged in, so flags that were read for the previous one are dropped.</summary>
    void AfterPlayerDataInitializeEvent() => dayRemindDic.Clear();

    public bool GetDayRemind(string remindKey)
    {
        if (!dayRemindDic.ContainsKey(remindKey)) SetDayRemind(remindKey);
        if (dayRemindDic[remindKey] is not { Length: 3 } remind) return false;
        var now = TimeUtility.ServerNow;
        if (remind[0] == now.Month && remind[1] == now.Day) return remind[2] == 1;
        SetDayRemind(remindKey, 0);
        return false;
    }

    public void SetDayRemind(string remindKey, int remind)
    {
        var now = TimeUtility.ServerNow;
        dayRemindDic[remindKey] = [now.Month, now.Day, remind];
        LocalSave.SetIntArray(GetSaveKey(remindKey), dayRemindDic[remindKey]);
    }

    /// <summary>Reads the hero's flag from the settings saved on this device.</summary>
    public void SetDayRemind(string key) => dayRemindDic[key] = LocalSave.GetIntArray(GetSaveKey(key));

    static string GetSaveKey(string remindKey) => StringUtility.Contact(remindKey, PlayerDatas.Instance.baseData.PlayerID);
}
