namespace Vexal.UI;

// Marks of the guild war: crystals in the colour of the side that holds them, and buffs.
public partial class LocalMapTag
{
    static FairyLeagueModel League => FairyLeagueModel.Instance;

    void ShowCrystal()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataChanged;
        League.UpdateWarCrystalEvent += DrawCrystal;
        DrawCrystal();
    }

    void StopWatchingCrystal()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataChanged;
        League.UpdateWarCrystalEvent -= DrawCrystal;
    }

    void OnPlayerDataChanged(PlayerDataType type) { if (type == PlayerDataType.Faction) DrawCrystal(); }

    void DrawCrystal()
    {
        if (m_NpcName.IfAlive() is { } name) name.Text = $"{League.GetCrystalIndex(npcId) + 1}";
        var (crystal, ground) = CampSprites.GetSprites(League.fairyLeagueHelp.GetCrystalBelongCamp(npcId));
        m_TaskState.IfAlive()?.SetSprite(crystal);
        m_Moveto.IfAlive()?.Owner.Get<Picture>()?.SetSprite(ground);
    }

    void GoToBuff()
    {
        if (index >= 0 && index < League.crystalPosList.Count)
            MapTransferUtility.Instance.MoveToLocalMapPosition(League.crystalPosList[index]);
    }
}
