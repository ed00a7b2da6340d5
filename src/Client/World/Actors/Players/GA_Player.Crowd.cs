// In a crowd only some players are drawn. The others have a simple placeholder.
public partial class GA_Player
{
    const int BlobEffectId = 999999, PetIdFactor = 10;

    TreeObject? m_EmptyJY;
    SFXController? m_BlobShadow;

    public override void ShowOrHideModel(bool show)
    {
        if (ShowOrHide == show) return;
        base.ShowOrHideModel(show);
        ReleasePlaceholder();
        if (!show && Root is { } root && (m_EmptyJY = GameObjectPoolManager.Instance.RequestEmptyJY()) is { } shape)
        {
            shape.At.SetParent(root, false);
            (shape.At.LocalPosition, shape.At.Scale) = (default, Vector3.One);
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
        bool near = rank >= 0 && rank < BattleEffectPlayRule.Instance.petLimit;
        (GAMgr.Instance.GetBySID(ServerInstID * PetIdFactor + 1) as GA_Pet)?.ShowOrHideModel(near);
        SwitchGuard(near && ShowOrHide ? serverGuardId : 0);
    }
}
