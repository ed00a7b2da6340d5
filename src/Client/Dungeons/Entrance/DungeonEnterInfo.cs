namespace Vexal.UI;

/// <summary>Replaces the start buttons while the dungeon can't be entered again yet. The player can end the waiting time with diamonds.</summary>
public class DungeonEnterInfo : Component
{
    Label surplusTimeText;
    PressButton clearBtn;
    DungeonEnterCoolDown? dungeonEnter;
    int shownSeconds = -1;

    public event Action? OnCoolDowndComplete;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnCreated() => clearBtn.AddListener(Clear);

    protected override void OnEnabled()
    {
        dungeonEnter = Model.GetEnterCoolDown(Model.currentDungeon.mapId);
        Model.dungeonEnterCoolDownUpdate += OnUpdate;
    }

    protected override void OnDisabled() => Model.dungeonEnterCoolDownUpdate -= OnUpdate;

    void OnUpdate() { if (dungeonEnter is not { suplursSeconds: > 0 }) Owner.Active = false; }

    protected override void OnStep()
    {
        int seconds = dungeonEnter?.suplursSeconds ?? 0;
        if (seconds != shownSeconds)
            surplusTimeText.Text = $"{Language.Get("FairyLand_Func12")}{TimeUtility.SecondsToDHMSCHS(seconds)}";
        shownSeconds = seconds;
        if (seconds > 0) return;
        Owner.Active = false;
        Signals.RaiseEach(OnCoolDowndComplete);
    }

    void Clear()
    {
        if (dungeonEnter is not { } coolDown) return;
        var question = UIHelper.ReplaceNewLine(Language.Get("FairyLand_Func11", coolDown.clearCoolDownCost));
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, isYes =>
        {
            if (isYes && Diamonds.CanPay(coolDown.clearCoolDownCost)) Model.RequestClearEnterCD(coolDown.mapId);
        });
    }
}
