namespace Vexal.UI;

/// <summary>Red packets of the hero's guild, and the one that the windows show.</summary>
public class RedPacketModel : Model, IBeforePlayerDataInitialize
{
    const int GuildRedpoint = 10702;

    public readonly Redpoint redPointStre1 = new(GuildRedpoint, 1070202);

    /// <summary>True if the hero can open a red packet of the guild.</summary>
    public bool IsRedBagGetBool { get; private set; }
    /// <summary>Money that the hero has put into paid red packets today.</summary>
    public int UseLimit { get; set => Signals.Change(ref field, value, useLimitChangeEvent); }
    public event Action? useLimitChangeEvent;
    /// <summary>The red packet that is being opened or given. A reconnect doesn't change it, because its window stays open.</summary>
    public int RedBagId { get; set; }
    /// <summary>A red packet that the hero has just given. It opens as soon as the server confirms it, because he can take a share too.</summary>
    public int RedEnvelopeID { get; set; }

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    internal static IEnumerable<RedEnvelope> GuildRedpacks => RedEnvelope.Sort(RedEnvelopes.All.Where(static one => one.IsFromGuild));

    public override void Init()
    {
        RedEnvelopes.EnvelopeUpdateEvent += RedPacketRedDot;
        RedEnvelopes.EnvelopeGetEvent += RedBagPoppingOpen;
        PlayerDatas.Instance.fairyData.OnRefreshFairyMine += static () => { if (PlayerDatas.Instance.baseData.FamilyId == 0) RedEnvelopes.RemoveGuildRedpacks(); };
    }

    public void OnBeforePlayerDataInitialize() => RedEnvelopeID = UseLimit = 0;

    void RedPacketRedDot()
    {
        IsRedBagGetBool = GuildRedpacks.Any(static one => one.state == RedEnvelope.Open);
        bool canGive = GuildRedpacks.Any(static one => one is { state: RedEnvelope.NotGiven, IsMine: true });
        redPointStre1.IsOn = IsRedBagGetBool || canGive;
    }

    void RedBagPoppingOpen(int id)
    {
        if (id != RedEnvelopeID || !Windows.IsOpen<RedBagTipsWin>() || !RedEnvelopes.TryGetEnvelope(id, out var redPacket)) return;
        if (redPacket is not { IsFromGuild: true, IsMine: true, state: RedEnvelope.Open }) return;
        RedEnvelopeID = 0;
        Show(redPacket);
    }

    /// <summary>Shows a closed red packet.</summary>
    internal void Show(RedEnvelope redPacket)
    {
        RedBagId = redPacket.id;
        Windows.Open<RedpackOpenWin>();
    }

    /// <summary>Called by the button on the main interface. Opens the window in which a red packet can be opened.</summary>
    public void OpenLatest()
    {
        var (festival, openServer) = (FestivalRedpackModel.Instance, OSRedEnvelopeModel.Instance);
        if (festival.ExistRewardableRedpack)
        {
            (festival.jumpType, festival.autoOpen) =
                (festival.systemRedpoint.state == RedPointState.GetReward ? FestivalRedpackModel.SystemTab : FestivalRedpackModel.RedpacksTab, true);
            Windows.Open<OpenServerActivityWin>(false, OpenServerActivityCenter.FestivalRedEnvelopeTab);
        }
        else if (openServer.CanGetEnvelope)
        {
            (openServer.JumpType, openServer.autoOpen) = (OSRedEnvelopeModel.RedpacksTab, true);
            Windows.Open<OpenServerActivityWin>(false, OpenServerActivityCenter.RedEnvelopeTab);
        }
        else MainScreenButton.OpenWindow(nameof(RedBagTipsWin));
    }
}
