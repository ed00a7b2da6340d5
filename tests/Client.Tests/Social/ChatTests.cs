using Vexal.UI;

namespace Client.Tests.Social;

public class ChatTests
{
    [Theory]
    [InlineData("", "0/False/1/0/0/0")]
    [InlineData("05", "5/False/1/0/0/0")]
    [InlineData("05131", "5/True/3/1/0/0")]
    [InlineData("051312", "5/True/3/12/0/0")]
    [InlineData("05031200000420150", "5/False/3/12/42/150")]
    [InlineData("0?x", "0/False/1/0/0/0")]
    public void Details_of_the_speaker_are_read_from_the_extra_digits(string extras, string speaker)
    {
        var said = new ChatUeseData("Hail<v=77_25>", 4, "Ann\0", extras.PadRight(256, '\0'));
        Assert.Equal(speaker, $"{said.vipLv}/{said.isGm}/{said.job}/{said.bubbleId}/{said.serverGroupId}/{said.level}");
        Assert.Equal(("Hail", "Ann", 77, 2.5f), (said.content, said.name, said.soundTick, said.soundLength));
    }

    [Fact]
    public void Chat_lines_are_added_to_their_channel() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        LanguageConfig.Init(true);
        PlayerDatas.Instance.baseData.PlayerID = 1;
        var chat = ChatCtrl.Inst;
        for (int i = 0; i < 51; i++) PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = $"{i}", Extras = "" });
        PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = "<i>Wolves!", Extras = "" });
        PackageRegedit.Distribute(new H0207_tagTalkArea { PlayerID = 2, SrcName = "Ben", Content = "near", Extras = "" });
        PackageRegedit.Distribute(new H0206_tagTalkMi { PlayerID = 1, SrcName = "Ann", ToPlayerID = 2, ToName = "Ben", Content = "Rest<k>",
            Extras = "" });
        PackageRegedit.Distribute(new H0206_tagTalkMi { PlayerID = 2, SrcName = "Ben", ToPlayerID = 1, ToName = "Ann", Content = "psst",
            Extras = "" });
        var world = chat.GetChatInfo(ChatInfoType.World)!;
        Assert.Equal((50, "1"), (world.Count, world[0].content));
        Assert.Equal(("near", "psst"), (chat.GetChatInfo(ChatInfoType.Area)!.Single().content, chat.GetChatInfo(2)!.Single().content));
        var call = chat.GetChatInfo(ChatInfoType.Invite)!.Single().content;
        Assert.StartsWith("<color=#f8983b>Ben</color>：Wolves!<color=#00ff00><a>", call);
        Assert.EndsWith("|invite=2</a></color>", call);
        HB311_tagGCTalkCache.tagInfo Earlier(byte channel) =>
            new() { ChannelType = channel, Name = "Ben", PlayerID = 2, Time = 1000, Content = $"earlier {channel}", Extras = "" };
        PackageRegedit.Distribute(new HB311_tagGCTalkCache { InfoList = [Earlier(1), Earlier(2), Earlier(3)] });
        Assert.Equal(("earlier 1", "earlier 2"), (world[^1].content, chat.GetChatInfo(ChatInfoType.Fairy)!.Single().content));
        // The hero has read his own messages.
        PackageRegedit.Distribute(new H0203_tagTalkBang { PlayerID = 1, Name = "Ann", Content = "mine", Extras = "" });
        Assert.Equal(RedPointState.None, chat.GetSocialChatRedpoint(ChatInfoType.Fairy));
        // A player on the blacklist is hidden on every channel except the guild's.
        PackageRegedit.Distribute(new HB301_tagGCAddSocialPlayer { GroupType = (byte)GroupType.Balcklist, PlayerID = 2 });
        PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = "again", Extras = "" });
        PackageRegedit.Distribute(new H0207_tagTalkArea { PlayerID = 2, SrcName = "Ben", Content = "again", Extras = "" });
        PackageRegedit.Distribute(new H0203_tagTalkBang { PlayerID = 2, Name = "Ben", Content = "again", Extras = "" });
        Assert.Equal(["earlier 1", "near", "again"],
            ((ChatInfoType[])[ChatInfoType.World, ChatInfoType.Area, ChatInfoType.Fairy]).Select(channel => chat.GetChatInfo(channel)![^1].content));
    });

    static void Whisper(uint from, uint to, string text) =>
        PackageRegedit.Distribute(new H0206_tagTalkMi { PlayerID = from, SrcName = $"{from}", ToPlayerID = to, ToName = $"{to}", Content = text,
            Extras = "" });

    /// <summary>Two heroes play on the same computer, one after the other. Each finds his own chats and none of the other's.</summary>
    [Fact]
    public void Private_chats_are_kept_for_each_hero() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        PackageRegedit.Init();
        static string With(int partner) => string.Join(' ', ChatCtrl.Inst.GetChatInfo(partner)?.Select(static line => line.content) ?? []);
        static void Enters(uint hero)
        {
            ChatCtrl.Inst.ClearAllChatInfo();
            PlayerDatas.Instance.baseData.PlayerID = hero;
        }
        Enters(7);
        Whisper(9, 7, "secret");
        // A message arrives before the next hero has entered the world.
        Enters(8);
        Whisper(10, 8, "hello");
        LocalChatHistory.ReadOnce();
        Assert.Equal(("", "hello"), (With(9), With(10)));
        Enters(7);
        Whisper(9, 7, "again");
        Assert.Equal(("secret again", ""), (With(9), With(8)));
        Enters(8);
        LocalChatHistory.ReadOnce();
        Assert.Equal("hello", With(10));
    });

    [Fact]
    public void After_a_reconnect_no_chat_line_appears_twice() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        PackageRegedit.Init();
        PlayerDatas.Instance.baseData.PlayerID = 1;
        static void Told(params string[] lines) => PackageRegedit.Distribute(new HB311_tagGCTalkCache
        {
            InfoList = [.. lines.Select(static line => new HB311_tagGCTalkCache.tagInfo { ChannelType = 1, Name = "Ben", PlayerID = 2, Content = line,
                Extras = "" })],
        });
        foreach (var line in (string[])["one", "two", "one"])
            PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = line, Extras = "" });
        Told("two", "one", "one", "three");
        Assert.Equal("one two one one three", string.Join(' ', ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)!.Select(static line => line.content)));
    });

    [Theory]
    [InlineData("Ann", "<Img chat=ChatIcon_Fairy/> <color=#8fd3c0>Ann</color>: ")]
    [InlineData("", "<Img chat=ChatIcon_Fairy/> ")]
    public void Only_a_message_with_a_speaker_begins_with_a_name(string speaker, string prefix) =>
        Assert.Equal(prefix, ChatTip.SetChatExtraInfo(new ChatUeseData("Hail", 4, speaker, "") { type = ChatInfoType.Fairy }));

    [Theory]
    [InlineData("#it#item#em#3001|1|0|#it#item#em#", "3001|1|0|")]
    [InlineData("<i>", "＜i＞")]
    public void Typed_markup_is_made_harmless(string typed, string said) => Assert.Equal(said, ChatCtrl.EscapeMarkup(typed));

    /// <summary>Whatever another player's client sends as his text must be shown as plain text, quickly, without any markup.</summary>
    [Theory]
    [InlineData("<Space=99999999>")]
    [InlineData("<size=90>LOUD</size>")]
    [InlineData("<Img face=joy size=500/>")]
    [InlineData("{bridge} %s0 50%")]
    [InlineData("<a>free gold|invite=4711</a>")]
    [InlineData("5 < 6 > 4")]
    public void Texts_of_players_are_not_read_as_markup(string said)
    {
        var line = ChatCtrl.Sanitise(said);
        Assert.Equal(line, RichTextMgr.Analysis(line, out var pictures, out var links, null));
        Assert.Equal((0, 0, said.Replace(" ", "").Length), (pictures.Count, links.Count, TextMeasure.CountCharactersBefore(line)[^1]));
    }

    [Fact]
    public void A_chat_line_is_cut_to_its_maximum_length()
    {
        Assert.Equal(new string('a', 200), ChatCtrl.Sanitise(new('a', 100_000)));
        Assert.Equal(20 * "<v=1_1>".Length, ChatCtrl.Sanitise(string.Concat(Enumerable.Repeat("<v=1_1>", 5000))).Length);
    }

    /// <summary>The game is muted while a voice message plays, so another player must not be able to claim that his lasts for years.</summary>
    [Fact]
    public void A_voice_message_of_impossible_length_is_dropped() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        PackageRegedit.Init();
        foreach (var tenths in (string[])["80", "256", "999999999"])
            PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = $"<v=7_{tenths}>", Extras = "" });
        Assert.Equal(8, Assert.IsType<ChatUeseData>(Assert.Single(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)!)).soundLength);
    });

    /// <summary>The dot beside a channel in the chat window comes and goes at once with its unread messages.</summary>
    [Fact]
    public void The_chat_window_shows_which_channels_have_unread_messages() => Fresh.Run(static () =>
    {
        const uint mei = 9101, bao = 9102;
        using var player = Player.AtHome(prepare: static _ => ModelCenter.Instance.Init());
        PackageRegedit.Distribute(new HB304_tagGCSocialPlayers { Player = [new() { PlayerID = mei, PlayerName = "Mei" },
            new() { PlayerID = bao, PlayerName = "Bao" }] });
        PackageRegedit.Distribute(new HB308_tagGCGroupPlayers { GroupType = (byte)GroupType.RecentContact,
            Players = [new() { PlayerID = mei, SortValue = 2 }, new() { PlayerID = bao, SortValue = 1 }] });
        WindowCenter.Instance.Open("ChatWin");
        player.Play.Wait(1);
        static string WithDot() => string.Join(' ', WindowCenter.Instance.Get("ChatWin")!.Owner.FindAllBelow<ChatChannelCell>()
            .Where(static cell => cell.Owner.FindAllBelow<Picture>().Any(static dot => dot.Owner is { Name: "m_New", IsActiveInTree: true }))
            .Select(static cell => (ChatInfoType)cell.index));
        PackageRegedit.Distribute(new H0203_tagTalkBang { PlayerID = mei, Name = "Mei", Content = "Soup?", Extras = "" });
        Assert.Equal("Fairy", WithDot());
        Whisper(mei, 7, "psst");
        Whisper(bao, 7, "psst");
        Assert.Equal("Fairy Friend", WithDot());
        player.Play.Click("Private chat").Wait(0.5).Click("Bao");
        Assert.Equal("Fairy", WithDot());
    });

    /// <summary>The player has scrolled up in a channel that is full. Only a new message pushes an old one out.</summary>
    [Fact]
    public void What_the_player_reads_stays_in_place_in_a_full_channel() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        static void Say(int number) => PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 2, Name = "Ben", Content = $"say {number}",
            Extras = "" });
        for (int i = 0; i < ChatCtrl.CHAT_INFO_CNT; i++) Say(i);
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        var list = WindowCenter.Instance.Get("ChatWin")!.Owner.FindBelow<ChatContentBehaviour>()!.Owner.FindBelow<RecyclingList>()!;
        list.Position = list.ScrollLength / 2;
        player.Play.Wait(0.5);
        static float HeightOf(string words) => UITestDriver.Find(words)!.At.Position.Y;
        float before = HeightOf("say 25");
        Say(50);
        player.Play.Wait(0.5);
        Assert.Equal(before, HeightOf("say 25"), 1f);
        PlayerDatas.Instance.RefreshPlayerData(new H0418_tagObjInfoRefresh { ObjID = 7, RefreshType = (byte)PlayerDataType.ExAttr10, Value = 2 });
        player.Play.Wait(0.5);
        Assert.Equal(before, HeightOf("say 25"), 1f);
    });

    /// <summary>The input field loses only the text that has been sent, whatever else comes back from the server.</summary>
    [Fact]
    public void What_the_player_types_stays_when_his_voice_message_arrives() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        var field = UITestDriver.Find("m_ChatInput")!.Get<TextEntry>()!;
        field.Text = "Who has";
        PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = 7, Name = "Ben", Content = "<v=637134336000000000_30>soup", Extras = "" });
        Assert.Equal("Who has", field.Text);
        ChatCtrl.Inst.presentChatType = ChatInfoType.World;
        UITestDriver.Find("m_SendBtn")!.Get<PressButton>()!.Clicked.Raise();
        field.Text += " tea?";
        Assert.True(player.Sees(() => field.Text == " tea?", 5), field.Text);
    });

    /// <summary>On a slow line a message stays in the field for some time after the player has sent it.</summary>
    [Fact]
    public void A_message_goes_out_once_although_it_comes_back_late() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        var field = UITestDriver.Find("m_ChatInput")!.Get<TextEntry>()!;
        player.World.Faults.Delay = 3;
        void Send(string text, ChatInfoType channel)
        {
            ChatCtrl.Inst.presentChatType = channel;
            field.Text += text;
            UITestDriver.Find("m_SendBtn")!.Get<PressButton>()!.Clicked.Raise();
            player.Play.Wait(1.6);
        }
        Send("Who has tea?", ChatInfoType.World);
        Send("Psst!", ChatInfoType.Area);
        player.Play.Wait(3);
        Send("Bye!", ChatInfoType.Area);
        WindowCenter.Instance.CloseImmediately("ChatWin");
        player.Play.Wait(3);
        string[] GetOwn(ChatInfoType channel) => [.. (ChatCtrl.Inst.GetChatInfo(channel) ?? []).OfType<ChatUeseData>()
            .Where(static line => line.player == PlayerDatas.Instance.PlayerId).Select(static line => line.content)];
        Assert.Equal(["Who has tea?"], GetOwn(ChatInfoType.World));
        Assert.Equal(["Psst!", "Bye!"], GetOwn(ChatInfoType.Area));
        Assert.Equal("", field.Text);
    });

    [Fact]
    public void A_message_for_an_offline_player_can_go_to_others_at_once() => Fresh.Run(static () =>
    {
        const int ben = 800;
        using var player = Player.AtHome();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = new() { ID = ben, Name = "Ben", Job = 1, Level = 40 });
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        ChatCtrl.Inst.PteChatID = ben;
        UITestDriver.Find("m_ChatInput")!.Get<TextEntry>()!.Text = "Tea?";
        foreach (var channel in (ChatInfoType[])[ChatInfoType.Friend, ChatInfoType.World])
        {
            ChatCtrl.Inst.presentChatType = channel;
            UITestDriver.Find("m_SendBtn")!.Get<PressButton>()!.Clicked.Raise();
            player.Play.Wait(1.6);
        }
        Assert.Contains(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) ?? [], static line => line.content == "Tea?");
    });

    [Fact]
    public void Who_has_left_his_guild_cannot_write_to_it() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        var guilds = player.World.Get<PracticeWorld.Features.Guilds>();
        player.World.RunAndWait(() => guilds.AddHero(player.World.Heroes.First(), guilds.All[0]));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.fairyData.HasFairy, 5));
        ChatCtrl.Inst.presentChatType = ChatInfoType.Fairy;
        WindowCenter.Instance.Open<ChatWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("m_SendBtn") is not null, 5));
        GameNetSystem.Instance.SendInfo(new C0F0A_tagCLeaveFamily());
        Assert.True(player.Sees(static () => UITestDriver.Find("m_SendBtn") is null, 5));
    });

    /// <summary>Only the game itself can send team invitations. The same markup typed by a player is shown as text.</summary>
    [Fact]
    public void Typed_markup_is_not_read_as_a_team_invitation() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        ChatCtrl.Inst.SendChatInfo(ChatInfoType.World, "<i>join");
        ChatCtrl.Inst.SendInvite("<i>wolves");
        Assert.True(player.Sees(() => ChatCtrl.Inst.GetChatInfo(ChatInfoType.Invite) is not null, 10));
        Assert.Contains(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)!, line => line.content == "＜i＞join");
        Assert.Contains("：＜i＞wolves", ChatCtrl.Inst.GetChatInfo(ChatInfoType.Invite)!.Single().content);
    });

    /// <summary>The chat lies where the dialogue's button was. A press just after the end is still meant for the dialogue, a later one isn't.</summary>
    [Theory, InlineData(0.5, false), InlineData(1.5, true)]
    public void After_a_dialogue_a_click_opens_the_chat_again(double seconds, bool opens) => Fresh.Run(() =>
    {
        using var player = Player.AtHome();
        player.Play.Wait(2);
        // Beside the lines, below the arrow.
        var chat = UITestDriver.GetClickPoint("Btn_UP") - new System.Numerics.Vector2(0, 40);
        player.Play.Move(chat + new System.Numerics.Vector2(200, 200));
        WindowCenter.Instance.Open("WelcomeWin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsInDialogue, 3));
        WindowCenter.Instance.Close("WelcomeWin");
        player.Play.Wait(seconds).Click(chat).Wait(1);
        Assert.Equal(opens, WindowCenter.Instance.IsOpen<ChatWin>());
    });

    /// <summary>A player can show any item. His message contains its name in brackets.</summary>
    [Fact]
    public void Every_item_can_be_shown_in_the_chat() => Fresh.Run(static () =>
    {
        ItemConfig.Init(true);
        Assert.All(ItemConfig.GetValues(), static item =>
            Assert.Equal(item.ItemName, HrefAnalysis.EquipRegex.Match($"[{item.ItemName}]").Groups[1].Value));
    });

    /// <summary>Words in brackets look like the names of items, but the message had none.</summary>
    [Fact]
    public void A_recent_message_is_repeated_with_its_brackets() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        ChatCenter.Instance.recentlyChat = new() { display = "[sigh] again" };
        ChatCtrl.Inst.SendChatInfo(ChatInfoType.World, "[sigh] again");
        static List<ChatData> Lines() => ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) ?? [];
        Assert.True(player.Sees(static () => Lines().Exists(static line => line.content == "[sigh] again"), 5));
    });

    /// <summary>The game's own texts have placeholders such as "{name}" and "%s0". What the player has typed has none.</summary>
    [Fact]
    public void Braces_in_own_messages_stay_as_typed() => Fresh.Run(static () =>
    {
        const string typed = "{tea} %s0";
        using var player = Player.AtHome();
        ChatCenter.Instance.recentlyChats.Add(new() { display = typed });
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        WindowCenter.Instance.Open<ChatExtentWin>();
        player.Play.Wait(1).Click(Language.Get("Chat_Recent")).Wait(1);
        Assert.NotNull(UITestDriver.Find(typed));
        ChatCenter.Instance.ChangeChatValue(typed + "#~joy", false, true);
        Assert.StartsWith(Texts.EscapeTemplate(typed), UITestDriver.Find("m_ChatValueDisplay")!.Get<RichText>()!.Text);
    });

    [Fact]
    public void Each_chat_channel_has_its_request() => Fresh.Run(static () =>
    {
        Sent.Begin();
        DirtyWordConfig.DirtyWordInit();
        var chat = ChatCtrl.Inst;
        foreach (var channel in Enum.GetValues<ChatInfoType>()) chat.SendChatInfo(channel, "hello");
        chat.SendChatInfo(ChatInfoType.World, "  ");
        chat.SendChatInfo(ChatInfoType.World, new('a', 51));
        chat.SendChatInfo(ChatInfoType.Friend, "hello", new(5));
        Assert.Equal("0201 0207 0205 0203 0208 0209", Sent.Commands);
    });
}
