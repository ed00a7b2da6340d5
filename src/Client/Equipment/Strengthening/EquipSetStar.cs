using Vexal.UI;

/// <summary>The stars of a set's slots, with their red dots.</summary>
public class EquipSetStar
{
    public const int RootRedpointId = 1720000, RedpointsPerSet = 100;

    public readonly int level;
    public readonly Redpoint redpoint;
    readonly Dictionary<int, int> equipStars = [];
    readonly Dictionary<int, Redpoint> equipStarPoints = [];

    public EquipSetStar(int level)
    {
        this.level = level;
        redpoint = new(RootRedpointId, RootRedpointId + level * RedpointsPerSet);
        foreach (int place in EquipModel.realmEquipTypes) equipStarPoints[place] = new(redpoint.id, redpoint.id + place);
    }

    public void ResetStarLevel() { foreach (int place in EquipModel.realmEquipTypes) equipStars[place] = 0; }
    public int GetTotalStarLevel() => equipStars.Values.Sum();
    public void UpdateEquipStarLevel(int place, int star) => equipStars[place] = star;
    public int GetEquipStarLevel(int place) => equipStars.GetValueOrDefault(place);
    [PublicApi] public int GetEquipCountWhichStarLevelLq(int standard) => equipStars.Values.Count(star => star >= standard);
    public void UpdateRedpoint(int place, RedPointState state) { if (equipStarPoints.TryGetValue(place, out var point)) point.state = state; }
    public RedPointState GetRedpointState(int place) => equipStarPoints.TryGetValue(place, out var point) ? point.state : RedPointState.None;
}
