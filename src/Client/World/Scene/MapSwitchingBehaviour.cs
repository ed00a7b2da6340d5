namespace Vexal.UI;

/// <summary>Button of the main interface that leaves the current map.</summary>
public partial class MapSwitchingBehaviour : Component
{
    ButtonEx m_Btn_MapSwitch;

    /// <summary>Maps that have this button.</summary>
    readonly List<int> MapIdList = [];

    static DungeonModel model => DungeonModel.Instance;

    public void InitAwake()
    {
        MapIdList.Clear();
        MapIdList.AddRange(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("MapLine")?.Numerical4) ?? []);
    }

    /// <summary>Called before the main interface is shown.</summary>
    public void Init() => m_Btn_MapSwitch.SetActive(MapIdList.Contains(PlayerDatas.Instance.baseData.MapID) && !AdventureStage.IsInAdventureStage);

    protected override void OnEnabled()
    {
        InitAwake();
        Init();
    }

    protected override void OnFirstFrame() =>
        m_Btn_MapSwitch.SetListener(static () => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
            Language.Get(PlayerDatas.Instance.baseData.MapID == MapIds.GuildFeast ? "FeastQuit" : "ZLMapQuit"), OnLeaveConfirmed));

    static void OnLeaveConfirmed(bool ok)
    {
        if (!ok) return;
        MapTransferUtility.Instance.Clear();
        if (CrossServerUtility.IsCrossServerBoss()) CrossServerBossModel.Instance.RequestExit(); else model.ExitCurrentDungeon();
    }
}
