namespace Vexal.UI;

/// <summary>Confirms that the hero is now registered as a helper whom other players can call.</summary>
public class AssistCheckInSuccessWin : Window
{
    Label infoText, conditionText;
    PressButton sureBtn;

    protected override void AddListeners() => sureBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        infoText.Text = Language.Get("DungeonAssist124", DungeonAssistModel.Instance.checkInTotalTime);
        conditionText.Text = Language.Get("DungeonAssist123", DailyQuestConfig.Get(DailyQuestType.DungeonAssist)?.OnceActivity ?? 0);
    }
}
