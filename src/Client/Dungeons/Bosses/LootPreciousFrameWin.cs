namespace Vexal.UI;

/// <summary>Frame of the boss events that many players fight together, with a tab for mount and pet bosses and one for alliance bosses.</summary>
public class LootPreciousFrameWin : OneLevelWin
{
    const int Mounts = 1, Guilds = 3;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    /// <summary>Opens the mount and pet bosses unless the caller asks for another tab.</summary>
    protected override void OnPreOpen()
    {
        if (functionOrder is not (Mounts or Guilds)) functionOrder = Mounts;
        base.OnPreOpen();
    }
}
