using Vexal.UI;

// Actors, camera, windows and sounds of a boss entrance.
public partial class BossShowModel
{
    const int HeroActorId = 1;
    const float UnitsPerTableValue = 1 / 200f, RayHeight = 100, CameraModelHeight = 2.6f;

    /// <summary>Hidden actors that can be reused, by NPC id.</summary>
    readonly Dictionary<int, List<ShowActor>> showActorDic = [];
    readonly Dictionary<int, ShowActor> m_ShowActorInstanceDict = [];
    static int presentInstanceId;
    TreeObject? bossShowCam;

    public List<ShowActor> showTargetList { get; } = [];
    /// <summary>The hero's copy and the other actors whose names are shown.</summary>
    public ShowActor? showHero { get; private set; }
    public List<ShowActor> showNpcs { get; } = [];
    public Camera? showCamera { get; private set; }

    public ShowActor? GetShowActorInstance(int id) => m_ShowActorInstanceDict.GetValueOrDefault(id);

    void ActiveBossModel(bool active)
    {
        foreach (var actor in showTargetList)
        {
            if (actor.npcId == HeroActorId) { actor.Destroy(); continue; }
            actor.Disappear();
            if (!showActorDic.TryGetValue(actor.npcId, out var idle)) showActorDic[actor.npcId] = idle = [];
            idle.Add(actor);
        }
        showTargetList.Clear();
        showNpcs.Clear();
        showHero = null;
        if (!active || actorShowModel is not { } row) return;
        for (int i = 0; i < row.NpcFace.Length; i++)
        {
            var actor = CreateActor(row, i);
            showTargetList.Add(actor);
            if (row.showName is not { } names || i >= names.Length || names[i] != 1) continue;
            if (actor.npcId == HeroActorId) showHero = actor; else showNpcs.Add(actor);
        }
    }

    ShowActor CreateActor(ActorShowConfig row, int index)
    {
        int npc = row.showNpcs[index];
        if (showActorDic.TryGetValue(npc, out var idle) && idle.Count > 0)
        {
            var reused = idle[0];
            idle.RemoveAt(0);
            reused.Appear(index, row);
            return reused;
        }
        int id = presentInstanceId++;
        return m_ShowActorInstanceDict[id] = new(npc, index, id, row);
    }

    /// <summary>Places the entrance's camera where the first actor stands. The camera then moves by its own animation.</summary>
    void ActiveBossShowCam(bool active)
    {
        bossShowCam.IfAlive()?.Destroy();
        (bossShowCam, showCamera) = (null, null);
        if (!active || actorShowModel is not { } row || row.type != ByScene && showTargetList.Count == 0) return;
        var cameraObject = bossShowCam = UILoader.LoadBossShow(row.cam)!.Copy();
        var place = row.type == ByScene ? new(row.PosX[0] * UnitsPerTableValue, 0, row.PosY[0] * UnitsPerTableValue)
            : showTargetList[0].m_Model!.At.Position;
        var probe = row.Height is { Length: >= 2 } heightPosition
            ? new(heightPosition[0] * UnitsPerTableValue, 0, heightPosition[1] * UnitsPerTableValue) : place;
        float ground = RayQuery.Cast(probe with { Y = RayHeight }, -Vector3.UnitY, RayHeight, LayerUtility.WalkbleMask, out var hit)
            ? hit.Point.Y : 0;
        (cameraObject.At.Position, cameraObject.At.Rotation) = (place with { Y = ground }, MathUtility.GetClientRotationFromAngle(row.NpcFace[0]));
        // The camera's path was made for a model of normal height, so it is scaled for larger bosses.
        if (NPCConfig.Get(NpcID) is { ModleHeight: > 0 and var height }) cameraObject.At.Scale = new(Math.Clamp(height / CameraModelHeight, 0.8f, 2));
        showCamera = cameraObject.FindBelow<Camera>(true);
        // The camera only shows the entrance's actors, not the real ones of the map.
        if (showCamera is { } eye)
            eye.Mask &= ~(LayerUtility.MonsterMask | LayerUtility.PlayerMask | LayerUtility.HeroMask | LayerUtility.MapTriggerMask);
        cameraObject.Active = true;
    }

    void ActiveUI(bool active)
    {
        var windows = WindowCenter.Instance;
        windows.uiRoot.IfAlive()?.ShowAll(active);
        if (active)
        {
            // Closes without an animation, because another entrance can start in the same frame.
            windows.CloseImmediately(nameof(BossShowWin));
            return;
        }
        BossShowWin.bossShowId = actorShowModel?.ID ?? 0;
        windows.Open<BossShowWin>();
    }

    static void PlaySound(int soundId)
    {
        SoundPlayer.Instance.musicAudioSource.Muted = true;
        SoundPlayer.Instance.PlayUIAudio(soundId);
    }

    static void StopSound()
    {
        SoundPlayer.Instance.StopUIAudio();
        SoundPlayer.Instance.musicAudioSource.Muted = SoundPlayer.Instance.mute;
    }

    void ActiveDialogue(bool show)
    {
        var windows = WindowCenter.Instance;
        if (!show) windows.Close<BossShowDialogueWin>();
        else if (!windows.IsOpen<BossShowDialogueWin>())
        {
            BossShowDialogueWin.dialogueId = actorShowModel?.Dialogue ?? 0;
            windows.Open<BossShowDialogueWin>();
        }
    }
}
