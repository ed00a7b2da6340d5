using PracticeWorld.Features;

namespace PracticeWorld;

/// <summary>
/// One part of the world: what it tells a hero who logs in, and how it answers his requests. A class that derives from this
/// is found by itself. It answers a request by having a method Answer with that record; the first parameter says how far
/// the player must have come: a Session may be anybody, a Hero stands in the world.
/// <code>
/// sealed class Titles : Feature
/// {
///     public override void AtLogin(Hero hero) => hero.Send(new H0335_tagPlayerDienstgradPack { Items = ... });
///     void Answer(Hero hero, C0335_tagCPlayerDienstgradRefresh ask) => ...
/// }
/// </code>
/// No number in a request is to be trusted: a price, a count or a place is looked up here, not taken from the client.
/// What a feature remembers of a hero stands in hero.Keep&lt;T&gt;() and is there again at the next start.
/// </summary>
public abstract class Feature
{
    public PracticeServer World { get; private set; } = null!;

    /// <summary>Features with a lower number speak first.</summary>
    protected virtual int Order => 0;

    /// <summary>A hero was made. <see cref="Hero.Began"/> tells at which level; what belongs to that is each feature's to give.</summary>
    public virtual void OnHeroCreated(Hero hero) { }
    /// <summary>What it adds to a hero's strength.</summary>
    public virtual void AddAttributes(Hero hero, HeroAttributes sum) { }
    /// <summary>The hero uses a thing. True when it did something; then it is taken from him, as often as the count says.</summary>
    public virtual bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice) => false;

    /// <summary>The hero speaks to somebody. True when the feature has answered.</summary>
    public virtual bool TryTalk(Hero hero, int npc) => false;
    /// <summary>A quest asks the hero to use a function or to win somewhere. True when the feature has that and will say so.</summary>
    public virtual bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> what) => false;

    /// <summary>Its share of the hero's full record.</summary>
    public virtual void FillRecord(Hero hero, H0102_tagCDBPlayer record) { }
    /// <summary>Its share of what the screen of role selection shows.</summary>
    public virtual void FillRecord(Hero hero, H0309_tagPlayerLoginInfo info) { }
    /// <summary>The full record has gone out; the client's models are empty and wait for the rest.</summary>
    public virtual void OnLogin(Hero hero) { }
    /// <summary>The hero stands on his map, after a login or a journey.</summary>
    public virtual void OnMapEntered(Hero hero) { }
    /// <summary>The connection to the game server is gone.</summary>
    public virtual void OnDisconnected(Hero hero) { }
    /// <summary>The connection to the other server is gone, and the one to his own is not.</summary>
    public virtual void OnCrossServerDisconnected(Hero hero) { }
    /// <summary>The hero has reached another level.</summary>
    public virtual void OnLevelUp(Hero hero) { }
    /// <summary>He has paid for something, in hundredths of the money, and has it already.</summary>
    public virtual void OnPurchase(Hero hero, CTGConfig product, uint price) { }
    /// <summary>He has spent diamonds.</summary>
    public virtual void OnDiamondsSpent(Hero hero, uint diamonds) { }
    /// <summary>The product is the feature's to offer, and it does not offer it to him now.</summary>
    public virtual bool IsProductHidden(Hero hero, CTGConfig product) => false;
    /// <summary>An order without a product of the table: what it names is the feature's to sell, and he can have it now.</summary>
    internal virtual bool CanOrder(Hero hero, OrderInfoConfig order) => false;
    /// <summary>He has paid for such an order. Whoever knows it hands over what it names.</summary>
    internal virtual void OnOrderPaid(Hero hero, OrderInfoConfig order) { }
    /// <summary>A favour that is asked on some days only isn't offered now.</summary>
    internal virtual bool IsQuestHidden(Hero hero, int quest) => false;
    /// <summary>Who stands in a ranking that is the feature's own, in any order.</summary>
    internal virtual IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType list) => null;
    /// <summary>A shop sells him a good only when a feature says that it does; what nobody answers for is closed.</summary>
    public virtual bool CanSell(Hero hero, StoreConfig good) => false;
    /// <summary>The hero has struck down one of that kind.</summary>
    public virtual void OnNpcKilled(Hero hero, int npc) { }
    /// <summary>The hero has struck down another one.</summary>
    public virtual void OnPlayerKilled(Hero hero, Hero other) { }
    /// <summary>What lies or grows there for him to bend down for. <see cref="Features.Gatherings.UpdateFor"/> looks at it again.</summary>
    public virtual IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) => [];
    /// <summary>The hero has done something that may count, so often; what says with whom or where, 0 for anything.</summary>
    public virtual void OnActivity(Hero hero, HeroActivity deed, int times, int what) { }
    /// <summary>Another day has begun while he is in the world: what is counted by the day begins anew.</summary>
    public virtual void OnNewDay(Hero hero) { }
    /// <summary>Some hundred times a second, when nothing else is to do.</summary>
    public virtual void OnUpdate(double seconds) { }

    internal static Feature[] CreateAll(PracticeServer world) =>
    [
        .. typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .Select(type => (Feature)Activator.CreateInstance(type, nonPublic: true)!)
            .OrderBy(feature => feature.Order).ThenBy(feature => feature.GetType().Name, StringComparer.Ordinal)
            .Select(feature => { feature.World = world; return feature; }),
    ];
}
