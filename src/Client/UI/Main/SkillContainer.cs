namespace Vexal.UI;

/// <summary>
/// The hero's attack and skill buttons, and their keys: Space for the normal attack, digits for the skills, E for the ultimate skill, R for the
/// dodge roll, Tab to select the next enemy. Skills are cast when the button is released, or when the key is pressed. Charged skills start on press
/// and are cast on release. The normal attack starts on press.
/// </summary>
public partial class SkillContainer : Component, IMainInterfacePart
{
    PressButton m_Target;
    SkillButton[]? m_Skills;
    /// <summary>True if the buttons are hidden because skills can't be used in this dungeon.</summary>
    bool isHiddenByDungeon;
    XpSkill m_Xp;
    SkillTurnplate m_Groups;
    /// <summary>
    /// Server id of the enemy that the hero attacked when the connection broke; 0 if the player has released the attack key since, or has steered.
    /// </summary>
    uint m_LostEnemy;

    /// <summary>Found on first use, because other code needs them before the interface is first shown.</summary>
    SkillButton[] Skills => m_Skills ??= [.. Owner.FindAllBelow<SkillButton>(true)];
    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static bool IsCharged(SkillButton button) => SkillConfig.Get(button.skillId) is { CastTime: >= 1 };

    protected override void OnCreated()
    {
        m_Target.AddListener(SelectNextEnemy);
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

    static void SelectNextEnemy()
    {
        Hero?.SwitchTarget();
        if (Hero is { SelectTarget: null }) SysNotifyMgr.Instance.ShowTip("AutoFight_Nobody");
    }

    void IMainInterfacePart.Init()
    {
        PlayerSkillDatas.OnRefreshSkill += Show;
        PlayerSkillDatas.OnQuickSkillRefresh += Show;
        Show();
        m_Xp.Init();
        if (isHiddenByDungeon == DungeonOpenTimeConfig.CanCast) (Owner.Active, isHiddenByDungeon) = (isHiddenByDungeon, !isHiddenByDungeon);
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
        m_Groups.OnSkillsChanged();
    }

    internal static void Attack() => Hero?.ComAtk();

    /// <summary>A reconnect removes all enemies for a moment, which ends the attack.</summary>
    void NoteLostEnemy()
    {
        if (Hero is not { } hero || !Input.Held(Key.Space) || UserInputHandler.isTouched || HeroControl.Instance.Order.IsTrip) m_LostEnemy = 0;
        else if (hero.aiHandler.currentType == E_HeroAIType.KillUntilDie)
            m_LostEnemy = MapTransferUtility.IsLineLost ? hero.aiHandler.KillData.targetServerInstID : 0;
    }

    /// <summary>Selects the enemy again as soon as it is back after the reconnect.</summary>
    bool TrySelectLostEnemy()
    {
        if (m_LostEnemy == 0 || MapTransferUtility.IsLineLost || GAMgr.Instance.GetBySID(m_LostEnemy) is not GActorFight enemy) return false;
        m_LostEnemy = 0;
        Hero!.SelectTarget = enemy;
        return true;
    }

    static Key GetKey(SkillButton button) => button.m_Index == 0 ? Key.R : Key.N0 + button.m_Index;

    protected override void OnStep()
    {
        NoteLostEnemy();
        bool canUseKeys = WindowCenter.Instance.CanSteerHeroByKeys();
        // The main interface is closed during dialogues, but its parts are still updated.
        canUseKeys &= WindowCenter.Instance.IsOpen<MainInterfaceWin>();
        bool isAttackHeld = canUseKeys && Input.Held(Key.Space);
        if (isAttackHeld) HeroControl.Instance.NoteInput();
        // While the player holds the key, the hero goes on with the next enemy near him, unless the player has sent him elsewhere meanwhile.
        bool goesOn = isAttackHeld && Hero is { Behaviour.HasJustWon: true } && !HeroControl.Instance.Order.IsTrip;
        if (canUseKeys && Input.Down(Key.Space) || goesOn || isAttackHeld && TrySelectLostEnemy()) Attack();
        if (canUseKeys && Input.Down(Key.Tab)) Hero?.SwitchTarget();
        if (canUseKeys && Input.Down(Key.E)) m_Xp.Cast();
        foreach (var button in Skills)
        {
            if (canUseKeys && Input.Down(GetKey(button)))
            {
                button.Press();
                // Cast at once and not when the key is released.
                if (!IsCharged(button)) button.Release(true);
            }
            else if (Input.Up(GetKey(button)) && IsCharged(button)) button.Release(true);
        }
    }
}

/// <summary>The button for the normal attack. It reacts on press and not on release.</summary>
public class AttackButton : SkillButtonInterface
{
    public override void OnDown(PointerEvent at) => SkillContainer.Attack();
}
