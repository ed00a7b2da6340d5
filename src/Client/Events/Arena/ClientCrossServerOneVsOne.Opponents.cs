using System.Globalization;
using Vexal.UI;

// Chooses the simulated opponent: his name, equipment and lines.
public static partial class ClientCrossServerOneVsOne
{
    const int Tries = 20, Clothes = 4, Weapon = 1, SecondHand = 2, Wings = 13;

    /// <summary>
    /// The named opponent of this duel. Null if the table has none for the hero's rank; the opponent then has a random name and no fighting
    /// habit.
    /// </summary>
    public static DuellistConfig? duellist { get; private set; }

    static string LastUsedSkillsKey => "DuelSkills" + Hero.PlayerId.ToString(CultureInfo.InvariantCulture);

    /// <summary>Skills that the hero used in his last duel, in the order of their first use. The opponent "You" copies them.</summary>
    public static int[] lastUsedSkills { get => LocalSave.GetIntArray(LastUsedSkillsKey) ?? []; internal set => LocalSave.SetIntArray(LastUsedSkillsKey, value); }

    static void ChooseOpponent()
    {
        var (rank, last) = (CrossServerArenaConfig.Get(CrossServerOneVsOnePlayerInfo.Instance.DanLV),
            CrossServerOneVsOneModel.Instance.localSaveResults.FirstOrDefault());
        duellist = DuellistConfig.ChooseForDuel(DuellistConfig.GetValues(), rank?.DanType ?? 0,
            one => NPCConfig.Get(one.Npc) is not { } npc || npc.charName == last?.VsPlayerName);
    }

    /// <summary>A random name, with the name of a random server in front if the server list is loaded.</summary>
    public static string GetRandomOpponentName(int job)
    {
        var groups = ServerListCenter.Instance.serverInfoCommon?.common ?? [];
        ServerData[] servers = [.. groups.SelectMany(static group => group.group_list ?? [])
            .Where(static one => one.running_status is >= 1 and <= 3 && !string.IsNullOrEmpty(one.name))];
        var serverName = servers.Length == 0 ? "" : $"[{servers[Chance.Int(0, servers.Length)].name}]";
        return serverName + RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job);
    }

    public static GActorPlayerBase.PlayerInfo GetRandomOpponentPlayerInfo(int job, string playerName, int level, int maxHp) => new()
    {
        job = (byte)job, name = playerName, level = (ushort)level, hp = (uint)maxHp, maxHp = (uint)maxHp,
        itemDatas = opponentEquipment,
    };

    /// <summary>The opponent's equipment. It stays the same in all rounds.</summary>
    internal static GActorPlayerBase.CEquipInfo[] opponentEquipment { get; private set; } = [];

    static void ChooseOpponentEquipment(int job) => opponentEquipment = duellist?.Habit == "You" ? GetHeroEquipment()
        : [.. (CrossServerOneVsOneRobotConfig.GetRandomRobotConfig(CrossServerOneVsOnePlayerInfo.Instance.DanLV)?.GetEquipment(job) ?? [])
            .Select(static id => new GActorPlayerBase.CEquipInfo(id, ItemConfig.Get(id)?.EquipPlace ?? 0))];

    /// <summary>The hero's visible equipment, for the opponent who copies him.</summary>
    static GActorPlayerBase.CEquipInfo[] GetHeroEquipment() => Hero.hero is not { } self ? []
        : [new((int)self.ClothesItemID, Clothes), new((int)self.WeaponItemID, Weapon), new((int)self.SecondaryID, SecondHand),
            new((int)self.WingItemID, Wings)];

    /// <summary>Shows a line of the opponent. <c>when</c> is "Hello", "Won" or "Lost"; "Won" means that the opponent has won.</summary>
    internal static void ShowOpponentLine(string when) { if (duellist is { } opponent) SysNotifyMgr.Instance.ShowTip($"Duel_{when}_{opponent.Npc}"); }
}
