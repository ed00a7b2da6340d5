namespace Vexal.UI;

/// <summary>
/// How often an elixir has been eaten, and how often it can be: more with each realm, and once more for each raise that the hero pays.
/// </summary>
public partial class AlchemyDrugUseLimit(AttrFruitConfig row)
{
    public int eatTimes { get; private set; }
    int addTimes, overLimitTimes;

    public void SetTimes(int eaten, int added, int raised) => (eatTimes, addTimes, overLimitTimes) = (eaten, added, raised);

    static int Realm => PlayerDatas.Instance.baseData.realmLevel;

    public int GetRealmLimit(int realm) => row.LimitAt(realm);
    public int GetUseLimit() => GetRealmLimit(Realm) + addTimes;
    public bool IsReachLimit() => eatTimes >= GetUseLimit();

    /// <summary>The realm that raises it next; 0 for none.</summary>
    public int GetNextUpgradeRealm() => row.MaxUseCnt.Select(static step => step.x)
        .FirstOrDefault(step => step > Realm && step <= RealmModel.Instance.realmMaxLevel);

    public bool CanUpgradeByItem(out AttrFruitConfig.Raise next)
    {
        next = row.NextRaise(overLimitTimes) ?? default;
        return next != default;
    }

    public bool CanUpgradeLimit() => CanUpgradeByItem(out _) || GetNextUpgradeRealm() > 0;
}
