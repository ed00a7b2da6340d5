namespace Vexal.UI;

// Base classes for the pages of a ceremony. Both ceremonies derive their windows from them and only name their model.

public abstract class CeremonyPage : CampaignPage
{
    protected abstract CeremonyModel Model { get; }
    protected sealed override CampaignModel Campaign => Model;

    /// <summary>Shows the remaining time with seconds.</summary>
    protected sealed override string FormatTimeLeft(int left) =>
        left > 0 ? $"<color=#8DDC11FF>{Language.Get("ActivityEndsIn", TimeUtility.SecondsToHMS(left))}</color>"
        : UIHelper.AppendColor(TextColType.Red, Language.Get("XMZZ110"));

    protected static CeremonyModel FairylandCeremony => FairylandCeremonyModel.Instance;
    protected static CeremonyModel NewYearCeremony => NewYearFairylandCeremonyModel.Instance;
}

/// <summary>Page with the free gift.</summary>
public abstract class CeremonyGiftPage : CeremonyPage
{
    CommonItemBaisc[] itemBaiscs;
    PressButton receiveBtn;
    Label receiveBtnText;

    protected override void AddListeners()
    {
        receiveBtn.AddListener(() => Model.ClaimGift());
        ListenWhileOpen(Model, nameof(CeremonyModel.RefreshRechargeStateAct), Show);
    }

    protected override void Show()
    {
        itemBaiscs.ShowItems(Model.GetRechargeAwardByLv(), ItemCellExtensions.IsHighQuality);
        bool isClaimed = Model.receiveState == CeremonyModel.ReceiveState.Already;
        receiveBtnText.Text = Language.Get(isClaimed ? "DeedLine_Taken" : "DeedLine_Take");
        receiveBtn.SetColorful(null, Model.receiveState == CeremonyModel.ReceiveState.Reach);
    }
}

/// <summary>Page that sells fireworks and shows what they can bring.</summary>
public abstract class CeremonyFirePage : CeremonyPage
{
    FireworkOffer[] m_Offers;
    Label? FireScoreTotal;

    protected override void AddListeners() => ListenWhileOpen(Model, nameof(CeremonyModel.RefreshRechargeStateAct), Show);

    protected override void Show()
    {
        var fireworks = Model.Fireworks;
        for (int i = 0; i < m_Offers.Length; i++)
        {
            m_Offers[i].SetActive(i < fireworks.Count);
            if (i < fireworks.Count) m_Offers[i].Display(fireworks[i]);
        }
        FireScoreTotal.Write(Model is FairylandCeremonyModel fair ? Language.Get("Ceremony_LetOff", fair.score) : "");
    }
}

/// <summary>One firework with its price and its possible rewards.</summary>
public class FireworkOffer : Component
{
    CommonItemBaisc fireItem;
    CommonItemBaisc[] itemBaiscs;
    Label m_Name, buyPriceText;
    Picture m_Money;
    PressButton buyBtn;

    public void Display(CeremonyRules.Firework firework)
    {
        if (StoreConfig.Get(firework.Store) is not { } good) return;
        new[] { fireItem }.ShowItems([new(good.ItemID, good.ItemCnt)]);
        itemBaiscs.ShowItems(CeremonyModel.GetFireworkItems(firework));
        (m_Name.Text, buyPriceText.Text) = (ItemConfig.Get(good.ItemID)?.ItemName ?? "", $"{good.MoneyNumber}");
        UIHelper.SetIconWithMoneyType(m_Money, good.MoneyType);
        buyBtn.SetListener(() => { if (CeremonyModel.HasBagRoom([default])) StoreModel.Instance.OnClickShopCell(good); });
    }
}

/// <summary>Page with the party tasks and the rewards for party points.</summary>
public abstract class CeremonyPartyPage : CeremonyPage
{
    ScrollerController awardCtrl, taskCtrl;
    Label hiPointText;

    protected override void AddListeners()
    {
        taskCtrl.OnRefreshCell += (_, cell) =>
            { if (Model.GetPeoplePartTasklist().ElementAtOrDefault(cell.index) is { } task) ((ToHiTaskCell)cell).Display(Model, task); };
        awardCtrl.OnRefreshCell += (_, cell) =>
        {
            // There are no rewards any more if the ceremony ends while the page is open.
            if (Model.GetPeoplePartAwardlist().ElementAtOrDefault(cell.index) is { } award) ((ToHiAwardCell)cell).Display(Model, award);
        };
        ListenWhileOpen(Model, nameof(CeremonyModel.RefreshHiAwardStateAct), Show);
        ListenWhileOpen(Model, nameof(CeremonyModel.RefreshHiPointAct), OnTaskProgress);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        awardCtrl.JumpIndex(Math.Max(0, Model.GetPeoplePartAwardlist().FindIndex(Model.IsReady) - 1));
    }

    void OnTaskProgress(int task) => Show();

    protected override void Show()
    {
        hiPointText.Text = $"{Model.sumHiPoint}";
        taskCtrl.Fill(Model.GetPeoplePartTasklist().Count);
        awardCtrl.Fill(Model.GetPeoplePartAwardlist().Count);
    }
}

/// <summary>One party task.</summary>
public class ToHiTaskCell : CellView
{
    Picture activeIcon;
    Label activeDesText, progressText;
    PressButton gobtn;
    TreeObject completeImg;

    public void Display(CeremonyModel model, CeremonyTask task)
    {
        bool done = model.PeopleTaskComplete(task);
        activeIcon.SetSprite(task.Icon);
        activeDesText.Text = string.Format(System.Globalization.CultureInfo.InvariantCulture, task.Description, task.AddPoint);
        progressText.Text = Language.Get("Ceremony_Done", model.GetPeopleTaskTimesById(task.ID), task.TotalTimes);
        progressText.Colour = UIHelper.GetUIColor(done ? TextColType.Green : TextColType.White, true);
        gobtn.SetActive(!done && task.JumpId != 0);
        completeImg.Active = done;
        gobtn.SetListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)task.JumpId));
    }
}

/// <summary>One reward for party points.</summary>
public class ToHiAwardCell : CellView
{
    Label titleText;
    PressButton receiveBtn;
    TreeObject noReachImg, alreadyImg;
    CommonItemBaisc[] itemBaiscs;

    public void Display(CeremonyModel model, CeremonyAward award)
    {
        titleText.Text = Language.Get("CeremoneyToHiAward", award.NeedPoint);
        itemBaiscs.ShowItems(CeremonyModel.GetAwardItems(award));
        bool isClaimed = model.GetPeopleAwardRecordByIndex(award.Index), ready = model.IsReady(award);
        receiveBtn.SetActive(ready);
        (alreadyImg.Active, noReachImg.Active) = (isClaimed, !isClaimed && !ready);
        receiveBtn.SetListener(() => model.ClaimPartyAward(award));
    }
}

/// <summary>Ranking of the players who used the most fireworks, with the rewards for the first three places.</summary>
public abstract class CeremonyRankPage : CeremonyPage
{
    CeremonyRankPlace[] m_Places;

    static RankModel Ranks => RankModel.Instance;

    protected override void AddListeners() => ListenWhileOpen(Ranks, nameof(RankModel.onRankRefresh), OnRefreshRankList);

    protected override void OnPreOpen()
    {
        Ranks.SendBegRank((int)Model.Ranking);
        base.OnPreOpen();
    }

    void OnRefreshRankList(int type) { if (type == (int)Model.Ranking) Show(); }

    protected override void Show()
    {
        var rows = Ranks.TryGetRanks((int)Model.Ranking, out var known) ? known : [];
        for (int i = 0; i < m_Places.Length; i++) m_Places[i].Display(i, rows.ElementAtOrDefault(i), Model.GetRankAwardByLv(i + 1));
    }
}

/// <summary>One of the first three places; it can be free.</summary>
public class CeremonyRankPlace : Component
{
    Picture m_Medal;
    Label m_Name, m_Count;
    CommonItemBaisc[] m_Items;
    TreeObject m_Own;

    public void Display(int place, RankData? player, List<Item> rewards)
    {
        m_Medal.SetSprite(RankHeadCell.medals[place]);
        m_Name.Text = player?.name1 ?? Language.Get("CeremoneyOutOfPrint");
        m_Count.Text = player is null ? "" : Language.Get("Ceremony_LetOff", player.cmpValue);
        m_Own.Active = player?.id == PlayerDatas.Instance.PlayerId;
        m_Items.ShowItems(rewards, ItemCellExtensions.IsHighQuality);
    }
}
