namespace Vexal.UI;

/// <summary>
/// Requests the data of other players and passes it to the window or feature that asked. Also stores the hero's own fight power by function.
/// </summary>
public partial class RoleParticularModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    const int NoView = -1;
    /// <summary>Seconds for which received data is used again without a new request.</summary>
    const double CacheSeconds = 30;

    // View types: what the data is for, and which server is asked. "FromCrossServer" means that the hero himself is on the cross-server.
    // "CrossServer" in front means that the other player belongs to another server.
    internal const int ProfileView =
        0, FightPowerView = 1, ChampionView = 2, FeastView = 3, CrossServerProfileView = 4, ProfileViewFromCrossServer = 5,
        FightPowerViewFromCrossServer = 6,
        CrossServerFightPowerView = 7, DuelView = 8;

    readonly Dictionary<int, ViewPlayerData> viewPlayerDataDic = [];
    readonly Dictionary<int, ulong> funcFightPowerDict = [];

    /// <summary>The player whose data was requested, and the view type. The type is -1 if no request is open.</summary>
    public int viewPlayer { get; private set; }
    public int viewPlayerType { get; private set; } = NoView;
    double requestTime;
    /// <summary>True if the stones of the player's pets are shown, false for those of his mounts.</summary>
    public bool viewPetStone { get; set; }

    public event Action? PowerUpdate;
    public event Action<ViewPlayerData>? UpdatePlayerParticularEvent;
    public event Action<int, ViewPlayerData>? viewPlayerUpdate;

    public void OnBeforePlayerDataInitialize() => viewPlayerType = NoView;
    public void OnSwitchAccount() => funcFightPowerDict.Clear();

    public ViewPlayerData? GetViewPlayerData(int player) => viewPlayerDataDic.GetValueOrDefault(player);
    public ulong GetFuncFightPower(int type) => funcFightPowerDict.GetValueOrDefault(type);

    public void ViewRoleEquip(int playerID) => View(playerID, ProfileView);
    public void ViewRoleFightPower(int playerID) => View(playerID, FightPowerView);
    public void ViewKingFairyLeader(int playerId) => View(playerId, ChampionView);
    public void ViewFairyFeastTransmit(int playerId) => View(playerId, FeastView);
    public void ViewDuelOpponent(int playerId) => View(playerId, DuelView);
    public void ViewFairyCrossServerOneVsOne(int playerId) => View(playerId, CrossServerProfileView);
    public void ViewCrossServerPlayerEquip(int playerId) =>
        View(playerId, CrossServerUtility.IsCrossServer() ? ProfileViewFromCrossServer : CrossServerProfileView);
    public void ViewCrossPlayerFightPower(int playerId) =>
        View(playerId, CrossServerUtility.IsCrossServer() ? FightPowerViewFromCrossServer : CrossServerFightPowerView);

    void View(int player, int type)
    {
        (viewPlayerType, requestTime) = (type, Clocks.Game);
        ViewRoleParticulars(player);
    }

    /// <summary>The hero's own data is never requested, except for the leader of the champion guild, who may be the hero.</summary>
    void ViewRoleParticulars(int player)
    {
        if (player == 0 || viewPlayerType != ChampionView && (uint)player == PlayerDatas.Instance.PlayerId) return;
        viewPlayer = player;
        if (GetViewPlayerData(player) is { } known && (Clocks.Now - known.getTime).TotalSeconds is >= 0 and < CacheSeconds)
        {
            ShowRoleParticulars(known);
            return;
        }
        RequestPlayerInfo(player, 0, viewPlayerType);
    }

    /// <summary>Requests the data from the server that the view type implies. With an equipment level the reply holds only that equipment.</summary>
    internal static void RequestPlayerInfo(int player, int equipLevel, int type)
    {
        var (id, level) = ((uint)player, (byte)equipLevel);
        if (type is ProfileViewFromCrossServer or FightPowerViewFromCrossServer)
            GameNetSystem.Instance.SendToCrossServer(new CA212_tagCMViewPlayerInfo { PlayerID = id, EquipClassLV = level });
        else if (type is CrossServerProfileView or CrossServerFightPowerView or DuelView)
            GameNetSystem.Instance.SendInfo(new CC002_tagCGViewCrossPlayerInfo { PlayerID = id, EquipClassLV = level });
        else GameNetSystem.Instance.SendInfo(new CA212_tagCMViewPlayerInfo { PlayerID = id, EquipClassLV = level });
    }

    void ShowRoleParticulars(ViewPlayerData data)
    {
        int type = viewPlayerType;
        viewPlayerType = NoView;
        bool canOpenWindow = WindowCenter.Instance.IsPlayerWaitingSince(requestTime);
        switch (type)
        {
            case FightPowerView or FightPowerViewFromCrossServer or CrossServerFightPowerView:
                if (canOpenWindow && !WindowCenter.Instance.IsOpen<ViewFuncPowerWin>()) WindowCenter.Instance.Open<ViewFuncPowerWin>();
                break;
            case ChampionView: Signals.RaiseEach(UpdatePlayerParticularEvent, data); break;
            case FeastView or DuelView: Signals.RaiseEach(viewPlayerUpdate, type, data); break;
            case ProfileView or CrossServerProfileView or ProfileViewFromCrossServer:
                if (canOpenWindow) OpenProfile(type);
                break;
        }
    }

    static void OpenProfile(int type)
    {
        if (WindowCenter.Instance.IsOpen<RoleParticularsWin>()) return;
        RoleParticularsWin.viewType = type;
        WindowCenter.Instance.Open<RoleParticularsWin>();
    }

    public void OnRevRoleEquip(HA705_tagSCQueryPlayerCacheResult record)
    {
        if (record.PlayerID != (uint)viewPlayer || viewPlayerType == NoView) return;
        var propData = RecordReading.ReadLenient<RolePropData>(UIHelper.ServerStringTrim(record.PropData))
            ?? throw new FormatException("No player in " + record.PropData);
        propData.Name = UIHelper.FormatPlayerText(propData.Name);
        propData.FamilyName = UIHelper.FormatPlayerText(propData.FamilyName);
        var plusData = new RolePlusData();
        plusData.AnalysisRolePlusData(record.PlusData);
        if (GetViewPlayerData(viewPlayer) is not { } data) viewPlayerDataDic[viewPlayer] = data = new();
        (data.getTime, data.rolePropData, data.rolePlusData) = (Clocks.Now, propData, plusData);
        ShowRoleParticulars(data);
    }

    public void OnRevRoleFuncPower(HA3A1_tagMCModuleFightPowerInfo record)
    {
        if (record.MFPList is not { Length: > 0 } modules) return;
        foreach (var module in modules) funcFightPowerDict[module.MfpType] = module.FightPower;
        Signals.RaiseEach(PowerUpdate);
    }
}
