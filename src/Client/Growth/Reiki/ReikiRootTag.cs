using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>
/// Text that compares the hero's root points with the required number, either for all roots or for the root that the hero's job needs.
/// </summary>
[RichEvent(RichTextEventEnum.MyReikiRoot)]
sealed class ReikiRootTag : RequirementTag
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values)
    {
        var (roots, text) = (ReikiRootModel.Instance, values.GetValueOrDefault("myreikiroot"));
        if (Numbers.TryRead(text, out int required)) return Compare(roots.GetReikiRootTotalPoint(), required, null, values);
        int job = PlayerDatas.Instance.baseData.Job - 1;
        if (job < 0 || (RecordReading.TryParse(text) as JArray)?.ElementAtOrDefault(job) is not JArray { Count: > 1 } pair)
            return Compare(0, 0, null, values);
        int root = (int)pair[0];
        return Compare(roots.GetReikiRootPoint(root), (int)pair[1], PlayerPropertyConfig.Get(root)?.Name + "：", values);
    }
}
