using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>All red letters that somebody has given: those of the guild, of the first days and of feasts. Whoever shows some asks here.</summary>
public partial class RedEnvelopeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    readonly OrderedDictionary<int, RedEnvelope> m_RedEnvelopeDict = [];
    bool serverInited;
    /// <summary>He wants to know who got what of that one.</summary>
    int cacheEnvelopeId;

    /// <summary>The one that he is just opening: its shares come with some splendour.</summary>
    public int envelopeSfx { get; set; }
    /// <summary>Whose shares are known, in the order in which they were taken.</summary>
    public int redpackDetailId { get; private set; }
    public IReadOnlyList<FamilyRedPacktGrabinfo> Shares { get; private set; } = [];

    /// <summary>Something is different: a letter, or what the hero may do with one.</summary>
    public event Action? EnvelopeUpdateEvent;
    public event Action<int>? EnvelopeGetEvent;

    public IEnumerable<RedEnvelope> All => m_RedEnvelopeDict.Values;
    public IEnumerable<RedEnvelope> GetEnvelopes(int type) => All.Where(one => one.type == type);
    public bool TryGetEnvelope(int id, [NotNullWhen(true)] out RedEnvelope? letter) => m_RedEnvelopeDict.TryGetValue(id, out letter);

    /// <summary>The luckiest of all; the first of several.</summary>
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
        // The whole list is that of the guild.
        if (record.IsAll == 1) Forget(static one => one.IsOfGuild);
        foreach (var told in record.RedPacketInfo ?? [])
        {
            int id = (int)told.RedPacketID;
            if (!m_RedEnvelopeDict.TryGetValue(id, out var letter)) m_RedEnvelopeDict[id] = letter = new(id);
            letter.Read(told);
            if (letter.state == RedEnvelope.Open && id == redpackDetailId && Shares.Any(static one => one.IsMine)) letter.state = RedEnvelope.Taken;
            Signals.RaiseEach(EnvelopeGetEvent, id);
            // One's own letter for something done opens by itself.
            if (letter is { IsMine: true, IsOfTask: true, state: RedEnvelope.Open }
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
            .Select(static one => new FamilyRedPacktGrabinfo(UIHelper.GivenName(one.Name), one.PlayeJob, (int)one.MoneyNum))];
        bool isIn = Shares.Any(static one => one.IsMine), isKnown = TryGetEnvelope(id, out var letter);
        if (letter is { state: RedEnvelope.Open } && (isIn || letter.packCount == Shares.Count))
        {
            letter.state = isIn ? RedEnvelope.Taken : RedEnvelope.Empty;
            Signals.RaiseEach(EnvelopeUpdateEvent);
        }
        if (id != cacheEnvelopeId) return;
        cacheEnvelopeId = 0;
        var window = isKnown && RedPackConfig.IsOfPlace(letter!.type) ? nameof(RedpackSystemDetailsWin) : nameof(RedDetailsTipsWin);
        if (WindowCenter.Instance.IsOpen(window)) return;
        if (envelopeSfx != id || !isIn) envelopeSfx = 0;
        WindowCenter.Instance.Open(window);
    }

    public void UpdateRedEnvelope(HAC05_tagGCRedPacketDel record)
    {
        foreach (uint id in record.DelRedPacketID ?? []) m_RedEnvelopeDict.Remove((int)id);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    void Forget(Func<RedEnvelope, bool> which) { foreach (var one in All.Where(which).ToArray()) m_RedEnvelopeDict.Remove(one.id); }

    /// <summary>He belongs to no guild any more.</summary>
    internal void ForgetGuild()
    {
        Forget(static one => one.IsOfGuild);
        Signals.RaiseEach(EnvelopeUpdateEvent);
    }

    /// <summary>Opens it, and shows what he and the others got.</summary>
    public void Grab(RedEnvelope letter)
    {
        envelopeSfx = letter.id;
        SendOpenRedpackPackage(letter);
    }

    /// <summary>Asks who got what.</summary>
    public void SendOpenRedpackPackage(RedEnvelope letter)
    {
        cacheEnvelopeId = letter.id;
        GameNetSystem.Instance.SendInfo(new CAB12_tagCMGrabFamilyRedPacket { RedPaketID = (uint)letter.id, GetWay = (byte)letter.type });
    }
}
