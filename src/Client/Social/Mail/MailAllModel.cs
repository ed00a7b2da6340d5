using System.Text;

namespace Vexal.UI;

/// <summary>All mails of the hero, and the texts of the one that is open.</summary>
public partial class MailAllModel : Singleton<MailAllModel>
{
    internal const string DailyMailType = "TodayDailyTask";
    const string CodeMailType = "CodeRewardMail", CodeTag = "<gcode>";
    const int NewMailSound = 740, FeastActivity = 3;
    const byte Done = 1;

    readonly Dictionary<string, MailInfo> mailModelDict = [];
    readonly List<MailInfo> timeOrderMailInfo = [];
    /// <summary>True until the login is complete. Mails that arrive before then make no sound.</summary>
    bool isLogin = true;

    public string mailTitleStr { get; private set; } = "";
    public string mailContentstr { get; private set; } = "";
    public string mailSendPersonStr { get; private set; } = "";
    /// <summary>Number of new mails in the last record.</summary>
    public int addMailCnt { get; private set; }

    public event Action? GetNewMailEvent, DeleteMailEvent, MailCntChangeEvent;
    /// <summary>Result of claiming the attachments of a mail.</summary>
    public event Action<string, int>? CallBackReceiveEvent;

    public MailAllModel()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += Reset;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += () => isLogin = false;
    }

    void Reset()
    {
        isLogin = true;
        mailModelDict.Clear();
        timeOrderMailInfo.Clear();
        mailTitleStr = mailContentstr = mailSendPersonStr = "";
    }

    /// <summary>Unread mails first, then by date, the newest first.</summary>
    public List<MailInfo> GetTimeOrderMaillist() => timeOrderMailInfo;
    public MailInfo? GetMailInfo(string GUID) => mailModelDict.GetValueOrDefault(GUID);
    [PublicApi] public string GetMailTitle(MailInfo mail) => mail.Title;
    [PublicApi] public string GetMailType(MailInfo mail) => mail.Type;

    public void ReFreshModel(HA9A1_tagGCQueryCompensationResult record)
    {
        DebugEx.Log($"刷新邮件数据{record.Count}");
        if (record.PackList is not { Length: > 0 } packs) return;
        int before = mailModelDict.Count;
        foreach (var pack in packs) AddOrUpdate(pack);
        addMailCnt = mailModelDict.Count - before;
        MailRedPointCtrl();
        timeOrderMailInfo.Clear();
        timeOrderMailInfo.AddRange(mailModelDict.Values.OrderBy(static mail => mail.IsRead).ThenByDescending(static mail => mail.mailGetTime));
        Signals.RaiseEach(GetNewMailEvent);
        Signals.RaiseEach(MailCntChangeEvent);
    }

    void AddOrUpdate(HA9A1_tagGCQueryCompensationResult.tagGCCompensationPack pack)
    {
        var id = UIHelper.ServerStringTrim(pack.GUID);
        bool known = mailModelDict.TryGetValue(id, out var mail);
        mail ??= mailModelDict[id] = new();
        mail.CopyFrom(pack);
        if (!known && mail.Type == DailyMailType) DeleteTodayDailyMail();
        if (!mailModelDict.ContainsKey(id)) return;
        if (mail.Title.Contains(CodeTag) || mail.Type == CodeMailType)
            AwardExchangeModel.Instance.SetAwardExchangeModel(mail.Items);
        if (!isLogin && mail.HasAttachments) SoundPlayer.Instance.PlayUIAudio(NewMailSound);
    }

    /// <summary>Mails about the day's activities are outdated on the next day, so only the newest is kept.</summary>
    void DeleteTodayDailyMail()
    {
        foreach (var old in mailModelDict.Values.Where(static mail => mail.Type == DailyMailType).OrderBy(static mail =>
            mail.mailGetTime).SkipLast(1).ToArray())
        {
            SendMailDelete(old.GUID);
            mailModelDict.Remove(old.GUID);
        }
    }

    void MailRedPointCtrl()
    {
        int unread = mailModelDict.Values.Count(static mail => mail.IsRead == 0);
        var redDots = MainRedDot.Instance;
        if (unread > 0) redDots.redpointMailFunc.count = redDots.redpointMainMail.count = unread;
        redDots.redpointMailFunc.state = unread > 0 ? RedPointState.Quantity : RedPointState.None;
    }

    /// <summary>Sets sender, title and text of the open mail.</summary>
    public void GetReciveMailContent(MailInfo mail)
    {
        (mailSendPersonStr, mailTitleStr) = (mail.Sender, mail.Title.Replace(CodeTag, ""));
        mailContentstr = UIHelper.ReplaceNewLine(mail.Content(() => GetTodayDailyNotify(mail.mailGetTime)));
    }

    /// <summary>Text that lists the activities of a day by their start.</summary>
    public string GetTodayDailyNotify(DateTime time)
    {
        var activities = DailyQuestModel.Instance;
        var activitiesOfDay = from row in DailyQuestConfig.GetValues()
            let hours = activities.TryGetOpenTime(row.ID, out var open)
                ? open.GetHourMinuteByWeek((int)time.DayOfWeek)?.FindAll(static one => !one.wholeDay) : null
            where hours is { Count: > 0 }
            orderby hours[0].hourBegin * 60 + hours[0].minuteBegin
            select (row, hours);
        bool isAnyLeft = false;
        var text = new StringBuilder();
        foreach (var (row, hours) in activitiesOfDay)
            foreach (var (number, openTime) in hours.Index())
            {
                isAnyLeft |= openTime.hourEnd * 60 + openTime.minuteEnd > time.Hour * 60 + time.Minute;
                text.Append($"【{(row.ID == FeastActivity && number > 0 ? Language.Get("FairyFeastQuestion") : row.Title)}】")
                    .Append($"{openTime.hourBegin:00}:{openTime.minuteBegin:00}-{openTime.hourEnd:00}:{openTime.minuteEnd:00}\n");
            }
        // The mail comes with the first login of the day, which can be late in the evening.
        if (!isAnyLeft && text.Length > 0) text.Append(Language.Get("Mail_DayOver")).Append('\n');
        return text.ToString();
    }

    /// <summary>Tells the server that the mail has been read. The caller has marked it already.</summary>
    public void SendReadMailQuest(string GUID)
    {
        GameNetSystem.Instance.SendInfo(new CA9A6_tagCGReadCompensation { GUID = GUID });
        MailRedPointCtrl();
    }

    public void SendMailDelete(string GUID) => GameNetSystem.Instance.SendInfo(new CA9A7_tagCGDelCompensation { GUID = GUID });

    public void RecieveMail(HA31A_tagMCGiveCompensationResult record) =>
        Signals.RaiseEach(CallBackReceiveEvent, UIHelper.ServerStringTrim(record.GUID), record.Result);

    public void DeleteMail(HA9AA_tagGCDelCompensationResult record)
    {
        if (record.Result != Done) return;
        DeleteMailData(UIHelper.ServerStringTrim(record.GUID));
        Signals.RaiseEach(DeleteMailEvent);
        Signals.RaiseEach(MailCntChangeEvent);
    }

    public void DeleteMailData(string GUID)
    {
        mailModelDict.Remove(GUID);
        timeOrderMailInfo.RemoveAll(mail => mail.GUID == GUID);
        MailRedPointCtrl();
    }
}
