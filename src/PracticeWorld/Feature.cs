using PracticeWorld.Features;

namespace PracticeWorld;

/// <summary>
/// One part of the practice server: what it sends to a hero who logs in, and how it answers his requests. Classes that derive from this are found
/// automatically. A feature answers a request with a method named Answer that takes the record. Its first parameter says what the player needs:
/// a Session is enough before a hero is in the world, a Hero means that he is in it.
/// <code>
/// sealed class Titles : Feature
/// {
///     public override void OnLogin(Hero hero) => hero.Send(new H0335_tagPlayerDienstgradPack { Items = ... });
///     void Answer(Hero hero, C0335_tagCPlayerDienstgradRefresh ask) => ...
/// }
/// </code>
/// Never trust a number in a request: look up prices, counts and places here instead of taking them from the client.
/// Data that a feature stores with hero.Saved&lt;T&gt;() is still there after a restart.
/// </summary>
public abstract class Feature
{
    public PracticeServer World { get; private set; } = null!;

    /// <summary>Features with a lower number are called first.</summary>
    protected virtual int Order => 0;

    /// <summary>
    /// Called when a hero has been created. A hero can start at a higher level (<see cref="Hero.StartLevel"/>); each feature then gives him what a
    /// hero of that level would have.
    /// </summary>
    public virtual void OnHeroCreated(Hero hero) { }
    /// <summary>Adds this feature's attributes to the hero's total.</summary>
    public virtual void AddAttributes(Hero hero, HeroAttributes sum) { }
    /// <summary>The hero uses an item. Returns true if the feature handled it; the caller then removes <c>count</c> of them.</summary>
    public virtual bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice) => false;

    /// <summary>The hero talks to an NPC. Returns true if the feature has answered.</summary>
    public virtual bool TryTalk(Hero hero, int npc) => false;
    /// <summary>Called when the hero ends a conversation or begins another one. His next answer doesn't belong to the old one.</summary>
    public virtual void OnTalkEnded(Hero hero) { }
    /// <summary>
    /// A quest asks the hero to use a function or to win a fight. Returns true if this feature is responsible and will report when it is done.
    /// </summary>
    public virtual bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> task) => false;

    /// <summary>Called once, when the saved heroes have been read and nobody has logged in yet.</summary>
    public virtual void OnStarted() { }
    /// <summary>Fills this feature's fields of the hero's full record.</summary>
    public virtual void FillRecord(Hero hero, H0102_tagCDBPlayer record) { }
    /// <summary>Fills this feature's fields of the record for the role selection screen.</summary>
    public virtual void FillRecord(Hero hero, H0309_tagPlayerLoginInfo info) { }
    /// <summary>Called after the hero's full record was sent. The client's models are still empty, so features send their data now.</summary>
    public virtual void OnLogin(Hero hero) { }
    /// <summary>Called when the client has loaded the map, after a login or a change of map.</summary>
    public virtual void OnMapEntered(Hero hero) { }
    /// <summary>The connection to the game server was closed.</summary>
    public virtual void OnDisconnected(Hero hero) { }
    /// <summary>The connection to the cross-server was closed, while the one to the hero's own server is still open.</summary>
    public virtual void OnCrossServerDisconnected(Hero hero) { }
    /// <summary>The hero has reached a new level.</summary>
    public virtual void OnLevelUp(Hero hero) { }
    /// <summary>The player has paid for a product and received it. The price is in hundredths of the currency unit.</summary>
    public virtual void OnPurchase(Hero hero, CTGConfig product, uint price) { }
    /// <summary>The hero has spent diamonds.</summary>
    public virtual void OnDiamondsSpent(Hero hero, uint diamonds) { }
    /// <summary>True if this feature sells the product but doesn't offer it to the hero now.</summary>
    public virtual bool IsProductHidden(Hero hero, CTGConfig product) => false;
    /// <summary>True if this feature sells an order that has no product in the table, and the hero can buy it now.</summary>
    internal virtual bool CanOrder(Hero hero, OrderInfoConfig order) => false;
    /// <summary>The player has paid for such an order. The feature that sells it delivers the items.</summary>
    internal virtual void OnOrderPaid(Hero hero, OrderInfoConfig order) { }
    /// <summary>True if the quest is offered on certain days only, and not today.</summary>
    internal virtual bool IsQuestHidden(Hero hero, int quest) => false;
    /// <summary>Entries of a ranking that this feature provides, in any order, or null for other rankings.</summary>
    internal virtual IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType type) => null;
    /// <summary>True if the hero can buy this now. Goods that no feature allows are not sold.</summary>
    public virtual bool CanSell(Hero hero, StoreConfig good) => false;
    /// <summary>How many more of an item the hero can ever use. The store doesn't sell what would be left over.</summary>
    public virtual int GetLifetimeUsesLeft(Hero hero, ItemConfig item) => int.MaxValue;
    /// <summary>The hero has killed a monster or boss with this NPC id.</summary>
    public virtual void OnNpcKilled(Hero hero, int npc) { }
    /// <summary>The hero has killed another player's hero.</summary>
    public virtual void OnPlayerKilled(Hero hero, Hero other) { }
    /// <summary>Objects that the hero can gather on his map. When they change, call <see cref="Features.Gatherings.UpdateFor"/>.</summary>
    public virtual IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) => [];
    /// <summary>
    /// The hero did something that quests or achievements may count. <c>targetId</c> is the id of the NPC, map or item concerned, or 0.
    /// </summary>
    public virtual void OnActivity(Hero hero, HeroActivity activity, int times, int targetId) { }
    /// <summary>A new day began while the hero is in the world. Features send their daily counters again.</summary>
    public virtual void OnNewDay(Hero hero) { }
    /// <summary>Called about a hundred times a second.</summary>
    public virtual void OnUpdate(double seconds) { }

    internal static Feature[] CreateAll(PracticeServer world) =>
    [
        .. typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .Select(type => (Feature)Activator.CreateInstance(type, nonPublic: true)!)
            .OrderBy(feature => feature.Order).ThenBy(feature => feature.GetType().Name, StringComparer.Ordinal)
            .Select(feature => { feature.World = world; return feature; }),
    ];
}
