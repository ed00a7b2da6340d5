using Client.Tests.UI;
using Client.Tests.UI.Widgets;
using Vexal.UI;

namespace Client.Tests.World;

public class SoundPlayerTests
{
    const int VillageMusic = 301, MarshMusic = 2301, VictoryMusic = 117;

    static SoundPlayer Player => SoundPlayer.Instance;
    static SoundSource Music => Player.musicAudioSource;

    static HeadlessHost Begin()
    {
        var host = new HeadlessHost();
        AudioConfig.Init(sync: true);
        return host;
    }

    static void RunFor(HeadlessHost host, float seconds) { for (float left = seconds; left > 0; left -= 0.05f) host.Run(1, 0.05f); }

    [Fact]
    public void Interface_sounds_use_the_effects_volume() => Fresh.Run(static () =>
    {
        var host = Begin();
        SystemSetting.SetSoundEffect(0.3f);
        Player.PlayLoginMusic();
        Player.PlayUIAudio(0);
        Assert.Single(Player.Owner.GetAll<SoundSource>(), static one => one.Playing);
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        host.Run();
        Assert.Equal(0.3f, Assert.Single(Player.Owner.GetAll<SoundSource>(), static one => one.Playing && one != Music).Volume);
    });

    [Fact]
    public void Music_fades_from_one_map_to_the_next() => Fresh.Run(static () =>
    {
        var host = Begin();
        SystemSetting.SetSoundVolume(0.6f);
        Player.PlayBackGroundMusic(VillageMusic);
        RunFor(host, 0.7f);
        var first = Music.Clip;
        Assert.Equal(0.6f, Music.Volume, 3);
        Player.PlayBackGroundMusic(MarshMusic);
        RunFor(host, 0.25f);
        Assert.InRange(Music.Volume, 0.05f, 0.55f);
        Assert.Same(first, Music.Clip);
        RunFor(host, 1);
        Assert.Equal("Music_Marsh", Music.Clip!.Name);
        Assert.Equal(0.6f, Music.Volume, 3);
        Player.StopBackGroundMusic();
        RunFor(host, 1.2f);
        Assert.False(Music.Playing);
    });

    [Fact]
    public void After_the_victory_music_the_maps_music_returns() => Fresh.Run(static () =>
    {
        var host = Begin();
        Player.PlayBackGroundMusic(VillageMusic);
        RunFor(host, 1);
        Player.PlayBackGroundMusicOneShot(VictoryMusic);
        RunFor(host, 0.8f);
        Assert.True(Music is { IsPlayingClip: false, Playing: true });
        RunFor(host, 12);
        Assert.True(Music is { IsPlayingClip: true, Clip.Name: "Music_Village" });
        Player.PlayBackGroundMusicOneShot(VictoryMusic);
        Player.StopBackGroundMusic();
        RunFor(host, 12);
        Assert.False(Music.Playing);
    });

    [Fact]
    public void A_voice_message_mutes_everything_but_the_interface() => Fresh.Run(static () =>
    {
        Begin();
        var beast = new TreeObject("beast").Add<AudioSource3D>();
        Player.mute = true;
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        Assert.True(beast.audioSource.Muted && Music.Muted);
        Assert.False(Assert.Single(Player.Owner.GetAll<SoundSource>(), static one => one.Playing).Muted);
        Player.mute = false;
        Assert.False(beast.audioSource.Muted);
    });

    /// <summary>The player clicks or picks something up while he listens to a voice message.</summary>
    [Fact]
    public void An_interface_sound_doesnt_end_a_voice_message() => Fresh.Run(static () =>
    {
        Begin();
        Player.PlayAudio(new SoundClip("voice", VoiceSettings.frequency, 1, VoiceSettings.frequency));
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        Assert.Equal(2, Player.Owner.GetAll<SoundSource>().Count(static one => one.Playing));
    });

    /// <summary>The hero picks up what a boss has dropped while the window of the victory opens. Another window covers the world.</summary>
    [Fact]
    public void A_picked_up_coin_doesnt_cut_off_the_fanfare() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(ProbeWin).Assembly);
        var host = Begin();
        WindowCenter.Instance.Open<ProbeWin>(forceSync: true);
        host.Run();
        WindowCenter.Instance.Get<ProbeWin>()!.windowInfo.fullScreen = true;
        Assert.True(WindowCenter.Instance.ExistAnyFullScreenOrMaskWin());
        var fanfare = Shown.Now<SoundOnShow>("""<node><Outcome title="" petals="true"/></node>""").Get<SoundSource>()!;
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        Assert.Equal((true, SystemSetting.GetSoundEffect()), (fanfare.Playing, fanfare.Volume));
    });

    /// <summary>A hero uses the same skill again after some seconds. The great bell of the village, for example, rings for eight.</summary>
    [Fact]
    public void Sounds_of_skills_are_short() => Fresh.Run(static () =>
    {
        Begin();
        var tooLong =
            from file in AssetFolder.FindFiles("data/config/skills", ".xml")
            from item in AssetFolder.ReadXml(file).Descendants("item")
            where (string?)item.Attribute("frameEventType") == nameof(E_FrameEventType.OnPlayAudio)
            let sound = AudioConfig.Get((int)item.Attribute("intParam")!)!.Audio
            where SoundClip.Find(sound)!.Length > 6
            select $"{file}: {sound}";
        Assert.Empty(tooLong);
    });

    [Fact]
    public void Of_many_hits_at_once_two_are_heard() => Fresh.Run(static () =>
    {
        var host = Begin();
        PlayerDatas.Instance.baseData.Job = 1;
        var mouth = new TreeObject("hero").Add<SoundSource>();
        for (int i = 0; i < 5; i++) SoundUtility.PlayHitAudio(mouth);
        Assert.Equal(2, mouth.Sounds);
        host.Run(1, 0.055);
        for (int i = 0; i < 5; i++) SoundUtility.PlayHitAudio(mouth);
        Assert.Equal(3, mouth.Sounds);
        // The device's clock is set back, for example at the end of summer time.
        host.Clock.Start -= TimeSpan.FromHours(1);
        for (int i = 0; i < 5; i++) SoundUtility.PlayHitAudio(mouth);
        Assert.Equal(5, mouth.Sounds);
    });
}
