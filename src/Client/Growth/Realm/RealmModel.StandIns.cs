namespace Vexal.UI;

/// <summary>What a realm asks of the gear of its hero: so many stars, a suit or a quality, in the eight great places of a set.</summary>
public record struct RealmLevelUpEquipCondition(int level, int starLevel, bool isSuit, int itemColor);

// What messages bring and nobody keeps yet, and what others ask of realms.
public partial class RealmModel : Model
{
    [StandIn("Growth/Realm")] public void ReceivePackage(HA311_tagMCSyncRealmInfo record) { }
    [StandIn("Growth/Realm")] public void ReceivePackage(HA327_tagMCRealmExpInfo record) { }

    [StandIn("Growth/Realm")] public RealmLevelUpEquipCondition GetEquipCondition(int realmLevel) => default;
    /// <summary>Whether the hero's gear is good enough; the places that are not.</summary>
    [StandIn("Growth/Realm")]
    public bool SatisfyEquipCondition(int realmLevel, out List<int> places)
    {
        places = [];
        return true;
    }

    /// <summary>What suits him best, place by place.</summary>
    [StandIn("Growth/Realm")]
    public bool TryGetRecommandEquips(int realmLevel, int job, out int[] ids)
    {
        ids = [];
        return false;
    }
}
