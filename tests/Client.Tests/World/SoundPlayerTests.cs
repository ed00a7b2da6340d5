using Vexal.UI;

namespace Client.Tests.World;

public class SoundPlayerTests
{
    const int Village = 301, Marsh = 2301, Victory = 117;

    static SoundPlayer Player => SoundPlayer.Instance;
    static Speaker Music => Player.musicAudioSource;

    static HeadlessHost Begin()
    {
        var host = new HeadlessHost();
        AudioConfig.Init(sync: true);
        return host;
    }

    static void Listen(HeadlessHost host, float seconds) { for (float left = seconds; left > 0; left -= 0.05f) host.Run(1, 0.05f); }

    [Fact]
    public void AClickIsHeardAtTheVolumeOfEffectsAndLeavesTheMusic() => Fresh.Run(static () =>
    {
        var host = Begin();
        SystemSetting.SetSoundEffect(0.3f);
        Player.PlayLoginMusic();
        Player.PlayUIAudio(0);
        Assert.Single(Player.Owner.GetAll<Speaker>(), static one => one.Playing);
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        host.Run();
        Assert.Equal(0.3f, Assert.Single(Player.Owner.GetAll<Speaker>(), static one => one.Playing && one != Music).Volume);
    });

    [Fact]
    public void MusicFadesFromOneMapToTheNext() => Fresh.Run(static () =>
    {
        var host = Begin();
        SystemSetting.SetSoundVolume(0.6f);
        Player.PlayBackGroundMusic(Village);
        Listen(host, 0.7f);
        var first = Music.Clip;
        Assert.Equal(0.6f, Music.Volume, 3);
        Player.PlayBackGroundMusic(Marsh);
        Listen(host, 0.25f);
        Assert.InRange(Music.Volume, 0.05f, 0.55f);
        Assert.Same(first, Music.Clip);
        Listen(host, 1);
        Assert.Equal("Music_Marsh", Music.Clip!.Name);
        Assert.Equal(0.6f, Music.Volume, 3);
        Player.StopBackGroundMusic();
        Listen(host, 1.2f);
        Assert.False(Music.Playing);
    });

    [Fact]
    public void AfterAVictoryTheMapsPieceComesBackUnlessAnotherIsWanted() => Fresh.Run(static () =>
    {
        var host = Begin();
        Player.PlayBackGroundMusic(Village);
        Listen(host, 1);
        Player.PlayBackGroundMusicOneShot(Victory);
        Listen(host, 0.8f);
        Assert.True(Music is { PlaysClip: false, Playing: true });
        Listen(host, 12);
        Assert.True(Music is { PlaysClip: true, Clip.Name: "Music_Village" });
        Player.PlayBackGroundMusicOneShot(Victory);
        Player.StopBackGroundMusic();
        Listen(host, 12);
        Assert.False(Music.Playing);
    });

    [Fact]
    public void OnlyTheInterfaceIsHeardWhileSomebodysMessagePlays() => Fresh.Run(static () =>
    {
        Begin();
        var beast = new TreeObject("beast").Add<AudioSource3D>();
        Player.mute = true;
        Player.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        Assert.True(beast.audioSource.Muted && Music.Muted);
        Assert.False(Assert.Single(Player.Owner.GetAll<Speaker>(), static one => one.Playing).Muted);
        Player.mute = false;
        Assert.False(beast.audioSource.Muted);
    });

    [Fact]
    public void OfManyHitsAtOnceTwoAreHeardAndAPauseEarnsAnother() => Fresh.Run(static () =>
    {
        var host = Begin();
        PlayerDatas.Instance.baseData.Job = 1;
        var mouth = new TreeObject("hero").Add<Speaker>();
        for (int i = 0; i < 5; i++) SoundUtility.PlayHitAudio(mouth);
        Assert.Equal(2, mouth.Sounds);
        host.Run(1, 0.055);
        for (int i = 0; i < 5; i++) SoundUtility.PlayHitAudio(mouth);
        Assert.Equal(3, mouth.Sounds);
    });
}
