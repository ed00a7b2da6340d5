using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// How often an elixir has been eaten, and how often it can be: more with each realm, and once more for each raise that the hero pays.
/// </summary>
public partial class AlchemyDrugUseLimit
{
    /// <summary>A raise: from which one on it costs so much, and what it brings.</summary>
    public readonly record struct Raise(int From, int Cost, int Times);

    readonly Int2[] realmLimits;
    readonly Raise[] raises;

    public AlchemyDrugUseLimit(AttrFruitConfig row)
    {
        realmLimits = row.MaxUseCnt;
        raises = [.. (RecordReading.TryParse(row.AddItemMaxCnt) as JArray ?? [])
            .Select(static one => new Raise((int)one[0]!, (int)one[1]!, (int)one[2]!))];
    }

    public int eatTimes { get; private set; }
    int addTimes, overLimitTimes;

    public void SetTimes(int eaten, int added, int raised) => (eatTimes, addTimes, overLimitTimes) = (eaten, added, raised);

    static int Realm => PlayerDatas.Instance.baseData.realmLevel;

    public int GetRealmLimit(int realm) => realmLimits.Where(step => step.x <= realm).Select(static step => step.y).LastOrDefault();
    public int GetUseLimit() => GetRealmLimit(Realm) + addTimes;
    public bool IsReachLimit() => eatTimes >= GetUseLimit();

    /// <summary>The realm that raises it next; 0 for none.</summary>
    public int GetNextUpgradeRealm() => realmLimits.Select(static step => step.x)
        .FirstOrDefault(step => step > Realm && step <= ModelCenter.Instance.GetModel<RealmModel>().realmMaxLevel);

    public bool CanUpgradeByItem(out Raise next)
    {
        next = default;
        if (raises.Length == 0 || overLimitTimes >= raises[^1].From) return false;
        next = raises.LastOrDefault(one => one.From <= overLimitTimes + 1);
        return next != default;
    }

    public bool CanUpgradeLimit() => CanUpgradeByItem(out _) || GetNextUpgradeRealm() > 0;
}
