/// <summary>After the victory in this dungeon the fog disappears.</summary>
[At(MapIds.HazyIncident)]
sealed class HazyIncidentPlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        if (HasWon(result)) WeatherTransform.BlowOver();
        base.Ended(result);
    }
}
