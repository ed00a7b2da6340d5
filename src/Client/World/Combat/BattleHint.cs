/// <summary>Banners of the battlefield: who rules it, and how many fell in a row.</summary>
public partial class BattleHint : Singleton<BattleHint>
{
    [StandIn("hints in battles")] public void ReceiveEvenKill(string template, IReadOnlyList<object?> arguments) { }
    [StandIn("hints in battles")] public void OnStageLoadFinish() { }
    /// <summary>The mission's news may change what the banner advises.</summary>
    [StandIn("hints in battles")] public void UpdateDungeonHelp() { }
}
