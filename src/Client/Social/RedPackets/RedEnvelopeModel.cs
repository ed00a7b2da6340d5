using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// All red packets that have been given: those of the guild, of the first days and of festivals. All red packet windows read them from here.
/// </summary>
public partial class RedEnvelopeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    readonly OrderedDictionary<int, RedEnvelope> m_RedEnvelopeDict = [];
    bool serverInited;
    /// <summary>The red packet whose shares were requested. Its window opens when they arrive.</summary>
    int cacheEnvelopeId;

    /// <summary>The red packet that the hero has just opened. Its window starts with an animation.</summary>
    public int envelopeSfx { get; set; }
    /// <summary>The red packet whose shares were received last. Shares are in the order in which they were taken.</summary>
    public int redpackDetailId { get; private set; }
    public IReadOnlyList<FamilyRedPacktGrabinfo> Shares { get; private set; } = [];

    /// <summary>Raised when a red packet has changed, or what the hero can do with it.</summary>
    public event Action? EnvelopeUpdateEvent;
    public event Action<int>? EnvelopeGetEvent;

    public IEnumerable<RedEnvelope> All => m_RedEnvelopeDict.Values;
    public IEnumerable<RedEnvelope> GetEnvelopes(int type) => All.Where(one => one.type == type);
    public bool TryGetEnvelope(int id, [NotNullWhen(true)] out RedEnvelope? letter) => m_RedEnvelopeDict.TryGetValue(id, out letter);

    /// <summary>The largest share. If there are several, the first.</summary>
    public FamilyRedPacktGrabinfo Luckiest => Shares.MaxBy(static one => one.MoneyNum);

    public override void Init() => InitRain();
    public void OnPlayerLoginOk() => serverInited = true;

    public void OnBeforePlayerDataInitialize()
    {
        serverInited = false;
        m_RedEnvelopeDict.Clear();
        (redpackDetailId, Shares) = (0, []);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    public void UpdateRedEnvelope(HA404_tagGCFamilyRedPacketInfo record)
    {
        // A full list only contains the red packets of the guild.
        if (record.IsAll == 1) RemoveWhere(static one => one.IsFromGuild);
        foreach (var packetInfo in record.RedPacketInfo ?? [])
        {
            int id = (int)packetInfo.RedPacketID;
            if (!m_RedEnvelopeDict.TryGetValue(id, out var letter)) m_RedEnvelopeDict[id] = letter = new(id);
            letter.Read(packetInfo);
            if (letter.state == RedEnvelope.Open && id == redpackDetailId && Shares.Any(static one => one.IsMine)) letter.state = RedEnvelope.Taken;
            Signals.RaiseEach(EnvelopeGetEvent, id);
            // A red packet that the hero has earned and given is opened automatically.
            if (letter is { IsMine: true, IsFromAchievement: true, state: RedEnvelope.Open }
                && (serverInited || letter.type == RedPackConfig.OSRedEnvelopeType))
                Grab(letter);
        }
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    public void UpdateRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record)
    {
        int id = (int)record.RedPacketID;
        redpackDetailId = id;
        Shares = [.. (record.GrabInfo ?? [])
            .Select(static one => new FamilyRedPacktGrabinfo(UIHelper.FormatPlayerText(one.Name), one.PlayeJob, (int)one.MoneyNum))];
        bool isIn = Shares.Any(static one => one.IsMine), isKnown = TryGetEnvelope(id, out var letter);
        if (letter is { state: RedEnvelope.Open } && (isIn || letter.packCount == Shares.Count))
        {
            letter.state = isIn ? RedEnvelope.Taken : RedEnvelope.Empty;
            Signals.RaiseEach(EnvelopeUpdateEvent);
        }
        if (id != cacheEnvelopeId) return;
        cacheEnvelopeId = 0;
        var window = isKnown && RedPackConfig.IsFromSystem(letter!.type) ? nameof(RedpackSystemDetailsWin) : nameof(RedDetailsTipsWin);
        if (WindowCenter.Instance.IsOpen(window)) return;
        if (envelopeSfx != id || !isIn) envelopeSfx = 0;
        WindowCenter.Instance.Open(window);
    }

    public void UpdateRedEnvelope(HAC05_tagGCRedPacketDel record)
    {
        foreach (uint id in record.DelRedPacketID ?? []) m_RedEnvelopeDict.Remove((int)id);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    void RemoveWhere(Func<RedEnvelope, bool> which) { foreach (var envelope in All.Where(which).ToArray()) m_RedEnvelopeDict.Remove(envelope.id); }

    /// <summary>Called when the hero has left his guild.</summary>
    internal void RemoveGuildRedpacks()
    {
        RemoveWhere(static one => one.IsFromGuild);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    /// <summary>Opens a red packet and shows the shares.</summary>
    public void Grab(RedEnvelope letter)
    {
        envelopeSfx = letter.id;
        SendOpenRedpackPackage(letter);
    }

    /// <summary>Requests the shares of a red packet. This also opens it if the hero has no share yet.</summary>
    public void SendOpenRedpackPackage(RedEnvelope letter)
    {
        cacheEnvelopeId = letter.id;
        GameNetSystem.Instance.SendInfo(new CAB12_tagCMGrabFamilyRedPacket { RedPaketID = (uint)letter.id, GetWay = (byte)letter.type });
    }
}
