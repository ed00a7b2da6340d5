public partial class PreFightMission
{
    [StandIn("the first fight of new players")] public void GeneralRefreshNpc(int type, int id, SoMap.RefreshNPC data) { }
    [StandIn("the first fight of new players")] public void GeneralCreateImpasse(int type, int id, SoMap.CreateImpasse data) => data.Carve();
}
