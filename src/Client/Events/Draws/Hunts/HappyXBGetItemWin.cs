using System.Collections;

namespace Vexal.UI;

/// <summary>What was found, one thing after the other, and the ways to look again. A new wish closes it.</summary>
public class HappyXBGetItemWin : Window
{
    const float Apart = 0.2f;
    const int Luck = 67;

    XBGetItemCell[] m_Things = [];
    Label m_Line, m_Score, m_ManyText, m_OnePrice, m_ManyPrice, m_ToolText;
    Picture m_OneMoney, m_ManyMoney;
    PressButton m_One, m_Many, m_Back;
    TickBox m_UseTools;
    TreeObject m_Tools, m_Joy;

    static HappyXBModel Model => ModelCenter.Instance.GetModel<HappyXBModel>();
    static int Kind => Model.hunt;

    protected override void AddListeners()
    {
        m_One.AddListener(() => Again(XBFuncSet.One));
        m_Many.AddListener(() => Again(XBFuncSet.Many));
        m_Back.AddListener(CloseClick);
        m_UseTools.SetListener(on =>
        {
            Model.SetUseToolXB(on);
            ShowPrices();
        });
        WhileOpen(Model, nameof(HappyXBModel.StartXBEvent), (Action<int>)(_ => CloseImmediately()));
    }

    /// <summary>A free look is never paid for.</summary>
    static void Again(int index)
    {
        if (index == XBFuncSet.One && Model.IsHaveFreeXB(Kind)) Model.SendFree(Kind);
        else Model.SendXBQuest(Kind, index, Model.IsUseToolXB());
    }

    protected override void OnPreOpen()
    {
        m_Tools.Active = Model.ToolsFor(Kind) > 0;
        m_ToolText.Text = Language.Get("Draws_Tools", Model.ToolsFor(Kind));
        m_UseTools.On = Model.IsUseToolXB();
        m_Score.Text = Language.Get("Draws_Marks", Model.addXBScore);
        m_Line.Text = Language.Get(Model.rangelist.Exists(IsWish) ? "Draws_FoundWish" : "Draws_Found");
        ShowPrices();
        foreach (var cell in m_Things) cell.SetActive(false);
        m_Joy.Active = Model.rangelist.Exists(static one => ItemConfig.Get(one.itemId)?.ItemColor >= XBGetItemCell.Orange);
    }

    protected override void OnAfterOpen() => StartRoutine(Reveal([.. Model.rangelist]));

    static bool IsWish(XBGetItem thing) => thing.gridIndex == Model.GetXBItemConfigByType(Kind)?.LuckyGridNum;

    IEnumerator Reveal(XBGetItem[] found)
    {
        for (int i = 0; i < Math.Min(found.Length, m_Things.Length); i++)
        {
            m_Things[i].Welcome(found[i]);
            // Whoever has watched the ring has heard it already.
            if (Model.ShowsAtOnce(Kind) && IsWish(found[i])) SoundPlayer.Instance.PlayUIAudio(Luck);
            yield return Waits.Seconds(Apart);
        }
    }

    void ShowPrices()
    {
        var set = Model.GetXBFuncSet(Kind);
        m_ManyText.Text = Language.Get("HappyXB103", set.xbNums[XBFuncSet.Many]);
        (int, Label, Picture)[] ways = [(XBFuncSet.One, m_OnePrice, m_OneMoney), (XBFuncSet.Many, m_ManyPrice, m_ManyMoney)];
        foreach (var (index, price, sign) in ways)
        {
            bool tools = Model.GetCostType(Kind, index, Model.IsUseToolXB()) == XBFuncSet.ByTools;
            bool free = index == XBFuncSet.One && Model.IsHaveFreeXB(Kind);
            price.Text = free ? Language.Get("Draws_Free") : $"{(tools ? set.costToolNums[index] : set.xbPrices[index])}";
            sign.SetActive(!free);
            if (tools) sign.SetSprite(ItemConfig.Get(set.costToolIds[index])?.IconKey ?? ""); else UIHelper.SetIconWithMoneyType(sign, set.MoneyType);
        }
    }

    protected override void OnPreClose()
    {
        StopRoutines();
        Model.rangelist.Clear();
    }
}
