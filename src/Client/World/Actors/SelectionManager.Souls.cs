// Marks in the souls dungeon (JH in the names): a sign above the place where the player can build a defender, and rings that show the
// range of defenders.
public static partial class SelectionManager
{
    const int BuildSign = 10042, BlueRange = 10043, RedRange = 10044;

    static SFXController? m_JH_SelectSign, m_JH_RangeRed, m_JH_RangeBlue;
    /// <summary>Server id of the actor with these marks; 0 for none.</summary>
    static uint jhOwnerSID;

    public static void RequestJH_Red(GActor? owner) => ShowRange(owner, ref m_JH_RangeRed, RedRange, ref m_JH_RangeBlue);
    public static void RequestJH_Blue(GActor? owner) => ShowRange(owner, ref m_JH_RangeBlue, BlueRange, ref m_JH_RangeRed);

    static void ShowRange(GActor? owner, ref SFXController? ring, int effect, ref SFXController? other)
    {
        if (owner is null) return;
        if (owner.ServerInstID == jhOwnerSID)
        {
            Remove(ref m_JH_SelectSign);
            Remove(ref other);
        }
        ShowMark(owner, ref ring, effect);
    }

    /// <summary>Shows the sign above a place where the player can build a defender.</summary>
    public static void RequestJH(GActor? owner)
    {
        if (owner is not null && owner.ServerInstID != jhOwnerSID) ShowMark(owner, ref m_JH_SelectSign, BuildSign);
    }

    public static void ReleaseJH()
    {
        Remove(ref m_JH_SelectSign);
        jhOwnerSID = 0;
    }

    public static void ClearJHSfx()
    {
        ReleaseJH();
        Remove(ref m_JH_RangeRed);
        Remove(ref m_JH_RangeBlue);
    }

    static void ShowMark(GActor owner, ref SFXController? mark, int effect)
    {
        Remove(ref mark);
        mark = PlayEffect(effect, owner, 1);
        jhOwnerSID = owner.ServerInstID;
    }

    static void Remove(ref SFXController? mark)
    {
        SFXPlayUtility.Instance.Release(mark);
        mark = null;
    }
}
