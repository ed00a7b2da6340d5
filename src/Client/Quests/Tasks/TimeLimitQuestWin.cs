namespace Vexal.UI;

/// <summary>Explains that some quests have a time limit. The text is part of the layout.</summary>
public class TimeLimitQuestWin : Window;

/// <summary>Hides an object some seconds after this component is enabled.</summary>
[PublicApi] public class GuidanceShow : Component
{
    public TreeObject? obj;
    public float DisplayTime = 1;
    float datemTime;

    protected override void OnEnabled() => datemTime = 0;
    protected override void OnStep() { if ((datemTime += Clocks.Step) >= DisplayTime) obj?.Active = false; }
}
