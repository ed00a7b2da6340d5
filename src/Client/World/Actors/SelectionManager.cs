/// <summary>The ring below the hero's target: red for enemies, green for others. There is only one at a time.</summary>
public static partial class SelectionManager
{
    public enum E_Type { None, Red, Green }

    const int RedRing = 999998, GreenRing = 999997;

    static E_Type s_Type;
    static uint ownerSID;
    static SFXController? s_Ring;

    /// <summary>Loads both rings in advance.</summary>
    public static void Initiailze()
    {
        InstanceResourcesLoader.LoadEffectAsync(RedRing);
        InstanceResourcesLoader.LoadEffectAsync(GreenRing);
    }

    public static void Request(E_Type type, GActor? owner, float scale)
    {
        if (owner is null || type == s_Type && owner.ServerInstID == ownerSID && s_Ring.IfAlive() is not null) return;
        Release(s_Type);
        s_Ring = PlayEffect(type == E_Type.Red ? RedRing : GreenRing, owner, scale);
        (s_Type, ownerSID) = (type, owner.ServerInstID);
    }

    public static void Release(E_Type type)
    {
        if (type != s_Type || type == E_Type.None) return;
        SFXPlayUtility.Instance.Release(s_Ring);
        (s_Ring, s_Type) = (null, E_Type.None);
    }

    /// <summary>Duration 0 keeps the effect until it is released.</summary>
    static SFXController? PlayEffect(int effectId, GActor owner, float scale)
    {
        var effect = SFXPlayUtility.Instance.Play(effectId, owner.Root, scale);
        if (effect is not null) effect.duration = 0;
        return effect;
    }
}
