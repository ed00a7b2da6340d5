namespace Vexal.UI;

/// <summary>A mark on the map. A click sends the hero there.</summary>
public partial class LocalMapTag : Component
{
    public enum TagType { Boss = 1, Elite, Monster, Function, WayPoint, Crystal, FairyLeagueBuff, JumpPoint }

    Label? m_NpcName, m_Level;
    ButtonEx? m_Moveto;
    Picture? m_TaskState;
    UIEffect? m_Effect;

    int npcId, index;
    Vector3 jumpPoint;
    bool isGate;

    public TagType tagType { get; internal set; }

    static MapModel Maps => MapModel.Instance;
    static TaskModel Tasks => TaskModel.Instance;

    protected override void OnFirstFrame() => m_Moveto.IfAlive()?.SetListener(MoveTo);

    public void Display(int npcId, TextColType colorType)
    {
        this.npcId = npcId;
        Dispose();
        if (NPCConfig.Get(npcId) is not { } npc) return;
        if (m_NpcName.IfAlive() is { } name) (name.Text, name.Colour) = (npc.charName, UIHelper.GetUIColor(colorType, false));
        if (tagType == TagType.Boss && m_Level.IfAlive() is { } level)
            (level.Text, level.Colour) =
                (Language.Get("HeadUpName_Monster", npc.NPCLV),
                    UIHelper.GetUIColor(npc.NPCLV < PlayerDatas.Instance.baseData.LV ? TextColType.Green : TextColType.Red, false));
        if (tagType == TagType.Crystal) ShowCrystal();
        if (tagType != TagType.Function) return;
        TaskModel.Event_TaskResponse += OnTaskResponse;
        Maps.selectMapEventPointEvent += OnSelect;
        ShowTaskState();
        OnSelect(Maps.selectedMapEventPoint);
    }

    public void Display(Vector3 position) => jumpPoint = position;
    public void Display(int index) => this.index = index;

    /// <summary>Shows to which map a gate leads.</summary>
    internal void Display(maptransportConfig gate, Vector2 picture)
    {
        (jumpPoint, isGate) = (new Vector3(gate.OriginalPosX, 0, gate.OriginalPosY) / 2, true);
        if (m_NpcName.IfAlive() is not { } name) return;
        name.Text = MapConfig.Get(gate.TargetMapID)?.Name ?? "";
        KeepInside(picture, name);
    }

    /// <summary>
    /// Gates are at the edge of the map. There the icon and its name move inwards, and the name stands above the icon if there is no room below.
    /// </summary>
    void KeepInside(Vector2 picture, Label name)
    {
        const float halfIcon = 13, nameDistance = 20, halfName = 11;
        var (right, top) = (picture.X / 2, picture.Y / 2);
        var place = At.LocalPosition;
        place.X = Math.Clamp(place.X, halfIcon - right, right - halfIcon);
        place.Y = Math.Clamp(place.Y, halfIcon - top, top - halfIcon);
        At.LocalPosition = place;
        float farthest = right - name.PreferredWidth / 2 - 4;
        bool isBelow = place.Y - nameDistance - halfName >= -top;
        name.Rect.Anchored = new(Math.Clamp(place.X, -farthest, farthest) - place.X, isBelow ? -nameDistance : nameDistance);
    }

    void OnTaskResponse(int npc, int sign, Dictionary<int, int>? unused) { if (npc == npcId) ShowTaskState(); }
    void ShowTaskState() => m_TaskState.IfAlive()?.SetSprite($"LocalMapTaskState_{Math.Max(0, Tasks.StatusLightQuery(npcId))}");

    void OnSelect(int eventPoint)
    {
        if (m_Effect.IfAlive() is not { } effect) return;
        bool isSelected = MapEventPointConfig.Get(eventPoint)?.NPCID == npcId && NPCConfig.Get(npcId) is { NPCType: 0 };
        if (isSelected && !effect.IsPlaying) effect.Play(); else if (!isSelected && effect.IsPlaying) effect.StopImediatly();
    }

    public void MoveTo()
    {
        if (tagType == TagType.JumpPoint || isGate) MapTransferUtility.Instance.MoveToLocalMapPosition(new(jumpPoint.X, jumpPoint.Z));
        else if (tagType == TagType.FairyLeagueBuff) GoToBuff();
        else
        {
            LocalMapWin.CloseMapWindows();
            MapTransferUtility.Instance.MoveToNPC(npcId, 0, false);
            Maps.selectedMapEventPoint = -1;
        }
    }

    public void Dispose()
    {
        StopWatchingCrystal();
        Maps.selectMapEventPointEvent -= OnSelect;
        TaskModel.Event_TaskResponse -= OnTaskResponse;
    }

    protected override void OnDestroyed() => Dispose();
}

/// <summary>Pool of unused marks.</summary>
public static partial class LocalMapTagPool
{
    static string GetLayoutName(LocalMapTag.TagType kind) => $"LocalMap_{kind}";

    public static LocalMapTag? Require(LocalMapTag.TagType kind)
    {
        if (UILoader.LoadPrefab(GetLayoutName(kind)) is not { } layout
            || GameObjectPoolManager.Instance.RequestGameObject(layout)?.Get<LocalMapTag>() is not { } tag) return null;
        (tag.tagType, tag.Enabled) = (kind, true);
        return tag;
    }

    public static void Recycle(LocalMapTag tag)
    {
        if (tag.IfAlive() is null) return;
        tag.Dispose();
        tag.Enabled = false;
        tag.Owner.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(UILoader.LoadPrefab(GetLayoutName(tag.tagType)), tag.Owner);
    }
}
