namespace Vexal.UI;

/// <summary>Dialogue bar with an NPC on one side and the hero on the other, who speak in turn.</summary>
public partial class TwoSpeakerDialogue : Component, ITakesClick
{
    public enum Speaker { Npc, Hero, Nobody }

    PressButton m_Skip, m_EmptyAccepter, m_Next;
    TexturePicture m_RawNpc, m_RawPlayer;
    TreeObject m_ContainerNpc, m_ContainerPlayer;
    Label m_NpcName, m_NpcDialogue, m_PlayerName, m_PlayerDialogue, m_Time;
    RewardCells m_NpcRewardContainer, m_PlayerRewardContainer;
    int shownSeconds = -1;

    internal void Listen(Action onContinue, Action onSkip)
    {
        m_Next.AddListener(onContinue);
        m_EmptyAccepter.AddListener(onContinue);
        m_Skip.AddListener(onSkip);
    }

    /// <summary>A click beside the bar counts like one on it.</summary>
    void ITakesClick.OnClick(PointerEvent at) => m_EmptyAccepter.OnClick(at);

    /// <summary>Shows the seconds until the next line appears by itself.</summary>
    public void ShowTime(int seconds)
    {
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        m_Time.Text = Language.Get("TaskContinueCount", seconds);
    }

    /// <summary>For dialogues in which the next line only appears after a click.</summary>
    public void HideTime()
    {
        if (shownSeconds == -1 && m_Time.Text == "") return;
        shownSeconds = -1;
        m_Time.Text = "";
    }

    /// <param name="rewards">Rewards to show with the line, mostly empty.</param>
    /// <param name="name">Replaces the name of the NPC.</param>
    public void ShowLine(Speaker speaker, int npcId, string text, (int Id, ulong Count)[] rewards, string? name = null)
    {
        (m_ContainerNpc.Active, m_ContainerPlayer.Active) = (speaker == Speaker.Npc, speaker == Speaker.Hero);
        if (speaker == Speaker.Hero)
        {
            var data = PlayerDatas.Instance.baseData;
            (m_PlayerName.Text, m_PlayerDialogue.Text) = (data.PlayerName, text);
            m_PlayerRewardContainer.Show(rewards);
            UI3DModelExhibition.Instance.ShowPlayer(m_RawPlayer, data.Job, true);
        }
        else if (speaker == Speaker.Npc)
        {
            (m_NpcName.Text, m_NpcDialogue.Text) = (name ?? NPCConfig.Get(npcId)?.charName ?? "", text);
            m_NpcRewardContainer.Show(rewards);
            UI3DModelExhibition.Instance.ShowNPC(m_RawNpc, new() { npcId = npcId, isDialogue = true });
        }
    }
}
