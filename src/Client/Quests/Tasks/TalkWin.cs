namespace Vexal.UI;

/// <summary>
/// Base of the dialogues with an NPC. The main interface is closed meanwhile. It opens again when the dialogue ends or when the hero walks away.
/// </summary>
public abstract class TalkWin : Window
{
    protected TexturePicture? m_Figure;

    protected static TaskModel Tasks => TaskModel.Instance;
    protected static WindowCenter Windows => WindowCenter.Instance;

    protected void ShowSpeaker(int npcId)
    {
        if (m_Figure is not null) UI3DModelExhibition.Instance.ShowNPC(m_Figure, new() { npcId = npcId, isDialogue = true });
    }

    protected static void PlayVoice(int voice) { if (voice != 0) SoundPlayer.Instance.PlayNpcAudio(voice); }

    /// <summary>
    /// Seconds in which the dialogue's own buttons ignore clicks, and in which Space, Enter and clicks beside it don't continue it. A dialogue
    /// often opens while the player is about to press something else. Otherwise he would accept a quest without having read a word.
    /// </summary>
    const float IgnoreClickSeconds = 0.4f, IgnoreElsewhereSeconds = 1.2f;
    /// <summary>Real time from which the player sees the dialogue: the end of the frame in which it opens, which can take long.</summary>
    double seenAt;
    /// <summary>Where the hero stood when the dialogue opened.</summary>
    Vector3 heroPosition;

    protected override void OnActived()
    {
        seenAt = double.PositiveInfinity;
        MainThread.Post(() => seenAt = Clocks.ExactReal);
        heroPosition = PlayerDatas.Instance.hero?.Pos ?? default;
    }

    /// <summary>True while a click probably wasn't meant for the dialogue, for example the second one of a double click on the NPC.</summary>
    protected bool IgnoresClicks => Input.PressTime <= seenAt + IgnoreClickSeconds;

    /// <summary>True while a click beside the dialogue, or a key, probably wasn't meant for it.</summary>
    protected bool IgnoresInputElsewhere => Input.PressTime <= seenAt + IgnoreElsewhereSeconds;

    /// <summary>False while another window covers the dialogue. Nothing continues by itself then.</summary>
    protected bool HasFocus => Windows.CanUseKeys(this);

    /// <summary>True if the player continues with Space, Enter or a click beside the window.</summary>
    protected bool IsContinuePressed => !IgnoresInputElsewhere && HasFocus
        && (IsContinueKeyDown || Input.ButtonDown() && !Pointer.IsOverInterface);

    /// <summary>True if Space or Enter was pressed, which continue a dialogue.</summary>
    internal static bool IsContinueKeyDown => Input.Down(Key.Space) || Input.Down(Key.Enter);

    protected override void OnPreClose()
    {
        Pointer.IgnoreLatePress(Owner);
        if (m_Figure is not null) UI3DModelExhibition.Instance.StopShow();
    }

    /// <returns>True if the dialogue has been closed, because another window has opened or because the NPC is too far away.</returns>
    protected bool CloseIfEnded()
    {
        if (Windows.ExistAnyFullScreenOrMaskWin())
        {
            // The dialogue starts again when the player closes the other window.
            Tasks.RepeatTalkLater();
            Windows.Close(Name);
            return true;
        }
        if (Windows.IsOpen<MainInterfaceWin>())
        {
            Windows.Close(Name);
            return true;
        }
        if (!HasHeroLeft() && !HasMovedAway()) return false;
        End();
        PlayerDatas.Instance.hero!.LockTarget = null;
        return true;
    }

    /// <summary>True if the hero has walked away or died.</summary>
    internal static bool HasHeroLeft()
    {
        float maxDistance = GeneralDefine.FarawayNpcDist;
        return PlayerDatas.Instance.hero is { } hero
            && (hero.ActorInfo.serverDie || hero.LockTarget is { } npc && MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) > maxDistance * maxDistance);
    }

    /// <summary>True if the hero has gone on a trip, for which he has turned to somebody else.</summary>
    bool HasMovedAway() => PlayerDatas.Instance.hero is { } hero
        && MathUtility.DistanceSqrtXZ(heroPosition, hero.Pos) > GeneralDefine.FarawayNpcDist * GeneralDefine.FarawayNpcDist;

    protected void End()
    {
        SelectionManager.Release(SelectionManager.E_Type.Green);
        Windows.Close(Name);
        Windows.Open<MainInterfaceWin>();
    }
}
