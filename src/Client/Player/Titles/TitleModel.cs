using System.Globalization;

namespace Vexal.UI;

/// <summary>A title that the hero owns.</summary>
public partial class TitleData
{
    public int id;
    public bool isEquiped;
    public DateTime gainTime;
}

/// <summary>The titles that the hero has earned, and the one that he wears.</summary>
public partial class TitleModel : Model, IBeforePlayerDataInitialize
{
    const uint Worn = 1;

    readonly OrderedDictionary<int, TitleData> roletitles = [];

    /// <summary>The owned titles or the worn one changed.</summary>
    public event Action? OnRefreshGainTitle;

    public void OnBeforePlayerDataInitialize() => roletitles.Clear();

    public TitleData? GetGainTitle(int id) => roletitles.GetValueOrDefault(id);
    public TitleData? GetTitleEquip() => roletitles.Values.FirstOrDefault(title => title.isEquiped);
    public OrderedDictionary<int, TitleData> GetAllGainTitle() => roletitles;

    public void OnRoleTitleRefresh(H0335_tagPlayerDienstgradPack pack)
    {
        if (pack.Items is not { Length: > 0 } titles) return;
        foreach (var title in titles) SetTitleData(title.GradID, title.State, title.CreateTime);
        Signals.RaiseEach(OnRefreshGainTitle);
    }

    public void OnRoleTitleRefresh(H0336_tagPlayerGetDienstgrad gain)
    {
        SetTitleData(gain.GradID, 0, gain.CreateTime);
        Signals.RaiseEach(OnRefreshGainTitle);
    }

    public void OnRoleTitleRefresh(H0337_tagPlayerDelDienstgrad lost)
    {
        roletitles.Remove(lost.GradID);
        Signals.RaiseEach(OnRefreshGainTitle);
    }

    public void OnRoleTitleRefresh(H0439_tagPlayerChangeDienstgrad worn)
    {
        foreach (var title in roletitles.Values) title.isEquiped = title.id == worn.GradID;
        Signals.RaiseEach(OnRefreshGainTitle);
    }

    void SetTitleData(uint id, uint state, string createTime)
    {
        if (!roletitles.TryGetValue((int)id, out var title)) roletitles.Add((int)id, title = new() { id = (int)id });
        title.isEquiped = (state & Worn) != 0;
        if (DateTime.TryParse(UIHelper.GetTime(createTime ?? ""), CultureInfo.InvariantCulture, out var time)) title.gainTime = time;
        else DebugEx.LogErrorFormat("Title {0} was gained at no readable time: {1}", id, createTime);
    }
}
