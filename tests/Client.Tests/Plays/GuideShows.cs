using Vexal.UI;

namespace Client.Tests.Plays;

/// <summary>The first guide: a press on a quest.</summary>
sealed class NewBieWinShow : WindowShow
{
    public override void Open(string window) => NewBieCenter.Instance.StartNewBieGuide(1);
    public override void Ready() => Player.Sees(static () => Stepper.Find("SelectBox1") is not null, 3);
}

/// <summary>Hints at the first blow and the first skill.</summary>
sealed class FunctionalGuideWinShow : WindowShow
{
    public override void Open(string window)
    {
        foreach (int hint in (int[])[12, 13])
        {
            NewBieCenter.Instance.ResetGuide(hint);
            FunctionalGuideCenter.Instance.StartGuide(hint);
        }
        WindowCenter.Instance.Open(window);
    }
}

sealed class FlySkillIconWinShow : WindowShow
{
    public override string? Elsewhere => "it goes as soon as the skill has arrived";
}
