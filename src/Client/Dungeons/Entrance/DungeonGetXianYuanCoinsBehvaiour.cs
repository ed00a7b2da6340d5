namespace Vexal.UI;

/// <summary>Shows how many assist coins the current dungeon gives. It is hidden in dungeons that give none, and can be part of any window.</summary>
public class DungeonGetXianYuanCoinsBehvaiour : Component
{
    const int SoloMap = 1;

    Label getCoinsText;
    Window? window;

    static DungeonAssistModel AssistModel => DungeonAssistModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static int Map => PlayerDatas.Instance.baseData.MapID;

    // The component hides its own object, so it subscribes here and not in OnEnabled.
    protected override void OnCreated()
    {
        window = Owner.FindAbove<Window>(true);
        Dungeons.updateMissionEvent += Display;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChange;
        WindowCenter.Instance.windowBeforeOpenEvent += OnOpen;
    }

    protected override void OnDestroyed()
    {
        Dungeons.updateMissionEvent -= Display;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChange;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowBeforeOpenEvent -= OnOpen;
    }

    protected override void OnEnabled() => Display();
    void OnHeroChange(PlayerDataType type) { if (type == PlayerDataType.VIPLv) Display(); }
    void OnOpen(Window openingWindow) { if (openingWindow == window) Display(); }

    void Display()
    {
        var rules = DungeonOpenTimeConfig.Get(Map);
        Owner.Active = rules is { FBPoint: not 0 };
        if (rules is not { FBPoint: not 0 }) return;
        var vipText = Language.Get("DungeonAssist142", AssistModel.TryGetCurVipAddRatio(out var ratio) ? Language.Get("DungeonAssist143", ratio)
            : Language.Get("Market_Text_33"));
        getCoinsText.Text = $"{GetCoinText(rules)}\n{vipText}";
    }

    static string GetCoinText(DungeonOpenTimeConfig rules)
    {
        bool isSolo = MapConfig.Get(Map) is { MapFBType: SoloMap };
        var mission = Dungeons.mission;
        int bonus = isSolo ? AssistModel.TryGetRewardAdd(out int added) ? added : 0 : mission.relation?.ElementAtOrDefault(1) ?? 0;
        if (isSolo || mission.isHelp != 1) return Language.Get("DungeonAssist141", FormatBonus(rules.FBPoint, bonus));
        return Language.Get("DungeonAssist147", AssistModel.TryGetRemainAssistNum(Map, out _) ? FormatBonus(rules.HelpPoint, bonus) : "+0");
    }

    static string FormatBonus(int points, int bonus) => bonus >= 1 ? $"{points}+{bonus}" : $"{points}";
}
