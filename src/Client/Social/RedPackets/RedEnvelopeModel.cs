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
    double requestTime;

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
    public bool TryGetEnvelope(int id, [NotNullWhen(true)] out RedEnvelope? redPacket) => m_RedEnvelopeDict.TryGetValue(id, out redPacket);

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
            if (!m_RedEnvelopeDict.TryGetValue(id, out var redPacket)) m_RedEnvelopeDict[id] = redPacket = new(id);
            redPacket.Read(packetInfo);
            if (redPacket.state == RedEnvelope.Open && id == redpackDetailId && Shares.Any(static one => one.IsMine))
                redPacket.state = RedEnvelope.Taken;
            Signals.RaiseEach(EnvelopeGetEvent, id);
            // A red packet that the hero has earned and given is opened automatically.
            if (redPacket is { IsMine: true, IsFromAchievement: true, state: RedEnvelope.Open }
                && (serverInited || redPacket.type == RedPackConfig.OSRedEnvelopeType))
                Grab(redPacket);
        }
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    public void UpdateRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record)
    {
        int id = (int)record.RedPacketID;
        redpackDetailId = id;
        Shares = [.. (record.GrabInfo ?? [])
            .Select(static one => new FamilyRedPacktGrabinfo(UIHelper.FormatPlayerText(one.Name), one.PlayeJob, (int)one.MoneyNum))];
        bool hasShare = Shares.Any(static one => one.IsMine), isKnown = TryGetEnvelope(id, out var redPacket);
        if (redPacket is { state: RedEnvelope.Open } && (hasShare || redPacket.packCount == Shares.Count))
        {
            redPacket.state = hasShare ? RedEnvelope.Taken : RedEnvelope.Empty;
            Signals.RaiseEach(EnvelopeUpdateEvent);
        }
        if (id != cacheEnvelopeId) return;
        cacheEnvelopeId = 0;
        if (!WindowCenter.Instance.IsPlayerWaitingSince(requestTime)) return;
        var window = isKnown && RedPackConfig.IsFromSystem(redPacket!.type) ? nameof(RedpackSystemDetailsWin) : nameof(RedDetailsTipsWin);
        if (WindowCenter.Instance.IsOpen(window)) return;
        if (envelopeSfx != id || !hasShare) envelopeSfx = 0;
        WindowCenter.Instance.Open(window);
    }

    public void UpdateRedEnvelope(HAC05_tagGCRedPacketDel record)
    {
        foreach (uint id in record.DelRedPacketID ?? []) m_RedEnvelopeDict.Remove((int)id);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    void RemoveWhere(Func<RedEnvelope, bool> shouldRemove)
    {
        foreach (var envelope in All.Where(shouldRemove).ToArray()) m_RedEnvelopeDict.Remove(envelope.id);
    }

    /// <summary>Called when the hero has left his guild.</summary>
    internal void RemoveGuildRedpacks()
    {
        RemoveWhere(static one => one.IsFromGuild);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    /// <summary>Opens a red packet and shows the shares.</summary>
    public void Grab(RedEnvelope redPacket)
    {
        envelopeSfx = redPacket.id;
        SendOpenRedpackPackage(redPacket);
    }

    /// <summary>Requests the shares of a red packet. This also opens it if the hero has no share yet.</summary>
    public void SendOpenRedpackPackage(RedEnvelope redPacket)
    {
        (cacheEnvelopeId, requestTime) = (redPacket.id, Clocks.Game);
        GameNetSystem.Instance.SendInfo(new CAB12_tagCMGrabFamilyRedPacket { RedPaketID = (uint)redPacket.id, GetWay = (byte)redPacket.type });
    }
}
