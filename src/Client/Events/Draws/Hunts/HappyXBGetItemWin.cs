using System.Collections;

namespace Vexal.UI;

/// <summary>Results of a treasure hunt, shown one by one, with buttons to draw again. The window closes when the next draw starts.</summary>
public class HappyXBGetItemWin : Window
{
    const float scaleTime = 0.2f;
    const int GrandPrizeSound = 67;

    XBGetItemCell[] m_Things = [];
    Label m_Line, xbScoreText, xbManyBtnText, xbMoneyText, xbManyMoneyText, haveToolText;
    Picture costImage, costImage2;
    PressButton xbBtn, xbManyBtn, backBtn;
    TickBox makeUseToolBtn;
    TreeObject container_XBTool, m_PetalEffect;

    static HappyXBModel Model => HappyXBModel.Instance;
    static int HuntType => Model.hunt;

    protected override void AddListeners()
    {
        xbBtn.AddListener(() => DrawAgain(XBFuncSet.SingleDraw));
        xbManyBtn.AddListener(() => DrawAgain(XBFuncSet.MultipleDraw));
        backBtn.AddListener(CloseClick);
        makeUseToolBtn.SetListener(on =>
        {
            Model.SetUseToolXB(on);
            UpdateCostType();
        });
        ListenWhileOpen(Model, nameof(HappyXBModel.StartXBEvent), (Action<int>)(_ => CloseImmediately()));
    }

    /// <summary>A free draw is used before the hero pays for one.</summary>
    static void DrawAgain(int index)
    {
        if (index == XBFuncSet.SingleDraw && Model.IsHaveFreeXB(HuntType)) Model.SendFreeDraw(HuntType);
        else Model.SendXBQuest(HuntType, index, Model.IsUseToolXB());
    }

    protected override void OnPreOpen()
    {
        container_XBTool.Active = Model.GetToolCount(HuntType) > 0;
        var set = Model.GetXBFuncSet(HuntType);
        haveToolText.Text = Language.Get("Draws_Tools", Model.GetToolCount(HuntType), ItemConfig.Get(set.costToolIds.FirstOrDefault())?.ItemName,
            set.xbPrices[XBFuncSet.SingleDraw], Language.Get($"Draws_Money_{set.MoneyType}"));
        makeUseToolBtn.IsOn = Model.IsUseToolXB();
        xbScoreText.Text = Language.Get("Draws_Marks", Model.addXBScore);
        m_Line.Text = Language.Get(Model.rangelist.Exists(IsGrandPrize) ? "Draws_FoundWish" : "Draws_Found");
        UpdateCostType();
        foreach (var cell in m_Things) cell.SetActive(false);
        m_PetalEffect.Active = Model.rangelist.Exists(static one => ItemConfig.Get(one.itemId)?.ItemColor >= XBGetItemCell.Orange);
    }

    protected override void OnAfterOpen() => StartRoutine(ShowGetItemCtrl([.. Model.rangelist]));

    static bool IsGrandPrize(XBGetItem prize) => prize.gridIndex == Model.GetXBItemConfigByType(HuntType)?.LuckyGridNum;

    IEnumerator ShowGetItemCtrl(XBGetItem[] found)
    {
        for (int i = 0; i < Math.Min(found.Length, m_Things.Length); i++)
        {
            m_Things[i].ShowWithAnimation(found[i]);
            // With the animation turned on, the sound was already played by the hunt page.
            if (Model.SkipsAnimation(HuntType) && IsGrandPrize(found[i])) SoundPlayer.Instance.PlayUIAudio(GrandPrizeSound);
            yield return Waits.Seconds(scaleTime);
        }
    }

    void UpdateCostType()
    {
        var set = Model.GetXBFuncSet(HuntType);
        xbManyBtnText.Text = Language.Get("HappyXB103", set.xbNums[XBFuncSet.MultipleDraw]);
        (int, Label, Picture)[] buttons = [(XBFuncSet.SingleDraw, xbMoneyText, costImage), (XBFuncSet.MultipleDraw, xbManyMoneyText, costImage2)];
        foreach (var (index, price, icon) in buttons)
        {
            bool paysWithTools = Model.GetCostType(HuntType, index, Model.IsUseToolXB()) == XBFuncSet.ByTools;
            bool isFree = index == XBFuncSet.SingleDraw && Model.IsHaveFreeXB(HuntType);
            price.Text = isFree ? Language.Get("Draws_Free") : $"{(paysWithTools ? set.costToolNums[index] : set.xbPrices[index])}";
            icon.SetActive(!isFree);
            if (paysWithTools)
                icon.SetSprite(ItemConfig.Get(set.costToolIds[index])?.IconKey ?? "");
            else UIHelper.SetIconWithMoneyType(icon, set.MoneyType);
        }
    }

    protected override void OnPreClose()
    {
        StopRoutines();
        Model.rangelist.Clear();
    }
}
