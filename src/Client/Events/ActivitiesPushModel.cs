using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Reminders that the device shows while the game is not running. This platform takes none yet; the message is ready for one that does.
/// </summary>
public class ActivitiesPushModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum PushInfoType { RankStart, RankEnd }

    /// <summary>Where the numbers of each kind of reminder begin.</summary>
    public const int WholePeopleRankStart = 2091000, WholePeopleRankEnd = 20910000, FlashRushToBuy = 209014;
    const int LocalPush = 2005, NoBadge = -1, StartHour = 11, EndHour = 23;

    /// <summary>The races that the river may hold.</summary>
    public readonly List<int> rankTypelist = [];

    static OpenServerActivityCenter Hub => OpenServerActivityCenter.Instance;

    public override void Init() => rankTypelist.AddRange(OSCBillRankAwardConfig.GetValues().Select(static row => row.RangListType).Distinct());

    public void OnBeforePlayerDataInitialize()
    {
        GlobalTimeEvent.Instance.minuteEvent -= OnMinute;
        Hub.openServerActivityStateChange -= OnActivities;
    }

    public void OnPlayerLoginOk()
    {
        SetAll();
        GlobalTimeEvent.Instance.minuteEvent += OnMinute;
        Hub.openServerActivityStateChange += OnActivities;
    }

    void SetAll()
    {
        SetRankStartPushInfo();
        SetRankEndPushInfo();
        SetFlashRushToBuyAppointmentInfo();
    }

    void OnActivities()
    {
        SetAll();
        RemovePushByActiveClose(PushInfoType.RankStart);
        RemovePushByActiveClose(PushInfoType.RankEnd);
    }

    void OnMinute()
    {
        RemovePushByTime(PushInfoType.RankStart, StartHour);
        RemovePushByTime(PushInfoType.RankEnd, EndHour);
        RemoveFlashRushToBuyAppointmentByTime();
    }

    // Nothing shows reminders on a desktop while the game is closed: these are the places for a device that does.
    public void SetRankStartPushInfo() { }
    public void SetRankEndPushInfo() { }
    public void SetFlashRushToBuyAppointmentInfo() { }
    public void RemovePushByTime(PushInfoType type, int time) { }
    public void RemovePushByActiveClose(PushInfoType type) { }
    public void RemoveFlashRushToBuyAppointmentByTime() { }
    [Spare] public void UpdateAppointment(int shopGuid) { }

    /// <param name="pushtime">Seconds from now.</param>
    public JObject GetPushJsonData(int pushId, int pushtime, string title, string content) => new()
    {
        ["code"] = LocalPush, ["id"] = pushId, ["title"] = title, ["subtitle"] = "", ["content"] = content, ["badge"] = NoBadge,
        ["fireTime"] = (long)Math.Round((Clocks.Device.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds) + pushtime,
    };

    [Spare] public void SendPushInfo(JObject data) => SDKUtility.Instance.GeTui_SendLocalMessage(data);
    [Spare] public void RemovePushInfo(int pushId) => SDKUtility.Instance.GeTui_RemoveLocalMessage($"{pushId}");
}
