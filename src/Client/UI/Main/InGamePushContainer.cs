namespace Vexal.UI;

/// <summary>A card that reminds of something: a better piece, a gift, what runs out.</summary>
public interface IInGamePush
{
    int GetSiblingIndex();
    bool IsActive();
}

/// <summary>
/// The base of all reminder cards. A card looks by itself whether it has something to say and shows or hides itself; the container
/// finds the classes and shows one card at a time.
/// </summary>
public abstract class PushPanel : Component, IInGamePush
{
    /// <summary>Greater ones come first.</summary>
    public virtual int Priority => 0;
    public int GetSiblingIndex() => At.Order;
    public virtual bool IsActive() => Owner.Active;

    /// <summary>Seconds until a card that nobody presses goes by itself, as if by its cross. What it speaks of is found elsewhere too.</summary>
    public virtual float Stays => 60;
    public virtual void PutAway() => Owner.AllBelow<PressButton>().Find(static one => one.Name.Contains("close", StringComparison.OrdinalIgnoreCase))?.Clicked.Raise();
    internal float Seen { get; set; }

    protected override void OnEnabled() => Seen = 0;

    /// <summary>With the main interface: looks once and follows what may change its mind.</summary>
    public abstract void Init();
    public abstract void UnInit();
}

/// <summary>The place for one reminder over the world. The others wait behind it.</summary>
public partial class InGamePushContainer : Component, IMainInterfacePart
{
    const int BetterEquipGuide = 4, PreciousItemGuide = 5;

    static readonly Type[] kinds = [.. typeof(PushPanel).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(PushPanel)) && !type.IsAbstract)];
    readonly List<PushPanel> m_InGamePushs = [];

    /// <summary>A card is seen: whatever else wants this place waits.</summary>
    internal static bool Reminds { get; private set; }

    /// <summary>The window starts its parts before it is seen for the first time.</summary>
    void MakeCards()
    {
        if (m_InGamePushs.Count > 0) return;
        foreach (var kind in kinds)
            if (UILoader.HasPrefab(kind.Name) && UIUtility.CreateWidget(kind.Name)?.Get<PushPanel>() is { } panel)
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
        MakeCards();
        NewBieCenter.Instance.guideBeginEvent += OnNewBieGuideBegin;
        foreach (var panel in m_InGamePushs) WindowCenter.Guard(panel.GetType().Name, panel.Init);
    }

    void IMainInterfacePart.UnInit()
    {
        NewBieCenter.Instance.guideBeginEvent -= OnNewBieGuideBegin;
        Reminds = false;
        foreach (var panel in m_InGamePushs) WindowCenter.Guard(panel.GetType().Name, panel.UnInit);
    }

    /// <summary>A guide that speaks of a card brings it to the front.</summary>
    void OnNewBieGuideBegin()
    {
        var wanted = GuideConfig.Get(NewBieCenter.Instance.currentGuide)?.TriggerType switch { PreciousItemGuide => "PreciousItemGetBehaviour", BetterEquipGuide => "BetterItemGetBehaviour", _ => null };
        if (m_InGamePushs.Find(panel => panel.GetType().Name == wanted) is not { } panel) return;
        panel.At.MoveLast();
        Sort();
    }

    protected override void OnLateStep()
    {
        // Where one fights the place belongs to the fight, and the cards wait.
        bool fights = MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID), taken = fights;
        PushPanel? shown = null;
        foreach (var panel in m_InGamePushs)
        {
            if (!panel.IsActive()) continue;
            panel.At.Scale = taken ? Vector3.Zero : Vector3.One;
            if (!taken) shown = panel;
            taken = true;
        }
        Reminds = taken && !fights;
        if (shown is not { Stays: > 0 } || NewBieCenter.Instance.inGuiding || (shown.Seen += Clocks.Step) <= shown.Stays) return;
        // The same card may have something else to say then.
        shown.Seen = 0;
        shown.PutAway();
    }
}
