/// <summary>The lights of a whole suit, each on its bone.</summary>
static class SuitShine
{
    internal static void Play(TreeObject? body, int clothes, List<SFXController> playing)
    {
        if (body is null || ItemConfig.Get(clothes) is not { } item || ModelResConfig.Get(item.ChangeOrd) is not { } model) return;
        foreach (var (bone, effect) in model.boneNameList.Split('|').Zip(model.EffFileName.Split('|')))
            if (Numbers.TryRead(effect, out int id) && body.FindDeep(bone) is { } hook && SFXPlayUtility.Instance.Play(id, hook.At, 1) is { } played)
                playing.Add(played);
    }

    internal static void End(List<SFXController> playing)
    {
        foreach (var effect in playing) SFXPlayUtility.Instance.Release(effect);
        playing.Clear();
    }
}
