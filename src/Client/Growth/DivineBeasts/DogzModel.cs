namespace Vexal.UI;

/// <summary>
/// The divine beasts: what each wears, who comes along, and how many may. Whoever wears a gift on every place is whole, and only then
/// can it help. The server decides; a wish changes nothing here until its answer comes.
/// </summary>
public partial class DogzModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Helping = 1;

    /// <summary>By beast, in the order in which the gifts came.</summary>
    readonly Dictionary<int, List<ItemModel>> m_DogzEquipDict = [];
    /// <summary>A login is over: what changes now may light red points.</summary>
    bool isServerPrepare;
    /// <summary>Asked for twice before the answer, gifts would change places with the old ones and back again.</summary>
    const double Patience = 2;
    double answersUntil;

    [Tunable("DogzAssist", Entry = 0)] public int DogzAssistDefaultCnt { get; private set; }
    [Tunable("DogzAssist", Entry = 1)] public int DogzAssistMaxCnt { get; private set; }
    /// <summary>The thing that lets one more of them come along.</summary>
    [Tunable("DogzAssist", 2)] public int AddAssistItem { get; private set; }
    [Tunable("DogzAssist", 3)] public List<int> AddAssistItemCnt { get; private set; } = [];
    [Tunable("DogzGrade")] string dogzScoreFormula { get; set; } = "";
    [Tunable("DogzGrade", 2)] Dictionary<int, string> m_StarLevelLabels { get; set; } = [];

    /// <summary>Places beside the hero that he has bought, and all that he has.</summary>
    public int addAssistCnt { get; private set; }
    public int curSumAssistNum => DogzAssistDefaultCnt + addAssistCnt;
    /// <summary>1 for those who help.</summary>
    public Dictionary<int, int> dogzAssistStateDict { get; } = [];
    /// <summary>The beast that the windows show; 0 before any choice.</summary>
    public int presentSelectDogz { get; set; }
    /// <summary>The places of the chosen beast that were filled when the last wish went out.</summary>
    public Dictionary<int, bool> dogzEquipStateDict { get; private set; } = [];

    public event Action? UpdateSelectDogzEvent, UpdateAssistDogzEvent, UpdateDogzPutRedEvent;
    /// <summary>What this beast wears is another now.</summary>
    public event Action<int>? RefreshDogzEquipAct;
    /// <summary>Wants another tab of the window, and a gift chosen there.</summary>
    public event Action<int, int>? OpenFuncEvent;

    static PackModel Packs => PackModel.Instance;
    static GodBeastModel Growth => GodBeastModel.Instance;
    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.DivineBeasts);

    public override void Init()
    {
        TunableReader.Fill(this);
        SetDogzAndEquipPlaceRedKey();
        Packs.refrechPackEvent += UpdateDogzEquipInfo;
        Packs.refreshItemCountEvent += RefreshDogzEquipInfo;
        FuncOpen.Instance.OnFuncStateChangeEvent += UpdateDogzState;
    }

    /// <summary>Nothing of the hero before may stay. The chosen beast does: all heroes know the same, and a line may break while he looks at it.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        (isServerPrepare, addAssistCnt, dogzPutRedId) = (false, 0, 0);
        (SelectDogzItemQuality, SelectDogzItemStart) = (0, 0);
        m_DogzEquipDict.Clear();
        dogzAssistStateDict.Clear();
        dogzEquipStateDict = [];
        selectEquipPlacelist = [];
        answersUntil = 0;
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        UpdateRedPoints();
    }

    /// <summary>A whole pack has come.</summary>
    public void UpdateDogzEquipInfo(PackType pack)
    {
        if (pack != PackType.DogzEquip) return;
        m_DogzEquipDict.Clear();
        foreach (var item in Packs.GetSinglePack(pack)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>()) WornBy(DogzConfig.BeastAt(item.gridIndex)).Add(item);
        Signals.RaiseEach(RefreshDogzEquipAct, presentSelectDogz);
    }

    List<ItemModel> WornBy(int beast) => m_DogzEquipDict.TryGetValue(beast, out var worn) ? worn : m_DogzEquipDict[beast] = [];

    /// <summary>One grid of a pack has changed.</summary>
    public void RefreshDogzEquipInfo(PackType pack, int index, int itemId)
    {
        if (pack == PackType.DogzEquip)
        {
            answersUntil = 0;
            int beast = DogzConfig.BeastAt(index);
            var worn = WornBy(beast);
            int at = worn.FindIndex(one => one.gridIndex == index);
            var now = Packs.GetItemByIndex(pack, index);
            if (at < 0 && now is not null) worn.Add(now);
            else if (at >= 0 && now is not null) worn[at] = now;
            else if (at >= 0) worn.RemoveAt(at);
            Signals.RaiseEach(RefreshDogzEquipAct, beast);
        }
        if (!isServerPrepare) return;
        if (pack is PackType.DogzEquip or PackType.DogzItem)
        {
            UpdateDogzAssistRed();
            UpdateDogzEquipPlaceRed();
        }
        else if (pack == PackType.Item && itemId == AddAssistItem) UpdateAssistNumRed();
    }

    public void UpdateDogzState(int funcId) { if (funcId == FuncIds.DivineBeasts && isServerPrepare) UpdateRedPoints(); }

    public List<ItemModel>? GetDogzEquips(int dogzId) => m_DogzEquipDict.GetValueOrDefault(dogzId);
    internal int CountWorn(int dogzId) => GetDogzEquips(dogzId)?.Count ?? 0;
    /// <summary>It wears something on every place, and could help.</summary>
    public bool IsWhole(int dogzId) => CountWorn(dogzId) >= DogzConfig.Places;

    /// <param name="equipPlace">101 to 105.</param>
    public bool TryGetDogzEquip(int dogzId, int equipPlace, out ItemModel? equipData) =>
        (equipData = GetDogzEquips(dogzId)?.Find(item => DogzConfig.PlaceAt(item.gridIndex) == equipPlace)) is not null;
    internal ItemModel? WornAt(int dogzId, int index) => TryGetDogzEquip(dogzId, GetDogzEquipPlaceByIndex(index), out var worn) ? worn : null;

    public static int GetDogzEquipPlaceByIndex(int index) => DogzConfig.PlaceAt(index);
    public static int GetDogzIndexByPlace(int place) => place - DogzConfig.FirstPlace;
    [Spare] public static int GetDogzIDByIndex(int gridIndex) => DogzConfig.BeastAt(gridIndex);

    public Dictionary<int, bool> GetDogzEquipPlaceStates(int dogzId) =>
        dogzEquipStateDict = Enumerable.Range(0, DogzConfig.Places).ToDictionary(static index => index, index => WornAt(dogzId, index) is not null);

    public int GetDogzEquipLimitByIndex(int dogzId, int index) => DogzConfig.Get(dogzId)?.LimitOf(index) ?? 0;

    /// <summary>Whether it is fine enough for its place on that beast.</summary>
    public bool IsReachPutlimit(int dogzId, int itemId) =>
        ItemConfig.Get(itemId) is not { } row || row.ItemColor >= GetDogzEquipLimitByIndex(dogzId, GetDogzIndexByPlace(row.EquipPlace));

    /// <summary>The same for the chosen beast; if not, the player reads what it asks for.</summary>
    [Spare] public bool CheckIsPutOn(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return false;
        if (IsReachPutlimit(presentSelectDogz, itemId)) return true;
        int index = GetDogzIndexByPlace(row.EquipPlace);
        Tip("DogzQualityAsk", GetDogzPartNameByIndex(index), GetItemColorName(GetDogzEquipLimitByIndex(presentSelectDogz, index)));
        return false;
    }

    public static string GetDogzPartNameByIndex(int index) => index is >= 0 and < DogzConfig.Places ? Language.Get($"DogzEquip{index + 1}") : "";
    public static string GetItemColorName(int itemColor) => itemColor switch
    {
        0 or 1 => Language.Get("DogzWhite"),
        2 => Language.Get("DogzBlue"),
        3 => Language.Get("DogzPurple"),
        4 => Language.Get("DogzOrange"),
        5 => Language.Get("DogzRed"),
        6 => Language.Get("DogzPink"),
        _ => "",
    };

    /// <summary>The stars of a gift in words; empty for none.</summary>
    public string GetStarLevelLabel(int starLevel) => m_StarLevelLabels.GetValueOrDefault(starLevel, "");

    public void SetSelectDogz(int id)
    {
        presentSelectDogz = id;
        Signals.RaiseEach(UpdateSelectDogzEvent);
    }

    public void OpenDogzFuncEvent(int functionOrder, int equipIndex) => Signals.RaiseEach(OpenFuncEvent, functionOrder, equipIndex);

    static void Tip(string key, params object[] words) => SysNotifyMgr.Instance.ShowTip(key, words);
    static void Send(GameNetPackBasic wish) => GameNetSystem.Instance.SendInfo(wish);

    /// <summary>The chosen beast puts on what lies there in the pack of its things.</summary>
    public void SendPutOnEquip(List<int>? indexlist)
    {
        if (indexlist is not { Count: > 0 } || Clocks.ExactReal < answersUntil) return;
        answersUntil = Clocks.ExactReal + Patience;
        GetDogzEquipPlaceStates(presentSelectDogz);
        Send(new CA5C0_tagCMDogzEquipItem { DogzID = (byte)presentSelectDogz, EquipIndexList = [.. indexlist.Select(static index => (byte)index)] });
    }

    /// <param name="equipPlace">0 for all of them.</param>
    public void SendPutOffEquip(int equipPlace)
    {
        int count = equipPlace == 0 ? CountWorn(presentSelectDogz) : 1;
        if (Packs.GetEmptyGridCount(PackType.DogzItem) < count) { Tip("DogzBagFull"); return; }
        GetDogzEquipPlaceStates(presentSelectDogz);
        Send(new CA5C1_tagCMDogzUnEquipItem { DogzID = (byte)presentSelectDogz, EquipPlace = (byte)equipPlace });
    }

    /// <summary>Whoever helps will no longer; the player is asked first.</summary>
    public void CheckPutOff(int equipPlace)
    {
        if (!TryGetAssistDogzState(presentSelectDogz)) SendPutOffEquip(equipPlace);
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("DogzFunc103"), isYes => { if (isYes) SendPutOffEquip(equipPlace); });
    }

    public void SendDogzEquipStrength(int index, List<int> indexlist, List<int> IndexUseCountList, int isDouble) => Send(new CA5C4_tagCMDogzEquipPlus
    {
        EquipIndex = (byte)index, IndexList = [.. indexlist.Select(static one => (byte)one)],
        IndexUseCountList = [.. IndexUseCountList.Select(static count => (uint)count)], IsDouble = (byte)isDouble,
    });
}
