using Vexal.UI;

/// <summary>What a jar has brought is written down in its log.</summary>
[At(MapIds.JarHall)]
sealed class JarPlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        base.Ended(result);
        DemonJarModel.Instance.NoteEnd(result);
    }
}
