using Vexal.UI;
using Code = PlayerDataType;

/// <summary>Side effects of a changed hero value on his actor, his target and other features.</summary>
public partial class PlayerDatas
{
    const int LevelUpEffect = 1039, LevelUpEffectInDragonVein = 1156;

    /// <summary>Writes one value and applies its side effects, but raises no events. Codes without a field are ignored.</summary>
    public void RefreshProperty(bool isMainServerData, Code type, uint value)
    {
        switch (type)
        {
            case Code.AccountID: baseData.AccID = value.ToString(); break;
            case Code.LV: ChangeLevel(value); break;
            case Code.HP when isMainServerData && CrossServerUtility.IsCrossServer(): break;
            case Code.Tick: StoreTick(isMainServerData, value); break;
            case Code.ExAttr1: ChangeAssist(value); break;
            case Code.ExAttr5: ChangeServer(value); break;
            case Code.VIPLv: ChangeVip(value); break;
            case Code.FamilyContribution: method.CepaContribution((int)value); break;
            default:
                if (!HeroFields<PlayerBaseData>.Write(baseData, type, value)) HeroFields<PlayerExtersionData>.Write(extersion, type, value);
                if (isMainServerData && type == Code.MapID) baseData.mainServerMapIdRecord = baseData.MapID;
                if (type == Code.HappyPoint) DebugEx.Log("脱机挂时间" + value);
                if (type == Code.FightPower) PlayerMainDate.Instance.PowerAdd((int)value);
                if (hero is not null) ApplyToActor(hero, type, value);
                break;
        }
    }

    /// <summary>Applies the value to the hero's actor.</summary>
    void ApplyToActor(GA_Hero hero, Code type, uint value)
    {
        switch (type)
        {
            case Code.Family: hero.ActorInfo.familyID = value; ReCheckAttackTarget(null); break;
            case Code.TeamID: hero.ActorInfo.teamID = value; ReCheckAttackTarget(null); break;
            case Code.Faction:
                hero.ActorInfo.faction = (int)value;
                ReCheckAttackTarget(null);
                hero.SetFairyLeagueHeadUp(baseData.MapID == MapIds.GuildWar);
                break;
            case Code.MaxHP: hero.ActorInfo.ResetHp(-1, -1, (int)value, -1); break;
            case Code.EquipShowSwitch:
                hero.SwitchSuit();
                hero.ReqLingGenEffect(baseData.suitLevel, baseData.reikiRootEffectId);
                hero.horseAwakeId = (int)(value / 1000000);
                break;
            case Code.BattleValEx1: hero.CalculateAtkSpeed((ushort)value); break;
            case Code.SpeedValue: hero.CalculateMoveSpeed((ushort)value); break;
            case Code.PlayerPKState: ShowPkState(hero, value); break;
            case Code.IsAttackBossState when value == 0: hero.atkBossID = 0; break;
        }
    }

    void ChangeLevel(uint level)
    {
        if (baseData.LV != 0 && baseData.LV < level && hero is not null)
            SFXPlayUtility.Instance.PlayBattleEffect(baseData.MapID == MapIds.FairyLand ? LevelUpEffectInDragonVein : LevelUpEffect, hero, 1);
        changeLV = level - baseData.LV;
        baseData.LV = (ushort)level;
        if (changeLV == 0) return;
        SDKUtility.Instance.RoleLevelUp();
        SDKUtility.Instance.AFTrackEvent("af_level_achieved", new() { ["af_level"] = level });
    }

    /// <summary>Auto-play stops whenever the hero starts or stops assisting other players.</summary>
    void ChangeAssist(uint value)
    {
        if (hero is { ActorInfo.serverDie: false } && hero.aiHandler.IsAuto()) hero.Behaviour.StopHandupAI(true);
        baseData.ExAttr1 = value;
        if (value == 0) assistModel.assistGUID = "";
    }

    void ChangeVip(uint value)
    {
        if (value == 0 || baseData.VIPLv == 0) SetPrivateModel.Instance.SetVipPushNotify((int)value);
        baseData.VIPLv = (byte)value;
    }

    void ChangeServer(uint flag)
    {
        bool hasLeft = baseData.CrossServerFlag >= 3 && flag <= 2 && GameNetSystem.Instance.crossServerConnected_Loigc;
        baseData.CrossServerFlag = flag;
        if (hasLeft) LeaveCrossServer();
    }

    /// <summary>Returns the hero to his last map on the main server and drops the state of the cross-server.</summary>
    void LeaveCrossServer()
    {
        GameNetSystem.Instance.crossServerConnected_Loigc = false;
        GameNetSystem.Instance.DisconnectCrossServer();
        if (hero is not null) StatusMgr.Instance.ReleaseActor(hero.ServerInstID);
        (extersion.pkState, baseData.MapID, baseData.dungeonLineId) = (0, baseData.mainServerMapIdRecord, 0);
        DungeonModel.Instance.ResetBufData();
        StageLoad.Instance.PushSceneLoadCommand(new()
        {
            toMapId = baseData.MapID, needEmpty = true, isClientLoadMap = true, needLoadResource = true, refreshPlayerDatas = true,
            serverType = ServerType.CrossSever,
        });
    }

    /// <summary>A grey name marks an unprovoked attacker, a red one a killer. On maps where everybody fights the colours have no meaning.</summary>
    void ShowPkState(GA_Hero hero, uint state)
    {
        if (baseData.MapID is MapIds.GuildWar or MapIds.HazyDemonKingCrossServer or MapIds.HazyDemonKing) return;
        if (state == 1 && MapArea.IsOutMapArea(hero.CurMapArea, MapArea.E_Type.Neutral)) hero.SwitchGrayName(true);
        if (state != 0) return;
        hero.SwitchGrayName(false);
        if (StatusMgr.Instance.IsExist(PlayerId, StatusMgr.Instance.redNameBuffID)) hero.SwitchRedName(true);
    }

    /// <summary>The target may have become a friend or an enemy: updates its marker and looks for a better target.</summary>
    /// <param name="player">Null for the hero's current target.</param>
    public void ReCheckAttackTarget(GA_Player? player)
    {
        if (hero is null) return;
        if ((player ?? hero.SelectTarget as GA_Player) is { } target) MarkTarget(hero, target);
        hero.SwitchTarget();
    }

    static void MarkTarget(GA_Hero hero, GA_Player target)
    {
        bool isEnemy = target.CanAtked();
        SelectionManager.Request(isEnemy ? SelectionManager.E_Type.Red : SelectionManager.E_Type.Green, target, 1);
        if (isEnemy) return;
        if (hero.aiHandler.IsAuto()) hero.LockTarget = null;
        else if (hero.aiHandler.currentType == E_HeroAIType.KillUntilDie) hero.Behaviour.StopKillUntilDieAI();
    }
}
