using Vexal.UI;

// The table at a guild's feast. Each player may take from it once.
public partial class GA_NpcCollect
{
    const byte Completed = 0;

    /// <summary>True if the hero has already taken his share.</summary>
    static bool xmlsCollectFinished;

    static bool IsFeast => PlayerDatas.Instance.baseData.MapID == MapIds.GuildFeast;
    static int FeastTableId => Numbers.ReadOr<int>(FuncConfigConfig.Get("FamilyPartyDeskNpcID")?.Numerical1 ?? "");
    static DungeonModel Dungeons => DungeonModel.Instance;

    void StartListening()
    {
        if (!IsFeast) return;
        // The value from an earlier feast or another hero is outdated, so it is read from the dungeon's data.
        xmlsCollectFinished = Dungeons.mission.hasCollect != 0;
        StopListening();
        Dungeons.updateMissionEvent += UpdateMissionEvent;
        PrepareHandler.Instance.OnPrepareEnd += OnPrepareEnd;
    }

    void StopListening()
    {
        Dungeons.updateMissionEvent -= UpdateMissionEvent;
        PrepareHandler.Instance.OnPrepareEnd -= OnPrepareEnd;
        if (m_OwnConfig is { } row && IsCrystal(row.NPCID)) League.CrystalBelongChangeEvent -= CrystalBelongChangeEvent;
    }

    void UpdateMissionEvent()
    {
        if (Dungeons.mission.hasCollect != 0) xmlsCollectFinished = true;
        CheckCanCollect();
    }

    /// <summary>Other players take from the table too. Only the hero's own share counts here.</summary>
    void OnPrepareEnd(int player, int result)
    {
        if (player != (int)PlayerDatas.Instance.PlayerId || result != Completed) return;
        xmlsCollectFinished = true;
        CheckCanCollect();
    }
}
