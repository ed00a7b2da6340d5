namespace Vexal.UI;

// Red points for buying an assist place, for letting a fully equipped beast assist, and for filling an empty slot. Only one of the last two is
// lit at a time.
public partial class DogzModel
{
    const int MAINDOGZ_REDKEY = 112, DOGZFUNC_REDKEY = 11201, FirstBeastRedpointId = 1120101;
    const int ADDASSISTDOGZ_REDKEY = 1120100002;

    readonly Redpoint mainDogzRedpoint = new(MainRedDot.RedPoint_key, MAINDOGZ_REDKEY), dogzFuncRedpoint = new(MAINDOGZ_REDKEY, DOGZFUNC_REDKEY);
    readonly Redpoint addAssistDogzRedpoint = new(DOGZFUNC_REDKEY, ADDASSISTDOGZ_REDKEY);
    /// <summary>Beast id → red point, in table order. Methods that go through all beasts use these keys.</summary>
    readonly OrderedDictionary<int, Redpoint> singleDogzRedDict = [];
    readonly Dictionary<int, Redpoint> dogzAssistRedDict = [];
    readonly Dictionary<int, Redpoint[]> dogzEquipPlaceRedDict = [];

    /// <summary>Beast with an empty slot for which the pack holds a suitable item, or 0 for none.</summary>
    public int dogzPutRedId { get; set; }
    internal bool HasRedPoint => dogzFuncRedpoint.state != RedPointState.None;

    void SetDogzAndEquipPlaceRedKey()
    {
        foreach (var (index, row) in DogzConfig.GetValues().Index())
        {
            int redpointId = FirstBeastRedpointId + index;
            singleDogzRedDict[row.ID] = new(DOGZFUNC_REDKEY, redpointId);
            dogzAssistRedDict[row.ID] = new(redpointId, redpointId * 100 + index + 1);
            dogzEquipPlaceRedDict[row.ID] =
                [.. (row.EquipPlaceColorList ?? []).Select((_, place) => new Redpoint(redpointId, redpointId * 10 + place))];
        }
    }

    public Redpoint? GetSingleDogzRedpointById(int dogzId) => singleDogzRedDict.GetValueOrDefault(dogzId);
    public Redpoint? GetDogzAssistRedpointById(int dogzId) => dogzAssistRedDict.GetValueOrDefault(dogzId);
    public Redpoint? GetDogzEquipPlaceRedpointById(int dogzId, int index) =>
        dogzEquipPlaceRedDict.GetValueOrDefault(dogzId)?.ElementAtOrDefault(index);

    void UpdateRedPoints()
    {
        UpdateDogzAssistRed();
        UpdateDogzEquipPlaceRed();
        UpdateAssistNumRed();
    }

    public void UpdateAssistNumRed() { if (IsOpen) addAssistDogzRedpoint.IsOn = CheckIsAddAssistNum() && !IsAddMaxAssist(); }

    /// <summary>
    /// Beasts that don't assist and have a higher id than the first assisting beast. Higher ids are stronger. All beasts if none assists.
    /// </summary>
    IEnumerable<int> StrongerBeasts => singleDogzRedDict.Keys.Where(beast => !TryGetAssistDogzState(beast) && beast > GetMinAssistDogzId());

    /// <summary>
    /// Lights the point of a fully equipped beast: the strongest one if there is a free place, otherwise the next one that could replace an
    /// assisting beast.
    /// </summary>
    public void UpdateDogzAssistRed()
    {
        if (!IsOpen) return;
        var fullyEquipped = StrongerBeasts.Where(IsFullyEquipped);
        int next = HasFreeAssistPlace ? fullyEquipped.DefaultIfEmpty().Max() : fullyEquipped.FirstOrDefault();
        foreach (var (beast, point) in dogzAssistRedDict) point.IsOn = beast == next;
    }

    /// <summary>Beasts stronger than the first assisting one, then the others from the strongest down.</summary>
    public List<int> GetDogzIdByOrder()
    {
        int first = GetMinAssistDogzId();
        if (first == 0) return [.. singleDogzRedDict.Keys];
        return [.. singleDogzRedDict.Keys.Where(beast => beast > first), .. singleDogzRedDict.Keys.Reverse().Where(beast => beast <= first)];
    }

    public void UpdateDogzEquipPlaceRed()
    {
        dogzPutRedId = 0;
        if (!IsOpen) return;
        int place = -1;
        // Letting a fully equipped beast assist takes priority over filling slots.
        if (dogzAssistRedDict.Values.All(static point => point.state == RedPointState.None))
            (dogzPutRedId, place) = HasFreeAssistPlace ? FindSlotToFill() : FindCompletableBeast();
        foreach (var (beast, points) in dogzEquipPlaceRedDict)
            for (int i = 0; i < points.Length; i++) points[i].IsOn = beast == dogzPutRedId && i == place;
        Signals.RaiseEach(UpdateDogzPutRedEvent);
    }

    IEnumerable<int> FindEmptySlots(int beast) => Enumerable.Range(0, DogzConfig.SlotCount).Where(index => GetEquipAt(beast, index) is null);

    /// <summary>Finds the beast with the fewest empty slots, and its first slot for which the pack holds an item.</summary>
    (int Beast, int Place) FindSlotToFill()
    {
        if (GetDogzIdByOrder().Where(beast => !IsFullyEquipped(beast)).OrderByDescending(CountEquipment).FirstOrDefault() is not (> 0 and var beast))
            return (0, -1);
        int place = FindEmptySlots(beast).Where(index => FindCandidates(beast, index).Any()).FirstOrDefault(-1);
        return place < 0 ? (0, -1) : (beast, place);
    }

    /// <summary>When all assist places are taken, only suggests a stronger beast whose empty slots can all be filled from the pack.</summary>
    (int Beast, int Place) FindCompletableBeast()
    {
        int beast = StrongerBeasts.FirstOrDefault(one => !IsFullyEquipped(one) && FindEmptySlots(one).All(index => FindCandidates(one, index).Any()));
        return beast == 0 ? (0, -1) : (beast, FindEmptySlots(beast).First());
    }

    /// <summary>Selects the first beast with a red point. If there is none, selects the strongest assisting beast.</summary>
    public void SetDefaultSelectDogz()
    {
        presentSelectDogz = singleDogzRedDict.Keys.FirstOrDefault();
        if (!HasRedPoint) presentSelectDogz =
            Math.Max(presentSelectDogz, dogzAssistStateDict.Where(static one => one.Value != 0).Select(static one => one.Key).DefaultIfEmpty().Max());
        else if (singleDogzRedDict.FirstOrDefault(static one => one.Value.state != RedPointState.None).Key is > 0 and var beastWithRedpoint)
            presentSelectDogz = beastWithRedpoint;
    }
}
