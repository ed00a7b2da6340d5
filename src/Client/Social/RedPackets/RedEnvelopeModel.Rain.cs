namespace Vexal.UI;

// Letters rain down, and a bell sounds, when somebody gives one.
public partial class RedEnvelopeModel
{
    const int Rain = 5162, OverWindows = 4500, Sound = 632;
    const string ForAll = "OSRedpackSfx";
    const double RainRests = 2;

    /// <summary>By the kind of letter: the notice that brings the rain.</summary>
    [Tunable("OpenServerRedPacketRain", 2)] Dictionary<int, string> redpackSfxDict { get; set; } = [];
    /// <summary>In milliseconds.</summary>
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

    /// <summary>Whoever has opened enough for today is not teased.</summary>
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

    /// <summary>Something can be opened that could not before.</summary>
    internal void PlayRedpackVoice()
    {
        if (!serverInited || (Clocks.Device - voicePlayTime).TotalMilliseconds < redpackVoiceInterval) return;
        voicePlayTime = Clocks.Device;
        SoundPlayer.Instance.PlayUIAudio(Sound);
    }
}
