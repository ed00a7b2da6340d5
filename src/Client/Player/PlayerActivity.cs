using Vexal.UI;

/// <summary>
/// Says what the player is doing now. Whatever happens without a press, such as a trip of the hero or a window that opens by itself, asks here first.
/// </summary>
public static class PlayerActivity
{
    /// <summary>
    /// Seconds after a press in which the player is probably about to press the next thing, and after an enemy's death in which the next one comes.
    /// </summary>
    const float AimSeconds = 2;
    /// <summary>Seconds after the last press in which the player probably still reads a small window.</summary>
    const float ReadSeconds = 10;
    /// <summary>Seconds after an input in which a wounded enemy is still the one that the player fights.</summary>
    const float FightSeconds = 10;

    static float s_LastEnemyTime = float.NegativeInfinity;

    /// <summary>Seconds since the player last pressed a key or a button, or moved the pointer.</summary>
    public static float SecondsSinceInput => (float)(Clocks.ExactReal - Input.ActiveTime);

    /// <summary>Seconds since the player last pressed a key or a button. Most players also move the mouse all the time.</summary>
    internal static float SecondsSincePress => (float)(Clocks.ExactReal - Input.PressTime);

    /// <summary>True while an input field has the focus.</summary>
    public static bool IsTyping => TextInput.IsActive;

    /// <summary>True while the player reads a small window, or while a large one, a dialogue or the question whether to leave is open.</summary>
    public static bool IsReading => WindowCenter.Instance is var windows
        && (!windows.IsOpen<MainInterfaceWin>() || ReadSecondsLeft > 0 || windows.ExistAnyFullScreenOrMaskWin()
            || windows.IsOpen<ExitGameWin>());

    /// <summary>True while a large window is open, or while the player presses something and a small one is open.</summary>
    internal static bool IsUsingWindow => WindowCenter.Instance is var windows
        && (windows.ExistAnyFullScreenOrMaskWin() || SecondsSincePress < AimSeconds && windows.IsAnyOpenAboveMain());

    /// <summary>Seconds for which the player probably still reads a small window. 0 or less if he reads none.</summary>
    internal static float ReadSecondsLeft => WindowCenter.Instance.IsAnyOpenAboveMain() ? ReadSeconds - SecondsSincePress : 0;

    /// <summary>True while the player attacks an enemy himself, not by auto-fight.</summary>
    public static bool IsFightingByHand => PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } hero && !hero.aiHandler.IsAuto()
        && (HeroControl.IsAttackOrdered(hero) || SecondsSinceInput < FightSeconds && HeroControl.GetOpponent(hero) is not null);

    /// <summary>Seconds since the hero last had an enemy.</summary>
    internal static float SecondsSinceFight => Clocks.Real - s_LastEnemyTime;

    /// <summary>
    /// True while a tutorial, news or an offer must wait. Otherwise it opens at once. A press that was meant for something else does nothing then,
    /// see <see cref="Pointer.IgnoreLatePress"/>.
    /// </summary>
    public static bool IsBusy => IsTyping || IsReading || IsWindowOpening || MessageWin.IsHintBeingRead || NewBieCenter.Instance.inGuiding
        || HeroControl.Instance.ControlSource is HeroControlSource.ManualInput or HeroControlSource.PlayerOrder || IsFightingByHand
        || SecondsSinceFight < AimSeconds;

    /// <summary>A new level can open several windows at once.</summary>
    static bool IsWindowOpening => WindowCenter.Instance.ExistAnyWinAboveMain() || WindowCenter.Instance.asyncLoad.busy;

    /// <summary>Also true while the ground shows where an enemy is about to hit.</summary>
    static bool HasEnemy(GA_Hero hero) => HeroControl.GetOpponent(hero) is not null || HeroControl.Instance.FindAttacker(hero) is not null
        || Clocks.Real < WarnEffectController.LastWarningEndTime;

    /// <summary>True if the player or a quest leads the hero somewhere.</summary>
    public static bool IsHeroOnTheWay =>
        HeroControl.Instance.ControlSource is HeroControlSource.ManualInput or HeroControlSource.PlayerOrder or HeroControlSource.Quest;

    /// <summary>Called once per frame while the hero is in the world.</summary>
    internal static void Update(GA_Hero hero) { if (HasEnemy(hero)) s_LastEnemyTime = Clocks.Real; }
}
