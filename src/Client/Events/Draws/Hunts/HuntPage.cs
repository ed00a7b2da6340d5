using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Page of a treasure hunt. Its prizes form a ring around the grand prize, with a list of their chances beside it. A light runs round the ring to
/// the prize that was won; meanwhile only the button that skips the animation works.
/// </summary>
public abstract class HuntPage : Window
{
    const int StepSound = 66, GrandPrizeSound = 67, MaxAnswerSeconds = 3, flashingTimes = 10;
    const float flashingTime = 0.2f, stopTime = 0.5f, minPlayeAudioTime = 0.1f;

    XBItemCell[] xbItemlist = [];
    XBGetItemCell[] xbResultItemBasiclist = [];
    ItemCell m_Best;
    Label m_BestName, luckText, freeXBTimeText, xbManyBtnText, xbBtnMoneyText, xbManyMoneyText, xbOneDesText, xbManyDesText, toolNumText;
    SlideBar m_LuckBar;
    OddsList m_Odds;
    ScrollerController m_RecentFinds;
    TreeObject m_NothingFound, luckDesObj, maskObj, getXBItemParent, m_OnePay;
    Picture m_OneMoney, m_ManyMoney, toolImg1;
    PressButton xbBtn, xbManyBtn, freeXbBtn;
    TickBox skipBtn;
    List<XBGetItem> getItemlist = [];
    string[] recentFinds = [];
    int waitedSeconds;
    float playeAudioTime;

    protected static HappyXBModel Model => HappyXBModel.Instance;
    protected abstract HappXBTitle Hunt { get; }
    int HuntType => (int)Hunt;

    protected override void AddListeners()
    {
        xbBtn.AddListener(() => Model.SendXBQuest(HuntType, XBFuncSet.SingleDraw));
        xbManyBtn.AddListener(() => Model.SendXBQuest(HuntType, XBFuncSet.MultipleDraw));
        freeXbBtn.AddListener(() => Model.SendFreeDraw(HuntType));
        skipBtn.SetListener(on =>
        {
            Model.SetSkipAnimation(HuntType, on);
            if (on && Model.rangelist.Count > 0) ShowResult();
        });
        m_RecentFinds.OnRefreshCell += (_, cell) => ((XBLogRow)cell).Display(recentFinds[cell.index]);
        ListenWhileOpen(Model, nameof(HappyXBModel.StartXBEvent), (Action<int>)(_ => OnStart()));
        ListenWhileOpen(Model, nameof(HappyXBModel.RefreshXBResultAct), OnResult);
        ListenWhileOpen(Model, nameof(HappyXBModel.RefreshXBTypeInfoAct), ShowLuck);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), (Action<PackType, int, int>)((pack, _, item) =>
        {
            if (pack == PackType.Item && Model.CheckIsXBTool(item, HuntType)) ShowPrices();
        }));
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), OnSecond);
        // After a reconnect the result of a running draw won't arrive any more.
        RefreshAfterReconnect(ResetXBItemState);
    }

    protected override void OnPreOpen()
    {
        getItemlist = Model.GetXBGetItemByID(HuntType);
        for (int i = 0; i < xbItemlist.Length; i++)
        {
            xbItemlist[i].SetActive(i < getItemlist.Count);
            if (i < getItemlist.Count) xbItemlist[i].SetModel(getItemlist[i]);
        }
        skipBtn.IsOn = Model.SkipsAnimation(HuntType);
        if (Model.GetXBItemConfigByType(HuntType) is { } row)
        {
            // Lines without a percentage are left out: they say when the grand prize is certain, which the page shows elsewhere.
            m_Odds.Show([.. OddsList.Read(Language.Get($"DrawOdds_{HuntType}_{row.MinLV}")).Where(static line => line.Share != "")]);
            if (getItemlist.Find(one => one.gridIndex == row.LuckyGridNum) is { itemId: > 0 } best && ItemConfig.Get(best.itemId) is { } itemRow)
            {
                m_Best.Init(new ItemCellModel(itemRow.ID, true, (ulong)best.count));
                m_Best.button.SetListener(() => ItemTipUtility.Show(itemRow.ID));
                m_BestName.Write(itemRow.ItemName, UIHelper.GetUIColor(itemRow.ItemColor, true));
            }
        }
        ResetXBItemState();
        ShowPrices();
        ShowLuck();
        RefreshFreeTime();
    }

    protected override void OnPreClose() => StopAnimation();

    void StopAnimation()
    {
        StopRoutines();
        Model.EndReveal();
    }

    void ShowPrices()
    {
        var set = Model.GetXBFuncSet(HuntType);
        void ShowPrice(int index, Label price, Picture icon, Label payment)
        {
            bool paysWithTools = Model.GetCostType(HuntType, index, spendsTools: true) == XBFuncSet.ByTools;
            price.Text = $"{(paysWithTools ? set.costToolNums[index] : set.xbPrices[index])}";
            payment.Text = paysWithTools ? ItemConfig.Get(set.costToolIds[index])?.ItemName ?? "" : Language.Get($"Draws_Money_{set.MoneyType}");
            if (paysWithTools)
                icon.SetSprite(ItemConfig.Get(set.costToolIds[index])?.IconKey ?? "");
            else UIHelper.SetIconWithMoneyType(icon, set.MoneyType);
        }

        ShowPrice(XBFuncSet.SingleDraw, xbBtnMoneyText, m_OneMoney, xbOneDesText);
        ShowPrice(XBFuncSet.MultipleDraw, xbManyMoneyText, m_ManyMoney, xbManyDesText);
        xbManyBtnText.Text = Language.Get("HappyXB101", set.xbNums[XBFuncSet.MultipleDraw]);
        var tool = ItemConfig.Get(set.costToolIds.FirstOrDefault());
        toolNumText.Text = Language.Get("HappyXB106", Model.GetToolCount(HuntType), tool?.ItemName);
        toolImg1.SetSprite(tool?.IconKey ?? "");
    }

    /// <summary>Shows after how many draws the grand prize is certain.</summary>
    void ShowLuck()
    {
        var set = Model.GetXBFuncSet(HuntType);
        int luck = Model.GetXBInfoByType(HuntType)?.luckValue ?? 0, drawsLeft = set.GetDrawsToGrandPrize(luck);
        m_LuckBar.Value = set.LuckForGrandPrize > 0 ? Math.Min(1, (float)luck / set.LuckForGrandPrize) : 0;
        luckText.Text = drawsLeft == 1 ? Language.Get("Draws_CertainNow") : Language.Get("Draws_Certain", drawsLeft);
    }

    /// <summary>While a free draw is available, its button replaces the button that pays for one draw.</summary>
    void RefreshFreeTime()
    {
        double left = Model.GetSecondsToFreeDraw(HuntType);
        freeXbBtn.SetActive(left == 0);
        m_OnePay.Active = left != 0;
        freeXBTimeText.Text = left > 0 ? Language.Get("HappyXB102", TimeUtility.SecondsToHMS((int)Math.Ceiling(left))) : "";
    }

    /// <summary>If the server doesn't answer a draw within some seconds, the page becomes usable again.</summary>
    void OnSecond()
    {
        RefreshFreeTime();
        if (!Model.isXBCoolTime) waitedSeconds = 0;
        else if (++waitedSeconds > MaxAnswerSeconds)
        {
            Model.isXBCoolTime = false;
            ResetXBItemState();
            DebugEx.LogError("请求超时服务端未回包");
        }
    }

    void OnStart()
    {
        maskObj.Active = true;
        waitedSeconds = 0;
    }

    void ResetXBItemState()
    {
        StopAnimation();
        (maskObj.Active, getXBItemParent.Active, luckDesObj.Active) = (false, false, true);
        HighlightPlace(0);
        ShowRecentFinds();
    }

    /// <summary>The list is updated only after the animation, so that it doesn't reveal the result early.</summary>
    void ShowRecentFinds()
    {
        recentFinds = HappyXBModel.itemGetTimeArray;
        m_RecentFinds.Fill(recentFinds.Length);
        m_NothingFound.Active = recentFinds.Length == 0;
    }

    void ShowResult()
    {
        ResetXBItemState();
        WindowCenter.Instance.Open<HappyXBGetItemWin>();
    }

    void OnResult()
    {
        bool canRun = Model.rangelist.Count > 0 && Model.rangelist.TrueForAll(one => RingAnimation.CanReach(one.gridIndex, getItemlist));
        if (Model.SkipsAnimation(HuntType) || !canRun) { ShowResult(); return; }
        Model.BeginReveal();
        StartRoutine(PlayXBAni([.. Model.rangelist]));
    }

    void HighlightPlace(int place) { foreach (var cell in xbItemlist) cell.RefreshSelectIcon(place); }

    /// <summary>Runs the light from one result to the next. Results of a multiple draw also appear in the middle.</summary>
    IEnumerator PlayXBAni(XBGetItem[] found)
    {
        bool isMultipleDraw = found.Length > 1;
        (luckDesObj.Active, getXBItemParent.Active) = (!isMultipleDraw, isMultipleDraw);
        for (int i = 0; i < xbResultItemBasiclist.Length; i++) xbResultItemBasiclist[i].SetActive(false);
        int lightPlace = 0;
        float pendingSeconds = 0;
        for (int i = 0; i < found.Length; i++)
        {
            foreach (var (place, wait) in RingAnimation.Steps(i, lightPlace, found[i].gridIndex, getItemlist.Count))
            {
                HighlightPlace(lightPlace = place);
                PlayStepSound();
                // Steps shorter than a frame are added up and waited for together.
                if ((pendingSeconds += wait) < Clocks.Step) continue;
                yield return Waits.Seconds(pendingSeconds);
                pendingSeconds = 0;
            }
            if (lightPlace == Model.GetXBItemConfigByType(HuntType)?.LuckyGridNum)
            {
                SoundPlayer.Instance.PlayUIAudio(GrandPrizeSound);
                for (int flash = 0; flash < flashingTimes; flash++)
                {
                    HighlightPlace(flash % 2 == 0 ? 0 : lightPlace);
                    yield return Waits.Seconds(flashingTime);
                }
            }
            else yield return Waits.Seconds(stopTime);
            if (isMultipleDraw && i < xbResultItemBasiclist.Length) xbResultItemBasiclist[i].ShowWithAnimation(found[i]);
            Model.GetNotifyResult(found[i].itemId, found[i].count);
        }
        yield return Waits.Seconds(stopTime);
        ShowResult();
    }

    /// <summary>Fast steps share a sound.</summary>
    void PlayStepSound()
    {
        if (Clocks.Game - playeAudioTime < minPlayeAudioTime) return;
        playeAudioTime = (float)Clocks.Game;
        SoundPlayer.Instance.PlayUIAudio(StepSound);
    }
}

/// <summary>The treasure hunt for equipment and tools.</summary>
public class BestXBWin : HuntPage { protected override HappXBTitle Hunt => HappXBTitle.Best; }

/// <summary>The treasure hunt for runes. A button previews the runes that the floors of the rune tower unlock.</summary>
public class RuneXBWin : HuntPage
{
    PressButton lookRuneBtn;

    protected override HappXBTitle Hunt => HappXBTitle.Rune;

    protected override void AddListeners()
    {
        base.AddListeners();
        lookRuneBtn.AddListener(static () => WindowCenter.Instance.Open<RunePreviewWin>());
        ListenWhileOpen(Model, nameof(HappyXBModel.RefreshAgainXBAct), DrawAgain);
    }

    static void DrawAgain(HappXBTitle title, int index)
    {
        if (title == HappXBTitle.Rune && index is XBFuncSet.SingleDraw or XBFuncSet.MultipleDraw) Model.SendXBQuest((int)title, index);
    }
}

/// <summary>One prize in the ring.</summary>
public class XBItemCell : Component
{
    ItemCell itemCell;
    TreeObject selectIcon;
    int xbIndex;

    public void SetModel(XBGetItem prize)
    {
        xbIndex = prize.gridIndex;
        itemCell.Init(new ItemCellModel(prize.itemId, true, (ulong)prize.count));
        itemCell.button.SetListener(() => ItemTipUtility.Show(prize.itemId));
        RefreshSelectIcon(0);
    }

    public void RefreshSelectIcon(int curSelect) => selectIcon.Active = curSelect == xbIndex;
}

/// <summary>A find that appears with an animation and a light in the colour of its quality.</summary>
public class XBGetItemCell : Component
{
    internal const int Orange = 4;
    const int PurpleEffect = 1136, Purple = 3, Red = 5;

    ItemCell itemCell;
    Label? nameText;
    Picture m_Rays;
    UIEffect effect;

    public void ShowWithAnimation(XBGetItem prize)
    {
        // Hiding and showing the component restarts its animation.
        this.SetActive(false);
        this.SetActive(true);
        itemCell.Init(new ItemCellModel(prize.itemId, false, (ulong)prize.count));
        itemCell.button.SetListener(() => ItemTipUtility.Show(prize.itemId));
        if (ItemConfig.Get(prize.itemId) is not { } row) return;
        nameText.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Rays.SetActive(row.ItemColor >= Orange);
        if (row.ItemColor is < Purple or > Red) { effect.StopImediatly(); return; }
        effect.effect = PurpleEffect + row.ItemColor - Purple;
        effect.Play();
    }
}
