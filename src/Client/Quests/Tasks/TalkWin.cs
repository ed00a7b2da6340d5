namespace Vexal.UI;

/// <summary>A talk: the main interface steps aside for it and comes back when it ends, or when the hero walks away.</summary>
public abstract class TalkWin : Window
{
    protected TexturePicture? m_Figure;

    protected static TaskModel Tasks => TaskModel.Instance;
    protected static WindowCenter Windows => WindowCenter.Instance;

    protected void ShowSpeaker(int npcId)
    {
        if (m_Figure is not null) UI3DModelExhibition.Instance.ShowNPC(m_Figure, new() { npcId = npcId, isDialogue = true });
    }

    protected static void Speak(int voice) { if (voice != 0) SoundPlayer.Instance.PlayNpcAudio(voice); }

    /// <summary>Whoever strikes while somebody begins to speak has not read him yet.</summary>
    const float FirstWord = 0.4f;
    float since;

    protected override void OnActived() => since = Clocks.Real;

    /// <summary>No question stands before him: meanwhile nothing is said or answered by itself.</summary>
    protected bool IsHeard => Windows.HearsKeys(this);

    /// <summary>Space, Enter or a press beside the window: he has read it.</summary>
    protected bool IsPressedOn => Clocks.Real - since > FirstWord && IsHeard
        && (IsReadKeyDown || Input.ButtonDown() && !Pointer.OverInterface);

    /// <summary>The keys by which a player says that he has read a line.</summary>
    internal static bool IsReadKeyDown => Input.Down(Key.Space) || Input.Down(Key.Enter);

    protected override void OnPreClose() { if (m_Figure is not null) UI3DModelExhibition.Instance.StopShow(); }

    /// <returns>The talk is over: somebody has called the main interface back, or nobody is there to talk to.</returns>
    protected bool HasEnded()
    {
        if (Windows.ExistAnyFullScreenOrMaskWin())
        {
            // He says it again when the player has looked at that.
            Tasks.PutOffTalk();
            Windows.Close(Name);
            return true;
        }
        if (Windows.IsOpen<MainInterfaceWin>())
        {
            Windows.Close(Name);
            return true;
        }
        if (!IsLeft()) return false;
        End();
        PlayerDatas.Instance.hero!.LockTarget = null;
        return true;
    }

    /// <summary>The hero has walked away, or fallen.</summary>
    protected static bool IsLeft()
    {
        float far = GeneralDefine.FarawayNpcDist;
        return PlayerDatas.Instance.hero is { } hero
            && (hero.ActorInfo.serverDie || hero.LockTarget is { } partner && MathUtility.DistanceSqrtXZ(partner.Pos, hero.Pos) > far * far);
    }

    protected void End()
    {
        SelectionManager.Release(SelectionManager.E_Type.Green);
        Windows.Close(Name);
        Windows.Open<MainInterfaceWin>();
    }
}
