namespace Vexal.UI;

/// <summary>Shown when a quest is completed. Its rewards fly to the bag.</summary>
public partial class QuestDoneTip : Component, IMainInterfacePart
{
    const float ShownSeconds = 2.4f, FadeSeconds = 0.35f, FlightDelay = 0.7f, DelayPerItem = 0.12f, FlightSeconds = 0.8f, ArcHeight = 90;

    GroupFade m_Fade;
    Label m_Name;
    ImageEx[] m_Icons = [];
    /// <summary>Offset from the row of rewards to the bag.</summary>
    [Kept] Vector2 m_ToBag = new(270, -560);
    float m_Apart = 54;

    readonly List<RewardAnalysis.RewardInfo> rewards = [];
    float time = float.PositiveInfinity;
    int quest;

    static TaskModel Tasks => TaskModel.Instance;

    public void Init()
    {
        TaskModel.CompletionOfTaskEvent -= OnQuestCompleted;
        TaskModel.CompletionOfTaskEvent += OnQuestCompleted;
        Hide();
    }

    public void UnInit() => Hide();
    protected override void OnDestroyed() => TaskModel.CompletionOfTaskEvent -= OnQuestCompleted;

    void OnQuestCompleted(int id) => quest = id;

    void Hide()
    {
        (time, m_Fade.Alpha) = (float.PositiveInfinity, 0);
        foreach (var icon in m_Icons) icon.Owner.Active = false;
    }

    protected override void OnLateStep()
    {
        if (Tasks.TaskOverBool && quest != 0)
        {
            Tasks.TaskOverBool = false;
            Play();
        }
        if (time > ShownSeconds) return;
        time += Clocks.Step;
        m_Fade.Alpha = Math.Clamp(MathF.Min(time / FadeSeconds, (ShownSeconds - time) / FadeSeconds), 0, 1);
        for (int i = 0; i < Math.Min(rewards.Count, m_Icons.Length); i++) Move(i);
        if (time > ShownSeconds) Hide();
    }

    void Play()
    {
        if (!Tasks.TryGetTaskData(quest, out var task)) return;
        m_Name.Text = TASKINFOConfig.Get(task.Name)?.show_writing ?? "";
        RewardAnalysis.GetReward(TaskAllocation.Instance.GetTaskInfo(TASKINFOConfig.Get(task.RewardList)?.show_writing ?? "", quest), rewards);
        for (int i = 0; i < m_Icons.Length; i++)
        {
            m_Icons[i].Owner.Active = i < rewards.Count;
            if (i < rewards.Count && ItemConfig.Get(rewards[i].id) is { } item) m_Icons[i].SetSprite(item.IconKey);
        }
        (time, quest) = (0, 0);
    }

    /// <summary>The icon waits in the row, then flies to the bag in an arc.</summary>
    void Move(int index)
    {
        float progress = Math.Clamp((time - FlightDelay - index * DelayPerItem) / FlightSeconds, 0, 1), eased = progress * progress;
        var from = new Vector2((index - (Math.Min(rewards.Count, m_Icons.Length) - 1) / 2f) * m_Apart, 0);
        var icon = m_Icons[index];
        icon.Rect.Anchored = Vector2.Lerp(from, m_ToBag, eased) + new Vector2(0, MathF.Sin(progress * MathF.PI) * ArcHeight);
        icon.At.Scale = new(1 - 0.5f * eased);
        icon.Colour = icon.Colour.WithAlpha(MathF.Min(1, time / FadeSeconds) * MathF.Min(1, (1 - progress) * 5));
    }
}
