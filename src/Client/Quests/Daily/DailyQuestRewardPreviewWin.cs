namespace Vexal.UI;

/// <summary>Shows the rewards that the same points will give in the next realms.</summary>
public class DailyQuestRewardPreviewWin : Window
{
    TreeObject m_NextStage, m_LastStage;
    ImageEx m_Realm;
    Label m_Tip;
    ItemBehaviour[] m_Items;
    PressButton m_Confirm;

    protected override void AddListeners() => m_Confirm.AddListener(CloseClick);
    protected override void OnPreOpen() => DisplayContent();

    void DisplayContent()
    {
        var rows = DailyLivenessRewardConfig.GetValues().OrderBy(static row => row.Liveness).ToArray();
        int[] requiredRealms = rows[0].StageLV;
        int lastStage = requiredRealms.Length - 1, current = DailyQuestModel.Instance.currentRewardStageIndex;
        int reachedStage = Array.FindLastIndex(requiredRealms, static realm => PlayerDatas.Instance.baseData.realmLevel >= realm);
        if (reachedStage < 0) reachedStage = lastStage;
        int shownStage = Math.Max(Math.Min(current + 1, lastStage), reachedStage);
        for (int i = 0; i < m_Items.Length; i++)
        {
            m_Items[i].SetActive(i < rows.Length);
            if (i < rows.Length) m_Items[i].SetItem(new(rows[i].ItemID[shownStage], rows[i].ItemCount[shownStage]));
        }
        bool isLast = current + 1 >= requiredRealms.Length;
        (m_NextStage.Active, m_LastStage.Active) = (!isLast, isLast);
        m_Tip.SetActive(!isLast);
        if (isLast || RealmConfig.Get(requiredRealms[shownStage]) is not { } realm) return;
        m_Realm.SetSprite(realm.Img);
        m_Tip.Text = Language.Get(reachedStage == current ? "StageReward_RemindTxt" : "StageReward_RemindTxt1", UIHelper.GetNumberedRealm(realm.Lv));
    }
}
