using Vexal.UI;

namespace Client.Tests.Quests;

/// <summary>The first guide, which points at a quest.</summary>
sealed class NewBieWinShow : WindowShow
{
    public override void Open(string window) => NewBieCenter.Instance.StartNewBieGuide(1);
    public override void Ready() => Player.Sees(static () => UITestDriver.Find("SelectBox1") is not null, 3);
}

/// <summary>The hint for the first attack.</summary>
sealed class FunctionalGuideWinShow : WindowShow
{
    public override void Open(string window)
    {
        const int attackHint = 12;
        NewBieCenter.Instance.ResetGuide(attackHint);
        FunctionalGuideCenter.Instance.StartGuide(attackHint);
        WindowCenter.Instance.Open(window);
    }
}

sealed class FlySkillIconWinShow : WindowShow
{
    public override string? ReasonNotShown => "it closes as soon as the icon has arrived";
    public override bool HasNothingToRead => true;
}

/// <summary>A villager speaks.</summary>
sealed class GuideDialogueWinShow : WindowShow
{
    public override void Open(string window)
    {
        var talk = GuideDialogueModel.Instance;
        talk.dialogID = Numbers.ReadOr<int>(DialogConfig.GetKeys().FirstOrDefault(), GuideDialogueModel.NoDialogue);
        base.Open(window);
    }

    public override string? ReasonNotShown => DialogConfig.GetKeys().Count > 0 ? null : "nobody has anything to say yet";
}

sealed class GuideMessageWinShow : WindowShow
{
    public override void Open(string window)
    {
        var message = GuideMessageModel.Instance;
        (message.content, message.duration) = (Language.Get("Operate7"), GuideMessageModel.NoTimeLimit);
        base.Open(window);
    }
}

/// <summary>A finger points at the attack button.</summary>
sealed class NewGuideWinShow : WindowShow
{
    public override void Open(string window)
    {
        var guide = NewGuideModel.Instance;
        (guide.content, guide.componentPath, guide.size) = (Language.Get("Operate4"), "MainInterfaceWin/AttackBtn", new(140, 140));
        (guide.direction, guide.showMask) = (2, true);
        base.Open(window);
    }
}

/// <summary>The hero has unlocked all functions, so the first announcement is opened directly.</summary>
sealed class FunctionForecastWinShow : WindowShow
{
    public override void Open(string window)
    {
        FunctionForecastTip.OpenTag = FunctionForecastConfig.GetValues().First().FuncId;
        base.Open(window);
    }
}

/// <summary>A hero of a middle level: some functions are unlocked, one reward is claimed, and the last functions are still hidden.</summary>
sealed class FeatureNotice2WinShow : WindowShow
{
    public override void Open(string window)
    {
        PlayerDatas.Instance.baseData.LV = 29;
        FuncOpen.Instance.UpdateFuncState(States(30));
        FeatureNoticeModel.Instance.OpenFuncAwardState(States(30));
        base.Open(window);
    }

    static HA302_tagMCFuncOpenStateList States(int level) => new()
    {
        FuncStateList = [.. FunctionForecastConfig.GetValues().Select(row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState
        {
            FuncID = (byte)row.FuncId, State = (byte)(row.DisplayLevel < level ? 1 : 0), AwardState = (byte)(row.DisplayLevel < 21 ? 1 : 0),
        })],
    };
}

/// <summary>Two recommendations for gaining power are available.</summary>
sealed class HoistingWinShow : WindowShow
{
    public override void Open(string window)
    {
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = 40, State = 1 }, new() { FuncID = 78, State = 1 }] });
        base.Open(window);
    }
}
