namespace Vexal.UI;

/// <summary>Bosses that many fight for: those who leave mounts and pets, and those of guilds.</summary>
public class LootPreciousFrameWin : OneLevelWin
{
    const int Mounts = 1, Guilds = 3;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    /// <summary>Whoever comes without a wish sees those that are for everybody.</summary>
    protected override void OnPreOpen()
    {
        if (functionOrder is not (Mounts or Guilds)) functionOrder = Mounts;
        base.OnPreOpen();
    }
}
