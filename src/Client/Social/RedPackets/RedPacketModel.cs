namespace Vexal.UI;

/// <summary>The red letters of the hero's guild, and which letter the windows speak of.</summary>
public class RedPacketModel : Model, IBeforePlayerDataInitialize
{
    const int OfGuild = 10702;

    public readonly Redpoint redPointStre1 = new(OfGuild, 1070202);

    /// <summary>One of the guild's waits for him.</summary>
    public bool IsRedBagGetBool { get; private set; }
    /// <summary>So much he has put into letters of his own today.</summary>
    public int UseLimit { get; set => Signals.Change(ref field, value, limitEvent); }
    public event Action? limitEvent;
    /// <summary>The letter that is opened or given.</summary>
    public int RedBagId { get; set; }
    /// <summary>One that he has just given away; he may have his share of it.</summary>
    public int RedEnvelopeID { get; set; }

    static RedEnvelopeModel Store => RedEnvelopeModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    internal static IEnumerable<RedEnvelope> Letters => RedEnvelope.InOrder(Store.All.Where(static one => one.IsOfGuild));

    public override void Init()
    {
        Store.EnvelopeUpdateEvent += RedPacketRedDot;
        Store.EnvelopeGetEvent += RedBagPoppingOpen;
        PlayerDatas.Instance.fairyData.OnRefreshFairyMine += static () => { if (PlayerDatas.Instance.baseData.FamilyId == 0) Store.ForgetGuild(); };
    }

    public void OnBeforePlayerDataInitialize() => RedEnvelopeID = UseLimit = RedBagId = 0;

    void RedPacketRedDot()
    {
        IsRedBagGetBool = Letters.Any(static one => one.state == RedEnvelope.Open);
        bool holds = Letters.Any(static one => one is { state: RedEnvelope.Held, IsMine: true });
        redPointStre1.Lit = IsRedBagGetBool || holds;
    }

    void RedBagPoppingOpen(int id)
    {
        if (id != RedEnvelopeID || !Windows.IsOpen<RedBagTipsWin>() || !Store.TryGetEnvelope(id, out var letter)) return;
        if (letter is not { IsOfGuild: true, IsMine: true, state: RedEnvelope.Open }) return;
        RedEnvelopeID = 0;
        Show(letter);
    }

    /// <summary>Lies before him, closed.</summary>
    internal void Show(RedEnvelope letter)
    {
        RedBagId = letter.id;
        Windows.Open<RedpackOpenWin>();
    }

    /// <summary>From the button over the world: to wherever a letter can be opened.</summary>
    public void OpenLatest()
    {
        var (feast, first) = (FestivalRedpackModel.Instance, OSRedEnvelopeModel.Instance);
        if (feast.ExistRewardableRedpack)
        {
            (feast.jumpType, feast.autoOpen) = (feast.systemRedpoint.state == RedPointState.GetReward ? FestivalRedpackModel.Places : FestivalRedpackModel.Letters, true);
            Windows.Open<OpenServerActivityWin>(false, OpenServerActivityCenter.FestivalRedEnvelopeTab);
        }
        else if (first.CanGetEnvelope)
        {
            (first.JumpType, first.autoOpen) = (OSRedEnvelopeModel.Letters, true);
            Windows.Open<OpenServerActivityWin>(false, OpenServerActivityCenter.RedEnvelopeTab);
        }
        else HudDoor.Lead(nameof(RedBagTipsWin));
    }
}
