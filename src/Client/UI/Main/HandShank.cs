namespace Vexal.UI;

/// <summary>The stick under the left thumb: its direction is what "Horizontal" and "Vertical" say.</summary>
public partial class HandShank : Component
{
    public enum Mode { OnlyDirection, SpeedAndDirection }
    public enum HandShankState { Active, UnActive }

    public HandShankState state { get; private set; } = HandShankState.UnActive;
}
