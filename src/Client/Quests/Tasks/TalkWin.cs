using System.Collections;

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
    /// Seconds in which the button of the dialogue ignores clicks, and in which the rest of the dialogue does. A dialogue often opens while the
    /// player is about to press something that was there before. Otherwise he would miss a text.
    /// </summary>
    const float IgnoreClickSeconds = 0.4f, IgnoreAreaSeconds = 5;
    /// <summary>Real time from which the player sees the dialogue: the end of the frame in which it opens, which can take long.</summary>
    double seenAt;
    /// <summary>Where the hero stood when the dialogue opened.</summary>
    Vector3 heroPosition;

    protected override void OnActived()
    {
        seenAt = double.PositiveInfinity;
        MainThread.Post(() => seenAt = Clocks.ExactReal);
        heroPosition = PlayerDatas.Instance.hero?.Pos ?? default;
        StartRoutine(ShowButtons());
    }

    /// <summary>The buttons that ignore clicks at first.</summary>
    private protected virtual PressButton?[] AnswerButtons => [];

    /// <summary>The buttons appear only when they accept clicks, so that no player presses "Continue" too early.</summary>
    IEnumerator ShowButtons()
    {
        const float fadeSeconds = 0.15f;
        GroupFade[] fades = [.. AnswerButtons.Select(static button => button.IfAlive()?.Owner.GetOrAdd<GroupFade>()).OfType<GroupFade>()];
        foreach (var fade in fades) fade.Alpha = 0;
        while (Clocks.ExactReal <= seenAt + IgnoreClickSeconds) yield return null;
        foreach (var fade in fades) PropertyAnimation.Fade(fade, 1, fadeSeconds);
    }

    /// <summary>True while a click probably wasn't meant for the dialogue, for example the second one of a double click on the NPC.</summary>
    protected bool IgnoresClicks => Input.PressTime <= seenAt + IgnoreClickSeconds;

    /// <summary>True while a click on the text probably was meant for something that the dialogue has covered.</summary>
    protected bool IgnoresAreaClicks => Input.PressTime <= seenAt + IgnoreAreaSeconds;

    /// <summary>False while another window covers the dialogue. Nothing continues by itself then.</summary>
    protected bool HasFocus => Windows.CanUseKeys(this);

    protected override void OnPreClose()
    {
        if (m_Figure is not null) UI3DModelExhibition.Instance.StopShow();
        Pointer.IgnoreLatePress(Owner, evenAfterPress: true);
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
