using Vexal.UI;

namespace Client.Tests;

public class VoiceTests
{
    static float[] Hum(double seconds) =>
        [.. Enumerable.Range(0, (int)(VoiceSettings.frequency * seconds)).Select(static at => .5f * MathF.Sin(at * .1f))];
    static float Loud(float[] samples) => MathF.Sqrt(samples.Sum(static one => one * one) / samples.Length);

    [Fact]
    public void AVoiceComesThrough()
    {
        var packed = VoiceCodec.Encode(Hum(2));
        Assert.Equal([0x6F, 0x17, 0, 0, 0], packed[..5]);
        Assert.InRange(packed.Length, 500, 8000);
        var heard = VoiceCodec.Decode(packed);
        Assert.Equal(2 * VoiceSettings.frequency, heard.Length);
        Assert.Equal(Loud(Hum(2)), Loud(heard), .1f);
        Assert.Throws<InvalidDataException>(() => VoiceCodec.Decode(VoicePacking.Pack([200, 1, 2])));
    }

    // Spoken on the world channel, kept by the service, and heard by whoever presses the line.
    [Fact]
    public void ASpokenLineIsHeard() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.Introduce();
        ModelCenter.Instance.Init();
        player.EnterWorld();
        var center = ModelCenter.Instance.GetModel<ChatCenter>();
        center.SendVoice(ChatInfoType.World, 0, Hum(1.5));
        Assert.True(player.Sees(static () => ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) is [_, ..]));
        var line = Assert.IsAssignableFrom<ChatUeseData>(ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)![0]);
        Assert.Equal((true, 1.5f, ""), (line.IsSound, line.soundLength, line.content));
        // Another client has nothing of it yet.
        center.OnSwitchAccount();
        center.PlaySpeech(line.player, line.soundTick, line.soundLength);
        Assert.False(center.voicePlaying);
        Assert.True(player.Sees(() => center.voicePlaying));
        Assert.True(player.Sees(() => !center.voicePlaying));
    });
}
