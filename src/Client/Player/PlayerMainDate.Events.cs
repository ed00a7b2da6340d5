using Vexal.UI;
using Code = PlayerDataType;

/// <summary>Events of the device and of other features that the model passes on to windows.</summary>
public partial class PlayerMainDate
{
    internal const int EmperorSealItemId = 221;
    const int EmperorSealEffectId = 5174;

    /// <summary>How full the battery is, 0 to 1.</summary>
    public float ElectricQuantity { get; private set; } = 1;
    public int NetworkState { get; private set; } = 1;
    public int WifiSignal { get; private set; } = 3;
    /// <summary>The XP skill that is ready.</summary>
    public int SkillID { get; private set; }
    /// <summary>True while the portrait shows the emperor's blessing.</summary>
    public bool IsEmperor;

    public static event Action? Event_XpSkill;
    /// <summary>Raised when the hero gains experience. The amount is split: source, hundreds of millions, remainder.</summary>
    public static event Action<int, int, int>? Event_Experience;
    public static event Action? ElectricQuantityEvent, NetworkStateEvent, EmperorBuffEvent;

    void ReadDeviceState()
    {
        IsTipBool = true;
        ElectricQuantity = SDKUtility.Instance.BatteryLevel * 0.01f;
        NetworkState = (int)SDKUtility.Instance.NetworkType;
    }

    public void OnPlayerLoginOk()
    {
        UnsubscribeFromPathFinding();
        MapTransferUtility.s_OnHeroStartMoveToNPC += OnStartPathFind;
        if (PlayerDatas.Instance.hero is { } hero) hero.OnPathFindStop += OnFinishedPathFind;
        var platform = SDKUtility.Instance;
        platform.OnBatteryLevelChanged -= OnBatteryChanged;
        platform.OnBatteryLevelChanged += OnBatteryChanged;
        platform.OnNetworkStatusChanged -= OnNetStatusChanged;
        platform.OnNetworkStatusChanged += OnNetStatusChanged;
        DeadModel.playerDieEvent -= playerDieEvent;
        DeadModel.playerDieEvent += playerDieEvent;
        playerPack.useItemSuccessEvent -= UseItemSuccessAct;
        playerPack.useItemSuccessEvent += UseItemSuccessAct;
        PlayerDatas.Instance.playerDataRefreshEvent -= Updatefighting;
        PlayerDatas.Instance.playerDataRefreshEvent += Updatefighting;
    }

    void UnsubscribeFromPathFinding()
    {
        MapTransferUtility.s_OnHeroStartMoveToNPC -= OnStartPathFind;
        if (PlayerDatas.Instance.hero is { } hero) hero.OnPathFindStop -= OnFinishedPathFind;
    }

    void OnStartPathFind() => MoveBool = true;
    void OnFinishedPathFind() => MoveBool = false;
    void playerDieEvent() => IsDead = true;

    void OnBatteryChanged(int level)
    {
        ElectricQuantity = SDKUtility.Instance.BatteryLevel * 0.01f;
        Signals.RaiseEach(ElectricQuantityEvent);
    }

    void OnNetStatusChanged(Reachability status)
    {
        NetworkState = (int)status;
        Signals.RaiseEach(NetworkStateEvent);
    }

    [PublicApi] public void onWifiSignalChanged(int level)
    {
        NetworkState = WifiSignal = level;
        Signals.RaiseEach(NetworkStateEvent);
    }

    [PublicApi] public void onPhoneSignalChanged(int level)
    {
        NetworkState = level;
        Signals.RaiseEach(NetworkStateEvent);
    }

    public void XpSkill(int skillId, int remainTime)
    {
        SkillID = skillId;
        Signals.RaiseEach(Event_XpSkill);
    }

    public void KissMonsterExperience(int source, int hundredMillions, int units) => Event_Experience?.Invoke(source, hundredMillions, units);

    /// <summary>Main server and cross-server can have different attack modes for the same map, so the mode of the map is requested again.</summary>
    void Updatefighting(Code type)
    {
        if (type != Code.ExAttr5 || CrossServerUtility.IsCrossServerBoss()) return;
        if (MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is not { } map || Buffmodel.PkType == map.Camp) return;
        Buffmodel.PkType = map.Camp;
        DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)map.Camp);
    }

    /// <summary>Plays the effect of the emperor's seal over the hero. When it ends, the main window shows the blessing.</summary>
    void UseItemSuccessAct(int index, int itemId)
    {
        if (itemId != EmperorSealItemId) return;
        if (!WindowCenter.Instance.IsOpen("MainInterfaceWin"))
        {
            WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.SystemAndCustom);
            WindowCenter.Instance.Open("MainInterfaceWin");
        }
        if (PlayerDatas.Instance.hero is not { } hero) return;
        if (SFXPlayUtility.Instance.PlayBattleEffect(EmperorSealEffectId, hero, 1) is { } effect) effect.m_OnFinished += OnSFXDisable;
    }

    void OnSFXDisable(SFXController effect)
    {
        effect.m_OnFinished -= OnSFXDisable;
        if (EmperorBuffEvent is null) return;
        IsEmperor = true;
        Signals.RaiseEach(EmperorBuffEvent);
    }
}
