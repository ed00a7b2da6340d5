namespace Vexal.UI;

/// <summary>Shows the names of statuses that the hero has just got: short lines that rise and fade out, several below each other.</summary>
public partial class StatusTipWin : Window
{
    /// <summary>Minimum distance between two lines.</summary>
    const float MinLineDistance = 32;

    /// <summary>Template of a line. New lines start at its position; it is never visible itself.</summary>
    TipController original;
    int displayCount = 4;
    float moveDuration = 0.35f;
    int space = 6;
    /// <summary>Skill type of the status that has its own banner.</summary>
    int m_SpecialBuffId;
    TreeObject m_ContainerSpecialBuff;
    PositionTween m_SpeicalBuffTween;
    UIAlphaTween m_SpecialBuffAlplaTween;

    float m_MoveSpeed, m_TopLimit, m_MoveTime;
    string tip = "";
    bool inited;
    readonly List<TipController> m_TipList = [], m_RemoveList = [];
    readonly Stack<TipController> m_FreeList = [];
    readonly List<string> cacheBuffTip = [];

    protected override void OnActived()
    {
        base.OnActived();
        if (inited) return;
        inited = true;
        float line = original.rectTransform.Size.Y + space;
        (m_MoveSpeed, m_TopLimit) = (line / moveDuration, original.rectTransform.Anchored.Y + line * displayCount);
        tip = Language.Get("bufftip");
        original.Owner.Active = false;
    }

    protected override void OnPreOpen()
    {
        StatusMgr.Instance.OnGainStatus += OnGainStatus;
        original.Owner.Active = m_ContainerSpecialBuff.Active = false;
        RecycleLines();
    }

    void RecycleLines()
    {
        foreach (var line in m_TipList)
        {
            line.Recyle();
            m_FreeList.Push(line);
        }
        m_TipList.Clear();
    }

    protected override void OnPreClose()
    {
        StatusMgr.Instance.OnGainStatus -= OnGainStatus;
        RecycleLines();
        while (m_FreeList.TryPop(out var line)) line.Owner.Destroy();
        cacheBuffTip.Clear();
    }

    void OnGainStatus(int skillId)
    {
        // Behind a full-screen window nobody could read the lines.
        if (SkillConfig.Get(skillId) is not { } row || WindowCenter.Instance.ExistAnyFullScreenOrMaskWin()) return;
        if (row.SkillTypeID == m_SpecialBuffId) DisplaySpecialTip(); else cacheBuffTip.Add(row.SkillName);
    }

    void DisplaySpecialTip()
    {
        At.MoveLast();
        m_SpeicalBuffTween.SetStartState();
        m_SpecialBuffAlplaTween.SetStartState();
        m_ContainerSpecialBuff.Active = true;
        m_SpeicalBuffTween.Play(() => m_SpecialBuffAlplaTween.Play(() => m_ContainerSpecialBuff.Active = false));
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        // A window that has just opened must not have the name of a status in front of it.
        if (m_TipList.Count + cacheBuffTip.Count > 0 && WindowCenter.Instance.ExistAnyFullScreenOrMaskWin())
        {
            cacheBuffTip.Clear();
            RecycleLines();
        }
        CacheBuffShow();
        if (m_TipList.Count > 0 || m_MoveTime > 0) TipUpdate(Clocks.Step);
    }

    /// <summary>Shows one new line per frame, the newest first.</summary>
    void CacheBuffShow()
    {
        if (cacheBuffTip.Count == 0) return;
        string name = cacheBuffTip[^1];
        cacheBuffTip.RemoveAt(cacheBuffTip.Count - 1);
        if (!m_FreeList.TryPop(out var line)) line = original.Owner.Copy(original.At.Parent)!.Get<TipController>()!;
        line.Init(FormatTip(name));
        line.rectTransform.Anchored = original.rectTransform.Anchored;
        m_TipList.Add(line);
        m_MoveTime += moveDuration;
        float lowest = line.rectTransform.Anchored.Y;
        for (int i = 0; i < m_TipList.Count; i++)
        {
            float minY = lowest + (m_TipList.Count - 1 - i) * MinLineDistance;
            var box = m_TipList[i].rectTransform;
            if (box.Anchored.Y < minY) box.Anchored = box.Anchored with { Y = minY };
        }
    }

    string FormatTip(string name)
    {
        try { return string.Format(tip, name); }
        catch (FormatException) { return name; }
    }

    void TipUpdate(float deltaTime)
    {
        bool isRising = m_MoveTime > 0;
        m_MoveTime = MathF.Max(0, m_MoveTime - deltaTime);
        foreach (var line in m_TipList)
        {
            var box = line.rectTransform;
            if (isRising) box.Anchored += new Vector2(0, m_MoveSpeed * deltaTime);
            if (isRising && box.Anchored.Y > original.rectTransform.Anchored.Y) line.Play();
            if (line.isFadeOut || box.Anchored.Y > m_TopLimit) m_RemoveList.Add(line);
        }
        foreach (var line in m_RemoveList)
        {
            line.Recyle();
            m_TipList.Remove(line);
            m_FreeList.Push(line);
        }
        m_RemoveList.Clear();
    }
}

/// <summary>One line of <see cref="StatusTipWin"/>.</summary>
public partial class TipController : Component
{
    Label text;
    UIAlphaTween alphaTween;

    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
    public bool isFadeOut { get; private set; }
    public bool isPlaying { get; private set; }

    public void Init(string content)
    {
        Owner.Active = Enabled = true;
        text.Text = content;
        isFadeOut = isPlaying = false;
        alphaTween.SetStartState();
    }

    public void Play()
    {
        if (isPlaying) return;
        isPlaying = true;
        alphaTween.Play(() => isFadeOut = true);
    }

    public void Recyle()
    {
        alphaTween.SetStartState();
        Owner.Active = false;
    }

    [PublicApi] public void DoMove(Vector2 delta) => text.Owner.GetOrAdd<UIRect>().Anchored += delta;
}
