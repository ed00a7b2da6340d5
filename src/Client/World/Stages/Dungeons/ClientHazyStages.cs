using Vexal.UI;

/// <summary>A demon king of the hazy region, whom the hero fights alone.</summary>
public partial class ClientHazyDemonKingStage : ClientBossDungeonStage
{
    protected override int GetBossId(DungeonConfig? row) => row is null ? 0 : row.NpcIds.Concat(row.BossActorID).FirstOrDefault();

    /// <summary>The server doesn't simulate this fight, so the client must report the end.</summary>
    protected override void OnBossKilled() =>
        Report(new CB101_tagCMClientEndFB { MapID = (uint)CurrentDungeon.mapId, LineID = (ushort)CurrentDungeon.lineId });
}

/// <summary>
/// A herb field of the hazy region for one hero. The dungeon's goal limits what he can gather; without a goal he can take everything. When the
/// time is over, he keeps what he has gathered.
/// </summary>
public partial class ClientHazyGrassStage : ClientDungeonStage
{
    const int DefaultSeconds = 300;
    const float PlantCircleRadius = 6;

    readonly Dictionary<uint, int> plants = [];

    public override void Initialize()
    {
        base.Initialize();
        ClientCollectUtility.OnCollectFinished += OnCollected;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        ClientCollectUtility.OnCollectFinished -= OnCollected;
    }

    protected override void Begin()
    {
        if (GetConfigOrLeave(CurrentDungeon) is not { } row) return;
        int seconds = row.StepSeconds.ElementAtOrDefault(1) is > 0 and var time ? time : DefaultSeconds;
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, seconds * 1000);
        RunAfter(seconds, SendEnd);
        CreatePlants(row.NpcIds.Except(HazyGrassModel.GatheredPlants).ToArray());
        Dungeons.UpdateFakeDungeonMission(CurrentDungeon.mapId, new() { lineID = CurrentDungeon.lineId, step = 1 });
        ClientCollectUtility.autoMoveNext = HazyRegionModel.Instance.auto;
        if (plants.Count == 0) SendEnd();
    }

    /// <summary>Plants without a position in the tables are placed in a circle around the hero.</summary>
    void CreatePlants(int[] npcIds)
    {
        for (int i = 0; i < npcIds.Length; i++)
        {
            var (angle, hasPosition) = (MathF.Tau * i / npcIds.Length, GAStaticDefine.TryGetMapNPCLocation(npcIds[i], mapId, out _));
            var position = hasPosition || Hero is not { } hero ? GetNpcPosition(npcIds[i])
                : hero.Pos + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * PlantCircleRadius;
            if (GActor.TryGetValidPos(position, out var walkable)) position = walkable;
            plants[CreateNpc<GA_NpcClientCollect>(npcIds[i], E_ActorGroup.Collect, position, 0).ServerInstID] = npcIds[i];
        }
    }

    void OnCollected(uint id)
    {
        if (!plants.Remove(id, out int npcId)) return;
        HazyGrassModel.SaveGathered(npcId);
        Report(new CA234_tagCMGetCustomSceneCollectAward { NPCID = (uint)npcId });
        if (plants.Count == 0) SendEnd();
    }

    void SendEnd()
    {
        StopAlarms();
        Report(new CB101_tagCMClientEndFB { MapID = (uint)CurrentDungeon.mapId, LineID = (ushort)CurrentDungeon.lineId });
        // If the hero has gathered nothing, the server sends no result, so he leaves after some seconds.
        RunAfter(LeaveMilliseconds / 1000, ClientDungeonStageUtility.ExitNormalClientDungeon);
    }

    protected override void OnVictory()
    {
        StopAlarms();
        base.OnVictory();
    }
}
