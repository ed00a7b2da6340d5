namespace Vexal.UI;

/// <summary>The ice vein's stages, today's stars, and the rewards for them.</summary>
public class IceCrystalVeinWin : Window
{
    const int Map = MapIds.IceVein, Function = FuncIds.IceVein;

    ScrollerController m_ScrollerController;
    PressButton m_SweepingButton, m_ChallengeButton;
    ItemBehaviour[] m_GridMiddle = [];
    IceStarAward[] m_GridBottom = [];
    Label m_TextNumber, m_Text_Fight, m_TextLv, m_StarsToday;

    static int IndexSelect { get; set; } = 1;

    static IceCrystalVeinModel Model => IceCrystalVeinModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static int NeededPower => PlayerLVConfig.Get(Hero.LV)?.IceLodeFightPower ?? 0;

    protected override void AddListeners()
    {
        m_SweepingButton.AddListener(OnClickSweeping);
        m_ChallengeButton.AddListener(OnClickChallenge);
        m_ScrollerController.OnRefreshCell += (type, cell) =>
            ((IceCrystalVeinCell)cell).SetIceCrystalVeinCell(cell.index, cell.index == IndexSelect, Select);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnRecordChange);
        ListenWhileOpen(Model, nameof(IceCrystalVeinModel.UpdateIceLodeInf), Refresh);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChange);
    }

    protected override void OnPreOpen()
    {
        // Selects the stage with the fewest stars, because it can be improved most.
        IndexSelect = Model.LineList.Where(static line => IceCrystalVeinModel.GetStars(line) > 0).OrderBy(IceCrystalVeinModel.GetStars)
            .FirstOrDefault(IndexSelect);
        // The last selected stage may not be open today.
        if (!Model.LineList.Contains(IndexSelect)) IndexSelect = Model.LineList.FirstOrDefault(IndexSelect);
        m_ScrollerController.Refresh();
        foreach (int line in Model.LineList) m_ScrollerController.AddCell(ScrollerDataType.Normal, line);
        m_ScrollerController.Restart();
        Item[] gifts = [.. Model.Gifts.Select(static gift => new Item(gift.Key, gift.Value))];
        for (int i = 0; i < m_GridMiddle.Length; i++)
        {
            m_GridMiddle[i].SetActive(i < gifts.Length);
            if (i < gifts.Length) m_GridMiddle[i].SetItem(gifts[i]);
        }
        ShowAwards();
        ShowLevel();
        ShowPower();
        ShowEntryPrice();
    }

    void OnRecordChange(int dataMapId) { if (dataMapId == Map) Refresh(); }
    void OnHeroChange(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) ShowLevel();
        if (type is PlayerDataType.LV or PlayerDataType.FightPower) ShowPower();
    }

    /// <summary>Heroes whose level is too low see the required one, and the buttons are off.</summary>
    void ShowLevel()
    {
        int required = FuncOpenLVConfig.Get(Function)?.LimitLV ?? 0;
        m_TextLv.Text = Language.Get("IceCrystal_4", required);
        m_TextLv.SetActive(Hero.LV < required);
        m_SweepingButton.Interactable = m_ChallengeButton.Interactable = Hero.LV >= required;
    }

    void Refresh()
    {
        ShowAwards();
        ShowPower();
        ShowEntryPrice();
        m_ScrollerController.m_Scorller.RefreshVisible();
    }

    void Select(int line)
    {
        IndexSelect = line;
        ShowEntryPrice();
        m_ScrollerController.m_Scorller.RefreshVisible();
    }

    void ShowEntryPrice() => m_ChallengeButton.SetCaption(Model.IsFree(IndexSelect) ? Language.Get("Dungeon_EnterFree")
        : Language.Get("Vein_EnterAgain", Model.Cost));

    void ShowAwards()
    {
        int stars = Model.GetAllStar();
        m_StarsToday.Text = Language.Get("Vein_Stars", stars);
        for (int i = 0; i < m_GridBottom.Length; i++)
        {
            m_GridBottom[i].SetActive(i < Model.IceLodeStarAwardList.Count);
            if (i < Model.IceLodeStarAwardList.Count) m_GridBottom[i].Show(Model.IceLodeStarAwardList[i], stars);
        }
    }

    void ShowPower()
    {
        m_Text_Fight.Text = Hero.FightPoint.ToString();
        m_TextNumber.Text = NeededPower.ToString();
        m_SweepingButton.LooksDisabled = Hero.FightPoint < NeededPower || Hero.VIPLv < Model.NeedVipLv;
        m_SweepingButton.SetCaption(Model.HasSweep == 0 ? Language.Get("Vein_SweepFree") : Language.Get("Vein_SweepPaid", Model.SweepingNeedMoney));
    }

    void OnClickSweeping()
    {
        var dungeon = Dungeons.selectedKylinDungeon = new(Map, 0);
        if (DungeonConfig.Get(Dungeons.GetDungeonId(dungeon)) is not { } row) return;
        if (Hero.MapID == Map) SysNotifyMgr.Instance.ShowTip("IceCrystal_Sweep");
        else if (Hero.LV < row.SweepLVLimit) SysNotifyMgr.Instance.ShowTip("IceCrystal_LV", row.SweepLVLimit);
        else if (Hero.VIPLv < Model.NeedVipLv) SysNotifyMgr.Instance.ShowTip("IceCrystal_VIP", Model.NeedVipLv);
        else if (Hero.FightPoint < NeededPower) SysNotifyMgr.Instance.ShowTip("IceCrystal_Point", NeededPower);
        else if (Model.HasSweep == 0) Dungeons.RequestSweep(dungeon);
        else ConfirmPurchase("IceCrystal_2", Model.SweepingNeedMoney, () => Dungeons.RequestSweep(dungeon));
    }

    void OnClickChallenge()
    {
        if (Model.IsFree(IndexSelect)) Enter();
        else ConfirmPurchase("IceCrystal_1", Model.Cost, Enter);
    }

    static void Enter() => Dungeons.SingleChallenge(new Dungeon(Map, IndexSelect));

    static void ConfirmPurchase(string question, int price, Action onConfirmed) =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get(question, price),
        isYes => { if (isYes && Diamonds.CanPay(price)) onConfirmed(); });
}

/// <summary>A stage with its stars.</summary>
public class IceCrystalVeinCell : CellView
{
    PressButton m_Button;
    ImageEx m_ImageIcon;
    TreeObject m_Selected;
    Label m_Name;
    ImageEx[] m_Stars = [];

    public void SetIceCrystalVeinCell(int line, bool selected, Action<int> select)
    {
        m_Selected.Active = selected;
        m_Button.SetListener(() => select(line));
        m_Name.Text = DungeonConfig.Get(DungeonModel.Instance
            .GetDungeonId(MapIds.IceVein, line))?.FBName ?? "";
        if (IceCrystalVeinModel.Instance.IconKeyDic.TryGetValue(line, out var icon)) m_ImageIcon.SetSprite(icon);
        int stars = IceCrystalVeinModel.GetStars(line);
        for (int i = 0; i < m_Stars.Length; i++) m_Stars[i].gray = i >= stars;
    }
}

/// <summary>A reward for a number of stars. A click collects it, or shows the item's details if it isn't available yet.</summary>
public class IceStarAward : Component
{
    CommonItemBaisc ItemCell_1;
    Label Text_Star;
    TreeObject NIKE, Collar;

    public void Show(IceLodeStarAwardClass award, int stars)
    {
        var model = IceCrystalVeinModel.Instance;
        bool isReached = stars >= award.Star, isCollected = model.IsCollected(award);
        Text_Star.Text = Language.Get(isReached ? "IceCrystal_G" : "IceCrystal_R", award.Star);
        (NIKE.Active, Collar.Active) = (isReached && isCollected, isReached && !isCollected);
        ItemCell_1.Init(new ItemCellModel(award.ItemID, true, (ulong)award.ItemCount));
        ItemCell_1.button.SetListener(() => { if (isReached && !isCollected) model.SendGetAward(award.Index);
            else ItemTipUtility.Show(award.ItemID); });
    }
}

/// <summary>Above a monster of the ice vein: the points for killing it.</summary>
public class IceCrystalScoreBehaviour : Component
{
    Label m_Score;

    public void Display(int npcId)
    {
        Owner.Active = GeneralDefine.iceCrystalMonsterScores.TryGetValue(npcId, out int score);
        m_Score.Text = score.ToString();
    }
}
