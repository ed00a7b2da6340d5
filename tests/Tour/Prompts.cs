using Vexal.UI;

/// <summary>Answers what the game shows, like a player who reads it: lessons, dialogues, rewards, and windows that open automatically.</summary>
sealed class Prompts(Controls controls, Diary diary)
{
    /// <summary>Seconds spent on reading a dialogue, one line of it, and a window that opens automatically.</summary>
    const double DialogueSeconds = 4, LineSeconds = 2.5, WindowSeconds = 3;
    /// <summary>A notice card that stays after it was accepted is ignored for so many seconds.</summary>
    const double CardSeconds = 20;
    const int MaxFailedRevivals = 4;

    readonly Dictionary<string, double> acceptedCards = [];
    int failedRevivals;

    static WindowCenter Windows => WindowCenter.Instance;
    static bool IsQuestionOpen => Windows.IsOpen("PopConfirmWin") || Windows.IsOpen("ToggleConfirmWin");
    static bool IsWorldCovered => !Windows.CanUseKeys() || !Windows.IsOpen<MainInterfaceWin>() || Windows.ExistAnyFullScreenOrMaskWin();

    /// <summary>Returns false if nothing on the screen waits for an answer.</summary>
    public bool TryAnswer(GA_Hero hero)
    {
        if (NewBieCenter.Instance.inGuiding) FollowLesson();
        else if (hero.ActorInfo.serverDie) Revive();
        else if (Windows.IsOpen<BoxGetItemWin>() || IsQuestionOpen) Close(DialogueSeconds);
        else if (UITestDriver.Find("markRay") is not null) Click("m_Next", LineSeconds);
        else if (Windows.Get<DialogueDuidanceWin>() is { IsShown: true } talk && Windows.CanUseKeys(talk))
            Click("m_Next", LineSeconds);
        // The dialogue waits for room in the bag.
        else if (Windows.IsOpen<TaskBoxBGMWin>() && PackModel.Instance.GetEmptyGridCount(PackType.Item) < 1) Close(DialogueSeconds);
        else if (Windows.IsOpen<TaskBoxBGMWin>()) { Click("_BtnRewards", DialogueSeconds); controls.Wait(0.5); }
        else if (Windows.IsOpen<DefaultDialogueBoxWin>()) Click("_CloseBtn", DialogueSeconds);
        else if (Windows.IsOpen<ExtendWin>()) Click("Extendbtn", WindowSeconds);
        else if (IsWorldCovered) Close(WindowSeconds);
        else return false;
        return true;
    }

    /// <summary>Presses the place to which the lesson points.</summary>
    void FollowLesson()
    {
        controls.Wait(1.5);
        if (UITestDriver.Find("m_ClickHintRoot") is { } hint) controls.Click(ScreenSpace.FromPlane(new(hint.At.Position.X, hint.At.Position.Y)));
        controls.Wait(0.5);
    }

    /// <summary>
    /// The button is disabled for some seconds after a death. If it can't be pressed for a long time, another window covers it and is closed.
    /// </summary>
    void Revive()
    {
        controls.Wait(WindowSeconds);
        if (controls.TryClick("m_SafeReborn")) failedRevivals = 0;
        else if (++failedRevivals % MaxFailedRevivals == 0) controls.Escape();
        // After a boss the hero revives by himself, and waits until the player presses something.
        else controls.Key(Groundwork.Key.Tab);
        controls.Wait(1);
    }

    /// <summary>Closes the window on top after reading, unless a lesson or a dialogue has begun meanwhile. This key would end it.</summary>
    void Close(double readingSeconds)
    {
        bool wasInDialogue = !TaskModel.IsOPenAutoResolve();
        controls.Wait(readingSeconds);
        if (!NewBieCenter.Instance.inGuiding && (wasInDialogue || TaskModel.IsOPenAutoResolve())) controls.Escape();
    }

    /// <summary>Presses a button after reading. If another window covers the button, closes that window.</summary>
    void Click(string button, double readingSeconds)
    {
        controls.Wait(readingSeconds);
        if (controls.TryClick(button, out var obstacle)) return;
        diary.Write($"can't press {button}: {obstacle}");
        controls.Escape();
    }

    /// <summary>Accepts whatever a notice card offers.</summary>
    public bool TryAcceptCard()
    {
        if (TreeRoots.FindComponents<PushPanel>().Find(static panel => panel.IsActive() && panel.At.Scale != default)?.Owner is not { } card
            || (card.FindDeep("Do") ?? card.FindDeep("m_Use") ?? card.FindDeep("m_Puton"))?.Get<PressButton>() is not { } button) return false;
        if (acceptedCards.TryGetValue(card.Name, out double accepted) && controls.Played - accepted < CardSeconds) return false;
        acceptedCards[card.Name] = controls.Played;
        button.OnClick(new());
        controls.Wait(0.5);
        return true;
    }
}
