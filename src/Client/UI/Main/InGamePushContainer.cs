namespace Vexal.UI;

/// <summary>A reminder card, for example about better equipment, a gift, or an item that expires soon.</summary>
public interface IInGamePush
{
    int GetSiblingIndex();
    bool IsActive();
}

/// <summary>
/// Base of all reminder cards. Each card decides itself whether it has anything to show. <see cref="InGamePushContainer"/> finds the subclasses
/// and shows one card at a time.
/// </summary>
public abstract class PushPanel : Component, IInGamePush
{
    /// <summary>Cards with a higher value are shown first.</summary>
    public virtual int Priority => 0;
    /// <summary>True for cards about the dungeon that the hero is in. All others wait until he has left it.</summary>
    public virtual bool IsForDungeons => false;
    public int GetSiblingIndex() => At.Order;
    public virtual bool IsActive() => Owner.Active;

    /// <summary>Seconds after which an unused card closes itself. The player can still find its content elsewhere.</summary>
    public virtual float VisibleSeconds => 120;
    public virtual void Dismiss() =>
        Owner.FindAllBelow<PressButton>().Find(static one => one.Name.Contains("close", StringComparison.OrdinalIgnoreCase))?.Clicked.Raise();
    /// <summary>Seconds for which the card has been visible. A dialogue or window in between doesn't start them again.</summary>
    internal float SecondsShown { get; set; }
    object? timedEntry;

    /// <summary>
    /// Call this with what the card shows. New content is visible for the whole time; as long as it stays the same, refreshes don't extend the time.
    /// </summary>
    protected void StartTimeFor(object entry)
    {
        if (!entry.Equals(timedEntry)) SecondsShown = 0;
        timedEntry = entry;
    }

    /// <summary>Identifies the offer of this card, if the offer can change while the card is visible.</summary>
    internal virtual object? Content => timedEntry;

    /// <summary>Called when the main interface opens: checks whether there is anything to show, and subscribes to changes.</summary>
    public abstract void Init();
    public abstract void UnInit();
}

/// <summary>Shows one reminder card above the game world. The others wait until it is closed.</summary>
public partial class InGamePushContainer : Component, IMainInterfacePart
{
    /// <summary>Trigger types of the beginners' guides that explain a card.</summary>
    const int BetterEquipGuide = 4, PreciousItemGuide = 5;

    static readonly Type[] panelTypes =
        [.. ClassNames.FindSubclasses(typeof(PushPanel)).Where(static type => !type.IsAbstract)];
    /// <summary>
    /// Seconds in which the place stays empty after a card has closed or changed by itself. The player may just be about to press its button, which
    /// must not do what the next card says.
    /// </summary>
    const float EmptySeconds = 10;
    /// <summary>
    /// The same after the player's own press on the card. He may press "Use one" again and again, and the next item must not be used instead.
    /// </summary>
    const float EmptySecondsAfterPress = 2;
    /// <summary>Seconds in which a card stays visible although there is a more important one.</summary>
    const float UndisturbedSeconds = 20;
    /// <summary>Seconds after a press on the card in which a change is the player's own doing.</summary>
    const float ExpectedChangeSeconds = 1;

    /// <summary>Seconds after a movement of the pointer towards the card in which the player is probably about to press it.</summary>
    const float AimSeconds = 3;
    /// <summary>Distance from the card within which a movement towards it is meant for it. From further away the pointer may go anywhere.</summary>
    const float AimDistance = 400;
    static float s_AimTime = float.NegativeInfinity;
    float pointerDistance;
    /// <summary>True while the pointer is on the visible card or on its way there. The card then neither closes nor changes by itself.</summary>
    internal static bool IsAimedAt => IsShowingCard && Clocks.Real - s_AimTime < AimSeconds;

    readonly List<PushPanel> m_InGamePushs = [];
    PushPanel? shown;
    object? shownContent;
    float emptyUntil;

    /// <summary>True while a card is visible. Other content for this place then waits.</summary>
    internal static bool IsShowingCard { get; private set; }

    /// <summary>Seconds after which a player who wants to press a card's button has done so. Nothing waits for the card after that.</summary>
    const float NewCardSeconds = 10;
    /// <summary>Real time from which the player can see the current card.</summary>
    static float s_CardChangeTime = float.NegativeInfinity;
    /// <summary>True while a card is visible that the player may be about to press.</summary>
    internal static bool IsShowingNewCard => IsShowingCard && Clocks.Real - s_CardChangeTime < NewCardSeconds;

    /// <summary>Called on the first Init, because parts are initialized before the interface is first visible.</summary>
    void CreateCards()
    {
        if (m_InGamePushs.Count > 0) return;
        foreach (var panelType in panelTypes)
            if (UILoader.HasPrefab(panelType.Name) && UIUtility.CreateWidget(panelType.Name)?.Get<PushPanel>() is { } panel)
            {
                panel.At.SetParent(At, false);
                panel.Owner.Active = false;
                m_InGamePushs.Add(panel);
            }
        foreach (var panel in m_InGamePushs.OrderBy(static panel => panel.Priority)) panel.At.MoveLast();
        Sort();
    }

    void Sort() => m_InGamePushs.Sort(static (a, b) => b.GetSiblingIndex().CompareTo(a.GetSiblingIndex()));

    void IMainInterfacePart.Init()
    {
        CreateCards();
        NewBieCenter.Instance.guideBeginEvent += OnNewBieGuideBegin;
        Input.Pressing += OnPressing;
        foreach (var panel in m_InGamePushs) WindowCenter.Guard(panel.GetType().Name, panel.Init);
    }

    void IMainInterfacePart.UnInit()
    {
        NewBieCenter.Instance.guideBeginEvent -= OnNewBieGuideBegin;
        Input.Pressing -= OnPressing;
        IsShowingCard = false;
        foreach (var panel in m_InGamePushs) WindowCenter.Guard(panel.GetType().Name, panel.UnInit);
    }

    /// <summary>Moves a card to the front if a beginners' guide explains it.</summary>
    void OnNewBieGuideBegin()
    {
        var panelName = GuideConfig.Get(NewBieCenter.Instance.currentGuide)?.TriggerType switch { PreciousItemGuide =>
            "PreciousItemGetBehaviour", BetterEquipGuide => "BetterItemGetBehaviour", _ => null };
        if (m_InGamePushs.Find(panel => panel.GetType().Name == panelName) is not { } panel) return;
        panel.At.MoveLast();
        Sort();
    }

    /// <summary>Seconds after the hero's arrival in which the card stays hidden, because the dialogue is about to open.</summary>
    const float HiddenSeconds = 3;
    float hiddenUntil;

    /// <summary>
    /// True while the hero is on his way to somebody, and in the prologue. A dialogue opens when he arrives. It would cover the card while the player
    /// is about to press it. Monsters and objects that he gathers don't talk.
    /// </summary>
    static bool IsDialogueNear => PlayerActivity.IsHeroOnTheWay && MapTransferUtility.Instance is { IsOnTrip: true, NpcID: var target }
            && NPCConfig.Get(target) is { NPCType: not ((int)E_NpcType.Fight or (int)E_NpcType.Collect or (int)E_NpcType.Flag) }
        || !PreFightMission.Instance.IsFinished();

    /// <summary>Seconds for which a card has to be visible before the result of an encounter waits for the player's press on it.</summary>
    const float JustAppearedSeconds = 1;

    /// <summary>
    /// True for a card about a reward of the encounter that has just ended. Its result is about to open and would cover the card while the player is
    /// about to press it.
    /// </summary>
    static bool IsBehindResult => WindowCenter.Instance.IsOpen<DungeonAdventureVictoryWin>()
        && (!IsShowingCard || Clocks.Real - s_CardChangeTime < JustAppearedSeconds);

    static bool CanShow(PushPanel panel) => panel.IsActive()
        && (panel.IsForDungeons || !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID));

    protected override void OnLateStep()
    {
        // Parts of the main interface are also updated while it is closed. The player can't see the card then, so its time doesn't run.
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>()) return;
        UpdateAim();
        foreach (var panel in m_InGamePushs) if (!panel.IsActive()) panel.SecondsShown = 0;
        // Another card in its place would take the press meant for this one. A tutorial brings forward the card that it explains.
        bool isUndisturbed = IsAimedAt || !NewBieCenter.Instance.inGuiding && shown?.SecondsShown < UndisturbedSeconds;
        var next = isUndisturbed && shown.IfAlive() is { } current && CanShow(current) ? current
            : m_InGamePushs.Find(CanShow);
        if (next != shown || next?.Content is var content && !Equals(content, shownContent)) OnCardChanged(next);
        if (IsBehindResult || IsDialogueNear && !IsAimedAt) hiddenUntil = Clocks.Real + HiddenSeconds;
        bool isHidden = Clocks.Real < hiddenUntil;
        bool isOver = shown is { VisibleSeconds: > 0 } && shown.SecondsShown > shown.VisibleSeconds && !IsAimedAt;
        IsShowingCard = shown is not null && !isHidden && !isOver;
        UpdateVanishTime(IsShowingCard && Clocks.Real >= emptyUntil);
        foreach (var panel in m_InGamePushs)
            panel.At.Scale = panel == shown && IsShowingCard && Clocks.Real >= emptyUntil ? Vector3.One : Vector3.Zero;
        // A player who has opened another window can't press the card, so its time doesn't run.
        if (isHidden || Clocks.Real < emptyUntil || PlayerActivity.IsReading || NewBieCenter.Instance.inGuiding || shown is null) return;
        shown.SecondsShown += Clocks.Step;
        if (shown.VisibleSeconds <= 0 || shown.SecondsShown <= shown.VisibleSeconds + LatePressSeconds || IsAimedAt) return;
        // Reset, because the same card may appear again with other content.
        shown.SecondsShown = 0;
        shown.Dismiss();
    }

    /// <summary>Seconds after a card has vanished by itself in which a press where it was still counts for its button.</summary>
    const float LatePressSeconds = 1;
    /// <summary>Real time at which the current card vanished. Infinite while it is visible, negative infinite if that is longer ago.</summary>
    double vanishTime = double.NegativeInfinity;

    void UpdateVanishTime(bool isVisible)
    {
        if (isVisible) vanishTime = double.PositiveInfinity;
        else if (vanishTime == double.PositiveInfinity) vanishTime = Clocks.ExactReal;
        else if (double.IsFinite(vanishTime) && Clocks.ExactReal > vanishTime + LatePressSeconds) IgnoreLatePress(shown);
    }

    /// <summary>From now on a press where the card was must not go to the ground behind it.</summary>
    void IgnoreLatePress(PushPanel? card)
    {
        vanishTime = double.NegativeInfinity;
        if (card.IfAlive() is not { } vanished) return;
        // An invisible card has no size.
        vanished.At.Scale = Vector3.One;
        Pointer.IgnoreLatePress(vanished.Owner, evenAfterPress: true);
    }

    /// <summary>Shows the card again if it has vanished just before the player's press on it.</summary>
    void OnPressing()
    {
        if (Input.Presses.Count > 0 || !double.IsFinite(vanishTime) || Input.PressTime > vanishTime + LatePressSeconds
            || shown.IfAlive() is not { } card || !WindowCenter.Instance.IsOpen<MainInterfaceWin>()) return;
        card.At.Scale = Vector3.One;
        if (card.Owner.Get<UIRect>()?.ContainsPoint(Input.Position) == true)
            (IsShowingCard, s_AimTime, hiddenUntil) = (true, Clocks.Real, float.NegativeInfinity);
        else card.At.Scale = Vector3.Zero;
    }

    void UpdateAim()
    {
        if (shown.IfAlive()?.Owner.Get<UIRect>() is not { } card) return;
        float distance = Vector2.Distance(ScreenSpace.ToPlane(Input.Position), new(card.At.Position.X, card.At.Position.Y));
        // The pointer of a player who has gone can lie on the card for hours.
        if (distance < MathF.Min(pointerDistance, AimDistance) || card.ContainsPoint(Input.Position) && PlayerActivity.IsPresent)
            s_AimTime = Clocks.Real;
        pointerDistance = distance;
    }

    void OnCardChanged(PushPanel? next)
    {
        if (shown.IfAlive() is { } last)
        {
            bool isPressed = Clocks.Real - Input.PressTime < ExpectedChangeSeconds && last.Owner.Get<UIRect>()?.ContainsPoint(Input.Position) == true;
            IgnoreLatePress(last);
            emptyUntil = Clocks.Real + (isPressed ? EmptySecondsAfterPress : EmptySeconds);
        }
        (shown, shownContent, vanishTime) = (next, next?.Content, double.NegativeInfinity);
        s_CardChangeTime = MathF.Max(Clocks.Real, emptyUntil);
    }
}
