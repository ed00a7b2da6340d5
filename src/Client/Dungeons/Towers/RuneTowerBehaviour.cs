using System.Collections;

namespace Vexal.UI;

/// <summary>Picture of a rune tower with all its floors. The view scrolls to the floor that comes next.</summary>
public class RuneTowerBehaviour : Component
{
    const float ScrollSeconds = 0.1f, ScrollTolerance = 0.001f, CollapseSeconds = 6, RiseSeconds = 0.4f, RiseTolerance = 1;

    ImageEx m_TowerName;
    Label m_TowerTitle;
    UIAlphaTween m_NameTween;
    UIEffect m_TowerEffect, m_CollapseEffect;
    ScrollArea m_Tower;

    float topHeight, floorHeight, bottomHeight;
    float targetNormalizePosition, refNormalizePosition;
    TreeObject? towerTop, towerBottom;
    readonly List<TowerFloorBehaviour> floors = [];
    Action? onTowerCollapseCompleted;
    Routine? scrollRoutine, collapseRoutine;

    static RuneTowerModel Model => RuneTowerModel.Instance;
    UIRect Content => m_Tower.Content!;
    UIRect View => m_Tower.Owner.Get<UIRect>()!;

    public void Display(int towerId)
    {
        m_Tower.At.Scale = Vector3.One;
        View.Anchored = Vector2.Zero;
        m_NameTween.SetEndState();
        DisplayTowerBaseInfo(towerId);
        MoveToTargetFloor();
    }

    void DisplayTowerBaseInfo(int towerId)
    {
        ShowName(towerId);
        int count = Model.GetFloorCount(towerId);
        towerTop ??= CreatePart("RuneTower_Top", "Top", out topHeight);
        towerTop.At.MoveFirst();
        towerTop.GetOrAdd<TowerFloorBehaviour>().Display(Model.GetFloorId(towerId, count));
        while (floors.Count < count - 1)
            floors.Add(CreatePart("RuneTower_Floor", $"Floor_{floors.Count}", out floorHeight).GetOrAdd<TowerFloorBehaviour>());
        for (int i = 0; i < floors.Count; i++)
        {
            // The previous tower may have had more floors.
            floors[i].SetActive(i < count - 1);
            if (i < count - 1) floors[i].Display(Model.GetFloorId(towerId, count - 1 - i));
        }
        towerBottom ??= CreatePart("RuneTower_Bottom", "Bottom", out bottomHeight);
        towerBottom.At.MoveLast();
    }

    void ShowName(int tower)
    {
        if (RuneTowerConfig.Get(tower) is not { } row) return;
        m_TowerName.SetSprite(row.NameIcon);
        m_TowerTitle.Text = row.TowerName;
    }

    TreeObject CreatePart(string widget, string name, out float height)
    {
        var piece = UIUtility.CreateWidget(widget, name)!;
        piece.At.SetParentEx(Content.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        height = piece.Get<UIRect>()!.Height;
        return piece;
    }

    /// <summary>Scroll position that shows the floor in the middle of the view. It is 1 if the whole tower fits into the view.</summary>
    public float GetFloorNormalizePosition(int floor)
    {
        float hiddenHeight = Content.Height - View.Height,
            floorCentre = bottomHeight + floorHeight * ((RuneTowerFloorConfig.Get(floor)?.FloorIndex ?? 1) - 0.5f);
        return hiddenHeight <= 0 ? 1 : Math.Clamp((floorCentre - View.Height * 0.5f) / hiddenHeight, 0, 1);
    }

    public void MoveToTargetFloor()
    {
        Stop(ref scrollRoutine);
        scrollRoutine = StartRoutine(Move());
    }

    /// <summary>The layout needs two frames until all positions are correct.</summary>
    IEnumerator Move()
    {
        yield return null;
        yield return null;
        targetNormalizePosition = GetFloorNormalizePosition(Model.currentFloor);
        while (MathF.Abs(m_Tower.VerticalPosition - targetNormalizePosition) > ScrollTolerance)
        {
            m_Tower.VerticalPosition =
                Smoothing.Damp(m_Tower.VerticalPosition, targetNormalizePosition, ref refNormalizePosition, ScrollSeconds, Clocks.Step);
            yield return null;
        }
        scrollRoutine = null;
    }

    /// <summary>Plays once when a tower is finished: it collapses, and the next tower rises.</summary>
    public void TowerCollapseShow(int oldTowerId, int newTowerId, Action onTowerCollapseCompleted)
    {
        this.onTowerCollapseCompleted = onTowerCollapseCompleted;
        ShowName(oldTowerId);
        Stop(ref collapseRoutine);
        collapseRoutine = StartRoutine(Collapse(newTowerId));
        (Model.showedUnLockTower, Model.wannaShowUnlockTower) = (Model.wannaShowUnlockTower, 0);
    }

    IEnumerator Collapse(int tower)
    {
        m_Tower.Sensitivity = 0;
        m_Tower.At.Scale = Vector3.Zero;
        m_CollapseEffect.Play();
        m_NameTween.Play(true);
        yield return Waits.Seconds(CollapseSeconds);
        DisplayTowerBaseInfo(tower);
        float startY = -(bottomHeight + topHeight + floorHeight * Model.GetFloorCount(tower) - 1), speed = 0;
        View.Anchored = View.Anchored with { Y = startY };
        m_Tower.At.Scale = Vector3.One;
        yield return null;
        m_Tower.VerticalPosition = GetFloorNormalizePosition(Model.currentFloor);
        while (MathF.Abs(View.Anchored.Y) > RiseTolerance)
        {
            View.Anchored = View.Anchored with { Y = Smoothing.Damp(View.Anchored.Y, 0, ref speed, RiseSeconds, Clocks.Step) };
            yield return null;
        }
        View.Anchored = View.Anchored with { Y = 0 };
        m_Tower.Sensitivity = 1;
        m_NameTween.Play();
        m_TowerEffect.Play();
        collapseRoutine = null;
        InvokeCallback();
    }

    void InvokeCallback()
    {
        var callback = onTowerCollapseCompleted;
        onTowerCollapseCompleted = null;
        callback?.Invoke();
    }

    /// <summary>If the view is hidden during the animation, the callback must still run, because it gives the mouse pointer back.</summary>
    protected override void OnDisabled() => InvokeCallback();

    public void Dispose()
    {
        m_Tower.Sensitivity = 1;
        onTowerCollapseCompleted = null;
        Stop(ref scrollRoutine);
        Stop(ref collapseRoutine);
    }

    void Stop(ref Routine? routine)
    {
        if (routine is not null) StopRoutine(routine);
        routine = null;
    }
}

/// <summary>A floor of the tower. Floors that the hero has passed are lit, and the next one is marked.</summary>
public class TowerFloorBehaviour : Component
{
    const float AutoSelectPause = 0.5f;

    PressButton m_Selected;
    Label m_FloorName;
    ImageEx m_Challenge, m_Cover;
    TreeObject m_ContainerSelected;
    UIEffect m_GateEffect;

    /// <summary>After the player has selected a floor, automatic selection stops for a moment.</summary>
    static float autoSelectAllowTime;
    public static bool autoSelectable => Clocks.Real > autoSelectAllowTime;

    public int floorId { get; private set; }
    static RuneTowerModel Model => RuneTowerModel.Instance;

    protected override void OnCreated() => m_Selected.SetListener(SelectTower);

    public void SelectTower()
    {
        autoSelectAllowTime = Clocks.Real + AutoSelectPause;
        Model.selectedFloor = floorId;
    }

    public void Display(int floorId)
    {
        this.floorId = floorId;
        int next = Model.currentFloor;
        m_FloorName.Text = RuneTowerFloorConfig.Get(floorId) is { } row ? $"{row.Number}. {row.FloorName}" : "";
        m_FloorName.Colour = floorId == next ? UIHelper.GetUIColor(TextColType.NavyYellow) : UIHelper.GetUIColor(TextColType.LightYellow);
        m_Challenge.SetActive(floorId == next);
        m_Cover.SetActive(floorId < next);
        if (floorId == next) m_GateEffect.Play(); else m_GateEffect.StopImediatly();
        OnSelected(Model.selectedFloor);
        Model.selectedFloorEvent -= OnSelected;
        Model.selectedFloorEvent += OnSelected;
    }

    void OnSelected(int floor) => m_ContainerSelected.Active = floor == floorId;

    protected override void OnDestroyed() => Dispose();
    public void Dispose() => Model.selectedFloorEvent -= OnSelected;
}

/// <summary>How many floors of each tower the hero has passed.</summary>
public class RuneTowerPassedInfoPanel : Component
{
    const int NotReached = -1, PartlyPassed = 0, AllPassed = 1;

    ScrollArea m_Scroll;
    RuneTowerPassedInfoBehaviour[] m_Towers;

    static RuneTowerModel Model => RuneTowerModel.Instance;
    static int PassedFloor => RuneModel.Instance.passRuneTowerFloor;

    public void Display()
    {
        int[] towers = [.. RuneTowerConfig.GetValues().Select(static row => row.ID).Order()];
        for (int i = 0; i < m_Towers.Length; i++)
        {
            m_Towers[i].SetActive(i < towers.Length);
            if (i >= towers.Length) continue;
            int state = GetTowerState(towers[i]);
            if (state == PartlyPassed) m_Towers[i].Display(towers[i], PassedFloor); else m_Towers[i].Display(towers[i], state == AllPassed);
        }
        m_Scroll.VerticalPosition = 1;
    }

    /// <summary>Returns -1 if the hero hasn't reached the tower, 0 if he has passed a part of it, 1 if he has passed all floors.</summary>
    public int GetTowerState(int towerId)
    {
        if (Model.allTowerCompleted) return AllPassed;
        int reachedTower = RuneTowerFloorConfig.Get(PassedFloor)?.TowerId ?? 0;
        if (towerId > reachedTower) return NotReached;
        return towerId == reachedTower && reachedTower == Model.currentTower ? PartlyPassed : AllPassed;
    }
}

/// <summary>A row of the list: one tower.</summary>
public class RuneTowerPassedInfoBehaviour : Component
{
    Label m_TowerName, m_PassInfo;

    public void Display(int towerId, bool allPassed) =>
        ShowTower(towerId, Language.Get(allPassed ? "RuneTowerSweepText1" : "RuneTowerSweepText3"), allPassed ? TextColType.Green : TextColType.Red);
    public void Display(int towerId, int floorId) =>
        ShowTower(towerId, Language.Get("RuneTowerSweepText2", RuneTowerFloorConfig.Get(floorId)?.Number ?? 0), TextColType.NavyYellow);

    void ShowTower(int tower, string info, TextColType colour)
    {
        m_TowerName.Text = RuneTowerConfig.Get(tower)?.TowerName ?? "";
        m_PassInfo.Text = UIHelper.AppendColor(colour, info, true);
    }
}
