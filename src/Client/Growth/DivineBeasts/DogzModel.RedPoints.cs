namespace Vexal.UI;

// What to do next: make room for one more, let a whole beast help, or give one what it lacks. One of the last two at a time.
public partial class DogzModel
{
    const int MAINDOGZ_REDKEY = 112, DOGZFUNC_REDKEY = 11201, FirstBeast = 1120101;
    const int ADDASSISTDOGZ_REDKEY = 1120100002;

    readonly Redpoint mainDogzRedpoint = new(MainRedDot.RedPoint_key, MAINDOGZ_REDKEY), dogzFuncRedpoint = new(MAINDOGZ_REDKEY, DOGZFUNC_REDKEY);
    readonly Redpoint addAssistDogzRedpoint = new(DOGZFUNC_REDKEY, ADDASSISTDOGZ_REDKEY);
    /// <summary>In the order of the table; every walk over all beasts goes through these.</summary>
    readonly OrderedDictionary<int, Redpoint> singleDogzRedDict = [];
    readonly Dictionary<int, Redpoint> dogzAssistRedDict = [];
    readonly Dictionary<int, Redpoint[]> dogzEquipPlaceRedDict = [];

    /// <summary>The beast that lacks a gift which lies in the pack; 0 for none.</summary>
    public int dogzPutRedId { get; set; }
    internal bool WantsBeasts => dogzFuncRedpoint.state != RedPointState.None;

    void SetDogzAndEquipPlaceRedKey()
    {
        foreach (var (at, row) in DogzConfig.GetValues().Index())
        {
            int own = FirstBeast + at;
            singleDogzRedDict[row.ID] = new(DOGZFUNC_REDKEY, own);
            dogzAssistRedDict[row.ID] = new(own, own * 100 + at + 1);
            dogzEquipPlaceRedDict[row.ID] = [.. (row.EquipPlaceColorList ?? []).Select((_, place) => new Redpoint(own, own * 10 + place))];
        }
    }

    public Redpoint? GetSingleDogzRedpointById(int dogzId) => singleDogzRedDict.GetValueOrDefault(dogzId);
    public Redpoint? GetDogzAssistRedpointById(int dogzId) => dogzAssistRedDict.GetValueOrDefault(dogzId);
    public Redpoint? GetDogzEquipPlaceRedpointById(int dogzId, int index) => dogzEquipPlaceRedDict.GetValueOrDefault(dogzId)?.ElementAtOrDefault(index);

    void UpdateRedPoints()
    {
        UpdateDogzAssistRed();
        UpdateDogzEquipPlaceRed();
        UpdateAssistNumRed();
    }

    public void UpdateAssistNumRed() { if (IsOpen) addAssistDogzRedpoint.Lit = CheckIsAddAssistNum() && !IsAddMaxAssist(); }

    /// <summary>Who is better than the first of those who help; everybody while nobody does.</summary>
    IEnumerable<int> Later => singleDogzRedDict.Keys.Where(beast => !TryGetAssistDogzState(beast) && beast > GetMinAssistDogzId());

    /// <summary>Into a free place the best that is whole; else the next one that could take somebody's place.</summary>
    public void UpdateDogzAssistRed()
    {
        if (!IsOpen) return;
        var whole = Later.Where(IsWhole);
        int next = HasFreePlace ? whole.DefaultIfEmpty().Max() : whole.FirstOrDefault();
        foreach (var (beast, point) in dogzAssistRedDict) point.Lit = beast == next;
    }

    /// <summary>Whoever is better than those who help, and after them the others from the best down.</summary>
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
        // To let somebody help who is whole comes first.
        if (dogzAssistRedDict.Values.All(static point => point.state == RedPointState.None)) (dogzPutRedId, place) = HasFreePlace ? NearlyWhole() : SoonWhole();
        foreach (var (beast, points) in dogzEquipPlaceRedDict)
            for (int i = 0; i < points.Length; i++) points[i].Lit = beast == dogzPutRedId && i == place;
        Signals.RaiseEach(UpdateDogzPutRedEvent);
    }

    IEnumerable<int> EmptyPlaces(int beast) => Enumerable.Range(0, DogzConfig.Places).Where(index => WornAt(beast, index) is null);

    /// <summary>Whoever lacks least gets the first gift that there is for it.</summary>
    (int Beast, int Place) NearlyWhole()
    {
        if (GetDogzIdByOrder().Where(beast => !IsWhole(beast)).OrderByDescending(CountWorn).FirstOrDefault() is not (> 0 and var beast)) return (0, -1);
        int place = EmptyPlaces(beast).Where(index => Candidates(beast, index).Any()).FirstOrDefault(-1);
        return place < 0 ? (0, -1) : (beast, place);
    }

    /// <summary>While nobody has room, only somebody who could become whole at once is worth it.</summary>
    (int Beast, int Place) SoonWhole()
    {
        int beast = Later.FirstOrDefault(one => !IsWhole(one) && EmptyPlaces(one).All(index => Candidates(one, index).Any()));
        return beast == 0 ? (0, -1) : (beast, EmptyPlaces(beast).First());
    }

    /// <summary>With whom the window opens: who needs the player, else the best of those who help.</summary>
    public void SetDefaultSelectDogz()
    {
        presentSelectDogz = singleDogzRedDict.Keys.FirstOrDefault();
        if (!WantsBeasts) presentSelectDogz = Math.Max(presentSelectDogz, dogzAssistStateDict.Where(static one => one.Value != 0).Select(static one => one.Key).DefaultIfEmpty().Max());
        else if (singleDogzRedDict.FirstOrDefault(static one => one.Value.state != RedPointState.None).Key is > 0 and var needs) presentSelectDogz = needs;
    }
}
