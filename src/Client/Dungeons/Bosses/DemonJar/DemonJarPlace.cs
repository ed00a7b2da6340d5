using Vexal.UI;

/// <summary>Logs a demon jar fight when it ends.</summary>
[At(MapIds.JarHall)]
sealed class DemonJarPlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        base.Ended(result);
        DemonJarModel.Instance.NoteEnd(result);
    }
}
