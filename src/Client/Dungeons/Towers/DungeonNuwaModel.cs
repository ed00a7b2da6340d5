using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// The tower whose start floor the player can choose: conditions and rewards of each floor. Floors count from 1, the lines of the dungeon from 0.
/// </summary>
public class DungeonNuwaModel : Model
{
    public const int DATAMAPID = MapIds.NuwaTower;
    const int BestGrade = 5;

    readonly Dictionary<int, List<Item>> floorRewardDict = [];

    /// <summary>Recommended power for each floor.</summary>
    public Dictionary<int, int> floorFightPowerDict { get; private set; } = [];
    public int floorCount { get; private set; }

    public override void Init() => ParseConfig();

    void ParseConfig()
    {
        floorFightPowerDict = DungeonHelpBattleConfig.GetValues().Where(static row => row.DataMapID == MapIds.NuwaTower)
            .ToDictionary(static row => row.LineID + 1, static row => row.RobotFightPower);
        floorFightPowerDict[1] = 0;
        floorCount = floorFightPowerDict.Count;
        if (FuncConfigConfig.Get("WHFloorChoose")?.Numerical2 is not { Length: > 0 } json) return;
        foreach (var (floor, gifts) in RecordReading.ReadStrict<Dictionary<int, int[][]?>>(json))
            if (gifts is not null) floorRewardDict[floor] = [.. gifts.Select(static gift => new Item(gift[0], gift[1]))];
    }

    public bool TryGetFloorReward(int floor, [NotNullWhen(true)] out List<Item>? items) => floorRewardDict.TryGetValue(floor, out items);

    /// <summary>True if the floor below doesn't give this item.</summary>
    public bool IsNewComparePreFloor(int floor, int itemId) =>
        TryGetFloorReward(floor - 1, out var floorBelow) && !floorBelow.Exists(gift => gift.id == itemId);

    /// <summary>The highest floor on which the hero can start.</summary>
    public int GetChallengeFloor()
    {
        int floor = 1;
        while (SatisfyChallengeFloor(floor + 1)) floor++;
        return floor;
    }

    /// <summary>True if the hero has enough power and has won the floor below with the best grade.</summary>
    public bool SatisfyChallengeFloor(int floor) => floor <= floorCount
        && (long)PlayerDatas.Instance.baseData.FightPoint >= floorFightPowerDict.GetValueOrDefault(floor)
        && (floor == 1 || DungeonModel.Instance.GetGrade(new(MapIds.NuwaTower, floor - 2)) == BestGrade);
}
