/// <summary>What the hero may do by himself, as his player has set it, and how long he may go on while the player is away.</summary>
public partial class HangUpSetModel : Singleton<HangUpSetModel>
{
    public enum HangUpAutoBoolType
    {
        /// <summary>He fights around the place where he began, or wherever the fight takes him.</summary>
        curFixedScreen, curFollowScreen,
        /// <summary>What he picks up: equipment up to the second quality, better equipment, gems, potions, jewellery, coins, the rest.</summary>
        whiteEquip, purpleEquip, gem, drug, necklaces, coins, other,
        /// <summary>He picks up at all.</summary>
        isAutoDrop,
        /// <summary>He begins to fight when nobody has told him anything for a minute.</summary>
        isAutoHangUp, isAutoBuyDrug, isAutoSell, isAutoDevour, isAutoReborn,
    }

    const string HpSet = "HpSet";
    const float UsualHp = 80, HpWithoutEntry = 90;

    /// <summary>Percent of health: at or below it he drinks.</summary>
    public float hpSet { get; set; }
    /// <summary>None before the first login.</summary>
    public Dictionary<HangUpAutoBoolType, bool>? hangUpSetDict { get; set; }
    /// <summary>Seconds that he may still fight while the player is away, and the most that he can have.</summary>
    public int offlinePluginTime { get; set; }
    public int maxOfflinePluginTime { get; set; } = MostOfflineTime();

    static int MostOfflineTime()
    {
        if (Numbers.TryRead(FuncConfigConfig.Get("TJG")?.Numerical3, out int most)) return most;
        DebugEx.LogError("HangUpSetModel: TJG names no longest time");
        return 0;
    }

    public void GetLoginHpSet() => hpSet = SettingMgr.Instance.GetAccountSetFloatInfo(HpSet, HpWithoutEntry);

    public void GetLoginBoolSet() => hangUpSetDict =
        Enum.GetValues<HangUpAutoBoolType>().ToDictionary(static type => type, static type => SettingMgr.Instance.GetAccountSetBoolInfo(type.ToString()));

    internal void WriteUsualSettings()
    {
        SetHpSet(UsualHp);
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

    public bool GetBool(HangUpAutoBoolType type) => hangUpSetDict?.GetValueOrDefault(type) ?? SettingMgr.Instance.GetAccountSetBoolInfo(type.ToString());

    /// <summary>The server does these two itself while the player is away.</summary>
    public void SendSystemQuest() => GameNetSystem.Instance.SendInfo(new CB204_tagCMSystem
    {
        AutoEat = Flag(HangUpAutoBoolType.isAutoDevour), AutoReborn = Flag(HangUpAutoBoolType.isAutoReborn),
    });

    byte Flag(HangUpAutoBoolType type) => (byte)(GetBool(type) ? 1 : 0);

    public void SetOfflinePluginTime(int time) => offlinePluginTime = time;

    /// <summary>Whole hours, also past a day, and minutes.</summary>
    public string GetOfflinePluginTimeStr()
    {
        var time = TimeSpan.FromSeconds(offlinePluginTime);
        string hours = time.TotalHours >= 1 ? Language.Get("ItemOverdue103", (int)time.TotalHours) : "";
        return hours + (time.Minutes > 0 || hours == "" ? Language.Get("ItemOverdue104", time.Minutes) : "");
    }
}
