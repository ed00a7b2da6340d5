using SDL;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>The audio output device, if there is one.</summary>
static unsafe class SoundDevice
{
    static SDL_AudioDeviceID device;

    internal static bool IsAvailable => device != 0;

    internal static bool Start()
    {
        // On Linux without a sound card SDL's default driver would print many errors to the console.
        if (OperatingSystem.IsLinux() && !HasCard && SDL_GetHint("SDL_AUDIO_DRIVER") is null) SDL_SetHint("SDL_AUDIO_DRIVER", "pipewire,pulseaudio");
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool HasCard => Directory.Exists("/proc/asound") && Directory.EnumerateDirectories("/proc/asound", "card*").Any();

    /// <summary>Opens the device. If there is none, logs one line and the game continues without sound.</summary>
    internal static void Open()
    {
        if (IsAvailable) return;
        if (Start()) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!IsAvailable) LogBook.Warning("No sound: {0}", SDL_GetError());
    }

    internal static void Close()
    {
        if (!IsAvailable) return;
        SDL_CloseAudioDevice(device);
        device = 0;
    }

    internal static SoundStream? CreateStream(int rate)
    {
        if (!IsAvailable) return null;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = rate };
        var stream = SDL_CreateAudioStream(&format, null);
        if (stream is null) return null;
        if (SDL_BindAudioStream(device, stream)) return new(stream);
        SDL_DestroyAudioStream(stream);
        return null;
    }
}

/// <summary>The queue of one sound at the audio device, in stereo.</summary>
sealed unsafe class SoundStream(SDL_AudioStream* stream)
{
    float gain = 1;

    /// <summary>Number of stereo samples that haven't been played yet.</summary>
    internal int Queued => SDL_GetAudioStreamQueued(stream) / (2 * sizeof(float));

    internal float Gain
    {
        get => gain;
        set { if (MathF.Abs(gain - value) > 1e-4f) SDL_SetAudioStreamGain(stream, gain = value); }
    }

    internal void Queue(ReadOnlySpan<float> pairs) { fixed (float* data = pairs) SDL_PutAudioStreamData(stream, (nint)data, pairs.Length * sizeof(float)); }
    /// <summary>Call this after the last samples were sent.</summary>
    internal void Finish() => SDL_FlushAudioStream(stream);
    internal void Destroy() => SDL_DestroyAudioStream(stream);
}
