/// <summary>When the hen gets up it is morning at last, and the mist goes.</summary>
[At(MapIds.HazyIncident)]
sealed class MorningPlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        if (HasWon(result)) WeatherTransform.BlowOver();
        base.Ended(result);
    }
}
