namespace Vexal.UI;

/// <summary>A new level: which one, the skill that came with it or else what grew. It goes by itself, or with a press.</summary>
public partial class UpgradeWin : Window
{
    const float Stays = 3;

    Label m_Gain, m_Level;
    TreeObject m_Card;
    float left;

    /// <summary>How he was before; his new values come a moment after the level.</summary>
    internal static (int Level, int Health, int Attack) Before { get; set; }

    static PlayerDatas Hero => PlayerDatas.Instance;

    protected override void OnPreOpen()
    {
        left = Stays;
        Show();
        Hero.playerDataRefreshEvent += OnData;
        PlayerSkillDatas.OnRefreshSkill += Show;
    }

    protected override void OnPreClose()
    {
        Hero.playerDataRefreshEvent -= OnData;
        PlayerSkillDatas.OnRefreshSkill -= Show;
    }

    void OnData(PlayerDataType type) => Show();

    void Show()
    {
        m_Level.Text = Language.Get("UpgradeWin_Level", Hero.baseData.LV);
        var learned = Hero.skill.GetAllSkill().Values
            .Where(static skill => skill.skillCfg is { SkillLV: 1 } row && row.LearnLVReq > Before.Level && row.LearnLVReq <= Hero.baseData.LV);
        m_Gain.Text = learned.FirstOrDefault() is { } skill ? Language.Get("UpgradeWin_Skill", skill.skillCfg.SkillName)
            : Language.Get("UpgradeWin_Gain", Math.Max(0, Hero.extersion.MaxHP - Before.Health), Math.Max(0, Hero.extersion.MAXATK - Before.Attack));
    }

    /// <summary>What a boss is about to do stands in the same place, and comes first.</summary>
    protected override void LateUpdate()
    {
        if (!IsShown) return;
        m_Card.Active = !WindowCenter.Instance.IsOpen<BossNotifyWin>();
        if (m_Card.Active && (left -= Clocks.Step) <= 0) CloseImmediately();
    }
}
