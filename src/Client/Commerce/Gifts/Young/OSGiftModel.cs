using Vexal.UI;

/// <summary>
/// Large gift packages that can be bought once each through the platform's payment. Each has its own tab among the events until it is bought.
/// </summary>
public class OSGiftModel() : EventTabModel(order: 6)
{
    const int FirstRedpointId = 2090600;

    /// <summary>A package, identified by the pay type of its product.</summary>
    public record struct SuperValueGift(int payType, int functionId);

    /// <summary>A pet skill that collects points with each level of the hero.</summary>
    /// <param name="levelArea">Levels in one band; 0 if there is only one band.</param>
    /// <param name="upperPoint">Points for each level in the first band. Each further band adds the same amount.</param>
    /// <param name="limit">Maximum points for one level.</param>
    public record struct SkillActivePoint(int skillId, int levelArea, int upperPoint, int limit)
    {
        /// <summary>Total points at that level. Level 1 gives none.</summary>
        public readonly int GetPoints(int level)
        {
            int points = 0;
            for (int each = 2; each <= level; each++)
            {
                int band = levelArea > 0 ? (each + levelArea - 1) / levelArea : 1;
                points += Math.Min(limit, upperPoint * band);
            }
            return points;
        }
    }

    const int PetSkillPayType = 7;

    Redpoint[] redpoints = [];

    [Tunable("SuperGiftTimeList")] int[][] GiftSettings { get; set; } = [];
    [Tunable("ImmortalDomainActivePoint", 4)] int[] PetSkillPoints { get; set; } = [];

    public List<SuperValueGift> gifts { get; private set; } = [];
    /// <summary>Indexes of the packages that have a tab.</summary>
    public List<int> alreadyOpens { get; private set; } = [];
    /// <summary>Pay type of the package that a link wants to open.</summary>
    public int jumpGiftId { get; set; }
    public event Action? onSelectUpdate;

    static VipModel Vip => VipModel.Instance;

    public override bool IsOpen => gifts.Exists(gift => IsGiftExist(gift.payType));
    public override bool priorityOpen => Array.Exists(redpoints, static point => point.state == RedPointState.Simple);

    /// <summary>Index of the selected package.</summary>
    public int selectIndex
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(onSelectUpdate);
        }
    }

    public override void Init()
    {
        TunableReader.Fill(this);
        gifts = [.. GiftSettings.Where(static one => one.Length >= 2).Select(static one => new SuperValueGift(one[0], one[1]))];
        redpoints = [.. gifts.Select(static (_, place) => new Redpoint(MainRedDot.REDPOINT_OPENSERVER, FirstRedpointId + place))];
        base.Init();
        Vip.rechargeCountEvent += _ => UpdateRedpoint();
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (gifts.Exists(gift => gift.functionId == function)) OnStateChanged(); };
    }

    static CTGConfig? GetProduct(int payType) => Vip.Products.FirstOrDefault(product => product.PayType == payType);

    /// <summary>Id of the product; 0 if this app doesn't sell it.</summary>
    public static int GetRechargeId(int payType) => GetProduct(payType)?.RecordID ?? 0;
    public static bool IsGiftAlreadyBuy(int payType) => GetProduct(payType) is { } product && Vip.IsSoldOut(product);

    public bool IsGiftExist(int payType) => gifts.Find(gift => gift.payType == payType) is { payType: not 0 } gift
        && !IsGiftAlreadyBuy(payType) && FuncOpen.Instance.IsFuncOpen(gift.functionId);

    /// <summary>Shows a notice why the package isn't available.</summary>
    public void DisplayErrorRemind(int payType)
    {
        if (gifts.Find(gift => gift.payType == payType) is { payType: not 0 } gift) FuncOpen.Instance.ProcessorFuncErrorTip(gift.functionId);
    }

    public int GetPayType(int giftIndex) => gifts[giftIndex].payType;

    public void SetAreadyOpens() => alreadyOpens = [.. gifts.Index().Where(one => IsGiftExist(one.Item.payType)).Select(static one => one.Index)];

    /// <summary>The package that a link has requested; otherwise the first with a dot, otherwise the first.</summary>
    public int GetDefaultSelect()
    {
        int index = alreadyOpens.FindIndex(place => gifts[place].payType == jumpGiftId);
        jumpGiftId = 0;
        if (index < 0) index = alreadyOpens.FindIndex(place => redpoints[place].state == RedPointState.Simple);
        return alreadyOpens.ElementAtOrDefault(Math.Max(0, index));
    }

    /// <summary>Each package has a dot once a day until the player selects it.</summary>
    public override void UpdateRedpoint()
    {
        for (int i = 0; i < gifts.Count; i++)
            redpoints[i].IsOn = IsGiftExist(gifts[i].payType) && !DayRemind.Instance.GetDayRemind(GetSeenKey(i));
    }

    /// <summary>
    /// A pet of the pet package can learn a skill whose points grow with the hero's level. Returns how many points that would be now, or an empty
    /// text for other packages.
    /// </summary>
    public string GetPointsNote(int payType)
    {
        int level = PlayerDatas.Instance.baseData.LV;
        if (payType != PetSkillPayType || PetSkillPoints is not [var skill, var band, var points, var limit]) return "";
        return PetModel.Instance.TryGetPetId(skill, out int pet) ? Language.Get("OpenServerGiftRemind7", PetInfoConfig.Get(pet)?.Name,
            PetModel.Instance.GetSkillUnlockLevel(skill), new SkillActivePoint(skill, band, points, limit).GetPoints(level)) : "";
    }

    static string GetSeenKey(int giftIndex) => $"{DayRemind.OSGIFT_TIP}_{giftIndex}_";

    public void SetDayRemind(int giftIndex)
    {
        if (redpoints.ElementAtOrDefault(giftIndex)?.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(GetSeenKey(giftIndex), 1);
        UpdateRedpoint();
    }
}

/// <summary>Opens one of the large packages. If it is sold out or locked, a notice says so.</summary>
[Jumps(JumpUIType.OpenServerGift1, JumpUIType.OpenServerGift2, JumpUIType.OpenServerGift3, JumpUIType.OpenServerGift4)]
sealed class GiftPackageJump : JumpRule
{
    static OSGiftModel Model => OSGiftModel.Instance;

    public override bool CanJump(Jump jump)
    {
        if (Model.IsGiftExist(jump.RequiredArgument)) return true;
        if (OSGiftModel.IsGiftAlreadyBuy(jump.RequiredArgument)) return Refuse("GiftAlreadyBuy");
        Model.DisplayErrorRemind(jump.RequiredArgument);
        return false;
    }

    public override void Prepare(Jump jump) => Model.jumpGiftId = jump.RequiredArgument;
}
