using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Titles. Most are earned by conditions that are checked regularly; features can also call <see cref="GiveTitle"/>. All titles of a hero give
/// attributes, not only the one that he shows.
/// </summary>
sealed class Titles : Feature
{
    const int SetSlots = 8, StrengtheningGoal = 30, RootGoal = 40, RealmGoal = 7, LoginDaysGoal = 30, GemsGoal = 12, AlchemyGoal = 10,
        DishCategory = 5;
    const double CheckSeconds = 3;

    sealed class HeroData
    {
        /// <summary>When the hero got each title.</summary>
        public Dictionary<int, DateTime> Titles = [];
        [JsonPropertyName("Worn")] public int ShownTitle;
        public Dictionary<HeroActivity, int> Done = [];
        public HashSet<DateTime> Days = [];
        /// <summary>Dishes that the hero has cooked, by item id.</summary>
        public HashSet<int> Dishes = [];
    }

    /// <summary>Titles for repeating an activity many times.</summary>
    static readonly Dictionary<HeroActivity, (int Title, int Times)> activityTitles = new()
    {
        [HeroActivity.AnsweredLetter] = (8008, 100), [HeroActivity.FoundTheWayOut] = (8009, 10), [HeroActivity.Helped] = (8010, 30), [HeroActivity.RanErrand] = (8018, 500),
        [HeroActivity.DinedWithLandlord] = (8019, 5),
    };

    /// <summary>Item ids of all dishes that can be cooked.</summary>
    static readonly Lazy<int[]> allDishes = new(static () => [.. ServerTables<ItemCompoundConfig>.All
        .Where(static row => row.firstType == Vexal.UI.ComposeWinModel.Tools && row.secondType == DishCategory).Select(static row => row.makeID[0])]);

    /// <summary>Titles for the last quest of each chapter.</summary>
    static readonly (int Title, int Quest)[] chapters =
        [(8001, 1007), (8002, 1008), (8003, 1017), (8004, 1019), (8005, 1034), (8006, 1049), (8007, 1055)];

    static readonly (int Title, Func<Hero, bool> Earned)[] conditionTitles =
    [
        .. chapters.Select(static one => (one.Title, (Func<Hero, bool>)(hero => Quests.GetQuests(hero).Done.Contains(one.Quest)))),
        (8011, static hero => GetEquipment(hero).Where(static piece => piece.Row.SuiteiD > 0).GroupBy(static piece => piece.Row.SuiteiD)
            .Any(static suit => suit.Count() >= SetSlots)),
        (8012, static hero => Packs.GetPack(hero, PackType.Equip).Where(static one => one.Value.Row.EquipPlace is > 0 and <= SetSlots)
            .GroupBy(static one => one.Value.Row.LV)
            .Any(set => set.Count(one => EquipStrengthening.GetSlot(hero, one.Key).Level >= StrengtheningGoal) >= SetSlots)),
        (8013, static hero => Gems.AreAllFilled(hero, GemsGoal)),
        (8014, static hero => allDishes.Value.Length > 0 && allDishes.Value.All(hero.Saved<HeroData>().Dishes.Contains)),
        (8015, static hero => Alchemy.GetLevel(hero) >= AlchemyGoal),
        (8016, static hero => Realms.GetRealm(hero) >= RealmGoal),
        (8017, static hero => Enumerable.Range(201, 5).All(root => ReikiRoots.GetPoints(hero, root) >= RootGoal)),
        (8021, static hero => hero.Saved<HeroData>().Days.Count >= LoginDaysGoal),
    ];

    /// <summary>The lowest VIP rank for each VIP title.</summary>
    static readonly Lazy<(int Title, int Rank)[]> vipTitles = new(static () =>
        [.. (ConfigParse.GetDic<int, int>(ServerTables.Text("VIPTitle")) ?? [])
            .GroupBy(static one => one.Value, static one => one.Key).Select(static ranks => (ranks.Key, ranks.Min()))]);

    double lastCheck;

    static IEnumerable<ItemStack> GetEquipment(Hero hero) =>
        Packs.GetPack(hero, PackType.Equip).Values.Where(static piece => piece.Row.EquipPlace is > 0 and <= SetSlots);

    static bool IsValid(int title, DateTime gained) =>
        ServerTables<DienstgradConfig>.Get(title) is { } row && (row.Prescription == 0 || (Clocks.Now - gained).TotalSeconds < row.Prescription);

    internal static bool Has(Hero hero, int title) => hero.Saved<HeroData>().Titles.TryGetValue(title, out var gained) && IsValid(title, gained);
    internal static uint GetShownTitle(Hero hero) => hero.Saved<HeroData>().ShownTitle is var title && Has(hero, title) ? (uint)title : 0;

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => hero.Saved<HeroData>().Days.Add(Clocks.Now.Date);
    public override void OnLogin(Hero hero) => SendTitles(hero);

    static string FormatTime(DateTime gained) => gained.ToString(RecordReading.TimeFormat, System.Globalization.CultureInfo.InvariantCulture);

    static void SendTitles(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new H0335_tagPlayerDienstgradPack
        {
            Items = [.. data.Titles.Select(one => new H0335_tagPlayerDienstgradPack.tagPlayerDienstgradItem
            {
                GradID = (uint)one.Key, State = one.Key == data.ShownTitle ? (byte)1 : (byte)0, CreateTime = FormatTime(one.Value),
            })],
        });
    }

    /// <summary>Gives a title. If the hero already has it and it has a time limit, the time starts again.</summary>
    internal void GiveTitle(Hero hero, int title)
    {
        if (ServerTables<DienstgradConfig>.Get(title) is not { } row || Has(hero, title) && row.Prescription == 0) return;
        hero.Saved<HeroData>().Titles[title] = Clocks.Now;
        hero.Send(new H0336_tagPlayerGetDienstgrad { GradID = (uint)title, CreateTime = FormatTime(Clocks.Now) });
        // For the client, a title that it has just received isn't worn.
        if (GetShownTitle(hero) == title) ShowTitle(hero, title);
        ReikiRoots.SendFreePoints(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    internal void RemoveTitle(Hero hero, int title)
    {
        var data = hero.Saved<HeroData>();
        if (!data.Titles.Remove(title)) return;
        if (data.ShownTitle == title) ShowTitle(hero, 0);
        hero.Send(new H0337_tagPlayerDelDienstgrad { GradID = title });
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.Composed && allDishes.Value.Contains(targetId)) hero.Saved<HeroData>().Dishes.Add(targetId);
        if (!activityTitles.TryGetValue(activity, out var goal)) return;
        var counts = hero.Saved<HeroData>().Done;
        if ((counts[activity] = counts.GetValueOrDefault(activity) + times) >= goal.Times) GiveTitle(hero, goal.Title);
    }

    void Answer(Hero hero, C0335_tagCPlayerDienstgradRefresh request) => SendTitles(hero);

    void Answer(Hero hero, C0337_tagCPlayerChangeDienstgrad request)
    {
        int title = (int)request.GradID;
        if (Has(hero, title)) ShowTitle(hero, request.State == 1 ? title : 0);
    }

    void ShowTitle(Hero hero, int title)
    {
        hero.Saved<HeroData>().ShownTitle = title;
        var record = new H0439_tagPlayerChangeDienstgrad { PlayerID = hero.ID, GradID = (uint)title };
        foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record);
    }

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal - lastCheck < CheckSeconds) return;
        lastCheck = Clocks.ExactReal;
        foreach (var hero in World.Heroes)
        {
            if (!hero.IsInWorld) continue;
            foreach (int title in hero.Saved<HeroData>().Titles.Where(static one => !IsValid(one.Key, one.Value))
                .Select(static one => one.Key).ToArray())
                RemoveTitle(hero, title);
            foreach (var (title, earned) in conditionTitles) if (!Has(hero, title) && earned(hero)) GiveTitle(hero, title);
            foreach (var (title, rank) in vipTitles.Value) if (!Has(hero, title) && Vip.Rank(hero) >= rank) GiveTitle(hero, title);
        }
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (title, gained) in hero.Saved<HeroData>().Titles)
            if (IsValid(title, gained) && ServerTables<DienstgradConfig>.Get(title) is { } row)
                foreach (var (property, value) in row.LightType.Zip(row.LightAttribute)) sum.Add(property, value);
    }
}
