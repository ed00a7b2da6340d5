using Vexal.UI;

// Helpers whom the hero calls into his own dungeon.
public partial class DungeonAssistModel
{
    const int MaxRobotId = 100, MaxHelpers = 3;

    /// <summary>How another player is related to the hero.</summary>
    public enum RelatedToPlayer { None, Friend, Ally, FriendAndAlly }

    /// <summary>A player or robot whom the hero can call as a helper.</summary>
    public class AssistPlayerInfo
    {
        /// <summary>The helper's instance id in the dungeon. It is 0 until the helper is called.</summary>
        public uint ObjID;
        public int Job, PlayerID, LV, RealmLV, FightPower, IsNeedGold;
        public string Name = "";
        public RelatedToPlayer relatedToPlayer;

        public bool IsAssist => ObjID != 0;
        public bool IsGoldAssist => IsNeedGold != 0;
    }

    /// <summary>By player id, the strongest first.</summary>
    readonly OrderedDictionary<int, AssistPlayerInfo> assistPlayerDict = [];
    int assistRefreshNum;

    public event Action? UpdataAssistPlayerListEvent;
    public event Action<int>? UpdataAssistPlayerEvent;

    public AssistPlayerInfo? GetAssistPlayerInfo(int playerId) => assistPlayerDict.GetValueOrDefault(playerId);
    public List<AssistPlayerInfo> GetAssistPlayerInfos() => [.. assistPlayerDict.Values];
    public int GetAlreadyAssistNum() => assistPlayerDict.Values.Count(static one => one.IsAssist);

    public void UpdateAssistList(HB207_tagMCHelpBattleList record)
    {
        assistPlayerDict.Clear();
        assistRefreshNum = record.RefreshCount;
        foreach (var helper in (record.HelpPlayerList ?? []).Select(Read).OrderByDescending(static one => one.FightPower))
            assistPlayerDict[helper.PlayerID] = helper;
        Signals.RaiseEach(UpdataAssistPlayerListEvent);
        if (!WindowCenter.Instance.IsOpen<DungeonAssistPlayerWin>()) WindowCenter.Instance.Open<DungeonAssistPlayerWin>();
    }

    AssistPlayerInfo Read(HB207_tagMCHelpBattleList.tagHelpPlayer player)
    {
        var helper = new AssistPlayerInfo { ObjID = player.ObjID, Job = player.Job, PlayerID = (int)player.PlayerID };
        if (player.PlayerID <= MaxRobotId)
        {
            var robot = GetHelpBattleConfig(Hero.MapID, Hero.MapID == MapIds.RealmFight ? Hero.realmLevel : Hero.dungeonLineId);
            helper.Name = NPCConfig.Get(assistRobotId)?.charName ?? "";
            helper.LV = robot?.RobotLV ?? 0;
            helper.RealmLV = robot?.RobotRealmLV ?? 0;
            helper.FightPower = robot?.RobotFightPower ?? 0;
            return helper;
        }
        helper.Name = UIHelper.FormatPlayerText(player.Name);
        (helper.LV, helper.RealmLV, helper.FightPower) = (player.LV, player.RealmLV, (int)player.FightPower);
        (helper.IsNeedGold, helper.relatedToPlayer) = (player.IsNeedGold, (RelatedToPlayer)player.Relation);
        return helper;
    }

    /// <summary>A called helper has appeared. With the third helper the list closes.</summary>
    public void UpdataAssistPlayer(HB206_tagMCHelpBattleCallResult record)
    {
        if (GetAssistPlayerInfo((int)record.PlayerID) is not { } helper) return;
        helper.ObjID = record.ObjID;
        if (GetAlreadyAssistNum() < MaxHelpers) Signals.RaiseEach(UpdataAssistPlayerEvent, helper.PlayerID);
        else WindowCenter.Instance.Close<DungeonAssistPlayerWin>();
    }

    public void SendPlayerAssist(bool isOneKey, int playerId, int isGold) =>
        Send(new CB106_tagCMHelpBattleCall { IsOneKeyCall = (byte)(isOneKey ? 1 : 0), PlayerID = (uint)playerId, IsGoldCall = (byte)isGold });

    public void SendAssistRefresh() => Send(new CB107_tagCMHelpBattleRefresh());

    /// <summary>Returns whether refreshing the list is free now. <c>remainNum</c> is how many refreshes of that kind are left.</summary>
    public bool TryGetFreeRefresh(out int remainNum)
    {
        bool isFree = assistRefreshNum < freeRefreshNum;
        remainNum = freeRefreshNum - assistRefreshNum + (isFree ? 0 : goldRefreshNum);
        return isFree;
    }

    public int GetAssistReward(int type, bool isSelf) =>
        assistCoinsDict.GetValueOrDefault(type) is [var heroCoins, var helperCoins, ..] ? isSelf ? heroCoins : helperCoins : 0;

    /// <summary>A friend who is also in the hero's guild counts as a friend.</summary>
    public int GetAddCoins(RelatedToPlayer relation) => relation switch
    {
        RelatedToPlayer.None => 0,
        RelatedToPlayer.Ally => GetAssistReward((int)RelatedToPlayer.Ally, true),
        _ => GetAssistReward((int)RelatedToPlayer.Friend, true),
    };

    /// <summary>Sums up the extra coins that the called helpers bring the hero.</summary>
    public bool TryGetRewardAdd(out int addCoins)
    {
        addCoins = assistPlayerDict.Values.Where(static one => one.IsAssist).Sum(one => GetAddCoins(one.relatedToPlayer));
        return addCoins > 0;
    }

    /// <summary>How often the hero can still earn coins today by helping on this map.</summary>
    public bool TryGetRemainAssistNum(int mapId, out int remainNum)
    {
        remainNum = DungeonOpenTimeConfig.Get(mapId) is { } rules
            ? rules.DayHelpCountMax - DungeonModel.Instance.mission.helpCount : 0;
        return remainNum >= 1;
    }

    [PublicApi] public RelatedToPlayer GetRelatedToPlayer(int playerId)
    {
        if (FriendsModel.Instance.GetFirendInfo((uint)playerId, GroupType.Friend) is not null) return RelatedToPlayer.Friend;
        return FairyModel.Instance.InSameFairy(playerId) ? RelatedToPlayer.Ally : RelatedToPlayer.None;
    }
}
