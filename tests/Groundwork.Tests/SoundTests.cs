using SDL;
using static SDL.SDL3;

namespace Groundwork.Tests;

public class SoundTests
{
    static SoundSource CreateSpeaker()
    {
        var speaker = new TreeObject("Speaker").Add<SoundSource>();
        speaker.Clip = new SoundClip("Second", 8000, 1, 8000);
        return speaker;
    }

    static void Run(double seconds) { for (; seconds > 1e-6; seconds -= .1) FrameLoop.Run(.1); }

    [Fact]
    public void Sounds_keep_their_time_without_an_audio_device() => Fresh.Run(static () =>
    {
        var speaker = CreateSpeaker();
        speaker.Play();
        Clocks.Scale = 0;
        Run(.9);
        Assert.True(speaker.Playing);
        Run(.2);
        Assert.False(speaker.Playing);

        speaker.Loops = true;
        speaker.Play();
        speaker.PlayOnce(new SoundClip("Long", 16000, 1, 8000));
        Assert.Equal("Second", speaker.Clip!.Name);
        Run(5);
        Assert.True(speaker.IsPlayingClip);
        speaker.Stop();
        Assert.False(speaker.Playing);
        speaker.PlayOnce(null);
        Assert.False(speaker.Playing);
        speaker.Play();
        speaker.Owner.Active = false;
        Assert.False(speaker.Playing);
    });

    [Fact]
    public void The_audio_device_receives_the_playing_sounds() => Fresh.Run(static () =>
    {
        // The player connects his headphones after the start.
        var clock = new ManualClock();
        Clocks.Source = clock;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        UseDriver("none");
        SoundDevice.Open();
        Assert.False(SoundDevice.IsAvailable);
        UseDriver("dummy");
        clock.Move(3);
        FrameLoop.Run(.02);
        Assert.True(SoundDevice.IsAvailable);
        var speaker = CreateSpeaker();
        (speaker.Loops, speaker.Volume, Mixer.Volume) = (true, .5f, .5f);
        speaker.Play();
        var voice = Mixer.Start(speaker, speaker.Clip!, false, 1);
        FrameLoop.Run(.02);
        Assert.InRange(voice.Stream!.Queued, 6000, 8000);
        Assert.Equal(.25f, voice.Stream.Gain);
        speaker.Muted = true;
        FrameLoop.Run(.02);
        Assert.Equal(0, voice.Stream.Gain);
        speaker.Muted = false;
        // A sound that is over plays its last samples at full volume. One that is stopped fades out.
        var stopped = Mixer.Start(speaker, new SoundClip("Long", 24000, 1, 8000), false, 1);
        Run(1);
        Assert.True(voice.HasEnded && !stopped.HasEnded);
        speaker.Stop();
        Run(1);
        Assert.Equal((.25f, true), (voice.Stream.Gain, stopped.Stream!.Gain < .01f));
        // If the device is lost, music continues on the next one.
        var music = Mixer.Start(speaker, new SoundClip("Music", 80000, 1, 8000), true, 1);
        FrameLoop.Run(.02);
        int sent = music.NextSample;
        Mixer.Disconnect();
        FrameLoop.Run(.02);
        Assert.InRange(music.NextSample, sent + 1, 80000);
        Mixer.Reset();
        SoundDevice.Close();
    });

    static void UseDriver(string name) => SDL_SetHintWithPriority("SDL_AUDIO_DRIVER", name, SDL_HintPriority.SDL_HINT_OVERRIDE);

    [Fact]
    public void Every_sound_file_is_audible_and_not_too_loud() => Fresh.Run(static () =>
    {
        var faults = new Complaints();
        foreach (var file in AssetFolder.FindFiles("sounds", ".xml"))
        {
            // Long pieces take long to render, so only their notes are read.
            var clip = SoundClip.Find(Path.GetFileNameWithoutExtension(file));
            if (clip is null or { Length: > 10 }) { Assert.NotNull(clip); continue; }
            float loudest = clip.Samples.Max(MathF.Abs);
            // A looped sound must be as loud at its seam as elsewhere. Any other sound must end in silence, or it would click.
            bool ends = !System.Text.Encoding.UTF8.GetString(AssetFolder.ReadBytes(file)).Contains("loop=\"true\"");
            bool clean = ends ? MathF.Abs(clip.Samples[^1]) <= .01f
                : Loudness(clip.Samples.AsSpan(^9000..)) / Loudness(clip.Samples) is > .4f and < 2.5f;
            if (loudest is < .15f or > .8f || !clean)
                faults.Add($"{file}: {loudest}, {(ends ? clip.Samples[^1] : Loudness(clip.Samples.AsSpan(^9000..)) / Loudness(clip.Samples))}");
        }
        Assert.Empty(faults);
    });

    static float Loudness(ReadOnlySpan<float> samples)
    {
        double sum = 0;
        foreach (float one in samples) sum += one * one;
        return (float)Math.Sqrt(sum / samples.Length);
    }

    [Theory]
    [InlineData("A4 B4:2 | C5 D5", "a bar ends")]
    [InlineData("A4 H4", "is no note")]
    [InlineData("{none}", "there is no phrase")]
    public void Mistakes_in_a_score_are_reported(string notes, string text) =>
        Assert.Contains(text, Assert.Throws<FormatException>(() =>
            ToneScore.Read("x", new("sound", new System.Xml.Linq.XElement("tone", notes)))).Message);

    [Fact]
    public void Plucked_strings_are_in_tune()
    {
        var samples = ToneScore.Read("x", new("sound", new System.Xml.Linq.XElement("tone", new System.Xml.Linq.XAttribute("wave", "pluck"), "A5:1")))
            .CreateClip().Samples;
        // At 880 Hz the wave must repeat after this many periods.
        float Match(double rounds)
        {
            double sum = 0;
            for (int i = 2000; i < 6000; i++)
            {
                double at = i + rounds * 44100 / 880;
                sum += samples[i] * float.Lerp(samples[(int)at], samples[(int)at + 1], (float)(at - (int)at));
            }
            return (float)sum;
        }
        Assert.True(Match(50) > Match(50.2) && Match(50) > Match(49.8));
    }

    [Fact]
    public void A_sound_file_can_replace_the_microphone() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var file = Path.Combine(StoreRoots.Persistent, "voice.wav");
        Directory.CreateDirectory(StoreRoots.Persistent);
        using (var wave = new BinaryWriter(File.Create(file)))
        {
            wave.Write("RIFF"u8); wave.Write(0); wave.Write("WAVEfmt "u8); wave.Write(16); wave.Write((short)1); wave.Write((short)1);
            wave.Write(8000); wave.Write(16000); wave.Write((short)2); wave.Write((short)16); wave.Write("data"u8); wave.Write(8000);
            for (int i = 0; i < 4000; i++) wave.Write((short)(i * 8));
        }
        Recorder.Current = new FileRecorder(file);
        var clip = Recorder.Current.Start(length: 1, rate: 16000)!;
        play.Wait(.25);
        Assert.Equal(4000, Recorder.Current.Position, 300d);
        var read = new float[2];
        clip.Read(read, 2000);
        Assert.Equal(1000 * 8 / 32768f, read[0], .001f);
        play.Wait(1);
        Assert.Equal(16000, Recorder.Current.Position);
        Assert.False(Recorder.Current.Recording);
    });
}
