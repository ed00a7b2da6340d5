namespace Vexal.UI;

/// <summary>Which operations run, and when.</summary>
public partial class OperationTimeHepler : Singleton<OperationTimeHepler>
{
    /// <summary>A week party or a festival is open or announced.</summary>
    [StandIn("Events/Operations")] public bool IsAnyFestival => false;
    [StandIn("Events/Operations")] public bool IsOpen(int operation) => false;
}
