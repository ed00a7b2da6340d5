namespace Vexal.UI;

/// <summary>Texts about gains that float up beside the chat, one after another, so that they don't cover each other.</summary>
public abstract class FloatingGains : Component
{
    const int Most = 10;
    const float Between = 0.2f, Lasts = 1.2f, Way = 46;

    Label[] m_Texts = [];
    readonly List<(Label Text, float Since)> rising = [];
    float next;

    protected abstract Queue<string> Waiting { get; }

    protected static void AddExperience(Queue<string> waiting, long gained) =>
        Add(waiting, Language.Get("ExperienceGet_Text", UIHelper.ReplaceLargeNum((ulong)Math.Max(0, gained))));

    protected static void Add(Queue<string> waiting, string gain)
    {
        if (waiting.Count >= Most) waiting.Dequeue();
        waiting.Enqueue(gain);
    }

    protected override void OnLateStep()
    {
        if (Waiting.Count == 0 && rising.Count == 0) return;
        if (Waiting.Count > 0 && Clocks.Game >= next && Array.Find(m_Texts, text => !rising.Exists(one => one.Text == text)) is { } free)
        {
            free.Text = Waiting.Dequeue();
            rising.Add((free, Clocks.Game));
            next = Clocks.Game + Between;
        }
        for (int i = rising.Count - 1; i >= 0; i--)
        {
            var (text, since) = rising[i];
            float share = (Clocks.Game - since) / Lasts;
            text.Box.Anchored = text.Box.Anchored with { Y = share * Way };
            text.Colour = text.Colour.WithAlpha(share < 1 ? MathF.Min(1, 2 - 2 * share) : 0);
            if (share >= 1) rising.RemoveAt(i);
        }
    }
}

/// <summary>Shows experience gained by the hero.</summary>
public partial class ExperienceGetBehaviour : FloatingGains
{
    /// <summary>Source id of experience from explorations. It isn't shown here, because their own window shows it.</summary>
    const int ActivityPlace = 9;
    static readonly Queue<string> waiting = [];

    protected override Queue<string> Waiting => waiting;

    public static void Init() => PlayerMainDate.Event_Experience += static (source, billions, units) =>
    {
        if (source == ActivityPlace && WindowCenter.Instance.IsOpen("ActivityPlaceWin")) return;
        AddExperience(waiting, billions * 100_000_000L + units);
    };
}

/// <summary>Shows experience found during an exploration, while its window is open.</summary>
public class ExperienceHYXL : FloatingGains
{
    readonly Queue<string> waiting = [];

    protected override Queue<string> Waiting => waiting;

    public void Begin(long experience) => AddExperience(waiting, experience);
}

/// <summary>Shows skill points gained by the hero.</summary>
public partial class SpGetBehaviour : FloatingGains
{
    static readonly Queue<string> waiting = [];

    protected override Queue<string> Waiting => waiting;

    public static void Init() => PlayerDatas.Instance.spNewGetEvent += static gain => Add(waiting, Language.Get("SpGet_Text", gain));
}

/// <summary>The window in which gains float up. It is open in every map.</summary>
public partial class ExperienceGetWin : Window;
