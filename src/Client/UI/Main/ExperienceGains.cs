namespace Vexal.UI;

/// <summary>Texts about gains that float up beside the chat, one after another, so that they don't cover each other.</summary>
public abstract class FloatingGains : Component
{
    const int MaxQueued = 10;
    const float VisibleSeconds = 1.2f, RiseHeight = 46, TextHeight = 18;
    /// <summary>In this time a text rises by its own height.</summary>
    const float SecondsBetween = VisibleSeconds * TextHeight / RiseHeight;

    Label[] m_Texts = [];
    readonly List<(Label Text, double Since)> visibleTexts = [];
    float nextTextTime;

    protected abstract Queue<string> QueuedGains { get; }

    protected static void AddExperience(Queue<string> queue, long gained) =>
        Add(queue, Language.Get("ExperienceGet_Text", UIHelper.ReplaceLargeNum((ulong)Math.Max(0, gained))));

    protected static void Add(Queue<string> queue, string gain)
    {
        if (queue.Count >= MaxQueued) queue.Dequeue();
        queue.Enqueue(gain);
    }

    protected override void OnLateStep()
    {
        if (QueuedGains.Count == 0 && visibleTexts.Count == 0) return;
        if (QueuedGains.Count > 0 && Clocks.Game >= nextTextTime
            && Array.Find(m_Texts, text => !visibleTexts.Exists(one => one.Text == text)) is { } freeLabel)
        {
            freeLabel.Text = QueuedGains.Dequeue();
            visibleTexts.Add((freeLabel, Clocks.ExactGame));
            nextTextTime = Clocks.Game + SecondsBetween;
        }
        for (int i = visibleTexts.Count - 1; i >= 0; i--)
        {
            var (text, since) = visibleTexts[i];
            float share = (float)(Clocks.ExactGame - since) / VisibleSeconds;
            text.Rect.Anchored = text.Rect.Anchored with { Y = share * RiseHeight };
            text.Colour = text.Colour.WithAlpha(share < 1 ? MathF.Min(1, 2 - 2 * share) : 0);
            if (share >= 1) visibleTexts.RemoveAt(i);
        }
    }
}

/// <summary>Shows experience gained by the hero.</summary>
public partial class ExperienceGetBehaviour : FloatingGains
{
    /// <summary>Source id of experience from explorations. It isn't shown here, because their own window shows it.</summary>
    const int ExplorationSource = 9;
    static readonly Queue<string> queuedGains = [];

    protected override Queue<string> QueuedGains => queuedGains;

    public static void Init() => PlayerMainDate.Event_Experience += static (source, hundredMillions, units) =>
    {
        if (source == ExplorationSource && WindowCenter.Instance.IsOpen("ActivityPlaceWin")) return;
        AddExperience(queuedGains, hundredMillions * 100_000_000L + units);
    };
}

/// <summary>Shows experience found during an exploration, while its window is open.</summary>
public class ExperienceHYXL : FloatingGains
{
    readonly Queue<string> queuedGains = [];

    protected override Queue<string> QueuedGains => queuedGains;

    public void Begin(long experience) => AddExperience(queuedGains, experience);
}

/// <summary>Shows skill points gained by the hero.</summary>
public partial class SpGetBehaviour : FloatingGains
{
    static readonly Queue<string> queuedGains = [];

    protected override Queue<string> QueuedGains => queuedGains;

    public static void Init() => PlayerDatas.Instance.spNewGetEvent += static gain => Add(queuedGains, Language.Get("SpGet_Text", gain));
}

/// <summary>The window in which gains float up. It is open in every map.</summary>
public partial class ExperienceGetWin : Window;
