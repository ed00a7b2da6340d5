// A click on one drop of a pile is meant for all of them.
public static partial class DropItemManager
{
    /// <summary>Drops within this distance of the clicked one belong to the same pile.</summary>
    const float PileRadius = 2.5f;

    static Vector3? s_ClickedPile;
    static double s_PileClickTime;

    /// <summary>The player has sent the hero to the drop at this place.</summary>
    internal static void OnClicked(Vector3 place)
    {
        (s_ClickedPile, s_PileClickTime) = (place, Input.PressTime);
        foreach (var drop in m_MapItemDict.Values) (drop.isVisited, drop.isClicked) = (false, drop.dropItem.Place == place);
    }

    /// <summary>
    /// When the hero has arrived, he takes a step to those drops of the pile that are out of his reach. The player sees them at the hero's feet and
    /// would wonder why they stay. His next press ends this.
    /// </summary>
    static void ContinuePile(GA_Hero hero, Vector3 pile)
    {
        if (Input.PressTime > s_PileClickTime || hero.aiHandler.IsAuto() || HeroControl.GetOpponent(hero) is not null)
        {
            s_ClickedPile = null;
            return;
        }
        if (MapTransferUtility.Instance.IsOnTrip || hero.PathFindStatus != GActor.E_PathFindStatus.Stop) return;
        var next = m_MapItemDict.Values
            .Where(drop => !drop.isVisited && MathUtility.DistanceSqrtXZ(drop.dropItem.Place, pile) < PileRadius * PileRadius
                && MathUtility.DistanceSqrtXZ(drop.dropItem.Place, hero.Pos) >= PickupRangeSquared && CheckCanPickUp(drop, false))
            .MinBy(drop => MathUtility.DistanceSqrtXZ(drop.dropItem.Place, hero.Pos));
        if (next is null)
        {
            s_ClickedPile = null;
            return;
        }
        next.isVisited = true;
        MapTransferUtility.Instance.WalkTo(hero, next.dropItem.Place);
    }
}
