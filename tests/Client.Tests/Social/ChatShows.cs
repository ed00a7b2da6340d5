using Vexal.UI;

namespace Client.Tests;

/// <summary>Another player has written in the chat, and the hero has answered.</summary>
abstract class TalkShow : WindowShow
{
    const uint Mei = 9101, Tanuki = 9102;

    protected static void ReceiveLine(uint who, string name, string text, int job = 2, int bubble = 1) =>
        PackageRegedit.Distribute(new H0201_tagTalkGong
    {
        PlayerID = who, Name = name, Content = text, Extras = $"060{job}{bubble:00}00000010187",
    });

    protected static void Talk()
    {
        var me = PlayerDatas.Instance.PlayerId;
        ReceiveLine(Mei, "Mei of the Ferry",
            "The kiln tonight at nine. Bring water, not wood, and whoever has a bucket without a hole in it, bring that too, please.", 2, 2);
        ReceiveLine(me, "Me", "I have a bucket with a hole in it.", 1);
        ReceiveLine(Tanuki, "Old Tanuki Bao", "I have already brought wood. #~lol", 1, 3);
        ReceiveLine(me, "Me", "Who wants four cartloads of wood? It is dry, it is heavy, and it is in front of my door, so that I cannot go out.", 1);
        Whisper(Mei, "Mei of the Ferry", me, "Me", "Your goat is with us again.");
        Whisper(me, "Me", Mei, "Mei of the Ferry", "That is not my goat. Mine is the polite one.");
    }

    static void Whisper(uint from, string name, uint to, string toName, string text) => PackageRegedit.Distribute(new H0206_tagTalkMi
    {
        TalkType = 1, PlayerID = from, SrcName = name, ToPlayerID = to, ToName = toName, Content = text, Extras = "06020100000010187",
    });

    protected void AddFriends()
    {
        PackageRegedit.Distribute(new HB304_tagGCSocialPlayers { Player =
        [
            new() { PlayerID = Mei, PlayerName = "Mei of the Ferry", Job = 2, LV = 87, RealmLV = 3, OnlineType = 1 },
            new() { PlayerID = Tanuki, PlayerName = "Old Tanuki Bao", Job = 1, LV = 81, RealmLV = 2 },
        ] });
        foreach (byte group in new byte[] { 1, 2 })
            PackageRegedit.Distribute(new HB308_tagGCGroupPlayers { GroupType = group,
                Players = [new() { PlayerID = Mei, SortValue = 2 }, new() { PlayerID = Tanuki, SortValue = 1 }] });
    }
}

sealed class ChatWinShow : TalkShow
{
    public override void Open(string window)
    {
        AddFriends();
        Talk();
        ChatCtrl.Inst.presentChatType = ChatInfoType.World;
        base.Open(window);
    }
}
sealed class ChatExtentWinShow : TalkShow
{
    public override void Open(string window)
    {
        Talk();
        ChatCtrl.Inst.presentChatType = ChatInfoType.World;
        base.Open("ChatWin");
        Player.Play.Wait(1);
        base.Open(window);
    }

    public override void Ready() => Player.Play.Click("ThingsTab");
}
sealed class ChatBubblePreviewWinShow : WindowShow
{
    public override void Open(string window)
    {
        ChatBubblePreviewWin.previewBubbleId = 6;
        base.Open(window);
    }
}
sealed class FriendsWinShow : TalkShow
{
    public override void Ready()
    {
        AddFriends();
        Talk();
        ChatRecently.SelectPartner(FriendsModel.Instance.GetFirendInfo(9101)!);
    }
}
/// <summary>Otherwise players who have whispered to the hero would be listed first.</summary>
sealed class FairyChatWinShow : WindowShow
{
    public override void Open(string window)
    {
        FriendsModel.Instance.redpointSocial.state = RedPointState.None;
        base.Open(window);
    }
}
sealed class FriendQuestWinShow : WindowShow
{
    public override void Open(string window)
    {
        PackageRegedit.Distribute(new HB303_tagGCFriendAskIfJoin { AskID = 9102, Name = "Old Tanuki Bao", LV = 28, RealmLV = 2 });
        PackageRegedit.Distribute(new HB303_tagGCFriendAskIfJoin { AskID = 9101, Name = "Mei of the Ferry", LV = 30, RealmLV = 2 });
        base.Open(window);
    }
}
sealed class AddFriendWinShow : WindowShow
{
    public override void Open(string window)
    {
        FriendsModel.Instance.OnSendCA9A3_tagCGQueryRecommendFriends();
        Player.Play.Wait(1);
        base.Open(window);
    }
}
sealed class TrumpetWinShow : TalkShow
{
    public override void Open(string window)
    {
        PackageRegedit.Distribute(new HA9A3_tagGCPYSpeakerContent { AccID = "", PlayerID = 9102, Name = "Old Tanuki Bao", SpeakerType = 1,
            Text = "Who wants four cartloads of wood?", Extras = "06010100000010187" });
    }
}
/// <summary>The floating chat opens automatically while a large window hides the chat strip.</summary>
sealed class ChatFloatWinShow : TalkShow
{
    public override void Open(string window) => base.Open("SettingUpWin");

    public override void Ready() => Talk();
}
