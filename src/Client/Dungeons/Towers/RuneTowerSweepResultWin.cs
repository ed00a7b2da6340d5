using System.Collections;

namespace Vexal.UI;

/// <summary>Results of a rune tower sweep: first each tower, then the sum.</summary>
public class RuneTowerSweepResultWin : Window
{
    const float RowScrollSeconds = 0.7f, RowPauseSeconds = 0.5f;

    PressButton m_Skip, m_Close, m_Continue;
    Label m_Title, m_ContinueText;
    ScrollArea m_ResultScrollRect;
    StackGroup m_VerticalLayoutGroup;

    RuneTowerSweepResultTotalBehaviour? resultTotalBehaviour;
    readonly List<RuneTowerSweepResultBehaviour> resultBehavioursBuf = [];
    float floorHeight;
    bool skip;
    Routine? showing;

    static List<RuneTowerModel.TowerSweepResult> Results => RuneTowerModel.Instance.towerSweepResults;
    UIRect Content => m_ResultScrollRect.Content!;

    protected override void AddListeners()
    {
        m_Close.SetListener(CloseClick);
        m_Continue.SetListener(Continue);
        m_Skip.SetListener(() => skip = true);
    }

    protected override void OnPreOpen()
    {
        skip = false;
        m_Close.SetActive(false);
        m_Continue.SetActive(false);
        m_Skip.SetActive(true);
    }

    protected override void OnActived()
    {
        base.OnActived();
        ShowResults();
    }

    protected override void OnPreClose()
    {
        if (showing is not null) StopRoutine(showing);
        showing = null;
    }

    void Continue()
    {
        CloseClick();
        WindowCenter.Instance.Open<RuneTowerSweepBuyWin>();
    }

    void ShowResults()
    {
        m_Title.Text = Language.Get("RuneTowerSweepText9");
        m_ContinueText.Text = Language.Get("RuneTower_AgainPaid", GeneralDefine.runeTowerSweepBuyPrice);
        GenerateSweepResultBehaviours(Content.At, Results.Count);
        for (int i = 0; i < resultBehavioursBuf.Count; i++)
        {
            resultBehavioursBuf[i].SetActive(i < Results.Count);
            if (i < Results.Count) resultBehavioursBuf[i].Display(Results[i]);
        }
        resultTotalBehaviour ??= CreateRow<RuneTowerSweepResultTotalBehaviour>(Content.At);
        resultTotalBehaviour.ShowSweepTotalResult();
        resultTotalBehaviour.At.MoveLast();
        if (showing is not null) StopRoutine(showing);
        showing = StartRoutine(Co_ShowResultTowerByTower(resultTotalBehaviour));
    }

    void GenerateSweepResultBehaviours(Transform parent, int needCount)
    {
        while (resultBehavioursBuf.Count < needCount)
        {
            var row = CreateRow<RuneTowerSweepResultBehaviour>(parent);
            floorHeight = row.Get<UIRect>()!.Height;
            resultBehavioursBuf.Add(row);
        }
    }

    static T CreateRow<T>(Transform parent) where T : Component
    {
        var piece = UIUtility.CreateWidget(typeof(T).Name, typeof(T).Name)!;
        piece.At.SetParentEx(parent, Vector3.Zero, Quaternion.Identity, Vector3.One);
        return piece.GetOrAdd<T>();
    }

    /// <summary>Never scrolls back up.</summary>
    void ScrollTo(float height) { if (height > Content.Anchored.Y) Content.Anchored = Content.Anchored with { Y = height }; }

    void SetInteractable(bool on)
    {
        m_ResultScrollRect.Owner.GetOrAdd<CanvasRaycastFilter>().raycastTarget = on;
        foreach (var row in resultBehavioursBuf) row.interactable = on;
        if (resultTotalBehaviour is { } total) total.interactable = on;
    }

    IEnumerator Co_ShowResultTowerByTower(RuneTowerSweepResultTotalBehaviour total)
    {
        SetInteractable(false);
        total.At.Scale = Vector3.Zero;
        m_ResultScrollRect.VerticalPosition = 1;
        foreach (var row in resultBehavioursBuf) row.At.Scale = Vector3.Zero;
        int count = Results.Count;
        float step = floorHeight + m_VerticalLayoutGroup.Spacing, top = -m_ResultScrollRect.Owner.Get<UIRect>()!.Height;
        for (int i = 0; i < count && !skip; i++)
        {
            resultBehavioursBuf[i].At.Scale = Vector3.One;
            for (float t = 0; t < RowScrollSeconds;)
            {
                t += Clocks.Step;
                ScrollTo(float.Lerp(top + i * step, top + (i + 1) * step, Math.Clamp(t / RowScrollSeconds, 0, 1)));
                yield return null;
            }
            if (!skip) yield return Waits.Seconds(RowPauseSeconds);
        }
        foreach (var row in resultBehavioursBuf.Take(count)) row.At.Scale = Vector3.One;
        if (!skip) yield return null;
        total.At.Scale = Vector3.One;
        total.UpdateSizeAndPosition();
        float from = top + count * step, end = from + total.Get<UIRect>()!.Height;
        for (float t = 0; t < RowScrollSeconds;)
        {
            t += Clocks.Step;
            ScrollTo(float.Lerp(from, end, Math.Clamp(t / RowScrollSeconds, 0, 1)));
            if (skip) break;
            yield return null;
        }
        yield return null;
        Content.Anchored = Content.Anchored with { Y = Math.Max(0, end) };
        SetInteractable(true);
        // 'Sweep again', which costs diamonds, appears where the player may be about to press 'Skip'.
        Pointer.IgnoreLatePress(m_Skip.Owner);
        m_Skip.SetActive(false);
        m_Close.SetActive(true);
        var state = DailyQuestModel.Instance.GetQuestState(DailyQuestType.RuneTowerSweep);
        m_Continue.SetActive(state != DailyQuestModel.DailyQuestState.Completed);
        showing = null;
    }
}

/// <summary>The sweep's rewards from one tower.</summary>
public class RuneTowerSweepResultBehaviour : Component
{
    RayAccepter m_RayAccepter;
    Label m_TowerName, m_Essence, m_MagicEssence;
    TreeObject m_MagicEssenceContainer, m_RuneContainer;
    Label[] m_RuneNames, m_RuneCount;

    public bool interactable { get => m_RayAccepter.TakesHits; set => m_RayAccepter.TakesHits = value; }

    public void Display(RuneTowerModel.TowerSweepResult result)
    {
        int floor = RuneTowerFloorConfig.Get(result.floorId)?.FloorIndex ?? 1;
        var tower = RuneTowerConfig.Get(result.towerId)?.TowerName ?? "";
        m_TowerName.Text = floor == 1 ? Language.Get("RuneTowerSweepText4", tower) : Language.Get("RuneTowerSweepText5", tower, floor);
        m_Essence.Text = $"{result.essence}";
        m_MagicEssenceContainer.Active = result.magicEssence > 0;
        m_MagicEssence.Text = $"{result.magicEssence}";
        m_RuneContainer.Active = result.items.Length > 0;
        for (int i = 0; i < m_RuneNames.Length; i++)
        {
            bool hasRune = i < result.items.Length;
            m_RuneNames[i].SetActive(hasRune);
            m_RuneCount[i].SetActive(hasRune);
            if (hasRune) RuneTowerSweepResultRune.Show(m_RuneNames[i], m_RuneCount[i], result.items[i].id, result.items[i].count);
        }
    }
}

/// <summary>The sum of all towers. Its height depends on the number of runes.</summary>
public class RuneTowerSweepResultTotalBehaviour : Component
{
    const int White = 1, Blue = 2, Purple = 3, Orange = 4;

    RayAccepter m_RayAccepter;
    UIRect m_ContainerTitle, m_ContainerFloor, m_EssenceContainer, m_MagicEssenceContainer, m_BlueRuneContainer, m_WhiteRuneContainer;
    RuneTowerSweepResultRuneGroup m_OrangeRuneGroup, m_PurpleRuneGroup;
    Label m_SweepHighestFloor, m_Essence, m_MagicEssence, m_BlueRuneCount, m_WhiteRuneCount;

    public bool interactable { get => m_RayAccepter.TakesHits; set => m_RayAccepter.TakesHits = value; }

    public void ShowSweepTotalResult()
    {
        var results = RuneTowerModel.Instance.towerSweepResults;
        var runes = new OrderedDictionary<int, int>();
        foreach (var item in results.SelectMany(static result => result.items)) runes[item.id] = runes.GetValueOrDefault(item.id) + item.count;
        int magic = results.Sum(static result => result.magicEssence);
        m_SweepHighestFloor.Text = RuneTowerConfig.GetFloorTitle(RuneTowerModel.Instance.yesterdayPassFloor);
        m_Essence.Text = $"{results.Sum(static result => result.essence)}";
        m_MagicEssenceContainer.SetActive(magic > 0);
        m_MagicEssence.Text = $"{magic}";
        m_OrangeRuneGroup.Display(FiltrateRunes(runes, Orange));
        m_PurpleRuneGroup.Display(FiltrateRunes(runes, Purple));
        ShowSum(m_BlueRuneContainer, m_BlueRuneCount, FiltrateRunes(runes, Blue));
        ShowSum(m_WhiteRuneContainer, m_WhiteRuneCount, FiltrateRunes(runes, White));

        static void ShowSum(UIRect line, Label count, List<Item> found)
        {
            line.SetActive(found.Count > 0);
            count.Text = $"x{found.Sum(static item => item.count)}";
        }
    }

    static List<Item> FiltrateRunes(OrderedDictionary<int, int> runes, int quality) =>
        [.. runes.Where(one => ItemConfig.Get(one.Key)?.ItemColor == quality).Select(static one => new Item(one.Key, one.Value))];

    public void UpdateSizeAndPosition()
    {
        float height = 0;
        foreach (var section in (UIRect[])
        [
            m_ContainerTitle, m_ContainerFloor, m_EssenceContainer, m_MagicEssenceContainer, m_OrangeRuneGroup.Get<UIRect>()!,
            m_PurpleRuneGroup.Get<UIRect>()!,
            m_BlueRuneContainer, m_WhiteRuneContainer,
        ])
        {
            section.Anchored = section.Anchored with { Y = -height };
            if (section.Owner.IsActiveInTree) height += section.Height;
        }
        var box = Get<UIRect>()!;
        box.SizeDelta = box.SizeDelta with { Y = height };
    }
}

/// <summary>The runes of one quality.</summary>
public class RuneTowerSweepResultRuneGroup : Component
{
    const float RowHeight = 32;

    RuneTowerSweepResultRune[] m_Runes;

    public void Display(List<Item> runes)
    {
        Owner.Active = runes.Count > 0;
        Get<UIRect>()!.Height = runes.Count * RowHeight;
        for (int i = 0; i < m_Runes.Length; i++)
        {
            m_Runes[i].SetActive(i < runes.Count);
            if (i < runes.Count) m_Runes[i].Display(runes[i].id, runes[i].count);
        }
    }
}

/// <summary>One kind of rune with its count.</summary>
public class RuneTowerSweepResultRune : Component
{
    Label m_RuneName, m_RuneCount;

    public void Display(int runeId, int runeCount) => Show(m_RuneName, m_RuneCount, runeId, runeCount);

    internal static void Show(Label name, Label countLabel, int rune, int count)
    {
        name.Text = ItemConfig.Get(rune)?.ItemName ?? "";
        name.Colour = UIHelper.GetUIColor(ItemConfig.Get(rune)?.ItemColor ?? 0, true);
        countLabel.Text = $"x{count}";
    }
}
