namespace Vexal.UI;

// Chooses the pictures for the loading screen.
public partial class LoadingWin
{
    const string NamePicturesBundle =
        "ui/sprite/loading", BackGroundBundle = "ui/sprite/loadingbg", Folder = "Loading", BackGroundFolder = "LoadingBg";
    const int PreviewCount = 4;

    static MapResourcesConfig? TargetMap => MapResourcesConfig.Get(targetMapResId);
    static LoadingBackGroundConfig? TargetBackGround => TargetMap is { } map ? LoadingBackGroundConfig.Get(map.DataID, map.LineID) : null;

    // The hero's full record arrives only when he enters the game. Before that, level and job come from the login record.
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
        bool plain = !AssetVersionUtility.IsAssetValid(BackGroundBundle) || TargetBackGround is not { icons: [_, ..] };
        if (normal) ShowMap(plain); else ShowArena(plain);
        ShowOptionalPicture(m_ContainerMapName, m_MapName, TargetBackGround?.name);
        ShowOptionalPicture(m_ContainerMapDescription, m_MapDescription, TargetBackGround?.description);
    }

    static void ShowOptionalPicture(UIRect container, Picture image, string? picture)
    {
        container.SetActive(!string.IsNullOrEmpty(picture));
        if (string.IsNullOrEmpty(picture)) return;
        image.Override = UILoader.LoadSprite(Folder, picture);
        image.SetNativeSize();
    }

    void ShowArena(bool plain)
    {
        m_CrossServerOneVsOneBg.Override = plain ? LoadDefaultPicture() : UILoader.LoadSprite(BackGroundFolder, "CrossServerOneVsOne_LoadingBG");
        m_CrossServerOneVsOneName.SetActive(!plain);
        var match = CrossServerLogin.Instance.oneVsOnePlayerData;
        (m_MyName.Text, m_OpponentName.Text) = (Texts.Escape(match.myName ?? ""), Texts.Escape(match.opponentName ?? ""));
    }

    static Sprite? LoadDefaultPicture() => BuiltInLoader.LoadSprite("Launch_1");

    /// <summary>
    /// Shows one of the map's pictures at random, or a preview of features that the hero will unlock. If <c>plain</c> is true, the map has no
    /// pictures or they aren't downloaded yet, and a default picture is shown.
    /// </summary>
    void ShowMap(bool plain)
    {
        var pictures = plain ? [] : GetPictures(TargetBackGround!, HeroLevel, HeroJob, out int candidates) is var kept && candidates < 2 ? kept
            : [.. kept, ""];
        var chosen = pictures.Count == 0 ? "" : pictures[Chance.Int(0, pictures.Count)];
        bool preview = !plain && chosen == "" && GeneralDefine.LoadLV != "" && ShowFunctions();
        if (chosen == "" && !preview) chosen = pictures.LastOrDefault(picture => picture != "") ?? "";
        m_ContainerFunctions.SetActive(preview);
        if (preview) chosen = GeneralDefine.LoadLV;
        m_BackGround.Override = chosen == "" ? LoadDefaultPicture() : UILoader.LoadSprite(BackGroundFolder, chosen);
    }

    /// <summary>Pictures that are allowed at the hero's level. From a certain level on they include pictures about the skills of his job.</summary>
    internal static List<string> GetPictures(LoadingBackGroundConfig row, int level, int job, out int candidates)
    {
        var pictures = row.icons.ToList();
        bool all = level >= GeneralDefine.MasteryLoadingLevelLimit2;
        if (level > GeneralDefine.MasteryLoadingLevelLimit1)
        {
            if (job == 1 || job == 2 && all) pictures.AddRange(row.jobIntroduce1);
            if (job == 2 || job == 1 && all) pictures.AddRange(row.jobIntroduce2);
        }
        candidates = pictures.Count;
        return pictures.FindAll(picture => row.IsAllowed(picture, level));
    }

    bool ShowFunctions()
    {
        var functions = GetShowFunctions(HeroLevel);
        for (int i = 0; i < Math.Min(functions.Count, m_FunctionShows.Length); i++) m_FunctionShows[i].Display(functions[i]);
        return functions.Count == PreviewCount;
    }

    public static List<int> GetShowFunctions(int level) => ChooseFunctions(level, LoadingFunctionConfig.GetValues());

    /// <summary>Chooses four features around the hero's level. The selection moves on when he has unlocked the third one.</summary>
    internal static List<int> ChooseFunctions(int level, IEnumerable<LoadingFunctionConfig> functions)
    {
        var rows = functions.OrderBy(row => row.Level).ToList();
        int first = 0;
        while (first + PreviewCount < rows.Count && level >= rows[first + 2].Level) first++;
        return [.. rows.Skip(first).Take(PreviewCount).Select(row => row.ID)];
    }
}

/// <summary>One feature and the level that unlocks it.</summary>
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

/// <summary>Random hint for the hero's level. It changes each time it is shown.</summary>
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
