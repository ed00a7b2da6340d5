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

    /// <summary>Where the hero stood when the dialogue opened.</summary>
    Vector3 heroPosition;

    protected override void OnActived()
    {
        heroPosition = PlayerDatas.Instance.hero?.Pos ?? default;
        // It opens when the hero arrives. The player may be about to press something else.
        Pointer.IgnoreLatePress(Owner);
    }

    /// <summary>False while the player reads a window that covers the dialogue. Nothing continues by itself then.</summary>
    protected bool HasFocus => Windows.CanUseKeys(this) || PlayerActivity.ReadSecondsLeft <= 0 && !Windows.IsInterfaceHidden;

    protected override void OnPreClose() { if (m_Figure is not null) UI3DModelExhibition.Instance.StopShow(); }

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
