namespace Vexal.UI;

/// <summary>Base of the result windows of the heaven battle. The button leaves the battle.</summary>
public abstract class HeavenEndWin : Window
{
    PressButton sureBtn;

    protected static DungeonModel Model => DungeonModel.Instance;

    protected override void AddListeners() => sureBtn.AddListener(() =>
    {
        CloseImmediately();
        Model.ExitCurrentDungeon();
    });

    protected override void OnPreOpen() => DungeonEndWin.ShowHero(Owner);
    protected override void OnAfterClose() => UI3DModelExhibition.Instance.StopShow();
}

/// <summary>The hero has won no fight.</summary>
public class HeavenFailureWin : HeavenEndWin;
