namespace Vexal.UI;

/// <summary>Chooses the sounds of players: for hits, battle cries and deaths by their job, for steps by the way they move.</summary>
public static class SoundUtility
{
    public enum FootAudioType { Walk = 1, Ride, Fly }

    /// <summary>Limits how many hits are heard at the same time: at most 2, and one more after every 50 milliseconds.</summary>
    const int hitAudioPoolMax = 2, hitAudioTimeInterval = 50;
    /// <summary>Seconds after the last step until the sequence of step sounds starts from the beginning.</summary>
    const float overTime = 2;

    static readonly Dictionary<int, int[]> jobHitAudio = new() { [1] = [101, 102, 103, 104], [2] = [146, 147, 148, 149], [3] = [101, 102, 103, 104] };
    static readonly Dictionary<int, int[]> fightRoars = new() { [1] = [97, 98, 99], [2] = [142, 143, 144] };
    static readonly Dictionary<int, int> deadAudios = new() { [1] = 100, [2] = 145, [3] = 100 };
    static readonly Dictionary<FootAudioType, int[]> stateFootAudios = new()
    {
        [FootAudioType.Walk] = [130, 131, 132, 133], [FootAudioType.Ride] = [134, 135, 136, 137], [FootAudioType.Fly] = [138, 139, 140, 141],
    };
    static readonly Dictionary<FootAudioType, DateTime> stateFootAudioLastPlayTimes = [];

    static DateTime lastHitAudioPlayTime = Clocks.Now;
    static int hitAudioCountPool = hitAudioPoolMax, audioIndex;
    static FootAudioType currentState = FootAudioType.Walk;

    static int ChooseRandom(int[] sounds) => sounds[Chance.Int(0, sounds.Length)];

    /// <summary>Plays the sound of the hero's hit. If he hits many targets at once, only some hits are heard.</summary>
    public static void PlayHitAudio(SoundSource? audioSource)
    {
        if (audioSource.IfAlive() is null) return;
        var now = Clocks.Now;
        if (hitAudioCountPool < hitAudioPoolMax)
            hitAudioCountPool = (int)Math.Clamp(hitAudioCountPool + (now - lastHitAudioPlayTime).Duration().TotalMilliseconds / hitAudioTimeInterval,
                0, hitAudioPoolMax);
        if (hitAudioCountPool < 1 || !jobHitAudio.TryGetValue(PlayerDatas.Instance.baseData.Job, out var sounds)) return;
        SoundPlayer.Instance.PlayAudio(audioSource, ChooseRandom(sounds));
        lastHitAudioPlayTime = now;
        hitAudioCountPool--;
    }

    /// <summary>Plays a battle cry for about every third attack.</summary>
    public static void PlayFightRoar(SoundSource? audioSource, int job)
    {
        if (Chance.Int(0, 3) == 1 && fightRoars.TryGetValue(job, out var cries)) SoundPlayer.Instance.PlayAudio(audioSource, ChooseRandom(cries));
    }

    public static void PlayDeadAudio(SoundSource? audioSource, int job) =>
        SoundPlayer.Instance.PlayAudio(audioSource, deadAudios.GetValueOrDefault(job));

    /// <param name="state">One of <see cref="FootAudioType"/>.</param>
    /// <param name="horseId">Id of the mount, because every mount has its own step sounds.</param>
    public static void PlayFootAudio(SoundSource? audioSource, int state, int horseId)
    {
        var footType = (FootAudioType)state;
        if (!stateFootAudios.TryGetValue(footType, out var steps)) return;
        var now = Clocks.Now;
        if (footType != currentState || !stateFootAudioLastPlayTimes.TryGetValue(footType, out var last) || (now - last).TotalSeconds > overTime)
            audioIndex = 0;
        currentState = footType;
        if (footType == FootAudioType.Ride) steps = HorseConfig.Get(horseId)?.RideAudios ?? [];
        if (audioIndex < steps.Length)
        {
            SoundPlayer.Instance.PlayAudio(audioSource, steps[audioIndex++]);
            stateFootAudioLastPlayTimes[footType] = now;
        }
        if (audioIndex >= steps.Length) audioIndex = 0;
    }
}
