using System.Globalization;

namespace Vexal.UI;

// Protection against spam: a player who floods the channels is banned for a while. He still sees his own messages, but nobody else does.
public partial class ChatCenter
{
    const string BanEndKey = "ClientChatBanTime", BanSecondKey = "ClientChatBanSecond";

    /// <summary>
    /// A ban follows repeatCountLimit equal messages within banCheckSecond seconds, or maliceLimitCount messages of a single character among
    /// maliceCheckCount messages.
    /// </summary>
    public int banCheckSecond { get; private set; } = 60;
    public int repeatCountLimit { get; private set; } = 5;
    public int maliceCheckCount { get; private set; } = 10;
    public int maliceLimitCount { get; private set; } = 5;
    /// <summary>Each ban is longer than the last one by singleBanSecond, up to maxBanSecond.</summary>
    int singleBanSecond = 1, maxBanSecond = 1;
    /// <summary>End of the ban: year, month, day, hour, minute and second.</summary>
    int[] banTimeArray = [];
    bool serverForbidenChat;

    static int[] TimeParts(DateTime time) => [time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second];

    static DateTime ToDateTime(int[]? parts) => parts is [var year, var month, var day, var hour, var minute, var second]
        && DateTime.TryParse($"{year}-{month}-{day} {hour}:{minute}:{second}", CultureInfo.InvariantCulture, out var time)
            ? time : TimeUtility.OriginalTime;

    public DateTime bandTime
    {
        get => ToDateTime(LocalSave.GetIntArray(BanEndKey));
        private set => LocalSave.SetIntArray(BanEndKey, banTimeArray = TimeParts(value));
    }

    public int banSecond { get => LocalSave.GetInt(BanSecondKey, 0); private set => LocalSave.SetInt(BanSecondKey, value); }
    public bool clientBanned => TimeUtility.ServerNow < ToDateTime(banTimeArray);

    /// <summary>True if the server has banned the hero from chatting.</summary>
    public bool IsChatBanned => PlayerDatas.Instance.extersion.forbidenTalk == 1;
    [PublicApi] public void ServerForbidenChat(bool value) => serverForbidenChat |= value;

    /// <summary>The client's ban doesn't apply to the guild channel during the guild feast.</summary>
    public bool IsClientBan(ChatInfoType channel) => clientBanned && (channel != ChatInfoType.Fairy
        || DailyQuestModel.Instance.GetQuestState(FeastActivity) != DailyQuestModel.DailyQuestState.Normal);

    public void ChatClientBan()
    {
        if (clientBanned) return;
        banSecond = Math.Min(maxBanSecond, banSecond + singleBanSecond);
        bandTime = TimeUtility.ServerNow.AddSeconds(banSecond);
        OperationLogCollect.Instance.BugReport(Language.Get("ClientBanTitle"), Language.Get("ClientBanContent", banSecond));
    }

    /// <summary>Shows a banned player his own message as if it had been sent.</summary>
    public void HandleChatBanned(ChatInfoType channel, string text, int target)
    {
        if (!IsChatBanned && !clientBanned) return;
        var (chat, name, extra) = (ChatCtrl.Inst, UIHelper.ServerStringTrim(Hero.PlayerName), SetChatExtra());
        T CreateRecord<T>() where T : TalkRecord, new() => new() { PlayerID = Hero.PlayerID, Name = name, Content = text, Extras = extra };
        switch (channel)
        {
            case ChatInfoType.World: chat.RevChatInfo(CreateRecord<H0201_tagTalkGong>(), 0); break;
            case ChatInfoType.Team: chat.RevChatInfo(CreateRecord<H0205_tagTalkDui>()); break;
            case ChatInfoType.Fairy: chat.RevChatInfo(CreateRecord<H0203_tagTalkBang>(), 0); break;
            case ChatInfoType.CrossServer: chat.RevChatInfo(CreateRecord<H0208_tagTalkCountry>()); break;
            case ChatInfoType.Area: chat.RevChatInfo(new H0207_tagTalkArea { PlayerID = Hero.PlayerID, SrcName = name, Content = text,
                Extras = extra }); break;
            case ChatInfoType.Friend:
                chat.RevChatInfo(new H0206_tagTalkMi { PlayerID = Hero.PlayerID, SrcName = name, Content = text, Extras = extra,
                    ToPlayerID = (uint)target, ToName = "", TalkType = 1 });
                break;
        }
    }

    /// <summary>Digits that are sent with each message: VIP level, job, bubble style, server group and level of the hero.</summary>
    public string SetChatExtra() => $"{Hero.VIPLv:00}0{Hero.Job}{Hero.bubbleId:00}{Hero.ServerGroupId:0000000}{Hero.LV:0000}";
}
