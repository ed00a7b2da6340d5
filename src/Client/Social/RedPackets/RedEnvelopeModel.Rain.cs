namespace Vexal.UI;

// Plays an effect of falling red packets and a sound when a player gives one.
public partial class RedEnvelopeModel
{
    const int Rain = 5162, OverWindows = 4500, Sound = 632;
    const string ForAll = "OSRedpackSfx";
    const double RainRests = 2;

    /// <summary>Type of red packet → notice that starts the effect.</summary>
    [Tunable("OpenServerRedPacketRain", 2)] Dictionary<int, string> redpackSfxDict { get; set; } = [];
    /// <summary>Minimum time between two sounds, in milliseconds.</summary>
    [Tunable("RedEnvelopeVoiceCd")] int redpackVoiceInterval { get; set; }

    DateTime sfxRedpackTime, voicePlayTime;

    void InitRain()
    {
        TunableReader.Fill(this);
        SysNotifyMgr.Instance.sysNotifyEvent += OnSystemNotifyEvent;
    }

    void OnSystemNotifyEvent(string key, IReadOnlyList<object?> arguments)
    {
        if (!serverInited) return;
        if (redpackSfxDict.ContainsValue(key))
        {
            PlayRedpackVoice();
            PlayRedpackSfx(Numbers.ReadOr<int>(SysInfoConfig.Get(key)?.effect));
        }
        else if (key == ForAll && Numbers.ReadOr<int>($"{arguments.FirstOrDefault()}") is var type && MayGrab(type)) PlayRedpackSfx(Rain);
    }

    /// <summary>False if the hero has already opened his red packets for today.</summary>
    static bool MayGrab(int type) => type switch
    {
        RedPackConfig.OSRedEnvelopeType => OSRedEnvelopeModel.Instance is { IsOpen: true, getEnvelopeTimes: > 0 },
        RedPackConfig.FESTIVALTASKREDPACKTYPE => FestivalRedpackModel.Instance is { IsOpen: true, grabRedpackTimes: > 0 },
        _ => false,
    };

    void PlayRedpackSfx(int effect)
    {
        var now = Clocks.Device;
        if (now < sfxRedpackTime || StageLoad.Instance.stageType != Stage.E_StageType.Dungeon || WindowCenter.Instance.IsOpen<LoadingWin>()) return;
        sfxRedpackTime = now.AddSeconds(RainRests);
        EffectMgr.Instance.PlayUIEffect(effect, OverWindows, WindowCenter.Instance.uiRoot.tipsCanvas?.At, false);
    }

    /// <summary>Called when a red packet can be opened that couldn't be before.</summary>
    internal void PlayRedpackVoice()
    {
        if (!serverInited || (Clocks.Device - voicePlayTime).TotalMilliseconds < redpackVoiceInterval) return;
        voicePlayTime = Clocks.Device;
        SoundPlayer.Instance.PlayUIAudio(Sound);
    }
}
