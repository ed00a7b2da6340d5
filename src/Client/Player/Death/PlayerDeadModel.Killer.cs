using Vexal.UI;

/// <summary>Who killed the hero. The server names the killer in a notice just before the death, and only the last notice counts.</summary>
public partial class PlayerDeadModel
{
    const string KilledByPlayer = "PK_pemdu_318691", KilledByNpc = "GeRen_qorth_279029", KilledByHelper = "RobotKill_1", KilledByNobody = "Life_Fell";

    public bool isKillByPlayer { get; private set; }
    public string killerName { get; private set; } = "";
    /// <summary>True if the killer was a world boss or a boss of the boss home.</summary>
    public bool localBossState { get; private set; }
    public int npcRealmLv { get; private set; }

    public void RefreshPlayerDieInfo(string key, List<object?> args)
    {
        npcRealmLv = 0;
        localBossState = false;
        if (key == KilledByPlayer && args.Count >= 1) (killerName, isKillByPlayer) = ($"{args[0]}", true);
        else if (key == KilledByNpc && args.Count >= 1) SetNpcKiller(ParseInt(args[0]));
        else if (key == KilledByNobody) (killerName, isKillByPlayer) = ("", false);
        else if (key == KilledByHelper && args.Count >= 2)
            (killerName, isKillByPlayer) = (GetHelperName(ParseInt(args[0]), ParseInt(args[1])), false);
        else return;
        (deathNotice, deathTime) = ((key, [.. args]), Clocks.ExactReal);
    }

    (string Key, object?[] Arguments) deathNotice = ("", []);
    /// <summary>Real time of the notice about the last death.</summary>
    double deathTime;

    /// <summary>Real time of the last death by a boss after which the hero revives by himself.</summary>
    double bossDeathTime = double.NegativeInfinity;

    /// <summary>
    /// True if a boss has killed the hero and the player hasn't pressed anything since. A quest would lead the hero back to the boss, and he would die
    /// again and again.
    /// </summary>
    internal bool IsUnattendedVictim => Input.PressTime < bossDeathTime;

    /// <summary>
    /// The victim of a boss revives by himself. If the player hasn't pressed anything since the death, he may not have seen it, so the notice appears
    /// again when he comes back.
    /// </summary>
    void RepeatNoticeForAbsentPlayer()
    {
        Input.Pressing -= RepeatNotice;
        if (Input.PressTime < deathTime) Input.Pressing += RepeatNotice;
    }

    void RepeatNotice()
    {
        Input.Pressing -= RepeatNotice;
        // The player first reads it. Otherwise the hero would leave at once.
        HeroControl.Instance.NoteInput();
        // In the next frame, because the press can cause a notice, too.
        MainThread.Post(() => SysNotifyMgr.Instance.ShowTip(deathNotice.Key, deathNotice.Arguments));
    }

    static int ParseInt(object? argument) => Numbers.ReadOr<int>($"{argument}");

    static string GetHelperName(int objectId, int npcId) => ActivityModel.Instance.GetAncientRobotName(objectId, npcId);

    void SetNpcKiller(int id)
    {
        if (NPCConfig.Get(id) is { } npc) (killerName, npcRealmLv) = (npc.charName, npc.Realm);
        localBossState = WorldBossConfig.Has(id) || BossHomeConfig.Has(id);
        if (localBossState) bossDeathTime = Clocks.ExactReal;
        isKillByPlayer = false;
    }

    /// <summary>True if the killer's realm is above the hero's. The text then names that realm.</summary>
    public bool CheckIsRealmSuppress(out string text)
    {
        text = "";
        if (Hero.baseData.realmLevel >= npcRealmLv) return false;
        text = UIHelper.GetNumberedRealm(npcRealmLv);
        return true;
    }
}
