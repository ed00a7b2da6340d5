namespace Vexal.UI;

/// <summary>The end of the battle in heaven. With a press the hero goes home.</summary>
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

/// <summary>The hero has lost every fight.</summary>
public class HeavenFailureWin : HeavenEndWin;
