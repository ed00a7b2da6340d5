namespace Vexal.UI;

/// <summary>Buttons of the soul dungeon: walk to a build point, start the monsters, and call the boss.</summary>
public class GatherSoulDungeonBehaviour : Component
{
    const byte StartMonstersAction = 1;
    const float MaxSideOffset = 0.2f, StartHeight = 100;

    PressButton m_GenerateMonster, m_AttackDefendButton, m_IceDefendButton, m_GenerateBoss, m_ViewGetItem;
    TreeObject m_GenerateMonsterRemind, m_ContainerAutoSpawn, m_ContaienrAreadySpawn;
    Label m_AttackDefendCount, m_IceDefendCount, m_BossPrice;
    DungeonFightWin? window;

    internal static GatherSoulDungeonModel Model => GatherSoulDungeonModel.Instance;

    protected override void OnCreated()
    {
        m_GenerateMonster.AddListener(ConfirmMonsters);
        m_AttackDefendButton.AddListener(static () => TryGoToBuildPoint(Model.GetAttackDefendSurplusCount(), Model.attckDefendNpcId));
        m_IceDefendButton.AddListener(static () => TryGoToBuildPoint(Model.GetIceDefendSurplusCount(), Model.iceDefendNpcId));
        m_GenerateBoss.AddListener(static () =>
        {
            if (Model.mission.step > 1) WindowCenter.Instance.Open("GatherSoulGenerateBossWin");
            else SysNotifyMgr.Instance.ShowTip("PleaseGenerateMonsterFirst");
        });
        m_ViewGetItem.AddListener(static () =>
        {
            if (Enumerable.Range(1, Model.dungeonWeelCount).Any(static wave => Model.TryGetDungeonItems(wave, out _)))
                WindowCenter.Instance.Open("GatherSoulDungeonGetItemWin");
            else SysNotifyMgr.Instance.ShowTip("UnGetAnyGatherSoulItems");
        });
    }

    public void Display(DungeonFightWin window)
    {
        this.window = window;
        Dispose();
        Model.missionHelpUpdate += Draw;
        DropItem.onDropItemDisappear += Fly;
        Draw();
    }

    public void Dispose()
    {
        Model.missionHelpUpdate -= Draw;
        DropItem.onDropItemDisappear -= Fly;
    }

    void Draw()
    {
        var mission = Model.mission;
        m_GenerateMonster.SetActive(mission.step == 1);
        m_GenerateMonsterRemind.Active = mission.step == 1 && !Model.CanBuild;
        m_AttackDefendCount.Text = UIHelper.ReplaceNewLine(Language.Get("Souls_AttackLeft", Model.GetAttackDefendSurplusCount()));
        m_IceDefendCount.Text = UIHelper.ReplaceNewLine(Language.Get("Souls_IceLeft", Model.GetIceDefendSurplusCount()));
        m_BossPrice.Text = mission.isPaid == 1 || mission.hasRefreshBoss == 1 ? "" : Language.Get("Souls_BossPrice", Model.generateBossCost);
        m_ContainerAutoSpawn.Active = mission.isAuto == 1;
        m_ContaienrAreadySpawn.Active = mission.isAuto != 1 && mission.hasRefreshBoss == 1;
    }

    static void ConfirmMonsters()
    {
        if (!Model.CanBuild) SendStartMonsters();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("GenerateMonsterConfirm"), static isYes => { if (isYes) SendStartMonsters(); });
    }

    static void SendStartMonsters()
    {
        Model.clickGenerateMonster = true;
        SendAction(StartMonstersAction, 0);
    }

    internal static void SendAction(byte type, int info) =>
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionType = type, ActionInfo = (uint)info });

    static void TryGoToBuildPoint(int left, int defender)
    {
        if (left > 0) GoToNearestBuildPoint();
        else if (NPCConfig.Get(defender) is { } npc) SysNotifyMgr.Instance.ShowTip("HasBuildAllDefend", npc.charName);
    }

    static void GoToNearestBuildPoint()
    {
        if (PlayerDatas.Instance.hero is { } hero && GAMgr.Instance.GetCloserNPC(hero.Pos, Model.defendPointNpcId) is GA_NpcCollect point)
            MapTransferUtility.Instance.MoveToNPC(Model.defendPointNpcId, (int)point.ServerInstID, false);
    }

    /// <summary>
    /// An icon flies from the item that the hero has picked up to the button that lists the items. If the item is off screen, the icon starts at
    /// the lower left corner.
    /// </summary>
    void Fly(Vector3 position)
    {
        if (window.IfAlive() is not { } parent || CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is not { } camera
            || DungeonItemCollectFlyObjectPool.Require() is not { } icon) return;
        icon.AttachTo(parent.At);
        var halfSize = parent.rectTransform.Inner.Size / 2;
        var start = parent.At.ToLocal(CameraUtility.ConvertToUIPosition(camera, position));
        if (MathF.Abs(start.X) > halfSize.X || MathF.Abs(start.Y) > halfSize.Y) start = new(-halfSize.X, -halfSize.Y + StartHeight, 0);
        icon.Begin(parent.At.ToWorld(start), m_ViewGetItem.At.Position, MaxSideOffset, null);
    }
}
