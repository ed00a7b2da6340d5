using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>One activity of the day: how often it can still be done, what it gives, and the way there.</summary>
public class DailyQuestBehaviour : Component
{
    const int ByDungeon = 2, HelpBattles = 29;

    Label m_Title, m_Times, m_PracticePoint, m_Note, m_GotoTxt;
    ImageEx m_Icon;
    PressButton m_Goto;
    TreeObject m_Complete, m_Locked;

    DailyQuestConfig? dailyQuestConfig;
    DailyQuestState state;
    string caption = "";

    static DailyQuestModel Model => ModelCenter.Instance.GetModel<DailyQuestModel>();
    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();

    public void Init(int id)
    {
        Dispose();
        Owner.Active = (dailyQuestConfig = DailyQuestConfig.Get(id)) is not null;
        if (dailyQuestConfig is null) return;
        // Guides point at rows by these names.
        Owner.Name = $"DailyQuestBehaviour_{id}";
        m_Title.Text = dailyQuestConfig.Title;
        m_Icon.SetSprite(dailyQuestConfig.Icon);
        m_Goto.SetListener(GotoDailyQuest);
        DisplayProgressAndActiveValue();
        Model.dailyQuestProgressUpdateEvent += OnChange;
        Dungeons.updateDungeonBuyCnt += DisplayProgressAndActiveValue;
        Dungeons.dungeonRecordChangeEvent += OnChange;
    }

    public void Dispose()
    {
        Model.dailyQuestProgressUpdateEvent -= OnChange;
        Dungeons.updateDungeonBuyCnt -= DisplayProgressAndActiveValue;
        Dungeons.dungeonRecordChangeEvent -= OnChange;
    }

    void OnChange(int related) { if (related == dailyQuestConfig?.RelatedID) DisplayProgressAndActiveValue(); }

    public void DisplayProgressAndActiveValue()
    {
        if (dailyQuestConfig is not { ID: var id }) return;
        int done = Model.GetDailyQuestCompletedTimes(id), total = Model.GetDailyQuestTotalTimes(id);
        state = Model.GetQuestState(id);
        m_Times.SetActive(total > 0);
        m_Times.Text = Language.Get("DailyQuestTimes", Math.Max(0, total - done), total);
        m_Locked.Active = state == DailyQuestState.Locked;
        m_Complete.Active = state == DailyQuestState.Completed && id != HelpBattles;
        m_Goto.SetActive(state is DailyQuestState.Normal or DailyQuestState.CanBuyTimes || state == DailyQuestState.Completed && id == HelpBattles);
        m_PracticePoint.Text = dailyQuestConfig.OnceActivity > 0 ? Language.Get("DailyQuestPerTime", dailyQuestConfig.OnceActivity) : "";
        m_Note.Text = state switch
        {
            DailyQuestState.Locked => DailyQuestModel.GetDailyQuestUnLockDescription(id),
            DailyQuestState.OutTime when Model.TryGetOpenTime(id, out var hours)
                && hours.GetHourMinuteByWeek((int)TimeUtility.ServerNow.DayOfWeek) is { Count: > 0 } today =>
                Language.Get("DailyQuestWin_OpenTime") + string.Join(", ", today),
            DailyQuestState.OutTime => Language.Get("DailyQuestWin_NotToday"),
            _ => dailyQuestConfig.QuestTypeDescribe,
        };
    }

    /// <summary>A place that rests says on its button how long it will.</summary>
    protected override void OnStep()
    {
        var now = dailyQuestConfig is { RelatedType: ByDungeon, RelatedID: var map } && state == DailyQuestState.Normal
            && Dungeons.IsEnterCountDown(map)
            ? TimeUtility.SecondsToMS(Dungeons.GetEnterCoolDown(map)!.suplursSeconds)
            : Language.Get(state == DailyQuestState.CanBuyTimes ? "DailyQuestWin_BuyTimes" : "DailyQuestWin_Goto");
        if (now != caption) m_GotoTxt.Text = caption = now;
    }

    void GotoDailyQuest()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        if (state != DailyQuestState.CanBuyTimes)
        {
            Model.GotoDailyQuest(dailyQuestConfig!.ID);
            return;
        }
        Dungeons.currentDungeon = new(dailyQuestConfig!.RelatedID, 0);
        WindowCenter.Instance.Open<DungeonBuyTimesWin>();
    }
}
