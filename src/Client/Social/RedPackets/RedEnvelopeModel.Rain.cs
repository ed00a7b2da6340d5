namespace Vexal.UI;

// Plays an effect of falling red packets and a sound when a player gives one.
public partial class RedEnvelopeModel
{
    const int RainEffectId = 5162, EffectOrder = 4500, SoundId = 632;
    const string RedpackGivenNotice = "OSRedpackSfx";
    const double MinSecondsBetweenRains = 2;

    /// <summary>Type of red packet → notice that starts the effect.</summary>
    [Tunable("OpenServerRedPacketRain", 2)] Dictionary<int, string> redpackSfxDict { get; set; } = [];
    /// <summary>Minimum time between two sounds, in milliseconds.</summary>
    [Tunable("RedEnvelopeVoiceCd")] int redpackVoiceInterval { get; set; }

    /// <summary>When the next effect and the next sound are allowed, by <see cref="Clocks.ExactReal"/>.</summary>
    double nextSfxTime, nextVoiceTime;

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
        else if (key == RedpackGivenNotice && Numbers.ReadOr<int>($"{arguments.FirstOrDefault()}") is var type && CanGrab(type))
            PlayRedpackSfx(RainEffectId);
    }

    /// <summary>False if the hero has already opened his red packets for today.</summary>
    static bool CanGrab(int type) => type switch
    {
        RedPackConfig.OSRedEnvelopeType => OSRedEnvelopeModel.Instance is { IsOpen: true, getEnvelopeTimes: > 0 },
        RedPackConfig.FESTIVALTASKREDPACKTYPE => FestivalRedpackModel.Instance is { IsOpen: true, grabRedpackTimes: > 0 },
        _ => false,
    };

    void PlayRedpackSfx(int effect)
    {
        if (Clocks.ExactReal < nextSfxTime || StageLoad.Instance.stageType != Stage.E_StageType.Dungeon
            || WindowCenter.Instance.IsOpen<LoadingWin>()) return;
        nextSfxTime = Clocks.ExactReal + MinSecondsBetweenRains;
        EffectMgr.Instance.PlayUIEffect(effect, EffectOrder, WindowCenter.Instance.uiRoot.tipsCanvas?.At, false);
    }

    /// <summary>Called when a red packet can be opened that couldn't be before.</summary>
    internal void PlayRedpackVoice()
    {
        if (!serverInited || Clocks.ExactReal < nextVoiceTime) return;
        nextVoiceTime = Clocks.ExactReal + redpackVoiceInterval / 1000.0;
        SoundPlayer.Instance.PlayUIAudio(SoundId);
    }
}
