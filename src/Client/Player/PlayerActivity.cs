using Vexal.UI;

/// <summary>
/// Says what the player is doing now. Whatever happens without a press, such as a trip of the hero or a window that opens by itself, asks here first.
/// </summary>
public static class PlayerActivity
{
    /// <summary>Seconds after an input in which the player is probably about to press something.</summary>
    const float AimSeconds = 2;
    /// <summary>Seconds after an input in which a wounded enemy is still the one that the player fights.</summary>
    const float FightSeconds = 10;

    /// <summary>Seconds without input after which the player only watches. The longest text takes less time to read.</summary>
    const float PresentSeconds = 60;
    /// <summary>Seconds after a fight or an arrival in which the player looks at what he has won, and chooses what to do next.</summary>
    const float RestSeconds = 2;
    /// <summary>Seconds without input after which the player isn't about to press the next thing. Between two presses he reads and thinks.</summary>
    const float CalmSeconds = 2;

    /// <summary>Seconds after an announcement or a tutorial in which no other announcement opens.</summary>
    const float AnnouncementPauseSeconds = 5;

    /// <summary>Seconds after the last enemy's death in which a press can still be meant for him.</summary>
    const float JustOverSeconds = 1.5f;

    static float s_LastReadTime, s_LastFightTime, s_LastEnemyTime = float.NegativeInfinity, s_LastAnnouncementTime = float.NegativeInfinity;
    static string? s_Announcement;
    static int s_AnnouncementOrder;
    static bool s_MayOpenAgain;

    /// <summary>Seconds after something has opened by itself in which a press is still meant for what was there before.</summary>
    const double LatePressSeconds = 1;
    /// <summary>Real time from which the player sees the announcement; infinite until it is open.</summary>
    static double s_AnnouncementSeenAt = double.PositiveInfinity;

    /// <summary>Seconds since the player last pressed a key or a button, or moved the pointer.</summary>
    public static float SecondsSinceInput => (float)(Clocks.ExactReal - Input.ActiveTime);

    /// <summary>Seconds since the player last pressed a key or a button. Most players also move the mouse all the time.</summary>
    internal static float SecondsSincePress => (float)(Clocks.ExactReal - Input.PressTime);

    /// <summary>Seconds in which the player has neither pressed nor pointed at anything, nor had anything to read.</summary>
    public static float QuietSeconds => MathF.Min(SecondsSinceInput, Clocks.Real - s_LastReadTime);

    /// <summary>True if the player has just pressed or pointed at something, and is probably about to press the next thing.</summary>
    public static bool IsAiming => SecondsSinceInput < AimSeconds;

    /// <summary>True while an input field has the focus.</summary>
    public static bool IsTyping => TextInput.IsActive;

    /// <summary>True while a dialogue, another window, the question whether to leave the game or the menu of functions is open.</summary>
    public static bool IsReading => !MainPositionTween.isDefaultState || WindowCenter.Instance is var windows
        && (!windows.IsOpen<MainInterfaceWin>() || windows.IsAnyOpenAboveMain() || windows.ExistAnyFullScreenOrMaskWin()
            || windows.IsOpen<ExitGameWin>());

    /// <summary>True while the player attacks an enemy himself, not by auto-fight.</summary>
    public static bool IsFightingByHand => PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } hero && !hero.aiHandler.IsAuto()
        && (HeroControl.IsAttackOrdered(hero) || SecondsSinceInput < FightSeconds && HeroControl.GetOpponent(hero) is not null);

    /// <summary>True if an enemy has just died. The player's last press may still have been meant for him.</summary>
    internal static bool IsFightJustOver => SecondsSinceFight < JustOverSeconds;

    /// <summary>Seconds since the hero last had an enemy.</summary>
    internal static float SecondsSinceFight => Clocks.Real - s_LastEnemyTime;

    /// <summary>True while nothing may interrupt the player. It stays true while a window is open, even if he has gone.</summary>
    public static bool IsBusy => IsAiming || IsTyping || IsReading || IsFightingByHand;

    /// <summary>True if the player has pressed or pointed at something in the last minute.</summary>
    public static bool IsPresent => SecondsSinceInput < PresentSeconds;

    /// <summary>
    /// True if the player or a quest leads the hero somewhere. A dialogue could open there and close a window that has just opened by itself.
    /// </summary>
    public static bool IsHeroOnTheWay =>
        HeroControl.Instance.ControlSource is HeroControlSource.ManualInput or HeroControlSource.PlayerOrder or HeroControlSource.Quest;

    /// <summary>
    /// True while neither the player nor his hero has anything to do. Offers and announcements, which are never urgent, open only then, and not while
    /// the hero fights by himself.
    /// </summary>
    public static bool IsResting => !IsTyping && !IsReading && !IsFightingByHand && HeroControl.Instance.ControlSource == HeroControlSource.Nobody
        && CanBeAnnounced && SecondsSincePress > CalmSeconds && Clocks.Real - s_LastFightTime > RestSeconds;

    /// <summary>
    /// False while an announcement or a tutorial is open and for some seconds after it, so that the player can do something between two. Also false
    /// while a new card is visible, because the player may be about to press its button.
    /// </summary>
    public static bool CanBeAnnounced =>
        !InGamePushContainer.IsShowingNewCard && Clocks.Real - s_LastAnnouncementTime > AnnouncementPauseSeconds;

    /// <summary>Opens a window that the player hasn't asked for. Other announcements then wait.</summary>
    /// <param name="mayOpenAgain">False if the window isn't queued again after it has made way for a press.</param>
    public static void Announce(string window, int functionOrder = 0, bool mayOpenAgain = true)
    {
        s_MayOpenAgain = mayOpenAgain;
        (s_Announcement, s_AnnouncementOrder, s_LastAnnouncementTime) = (window, functionOrder, Clocks.Real);
        s_AnnouncementSeenAt = double.PositiveInfinity;
        Input.Pressing -= MakeWay;
        Input.Pressing += MakeWay;
        WindowCenter.Instance.Open(window, false, functionOrder);
    }

    /// <summary>True if the player's current press was meant for what was there before something has opened by itself.</summary>
    /// <param name="seenAt">Real time from which he can see it.</param>
    internal static bool IsPressTooEarlyFor(double seenAt) => Input.PressTime < seenAt + LatePressSeconds && !Input.Down(Key.Escape);

    /// <summary>True while an announcement closes because the player presses something else. It isn't over then, but opens again later.</summary>
    internal static bool IsMakingWay { get; private set; }

    /// <summary>
    /// Closes an announcement that has opened just before a press, so that the press reaches what the player has aimed at. The announcement opens
    /// again when he rests.
    /// </summary>
    static void MakeWay()
    {
        var center = WindowCenter.Instance;
        if (s_Announcement is not { } name || center.Get(name).IfAlive() is not { IsShown: true, windowInfo.windowType: WindowType.Modal }
            || !center.IsOpen<MainInterfaceWin>() || !PreFightMission.Instance.IsFinished() || !IsPressTooEarlyFor(s_AnnouncementSeenAt)) return;
        IsMakingWay = true;
        center.CloseImmediately(name);
        IsMakingWay = false;
        if (s_MayOpenAgain) PopupWindowsProcessor.Instance.Add(name, s_AnnouncementOrder);
    }

    /// <summary>Called once per frame while the hero is in the world.</summary>
    internal static void Update(GA_Hero hero)
    {
        if (IsReading) s_LastReadTime = Clocks.Real;
        if (s_AnnouncementSeenAt == double.PositiveInfinity && s_Announcement is { } opening && WindowCenter.Instance.IsOpen(opening))
            s_AnnouncementSeenAt = Clocks.ExactReal;
        if (NewBieCenter.Instance.inGuiding || s_Announcement is { } window && WindowCenter.Instance.IsOpen(window))
            s_LastAnnouncementTime = Clocks.Real;
        if (HeroControl.GetOpponent(hero) is not null || HeroControl.Instance.FindAttacker(hero) is not null) s_LastEnemyTime = Clocks.Real;
        if (hero.ActorInfo.serverDie || StageLoad.Instance.isLoading || hero.IsDungeon() || s_LastEnemyTime == Clocks.Real)
            s_LastFightTime = Clocks.Real;
    }
}
