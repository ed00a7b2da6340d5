/// <summary>The scripted first fight of a new player.</summary>
public partial class PreFightMission : Singleton<PreFightMission>
{
    [StandIn("the first fight")] public bool IsFinished() => true;
    /// <summary>Its steps follow the first quests.</summary>
    [StandIn("the first fight")] public void HandleUpdatePackage(H0827_tagMissionDesc mission) { }
}
