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
    /// <summary>True for cards that are also shown in dungeons. All others wait until the hero has left.</summary>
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
    /// <summary>In dungeons the cards are lower, because the prices below the buttons of the dungeon reach into their place.</summary>
    static readonly Vector2 offsetInDungeons = new(0, -28);

    static readonly Type[] panelTypes =
        [.. ClassNames.FindSubclasses(typeof(PushPanel)).Where(static type => !type.IsAbstract)];
    readonly List<PushPanel> m_InGamePushs = [];
    PushPanel? shown;
    object? shownContent;

    /// <summary>True while a card is visible. Other content for this place then waits.</summary>
    internal static bool IsShowingCard { get; private set; }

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
        foreach (var panel in m_InGamePushs) WindowCenter.Guard(panel.GetType().Name, panel.Init);
    }

    void IMainInterfacePart.UnInit()
    {
        NewBieCenter.Instance.guideBeginEvent -= OnNewBieGuideBegin;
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

    static bool IsInDungeon => MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID);
    static bool CanShow(PushPanel panel) => panel.IsActive() && (panel.IsForDungeons || !IsInDungeon);

    protected override void OnLateStep()
    {
        // Parts of the main interface are also updated while it is closed. The player can't see the card then, so its time doesn't run.
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>()) return;
        foreach (var panel in m_InGamePushs) if (!panel.IsActive()) panel.SecondsShown = 0;
        var next = m_InGamePushs.Find(CanShow);
        if (next != shown || !Equals(next?.Content, shownContent))
        {
            // The player may be about to press the last card's button, which must not do what the next one says.
            Pointer.IgnoreLatePress(Owner);
            (shown, shownContent) = (next, next?.Content);
        }
        IsShowingCard = shown is not null;
        shown?.Owner.Get<UIRect>()?.Anchored = IsInDungeon ? offsetInDungeons : default;
        foreach (var panel in m_InGamePushs) panel.At.Scale = panel == shown ? Vector3.One : Vector3.Zero;
        // While the player reads another window, he can't press the card, so its time doesn't run.
        if (PlayerActivity.IsReading || NewBieCenter.Instance.inGuiding || shown is null) return;
        shown.SecondsShown += Clocks.Step;
        if (shown.VisibleSeconds <= 0 || shown.SecondsShown <= shown.VisibleSeconds) return;
        // Reset, because the same card may appear again with other content.
        shown.SecondsShown = 0;
        shown.Dismiss();
    }
}
