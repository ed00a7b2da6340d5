namespace Vexal.UI;

/// <summary>
/// The hero's blows and skills, under the thumb or under the keys: space strikes, the digits are the places of the bar, R rolls, Tab
/// marks the next enemy. A skill goes off when the thumb lifts, and by its key at once; one that is charged begins with the press and
/// ends with the release. The blow itself comes with the press.
/// </summary>
public partial class SkillContainer : Component, IMainInterfacePart
{
    PressButton m_Target;
    SkillButton[]? m_Skills;
    /// <summary>The place has taken them away.</summary>
    bool taken;
    XpSkill m_Xp;

    /// <summary>The interface asks for them before it is shown for the first time.</summary>
    SkillButton[] Skills => m_Skills ??= [.. Owner.AllBelow<SkillButton>(true)];
    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static bool IsCharged(SkillButton button) => SkillConfig.Get(button.skillId) is { CastTime: >= 1 };

    protected override void OnCreated()
    {
        m_Target.AddListener(static () => Hero?.SwitchTarget());
        foreach (var button in Skills)
        {
            button.AddDownListener(() => { if (IsCharged(button)) Hero?.CastSkill(button.skillId); });
            button.AddUpListener(() =>
            {
                if (IsCharged(button)) Hero?.Behaviour.DoPrepareCast(button.skillId);
                else Hero?.CastSkill(button.skillId);
            });
        }
    }

    void IMainInterfacePart.Init()
    {
        PlayerSkillDatas.OnRefreshSkill += Show;
        PlayerSkillDatas.OnQuickSkillRefresh += Show;
        Show();
        m_Xp.Init();
        if (taken == DungeonOpenTimeConfig.MayCast) (Owner.Active, taken) = (taken, !taken);
    }

    void IMainInterfacePart.UnInit()
    {
        PlayerSkillDatas.OnRefreshSkill -= Show;
        PlayerSkillDatas.OnQuickSkillRefresh -= Show;
        foreach (var button in Skills) button.Dispose();
        m_Xp.Unit();
    }

    void Show()
    {
        MainWinSkillController.Instance.InitSkill();
        foreach (var button in Skills) button.Initialize(MainWinSkillController.Instance.GetSkill(button.m_Index));
    }

    internal static void Strike() => Hero?.ComAtk();

    static Key KeyOf(SkillButton button) => button.m_Index == 0 ? Key.R : Key.N0 + button.m_Index;

    protected override void OnStep()
    {
        bool free = WindowCenter.Instance.HeroHearsKeys();
        // While somebody talks the main interface is closed, but its parts go on stepping.
        free &= WindowCenter.Instance.IsOpen<MainInterfaceWin>();
        if (free && Input.Down(Key.Space)) Strike();
        if (free && Input.Down(Key.Tab)) Hero?.SwitchTarget();
        foreach (var button in Skills)
        {
            if (free && Input.Down(KeyOf(button)))
            {
                button.Press();
                // The hero answers in the frame in which the key goes down.
                if (!IsCharged(button)) button.Release(true);
            }
            else if (Input.Up(KeyOf(button)) && IsCharged(button)) button.Release(true);
        }
    }
}

/// <summary>The blow under the thumb: whoever presses wants it now.</summary>
public class BlowButton : SkillButtonInterface
{
    public override void OnDown(PointerEvent at) { if (at.Button == 0) SkillContainer.Strike(); }
}
