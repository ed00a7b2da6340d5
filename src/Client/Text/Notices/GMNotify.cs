namespace Vexal.UI;

/// <summary>Repeats the operators' announcements on the marquee and in the chat.</summary>
public class GMNotify : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Order = 10;

    class GMNotifyMessgae
    {
        public DateTime start, end, nextNotifyTime;
        /// <summary>In minutes.</summary>
        public int interval;
        public string message = "";

        /// <summary>Schedules the next repetition. Missed ones are skipped. With interval 0 there is no repetition.</summary>
        internal void ScheduleNext(DateTime now) =>
            nextNotifyTime = interval == 0 ? DateTime.MaxValue : start.AddMinutes(interval * ((int)(now - start).TotalMinutes / interval + 1));
    }

    readonly List<GMNotifyMessgae> gmNotifies = [];
    bool serverInited;

    static bool CanShow => StageLoad.Instance.currentStage is DungeonStage && !WindowCenter.Instance.IsOpen("LoadingWin");

    public override void Init() => GlobalTimeEvent.Instance.secondEvent += ShowDueMessages;
    public override void UnInit() => GlobalTimeEvent.Instance.secondEvent -= ShowDueMessages;

    public void OnBeforePlayerDataInitialize()
    {
        gmNotifies.Clear();
        serverInited = false;
    }

    public void OnPlayerLoginOk() => serverInited = true;

    public void Notify(HA001_tagBroadCastInfo record)
    {
        if (record.IsDelOthers == 1) gmNotifies.Clear();
        var start = TimeUtility.GetTime(record.StartTime);
        gmNotifies.Add(new()
        {
            start = start, nextNotifyTime = start, end = TimeUtility.GetTime(record.EndTime), interval = record.Interval,
            message = UIHelper.ServerStringTrim(record.Msg).Replace("\\", ""),
        });
    }

    void ShowDueMessages()
    {
        if (!serverInited) return;
        var now = TimeUtility.ServerNow;
        gmNotifies.RemoveAll(one => now > one.end);
        foreach (var messgae in gmNotifies.ToArray())
        {
            if (now < messgae.nextNotifyTime || !CanShow) continue;
            messgae.ScheduleNext(now);
            ServerTipDetails.ShowMarquee(messgae.message, null, Order);
            ChatCtrl.Inst.RevChatInfo(messgae.message, null, ChatInfoType.System);
        }
    }
}
