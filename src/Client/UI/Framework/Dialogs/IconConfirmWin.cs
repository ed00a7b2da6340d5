using System.Collections;

namespace Vexal.UI;

/// <summary>Asks about an item: how many there are, how many it takes, with a box to tick.</summary>
public class IconConfirmWin : Window, IAsks
{
    Label? m_Title, topText, bottomText, m_ToggleTxt;
    CommonItemBaisc? itemBaisc;
    TickBox? m_Toggle;
    PressButton? m_ConfirmBtn, m_CancelBtn, m_CloseBtn;
    Action<bool, bool>? answer;

    protected override void AddListeners()
    {
        m_ConfirmBtn.AddListener(() => Answer(true));
        m_CancelBtn.AddListener(() => Answer(false));
        m_CloseBtn.AddListener(CloseClick);
    }

    /// <summary>Closed first: the answer may lead to the next question, which wants this window again.</summary>
    void Answer(bool confirmed)
    {
        CloseClick();
        answer?.Invoke(confirmed, m_Toggle.Live() is { On: true });
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        answer = ConfirmCancel.OnIconToggleConfirmAct;
        Write(m_Title, ConfirmCancel.iconTitle);
        Write(topText, ConfirmCancel.iconTopInfo);
        Write(bottomText, ConfirmCancel.iconBottomInfo);
        Write(m_ToggleTxt, ConfirmCancel.iconToggleText);
        // What another question was answered with says nothing about this one.
        if (m_Toggle.Live() is { } box) box.On = false;
        itemBaisc.SetActive(false);
        if (windowState == WindowState.Opened) StartRoutine(ShowItem());
    }

    static void Write(Label? label, string text) { if (label.Live() is { } live) live.Text = text; }

    protected override void OnAfterOpen()
    {
        At.MoveLast();
        StartRoutine(ShowItem());
    }

    IEnumerator ShowItem()
    {
        yield return null;
        if (itemBaisc.Live() is not { } cell) yield break;
        var (item, have, need) = (ConfirmCancel.iconItemId, ConfirmCancel.iconHaveCnt, ConfirmCancel.iconNeedCnt);
        cell.SetActive(true);
        cell.Init(new(item));
        cell.countText.SetActive(true);
        Write(cell.countText, need < 1 ? have.ToString() : UIHelper.AppendColor(have < need ? TextColType.Red : TextColType.Green, have.ToString(), have >= need) + "/" + need);
        cell.button.SetListener(() => ItemTipUtility.Show(item));
    }
}
