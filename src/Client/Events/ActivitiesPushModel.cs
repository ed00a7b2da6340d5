using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Push notifications that the device shows while the game is closed. Desktop platforms don't support them yet, so the methods that schedule them
/// are empty.
/// </summary>
public class ActivitiesPushModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum PushInfoType { RankStart, RankEnd }

    /// <summary>First push id of each kind of notification.</summary>
    public const int WholePeopleRankStart = 2091000, WholePeopleRankEnd = 20910000, FlashRushToBuy = 209014;
    const int LocalPushCode = 2005, NoBadge = -1, StartHour = 11, EndHour = 23;

    /// <summary>All leaderboard events that the table knows.</summary>
    public readonly List<int> rankTypelist = [];

    static OpenServerActivityCenter ActivityCenter => OpenServerActivityCenter.Instance;

    public override void Init() => rankTypelist.AddRange(OSCBillRankAwardConfig.GetValues().Select(static row => row.RangListType).Distinct());

    public void OnBeforePlayerDataInitialize()
    {
        GlobalTimeEvent.Instance.minuteEvent -= OnMinute;
        ActivityCenter.openServerActivityStateChange -= OnActivities;
    }

    public void OnPlayerLoginOk()
    {
        ScheduleAll();
        GlobalTimeEvent.Instance.minuteEvent += OnMinute;
        ActivityCenter.openServerActivityStateChange += OnActivities;
    }

    void ScheduleAll()
    {
        SetRankStartPushInfo();
        SetRankEndPushInfo();
        SetFlashRushToBuyAppointmentInfo();
    }

    void OnActivities()
    {
        ScheduleAll();
        RemovePushByActiveClose(PushInfoType.RankStart);
        RemovePushByActiveClose(PushInfoType.RankEnd);
    }

    void OnMinute()
    {
        RemovePushByTime(PushInfoType.RankStart, StartHour);
        RemovePushByTime(PushInfoType.RankEnd, EndHour);
        RemoveFlashRushToBuyAppointmentByTime();
    }

    // Empty on purpose: a desktop shows no notifications while the game is closed. A mobile platform would schedule and cancel them here.
    public void SetRankStartPushInfo() { }
    public void SetRankEndPushInfo() { }
    public void SetFlashRushToBuyAppointmentInfo() { }
    public void RemovePushByTime(PushInfoType type, int time) { }
    public void RemovePushByActiveClose(PushInfoType type) { }
    public void RemoveFlashRushToBuyAppointmentByTime() { }
    [PublicApi] public void UpdateAppointment(int shopGuid) { }

    /// <param name="pushtime">Seconds from now.</param>
    [PublicApi] public JObject GetPushJsonData(int pushId, int pushtime, string title, string content) => new()
    {
        ["code"] = LocalPushCode, ["id"] = pushId, ["title"] = title, ["subtitle"] = "", ["content"] = content, ["badge"] = NoBadge,
        ["fireTime"] = (long)Math.Round((Clocks.Now.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds) + pushtime,
    };

    [PublicApi] public void SendPushInfo(JObject data) => SDKUtility.Instance.GeTui_SendLocalMessage(data);
    [PublicApi] public void RemovePushInfo(int pushId) => SDKUtility.Instance.GeTui_RemoveLocalMessage($"{pushId}");
}
