using System.Globalization;
using Vexal.UI;

// Who stands on the other side.
public static partial class ClientCrossServerOneVsOne
{
    const int Tries = 20, Clothes = 4, Weapon = 1, SecondHand = 2, Wings = 13;

    /// <summary>None when the table has nobody for the hero: then it is a stranger without habits.</summary>
    public static DuellistConfig? duellist { get; private set; }

    static string LearnedKey => "DuelSkills" + Hero.PlayerId.ToString(CultureInfo.InvariantCulture);

    /// <summary>What the hero used in his last duel, the first one first.</summary>
    public static int[] learned { get => LocalSave.GetIntArray(LearnedKey) ?? []; internal set => LocalSave.SetIntArray(LearnedKey, value); }

    static void ChooseOpponent()
    {
        var (rank, last) = (CrossServerArenaConfig.Get(CrossServerOneVsOnePlayerInfo.Instance.DanLV),
            CrossServerOneVsOneModel.Instance.localSaveResults.FirstOrDefault());
        duellist = DuellistConfig.ChooseForDuel(DuellistConfig.GetValues(), rank?.DanType ?? 0,
            one => NPCConfig.Get(one.Npc) is not { } who || who.charName == last?.VsPlayerName);
    }

    /// <summary>A stranger's name, with the server that he comes from if one is known.</summary>
    public static string GetRandomOpponentName(int job)
    {
        var groups = ServerListCenter.Instance.serverInfoCommon?.common ?? [];
        ServerData[] servers = [.. groups.SelectMany(static group => group.group_list ?? [])
            .Where(static one => one.running_status is >= 1 and <= 3 && !string.IsNullOrEmpty(one.name))];
        var home = servers.Length == 0 ? "" : $"[{servers[Chance.Int(0, servers.Length)].name}]";
        return home + RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job);
    }

    public static GActorPlayerBase.PlayerInfo GetRandomOpponentPlayerInfo(int job, string playerName, int level, int maxHp) => new()
    {
        job = (byte)job, name = playerName, level = (ushort)level, hp = (uint)maxHp, maxHp = (uint)maxHp,
        itemDatas = opponentThings,
    };

    /// <summary>What he has on; he does not change between the rounds.</summary>
    internal static GActorPlayerBase.CEquipInfo[] opponentThings { get; private set; } = [];

    static void Dress(int job) => opponentThings = duellist?.Habit == "You" ? Mirror()
        : [.. (CrossServerOneVsOneRobotConfig.GetRandomRobotConfig(CrossServerOneVsOnePlayerInfo.Instance.DanLV)?.ThingsFor(job) ?? [])
            .Select(static id => new GActorPlayerBase.CEquipInfo(id, ItemConfig.Get(id)?.EquipPlace ?? 0))];

    /// <summary>What the hero has on.</summary>
    static GActorPlayerBase.CEquipInfo[] Mirror() => Hero.hero is not { } self ? []
        : [new((int)self.ClothesItemID, Clothes), new((int)self.WeaponItemID, Weapon), new((int)self.SecondaryID, SecondHand),
            new((int)self.WingItemID, Wings)];

    /// <summary>He has three things to say: when he comes, when he has won, and when he has not.</summary>
    internal static void Speak(string when) { if (duellist is { } who) SysNotifyMgr.Instance.ShowTip($"Duel_{when}_{who.Npc}"); }
}
