namespace Vexal.UI;

/// <summary>Icon of the button for the spring festival and the event of the server's first week. It shows the event that is running.</summary>
public class HolidayHomingIcon : Component
{
    Picture? m_Icon, m_IconName;
    /// <summary>True for the button on the main screen, which uses other pictures for the name.</summary>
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

    /// <summary>If both events are running, the first week's icon is shown. If none is, the icon stays as it is.</summary>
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

/// <summary>Adds a festive decoration to a part of the interface while a setting in the tables turns it on.</summary>
public class SpringDecorate : Component
{
    const string Decoration = "Container_SpringDecorate";

    /// <summary>Sort order of the decorated part; 0 to inherit it.</summary>
    [Kept] int m_SortOrder;
    TreeObject? springDecorate;

    protected override void OnEnabled()
    {
        if (GeneralDefine.UISpringDecorate == 0)
        {
            springDecorate.IfAlive()?.Destroy();
            springDecorate = null;
        }
        else if (springDecorate.IfAlive() is null && UILoader.HasPrefab(Decoration)
            && UIUtility.CreateWidget(Decoration, nameof(SpringDecorate)) is { } decoration)
        {
            springDecorate = decoration;
            decoration.GetOrAdd<UIRect>().MatchWhith(Owner.GetOrAdd<UIRect>());
            if (m_SortOrder == 0) return;
            var canvas = Owner.GetOrAdd<Canvas>();
            (canvas.OwnOrder, canvas.Order) = (true, m_SortOrder);
        }
    }
}
