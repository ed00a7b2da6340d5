namespace Vexal.UI;

/// <summary>Details of one activity.</summary>
public class DailyQuestExplainWin : Window
{
    Label m_Title, m_OpenTime, m_Form, m_UnLock;
    RichText m_Description;
    TreeObject m_RewardContainer;
    RewardPreviewGroup m_Rewards;

    protected override void OnPreOpen() => Display();

    void Display()
    {
        var model = DailyQuestModel.Instance;
        if (DailyQuestConfig.Get(model.currentDailyQuest) is not { } quest) return;
        m_Title.Text = quest.Title;
        m_OpenTime.Text = model.TryGetOpenTime(quest.ID, out var hours) ? hours.ToOpenTimeString() : "";
        m_Form.Text = quest.QuestTypeDescribe;
        m_UnLock.Text = DailyQuestModel.GetDailyQuestUnLockDescription(quest.ID);
        m_Description.Text = quest.Description;
        m_RewardContainer.Active = quest.RewardID.Length > 0;
        m_Rewards.Display(quest.RewardID);
    }
}
