// Limits how many other players are drawn, together with their pets and guards.
public partial class GAMgr
{
    readonly List<GActor> m_CheckPlayerList = [];

    bool m_Inited;

    /// <summary>Subscribes to the settings that change how many players are drawn.</summary>
    public void Init()
    {
        if (m_Inited) return;
        m_Inited = true;
        SystemSetting.playerSyncCountChangeEvent += OnPlayerSyncCountChange;
        SystemSetting.qualityLevelChangeEvent += OnQualityLevelChange;
        SystemSetting.OnSettingChanged += OnSettingChanged;
    }

    /// <summary>Chooses which players are drawn: first those who fight with the hero, then his team, his guild, and the nearest others.</summary>
    public void OnPlayerSyncCountChange()
    {
        if (PlayerDatas.Instance.hero is not { ActorInfo: var actorInfo } hero || GetTypeList(E_ActorClassType.Player) is not { Count: > 0 } players)
            return;
        int left = SystemSetting.GetPlayerSyncCount();
        left -= ShowMatching(players, left, static (one, _) => Instance.IsFightingHero(one));
        int teamMembers = actorInfo.teamID == 0 ? 0 : ShowMatching(players, left, static (one, own) => one.teamID == own.teamID);
        int guildMembers = actorInfo.familyID == 0 ? 0
            : ShowMatching(players, left - teamMembers, static (one, own) => one.familyID == own.familyID && !InTeam(one, own));
        ShowStrangers(players, hero, left - teamMembers - guildMembers);
    }

    bool IsFightingHero(GActorInfo actorInfo) => otherPlayerAtkHeroDict.ContainsKey(actorInfo.sid) || atkOtherPlayerDict.ContainsKey(actorInfo.sid);
    static bool InTeam(GActorInfo player, GActorInfo hero) => player.teamID != 0 && player.teamID == hero.teamID;

    /// <summary>Shows at most <c>maxCount</c> of the matching players, hides the other matching ones, and returns how many it has shown.</summary>
    int ShowMatching(List<GActor> players, int maxCount, Func<GActorInfo, GActorInfo, bool> isMatch)
    {
        var actorInfo = PlayerDatas.Instance.hero!.ActorInfo;
        int shownCount = 0;
        for (int i = players.Count - 1; i >= 0; i--)
        {
            if (!isMatch(players[i].ActorInfo, actorInfo)) continue;
            bool isShown = shownCount < maxCount;
            players[i].ShowOrHideModel(isShown);
            if (isShown) shownCount++;
        }
        return shownCount;
    }

    void ShowStrangers(List<GActor> players, GA_Hero hero, int maxCount)
    {
        var actorInfo = hero.ActorInfo;
        m_CheckPlayerList.Clear();
        foreach (var actor in players)
            if (!InTeam(actor.ActorInfo, actorInfo) && (actorInfo.familyID == 0 || actor.ActorInfo.familyID != actorInfo.familyID)
                && !IsFightingHero(actor.ActorInfo)) m_CheckPlayerList.Add(actor);
        var heroPosition = hero.Pos;
        m_CheckPlayerList.Sort((one, other) =>
            MathUtility.DistanceSqrtXZ(one.Pos, heroPosition).CompareTo(MathUtility.DistanceSqrtXZ(other.Pos, heroPosition)));
        for (int i = 0; i < m_CheckPlayerList.Count; i++) m_CheckPlayerList[i].ShowOrHideModel(i < maxCount);
        m_CheckPlayerList.Clear();
    }

    /// <summary>Shows or hides pets, guards and effects of other players by the graphics quality.</summary>
    public void OnQualityLevelChange()
    {
        var rule = BattleEffectPlayRule.Instance;
        foreach (var pet in GetTypeList(E_ActorClassType.Pet)?.ToArray() ?? [])
        {
            if (pet.ActorInfo.ownerSID == PlayerDatas.Instance.PlayerId) continue;
            int index = GetBySID(pet.ActorInfo.ownerSID) is GA_Player { ShowOrHide: true } master ? rule.GetIndex(master.ServerInstID) : -1;
            pet.ShowOrHideModel(index >= 0 && index < rule.petLimit);
            if (index >= 0 && index < rule.petEffectLimit) pet.ShowEffect(); else pet.HideEffect();
        }
        foreach (var actor in GetTypeList(E_ActorClassType.Player)?.ToArray() ?? [])
        {
            if (actor is not GA_Player player) continue;
            int index = player.ShowOrHide ? rule.GetIndex(player.ServerInstID) : -1;
            player.SwitchGuard(index >= 0 && index < rule.petLimit ? player.serverGuardId : 0);
            player.ShowOrHideEffects(index >= 0 && index < rule.horseEffectLimit);
        }
    }

    /// <summary>Normal monsters can be hidden in the settings; bosses can't.</summary>
    public void OnSettingChanged(SystemSwitch type, bool value)
    {
        if (type != SystemSwitch.HideMonster) return;
        foreach (var monster in GetTypeList(E_ActorClassType.NpcFightNorm) ?? []) monster.ShowOrHideModel(!value);
    }
}
