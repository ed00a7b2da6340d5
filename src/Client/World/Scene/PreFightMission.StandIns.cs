public partial class PreFightMission
{
    /// <summary>The guide that must not begin by itself while the first fight runs.</summary>
    [StandIn("the first fight of new players")] public int SpecialGuideId => -1;
    [StandIn("the first fight of new players")] public void GeneralRefreshNpc(int type, int id, SoMap.RefreshNPC data) { }
    [StandIn("the first fight of new players")] public void GeneralCreateImpasse(int type, int id, SoMap.CreateImpasse data) => data.Carve();

    /// <summary>A treasure's skill is on show, and nobody minds blows.</summary>
    [StandIn("the first fight of new players")] public static bool faBaoSkillShow { get; set; }
    [StandIn("the first fight of new players")] public void CreateSmallBoss(Vector3 around) { }
}
