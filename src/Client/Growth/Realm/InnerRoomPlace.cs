using Vexal.UI;

/// <summary>Whoever has stood in the hero's way to the next realm falls once more for all to see; nobody is hurried out after that.</summary>
[At(MapIds.RealmFight)]
sealed class InnerRoomPlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        if (HasWon(result)) RealmBossShow.Open(Hero.realmLevel); else base.Ended(result);
    }

    public override void TimeIsOver() { if (!HasWon(Dungeons.dungeonResult)) Leave(); }
}
