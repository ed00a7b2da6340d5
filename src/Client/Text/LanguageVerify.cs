/*
 * Builds a review request for a player name, a guild text or a chat message, and passes the text
 * on once it is accepted. The three Verify methods first decide whether a review is needed; if
 * not, they call back at once, before they return. Otherwise SendRequest adds the common fields,
 * posts the form and hands the parsed answer, or null, to a handler. Chat takes a longer path:
 * RemoveMarkup cuts the markup out before sending, and OnChatReviewed has RestoreMarkup put it
 * back. The bool given to the callback is true in each case, so a refusal shows only in the
 * callback not being called.
 */
using System.Text;
using System.Text.RegularExpressions;
using Vexal.UI;

/// <summary>
/// Sends texts written by players to an external review service, if the publisher requires it; otherwise they pass at once. The callback comes
/// only if the text is accepted.
/// </summary>
public partial class LanguageVerify : Singleton<LanguageVerify>
{
    const int GuildFeast = 3, MinUnreviewedVipLevel = 3, Leader = 3, ViceLeaderTitle = 2, NoticeChange = 1, Rename = 2;
    const int RefusedCode = -1, TooFastCode = -2;

    /// <summary>The other player in the hero's private chat.</summary>
    public static uint toPlayer;
    public static string toPlayerName = "";
    /// <summary>
    /// 0 counts as unknown: VerifyChat then sends an empty level.
    /// </summary>
    public static int toPlayerLevel;

    class VerifyResponse
    {
        public string result = "", content = "";
        public int code;
    }

    [GeneratedRegex("<color=#[0-9a-zA-Z]+>|</color>|#~[0-9a-zA-Z]{3}|<i>|<k>|<[Ss]ize=[0-9]+>|</[Ss]ize>|<Space=[0-9]*>|<v=[0-9]+_[0-9]+>")] private static partial Regex Markup { get; }

    public bool requireVerify => VersionUtility.Instance.IsPelroGame();

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static string HeroName => UIHelper.ServerStringTrim(Hero.PlayerName);

    /// <summary>
    /// Passes on the name as it was submitted, not the content of the answer as VerifyFairy does.
    /// Without a login nothing is sent and the callback isn't called.
    /// </summary>
    public void VerifyPlayerName(string verifyName, int playerId, string playerName, int level, int vipLv, Action<bool, string> callback)
    {
        if (!requireVerify) { callback(true, verifyName); return; }
        if (GetAccount() is not { } account) return;
        NetLinkWin.Show();
        // The waiting window is hidden here only if the name isn't accepted; after a success it is
        // still up when the callback runs.
        SendRequest("/game/role/response", answer => { if (answer is { result: "success" }) callback(true, verifyName); else NetLinkWin.Hide(); },
            ("role_name", verifyName), ("sender_uid", account), ("sender_rid", $"{playerId}"), ("sender_name", playerName),
            ("sender_level", $"{level}"), ("sender_vip_level", $"{vipLv}"));
    }

    /// <param name="op_type">1 = new guild notice, 2 = new guild name.</param> <param name="title">The hero's rank in the guild.</param>
    public void VerifyFairy(string verifyContent, int op_type, string fairyName, int title, Action<bool, string> callback)
    {
        if (!requireVerify) { callback(true, verifyContent); return; }
        if (GetAccount() is not { } account) return;
        string id = $"{Hero.PlayerID}", name = HeroName;
        // Makes the three fields of one role. Only the hero's own data is at hand, so a role that
        // the hero doesn't hold is sent with empty values. With title 2, the vice_leader and edit
        // fields are filled and the leader fields are empty.
        IEnumerable<(string, string)> CreatePersonFields(string role, bool isKnown) =>
            [(role + "_uid", isKnown ? account : ""), (role + "_rid", isKnown ? id : ""), (role + "_name", isKnown ? name : "")];
        // A new notice (1) is sent with the present guild name in "name"; a new name (2) goes into
        // "name" itself, and "notice" stays empty.
        SendRequest("/game/sociaty/response", answer => { if (answer is { result: "success" }) callback(true, answer.content); },
            [("op_type", $"{op_type}"), ("name", op_type == NoticeChange ? fairyName : verifyContent),
            .. CreatePersonFields("leader", title == Leader),
            .. CreatePersonFields("vice_leader", title == ViceLeaderTitle), .. CreatePersonFields("edit", true),
            ("notice", op_type == Rename ? "" : verifyContent)]);
    }

    /// <param name="fromGame">True for texts written by the game, such as invitations; they aren't reviewed.</param>
    public void VerifyChat(string content, ChatInfoType channelType, Action<bool, string> callback, bool fromGame = false)
    {
        // A channel without a service number also passes unreviewed. The content is handed on with
        // its markup intact, because nothing has been cut yet.
        if (fromGame || !requireVerify || GetServiceChannel(channelType) is not { } channel || IsExemptFromReview(channelType))
        {
            callback(true, content);
            return;
        }
        var (plain, cuts) = RemoveMarkup(content);
        bool friend = channelType == ChatInfoType.Friend;
        // The handler keeps the cuts of this message, so answers that arrive in another order
        // still get their own markup back.
        SendRequest("/game/chat/response", answer => OnChatReviewed(answer, cuts, callback),
            ("chat_type", "1"), ("chat_channel", $"{channel}"), ("chat_content", plain),
            ("sender_uid", LoginModel.Instance.sdkLoginResult?.account ?? ""), ("sender_rid", $"{Hero.PlayerID}"), ("sender_name", HeroName),
            ("sender_level", $"{Hero.LV}"), ("sender_vip_level", $"{Hero.VIPLv}"),
            ("receiver_uid", ""), ("receiver_rid", friend ? $"{toPlayer}" : ""),
            ("receiver_name", friend ? UIHelper.ServerStringTrim(toPlayerName) : ""),
            ("receiver_level", friend && toPlayerLevel != 0 ? $"{toPlayerLevel}" : ""), ("receiver_vip_level", ""));
    }

    /// <summary>
    /// The VIP comparison is strict: level 3 is still reviewed, level 4 is not. Guild chat is also
    /// exempt while the guild feast is open.
    /// </summary>
    static bool IsExemptFromReview(ChatInfoType channel)
    {
        if (Hero.VIPLv > MinUnreviewedVipLevel) return true;
        var chat = ChatCenter.Instance;
        return chat.IsChatBanned || chat.IsClientBan(channel) ||
            (channel == ChatInfoType.Fairy && DailyQuestModel.Instance.TryGetOpenTime(GuildFeast, out var feast) && feast.InOpenTime());
    }

    /// <summary>
    /// Several channels share a number, so the result can't be turned back into a channel. Null
    /// means that the channel isn't reviewed.
    /// </summary>
    static int? GetServiceChannel(ChatInfoType channel) => channel switch
    {
        ChatInfoType.World or ChatInfoType.CrossServer => 0,
        ChatInfoType.Fairy => 2,
        ChatInfoType.Friend => 3,
        ChatInfoType.Team => 4,
        ChatInfoType.Area or ChatInfoType.Trumpet => 5,
        _ => null,
    };

    /// <summary>
    /// Shows a tip only for the two known refusal codes. For a null answer it neither shows a tip
    /// nor calls back.
    /// </summary>
    static void OnChatReviewed(VerifyResponse? answer, List<(int At, string Piece)> cuts, Action<bool, string> callback)
    {
        if (answer is { result: "success" })
        {
            if (RestoreMarkup(answer.content, cuts) is { } text) callback(true, text);
            else DebugEx.LogError("LanguageVerify.VerifyChat: the examined text is too short for its markup");
        }
        else if (answer is { result: "verify_fail", code: TooFastCode }) SysNotifyMgr.Instance.ShowTip("VerifyErrorCode2");
        else if (answer is { result: "verify_fail", code: RefusedCode }) ServerTipDetails.DisplayNormalTip(Language.Get("L1007"));
    }

    /// <summary>The service expects plain text. Markup is removed first, and put back into the reviewed text afterwards.</summary>
    internal static (string Plain, List<(int At, string Piece)> Cuts) RemoveMarkup(string content)
    {
        var cuts = new List<(int, string)>();
        int removedLength = 0;
        var plain = Markup.Replace(content, piece =>
        {
            // The position is the one in the plain text, so the length of the markup already
            // removed is subtracted. For "<i>ab<k>c" the cuts are (0, "<i>") and (5 - 3 = 2,
            // "<k>"), and the plain text is "abc".
            cuts.Add((piece.Index - removedLength, piece.Value));
            removedLength += piece.Length;
            return "";
        });
        return (plain, cuts);
    }

    /// <summary>
    /// Expects the cuts in ascending order, as RemoveMarkup makes them. With the cuts 0 and 2 from
    /// "&lt;i&gt;ab&lt;k&gt;c", the reviewed text "xyz" becomes "&lt;i&gt;xy&lt;k&gt;z".
    /// </summary>
    internal static string? RestoreMarkup(string reviewedText, List<(int At, string Piece)> cuts)
    {
        // The last cut has the highest position, so checking it covers them all. Without this,
        // Append would throw for a text that the service has shortened too much.
        if (cuts.Count > 0 && cuts[^1].At > reviewedText.Length) return null;
        var text = new StringBuilder();
        int copiedLength = 0;
        foreach (var (at, piece) in cuts)
        {
            text.Append(reviewedText, copiedLength, at - copiedLength).Append(piece);
            copiedLength = at;
        }
        // Adds what follows the last cut; without cuts, this is the whole text.
        return text.Append(reviewedText, copiedLength, reviewedText.Length - copiedLength).ToString();
    }

    /// <summary>
    /// Callers stop on null, so a missing login ends the review before a request is made.
    /// </summary>
    static string? GetAccount()
    {
        if (LoginModel.Instance.sdkLoginResult is { } login) return login.account;
        DebugEx.LogError("LanguageVerify: nobody has logged in");
        return null;
    }

    /// <summary>Sends a request to the service. Calls back with null if it fails or the answer is invalid.</summary>
    static void SendRequest(string path, Action<VerifyResponse?> onAnswer, params IEnumerable<(string Name, string Value)> fields)
    {
        var services = OutsideServices.Get();
        if (!OutsideServices.IsSecure(services.textCheck))
        {
            DebugEx.LogError("LanguageVerify: this build has no private address of the service that examines texts");
            // Posted instead of called directly, so that the failure arrives through the main
            // thread's queue, not inside the caller's own call.
            MainThread.Post(() => onAnswer(null));
            return;
        }
        int server = ServerListCenter.Instance.currentServer.region_flag;
        // Whole seconds since the Unix epoch. The same string serves as the timestamp and as part
        // of the hashed key; reading the clock twice could give two different seconds, and the
        // hash would no longer match the timestamp.
        var now = $"{Math.Round((Clocks.Now.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds, MidpointRounding.ToEven)}";
        IEnumerable<(string Name, string Value)> all =
            [("game_code", "vexal"), ("server_id", $"{server}"), ("server_name", $"s{server}"), .. fields,
                ("timestamp", now), ("key", FileExtersion.GetStringMD5Hash(services.textCheckKey + now))];
        HttpRequest.Instance.RequestHttpPost(services.textCheck.TrimEnd('/') + path,
            HttpRequest.ToQuery(all.Select(static field => KeyValuePair.Create(field.Name, field.Value))),
            HttpRequest.defaultHttpContentType, 3,
            (ok, body) => onAnswer(ok && RecordReading.TryParse(body) is { } read ? RecordReading.ReadLenient<VerifyResponse>(read) : null));
    }
}
