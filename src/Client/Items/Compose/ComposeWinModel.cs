using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// Crafting. The columns firstType, secondType and thirdType group the recipes into tabs, categories and groups. Players see the recipes for
/// their level, and locked ones that they reach soon.
/// </summary>
public partial class ComposeWinModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int Wings = 1, Tickets = 2, Gear = 4, Tools = 5, BeastGear = 6;
    const int Function = FuncIds.Composing, RedpointBase = 109000000;
    const int COMPOSE_REDKEY = 109, COMPOSETICKET_REDKEY = 10903, COMPOSETOOL_REDKEY = 10905;
    /// <summary>Item types whose changes can affect the red dots: tickets and wings.</summary>
    static readonly int[] redpointItemTypes = [35, 44];

    /// <summary>Tabs and categories whose groups have a red dot when something can be made.</summary>
    [Tunable("ComposeRedpoint")] string[] composeRedpointCategories { get; set; } = [];

    /// <summary>By job, ids of recipes whose results only this job can wear.</summary>
    [Tunable("ComposeJobLimit")] Dictionary<int, int[]> composeJobLimitDict { get; set; } = [];

    /// <summary>Recipes that the player can see, in the order of the table.</summary>
    List<ItemCompoundConfig> visibleRecipes = [];
    /// <summary>By tab, category and group. Group 0 is the dot of the category itself.</summary>
    readonly Dictionary<Int3, Redpoint> redpoints = [];
    readonly Redpoint composeRed = new(1, COMPOSE_REDKEY);
    readonly Redpoint composeTicketRed = new(COMPOSE_REDKEY, COMPOSETICKET_REDKEY), composeToolRed = new(COMPOSE_REDKEY, COMPOSETOOL_REDKEY);
    bool isUpdatePlayerLv;

    /// <summary>The hero's new level has unlocked recipes, or shows him others that he will reach soon.</summary>
    public event Action? RecipesChanged;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PackModel Packs => PackModel.Instance;

    /// <summary>The selected recipe.</summary>
    public ItemCompoundConfig? CurComposeModel { get; set; }
    /// <summary>Category and group that are selected when the window opens; 0 for none.</summary>
    public int secondType { get; private set; }
    public int thirdType { get; private set; }

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var piece in composeRedpointCategories)
        {
            if (!Int3.TryParse(piece, out var int3)) continue;
            int id = RedpointBase + int3.x * 10000 + int3.y * 100;
            int parentId = int3.x switch { Tickets => COMPOSETICKET_REDKEY, Tools => COMPOSETOOL_REDKEY, _ => COMPOSE_REDKEY };
            redpoints.TryAdd(new(int3.x, int3.y, 0), new(parentId, id));
            foreach (int group in ItemCompoundConfig.GetValues()
                .Where(row => row.firstType == int3.x && row.secondType == int3.y && row.thirdType != 0)
                .Select(static row => row.thirdType).Distinct())
                redpoints.TryAdd(new(int3.x, int3.y, group), new(id, id + group));
        }
    }

    public void OnBeforePlayerDataInitialize()
    {
        isUpdatePlayerLv = false;
        ResetJumpToModel();
        SetSubscribed(false);
    }

    public void OnPlayerLoginOk()
    {
        SetSubscribed(false);
        SetSubscribed(true);
        UpdateComposeDataByLevel();
        RefreshComposeRed();
    }

    void SetSubscribed(bool on)
    {
        GlobalTimeEvent.Instance.secondEvent -= UpdateSecond;
        Packs.refreshItemCountEvent -= OnItemCntRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent -= PlayerLvUpdate;
        if (!on) return;
        GlobalTimeEvent.Instance.secondEvent += UpdateSecond;
        Packs.refreshItemCountEvent += OnItemCntRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += PlayerLvUpdate;
    }

    void PlayerLvUpdate(PlayerDataType type) => isUpdatePlayerLv |= type == PlayerDataType.LV;

    void OnItemCntRefresh(PackType pack, int grid, int item)
    {
        if (pack == PackType.Item && redpointItemTypes.Contains(ItemConfig.Get(item)?.Type ?? 0)) RefreshComposeRed();
    }

    /// <summary>Several level-ups can arrive at once, so the recipes are updated at most once a second.</summary>
    void UpdateSecond()
    {
        if (!isUpdatePlayerLv) return;
        isUpdatePlayerLv = false;
        UpdateComposeDataByLevel();
        RefreshComposeRed();
        Signals.RaiseEach(RecipesChanged);
    }

    void UpdateComposeDataByLevel() =>
        visibleRecipes = ItemCompoundConfig.GetValues().FindAll(static row => Hero.LV >= row.levelNeed || row.trailerLevel != 0
        && Hero.LV >= row.trailerLevel);

    void RefreshComposeRed()
    {
        if (!FuncOpen.Instance.IsFuncOpen(Function)) return;
        foreach (var (key, redpoint) in redpoints)
            if (key.z != 0 || GetRecipes(key.x, key.y, 0).Count > 0)
                redpoint.state = GetRecipes(key.x, key.y, key.z).Exists(static row => !IsTrailerByLevel(row) && IsEnoughFixedMat(row))
                    ? RedPointState.Simple
                    : RedPointState.None;
    }

    [PublicApi] public bool IsComposeJobLimit(int recipe) => composeJobLimitDict.GetValueOrDefault(Hero.Job)?.Contains(recipe) ?? false;

    /// <summary>0 if there is no dot.</summary>
    public int GetRedpointId(int first, int second, int third = 0) => redpoints.GetValueOrDefault(new(first, second, third))?.id ?? 0;

    public List<int> GetCategories(int first) =>
        [.. visibleRecipes.Where(row => row.firstType == first).Select(static row => row.secondType).Distinct()];
    public List<int> GetGroups(int first, int second) =>
        [.. visibleRecipes.Where(row => row.firstType == first && row.secondType == second).Select(static row => row.thirdType).Distinct()];
    public List<ItemCompoundConfig> GetRecipes(int first, int second, int third) =>
        visibleRecipes.FindAll(row => row.firstType == first && row.secondType == second && row.thirdType == third);

    /// <summary>The first recipe of the group.</summary>
    public bool TryGetThirdTypeData(int first, int second, int third, [NotNullWhen(true)] out ItemCompoundConfig? recipe) =>
        (recipe = visibleRecipes.Find(row => row.firstType == first && row.secondType == second && row.thirdType == third)) is not null;

    public bool TryGetItemCompoundByMakeId(int itemId, [NotNullWhen(true)] out ItemCompoundConfig? recipe) =>
        (recipe = visibleRecipes.Find(row => row.makeID.Contains(itemId))) is not null;

    /// <summary>Item id of the ticket that the recipe makes; 0 for none.</summary>
    public int GetTicketId(int first, int second, int third) =>
        TryGetThirdTypeData(first, second, third, out var recipe) && recipe.makeID is [var ticket, ..] ? ticket : 0;

    /// <summary>True if the hero has the fixed material for the ticket.</summary>
    public bool IsComposeTicketByType(int second) => TryGetThirdTypeData(Tickets, second, 0, out var recipe) && IsEnoughFixedMat(recipe);

    /// <summary>True if the recipe is visible but the hero's level is too low.</summary>
    public static bool IsTrailerByLevel(ItemCompoundConfig recipe) => Hero.LV < recipe.levelNeed;

    /// <summary>The pack that holds items of this type.</summary>
    static PackType GetPackType(int item) => (PackType)GeneralDefine.GetPackTypeByItemType(ItemConfig.Get(item)?.Type ?? 0);
    public static PackType GetPackTypeByMakerId(int[] made) => GetPackType(made.FirstOrDefault());
    public static int GetOwnedCount(int item) => Packs.GetItemCountByID(GetPackType(item), item, true);

    public static bool IsEnoughFixedMat(ItemCompoundConfig recipe) =>
        !recipe.itemID.Where((item, i) => GetOwnedCount(item) < recipe.itemCount[i]).Any();
    public static bool IsEnoughUnfixedMat(ItemCompoundConfig recipe) =>
        SelectEquipModel.Instance.GetHaveUnfixedSelectItem().Count >= recipe.unfixedItemCount;
    public static bool IsEnoughMoney(ItemCompoundConfig recipe) => UIHelper.GetMoneyCnt(Money.Copper) >= (ulong)recipe.money;

    /// <summary>How many times the recipe can be made now. At most once if the player must select material for it.</summary>
    public static int GetCraftableCount(ItemCompoundConfig recipe)
    {
        int times = recipe.unfixedItemCount > 0 ? 1 : MaxTimes;
        for (int i = 0; i < recipe.itemID.Length; i++) times = Math.Min(times, GetOwnedCount(recipe.itemID[i]) / Math.Max(1, recipe.itemCount[i]));
        return recipe.money > 0 ? (int)Math.Min((ulong)times, UIHelper.GetMoneyCnt(Money.Copper) / (ulong)recipe.money) : times;
    }
}
