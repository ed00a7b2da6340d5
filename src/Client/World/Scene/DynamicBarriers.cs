/// <summary>Barriers that open and close while a dungeon is played.</summary>
public partial class DTCA713_tagMCDynamicBarrierState : DtcBasic
{
    public static void Clear() { }
}
