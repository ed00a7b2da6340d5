using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Reiki roots in five elements. Levels give points; the player distributes them and can reset all of them.</summary>
sealed class ReikiRoots : Feature
{
    const int FirstRoot = 201, Count = 5;

    sealed class HeroData
    {
        [JsonPropertyName("Put")] public Dictionary<int, int> Points = [];
        /// <summary>Points from elixirs.</summary>
        public int Extra;
        /// <summary>True when the points of a hero who started at a higher level were distributed.</summary>
        public bool Begun;
    }

    internal static IEnumerable<int> All => Enumerable.Range(FirstRoot, Count);

    internal static int GetPoints(Hero hero, int root) => GetData(hero).Points.GetValueOrDefault(root);
    internal static int GetTotalPoints(Hero hero)
    {
        int levels = Math.Max(0, hero.Level - ServerTables.Number("LVUPAddPoint", 1) + 1);
        int extraPerLevel = (Titles.Has(hero, ServerTables.Number("TitleAddPoint", 1)) ? ServerTables.Number("TitleAddPoint", 2) : 0)
            + (Treasures.Has(hero, ServerTables.Number("FabaoAddPoint", 1)) ? ServerTables.Number("FabaoAddPoint", 2) : 0);
        return levels * (ServerTables.Number("LVUPAddPoint", 2) + extraPerLevel) + hero.Saved<HeroData>().Extra;
    }

    static int GetFreePoints(Hero hero) => Math.Max(0, GetTotalPoints(hero) - GetData(hero).Points.Values.Sum());

    /// <summary>Adds points from an elixir.</summary>
    internal void AddPoints(Hero hero, int points)
    {
        hero.Saved<HeroData>().Extra += points;
        SendFreePoints(hero);
    }

    /// <summary>The hero's data. For a hero who started at a higher level, most points are distributed as the client recommends it.</summary>
    static HeroData GetData(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (data.Begun) return data;
        data.Begun = true;
        var shares = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("RecommendPoint")?.Numerical1)?[$"{hero.Job}"];
        if (hero.StartLevel <= 1 || shares is null) return data;
        var weights = shares.Select(static one => (Root: (int)one[0]!, Weight: (int)one[1]!)).ToArray();
        int pointsToSpend = GetTotalPoints(hero) * 9 / 10, weightSum = weights.Sum(static one => one.Weight);
        foreach (var (root, weight) in weights) data.Points[root] = pointsToSpend * weight / weightSum;
        return data;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.FreePoint = (uint)GetFreePoints(hero);

    public override void OnLogin(Hero hero) => SendRoots(hero);
    public override void OnLevelUp(Hero hero) => SendFreePoints(hero);

    /// <summary>Sends the free points, and the hero's luck, which is the sum of all his points.</summary>
    internal static void SendFreePoints(Hero hero)
    {
        hero.SendValue(PlayerDataType.FreePoint, (uint)GetFreePoints(hero));
        hero.SendValue(PlayerDataType.LuckValue, (uint)GetTotalPoints(hero));
    }

    /// <summary>The points must come before the root values, because the client calculates the increase from both.</summary>
    static void SendRoots(Hero hero)
    {
        hero.Send(new HB107_tagMCRolePointInfo
        {
            PointAttrIDList = [.. All.Select(static root => (byte)root)], PointValueList = [.. All.Select(root => (uint)GetPoints(hero, root))],
        });
        foreach (int root in All) hero.SendValue(PlayerDataType.CDBPlayerRefresh_Mater + root - FirstRoot, (uint)GetPoints(hero, root));
        SendFreePoints(hero);
    }

    void Answer(Hero hero, CB206_tagCMAddPoint request)
    {
        var increases = (request.PointAttrIDList ?? []).Zip(request.PointValueList ?? []).ToArray();
        long sum = increases.Sum(static one => (long)one.Second);
        if (sum == 0 || sum > GetFreePoints(hero) || increases.Any(static one => one.Second == 0 || !All.Contains(one.First))) return;
        foreach (var (root, points) in increases) GetData(hero).Points[root] = GetPoints(hero, root) + (int)points;
        OnChanged(hero);
    }

    /// <summary>Resets all points. It is free up to a certain level, and costs an item after that.</summary>
    void Answer(Hero hero, CB207_tagCMResetAttrPoint request)
    {
        if (GetData(hero).Points.Values.Sum() == 0) return;
        if (hero.Level >= ServerTables.Number("LimitAddPoint", 1))
        {
            // Uses the item that expires first.
            if (Array.FindLast(ServerTables.List("LimitAddPoint", 4), item => Packs.Count(hero, item) > 0) is not (> 0 and var item)
                || !World.Get<Packs>().TryTake(hero, item, 1)) return;
        }
        GetData(hero).Points.Clear();
        OnChanged(hero);
    }

    void OnChanged(Hero hero)
    {
        SendRoots(hero);
        World.Get<ExpertSkills>().LockForms(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int root in All)
            foreach (var gain in ServerTables<ReikiRootConfig>.Get(root)?.attrs ?? []) sum.Add(gain.x, gain.y * GetPoints(hero, root));
    }
}
