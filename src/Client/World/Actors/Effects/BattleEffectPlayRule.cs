/// <summary>Where many fight, only the nearest players' effects are shown.</summary>
public partial class BattleEffectPlayRule : Singleton<BattleEffectPlayRule>
{
    const int limit = 10;

    readonly List<uint> sortPlayerList = [];

    public void AddPlayer(uint id)
    {
        if (sortPlayerList.Contains(id)) return;
        sortPlayerList.Add(id);
        Sort();
    }

    public void RemovePlayer(uint id) { if (sortPlayerList.Remove(id)) Sort(); }

    /// <summary>Nobody of the old map is on the new one.</summary>
    public void Clear() => sortPlayerList.Clear();

    void Sort()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        var ranked = sortPlayerList.OrderBy(id => Distance(hero, id)).ToArray();
        sortPlayerList.Clear();
        sortPlayerList.AddRange(ranked);
    }

    static float Distance(GA_Hero hero, uint sid) =>
        GAMgr.Instance.GetBySID(sid) is { } player ? MathUtility.DistanceSqrtXZ(player.Pos, hero.Pos) : 0;

    /// <summary>Nearest first; -1 for one who is not around.</summary>
    public int GetIndex(uint sid) => sortPlayerList.IndexOf(sid);

    /// <summary>Always the hero's own and those of whom he has marked.</summary>
    public bool CanPlay(uint sid) => GetIndex(sid) is >= 0 and < limit
        || PlayerDatas.Instance.hero is { } hero
        && (sid == hero.ServerInstID || sid == hero.SelectTarget?.ServerInstID || sid == hero.LockTarget?.ServerInstID);
}
