/// <summary>Settings of auto-fight, and how long the hero may continue to fight while the player is offline.</summary>
public partial class HangUpSetModel : Singleton<HangUpSetModel>
{
    public enum HangUpAutoBoolType
    {
        /// <summary>Auto-fight stays near the place where it started, or follows the monsters.</summary>
        curFixedScreen, curFollowScreen,
        /// <summary>Items that the hero picks up. whiteEquip is equipment up to the second quality; purpleEquip is all better equipment.</summary>
        whiteEquip, purpleEquip, gem, drug, necklaces, coins, other,
        /// <summary>Picks up items at all.</summary>
        isAutoDrop,
        /// <summary>
        /// isAutoHangUp starts auto-fight after a minute without input. The others buy potions, sell or devour equipment, and revive the hero.
        /// </summary>
        isAutoHangUp, isAutoBuyDrug, isAutoSell, isAutoDevour, isAutoReborn,
    }

    const string HpSet = "HpSet";
    const float DefaultHpPercent = 80, HpPercentIfUnset = 90;

    /// <summary>The hero drinks a potion when his health is at or below this percentage.</summary>
    public float hpSet { get; set; }

    /// <summary>Null before the first login.</summary>
    public Dictionary<HangUpAutoBoolType, bool>? hangUpSetDict { get; set; }
    /// <summary>Seconds for which the hero may still fight while the player is offline, and the maximum.</summary>
    public int offlinePluginTime { get; set; }
    public int maxOfflinePluginTime { get; set; } = ReadMaxOfflineTime();

    static int ReadMaxOfflineTime()
    {
        if (Numbers.TryRead(FuncConfigConfig.Get("TJG")?.Numerical3, out int maximum)) return maximum;
        DebugEx.LogError("HangUpSetModel: TJG has no maximum time");
        return 0;
    }

    public void GetLoginHpSet() => hpSet = SettingMgr.Instance.GetAccountSetFloatInfo(HpSet, HpPercentIfUnset);

    public void GetLoginBoolSet() => hangUpSetDict =
        Enum.GetValues<HangUpAutoBoolType>()
            .ToDictionary(static type => type, static type => SettingMgr.Instance.GetAccountSetBoolInfo(type.ToString()));

    internal void WriteDefaultSettings()
    {
        SetHpSet(DefaultHpPercent);
        foreach (var type in Enum.GetValues<HangUpAutoBoolType>())
            SetBoolSetStr(type, type is not (HangUpAutoBoolType.curFollowScreen or HangUpAutoBoolType.isAutoReborn));
    }

    public void SetHpSet(float value)
    {
        hpSet = value;
        SettingMgr.Instance.SetAccountSetStr(HpSet, Numbers.Text(value));
    }

    public float GetHpSet() => hpSet;

    public void SetBoolSetStr(HangUpAutoBoolType type, bool isOpen)
    {
        SettingMgr.Instance.SetAccountSetStr(type.ToString(), isOpen ? bool.TrueString : bool.FalseString);
        if (hangUpSetDict?.ContainsKey(type) == true) hangUpSetDict[type] = isOpen;
        if (type is HangUpAutoBoolType.isAutoDevour or HangUpAutoBoolType.isAutoReborn) SendSystemQuest();
        if (isOpen && type is HangUpAutoBoolType.isAutoSell or HangUpAutoBoolType.isAutoDevour) SettingEffectMgr.Instance.RefreshBagItem();
    }

    public bool GetBool(HangUpAutoBoolType type) =>
        hangUpSetDict?.GetValueOrDefault(type) ?? SettingMgr.Instance.GetAccountSetBoolInfo(type.ToString());

    /// <summary>The server needs the settings for devouring and revival, because it does both while the player is offline.</summary>
    public void SendSystemQuest() => GameNetSystem.Instance.SendInfo(new CB204_tagCMSystem
    {
        AutoEat = Flag(HangUpAutoBoolType.isAutoDevour), AutoReborn = Flag(HangUpAutoBoolType.isAutoReborn),
    });

    byte Flag(HangUpAutoBoolType type) => (byte)(GetBool(type) ? 1 : 0);

    public void SetOfflinePluginTime(int time) => offlinePluginTime = time;

    /// <summary>Remaining time in hours and minutes. It doesn't count days: 25 hours stay 25 hours.</summary>
    public string GetOfflinePluginTimeStr()
    {
        var time = TimeSpan.FromSeconds(offlinePluginTime);
        if (time.TotalHours < 1) return TimeUtility.Minutes(time.Minutes);
        return TimeUtility.Hours((int)time.TotalHours) + (time.Minutes > 0 ? " " + TimeUtility.Minutes(time.Minutes) : "");
    }
}
