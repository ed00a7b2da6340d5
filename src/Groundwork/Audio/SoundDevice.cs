using SDL;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>The loudspeakers, if there are any.</summary>
static unsafe class SoundDevice
{
    static SDL_AudioDeviceID device;

    internal static bool Present => device != 0;

    internal static bool Start()
    {
        // Asked for a card that is not there, the system's own library fills the console with complaints.
        if (OperatingSystem.IsLinux() && !HasCard && SDL_GetHint("SDL_AUDIO_DRIVER") is null) SDL_SetHint("SDL_AUDIO_DRIVER", "pipewire,pulseaudio");
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool HasCard => Directory.Exists("/proc/asound") && Directory.EnumerateDirectories("/proc/asound", "card*").Any();

    /// <summary>A machine without sound costs one line; the game goes on, and its sounds keep their time.</summary>
    internal static void Open()
    {
        if (Present) return;
        if (Start()) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!Present) LogBook.Warning("No sound: {0}", SDL_GetError());
    }

    internal static void Close()
    {
        if (!Present) return;
        SDL_CloseAudioDevice(device);
        device = 0;
    }

    internal static SoundStream? Stream(int rate)
    {
        if (!Present) return null;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = rate };
        var stream = SDL_CreateAudioStream(&format, null);
        if (stream is null) return null;
        if (SDL_BindAudioStream(device, stream)) return new(stream);
        SDL_DestroyAudioStream(stream);
        return null;
    }
}

/// <summary>One sound on its way to the loudspeakers: left and right samples side by side.</summary>
sealed unsafe class SoundStream(SDL_AudioStream* stream)
{
    float gain = 1;

    /// <summary>Pairs of samples that wait to be played.</summary>
    internal int Queued => SDL_GetAudioStreamQueued(stream) / (2 * sizeof(float));

    internal float Gain
    {
        get => gain;
        set { if (MathF.Abs(gain - value) > 1e-4f) SDL_SetAudioStreamGain(stream, gain = value); }
    }

    internal void Put(ReadOnlySpan<float> pairs) { fixed (float* data = pairs) SDL_PutAudioStreamData(stream, (nint)data, pairs.Length * sizeof(float)); }
    /// <summary>Nothing more will come.</summary>
    internal void Finish() => SDL_FlushAudioStream(stream);
    internal void Drop() => SDL_DestroyAudioStream(stream);
}
