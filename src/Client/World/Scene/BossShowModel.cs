/// <summary>The entrance of a boss: camera, name and words, with the interface away.</summary>
public partial class BossShowModel : Singleton<BossShowModel>
{
    /// <summary>Some entrances belong to a step of a quest.</summary>
    [StandIn("the entrance of great beasts")] public void ReceivePackage(H0827_tagMissionDesc mission) { }
    /// <summary>Others begin when a boss comes into view.</summary>
    [StandIn("the entrance of great beasts")] public void OnNpcAppear(int npcId) { }
}
