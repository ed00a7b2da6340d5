namespace Vexal.UI;

/// <summary>Great beasts that wait for one hero alone.</summary>
public partial class PersonalBossModel : Model
{
    [StandIn("Dungeons/Bosses/Personal")] public void RequestGotoDungeon() { }
    [StandIn("Dungeons/Bosses/Personal")] public void UpdateRedpoint() { }
    /// <summary>Who waits on that line; 0 for nobody.</summary>
    public int GetBossNpcId(int lineId) => PersonalBossConfig.GetValues().Find(row => row.lineId == lineId)?.NPCID ?? 0;
}
