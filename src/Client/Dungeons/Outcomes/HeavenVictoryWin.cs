namespace Vexal.UI;

/// <summary>The hero has won at least one fight.</summary>
public class HeavenVictoryWin : HeavenEndWin
{
    const double Milliseconds = 0.001;

    Label winCntText, fightTimeText, expValueText, rewardValueText;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        var result = Model.dungeonResult;
        winCntText.Text = result.conWinCnt.ToString();
        fightTimeText.Text = TimeUtility.SecondsToMS((int)(result.costTime * Milliseconds));
        expValueText.Text = FormatWithBonus(result.totalExp, result.extraTotalExp);
        rewardValueText.Text = FormatWithBonus(result.score, result.extrScore);
    }

    protected override void OnAfterOpen() => At.MoveLast();

    static string FormatWithBonus(long value, long more) =>
        UIHelper.ReplaceLargeNum(value) + (more > 0 ? $"<color=#8ddc11>(+{UIHelper.ReplaceLargeNum(more)})</color>" : "");
}
