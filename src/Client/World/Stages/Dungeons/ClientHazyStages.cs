using Vexal.UI;

/// <summary>A demon king of the hazy region, whom the hero fights alone.</summary>
public partial class ClientHazyDemonKingStage : ClientBossDungeonStage
{
    protected override int BossOf(DungeonConfig? row) => NumbersOf(row?.RefreshNPC).Concat(row?.BossActorID ?? []).FirstOrDefault();

    /// <summary>The server doesn't simulate this fight, so the client must report the end.</summary>
    protected override void OnBossFallen() =>
        GameNetSystem.Instance.SendInfo(new CB101_tagCMClientEndFB { MapID = (uint)Room.mapId, LineID = (ushort)Room.lineId });
}

/// <summary>
/// A herb field of the hazy region for one hero. The dungeon's goal limits what he can gather; without a goal he can take everything. When the
/// time is over, he keeps what he has gathered.
/// </summary>
public partial class ClientHazyGrassStage : ClientDungeonStage
{
    const int UsualTime = 300;
    const float Ring = 6;

    readonly Dictionary<uint, int> herbs = [];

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
        if (RowOrLeave(Room) is not { } row) return;
        int seconds = NumbersOf(row.StepTime).ElementAtOrDefault(1) is > 0 and var time ? time : UsualTime;
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, seconds * 1000);
        After(seconds, SendEnd);
        Grow(NumbersOf(row.RefreshNPC).Except(HazyGrassModel.Picked).ToArray());
        Dungeons.UpdateFakeDungeonMission(Room.mapId, new() { lineID = Room.lineId, step = 1 });
        ClientCollectUtility.autoMoveNext = HazyRegionModel.Instance.auto;
    }

    /// <summary>Plants without a position in the tables are placed in a circle around the hero.</summary>
    void Grow(int[] kinds)
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            var (turn, known) = (MathF.Tau * i / kinds.Length, GAStaticDefine.TryGetMapNPCLocation(kinds[i], mapId, out _));
            var at = known || Hero is not { } hero ? PlaceOf(kinds[i]) : hero.Pos + new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * Ring;
            if (GActor.TryGetValidPos(at, out var free)) at = free;
            herbs[Stand<GA_NpcClientCollect>(kinds[i], E_ActorGroup.Collect, at, 0).ServerInstID] = kinds[i];
        }
    }

    void OnCollected(uint id)
    {
        if (!herbs.Remove(id, out int kind)) return;
        HazyGrassModel.Pick(kind);
        GameNetSystem.Instance.SendInfo(new CA234_tagCMGetCustomSceneCollectAward { NPCID = (uint)kind });
        if (herbs.Count == 0) SendEnd();
    }

    void SendEnd()
    {
        StopAlarms();
        GameNetSystem.Instance.SendInfo(new CB101_tagCMClientEndFB { MapID = (uint)Room.mapId, LineID = (ushort)Room.lineId });
        // If the hero has gathered nothing, the server sends no result, so he leaves after some seconds.
        After(Stays / 1000, ClientDungeonStageUtility.ExitNormalClientDungeon);
    }

    protected override void OnWon()
    {
        StopAlarms();
        base.OnWon();
    }
}
