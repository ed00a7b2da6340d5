namespace Vexal.UI;

// Results of a sweep, tower by tower.
public partial class RuneTowerModel
{
    /// <summary>Rewards of one tower.</summary>
    public record struct TowerSweepResult(int towerId, int floorId, int essence, int magicEssence, Item[] items);

    /// <summary>The keys are tower ids.</summary>
    public struct TowerSweepResultJsonParser
    {
        public Dictionary<string, ServerItem[]> SDTowerItem;
        public Dictionary<string, int> SDTowerPoint, SDTowerYsog;
    }

    /// <summary>Results of the last sweep, from the lowest tower up.</summary>
    public readonly List<TowerSweepResult> towerSweepResults = [];

    /// <summary>Sorts by quality, the best first.</summary>
    public static int RuneCompare(Item item, Item other) =>
        (ItemConfig.Get(other.id)?.ItemColor ?? 0).CompareTo(ItemConfig.Get(item.id)?.ItemColor ?? 0);

    /// <summary>If the JSON names a tower that the hero hasn't reached, it is rejected and the old results stay.</summary>
    public void OnGetSweepResult(string json)
    {
        var answer = RecordReading.ReadStrict<TowerSweepResultJsonParser>(json);
        var results = new OrderedDictionary<int, TowerSweepResult>();
        foreach (int floor in sortedFloors.TakeWhile(floor => floor <= yesterdayPassFloor))
        {
            int tower = GetTowerId(floor);
            results[tower] = new(tower, tower == GetTowerId(yesterdayPassFloor) ? yesterdayPassFloor
                : GetFloorId(tower, GetFloorCount(tower)), 0, 0, []);
        }
        foreach (var (tower, items) in answer.SDTowerItem)
            ChangeResult(tower, result => result
                with { items = [.. items.Select(static item => new Item(item.ItemID, item.Count)).Order(Comparer<Item>.Create(RuneCompare))] });
        foreach (var (tower, essence) in answer.SDTowerPoint) ChangeResult(tower, result => result with { essence = essence });
        foreach (var (tower, essence) in answer.SDTowerYsog) ChangeResult(tower, result => result with { magicEssence = essence });
        towerSweepResults.Clear();
        towerSweepResults.AddRange(results.Values);
        WindowCenter.Instance.Open<RuneTowerSweepResultWin>();

        void ChangeResult(string tower, Func<TowerSweepResult, TowerSweepResult> update) =>
            results[Numbers.Read<int>(tower)] = update(results[Numbers.Read<int>(tower)]);
    }
}
