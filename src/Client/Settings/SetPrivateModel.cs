using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>
/// Notifications that the player gets while the game is closed, and the quiet hours without them. The server stores these settings.
/// </summary>
public partial class SetPrivateModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>Switches that only VIPs can turn on. They are followed by one switch for each activity with opening hours.
    /// "TJ" in names means automatic fighting while the player is offline.</summary>
    public enum PushNotifyType { FreeTime, BossRefresh, PrivateChat, TJDead, TJWGTimeNoEnough }

    public const string VIPEXPERIENCERECORD = "VipExperienceRecord";
    const int NewHeroLevelLimit = 2, MaxSwitches = 32, Start = 1, End = 2;

    readonly List<bool> switches = [];
    public readonly List<int> hangUpPushlist = [.. Enum.GetValues<PushNotifyType>().Select(static type => (int)type)];

    public int startHour { get; private set; }
    public int startMinute { get; private set; }
    public int endHour { get; private set; }
    public int endMinute { get; private set; }
    public event Action? RefreshFreeTimeAct;

    /// <summary>
    /// The first is true after the server has sent the stored settings; sending earlier would overwrite them. The second is true until a new hero
    /// has got the default settings.
    /// </summary>
    bool isReceived, needsDefaults;

    static VipModel Vip => VipModel.Instance;
    internal static bool IsVip => Vip.IsVipActive() || Vip.IsVipExperience();
    /// <summary>All activities with opening hours, ordered by id. The server stores one bit for each, by its position in this
    /// list, so the list must not depend on the time of day or the season.</summary>
    static List<int> TimedActivities => [.. DailyQuestConfig.GetValues().Select(static quest => quest.ID)
        .Where(static id => Daily.TryGetOpenTime(id, out var hours) && !hours.always).Order()];

    public void OnBeforePlayerDataInitialize()
    {
        (isReceived, needsDefaults) = (false, false);
        switches.Clear();
    }

    public void OnPlayerLoginOk()
    {
        needsDefaults = PlayerDatas.Instance.baseData.LV < NewHeroLevelLimit;
        if (isReceived) ApplyDefaults();
        ScheduleActivities();
        LocalSave.SetBool(VIPEXPERIENCERECORD, Vip.IsVipExperience());
        VipModel.OnVipTimeEvent -= SetVipPushNotifyByVipExperience;
        VipModel.OnVipTimeEvent += SetVipPushNotifyByVipExperience;
        GlobalTimeEvent.Instance.minuteEvent -= RefreshDailyQuest;
        GlobalTimeEvent.Instance.minuteEvent += RefreshDailyQuest;
    }

    public void SetServerPushModel(HB202_tagMCPushNotificationsSetting record)
    {
        switches.Clear();
        for (int i = 0; i < Math.Min(MaxSwitches, TimedActivities.Count + hangUpPushlist.Count); i++) switches.Add((record.OnoffBit >> i & 1) == 1);
        AnalysisFreeTime(UIHelper.ServerStringTrim(record.TimeStr));
        isReceived = true;
        ApplyDefaults();
    }

    /// <summary>Default settings for a new hero: all activities are on. The other switches are on only for VIPs.</summary>
    void ApplyDefaults()
    {
        if (!needsDefaults) return;
        needsDefaults = false;
        for (int i = 0; i < switches.Count; i++) switches[i] = i >= hangUpPushlist.Count || IsVip;
        SendSettings();
    }

    public void AnalysisFreeTime(string timeStr)
    {
        int[][] times = [.. timeStr.Split('-').Select(static time => time.Split(':').Select(static part => Numbers.ReadOr<int>(part)).ToArray())];
        if (times is [[var fromHour, var fromMinute, ..], [var toHour, var toMinute, ..], ..])
            (startHour, startMinute, endHour, endMinute) = (fromHour, fromMinute, toHour, toMinute);
    }

    public string GetContactFreeTime() => $"{startHour:00}:{startMinute:00}-{endHour:00}:{endMinute:00}";

    void SendSettings()
    {
        if (!isReceived) return;
        uint bits = 0;
        for (int i = 0; i < switches.Count; i++) if (switches[i]) bits |= 1u << i;
        GameNetSystem.Instance.SendInfo(new CB205_tagCMPushNotificationsSetting { OnoffBit = bits, TimeStr = GetContactFreeTime() });
    }

    public bool GetSwitchStateByIndex(int index) => index >= 0 && index < switches.Count && switches[index];

    public void RefreshPushSet(int switchIndex, bool isOpen)
    {
        if (switchIndex >= 0 && switchIndex < switches.Count) switches[switchIndex] = isOpen;
        SendSettings();
    }

    /// <param name="type">1 for the start of the quiet hours, 2 for their end.</param>
    public void SetRefreshFreeTimeEvent(int type, int hour, int minute)
    {
        if (type == Start) (startHour, startMinute) = (hour, minute);
        else if (type == End) (endHour, endMinute) = (hour, minute);
        SendSettings();
        Signals.RaiseEach(RefreshFreeTimeAct);
    }

    void SetVipSwitches(bool on)
    {
        foreach (int index in hangUpPushlist) if (index < switches.Count) switches[index] = on;
    }

    /// <summary>Called when the hero's VIP level changes.</summary>
    public void SetVipPushNotify(int vipLv)
    {
        if (!Vip.IsVipExperience()) SetVipSwitches(vipLv >= 1);
        SendSettings();
    }

    /// <summary>Called when a VIP trial begins or ends.</summary>
    public void SetVipPushNotifyByVipExperience()
    {
        bool isTrial = Vip.IsVipExperience(), isVip = Vip.IsVipActive();
        if (!isVip && (!isTrial || !LocalSave.GetBool(VIPEXPERIENCERECORD))) SetVipSwitches(isTrial);
        SendSettings();
        LocalSave.SetBool(VIPEXPERIENCERECORD, isTrial);
    }

    /// <summary>Index of the switch for an activity; -1 if it has no opening hours.</summary>
    public int GetSwitchIndexById(int dailyId) => TimedActivities.IndexOf(dailyId) is >= 0 and var index ? hangUpPushlist.Count + index : -1;
    bool IsReminderOn(int dailyId) => GetSwitchStateByIndex(GetSwitchIndexById(dailyId));
}
