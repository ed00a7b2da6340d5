namespace Vexal.UI;

/// <summary>Shows numbers that rise one after the other.</summary>
public partial class BuffDigitalDisplayWin : Window
{
    const int queueMax = 10;
    const long TestValue = 500;

    UIRect DigitalDisplay;
    PressButton _button;
    float interval = 0.2f, nextShowTime;
    readonly Queue<long> experienceQueue = [];

    protected override void AddListeners() => _button.AddListener(() => OnGetNewExperience(TestValue));
    protected override void OnPreClose() => DigitalDisplayBuffPool.RecycleAll();

    /// <summary>Adds a number to the queue. If the queue is full, the oldest number is removed.</summary>
    public void OnGetNewExperience(long NUmber)
    {
        if (experienceQueue.Count >= queueMax) experienceQueue.Dequeue();
        experienceQueue.Enqueue(NUmber);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Clocks.Game <= nextShowTime || !experienceQueue.TryDequeue(out long number) || DigitalDisplayBuffPool.Require() is not { } text) return;
        text.Owner.Active = true;
        text.At.SetParentEx(DigitalDisplay.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        text.Begin(number);
        nextShowTime = Clocks.Game + interval;
    }
}

/// <summary>One rising number.</summary>
public partial class DigitalDisplayBuff : Component
{
    ScreenMoveTo m_MoveTo;
    UIAlphaTween m_AlphaTween;
    Label Txt_Content;

    public void Begin(long number)
    {
        Txt_Content.Text = $"{number}";
        m_MoveTo.Begin(OnFloatEnd, true);
        m_AlphaTween.SetStartState();
        m_AlphaTween.Play();
    }

    void OnFloatEnd() => DigitalDisplayBuffPool.Recycle(Owner);
}

/// <summary>Pool of the rising numbers.</summary>
public static class DigitalDisplayBuffPool
{
    const string Template = nameof(DigitalDisplayBuff);
    static readonly List<TreeObject> inUse = [];

    public static DigitalDisplayBuff? Require()
    {
        if (GameObjectPoolManager.Instance.RequestGameObject(UILoader.LoadPrefab(Template)) is not { } made) return null;
        inUse.Add(made);
        return made.Get<DigitalDisplayBuff>();
    }

    public static void Recycle(TreeObject text)
    {
        if (!inUse.Remove(text) || text.IsDestroyed) return;
        text.At.SetParent(null, false);
        text.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(UILoader.LoadPrefab(Template), text);
    }

    public static void RecycleAll() { while (inUse.Count > 0) Recycle(inUse[^1]); }
}
