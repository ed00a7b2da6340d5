namespace Client.Tests.World;

public class SoundPlayerTests
{
    [Fact]
    public void AClickIsHeardAtTheVolumeOfEffectsAndLeavesTheMusic() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        AudioConfig.Init(sync: true);
        SystemSetting.SetSoundEffect(0.3f);
        SoundPlayer.Instance.PlayLoginMusic();
        SoundPlayer.Instance.PlayUIAudio(0);
        Assert.Single(SoundPlayer.Instance.Owner.GetAll<Speaker>());
        SoundPlayer.Instance.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        host.Run();
        var speakers = SoundPlayer.Instance.Owner.GetAll<Speaker>().ToArray();
        Assert.Equal(2, speakers.Length);
        Assert.True(speakers[1].Playing);
        Assert.Equal(0.3f, speakers[1].Volume);
        Assert.NotEqual(0.3f, speakers[0].Volume);
    });
}
