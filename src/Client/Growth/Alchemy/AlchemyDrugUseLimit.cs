namespace Vexal.UI;

/// <summary>Use count and use limit of one elixir. The limit grows with the hero's realm and with each increase that the player buys.</summary>
public partial class AlchemyDrugUseLimit(AttrFruitConfig row)
{
    public int eatTimes { get; private set; }
    int addTimes, overLimitTimes;

    public void SetTimes(int eaten, int added, int raised) => (eatTimes, addTimes, overLimitTimes) = (eaten, added, raised);

    static int Realm => PlayerDatas.Instance.baseData.realmLevel;

    public int GetRealmLimit(int realm) => row.GetLimitAtRealm(realm);
    public int GetUseLimit() => GetRealmLimit(Realm) + addTimes;
    public bool IsReachLimit() => eatTimes >= GetUseLimit();

    /// <summary>Next realm that increases the limit, or 0 if there is none.</summary>
    public int GetNextUpgradeRealm() => row.MaxUseCnt.Select(static step => step.x)
        .FirstOrDefault(step => step > Realm && step <= RealmModel.Instance.realmMaxLevel);

    public bool CanUpgradeByItem(out AttrFruitConfig.LimitIncrease next)
    {
        next = row.GetNextIncrease(overLimitTimes) ?? default;
        return next != default;
    }

    public bool CanUpgradeLimit() => CanUpgradeByItem(out _) || GetNextUpgradeRealm() > 0;
}
