namespace Vexal.UI;

/// <summary>How long the mount and pet bosses are still open, or when they open next.</summary>
public class RidingPetBottomTip : Component
{
    Label bottomText;

    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;

    internal static bool IsOpen =>
        DailyQuests.GetQuestState(
            DailyQuestType.RidingPetActivity) is DailyQuestModel.DailyQuestState.Normal or DailyQuestModel.DailyQuestState.Completed;

    public void Display() { if (DailyQuests.TryGetOpenTime(DailyQuestType.RidingPetActivity, out var hours)) BossEventCountdown.Show(bottomText, hours, IsOpen); }
}
