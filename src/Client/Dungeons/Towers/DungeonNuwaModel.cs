using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The climb on whose floors one may begin: what each asks and gives. Floors count from 1, the lines of its dungeon from 0.</summary>
public class DungeonNuwaModel : Model
{
    public const int DATAMAPID = MapIds.StackedHouse;
    const int Best = 5;

    readonly Dictionary<int, List<Item>> floorRewardDict = [];

    /// <summary>How strong one must be for a floor.</summary>
    public Dictionary<int, int> floorFightPowerDict { get; private set; } = [];
    public int floorCount { get; private set; }

    public override void Init() => ParseConfig();

    void ParseConfig()
    {
        floorFightPowerDict = DungeonHelpBattleConfig.GetValues().Where(static row => row.DataMapID == MapIds.StackedHouse)
            .ToDictionary(static row => row.LineID + 1, static row => row.RobotFightPower);
        floorFightPowerDict[1] = 0;
        floorCount = floorFightPowerDict.Count;
        if (FuncConfigConfig.Get("WHFloorChoose")?.Numerical2 is not { Length: > 0 } json) return;
        foreach (var (floor, gifts) in RecordReading.Strict<Dictionary<int, int[][]?>>(json))
            if (gifts is not null) floorRewardDict[floor] = [.. gifts.Select(static gift => new Item(gift[0], gift[1]))];
    }

    public bool TryGetFloorReward(int floor, [NotNullWhen(true)] out List<Item>? items) => floorRewardDict.TryGetValue(floor, out items);

    /// <summary>The floor below has gifts, and this is none of them.</summary>
    public bool IsNewComparePreFloor(int floor, int itemId) =>
        TryGetFloorReward(floor - 1, out var below) && !below.Exists(gift => gift.id == itemId);

    /// <summary>The highest floor to which he may go at once.</summary>
    public int GetChallengeFloor()
    {
        int floor = 1;
        while (SatisfyChallengeFloor(floor + 1)) floor++;
        return floor;
    }

    /// <summary>Whether he is strong enough for it and has won the floor below as well as one can.</summary>
    public bool SatisfyChallengeFloor(int floor) => floor <= floorCount
        && (long)PlayerDatas.Instance.baseData.FightPoint >= floorFightPowerDict.GetValueOrDefault(floor)
        && (floor == 1 || DungeonModel.Instance.GetGrade(new(MapIds.StackedHouse, floor - 2)) == Best);
}
