using System.Collections;

namespace Vexal.UI;

/// <summary>Asks a question about an item and shows how many the player has and needs. Has a checkbox.</summary>
public class IconConfirmWin : CheckboxQuestionWin
{
    Label? topText, bottomText;
    CommonItemBaisc? itemBaisc;

    public override void ReadQuestion()
    {
        answer = ConfirmCancel.OnIconToggleConfirmAct;
        // The checkbox starts empty; its last state belonged to another question.
        Ask(ConfirmCancel.iconTitle, ConfirmCancel.iconToggleText, ticked: false);
        SetText(topText, ConfirmCancel.iconTopInfo);
        SetText(bottomText, ConfirmCancel.iconBottomInfo);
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
        if (itemBaisc.IfAlive() is not { } cell) yield break;
        var (item, have, need) = (ConfirmCancel.iconItemId, ConfirmCancel.iconHaveCnt, ConfirmCancel.iconNeedCnt);
        cell.SetActive(true);
        cell.Init(new(item));
        cell.countText.SetActive(true);
        SetText(cell.countText, need < 1 ? have.ToString()
            : UIHelper.AppendColor(have < need ? TextColType.Red : TextColType.Green, have.ToString(), have >= need) + "/" + need);
        cell.button.SetListener(() => ItemTipUtility.Show(item));
    }
}
