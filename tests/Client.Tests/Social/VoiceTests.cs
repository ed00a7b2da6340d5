using Vexal.UI;

namespace Client.Tests.Social;

public class VoiceTests
{
    static float[] CreateHum(double seconds) =>
        [.. Enumerable.Range(0, (int)(VoiceSettings.frequency * seconds)).Select(static at => .2f * MathF.Sin(at * .1f))];
    static float Loudness(float[] samples) => MathF.Sqrt(samples.Sum(static one => one * one) / samples.Length);

    [Fact]
    public void A_voice_is_encoded_and_decoded()
    {
        var packed = VoiceCodec.Encode(CreateHum(2));
        Assert.Equal([0x6F, 0x17, 0, 0, 0], packed[..5]);
        Assert.InRange(packed.Length, 500, 8000);
        var heard = VoiceCodec.Decode(packed);
        Assert.Equal(2 * VoiceSettings.frequency, heard.Length);
        Assert.Equal(VoiceSettings.playbackGain * Loudness(CreateHum(2)), Loudness(heard), .1f);
        Assert.Throws<InvalidDataException>(() => VoiceCodec.Decode(VoicePacking.Pack([200, 1, 2])));
    }

    // A voice message on the world channel is stored by the voice service and played when a player presses its line.
    [Fact]
    public void A_voice_message_is_sent_and_played() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.UseForClient();
        ModelCenter.Instance.Init();
        player.EnterWorld();
        var center = ChatCenter.Instance;
        center.SetVoice(ChatInfoType.World, 0, CreateHum(1.5));
        Assert.True(player.Sees(static () => ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) is [_, ..]));
        var line = Assert.IsAssignableFrom<ChatUeseData>(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)![0]);
        Assert.Equal((true, 1.5f, ""), (line.IsSound, line.soundLength, line.content));
        // After an account switch the client has to load the message from the service.
        center.OnSwitchAccount();
        center.PlaySpeech(line.player, line.soundTick, line.soundLength);
        Assert.False(center.voicePlaying);
        Assert.True(player.Sees(() => center.voicePlaying));
        Assert.True(player.Sees(() => !center.voicePlaying));
    });

    [Fact]
    public void A_damaged_voice_message_doesnt_block_the_next_one() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.UseForClient();
        ModelCenter.Instance.Init();
        player.EnterWorld();
        player.Sees(static () => false, 1);
        void Say(byte[] content, bool isReachable = true)
        {
            long voice = TimeUtility.ServerNow.Ticks;
            bool isStored = false;
            HttpRequest.Instance.RequestHttpPost(OutsideServices.Get().voices + "/voice/upload",
                HttpRequest.ToQuery(new Dictionary<string, string>
                    { ["voiceID"] = $"{voice}", ["playerID"] = "99", ["content"] = Convert.ToBase64String(content) }),
                HttpRequest.defaultHttpContentType, result: (ok, _) => isStored = ok);
            Assert.True(player.Sees(() => isStored, 10));
            player.World.Faults.SendsNothing = !isReachable;
            ChatCtrl.Inst.RevChatInfo(new H0206_tagTalkMi
            {
                PlayerID = 99, SrcName = "Ben", ToPlayerID = PlayerDatas.Instance.PlayerId, ToName = "Ann",
                Content = $"<v={voice}_10>", Extras = "",
            });
        }
        Say(VoicePacking.Pack([200, 1, 2]));
        Say(VoiceCodec.Encode(CreateHum(1)));
        Assert.True(player.Sees(static () => ChatCenter.Instance.voicePlaying));

        // A download that fails is tried again.
        Assert.True(player.Sees(static () => !ChatCenter.Instance.voicePlaying));
        Say(VoiceCodec.Encode(CreateHum(1)), isReachable: false);
        player.Sees(static () => false, 6);
        player.World.Faults.SendsNothing = false;
        Assert.True(player.Sees(static () => ChatCenter.Instance.voicePlaying, 6));
    });

    /// <summary>The words are shorter than the button that plays the voice. They are below its end that is nearer to the speaker.</summary>
    [Theory, InlineData(7u, 16f + 200), InlineData(9u, 16f)]
    public void The_words_of_a_voice_message_are_on_the_speakers_side(uint speaker, float edge) => Fresh.Run(() =>
    {
        using var player = Player.AtHome();
        PackageRegedit.Distribute(new H0201_tagTalkGong { PlayerID = speaker, Name = "Lin", Content = "<v=77_25>Wolves", Extras = "" });
        WindowCenter.Instance.Open<ChatWin>();
        player.Play.Wait(1);
        var words = WindowCenter.Instance.Get("ChatWin")!.Owner.FindAllBelow<ChatBubbleBehaviour>().Last(static one => one.Owner.IsActiveInTree)
            .Owner.FindBelow<RichText>()!.Rect;
        Assert.Equal(edge, words.Anchored.X + (speaker == 7 ? words.SizeDelta.X : 0));
    });

    // Holding the microphone button records. Releasing it elsewhere discards the message.
    [Fact]
    public void The_microphone_records_while_its_button_is_held() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.Web.UseForClient();
        ModelCenter.Instance.Init();
        var file = Path.Combine(Directory.CreateDirectory(StoreRoots.Persistent).FullName, "voice.wav");
        using (var wave = new BinaryWriter(File.Create(file)))
        {
            wave.Write("RIFF"u8); wave.Write(0); wave.Write("WAVEfmt "u8); wave.Write(16); wave.Write((short)1); wave.Write((short)1);
            wave.Write(8000); wave.Write(16000); wave.Write((short)2); wave.Write((short)16); wave.Write("data"u8); wave.Write(8000);
            for (int i = 0; i < 4000; i++) wave.Write((short)(i * 8));
        }
        Recorder.Current = new FileRecorder(file);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 2, Level = 60, StartLevel = 60, MapID = 10020, X = 180, Y = 44 });
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        ChatCtrl.Inst.presentChatType = ChatInfoType.World;
        WindowCenter.Instance.Open("ChatWin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ChatWin>()));
        player.Play.Wait(1).Press("m_VoiceRecorder").Wait(1).Release("m_SendBtn").Wait(1);
        Assert.Null(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World));
        player.Play.Press("m_VoiceRecorder").Wait(2).Release("m_VoiceRecorder");
        Assert.True(player.Sees(static () => ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) is [ChatUeseData { IsSound: true, soundLength: > 1 }]));
    });
}
