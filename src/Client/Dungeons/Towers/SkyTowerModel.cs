namespace Vexal.UI;

/// <summary>The sky tower: the highest floor that the hero has passed, whether he can continue, and who passed certain floors first.</summary>
public class SkyTowerModel : Model, IPlayerLoginOk, ISwitchAccount
{
    public const int DATA_MAPID = MapIds.SkyTower, FUNCTIONID = FuncIds.SkyTower;
    public const int REDPOINTID_01 = 21501, REDPOINTID_02 = 215, REDPOINTID_03 = 21503, REDPOINTID_04 = 21508;
    const int FirstPassRecordType = 10, FloorsAround = 2, ShownFloors = 5, ShownTopFloors = 3;

    /// <summary>Reasons why the hero can't challenge the next floor.</summary>
    const int Closed = 1, AllPassed = 2, LevelTooLow = 3;

    /// <summary>The first player on the server who has passed a floor.</summary>
    public record struct ChallengeInfo(string? Name, int PlayerID, int LV, int Job, int Realm);

    /// <summary>Floor ids from the bottom up.</summary>
    List<int> sortedFloors = [];
    bool redpointConfirm_01, redpointConfirm_02, redpointConfirm_03;

    /// <summary>
    /// Red dots 01 to 03 say that the hero can win the next floor. The player turns them off by opening the towers' window (01), by opening the
    /// sky tower's page (02) and by pressing its challenge button (03). Red dot 04 is for gifts.
    /// </summary>
    public readonly Redpoint redpoint01 = new(REDPOINTID_01), redpoint02 = new(REDPOINTID_02), redpoint03 = new(REDPOINTID_03);
    public readonly Redpoint redpoint04 = new(REDPOINTID_01, REDPOINTID_04);

    public int highestPassFloor { get; private set; }
    public int challengeRewardRecord { get; private set; }
    public List<int> ChallengeFloors { get; private set; } = [];
    public Dictionary<int, ChallengeInfo> ChallengeInfoFloors { get; } = [];

    /// <summary>Another floor is next, or the hero's level or power has changed.</summary>
    public event Action? OnChallengeState;

    public DungeonModel dungeonModel => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>The next floor to climb. When all are passed, it is the highest one.</summary>
    public int currentFloor => allPassed ? highestPassFloor : highestPassFloor + 1;
    public bool allPassed => IsTopFloor(highestPassFloor);

    public override void Init()
    {
        sortedFloors = [.. SkyTowerConfig.GetValues().Select(static row => row.floorId).Order()];
        ChallengeFloors = [.. SkyTowerServerChallengeConfig.GetValues().Select(static row => row.floorId).Order()];
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += OnGetUniversalGameInfo;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChange;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
    }

    public override void UnInit()
    {
        ChallengeInfoFloors.Clear();
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo -= OnGetUniversalGameInfo;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChange;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
    }

    void OnHeroChange(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.FightPower) OnStateChanged(); }
    void OnFunctionChange(int function) { if (function == FUNCTIONID) UpateRedpoint(); }

    public void OnPlayerLoginOk() => UpateRedpoint();

    /// <summary>Clears the progress of the previous account.</summary>
    public void OnSwitchAccount()
    {
        redpointConfirm_01 = redpointConfirm_02 = redpointConfirm_03 = false;
        highestPassFloor = challengeRewardRecord = 0;
        ChallengeInfoFloors.Clear();
    }

    public bool IsTopFloor(int floor) => sortedFloors.Count > 0 && sortedFloors[^1] == floor;
    [PublicApi] public bool IsBottomFloor(int floor) => sortedFloors.Count > 0 && sortedFloors[0] == floor;

    /// <summary>The floors around the next one: usually five, near the top three.</summary>
    public List<int> GetShowFloors()
    {
        int i = sortedFloors.IndexOf(currentFloor), count = sortedFloors.Count;
        return i < FloorsAround ? [.. sortedFloors.Take(ShownFloors)]
            : i >= count - FloorsAround ? [.. sortedFloors.TakeLast(ShownTopFloors)] : sortedFloors.GetRange(i - FloorsAround, ShownFloors);
    }

    public int GetErrorOfChallenge() => !FuncOpen.Instance.IsFuncOpen(FUNCTIONID) ? Closed : allPassed ? AllPassed
        : SkyTowerConfig.Get(currentFloor) is { } floor && Hero.LV < floor.levelLimit ? LevelTooLow : 0;

    public bool IsChallengable() => GetErrorOfChallenge() == 0;
    public bool IsRecommendNextLevel() => IsChallengable() && SkyTowerConfig.Get(currentFloor) is { } floor && Hero.FightPoint >= floor.fightPower;

    public void RequestChallenge()
    {
        int error = GetErrorOfChallenge();
        if (error == LevelTooLow) SysNotifyMgr.Instance.ShowTip("FbLV", SkyTowerConfig.Get(currentFloor)?.levelLimit);
        else if (error == 0) dungeonModel.RequestChallangeDungeon(DATA_MAPID, 0);
    }

    /// <summary>Makes the boss of the next floor appear.</summary>
    public void RequestRefreshMonster() =>
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionType = 0, ActionInfo = (uint)currentFloor });

    public void UpdateHighestPassFloor(HB213_tagMCSkyTowerInfo record)
    {
        (highestPassFloor, challengeRewardRecord) = ((int)record.Floor, (int)record.ServerRewardRecord);
        OnStateChanged();
    }

    public void OnGetUniversalGameInfo(HA003_tagUniversalGameRecInfo record)
    {
        if (record.Type != FirstPassRecordType) return;
        foreach (var rec in record.UniversalGameRec ?? [])
            ChallengeInfoFloors[(int)rec.Value1] = new(rec.StrValue1, (int)rec.Value2, (int)rec.Value3, (int)rec.Value4, (int)rec.Value5);
        OnStateChanged();
    }

    void OnStateChanged()
    {
        UpateRedpoint();
        Signals.RaiseEach(OnChallengeState);
    }

    public ChallengeInfo GetChallengeFloorInfo(int floorId) => ChallengeInfoFloors.GetValueOrDefault(floorId);

    public bool HasCollected(SkyTowerServerChallengeConfig gift) => (challengeRewardRecord >> gift.rewardRecordIndex & 1) == 1;

    public void ConfirmRedpoint01() => Confirm(ref redpointConfirm_01);
    public void ConfirmRedpoint02() => Confirm(ref redpointConfirm_02);
    public void ConfirmRedpoint03() => Confirm(ref redpointConfirm_03);

    void Confirm(ref bool isConfirmed)
    {
        isConfirmed = true;
        UpateRedpoint();
    }

    public void UpateRedpoint()
    {
        bool recommended = IsRecommendNextLevel();
        UpdateChallengeInfoRedPoint();
        // The red point of the gifts is a child of the first one, so that stays on until the hero has collected them.
        redpoint01.IsOn = redpoint04.IsOn || recommended && !redpointConfirm_01;
        redpoint02.IsOn = recommended && !redpointConfirm_02;
        redpoint03.IsOn = recommended && !redpointConfirm_03;
    }

    public void UpdateChallengeInfoRedPoint() => redpoint04.IsOn = ChallengeInfoFloors.Keys.Any(CanCollect);

    /// <summary>True if the hero can collect the gift of this floor now.</summary>
    internal bool CanCollect(int floor) => Hero.LV >= SkyTowerServerChallengeConfig.MinLevel && ChallengeInfoFloors.ContainsKey(floor)
        && SkyTowerServerChallengeConfig.Get(floor) is { } gift && !HasCollected(gift);
}
