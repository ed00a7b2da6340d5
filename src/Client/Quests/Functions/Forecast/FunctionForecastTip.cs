namespace Vexal.UI;

/// <summary>Part of the main interface: the next function and how it unlocks.</summary>
public partial class FunctionForecastTip : Component, IMainInterfacePart
{
    /// <summary>Id of the announced function. It keeps its last value if there is none left.</summary>
    public static int OpenTag;
    public static event Action<int>? FunctionOpenTagEvent;

    TreeObject _FunctionForecastPanel;
    Picture _FunctionIcon;
    PressButton _FunctionIconBtn;
    Label _NameText, _Information, m_Information_reward;
    /// <summary>True after a login or a level-up: the announcement list may have to open.</summary>
    bool mustCheckList;

    static FeatureNoticeModel Notices => FeatureNoticeModel.Instance;

    protected override void OnCreated() => _FunctionIconBtn.AddListener(static () =>
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open<FeatureNotice2Win>();
    });

    public void Init()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        Notices.UpdateAwarfItem += DataAssignment;
        mustCheckList = true;
        DataAssignment();
    }

    public void Unit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunction;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        Notices.UpdateAwarfItem -= DataAssignment;
    }

    void IMainInterfacePart.UnInit() => Unit();

    void OnFunction(int id) { if (FunctionForecastConfig.Has(id)) DataAssignment(); }

    void OnHeroValueChanged(PlayerDataType type)
    {
        if (type != PlayerDataType.LV) return;
        mustCheckList = true;
        DataAssignment();
    }

    void OnSecond()
    {
        if (!mustCheckList) return;
        mustCheckList = false;
        VexalGame.Instance.StartRoutine(Notices.WhetherToPlayTheBox());
    }

    void DataAssignment()
    {
        if (FunctionForecastConfig.FindNext() is { } next)
        {
            OpenTag = next.FuncId;
            Signals.RaiseEach(FunctionOpenTagEvent, OpenTag);
            OpenPanel(OpenTag);
            return;
        }
        _FunctionForecastPanel.Active = Notices.HasClaimableReward;
        if (Notices.HasClaimableReward) Show(null);
    }

    public void OpenPanel(int ID)
    {
        if (FunctionForecastConfig.Get(ID) is not { } row) return;
        _FunctionForecastPanel.Active = true;
        Show(row);
    }

    /// <param name="row">Null to show that a reward can be claimed.</param>
    void Show(FunctionForecastConfig? row)
    {
        _FunctionIcon.SetSprite(row?.FuncIconKey ?? FeatureNoticeModel.RewardIcon);
        m_Information_reward.SetActive(row is null);
        _NameText.SetActive(row is not null);
        _Information.SetActive(row is not null);
        (_NameText.Text, _Information.Text) = (row?.Describe ?? "", row?.OpenDescribe ?? "");
    }
}
