namespace Vexal.UI;

/// <summary>All that it has to say stands in its layout.</summary>
public class TimeLimitQuestWin : Window;

/// <summary>Hides something a while after this has come to the screen.</summary>
public class GuidanceShow : Component
{
    public TreeObject? obj;
    public float DisplayTime = 1;
    float datemTime;

    protected override void OnEnabled() => datemTime = 0;
    protected override void OnStep() { if ((datemTime += Clocks.Step) >= DisplayTime) obj?.Active = false; }
}
