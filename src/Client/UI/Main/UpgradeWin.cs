namespace Vexal.UI;

/// <summary>
/// Shown when the hero gains a level: the new level, and the unlocked skill. Closes after some seconds or with Escape. The increased attributes
/// appear in <see cref="AttributePromoteShowWin"/>.
/// </summary>
public partial class UpgradeWin : Window
{
    const float VisibleSeconds = 3, Height = 96, HeightWithoutSkill = 56;

    Label m_Gain, m_Level;
    TreeObject m_Card;
    float secondsLeft;

    /// <summary>The hero's level before the level-up.</summary>
    internal static int LevelBefore { get; set; }

    static PlayerDatas Hero => PlayerDatas.Instance;

    protected override void OnPreOpen()
    {
        secondsLeft = VisibleSeconds;
        Show();
        Hero.playerDataRefreshEvent += OnPlayerDataRefresh;
        PlayerSkillDatas.OnRefreshSkill += Show;
    }

    protected override void OnPreClose()
    {
        Hero.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerSkillDatas.OnRefreshSkill -= Show;
    }

    void OnPlayerDataRefresh(PlayerDataType type) => Show();

    void Show()
    {
        m_Level.Text = Language.Get("UpgradeWin_Level", Hero.baseData.LV);
        var learned = Hero.skill.GetAllSkill().Values
            .Where(static skill => skill.skillCfg is { SkillLV: 1 } row && row.LearnLVReq > LevelBefore && row.LearnLVReq <= Hero.baseData.LV);
        // A passive skill gets no button, so the player is told where to find it.
        m_Gain.Text = learned.FirstOrDefault()?.skillCfg is { } skill
            ? Language.Get(skill.FuncType == SkillModel.PASS_SKILL_TYPE ? "UpgradeWin_Passive" : "UpgradeWin_Skill", skill.SkillName) : "";
        m_Card.Get<UIRect>()!.Height = m_Gain.Text == "" ? HeightWithoutSkill : Height;
    }

    /// <summary>True while a warning about a boss's next skill or the result of a dungeon uses the same place. This window waits for them.</summary>
    internal static bool IsPlaceTaken => WindowCenter.Instance.IsOpen<BossNotifyWin>() || DungeonEndWin.IsResultVisible;

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        m_Card.Active = !IsPlaceTaken;
        if (m_Card.Active && (secondsLeft -= Clocks.Step) <= 0) CloseImmediately();
    }
}
