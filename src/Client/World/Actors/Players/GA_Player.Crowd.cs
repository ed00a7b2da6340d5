// In a crowd only some players are drawn. The others have a simple placeholder.
public partial class GA_Player
{
    const int BlobEffectId = 999999, PetIdFactor = 10;

    /// <summary>The placeholder, while the player is hidden.</summary>
    TreeObject? m_EmptyJY;
    SFXController? m_BlobShadow;

    /// <summary>A player who stands in a gate is never drawn.</summary>
    internal bool IsInGate { get; set; }

    public override void ShowOrHideModel(bool show)
    {
        show &= !IsInGate;
        if (ShowOrHide == show) return;
        base.ShowOrHideModel(show);
        ShowAura();
        ReleasePlaceholder();
        if (!show && Root is { } root && (m_EmptyJY = GameObjectPoolManager.Instance.RequestEmptyJY()) is { } placeholder)
        {
            placeholder.At.SetParent(root, false);
            (placeholder.At.LocalPosition, placeholder.At.Scale) = (default, Vector3.One);
            m_BlobShadow = SFXPlayUtility.Instance.Play(BlobEffectId, root, 1);
        }
        ShowCompanions();
    }

    void ReleasePlaceholder()
    {
        GameObjectPoolManager.Instance.ReleaseEmptyJY(m_EmptyJY);
        SFXPlayUtility.Instance.Release(m_BlobShadow);
        (m_EmptyJY, m_BlobShadow) = (null, null);
    }

    /// <summary>Shows the pet and the guard only for the nearest players. A hidden player's guard is never shown.</summary>
    internal void ShowCompanions()
    {
        int rank = BattleEffectPlayRule.Instance.GetIndex(ServerInstID);
        bool isNear = rank >= 0 && rank < BattleEffectPlayRule.Instance.petLimit;
        (GAMgr.Instance.GetBySID(ServerInstID * PetIdFactor + 1) as GA_Pet)?.ShowOrHideModel(isNear);
        SwitchGuard(isNear && ShowOrHide ? serverGuardId : 0);
    }
}
