// Effects of the equipment and the mount.
public abstract partial class GActorPlayerBase
{
    readonly List<SFXController> m_WeaponEffectList = [], m_SecondaryEffectList = [], lingGenEffectList = [];
    /// <summary>Follows the player's position but not the rotation.</summary>
    TreeObject? LingGenNode;

    public void ShowWeaponEffect() => ShowModelEffects(m_WeaponEffectList, m_Weapon.Model, WeaponItemID);
    public void HideWeaponEffect() => ReleaseEffects(m_WeaponEffectList);
    public void ShowSecondaryEffect() => ShowModelEffects(m_SecondaryEffectList, m_Secondary.Model, SecondaryID);
    public void HideSecondaryEffect() => ReleaseEffects(m_SecondaryEffectList);

    /// <summary>Shows or hides the effects of mount and weapons. In a crowd only the nearest players have them.</summary>
    internal void ShowOrHideEffects(bool show)
    {
        if (show) ShowHorseEffect(); else HideHorseEffect();
        if (show) ShowWeaponEffect(); else HideWeaponEffect();
        if (show) ShowSecondaryEffect(); else HideSecondaryEffect();
    }

    static void ShowModelEffects(List<SFXController> playing, TreeObject? piece, uint item)
    {
        ReleaseEffects(playing);
        if (piece is not null && item is not (0 or NotSetItem) && ItemConfig.Get((int)item) is { } row)
            ShowModelEffects(playing, piece, row.ChangeOrd);
    }

    /// <summary>Plays all effects that the model table has for this model.</summary>
    private protected static void ShowModelEffects(List<SFXController> playing, TreeObject model, int modelId)
    {
        if (ModelResConfig.Get(modelId) is not { } row) { DebugEx.LogError("找不到配置ModelResConfig: " + modelId); return; }
        if (ModelResConfig.GetBoneList(row.ResourcesName) is not { } bones || ModelResConfig.GetEffectList(row.ResourcesName) is not { } effects)
            return;
        foreach (var (bone, effect) in bones.Zip(effects))
            if (SFXPlayUtility.Instance.PlayBattleEffect(effect, bone == "null" ? model.At : model.FindDeep(bone)?.At, 1) is { } played)
                playing.Add(played);
    }

    private protected static void ReleaseEffects(List<SFXController> playing)
    {
        foreach (var effect in playing) SFXPlayUtility.Instance.Release(effect);
        playing.Clear();
    }

    /// <summary>Shows or hides the effects of a complete suit.</summary>
    public virtual void SyncSuitEffect(bool onOrOff) { }

    /// <summary>Shows the aura for strengthened equipment.</summary>
    /// <param name="level">Level of the set.</param>
    /// <param name="id">How far the set is strengthened.</param>
    public void ReqLingGenEffect(int level, int id)
    {
        RlsLingGenEffect();
        if (ItemPlusMasterConfig.TryGetMasterInfo(level, id) is not { effect: > 0 and var effect }
            || EffectConfig.Get(effect) is not { fxName: var name }) return;
        bool turnsWithPlayer = name.EndsWith("09") || name.EndsWith("10") || name.EndsWith("11");
        if (!turnsWithPlayer && LingGenNode.IfAlive() is null)
        {
            LingGenNode = new TreeObject(nameof(LingGenNode));
            LingGenNode.KeepBetweenScenes();
            LingGenNode.At.Position = Pos;
        }
        if (SFXPlayUtility.Instance.PlayBattleEffect(effect, turnsWithPlayer ? Root : LingGenNode?.At, 1) is { } played)
            lingGenEffectList.Add(played);
    }

    public void RlsLingGenEffect()
    {
        ReleaseEffects(lingGenEffectList);
        LingGenNode.IfAlive()?.Destroy();
        LingGenNode = null;
    }
}
