namespace Vexal.UI;

// Which pictures are shown for a map and its hero.
public partial class LoadingWin
{
    const string Signs = "ui/sprite/loading", BackGrounds = "ui/sprite/loadingbg", Folder = "Loading", BackGroundFolder = "LoadingBg";
    const int PreviewCount = 4;

    static MapResourcesConfig? TargetMap => MapResourcesConfig.Get(targetMapResId);
    static LoadingBackGroundConfig? RowOfMap => TargetMap is { } map ? LoadingBackGroundConfig.Get(map.DataID, map.LineID) : null;

    // The hero's own record comes only when he enters the world; the login has told of him before.
    static int HeroLevel => PlayerDatas.Instance.baseData.LV is > 0 and var level ? level : PlayerDatas.Instance.loginInfo?.LV ?? 0;
    static int HeroJob => PlayerDatas.Instance.baseData.Job is > 0 and var job ? job : PlayerDatas.Instance.loginInfo?.Job ?? 0;

    void Display()
    {
        (refProgress, overTimer) = (0, 0);
        bool normal = loadingType == LoadingType.Normal;
        m_ContainerNormal.SetActive(normal);
        m_CrossServerOneVsOne.SetActive(!normal);
        if (normal)
        {
            m_ContainerProgress.SetActive(DeviceFacts.Identity != PlatformIdentity.Ios);
            m_ProgressSlider.ResetValue(0);
        }
        bool plain = !AssetVersionUtility.IsAssetValid(BackGrounds) || RowOfMap is not { icons: [_, ..] };
        if (normal) ShowMap(plain); else ShowArena(plain);
        ShowSign(m_ContainerMapName, m_MapName, RowOfMap?.name);
        ShowSign(m_ContainerMapDescription, m_MapDescription, RowOfMap?.description);
    }

    static void ShowSign(Box container, Picture image, string? picture)
    {
        container.SetActive(!string.IsNullOrEmpty(picture));
        if (string.IsNullOrEmpty(picture)) return;
        image.Override = UILoader.LoadSprite(Folder, picture);
        image.SetNativeSize();
    }

    void ShowArena(bool plain)
    {
        m_CrossServerOneVsOneBg.Override = plain ? Plain() : UILoader.LoadSprite(BackGroundFolder, "CrossServerOneVsOne_LoadingBG");
        m_CrossServerOneVsOneName.SetActive(!plain);
        var match = CrossServerLogin.Instance.oneVsOnePlayerData;
        (m_MyName.Text, m_OpponentName.Text) = (Texts.Literal(match.myName ?? ""), Texts.Literal(match.opponentName ?? ""));
    }

    static Sprite? Plain() => BuiltInLoader.LoadSprite("Launch_1");

    /// <summary>One of the map's pictures, or now and then what the hero can look forward to.</summary>
    void ShowMap(bool plain)
    {
        var pictures = plain ? [] : PicturesOf(RowOfMap!, HeroLevel, HeroJob, out int candidates) is var kept && candidates < 2 ? kept : [.. kept, ""];
        var chosen = pictures.Count == 0 ? "" : pictures[Chance.Int(0, pictures.Count)];
        bool preview = !plain && chosen == "" && GeneralDefine.LoadLV != "" && ShowFunctions();
        if (chosen == "" && !preview) chosen = pictures.LastOrDefault(picture => picture != "") ?? "";
        m_ContainerFunctions.SetActive(preview);
        if (preview) chosen = GeneralDefine.LoadLV;
        m_BackGround.Override = chosen == "" ? Plain() : UILoader.LoadSprite(BackGroundFolder, chosen);
    }

    /// <summary>Those that the hero's level admits. From some level on the crafts of his job are among them.</summary>
    internal static List<string> PicturesOf(LoadingBackGroundConfig row, int level, int job, out int candidates)
    {
        var pictures = row.icons.ToList();
        bool all = level >= GeneralDefine.MasteryLoadingLevelLimit2;
        if (level > GeneralDefine.MasteryLoadingLevelLimit1)
        {
            if (job == 1 || job == 2 && all) pictures.AddRange(row.jobIntroduce1);
            if (job == 2 || job == 1 && all) pictures.AddRange(row.jobIntroduce2);
        }
        candidates = pictures.Count;
        return pictures.FindAll(picture => row.Admits(picture, level));
    }

    bool ShowFunctions()
    {
        var functions = GetShowFunctions(HeroLevel);
        for (int i = 0; i < Math.Min(functions.Count, m_FunctionShows.Length); i++) m_FunctionShows[i].Display(functions[i]);
        return functions.Count == PreviewCount;
    }

    public static List<int> GetShowFunctions(int level) => Around(level, LoadingFunctionConfig.GetValues());

    /// <summary>Four functions around the hero's level: the choice moves on when he has reached the third.</summary>
    internal static List<int> Around(int level, IEnumerable<LoadingFunctionConfig> functions)
    {
        var rows = functions.OrderBy(row => row.Level).ToList();
        int first = 0;
        while (first + PreviewCount < rows.Count && level >= rows[first + 2].Level) first++;
        return [.. rows.Skip(first).Take(PreviewCount).Select(row => row.ID)];
    }
}

/// <summary>A function that opens at some level.</summary>
public class LoadingFunctionShow : Component
{
    Picture m_FunctionImage;
    Label m_FunctionLevel;

    public void Display(int id)
    {
        if (LoadingFunctionConfig.Get(id) is not { } row) return;
        m_FunctionImage.SetSprite(row.Icon);
        m_FunctionLevel.Text = Language.Get("LoadIconLV", row.Level);
    }
}

/// <summary>A hint for heroes of this level; another one each time it appears.</summary>
public class LoadingTip : Component
{
    Label m_Content;

    protected override void OnEnabled() => ShowTip();

    public void ShowTip()
    {
        int level = PlayerDatas.Instance.baseData.LV;
        var fitting = LoadingTipConfig.GetValues().FindAll(tip => tip.MinLevel <= level && level <= tip.MaxLevel);
        if (fitting.Count > 0) m_Content.Text = fitting[Chance.Int(0, fitting.Count)].Content;
    }
}
