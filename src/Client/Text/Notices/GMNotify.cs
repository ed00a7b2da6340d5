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

    public void Notify(HA001_tagBroadCastInfo told)
    {
        if (told.IsDelOthers == 1) gmNotifies.Clear();
        var start = TimeUtility.GetTime(told.StartTime);
        gmNotifies.Add(new()
        {
            start = start, nextNotifyTime = start, end = TimeUtility.GetTime(told.EndTime), interval = told.Interval,
            message = UIHelper.ServerStringTrim(told.Msg).Replace("\\", ""),
        });
    }

    void ShowDueMessages()
    {
        if (!serverInited) return;
        var now = TimeUtility.ServerNow;
        gmNotifies.RemoveAll(one => now > one.end);
        foreach (var one in gmNotifies.ToArray())
        {
            if (now < one.nextNotifyTime || !CanShow) continue;
            one.ScheduleNext(now);
            ServerTipDetails.ShowMarquee(one.message, null, Order);
            ChatCtrl.Inst.RevChatInfo(one.message, null, ChatInfoType.System);
        }
    }
}
