using Pattern = Vexal.UI.PopUpNum.Pattern;

namespace Vexal.UI;

/// <summary>Pools for the numbers above actors, one for each kind. All kinds use the same layout but differ in colour, size and movement.</summary>
public static class PopUpNumPool
{
    const string Layout = nameof(PopUpNum);

    static readonly Dictionary<Pattern, GameObjectPoolManager.GameObjectPool> pools = [];
    static readonly Dictionary<Pattern, string> names = [];

    public static event Action? recycleAllEvent;

    internal static string GetPatternName(Pattern pattern) => names.TryGetValue(pattern, out var name) ? name : names[pattern] = pattern.ToString();

    public static PopUpNum? Require(Pattern pattern)
    {
        if (!pools.TryGetValue(pattern, out var pool))
        {
            if (CreateTemplate(pattern) is not { } template || GameObjectPoolManager.Instance.RequestPool(template) is not { } made) return null;
            pools[pattern] = pool = made;
        }
        if (pool.Request().Get<PopUpNum>() is not { } number) return null;
        (number.m_Pattern, number.Enabled) = (pattern, true);
        return number;
    }

    public static void Recycle(PopUpNum number)
    {
        if (pools.TryGetValue(number.m_Pattern, out var pool)) pool.Release(number.Owner);
        number.SetEnable(false);
    }

    public static void RecycleAll() => Signals.RaiseEach(recycleAllEvent);

    public static void Clear()
    {
        foreach (var pool in pools.Values) GameObjectPoolManager.Instance.Release(pool.Prefab);
        pools.Clear();
    }

    static TreeObject? CreateTemplate(Pattern pattern)
    {
        if (UILoader.LoadPrefab(Layout)?.Copy() is not { } template || template.Get<PopUpNum>() is not { } number) return null;
        template.Name = $"{Layout}_{GetPatternName(pattern)}";
        template.KeepBetweenScenes();
        template.Active = false;
        var (colour, size, movement) = GetStyle(pattern);
        (number.Text.Colour, number.Text.Size) = (ValueText.Read<Tint>(colour), size);
        if (number.ScreenMove is { } drift) drift.Set(movement, 90, 0.9f);
        return template;
    }

    /// <summary>Hits by the hero's side move away from him. Hits by others, healing and strengthening effects rise. Weakening effects fall.</summary>
    static (string Colour, int Size, ScreenDiffuseMove.DiffuseType Movement) GetStyle(Pattern pattern)
    {
        const ScreenDiffuseMove.DiffuseType away = ScreenDiffuseMove.DiffuseType.RelativePosition, up = ScreenDiffuseMove.DiffuseType.MoveUp,
            down = ScreenDiffuseMove.DiffuseType.MoveDown;
        if (pattern >= Pattern.BuffReduceDefense) return ("red", 20, down);
        if (pattern >= Pattern.BuffAddDefense) return ("jade", 20, up);
        var (kind, side) = ((HurtAttackType)(((int)pattern - 1) / 3 + 1), (PopUpNum.AttackObject)(((int)pattern - 1) % 3));
        if (kind == HurtAttackType.Recovery) return ("jade", 24, up);
        if (kind is HurtAttackType.Miss or HurtAttackType.Immune or HurtAttackType.Parry) return ("dim", 20, up);
        bool isStrong = kind is HurtAttackType.SuperHit or HurtAttackType.LuckyHit or HurtAttackType.ThumpHit or HurtAttackType.DeadlyHit or HurtAttackType.ZhanSha;
        bool isRepeated = kind is HurtAttackType.Bleed or HurtAttackType.Burning;
        return side switch
        {
            PopUpNum.AttackObject.Enemy => ("red", isStrong ? 30 : 24, up),
            PopUpNum.AttackObject.Pet => ("#9fd0ff", isStrong ? 26 : 20, away),
            _ => (isRepeated ? "#ff9a4d" : isStrong ? "#FFC94A" : "paper", isStrong ? 34 : isRepeated ? 20 : 26, away),
        };
    }
}
