public static partial class SelectionManager
{
    [StandIn("marks under the feet")] public static void RequestJH(GActor? owner) { }
    [StandIn("marks under the feet")] public static void RequestJH_Red(GActor? owner) { }
    [StandIn("marks under the feet")] public static void RequestJH_Blue(GActor? owner) { }
    [StandIn("marks under the feet")] public static void ReleaseJH() { }
}
