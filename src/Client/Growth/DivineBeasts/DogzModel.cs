namespace Vexal.UI;

/// <summary>
/// The divine beasts with their equipment and assist state. Only a beast with equipment in every slot can assist the hero. Requests change
/// nothing here until the server answers.
/// </summary>
public partial class DogzModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Assisting = 1;

    /// <summary>Beast id → worn equipment, in the order in which it was put on.</summary>
    readonly Dictionary<int, List<ItemModel>> m_DogzEquipDict = [];
    /// <summary>True after login. Red points are only updated from then on.</summary>
    bool isServerPrepare;
    /// <summary>
    /// Seconds to wait for the server's answer before another equip request is sent. A repeated request would swap the new and old items back.
    /// </summary>
    const double AnswerTimeout = 2;
    double waitForAnswerUntil;

    [Tunable("DogzAssist", EntryIndex = 0)] public int DogzAssistDefaultCnt { get; private set; }
    [Tunable("DogzAssist", EntryIndex = 1)] public int DogzAssistMaxCnt { get; private set; }
    /// <summary>Item that pays for one more assist place.</summary>
    [Tunable("DogzAssist", 2)] public int AddAssistItem { get; private set; }
    [Tunable("DogzAssist", 3)] public List<int> AddAssistItemCnt { get; private set; } = [];
    [Tunable("DogzGrade")] string dogzScoreFormula { get; set; } = "";
    [Tunable("DogzGrade", 2)] Dictionary<int, string> m_StarLevelLabels { get; set; } = [];

    /// <summary>Assist places bought by the player, and the total number of places.</summary>
    public int addAssistCnt { get; private set; }
    public int curSumAssistNum => DogzAssistDefaultCnt + addAssistCnt;
    /// <summary>Beast id → 1 if it assists, 0 if not.</summary>
    public Dictionary<int, int> dogzAssistStateDict { get; } = [];
    /// <summary>Beast selected in the windows, or 0 for none.</summary>
    public int presentSelectDogz { get; set; }
    /// <summary>Slot index → whether it was filled when the last equip request was sent.</summary>
    public Dictionary<int, bool> dogzEquipStateDict { get; private set; } = [];

    public event Action? UpdateSelectDogzEvent, UpdateAssistDogzEvent, UpdateDogzPutRedEvent;
    /// <summary>Raised with the beast's id when its equipment changes.</summary>
    public event Action<int>? RefreshDogzEquipAct;
    /// <summary>Raised to open another tab of the window, with an item selected there.</summary>
    public event Action<int, int>? OpenFuncEvent;

    static PackModel Packs => PackModel.Instance;
    static GodBeastModel Enhancement => GodBeastModel.Instance;
    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.DivineBeasts);

    public override void Init()
    {
        TunableReader.Fill(this);
        SetDogzAndEquipPlaceRedKey();
        Packs.refrechPackEvent += UpdateDogzEquipInfo;
        Packs.refreshItemCountEvent += RefreshDogzEquipInfo;
        FuncOpen.Instance.OnFuncStateChangeEvent += UpdateDogzState;
    }

    /// <summary>
    /// Clears the data of the previous hero. The selected beast stays, because a reconnect also calls this while the window is open.
    /// </summary>
    public void OnBeforePlayerDataInitialize()
    {
        (isServerPrepare, addAssistCnt, dogzPutRedId) = (false, 0, 0);
        (SelectDogzItemQuality, SelectDogzItemStart) = (0, 0);
        m_DogzEquipDict.Clear();
        dogzAssistStateDict.Clear();
        dogzEquipStateDict = [];
        selectEquipPlacelist = [];
        waitForAnswerUntil = 0;
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        UpdateRedPoints();
    }

    /// <summary>The server has sent a whole pack.</summary>
    public void UpdateDogzEquipInfo(PackType pack)
    {
        if (pack != PackType.DogzEquip) return;
        m_DogzEquipDict.Clear();
        foreach (var item in Packs.GetSinglePack(pack)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>())
            GetWornList(DogzConfig.GetBeastByGrid(item.gridIndex)).Add(item);
        Signals.RaiseEach(RefreshDogzEquipAct, presentSelectDogz);
    }

    List<ItemModel> GetWornList(int beast) => m_DogzEquipDict.TryGetValue(beast, out var worn) ? worn : m_DogzEquipDict[beast] = [];

    /// <summary>One grid of a pack has changed.</summary>
    public void RefreshDogzEquipInfo(PackType pack, int index, int itemId)
    {
        if (pack == PackType.DogzEquip)
        {
            waitForAnswerUntil = 0;
            int beast = DogzConfig.GetBeastByGrid(index);
            var worn = GetWornList(beast);
            int wornIndex = worn.FindIndex(one => one.gridIndex == index);
            var newItem = Packs.GetItemByIndex(pack, index);
            if (wornIndex < 0 && newItem is not null) worn.Add(newItem);
            else if (wornIndex >= 0 && newItem is not null) worn[wornIndex] = newItem;
            else if (wornIndex >= 0) worn.RemoveAt(wornIndex);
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
    internal int CountEquipment(int dogzId) => GetDogzEquips(dogzId)?.Count ?? 0;
    /// <summary>Whether the beast has equipment in every slot and can assist.</summary>
    public bool IsFullyEquipped(int dogzId) => CountEquipment(dogzId) >= DogzConfig.SlotCount;

    /// <param name="equipPlace">Slot number, 101 to 105.</param>
    public bool TryGetDogzEquip(int dogzId, int equipPlace, out ItemModel? equipData) =>
        (equipData = GetDogzEquips(dogzId)?.Find(item => DogzConfig.GetEquipPlaceByGrid(item.gridIndex) == equipPlace)) is not null;
    internal ItemModel? GetEquipAt(int dogzId, int index) => TryGetDogzEquip(dogzId, GetDogzEquipPlaceByIndex(index), out var worn) ? worn : null;

    public static int GetDogzEquipPlaceByIndex(int index) => DogzConfig.GetEquipPlaceByGrid(index);
    public static int GetDogzIndexByPlace(int place) => place - DogzConfig.FirstEquipPlace;
    [PublicApi] public static int GetDogzIDByIndex(int gridIndex) => DogzConfig.GetBeastByGrid(gridIndex);

    public Dictionary<int, bool> GetDogzEquipPlaceStates(int dogzId) =>
        dogzEquipStateDict = Enumerable.Range(0, DogzConfig.SlotCount)
            .ToDictionary(static index => index, index => GetEquipAt(dogzId, index) is not null);

    public int GetDogzEquipLimitByIndex(int dogzId, int index) => DogzConfig.Get(dogzId)?.GetMinQuality(index) ?? 0;

    /// <summary>Returns whether the item's quality is high enough for its slot on this beast.</summary>
    public bool IsReachPutlimit(int dogzId, int itemId) =>
        ItemConfig.Get(itemId) is not { } row || row.ItemColor >= GetDogzEquipLimitByIndex(dogzId, GetDogzIndexByPlace(row.EquipPlace));

    /// <summary>Checks the item for the selected beast. If its quality is too low, a notice names the required quality.</summary>
    public bool CheckIsPutOn(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return false;
        if (IsReachPutlimit(presentSelectDogz, itemId)) return true;
        int index = GetDogzIndexByPlace(row.EquipPlace);
        Tip("DogzQualityAsk", GetDogzPartNameByIndex(index), GetItemColorName(GetDogzEquipLimitByIndex(presentSelectDogz, index)));
        return false;
    }

    public static string GetDogzPartNameByIndex(int index) => index is >= 0 and < DogzConfig.SlotCount ? Language.Get($"DogzEquip{index + 1}") : "";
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

    /// <summary>Text for the item's star level, or empty for none.</summary>
    public string GetStarLevelLabel(int starLevel) => m_StarLevelLabels.GetValueOrDefault(starLevel, "");

    public void SetSelectDogz(int id)
    {
        presentSelectDogz = id;
        Signals.RaiseEach(UpdateSelectDogzEvent);
    }

    public void OpenDogzFuncEvent(int functionOrder, int equipIndex) => Signals.RaiseEach(OpenFuncEvent, functionOrder, equipIndex);

    static void Tip(string key, params object[] words) => SysNotifyMgr.Instance.ShowTip(key, words);
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    /// <summary>Puts items on the selected beast. The list holds grid indexes in the pack of beast items.</summary>
    public void SendPutOnEquip(List<int>? indexlist)
    {
        if (indexlist is not { Count: > 0 } || Clocks.ExactReal < waitForAnswerUntil) return;
        waitForAnswerUntil = Clocks.ExactReal + AnswerTimeout;
        GetDogzEquipPlaceStates(presentSelectDogz);
        Send(new CA5C0_tagCMDogzEquipItem { DogzID = (byte)presentSelectDogz, EquipIndexList = [.. indexlist.Select(static index => (byte)index)] });
    }

    /// <param name="equipPlace">Slot number, or 0 for all slots.</param>
    public void SendPutOffEquip(int equipPlace)
    {
        int count = equipPlace == 0 ? CountEquipment(presentSelectDogz) : 1;
        if (Packs.GetEmptyGridCount(PackType.DogzItem) < count) { Tip("DogzBagFull"); return; }
        GetDogzEquipPlaceStates(presentSelectDogz);
        Send(new CA5C1_tagCMDogzUnEquipItem { DogzID = (byte)presentSelectDogz, EquipPlace = (byte)equipPlace });
    }

    /// <summary>Takes off equipment. If the beast assists, the player must confirm first, because the beast will be recalled.</summary>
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
