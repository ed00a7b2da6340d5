/// <summary>Rules of the fog event's dungeon: after a victory the fog disappears.</summary>
[At(MapIds.HazyIncident)]
sealed class HazyIncidentPlace : PlaceRules
{
    public override void OnEnded(DungeonResult result)
    {
        if (HasWon(result)) WeatherTransform.ClearWeather();
        base.OnEnded(result);
    }
}
