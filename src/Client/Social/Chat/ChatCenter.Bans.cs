using System.Globalization;

namespace Vexal.UI;

// Whoever floods the channels talks to himself for a while, and does not notice.
public partial class ChatCenter
{
    const string BanTimeKey = "ClientChatBanTime", BanSecondKey = "ClientChatBanSecond";

    /// <summary>Within so many seconds so many same lines, or among so many lines so many of a single sign.</summary>
    public int banCheckSecond { get; private set; } = 60;
    public int repeatCountLimit { get; private set; } = 5;
    public int maliceCheckCount { get; private set; } = 10;
    public int maliceLimitCount { get; private set; } = 5;
    /// <summary>Each ban is longer than the last by so much, up to a limit.</summary>
    int singleBanSecond = 1, maxBanSecond = 1;
    /// <summary>Year, month, day, hour, minute and second of its end.</summary>
    int[] banTimeArray = [];
    bool serverForbidenChat;

    static int[] TimeParts(DateTime time) => [time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second];

    static DateTime FromParts(int[]? parts) => parts is [var year, var month, var day, var hour, var minute, var second]
        && DateTime.TryParse($"{year}-{month}-{day} {hour}:{minute}:{second}", CultureInfo.InvariantCulture, out var time)
            ? time : TimeUtility.OriginalTime;

    public DateTime bandTime
    {
        get => FromParts(LocalSave.GetIntArray(BanTimeKey));
        private set => LocalSave.SetIntArray(BanTimeKey, banTimeArray = TimeParts(value));
    }

    public int banSecond { get => LocalSave.GetInt(BanSecondKey, 0); private set => LocalSave.SetInt(BanSecondKey, value); }
    public bool clientBanned => TimeUtility.ServerNow < FromParts(banTimeArray);

    /// <summary>The server forbids the hero to speak.</summary>
    public bool IsChatBanned => PlayerDatas.Instance.extersion.forbidenTalk == 1;
    [Spare] public void ServerForbidenChat(bool value) => serverForbidenChat |= value;

    /// <summary>At the guild's feast everybody may shout.</summary>
    public bool IsClientBan(ChatInfoType channel) => clientBanned && (channel != ChatInfoType.Fairy
        || DailyQuestModel.Instance.GetQuestState(GuildFeast) != DailyQuestModel.DailyQuestState.Normal);

    public void ChatClientBan()
    {
        if (clientBanned) return;
        banSecond = Math.Min(maxBanSecond, banSecond + singleBanSecond);
        bandTime = TimeUtility.ServerNow.AddSeconds(banSecond);
        OperationLogCollect.Instance.BugReport(Language.Get("ClientBanTitle"), Language.Get("ClientBanContent", banSecond));
    }

    /// <summary>The hero sees his line as if others did.</summary>
    public void HandleChatBanned(ChatInfoType channel, string text, int target)
    {
        if (!IsChatBanned && !clientBanned) return;
        var (chat, name, extra) = (ChatCtrl.Inst, UIHelper.ServerStringTrim(Hero.PlayerName), SetChatExtra());
        T Say<T>() where T : TalkRecord, new() => new() { PlayerID = Hero.PlayerID, Name = name, Content = text, Extras = extra };
        switch (channel)
        {
            case ChatInfoType.World: chat.RevChatInfo(Say<H0201_tagTalkGong>(), 0); break;
            case ChatInfoType.Team: chat.RevChatInfo(Say<H0205_tagTalkDui>()); break;
            case ChatInfoType.Fairy: chat.RevChatInfo(Say<H0203_tagTalkBang>(), 0); break;
            case ChatInfoType.CrossServer: chat.RevChatInfo(Say<H0208_tagTalkCountry>()); break;
            case ChatInfoType.Area: chat.RevChatInfo(new H0207_tagTalkArea { PlayerID = Hero.PlayerID, SrcName = name, Content = text,
                Extras = extra }); break;
            case ChatInfoType.Friend:
                chat.RevChatInfo(new H0206_tagTalkMi { PlayerID = Hero.PlayerID, SrcName = name, Content = text, Extras = extra,
                    ToPlayerID = (uint)target, ToName = "", TalkType = 1 });
                break;
        }
    }

    /// <summary>Who the hero is, in the digits that go with every message.</summary>
    public string SetChatExtra() => $"{Hero.VIPLv:00}0{Hero.Job}{Hero.bubbleId:00}{Hero.ServerGroupId:0000000}{Hero.LV:0000}";
}
