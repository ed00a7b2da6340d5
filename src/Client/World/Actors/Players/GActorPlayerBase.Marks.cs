using Vexal.UI;

// Name, signs and shadow of a player.
public abstract partial class GActorPlayerBase
{

    ActorShadowCaster? m_ShadowCaster;

    private protected virtual HeadUpName.Pattern NamePattern => HeadUpName.Pattern.Player;

    private protected virtual HeadUpName.PlayerInfo NameInfo =>
        new() { name = ActorInfo.PlayerName, alliance = ActorInfo.familyName, title = ActorInfo.titleID, realm = ActorInfo.realm };

    public override void RequestName()
    {
        ReleaseName();
        if (!ShowOrHide) return;
        ShowName(NamePattern)?.SetPlayerInfo(NameInfo);
        SwitchHeadNameBindNode(MovingState == E_MovingState.Ride);
        CheckAncientHeadUp();
    }

    public override void ReleaseName()
    {
        if (m_HeadUpName.IfAlive() is { } name)
        {
            name.SetRedName(false);
            name.SetBossDropout(false);
        }
        base.ReleaseName();
    }

    /// <summary>Moves the name to a higher point while the player rides or rolls in the air.</summary>
    public void SwitchHeadNameBindNode(bool castingSkill)
    {
        if (ShowOrHide && m_HeadUpName.IfAlive() is { } name) name.target = castingSkill ? MP_Name1 : MP_Name;
    }

    public virtual void SwitchRealm(int realm)
    {
        ActorInfo.realm = (uint)realm;
        m_HeadUpName.IfAlive()?.SetPlayerRealm(realm);
    }

    public void SwitchTitle(uint titleID)
    {
        ActorInfo.titleID = titleID;
        m_HeadUpName.IfAlive()?.SetTitle(titleID);
    }

    [PublicApi] public void SwitchAlliance(string? allianceName) => m_HeadUpName.IfAlive()?.SetAlliance(allianceName);
    /// <summary>Shows a sign above the player to whom a boss's items belong.</summary>
    public void SetBossBelong(bool belong) => m_HeadUpName.IfAlive()?.SetBossDropout(belong);
    [PublicApi] public void SwitchBossBelong(bool belong) => SetBossBelong(belong);

    /// <summary>Shows in a new name the sign of a boss's owner, and the colour of a player who has killed or attacked somebody.</summary>
    private protected void ShowFightMarks()
    {
        SetBossBelong(StatusMgr.Instance.IsExistBossBelong(ServerInstID));
        if (DTCB411_tagMCAddMaliciousAtkPlayer.HasRedName(ServerInstID)) SwitchRedName(true);
        else if (PlayerDatas.Instance.maliciousAtkPlayer.Contains(ServerInstID)) SwitchYellowName(true);
    }

    // The colour of the last call counts.
    public virtual void SwitchRedName(bool on) => m_HeadUpName.IfAlive()?.SetRedName(on);
    public virtual void SwitchYellowName(bool on) => m_HeadUpName.IfAlive()?.SetYellowName(on);
    public virtual void SwitchGrayName(bool on) => m_HeadUpName.IfAlive()?.SetGrayName(on);
    public void SetFairyLeagueHeadUp(bool on) => m_HeadUpName.IfAlive()?.SetFairyLeague(on, ActorInfo.faction);

    public void SwitchAncientKing(bool on) => m_HeadUpName.IfAlive()?.SetAncientKing(on);
    public void SwitchAncientEnemy(bool on) => m_HeadUpName.IfAlive()?.SetAncientEnemy(on);

    /// <summary>Updates the signs of the old battlefield. The hero never has the sign of an enemy.</summary>
    public void CheckAncientHeadUp()
    {
        bool isOnBattlefield = PlayerDatas.Instance.baseData.MapID == MapIds.OldBattlefield;
        var mission = isOnBattlefield ? dungeonModel.mission : default;
        SwitchAncientKing(isOnBattlefield && mission.topPlayerID == ServerInstID);
        SwitchAncientEnemy(isOnBattlefield && mission.enemyID == ServerInstID && ServerInstID != PlayerDatas.Instance.PlayerId);
    }

    /// <summary>At low graphics quality the shadow is a round blob. Otherwise it has the shape of the visible model, including the mount.</summary>
    public override void RequestShadow()
    {
        if (SystemSetting.GetCurrentQualityLevel() == GameQuality.Low) { base.RequestShadow(); return; }
        ReleaseShadow();
        if (ShowOrHide && VisibleModel is { } model) m_ShadowCaster = ActorShadowCaster.Cast(MP_Name, model);
    }

    public override void ReleaseShadow()
    {
        m_ShadowCaster.IfAlive()?.Stop();
        m_ShadowCaster = null;
        base.ReleaseShadow();
    }

    void OnGameQualityChange() => RequestShadow();
}
