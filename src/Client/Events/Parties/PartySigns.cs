namespace Vexal.UI;

/// <summary>The button that leads to the parties looks like the one that is on.</summary>
public class HolidayHomingIcon : Component
{
    Picture? m_Icon, m_IconName;
    /// <summary>The one over the world; others have names of their own.</summary>
    [Kept] bool IsMain;

    static bool IsOn<T>() where T : PartyModel, new() => ModelCenter.Instance.GetModel<T>().IsOpenFeatures();

    protected override void OnEnabled()
    {
        OperationTimeHepler.Instance.operationStartEvent += OnStart;
        OperationTimeHepler.Instance.dayResetEvent += OnDay;
        SetIcon();
    }

    protected override void OnDisabled()
    {
        OperationTimeHepler.Instance.operationStartEvent -= OnStart;
        OperationTimeHepler.Instance.dayResetEvent -= OnDay;
    }

    void OnStart(Operation type, int state) { if (type is Operation.SpringFestival or Operation.OpenServiceAchievement) SetIcon(); }
    void OnDay(int when) => SetIcon();

    /// <summary>The first week wins; without either it keeps its picture.</summary>
    void SetIcon()
    {
        var (icon, name) = (FuncConfigConfig.Get("HolidayHomingIcon"), FuncConfigConfig.Get("HolidayHomingIcon1"));
        if (IsOn<OpenServiceAchievementModel>()) Set(icon?.Numerical1, IsMain ? name?.Numerical1 : name?.Numerical3);
        else if (IsOn<SpringFestivalModel>()) Set(icon?.Numerical2, IsMain ? name?.Numerical2 : name?.Numerical4);
    }

    void Set(string? icon, string? name)
    {
        (m_Icon ?? Owner.Find("Icon")?.Get<Picture>()).SetSprite(icon ?? "");
        m_IconName.SetSprite(name ?? "");
    }
}

/// <summary>Something festive on a part of the interface, while a switch of the tables says so.</summary>
public class SpringDecorate : Component
{
    const string Decoration = "Container_SpringDecorate";

    /// <summary>The drawing order of the decorated part; 0 for that of its surroundings.</summary>
    [Kept] int m_SortOrder;
    TreeObject? springDecorate;

    protected override void OnEnabled()
    {
        if (GeneralDefine.UISpringDecorate == 0)
        {
            springDecorate.Live()?.Destroy();
            springDecorate = null;
        }
        else if (springDecorate.Live() is null && UILoader.HasPrefab(Decoration)
            && UIUtility.CreateWidget(Decoration, nameof(SpringDecorate)) is { } made)
        {
            springDecorate = made;
            made.GetOrAdd<Box>().MatchWhith(Owner.GetOrAdd<Box>());
            if (m_SortOrder == 0) return;
            var sheet = Owner.GetOrAdd<Sheet>();
            (sheet.OwnOrder, sheet.Order) = (true, m_SortOrder);
        }
    }
}
