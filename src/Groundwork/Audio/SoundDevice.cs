using SDL;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>
/// The audio output device, if there is one. SDL follows the system if that chooses another device. If there is none, or if it is lost, this class
/// looks for one every few seconds. It uses the main thread, because SDL's events must not be read while its audio starts or ends.
/// </summary>
static unsafe class SoundDevice
{
    const double SecondsBetweenSearches = 3;
    /// <summary>A search usually takes some milliseconds. If it takes long, the next one is later, so that the game stays fast.</summary>
    const double MaxSearchShare = 0.01;
    const string DriverHint = "SDL_AUDIO_DRIVER", SoundServers = "pipewire,pulseaudio";
    static SDL_AudioDeviceID device;
    static double nextCheckTime;
    /// <summary>True after the device was lost. SDL misses it if the system's sound server restarts, so its audio must restart, too.</summary>
    static bool mustRestart;

    internal static bool IsAvailable => device != 0;

    internal static bool Start()
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0) return true;
        // On Linux without a sound card SDL's default driver would print many errors to the console. A card may be connected later.
        if (OperatingSystem.IsLinux() && SDL_GetHint(DriverHint) is null or SoundServers)
            if (HasCard) SDL_ResetHint(DriverHint); else SDL_SetHint(DriverHint, SoundServers);
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool HasCard => Directory.Exists("/proc/asound") && Directory.EnumerateDirectories("/proc/asound", "card*").Any();

    /// <summary>Opens the device. If there is none, logs one line and the game continues without sound.</summary>
    internal static void Open()
    {
        if (IsAvailable) return;
        Search();
        if (!IsAvailable) LogBook.Warning("No sound: {0}", SDL_GetError());
        FrameLoop.AddService(Phase.Clocks, Check);
    }

    internal static void Close()
    {
        FrameLoop.RemoveService(Phase.Clocks, Check);
        if (!IsAvailable) return;
        SDL_CloseAudioDevice(device);
        device = 0;
    }

    static void Check()
    {
        if (Clocks.ExactReal < nextCheckTime) return;
        nextCheckTime = Clocks.ExactReal + SecondsBetweenSearches;
        if (IsAvailable)
        {
            if (IsConnected) return;
            Mixer.Disconnect();
            SDL_CloseAudioDevice(device);
            (device, mustRestart) = (0, true);
        }
        // A restart would end a recording.
        if (mustRestart && Microphones.IsOpen) return;
        if (mustRestart) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        mustRestart = false;
        Search();
    }

    /// <summary>True if the device still exists.</summary>
    static bool IsConnected
    {
        get
        {
            int count;
            var name = SDL_GetAudioDeviceName(device);
            var ids = SDL_GetAudioPlaybackDevices(&count);
            bool isListed = false;
            for (int i = 0; ids is not null && i < count; i++) isListed |= SDL_GetAudioDeviceName(ids[i]) == name;
            SDL_free((nint)ids);
            return isListed;
        }
    }

    static void Search()
    {
        double startTime = Clocks.ExactReal;
        if (Start()) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        double now = Clocks.ExactReal;
        nextCheckTime = now + Math.Max(SecondsBetweenSearches, (now - startTime) / MaxSearchShare);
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
