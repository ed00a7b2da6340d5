namespace Vexal.UI;

/// <summary>The hero has won at least one fight.</summary>
public class HeavenVictoryWin : HeavenEndWin
{
    const double SecondsPerMillisecond = 0.001;

    Label winCntText, fightTimeText, expValueText, rewardValueText;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        var result = Model.dungeonResult;
        winCntText.Text = result.conWinCnt.ToString();
        fightTimeText.Text = TimeUtility.SecondsToDHMSCHS(Math.Max(1, (int)(result.costTime * SecondsPerMillisecond)));
        expValueText.Text = FormatWithBonus(result.totalExp, result.extraTotalExp);
        rewardValueText.Text = FormatWithBonus(result.score, result.extrScore);
    }

    protected override void OnAfterOpen() => At.MoveLast();

    static string FormatWithBonus(long value, long bonus) =>
        UIHelper.ReplaceLargeNum(value) + (bonus > 0 ? $"<color=#8ddc11>(+{UIHelper.ReplaceLargeNum(bonus)})</color>" : "");
}
