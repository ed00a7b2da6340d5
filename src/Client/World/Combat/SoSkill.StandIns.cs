public enum E_HitTestType { Sector, Rect }

public partial class SoSkill
{
    [StandIn("the data of skills")] public E_HitTestType hitTestType;
    [StandIn("the data of skills")] public int chkRange;
    [StandIn("the data of skills")] public float chkDistance;
    [StandIn("the data of skills")] public bool forceMove;
}
