using Vexal.UI;

/// <summary>
/// A message of a player. Data about the speaker arrives as digits at fixed positions. If the text is short, the missing values are 0.
/// </summary>
public partial class ChatUeseData : ChatData
{
    public int player, vipLv, bubbleId, serverGroupId, level;
    public int job = 1;
    public bool isGm;
    public string name, extra;
    public long soundTick;
    public float soundLength;
    public bool IsSound;

    public ChatUeseData(string content, uint player, string name, string extra) : base(ChatCenter.s_VoiceRegex.Replace(content, ""))
    {
        this.player = (int)player;
        this.name = UIHelper.FormatPlayerText(name);
        this.extra = UIHelper.ServerStringTrim(extra);
        if (this.extra.Length >= 2) vipLv = ReadDigits(0, 2);
        if (this.extra.Length >= 3) isGm = ReadDigits(2, 1) == 1;
        if (this.extra.Length >= 4) job = ReadDigits(3, 1);
        if (this.extra.Length >= 5) bubbleId = ReadDigits(4, 2);
        if (this.extra.Length >= 13) serverGroupId = ReadDigits(6, 7);
        if (this.extra.Length >= 17) level = ReadDigits(13, 4);
        if (ChatCenter.s_VoiceRegex.Match(content) is not { Success: true } voice) return;
        IsSound = true;
        // Id of the recording, and its length in tenths of a second. The game is muted for that time, so a message with a length that doesn't fit
        // into a byte is dropped: reading it throws.
        soundTick = Numbers.ReadOr<long>(voice.Groups[1].Value);
        soundLength = Numbers.Read<byte>(voice.Groups[2].Value) / 10f;
    }

    /// <summary>True if speaker and text are equal.</summary>
    internal bool IsSame(ChatUeseData other) => (player, soundTick, OriginalText) == (other.player, other.soundTick, other.OriginalText);

    int ReadDigits(int start, int count) => Numbers.ReadOr<int>(extra.Substring(start, Math.Min(count, extra.Length - start)));
}

/// <summary>A trumpet message, which all players see.</summary>
public partial class ChatTrumpetData(string content, uint player, string name, string extra, byte speakType, string accId)
    : ChatUeseData(content, player, name, extra)
{
    public byte speakType = speakType;
    /// <summary>Account of the speaker.</summary>
    public string accId = accId;
}

/// <summary>A private message.</summary>
public partial class ChatFriendData(string content, uint player, string name, string extra, string toName, byte talkType, uint toPlayer)
    : ChatUeseData(content, player, name, extra)
{
    public string toName = UIHelper.FormatPlayerText(toName);
    /// <summary>True for the automatic notice that tells the hero who has killed him.</summary>
    public bool isKillNotice;
    public byte talkType = talkType;
    public int toPlayer = (int)toPlayer;

    /// <summary>The other player of the private chat.</summary>
    public int PartnerId => player == PlayerDatas.Instance.PlayerId ? toPlayer : player;
}
