/// <summary>Rules of the fog event's dungeon: after a victory the fog disappears.</summary>
[RulesForMap(MapIds.HazyIncident)]
sealed class HazyIncidentMapRules : MapRules
{
    public override void OnEnded(DungeonResult result)
    {
        if (HasWon(result)) WeatherTransform.ClearWeather();
        base.OnEnded(result);
    }
}
