public static partial class InstanceResourcesLoader
{
    static string GetPackName(EffectConfig effect) => ResourcesPath.EFFECT_Folder_Name + effect.packageName;

    public static TreeObject? LoadEffect(int effectId)
    {
        if (EffectConfig.Get(effectId) is not { } effect) return null;
        var template = AssetPacks.Load<TreeObject>(GetPackName(effect), effect.fxName);
        if (template is null) DebugEx.LogErrorFormat("InstanceResourcesLoader.LoadSkillEffect() => 加载不到资源: {0}", effect.fxName);
        return template;
    }

    /// <summary>If the table doesn't have the id, the callback is never called.</summary>
    public static void LoadEffectAsync(int effectId, Action<bool, LiveObject?>? callBack = null)
    {
        if (EffectConfig.Get(effectId) is { } effect) AssetBundleUtility.Instance.Co_LoadAsset(GetPackName(effect), effect.fxName, callBack);
    }

    /// <summary>Loads a skill's effects in advance, so that its first use isn't delayed.</summary>
    public static void PreloadSkillEffect(int skillId)
    {
        if (SkillConfig.Get(skillId) is { } skill) Preload(skill.EffectName, skill.BuffEffectID);
        foreach (var frameEvent in ScriptableObjectLoader.LoadSoSkill(skillId)?.animationEventList ?? [])
            if (frameEvent.frameEventType == E_FrameEventType.OnPlayEffect) Preload(frameEvent.intParam);
            else if (frameEvent.frameEventType == E_FrameEventType.OnSkillEvent) PreloadHit(frameEvent.intParam);
    }

    static void PreloadHit(int skillEvent)
    {
        if (SoSkill.LoadHit(skillEvent) is not { } hit) return;
        Preload(hit.hitEffectId);
        if (hit is SoFlyObject shot) Preload(shot.ammoEffectId, shot.blastEffectId);
    }

    static void Preload(params ReadOnlySpan<int> effects) { foreach (int effect in effects) if (effect > 0) LoadEffectAsync(effect); }
}
