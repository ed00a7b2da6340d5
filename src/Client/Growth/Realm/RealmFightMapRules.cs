using Vexal.UI;

/// <summary>The realm boss dungeon. After a victory the boss's defeat is shown, and the player isn't sent out when the time is over.</summary>
[RulesForMap(MapIds.RealmFight)]
sealed class RealmFightMapRules : MapRules
{
    public override void OnEnded(DungeonResult result)
    {
        if (HasWon(result)) RealmBossShow.Open(Hero.realmLevel); else base.OnEnded(result);
    }

    public override void OnLeaveTimeOver() { if (!HasWon(Dungeons.dungeonResult)) Leave(); }
}
