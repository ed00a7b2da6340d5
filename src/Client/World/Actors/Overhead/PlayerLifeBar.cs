namespace Vexal.UI;

/// <summary>Health of the player whom the hero has selected. A click shows that player's details.</summary>
public partial class PlayerLifeBar : Component
{
    ImageEx m_Icon;
    PressButton m_ViewPlayer;
    Label m_PlayerName, m_PlayerLevel, m_Hp;
    MultipleSmoothSlider m_MultipleSlider;
    float m_Delay = 0.4f, m_Value;
    int playerId;

    public MultipleSmoothSlider multipleSlider => m_MultipleSlider;
    public float delay => m_Delay;
    public float value { get => m_Value; set => m_MultipleSlider.value = m_Value = Math.Clamp(value, 0, 1); }

    static float GetShare(ulong hp, ulong maxHp) => maxHp == 0 ? 0 : (float)hp / maxHp;
    static string Text(ulong hp, ulong maxHp) => $"{UIHelper.ReplaceLargeNum(hp)}/{UIHelper.ReplaceLargeNum(maxHp)}";

    public void SetBaseInfo(int playerId, int job, int jobRank, string name, int level, ulong hp, ulong maxHp)
    {
        this.playerId = playerId;
        m_Icon.SetSprite(GeneralDefine.GetJobHeadPortrait(job, jobRank));
        (m_PlayerName.Text, m_PlayerLevel.Text, m_Hp.Text) = (name, $"{level}", Text(hp, maxHp));
        m_MultipleSlider.ResetValue(GetShare(hp, maxHp));
    }

    public void Show(ulong hp, ulong maxHp)
    {
        float now = GetShare(hp, maxHp);
        m_MultipleSlider.UpdateDelayTimes(value > now ? [0, m_Delay] : [m_Delay, 0]);
        value = now;
        m_Hp.Text = Text(hp, maxHp);
        Owner.Active = true;
    }

    public void Hide() => Owner.Active = false;

    protected override void OnEnabled()
    {
        m_MultipleSlider.ResetValue(value);
        m_ViewPlayer.AddListener(ViewPlayer);
    }

    protected override void OnDisabled() => m_ViewPlayer.RemoveAllListeners();

    void ViewPlayer() => PlayerDetails.ShowAreaPlayer(playerId);
}
