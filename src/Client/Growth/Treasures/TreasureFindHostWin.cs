namespace Vexal.UI;

/// <summary>Conditions and rewards of the treasures that the hero gets by wearing certain equipment.</summary>
public class TreasureFindHostWin : Window
{
    SubTabChoice?[] m_Tabs = [];
    ScrollerController m_Controller;
    Label m_Name, m_Story;
    TexturePicture? m_Figure;
    int shownTreasure;

    static TreasureFindHostModel Model => TreasureFindHostModel.Instance;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as ReciveConditionCell)?.Display(cell.index);
    }

    protected override void OnActived()
    {
        base.OnActived();
        Model.OnCompletedAct += OnConditionCompleted;
        var all = Model.treasures;
        int jumpTreasure = Model.jumpTreasureId;
        Model.jumpTreasureId = 0;
        Show(all.Contains(jumpTreasure)
            ? jumpTreasure : all.Find(static one => Model.GetFindTreasureInfos(one).Exists(Model.IsClaimable)) is > 0 and var ready
            ? ready : all.FirstOrDefault());
    }

    protected override void OnPreClose()
    {
        Model.OnCompletedAct -= OnConditionCompleted;
        UI3DTreasureExhibition.Instance.Stop();
    }

    void OnConditionCompleted(int reward) => Show(shownTreasure);

    void Show(int treasure)
    {
        shownTreasure = treasure;
        var all = Model.treasures;
        for (int i = 0; i < m_Tabs.Length; i++)
        {
            int one = all.ElementAtOrDefault(i);
            m_Tabs[i].SetActive(one != 0);
            m_Tabs[i].IfAlive()?.SetText(TreasureModel.GetName(one));
            m_Tabs[i].IfAlive()?.Show(one == treasure, Model.GetFindTreasureInfos(one).Exists(Model.IsClaimable));
            m_Tabs[i].IfAlive()?.Bind(() => Show(one));
        }
        m_Name.Write(TreasureModel.GetName(treasure));
        m_Story.Write(Language.Get("Treasure_Effect", FairyTreasureCollect.GetEffectText(treasure)));
        if (m_Figure.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(treasure, stage);
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (var reward in Model.GetFindTreasureInfos(treasure).OrderBy(static one => one.IsCompleted).ThenByDescending(Model.IsClaimable))
            list.AddCell(ScrollerDataType.Header, reward.id);
        list.Restart();
    }
}

/// <summary>One condition with its progress and reward.</summary>
public class ReciveConditionCell : CellView
{
    const int WearEquipType = 1;

    Label? conditionText, btnText, rewardCntTex;
    PressButton? receiveBtn, rewardBtn;
    Picture? receivedImg, rewardIcon, rewardBg;

    static TreasureFindHostModel Model => TreasureFindHostModel.Instance;

    public void Display(int findId)
    {
        if (!Model.TryGetFindTreasureInfo(findId, out var info)) return;
        bool reached = Model.IsReachCondition(info);
        SetReceiveAwardInfo(info);
        if (info.type == WearEquipType)
            conditionText.Write($"{Language.Get("FindHostEquip_1")}{string.Join(Language.Get("FindHostEquip_2"), info.findHostEquips.Select(Describe))}\n{GetFindProgressStr(info, reached)}");
        receivedImg.SetActive(info.IsCompleted);
        receiveBtn.SetActive(!info.IsCompleted);
        btnText.Write(Language.Get(reached ? "HallowsWin_Btn_ReceiveAward" : "HallowsWin_Text_ExpendSource"));
        receiveBtn.SetListener(() => { if (reached) Model.SendGetRewardQuest(info.id); else ShowRecommendedItems(info); });
    }

    static void ShowRecommendedItems(TreasureFindHostModel.FindTreasureInfo info)
    {
        if (info.findRecommandItems.GetValueOrDefault(PlayerDatas.Instance.baseData.Job) is not [var first, ..] items) return;
        Model.SetAdviceIdlist(items);
        ItemTipUtility.Show(first);
    }

    static string Describe(HostEquipment condition)
    {
        int realm = EquipModel.Instance.GetEquipSet(condition.level)?.realm ?? 0;
        string suit = condition.isSuit
            && EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, condition.level, (int)EquipSuitType.TwoSuit) is [var row, ..]
            ? EquipSuitConfig.GetEquipSuitName(row.suiteID) + " " : "";
        string colour = UIHelper.AppendColor(condition.itemColor, UIHelper.GetColorNameByItemColor(condition.itemColor), true);
        return Language.Get("FindHostEquip_3", $"{colour} {suit}{UIHelper.GetEquipPlaceName(condition.place).ToLowerInvariant()}",
            UIHelper.GetNumberedRealm(realm));
    }

    static string GetFindProgressStr(TreasureFindHostModel.FindTreasureInfo info, bool reached) =>
        UIHelper.AppendColor(info.IsCompleted || reached ? TextColType.Green
            : TextColType.Red, $"{(info.IsCompleted ? info.targetNum : reached ? 1 : 0)} / {info.targetNum}", true);

    /// <summary>The cell has room for only one reward. If there are several, the last one is shown.</summary>
    void SetReceiveAwardInfo(TreasureFindHostModel.FindTreasureInfo info)
    {
        foreach (var (id, count) in info.findHostMoneys.Select(static money =>
            (GeneralDefine.moneyDisplayIds.GetValueOrDefault(money.id), money.count))
            .Concat(info.findHostItems.Select(static item => (item.id, item.count))))
        {
            if (ItemConfig.Get(id) is not { } row) continue;
            rewardIcon.SetSprite(row.IconKey);
            UIHelper.SetItemBackGround(rewardBg, row.ItemColor);
            rewardCntTex.Write(UIHelper.ReplaceLargeNum(count));
            rewardBtn.SetListener(() => ItemTipUtility.Show(id));
        }
    }
}
