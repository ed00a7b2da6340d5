using System.Collections;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Functions that are announced before they unlock, and the reward for each unlocked function.</summary>
public partial class FeatureNoticeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int Redpoint_key1 = 38;
    internal const string RewardIcon = "PersonBossIcon";
    const int FunctionRedpointBase = 380000, Open = 1, ClaimedState = 1;
    /// <summary>Heroes below this level have enough other red points.</summary>
    const int RedpointMinLevel = 101;

    public record struct OpenFuncState(int State, int AwardState);

    public readonly List<FunctionForecastConfig> FunctionList = [];
    public readonly Dictionary<int, ImpactRankModel.RankAwardItem> DicAwardItem = [];
    public readonly Dictionary<int, OpenFuncState> DicOpenFuncState = [];
    public readonly Dictionary<int, Redpoint> DicRedPoint = [];
    public readonly Redpoint redPointStre1 = new(Redpoint_key1);
    public event Action? UpdateAwarfItem;

    /// <summary>Position of the next function in the order of unlocking, as the list last computed it.</summary>
    public int FunctionForecastIndex { get; set; }
    /// <summary>True if the red points must be updated within the next second.</summary>
    public bool Isbool { get; set; } = true;

    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    public override void Init()
    {
        foreach (var row in FunctionForecastConfig.All())
        {
            if (row.Display != FunctionForecastConfig.AnnouncedDisplay || DicRedPoint.ContainsKey(row.FuncId)) continue;
            FunctionList.Add(row);
            DicRedPoint[row.FuncId] = new(Redpoint_key1, FunctionRedpointBase + row.FuncId);
            if (row.Award != "") DicAwardItem[row.FuncId] = new(row.AwardByJob);
        }
        TipPanel.Steps.Add(TryAnnounce);
    }

    public void OnBeforePlayerDataInitialize()
    {
        Isbool = true;
        FunctionForecastIndex = 0;
        DicOpenFuncState.Clear();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
    }

    public void OnPlayerLoginOk()
    {
        Isbool = true;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        RedPoint_State();
    }

    void OnHeroValueChanged(PlayerDataType type) { if (type == PlayerDataType.LV && Data.LV >= RedpointMinLevel - 1) Isbool = true; }

    void OnSecond()
    {
        if (!Isbool) return;
        RedPoint_State();
        Isbool = false;
    }

    public void OpenFuncAwardState(HA302_tagMCFuncOpenStateList record)
    {
        foreach (var openState in record.FuncStateList ?? []) DicOpenFuncState[openState.FuncID] = new(openState.State, openState.AwardState);
        Signals.RaiseEach(UpdateAwarfItem);
        RedPoint_State();
    }

    /// <summary>True if the function is open and its reward has not been claimed.</summary>
    internal bool IsRewardClaimable(int function) => DicOpenFuncState.TryGetValue(function, out var state) && state is { State: Open, AwardState: 0 }
        && DicAwardItem.ContainsKey(function);
    internal bool IsRewardClaimed(int function) =>
        DicOpenFuncState.TryGetValue(function, out var state) && state is { State: Open, AwardState: ClaimedState };
    internal bool HasClaimableReward => DicRedPoint.Keys.Any(IsRewardClaimable);

    public void RedPoint_State()
    {
        foreach (var (function, point) in DicRedPoint)
            point.IsOn = Data.LV >= RedpointMinLevel && IsRewardClaimable(function);
    }

    public void SendGetAward(int OpenFuncId) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
        {
            RewardType = (byte)GotServerRewardType.Def_RewardType_OpenFunc, DataEx = (uint)OpenFuncId, DataExStr = "",
        });

    public int GetOpenLv(int Inedx) => FunctionForecastConfig.All().Find(row => row.OpenNumber == Inedx)?.DisplayLevel ?? 0;

    /// <summary>
    /// The level at which the name of the function is revealed, or 0 if it is visible now. The next two functions are always visible.
    /// </summary>
    internal int GetRevealLevel(FunctionForecastConfig row) =>
        row.OpenNumber - 2 >= FunctionForecastIndex && !FuncOpen.Instance.IsFuncOpen(row.FuncId) && GetOpenLv(row.OpenNumber - 2) is var level
            && Data.LV < level ? level : 0;

    static string GetAnnouncedKey(FunctionForecastConfig row) => $"FeatureNotice{row.FrameLevel}{Data.PlayerID}";
    static bool IsDue(FunctionForecastConfig row) => Data.LV >= row.FrameLevel && LocalSave.GetInt(GetAnnouncedKey(row)) == 0;

    /// <summary>Locked functions, up to the first that has no announcement.</summary>
    IEnumerable<FunctionForecastConfig> GetAnnounceable() =>
        FunctionList.Where(static row => !FuncOpen.Instance.IsFuncOpen(row.FuncId)).TakeWhile(static row => row.FrameLevel >= 1);

    public bool IsShowFeatureN() => FunctionList.TrueForAll(static row => FuncOpen.Instance.IsFuncOpen(row.FuncId) || row.FrameLevel >= 1)
        && GetAnnounceable().Any(IsDue);

    /// <summary>Always returns false, because the list may open much later and must not hold up the other tips.</summary>
    bool TryAnnounce()
    {
        if (IsShowFeatureN() && !isAnnouncing) VexalGame.Instance.StartRoutine(WhetherToPlayTheBox());
        return false;
    }

    public bool IsDungeon() => MapConfig.Get((int)Data.MapID) is { MapFBType: not 0 };

    /// <summary>Tutorials and new treasures come first.</summary>
    bool MustWait => PlayerActivity.IsBusy || NewBieCenter.Instance.HasWaitingGuide || StageLoad.Instance.isLoading || IsDungeon()
        || TreasureModel.Instance.newGotShowing || TreasureModel.Instance.treasureStageUpShow;

    /// <summary>True while <see cref="WhetherToPlayTheBox"/> is running.</summary>
    bool isAnnouncing;

    /// <summary>Opens the list once for each level with an announcement.</summary>
    public IEnumerator WhetherToPlayTheBox()
    {
        isAnnouncing = true;
        do yield return WaitingForSecondConst.WaitMS700; while (IsShowFeatureN() && MustWait);
        isAnnouncing = false;
        OpenList();
    }

    void OpenList()
    {
        bool isAnyDue = false;
        foreach (var row in GetAnnounceable().Where(IsDue).ToArray())
        {
            LocalSave.SetInt(GetAnnouncedKey(row), row.FrameLevel);
            isAnyDue = true;
        }
        if (!isAnyDue || WindowCenter.Instance.IsOpen<FeatureNotice2Win>()) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Announce(nameof(FeatureNotice2Win));
    }
}
