using Vexal.UI;

// The laid table of a guild's feast: everybody may take from it once.
public partial class GA_NpcCollect
{
    const byte Done = 0;

    /// <summary>The hero has had his share.</summary>
    static bool xmlsCollectFinished;

    static bool IsFeast => PlayerDatas.Instance.baseData.MapID == MapIds.GuildFeast;
    static int Desk => Numbers.ReadOr<int>(FuncConfigConfig.Get("FamilyPartyDeskNpcID")?.Numerical1 ?? "");
    static DungeonModel Dungeons => DungeonModel.Instance;

    void ListenToFeast()
    {
        if (!IsFeast) return;
        // Another feast, or another hero: the dungeon's own word counts.
        xmlsCollectFinished = Dungeons.mission.hasCollect != 0;
        StopListening();
        Dungeons.updateMissionEvent += UpdateMissionEvent;
        PrepareHandler.Instance.OnPrepareEnd += OnPrepareEnd;
    }

    void StopListening()
    {
        Dungeons.updateMissionEvent -= UpdateMissionEvent;
        PrepareHandler.Instance.OnPrepareEnd -= OnPrepareEnd;
        if (m_Own is { } own && IsCrystal(own.NPCID)) League.CrystalBelongChangeEvent -= CrystalBelongChangeEvent;
    }

    void UpdateMissionEvent()
    {
        if (Dungeons.mission.hasCollect != 0) xmlsCollectFinished = true;
        CheckCanCollect();
    }

    /// <summary>Others take from it too; only the hero's own share counts.</summary>
    void OnPrepareEnd(int player, int how)
    {
        if (player != (int)PlayerDatas.Instance.PlayerId || how != Done) return;
        xmlsCollectFinished = true;
        CheckCanCollect();
    }
}
