namespace Vexal.UI;

/// <summary>The name above an actor, with title, guild and signs. Each kind of actor has its own layout.</summary>
public partial class HeadUpName : HUDBehaviour
{
    public enum Pattern { Hero, Player, Monster, FunctionNPC, NpcReborn }
    /// <summary>How dangerous a monster is. Its name is coloured accordingly.</summary>
    public enum E_MonsterType { Normal, Elite, BlueBoss, PurpleBoss, Danger, DarkGoldBoss, SmallLead, MissionBoss }

    public struct PlayerInfo
    {
        public uint realm, title;
        public string name, alliance;
        /// <summary>True if the player is offline and the server controls the character.</summary>
        public bool isHang;
    }

    Label m_PlayerName;
    ImageEx? m_Realm, m_PlayerTitle;
    Label? m_HangHint, m_AllianceName;
    Picture? m_BossDropout;
    uint titleId;

    public Pattern pattern { get; private set; }

    static string GetLayoutName(Pattern pattern) => "HeadUpName_" + pattern;

    public static HeadUpName? RequireHeadUpName(Pattern pattern, Transform target, float offsetY, Camera? camera)
    {
        var name = CreateAbove<HeadUpName>(GetLayoutName(pattern), target, offsetY, camera, static root => root.nameCanvas);
        if (name is not null) name.pattern = pattern;
        return name;
    }

    /// <summary>Texts aren't cleared, because the next user of the object overwrites them.</summary>
    public static void Recycle(HeadUpName? name)
    {
        if (name.IfAlive() is not { } usedName) return;
        usedName.Dispose();
        ReturnToPool(usedName, GetLayoutName(usedName.pattern));
    }

    void Dispose()
    {
        SetAncientKing(false);
        SetAncientEnemy(false);
        SetBossDropout(false);
        NPCInteractProcessor.s_NpcInteractEvent -= OnClickNpcReborn;
        FindPreciousModel.Instance.bossInfoUpdateEvent -= UpdateNpcRebornTime;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerInfoRefresh;
    }

    public void SetPlayerInfo(PlayerInfo info)
    {
        SetNameText(info.name);
        Show(m_HangHint, info.isHang);
        SetPlayerRealm((int)info.realm);
        SetTitle(info.title);
        SetAlliance(info.alliance);
    }

    void SetNameText(string name)
    {
        m_PlayerName.Text = name;
        needsArranging = true;
    }

    /// <summary>Shows the sign of a realm next to the name. With realm 0 there is no sign.</summary>
    public void SetPlayerRealm(int realm)
    {
        var row = realm > 0 ? RealmConfig.Get(realm) : null;
        if (row is not null) m_Realm.IfAlive()?.SetSprite(row.Img);
        Show(m_Realm, row is not null);
    }

    public void SetNpcRealm(int realm) => SetPlayerRealm(realm);

    /// <summary>Some titles are animated.</summary>
    public void SetTitle(uint titleId)
    {
        this.titleId = titleId;
        var row = titleId == 0 ? null : DienstgradConfig.Get((int)titleId);
        Show(m_PlayerTitle, row is not null);
        if (row is null || m_PlayerTitle.IfAlive() is not { } picture) return;
        UIFrame.Show(picture, row.Image);
    }

    public void SetAlliance(string? alliance)
    {
        if (m_AllianceName.IfAlive() is { } line) line.Text = alliance ?? "";
        Show(m_AllianceName, !string.IsNullOrEmpty(alliance));
    }

    /// <summary>Shows whether the items that the boss drops belong to this player.</summary>
    public void SetBossDropout(bool isOwner) => Show(m_BossDropout, isOwner);

    /// <summary>Shows the name of an NPC that has no realm.</summary>
    public void SetNPCName(string name)
    {
        SetNpcRealm(0);
        SetNameText(name);
    }

    public void SetNPCName(int id)
    {
        if (NPCConfig.Get(id) is not { } npc) return;
        SetNpcRealm(npc.Realm);
        SetNameText(npc.charName);
    }

    /// <summary>Shows above a boss of the sky tower who defeated it first.</summary>
    public void SetSkyTowerChanllengeName()
    {
        const int missingRealm = 999;
        var tower = SkyTowerModel.Instance;
        var first = tower.GetChallengeFloorInfo(tower.currentFloor);
        SetNpcRealm(first.PlayerID == 0 ? missingRealm : first.Realm);
        SetNameText(first.PlayerID == 0 ? Language.Get("SkyTowerChallenge4") : Language.Get("SkyTowerChallenge3", Texts.Escape(first.Name ?? "")));
    }

    void Show(Component? part, bool on)
    {
        if (part.IfAlive() is not { } component || component.Owner.Active == on) return;
        component.Owner.Active = on;
        needsArranging = true;
    }
}
