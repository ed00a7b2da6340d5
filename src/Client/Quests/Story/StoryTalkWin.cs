namespace Vexal.UI;

/// <summary>
/// A talk of several lines between the hero and somebody else: who speaks stands on his side of the strip. A press anywhere goes on, and
/// after a while it goes on by itself.
/// </summary>
public abstract partial class StoryTalkWin : TalkWin
{
    PressButton m_Skip, m_EmptyAccepter;
    TexturePicture m_RawNpc, m_RawPlayer;
    TreeObject m_ContainerNpc, m_ContainerPlayer;
    Label m_NpcName, m_NpcDialogue, m_PlayerName, m_PlayerDialogue;
    RewardCells m_NpcRewardContainer, m_PlayerRewardContainer;

    /// <summary>Seconds since the line was shown.</summary>
    protected float timer;

    protected enum Speaker { Npc, Hero, Nobody }

    protected override void AddListeners()
    {
        m_EmptyAccepter.AddListener(() => { if (IsShown) GoOn(); });
        m_Skip.AddListener(() => { if (IsShown) OnSkip(); });
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnAfterClose() { if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>(); }

    /// <summary>The next line, or the end.</summary>
    protected abstract void GoOn();
    protected abstract void OnSkip();

    /// <param name="thanks">What the line brings; empty for most.</param>
    protected void Say(Speaker who, int npcId, string text, (int Id, ulong Count)[] thanks)
    {
        (m_ContainerNpc.Active, m_ContainerPlayer.Active) = (who == Speaker.Npc, who == Speaker.Hero);
        if (who == Speaker.Hero)
        {
            var data = PlayerDatas.Instance.baseData;
            (m_PlayerName.Text, m_PlayerDialogue.Text) = (data.PlayerName, text);
            m_PlayerRewardContainer.Show(thanks);
            UI3DModelExhibition.Instance.ShowPlayer(m_RawPlayer, data.Job, true);
        }
        else if (who == Speaker.Npc)
        {
            (m_NpcName.Text, m_NpcDialogue.Text) = (NPCConfig.Get(npcId)?.charName ?? "", text);
            m_NpcRewardContainer.Show(thanks);
            UI3DModelExhibition.Instance.ShowNPC(m_RawNpc, new() { npcId = npcId, isDialogue = true });
        }
    }
}
