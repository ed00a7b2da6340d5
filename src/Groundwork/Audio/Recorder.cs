using SDL;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>Records the player's voice, one recording at a time.</summary>
public abstract class Recorder
{
    /// <summary>The current recorder: the microphones, or a file in tests.</summary>
    public static Recorder Current { get; set; } = new Microphones();

    /// <summary>Names of the microphones; empty if there are none.</summary>
    public abstract IReadOnlyList<string> Devices { get; }
    public bool Recording { get; private set; }
    SoundClip? clip;
    int recordedSamples;

    /// <summary>Number of samples recorded so far.</summary>
    public int Position { get { CopyNewSamples(); return recordedSamples; } }

    /// <summary>
    /// Starts a recording and returns the clip, which is filled while the player speaks. The recording ends when the clip is full. Returns null
    /// if there is no microphone.
    /// </summary>
    /// <param name="device">One of <see cref="Devices"/>, or null for the one that the player has chosen in his system.</param>
    public SoundClip? Start(string? device = null, float length = 8, int rate = 16000)
    {
        Stop();
        if (Devices.Count == 0 || !Begin(device, rate)) return null;
        (Recording, recordedSamples) = (true, 0);
        return clip = new("Recording", (int)(length * rate), 1, rate);
    }

    public void Stop()
    {
        if (!Recording) return;
        CopyNewSamples();
        if (Recording) Finish();
    }

    void Finish() { Recording = false; End(); }

    void CopyNewSamples()
    {
        if (!Recording || clip is null) return;
        recordedSamples += ReadSamples(clip.Samples.AsSpan(recordedSamples));
        if (recordedSamples >= clip.Count) Finish();
    }

    private protected abstract bool Begin(string? device, int rate);
    /// <summary>Copies the newly recorded samples and returns their number.</summary>
    private protected abstract int ReadSamples(Span<float> into);
    private protected abstract void End();
}

sealed unsafe class Microphones : Recorder
{
    static SDL_AudioStream* stream;

    internal static bool IsOpen => stream is not null;

    public override IReadOnlyList<string> Devices => [.. FindDevices().Select(one => one.Name)];

    static List<(SDL_AudioDeviceID Id, string Name)> FindDevices()
    {
        var found = new List<(SDL_AudioDeviceID, string)>();
        if (!SoundDevice.Start()) return found;
        int count;
        var ids = SDL_GetAudioRecordingDevices(&count);
        for (int i = 0; ids is not null && i < count; i++) found.Add((ids[i], SDL_GetAudioDeviceName(ids[i]) ?? $"Microphone {i + 1}"));
        SDL_free((nint)ids);
        return found;
    }

    private protected override bool Begin(string? device, int rate)
    {
        var id = device is null ? SDL_AUDIO_DEVICE_DEFAULT_RECORDING : FindDevices().Find(one => one.Name == device).Id;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = rate };
        stream = SDL_OpenAudioDeviceStream(id, &format, null, 0);
        if (stream is null) LogBook.Warning("The microphone does not open: {0}", SDL_GetError());
        return stream is not null && SDL_ResumeAudioStreamDevice(stream);
    }

    private protected override int ReadSamples(Span<float> into)
    {
        if (into.IsEmpty) return 0;
        fixed (float* data = into) return Math.Max(0, SDL_GetAudioStreamData(stream, (nint)data, into.Length * sizeof(float)) / sizeof(float));
    }

    private protected override void End() { SDL_DestroyAudioStream(stream); stream = null; }
}

/// <summary>Plays a WAV file as if the player were speaking, in real time.</summary>
public sealed class FileRecorder(string path) : Recorder
{
    SoundClip? source;
    double startTime;
    int samplesRead, rate;

    public override IReadOnlyList<string> Devices => [Path.GetFileNameWithoutExtension(path)];

    private protected override bool Begin(string? device, int wanted)
    {
        source ??= WaveFile.Read(path, File.ReadAllBytes(path));
        (startTime, samplesRead, rate) = (Clocks.ExactReal, 0, wanted);
        return true;
    }

    /// <summary>After the end of the file the recording continues with silence.</summary>
    private protected override int ReadSamples(Span<float> into)
    {
        int count = Math.Clamp((int)((Clocks.ExactReal - startTime) * rate) - samplesRead, 0, into.Length);
        for (int i = 0; i < count; i++)
        {
            long from = (long)(samplesRead + i) * source!.Rate / rate;
            into[i] = from < source.Count ? source.Samples[from * source.Channels] : 0;
        }
        samplesRead += count;
        return count;
    }

    private protected override void End() { }
}
