using System.Collections;

namespace Vexal.UI;

/// <summary>Asks about an item: how many there are, how many it takes, with a box to tick.</summary>
public class IconConfirmWin : TickQuestionWin
{
    Label? topText, bottomText;
    CommonItemBaisc? itemBaisc;

    public override void ReadQuestion()
    {
        answer = ConfirmCancel.OnIconToggleConfirmAct;
        // What another question was answered with says nothing about this one.
        Ask(ConfirmCancel.iconTitle, ConfirmCancel.iconToggleText, ticked: false);
        Write(topText, ConfirmCancel.iconTopInfo);
        Write(bottomText, ConfirmCancel.iconBottomInfo);
        itemBaisc.SetActive(false);
        if (windowState == WindowState.Opened) StartRoutine(ShowItem());
    }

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
